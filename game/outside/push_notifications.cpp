/*
 * Plans local notifications when the game is paused or quit, and cancels them when it returns.
 * GetReadyNotifications collects the inactivity reminders and those whose condition is met for the
 * planned time, and SendNotifications hands the list to AndroidLocalNotification. Two flags steer
 * this: _isSent keeps a quit after a pause from scheduling everything twice, and _isPrepared
 * limits the plan to inactivity reminders until Prepare has run. The looks in each entry are
 * pointers into PushNotificationsBase, which has to outlive the list.
 */
#include "game/outside/push_notifications.h"

#include <algorithm>
#include <optional>

#include "engine/log/log.h"
#include "engine/services/device.h"
#include "engine/services/notifications.h"
#include "game/events/cycle/event_starter.h"
#include "game/money/game_energy.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/rewards/gifts/iap_gift.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/tutorial/tutorial_flow.h"

namespace game::outside {

using engine::Calendar;
using engine::DateTime;
using events::EventModesLoop;
using events::EventModesPrefs;
using events::EventsExtension;
using events::EventStarter;
using money::GameEnergy;
using shell::TutorialFlow;
using shell::TutorialObject;
using std::chrono::days;
using std::chrono::hours;
using std::chrono::minutes;

namespace {

constexpr const char* channel = "GULLPIX_MAIN_NOTIFICATIONS";

// Whether each is worth a call at that time. Nobody is called to a door that is still closed.
bool RouletteNotification(DateTime at) {
    // Without a first spin there is no reminder. TimeLeft counts from now, so now is added before
    // it is compared with a point in time.
    return TutorialFlow::IsActiveObject(TutorialObject::MainMenuRouletteButton) && rewards::RouletteCycle::HasSpun() &&
           Calendar::now() + rewards::RouletteCycle::TimeLeft() <= at;
}

bool EnergyNotification(DateTime at) {
    const std::optional<engine::TimeSpan> next = GameEnergy::IsEnable() ? GameEnergy::TimeToNext() : std::nullopt;
    const int missing = GameEnergy::Max() - GameEnergy::Count();
    // The time of full energy: the next unit comes after *next, and each further missing one takes
    // a whole period. With 3 missing, 4 minutes to the next and a period of 10, that is 4 + 2 * 10
    // = 24 minutes from now.
    return next && missing > 0 && Calendar::now() + *next + money::EnergyPrefs::Period() * (missing - 1) <= at;
}

bool IAPGiftNotification(DateTime at) {
    return TutorialFlow::IsActiveObject(TutorialObject::MainMenuChestButton) &&
           Calendar::now() + rewards::IAPGiftController::TimeToNext() <= at;
}

// The time plays no part: what counts is whether the reward is unclaimed at planning.
bool DailyRewardNotification(DateTime) {
    return TutorialFlow::IsActiveObject(TutorialObject::MainMenuDailyButton) && rewards::DailyRewardsPopup::IsEnabledInRemotes() &&
           rewards::DailyRewardsPrefs::GetIsRewardNotClaimed();
}

bool HasEvent() { return EventModesPrefs::HasLoopPosition(); }
bool NewEventAvailableNotification(DateTime at) { return HasEvent() && EventsExtension::GetEventEndDateTime() <= at; }
bool EventEndingNotification(DateTime at) {
    // The event must still be running at that time, so this can hold for an early time and fail
    // for a later one.
    return HasEvent() && EventStarter::IsRunning(EventModesLoop::Current()) && !EventsExtension::IsCurrentEventDone() &&
           Calendar::now() + EventStarter::DurationLeft(EventModesLoop::Current()) > at;
}
bool EventCooldownNotification(DateTime at) {
    return EventEndingNotification(at) && EventsExtension::GetEventCooldownEndDateTime() <= at;
}

struct ConditionalPushNotification {
    const NotificationSerializedData* looks;
    bool (*IsAvailable)(DateTime at);
};

// Nobody wants to be called at night.
DateTime ClampTimeToNextMorning(DateTime time) {
    // The morning is that of the same day: 02:10 becomes 09:00, and 12:30 stays.
    const DateTime morning = engine::MakeDateTime(engine::DayOf(time), hours(9));
    return std::max(time, morning);
}

}

void NotificationSerializedData::Describe(engine::Fields<NotificationSerializedData>& fields) {
    fields("iconName", &NotificationSerializedData::iconName).Required();
    fields("textTerm", &NotificationSerializedData::textTerm).Required();
}

void PushNotificationsBase::Describe(engine::Fields<PushNotificationsBase>& fields) {
    fields("iapGift", &PushNotificationsBase::iapGift).Required();
    fields("roulette", &PushNotificationsBase::roulette).Required();
    fields("fullEnergy", &PushNotificationsBase::fullEnergy).Required();
    fields("dayInactive", &PushNotificationsBase::dayInactive).Required();
    fields("weekInactive", &PushNotificationsBase::weekInactive).Required();
    fields("dailyReward", &PushNotificationsBase::dailyReward).Required();
    fields("newEvent", &PushNotificationsBase::newEvent).Required();
    fields("eventEnding", &PushNotificationsBase::eventEnding).Required();
    fields("eventCooldown", &PushNotificationsBase::eventCooldown).Required();
}

void AndroidLocalNotification::CreateNotificationsChanel() {
    // Current Android shows nothing from a channel that doesn't exist, so this has to come before
    // the first notification, with the same id that CreateNotification passes.
    engine::Notifications::Current().CreateChannel(channel, "gulpix_game", "Warning!");
}

void AndroidLocalNotification::RemoveAllNotifications() { engine::Notifications::Current().CancelAll(); }

void AndroidLocalNotification::CreateNotification(const std::string& textTerm, DateTime time, const std::string& iconName) {
    // Translated when it is planned; a language chosen later takes effect with the next planning.
    const std::string text = engine::Localisation::Translate(textTerm);
    engine::Log::Information("{} {} local= {}", engine::ToText(time), text, engine::ToText(Calendar::now()));
    engine::Notifications::Current().Schedule({channel, "GULPIX", text, "small", iconName, time});
}

std::vector<PushNotification> GetPlayerInactiveNotifications(const PushNotificationsBase& base, DateTime now) {
    return {{now + days(1), &base.dayInactive}, {now + days(7), &base.weekInactive}};
}

std::vector<PushNotification> GetReadyNotifications(const PushNotificationsBase& base, DateTime now) {
    std::vector<PushNotification> ready = GetPlayerInactiveNotifications(base, now);
    // At 12:00 these are 12:30 and 13:30; at 03:00 both become 09:00.
    const DateTime first = ClampTimeToNextMorning(now + minutes(30)), second = ClampTimeToNextMorning(now + minutes(90));
    std::vector<ConditionalPushNotification> waiting = {{&base.roulette, &RouletteNotification},
                                                        {&base.fullEnergy, &EnergyNotification},
                                                        {&base.eventCooldown, &EventCooldownNotification},
                                                        {&base.iapGift, &IAPGiftNotification}};
    // What is ready at neither of the two times is dropped here and can't fill one of the later
    // slots either.
    std::erase_if(waiting, [&](const auto& each) { return !each.IsAvailable(first) && !each.IsAvailable(second); });
    const auto takeOne = [&](DateTime at) {
        // The first match wins, so the order of the list is the order of precedence; erasing the
        // match keeps a reminder from going out twice.
        const auto found = std::ranges::find_if(waiting, [&](const auto& each) { return each.IsAvailable(at); });
        if (found == waiting.end()) return;
        ready.push_back({at, found->looks});
        waiting.erase(found);
    };
    takeOne(first);
    takeOne(second);

    struct Slot { hours hour; ConditionalPushNotification own; };
    for (const Slot& slot : {Slot{hours(9), {&base.newEvent, &NewEventAvailableNotification}},
                             Slot{hours(14), {&base.dailyReward, &DailyRewardNotification}},
                             Slot{hours(20), {&base.eventEnding, &EventEndingNotification}}}) {
        const DateTime today = engine::MakeDateTime(engine::DayOf(now), slot.hour);
        // A slot that is past, or 90 minutes away or less, moves to tomorrow and then takes only
        // from the waiting list, without asking its own condition. At 13:00 the 14:00 slot has
        // moved, as 12:30 is over, while the 20:00 slot is still today's.
        if (now >= today - minutes(90)) takeOne(today + days(1));
        else if (slot.own.IsAvailable(today)) ready.push_back({today, slot.own.looks});
        else takeOne(today);
    }
    return ready;
}

void PushNotificationsController::OnStarted() { StartRoutine(Prepare()); }

// What the reminders ask about is loaded by then.
engine::Routine PushNotificationsController::Prepare() {
    co_await engine::RealSeconds(5);
    AndroidLocalNotification::RemoveAllNotifications();
    // The cancelled notifications count as not sent, else the next pause would plan nothing.
    _isSent = false;
    _isPrepared = true;
}

void PushNotificationsController::OnPaused(bool isPaused) {
    if (isPaused) {
        SendNotifications();
    } else {
        AndroidLocalNotification::RemoveAllNotifications();
        _isSent = false;
    }
    services::AnalyticsTutorial::Send(isPaused ? "App_pause_tutorial" : "App_return_tutorial", "Use",
                                      fmt::format("battery_discharging_{}", engine::Device::Current().Battery()));
}

void PushNotificationsController::OnQuit() {
    SendNotifications();
    services::AnalyticsController::Send("energy_exitCount", "Value", std::int64_t(money::EnergyPrefs::LoadCount()));
}

void PushNotificationsController::SendNotifications() {
    const auto* const base = engine::Resources::Load<PushNotificationsBase>();
    // The order matters: without the resource the condition ends early and the flag stays as it
    // was, so a later call can still send.
    if (!base || std::exchange(_isSent, true)) return;
    const DateTime now = Calendar::now();
    for (const PushNotification& each : _isPrepared ? GetReadyNotifications(*base, now) : GetPlayerInactiveNotifications(*base, now)) {
        AndroidLocalNotification::CreateNotification(each.looks->textTerm, each.targetTime, each.looks->iconName);
    }
}

}
