#pragma once

#include "engine/objects/component_type.h"

namespace game::skins {

// On top of every hole's model.
class SkinView : public engine::Component {
public:
    static void Describe(engine::Fields<SkinView>& fields) { fields("outline", &SkinView::outline).Required(); }

    void RotateTo(engine::Vec3 direction);

    engine::Ref<engine::Object> outline;  // turns to where the hole goes
};

}
