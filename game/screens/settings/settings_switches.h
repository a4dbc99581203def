#pragma once

#include "engine/events/event.h"
#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
}

namespace game::screens {

// One thing that players switch on and off. It shows what is chosen, applies it at once and stores it.
class SettingsSwitch : public engine::Component {
public:
    static void Describe(engine::Fields<SettingsSwitch>& fields);

    void OnStarted() override;

protected:
    explicit SettingsSwitch(const char* analyticsEvent) : analyticsEvent(analyticsEvent) {}

    virtual void Report(bool isOn) const;
    virtual bool Load() const = 0;
    virtual void Apply(bool isOn) = 0;
    bool Toggle();  // true: it is on now

private:
    void Set(bool isOn);

    const char* analyticsEvent;
    engine::Ref<engine::Object> OnGo;  // one of these two shows
    engine::Ref<engine::Object> OffGo;
};

// On which side the boosters are in a round. Where a small phone shows it, its dots flash after a press.
class SettingsBoosters final : public SettingsSwitch {
public:
    SettingsBoosters() : SettingsSwitch("SettingsBoosters") {}
    static void Describe(engine::Fields<SettingsBoosters>& fields);
    void DoSetBoostersSide();

private:
    void Report(bool isOn) const override;
    bool Load() const override;
    void Apply(bool isOn) override;

    engine::Ref<engine::CanvasGroup> LeftBoosters;
    engine::Ref<engine::CanvasGroup> RightBoosters;
};

class SettingsMusic final : public SettingsSwitch {
public:
    SettingsMusic() : SettingsSwitch("SettingsMusic") {}
    static void Describe(engine::Fields<SettingsMusic>& fields);
    void DoMusic();

private:
    bool Load() const override;
    void Apply(bool isOn) override;
};

class SettingsSounds final : public SettingsSwitch {
public:
    SettingsSounds() : SettingsSwitch("SettingsSounds") {}
    static void Describe(engine::Fields<SettingsSounds>& fields);
    void DoSounds();

private:
    bool Load() const override;
    void Apply(bool isOn) override;
};

class SettingsVibro final : public SettingsSwitch {
public:
    SettingsVibro() : SettingsSwitch("SettingsVibro") {}
    static void Describe(engine::Fields<SettingsVibro>& fields);
    void DoVibro();

private:
    bool Load() const override;
    void Apply(bool isOn) override;
};

// The stick is only drawn or not: a finger steers either way.
class SettingsJoystick final : public SettingsSwitch {
public:
    SettingsJoystick() : SettingsSwitch("SettingsJoystick") {}
    static void Describe(engine::Fields<SettingsJoystick>& fields);
    void DoJoystick();

private:
    bool Load() const override;
    void Apply(bool isOn) override;
};

// Upright or wide. The screen turns once the settings are closed.
class SettingsOrientation final : public SettingsSwitch {
public:
    SettingsOrientation() : SettingsSwitch("SettingsOrientation") {}
    static void Describe(engine::Fields<SettingsOrientation>& fields);
    void DoSetOrientation();

    inline static engine::Event<bool> onOrientationChange;  // upright

private:
    void Report(bool) const override {}  // ScreenOrientation does, when it turns
    bool Load() const override;
    void Apply(bool isOn) override;
};

}
