#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/input/screen.h"
#include "engine/maths/area.h"

// What a player sees and can press, for scripts that play the game. Places are pixels from the upper left corner.
namespace engine {

class Component;
class Control;
class Object;
class Rectangle;
class Text;

struct TextOnScreen {
    std::string object;
    std::string text;  // without marks
    PixelRect place;
    bool isCutOff = false;  // it is larger than its room
};

struct ControlOnScreen {
    Control* control = nullptr;
    std::string object;
    std::string text;  // of all texts on it
    PixelRect place;
    bool isEnabled = false;
    float alpha = 1;
    bool isReachable = false;  // a finger in its middle meets it, and nothing that lies above
};

// All of it: nothing lies on it, and it is neither faint nor cut off by the screen.
bool CanBeRead(const Text& text);

// Whether these words stand somewhere, as a whole or as a part of others, and no window or cover lies over them.
bool IsTextInView(std::string_view words);

// In the order of drawing. What is see-through, hidden by masks or outside the screen isn't there.
std::vector<TextOnScreen> TextsOnScreen();
std::vector<ControlOnScreen> ControlsOnScreen();

// From these places to those that Input takes, and from those back to these.
Vec2 FromUpperLeft(Vec2 pixels);

// For whoever looks closer: an object that isn't see-through, with the part of the screen that masks leave to it, in pixels
// from the lower left.
struct Shown {
    static constexpr float faintest = 0.05f;

    Object* object;
    const Rectangle* rectangle;
    Area visible;
    float alpha;

    const Text* ReadText() const;  // null if it has none to read
};
std::vector<Shown> ShownObjects();  // in the order of drawing

Component* PressedBy(Vec2 pixels);  // from the lower left; null if a finger meets nothing there
std::string TextsBelow(const Object& object);

}
