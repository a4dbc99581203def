#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/interface/distance_atlas.h"

namespace engine {

// A drawn outline as text. x runs right and y down, as in drawing programs:
//
//     M 10 10  L 90 10            begin, and go straight on; H x and V y go along one axis
//     Q 95 50 50 90               one bend towards the first point
//     C 20 80 10 60 10 10         two bends
//     Z                           closes the line; X does as well, and cuts its inside out
//     O 50 50 30                  a circle; one with a negative radius is cut out
//     R 10 10 80 60 12            a rectangle with rounded corners; a negative radius cuts out
//
// Small letters count from the last point. What overlaps adds up.
class OutlinePath {
public:
    // What can be read; `problem` says what couldn't.
    static OutlinePath Parse(std::string_view text, std::string& problem);

    // The inside of the lines or, with a `pen`, the lines themselves, drawn with round ends. `scale`: texels for a unit.
    AtlasCell AddTo(DistanceAtlas& atlas, float scale, float pen) const;

private:
    struct Contour {
        std::vector<Vec2> points;
        std::vector<char> kinds;  // as FreeType's
        bool isClosed = false;

        void Add(Vec2 point);
        void Bend(Vec2 first, Vec2 second, Vec2 to);
        void Close(bool cutsOut);  // what cuts out runs the other way round
    };

    // One step with its numbers, from `at`, which it moves. False if no line is open that could go on.
    bool Add(char command, const float* numbers, Vec2& at);
    void AddEllipse(Vec2 center, Vec2 radius, bool cutsOut);
    void AddRectangle(Vec2 corner, Vec2 size, float radius, bool cutsOut);

    std::vector<Contour> contours;
};

}
