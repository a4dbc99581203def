#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/maths/random.h"
#include "engine/maths/vectors.h"
#include "engine/objects/ref.h"
#include "game/progress/object_type.h"

namespace game::rounds {
class Enemy;
class ObjScore;
}

namespace playtest {

// How well somebody plays.
struct Skill {
    std::string_view name;
    double thinks;      // seconds for each decision
    float aimError;     // degrees to either side, at most
    float wrongChoice;  // share of decisions that go for what is merely near, whether it fits or not
    float care;         // how near a larger hole may come before he turns away, in its own scales; 0: he doesn't see it
    float greed;        // 1 looks at what a thing is worth, 0 at the way alone
    bool sweeps;        // goes for where many things lie
    bool hunts;         // and for smaller holes on his way
};

inline constexpr Skill skills[] = {
    {.name = "beginner", .thinks = 1.1, .aimError = 28, .wrongChoice = 0.35f, .care = 0, .greed = 0, .sweeps = false, .hunts = false},
    {.name = "average", .thinks = 0.6, .aimError = 12, .wrongChoice = 0.12f, .care = 0.9f, .greed = 0.6f, .sweeps = false, .hunts = false},
    {.name = "practised", .thinks = 0.3, .aimError = 3, .wrongChoice = 0, .care = 1.3f, .greed = 1, .sweeps = true, .hunts = true},
};
const Skill* FindSkill(std::string_view name);  // null if nobody is called so

bool IsInPicture(engine::Vec3 place);

// Where somebody of this skill steers. He sees what is on the screen of everybody, and has no more than a thumb.
class ScriptedPlayer {
public:
    explicit ScriptedPlayer(const Skill& skill = skills[2]) : skill(&skill) {}
    void SetSkill(const Skill& value) { skill = &value; }
    void Favour(const game::progress::ObjectType& things) { favourites = things; }  // they weigh eight times as much for him, a landmark more than all else
    void Spare(const game::progress::ObjectType& landmark) { spared = landmark; }  // he steers around it
    void StayWithin(float units) { leash = units; }  // of the nearest rival, or rather of what lies there
    void Hunt() { isHunter = true; }  // he leaves food for any smaller hole that he may catch
    void LeaveRivals() { isPeaceful = true; }  // he steers around them, too

    // He goes after what an event asks for, without being told.
    std::optional<double> Direction();  // in degrees, as Player::Steer takes it; none without a round or food

private:
    class Stage;

    void Decide();
    void GiveUp();       // what lies across the hole and doesn't fall, as a tree does that fell over
    float ChooseFood();  // what it is worth
    bool IsTooFarAway(engine::Vec2 place) const;
    void ChoosePrey(float worthOfFood);
    std::optional<engine::Vec2> WayOut() const;  // from a larger hole that is too near
    engine::Vec2 AroundSpared(engine::Vec2 way) const;

    const Skill* skill;
    bool isHunter = false, isPeaceful = false;
    float leash = 0;  // none
    game::progress::ObjectType favourites, spared;
    engine::Ref<game::rounds::ObjScore> target;
    engine::Ref<game::rounds::Enemy> prey;
    std::vector<engine::Ref<game::rounds::ObjScore>> givenUp;  // until the hole has grown
    int levelThen = 0, scoreThen = 0;
    double scoredAt = 0;   // game time
    double decidesAt = 0;  // game time
    float error = 0;
    engine::RandomStream chance{1};  // of his own: the game's chance stays as it is
};

}
