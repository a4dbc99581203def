#pragma once

#include <memory>
#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// The ground that moving bodies stand on around the opening of the same object: a solid ring that goes where the
// opening goes and drags nothing along. Only near such an opening can bodies be dynamic without falling for ever.
class SolidGround : public Component {
public:
    static void Describe(Fields<SolidGround>& fields) {
        fields("reach", &SolidGround::reach).Range(1, 1000);
    }
    SolidGround();
    ~SolidGround() override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Physics;
    struct Wedge;

    void FollowOpening();

    float reach = 40;  // units of ground beyond 2 × the object's scale: half of the longest thing that can stand there
    std::vector<std::unique_ptr<Wedge>> wedges;
    float radius = 0;  // that the wedges were made for
};

}
