#pragma once

#include "engine/flow/routine.h"
#include "game/shell/run/application_controller.h"

namespace engine {
class Text;
}

namespace game::shell {

// On the form's board, which is a direct child of the form: as long as it is there, the back key is its own.
class RateUsMove : public engine::Component {
public:
    static void Describe(engine::Fields<RateUsMove>&) {}
    void DestroySelf();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    SystemButtonStatus _backButtonStatus = SystemButtonStatus::Start;
};

// The form's "Send": who likes the game is led to the store, who doesn't can tell us why.
class RateUsForm : public engine::Component {
public:
    bool isStore = false;  // where the chosen star leads

    static bool Open();  // false: it is open

    static void Describe(engine::Fields<RateUsForm>& fields);
    void DoRateUs();

    void OnCreated() override;

private:
    engine::Ref<RateUsMove> rateUsMove;
    engine::Ref<engine::Text> question;
};

// One star of a row, which has nothing else in it. Its first child is the lit one.
class RateUsStarControl : public engine::Component {
public:
    static void Describe(engine::Fields<RateUsStarControl>& fields);
    void DoRegisterStar();

    void OnStarted() override;

private:
    engine::Routine Invite();

    int starCount = 1;  // its number
    engine::Ref<RateUsForm> submit;
    engine::Ref<engine::Object> disactiveSubmit;  // shows until a star is chosen
    engine::Ref<engine::Object> activeSubmit;
};

class RateUsClose : public engine::Component {
public:
    static void Describe(engine::Fields<RateUsClose>& fields);
    void DoCloseRateUs();

private:
    engine::Ref<RateUsMove> rateUsMove;
};

}
