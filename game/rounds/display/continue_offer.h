#pragma once

#include <optional>
#include <string_view>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/time/time.h"

namespace engine {
class Button;
class Text;
}

namespace game::rounds {

// A form over the stopped round: it counts down, and the player may go on for a film or for gems.
class ContinueOffer : public engine::Component {
public:
    static void Describe(engine::Fields<ContinueOffer>& fields);

    void ContinuePlay();     // for a film
    void ContinueForHard();  // for gems

    void OnStarted() override;

protected:
    struct Price {
        const char* type;  // remote: 2 for gems, anything else for a film
        const char* count;
    };
    virtual Price price() const = 0;
    virtual void Continue() = 0;
    virtual void GameOver() = 0;
    virtual void OnFilmBroken() = 0;  // it wasn't shown to its end; counting has stopped
    virtual void Tell(const char* what) const = 0;  // to those who tune the game
    virtual int LastCount() const { return 1; }     // shown for a second, too

    void StartCounting() { counting = StartRoutine(CountDown()); }  // from where it stood

    bool isDone = false;  // decided, one way or the other

private:
    engine::Routine CountDown();
    void ContinueAction(bool isForFilm);

    engine::Ref<engine::Text> text;  // the seconds left
    engine::Ref<engine::Object> rewardOffer;  // the film, or why there is none
    engine::Ref<engine::Button> hardButton;
    engine::Ref<engine::Text> priceText;
    int timer = 5;  // seconds, real ones
    int priceHard = 0;
    bool isFilmAsked = false;
    std::optional<engine::TimeHold> standstill;  // until the player goes on
    engine::RoutineHandle counting;
};

// More time, when the clock has run out and the task is open.
class AdditionalTimeController : public ContinueOffer {
public:
    static void Describe(engine::Fields<AdditionalTimeController>& fields);

    void OnClose();  // without it
    void OnStarted() override;

protected:
    Price price() const override { return {"additionalTimePriceType", "additionalTimePriceHard"}; }
    void Continue() override;
    void GameOver() override;
    void OnFilmBroken() override;
    void Tell(const char* what) const override;
    int LastCount() const override { return 0; }

private:
    engine::Ref<engine::Text> title;
    engine::Ref<engine::Object> countdown;
};

// Back on the map, where being swallowed would end the round.
class LastChanceController : public ContinueOffer {
public:
    static void Describe(engine::Fields<LastChanceController>& fields);

    void TellWhoWasIt(std::string_view name);

protected:
    Price price() const override { return {"lastChancePriceType", "lastChancePriceHard"}; }
    void Continue() override;
    void GameOver() override;
    void OnFilmBroken() override { StartCounting(); }
    void Tell(const char* what) const override;

private:
    engine::Ref<engine::Text> title;
};

}
