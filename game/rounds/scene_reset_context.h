#pragma once

#include <optional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

// Starts the level anew on the same scene, on "ToNextLevelOnCurrentScene": everything below its parents that is
// resettable is put back, while the game stands still behind the loading screen.
class SceneResetContext : public engine::Component {
public:
    static void Describe(engine::Fields<SceneResetContext>& fields);

    void AwakeActor() { _parentsList = _parents; }
    void AddParent(engine::Object& parent) { _parentsList.push_back(&parent); }
    void StartActor();
    void ResetActors();

    bool isResetting() const { return _isResetting; }

    template<class T>
    std::vector<T*> GetAllComponents() const {
        std::vector<T*> all;
        for (const engine::Ref<engine::Object>& parent : _parentsList) {
            if (!parent) continue;
            const std::vector<T*> found = parent->template GetAllBelow<T>(true);
            all.insert(all.end(), found.begin(), found.end());
        }
        return all;
    }

private:
    engine::Routine Reset();

    std::vector<engine::Ref<engine::Object>> _parents;
    std::vector<engine::Ref<engine::Object>> _parentsList;  // with those that the round's display adds
    std::vector<engine::Ref<IResettableFood>> _food;
    bool _isResetting = false;
    std::optional<engine::TimeHold> _standstill;  // while it is resetting
};

}
