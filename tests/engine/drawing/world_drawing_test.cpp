/*
 * Draws small scenes into a display in memory and checks the pixels, or the counts of models,
 * triangles and calls that WorldDrawing keeps of its last frame. Most scenes are flat tiles in red
 * or blue seen by the View's camera from straight above, so a place on the ground leads to one
 * pixel by simple arithmetic. In these cases the TestWorld is made first and the View second, so
 * that the View goes first and stops the application while its display is still open. Other cases
 * look at what the picture rests on: choice of camera, screen coordinates, kept batches and room
 * for mesh pieces.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <optional>

#include "engine/drawing/atmosphere.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/debug_view.h"
#include "engine/drawing/light.h"
#include "engine/drawing/mesh_pieces.h"
#include "engine/drawing/model.h"
#include "engine/drawing/model_batches.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/surroundings.h"
#include "engine/drawing/world_drawing.h"
#include "engine/input/onlooker.h"
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/mask.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/platform/display.h"
#include "engine/time/time.h"
#include "tests/support/allocations.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// A flat square that looks up.
std::shared_ptr<Mesh> MakeTile(float size, std::uint32_t color) {
    auto mesh = std::make_shared<Mesh>();
    // The corners go round the square in order, so the two triangles below share the diagonal from
    // the first to the third and face the same way.
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)}) {
        mesh->vertices.push_back({{corner.x * size / 2, 0, corner.y * size / 2}, up, color});
    }
    mesh->indices = {0, 1, 2, 0, 2, 3};
    // Comes after the vertices, because the bounds are taken from them.
    mesh->ComputeBounds();
    return mesh;
}

// Makes a hole on the ground with the Opening that cuts the ground away and the Pit that is drawn
// in it, both on one object. The scale sets its size.
Pit& Dig(float x, float scale) {
    Object& hole = Object::Create("hole");
    hole.transform.SetPosition({x, 0, 0});
    hole.transform.SetLocalScale(scale);
    hole.Add<Opening>();
    return hole.Add<Pit>();
}

// Looks straight down on 20 x 20 units around the origin.
struct View {
    View() : display(Display::OpenPicture(40, 40, 1)) {
        REQUIRE(display);
        Object& eye = Object::Create("camera");
        eye.transform.SetPosition({0, 100, 0});
        eye.transform.SetAngles({90, 0, 0});
        camera = &eye.Add<Camera>();
        camera->isOrthographic = true;
        // Half the height of the view. The 20 units fall on 40 pixels, which gives the 2 pixels a
        // unit that IsRed counts with.
        camera->orthographicSize = 10;
    }
    ~View() { Application::Stop(); }  // before the display closes

    // At a place on the ground: red above blue, or the reverse?
    bool IsRed(float x, float z) {
        // A frame of no length: the scene is drawn as it stands now, without moving time on.
        Application::Frame(0);
        const gl::Pixels picture = display->TakePicture();
        // The place is relative to the middle of the picture, not of the world, once a test moves
        // the camera. For example, (5, 0) is pixel (30, 20). Both numbers have to stay below 10,
        // or the pixel lies outside.
        const std::uint8_t* const pixel = picture.At(static_cast<int>(20 + x * 2), static_cast<int>(20 + z * 2));
        // The margin of 40 keeps grey, and tones that are just a little warm, from counting as
        // red.
        return pixel[0] > pixel[2] + 40;
    }

    std::unique_ptr<Display> display;
    Camera* camera;
};

// The lowest byte is red and the highest is alpha, the reverse of the usual way to write colours.
constexpr std::uint32_t red = 0xff2020f0;
constexpr std::uint32_t blue = 0xfff02020;

}

TEST_CASE("Models are drawn where they are, while they are on") {
    TestWorld world;
    View view;
    Model& ground = Object::Create("ground").Add<Model>();
    ground.isGround = true;
    ground.SetMesh(MakeTile(100, blue));
    Model& tile = Object::Create("tile").Add<Model>();
    tile.SetMesh(MakeTile(4, red));
    tile.transform.SetPosition({5, 1, 0});
    CHECK(view.IsRed(5, 0));
    CHECK(!view.IsRed(-5, 0));

    tile.transform.SetPosition({-5, 1, 0});
    CHECK(!view.IsRed(5, 0));
    CHECK(view.IsRed(-5, 0));

    tile.SetEnabled(false);
    CHECK(!view.IsRed(-5, 0));
    tile.SetEnabled(true);
    // Fully transparent is as good as switched off; the alpha is set back before the next check,
    // which hides the tile in another way.
    tile.tint.a = 0;
    CHECK(!view.IsRed(-5, 0));
    tile.tint.a = 1;
    // A mask with one bit for each layer: all but layer 3 are seen, and the tile then moves there.
    view.camera->layers = ~(1 << 3);
    tile.object.layer = 3;
    CHECK(!view.IsRed(-5, 0));
}

TEST_CASE("What lies beyond the edge of a place is lost in haze, and windows are lit after dark") {
    TestWorld world;
    View view;
    Model& ground = Object::Create("ground").Add<Model>();
    ground.SetMesh(MakeTile(100, blue));
    for (const Vec2 place : {Vec2(8, 0), Vec2(0, 8)}) {
        Model& tile = Object::Create("tile").Add<Model>();
        tile.SetMesh(MakeTile(3, red));
        tile.transform.SetPosition({place.x, 1, place.y});
    }
    Atmosphere& air = Object::Create("air").Add<Atmosphere>();
    // The haze takes the colour of the horizon. With blue here, a red tile lost in it no longer
    // reads as red.
    air.horizon = Color(0, 0, 1, 1);
    Surroundings& around = Object::Create("place").Add<Surroundings>();
    // Reaches 10 along x and 4 along z, so the tile at x = 8 is inside and the one at z = 8 is
    // beyond. The quarter turn further down swaps them.
    around.edge = Vec2(10, 4);
    around.haze = 1;
    CHECK(view.IsRed(8, 0));
    CHECK(!view.IsRed(0, 8));
    around.transform.SetAngles({0, 90, 0});
    CHECK(!view.IsRed(8, 0));
    CHECK(view.IsRed(0, 8));

    Model& window = Object::Create("window").Add<Model>();
    // Clears the alpha byte of the vertex colour, which marks the surface as a window: blue by
    // day, and lit in a warm tone once the lamps are on.
    window.SetMesh(MakeTile(3, blue & 0xffffff));
    window.transform.SetPosition({0, 1, 0});
    CHECK(!view.IsRed(0, 0));
    air.lamps = 1;
    CHECK(view.IsRed(0, 0));
}

TEST_CASE("Without a camera the last picture goes") {
    TestWorld world;
    View view;
    Model& tile = Object::Create("tile").Add<Model>();
    tile.SetMesh(MakeTile(40, red));
    CHECK(view.IsRed(0, 0));
    view.camera->SetEnabled(false);
    // The display must not go on showing the red tile from the frame before.
    CHECK(!view.IsRed(0, 0));
}

TEST_CASE("Grounds are left out inside openings; what falls shows through and what stands covers them") {
    TestWorld world;
    View view;
    Model& ground = Object::Create("ground").Add<Model>();
    ground.isGround = true;
    ground.SetMesh(MakeTile(100, red));
    Object& hole = Object::Create("hole");
    hole.transform.SetLocalScale(5);
    hole.Add<Opening>();
    // The opening takes away the ground but not the models: the tile below the ground is seen
    // through it, and the one above the ground covers it.
    CHECK(!view.IsRed(0, 0));
    CHECK(view.IsRed(8, 0));

    Model& falling = Object::Create("falling").Add<Model>();
    falling.SetMesh(MakeTile(2, red));
    falling.transform.SetPosition({0, -1, 0});
    CHECK(view.IsRed(0, 0));
    falling.transform.SetPosition({0, 1, 2});
    CHECK(view.IsRed(0, 2));
}

TEST_CASE("Of a large ground only the parts in view are drawn, with the openings in them, and the sky where it ends") {
    TestWorld world;
    View view;
    auto land = std::make_shared<Mesh>();
    const std::shared_ptr<Mesh> tile = MakeTile(60, red);
    for (const float x : {0.0f, 100.0f}) {
        // The indices of a part count from the start of the whole mesh, so the second tile has to
        // add the vertices that are there already.
        const auto start = static_cast<std::uint32_t>(land->vertices.size());
        for (Vertex vertex : tile->vertices) {
            vertex.position.x += x;
            land->vertices.push_back(vertex);
        }
        const std::uint32_t indices[] = {start, start + 1, start + 2, start, start + 2, start + 3};
        land->AddPart(indices);
    }
    // Has to follow both tiles, since the land reaches from -30 to 130 only with the second one in
    // it.
    land->ComputeBounds();
    Model& ground = Object::Create("ground").Add<Model>();
    ground.isGround = true;
    ground.SetMesh(land);
    Object& hole = Object::Create("hole");
    hole.transform.SetPosition({100, 0, 0});
    hole.transform.SetLocalScale(5);
    hole.Add<Opening>();

    CHECK(view.IsRed(0, 0));
    // The view ends at 10, and the second tile begins at 70, so its two triangles are left out.
    // The ground fills the picture, and the single call is its own, with none for the sky.
    CHECK(WorldDrawing::LastFrame().trianglesShown == 2);
    CHECK(WorldDrawing::LastFrame().drawCalls == 1);
    view.camera->transform.SetPosition({-30, 100, 0});
    // The camera stands over the ground's edge at -30. To the right of the middle, at -22, there
    // is ground; to the left, at -38, the sky, which is the second call.
    CHECK(view.IsRed(8, 0));
    CHECK(!view.IsRed(-8, 0));
    CHECK(WorldDrawing::LastFrame().drawCalls == 2);
    view.camera->transform.SetPosition({100, 100, 0});
    // The hole of the second tile lies in the middle of the picture now, and the first tile is the
    // one left out.
    CHECK(!view.IsRed(0, 0));
    CHECK(view.IsRed(8, 0));
    CHECK(WorldDrawing::LastFrame().trianglesShown == 2);
}

TEST_CASE("A shadow follows who throws it, and has gone a tenth of a second after him") {
    TestWorld world;
    View view;
    Model& ground = Object::Create("ground").Add<Model>();
    ground.isGround = true;
    ground.SetMesh(MakeTile(100, blue));
    Model& kite = Object::Create("kite").Add<Model>();
    kite.SetMesh(MakeTile(6, red));
    // Scaled to fall by exactly 1 unit of height, so going back along it by 12 puts the kite 12
    // units up with its shadow on the wanted place.
    const Vec3 ray = Light::Direction() / -Light::Direction().y;
    const auto throwAt = [&](float x) { kite.transform.SetPosition(Vec3(x, 0, 0) - ray * 12.0f); };
    const auto isDark = [&](int x) {
        // Each look runs a frame, so looks count as time in the checks that wait for a shadow to
        // go.
        world.Frames(1);
        return view.display->TakePicture().At(20 + x * 2, 20)[0] < 30;  // the sun is warm, the sky blue
    };
    throwAt(-5);
    CHECK(isDark(-5));
    CHECK(!isDark(5));
    int darkFrames = 0;  // also in those in which it comes to rest
    for (int i = 0; i < 60; ++i) darkFrames += isDark(-5);
    CHECK(darkFrames == 60);
    throwAt(5);
    CHECK(isDark(5));
    // Seven frames are a little more than a tenth of a second; six would just reach it.
    world.Frames(7);
    CHECK(!isDark(-5));

    kite.SetEnabled(false);
    world.Frames(7);
    CHECK(!isDark(5));

    kite.SetEnabled(true);
    world.Frames(60);
    // Nobody sees the picture while the kite moves over. The first frame after that must have the
    // shadow in its new place and none left in the old one, without the usual time to fade.
    view.display->isWatched = false;
    throwAt(-5);
    world.Frames(60);
    view.display->isWatched = true;
    world.Frames(1);
    CHECK(isDark(-5));
    CHECK(!isDark(5));
}

TEST_CASE("While time stands the world is drawn once, until something moves") {
    TestWorld world;
    View view;
    Model& tile = Object::Create("tile").Add<Model>();
    tile.SetMesh(MakeTile(4, red));
    // Holds time for as long as it exists; the reset further down lets it run again.
    std::optional<TimeHold> pause(std::in_place);
    world.Frames(60);
    // The last of the 60 frames drew no triangles, and yet the next check finds the tile: the
    // picture is kept.
    CHECK(WorldDrawing::LastFrame().trianglesShown == 0);
    CHECK(view.IsRed(0, 0));
    // A move is enough to have the world drawn again while time still stands.
    tile.transform.SetPosition({5, 0, 0});
    CHECK(view.IsRed(5, 0));
    CHECK(!view.IsRed(0, 0));

    world.Frames(60);
    pause.reset();
    world.Frames(1);
    CHECK(WorldDrawing::LastFrame().trianglesShown > 0);
    CHECK(view.IsRed(5, 0));
}

TEST_CASE("While somebody only looks on, what is drawn in part looks like what is drawn anew") {
    // Plays the same scene twice, once with kept parts and once drawn anew each frame, and returns
    // the last 60 pictures. Everything that moves depends on the frame number alone, so the
    // pictures of both runs can be compared one by one.
    const auto film = [](bool isDrawnAnew) {
        TestWorld world;
        View view;
        view.display->Resize(240, 240);
        view.camera->orthographicSize = 30;
        // This outlives the world, so it is set back at the end for the tests that follow.
        Onlooker::isThere = true;
        DebugView::SwitchOn(isDrawnAnew);  // keeps nothing
        Model& ground = Object::Create("ground").Add<Model>();
        ground.isGround = true;
        ground.SetMesh(MakeTile(100, blue));
        Model& grass = Object::Create("grass").Add<Model>();
        grass.SetMesh(MakeTile(5, red));
        grass.transform.SetPosition({-2, 4, 2});
        grass.sway = 15;
        Model& sail = Object::Create("sail").Add<Model>();
        sail.SetMesh(MakeTile(7, 0xff20f0f0));
        sail.transform.SetPosition({-14, 9, 0});
        Object& canvas = Object::Create("canvas");
        canvas.Add<Canvas>();
        Object& button = Object::Create("button", &canvas);
        button.Add<Image>().SetTint({0, 1, 0, 0.5f});
        button.Get<Rectangle>()->SetSizeDelta({300, 200});
        const auto addBox = [](const char* name, Object& parent, Vec2 place, Vec2 size, Color color) -> Object& {
            Object& box = Object::Create(name, &parent);
            box.Add<Image>().SetTint(color);
            box.Get<Rectangle>()->SetAnchoredPosition(place);
            box.Get<Rectangle>()->SetSizeDelta(size);
            return box;
        };
        Object& lamp = addBox("lamp", canvas, {-300, 500}, {300, 300}, {1, 1, 1, 1});
        // The ray is 800 long and turns inside a lamp of 300, so what changes on the screen is
        // limited by the mask and not by the ray's own size.
        lamp.Add<Mask>();
        Object& ray = addBox("ray", lamp, {0, 0}, {800, 60}, {1, 0, 1, 1});
        Object& above = Object::Create("window");
        above.Add<Canvas>();
        addBox("panel", above, {200, 0}, {300, 900}, {1, 0.5f, 0, 1});  // hides what is behind it
        Camera& painter = Object::Create("painter").Add<Camera>();
        painter.transform.SetPosition(view.camera->transform.Position());
        painter.transform.SetRotation(view.camera->transform.Rotation());
        painter.isOrthographic = true;
        painter.orthographicSize = 30;
        painter.DrawIntoTexture(90, 60);
        // Drawn before its texture is handed to the portrait, which shows a part of it and is
        // itself turned by 20 degrees.
        painter.DrawNow();
        Object& portrait = addBox("portrait", above, {-300, -600}, {360, 240}, {1, 1, 1, 1});
        portrait.Get<Image>()->SetPicture(painter.Texture(), {0.1f, 0, 0.8f, 0.9f});
        portrait.transform.Rotate({0, 0, 20});

        std::vector<gl::Pixels> pictures;
        for (int frame = 0; frame < 330; ++frame) {
            // Turns for 25 frames and rests for 15, so the sail passes again and again from moving
            // to kept and back.
            if (frame % 40 < 25) sail.transform.Rotate({0, 3, 0});
            // Falls within the frames that are compared, so a sudden jump has to leave nothing
            // behind in the old place.
            if (frame == 300) sail.transform.SetPosition({-11, 12, 3});
            ray.transform.Rotate({0, 0, 2});
            if (frame % 8 == 0) lamp.transform.Rotate({0, 0, 5});
            button.transform.SetLocalScale(1 + 0.2f * std::sin(0.3f * static_cast<float>(frame)));
            world.Frames(1);
            if (frame >= 270) pictures.push_back(view.display->TakePicture());
        }
        // Makes sure that the two runs really took different ways; otherwise equal pictures would
        // prove nothing.
        CHECK(view.display->redraw.IsWhole() == isDrawnAnew);
        Onlooker::isThere = false;
        return pictures;
    };
    const std::vector<gl::Pixels> parts = film(false), whole = film(true);
    int worst = 0;
    for (std::size_t i = 0; i < whole.size(); ++i) {
        // Takes the largest difference of any byte in any picture, so one wrong pixel can't be
        // lost in an average.
        for (std::size_t k = 0; k < whole[i].bytes.size(); ++k) worst = std::max(worst, std::abs(whole[i].bytes[k] - parts[i].bytes[k]));
    }
    CHECK(worst <= 2);  // half a pixel's movement of the button would be more
}

TEST_CASE("What floats in a pit is as dark at rest as while it moves") {
    TestWorld world;
    View view;
    Dig(0, 3);
    Model& soup = Object::Create("soup").Add<Model>();
    soup.SetMesh(MakeTile(1, red));
    soup.transform.SetPosition({0, -2, 0});
    const auto look = [&] {
        world.Frames(1);
        return view.display->TakePicture().At(20, 20)[0];
    };
    // Draws the soup once, so that the next change is a move and not its first appearance.
    look();
    // A hundredth of a unit makes it count as moving without changing its depth enough to matter
    // for the shade.
    soup.transform.SetPosition({0, -2.01f, 0});
    const int moving = look();
    world.Frames(60);
    // After 60 frames at rest it may have been drawn in another way, but the red of the pixel has
    // to stay within 2 percent.
    CHECK(look() == doctest::Approx(moving).epsilon(0.02));
}

TEST_CASE("Where two holes meet the smaller one lies on top, whole, or the one of a higher layer; each may look narrower") {
    TestWorld world;
    View view;
    view.camera->isOrthographic = false;
    // Half of the angle is 5.71 degrees, and its tangent times the height of 100 is 10, the
    // orthographic half height from before.
    view.camera->fieldOfView = 11.42f;  // as much of the ground as before
    const auto dig = [](float x, float scale, Color color) -> Pit& {
        Pit& pit = Dig(x, scale);
        // One colour for every part of a pit, so a pixel tells which of the two lies on top there,
        // whatever part it hits.
        pit.rim = pit.lip = pit.wall = pit.bottom = color;
        return pit;
    };
    Pit& small = dig(-2, 4, {1, 0, 0, 1});  // from -5.6 to 1.6
    // By the same measure, 0.9 of the scale to each side, this one reaches from about -1.95 to
    // 7.95. So x = 0 lies in both, -4.5 in the small one alone and 5 in the large one alone.
    Pit& large = dig(3, 5.5f, {0, 0, 1, 1});
    CHECK(view.IsRed(-4.5f, 0));
    CHECK(view.IsRed(0, 0));
    CHECK(!view.IsRed(5, 0));

    // Also of the larger one's face, but neither of her own nor of what stands there.
    Object& face = Object::Create("face", &large.object);
    face.Add<Model>().SetMesh(MakeTile(1, blue));
    face.transform.SetPosition({0, 1, 0});
    CHECK(view.IsRed(0, 0));
    // A face that belongs to the small hole, or to none, is not covered by it, so its blue shows.
    // The cast gives both entries of the list the same type.
    for (Object* const owner : {&small.object, static_cast<Object*>(nullptr)}) {
        face.SetParent(owner);
        // Set again after each change of parent, so the check doesn't depend on what the change
        // does to the place.
        face.transform.SetPosition({0, 1, 0});
        CHECK(!view.IsRed(0, 0));
    }
    face.SetParent(&small.object);
    face.transform.SetPosition({0, 1, 0});
    face.Get<Model>()->SetMesh(MakeTile(1, red));
    CHECK(view.IsRed(0, 0));
    // Now the large hole covers the small one and also the small one's red face; a higher layer
    // counts for more than size.
    large.layer = 1;
    CHECK(!view.IsRed(0, 0));
    large.layer = 0;
    face.SetActive(false);

    small.paleness = 1;
    CHECK(!view.IsRed(-4.5f, 0));
    small.paleness = 0;
    // Half open, the small hole reaches only from about -3.8 to -0.2: its middle is still red, but
    // x = 1 shows the large one.
    small.openness = 0.5f;
    CHECK(view.IsRed(-2, 0));
    CHECK(!view.IsRed(1, 0));
}

TEST_CASE("A rim that shines is seen through what stands over it") {
    TestWorld world;
    View view;
    Pit& pit = Dig(0, 5);
    pit.rim = {1, 0, 0, 1};
    pit.rimWidth = 0.5f;
    Model& roof = Object::Create("roof").Add<Model>();
    roof.SetMesh(MakeTile(100, blue));
    roof.transform.SetPosition({0, 5, 0});
    // The roof hides the whole pit at first. With shine the rim comes through it, while the middle
    // of the pit stays hidden.
    CHECK(!view.IsRed(5.6f, 0));
    pit.shine = 1;
    CHECK(view.IsRed(5.6f, 0));
    CHECK(!view.IsRed(0, 0));
}

TEST_CASE("A thousand models of one mesh are one call, and those out of view cost none") {
    TestWorld world;
    View view;
    const std::shared_ptr<Mesh> tile = MakeTile(10, red);
    for (int i = 0; i < 1000; ++i) {
        Model& model = Object::Create("tile").Add<Model>();
        model.castsShadow = false;
        model.SetMesh(tile);
        // 300 lie in the middle of the view and 700 far outside; these must not appear in the
        // count.
        model.transform.SetPosition({0, 0, i < 300 ? 0.0f : 1000.0f});
    }
    Application::Frame(0);
    CHECK(WorldDrawing::LastFrame().modelsShown == 300);
    CHECK(WorldDrawing::LastFrame().drawCalls == 2);  // and the sky
}

TEST_CASE("The smaller a model is in the picture, the simpler it is drawn") {
    TestWorld world;
    View view;
    const auto mesh = std::make_shared<Mesh>(*MakeTile(2, red));
    // The same two triangles twice: the picture stays the same, but the count tells which version
    // was drawn, 4 triangles a model here and 2 in the simpler one.
    mesh->indices = {0, 1, 2, 0, 2, 3, 0, 1, 2, 0, 2, 3};
    mesh->simpler = {*MakeTile(2, red)};
    mesh->simpler[0].error = 0.5f;
    for (int i = 0; i < 10; ++i) {  // more than share a call with others
        Model& model = Object::Create("tile").Add<Model>();
        model.castsShadow = false;
        model.SetMesh(mesh);
    }
    // The error of 0.5 units is measured in pixels: 2.5 at a reach of 4, 2 at 5 and 0.5 at 20. At
    // 2 the version from before stays, so the order of the calls below matters.
    const auto triangles = [&](float reach) {  // the picture is 40 pixels high
        view.camera->orthographicSize = reach;
        Application::Frame(0);
        return WorldDrawing::LastFrame().trianglesShown;
    };
    CHECK(triangles(4) == 40);
    CHECK(triangles(5) == 40);  // 2 pixels: stays as it is
    CHECK(triangles(20) == 20);
    CHECK(triangles(5) == 20);  // and so it does now
    CHECK(triangles(4) == 40);
}

TEST_CASE("One of a kind that is near doesn't make those far away finer, unless they are few") {
    TestWorld world;
    View view;
    view.camera->orthographicSize = 4;
    const auto mesh = std::make_shared<Mesh>(*MakeTile(2, red));
    mesh->indices = {0, 1, 2, 0, 2, 3, 0, 1, 2, 0, 2, 3};
    mesh->simpler = {*MakeTile(2, red)};
    mesh->simpler[0].error = 0.5f;
    // The tiles add up over the calls, to 1, then 21, then 1001, and the count is that of all of
    // them.
    const auto add = [&](int count, float scale) {
        for (int i = 0; i < count; ++i) {
            Model& model = Object::Create("tile").Add<Model>();
            model.castsShadow = false;
            model.SetMesh(mesh);
            model.transform.SetLocalScale(Vec3(scale));
        }
        Application::Frame(0);
        return WorldDrawing::LastFrame().trianglesShown;
    };
    CHECK(add(1, 1) == 4);
    CHECK(add(20, 0.1f) == 4 + 20 * 4);  // a call of their own would cost more
    // For the small ones the error is a quarter of a pixel. With a thousand of them the simpler
    // version is worth a call of its own, and the near one stays fine.
    CHECK(add(980, 0.1f) == 4 + 1000 * 2);
}

TEST_CASE("Drawing takes nothing from the heap once all has been seen") {
    TestWorld world;
    View view;
    const std::shared_ptr<Mesh> tile = MakeTile(2, red);
    std::vector<Transform*> places;
    for (int i = 0; i < 40; ++i) {
        Model& model = Object::Create("tile").Add<Model>();
        // Thirty tiles share a mesh and ten have one each, so both shared calls and single models
        // are covered.
        model.SetMesh(i < 30 ? tile : MakeTile(2, blue));
        places.push_back(&model.transform);
    }
    Object& hole = Object::Create("hole");
    hole.Add<Opening>();
    Object::Create("dust").Add<Particles>().rate = 20;
    // Gives lists and buffers time to reach their full size, so that the count below starts after
    // the last growth.
    world.Seconds(2);
    const std::int64_t before = Allocations();
    for (int i = 0; i < 20; ++i) {
        // Moves every tile on each frame, so the models have to be handled anew and can't simply
        // be kept.
        for (Transform* place : places) place->Translate({0.01f, 0, 0});
        world.Frames(1);
    }
    CHECK(Allocations() == before);
}

TEST_CASE("A camera draws into a texture when asked, also while it is off, or while something covers the screen") {
    TestWorld world;
    View view;
    Model& tile = Object::Create("tile").Add<Model>();
    tile.SetMesh(MakeTile(4, red));
    view.camera->SetEnabled(false);
    view.camera->isHidden = true;
    view.camera->hasSky = false;
    view.camera->DrawIntoTexture(20, 10);
    // Draws at once and on request, so neither the switched off camera nor isHidden keeps the
    // texture from being made.
    view.camera->DrawNow();
    REQUIRE(view.camera->Texture());
    CHECK(view.camera->Texture()->Width() == 20);
    // 20 to 10, the shape of the texture and not of the square display.
    CHECK(view.camera->Aspect() == 2);
}

TEST_CASE("The player looks through the camera of the lowest order, also when that changes") {
    TestWorld world;
    Camera& first = Object::Create("first").Add<Camera>();
    Camera& second = Object::Create("second").Add<Camera>();
    // Both have the same order, and the first one made wins.
    CHECK(Camera::Main() == &first);
    second.order = -1;
    CHECK(Camera::Main() == &second);
    // A camera that draws into a texture is no longer the player's, even with the lowest order.
    second.DrawIntoTexture(8, 8);
    CHECK(Camera::Main() == &first);
}

TEST_CASE("Points of the world have a place on the screen, and the way back is a ray") {
    TestWorld world;
    Object& eye = Object::Create("camera");
    eye.transform.SetPosition({0, 0, -10});
    Camera& camera = eye.Add<Camera>();
    camera.fieldOfView = 90;  // the upper edge lies as high as it is far away
    world.Frames(1);
    const Vec3 edge = camera.ToScreen({0, 10, 0});
    CHECK(edge.x == doctest::Approx(Screen::Width() / 2.0f));
    CHECK(edge.y == doctest::Approx(Screen::Height()));
    // The third number is the distance in front of the camera; for a point behind it, as in the
    // next check, it is negative.
    CHECK(edge.z == doctest::Approx(10));
    CHECK(camera.ToScreen({0, 0, -20}).z < 0);
    const Ray ray = camera.RayThrough(Vec2(edge));
    // Halfway between up and forward, with a length of 1, so both parts are the root of one half.
    CHECK(ray.direction.y == doctest::Approx(std::sqrt(0.5f)));
    CHECK(ray.direction.z == doctest::Approx(std::sqrt(0.5f)));
}

TEST_CASE("A long thing is drawn while a part of it is in view, however it lies") {
    TestWorld world;
    View view;
    Model& pole = Object::Create("pole").Add<Model>();
    pole.SetMesh(MakeTile(1, red));
    pole.transform.SetLocalScale({40, 1, 1});
    pole.transform.SetPosition({0, 0, 12});
    Application::Frame(0);
    // The pole lies at z = 12, beyond the view's edge at 10, but is 40 long. A sphere around it
    // would reach into the view, so this needs a closer test.
    CHECK(WorldDrawing::LastFrame().modelsShown == 0);  // along the picture's edge
    pole.transform.SetAngles({0, 90, 0});
    // Turned, it runs along z from -8 to 32, and its near end is in view although its middle is
    // not.
    CHECK(view.IsRed(0, -7));
    pole.transform.SetPosition({12, 0, 12});
    pole.transform.SetAngles({0, -45, 0});  // in at the corner
    CHECK(view.IsRed(5, 5));
}

TEST_CASE("Nothing is known of a game's models after its end: the next may have others in their memory") {
    {
        // A scope of its own, so that the world ends before the second check.
        TestWorld world;
        Object::Create("hen").Add<Model>().SetModel("farm/hen");
        CHECK_FALSE(ModelBatches::All().empty());
    }
    CHECK(ModelBatches::All().empty());
}

TEST_CASE("Pieces of meshes never outgrow what a graphics card can hold") {
    Mesh mesh;
    mesh.vertices.resize(3);
    mesh.indices.resize(60'000);
    MeshPieces pieces;
    int held = 0;
    while (pieces.Of(held + 1, mesh, 0).count > 0 && held < 100) ++held;
    CHECK(pieces.IsFull());
    // 60,000 indices are 20,000 triangles and take 40,000 vertices; 2,097,152 divided by that is
    // 52.4.
    CHECK(held == 52);  // of 1024 x 2048 vertices, four for two triangles
}
