/*
 * Binds the classes of the menus to the strings under which the engine registers them. It runs
 * straight through without conditions and goes to three registries: AssetTypes, ComponentTypes and
 * RecordTypes. Every string here equals the name of its class, but nothing in a call ties the two
 * together, so they have to be kept in step by hand. A class that is new to these menus needs its
 * header above and its own entry below.
 */
#include "game/screens/register_screens.h"

#include "game/screens/boosters/booster_packs.h"
#include "game/screens/boosters/boosters_menu.h"
#include "game/screens/events/event_mode_pop_up.h"
#include "game/screens/events/event_modes_ui.h"
#include "game/screens/events/open_event_button.h"
#include "game/screens/events/vip_mode.h"
#include "game/screens/free_play/dzen_menu.h"
#include "game/screens/menu/level_map.h"
#include "game/screens/menu/main_menu.h"
#include "game/screens/menu/new_item_alarms.h"
#include "game/screens/menu/next_place_view.h"
#include "game/screens/menu/tutorial_level_buttons.h"
#include "game/screens/places/location_card.h"
#include "game/screens/places/locations_cards_view.h"
#include "game/screens/places/locations_view.h"
#include "game/screens/places/open_next_map_by_hard.h"
#include "game/screens/places/refresh_location_menu.h"
#include "game/screens/places/task_refresh.h"
#include "game/screens/pregame/booster_view.h"
#include "game/screens/pregame/pregame_parameters.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/screens/pregame/skin_info_view.h"
#include "game/screens/settings/save_player_name.h"
#include "game/screens/settings/settings_controller.h"
#include "game/screens/settings/settings_switches.h"
#include "game/screens/shop/buy_item_card.h"
#include "game/screens/shop/open_small_change.h"
#include "game/screens/skins/skin_cards.h"
#include "game/screens/skins/skin_popups.h"
#include "game/screens/skins/skin_preview.h"
#include "game/screens/skins/skin_widgets.h"
#include "game/screens/skins/skins_window.h"
#include "game/screens/tutorial/menu_conditions.h"
#include "game/screens/tutorial/older_hints.h"
#include "game/screens/tutorial/tutorial_hints.h"

namespace game::screens {

void RegisterScreens() {
    using engine::ComponentTypes;
    // These two are registered as assets, while the long list after them holds components. A class
    // that changes from one kind to the other has to move to the other registry as well.
    engine::AssetTypes::Add<BoosterPacksContainer>("BoosterPacksContainer");
    engine::AssetTypes::Add<PregameParameters>("PregameParameters");
    ComponentTypes::Add<AlarmAnimController>("AlarmAnimController");
    ComponentTypes::Add<AutoPlayTimeBonusText>("AutoPlayTimeBonusText");
    ComponentTypes::Add<BoosterPreviewIcon>("BoosterPreviewIcon");
    ComponentTypes::Add<BoosterTile>("BoosterTile");
    ComponentTypes::Add<BoosterView>("BoosterView");
    ComponentTypes::Add<BoostersButtonMark>("BoostersButtonMark");
    ComponentTypes::Add<BoostersMenu>("BoostersMenu");
    ComponentTypes::Add<BoostersPack>("BoostersPack");
    ComponentTypes::Add<BoostersPacksList>("BoostersPacksList");
    ComponentTypes::Add<BuyItemCard>("BuyItemCard");
    ComponentTypes::Add<CharacteristicView>("CharacteristicView");
    ComponentTypes::Add<CheckNewLocations>("CheckNewLocations");
    ComponentTypes::Add<CheckNewSkins>("CheckNewSkins");
    ComponentTypes::Add<ChooseMode>("ChooseMode");
    ComponentTypes::Add<ConditionalHintTrigger>("ConditionalHintTrigger");
    ComponentTypes::Add<DzenMenu>("DzenMenu");
    ComponentTypes::Add<EventModePopUp>("EventModePopUp");
    ComponentTypes::Add<EventModesUI>("EventModesUI");
    ComponentTypes::Add<EventRewardView>("EventRewardView");
    ComponentTypes::Add<HintView>("HintView");
    ComponentTypes::Add<LocationCardHintView>("LocationCardHintView");
    ComponentTypes::Add<LocationCardLook>("LocationCardLook");
    ComponentTypes::Add<LocationCardView>("LocationCardView");
    ComponentTypes::Add<LocationsCardsSwitchButton>("LocationsCardsSwitchButton");
    ComponentTypes::Add<LocationsCardsView>("LocationsCardsView");
    ComponentTypes::Add<LocationsPreview>("LocationsPreview");
    ComponentTypes::Add<LocationsView>("LocationsView");
    ComponentTypes::Add<MapsLevelReward>("MapsLevelReward");
    ComponentTypes::Add<NextLevelInfoChosenBoostersPreview>("NextLevelInfoChosenBoostersPreview");
    // The info view holds the ability view by Ref and calls its UpdateUI, but they are separate
    // components, so each needs an entry.
    ComponentTypes::Add<NextLevelSkinAbilityView>("NextLevelSkinAbilityView");
    ComponentTypes::Add<NextLevelSkinInfoView>("NextLevelSkinInfoView");
    ComponentTypes::Add<NextPlaceView>("NextPlaceView");
    ComponentTypes::Add<OpenCurrentLevelButton>("OpenCurrentLevelButton");
    ComponentTypes::Add<OpenDzenMenu>("OpenDzenMenu");
    ComponentTypes::Add<OpenEventModePopUpButton>("OpenEventModePopUpButton");
    ComponentTypes::Add<OpenLanguages>("OpenLanguages");
    ComponentTypes::Add<OpenLocationsViewButton>("OpenLocationsViewButton");
    ComponentTypes::Add<OpenNextMapByHardMenu>("OpenNextMapByHardMenu");
    // This button reaches SettingsController through a soft link and doesn't contain it, which is
    // why both are listed.
    ComponentTypes::Add<OpenSettingButton>("OpenSettingButton");
    ComponentTypes::Add<OpenSkins>("OpenSkins");
    ComponentTypes::Add<OpenSmallChange>("OpenSmallChange");
    ComponentTypes::Add<PregameWindow>("PregameWindow");
    ComponentTypes::Add<RefreshLocationMenu>("RefreshLocationMenu");
    ComponentTypes::Add<RefreshTasksMenuButton>("RefreshTasksMenuButton");
    ComponentTypes::Add<ResetShowWarningIco>("ResetShowWarningIco");
    ComponentTypes::Add<SavePlayerName>("SavePlayerName");
    // One entry serves the buttons of all languages: the component tells its language from the
    // name of its object, not from its type.
    ComponentTypes::Add<SetLanguage>("SetLanguage");
    ComponentTypes::Add<SetRewardUpBoosterText>("SetRewardUpBoosterText");
    // The switches are listed one by one, but their base SettingsSwitch is not: Load and Apply are
    // pure virtual there, so it can't be created. Its fields reach each switch through Include in
    // that switch's Describe. A new switch needs both that Include and a line here.
    ComponentTypes::Add<SettingsBoosters>("SettingsBoosters");
    ComponentTypes::Add<SettingsController>("SettingsController");
    ComponentTypes::Add<SettingsJoystick>("SettingsJoystick");
    ComponentTypes::Add<SettingsMusic>("SettingsMusic");
    ComponentTypes::Add<SettingsOrientation>("SettingsOrientation");
    ComponentTypes::Add<SettingsRateUs>("SettingsRateUs");
    ComponentTypes::Add<SettingsSounds>("SettingsSounds");
    ComponentTypes::Add<SettingsVibro>("SettingsVibro");
    ComponentTypes::Add<ShowLevelButtons>("ShowLevelButtons");
    ComponentTypes::Add<ShowLevelView>("ShowLevelView");
    ComponentTypes::Add<SkinAbilityUI>("SkinAbilityUI");
    ComponentTypes::Add<SkinCard>("SkinCard");
    // The class has the same spelling as the string. Renaming the class alone leaves the
    // registered name as it is; changing the string changes the name by which the type is known.
    ComponentTypes::Add<SkinDissassemblyPopUp>("SkinDissassemblyPopUp");
    ComponentTypes::Add<SkinEvolvePopup>("SkinEvolvePopup");
    ComponentTypes::Add<SkinPauseInfo>("SkinPauseInfo");
    ComponentTypes::Add<SkinPreview>("SkinPreview");
    ComponentTypes::Add<SkinPreviewLocation>("SkinPreviewLocation");
    ComponentTypes::Add<SkinPrice>("SkinPrice");
    // Up to SkinPrice the components stand in alphabetical order. The five from here to
    // WornSkinPicture are out of it, and the order resumes with SkinsButtonHintController. Look
    // through this block too before adding a skin component, or it may be entered twice.
    ComponentTypes::Add<SkinLevelLabel>("SkinLevelLabel");
    ComponentTypes::Add<SkinSkillsLinks>("SkinSkillsLinks");
    ComponentTypes::Add<SkinStat>("SkinStat");
    ComponentTypes::Add<WornSkin>("WornSkin");
    ComponentTypes::Add<WornSkinPicture>("WornSkinPicture");
    ComponentTypes::Add<SkinsButtonHintController>("SkinsButtonHintController");
    ComponentTypes::Add<SkinsWindow>("SkinsWindow");
    ComponentTypes::Add<TaskRefresh>("TaskRefresh");
    ComponentTypes::Add<TutorialBoosterButtonHintView>("TutorialBoosterButtonHintView");
    ComponentTypes::Add<TutorialButtonView>("TutorialButtonView");
    ComponentTypes::Add<TutorialConditionalSoftHintView>("TutorialConditionalSoftHintView");
    ComponentTypes::Add<TutorialDailyPopUpActivator>("TutorialDailyPopUpActivator");
    ComponentTypes::Add<TutorialDistance>("TutorialDistance");
    ComponentTypes::Add<TutorialHardHintActivator>("TutorialHardHintActivator");
    ComponentTypes::Add<TutorialHardHintController>("TutorialHardHintController");
    ComponentTypes::Add<TutorialHintView>("TutorialHintView");
    // This name and the next differ by one letter and stand for two classes. Swapped strings would
    // still compile, so check the pair with care.
    ComponentTypes::Add<TutorialLevelButton>("TutorialLevelButton");
    ComponentTypes::Add<TutorialLevelButtons>("TutorialLevelButtons");
    ComponentTypes::Add<TutorialPassiveButtonView>("TutorialPassiveButtonView");
    ComponentTypes::Add<TutorialPreview>("TutorialPreview");
    ComponentTypes::Add<TutorialSoftHintActivator>("TutorialSoftHintActivator");
    ComponentTypes::Add<TutorialWarning>("TutorialWarning");
    ComponentTypes::Add<UIOverlaysController>("UIOverlaysController");
    ComponentTypes::Add<VIPModePopUp>("VIPModePopUp");
    ComponentTypes::Add<VIPModeUIHandler>("VIPModeUIHandler");
    // RecordTypes is a template over the base class, so this condition is registered under
    // IHintCondition and not among the components. A record with another base would need the
    // registry of that base.
    engine::RecordTypes<IHintCondition>::Add<TutorialTaskCompleteHintCondition>("TutorialTaskCompleteHintCondition");
    // Called from here so that whoever calls RegisterScreens has just one call to make.
    RegisterMenuConditions();
}

}
