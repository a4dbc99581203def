#pragma once

#include <string>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Animator;
}

namespace game::screens {

// Something that opens one day. Its name is also a preference, which is 1 from then on.
struct NewItemAlarm {
    std::string nameItem;

    bool CheckKey() const;    // false: it was looked at for the first time only now
    bool CheckAlarm() const;  // it was closed then, is open now, and nobody has seen it yet
    static void DisableItemAlarm(const std::string& name);
};

// On the doors of the main menu: the animation that moves them, by what there is to see behind them.
class AlarmAnimController : public engine::Component {
public:
    static void SetAnimState(int state);  // 0: nothing new, 1: a place, 2: a look
    static void ReSetAnim();              // the menu is back; with nothing new, they greet

    static void Describe(engine::Fields<AlarmAnimController>&) {}
    void OnCreated() override;

private:
    inline static engine::Ref<engine::Animator> animator;
};

// On a door of the main menu: while there is something new in the room, there is a gleam behind it. When that appears, the
// door swings.
class CheckNewItems : public engine::Component {
public:
    void FindNewItems();

    static void Describe(engine::Fields<CheckNewItems>& fields);
    void OnStarted() override;

protected:
    virtual std::vector<NewItemAlarm> GetAlarms() const = 0;

private:
    engine::Routine CheckSoon();
    engine::Routine HideSoon();

    engine::Ref<engine::Object> alarmObject;
    int alarmState = 1;      // of the doors' animation
    float hideDelay = 0.5f;  // seconds that it stays once everything was seen
};

class CheckNewLocations final : public CheckNewItems {
public:
    void OnStarted() override;

protected:
    std::vector<NewItemAlarm> GetAlarms() const override;

private:
    void OnMenuIsBack();
};

class CheckNewSkins final : public CheckNewItems {
public:
    void OnStarted() override;

protected:
    std::vector<NewItemAlarm> GetAlarms() const override;
};

}
