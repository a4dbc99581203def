/*
 * Gives the player points for each active rival within reach, every half second, through a routine
 * that runs on the hole. The booster comes in through FindVampireEnemy and an ability through
 * StartDraining, and both share one handle, so a new draining ends the one before. Only the
 * booster's is remembered, to go on after a respawn.
 */
#include "game/rounds/holes/player_vampire.h"

#include "game/boosters/active_boosters.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

using boosters::ActiveBoosters;
using shell::MakeFrom;

void PlayerVampire::FindVampireEnemy() {
    if (hole.isLive()) StartDraining(ActiveBoosters::now.vampire.score, ActiveBoosters::now.vampire.radius, {});
    // Set after StartDraining, which clears it on its way through StopFindVampireEnemy. When the
    // hole isn't live, only this flag is set, and OnRespawn starts the draining.
    isDeleyVampire = true;
}

void PlayerVampire::StartDraining(float score, float radius, std::function<void()> onDrained) {
    StopFindVampireEnemy();
    findVampireEnemy = hole.StartRoutine(DrainRivals(score, radius, std::move(onDrained)));
}

void PlayerVampire::StopFindVampireEnemy() {
    isDeleyVampire = false;
    findVampireEnemy.Stop();
}

void PlayerVampire::OnRespawn() {
    if (isDeleyVampire) FindVampireEnemy();
}

// The callback is taken by value, because the routine outlives the call that started it.
engine::Routine PlayerVampire::DrainRivals(float score, float radius, std::function<void()> onDrained) {
    const auto& prefabs = *LocalInformation::round.place->prefabsContainer;
    while (LocalInformation::display.IsWaitingForTap()) co_await engine::NextFrame();  // an ability is there before
    while (hole.object.IsActive()) {
        // A copy, since what ScoreAddReaction sets off may change the round's list during the
        // loop.
        const std::vector<engine::Ref<Enemy>> enemies = LocalInformation::round.enemies;
        bool hasDrained = false;
        for (const engine::Ref<Enemy>& enemy : enemies) {
            if (!enemy || !enemy->object.IsActive()) continue;
            const float distance = glm::distance(hole.transform.Position(), enemy->transform.Position());
            // The reach grows with the hole: at scale 2 and radius 3 a rival must be nearer than
            // 6.
            if (distance >= hole.transform.LocalScale().x * radius) continue;
            hasDrained = true;
            // Fractions are cut off: 2.7 gives 2 points for each rival.
            const int points = static_cast<int>(score);
            LocalInformation::round.scores[hole] += points;
            hole.scoreTexts.StartScoreText(points, prefabs.scoreAddExampleVampirism);
            hole.ScoreAddReaction();
            // The rival is checked again, as it may have gone during the reaction. The effect's
            // name is the sign that it already has one.
            if (!enemy || enemy->object.Find("VampireEffect")) continue;
            engine::Object* const effect =
                MakeFrom(prefabs.vampireEffect, enemy->transform.Position() + engine::up * 0.1f, &enemy->object);
            if (!effect) continue;
            effect->name = "VampireEffect";
            // Cancels the rival's own scale: at scale 2 the effect gets 3.5, which is 7 on the
            // map.
            effect->transform.SetLocalScale(7 / enemy->transform.LocalScale().x);
            hole.AddTempObject(*effect);
        }
        // Once for each pass, however many rivals were near.
        if (hasDrained && onDrained) onDrained();
        co_await engine::Seconds(0.5);
    }
}

}
