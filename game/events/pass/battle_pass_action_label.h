#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Slider;
class Text;
}

namespace game::events {

struct BattlePassStage;

// During a round: slides in when a toy of the pass has been found, counts it, and leaves again.
class BattlePassActionLabel : public engine::Component {
public:
    static void Show(const BattlePassStage& stage);

    static void Describe(engine::Fields<BattlePassActionLabel>& fields);
    void OnCreated() override;

private:
    void Count(const BattlePassStage& stage);
    void ApplyStageData(const BattlePassStage& stage, int progress);
    void ForceHideProgress();
    void SlideTo(float x);
    engine::Routine ShowProcess();
    engine::Routine ItemFlyProcess();

    inline static engine::Ref<BattlePassActionLabel> current;

    engine::Ref<engine::Object> panel;  // slides in from the right
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Text> textCurrentStage;  // how many are done
    engine::Ref<engine::Image> item;  // the toy that flies there; a copy each time
    engine::Ref<engine::Object> effectClaim;  // where it arrives
    float flyDuration = 0.5f;         // seconds
    float showDuration = 2.5f;        // after the last toy
    float hiddenAt = 500;             // units to the right of its place

    float _visibleDuration = 0;
    const BattlePassStage* _currentStage = nullptr;  // whose toys it counts
    int found = 0;                                   // of those that have arrived
    engine::RoutineHandle showing;
};

}
