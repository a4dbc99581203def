/*
 * Defines the names of the event bus as typed constants: the template arguments of an EventName
 * state what travels with the event, and the text in braces is its name. GPGSController, for one,
 * broadcasts Logined, whose argument list is empty. The engine and round types are only declared
 * here, which is enough for pointers and keeps their headers out of every file that includes this
 * one.
 */
#pragma once

#include "engine/events/event_bus.h"

namespace engine {
// Declared, not defined: code that looks into the object that an event brings must include the
// full class itself.
class Object;
}
namespace game::rounds {
class Enemy;
class IEatable;
class ObjScore;
}

namespace game::shell {

// Names of the event bus. Some are told though nobody here listens, for whoever comes next.
struct GameEvents {
    // An empty list: whoever needs the result of the round has to get it elsewhere.
    static constexpr engine::EventName<> GameOver{"GameOver"};
    static constexpr engine::EventName<> Winner{"Winner"};
    static constexpr engine::EventName<> CountZubos{"CountZubos"};  // nobody sends it: coins count themselves as they land
    // The int is part of the constant's type, so a change of the argument is a change of this
    // line, not of a remark.
    static constexpr engine::EventName<int> ChangeRoyalBattleKillsText{"ChangeRoyalBattleKillsText"};
    static constexpr engine::EventName<int> ChangeRoyalBattleEnemiesText{"ChangeRoyalBattleEnemiesText"};
    static constexpr engine::EventName<> BounceZubos{"BounceZubos"};
    static constexpr engine::EventName<> UpdatePrice{"UpdatePrice"};
    static constexpr engine::EventName<> UpdateSkinsHint{"UpdateSkinsHint"};  // something on the skins button may have become affordable
    static constexpr engine::EventName<> CloseSettings{"CloseSettings"};
    static constexpr engine::EventName<> EnableSettingsButtons{"EnableSettingsButtons"};  // nobody sends these three yet
    static constexpr engine::EventName<> DisableSettingsButtons{"DisableSettingsButtons"};
    static constexpr engine::EventName<> DisableSettingsButtonsGO{"DisableSettingsButtonsGO"};
    static constexpr engine::EventName<> OpenExitForm{"OpenExitForm"};  // nobody sends it: the back key asks the window on top
    static constexpr engine::EventName<> CloseExitForm{"CloseExitForm"};
    static constexpr engine::EventName<> CloseInfoForm{"CloseInfoForm"};
    static constexpr engine::EventName<> FinishAdditionalZubos{"FinishAdditionalZubos"};
    static constexpr engine::EventName<> ToNextLevelOnCurrentScene{"ToNextLevelOnCurrentScene"};
    static constexpr engine::EventName<> NextLevel{"NextLevel"};  // nobody sends it: the next level begins with the map
    static constexpr engine::EventName<> HideNewLabel{"HideNewLabel"};  // never an event: preferences of labels that were dismissed begin so
    static constexpr engine::EventName<> RespawnPlayer{"RespawnPlayer"};
    // A sender that holds a class derived from IEatable needs its full definition, since a pointer
    // to an incomplete class doesn't convert to its base.
    static constexpr engine::EventName<rounds::IEatable*> ChangeKing{"ChangeKing"};
    // The three status events bring no value, so a listener reads the state for itself.
    static constexpr engine::EventName<> JoystickStatus{"JoystickStatus"};
    static constexpr engine::EventName<> SoundsStatus{"SoundsStatus"};
    static constexpr engine::EventName<> MusicStatus{"MusicStatus"};
    static constexpr engine::EventName<> StartTimer{"StartTimer"};
    static constexpr engine::EventName<> FreeBonus{"FreeBonus"};
    static constexpr engine::EventName<> CountHardAnim{"CountHardAnim"};
    static constexpr engine::EventName<> CountEnergyAnim{"CountEnergyAnim"};
    static constexpr engine::EventName<> UpdateBoostersStatus{"UpdateBoostersStatus"};
    static constexpr engine::EventName<> UpdateBoostersCount{"UpdateBoostersCount"};
    // The order counts: the object first, then the int.
    static constexpr engine::EventName<rounds::ObjScore*, int> PlayerScoreAdd{"PlayerScoreAdd"};  // and its level
    static constexpr engine::EventName<> PlayerLevelUp{"PlayerLevelUp"};
    static constexpr engine::EventName<> PlayerSpeedUp{"PlayerSpeedUp"};
    static constexpr engine::EventName<> PlayerEaten{"PlayerEaten"};
    // GPGSController sends it after every successful login, also when the platform was signed in
    // already, so listeners must bear hearing it more than once.
    static constexpr engine::EventName<> Logined{"Logined"};
    static constexpr engine::EventName<> FadeWithLoader{"FadeWithLoader"};
    static constexpr engine::EventName<> UpdateExp{"UpdateExp"};
    // The text ends in Event, the constant's name doesn't.
    static constexpr engine::EventName<> OnNewLocationOpen{"OnNewLocationOpenEvent"};
    static constexpr engine::EventName<engine::Object*> LocalHoleEatsFood{"LocalHoleEatsFood"};
    // Brings an Enemy*, while LocalHoleEatsFood brings an Object*: one listener can't take both
    // without a conversion.
    static constexpr engine::EventName<rounds::Enemy*> LocalHoleEatsNetworkHole{"LocalHoleEatsNetworkHole"};
    // Separate from StartImmortal and StopImmortal: each pair has its own texts.
    static constexpr engine::EventName<> StartImmortalBooster{"StartImmortalBooster"};
    static constexpr engine::EventName<> StopImmortalBooster{"StopImmortalBooster"};
    static constexpr engine::EventName<> AddTime{"AddTime"};
    static constexpr engine::EventName<> DoEatEnemies{"DoEatEnemies"};
    static constexpr engine::EventName<> StartFreeze{"StartFreeze"};
    static constexpr engine::EventName<> StopFreeze{"StopFreeze"};
    static constexpr engine::EventName<> StartImmortal{"StartImmortal"};
    static constexpr engine::EventName<> StopImmortal{"StopImmortal"};
    static constexpr engine::EventName<> StartVampire{"StartVampire"};
    static constexpr engine::EventName<> StopVampire{"StopVampire"};
    // This and StopSpeedUp have no counterpart in the list that starts them.
    static constexpr engine::EventName<> StopMagneto{"StopMagneto"};
    static constexpr engine::EventName<> StopSpeedUp{"StopSpeedUp"};
    // The only event here with a float; its stop brings nothing.
    static constexpr engine::EventName<float> StartSpeedUpAbility{"StartSpeedUpAbility"};
    static constexpr engine::EventName<> StopSpeedUpAbility{"StopSpeedUpAbility"};
};

}
