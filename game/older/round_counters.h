#pragma once

#include <string>

#include "engine/objects/component_type.h"
#include "game/shell/names/mode_types.h"

namespace engine {
class Image;
class Text;
}

// What a round's end can tell, one thing at a time. Today's results tell it in rows of their own, so no screen uses these
// now; samples/older/screens shows them.
namespace game::older {

// 1: the player, -1: his rival, 0: nobody.
int WinnerOfTwo();

// On a text that follows a name: dots lead from one to the other.
class LeaderText : public engine::Component {
public:
    void OnEnabled() override;

protected:
    virtual std::string Value() const = 0;
};

class ShowPoints final : public LeaderText {
    std::string Value() const override;
};
class ShowKills final : public LeaderText {
    std::string Value() const override;
};
class ShowTime final : public LeaderText {
    std::string Value() const override;
};
class ShowPlace final : public LeaderText {
    std::string Value() const override;
};

// How much of the place is eaten, beside the best so far.
class ShowPercent : public engine::Component {
public:
    static void Describe(engine::Fields<ShowPercent>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Image> fitter;
    engine::Ref<engine::Image> bestFitter;
    engine::Ref<engine::Text> text;
};

// A mark at the best, along a bar of 510.
class SetPositionForBestPercent : public engine::Component {
public:
    void OnEnabled() override;
};

class ShowPvpWinLabel : public engine::Component {
public:
    static void Describe(engine::Fields<ShowPvpWinLabel>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Object> winLabel;
    engine::Ref<engine::Object> loseLabel;
    engine::Ref<engine::Object> tieLabel;
};

// The player's stars of all places.
class ShowStarsCount : public engine::Component {
public:
    void OnEnabled() override;
};

// Its children hop, one row after another.
class ShowPregameBoosters : public engine::Component {
public:
    static void Describe(engine::Fields<ShowPregameBoosters>& fields);
    void OnEnabled() override;

private:
    int vibrato = 10;  // swings a second
    float elast = 1;
};

// What a mode is called and what it is about.
class MatchStatusDisplay : public engine::Component {
public:
    static void Describe(engine::Fields<MatchStatusDisplay>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Text> modeName;
    engine::Ref<engine::Text> modeDescription;
    shell::GameModeTypes gameMode = shell::GameModeTypes::Classic;
};

}
