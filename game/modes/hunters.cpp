#include "game/modes/hunters.h"

#include "engine/drawing/camera.h"
#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/rounds/display/leftover_pointer.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::modes {

using rounds::Enemy;
using rounds::LocalInformation;

namespace {

// Its middle, give or take a part of the screen's height.
bool IsInSight(const engine::Object& hole, float margin) {
    const engine::Camera* const camera = engine::Camera::Main();
    return camera && camera->Sees(hole.transform.Position(), margin);
}

void RememberWhoIsInView() {
    for (const auto& rival : LocalInformation::round.enemies) {
        if (rival && rival->object.IsActive() && IsInSight(rival->object, 0)) rival->seenAt = engine::Time::Game();
    }
}

// The nearest of the faster half; but nobody grows before the player's eyes, nor soon after he has seen her smaller, nor a moment
// before she arrives.
Enemy* ChooseHunter() {
    constexpr float noticed = 3;  // seconds on his way, at least
    constexpr double remembered = 8;  // seconds
    constexpr float width = 0.1f;  // of what is seen of a hole beside its middle
    const rounds::Round& round = LocalInformation::round;
    const engine::Transform& player = LocalInformation::player->transform;
    Enemy* best = nullptr;
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = round.enemies.size() / 2; i < round.enemies.size(); ++i) {
        Enemy* const rival = round.enemies[i].Get();
        if (!rival || !rival->isAlive || !rival->object.IsActive()) continue;
        const float distance = glm::distance(rival->transform.Position(), player.Position());
        const bool isKnown = engine::Time::Game() - rival->seenAt < remembered;
        if (isKnown || distance >= nearest || distance < noticed * rival->speed() || IsInSight(rival->object, width)) continue;
        nearest = distance;
        best = rival;
    }
    return best;
}

// In the first few rounds that have one, a line says why somebody with few points is so large.
void TellOfSuit(const Enemy& hunter) {
    constexpr int untilKnown = 3;
    constexpr engine::Preference<int> told{"GiantSuitsTold", 0, 0, untilKnown};
    if (told.Get() >= untilKnown || std::exchange(LocalInformation::round.isGiantSuitTold, true)) return;
    told.Set(told.Get() + 1);
    rounds::RoundMessage::Say("Round/GiantSuit", {}, hunter.object.name);
}

// Nobody comes from nowhere: an arrow tells where she is, as long as she isn't in view.
engine::Routine PointAt(engine::Ref<Enemy> hunter) {
    const auto& look = LocalInformation::round.place->prefabsContainer->hunterPointer;
    const engine::Ref<rounds::LeftoverPointer> pointer = LocalInformation::display.Show<rounds::LeftoverPointer>(look);
    if (!pointer) co_return;
    pointer->PointAt(*hunter);
    co_await engine::Until([&] { return !hunter || !hunter->IsInGiantSuit(); });
    if (pointer) engine::Destroy(&pointer->object);
}

// Tells who has put the phone down: nobody is easier to catch. Asked once a second.
class Idleness {
public:
    bool HasLasted() {
        constexpr int noticed = 3;  // seconds, from the end of his shield on
        const rounds::PlayerControl& player = *LocalInformation::player;
        const engine::Vec3 place = player.transform.Position();
        const bool isStill = !player.isStartImmortal && glm::distance(place, std::exchange(lastPlace, place)) < 0.1f;
        seconds = isStill ? seconds + 1 : 0;
        return seconds >= noticed;
    }
    void Forget() { seconds = 0; }

private:
    engine::Vec3 lastPlace{0};
    int seconds = 0;
};

}

void SendHunter(int levelsAhead) {
    using rounds::HoleGrowth;
    const rounds::Round& round = LocalInformation::round;
    Enemy* const hunter = ChooseHunter();
    if (!hunter) return;
    const int player = round.playerLevel(), own = round.enemiesLevels.Get(*hunter);
    const int earned = std::min(player, HoleGrowth::LevelOfScore(round.scores.Get(*LocalInformation::player)));
    const int largest =
        std::min(HoleGrowth::LevelOfScore(round.scores.Get(*hunter)) + HoleGrowth::giantSuit, round.parameters->maxEnemyLevel);
    const int wanted = std::min(earned + levelsAhead, largest);
    if (std::max(wanted, own) <= player) return;
    if (wanted > own) {
        hunter->PutOnGiantSuit(wanted - own);
        TellOfSuit(*hunter);
        if (round.enemies.size() > 1) round.gameManagerComp->StartRoutine(PointAt(hunter));  // a boss has an arrow of his own
    }
    hunter->StartHunt();
}

engine::Routine SendHunters(float seconds, int levelsAhead) {
    constexpr int usual = 15;  // percent, on a level of ordinary difficulty
    Idleness idleness;
    for (float waited = 1;; ++waited) {
        co_await engine::Seconds(1);
        if (!LocalInformation::player || !LocalInformation::player->object.IsActive()) continue;
        RememberWhoIsInView();
        const bool isIdle = idleness.HasLasted();
        if (!isIdle && waited * LocalInformation::round.rules->pursuit() < seconds) continue;
        waited = 0;
        idleness.Forget();
        const int eagerness = rounds::GameDifficulty::GetCurrentLocalParameters().priorityToEatPlayer.max;
        if (isIdle || engine::Random::Int(0, usual) < eagerness) SendHunter(levelsAhead);
    }
}

}
