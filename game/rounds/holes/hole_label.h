#pragma once

#include "engine/maths/area.h"
#include "engine/objects/component_type.h"
#include "game/rounds/holes/rivalry.h"

namespace engine {
class CanvasGroup;
class Rectangle;
class Text;
class WorldLabel;
}

namespace game::rounds {

// Beside a hole: a sign with its level, whose colour and shape tell who of the two swallows the other, and beyond it the name.
// HoleLabels finds the room for them.
class HoleLabel : public engine::Component {
public:
    static void Describe(engine::Fields<HoleLabel>& fields);

    engine::Ref<engine::Text> level;
    engine::Ref<engine::Text> name;

    void Show(Rivalry value);
    void ShowSign(bool isShown);
    bool IsSignShown() const;
    void ShowName(bool hasRoom);
    void Jump();                      // the sign: look here
    void ShowSize(float part);        // of its usual size; it gets there within a moment
    void MoveTo(engine::Vec2 place);  // of the sign's middle, in pixels from the hole's

    // In pixels.
    engine::Vec2 SignSize() const;
    engine::Area NameAt(engine::Vec2 sign) const;  // if the sign's middle is there

    // What HoleLabels knows of it.
    bool isHoleSeen = false;
    float angle = 0;        // where on the rim it belongs, in degrees: 0 is to the right, 90 above
    double goodAt = 0;      // when there was room for it last: real time
    engine::Vec2 place{0};  // from the hole's middle, on the way there

    void OnCreated() override;

private:
    float TeethHeight() const;  // 0 without any

    engine::Ref<engine::Object> prey;  // signs of their colour; without one the level stands alone
    engine::Ref<engine::Object> danger;
    engine::Ref<engine::CanvasGroup> sign;   // the level on its colour
    engine::Ref<engine::CanvasGroup> words;  // the name, and what comes with it
    engine::Ref<engine::Rectangle> crown;    // of who leads, beyond the name
    float teethHeight = 14;                  // they hang from the sign of danger
    float comesIn = 0.2f;                    // seconds; it goes at once, as it would lie on something
    float comesAfter = 0.4f;                 // seconds of free room, so that a name doesn't flicker

    engine::WorldLabel* label = nullptr;
    engine::Rectangle* room = nullptr;     // of the level
    engine::Rectangle* colours = nullptr;  // of all that the sign shows
    float nameHeight = 0;   // above the sign's middle, or as far below it
    float crownHeight = 0;  // the same from the name's
    Rivalry rivalry = Rivalry::None;
    double hadNoRoomAt = -1000;  // for its name: real time
};

}
