// Takes pictures of models and maps, for whoever works on them:
//
//     look sheet OUT.png MODEL...                    models side by side, each filling its place
//     look map OUT.png MAP X Z [VIEW] [TURN] [HOLE] [SECONDS]  a place as the game shows it upright, with this field of
//                                                    view (24 at first, 70 at the end), the map turned, a hole of this
//                                                    scale, after some time
//     look sample OUT.png [WIDTH HEIGHT [VIEW]]      a small farm with everything that can be drawn; also times it
//     look screen OUT.png TEMPLATE [WIDTH HEIGHT [SECONDS]]   a part of the interface, so long after it has appeared
//     look pieces OUT.png [WIDTH HEIGHT [SECONDS [NOTCH [WINDOWS]]]]   what screens are put together from, beside a notch of
//                                                    so many pixels; below two windows if the last number is 1
//     look yard OUT.png SECONDS [SPEED] [SCALE]      a hole that has passed along a row of things for so long
//     look play TEMPLATE                             a template by itself in a window, for fingers or the mouse:
//                                                    samples/yard is a place to try a hole, samples/interface has
//                                                    everything of the interface

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <span>

#include "apps/look/sample_farm.h"
#include "apps/look/sample_pieces.h"
#include "engine/application/application.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/model.h"
#include "engine/drawing/world_drawing.h"
#include "engine/interface/canvas.h"
#include "engine/maps/map.h"
#include "engine/models/models.h"
#include "engine/objects/object.h"
#include "engine/platform/window_loop.h"
#include "engine/scenes/scenes.h"
#include "engine/world/opening.h"
#include "game/game.h"

using namespace engine;

namespace {

// From where the game looks at the player's hole.
constexpr Vec3 viewpoint{0, 145, -100};

Camera& AddCamera(Vec3 target) {
    Camera& camera = Object::Create("Camera").Add<Camera>();
    camera.transform.SetPosition(target + viewpoint);
    camera.transform.LookAt(target);
    return camera;
}

void AddLawn() {
    auto lawn = std::make_shared<Mesh>();
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)}) {
        lawn->vertices.push_back({{corner.x * 200, 0, corner.y * 200}, up, 0xff50c47c});
    }
    lawn->indices = {0, 1, 2, 0, 2, 3};
    lawn->ComputeBounds();
    Model& model = Object::Create("Lawn").Add<Model>();
    model.isGround = true;
    model.SetMesh(lawn);
}

void ShowSheet(std::span<char*> names, int columns, int rows) {
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
        const Mesh& mesh = Models::Find(names[i]);
        const Vec3 size = mesh.highest - mesh.lowest;
        std::cout << names[i] << ": " << mesh.indices.size() / 3 << " triangles, " << size.x << " x " << size.y << " x "
                  << size.z << '\n';
        Model& model = Object::Create(names[i]).Add<Model>();
        model.SetModel(names[i]);
        const float scale = 1.7f / glm::length(size);
        model.transform.SetLocalScale(scale);
        model.transform.SetAngles({0, 155, 0});
        const Vec3 middle = (mesh.highest + mesh.lowest) / 2.0f * scale;
        const Vec2 place(i % columns, i / columns);
        model.transform.SetPosition({place.x * 2, 0, place.y * -2.43f - middle.y * 0.7f});  // rows look as far apart as columns
    }
    AddLawn();
    Camera& camera = AddCamera(Vec3(columns - 1, 0, -1.215f * static_cast<float>(rows - 1)));
    camera.isOrthographic = true;
    camera.orthographicSize = static_cast<float>(rows);
}

void ShowMap(const char* name, Vec3 target, float view, float turn, float hole) {
    Object& map = Object::Create("Map");
    map.SetActive(false);
    map.Add<Map>().plan = Resources::Load<MapPlan>(name);
    map.SetActive(true);
    map.transform.SetAngles({0, turn, 0});
    if (hole > 0) {
        Object& opening = Object::Create("Hole");
        opening.transform.SetPosition(target);
        opening.transform.SetLocalScale(hole);
        opening.Add<Opening>();
    }
    AddCamera(target).fieldOfView = view;
    std::cout << map.ChildCount() << " objects\n";
}

// Runs until the effects are in the air.
void ShowSample(float view) {
    FillSampleFarm();
    AddCamera(Vec3(0)).fieldOfView = view;
    using Clock = std::chrono::steady_clock;
    Clock::duration fastest = std::chrono::hours(1);
    for (int i = 0; i < 45; ++i) {
        const Clock::time_point start = Clock::now();
        Application::Frame(1.0 / 60);
        Display::Current()->TakePicture();  // waits until all is drawn
        fastest = std::min(fastest, Clock::now() - start);
    }
    std::cout << "fastest frame: " << std::chrono::duration<double, std::milli>(fastest).count() << " ms\n";
}

void ShowYard(float seconds, float speed, float scale) {
    const Object* const yard = Resources::Load<Object>("samples/yard");
    if (!yard) return;
    Object& hole = Instantiate(*yard).GetBelow<Opening>()->object;
    hole.GetBelow<Camera>()->fieldOfView = 10;
    hole.transform.SetLocalScale(scale);
    const int frames = static_cast<int>(seconds * 60);
    for (int i = 0; i < frames; ++i) {
        Application::Frame(1.0 / 60);
        hole.transform.Translate(right * (speed / 60));
    }
}

// Without the round that it may speak of: what it tells of that is left out.
void ShowScreen(const char* name, float seconds) {
    const Object* const screen = Resources::Load<Object>(name);
    if (!screen) return;
    Object* canvas = nullptr;
    if (!screen->Get<Canvas>()) {
        canvas = &Object::Create("Canvas");
        canvas->Add<Canvas>();
    }
    Instantiate(*screen, canvas).SetActive(true);
    const int frames = static_cast<int>(seconds * 60);
    for (int i = 0; i < frames; ++i) Application::Frame(1.0 / 60);
}

int Play(const char* name) {
    const std::unique_ptr<Display> display = Display::OpenWindow(name, 540, 960);
    if (!display) return 1;
    game::StartSample(name);
    RunInWindow(*display, [] { return false; });
    game::Stop();
    return 0;
}

}

int main(int argc, char** argv) {
    if (argc == 3 && argv[1] == std::string("play")) return Play(argv[2]);
    if (argc > 2 && argv[1] == std::string("pieces")) return TakePictureOfPieces(argv[2], std::span(argv + 3, argv + argc));
    const std::string what = argc > 3 || (argc == 3 && argv[1] == std::string("sample")) ? argv[1] : "";
    if (what != "sheet" && what != "map" && what != "sample" && what != "screen" && what != "yard") {
        std::cerr << "look sheet OUT.png MODEL...\nlook map OUT.png MAP X Z [VIEW] [TURN] [HOLE] [SECONDS]\nlook sample OUT.png [WIDTH HEIGHT [VIEW]]\n"
                     "look screen OUT.png TEMPLATE [WIDTH HEIGHT [SECONDS]]\n"
                     "look yard OUT.png SECONDS [SPEED] [SCALE]\nlook play TEMPLATE\n"
                     "look pieces OUT.png [WIDTH HEIGHT [SECONDS [NOTCH [WINDOWS]]]]\n";
        return 2;
    }
    const auto number = [&](int i, float missing) { return argc > i ? std::strtof(argv[i], nullptr) : missing; };
    const int count = argc - 3, columns = std::min(count, 6), rows = (count + columns - 1) / columns;
    const auto display = what == "sheet"    ? Display::OpenPicture(columns * 240, rows * 240)
                         : what == "sample" ? Display::OpenPicture(static_cast<int>(number(3, 1080)), static_cast<int>(number(4, 1920)))
                         : what == "screen" ? Display::OpenPicture(static_cast<int>(number(4, 1080)), static_cast<int>(number(5, 1920)))
                                            : Display::OpenPicture(720, 1280);
    if (!display) return 1;
    Application::Start();
    game::Register();
    Scenes::Replace("Look", 0);
    if (what == "sheet") ShowSheet(std::span(argv + 3, argv + argc), columns, rows);
    else if (what == "sample") ShowSample(number(5, 40));
    else if (what == "screen") ShowScreen(argv[3], number(6, 2));
    else if (what == "yard") ShowYard(number(3, 0), number(4, 10), number(5, 4));
    else ShowMap(argv[3], {number(4, 0), 0, number(5, 0)}, number(6, 24), number(7, 0), number(8, 0));
    for (float left = what == "map" ? number(9, 0) : 0; left > 0; left -= 1.0f / 60) Application::Frame(1.0 / 60);
    display->ReadEvents();
    Application::Frame(1.0 / 60);
    const bool isSaved = display->TakePicture().Save(argv[2]);
    Application::Frame(1.0 / 60);
    const DrawingStatistics& drawn = WorldDrawing::LastFrame();
    std::cout << drawn.drawCalls << " draw calls, " << drawn.modelsShown << " models, " << drawn.trianglesShown << " triangles\n";
    Application::Stop();
    return isSaved ? 0 : 1;
}
