#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

class IEatable;

// The crown of a hole, on particles below it: with the one above its name it shows who leads, in the modes that have a king.
class KingController : public engine::Component {
public:
    void OnStarted() override;

private:
    void ChangeKing(IEatable* hole);
};

}
