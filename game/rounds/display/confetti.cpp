/*
 * Draws a burst of paper whose pieces have no state of their own: each is worked out from its
 * index and one shared age. OnFrame advances that age in unscaled time and asks for a repaint, and
 * Paint then computes place, turn and colour of the pieces afresh. Once the age has passed the
 * lifetime, the object switches itself off.
 */
#include "game/rounds/display/confetti.h"

#include <cmath>

#include "engine/time/time.h"

namespace game::rounds {

using engine::Vec2;

namespace {

// 0 to 1, always the same for one piece and purpose.
float Chance(int piece, int purpose) {
    const float mixed = std::sin(static_cast<float>(piece) * 12.9898f + static_cast<float>(purpose) * 78.233f) * 43758.547f;
    // The floor, unlike a cast to int, keeps negative values in range, too: -0.3 becomes 0.7.
    return mixed - std::floor(mixed);
}

}

void Confetti::Describe(engine::Fields<Confetti>& fields) {
    fields("colors", &Confetti::colors);
    fields("count", &Confetti::count).Range(1, 1000);
    fields("waits", &Confetti::waits).Range(0, 10);
    fields("lifetime", &Confetti::lifetime).Range(0.1, 60);
}

void Confetti::OnFrame() {
    age += engine::Time::FrameTime(engine::Clock::Unscaled);
    if (age > lifetime) object.SetActive(false);
    Repaint();
}

void Confetti::Paint(engine::Painter& painter) {
    const engine::Area room = Rect().Inside();
    const Vec2 size = room.Size();
    for (int i = 0; i < count; ++i) {
        const bool isLeft = i % 2 == 0;
        // Pieces start up to a quarter of a second apart. While the age is still negative, none is
        // drawn.
        const float time = age - Chance(i, 0) * 0.25f;
        if (time < 0) continue;
        // The air brakes a piece within half a second; then it sinks, swaying.
        const float thrown = 1 - std::exp(-3.2f * time);
        const Vec2 throwing = size * Vec2(0.05f + 0.85f * Chance(i, 1), 0.35f + 0.75f * Chance(i, 2));
        const float sway = std::sin(time * 3 + 6 * Chance(i, 3)) * 22;
        const float fall = size.y * (0.12f + 0.14f * Chance(i, 4)) * time;
        const Vec2 place((isLeft ? room.min.x + throwing.x * thrown : room.max.x - throwing.x * thrown) + sway,
                         room.min.y + throwing.y * thrown - fall);
        // Seen turning over.
        const float turn = time * (4 + 6 * Chance(i, 5)) + 6 * Chance(i, 6);
        const float length = 28 + 28 * Chance(i, 7);
        // Height follows the cosine of the turn, but keeps 12% of the length, so that a piece seen
        // edge-on doesn't vanish.
        const Vec2 half = Vec2(length * 0.62f, length * std::max(0.12f, std::abs(std::cos(turn)))) * 0.5f;
        const float light = 0.88f + 0.12f * std::cos(turn);
        const float lean = 360 * Chance(i, 8) + 90 * time * (Chance(i, 9) - 0.5f);
        engine::Color color = colors[i % colors.size()] * engine::Color(light, light, light, 1);
        // Fades during the last half second: with a lifetime of 4, the factor at 3.75 is 0.5.
        color.a *= std::clamp((lifetime - age) * 2, 0.0f, 1.0f);
        painter.Box({place - half, place + half}, {.top = color * Tint(), .bottom = color * Tint(), .radius = 4, .turn = lean});
    }
}

}
