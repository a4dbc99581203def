/*
 * Checks how a map plan written as XML or built in code becomes coloured ground and standing
 * things. Ground tests go through Read, which parses the text and finishes the plan with OnLoaded,
 * and then measure the mesh by colour with Areas. Tests of things give the plan a MapBuilder and a
 * parent object, and count children and log messages. The last two follow things that are prepared
 * ahead of a scene change: taken, shown, or let go again. Plans filled by hand need their own call
 * of OnLoaded.
 */
#include "engine/maps/map.h"
#include "engine/jobs/jobs.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"
#include "engine/maps/map_plan.h"
#include "engine/objects/lifecycle.h"
#include "engine/scenes/scenes.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

void Read(const std::string& text, MapPlan& plan) {
    const auto file = DataFile::FromText("maps/test.xml", text);
    DescriptionOf<MapPlan>().Read(DataValue(*file, file->Root()), &plan);
    plan.OnLoaded();
}

// By colour: how much ground it covers, seen from above.
std::map<std::uint32_t, float> Areas(const MapPlan& plan) {
    // The y of the cross product is twice the triangle's area as seen from above, with a sign: a
    // triangle turned face down would take away from its colour's sum instead of adding to it.
    // Triangles whose first corner lies below y = 0 are not counted.
    std::map<std::uint32_t, float> areas;
    const Mesh mesh = MakeGround(plan, plan.Colors());
    for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
        const Vertex& a = mesh.vertices[mesh.indices[i]];
        const Vec3 b = mesh.vertices[mesh.indices[i + 1]].position, c = mesh.vertices[mesh.indices[i + 2]].position;
        if (a.position.y >= 0) areas[a.color] += glm::cross(b - a.position, c - a.position).y / 2;
    }
    return areas;
}

// Only says that it was asked to stand there.
struct Noted : MapThings {
    // Keeps a reference to the caller's list, so the list has to outlive the plans that own these
    // things; the test declares it before them. Through that reference the const PutInto can still
    // add a note.
    Noted(std::vector<std::string>& notes, const char* name) : notes(notes), name(name) {}
    void PutInto(MapBuilder&) const override { notes.push_back(name); }

    std::vector<std::string>& notes;
    const char* name;
};

}

TEST_CASE("A map whose plan is missing has no ground") {
    MapPlan plan;
    plan.kinds.resize(1);
    plan.kinds[0].sign = '.';
    plan.OnLoaded();
    CHECK(MakeGround(plan, plan.Colors()).indices.empty());
}

TEST_CASE("The ground covers the plan without gaps, each kind about as much as it has cells") {
    TestWorld world;
    MapPlan plan;
    Read(R"(
        <MapPlan cell="10">
            <plan>
                ....
                .ww.
                .ww.
                ....
            </plan>
            <kinds>
                <kind sign="." color="#00FF00"/>
                <kind sign="w" color="#0000FF"/>
                <kind sign="#" color="#FF0000"/>
            </kinds>
        </MapPlan>)", plan);
    std::map<std::uint32_t, float> areas = Areas(plan);

    // Four cells of 10 centred on the origin reach from -20 to 20. So x = -3 falls into the second
    // column, -17 into the first, and 30 lies beyond the plan although the ground's mesh still
    // reaches that far.
    CHECK(plan.SignAt({-3, 3}) == 'w');
    CHECK(plan.SignAt({-17, 17}) == '.');
    CHECK(plan.SignAt({30, 0}) == MapPlan::outside);
    // Colours are packed with red in the lowest byte and alpha in the highest, so #0000FF is found
    // as 0xffff0000. The four cells of w make 400 and the twelve dots 1200, which leaves about
    // 2000 for the third colour around them.
    const float all = areas[0xff00ff00] + areas[0xffff0000] + areas[0xff0000ff];
    CHECK(all == doctest::Approx(60 * 60).epsilon(0.02));            // one cell more on each side; neighbours overlap by a hair
    CHECK(areas[0xffff0000] == doctest::Approx(400).epsilon(0.15));  // corners are rounded, borders wander
    CHECK(areas[0xff00ff00] == doctest::Approx(1200).epsilon(0.15));
}

TEST_CASE("The ground is a single layer: what a road hides isn't there, and no gap can open between its triangles") {
    TestWorld world;
    MapPlan plan;
    Read(R"(
        <MapPlan cell="10">
            <plan>
                ....
                .ww.
                ....
            </plan>
            <kinds>
                <kind sign="." color="#00FF00"/>
                <kind sign="w" color="#0000FF"/>
                <kind sign="#" color="#00FF00"/>
            </kinds>
            <bands>
                <band points="-30 0, 30 0" width="4" color="#FF0000" edge="#FFFFFF" edgeWidth="1"/>
                <band points="0 -25, 0 25" width="4" color="#FF0000" edge="#FFFFFF" edgeWidth="1"/>
            </bands>
        </MapPlan>)",
         plan);
    std::map<std::uint32_t, float> areas = Areas(plan);
    const float ends = 3.1416f * 3 * 3 - 3.1416f * 2 * 2;  // round ones, half of each beyond the ground
    // The plan of 4 by 3 cells gets ground of 60 by 50, which both roads cross in full. Their
    // crossing of 4 by 4 counts once, and four half discs of radius 2 make two whole ones: 240 +
    // 200 - 16 + 25.1 = 449.1.
    CHECK(areas[0xff0000ff] == doctest::Approx(60 * 4 + 50 * 4 - 4 * 4 + 2 * 3.1416f * 2 * 2).epsilon(0.01));
    // Two edges of width 1 along each road give 220. Where the roads cross, 16 of that is hidden
    // under the other road's middle, and the four corner squares of 1 by 1 would be counted twice,
    // so 4 more goes.
    CHECK(areas[0xffffffff] == doctest::Approx(60 * 2 + 50 * 2 - 16 - 4 + 2 * ends).epsilon(0.03));

    // Each side has a neighbour, except at the outer border.
    const Mesh mesh = MakeGround(plan, plan.Colors());
    // The key is a directed side, seen from above. Neighbouring triangles run along their common
    // side in opposite directions, so its partner is the same key with the ends swapped. Floats
    // are compared exactly: corners that merely lie close together would count as a gap.
    std::map<std::array<float, 4>, int> sides;
    for (std::size_t i = 0; i < mesh.indices.size(); ++i) {
        const Vec3 from = mesh.vertices[mesh.indices[i]].position;
        const Vec3 to = mesh.vertices[mesh.indices[i % 3 == 2 ? i - 2 : i + 1]].position;
        ++sides[{from.x, from.z, to.x, to.z}];
    }
    int alone = 0;
    for (const auto& [side, count] : sides) {
        const bool isAtBorder =
            std::max(std::abs(side[0]), std::abs(side[2])) > 29.9f || std::max(std::abs(side[1]), std::abs(side[3])) > 24.9f;
        // A count above 1 means that two triangles lie on the same side of one line, which would
        // be a second layer. The border is at 30 and 25, less 0.1 for rounding, and one end out
        // there is enough to excuse a side.
        if (count != 1 || (!isAtBorder && !sides.contains({side[2], side[3], side[0], side[1]}))) ++alone;
    }
    CHECK(alone == 0);
}

TEST_CASE("A place at another hour has the ground and the houses of the first, and things of its own") {
    TestWorld world;
    std::vector<std::string> standing;
    const auto note = [&](const char* name) { return std::make_unique<Noted>(standing, name); };
    const auto kind = [](const char* sign, const char* color) {
        GroundKind made;
        made.sign = sign;
        made.color.name = color;
        return made;
    };
    MapPlan day, night;
    day.plan = ".w";
    day.kinds = {kind(".", "#00FF00"), kind("w", "#0000FF")};
    day.built.push_back(note("house"));
    day.things.push_back(note("stall"));
    day.scenery.push_back(note("hill"));
    day.OnLoaded();
    // The night has no plan text of its own and defines w alone, so the layout and the dot's
    // colour have to come from the day.
    night.like = &day;
    night.kinds = {kind("w", "#FFFFFF")};
    night.things.push_back(note("lantern"));
    night.OnLoaded();

    MapBuilder builder(night, Object::Create("Map"));
    night.PutThings(builder);
    // The order matters as well: what is built, then things, then scenery. The day's stall is
    // missing because the night's own things take the place of the day's, while house and hill are
    // shared.
    CHECK(standing == std::vector<std::string>{"house", "lantern", "hill"});
    const std::map<std::uint32_t, float> areas = Areas(night);
    CHECK(areas.contains(0xff00ff00));
    CHECK(areas.contains(0xffffffff));
    // The day's blue for w must be gone, since the night's white replaces it and isn't added to
    // it.
    CHECK_FALSE(areas.contains(0xffff0000));
}

TEST_CASE("What a plan gets wrong about things costs those, not the place") {
    const DataFolder folder("tests/engine/maps/data");
    // The first number counts direct children of the map, the second messages in the log. A line
    // with a single point gives nothing and is no mistake, whereas a chain without points is
    // logged. In the fourth case the line of 8 with a step of 2 has room for more, but two posts
    // and the house are expected.
    struct Case { const char* things; int standing, logged; };
    const Case cases[] = {{"<place template='post' at='0 0, 5 5'/>", 2, 0},
                          {"<place template='psot' at='0 0'/>", 0, 1},
                          {"<line template='post' points='0 0' step='2'/>", 0, 0},
                          {"<place template='house' at='0 0'/> <line template='post' points='-4 0, 4 0' step='2'/>", 3, 0},
                          {"<chain template='post, post' points='0 0, 0 8'/>", 2, 0},
                          {"<chain template='post, post' points=''/>", 0, 1},
                          {"<beds template='post' on='?'/>", 0, 1},
                          {"<flocks template='post' on='?'/>", 0, 1}};
    for (const Case& c : cases) {
        INFO(std::string_view(c.things));
        // A new world for each case, so that neither messages nor objects of the one before are
        // counted.
        TestWorld world;
        MapPlan plan;
        Read(fmt::format("<MapPlan plan='..'> <kinds> <kind sign='.' color='#00FF00'/> </kinds> <things> {} </things> </MapPlan>", c.things), plan);
        Object& map = Object::Create("Map");
        MapBuilder builder(plan, map);
        plan.PutThings(builder);
        CHECK(map.ChildCount() == c.standing);
        CHECK(world.log.size() == c.logged);
    }
}

TEST_CASE("What was put together before its place is shown stands there once, and nowhere if another place comes") {
    const DataFolder folder("tests/engine/maps/data");
    TestWorld world;
    MapPlan plan;
    Read(
        "<MapPlan plan='..'> <kinds> <kind sign='.' color='#00FF00'/> </kinds>"
        "<things> <place template='post' at='0 0, 5 5'/> <place template='house' at='0 12'/> </things> </MapPlan>",
        plan);
    const int before = Lifecycle::LivingObjects();
    // From nothing prepared to one call more than there are kinds: TakeThings has to make up for
    // what is missing, and the extra call mustn't add anything. The result is the same three
    // children each time, two posts and a house.
    for (int ready = 0; ready <= 3; ++ready) {  // kinds of things, of which there are two
        INFO(ready);
        for (int i = 0; i < ready; ++i) plan.GetMoreThingsReady();
        CHECK(FindObject("post(Clone)") == nullptr);
        Object& things = plan.TakeThings();
        CHECK(things.ChildCount() == 3);
        // Until then what was prepared is inactive, and FindObject doesn't find it.
        things.SetActive(true);
        CHECK(FindObject("post(Clone)") != nullptr);
        Destroy(&things);
    }
    plan.GetMoreThingsReady();
    // Prepared things outlast the first change of scene and are let go at the second, when the
    // count of living objects is back to what it was before any were made.
    for (int scene = 1; scene <= 2; ++scene) {
        CHECK(Lifecycle::LivingObjects() > before);
        Scenes::Replace("Other", scene);
        plan.LetGoOfUnused();
    }
    CHECK(Lifecycle::LivingObjects() == before);
}

TEST_CASE("For a place that is shown before it was ready nothing is put together any more") {
    const DataFolder folder("tests/engine/maps/data");
    TestWorld world;
    Jobs::SetThreadCount(0);
    // The scene is loaded right after its preparation began, so the routine is overtaken. It must
    // leave no kept objects behind, or they would exist beside those that the scene made itself.
    StartPersistentRoutine(GetPlaceReady(0));
    Scenes::Load(0);
    world.Frames(20);
    CHECK(FindObject("post(Clone)") != nullptr);
    CHECK(Lifecycle::KeptObjects().empty());
    // The thread count isn't part of the world, so it has to be set again for the tests that
    // follow.
    Jobs::SetThreadCount(-1);
}
