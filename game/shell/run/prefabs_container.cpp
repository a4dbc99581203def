/*
 * Ties the template entries of the common asset to their names in the data and makes objects from
 * them. Describe hands each name with its member to the engine's field list; after loading,
 * features pass an entry to one of the MakeFrom functions. These check the entry before they copy
 * it, so an entry without a template leads to a null result instead of a dereferenced empty link.
 * The icon of a game mode takes another way and comes from the table of modes.
 */
#include "game/shell/run/prefabs_container.h"

#include "game/shell/names/game_modes.h"

namespace game::shell {

// The compiler checks the member pointers but not the texts beside them. A renamed member
// therefore still compiles with its old text, and the text is what has to agree with the data. The
// list follows the order of the declarations in the class, which makes it easy to compare the two
// when an entry is added.
void PrefabsContainer::Describe(engine::Fields<PrefabsContainer>& fields) {
    fields("playerExample", &PrefabsContainer::playerExample);
    fields("enemyExample", &PrefabsContainer::enemyExample);
    fields("playerClone", &PrefabsContainer::playerClone);
    fields("timerExample", &PrefabsContainer::timerExample);
    fields("timeLastExample", &PrefabsContainer::timeLastExample);
    fields("scoresExample", &PrefabsContainer::scoresExample);
    fields("percentGo", &PrefabsContainer::percentGo);
    fields("royalBattleText", &PrefabsContainer::royalBattleText);
    fields("kickText", &PrefabsContainer::kickText);
    fields("shieldTimer", &PrefabsContainer::shieldTimer);
    fields("startTimer", &PrefabsContainer::startTimer);
    fields("deathmatchTimer", &PrefabsContainer::deathmatchTimer);
    fields("swallowedBy", &PrefabsContainer::swallowedBy);
    fields("roundMessage", &PrefabsContainer::roundMessage);
    fields("pvpPointsBarExample", &PrefabsContainer::pvpPointsBarExample);
    fields("activeTaskUI", &PrefabsContainer::activeTaskUI);
    fields("complimentNoTimeScale", &PrefabsContainer::complimentNoTimeScale);
    // Entries with related names, such as the three pause forms, are independent of each other. An
    // empty one isn't replaced by its neighbour, so the caller has to pick the entry that fits the
    // round.
    fields("pauseForm", &PrefabsContainer::pauseForm);
    fields("pauseFormDzen", &PrefabsContainer::pauseFormDzen);
    fields("pauseFormTutorial", &PrefabsContainer::pauseFormTutorial);
    fields("reloadForm", &PrefabsContainer::reloadForm);
    fields("lastChance", &PrefabsContainer::lastChance);
    fields("additionalTime", &PrefabsContainer::additionalTime);
    fields("gameOverDzen", &PrefabsContainer::gameOverDzen);
    fields("aftergameFactory", &PrefabsContainer::aftergameFactory);
    fields("afterGameWinEndAnimation", &PrefabsContainer::afterGameWinEndAnimation);
    fields("afterGameLoseEndAnimation", &PrefabsContainer::afterGameLoseEndAnimation);
    fields("winConfetti", &PrefabsContainer::winConfetti);
    fields("enemiesHuntWinParticles", &PrefabsContainer::enemiesHuntWinParticles);
    fields("scoreAddExampleFood", &PrefabsContainer::scoreAddExampleFood);
    fields("scoreAddExampleEnemy", &PrefabsContainer::scoreAddExampleEnemy);
    fields("scoreAddExampleVampirism", &PrefabsContainer::scoreAddExampleVampirism);
    fields("playerLevelUp", &PrefabsContainer::playerLevelUp);
    fields("addBoosterEffect", &PrefabsContainer::addBoosterEffect);
    fields("respawnEffect", &PrefabsContainer::respawnEffect);
    fields("respawnEffectSkinsMenu", &PrefabsContainer::respawnEffectSkinsMenu);
    fields("killEffect", &PrefabsContainer::killEffect);
    fields("kickEffect", &PrefabsContainer::kickEffect);
    fields("swallowedHole", &PrefabsContainer::swallowedHole);
    fields("cloneBurst", &PrefabsContainer::cloneBurst);
    fields("objIndicatorUnlimitedMode", &PrefabsContainer::objIndicatorUnlimitedMode);
    fields("bossEffect", &PrefabsContainer::bossEffect);
    fields("skinAbilityActionEffect", &PrefabsContainer::skinAbilityActionEffect);
    fields("vampireEffect", &PrefabsContainer::vampireEffect);
    fields("magnetoEffect", &PrefabsContainer::magnetoEffect);
    fields("killerEffect", &PrefabsContainer::killerEffect);
    fields("immortalEffect", &PrefabsContainer::immortalEffect);
    fields("freezeEffect", &PrefabsContainer::freezeEffect);
    fields("deceleratorEffect", &PrefabsContainer::deceleratorEffect);
    fields("rewardUpEffect", &PrefabsContainer::rewardUpEffect);
    fields("superMaxLvlEffect", &PrefabsContainer::superMaxLvlEffect);
    fields("botRadarEffect", &PrefabsContainer::botRadarEffect);
    fields("fire", &PrefabsContainer::fire);
    fields("activateBoosterButton", &PrefabsContainer::activateBoosterButton);
    fields("superSpeedUpPopup", &PrefabsContainer::superSpeedUpPopup);
    fields("superMagnetoPopup", &PrefabsContainer::superMagnetoPopup);
    fields("superSkinPopup", &PrefabsContainer::superSkinPopup);
    fields("rateUs", &PrefabsContainer::rateUs);
    fields("zubo", &PrefabsContainer::zubo);
    fields("gem", &PrefabsContainer::gem);
    fields("flyingBooster", &PrefabsContainer::flyingBooster);
    fields("energy", &PrefabsContainer::energy);
    fields("bonusPopup", &PrefabsContainer::bonusPopup);
    fields("taskMessageGame", &PrefabsContainer::taskMessageGame);
    fields("noInternetMessage", &PrefabsContainer::noInternetMessage);
    fields("notice", &PrefabsContainer::notice);
    fields("cardEffect", &PrefabsContainer::cardEffect);
    fields("simpleClaimEffect", &PrefabsContainer::simpleClaimEffect);
    fields("boosterLvlUp", &PrefabsContainer::boosterLvlUp);
    fields("boosterLvlUpMax", &PrefabsContainer::boosterLvlUpMax);
    // Its declaration stands apart from the other entries, after GetModeIcon at the end of the
    // class, and is easily missed when the lists are compared.
    fields("sceneAudioSystem", &PrefabsContainer::sceneAudioSystem);
}

// Reads no member of the container, so it can be called without a loaded asset. The icon is passed
// on unchecked, and the caller has to allow for null before drawing it.
engine::Sprite* PrefabsContainer::GetModeIcon(GameModeTypes mode) { return GameModes::LookOf(mode).icon; }

// Instantiate is given the template itself, not the link, so the link has to be tested first.
// Callers must test the result in turn before they use it; the template version in the header does
// so before it looks for its component.
engine::Object* MakeFrom(const engine::Ref<engine::Object>& entry, engine::Object* parent) {
    return entry ? &engine::Instantiate(*entry, parent) : nullptr;
}

engine::Object* MakeFrom(const engine::Ref<engine::Object>& entry, engine::Vec3 position, engine::Object* parent) {
    // With its real part first, the quaternion 1, 0, 0, 0 is the identity: the copy is placed
    // without a turn of its own, and a caller who wants one has to set it afterwards.
    return entry ? &engine::Instantiate(*entry, position, engine::Quat(1, 0, 0, 0), parent) : nullptr;
}

}
