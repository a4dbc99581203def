#include <ctime>
#include <optional>

#include "bench/allocations.h"
#include "engine/application/application.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/gl/name.h"
#include "engine/drawing/world_drawing.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/jobs/jobs.h"
#include "engine/maths/random.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/object.h"
#include "engine/physics/physics.h"
#include "engine/platform/display.h"
#include "game/game.h"
#include "game/powers/booster.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/skins/skins_data_base.h"

using namespace engine;
using game::rounds::LocalInformation;
using game::shell::BoosterType;

namespace {

constexpr double frameTime = 1.0 / 60;

// Without workers, as these frames would outrun them.
void StartGame() {
    Jobs::SetThreadCount(0);
    Random::SetSeed(1);
    Screen::Resize(1080, 1920);
    game::Start();
    while (!LocalInformation::display.startTimer) Application::Frame(frameTime);
}

void TapToPlay() {
    const Vec2 thumb{540, 500};
    for (int i = 0; i < 300; ++i) Application::Frame(frameTime);  // until the cover is gone
    Input::TouchDown(0, thumb);
    for (int i = 0; i < 6; ++i) Application::Frame(frameTime);
    Jobs::SetThreadCount(-1);
}

// The player goes round in growing squares.
void Steer(int frame) {
    const int side = static_cast<int>(std::sqrt(static_cast<float>(frame) / 40));
    const Vec2 ways[] = {{0, 100}, {100, 0}, {0, -100}, {-100, 0}};
    Input::TouchMove(0, Vec2(540, 500) + ways[side % 4]);
}

// What this thread has worked: others may keep it from running at any time.
double OwnMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// Eight holes in their Sunday best, and three boosters at work without a pause.
class Feast {
public:
    Feast() {
        game::skins::SkinsDataBase& skins = game::skins::SkinsDataBase::LoadFromResources();
        for (game::skins::BaseSkin& skin : skins.data) {
            for (game::skins::SkinLevel& level : skin.levelData) level.modelTemplate = skin.levelData.back().modelTemplate;
            skin.level = skin.levelCount() - 1;
        }
        skins.selectedSkin = 8;  // looks for rivals all the time
        LocalInformation::round.gameManagerComp->ReplyGame();
        for (const auto type : {BoosterType::Magneto, BoosterType::HoleRain, BoosterType::Clone}) {
            boosters.push_back(game::powers::Booster::Make(type));
        }
    }
    void OnFrame(int frame) {
        constexpr int pause = 360;  // frames
        if (frame % pause != 1) return;
        for (const auto& booster : boosters) {
            booster->Deactivate();
            booster->Activate();
        }
    }

private:
    std::vector<std::unique_ptr<game::powers::Booster>> boosters;
};

// From nothing to "Tap to play", without what the program itself takes to be read from disk.
void StartToFirstPlayableFrame(benchmark::State& state) {
    for (auto _ : state) {
        const auto display = Display::OpenPicture(360, 640, 1);
        display->isWatched = false;  // the start waits on purpose: only its work counts
        StartGame();
        display->isWatched = true;
        Application::Frame(frameTime);
        state.PauseTiming();
        game::Stop();
        state.ResumeTiming();
    }
}
BENCHMARK(StartToFirstPlayableFrame)->Unit(benchmark::kMillisecond);

// The game's own work in each frame of a minute of play, all rivals at work, drawing left out.
void PlayARound(benchmark::State& state) {
    StartGame();
    if (state.range(1) > 7) {
        const game::rounds::GameController& place = *LocalInformation::round.place;
        game::rounds::GameManager& manager = *LocalInformation::round.gameManagerComp;
        LocalInformation::round = game::rounds::Round(place, place.GetStoryMode(game::shell::GameModeTypes::BattleRoyale));
        manager.ReplyGame();
    }
    std::optional<Feast> feast;
    if (state.range(0) > 0) feast.emplace();
    TapToPlay();
    int frame = 0, mostMoving = 0, quietFrames = 0;
    double slowest = 0;
    const CountedAllocations counted(state);
    for (auto _ : state) {
        Steer(++frame);
        const double start = OwnMilliseconds();
        const std::int64_t allocations = Allocations();
        if (feast) feast->OnFrame(frame);
        Application::Frame(frameTime);
        quietFrames += Allocations() == allocations;
        slowest = std::max(slowest, OwnMilliseconds() - start);
        mostMoving = std::max(mostMoving, Physics::MovingBodies());
    }
    state.counters["slowest_ms"] = slowest;
    state.counters["objects"] = Lifecycle::LivingObjects();
    state.counters["mostMoving"] = mostMoving;
    state.counters["withoutAllocation"] = static_cast<double>(quietFrames) / frame;  // share of the frames
    feast.reset();
    game::Stop();
}
BENCHMARK(PlayARound)->ArgNames({"feast", "rivals"})->Args({0, 7})->Args({1, 7})->Args({0, 11})->Iterations(3600)->Unit(benchmark::kMicrosecond);

// All food back in its place, which a restart does within one frame.
void PutAllFoodBack(benchmark::State& state) {
    StartGame();
    const std::vector<game::rounds::ObjScore*> food = FindAllAnywhere<game::rounds::ObjScore>(true);
    for (auto _ : state) {
        LocalInformation::round.foodModels.clear();
        for (game::rounds::ObjScore* each : food) each->ResetActor();
        for (game::rounds::ObjScore* each : food) each->PostResetActor();
        Application::Frame(frameTime);
    }
    state.counters["food"] = static_cast<double>(food.size());
    game::Stop();
}
BENCHMARK(PutAllFoodBack)->Unit(benchmark::kMillisecond);

// The last seconds of the same minute as they are seen: the hole has grown, and the view with it.
void DrawARound(benchmark::State& state) {
    const std::unique_ptr<Display> display = Display::OpenPicture(360, 640, 1);
    if (!display) return state.SkipWithError("nothing to draw on");
    StartGame();
    std::optional<Feast> feast;
    if (state.range(0) > 0) feast.emplace();
    TapToPlay();
    int frame = 0, mostDrawCalls = 0, mostTriangles = 0;
    display->isWatched = false;
    while (frame < 3000) {
        Steer(++frame);
        if (feast) feast->OnFrame(frame);
        Application::Frame(frameTime);
    }
    display->isWatched = true;
    for (int i = 0; i < 60; ++i) Application::Frame(frameTime);
    const CountedAllocations counted(state);
    for (auto _ : state) {
        Steer(++frame);
        if (feast) feast->OnFrame(frame);
        Application::Frame(frameTime);
        glFinish();
        const DrawingStatistics drawn = WorldDrawing::LastFrame();
        mostDrawCalls = std::max(mostDrawCalls, drawn.drawCalls);
        mostTriangles = std::max(mostTriangles, drawn.trianglesShown);
    }
    state.counters["mostDrawCalls"] = mostDrawCalls;
    state.counters["mostTriangles"] = mostTriangles;

    // Where it went. With each stage the card has to come to an end, so the sum is more than the whole.
    constexpr int watchedFrames = 60;
    FrameCosts::Watch(true);
    for (int i = 0; i < watchedFrames; ++i) Application::Frame(frameTime);
    FrameCosts::Table sum;
    FrameCosts::Take(sum);
    FrameCosts::Watch(false);
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        state.counters[FrameCosts::names[stage]] = sum[stage].processorMs / watchedFrames;
    }
    feast.reset();
    game::Stop();
}
BENCHMARK(DrawARound)->ArgName("feast")->Arg(0)->Arg(1)->Iterations(300)->Unit(benchmark::kMillisecond);

}
