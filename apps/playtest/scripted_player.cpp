/*
 * Steers the player's hole the way a person of a given skill would. Direction gives the heading in
 * degrees, or nothing if there is nowhere to go. Every so often it has Decide choose food and prey
 * anew; in between it follows the last choice. Flight from a bigger hole goes before prey, and
 * prey before food, and the way is bent at the end around what must be spared. Food and prey are
 * measured by the same kind of worth, value over distance, so that they can be compared.
 */
#include "apps/playtest/scripted_player.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/time/time.h"
#include "game/events/rounds/collecting_objects.h"
#include "game/events/rounds/enemies_hunt.h"
#include "game/events/rounds/oddity_hunt.h"
#include "game/events/rounds/time_race.h"
#include "game/modes/boss.h"
#include "game/modes/death_match.h"
#include "game/modes/golden_fever.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"

namespace playtest {

using engine::Vec2;
using engine::Vec3;
using game::rounds::LocalInformation;
using game::rounds::ObjScore;

namespace {

// Height is dropped, and z becomes the y of the plane. Distances and headings here are all taken
// on the ground.
Vec2 OnGround(Vec3 place) { return {place.x, place.z}; }

// The first test keeps a wish that names no landmark from fitting any food.
bool IsLandmark(const ObjScore& food, const game::progress::ObjectType& wanted) {
    return wanted.IsUnique() && food.thisType.uniqueObjectType == wanted.uniqueObjectType;
}

}

bool IsInPicture(Vec3 place) {
    const engine::Camera* const camera = engine::Camera::Main();
    return camera && camera->Sees(place);
}

// What the stage of an event asks for. Odd things have to be seen first; for the rest one knows where to look.
class ScriptedPlayer::Stage {
public:
    bool IsHunt() const {
        using Death = game::modes::DeathMatchGameModeHandler;
        using Boss = game::modes::BossGameModeHandler;
        return dynamic_cast<const game::events::EnemiesHuntGameModeHandler*>(rules) || dynamic_cast<const Death*>(rules) ||
               dynamic_cast<const Boss*>(rules);
    }
    bool IsRace() const { return isRace; }  // everything is one point
    bool Wants(const ObjScore& food) const {
        // The first kind of stage that fits decides. If none does, odd items are wanted as soon as
        // they are in the picture.
        if (isRace) return food.object.Get<game::events::ClockFood>();
        if (isFever) return food.object.Get<game::modes::ZuboFoodComponent>();
        if (collecting) return collecting->Counts(food);
        return food.TryGetParameter<game::events::OddItem>() && IsInPicture(food.getPosition());
    }

private:
    // Has to stay the first member, since the others are initialised from it in this order.
    // Without rules it is null, the casts give null too, and the stage is no hunt, race or fever.
    const game::rounds::BaseGameModeHandler* rules = LocalInformation::round.rules.get();
    const game::events::CollectingObjectsGameModeHandler* collecting = dynamic_cast<const game::events::CollectingObjectsGameModeHandler*>(rules);
    bool isFever = dynamic_cast<const game::modes::ZubosGameModeHandler*>(rules);
    bool isRace = dynamic_cast<const game::events::TimeIncreasingGameModeHandler*>(rules);
};

// Gives null for an unknown name, so the caller has to test the result.
const Skill* FindSkill(std::string_view name) {
    const auto* const found = std::ranges::find(skills, name, &Skill::name);
    return found == std::end(skills) ? nullptr : found;
}

std::optional<double> ScriptedPlayer::Direction() {
    if (!LocalInformation::player || !LocalInformation::player->object.IsActive()) return std::nullopt;
    // The second test is for a game clock that was set back. If the next decision was due at 100
    // and the clock now shows 12, the old choice would otherwise stand for 88 seconds.
    if (engine::Time::Game() >= decidesAt || engine::Time::Game() < decidesAt - 10) Decide();
    // Asked on each call and not just when deciding, so flight doesn't wait for the next thought.
    // The places of prey and food are also read afresh, which lets the hole follow a rival that
    // moves.
    std::optional<Vec2> way = WayOut();
    if (!way && prey && prey->object.IsActive()) way = OnGround(prey->transform.Position() - LocalInformation::player->transform.Position());
    if (!way && target) way = OnGround(target->physics.Middle()) - OnGround(LocalInformation::player->transform.Position());
    if (!way) return std::nullopt;
    if (isPeaceful || spared.IsUnique()) way = AroundSpared(*way);
    // With x as the first argument the angle counts from the z axis towards x: a way of (0, 1)
    // gives 0 degrees and (1, 0) gives 90. The error may push the result past 180.
    return glm::degrees(std::atan2(way->x, way->y)) + error;
}

void ScriptedPlayer::Decide() {
    const double now = engine::Time::Game();
    decidesAt = now + skill->thinks;
    // Drawn once for each decision, so the aim is off by a steady amount until the next one
    // instead of trembling.
    error = chance.Float(-skill->aimError, skill->aimError);
    // GiveUp judges the old target and has to run before ChooseFood replaces it. The worth of the
    // new food is then the mark that prey must beat.
    GiveUp();
    ChoosePrey(ChooseFood());
}

void ScriptedPlayer::GiveUp() {
    constexpr double patience = 5;  // seconds
    const game::rounds::Round& round = LocalInformation::round;
    const double now = engine::Time::Game();
    const int score = round.scores.Get(*LocalInformation::player);
    // The exchange returns the old level while it stores the new one. After a change of level
    // everything given up gets another try, as the hole may now be able to swallow it.
    if (std::exchange(levelThen, round.playerLevel()) != round.playerLevel()) givenUp.clear();
    // Any change of score starts the patience again, and so does a clock that was set back.
    if (std::exchange(scoreThen, score) != score || now < scoredAt) scoredAt = now;
    if (!target || now - scoredAt < patience) return;
    const engine::Transform& hole = LocalInformation::player->transform;
    const float way = glm::distance(OnGround(target->physics.Middle()), OnGround(hole.Position()));
    // Gives up just what the hole already lies under without effect: at a scale of 4, a target
    // less than 2 from its middle. One that is merely far away stays a target.
    if (way < hole.LocalScale().x / 2) givenUp.push_back(target);
}

void ScriptedPlayer::ChoosePrey(float worthOfFood) {
    prey = nullptr;
    const bool isHunt = isHunter || Stage().IsHunt();
    if (isPeaceful || (!skill->hunts && !isHunt) || !LocalInformation::player->IsEatEnemy) return;
    const game::rounds::Round& round = LocalInformation::round;
    const engine::Transform& hole = LocalInformation::player->transform;
    const std::vector<int>& points = LocalInformation::round.place->scoreEatEnemy;
    // Raises both the worth of a rival and the distance at which he is considered. At a scale of 2
    // that distance is 5, in a hunt 20.
    const float keenness = isHunt ? 4 : 1;
    for (const engine::Ref<game::rounds::Enemy>& rival : round.enemies) {
        // An empty entry gets the player's own level, so the next line skips it before it is
        // dereferenced.
        const int level = rival ? round.enemiesLevels.Get(*rival) : round.playerLevel();
        if (level >= round.playerLevel() || !rival->object.IsActive()) continue;
        const float way = glm::distance(OnGround(rival->transform.Position()), OnGround(hole.Position()));
        constexpr float doubt = 0.5f;  // it may get away
        // For 10 points at a distance of 5 and a scale of 2 this is 0.5 * 10 / (5 + 3) = 0.625,
        // and four times as much in a hunt.
        const float worth = keenness * doubt * static_cast<float>(points.at(level)) / (way + 1.5f * hole.LocalScale().x);
        if (way > keenness * 2.5f * hole.LocalScale().x || worth <= worthOfFood) continue;
        // The mark rises with each better rival, so the best one is left at the end.
        worthOfFood = worth;
        prey = rival;
    }
}

// The leash is measured from the rivals, not from the player: a place is fine if at least one of
// them is within it. With no rivals in the list every place is too far, and a leash of 0 turns the
// test off.
bool ScriptedPlayer::IsTooFarAway(Vec2 place) const {
    if (leash <= 0) return false;
    return std::ranges::none_of(LocalInformation::round.enemies, [&](const engine::Ref<game::rounds::Enemy>& rival) {
        return rival && glm::distance(OnGround(rival->transform.Position()), place) < leash;
    });
}

float ScriptedPlayer::ChooseFood() {
    const game::rounds::Round& round = LocalInformation::round;
    const engine::Transform& hole = LocalInformation::player->transform;
    const std::vector<int>& points = LocalInformation::round.place->scoreEatFood;
    const float size = hole.LocalScale().x;
    // Drawn once for the whole choice. A careless player also considers food one level too big,
    // and values everything at 1, so that nearness alone counts.
    const bool isCareless = chance.Chance(skill->wrongChoice);
    const Stage stage;
    const auto worthOf = [&](const game::rounds::FoodModel& food) {
        constexpr float liking = 8;
        // What the stage wants is worth eight times the points of the player's level, whatever the
        // level of the food itself.
        if (stage.Wants(*food.food)) return liking * static_cast<float>(stage.IsRace() ? 1 : points.at(round.playerLevel()));
        if (stage.IsRace()) return 1.0f;
        constexpr float landmark = 1e6f;
        if (IsLandmark(*food.food, favourites)) return landmark;
        // Greed bends the points: with 0 all food is alike, with 1 the points count as they are,
        // and with 2 ten points weigh 100.
        return (food.food->thisType.IsOfKind(favourites) ? liking : 1) * std::pow(static_cast<float>(points.at(food.level)), skill->greed);
    };
    struct Choice {
        float worth;
        ObjScore* food;
        Vec2 place;
        float value;
    };
    std::vector<Choice> choices;
    for (const game::rounds::FoodModel& food : round.foodModels) {
        if (!food.isLive || !food.food || food.level > round.playerLevel() + (isCareless ? 1 : 0)) continue;
        if (!game::rounds::CanGetUnder(hole, food.food->physics.Middle())) continue;
        const Vec2 place = OnGround(food.food->getPosition());
        if (IsTooFarAway(place) || IsLandmark(*food.food, spared) || std::ranges::find(givenUp, food.food) != givenUp.end()) continue;
        const float value = isCareless ? 1 : worthOf(food);
        // A value of 8 at a distance of 5 and a size of 2 gives 8 / (5 + 3) = 1. The share of the
        // size keeps the divisor above zero when food lies right at the hole.
        choices.push_back({value / (glm::distance(place, OnGround(hole.Position())) + 1.5f * size), food.food.Get(), place, value});
    }
    target = nullptr;
    if (choices.empty()) return 0;
    // The best look at what falls in together with each of the most promising.
    const std::size_t looksAt = std::min<std::size_t>(choices.size(), skill->sweeps ? 40 : 1);
    // Just the front part needs sorting. Each of these at most 40 is then compared with all
    // choices, which is far less work than comparing every pair.
    std::ranges::partial_sort(choices, choices.begin() + static_cast<std::ptrdiff_t>(looksAt), std::greater(), &Choice::worth);
    float best = 0;
    for (std::size_t i = 0; i < looksAt; ++i) {
        float together = choices[i].value;
        for (const Choice& other : choices) {
            // Food closer than one hole's size is added, as it may fall in on the same visit.
            if (skill->sweeps && other.food != choices[i].food && glm::distance(other.place, choices[i].place) < size) together += other.value;
        }
        // Dividing by the own value leaves the share of the distance, which is then applied to the
        // sum. A worth of 1 with a value of 8 and 24 together becomes 3.
        const float worth = choices[i].worth / choices[i].value * together;
        if (worth <= best) continue;
        best = worth;
        target = choices[i].food;
    }
    return best;
}

std::optional<Vec2> ScriptedPlayer::WayOut() const {
    const game::rounds::PlayerControl& player = *LocalInformation::player;
    const bool isShielded = player.isStartImmortal || !player.IsEatEnemy;  // until then nobody swallows anybody
    if (skill->care <= 0 || isShielded) return std::nullopt;
    const Vec2 own = OnGround(player.transform.Position());
    for (const engine::Ref<game::rounds::Enemy>& rival : LocalInformation::round.enemies) {
        if (!rival || !rival->object.IsActive()) continue;
        if (LocalInformation::round.enemiesLevels.Get(*rival) <= LocalInformation::round.playerLevel()) continue;
        const Vec2 away = own - OnGround(rival->transform.Position());
        // The first bigger rival in range decides, not the nearest. With a care of 1.5 and a rival
        // of scale 4, flight starts within 6.
        if (glm::length(away) < skill->care * rival->transform.LocalScale().x) return away;
    }
    return std::nullopt;
}

// Bends the way once for each obstacle, starting from what the one before left of it. The length
// of the result has no meaning, since Direction takes just its angle.
Vec2 ScriptedPlayer::AroundSpared(Vec2 way) const {
    const game::rounds::Round& round = LocalInformation::round;
    const engine::Transform& hole = LocalInformation::player->transform;
    const auto avoid = [&](Vec2 place, float reach) {
        const Vec2 there = place - OnGround(hole.Position());
        // What is out of reach, beside the way or behind it changes nothing.
        if (glm::length(there) > reach * hole.LocalScale().x || glm::dot(there, way) <= 0) return;
        const Vec2 aside{there.y, -there.x};
        // Takes the side that the way already leans to, and backs off a little. For an obstacle at
        // (0, 1) and a way of (0.2, 1) the result is (1, -0.3).
        way = (glm::dot(aside, way) > 0 ? aside : -aside) - 0.3f * there;
    };
    for (const game::rounds::FoodModel& food : round.foodModels) {
        if (food.isLive && food.food && IsLandmark(*food.food, spared)) avoid(OnGround(food.food->physics.Middle()), 1.3f);
    }
    for (const engine::Ref<game::rounds::Enemy>& rival : round.enemies) {
        // Rivals are avoided just by a peaceful player, and at a smaller distance than landmarks.
        if (isPeaceful && rival && rival->object.IsActive()) avoid(OnGround(rival->transform.Position()), 1);
    }
    return way;
}

}
