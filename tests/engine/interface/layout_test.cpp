/*
 * Checks where layout groups put their children and how large they make them, by building small
 * trees under a canvas and reading the resulting rectangles. Trees come from code or from authored
 * text, and are read after whole frames or right after Interface::RebuildNow, which lays out at
 * once. Groups set their children, while FitToContent sets the group's own rectangle from them, so
 * a change inside travels outwards. The expected numbers are units that equal pixels, because the
 * screens used here give the canvas a scale of 1.
 */
#include "engine/interface/canvas.h"
#include "engine/interface/interface.h"
#include "engine/interface/layout_groups.h"
#include "engine/interface/scroll_view.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

Rectangle& AddChild(Object& parent, Vec2 size) {
    Rectangle& rectangle = Object::Create("child", &parent).Add<Rectangle>();
    rectangle.SetSizeDelta(size);
    return rectangle;
}

// Left and upper edge, seen from the group's.
Vec2 PlaceIn(const Object& group, const Rectangle& child) {
    // Screen y grows upwards, so the distance from the top is the group's max.y less the child's,
    // and the result grows downwards. The group needs a rectangle of its own.
    const Area outer = group.Get<Rectangle>()->OnScreen(), inner = child.OnScreen();
    return {inner.min.x - outer.min.x, outer.max.y - inner.max.y};
}

}

TEST_CASE("A row places its active children in order, and shares out what is left") {
    TestWorld world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    Object& group = Object::Create("group", &canvas);
    group.Add<Rectangle>().SetSizeDelta({500, 200});
    RowGroup& row = group.Add<RowGroup>();
    Rectangle& a = AddChild(group, {100, 50});
    // Takes up neither its 400 units nor a spacing: b starts at 10 + 100 + 10 = 120, right behind
    // a.
    AddChild(group, {400, 50}).object.SetActive(false);
    Rectangle& b = AddChild(group, {50, 100});
    // The order is left, bottom, right, top: 500 - 10 - 30 = 460 and 200 - 20 - 40 = 140.
    row.SetMargins({10, 20, 30, 40});  // 460 x 140 inside
    row.spacing = 10;
    row.SetAlign(Alignment::UpperLeft);
    world.Frames(1);
    CHECK(PlaceIn(group, a) == Vec2(10, 40));
    CHECK(PlaceIn(group, b) == Vec2(120, 40));

    // The children need 100 + 10 + 50 = 160 units and end at 500 - 30 = 470, so a starts at 310
    // and b at 420. Their lower edges are 200 - 20 = 180 from the top, which puts their upper ones
    // at 130 and 80.
    row.SetAlign(Alignment::LowerRight);
    world.Frames(1);
    CHECK(PlaceIn(group, a) == Vec2(310, 130));
    CHECK(PlaceIn(group, b) == Vec2(420, 80));

    row.setsWidths = true;
    a.object.Add<LayoutItem>().preferred = {100, 50};
    LayoutItem& growing = b.object.Add<LayoutItem>();
    growing.preferred = {50, 50};
    // Only b is flexible, so it gets all that a and the spacing leave: 460 - 10 - 100 = 350.
    growing.flexible = {1, 0};
    Interface::RebuildNow(group);  // valid at once
    CHECK(a.Size().x == 100);
    CHECK(b.Size().x == 350);

    // A lack of room is shared in proportion to the preferred widths: 100 and 50 shrink by 90 /
    // 150 to 60 and 30, and b starts at 10 + 60 + 10 = 80.
    group.Get<Rectangle>()->SetSizeDelta({140, 200});  // 90 for both, who would like 150
    Interface::RebuildNow(group);
    CHECK(a.Size().x == doctest::Approx(60));
    CHECK(b.Size().x == doctest::Approx(30));
    CHECK(PlaceIn(group, b).x == doctest::Approx(80));
}

TEST_CASE("A column is as high as its content, and what contains it follows") {
    TestWorld world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    Object& list = Object::Create("list", &canvas);
    list.Add<Rectangle>().SetSizeDelta({300, 0});
    list.Add<ColumnGroup>().spacing = 5;
    list.Add<FitToContent>();
    AddChild(list, {100, 70});
    Object& grid = Object::Create("grid", &list);
    grid.Add<Rectangle>().SetSizeDelta({300, 0});
    GridGroup& cells = grid.Add<GridGroup>();
    grid.Add<FitToContent>();
    cells.cell = {90, 40};
    cells.spacing = {10, 10};  // three in a row
    for (int i = 0; i < 4; ++i) AddChild(grid, {1, 1});
    // Three cells take 3 * 90 + 2 * 10 = 290 of the 300 units, so the fourth starts a second row
    // at 40 + 10 = 50 and the grid gets 90 high. The list then needs 70 + 5 + 90 = 165.
    world.Frames(2);
    CHECK(grid.Get<Rectangle>()->Size().y == 90);
    CHECK(list.Get<Rectangle>()->Size().y == 165);
    const Rectangle& last = *grid.Child(3).Get<Rectangle>();
    CHECK(last.Size() == Vec2(90, 40));
    CHECK(PlaceIn(grid, last).y == 50);

    cells.columns = 100;  // more than there are
    // The number of children limits the columns: 4 * 90 + 3 * 10 = 390.
    CHECK(cells.SizeAlong(Extent::Width).preferred == 390);
    // With zero, the width decides again how many columns there are.
    cells.columns = 0;

    AddChild(grid, {1, 1}).object.SetActive(false);
    // The grid is now the list's only content, so its 90 units count without a spacing.
    Destroy(&list.Child(0));
    world.Frames(2);
    CHECK(list.Get<Rectangle>()->Size().y == 90);
}

TEST_CASE("A grid that fills its room shows its cells as large as they fit, and gives them the height that is left") {
    TestWorld world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    Object& grid = Object::Create("grid", &canvas);
    grid.Add<Rectangle>().SetSizeDelta({420, 300});
    GridGroup& cells = grid.Add<GridGroup>();
    cells.cell = {100, 40};
    cells.spacing = {10, 10};
    cells.largestScale = 2;  // two by two, 210 x 90, which are twice as large
    for (int i = 0; i < 4; ++i) AddChild(grid, {1, 1});
    const Rectangle& last = *grid.Child(3).Get<Rectangle>();
    // Two columns at scale 2 are exactly the 420 units wide that the grid has. Four in a row would
    // need 430 even at scale 1.
    world.Frames(2);
    CHECK(last.OnScreen().Size() == Vec2(200, 80));

    // Less the spacing of 10, each row gets 70 units, which are 140 on the screen at scale 2.
    // Further down the limit of 50 comes first and gives 100.
    cells.tallestCell = 1000;  // 150 for both rows
    Interface::RebuildNow(grid);
    CHECK(last.OnScreen().Size() == Vec2(200, 140));
    cells.tallestCell = 50;
    Interface::RebuildNow(grid);
    CHECK(last.OnScreen().Size() == Vec2(200, 100));
}

TEST_CASE("A list that turns with the screen is a row while that is wide, and scrolls to the side") {
    TestWorld world;
    const Object& canvas = PlaceAuthored(R"(
        <object name="canvas"> <Canvas/>
            <object name="view"> <Rectangle size="300 300"/> <ScrollView content="list" turnsWithScreen="true"/>
                <object name="list"> <Rectangle size="200 200"/>
                    <ColumnGroup setsWidths="true" spreads="true" turnsWithScreen="true"/> <FitToContent turnsWithScreen="true"/>
                    <object name="a"> <Rectangle size="0 60"/> <WidePlace size="50 0"/> </object>
                    <object name="b"> <Rectangle size="0 60"/> <WidePlace size="50 0"/> </object>
                </object>
            </object>
        </object>)");
    const Object& list = *canvas.Find("list");
    const ScrollView& view = *canvas.GetBelow<ScrollView>();
    const Rectangle& b = *list.Find("b")->Get<Rectangle>();
    world.Frames(2);
    CHECK(list.Get<Rectangle>()->Size() == Vec2(200, 120));
    CHECK(b.Size() == Vec2(200, 60));
    CHECK(view.WantsDrag({1, 9}));

    Screen::Resize(1920, 1080);
    world.Frames(2);
    // The row is fitted along its width, 50 + 50 = 100, and keeps the height of 120 that it had as
    // a column. The children are now spread over that height.
    CHECK(list.Get<Rectangle>()->Size() == Vec2(100, 120));
    CHECK(b.Size() == Vec2(50, 120));
    CHECK(PlaceIn(list, b).x == doctest::Approx(50));
    CHECK(view.WantsDrag({9, 1}));
    CHECK_FALSE(view.WantsDrag({1, 9}));

    view.object.SetActive(false);
    Screen::Resize(1080, 1920);
    world.Frames(1);
    view.object.SetActive(true);
    Interface::RebuildNow(view.object);  // what was off is turned before anything is measured
    // The list is 120 high either way, so b is the one that tells: in a row it would still be 120
    // high.
    CHECK(list.Get<Rectangle>()->Size().y == 120);
    CHECK(b.Size().y == 60);
}

TEST_CASE("Groups and lists make the rectangle that they lack") {
    TestWorld world;
    const Object& canvas = PlaceAuthored(R"(
        <object name="canvas">
            <Canvas/>
            <object name="list"> <ScrollView content="entries"/> <object name="entries"> <Rectangle/> </object> </object>
            <object name="column" active="false"> <ColumnGroup/> <FitToContent/> </object>
        </object>)");
    world.Frames(2);
    CHECK(canvas.Find("list")->Get<Rectangle>());
    Object& column = *canvas.Find("column");
    Interface::RebuildNow(column);
    CHECK_FALSE(column.Get<Rectangle>());  // nobody sees it yet
    // Activation alone makes the rectangle, with no frame or rebuild in between.
    column.SetActive(true);
    CHECK(column.Get<Rectangle>());
    CHECK(world.log.empty());
}
