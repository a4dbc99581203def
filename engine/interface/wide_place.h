#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Where its rectangle lies while the screen is wider than high; the Rectangle says where it lies otherwise.
//
//     <Rectangle anchorMin="0 0" anchorMax="1 0.5" margins="40 40 40 20"/>
//     <WidePlace anchorMin="0.5 0" anchorMax="1 1" margins="20 40 40 40"/>
class WidePlace final : public Component {
public:
    static void Describe(Fields<WidePlace>& fields);
    void OnCreated() override;
    void OnCanvasChanged() override { Apply(); }

private:
    void Apply();

    Vec2 anchorMin{0.5f};
    Vec2 anchorMax{0.5f};
    Vec2 pivot{0.5f};
    Vec2 position{0};
    Vec2 size{100};
    Vec4 margins{0};  // left, bottom, right, top; in place of position and size where it stretches
    bool isWide = false;  // then the fields above hold the upright place until the screen turns back
};

}
