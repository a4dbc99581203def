/*
 * Makes the shell's types known to the engine under the names that data uses, and sets what
 * happens to the shared run state when the application stops. Asset types and component types go
 * into two separate registries. The function only fills these lists: it creates no object and
 * loads no asset.
 */
#include "game/shell/register_shell.h"

#include "engine/application/application.h"
#include "game/shell/advertisements/no_reward_ads.h"
#include "game/shell/names/game_modes.h"
#include "game/shell/rating/rate_us_form.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/scenes/entrance.h"
#include "game/shell/scenes/scenes_loader.h"
#include "game/shell/screen/camera_link.h"
#include "game/shell/screen/crack_effect.h"
#include "game/shell/screen/effects.h"
#include "game/shell/screen/orientation_parameters.h"
#include "game/shell/screen/safe_area.h"
#include "game/shell/screen/start_bounce.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/sounds_container.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "game/shell/windows/back_button.h"
#include "game/shell/windows/info_popup.h"
#include "game/shell/windows/menu_helpers.h"
#include "game/shell/windows/notice.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::shell {

// A new class that data should name needs a line here and its header above, as Add takes the type
// itself.
void RegisterShell() {
    using engine::ComponentTypes;
    // Assigning an empty value replaces the whole state at once, so the open rating form, the
    // prefabs, the settings and the back key's status don't carry over from one run to the next.
    engine::Application::onStop.AddFunction(&ApplicationController::run, [] { ApplicationController::run = {}; });
    // The fields of this asset, and the check that runs across two of them, are in
    // additional_settings.cpp.
    engine::AssetTypes::Add<AdditionalSettingsContainer>("AdditionalSettingsContainer");
    engine::AssetTypes::Add<GameModes>("GameModes");
    // The rating form and the notice about missing advertisements are made from prefabs that this
    // container holds.
    engine::AssetTypes::Add<PrefabsContainer>("PrefabsContainer");
    engine::AssetTypes::Add<SoundsContainer>("SoundsContainer");
    engine::AssetTypes::Add<TutorialFlow>("TutorialFlow");
    // From here on these are components. The text repeats the class name, but the compiler doesn't
    // compare the two: a slip in the text compiles, and data that uses the right name then doesn't
    // find the class. Renaming a class leaves data intact as long as its text stays.
    ComponentTypes::Add<ApplicationClose>("ApplicationClose");
    ComponentTypes::Add<BackButtonBeside>("BackButtonBeside");
    ComponentTypes::Add<BackButtonExecutor>("BackButtonExecutor");
    ComponentTypes::Add<BackButtonListener>("BackButtonListener");
    ComponentTypes::Add<BackMusicController>("BackMusicController");
    ComponentTypes::Add<CameraLink>("CameraLink");
    ComponentTypes::Add<ChewingMascot>("ChewingMascot");
    ComponentTypes::Add<Entrance>("Entrance");
    ComponentTypes::Add<FallingFood>("FallingFood");
    ComponentTypes::Add<CloseApplicationQuitForm>("CloseApplicationQuitForm");
    ComponentTypes::Add<CloseInfoView>("CloseInfoView");
    // Data can set its speed and whether it is active, but its two ends come from code through
    // SetTargets.
    ComponentTypes::Add<ContinuousLineRenderer>("ContinuousLineRenderer");
    ComponentTypes::Add<CrackEffectSubView>("CrackEffectSubView");
    ComponentTypes::Add<CrackEffectView>("CrackEffectView");
    ComponentTypes::Add<DisableOnTutorialLocation>("DisableOnTutorialLocation");
    ComponentTypes::Add<DontDestroyOnLoadObject>("DontDestroyOnLoadObject");
    ComponentTypes::Add<LoadingIcoRotation>("LoadingIcoRotation");
    ComponentTypes::Add<MenuState>("MenuState");
    ComponentTypes::Add<NewLabelController>("NewLabelController");
    ComponentTypes::Add<Notice>("Notice");
    ComponentTypes::Add<StartBounceObject>("StartBounceObject");
    ComponentTypes::Add<WhyNot>("WhyNot");
    ComponentTypes::Add<NoInternetMessage>("NoInternetMessage");
    // This one and the next work as a pair, on two objects that refer to each other. With one of
    // them alone, nothing would switch the first button back on.
    ComponentTypes::Add<NoRewardAdsActivator>("NoRewardAdsActivator");
    ComponentTypes::Add<NoRewardAdsController>("NoRewardAdsController");
    ComponentTypes::Add<NoRewardAdsMover>("NoRewardAdsMover");
    ComponentTypes::Add<OpenApplicationQuitForm>("OpenApplicationQuitForm");
    ComponentTypes::Add<OpenInfoPopup>("OpenInfoPopup");
    ComponentTypes::Add<OrientationBranch>("OrientationBranch");
    ComponentTypes::Add<PopUpViewActivator>("PopUpViewActivator");
    // The next three and RateUsStarControl make up the rating form. Close and Form both need a
    // reference to the RateUsMove on the board, and the stars pass their choice to the Form.
    ComponentTypes::Add<RateUsClose>("RateUsClose");
    ComponentTypes::Add<RateUsForm>("RateUsForm");
    ComponentTypes::Add<RateUsMove>("RateUsMove");
    // Belongs on a screen, not on the form: its presence is what allows the player to be asked
    // there.
    ComponentTypes::Add<RateUsShower>("RateUsShower");
    ComponentTypes::Add<RateUsStarControl>("RateUsStarControl");
    ComponentTypes::Add<SceneAudioSystem>("SceneAudioSystem");
    ComponentTypes::Add<ScenesLoader>("ScenesLoader");
    ComponentTypes::Add<SetCanvasObject>("SetCanvasObject");
    ComponentTypes::Add<SetCanvasScalerMatch>("SetCanvasScalerMatch");
    ComponentTypes::Add<SetGridOrientationParameters>("SetGridOrientationParameters");
    ComponentTypes::Add<SetRectParamsOnTutorialLocation>("SetRectParamsOnTutorialLocation");
    ComponentTypes::Add<SetTimeScale>("SetTimeScale");
    // Has an effect only while a RateUsShower is known to the run state; otherwise the window just
    // closes.
    ComponentTypes::Add<TryShowRateUsOnDisable>("TryShowRateUsOnDisable");
    ComponentTypes::Add<TutorialObjectDisabler>("TutorialObjectDisabler");
    ComponentTypes::Add<WatchingEyes>("WatchingEyes");
}

}
