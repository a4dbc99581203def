#pragma once

#include "engine/data/resources.h"
#include "engine/objects/object.h"
#include "game/shell/names/mode_types.h"

namespace engine {
class Sprite;
}

namespace game::shell {

// The templates that features make objects from. An empty entry makes nothing: what isn't authored yet, or what a
// place doesn't want. Places have one of their own, ApplicationController::run.prefabs is the common one.
//
// A new one is a line here, one in Describe, and its template in data/resources/PrefabsContainer.xml.
class PrefabsContainer : public engine::Asset {
public:
    static constexpr const char* resource = "PrefabsContainer";
    static void Describe(engine::Fields<PrefabsContainer>& fields);

    // Holes.
    engine::Ref<engine::Object> playerExample;
    engine::Ref<engine::Object> enemyExample;
    engine::Ref<engine::Object> playerClone;

    // Displays of a round, made under its canvas.
    engine::Ref<engine::Object> timerExample;
    engine::Ref<engine::Object> timeLastExample;
    engine::Ref<engine::Object> scoresExample;
    engine::Ref<engine::Object> percentGo;
    engine::Ref<engine::Object> royalBattleText;
    engine::Ref<engine::Object> kickText;
    engine::Ref<engine::Object> shieldTimer;
    engine::Ref<engine::Object> startTimer;
    engine::Ref<engine::Object> deathmatchTimer;
    engine::Ref<engine::Object> swallowedBy;
    engine::Ref<engine::Object> roundMessage;
    engine::Ref<engine::Object> pvpPointsBarExample;
    engine::Ref<engine::Object> activeTaskUI;
    engine::Ref<engine::Object> complimentNoTimeScale;

    // Forms of a round and its end.
    engine::Ref<engine::Object> pauseForm;
    engine::Ref<engine::Object> pauseFormDzen;
    engine::Ref<engine::Object> pauseFormTutorial;
    engine::Ref<engine::Object> reloadForm;
    engine::Ref<engine::Object> lastChance;
    engine::Ref<engine::Object> additionalTime;
    engine::Ref<engine::Object> gameOverDzen;
    engine::Ref<engine::Object> aftergameFactory;
    engine::Ref<engine::Object> afterGameWinEndAnimation;
    engine::Ref<engine::Object> afterGameLoseEndAnimation;
    engine::Ref<engine::Object> winConfetti;
    engine::Ref<engine::Object> enemiesHuntWinParticles;

    // Floating scores and pick-ups.
    engine::Ref<engine::Object> scoreAddExampleFood;
    engine::Ref<engine::Object> scoreAddExampleEnemy;
    engine::Ref<engine::Object> scoreAddExampleVampirism;

    // Effects in the world.
    engine::Ref<engine::Object> playerLevelUp;
    engine::Ref<engine::Object> addBoosterEffect;
    engine::Ref<engine::Object> respawnEffect;
    engine::Ref<engine::Object> respawnEffectSkinsMenu;
    engine::Ref<engine::Object> killEffect;
    engine::Ref<engine::Object> kickEffect;  // slides what is kicked towards its child "Outside"
    engine::Ref<engine::Object> swallowedHole;
    engine::Ref<engine::Object> cloneBurst;
    engine::Ref<engine::Object> objIndicatorUnlimitedMode;
    engine::Ref<engine::Object> bossEffect;
    engine::Ref<engine::Object> skinAbilityActionEffect;
    engine::Ref<engine::Object> vampireEffect;
    engine::Ref<engine::Object> magnetoEffect;
    engine::Ref<engine::Object> killerEffect;
    engine::Ref<engine::Object> immortalEffect;
    engine::Ref<engine::Object> freezeEffect;
    engine::Ref<engine::Object> deceleratorEffect;
    engine::Ref<engine::Object> rewardUpEffect;
    engine::Ref<engine::Object> superMaxLvlEffect;
    engine::Ref<engine::Object> botRadarEffect;
    engine::Ref<engine::Object> fire;

    // Boosters that are offered in a round.
    engine::Ref<engine::Object> activateBoosterButton;
    engine::Ref<engine::Object> superSpeedUpPopup;
    engine::Ref<engine::Object> superMagnetoPopup;
    engine::Ref<engine::Object> superSkinPopup;

    // Between rounds.
    engine::Ref<engine::Object> rateUs;
    engine::Ref<engine::Object> zubo;
    engine::Ref<engine::Object> gem;
    engine::Ref<engine::Object> flyingBooster;  // wears the icon of any
    engine::Ref<engine::Object> energy;
    engine::Ref<engine::Object> bonusPopup;
    engine::Ref<engine::Object> taskMessageGame;
    engine::Ref<engine::Object> noInternetMessage;
    engine::Ref<engine::Object> notice;
    engine::Ref<engine::Object> cardEffect;
    engine::Ref<engine::Object> simpleClaimEffect;
    engine::Ref<engine::Object> boosterLvlUp;
    engine::Ref<engine::Object> boosterLvlUpMax;  // to its last level

    static engine::Sprite* GetModeIcon(GameModeTypes mode);  // null for events

    // The pool of sound sources.
    engine::Ref<engine::Object> sceneAudioSystem;
};

// A copy of an entry, as authored under `parent` or at a place of the world; null if it is empty.
engine::Object* MakeFrom(const engine::Ref<engine::Object>& entry, engine::Object* parent);
engine::Object* MakeFrom(const engine::Ref<engine::Object>& entry, engine::Vec3 position, engine::Object* parent = nullptr);
// The same, for the component that the entry is about.
template<class T>
T* MakeFrom(const engine::Ref<engine::Object>& entry, engine::Object* parent) {
    engine::Object* made = MakeFrom(entry, parent);
    return made ? made->Get<T>() : nullptr;
}

}
