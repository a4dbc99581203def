/*
 * Compares each drawn picture with the same one drawn anew as a whole. Begin hooks Compare to
 * onDrawn, Compare saves both pictures and notes a difference, and EndFrame throws it as a
 * Failure.
 */
#include "apps/playtest/parts.h"

#include <cstdlib>
#include <iostream>
#include <utility>

#include <fmt/format.h>

#include "engine/application/application.h"
#include "engine/drawing/world_drawing.h"
#include "engine/interface/interface.h"
#include "engine/maths/area.h"
#include "engine/platform/display.h"

namespace playtest {

void PartsWatch::Begin(const Line& line) {
    // Also reached when one watch follows another, so the count starts at 0 for the new name.
    if (!name.empty()) std::cout << fmt::format("{}: {} pictures compared\n", name, std::exchange(compared, 0)) << std::flush;
    engine::Application::onDrawn.RemoveAllOf(this);
    name = Word(line, 1) == "off" ? "" : Word(line, 1);
    if (!name.empty()) engine::Application::onDrawn.AddFunction(this, [this] { Compare(); });
}

void PartsWatch::EndFrame() {
    ++frame;
    if (!difference.empty()) throw Failure(std::exchange(difference, {}));
}

void PartsWatch::Compare() {
    engine::Display& display = *engine::Display::Current();
    ++compared;
    // Must be taken before DrawAnew, which replaces what is on the display.
    const engine::gl::Pixels parts = display.TakePicture();
    engine::WorldDrawing::DrawAnew();
    engine::Interface::Draw();
    Compare(parts, display.TakePicture());
}

void PartsWatch::Compare(const engine::gl::Pixels& parts, const engine::gl::Pixels& whole) {
    // A channel that is off by 12 still passes, 13 doesn't. Alpha is not compared.
    constexpr int rounding = 12;  // of 255; nobody sees it
    int count = 0;
    // The first differing pixel replaces this, so its initial value can't stretch the area.
    engine::Area where;
    for (std::size_t i = 0; i < whole.bytes.size(); i += 4) {
        const auto differs = [&](std::size_t k) { return std::abs(whole.bytes[i + k] - parts.bytes[i + k]) > rounding; };
        if (!differs(0) && !differs(1) && !differs(2)) continue;
        // Four bytes a pixel: at a width of 100, byte 1000 is pixel 250, at 50, 2.
        const engine::Vec2 place(i / 4 % whole.width, i / 4 / whole.width);
        const engine::Area pixel{place, place + 1.0f};
        where = ++count == 1 ? pixel : where.Joined(pixel);
    }
    if (count == 0) return;
    parts.Save(name + "_parts.png");
    whole.Save(name + "_whole.png");
    difference = fmt::format("{} pixels differ from a picture drawn as a whole, in {:.0f} x {:.0f} at {:.0f}, {:.0f}: see {}_*.png", count,
                             where.Size().x, where.Size().y, where.min.x, where.min.y, name);
}

}
