/*
 * Draws the open stage on the menu's button: its icon, its progress, the number of finished stages
 * and the mark for a waiting reward. UpdateView reads everything afresh from the model, once at
 * the start and again when the warning or the stage changes.
 */
#include "game/events/pass/battle_pass_button_open.h"

#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "game/events/pass/battle_pass_model.h"

namespace game::events {

void BattlePassButtonOpen::Describe(engine::Fields<BattlePassButtonOpen>& fields) {
    fields("warning", &BattlePassButtonOpen::warning);
    fields("icon", &BattlePassButtonOpen::icon).Required();
    fields("progress", &BattlePassButtonOpen::progress).Required();
    fields("textCurrentStage", &BattlePassButtonOpen::textCurrentStage).Required();
}

void BattlePassButtonOpen::OnStarted() {
    BattlePassModel& model = BattlePassModel::Current();
    model.isWarning.AddListener<&BattlePassButtonOpen::UpdateView>(this);
    model.stageId.AddListener<&BattlePassButtonOpen::UpdateView>(this);
    UpdateView();
}

void BattlePassButtonOpen::UpdateView() {
    const BattlePassModel& model = BattlePassModel::Current();
    const BattlePassStage& stage = model.CurrentStage();
    icon->SetSprite(stage.config->task.icon);
    if (warning) warning->SetActive(model.isWarning);
    progress->SetRange(0, static_cast<float>(stage.config->task.count));
    progress->SetValue(static_cast<float>(stage.progress.Value()));
    // The stage's number equals the stages done before it, but it stays on the last one when the
    // track is over: with 10 stages all done it is still 9, so the size is taken instead.
    const int done = model.IsFullComplete() ? static_cast<int>(model.stages.size()) : model.stageId.Value();
    textCurrentStage->SetText(std::to_string(done));
}

}
