#include "engine/storage/preferences.h"
#include "game/events/cycle/event_starter.h"
#include "game/money/game_energy.h"
#include "game/outside/push_notifications.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "game/shell/run/saved_moment.h"
#include "tests/game/rewards/reward_world.h"

using namespace engine;
using namespace std::chrono_literals;
using namespace game::outside;

namespace {

// "12:59 gift, 13:59 wheel", and the day where it isn't today; without those for a day and a week.
std::string Reminders(DateTime now) {
    std::string text;
    for (const PushNotification& each : GetReadyNotifications(*Resources::Load<PushNotificationsBase>(), now)) {
        if (each.looks->iconName == "hen" || each.looks->iconName == "hole") continue;
        const std::string time = ToText(each.targetTime);
        if (DayOf(each.targetTime) != DayOf(now)) text += time.substr(8, 2) + " ";
        text += time.substr(11, 5) + " " + each.looks->iconName + ", ";
    }
    return text.substr(0, text.size() - std::min<std::size_t>(text.size(), 2));
}

}

TEST_CASE_FIXTURE(RewardWorld, "Who leaves is called back for what is ready then") {
    // The wheel was spun just after noon, the menu's gift taken at 12:20, today's present not yet. Energy is full, no event has begun.
    Preferences::SetInt("WinsCount", 10);
    game::rewards::DailyPrefs::DaysLogged.Set(1);
    Pass(1s);
    CHECK(Reminders(Calendar::now()) == "12:30 gift, 14:00 calendar");  // who has never spun isn't called to the wheel
    game::rewards::RouletteCycle::OnSpin();
    Pass(20min);
    Preferences::SetInt("IapBonusClaimed", 2);
    game::shell::SavedMoment{"IapBonusLastOpenTime"}.Set(Calendar::now());
    const DateTime noon = MakeDateTime(std::chrono::year(2026) / 3 / 1, 12h);

    struct Case { const char* what; TimeSpan afterNoon; std::string reminders; };
    const Case cases[] = {
        {"the example", 29min, "12:59 gift, 13:59 wheel, 14:00 calendar"},
        {"too late for the afternoon", 30min, "13:00 gift, 14:00 wheel"},
        {"nobody is called at night", 11h + 45min, "02 09:00 wheel, 02 09:00 gift"},
        {"too late for the morning", 19h + 45min, "09:00 wheel, 09:15 gift, 14:00 calendar"},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        Calendar::SetNow(noon + c.afterNoon);
        CHECK(Reminders(noon + c.afterNoon) == c.reminders);
    }
    Calendar::SetNow(noon + 29min);
    game::events::EventModesLoop::StartNextEvent();
    CHECK(Reminders(noon + 29min) == "12:59 retry, 13:59 wheel, 02 09:00 gift, 14:00 calendar, 20:00 clock");
    game::money::GameEnergy::SetEnergy(3);  // two are missing, ten minutes each
    CHECK(Reminders(noon + 29min) == "12:59 bolt, 13:59 wheel, 02 09:00 retry, 14:00 calendar, 20:00 clock");
    game::events::EventStarter::StartEvent(game::events::EventModesLoop::Current());  // as a card does: three more days
    game::money::GameEnergy::FillUp();
    Calendar::SetNow(noon + 96h);
    CHECK(Reminders(noon + 96h).ends_with("20:00 clock"));
    Calendar::SetNow(noon + 29min);
    Preferences::SetInt("WinsCount", 0);  // the doors are closed again
    game::money::GameEnergy::FillUp();
    game::events::EventStarter::StopEvent(game::events::EventModesLoop::Current());
    CHECK(Reminders(noon + 29min) == "");
}
