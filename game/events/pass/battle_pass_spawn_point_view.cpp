/*
 * Puts a toy on a spawn point and reports when it is eaten. The toy is picked once, at creation,
 * with a preference for what the coming stages ask for; whether it counts is decided by the model
 * when it is eaten.
 */
#include "game/events/pass/battle_pass_spawn_point_view.h"

#include <algorithm>

#include "engine/maths/random.h"
#include "game/events/pass/battle_pass_action_label.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/rounds/food/obj_score.h"

namespace game::events {

void BattlePassSpawnPointView::Describe(engine::Fields<BattlePassSpawnPointView>& fields) {
    fields("targetPool", &BattlePassSpawnPointView::targetPool).Required();
}

void BattlePassSpawnPointView::OnCreated() {
    const engine::Object* const chosen = TryFindTargetReference();
    if (!chosen) return;
    engine::Object& made = engine::Instantiate(*chosen, &object);
    // The model matches by name, so the copy must bear exactly its template's.
    toy = made.name = chosen->name;
    made.Get<rounds::ObjScore>()->onEatPlayerAction.Add(this, &BattlePassSpawnPointView::OnEat);
}

engine::Object* BattlePassSpawnPointView::TryFindTargetReference() const {
    const BattlePassModel& model = BattlePassModel::Current();
    if (targetPool.empty()) return nullptr;
    std::vector<engine::Ref<engine::Object>> wanted;
    for (int i = model.stageId; i < std::min<int>(model.stageId + _TARGET_STAGES_COUNT, static_cast<int>(model.stages.size())); ++i) {
        for (const auto& target : model.stages[i]->config->task.targets) {
            // A toy that several stages want is listed once, so it isn't picked more often than
            // others.
            const bool isNew = std::ranges::find(wanted, target) == wanted.end();
            if (isNew && std::ranges::find(targetPool, target) != targetPool.end()) wanted.push_back(target);
        }
    }
    // If the pool holds nothing that is wanted, any of its toys will do.
    const auto& choice = wanted.empty() ? targetPool : wanted;
    return engine::Random::Pick(choice).Get();
}

void BattlePassSpawnPointView::OnEat() {
    onEat();
    BattlePassModel& model = BattlePassModel::Current();
    // Taken before the model counts, as the last toy moves it to the next stage. The label would
    // then start that one at 0 - 1.
    const BattlePassStage& stage = model.CurrentStage();
    if (model.OnEat(toy)) BattlePassActionLabel::Show(stage);
}

}
