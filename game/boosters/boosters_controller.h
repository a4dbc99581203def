#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "game/shell/names/booster_type.h"

namespace game::boosters {

using shell::BoosterType;

// The player's boosters between rounds: how many there are of each type, which are open, which go along into the next
// round, and how far each was upgraded. Every change is saved at once.
class BoostersController {
public:
    static constexpr int mostChosen = 3;

    // Open types. The records are read at the start of the game, before any screen asks, and opened by stars again once
    // the stars are there.
    static void LoadBoostersData(bool openAllBoosters);
    static void UnlockBoosters();  // all whose stars are reached
    static void OpenBooster(BoosterType type);
    static bool IsBoosterOpened(BoosterType type);
    static bool IsUnavailable(BoosterType type) { return type == BoosterType::Killer; }

    // The marks of what is new: on its tile, and on the way to the menu.
    static bool IsBoosterNeedOpenWarning(BoosterType type);
    static void SetIsBoosterNeedWarning(BoosterType type, bool value);
    static bool IsBoosterNeverSeenSinceUnlocked(BoosterType type);
    static void OnBoosterSeenSinceUnlocked(BoosterType type);

    // Owned ones. Whoever takes one has looked whether there is one.
    static int GetBoostersCount(BoosterType type);
    static void AddBooster(BoosterType type, int count = 1);
    static void GiveFirstOnes(int count);  // of every type, to a new player
    static void SetBoosterCount(BoosterType type, int count);
    static void RemoveBooster(BoosterType type);
    static bool IsFirstBooster(BoosterType type);  // none of the type was ever owned
    static int GetBoosterPrice(BoosterType type);  // of one, in coins

    // Those for the next round, the longest chosen first. One too many drops the first, and tells which that was.
    static const std::vector<BoosterType>& chosenBoostersList();
    static std::optional<BoosterType> ChooseBooster(BoosterType type);
    static void UnChooseBooster(BoosterType type);
    static void UnChooseAll();
    static bool IsChosen(BoosterType type);
    static std::string ChosenForReports();  // always as many names as fit: Magneto_HoleRain_None

    // Levels count from 0.
    static int GetBoosterLevelIndex(BoosterType type);
    static int GetBoosterMaxLevelIndex(BoosterType type);
    static bool IsBoosterLevelMax(BoosterType type) { return GetBoosterLevelIndex(type) >= GetBoosterMaxLevelIndex(type); }
    static bool IsAllBoostersLevelMax();
    static void UpgradeBooster(BoosterType type);

    // What the current skin adds to a round: factors, but `RewardKoef`, which is plain.
    static void ResetActiveSkinBoosts();
    static void SetMaxSkinBoosts();  // as if it were at its best before it changes its looks, or at its best of all
    static float RewardKoef();
    static float Time();
    static float SizeKoef();
    static float SpeedKoef();

    // The arrow that points at the first booster of all.
    static bool isBoostersNeedTutorArrow();
    static void SetBoostersNeedTutorArrow(bool value);

    inline static engine::Event<BoosterType> boosterSelected;
    inline static engine::Event<BoosterType> boosterUnselected;
    inline static engine::Event<BoosterType> boosterUpgraded;
    inline static engine::Event<BoosterType> boosterOpened;  // by stars: it wants to be shown
};

// What returning players of older versions are given, once each.
class BoostersMigration {
public:
    // All boosters stay open for those who had them before stars opened any.
    static void LoadBoostersData(bool isUpgradeApp);
    static void Run(bool isFreshInstall);
};

}
