#pragma once

#include "engine/flow/routine.h"
#include "game/shell/base_button_listener.h"

namespace game::shell {

// A button that is paid with an advertisement has a grey twin, which takes its place while none is loaded:
//
//     <copy template="interface/button" name="Film"> <NoRewardAdsActivator disableButton="Film Off"/> </copy>
//     <copy template="interface/button" name="Film Off" active="false"> <NoRewardAdsController enableButton="Film"/> </copy>
class NoRewardAdsActivator : public engine::Component {
public:
    static void Describe(engine::Fields<NoRewardAdsActivator>& fields);

    void OnEnabled() override;

private:
    static constexpr double _DELAY_BETWEEN_CHECKS = 0.5;  // seconds
    engine::Routine Check();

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
    engine::Routine Check();

    engine::Ref<engine::Object> enableButton;
};

// The notice: it rises and fades. There is one at a time.
class NoInternetMessage {
public:
    static void Show();

private:
    inline static engine::Ref<engine::Object> shown;
};

class NoRewardAdsMover : public engine::Component {
public:
    void OnStarted() override;
};

}
