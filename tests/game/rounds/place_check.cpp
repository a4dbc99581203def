/*
 * Measures a finished place and returns a sentence for each rule of its layout that it breaks; an
 * empty list means that it keeps them all. EdibleThings turns each piece of food into a Standing,
 * with its name, level, spot and extent on the ground. Check takes this list once, when it is
 * made, and Run goes through the checks, which all add to the same list of problems. The list
 * holds for the location as it stood then, so a check that turns the location has to measure anew
 * and turn it back.
 */
#include "tests/game/rounds/place_check.h"

#include <array>
#include <limits>
#include <map>
#include <set>

#include "engine/data/template_files.h"
#include "engine/drawing/model.h"
#include "game/events/pass/battle_pass_spawn_point_view.h"
#include "game/progress/level_rules.h"
#include "game/rounds/scenery/map_border.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/scenery/people_run_controller.h"

using namespace engine;
using game::events::BattlePassSpawnPointView;
using game::rounds::ObjScore;

namespace {

// Both ends belong to the range, so equal ends ask for an exact number and a least of 0 only sets
// a cap.
struct Range {
    int least, most;
};

// By size level, from 0.
constexpr Range counts[] = {{850, 1100}, {95, 115}, {78, 100}, {50, 65}, {40, 52}, {21, 27}, {16, 20}, {9, 11}, {6, 7}, {3, 3}};

// Refers to the place and points to its food, so it must not outlive either. Run hands the
// problems over, so one Check is good for one run.
class Check {
public:
    explicit Check(PlaceWorld& place) : place(place), things(EdibleThings(place)) {}

    std::vector<std::string> Run() {
        for (const LogEntry& entry : place.log) problems.push_back(entry.text);  // what found no room on the plan
        CheckCounts();
        CheckWorth();
        CheckLandmarks();
        CheckWords();
        CheckShapes();
        CheckReach();
        CheckEntries();
        CheckMovers();
        CheckToys();
        CheckRoom();
        CheckFlatThings();
        return std::move(problems);
    }

private:
    // The text is checked against its arguments when this is compiled, so a placeholder too many
    // doesn't get as far as a test run.
    template<class... Args>
    void Say(fmt::format_string<Args...> text, Args&&... args) {
        problems.push_back(fmt::format(text, std::forward<Args>(args)...));
    }
    void Expect(int number, Range range, const std::string& what) {
        if (number < range.least || number > range.most) Say("{} {}, not {} to {}", number, what, range.least, range.most);
    }

    void CheckCounts() {
        std::vector<int> found(std::size(counts));
        std::set<std::string> kinds;
        for (const Standing& thing : things) {
            // The toys of the pass are left out of the counts by level and of the kinds, but the
            // total below includes those that are food.
            if (thing.food->object.GetInParents<BattlePassSpawnPointView>()) continue;
            // The level is used as an index, so it has to be from 0 to 9, the ten rows of the
            // table.
            ++found[thing.level];
            kinds.insert(thing.name);
        }
        for (std::size_t level = 0; level < found.size(); ++level) {
            Expect(found[level], counts[level], fmt::format("things of level {}", level));
        }
        Expect(static_cast<int>(things.size()), {0, 1450}, "edible things");
        Expect(static_cast<int>(kinds.size()), {0, 100}, "different things");
        Expect(static_cast<int>(place.location->GetAllBelow<Model>().size()), {0, 2600}, "models");
    }

    // Rounds without new food can be finished, with a fifth to spare.
    void CheckWorth() {
        const auto& settings = place.settings();
        float worth = 0;
        for (int level = 0; level + 1 < static_cast<int>(settings.levelsLimits.size()); ++level) {
            // The worth is kept from one level to the next, so each pass adds only the food of its
            // own level. If a level asks for 100 points, the food up to it has to be worth 120.
            for (const Standing& thing : things) {
                if (thing.level == level) worth += static_cast<float>(settings.scoreEatFood[level]);
            }
            const float needed = 1.2f * static_cast<float>(settings.scoreInLevel[level]);
            if (worth < needed) Say("all food up to level {} is worth {}, not {}", level, worth, needed);
        }
    }

    // What the place's folder calls unique.
    void CheckLandmarks() {
        std::map<game::progress::ObjectType::UniqueObjets, int> standing;
        // Ordinary things are counted here too, under whatever value they share; only the values
        // of landmarks are looked up below.
        for (const Standing& thing : things) ++standing[thing.food->thisType.uniqueObjectType];
        int landmarks = 0;
        for (const std::string& name : TemplatesIn("resources/" + place.plan->Name())) {
            const auto* const food = Resources::Load<ObjScore>(name);
            if (!food || !food->thisType.IsUnique()) continue;
            ++landmarks;
            // A landmark that is missing from the place has no entry yet and gets 0 here, so it is
            // reported like one that stands there twice.
            const int count = standing[food->thisType.uniqueObjectType];
            if (count != 1) Say("{}, a landmark, stands there {} times", food->object.name, count);
        }
        // Places made from a design need exactly 5 landmarks, the others 5 to 8.
        Expect(landmarks, {5, place.design ? 5 : 8}, "landmarks");
    }
    // A file can list several templates, and then their names are taken. One that lists none is
    // itself a template, named after its path.
    static std::vector<std::string> TemplatesIn(const std::string& folder) {
        std::vector<std::string> names;
        for (const std::string& path : DataFile::List(folder)) {
            const std::vector<std::string> listed = TemplateFiles::ListedIn(path);
            names.insert(names.end(), listed.begin(), listed.end());
            // Cuts the 10 characters of "resources/" and the last 4, the dot and a three-letter
            // ending: "resources/farm/horse.abc" becomes "farm/horse".
            if (listed.empty()) names.push_back(path.substr(10, path.size() - 14));
        }
        return names;
    }

    // Tasks ask for things by a word, and rivals eat some of them.
    void CheckWords() {
        // The tasks come with the design, so without one there are no words to check.
        if (!place.design) return;
        constexpr int enough = 15;
        using utilities::types::EnumName;
        std::map<std::string, int> found;
        for (const Standing& thing : things) {
            const auto& kind = thing.food->thisType;
            // Each thing counts under its type, its colour and its group, since a task may name
            // any of the three.
            for (const std::string& word : {EnumName(kind.baseType).ToString(), EnumName(kind.baseColor).ToString(), EnumName(kind.baseGroup).ToString()}) ++found[word];
        }
        for (const auto& row : place.design->levelsData->rows) {
            for (const std::string& word : row.words) {
                // A word that fits nothing at all is found 0 times, so a misspelt one is reported
                // as well.
                if (found[word] < enough) Say("{} things count as {}, not {}", found[word], word, enough);
            }
        }
    }

    // Long and flat things get stuck across the rim.
    void CheckShapes() {
        std::set<std::string> seen;
        for (const Standing& thing : things) {
            const float length = std::max(thing.box.x, thing.box.z), width = std::min(thing.box.x, thing.box.z);
            // Things below level 3 may have any shape. Of the rest, one of each name is measured,
            // so a kind is reported once and not for every copy.
            if (thing.level < 3 || !seen.insert(thing.name).second) continue;
            // 10 by 6 is just too long, at 1.67. The same thing would also have to be at least 4
            // high.
            if (length > 1.66f * width) Say("{} is {:.2f} times as long as wide", thing.name, length / width);
            if (thing.box.y < 0.4f * length) Say("{} is too low: {} for a length of {}", thing.name, thing.box.y, length);
        }
    }

    void CheckReach() {
        const Vec2 border = place.plan->Size() / 2.0f;
        const auto& skins = engine::Resources::Load<game::skins::SkinsDataBase>()->data;
        const float largest = std::ranges::max_element(skins, {}, &game::skins::BaseSkin::size)->size;  // percent more
        // The hole at its widest: the last size limit, brought to scale, with the largest skin on
        // top. A skin of 20 makes it 1.2 times as wide.
        const float scale = place.settings().levelsLimits.back() * place.settings().holeSizeUpKoef * (1 + largest / 100);
        // The hole is put 200 units down, and the spots are asked for at that same height, well
        // away from the things on the ground.
        const auto& hole = place.PutPlayer(scale, {0, -200, 0});
        for (const Standing& thing : things) {
            // The map's middle is the origin, so one comparison covers both opposite borders. A
            // thing at -98 that reaches 3 to each side comes to 101, beyond a border at 100.
            const Vec2 reach = glm::abs(thing.place) + thing.half;
            if (reach.x > border.x || reach.y > border.y) Say("{} at {} {} stands beyond the border", thing.name, thing.place.x, thing.place.y);
            if (game::rounds::CanGetUnder(hole.transform, {thing.place.x, -200, thing.place.y})) continue;
            Say("{} at {:.0f} {:.0f} stands in a corner where no full-grown hole gets", thing.name, thing.place.x, thing.place.y);
        }
    }

    void CheckEntries() {
        Expect(static_cast<int>(place.entries.size()), {12, 12}, "entries");
        // Kept to be put back at the end: later checks compare the live transforms of the food
        // with spots that were measured before the turn.
        const Quat before = place.location->transform.Rotation();
        for (const float turn : place.Turns()) {
            place.location->transform.SetAngles({0, turn, 0});
            // The map turns while the entries stay where they are, so the spots are measured again
            // for each turn.
            const std::vector<Standing> turned = EdibleThings(place);
            for (const Vec2 entry : place.entries) {
                const std::string where = fmt::format("the entry at {} {}, map turned by {}", entry.x, entry.y, turn);
                int near = 0, nearest = 0;
                for (const Standing& thing : turned) {
                    const float distance = glm::distance(thing.place, entry);
                    // Small things are counted by their middle, and the inner circle is part of
                    // the outer: of the 20 within 25 units, 13 have to be within 15.
                    if (thing.level == 0 && distance < 25) ++near;
                    if (thing.level == 0 && distance < 15) ++nearest;
                    const bool passesBy = thing.food->object.Get<game::rounds::PathMovement>();
                    // Large things have to keep 20 units away, measured to the nearest side of
                    // their box. Those on a path are let off, as they don't stay there.
                    if (thing.level >= 5 && !passesBy && thing.DistanceTo(entry) < 20) Say("{} is {:.0f} from {}", thing.name, thing.DistanceTo(entry), where);
                }
                if (near < 20 || nearest < 13) Say("{} small things within 25 and {} within 15 of {}, not 20 and 13", near, nearest, where);
            }
        }
        place.location->transform.SetRotation(before);
    }

    void CheckMovers() {
        const int runners = static_cast<int>(place.location->GetAllBelow<game::rounds::PeopleRunController>().size());
        const int movers = static_cast<int>(place.location->GetAllBelow<game::rounds::PathMovement>().size());
        Expect(runners, {10, 10}, "people who run");
        // People who run follow a path as well, so they are in both numbers and are taken off
        // here.
        Expect(movers - runners, {9, 30}, "vehicles and walkers");
    }

    // Of the pass: one in each eighth of the place, where it is seen and nobody finds it by chance.
    void CheckToys() {
        std::set<int> eighths;
        for (const auto* toy : place.location->GetAllBelow<BattlePassSpawnPointView>()) {
            const Vec3 position = toy->transform.Position();
            const Vec2 spot{position.x, position.z};
            const std::string name = fmt::format("{} at {} {}", toy->object.name, spot.x, spot.y);
            // The angle runs from -180 to 180 degrees, which gives the numbers -4 to 3. A toy at
            // 60, 30 lies at 27 degrees, in eighth 0; one at -60, -30 lies at -153 degrees, in
            // eighth -4.
            eighths.insert(static_cast<int>(std::floor(std::atan2(spot.y, spot.x) / glm::radians(45.0f))));
            if (glm::length(spot) < 40 || glm::length(spot) > 150) Say("{} is {:.0f} from the middle, not 40 to 150", name, glm::length(spot));
            for (const Standing& thing : things) {
                // The 6 units are free ground up to the side of the thing's box, so a large
                // building needs its middle much farther off.
                const bool isClose = thing.DistanceTo(spot) < 6 && !thing.food->object.Get<game::rounds::PathMovement>();
                if (thing.level >= 2 && isClose) Say("{} is {:.1f} from {}, not 6", name, thing.DistanceTo(spot), thing.name);
            }
            for (const float turn : place.Turns()) {
                // Only the toy's own spot matters here, so that is turned by calculation and the
                // location is left alone.
                const Vec3 turned = FromAngles({0, turn, 0}) * position;
                for (const Vec2 entry : place.entries) {
                    const float distance = glm::distance({turned.x, turned.z}, entry);
                    if (distance < 25) Say("{} is {:.0f} from the entry at {} {}, map turned by {}", name, distance, entry.x, entry.y, turn);
                }
            }
        }
        // A set keeps each eighth once, so two toys in one eighth can't make up for an empty one.
        if (eighths.size() != 8) Say("toys of the pass lie in {} eighths of the map", eighths.size());
    }

    // Nothing stands in anything else. What drives or walks comes past, and the parts of a wall or a dragon close up.
    void CheckRoom() {
        constexpr float seen = 0.3f;  // less looks like leaning on it
        const auto isPart = [](const Standing& thing) {
            const bool isFence = thing.food->thisType.baseType == game::progress::ObjectType::BaseTypeEnum::fences;
            return isFence || thing.name.starts_with("maize") || thing.name.starts_with("dragon-");
        };
        const auto passesBy = [](const Standing& thing) { return thing.food->object.Get<game::rounds::PathMovement>() != nullptr; };
        for (std::size_t i = 0; i < things.size(); ++i) {
            // Each pair is looked at once, and nothing is compared with itself.
            for (std::size_t k = 0; k < i; ++k) {
                const Standing &thing = things[i], &other = things[k];
                // A quick look first: if the upright rectangles around both are apart along x or
                // z, the things can't touch. At 5 units apart with halves of 2 and 2, the gap is 1
                // and the exact measure is skipped.
                const Vec2 gap = glm::abs(thing.place - other.place) - thing.half - other.half;
                // Both have to be parts to be let off; a fence that runs into a house is still
                // reported.
                if (std::max(gap.x, gap.y) > 0 || passesBy(thing) || passesBy(other) || (isPart(thing) && isPart(other))) continue;
                const float depth = thing.DepthIn(other);
                if (depth > seen) Say("{} at {:.0f} {:.0f} stands {:.1f} deep in {}", thing.name, thing.place.x, thing.place.y, depth, other.name);
            }
        }
    }

    // Of two faces that lie on the ground at the same height, one over the other, now one is drawn and now the other.
    void CheckFlatThings() {
        struct Top {
            // Below the ground, so the first flat face found over a point takes it.
            float height = -1;
            std::uint32_t color = 0;
            std::string name;
        };
        constexpr float apart = 0.003f, flat = 0.3f;  // units
        // One point for each whole unit, with the middle and both borders: a half of 100 gives 201
        // points to a side.
        const glm::ivec2 half = glm::ivec2(place.plan->Size() / 2.0f), size = 2 * half + 1;
        std::vector<Top> highest(static_cast<std::size_t>(size.x) * size.y);
        std::map<std::string, int> found;
        for (Model* const model : place.location->GetAllBelow<Model>()) {
            if (!model->isGround) continue;
            const Mesh& mesh = model->GetMesh();
            for (std::size_t i = 0; i + 2 < mesh.indices.size(); i += 3) {
                const Vertex& first = mesh.vertices[mesh.indices[i]];
                std::array<Vec3, 3> corners;
                for (std::size_t k = 0; k < 3; ++k) corners[k] = model->transform.ToWorld(mesh.vertices[mesh.indices[i + k]].position);
                const auto [lowest, highestCorner] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
                // Leaves only level faces that look up and lie close to the ground; slopes, walls
                // and anything higher can't fight over the same height.
                if (highestCorner - lowest > apart || highestCorner > flat || first.normal.y < 0.9f) continue;
                ForEachPointIn(corners, half, [&](glm::ivec2 point) {
                    // Moves the points from -half up to 0, then counts row by row. With a half of
                    // 100, the corner at -100, -100 is entry 0 and the middle is entry 20200.
                    Top& top = highest[(point.x + half.x) + static_cast<std::size_t>(point.y + half.y) * size.x];
                    // Two faces of the same colour may share a height, since nobody sees which one
                    // is drawn.
                    if (std::abs(top.height - highestCorner) < apart && top.color != first.color) {
                        // Whole-number division cuts towards zero, so 47 becomes 40 and -47
                        // becomes -40. Points close together thus fall under one text and are
                        // reported once, with their number.
                        const glm::ivec2 near = point / 20 * 20;
                        ++found[fmt::format("{} flickers in {} near {} {}", model->object.name, top.name, near.x, near.y)];
                    }
                    // Only a higher face takes the point over, so each new face is compared with
                    // the highest one so far.
                    if (highestCorner > top.height) top = {highestCorner, first.color, model->object.name};
                });
            }
        }
        constexpr int seen = 3;  // points; fewer are slivers between two cells of the ground
        for (const auto& [text, points] : found) {
            if (points > seen) Say("{} ({} points)", text, points);
        }
    }
    template<class Visit>
    static void ForEachPointIn(const std::array<Vec3, 3>& corners, glm::ivec2 half, Visit visit) {
        const auto flat = [](Vec3 corner) { return Vec2(corner.x, corner.z); };
        // Positive on one side of the line from a to b, negative on the other and 0 on the line
        // itself.
        const auto side = [](Vec2 a, Vec2 b, Vec2 point) { return (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x); };
        const Vec2 a = flat(corners[0]), b = flat(corners[1]), c = flat(corners[2]);
        // Whole points within the triangle's bounds, cut off at the borders so that the caller's
        // index stays inside its grid. Corners from 1.2 to 3.7 leave 2 and 3.
        const glm::ivec2 low = glm::max(glm::ivec2(glm::ceil(glm::min(a, glm::min(b, c)))), -half);
        const glm::ivec2 high = glm::min(glm::ivec2(glm::floor(glm::max(a, glm::max(b, c)))), half);
        for (int y = low.y; y <= high.y; ++y) {
            for (int x = low.x; x <= high.x; ++x) {
                const Vec2 point(x, y);
                const float ab = side(a, b, point), bc = side(b, c, point), ca = side(c, a, point);
                // All three signs have to agree, whichever way round the corners go. Points
                // exactly on an edge are left out, so neighbouring triangles don't both claim
                // their common edge.
                if ((ab > 0 && bc > 0 && ca > 0) || (ab < 0 && bc < 0 && ca < 0)) visit(glm::ivec2(x, y));
            }
        }
    }

    PlaceWorld& place;
    std::vector<Standing> things;
    std::vector<std::string> problems;
};

}

Standing::Standing(const ObjScore& each) : food(&each), name(each.object.name), box(each.object.Get<BoxCollider>()->Size()), level(each.foodLevel) {
    // Copies carry this ending; without it they share a name with their template. A name that
    // lacks it is kept whole.
    name = name.substr(0, name.find("(Clone)"));
    const Vec3 position = each.transform.Position();
    place = {position.x, position.z};
    // Half of what the turned box covers along x and z. A box of 4 by 2 has halves of 2 and 1;
    // turned by 90 degrees it has 1 and 2, and at 45 degrees 2.1 both ways.
    const Vec3 reach = (glm::abs(each.transform.Right()) * box.x + glm::abs(each.transform.Forward()) * box.z) / 2.0f;
    half = {reach.x, reach.z};
}

float Standing::DistanceTo(Vec2 point) const {
    // In the thing's own space the box isn't turned, so taking off half its size leaves the
    // distance beyond each side.
    const Vec3 there = glm::abs(food->transform.ToLocal({point.x, 0, point.y})) - box / 2.0f;
    // Sides that the point doesn't lie beyond count as 0, so a point inside the box is at distance
    // 0. For a box of 4 by 2, a point at 5, 5 is 3 and 4 beyond its sides, which makes 5.
    return glm::length(glm::max(Vec2(there.x, there.z), Vec2(0)));
}

// How far two turned boxes run into each other, seen from above; 0 or less means that they are
// apart. Two rectangles are apart exactly if a gap shows along one of their own side directions,
// so these four are enough to try.
float Standing::DepthIn(const Standing& other) const {
    // The direction must not point straight up, or nothing would be left to bring to length 1;
    // things are expected to stand upright.
    const auto flat = [](Vec3 direction) { return glm::normalize(Vec2(direction.x, direction.z)); };
    const auto reach = [&](const Standing& thing, Vec2 axis) {
        const Transform& side = thing.food->transform;
        return (thing.box.x * std::abs(glm::dot(flat(side.Right()), axis)) + thing.box.z * std::abs(glm::dot(flat(side.Forward()), axis))) / 2;
    };
    float depth = std::numeric_limits<float>::max();
    for (const Transform* const side : {&food->transform, &other.food->transform}) {
        for (const Vec2 axis : {flat(side->Right()), flat(side->Forward())}) {
            // The least overlap counts, as it is the shortest way out. Two squares of 2 by 2 with
            // middles 1.5 apart along x overlap by 0.5 there and by 2 along z, so the depth is
            // 0.5.
            depth = std::min(depth, reach(*this, axis) + reach(other, axis) - std::abs(glm::dot(place - other.place, axis)));
        }
    }
    return depth;
}

// Each entry is a snapshot of the spot and extent, but points to the living food, so call it again
// after anything has moved.
std::vector<Standing> EdibleThings(const PlaceWorld& place) {
    std::vector<Standing> things;
    for (const ObjScore* food : place.location->GetAllBelow<ObjScore>()) things.emplace_back(*food);
    return things;
}

std::vector<std::string> ProblemsOf(PlaceWorld& place) { return Check(place).Run(); }
