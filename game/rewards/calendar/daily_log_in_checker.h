#pragma once

#include <chrono>

#include "engine/objects/component_type.h"

namespace game::rewards {

// In the main menu: the first visit of a day counts it, and opens the calendar once the menu has the time. A day that comes
// while the menu lies open counts, too, but opens nothing. A calendar whose rewards are all taken begins anew with the next day.
class DailyLogInChecker : public engine::Component {
public:
    static void Describe(engine::Fields<DailyLogInChecker>& fields);
    void OnStarted() override;
    void OnFrame() override;

    static void OnNewDay();  // whatever the clock says
    static void ResetDaily();
    static void OpenCalendar();  // by itself, which happens once a day

private:
    void CountToday();
    static void Queue();

    std::chrono::days today{};
};

// The badge on the way to the calendar: something can be taken there.
class DailyWarningIco : public engine::Component {
public:
    static void Describe(engine::Fields<DailyWarningIco>& fields);
    void OnStarted() override;

private:
    void UpdateView();

    engine::Ref<engine::Object> badge;
};

}
