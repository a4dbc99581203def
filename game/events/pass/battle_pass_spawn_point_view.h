#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::events {

// A place in a level where one of the pass's toys has been left. It is ordinary food from the start: the round finds it
// below the place like everything else.
class BattlePassSpawnPointView : public engine::Component {
public:
    inline static engine::Event<> onEat;  // any of them, by the player

    static void Describe(engine::Fields<BattlePassSpawnPointView>& fields);
    void OnCreated() override;

private:
    engine::Object* TryFindTargetReference() const;
    void OnEat();

    static constexpr int _TARGET_STAGES_COUNT = 5;  // it suits the open stage and those after it

    std::vector<engine::Ref<engine::Object>> targetPool;
    std::string toy;  // its template's name, which tasks know it by
};

}
