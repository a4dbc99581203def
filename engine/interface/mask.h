#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Shows what is below its object only inside the rectangle, or only outside it. Up to 8 lie in one another.
class Mask final : public Component {
public:
    float Radius() const { return radius; }
    void SetRadius(float value);
    bool IsInverted() const { return isInverted; }
    void SetInverted(bool value);

    // Whether what its own object draws is seen: a mask may be a mere hole.
    bool ShowsGraphic() const { return showsGraphic; }
    void SetShowsGraphic(bool value);

    // In the space of its rectangle, which it may leave: a list runs on below a notch, to the edge of the screen.
    Area Opening() const;
    bool Shows(Vec2 point) const;

    static void Describe(Fields<Mask>& fields);
    void OnEnabled() override { Mark(); }
    void OnDisabled() override { Mark(); }

    static constexpr int deepest = 8;

private:
    void Mark();

    float radius = 0;  // of the corners, in units
    Vec2 beyond{0};    // units, on both sides
    bool isInverted = false;
    bool showsGraphic = true;
};

}
