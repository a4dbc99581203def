#pragma once

#include <cstdint>
#include <map>

#include "engine/data/resources.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// What the menus open to a new player, one after another. The numbers are saved: never change one.
enum class TutorialObject : std::uint8_t {
    MainMenuRouletteButton = 1,
    MainMenuAchievementsButton = 10,
    MainMenuChestButton = 11,
    MainMenuDailyButton = 12,
    MainMenuLocationsButton = 13,
    MainMenuSkinsButton = 14,
    MainMenuBoostersButton = 15,
    RouletteMenu = 28,  // by itself
    EventPopUp = 32,
    OpenEventPopUp = 33,
    MainMenuDzenButton = 35,
    OpenNextLocationByHard = 39,
};

inline engine::EnumNames<TutorialObject> NamesOf(TutorialObject) {
    using enum TutorialObject;
    return {{"MainMenuRouletteButton", MainMenuRouletteButton},
            {"MainMenuAchievementsButton", MainMenuAchievementsButton},
            {"MainMenuChestButton", MainMenuChestButton},
            {"MainMenuDailyButton", MainMenuDailyButton},
            {"MainMenuLocationsButton", MainMenuLocationsButton},
            {"MainMenuSkinsButton", MainMenuSkinsButton},
            {"MainMenuBoostersButton", MainMenuBoostersButton},
            {"RouletteMenu", RouletteMenu},
            {"EventPopUp", EventPopUp},
            {"OpenEventPopUp", OpenEventPopUp},
            {"MainMenuDzenButton", MainMenuDzenButton},
            {"OpenNextLocationByHard", OpenNextLocationByHard}};
}

// How many won rounds open what. All that isn't listed is open from the start.
class TutorialFlow : public engine::Asset {
public:
    static constexpr const char* resource = "Tutorial/TutorialFlow";
    static void Describe(engine::Fields<TutorialFlow>& fields);

    static bool IsActiveObject(TutorialObject type);

    engine::Ref<engine::Object> sparkle;  // template: on a door that has just opened

private:
    std::map<TutorialObject, int> wins;
};

// A door of the menus: there once it is open. The first time that the player sees it, it pops up.
class TutorialObjectDisabler : public engine::Component {
public:
    // What is behind a closed door needn't know: it isn't created.
    static constexpr bool isCreatedFirst = true;
    static void Describe(engine::Fields<TutorialObjectDisabler>& fields);
    void OnCreated() override;
    void OnStarted() override;

private:
    engine::Routine Celebrate();

    TutorialObject _object = TutorialObject::MainMenuRouletteButton;
    engine::Ref<engine::Object> _defaultState;
    engine::Ref<engine::Object> _tutorialDisabledState;
};

}
