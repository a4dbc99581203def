/*
 * Runs the menu that starts the tasks of a place anew, and a button that leads to it. ShowWithMap
 * shows the window, fills it and turns the top bar to the stars of that place; Watch then keeps
 * the buttons and the clock up to date until Hide stops it. RefreshLocationTasks hides the window,
 * selects the card and hands the reset itself to ChangeActiveMap as a routine.
 * RefreshTasksMenuButton opens the same window, but without a card to select.
 */
#include "game/screens/places/refresh_location_menu.h"

#include <algorithm>

#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "game/money/stars.h"
#include "game/money/top_bar_view.h"
#include "game/progress/islet.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/rounds/start_game.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "utilities/components/button_effect.h"
#include "utilities/extensions/routine_extension.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using game::money::TopBarView;
using game::progress::LocationTasksRefresh;
using game::progress::MapData;
using game::progress::MapsDataBase;
using game::services::AnalyticsController;
using utilities::windows::WindowsService;

namespace game::screens {

namespace {

void SendOpened() {
    // At least 1, because it divides below. With 25 tasks done and a goal of 10, the count sent is
    // 2.
    const int goal = std::max(shell::ApplicationController::run.goalResetTasks, 1);
    const AnalyticsController::Parameter parameters[] = {
        {"LocationRefresh_Action", "LocationRefresh_OpenMenu"},
        {"LocationRefresh_Count", std::int64_t(shell::UserStatsPrefs::TotalCompletedTasksCount.Get() / goal)}};
    AnalyticsController::Send("LocationTasksRefresh", parameters);
}

void SendRefreshed(const MapData& map) {
    AnalyticsController::Send("LocationTasksRefresh", "LocationRefresh_Action", "DoRefresh");
    services::AnalyticsTutorial::Send("Map_location_refresh_tutorial", "Use", services::SmallReportName(map.sceneLocalizeName));
}

// Waits for nothing; it is a routine because it is handed to ChangeActiveMap along with the map.
// The id comes by value, so the routine doesn't need the menu, which is hidden by then.
Routine Refresh(int mapId) {
    LocationTasksRefresh::ResetProcess(mapId);
    SendRefreshed(MapsDataBase::GetMap(mapId));
    co_return;
}

}

void RefreshLocationMenu::Describe(Fields<RefreshLocationMenu>& fields) {
    fields("locationName", &RefreshLocationMenu::_locationName).Required();
    fields("islet", &RefreshLocationMenu::islet).Required();
    fields("reward", &RefreshLocationMenu::reward).Required();
    fields("activeButton", &RefreshLocationMenu::_activeButton).Required();
    fields("inactiveButton", &RefreshLocationMenu::_inactiveButton).Required();
    fields("starsText", &RefreshLocationMenu::starsText).Required();
    fields("cooldown", &RefreshLocationMenu::cooldown).Required();
    fields("cooldownText", &RefreshLocationMenu::_cooldownText).Required();
    fields("skipText", &RefreshLocationMenu::_skipText).Required();
    fields.Operation("RefreshLocationTasks", &RefreshLocationMenu::RefreshLocationTasks);
    fields.Operation("DecreaseCooldown", &RefreshLocationMenu::DecreaseCooldown);
}

void RefreshLocationMenu::ShowWithMap(int mapId, std::function<void()> selectCard) {
    auto* const menu = WindowsService::Show<RefreshLocationMenu>();
    // If the window can't be shown, the callback is dropped, the top bar stays as it is and
    // nothing is reported.
    if (!menu) return;
    menu->mapId = mapId;
    menu->_selectedCard = std::move(selectCard);
    menu->UpdateVisual();
    if (TopBarView* const bar = TopBarView::Current()) {
        // Kept for Hide, which gives the bar back the state it had before this menu.
        menu->_previousState = bar->currentState();
        bar->SetState(money::TopBarState::Stars);
        bar->SetLocationStarsCount(mapId);
    }
    SendOpened();
}

void RefreshLocationMenu::Hide() {
    WindowBehavior::Hide();
    // Without this, Watch would go on updating a hidden window.
    watching.Stop();
    if (TopBarView* const bar = TopBarView::Current()) bar->SetState(_previousState);
}

void RefreshLocationMenu::UpdateVisual() {
    const MapData& map = MapsDataBase::GetMap(mapId);
    const int goal = LocationTasksRefresh::GoalTasksCount(mapId);
    // Only the stars decide the title: it asks the question once they reach the goal, even while a
    // cooldown is still running.
    _locationName->SetTerm(money::Stars::location->CheckIsHave(mapId, goal) ? "Refresh/Question" : "Refresh/Later");
    _locationName->SetParameter("$", Localisation::Translate(progress::TermOf(map.locationType)));
    islet->SetSubject(progress::IsletOf(map.locationType));
    const progress::Reward pay = MapsDataBase::data().GetMapResetBonus(mapId);
    reward->object.SetActive(!pay.IsEmpty());
    // An empty reward hides its card, and no look is asked for it.
    if (!pay.IsEmpty()) {
        rewards::BonusLook look = rewards::BonusOf(pay)->GetLook();
        // Puts a space behind a leading x: "x5" becomes "x 5". Other amounts stay as they are.
        if (look.amount.starts_with('x')) look.amount.insert(1, " ");
        reward->Show(look);
    }
    starsText->SetText(std::to_string(goal));
    for (const Ref<Text>& text : _skipText) text->SetParameter("$", std::to_string(MapsDataBase::data().refreshHoursPerAdvertisement));
    // Takes the place of a Watch left from an earlier call, so that two don't run side by side.
    utilities::extensions::RoutineExtension::RestartRoutine(*this, watching, Watch());
}

// The first update comes before the first wait, so the window doesn't open with old buttons. After
// that the end of a cooldown shows about half a second late at most. The wait counts real time and
// goes on while game time stands still.
Routine RefreshLocationMenu::Watch() {
    while (true) {
        UpdateState();
        co_await RealSeconds(0.5);
    }
}

void RefreshLocationMenu::UpdateState() {
    using enum LocationTasksRefresh::State;
    const LocationTasksRefresh::State state = LocationTasksRefresh::GetState(mapId);
    // The three objects exclude each other, since each is on for one state only.
    _activeButton->SetActive(state == Active);
    _inactiveButton->SetActive(state == Inactive);
    cooldown->SetActive(state == Cooldown);
    // Rounded up, so the clock doesn't show zero while some time is left. 3725.2 seconds become
    // 3726 and show as 01:02:06. Hours aren't wrapped at a day: 90000 seconds are 25:00:00.
    const auto left = std::chrono::ceil<std::chrono::seconds>(LocationTasksRefresh::GetCooldownLeft(mapId)).count();
    _cooldownText->SetText(fmt::format("{:02}:{:02}:{:02}", left / 3600, left / 60 % 60, left % 60));
}

void RefreshLocationMenu::RefreshLocationTasks() {
    // The button may be as old as the last tick of Watch, so the state is asked again. If it isn't
    // Active any more, only the look is renewed.
    if (LocationTasksRefresh::GetState(mapId) != LocationTasksRefresh::State::Active) return UpdateState();
    // Taken out of the menu before it is hidden, so the callback no longer depends on what becomes
    // of the menu.
    const std::function<void()> select = std::move(_selectedCard);
    WindowsService::Hide<RefreshLocationMenu>();
    // Empty when the menu was opened by RefreshTasksMenuButton, which has no card to select.
    if (select) select();
    rounds::StartGame::ChangeActiveMap(mapId, Refresh(mapId));
}

void RefreshLocationMenu::DecreaseCooldown() {
    // The advertisement may outlast the menu, so the id is copied and the menu is held by a Ref
    // that is checked. The cooldown is shortened in either case; only the new look needs the menu.
    shell::GameADSUtility::TryShowReward([menu = Ref(this), map = mapId] {
        LocationTasksRefresh::SkipCooldownTime(map);
        if (menu) menu->UpdateState();
    });
}

void RefreshTasksMenuButton::Describe(Fields<RefreshTasksMenuButton>& fields) {
    fields("warning", &RefreshTasksMenuButton::_warning).Required();
    fields("hardCountText", &RefreshTasksMenuButton::_hardCountText).Required();
    fields("hop", &RefreshTasksMenuButton::_hop).Required();
    fields("readyBoard", &RefreshTasksMenuButton::_readyBoard).Required();
}

void RefreshTasksMenuButton::Init(int mapId) {
    // One flag for each place: the id is put behind the common key, so map 3 has a key that ends
    // in 3.
    const std::string isWanted = fmt::format("{}{}", shell::PlayerPrefsController::IsShowLocationWarningIco, mapId);
    SetOnClick([this, mapId, isWanted] {
        Preferences::SetBool(isWanted, false);  // whoever has seen what it does needs no hopping button
        _warning->SetActive(false);
        _hop->Stop();
        RefreshLocationMenu::ShowWithMap(mapId);
    });
    const MapData& map = MapsDataBase::GetMap(mapId);
    const bool isAllDone = map.completeTasksCount >= map.GetMaxTaskCount();
    _warning->SetActive(isAllDone);
    if (isAllDone) object.Get<Image>()->SetSprite(_readyBoard);
    // The flag counts as true until it is saved, so the button of a finished place hops until its
    // first tap. The warning needs only the finished tasks and is back at the next Init.
    _hop->bounce = isAllDone && Preferences::GetBool(isWanted, true);
    if (_hop->bounce) Log::Information("___Show reset warning");
    _hardCountText->SetText(fmt::format("+{}", MapsDataBase::data().GetMapResetBonus(mapId).coins));
    // A place that isn't open has no button, whatever was set above.
    object.SetActive(map.isOpen);
}

}
