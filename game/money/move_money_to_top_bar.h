#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/objects/object.h"
#include "game/money/top_bar_state.h"

namespace engine {
class Canvas;
class Rectangle;
}

namespace game::money {

// Beside the top bar's canvas: what flies to the bar is made below it.
class TopBarCanvas : public engine::Component {
public:
    static engine::Object* Current() { return current.Get(); }

    static void Describe(engine::Fields<TopBarCanvas>&) {}
    void OnCreated() override;  // from now on it survives loads

private:
    inline static engine::Ref<engine::Object> current;
};

// On the icon that its kind of money flies to. The first one of a kind counts.
class CountMoneyAnimationTarget : public engine::Component {
public:
    static engine::Rectangle* Find(TopBarState moneyType);

    static void Describe(engine::Fields<CountMoneyAnimationTarget>& fields);
    void OnCreated() override;
    void OnDestroyed() override;

private:
    TopBarState _moneyType = TopBarState::SoftMoney;
};

// As long as one lives, what is given flies out of this place, where the player has tapped his reward:
//
//     const money::CollectedFrom here(button->transform.Position());
//     bonus->Claim();
//
// Without one it comes from the middle of the screen.
class CollectedFrom {
public:
    struct Origin {
        engine::Vec3 place;
        float after = 0;                             // seconds: of several rewards, one comes after the other
        float apart = 0;                             // seconds from one icon to the next; 0: a heap that flies at once
        TopBarState hidden = TopBarState::Nothing;  // what has its counter behind this screen; nothing flies there
    };

    explicit CollectedFrom(engine::Vec3 place) : CollectedFrom(Origin{place}) {}
    explicit CollectedFrom(const Origin& from);
    ~CollectedFrom();
    CollectedFrom(const CollectedFrom&) = delete;
    CollectedFrom& operator=(const CollectedFrom&) = delete;

private:
    std::optional<Origin> outer;  // of one around it
};

// A coin, a gem or a bolt on its way to its counter. It is only for show: the wallet holds the amount already, so nothing
// is lost with an icon that a change of scenes takes away.
//
//     auto* coin = shell::MakeFrom<MoveMoneyToTopBar>(ApplicationController::run.prefabs->zubo, TopBarCanvas::Current());
//     coin->SetOnDestroy([this] { CountOne(); });
//     coin->Show();
class MoveMoneyToTopBar : public engine::Component {
public:
    void Show();
    void Hide() { object.SetActive(false); }
    void SetIsRandomizePosition(bool value) { _isRandomizePosition = value; }
    // When it arrives.
    void SetOnDestroy(std::function<void()> call) { _onDestroy = std::move(call); }

    static void Describe(engine::Fields<MoveMoneyToTopBar>& fields);
    void OnCreated() override;
    void OnStarted() override;

protected:
    engine::Ref<engine::Object> _parent;  // in which it flies; usually the top bar's canvas
    float _scatter = 150;                 // how far it may start from its place, to each side

private:
    void Leave(int buildIndex, const std::string& path);
    engine::Routine Fly(engine::Ref<engine::Rectangle> target);
    void Arrive();

    TopBarState _moneyType = TopBarState::SoftMoney;
    float _after = 0;  // seconds, as all times here
    float _scaleTime = 0.2f;
    float _moveTime = 0.5f;
    float _scaleDeley = 0.3f;
    float _unscaleTime = 0.1f;
    float _randomScaleFrom = 1;
    float _randomScaleTo = 1.5f;
    bool _isRandomizePosition = true;
    std::function<void()> _onDestroy;
};

}
