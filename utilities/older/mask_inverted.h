#pragma once

#include "engine/interface/graphic.h"
#include "engine/interface/mask.h"

namespace utilities::older {

// A hole in what lies below its object: a spotlight in a dimmed screen. Fingers reach through it as well.
//
//     <Image/> <MaskInverted radius="90"/> <copy template="interface/dimmer"/>
class MaskInverted final : public engine::Component {
public:
    bool ShowMaskGraphic() const { return showMaskGraphic; }
    void SetShowMaskGraphic(bool value);
    bool MaskEnabled() const { return IsActive() && object.Get<engine::Graphic>(); }

    static void Describe(engine::Fields<MaskInverted>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool showMaskGraphic = true;  // what is on its own object
    float radius = 0;             // of the corners, in units
};

}
