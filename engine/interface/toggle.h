#pragma once

#include "engine/data/bound_operations.h"
#include "engine/interface/control.h"
#include "engine/interface/touches.h"

namespace engine {

// On or off. It shows `on` while it is on, and `off` while it isn't; both may be missing.
class Toggle final : public Control, public Pressable {
public:
    AuthoredEvent<bool> changed;

    bool IsOn() const { return isOn; }
    void Set(bool value);
    void SetSilently(bool value);  // without telling anyone

    static void Describe(Fields<Toggle>& fields);
    void OnCreated() override { ShowState(); }
    void OnPressed(const Touch&) override;
    void OnReleased(const Touch&) override { SpringBack(); }
    void OnClicked(const Touch&) override;

private:
    void ShowState();

    bool isOn = false;
    bool onlyTurnsOn = false;  // for one of several: another one turns it off
    Ref<Object> on;
    Ref<Object> off;
};

}
