#pragma once

#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"

namespace game::shell {

// A sound that features play by name: see audio_system.h. Without a clip nothing is heard.
struct Sound {
    engine::AudioClip* audioClip = nullptr;
    engine::MixerGroup mixerGroup = engine::MixerGroup::Sound;

    static void Describe(engine::Fields<Sound>& fields);
};

struct ActionSounds {
    Sound kill, win, lose, eat, eventClockEat, levelUp, respawn, lessTime, killPers, startLevel, randomZubo, secondsTick,
        gameCameraMove;

    static void Describe(engine::Fields<ActionSounds>& fields);
};

struct BoostersSounds {
    Sound speed, freeze, reward, magneto, immortal, superMaxSkin;

    static void Describe(engine::Fields<BoostersSounds>& fields);
};

struct UiSounds {
    Sound collectZubo, topBarCollectZubo, buyZubos, additionalZuboAdd, additionalBooster, selectBooster, moveAftergame,
        moveInfoBack, buyBooster, buyLocation, mainClick, getReward, energyRecover, showListElement, showBigReward,
        rouletteSpinTick;

    static void Describe(engine::Fields<UiSounds>& fields);
};

// The game's named sounds. ApplicationController::run.soundsController holds the common ones, each place its own.
//
// A new one is a name above, a line in its Describe, and its clip in data/resources/SoundsContainer.xml.
class SoundsContainer : public engine::Asset {
public:
    static constexpr const char* resource = "SoundsContainer";
    static void Describe(engine::Fields<SoundsContainer>& fields);

    UiSounds uiSounds;
    ActionSounds actionSounds;
    BoostersSounds boostersSounds;
};

}
