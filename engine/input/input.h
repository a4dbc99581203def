#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/vectors.h"

namespace engine {

enum class TouchPhase { Began, Moved, Held, Ended, Cancelled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position{0};  // pixels, from the lower left corner
    Vec2 moved{0};     // since the last frame
    Vec2 start{0};
};

enum class Key { Back, Confirm, DebugView, Screenshot };

// What the player's fingers and keys do, as it was read at the beginning of the frame.
// A finger that ends stays in the list for one last frame. It begins where it came down, and what it did since then within
// the same frame follows in the next one: so whoever listens hears of the quickest flick, too.
class Input {
public:
    static std::span<const Touch> Touches() { return state.touches; }
    static const Touch* FindTouch(int finger);
    static bool WasPressed(Key key) { return (state.pressed >> static_cast<int>(key)) & 1; }
    // The last place of the pointer, also without a touch.
    static Vec2 Pointer() { return state.pointer; }
    // Whether the player does anything with fingers or keys just now, also if this frame doesn't know of it yet.
    static bool IsInUse();

    // While somebody wants it, the platform sends what is typed; on a phone its keyboard opens.
    static void WantText(bool value) { state.wantsText = value; }
    static bool WantsText() { return state.wantsText; }
    static const std::string& Typed() { return state.typed; }  // in this frame; "\b" erases the character before
    static void TypeText(std::string_view text) { state.typedSince += text; }

    // From the platform or a script, between frames.
    static void TouchDown(int finger, Vec2 position);
    static void TouchMove(int finger, Vec2 position);
    static void TouchUp(int finger);
    static void CancelTouches();
    static void KeyDown(Key key);
    static void KeyUp(Key key);

    static void BeginFrame();
    static void Reset() { state = {}; }

private:
    struct Finger {
        int finger;
        Vec2 start;
        Vec2 position = start;
        bool isNew = true;
        bool isUp = false;
        bool isCancelled = false;
    };
    struct State {
        std::vector<Finger> fingers;  // as the platform reports them
        std::vector<Touch> touches;   // as the frame sees them
        std::uint32_t keysDown = 0;
        std::uint32_t keysPressedSince = 0;
        std::uint32_t pressed = 0;
        Vec2 pointer{0};
        std::string typed;
        std::string typedSince;
        bool wantsText = false;
    };
    static State state;
};

}
