/*
 * Makes the older parts known by name, so that a name written in markup can lead to a C++ class.
 * Assets, components, state hooks and bonuses go into separate tables, each under a string that
 * equals its class name; the booster goes under its type instead. The tables outlive the call and
 * are shared with the rest of the program. RegisterOlder therefore has to run before anything asks
 * for one of these types.
 */
#include "game/older/register_older.h"

#include "game/older/banner_override.h"
#include "game/older/base_animation.h"
#include "game/older/click_helpers.h"
#include "game/older/content_scroll.h"
#include "game/older/empty_bonuses.h"
#include "game/older/legacy_skin_menu.h"
#include "game/older/meet_window.h"
#include "game/older/mesh_combining.h"
#include "game/older/older_boosters.h"
#include "game/older/orientation_parameters.h"
#include "game/older/reward_branch.h"
#include "game/older/reward_buttons.h"
#include "game/older/round_counters.h"
#include "game/older/round_pieces.h"
#include "game/older/scroll_controller.h"
#include "game/older/set_rect_transform_params.h"
#include "game/older/small_pieces.h"
#include "game/older/state_hooks.h"
#include "game/older/task_panel.h"
#include "game/older/text_hooks.h"
#include "game/older/varlo_ads_tokens.h"
#include "game/older/win_form_pvp_controller.h"

namespace game::older {

// To add a type, include its header above and give it one line in the table of its base. A class
// without a line still compiles, but this call won't make it known. The string is what gets looked
// up, so changing it also means changing the markup that uses it, while the class alone can be
// renamed without touching any.
void RegisterOlder() {
    using engine::ComponentTypes;
    // An asset is loaded by itself and doesn't sit on an object, so it has a table apart from the
    // components.
    engine::AssetTypes::Add<CurvesPresets>("CurvesPresets");
    // The components stand in order of their names, with capitals before small letters:
    // SetZubosIco comes before SettingsButtonsActivator because Z sorts before t. Keeping to this
    // makes a doubled or forgotten line easy to spot.
    ComponentTypes::Add<AdditionalZuboGFControl>("AdditionalZuboGFControl");
    ComponentTypes::Add<AftergameNextLocationView>("AftergameNextLocationView");
    ComponentTypes::Add<AnimationResettableActor>("AnimationResettableActor");
    ComponentTypes::Add<BannerOverride>("BannerOverride");
    ComponentTypes::Add<ButtonClick>("ButtonClick");
    ComponentTypes::Add<BuyBoosterPositions>("BuyBoosterPositions");
    ComponentTypes::Add<CameraCopyFieldOfView>("CameraCopyFieldOfView");
    ComponentTypes::Add<ClosePregame>("ClosePregame");
    ComponentTypes::Add<CollectGlobalBonus>("CollectGlobalBonus");
    ComponentTypes::Add<ContentScroll>("ContentScroll");
    ComponentTypes::Add<DestroyParticle>("DestroyParticle");
    ComponentTypes::Add<DisableLocation>("DisableLocation");
    ComponentTypes::Add<DisableSceneObject>("DisableSceneObject");
    ComponentTypes::Add<FadeButton>("FadeButton");
    ComponentTypes::Add<FirstGameRewardDisabler>("FirstGameRewardDisabler");
    ComponentTypes::Add<FrostEffect>("FrostEffect");
    ComponentTypes::Add<HideTimeBooster>("HideTimeBooster");
    ComponentTypes::Add<IOS_GOenabler>("IOS_GOenabler");
    // This mark is of use together with MeshCombiner, which gathers the marked pieces, and
    // LocationRescale, which starts the gathering. They are three separate components, so each has
    // a line of its own.
    ComponentTypes::Add<IsCombinedMesh>("IsCombinedMesh");
    // This is the button alone. The booster it makes when it starts is entered at the end of this
    // function.
    ComponentTypes::Add<KillerBooster>("KillerBooster");
    ComponentTypes::Add<LocalPositionResetter>("LocalPositionResetter");
    ComponentTypes::Add<LocationRescale>("LocationRescale");
    ComponentTypes::Add<MatchStatusDisplay>("MatchStatusDisplay");
    ComponentTypes::Add<MeetAgeController>("MeetAgeController");
    ComponentTypes::Add<MeetWindow>("MeetWindow");
    ComponentTypes::Add<MeshCombiner>("MeshCombiner");
    ComponentTypes::Add<MoveAnimation>("MoveAnimation");
    ComponentTypes::Add<MoveZuboToZubos>("MoveZuboToZubos");
    ComponentTypes::Add<MultipleParticlesController>("MultipleParticlesController");
    ComponentTypes::Add<NewIcoDeleter>("NewIcoDeleter");
    ComponentTypes::Add<NextLevelDisabler>("NextLevelDisabler");
    ComponentTypes::Add<OnEditorEnable>("OnEditorEnable");
    ComponentTypes::Add<PlatformAndroidOnly>("PlatformAndroidOnly");
    ComponentTypes::Add<PlatformIOSOnly>("PlatformIOSOnly");
    ComponentTypes::Add<PlaySoundBonusCardMove>("PlaySoundBonusCardMove");
    ComponentTypes::Add<PreAftergameMoveIn>("PreAftergameMoveIn");
    ComponentTypes::Add<PregameHeaderControl>("PregameHeaderControl");
    ComponentTypes::Add<PregameSetModeDescription>("PregameSetModeDescription");
    ComponentTypes::Add<RandomColor>("RandomColor");
    // RectTransformParameters has no line, because it is no component: it is the type of two
    // fields of this class and is reached through them.
    ComponentTypes::Add<RectTransformOrientationParameters>("RectTransformOrientationParameters");
    ComponentTypes::Add<RegisterFlowStatus>("RegisterFlowStatus");
    ComponentTypes::Add<ResettableActor>("ResettableActor");
    ComponentTypes::Add<RewardBranch>("RewardBranch");
    // A derived class needs its own line even when its base has one. RewardTokenBranch takes over
    // the base's fields in its Describe, not here.
    ComponentTypes::Add<RewardTokenBranch>("RewardTokenBranch");
    ComponentTypes::Add<SafeAreaAnchors>("SafeAreaAnchors");
    ComponentTypes::Add<SafeAreaResize>("SafeAreaResize");
    ComponentTypes::Add<ScaleAnimation>("ScaleAnimation");
    ComponentTypes::Add<ScrollController>("ScrollController");
    ComponentTypes::Add<SendToOtherButton>("SendToOtherButton");
    ComponentTypes::Add<SetPositionForBestPercent>("SetPositionForBestPercent");
    ComponentTypes::Add<SetRateUsText>("SetRateUsText");
    ComponentTypes::Add<SetRectTransformParams>("SetRectTransformParams");
    // This and the other classes built on TwoLayouts are entered one by one; the shared base isn't
    // entered here, as it is the derived classes that hold the values.
    ComponentTypes::Add<SetScrollRectOrientationParameters>("SetScrollRectOrientationParameters");
    ComponentTypes::Add<SetSizeFitterOrientationParameters>("SetSizeFitterOrientationParameters");
    ComponentTypes::Add<SetTutorArrowOrientation>("SetTutorArrowOrientation");
    ComponentTypes::Add<SetZubosIco>("SetZubosIco");
    ComponentTypes::Add<SettingsButtonsActivator>("SettingsButtonsActivator");
    ComponentTypes::Add<ShowKills>("ShowKills");
    ComponentTypes::Add<ShowPercent>("ShowPercent");
    ComponentTypes::Add<ShowPlace>("ShowPlace");
    ComponentTypes::Add<ShowPoints>("ShowPoints");
    ComponentTypes::Add<ShowPregameBoosters>("ShowPregameBoosters");
    ComponentTypes::Add<ShowPvpWinLabel>("ShowPvpWinLabel");
    ComponentTypes::Add<ShowStarsCount>("ShowStarsCount");
    ComponentTypes::Add<ShowTime>("ShowTime");
    ComponentTypes::Add<SkinMenuCard>("SkinMenuCard");
    ComponentTypes::Add<SkinUIController>("SkinUIController");
    ComponentTypes::Add<SoundController>("SoundController");
    ComponentTypes::Add<StartADS>("StartADS");
    ComponentTypes::Add<StartBounceWithCallback>("StartBounceWithCallback");
    ComponentTypes::Add<SuperBoosterController>("SuperBoosterController");
    ComponentTypes::Add<SuperPlayButtonController>("SuperPlayButtonController");
    ComponentTypes::Add<SystemBackButton>("SystemBackButton");
    ComponentTypes::Add<TaskUI>("TaskUI");
    ComponentTypes::Add<TestIAP>("TestIAP");
    ComponentTypes::Add<TextMeshProUGUIExtended>("TextMeshProUGUIExtended");
    ComponentTypes::Add<TimeBooster>("TimeBooster");
    ComponentTypes::Add<TimeScaleFix>("TimeScaleFix");
    ComponentTypes::Add<TokensCountEvent>("TokensCountEvent");
    ComponentTypes::Add<TokensCountTextMP>("TokensCountTextMP");
    ComponentTypes::Add<TokensCountTextMPPrefix>("TokensCountTextMPPrefix");
    ComponentTypes::Add<TornadoEffect>("TornadoEffect");
    ComponentTypes::Add<WinFormPvpController>("WinFormPvpController");

    using Hooks = engine::RecordTypes<engine::StateHook>;
    // RecordTypes is a separate type for each base class, and the base chosen in the angle
    // brackets decides the table. A hook entered under another base wouldn't be found among the
    // hooks.
    Hooks::Add<AnimatorFloatRandom>("AnimatorFloatRandom");
    Hooks::Add<AnimatorIdleRandomiser>("AnimatorIdleRandomiser");
    Hooks::Add<SetAnimalRandomiser>("SetAnimalRandomiser");

    // Bonuses work the same way with BaseBonus as their base, so they share no table with the
    // hooks above.
    engine::RecordTypes<rewards::BaseBonus>::Add<BonusAddExp>("BonusAddExp");
    engine::RecordTypes<rewards::BaseBonus>::Add<EmptyBonus>("EmptyBonus");
    // The key is a value of BoosterType, not a string. KillerBooster asks for its booster by this
    // same value, so this line decides what it gets: a HarmlessBooster. Entering another class
    // here would change what the button does without a change to the button.
    powers::Booster::Add<HarmlessBooster>(shell::BoosterType::Killer);
}

}
