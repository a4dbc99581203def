/*
 * Shows the player's boosters and lets one be chosen, put back or upgraded. BoostersMenu holds the
 * selected type; a tile reports a tap to it, and SelectBooster then redraws all tiles and the
 * detail panel from the state in BoostersController. Changes of money, choice and counts arrive as
 * events while the menu is enabled, whereas Upgrade redraws by itself. BoostersButtonMark listens
 * to similar events to mark what is new or can be upgraded. The helpers at the top give both the
 * next level and its price.
 */
#include "game/screens/boosters/boosters_menu.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/screens/boosters/take_along.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/animations/do_animation.h"
#include "utilities/components/template_list.h"
#include "utilities/types/enum_name.h"

using namespace engine;
using game::boosters::BoosterParameters;
using game::boosters::BoostersController;
using game::boosters::BoostersParameters;
using game::boosters::BosterConfig;
using game::boosters::SpecData;
using game::money::Money;
using game::services::AnalyticsTutorial;
using game::shell::ApplicationController;
using game::shell::AudioSystemExtension;
using game::shell::BoosterType;
using game::shell::GameEvents;
using utilities::types::EnumName;

namespace game::screens {

namespace {

// The result is dereferenced unchecked, so every type passed in needs its authored parameters.
const BoosterParameters& ParametersOf(BoosterType type) { return *Resources::Load<BoostersParameters>()->GetParameters(type); }

// The price of a level stands on that level. Null: there is none above.
const BosterConfig* GetNextLevelCharacteristics(BoosterType type) {
    // This has to come before the index below, which would otherwise run past the last level. From
    // index 0 the result is configs[1], whose price is what the first upgrade costs.
    if (BoostersController::IsBoosterLevelMax(type)) return nullptr;
    return ParametersOf(type).configs[BoostersController::GetBoosterLevelIndex(type) + 1].get();
}

money::Price PriceOf(const BosterConfig& level) { return {level.upgradePriceSoft, level.upgradePriceHard}; }

}

void BoosterTile::Describe(Fields<BoosterTile>& fields) {
    fields("icon", &BoosterTile::icon).Required();
    fields("raised", &BoosterTile::raised).Required();
    fields("selected", &BoosterTile::selected).Required();
    fields("chosen", &BoosterTile::chosen).Required();
    fields("locked", &BoosterTile::locked).Required();
    fields("stars", &BoosterTile::stars).Required();
    fields("countGroup", &BoosterTile::countGroup).Required();
    fields("count", &BoosterTile::count).Required();
    fields("level", &BoosterTile::level).Required();
    fields("topLevel", &BoosterTile::topLevel).Required();
    fields("upgradable", &BoosterTile::upgradable).Required();
    fields("warning", &BoosterTile::warning).Required();
    fields.Operation("Select", &BoosterTile::Select);
}

// Draws the tile from the current state and may clear the booster's warning on the way. The menu
// calls it for each tile at every redraw, so it sets each part whether or not it has changed.
void BoosterTile::Show(BoostersMenu& owner, BoosterType shown) {
    menu = &owner;
    type = shown;
    const bool isSelected = owner.selectedBooster() == type;
    // Selecting a booster settles its warning. This has to happen before isNew is read, or the
    // tile would still show the warning in this pass.
    if (isSelected && BoostersController::IsBoosterNeedOpenWarning(type)) BoostersController::SetIsBoosterNeedWarning(type, false);
    const bool isOpen = BoostersController::IsBoosterOpened(type);
    const bool isNew = isOpen && BoostersController::IsBoosterNeedOpenWarning(type);
    const bool isMax = isOpen && BoostersController::IsBoosterLevelMax(type);
    const int owned = BoostersController::GetBoostersCount(type);
    // Null stands for a locked booster as well as for the top level, so the upgrade sign below
    // needs no further test.
    const BosterConfig* const next = isOpen ? GetNextLevelCharacteristics(type) : nullptr;
    icon->SetSprite(ParametersOf(type).iconColored);
    // Fades an open booster that has run out. A locked one keeps its full strength, whatever its
    // count.
    icon->SetTint({1, 1, 1, isOpen && owned == 0 ? 0.45f : 1.0f});
    raised->SetActive(isOpen);
    selected->SetActive(isSelected);
    // A booster can still be chosen with none left, but the tile doesn't show it as chosen then.
    chosen->SetActive(isOpen && owned > 0 && BoostersController::IsChosen(type));
    locked->SetActive(!isOpen);
    stars->SetParameter("$", std::to_string(ParametersOf(type).MissingStars()));
    // The count gives way to the warning, so a new booster shows one or the other.
    countGroup->SetActive(isOpen && !isNew);
    count->SetText(std::to_string(owned));
    level->object.SetActive(isOpen);
    // Levels are indexed from 0 and shown from 1.
    level->SetParameter("$", std::to_string(BoostersController::GetBoosterLevelIndex(type) + 1));
    topLevel->SetActive(isMax);
    upgradable->SetActive(next && PriceOf(*next).IsAffordable());
    warning->SetActive(isNew);
}

void BoosterTile::Select() {
    AnalyticsTutorial::Send("Boosters_show_tutorial", "Use", EnumName(type).ToString());
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.selectBooster);
    // Leads back to Show for this same tile, as the menu redraws all of them.
    menu->SelectBooster(type);
}

void CharacteristicView::Describe(Fields<CharacteristicView>& fields) {
    fields("icon", &CharacteristicView::icon).Required();
    // Authored data knows this member as "name", not as nameText.
    fields("name", &CharacteristicView::nameText).Required();
    fields("value", &CharacteristicView::value).Required();
    fields("valueDifference", &CharacteristicView::valueDifference).Required();
}

// The difference is what the next level would add to the value. The caller rounds it, so equal
// values arrive as exactly 0 and leave the text empty.
void CharacteristicView::SetParameters(const SpecData& spec, float difference) {
    icon->SetSprite(spec.icon);
    nameText->SetTerm(spec.term);
    const std::string number = engine::NumberText(spec.value);
    // The unit is a term with a place for the number, so each language can put the two in its own
    // order.
    if (spec.unit) {
        value->SetTerm(spec.unit);
        value->SetParameter("$", number);
    } else {
        value->SetText(number);
    }
    // A gain gets its plus here, while a loss brings its minus with the number: 5 reads (+5) and
    // -5 reads (-5).
    valueDifference->SetText(difference == 0 ? "" : fmt::format("({}{})", difference > 0 ? "+" : "", engine::NumberText(difference)));
}

// Fills in the bonus of the current level as a percentage: a multiplier of 1.25 reads 25. The
// rounding removes float remainders, which a multiplier such as 1.2 would leave. If the level is
// of another config type, the text stays as it is.
void SetRewardUpBoosterText::OnEnabled() {
    const auto* const level = dynamic_cast<const boosters::RewardUpBoosterConfig*>(
        ParametersOf(BoosterType::RewardUp).configs.at(BoostersController::GetBoosterLevelIndex(BoosterType::RewardUp)).get());
    if (level) object.Get<Text>()->SetParameter("$", fmt::format("{}", std::nearbyint((level->multiplier - 1) * 100)));
}

void BoostersButtonMark::Describe(Fields<BoostersButtonMark>& fields) {
    fields("mark", &BoostersButtonMark::mark).Required();
    fields("lvlUpMark", &BoostersButtonMark::lvlUpMark).Required();
}

// Both marks depend on several sources: what has been seen, the two purses, the choice and the
// levels. Each has its own event, and the last call sets the marks for what happened while this
// was disabled.
void BoostersButtonMark::OnEnabled() {
    EventBus::AddWhileEnabled(GameEvents::UpdateBoostersStatus, this, &BoostersButtonMark::UpdateMark);
    Money::softMoney->onUpdateCount.AddWhileEnabled(this, &BoostersButtonMark::OnMoney);
    Money::hardMoney->onUpdateCount.AddWhileEnabled(this, &BoostersButtonMark::OnMoney);
    BoostersController::boosterSelected.AddWhileEnabled(this, &BoostersButtonMark::OnBooster);
    BoostersController::boosterUnselected.AddWhileEnabled(this, &BoostersButtonMark::OnBooster);
    BoostersController::boosterUpgraded.AddWhileEnabled(this, &BoostersButtonMark::OnBooster);
    UpdateMark();
}

// The two marks exclude each other, and a new booster goes first. The level mark looks at chosen
// boosters alone, so an affordable upgrade of another one doesn't light it.
void BoostersButtonMark::UpdateMark() {
    const bool isAnyNew = std::ranges::any_of(Resources::Load<BoostersParameters>()->all, [](const BoosterParameters* each) {
        return BoostersController::IsBoosterNeverSeenSinceUnlocked(each->type);
    });
    mark->SetActive(isAnyNew);
    lvlUpMark->SetActive(!isAnyNew && std::ranges::any_of(BoostersController::chosenBoostersList(), [](BoosterType type) {
        const BosterConfig* const next = GetNextLevelCharacteristics(type);
        return next && PriceOf(*next).IsAffordable();
    }));
}

void BoostersMenu::Describe(Fields<BoostersMenu>& fields) {
    fields("tiles", &BoostersMenu::tiles).Required();
    fields("characteristics", &BoostersMenu::characteristics).Required();
    fields("icon", &BoostersMenu::icon).Required();
    fields("iconChosen", &BoostersMenu::iconChosen).Required();
    fields("nameText", &BoostersMenu::nameText).Required();
    fields("descriptionText", &BoostersMenu::descriptionText).Required();
    fields("levelText", &BoostersMenu::levelText).Required();
    fields("activateButton", &BoostersMenu::activateButton).Required();
    fields("deactivateButton", &BoostersMenu::deactivateButton).Required();
    fields("upgradeButton", &BoostersMenu::upgradeButton).Required();
    fields("softPrice", &BoostersMenu::softPrice).Required();
    fields("softPriceText", &BoostersMenu::softPriceText).Required();
    fields("hardPrice", &BoostersMenu::hardPrice).Required();
    fields("hardPriceText", &BoostersMenu::hardPriceText).Required();
    fields("topLevel", &BoostersMenu::topLevel).Required();
    fields("hint", &BoostersMenu::hint).Required();
    fields("rules", &BoostersMenu::rules).Required();
    fields.Operation("Activate", &BoostersMenu::Activate);
    fields.Operation("Deactivate", &BoostersMenu::Deactivate);
    fields.Operation("Upgrade", &BoostersMenu::Upgrade);
}

// There is no redraw here, as Show does that through SelectBooster. Upgrades have no subscription
// either, because Upgrade calls UpdateViews itself.
void BoostersMenu::OnEnabled() {
    Money::softMoney->onUpdateCount.AddWhileEnabled(this, &BoostersMenu::OnMoney);
    Money::hardMoney->onUpdateCount.AddWhileEnabled(this, &BoostersMenu::OnMoney);
    BoostersController::boosterSelected.AddWhileEnabled(this, &BoostersMenu::OnChosen);
    BoostersController::boosterUnselected.AddWhileEnabled(this, &BoostersMenu::OnChosen);
    EventBus::AddWhileEnabled(GameEvents::UpdateBoostersCount, this, &BoostersMenu::UpdateViews);
}

void BoostersMenu::Show() {
    WindowBehavior::Show();
    const std::vector<BoosterParameters*>& all = Resources::Load<BoostersParameters>()->all;
    for (const BoosterParameters* each : all) {
        // This clears the sign on the menu's button, not the warning on the tiles. That one is a
        // separate flag, which lasts until the booster is selected.
        if (BoostersController::IsBoosterNeverSeenSinceUnlocked(each->type)) BoostersController::OnBoosterSeenSinceUnlocked(each->type);
    }
    // Sent after all flags are cleared, so that BoostersButtonMark finds nothing new when it
    // looks.
    EventBus::Broadcast(GameEvents::UpdateBoostersStatus);
    // The first authored booster is selected at each opening, so the list must not be empty.
    SelectBooster(all.front()->type);
}

void BoostersMenu::SelectBooster(BoosterType type) {
    selected = type;
    // The rules close with each selection, even if the same booster is tapped again.
    rules->SetActive(false);
    UpdateViews();
}

void BoostersMenu::UpdateViews() {
    // The tiles come first, and drawing them may clear the selected booster's warning.
    UpdateBoostersViews();
    UpdateUpgradeMenuViews();
}

void BoostersMenu::UpdateBoostersViews() {
    tiles->Show<BoosterTile>(Resources::Load<BoostersParameters>()->all,
                             [this](BoosterTile& tile, const BoosterParameters* each) { tile.Show(*this, each->type); });
}

// Redraws the panel of the selected booster. A locked one still shows its level and values, but
// the hint takes the place of the buttons.
void BoostersMenu::UpdateUpgradeMenuViews() {
    const BoosterParameters& parameters = ParametersOf(selected);
    const bool isOpen = BoostersController::IsBoosterOpened(selected);
    const bool isOwned = BoostersController::GetBoostersCount(selected) > 0;
    const int level = BoostersController::GetBoosterLevelIndex(selected);
    const BosterConfig* const next = GetNextLevelCharacteristics(selected);
    icon->SetSprite(parameters.iconColored);
    iconChosen->SetActive(BoostersController::IsChosen(selected));
    nameText->SetTerm(parameters.nameTerm);
    descriptionText->SetTerm(parameters.descriptionTerm);
    levelText->SetParameter("$", std::to_string(level + 1));
    // An open booster shows exactly one of the two buttons. If it is chosen but used up, that is
    // the activate button, disabled until there is one to take along.
    activateButton->object.SetActive(isOpen && !(isOwned && BoostersController::IsChosen(selected)));
    activateButton->SetInteractable(isOwned);
    deactivateButton->SetActive(isOpen && isOwned && BoostersController::IsChosen(selected));
    hint->object.SetActive(!isOpen);
    hint->SetParameter("$", std::to_string(parameters.MissingStars()));
    // A locked booster may have a next level too, so both this sign and the upgrade button ask for
    // isOpen.
    topLevel->SetActive(isOpen && !next);
    upgradeButton->object.SetActive(isOpen && next);
    if (next) {
        upgradeButton->SetInteractable(PriceOf(*next).IsAffordable());
        // Coins are shown even at 0 if the other price is missing too, so a free upgrade reads 0
        // instead of showing no price. With prices 0 and 5, the second stands alone.
        softPrice->SetActive(next->upgradePriceSoft > 0 || next->upgradePriceHard <= 0);
        softPriceText->SetText(std::to_string(next->upgradePriceSoft));
        hardPrice->SetActive(next->upgradePriceHard > 0);
        hardPriceText->SetText(std::to_string(next->upgradePriceHard));
    }

    const BoostersParameters& signs = *Resources::Load<BoostersParameters>();
    const std::vector<SpecData> now = parameters.configs[level]->GetSpecs(signs);
    // At the top level the values are compared with themselves, so each difference is 0 and isn't
    // shown.
    const std::vector<SpecData> then = next ? next->GetSpecs(signs) : now;
    std::size_t place = 0;
    // Rows are paired with the next level's values by position. Both levels therefore have to list
    // the same values in the same order, and the rows have to be filled from first to last.
    characteristics->Show<CharacteristicView>(now, [&](CharacteristicView& row, const SpecData& spec) {
        // Without the rounding, 1.3 - 1.1 would read 0.19999993.
        row.SetParameters(spec, std::nearbyint((then[place].value - spec.value) * 1000) / 1000);
        ++place;
    });
}

void BoostersMenu::Activate() {
    // Repeats the test behind the disabled button, as Activate is also open to calls by name.
    if (BoostersController::GetBoostersCount(selected) <= 0) return;
    AnalyticsTutorial::Send("Boosters_select_tutorial", "Use", EnumName(selected).ToString());
    TakeAlong(selected);
}

void BoostersMenu::Deactivate() { BoostersController::UnChooseBooster(selected); }

// Call it after the upgrade: the level read here is the new one, and it decides between the usual
// effect and the longer one for the top level.
void BoostersMenu::PlayUpgradeEffect() {
    const shell::PrefabsContainer& prefabs = *ApplicationController::run.prefabs;
    const bool isMax = BoostersController::IsBoosterLevelMax(selected);
    Object* const effect = shell::MakeFrom(isMax ? prefabs.boosterLvlUpMax : prefabs.boosterLvlUp, &icon->object);
    // The effect is a child of the icon and would stay there without this. The one for the top
    // level gets 4 instead of 1 before it goes.
    if (effect) DestroyAfter(effect, isMax ? 4 : 1);
    if (auto* const spin = icon->object.Get<utilities::animations::DoAnimation>()) spin->Play();
}

// Pays for the next level and then raises the booster to it. A booster at its top level or a
// failed payment ends the call before anything changes.
void BoostersMenu::Upgrade() {
    // Taken before the upgrade, because the price stands on the level to be reached. Afterwards
    // the same call would give the level beyond it.
    const BosterConfig* const next = GetNextLevelCharacteristics(selected);
    if (!next || !money::Pay(PriceOf(*next))) return;
    BoostersController::UpgradeBooster(selected);
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.getReward);
    PlayUpgradeEffect();
    // Has to follow the upgrade, so that the level, the next price and the differences are those
    // of the new level.
    UpdateViews();
    AnalyticsTutorial::Send("Boosters_upgrade_tutorial", "Use", EnumName(selected).ToString());
}

}
