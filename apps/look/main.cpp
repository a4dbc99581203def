/*
 * Turns the command line into a picture: the first word picks a row of the command table, whose
 * size function works out the picture's size from the words, and whose show function fills the
 * scene that is then drawn and saved. Opening the display, starting the application and saving are
 * left to TakePicture, so a show function sets objects up and lets frames pass. The play command
 * goes round the table and runs a template in a window.
 */
#include <algorithm>
#include <chrono>
#include <cmath>
#include <iostream>
#include <string_view>

#include "apps/look/command_line.h"
#include "apps/look/sample_farm.h"
#include "apps/look/sample_pieces.h"
#include "engine/application/application.h"
#include "engine/application/window_loop.h"
#include "engine/data/object_reader.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/world_drawing.h"
#include "engine/interface/model_picture.h"
#include "engine/maps/map.h"
#include "engine/models/models.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/physics/opening.h"
#include "engine/scenes/scenes.h"
#include "game/game.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/rules/game_controller.h"

using namespace engine;

namespace {

constexpr std::string_view usage = R"(Takes pictures for whoever works on what they show:

look sheet OUT.png MODEL...
    models side by side, each filling its place
look holes OUT.png SIZE GROUND SECONDS TEMPLATE...
    looks of holes side by side, each with so many pixels, on ground of a colour such as #7CC450, after some time
look map OUT.png MAP [X Z [VIEW [TURN [HOLE [SECONDS [WIDTH HEIGHT]]]]]]
    a place as the game shows it, with this field of view (24 at first, 70 at the end; wide 15 and 52), the map turned,
    a hole of this scale, after some time, upright if nothing else is said
look landmarks OUT.png LOCATION [TURN]
    what tasks of a location ask for by name, each as large as on the phone of somebody whose hole can just eat it
look sample OUT.png [WIDTH HEIGHT [VIEW]]
    a small farm with everything that can be drawn; also times it
look screen OUT.png TEMPLATE [WIDTH HEIGHT [SECONDS]]
    any screen, window or part of one, so long after it has appeared
look pieces OUT.png [WIDTH HEIGHT [SECONDS [NOTCH [WINDOWS]]]]
    what screens are put together from, beside a notch of so many pixels; below two windows if the last number is 1
look yard OUT.png SECONDS [SPEED [SCALE]]
    a hole that has passed along a row of things for so long
look play TEMPLATE
    a template by itself in a window, for fingers or the mouse: samples/yard is a place to try a hole,
    samples/interface has everything of the interface
)";

constexpr double frameTime = 1.0 / 60;

// Runs whole frames of a sixtieth of a second and drops the rest: 0.5 gives 30 frames, 0.01 gives
// none.
void Pass(float seconds) {
    for (int left = static_cast<int>(seconds * 60); left > 0; --left) Application::Frame(frameTime);
}

// From where the game looks at the player's hole.
constexpr Vec3 viewpoint{0, 145, -100};

Camera& AddCamera(Vec3 target) {
    Camera& camera = Object::Create("Camera").Add<Camera>();
    camera.transform.SetPosition(target + viewpoint);
    camera.transform.LookAt(target);
    return camera;
}

void AddLawn(const Color& color = Color(124, 196, 80, 255) / 255.0f) { Pave(0, Vec2(0), Vec2(400), color); }

// Needs at least one name, since the rows are divided by the columns; the fewest words in the
// command table see to that. Eight names make 6 columns and (8 + 5) / 6 = 2 rows. The fields are
// filled in the order they are declared, so count has to stay first and rows last.
struct Grid {
    explicit Grid(Words names) : count(static_cast<int>(names.size())) {}

    int count;
    int columns = std::min(count, 6);
    int rows = (count + columns - 1) / columns;
};

void ShowSheet(Words names) {
    const auto [count, columns, rows] = Grid(names);
    for (int i = 0; i < count; ++i) {
        const Mesh& mesh = *Models::Find(names[i]);
        const Vec3 size = mesh.highest - mesh.lowest;
        std::cout << names[i] << ": " << mesh.indices.size() / 3 << " triangles, " << size.x << " x " << size.y << " x "
                  << size.z << '\n';
        Model& model = Object::Create(names[i]).Add<Model>();
        model.SetModel(names[i]);
        // Brings the box's diagonal to 1.7 units, so that however it is turned it is no wider than
        // its place of 2 units. A box of 3 x 4 x 12 has a diagonal of 13 and is scaled by about
        // 0.13.
        const float scale = 1.7f / glm::length(size);
        model.transform.SetLocalScale(scale);
        model.transform.SetAngles({0, 155, 0});
        const Vec3 middle = (mesh.highest + mesh.lowest) / 2.0f * scale;
        const Vec2 place(i % columns, i / columns);
        // The camera looks down at a slant, 145 up and 100 back, so a unit of height shifts a
        // thing on the picture as much as 100 / 145, about 0.7, units of depth do. Taking that off
        // centres tall and flat models alike. Depth looks shortened to 145 / 176, so 2.43 units
        // look like 2.
        model.transform.SetPosition({place.x * 2, 0, place.y * -2.43f - middle.y * 0.7f});  // rows look as far apart as columns
    }
    AddLawn();
    Camera& camera = AddCamera(Vec3(columns - 1, 0, -1.215f * static_cast<float>(rows - 1)));
    camera.isOrthographic = true;
    camera.orthographicSize = static_cast<float>(rows);
}

void ShowHoles(Words words) {
    Color ground{1};
    if (*words[1] != '#' || !ReadColor(words[1], ground)) std::cerr << words[1] << " is no colour such as #7CC450; the ground is white\n";
    const Words names = words.subspan(3);
    const auto [count, columns, rows] = Grid(names);
    constexpr float scale = 4;  // as a round begins
    constexpr Vec2 room = Vec2(3.8f, 4.62f) * scale;  // rows look as far apart as columns
    for (int i = 0; i < count; ++i) {
        Object& hole = Object::Create(names[i]);
        hole.transform.SetPosition({static_cast<float>(i % columns) * room.x, 0, static_cast<float>(i / columns) * -room.y});
        hole.transform.SetLocalScale(scale);
        hole.Add<Opening>();
        hole.Add<Pit>();
        if (const Object* const look = Resources::Load<Object>(names[i])) Instantiate(*look, &hole);
    }
    AddLawn(ground);
    const Vec3 middle(static_cast<float>(columns - 1) * room.x / 2, 0, static_cast<float>(1 - rows) * room.y / 2);
    // Half of this angle spans half the height of the rows at the camera's distance, as a row
    // looks room.x high from there. One row is 15.2 units, which gives 2 * atan(7.6 / 176), about
    // 4.9 degrees.
    AddCamera(middle).fieldOfView = glm::degrees(2 * std::atan(static_cast<float>(rows) * room.x / 2 / glm::length(viewpoint)));
    Pass(NumberAt(words, 2, 0));
}

// The sun and the air of the place's own scene, if it has any, and what stands around it there.
void AddSceneOf(const std::string& place) {
    const auto file = DataFile::Load("scenes/" + place + ".xml");
    if (!file) return;
    ObjectReader reader;
    std::vector<Object*> parts;
    const auto found = file->Root().select_nodes("//object[Light or Atmosphere or Model or Polyline]");
    for (const auto& each : found) parts.push_back(reader.Build(file, each.node()));
    for (Object* const part : parts) Lifecycle::MakeTemplate(*part);
    // Fields are read once the parts are built and made templates, and copies are taken only after
    // that, so that a copy starts out with its values.
    reader.ReadFields();
    for (const Object* const part : parts) {
        Object& copy = Instantiate(*part);
        if (copy.Get<Light>()) copy.transform.SetAngles({55, 55, 0});
    }
}

// With what moves there, if it is a place; else the bare map.
Object& ShowPlace(const std::string& name) {
    if (DataFile::Load("resources/locations/" + name + ".xml")) return Instantiate(*Resources::Load<Object>("locations/" + name));
    Object& map = Object::Create("Map");
    // Switched off until the plan is set, so that the map becomes active with its plan in place.
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>(name);
    map.SetActive(true);
    return map;
}

void ShowMap(Words words) {
    const Vec3 target(NumberAt(words, 1, 0), 0, NumberAt(words, 2, 0));
    const float hole = NumberAt(words, 5, 0);
    Object& map = ShowPlace(words[0]);
    // Turns the place about its own origin while the target stays at X and Z, so with a turn the
    // camera looks at another part of the place, unless both are 0.
    map.transform.SetAngles({0, NumberAt(words, 4, 0), 0});
    if (hole > 0) {
        Object& opening = Object::Create("Hole");
        opening.transform.SetPosition(target);
        opening.transform.SetLocalScale(hole);
        opening.Add<Opening>();
    }
    AddSceneOf(words[0]);
    AddCamera(target).fieldOfView = NumberAt(words, 3, 24);
    std::cout << map.ChildCount() << " objects\n";
    Pass(NumberAt(words, 6, 0));
}

constexpr float rowWidth = 62;  // units

// All places share the Farm's table of sizes.
void ShowLandmarks(Words words) {
    const auto& settings = *Resources::Load<game::rounds::GameController>("LocationControllers/Farm");
    const auto halfView = [&](std::size_t level) { return std::tan(glm::radians(settings.fieldOfViewPortrait[level]) / 2); };
    Object& place = ShowPlace(words[0]);
    std::vector<std::pair<float, Object*>> landmarks;
    for (game::rounds::ObjScore* const food : place.GetAllBelow<game::rounds::ObjScore>()) {
        const Vec3 size = food->object.Get<BoxCollider>()->Size();
        if (food->thisType.IsUnique()) landmarks.emplace_back(std::max(size.x, size.z), &food->object);
    }
    std::ranges::sort(landmarks);
    float x = 2 - rowWidth / 2;
    for (const auto& [size, landmark] : landmarks) {
        // The limits have to rise. The first one above the landmark's width gives the level before
        // it: with limits 1, 2, 4 a width of 2.5 finds index 2, so level 1. The max keeps what is
        // below the first limit at level 0. The ratio of the views then makes it look as large in
        // the first view as in its own level's: from 24 to 70 degrees it is 0.21 / 0.70, about
        // 0.3.
        const auto next = std::ranges::upper_bound(settings.levelsLimits, size);
        const float scale = halfView(0) / halfView(std::max<std::ptrdiff_t>(next - settings.levelsLimits.begin(), 1) - 1);
        // Taken out of the place, which is switched off below, so that the landmark stays in the
        // picture.
        landmark->SetParent(nullptr);
        // x is the left edge of the next landmark, so its middle lies half the scaled width
        // further on, and a gap of 3 units follows. A first landmark that is 4 wide stands at -27,
        // and the next begins at -22.
        landmark->transform.SetPosition({x + size * scale / 2, 0, 0});
        landmark->transform.SetLocalScale(scale);
        landmark->transform.Rotate({0, NumberAt(words, 1, 0), 0});
        x += size * scale + 3;
    }
    place.SetActive(false);
    AddSceneOf(words[0]);
    AddLawn();
    AddCamera(Vec3(0, 3, 0)).fieldOfView = settings.fieldOfViewPortrait[0] / 4;
}

// Runs until the effects are in the air.
void ShowSample(Words words) {
    FillSampleFarm();
    AddCamera(Vec3(0)).fieldOfView = NumberAt(words, 2, 40);
    using Clock = std::chrono::steady_clock;
    Clock::duration fastest = std::chrono::hours(1);
    for (int i = 0; i < 45; ++i) {
        const Clock::time_point start = Clock::now();
        Application::Frame(frameTime);
        Display::Current()->TakePicture();  // waits until all is drawn
        fastest = std::min(fastest, Clock::now() - start);
    }
    std::cout << "fastest frame: " << std::chrono::duration<double, std::milli>(fastest).count() << " ms\n";
}

void ShowYard(Words words) {
    const float seconds = NumberAt(words, 0, 0), speed = NumberAt(words, 1, 10);
    const Object* const yard = Resources::Load<Object>("samples/yard");
    if (!yard) return;
    Object& hole = Instantiate(*yard).GetBelow<Opening>()->object;
    hole.GetBelow<Camera>()->fieldOfView = 10;
    hole.transform.SetLocalScale(NumberAt(words, 2, 4));
    // A frame comes before each step, so the last step is drawn only by the frame in TakePicture.
    // At 10 units a second a step is 1/6 unit, and the 120 steps of 2 seconds add up to 20 units.
    for (int left = static_cast<int>(seconds * 60); left > 0; --left) {
        Application::Frame(frameTime);
        hole.transform.Translate(right * (speed / 60));
    }
}

// Without the round that it may speak of: what it tells of that is left out.
void ShowScreen(Words words) {
    game::ShowSample(words[0]);
    Pass(NumberAt(words, 3, 2));
}

int Play(const char* name) {
    const std::unique_ptr<Display> display = Display::OpenWindow(name, 540, 960);
    if (!display) return 1;
    game::StartSample(name);
    RunInWindow(*display, [] { return false; });
    game::Stop();
    return 0;
}

struct Command {
    std::string_view name;
    // Counted behind the picture's file. Both functions below are called only if there are that
    // many, so they may use those words unchecked.
    std::size_t fewestWords;
    // Called before the application has started, so it has to go by the words alone.
    glm::ivec2 (*size)(Words);  // of the picture
    void (*show)(Words);
};

glm::ivec2 SizeAt(Words words, std::size_t place) { return {NumberAt(words, place, 1080), NumberAt(words, place + 1, 1920)}; }
glm::ivec2 SmallPhone(Words) { return {720, 1280}; }

constexpr Command commands[] = {
    {"sheet", 1, [](Words names) { return glm::ivec2(Grid(names).columns, Grid(names).rows) * 240; }, ShowSheet},
    {"holes", 4, [](Words words) {
         // The grid has to come from the same words as in ShowHoles, or the picture's shape
         // wouldn't fit the rows. Eight templates at 60 pixels make 360 x 120.
         const Grid grid(words.subspan(3));
         return glm::ivec2(grid.columns, grid.rows) * static_cast<int>(NumberAt(words, 0, 60));
     }, ShowHoles},
    {"map", 1, [](Words words) { return words.size() > 7 ? SizeAt(words, 7) : SmallPhone(words); }, ShowMap},
    {"landmarks", 1, [](Words) { return glm::ivec2(1600, 480); }, ShowLandmarks},
    {"sample", 0, [](Words words) { return SizeAt(words, 0); }, ShowSample},
    {"screen", 1, [](Words words) { return SizeAt(words, 1); }, ShowScreen},
    {"pieces", 0, [](Words words) { return SizeAt(words, 0); }, ShowPieces},
    {"yard", 1, SmallPhone, ShowYard},
};

int TakePicture(const Command& command, const char* file, Words words) {
    const glm::ivec2 size = command.size(words);
    const auto display = Display::OpenPicture(size.x, size.y);
    if (!display) return 1;
    Application::Start();
    game::Register();
    Scenes::Replace("Look", 0);
    command.show(words);
    Application::Frame(frameTime);
    // If TakeAll returns true the scene is drawn once more, so that the saved picture is of a
    // frame after its work.
    if (ModelPicture::TakeAll()) Application::Frame(frameTime);
    const bool isSaved = display->TakePicture().Save(file);
    Application::Frame(frameTime);
    const DrawingStatistics drawn = WorldDrawing::LastFrame();
    std::cout << drawn.drawCalls << " draw calls, " << drawn.modelsShown << " models, " << drawn.trianglesShown << " triangles\n";
    Application::Stop();
    return isSaved ? 0 : 1;
}

}

int main(int argc, char** argv) {
    const std::string_view name = argc > 2 ? argv[1] : "";
    if (name == "play") return Play(argv[2]);
    // The min keeps the start from passing the end: with no arguments both are argv + 1, and there
    // are no words.
    const Words words(argv + std::min(argc, 3), argv + argc);
    const Command* const command = std::ranges::find(commands, name, &Command::name);
    if (command != std::end(commands) && words.size() >= command->fewestWords) return TakePicture(*command, argv[2], words);
    std::cerr << usage;
    return 2;
}
