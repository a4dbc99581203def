/*
 * Lays out authored interface objects on a canvas, lets frames pass so that the components can do
 * their work, and compares the resulting places and sizes with figures worked out by hand. It
 * covers grids, fitting to a wanted size, touches through an inverted mask and one rectangle
 * following another. The last test needs no canvas: it merges the models below a root and looks at
 * the mesh that results.
 */
#include "engine/drawing/model.h"
#include "engine/interface/image.h"
#include "engine/interface/interface.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/grid_layout_group_adaptive.h"
#include "utilities/older/mask_inverted.h"
#include "utilities/components/register_components.h"
#include "utilities/older/register_older.h"
#include "utilities/older/static_root_component.h"

using namespace engine;
using namespace utilities::components;
using namespace utilities::older;

namespace {

// Returns the first object of the text, not the screen around it. The types are registered first
// because the text names them. A further call in the same world makes another screen with its own
// canvas.
Object& PlaceOnCanvas(const std::string& text) {
    RegisterComponents();
    utilities::older::RegisterOlder();
    return PlaceAuthored("<object name=\"screen\"> <Canvas/> " + text + " </object>").Child(0);
}

}

TEST_CASE("A grid fills from any corner and centres a last line that isn't full") {
    struct Case {
        std::string_view what;
        const char* attributes;
        int children;
        std::vector<Vec2> places;  // of upper left corners, counted right and down
    };
    // Cells are 100 wide and high. Two cells in a row for three leave 100 free, so they move in by
    // 50, and a single cell in a column for three moves by 100. Without a constraint the size of
    // 340 decides: three cells and two gaps of 10 take 320, and with gaps of 20 they take exactly
    // 340, which still fits.
    const Case cases[] = {
        {"last row centred", R"(constraint="FixedColumnCount" constraintCount="3" centerAdaptation="true")", 5,
         {{0, 0}, {100, 0}, {200, 0}, {50, 100}, {150, 100}}},
        {"from the upper right", R"(constraint="FixedColumnCount" constraintCount="3" centerAdaptation="true" startCorner="UpperRight")", 5,
         {{200, 0}, {100, 0}, {0, 0}, {150, 100}, {50, 100}}},
        {"full rows stay", R"(constraint="FixedColumnCount" constraintCount="3" centerAdaptation="true")", 6,
         {{0, 0}, {100, 0}, {200, 0}, {0, 100}, {100, 100}, {200, 100}}},
        {"in columns", R"(constraint="FixedRowCount" constraintCount="3" centerAdaptation="true" startAxis="Vertical")", 4,
         {{0, 0}, {0, 100}, {0, 200}, {100, 100}}},
        {"from below, in columns", R"(constraint="FixedRowCount" constraintCount="3" startAxis="Vertical" startCorner="LowerLeft")", 4,
         {{0, 200}, {0, 100}, {0, 0}, {100, 200}}},
        {"as many as fit, with gaps", R"(spacing="10 20")", 4, {{0, 0}, {110, 0}, {220, 0}, {0, 120}}},
        {"as many as fit, in columns", R"(spacing="10 20" startAxis="Vertical")", 4, {{0, 0}, {0, 120}, {0, 240}, {110, 0}}},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        std::string children;
        for (int i = 0; i < c.children; ++i) children += R"(<object name="cell"> <Rectangle/> </object>)";
        Object& grid = PlaceOnCanvas(fmt::format(
            R"(<object name="grid"> <Rectangle size="340 340"/> <GridLayoutGroupAdaptive align="UpperLeft" {}/> {} </object>)", c.attributes, children));
        world.Frames(1);
        for (int i = 0; i < c.children; ++i) {
            const Rectangle& cell = *grid.Child(i).Get<Rectangle>();
            // The lower left corner of the cell, measured from the middle of the grid.
            const Vec2 place = Vec2(cell.transform.LocalPosition()) + cell.Inside().min;
            // Adding half of 340 measures from the grid's lower left corner instead. Heights grow
            // upwards there but the table counts down, so a place of {50, 100} is expected at (50,
            // 140).
            CHECK(place + Vec2(170) == Vec2(c.places[i].x, 340 - c.places[i].y - 100));
        }
    }
}

TEST_CASE("A grid asks for the room of its cells, and an object takes the size that is asked for") {
    TestWorld world;
    Object& grid = PlaceOnCanvas(R"(
        <object name="grid"> <Rectangle size="10 10"/> <ContentSizeFitterAdaptive horizontalFit="PreferredSize" verticalFit="PreferredSize"/>
            <GridLayoutGroupAdaptive margins="5 6 7 8" spacing="10 20" constraint="FixedColumnCount" constraintCount="2"/>
            <object name="a"> <Rectangle/> </object> <object name="b"> <Rectangle/> </object> <object name="c"> <Rectangle/> </object>
        </object>)");
    world.Frames(1);
    // Two columns take 2 * 100 + 10 and the margins 5 + 7, which is 222. Two rows take 2 * 100 +
    // 20 and the margins 6 + 8, which is 234.
    CHECK(grid.Get<Rectangle>()->Size() == Vec2(222, 234));
    GridLayoutGroupAdaptive& group = *grid.Get<GridLayoutGroupAdaptive>();
    // A count of 0 is raised to 1. Three rows then need 3 * 100 + 2 * 20 + 14 = 354.
    group.SetConstraintCount(0);
    CHECK(group.ConstraintCount() == 1);
    world.Frames(1);
    CHECK(grid.Get<Rectangle>()->Size() == Vec2(112, 354));

    Object& text = PlaceOnCanvas(R"(<object name="text"> <Rectangle size="10 10"/> <LayoutItem min="50 50" preferred="80 80"/>
        <ContentSizeFitterAdaptive horizontalFit="MinPreferredSize"/> </object>)");
    world.Frames(1);
    // The width follows the minimum of 50 and not the preferred 80, and the height stays at 10
    // because no vertical fit is set.
    CHECK(text.Get<Rectangle>()->Size() == Vec2(50, 10));
}

TEST_CASE("Through the hole in a dimmed screen a finger reaches what lies below") {
    TestWorld world;
    Object& light = PlaceOnCanvas(R"(<object name="light"> <Rectangle size="200 200"/> <Image takesTouches="false"/> <MaskInverted/>
        <object name="dim"> <Rectangle size="4000 4000"/> <Image/> </object> </object>)");
    world.Frames(1);
    // The middle of the screen lies within the light, whose own image takes no touches. The dim
    // image covers this point too, but the mask keeps it from being hit here.
    CHECK(Interface::TopmostAt({540, 960}) == nullptr);
    CHECK(Interface::TopmostAt({100, 960}));
    // With the mask off, the dim image takes the touch in the middle as well.
    light.Get<MaskInverted>()->SetEnabled(false);
    CHECK(Interface::TopmostAt({540, 960}));
}

TEST_CASE("One rectangle follows another when the canvas changes") {
    TestWorld world;
    Object& panel = PlaceOnCanvas(R"(<object name="panel"> <Rectangle anchorMin="0 0" anchorMax="1 1" margins="0 0 0 0"/>
        <RectTransformSync from="from" to="to"/>
        <object name="from"> <Rectangle anchorMin="0 0" anchorMax="1 0" pivot="0.5 0" position="0 20" size="-40 100"/> </object>
        <object name="to"> <Rectangle/> </object> </object>)");
    Screen::Resize(1920, 1080);
    world.Frames(2);
    const Rectangle &from = *panel.Child(0).Get<Rectangle>(), &to = *panel.Child(1).Get<Rectangle>();
    // The source spans the canvas less 40, so a width of 1920 gives 1880.
    CHECK(to.Size() == Vec2(1880, 100));
    CHECK(to.OnScreen() == from.OnScreen());
}

TEST_CASE("Scenery under one root is drawn as one for each look, where it stood") {
    TestWorld world;
    Object& root = Object::Create("root");
    // A root away from the origin shows which space the merged mesh is in.
    root.transform.SetPosition({10, 0, 0});
    const auto triangle = std::make_shared<Mesh>();
    triangle->vertices = {{Vec3(0), up, 0}, {Vec3(1, 0, 0), up, 0}, {Vec3(0, 0, 1), up, 0}};
    triangle->indices = {0, 1, 2};
    for (int i = 0; i < 3; ++i) {
        Model& model = Object::Create("stone", &root).Add<Model>();
        model.SetMesh(triangle);
        model.transform.SetLocalPosition({0, 0, i * 5.0f});
        model.isGround = i == 2;
    }
    root.Add<StaticRootComponent>();
    world.Frames(1);
    const std::vector<Model*> merged = root.GetAll<Model>();
    REQUIRE(merged.size() == 1);
    CHECK(merged[0]->GetMesh().vertices.size() == 6);
    // The second stone stands at z = 5 and its triangle reaches 1 further, hence 6. An x of 1 and
    // not 11 means that the vertices are relative to the root.
    CHECK(merged[0]->GetMesh().highest == Vec3(1, 0, 6));
    // The merged stones are switched off so that they aren't drawn twice, while the ground stone
    // stays out of the merging and keeps its own model.
    CHECK_FALSE(root.Child(0).Get<Model>()->IsEnabled());
    CHECK(root.Child(2).Get<Model>()->IsEnabled());
}
