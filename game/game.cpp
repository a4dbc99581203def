/*
 * Brings the whole program up and down, with either the real first scene or a single template on
 * show. Both ways in share Prepare, which starts the application, creates the project context,
 * registers the classes and then lets the caller's hook run. Start goes on to load the loading
 * scene and runs frames until it is there. StartSample puts up a scene for the sample instead, and
 * ShowSample fills the shared run information before it creates the template, because the normal
 * start that would do so is left out. Stop ends the application first and releases the context
 * last.
 */
#include "game/game.h"

#include <stdexcept>

#include "engine/application/application.h"
#include "engine/data/data_file.h"
#include "engine/data/resources.h"
#include "engine/interface/canvas.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/services/local/register_services.h"
#include "framework/boot/nimb_mvc_parameters.h"
#include "framework/boot/project_context.h"
#include "game/boosters/register_boosters.h"
#include "game/events/register_events.h"
#include "game/goals/register_goals.h"
#include "game/modes/register_modes.h"
#include "game/money/register_money.h"
#include "game/older/register_older.h"
#include "game/outside/register_outside.h"
#include "game/powers/register_powers.h"
#include "game/progress/register_progress.h"
#include "game/rewards/register_rewards.h"
#include "game/rounds/register_rounds.h"
#include "game/saving/register_saving.h"
#include "game/screens/register_screens.h"
#include "game/services/register_services.h"
#include "game/shell/register_shell.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/sound/sounds_container.h"
#include "game/skins/register_skins.h"
#include "game/skins/skins_data_base.h"
#include "game/start/register_start.h"
#include "game/testtools/test_tools_controller.h"
#include "utilities/animations/register_animations.h"
#include "utilities/components/register_components.h"
#include "utilities/device/orientation_components.h"
#include "utilities/diagnostics/debug_views.h"
#include "utilities/older/register_older.h"
#include "utilities/windows/canvas_windows_root.h"
#include "utilities/windows/windows_data_base.h"

namespace game {

// Has to run before data that names these classes is loaded, which is why Prepare calls it ahead
// of the hook and of the first scene. A new group of classes needs its line here.
void Register() {
    engine::RegisterServices();
    engine::AssetTypes::Add<framework::NimbMVCParameters>("NimbMVCParameters");
    utilities::animations::RegisterAnimations();
    utilities::components::RegisterComponents();
    utilities::device::RegisterDevice();
    utilities::diagnostics::RegisterDiagnostics();
    utilities::older::RegisterOlder();
    utilities::windows::RegisterWindows();
    saving::RegisterSaving();
    boosters::RegisterBoosters();
    money::RegisterMoney();
    // This is the game's own services namespace, not the engine's function of the same name called
    // at the top.
    services::RegisterServices();
    modes::RegisterModes();
    powers::RegisterPowers();
    progress::RegisterProgress();
    shell::RegisterShell();
    rewards::RegisterRewards();
    rounds::RegisterRounds();
    events::RegisterEvents();
    goals::RegisterGoals();
    outside::RegisterOutside();
    start::RegisterStart();
    screens::RegisterScreens();
    skins::RegisterSkins();
    testtools::RegisterTestTools();
    // Likewise game::older, a different function from utilities::older::RegisterOlder above.
    older::RegisterOlder();
}

namespace {

// The check for scenes comes before anything is started, so when it throws there is nothing to
// shut down.
void Prepare(const std::function<void()>& beforeFirstScene) {
    // Without its scenes it would wait for the first one for ever, behind a black window.
    if (!engine::DataFile::Load("scenes.xml")) throw std::runtime_error("No data/scenes.xml lies beside the program or above it");
    engine::Application::Start();
    framework::ProjectContext::CreateContext();
    Register();
    // By now the classes are registered but no scene is loaded, so the hook can load authored data
    // and change it before anything is built from it. An empty function is allowed.
    if (beforeFirstScene) beforeFirstScene();
}

}

void Start(const std::function<void()>& beforeFirstScene) {
    Prepare(beforeFirstScene);
    // The first picture that anybody sees has the cover on it.
    const engine::SceneLoad cover = engine::Scenes::Load(static_cast<int>(shell::BuildScenes::Loading));
    while (!cover.IsDone()) engine::Application::Frame(0);
}

void StartSample(const std::string& name, const std::function<void()>& beforeFirstScene) {
    Prepare(beforeFirstScene);
    // The sample's scene is put in place before ShowSample creates any objects.
    engine::Scenes::Replace(name, -1);
    ShowSample(name);
}

void ShowSample(const std::string& name) {
    // What the game itself loads at its start.
    shell::RunInformation& run = shell::ApplicationController::run;
    // These are set before the template is looked up, because objects made from it may reach for
    // them as soon as they live. A ClockFood, for one, plays its sound through
    // run.soundsController.
    run.settingsContainer = engine::Resources::Load<shell::AdditionalSettingsContainer>();
    run.soundsController = engine::Resources::Load<shell::SoundsContainer>();
    run.prefabs = engine::Resources::Load<shell::PrefabsContainer>();
    run.skinsData = engine::Resources::Load<skins::SkinsDataBase>();
    using utilities::windows::WindowsDataBase;
    using utilities::windows::WindowsService;
    const engine::Object* const sample = engine::Resources::Load<engine::Object>(name);
    // An unknown name is logged and leaves the screen as it was; the program runs on.
    if (!sample) return engine::Log::Error("There is no template \"{}\", so nothing is shown", name);
    engine::Canvas* canvas = nullptr;
    // A canvas is made just for a template that has a Rectangle but brings no Canvas along. Other
    // templates leave the pointer null, which the next check also relies on.
    if (sample->Get<engine::Rectangle>() && !sample->Get<engine::Canvas>()) canvas = &engine::Object::Create("Canvas").Add<engine::Canvas>();
    auto* const window = sample->Get<utilities::windows::WindowBehavior>();
    // Anything that is no window, and a window with a Canvas of its own, is simply instantiated,
    // under the new canvas if one was made. Only a window that needed a canvas goes on to the
    // windows service.
    if (!window || !canvas) {
        engine::Instantiate(*sample, canvas ? &canvas->object : nullptr).SetActive(true);
        return;
    }
    WindowsDataBase* const base = WindowsDataBase::LoadFromResources();
    // The window is shown by its key, so one that the data base doesn't know is added first.
    // Asking Find beforehand keeps a second call for the same sample from listing it twice.
    if (base && !base->Find(window->GetKey())) base->all.push_back(window);
    // The new canvas becomes a root before the window is asked for, so that there is a place to
    // open it in.
    WindowsService::AddRoot(*canvas);
    WindowsService::ShowWindow({.key = window->GetKey()});
}

// Not the mirror image of Prepare: the context was created after the application started, yet it
// goes after the application has stopped.
void Stop() {
    engine::Application::Quit();
    engine::Application::Stop();
    framework::ProjectContext::Release();  // contexts end with their scenes, and still need it for that
}

}
