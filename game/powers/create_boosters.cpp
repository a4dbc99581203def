/*
 * Fills the booster bar for a round and decides when a super booster is offered. InitBoosters
 * makes a button for each chosen booster in stock, ShowBoosters opens play, and each eaten food
 * may then bring an offer through CreateSuperBoosterFromOrder. Winning, losing, turning into a
 * spirit or a reset goes through DestroyBoosterViews, which ends offers and routines, and after a
 * reset InitBoosters builds the bar again. Flags that outlast this object, such as that of the
 * bonus magnet, lie in ApplicationController::run.
 */
#include "game/powers/create_boosters.h"

#include <algorithm>

#include "engine/events/event_bus.h"
#include "engine/interface/rectangle.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/activate_booster_button.h"
#include "game/powers/super_booster_button.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skins_data_base.h"
#include "utilities/components/grid_layout_group_adaptive.h"
#include "utilities/types/enum_name.h"

namespace game::powers {

using boosters::BoostersController;
using boosters::SuperOffer;
using rounds::LocalInformation;
using shell::ApplicationController;
using shell::BoosterType;
using shell::GameEvents;

namespace {

const boosters::Super& Supers() { return engine::Resources::Load<boosters::BoostersParameters>()->super; }

// What would bring nothing now, or has been used up.
bool IsOfferedNow(BoosterType type) {
    const skins::BaseSkin& skin = ApplicationController::run.skinsData->currentSkin();
    constexpr int highGrown = 3;
    // With 5 levels, a skin at level 3 still gets the offer and one at level 4 does not. A skin
    // with only 2 levels never gets it.
    if (type == BoosterType::MaxSkin && (skin.level > highGrown || skin.levelCount() < highGrown)) return false;
    if (type == BoosterType::SuperMagnet && ApplicationController::run.isBonusMagnetUsed) return false;
    return CreateBoosters::IsSuperBoosterAvailable(type);
}

}

void CreateBoosters::Describe(engine::Fields<CreateBoosters>& fields) {
    fields("offersParent", &CreateBoosters::_offersParent).Required();
    fields("bonusParent", &CreateBoosters::_bonusParent).Required();
}

void CreateBoosters::OnStarted() {
    SetBoostersPosition();
    shell::SettingsPrefs::onBoostersSideChange.Add(this, &CreateBoosters::SetBoostersPosition);
    InitBoosters();
    rounds::StartTimer::onPlay.Add(this, &CreateBoosters::ShowBoosters);
    rounds::PlayerControl::ateFood.Add(this, &CreateBoosters::OnAteFood);
    rounds::PlayerControl::becameSpirit.Add(this, &CreateBoosters::DestroyBoosterViews);
    engine::EventBus::Add(GameEvents::Winner, this, &CreateBoosters::DestroyBoosterViews);
    engine::EventBus::Add(GameEvents::GameOver, this, &CreateBoosters::DestroyBoosterViews);
}

void CreateBoosters::SetBoostersPosition() {
    using utilities::components::Corner;
    const bool isRight = shell::SettingsPrefs::LoadIsBoostersRight();
    auto& place = *object.Get<engine::Rectangle>();
    // The anchors themselves tell which side the bar is on, so repeated calls, as on each canvas
    // change, don't mirror it back.
    if ((place.AnchorMin().x > 0.5f) == isRight) return;
    // Minimum and maximum trade places: a bar from 0 to 0.2 comes to stand from 0.8 to 1.
    place.SetAnchors({1 - place.AnchorMax().x, place.AnchorMin().y}, {1 - place.AnchorMin().x, place.AnchorMax().y});
    place.SetAnchoredPosition({-place.AnchoredPosition().x, place.AnchoredPosition().y});
    auto& buttons = *object.Get<utilities::components::GridLayoutGroupAdaptive>();
    buttons.SetStartCorner(isRight ? Corner::LowerRight : Corner::LowerLeft);
    buttons.SetAlign(isRight ? engine::Alignment::LowerRight : engine::Alignment::LowerLeft);
}

// Runs at the start and after each reset. It only appends to _boostersButtons, so
// DestroyBoosterViews must have emptied the list before a new round.
void CreateBoosters::InitBoosters() {
    _superBoostersShowedCount = 0;
    ApplicationController::run.isBonusMagnetUsed = false;
    if (!LocalInformation::round.rules->HasChosenBoosters()) return;
    for (const BoosterType type : BoostersController::chosenBoostersList()) {
        // The plain magnet is left out while the bonus one is pending, since ShowBoosters will
        // start the stronger one by itself.
        const bool isBetterComing = type == BoosterType::Magneto && ApplicationController::run.isBonusMagnet;
        if (isBetterComing || BoostersController::GetBoostersCount(type) <= 0) continue;
        std::unique_ptr<Booster> booster = Booster::Make(type);
        if (!booster) continue;
        auto* const button = shell::MakeFrom<ActivateBoosterButton>(ApplicationController::run.prefabs->activateBoosterButton, &object);
        button->Init(std::move(booster), boosters::BoosterParameters::LoadFromResources(type)->iconColored);
        button->object.name = utilities::types::EnumName(type).ToString() + "Booster";
        button->object.SetActive(shell::UserStatsPrefs::WinsCount.Get() > 0);  // else they come with the first tap
        if (type == BoosterType::Magneto && BoostersTutorialArrow::IsNeeded()) button->PointAt();
        _boostersButtons.push_back(button);
        LocalInformation::round.boostersAtHand.insert(type);
    }
}

void CreateBoosters::ShowBoosters() {
    _isPlaying = true;
    for (const engine::Ref<ActivateBoosterButton>& button : _boostersButtons) button->Show();
    const bool mayCome = LocalInformation::round.rules->HasChosenBoosters();  // else it waits for the next round
    if (ApplicationController::run.isBonusMagnet && mayCome) StartRoutine(StartBonusMagnet());
}

void CreateBoosters::DestroyBoosterViews() {
    // Food may still be eaten after the end of play; this keeps OnAteFood from making new offers.
    _isPlaying = false;
    // StartBonusMagnet holds a plain pointer to its button while it waits, so it has to stop
    // before the buttons are destroyed.
    StopAllRoutines();
    for (const auto& button : _superBoostersButtons) {
        if (button) engine::Destroy(&button->object);
    }
    for (const auto& button : _boostersButtons) {
        if (button) engine::Destroy(&button->object);
    }
    _superBoostersButtons.clear();
    _boostersButtons.clear();
}

bool CreateBoosters::IsSuperBoosterAvailable(BoosterType type) {
    // Uses are counted under the base type, so variants with the same base share one limit.
    const BoosterType counted = boosters::ToBaseType(type);
    const auto& most = engine::Resources::Load<shell::AdditionalSettingsContainer>()->maxUseSuperBoosterAmount;
    const auto& used = ApplicationController::run.usedSuperBooster;
    const auto limit = most.find(counted), count = used.find(counted);
    // A type without a limit, or not used so far, is available. With a limit of 2, one use leaves
    // it available and the second closes it.
    return limit == most.end() || count == used.end() || count->second < limit->second;
}

// Asked at each eaten food. One offer at a time, only during play, and only when an ad is ready to
// pay for it.
bool CreateBoosters::IsNeedSuperBooster() const {
    const rounds::Round& round = LocalInformation::round;
    if (!_isPlaying || round.isShowingSuperBooster || shell::GameADSUtility::IsLoadedFirstAds.Get() == 0) return false;
    if (!round.rules->HasRewardBoosters() || LocalInformation::player->isSpirit() || !services::VarloADS::isReady()) return false;

    const auto* const timed = dynamic_cast<const rounds::IHaveRoundTime*>(round.parameters);
    // Rounds without a clock have no share of time to wait for.
    if (!timed) return true;
    const auto whole = static_cast<float>(timed->getRoundTime());
    // For a whole of 120 and a share of 0.25, roundTime must have come down to 90 or less.
    return whole - round.roundTime >= whole * ApplicationController::run.settingsContainer->superBoostersFirstShowPercent;
}

void CreateBoosters::CreateSuperBoosterFromOrder() {
    if (!IsNeedSuperBooster()) return;
    const std::vector<SuperOffer>& order = Supers().order;
    const int count = static_cast<int>(order.size());
    for (int i = 0; i < count; ++i) {
        // Starts at the remembered place and wraps around: with 4 entries and place 3 it tries 3,
        // 0, 1, 2. An empty order never gets here, so there is no division by zero.
        const int place = (_superBoostersShowedCount + i) % count;
        if (!IsOfferedNow(order[place].type)) continue;
        ActivateSuperBoosterButton* const button = MakeSuperButton(order[place].type, _offersParent);
        if (!button) continue;
        // Moves on only once a button has been made, to the entry after it. If nothing can be
        // offered, the next food starts from the same place.
        _superBoostersShowedCount = (place + 1) % count;
        LocalInformation::round.isShowingSuperBooster = true;
        button->Offer();
        return;
    }
}

ActivateSuperBoosterButton* CreateBoosters::MakeSuperButton(BoosterType type, const engine::Ref<engine::Object>& parent) {
    std::unique_ptr<Booster> booster = Booster::Make(type);
    if (!booster) return nullptr;
    auto* const button = shell::MakeFrom<ActivateSuperBoosterButton>(Supers().buttonActivateSuper, parent.Get());
    // The plain button with the same base type, if the player brought one along; the super button
    // is told of it, or gets null.
    const auto twin = std::ranges::find_if(_boostersButtons, [&](const auto& each) { return each->boosterType() == boosters::ToBaseType(type); });
    button->Init(*Supers().Find(type), std::move(booster), twin == _boostersButtons.end() ? nullptr : twin->Get());
    _superBoostersButtons.push_back(button);
    return button;
}

engine::Routine CreateBoosters::StartBonusMagnet() {
    ActivateSuperBoosterButton* const button = MakeSuperButton(BoosterType::SuperMagnet, _bonusParent);
    // Set before the wait, so that IsOfferedNow refuses a second SuperMagnet from now on.
    // InitBoosters clears it for the next round.
    ApplicationController::run.isBonusMagnetUsed = true;
    co_await engine::RealSeconds(1);
    // Leaving here, or being stopped during the wait, keeps isBonusMagnet set, so the next round
    // tries again. It is cleared only just before the magnet is started.
    if (LocalInformation::round.isLeft) co_return;  // it comes in the next one
    ApplicationController::run.isBonusMagnet = false;
    if (button) button->Activate();
}

}
