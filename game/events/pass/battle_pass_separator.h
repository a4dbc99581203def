#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Text;
}

namespace game::events {

// The bar on the way, right before the open stage, which skips it for gems.
class BattlePassSeparator : public engine::Component {
public:
    static void Describe(engine::Fields<BattlePassSeparator>& fields);
    void OnStarted() override;

private:
    void UpdateState();

    engine::Ref<engine::Button> skip;
    engine::Ref<engine::Text> textPrice;
    engine::Ref<engine::Object> way;  // from the stage before
};

}
