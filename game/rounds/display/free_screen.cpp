/*
 * Gathers the screen rectangles that the round's display covers and finds room between them. Look
 * walks the object trees of the boards and, if the player steers, of the joystick; IsFree and
 * WayOut then work on the resulting list. Now hands out one shared instance as const, so whoever
 * wants to Take places of his own needs a copy.
 */
#include "game/rounds/display/free_screen.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/input/screen.h"
#include "engine/interface/graphic.h"
#include "engine/interface/joystick.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

using engine::Area;
using engine::Vec2;

const FreeScreen& FreeScreen::Now() {
    static FreeScreen screen;
    static std::int64_t seenIn = -1;
    if (std::exchange(seenIn, engine::Time::FrameCount()) != seenIn) screen.Look();
    return screen;
}

void FreeScreen::Look() {
    const engine::PixelRect safe = engine::Screen::SafeArea();
    edge = {{safe.x, safe.y}, {safe.x + safe.width, safe.y + safe.height}};
    taken.clear();
    const RoundDisplay& display = LocalInformation::display;
    if (display.mainCanvas) TakeWhatShows(display.mainCanvas->object, display.mainCanvas->labels.Get());
    if (display.passingBoard) TakeWhatShows(*display.passingBoard, nullptr);
    // Entries from this index on belong to the joystick, and only they are stretched down to the
    // bottom of the screen below.
    const std::size_t boards = taken.size();
    constexpr double tap = 0.5;  // seconds
    const bool isSteered = display.joystick && display.joystick->visible;
    // Renewed as long as the stick is hidden, so the difference is how long it has been showing. A
    // short tap therefore takes no room.
    if (!isSteered) thumbLifted = engine::Time::Real();
    if (isSteered && engine::Time::Real() - thumbLifted > tap) TakeWhatShows(display.joystick->object, nullptr);
    for (std::size_t i = boards; i < taken.size(); ++i) taken[i].min.y = 0;  // the hand comes from below
}

// Boards as a whole, not what is written on them, but what hangs beside them, such as a pointing hand. What fills the screen is
// seen through: a glow, or where a tap counts.
void FreeScreen::TakeWhatShows(const engine::Object& object, const engine::Object* labels, Area board) {
    // Leaves out the whole branch, children included.
    if (!object.IsActive() || &object == labels) return;
    const auto* const graphic = object.Get<engine::Graphic>();
    const Area place = graphic && graphic->IsEnabled() ? graphic->OnScreen() : Area();
    const Vec2 share = place.Size() / edge.Size();
    // On a screen of 1000 by 2000, a graphic of 950 by 1100 is seen through, while a bar of 950 by
    // 300 still takes its place.
    const bool isSeenThrough = share.x > 0.9f && share.y > 0.5f;
    const bool isOnBoard = !place.IsEmpty() && place.Shared(board) > 0.5f;
    const float margin = 0.007f * std::min(edge.Size().x, edge.Size().y);
    if (!place.IsEmpty() && !isSeenThrough && !isOnBoard) {
        if (object.Get<engine::Text>()) TakeWords(place);
        else Take(place.Grown(margin));
        // Passed on to the children only; siblings go on with the board they were given.
        board = place;
    }
    for (const engine::Object* const child : object.Children()) TakeWhatShows(*child, labels, board);
}

void FreeScreen::TakeWords(const Area& place) {
    constexpr float beside = 0.6f;  // in heights
    // Words 20 pixels high are widened by 12, and not heightened.
    Take(place.Grown(Vec2(beside * place.Size().y, 0)));
}

bool FreeScreen::IsFree(const Area& place) const {
    // Half a pixel of tolerance lets places touch. WayOut depends on it, as its candidates lie
    // flush with an edge or a board, where rounding could make them overlap.
    return edge.Contains(place, 0.5f) && std::ranges::none_of(taken, [&](const Area& each) { return each.Grown(-0.5f).Overlaps(place); });
}

bool FreeScreen::IsHidden(const Area& thing, const Area& board) const {
    constexpr float much = 0.2f, mostOfBoard = 0.5f;  // several buttons side by side hide a large hole, too
    const Area shown = thing.Common(edge);
    // A button of 100 by 100 within a thing of 400 by 400 covers just 6% of it, but lies on it
    // entirely, so the second test counts it as hidden.
    return !shown.IsEmpty() && (shown.Shared(board) > much || board.Shared(shown) > mostOfBoard);
}

// The nearest free place touches what is in its way from one side, or lies in a corner between two of them.
Vec2 FreeScreen::WayOut(const Area& place) const {
    if (IsFree(place)) return Vec2(0);
    thread_local engine::RecycledVector<float> across, upwards;
    // Candidates for each axis are no shift, flush with either screen edge, and flush with either
    // side of each taken place. A place from 100 to 150 passes one from 120 to 200 by -30 or by
    // 100.
    across.assign({0, edge.min.x - place.min.x, edge.max.x - place.max.x});
    upwards.assign({0, edge.min.y - place.min.y, edge.max.y - place.max.y});
    for (const Area& each : taken) {
        across.insert(across.end(), {each.min.x - place.max.x, each.max.x - place.min.x});
        upwards.insert(upwards.end(), {each.min.y - place.max.y, each.max.y - place.min.y});
    }
    Vec2 best(0);
    float shortest = std::numeric_limits<float>::infinity();
    for (const float x : across) {
        for (const float y : upwards) {
            const Vec2 way(x, y);
            const float length = glm::dot(way, way);
            // The cheap comparison goes first, since IsFree runs through the taken places.
            if (length >= shortest || !IsFree({place.min + way, place.max + way})) continue;
            best = way;
            shortest = length;
        }
    }
    // Still 0 if nothing fitted, the same as for a place that is already free; IsFree tells the
    // two apart.
    return best;
}

}
