/*
 * Lists the texts that name events on the bus, so that both ends of an event can use one constant
 * instead of typing the text twice. A const char* says nothing to the compiler about arguments, so
 * the remarks are the only record here of what travels with an event; change a remark together
 * with its senders and listeners.
 */
#pragma once

namespace game::shell {

// Names of the event bus, each with one fixed argument list; without a remark it has none.
struct GameEvents {
    // This and Winner carry no result, so a listener has to fetch the score or the place
    // elsewhere.
    static constexpr const char* GameOver = "GameOver";
    static constexpr const char* Winner = "Winner";
    static constexpr const char* CountZubos = "CountZubos";
    // This and the next one carry a number, unlike the events around them.
    static constexpr const char* ChangeRoyalBattleKillsText = "ChangeRoyalBattleKillsText";      // int
    static constexpr const char* ChangeRoyalBattleEnemiesText = "ChangeRoyalBattleEnemiesText";  // int
    static constexpr const char* BounceZubos = "BounceZubos";
    static constexpr const char* UpdatePrice = "UpdatePrice";
    static constexpr const char* UpdateSkinsHint = "UpdateSkinsHint";  // something on the skins button may have become affordable
    static constexpr const char* CloseSettings = "CloseSettings";
    static constexpr const char* OpenExitForm = "OpenExitForm";
    static constexpr const char* CloseExitForm = "CloseExitForm";
    static constexpr const char* CloseInfoForm = "CloseInfoForm";
    static constexpr const char* FinishAdditionalZubos = "FinishAdditionalZubos";
    static constexpr const char* ToNextLevelOnCurrentScene = "ToNextLevelOnCurrentScene";
    static constexpr const char* NextLevel = "NextLevel";
    static constexpr const char* HideNewLabel = "HideNewLabel";
    static constexpr const char* RespawnPlayer = "RespawnPlayer";
    // The pointer types in the remarks aren't declared in this header, so each end needs their
    // headers for itself.
    static constexpr const char* ChangeKing = "ChangeKing";  // the hole, as IEatable*
    // The three status events carry no value: a listener reads the state itself.
    static constexpr const char* JoystickStatus = "JoystickStatus";
    static constexpr const char* SoundsStatus = "SoundsStatus";
    static constexpr const char* MusicStatus = "MusicStatus";
    static constexpr const char* StartTimer = "StartTimer";
    static constexpr const char* FreeBonus = "FreeBonus";
    static constexpr const char* CountHardAnim = "CountHardAnim";
    static constexpr const char* CountEnergyAnim = "CountEnergyAnim";
    static constexpr const char* UpdateBoostersStatus = "UpdateBoostersStatus";
    static constexpr const char* UpdateBoostersCount = "UpdateBoostersCount";
    // Two arguments, in this order: first the pointer, then the level.
    static constexpr const char* PlayerScoreAdd = "PlayerScoreAdd";  // the edible object, as ObjScore*, and its level
    static constexpr const char* PlayerLevelUp = "PlayerLevelUp";
    static constexpr const char* PlayerSpeedUp = "PlayerSpeedUp";
    static constexpr const char* PlayerEaten = "PlayerEaten";
    static constexpr const char* Logined = "Logined";
    static constexpr const char* FadeWithLoader = "FadeWithLoader";
    static constexpr const char* UpdateExp = "UpdateExp";
    // The text is longer than the constant's name, so a search for one of them by its full
    // spelling can miss uses of the other.
    static constexpr const char* OnNewLocationOpen = "OnNewLocationOpenEvent";
    static constexpr const char* LocalHoleEatsFood = "LocalHoleEatsFood";                // the object, as Object*
    static constexpr const char* LocalHoleEatsNetworkHole = "LocalHoleEatsNetworkHole";  // the rival, as Enemy*
    // Not the same event as StartImmortal below: the texts differ, so a listener of one doesn't
    // hear the other.
    static constexpr const char* StartImmortalBooster = "StartImmortalBooster";
    static constexpr const char* StopImmortalBooster = "StopImmortalBooster";
    static constexpr const char* AddTime = "AddTime";
    static constexpr const char* DoEatEnemies = "DoEatEnemies";
    static constexpr const char* StartFreeze = "StartFreeze";
    static constexpr const char* StopFreeze = "StopFreeze";
    static constexpr const char* StartImmortal = "StartImmortal";
    static constexpr const char* StopImmortal = "StopImmortal";
    static constexpr const char* StartVampire = "StartVampire";
    static constexpr const char* StopVampire = "StopVampire";
    // This and StopSpeedUp have no start event in this list.
    static constexpr const char* StopMagneto = "StopMagneto";
    static constexpr const char* StopSpeedUp = "StopSpeedUp";
    // The float goes with the start only; the stop has no argument.
    static constexpr const char* StartSpeedUpAbility = "StartSpeedUpAbility";  // float
    static constexpr const char* StopSpeedUpAbility = "StopSpeedUpAbility";
};

}
