/*
 * Tells how much a good player gets in a round, so that goals can be set as shares of it. The
 * first ReachOf finds a record for a place and mode: the place's own if there is one, else one
 * scaled from a related mode, of this place or of the usual one. The second picks from that record
 * the number that fits a task's type. For things of one kind it goes through WordOf, whose result
 * has to be spelled like the keys of words.
 */
#include "game/progress/reach.h"

#include <algorithm>

#include "game/progress/level_rules.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using shell::GameModeTypes;
using enum TaskType;

namespace {

// Only one word comes out, the first set of group, colour and type. Things with both a group and a
// colour are looked up by the group alone.
std::string WordOf(const ObjectType& things) {
    using utilities::types::EnumName;
    if (things.baseGroup != ObjectType::ObjectGroup::None) return EnumName(things.baseGroup).ToString();
    if (things.baseColor != ObjectType::ObjectColor::None) return EnumName(things.baseColor).ToString();
    return EnumName(things.baseType).ToString();
}

}

void Reach::Describe(engine::Fields<Reach>& fields) {
    fields("seconds", &Reach::seconds).Range(1, 3600);
    fields("points", &Reach::points);
    fields("things", &Reach::things);
    fields("perSecond", &Reach::perSecond);
    fields("rivals", &Reach::rivals);
    fields("percent", &Reach::percent).Range(0, 100);
    fields("words", &Reach::words);
}

Reach ReachOf(const LocationLevels& location, GameModeTypes mode, const LocationLevels& usual) {
    const auto own = location.reach.find(mode);
    if (own != location.reach.end()) return own->second;
    // A place counts as measured once it has a Classic record. Otherwise all numbers come from the
    // usual place, and its words are dropped, since they count the things of another map.
    const bool isMeasured = location.reach.contains(GameModeTypes::Classic);
    const auto& known = isMeasured ? location.reach : usual.reach;
    // In a duel half of the place is the player's, which is what somebody alone eats in three minutes.
    const auto same = known.find(mode == GameModeTypes::PvPUnlimited ? GameModeTypes::Solo : mode);
    const auto classic = known.find(GameModeTypes::Classic);
    if (classic == known.end()) return {};
    Reach reach = same == known.end() ? classic->second : same->second;
    if (!isMeasured) reach.words.clear();
    const bool isShared = mode == GameModeTypes::PvPUnlimited;  // two eat it up, and both begin large
    // This goes one call deep at most, because Unlimited isn't shared itself. With 240 seconds
    // there, 120 remain here.
    if (isShared) reach.seconds = ReachOf(location, GameModeTypes::Unlimited, usual).seconds / 2;
    if (mode == GameModeTypes::DeathMatch) reach.points = reach.points * 2 / 3;  // who hunts eats less
    if (mode == GameModeTypes::BattleRoyale) {
        // Rivals don't come back, and some are left to others. But it takes longer until all are gone.
        reach.rivals = std::min(reach.rivals, 8);
        // Multiplying comes before dividing, as these are whole numbers: 5 * 3 / 2 is 7, while 3 /
        // 2 first would leave 5.
        reach.perSecond = reach.perSecond * 3 / 2;
        for (int* const part : {&reach.points, &reach.things}) *part *= 2;
        for (auto& [word, count] : reach.words) count = count * 3 / 2;
    }
    // Only a PvP record made from Classic is cut down below. One that was found under PvP itself
    // already has its own numbers.
    if (mode != GameModeTypes::PvP || same != known.end()) return reach;
    // Against the boss it is over sooner, when holes are still small.
    reach.points = reach.points * 3 / 8;
    reach.perSecond = reach.perSecond * 2 / 3;
    for (int* const part : {&reach.things, &reach.rivals}) *part /= 2;
    for (auto& [word, count] : reach.words) count /= 2;
    return reach;
}

int ReachOf(const Reach& reach, const TaskGoal& task) {
    switch (task.taskType) {
    case CollectPoints:
    case FirstPlace_CollectPoints: return reach.points;
    case CollectObjects:
    case FirstPlace_CollectObjects: return reach.things;
    case CollectObjectsPerSec: return reach.perSecond;
    case AbsorbEnemies:
    case FirstPlace_AbsorbEnemies: return reach.rivals;
    case LocationPercent:
    case LocationPercent_WithoutBooster:
    case LocationPercent_WithoutBoosters:
    case LocationPercent_UseSkin: return reach.percent;
    case AbsorbObjects: {
        constexpr int onAnyMap = 40;
        // A thing that nobody has counted here still gets a number above 0, so its goal isn't
        // taken for one without a share.
        const auto word = reach.words.find(WordOf(task.typeObject));
        return word == reach.words.end() ? onAnyMap : word->second;
    }
    default: return 0;
    }
}

}
