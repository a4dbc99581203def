#pragma once

#include <string>
#include <vector>

#include "engine/input/screen.h"

// What a player sees and can press, for scripts that play the game. Places are pixels from the upper left corner.
namespace engine {

class Control;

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
    bool isReachable = false;  // a finger in its middle meets it, and nothing that lies above
};

class Text;

// All of it: nothing lies on it, and it is neither faint nor cut off by the screen.
bool CanBeRead(const Text& text);

// In the order of drawing. What is see-through, hidden by masks or outside the screen isn't there.
std::vector<TextOnScreen> TextsOnScreen();
std::vector<ControlOnScreen> ControlsOnScreen();

// What a player would stumble over, a line each: buttons smaller than a fingertip, or only half free; texts that are cut
// off, too small to read, lack a value, stick out of their board or run into one another; and whatever lies under a notch.
std::vector<std::string> Misfits();

// From these places to those that Input takes, and from those back to these.
Vec2 FromUpperLeft(Vec2 pixels);

}
