#pragma once

#include "game/shell/windows/base_button_listener.h"

namespace game::shell {

// A button that is paid with a film has a grey twin, which takes its place while none is loaded:
//
//     <copy template="interface/button" name="Film"> <NoRewardAdsActivator disableButton="Film Off"/> </copy>
//     <copy template="interface/button" name="Film Off" active="false"> <NoRewardAdsController enableButton="Film"/> </copy>
//
// Both belong to them: who wants to hide the offer hides an object around the two.
class NoRewardAdsActivator : public engine::Component {
public:
    static void Describe(engine::Fields<NoRewardAdsActivator>& fields);
    void OnEnabled() override;

private:
    void Follow(bool isLoaded);

    engine::Ref<engine::Object> disableButton;
};

// On the twin: a press says why nothing happens.
class NoRewardAdsController : public BaseButtonListener {
public:
    static void Describe(engine::Fields<NoRewardAdsController>& fields);
    void OnEnabled() override;

protected:
    void OnClick() override;

private:
    void Follow(bool isLoaded);

    engine::Ref<engine::Object> enableButton;
};

// The notice: it rises and fades. There is one at a time. As a component, for buttons that have a grey look of their own.
class NoInternetMessage : public engine::Component {
public:
    static void Open();

    static void Describe(engine::Fields<NoInternetMessage>& fields);
    void Show() { Open(); }

private:
    inline static engine::Ref<engine::Object> shown;
};

// A message leaves upwards and fades.
class NoRewardAdsMover : public engine::Component {
public:
    void OnStarted() override;
};

}
