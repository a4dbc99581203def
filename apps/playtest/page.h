#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/drawing/gl/pixels.h"
#include "engine/maths/vectors.h"

namespace playtest {

// A screen as players hold it: pixels, and those that the device covers at the left, lower, right and upper edge.
struct Shape {
    const char* name;
    int width, height;
    engine::Vec4 notch;
};
std::span<const Shape> Shapes();

// One screen in every language and shape: what doesn't fit there and, if somebody wants to look, its pictures.
class Page {
public:
    void Add(const std::string& language, const Shape& shape, const std::vector<std::string>& misfits);
    void Add(const engine::gl::Pixels& picture);  // in rows, one for each language

    int CountMisfits() const { return static_cast<int>(found.size()); }
    std::string TellMisfits() const;  // a line each, with where it was seen
    bool Save(const std::string& file) const;

private:
    std::map<std::string, std::string> found;
    std::vector<engine::gl::Pixels> pictures;  // small
};

}
