#include "game/shell/register_shell.h"

#include "engine/application/application.h"
#include "game/shell/advertisements/no_reward_ads.h"
#include "game/shell/names/game_modes.h"
#include "game/shell/rating/rate_us_form.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/scenes/scenes_loader.h"
#include "game/shell/screen/base_animation.h"
#include "game/shell/screen/camera_link.h"
#include "game/shell/screen/content_scroll.h"
#include "game/shell/screen/crack_effect.h"
#include "game/shell/screen/effects.h"
#include "game/shell/screen/mesh_combining.h"
#include "game/shell/screen/orientation_parameters.h"
#include "game/shell/screen/set_rect_transform_params.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/sounds_container.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "game/shell/windows/back_button.h"
#include "game/shell/windows/menu_helpers.h"
#include "game/shell/windows/notice.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::shell {

void RegisterShell() {
    using engine::ComponentTypes;
    engine::Application::onStop.AddFunction(&ApplicationController::run, [] { ApplicationController::run = {}; });
    engine::AssetTypes::Add<AdditionalSettingsContainer>("AdditionalSettingsContainer");
    engine::AssetTypes::Add<CurvesPresets>("CurvesPresets");
    engine::AssetTypes::Add<GameModes>("GameModes");
    engine::AssetTypes::Add<PrefabsContainer>("PrefabsContainer");
    engine::AssetTypes::Add<SoundsContainer>("SoundsContainer");
    engine::AssetTypes::Add<TutorialFlow>("TutorialFlow");
    ComponentTypes::Add<ApplicationClose>("ApplicationClose");
    ComponentTypes::Add<BackButtonExecutor>("BackButtonExecutor");
    ComponentTypes::Add<BackButtonListener>("BackButtonListener");
    ComponentTypes::Add<BackMusicController>("BackMusicController");
    ComponentTypes::Add<CameraLink>("CameraLink");
    ComponentTypes::Add<ChewingMascot>("ChewingMascot");
    ComponentTypes::Add<FallingFood>("FallingFood");
    ComponentTypes::Add<CloseApplicationQuitForm>("CloseApplicationQuitForm");
    ComponentTypes::Add<ContentScroll>("ContentScroll");
    ComponentTypes::Add<ContinuousLineRenderer>("ContinuousLineRenderer");
    ComponentTypes::Add<CrackEffectSubView>("CrackEffectSubView");
    ComponentTypes::Add<CrackEffectView>("CrackEffectView");
    ComponentTypes::Add<DisableOnTutorialLocation>("DisableOnTutorialLocation");
    ComponentTypes::Add<DontDestroyOnLoadObject>("DontDestroyOnLoadObject");
    ComponentTypes::Add<IsCombinedMesh>("IsCombinedMesh");
    ComponentTypes::Add<LoadingIcoRotation>("LoadingIcoRotation");
    ComponentTypes::Add<LocationRescale>("LocationRescale");
    ComponentTypes::Add<MenuState>("MenuState");
    ComponentTypes::Add<MeshCombiner>("MeshCombiner");
    ComponentTypes::Add<MoveAnimation>("MoveAnimation");
    ComponentTypes::Add<MultipleParticlesController>("MultipleParticlesController");
    ComponentTypes::Add<Notice>("Notice");
    ComponentTypes::Add<WhyNot>("WhyNot");
    ComponentTypes::Add<NoInternetMessage>("NoInternetMessage");
    ComponentTypes::Add<NoRewardAdsActivator>("NoRewardAdsActivator");
    ComponentTypes::Add<NoRewardAdsController>("NoRewardAdsController");
    ComponentTypes::Add<NoRewardAdsMover>("NoRewardAdsMover");
    ComponentTypes::Add<OnEditorEnable>("OnEditorEnable");
    ComponentTypes::Add<OpenApplicationQuitForm>("OpenApplicationQuitForm");
    ComponentTypes::Add<OrientationBranch>("OrientationBranch");
    ComponentTypes::Add<PlatformAndroidOnly>("PlatformAndroidOnly");
    ComponentTypes::Add<PlatformIOSOnly>("PlatformIOSOnly");
    ComponentTypes::Add<PopUpViewActivator>("PopUpViewActivator");
    ComponentTypes::Add<RateUsClose>("RateUsClose");
    ComponentTypes::Add<RateUsForm>("RateUsForm");
    ComponentTypes::Add<RateUsMove>("RateUsMove");
    ComponentTypes::Add<RateUsShower>("RateUsShower");
    ComponentTypes::Add<RateUsStarControl>("RateUsStarControl");
    ComponentTypes::Add<RectTransformOrientationParameters>("RectTransformOrientationParameters");
    ComponentTypes::Add<SafeAreaAnchors>("SafeAreaAnchors");
    ComponentTypes::Add<SafeAreaResize>("SafeAreaResize");
    ComponentTypes::Add<ScaleAnimation>("ScaleAnimation");
    ComponentTypes::Add<SceneAudioSystem>("SceneAudioSystem");
    ComponentTypes::Add<ScenesLoader>("ScenesLoader");
    ComponentTypes::Add<SetCanvasObject>("SetCanvasObject");
    ComponentTypes::Add<SetCanvasScalerMatch>("SetCanvasScalerMatch");
    ComponentTypes::Add<SetGridOrientationParameters>("SetGridOrientationParameters");
    ComponentTypes::Add<SetIsDzenMode>("SetIsDzenMode");
    ComponentTypes::Add<SetRectTransformParams>("SetRectTransformParams");
    ComponentTypes::Add<SetScrollRectOrientationParameters>("SetScrollRectOrientationParameters");
    ComponentTypes::Add<SetSizeFitterOrientationParameters>("SetSizeFitterOrientationParameters");
    ComponentTypes::Add<SetTimeScale>("SetTimeScale");
    ComponentTypes::Add<SetTutorArrowOrientation>("SetTutorArrowOrientation");
    ComponentTypes::Add<TimeScaleFix>("TimeScaleFix");
    ComponentTypes::Add<TryShowRateUsOnDisable>("TryShowRateUsOnDisable");
    ComponentTypes::Add<TutorialObjectDisabler>("TutorialObjectDisabler");
}

}
