#include "game/rounds/holes/score_texts.h"

#include "game/rounds/display/add_score_view.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

using engine::Object;
using engine::Ref;
using engine::Vec3;

void ScoreTexts::StartWaitingScoreAddText(int modifier) {
    const GameController& settings = *LocalInformation::round.place;
    StartScoreText(modifier * settings.scoreEatEnemy.at(hole.tempEnemyScoreLevel()), settings.prefabsContainer->scoreAddExampleEnemy);
}

void ScoreTexts::StartScoreText(int score, const Ref<Object>& scoreTemplate) {
    constexpr int most = 30;  // more would hide the world, and nobody reads them
    const auto& texts = LocalInformation::display.addScoreParentGO;
    if (texts && texts->ChildCount() <= most && hasAddScoreAnimation) ShowAddScore(score, scoreTemplate);
}

void ScoreTexts::ShowAddScore(int score, const Ref<Object>& scoreTemplate) {
    if (!scoreTemplate || !hole.object.IsActive()) return;
    Ref<AddScoreView>& open = shown[scoreTemplate.Id()];
    if (!open || !open->TakesMore()) {
        Object* const texts = LocalInformation::display.addScoreParentGO.Get();
        Object* const made = shell::MakeFrom(scoreTemplate, hole.transform.Position() * Vec3(1, 0, 1), texts);
        open = made ? made->Get<AddScoreView>() : nullptr;
        if (!open) return;
        if (texts) open->transform.SetRotation(texts->transform.Rotation());  // upwards on the screen
        open->SetHole(hole.object);
    }
    open->Add(score);
}

}
