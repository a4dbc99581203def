/*
 * Turns points into texts that rise over the player's hole. Each step hands on to the next: the
 * worth of a rival becomes a score, the score passes the limits of the mode and the screen, and a
 * routine on the hole then makes the text after a short delay.
 */
#include "game/rounds/holes/score_texts.h"

#include "engine/flow/wait.h"
#include "engine/maths/random.h"
#include "game/rounds/display/add_score_view.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

using engine::Object;
using engine::Random;
using engine::Ref;
using engine::Vec3;

void ScoreTexts::StartWaitingScoreAddText(int modifier) {
    const GameController& settings = *LocalInformation::round.place;
    // A level beyond the end of scoreEatEnemy throws here, so the list needs an entry for each
    // level a rival can be eaten at.
    StartScoreText(modifier * settings.scoreEatEnemy.at(hole.tempEnemyScoreLevel()), settings.prefabsContainer->scoreAddExampleEnemy);
}

void ScoreTexts::StartScoreText(int score, const Ref<Object>& scoreTemplate) {
    constexpr int most = 30;  // more would hide the world, and nobody reads them
    const auto& texts = LocalInformation::display.addScoreParentGO;
    // Counts only texts that are already made; those still in their delay come on top.
    if (texts && texts->ChildCount() <= most && hasAddScoreAnimation) ShowAddScore(score, scoreTemplate);
}

void ScoreTexts::ShowAddScore(int score, const Ref<Object>& scoreTemplate) {
    if (scoreTemplate && hole.object.IsActive()) hole.StartRoutine(WaitScoreAddText(score, scoreTemplate));
}

// Somewhere over the hole, and not all in the same moment: what is swallowed together can be told apart.
engine::Routine ScoreTexts::WaitScoreAddText(int score, Ref<Object> scoreTemplate) {
    // Place and size are fixed before the delay, so the text stays where the bite was though the
    // hole moves on. A scale of 3 spreads the texts up to 1 unit each way.
    const float scale = hole.transform.LocalScale().x, reach = scale / 3;
    const Vec3 middle = hole.transform.Position() * Vec3(1, 0, 1);
    const Vec3 place = middle + Vec3(Random::Float(-reach, reach), 0, Random::Float(-reach, reach));
    co_await engine::Seconds(Random::Float(0, 0.2f));
    Object* const texts = LocalInformation::display.addScoreParentGO.Get();
    Object* const made = shell::MakeFrom(scoreTemplate, place, texts);
    auto* const view = made ? made->Get<AddScoreView>() : nullptr;
    if (!view) co_return;
    if (texts) view->transform.SetRotation(texts->transform.Rotation());  // upwards on the screen
    view->SetText(fmt::format("+{}", score));
    view->SetScale(scale);
}

}
