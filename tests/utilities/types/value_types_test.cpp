/*
 * Fixes the edge behaviour of small value types: ranges, shapes, links to templates, enumerations
 * kept as text and a boolean of one byte. The cases don't depend on each other. The one about
 * links needs a TestWorld, since it creates engine objects and looks at which parent a copy ends
 * up under.
 */
#include <set>
#include <stdexcept>

#include "tests/support/world.h"
#include "utilities/device/safe_area_utility.h"
#include "utilities/older/blittable_bool.h"
#include "utilities/older/shapes.h"
#include "utilities/types/enum_name.h"
#include "utilities/types/localization_term.h"
#include "utilities/types/ranges.h"
#include "utilities/types/smart_link.h"

using namespace utilities::types;
using namespace utilities::older;

TEST_CASE("Ranges with whole numbers leave their end out") {
    const IntMinMax range{3, 5};
    std::set<int> drawn;
    // 100 draws make it practically certain that both 3 and 4 turn up. GetRandom leaves 5 out,
    // while Clamp lets it in: 7.5 becomes 5.
    for (int i = 0; i < 100; ++i) drawn.insert(range.GetRandom());
    CHECK(drawn == std::set{3, 4});
    CHECK(IntMinMax{3, 3}.GetRandom() == 3);
    CHECK(range.Clamp(7.5f) == 5);
    CHECK(range.Clamp(4.5f) == 4.5f);
}

TEST_CASE("A triangle covers the points around it, too") {
    const std::vector<glm::ivec3> points = Triangle3{{0, 0, 0}, {4, 0, 0}, {0, 0, 4}}.GetPointsInside();
    const auto covers = [&](int x, int z) { return std::find(points.begin(), points.end(), glm::ivec3(x, 0, z)) != points.end(); };
    // x + z <= 4 holds for 15 whole points; (3, 2) and (2, 3), just beyond the slanted edge, make
    // it 17.
    CHECK(points.size() == 17);
    CHECK((covers(4, 0) && covers(2, 2) && covers(3, 2) && covers(2, 3)));
    CHECK_FALSE((covers(-1, -1) || covers(5, 0) || covers(4, 4)));
}

TEST_CASE("The corners of a mesh") {
    MeshCorners corners{{0, 0, 0}, {2, 4, 6}};
    CHECK(corners.SizeMax() == 6);
    CHECK(corners.Center() == engine::Vec3(1, 2, 3));
    // An axis divided by 0 keeps its value: y stays 4, while x and z are halved.
    corners /= engine::Vec3(2, 0, 2);
    CHECK(corners.max == engine::Vec3(1, 4, 3));
}

TEST_CASE("A link copies its template once, even if preparing the copy fails") {
    TestWorld world;
    engine::Object& original = engine::Object::Create("Lamp");
    engine::Object& first = engine::Object::Create("First");
    engine::Object& second = engine::Object::Create("Second");
    HardLink<engine::Object> lamp(&original);
    CHECK(lamp.TryGetInstance() == &original);
    // The copy exists before the callback runs, and the link keeps it despite the throw. So the
    // next call returns that same copy, still under first, and the parent it brings goes unused.
    CHECK_THROWS(lamp.GetInstance(&first, [](engine::Object&) { throw std::runtime_error("no oil"); }));
    CHECK(lamp.GetInstance(&second).name == "Lamp(Clone)");
    CHECK(first.ChildCount() == 1);
    CHECK(second.ChildCount() == 0);

    HardLink<engine::Object> nothing;
    CHECK_THROWS(nothing.GetInstance(&first));
    CHECK_FALSE(nothing.IsCreated());

    SoftLink<engine::Object> lantern(&original, &second);  // knows its parent
    CHECK_FALSE(lantern.IsCreated());
    CHECK(lantern.GetInstance().Parent() == &second);
}

namespace {
enum class Fruit { None, Plum, Pear };
// Found through the type of its argument, so it has to stand in the namespace of Fruit.
inline engine::EnumNames<Fruit> NamesOf(Fruit) { return {{"None", Fruit::None}, {"Plum", Fruit::Plum}, {"Pear", Fruit::Pear}}; }
}

TEST_CASE("An enumeration by name reads as 0 when the name is gone") {
    struct Case {
        const char* text;
        Fruit value;
    };
    // A number is taken as the value itself, but it has to be the whole text: "2" is Pear, "2
    // pears" is None.
    const Case cases[] = {{"Pear", Fruit::Pear}, {"2", Fruit::Pear}, {"Fig", Fruit::None}, {"2 pears", Fruit::None}, {"", Fruit::None}};
    for (const Case& each : cases) CHECK(EnumName<Fruit>::FromText(each.text).Value() == each.value);
    CHECK(IsContains<Fruit>({EnumName(Fruit::Plum)}, Fruit::Plum));

    using utilities::device::Anchors;
    struct Kept {
        Anchors value;
        const char* text;
    };
    const Kept kept[] = {{Anchors::Left, "Left"}, {Anchors::Top | Anchors::Left, "Top, Left"}, {Anchors::None, "None"}, {Anchors(3), "3"}};
    for (const Kept& each : kept) {
        CHECK(EnumName(each.value).ToString() == each.text);
        CHECK(EnumName(each.value).Value() == each.value);
    }
}

TEST_CASE("A boolean of one byte") {
    // Byte 2 reads as false, yet equality and CompareTo work on the byte: 2 differs from 0, by 2.
    const BlittableBool odd(std::uint8_t{2});
    CHECK_FALSE(bool(odd));
    CHECK(odd != BlittableBool(false));
    CHECK(odd.CompareTo(false) == 2);
    CHECK(odd.ToString() == "False");
}
