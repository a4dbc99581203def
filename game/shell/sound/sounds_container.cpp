/*
 * Describes the tree of named sounds that the game plays from. SoundsContainer holds three groups,
 * for the interface, the action and the boosters, and each entry in a group is a Sound with a clip
 * and a mixer group. Callers pick an entry by its path, such as uiSounds.mainClick for a click,
 * and pass it to AudioSystemExtension.
 */
#include "game/shell/sound/sounds_container.h"

namespace game::shell {

// Both keys are shorter than their members: "clip" fills audioClip and "group" fills mixerGroup. A
// Sound left without a clip is simply not played, as AudioSystem starts nothing for a null one.
void Sound::Describe(engine::Fields<Sound>& fields) {
    fields("clip", &Sound::audioClip);
    fields("group", &Sound::mixerGroup);
}

// A new sound needs a line here besides its member, since a member that is not listed stays
// unknown to the description.
void ActionSounds::Describe(engine::Fields<ActionSounds>& fields) {
    fields("kill", &ActionSounds::kill);
    fields("win", &ActionSounds::win);
    fields("lose", &ActionSounds::lose);
    fields("eat", &ActionSounds::eat);
    fields("eventClockEat", &ActionSounds::eventClockEat);
    fields("levelUp", &ActionSounds::levelUp);
    fields("respawn", &ActionSounds::respawn);
    fields("lessTime", &ActionSounds::lessTime);
    fields("killPers", &ActionSounds::killPers);
    fields("startLevel", &ActionSounds::startLevel);
    fields("randomZubo", &ActionSounds::randomZubo);
    fields("secondsTick", &ActionSounds::secondsTick);
    fields("gameCameraMove", &ActionSounds::gameCameraMove);
}

void BoostersSounds::Describe(engine::Fields<BoostersSounds>& fields) {
    fields("speed", &BoostersSounds::speed);
    fields("freeze", &BoostersSounds::freeze);
    fields("reward", &BoostersSounds::reward);
    fields("magneto", &BoostersSounds::magneto);
    fields("immortal", &BoostersSounds::immortal);
    fields("superMaxSkin", &BoostersSounds::superMaxSkin);
}

void UiSounds::Describe(engine::Fields<UiSounds>& fields) {
    fields("collectZubo", &UiSounds::collectZubo);
    fields("topBarCollectZubo", &UiSounds::topBarCollectZubo);
    fields("buyZubos", &UiSounds::buyZubos);
    fields("additionalZuboAdd", &UiSounds::additionalZuboAdd);
    fields("additionalBooster", &UiSounds::additionalBooster);
    fields("selectBooster", &UiSounds::selectBooster);
    fields("moveAftergame", &UiSounds::moveAftergame);
    fields("moveInfoBack", &UiSounds::moveInfoBack);
    fields("buyBooster", &UiSounds::buyBooster);
    fields("buyLocation", &UiSounds::buyLocation);
    // Played for every button of the interface by SceneAudioSystem, and by Feedback for touches on
    // other things.
    fields("mainClick", &UiSounds::mainClick);
    fields("getReward", &UiSounds::getReward);
    fields("energyRecover", &UiSounds::energyRecover);
    fields("showListElement", &UiSounds::showListElement);
    fields("showBigReward", &UiSounds::showBigReward);
    fields("rouletteSpinTick", &UiSounds::rouletteSpinTick);
}

void SoundsContainer::Describe(engine::Fields<SoundsContainer>& fields) {
    fields("uiSounds", &SoundsContainer::uiSounds);
    fields("actionSounds", &SoundsContainer::actionSounds);
    fields("boostersSounds", &SoundsContainer::boostersSounds);
}

}
