#pragma once

#include "engine/flow/recycled.h"
#include "engine/maths/area.h"

namespace engine {
class Object;
}

namespace game::rounds {

// What a round's display, notches and the thumb that steers leave free of the screen. What floats over the world keeps to it.
// Places are pixels from the lower left.
class FreeScreen {
public:
    static const FreeScreen& Now();  // as of this frame

    bool IsFree(const engine::Area& place) const;
    // The shortest way for this place to where all of it is free; 0 if there is no such room.
    engine::Vec2 WayOut(const engine::Area& place) const;

    // Whether a board there covers much of a thing, as far as that is on the screen.
    bool IsHidden(const engine::Area& thing, const engine::Area& board) const;

    void Take(const engine::Area& place) { taken.push_back(place); }
    void TakeWords(const engine::Area& place);  // with room beside them: else they read as one line with what comes there
    const engine::Area& Edge() const { return edge; }

private:
    void Look();
    void TakeWhatShows(const engine::Object& object, const engine::Object* labels, engine::Area board = {});

    engine::Area edge;  // of the screen, without what a notch covers
    engine::RecycledVector<engine::Area> taken;
    double thumbLifted = 0;  // real time
};

}
