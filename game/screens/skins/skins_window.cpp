/*
 * Lets the player look at skins, wear, buy, raise, wake up and take them apart, and has the button
 * that opens all this. selectedSkinId is the skin looked at; selecting an owned one also makes it
 * the player's, a locked one is only shown. Trades go through SkinTrade, and the window redraws by
 * way of the events it listens to, which lead to UpdateVisual. The cards come a frame after the
 * rest.
 */
#include "game/screens/skins/skins_window.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <ranges>

#include <fmt/format.h>

#include "engine/drawing/model.h"
#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/money.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/screens/menu/new_item_alarms.h"
#include "game/screens/skins/skin_cards.h"
#include "game/screens/skins/skin_popups.h"
#include "game/screens/skins/skin_preview.h"
#include "game/screens/skins/skin_trade.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_controller.h"
#include "game/services/rs_prefs.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"
#include "utilities/animations/do_animation.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::money::Money;
using game::services::AnalyticsTutorial;
using game::services::ReportName;
using game::services::SmallReportName;
using game::shell::ApplicationController;
using game::shell::AudioSystemExtension;
using game::shell::GameEvents;
using game::skins::BaseSkin;
using game::skins::SkinLevel;
using game::skins::SkinsDataBase;
using game::skins::SkinsHintsPrefs;
using game::skins::SkinType;

namespace game::screens {

namespace {

SkinsDataBase& Base() { return *ApplicationController::run.skinsData; }

// How long the bar of a number is, 0 to 1. The best of all skins fills it.
float BarOf(float SkinLevel::*number, const SkinLevel& level) {
    // A skin's last level stands for its best. If the last levels of three skins have 4, 5 and 8,
    // a number of 2 gives 2 / 8 = 0.25. There must be at least one skin, and each needs a level,
    // since neither max nor back() can answer for nothing.
    const auto top = [number](const BaseSkin& skin) { return skin.levelData.back().*number; };
    return level.*number / std::ranges::max(Base().data | std::views::transform(top));
}

// The next step gives the skin its ability.
bool IsBeforeEvolving(const BaseSkin& skin) { return skin.ability && !skin.IsMaxLevel() && skin.level == skin.GetEvolveLevelId() - 1; }

// "4_0_2"; what isn't a number spoils it all.
std::vector<int> NumbersIn(std::string_view text) {
    std::vector<int> numbers;
    while (!text.empty()) {
        int number = 0;
        // One bad part gives up the whole list: "4_x_2" becomes empty, not 4 and 2, and
        // TakeSkinsOrder then turns to the authored order.
        if (!ReadNumber(NextPart(text, '_'), number)) return {};
        numbers.push_back(number);
    }
    return numbers;
}

}

// Only flash and animationStartScale aren't marked as required, which is why SkinEvolve tests
// flash before it plays it.
void SkinsWindow::Describe(Fields<SkinsWindow>& fields) {
    fields("skinPreview", &SkinsWindow::skinPreview).Required();
    fields("worn", &SkinsWindow::worn).Required();
    fields("atTop", &SkinsWindow::atTop).Required();
    fields("speedStat", &SkinsWindow::speedStat).Required();
    fields("sizeStat", &SkinsWindow::sizeStat).Required();
    fields("timeStat", &SkinsWindow::timeStat).Required();
    fields("rewardStat", &SkinsWindow::rewardStat).Required();
    fields("abilityUI", &SkinsWindow::abilityUI).Required();
    fields("cards", &SkinsWindow::cards).Required();
    fields("cardsScroll", &SkinsWindow::cardsScroll).Required();
    fields("actionButton", &SkinsWindow::actionButton).Required();
    fields("actionText", &SkinsWindow::actionText).Required();
    fields("actionPrice", &SkinsWindow::actionPrice).Required();
    fields("payableLook", &SkinsWindow::payableLook).Required();
    fields("tooDearLook", &SkinsWindow::tooDearLook).Required();
    fields("maxLevelState", &SkinsWindow::maxLevelState).Required();
    fields("skinUnlockHint", &SkinsWindow::skinUnlockHint).Required();
    fields("disassemblyButton", &SkinsWindow::disassemblyButton).Required();
    fields("evolvePopup", &SkinsWindow::evolvePopup).Required();
    fields("dissassemblyPopUp", &SkinsWindow::dissassemblyPopUp).Required();
    fields("flash", &SkinsWindow::flash);
    fields("animationStartScale", &SkinsWindow::animationStartScale).Range(0, 1);
    fields.Operation("DoAction", &SkinsWindow::DoAction);
    fields.Operation("SkinEvolve", &SkinsWindow::SkinEvolve);
    fields.Operation("EvolvePopupHide", &SkinsWindow::EvolvePopupHide);
    fields.Operation("OpenDisassemblyPopUp", &SkinsWindow::OpenDisassemblyPopUp);
    fields.Operation("Disassembly", &SkinsWindow::Disassembly);
    fields.Operation("ClosePopUps", &SkinsWindow::ClosePopUps);
}

// The id must be one that exists, or at() throws; SelectSkin checks that with Has. The reference
// can be written to: Disassembly resets the level through it.
BaseSkin& SkinsWindow::selectedSkin() const { return Base().data.at(selectedSkinId); }

// All four events end in UpdateVisual, so prices and levels stay right whoever changes them, and
// SkinBuy and SkinUpgrade needn't redraw anything themselves.
void SkinsWindow::OnEnabled() {
    Money::softMoney->onUpdateCount.AddWhileEnabled(this, &SkinsWindow::OnMoney);
    Money::hardMoney->onUpdateCount.AddWhileEnabled(this, &SkinsWindow::OnMoney);
    SkinsDataBase::skinUpgraded.AddWhileEnabled(this, &SkinsWindow::OnLevel);
    SkinsDataBase::skinsOpened.AddWhileEnabled(this, &SkinsWindow::UpdateVisual);
}

// The list lies along the other side now.
void SkinsWindow::OnCanvasChanged() {
    if (IsVisible()) StartRoutine(SetScrollToSkin(selectedSkinId));
}

// This empties closeAction, so an action given to WithClose before the window is shown would be
// lost. The id is set before UpdateSelected, which reads it; the cards are left to ShowCards.
void SkinsWindow::Show() {
    WindowBehavior::Show();
    closeAction = nullptr;
    SkinsButtonHintController::OnSkinsMenuOpened();
    selectedSkinId = Base().selectedSkin;
    UpdateSelected();
    StartRoutine(ShowCards());
    AnalyticsTutorial::Send("Skins_open_tutorial");
}

// A frame after the window itself, which has enough to do in its first one.
Routine SkinsWindow::ShowCards() {
    cards->object.SetActive(false);
    co_await NextFrame();
    cards->object.SetActive(true);
    // Must come before the next two steps: both find the selected skin by the ids that the cards
    // are given here.
    UpdateCards();
    CardsOpenAnimation();
    co_await SetScrollToSkin(selectedSkinId);
}

void SkinsWindow::Hide() {
    ClosePopUps();
    WindowBehavior::Hide();
    // Whoever could pay now has seen it.
    SkinsHintsPrefs::SaveLvlUpSkinActive(!Base().currentSkin().IsHaveMoneyForUpgrade());
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
    AnalyticsTutorial::Send("Skins_close_tutorial");
    // Taken out of the member before the call, so it runs once, and an action that shows this
    // window again and sets a new one doesn't have that wiped afterwards.
    if (const auto close = std::exchange(closeAction, nullptr)) close();
}

SkinsWindow& SkinsWindow::WithClose(std::function<void()> action) {
    closeAction = std::move(action);
    return *this;
}

// An unknown id changes nothing. For a skin that isn't owned selectedSkinId moves on, while the
// player's choice in the data base stays as it was.
void SkinsWindow::SelectSkin(int skinId) {
    if (!Base().Has(skinId)) return;
    selectedSkinId = skinId;
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.selectBooster);
    const bool isOpened = Base().IsOpened(skinId);
    if (isOpened) {
        Base().selectedSkin = skinId;
        Base().SaveData();
    }
    AnalyticsTutorial::Send(isOpened ? "Skins_select_tutorial" : "Skins_show_tutorial", "Use", SmallReportName(selectedSkin().name));
    UpdateVisual();
    // Only after UpdateVisual, which turns this mark on; before it, the mark could still be hidden
    // from a locked skin.
    if (isOpened) PunchScale(worn->transform, Vec3(0.2f), 0.4f).Unscaled();
}

void SkinsWindow::UpdateVisual() {
    UpdateSelected();
    UpdateCards();
}

void SkinsWindow::UpdateSelected() {
    const BaseSkin& skin = selectedSkin();
    if (skin.skinType == SkinType::Opened) {
        SkinsHintsPrefs::SaveCardHintActive(selectedSkinId, false);
        NewItemAlarm::DisableItemAlarm(skin.name);
    }
    skinPreview->SetSkin(skin, selectedSkinId);
    worn->SetActive(skin.skinType == SkinType::Opened);
    atTop->SetActive(skin.skinType != SkinType::Opened);
    UpdateStats();
    abilityUI->SetSkin(skin);
    UpdateButtons();
    // Money can change while a popup is open, and OnMoney ends up here, so an open one checks its
    // price again.
    if (evolvePopup->object.IsActive()) evolvePopup->CheckPrice(skin);
    if (dissassemblyPopUp->object.IsActive()) dissassemblyPopUp->CheckPrice(skin);
}

// An owned skin is compared with its next level: speed 2 and then 3 gives the row 2 and a
// difference of 1. At the last level, or just before waking up, next is current, so the difference
// is 0 and both bars are equally long. A skin that isn't owned is compared from first to last
// level, and its row gets the last number itself, such as 5, with isMax set.
void SkinsWindow::UpdateStats() {
    const BaseSkin& skin = selectedSkin();
    const bool isOpened = skin.skinType == SkinType::Opened, isRaised = isOpened && !skin.IsMaxLevel() && !IsBeforeEvolving(skin);
    const SkinLevel& current = isOpened ? skin.GetCurrentLevel() : skin.levelData.front();
    // isRaised rules out the last level, which keeps level + 1 inside the list.
    const SkinLevel& next = !isOpened ? skin.levelData.back() : isRaised ? skin.levelData[skin.level + 1] : current;
    const struct {
        SkinStat& row;
        float SkinLevel::*number;
    } rows[] = {{*speedStat, &SkinLevel::speed}, {*sizeStat, &SkinLevel::size}, {*timeStat, &SkinLevel::time}, {*rewardStat, &SkinLevel::reward}};
    for (const auto& [row, number] : rows) {
        const float more = next.*number - current.*number;
        row.SetNumbers(current.*number, isOpened ? more : next.*number, isOpened, !isOpened);
        row.SetBar(BarOf(number, current), BarOf(number, next));
    }
}

// Worked out anew at each call, so the look of the button and its tap follow one rule. If the
// ability comes at level 3, an owned skin at 2 gives Evolve, while 0, 1, and 3 or more give
// Upgrade until the last level gives None.
SkinsWindow::Action SkinsWindow::GetAction() const {
    const BaseSkin& skin = selectedSkin();
    if (skin.skinType == SkinType::Buy) return Action::Buy;
    if (skin.skinType != SkinType::Opened || skin.IsMaxLevel()) return Action::None;
    return IsBeforeEvolving(skin) ? Action::Evolve : Action::Upgrade;
}

void SkinsWindow::UpdateButtons() {
    const BaseSkin& skin = selectedSkin();
    const Action action = GetAction();
    const bool isOpened = skin.skinType == SkinType::Opened;
    actionButton->object.SetActive(action != Action::None);
    const bool isBuying = action == Action::Buy;
    // Held at the last level, so a skin that is there doesn't ask for one beyond: with 5 levels, 4
    // stays 4.
    const int next = std::min(skin.level + 1, skin.levelCount() - 1);
    actionText->SetTerm(isBuying ? "Skins/Buy" : action == Action::Evolve ? "Skins/WakeUp" : "Skins/GetLevel");
    actionText->SetParameter("$", std::to_string(skin.GetShowedLevel(next)));
    actionPrice->Show(isBuying ? money::Price{.coins = skin.skinCost} : skin.GetCurrentLevel().PriceOfNext());
    // What wakes up tells first what that brings, also to who can't pay.
    const bool canPay = isBuying ? SkinTrade::CanPay(skin.skinCost, 0) : skin.IsHaveMoneyForUpgrade();
    actionButton->SetInteractable(canPay || action == Action::Evolve);
    // The look follows the money alone, so the button for waking up can be tapped and still look
    // too dear.
    actionButton->object.Get<Image>()->SetSprite(canPay ? payableLook : tooDearLook);
    maxLevelState->SetActive(isOpened && skin.IsMaxLevel());
    skinUnlockHint->object.SetActive(!isOpened && action == Action::None && !skin.unlockHintTerm.empty());
    skinUnlockHint->SetTerm(skin.unlockHintTerm);
    skinUnlockHint->SetParameter("$", std::to_string(skin.MissingStars()));
    skinUnlockHint->SetParameter("$$", std::to_string(skin.skinCost));
    disassemblyButton->object.SetActive(isOpened);
    disassemblyButton->SetInteractable(IsEnableDisassembly());
}

void SkinsWindow::UpdateCards() {
    cards->Show<SkinCard>(TakeSkinsOrder(), [this](SkinCard& card, int skinId) {
        card.SetSkin(*this, Base().data[skinId], skinId, skinId == selectedSkinId);
    });
}

// The server's counts if it has one that names each skin once. Skins that the authored one leaves out come last.
std::vector<int> SkinsWindow::TakeSkinsOrder() {
    std::vector<int> all(Base().data.size());
    std::iota(all.begin(), all.end(), 0);
    const shell::AdditionalSettingsContainer& settings = *ApplicationController::run.settingsContainer;
    if (!settings.isLocalSkinsOrder) {
        constexpr const char* key = "skinsViewOrder";
        const std::string text = services::RSPrefs::GetString(key);
        const std::vector<int> remote = NumbersIn(text);
        const bool isServers = text != services::RSController::RSGetFirebaseDefaultString(key);
        // With 3 skins "2_0_1" is taken, while "2_0", "2_0_0" and "4_0_2" are not. A text that
        // equals the default doesn't count as the server's, so the authored order wins over it.
        if (isServers && std::ranges::is_permutation(remote, all)) return remote;
    }
    std::vector<int> order;
    // The authored order comes first, then all ids to fill in what it lacks: {2, 0} with 4 skins
    // gives 2, 0, 1, 3. Repeated ids are dropped, and so are those the data base doesn't have.
    for (const std::vector<int>& skins : {settings.skinsViewOrder, all}) {
        for (const int skin : skins) {
            const bool isThere = std::ranges::find(order, skin) != order.end();
            if (!isThere && Base().Has(skin)) order.push_back(skin);
        }
    }
    return order;
}

// They pop up one after the other, from the worn one on to both sides.
void SkinsWindow::CardsOpenAnimation() {
    const std::vector<Object*> shown(cards->object.Children().begin(), cards->object.Children().end());
    const auto first = std::ranges::find_if(shown, [this](Object* card) { return card->Get<SkinCard>()->skinId() == selectedSkinId; });
    // If the selected card is at 2, it starts at once, 1 and 3 wait 0.12, and 0 and 4 wait 0.24.
    // If no card has the id, middle is the number of cards, and they come in from the last one
    // backwards.
    const auto middle = first - shown.begin();
    for (std::ptrdiff_t i = 0; i < std::ssize(shown); ++i) {
        const float delay = 0.12f * static_cast<float>(std::abs(i - middle));
        ScaleTo(shown[i]->transform, 1, 0.25f).FromNow(animationStartScale).With(Ease::BackOut).After(delay).Unscaled();
    }
}

// The id is passed by value, so a selection made during the wait doesn't change where this one
// goes. Without a card of that id the list stays where it is.
Routine SkinsWindow::SetScrollToSkin(int skinId) {
    co_await NextFrame();
    for (Object* const card : cards->object.Children()) {
        if (card->Get<SkinCard>()->skinId() == skinId) cardsScroll->ShowInMiddle(card->GetOrAdd<Rectangle>());
    }
}

void SkinsWindow::DoAction() {
    switch (GetAction()) {
        case Action::Buy: return SkinBuy();
        case Action::Upgrade: return SkinUpgrade();
        case Action::Evolve: return EvolvePopupShow();
        case Action::None: return;
    }
}

void SkinsWindow::SkinBuy() {
    if (!SkinTrade::TryBuy(selectedSkinId)) return;
    AnalyticsTutorial::Send("Skins_buy_tutorial", "Use", ReportName(selectedSkin().name));
}

void SkinsWindow::SkinUpgrade() {
    if (!SkinTrade::TryUpgrade(selectedSkinId)) return;
    skinPreview->Celebrate();
    // Stored levels count from 0, and this is read after the raise: a skin that is now at 1 is
    // reported as 2.
    AnalyticsTutorial::Send("Skins_upgrade_tutorial", "Use", fmt::format("{}_{}", SmallReportName(selectedSkin().name), selectedSkin().level + 1));
}

void SkinsWindow::EvolvePopupShow() {
    AnalyticsTutorial::Send("Skins_evolve_open_tutorial", "Use", SmallReportName(selectedSkin().name));
    evolvePopup->SetSkin(selectedSkin());
    evolvePopup->object.SetActive(true);
}

void SkinsWindow::EvolvePopupHide() {
    AnalyticsTutorial::Send("Skins_evolve_close_tutorial");
    evolvePopup->object.SetActive(false);
}

void SkinsWindow::SkinEvolve() {
    // Asked again, as the popup may still be there when its step is already done; a second tap
    // then pays for no further level.
    if (GetAction() != Action::Evolve || !SkinTrade::TryUpgrade(selectedSkinId)) return;
    skinPreview->Celebrate();
    AnalyticsTutorial::Send("Skins_evolve_use_tutorial", "Use", SmallReportName(selectedSkin().name));
    // Hidden directly, since EvolvePopupHide would also report that the popup was closed.
    evolvePopup->object.SetActive(false);
    if (flash) {
        flash->object.SetActive(true);
        flash->Play();
    }
}

// What the steps have cost in coins, but for the first one.
int SkinsWindow::GetDisassemblyReward(const BaseSkin& skin) {
    // The step from a level to the next is priced at the level it starts from. At level 3 this
    // adds levelData[2] and levelData[1] and leaves out levelData[0]; at 1 or 0 the loop doesn't
    // run and the sum is 0.
    int coins = 0;
    for (int level = skin.level - 1; level > 0; --level) coins += skin.levelData[level].zubosToNextLevel;
    return coins;
}

bool SkinsWindow::IsEnableDisassembly() const { return selectedSkin().skinType == SkinType::Opened && selectedSkin().level > 0; }

void SkinsWindow::OpenDisassemblyPopUp() {
    if (!IsEnableDisassembly()) return;
    dissassemblyPopUp->SetSkin(selectedSkin(), GetDisassemblyReward(selectedSkin()));
    dissassemblyPopUp->object.SetActive(true);
}

void SkinsWindow::Disassembly() {
    BaseSkin& skin = selectedSkin();
    dissassemblyPopUp->object.SetActive(false);
    // By now the popup is closed, whatever comes of this. The hard money is checked here because
    // IsEnableDisassembly looks only at the skin.
    if (!IsEnableDisassembly() || !Money::hardMoney->CheckIsHave(skin.disassemblyCost)) return;
    // Counted before ResetLevel, because the sum is made from the level that is about to go.
    const int reward = GetDisassemblyReward(skin);
    skin.ResetLevel();
    Base().SaveData();
    SkinTrade::Pay(0, skin.disassemblyCost);
    if (reward > 0) rewards::BonusAddZubos::GetBonus(reward);
    UpdateVisual();
}

void SkinsWindow::ClosePopUps() {
    evolvePopup->object.SetActive(false);
    dissassemblyPopUp->object.SetActive(false);
}

void OpenSkins::Describe(Fields<OpenSkins>& fields) {
    fields("warning", &OpenSkins::warning);
    fields("tray", &OpenSkins::tray).Required();
    fields.Operation("DoOpenSkins", &OpenSkins::DoOpenSkins);
}

// Workers make what the window shows first, or its tap would wait for it.
void OpenSkins::OnStarted() {
    Model::GetReadyBelow(*tray);
    Model::GetReadyBelow(*Base().currentSkin().GetCurrentLevel().modelTemplate);
}

// A skin that was raised in the window glints once that is closed.
void OpenSkins::OnEnabled() {
    EventBus::AddWhileEnabled(GameEvents::UpdateSkinsHint, this, &OpenSkins::WarningController);
    // The event tells only of later changes, so the present state is read here.
    WarningController();
}

void OpenSkins::DoOpenSkins() {
    Preferences::SetInt(shell::PlayerPrefsController::IsSkinsWarningIcoMap, 0);
    Preferences::SetInt(shell::PlayerPrefsController::IsNewSkinsWarningIcoMap, 0);
    WarningController();
    utilities::windows::WindowsService::Show<SkinsWindow>();
}

void OpenSkins::WarningController() {
    using Keys = shell::PlayerPrefsController;
    // A key that was never written counts as set, so the icon glints until both have been given
    // another value, as DoOpenSkins does.
    const auto isSet = [](const char* key) { return Preferences::GetInt(key, 1) == 1; };
    if (warning) warning->SetActive(isSet(Keys::IsSkinsWarningIcoMap) || isSet(Keys::IsNewSkinsWarningIcoMap));
}

}
