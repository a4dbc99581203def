/*
 * Binds the tutorial's asset to its fields, checks it, and answers what a tutorial mode consists
 * of. GetMode is the centre: tasks and round times are found by casting the parameters that it
 * returns. The list of modes, joined with those times, gives the default order of levels, which
 * the two free functions write to XML text and read back. Reading falls back to the default order
 * as a whole and never mixes the two.
 */
#include "game/modes/tutorial/tutorial_modes_container.h"

#include <pugixml.hpp>

#include "engine/data/xml_text.h"
#include "engine/log/log.h"
#include "game/modes/tutorial/first_tutorial.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/rounds/rules/game_controller.h"
#include "utilities/types/enum_name.h"

namespace game::modes {

using shell::GameModeTypes;

void TutorialTaskConfig::Describe(engine::Fields<TutorialTaskConfig>& fields) {
    fields("taskTerm", &TutorialTaskConfig::taskTerm).Required();
    fields("taskParameter", &TutorialTaskConfig::taskParameter).Range(0, 10'000);
    fields("taskReward", &TutorialTaskConfig::taskReward).Required();
}

void TutorialLocationParameter::Describe(engine::Fields<TutorialLocationParameter>& fields) {
    fields("sceneId", &TutorialLocationParameter::sceneId).Range(0, 1000);
    fields("controller", &TutorialLocationParameter::controller).Required();
    fields("scenePreview", &TutorialLocationParameter::scenePreview).Required();
}

void TutorialModesContainer::Describe(engine::Fields<TutorialModesContainer>& fields) {
    fields("defaultIsEnableTutorial", &TutorialModesContainer::defaultIsEnableTutorial);
    fields("defaultLocationDataId", &TutorialModesContainer::defaultLocationDataId);
    fields("activeTaskView", &TutorialModesContainer::activeTaskView).Required();
    fields("tutorialLocations", &TutorialModesContainer::tutorialLocations).Required();
    fields("tutorialModes", &TutorialModesContainer::tutorialModes).Required();
    fields("battleRoyale", &TutorialModesContainer::_battleRoyale);
    fields("boss", &TutorialModesContainer::_boss);
    fields("deathMatch", &TutorialModesContainer::_deathMatch);
    fields("solo", &TutorialModesContainer::_solo);
    fields("unlimited", &TutorialModesContainer::_unlimited);
}

// Gathers every problem instead of stopping at the first. The count matters beyond this check,
// because ConvertStringToTutorialOrder also refuses an order of any other length.
void TutorialModesContainer::Validate(std::vector<std::string>& problems) const {
    if (tutorialModes.size() != FirstTutorialHandler::LEVELS_COUNT) problems.emplace_back("The tutorial has five levels");
    for (const GameModeTypes mode : tutorialModes) {
        if (shell::GameModeExtension::IsTutorialMode(mode)) continue;
        problems.push_back(fmt::format("{} is no tutorial mode", utilities::types::EnumName(mode).ToString()));
    }
}

// The pointer leads into this asset, so changes made through it affect later rounds too. A new
// tutorial mode needs a case here: without one it has no tasks, and GetModeTime gives it 60
// seconds.
rounds::BaseGameModeParameters* TutorialModesContainer::GetMode(GameModeTypes mode) {
    switch (mode) {
        case GameModeTypes::TutorialBattleRoyale: return &_battleRoyale;
        case GameModeTypes::TutorialPvP: return &_boss;
        case GameModeTypes::TutorialDeathMatch: return &_deathMatch;
        case GameModeTypes::TutorialSolo: return &_solo;
        case GameModeTypes::TutorialUnlimited: return &_unlimited;
        default: return nullptr;
    }
}

// A cast across: TutorialTasks is no base of BaseGameModeParameters, but TutorialParametersOf
// derives from both. Null from GetMode stays null.
const TutorialTasks* TutorialModesContainer::GetTasks(GameModeTypes mode) { return dynamic_cast<const TutorialTasks*>(GetMode(mode)); }

// With two places, 1 gives the second, while 2 or -1 gives the first. The list must not be empty,
// or at(0) throws.
const TutorialLocationParameter& TutorialModesContainer::GetCurrentParameters(int id) const {
    const bool isThere = id >= 0 && id < static_cast<int>(tutorialLocations.size());
    return tutorialLocations.at(isThere ? id : 0);
}

// The default serves both a mode whose parameters have no clock and a mode that GetMode doesn't
// know, since the cast of null is null.
int TutorialModesContainer::GetModeTime(GameModeTypes mode) {
    constexpr int _DEFAULT_MODE_TIME = 60;
    const auto* const clock = dynamic_cast<const rounds::IHaveRoundTime*>(GetMode(mode));
    return clock ? clock->getRoundTime() : _DEFAULT_MODE_TIME;
}

TutorialOrder TutorialModesContainer::GetDefaultModeParameters() {
    TutorialOrder order;
    for (const GameModeTypes mode : tutorialModes) order.push_back({mode, GetModeTime(mode)});
    return order;
}

// Each level becomes one child named after its mode, with its seconds in the attribute "time". The
// levels have no numbers of their own: their order is that of the children, and a mode may occur
// twice.
std::string ConvertTutorialOrderToString(const TutorialOrder& modes) {
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("tutorialModesOrderPref");
    for (const TutorialModeParameter& each : modes) {
        root.append_child(utilities::types::EnumName(each.mode).ToString().c_str()).append_attribute("time") = each.time;
    }
    return engine::TextOf(document, "  ");
}

TutorialOrder ConvertStringToTutorialOrder(const std::string& value, const TutorialOrder& defaultValue) {
    // Empty text is taken as no order at all and isn't logged, unlike text that fails to parse.
    if (value.empty()) return defaultValue;
    pugi::xml_document document;
    if (const auto result = document.load_string(value.c_str()); !result) {
        engine::Log::Error("The order of the tutorial can't be read, the usual one counts: {}", result.description());
        return defaultValue;
    }
    TutorialOrder order;
    // The root's name isn't checked, only its children are read. A root without children ends with
    // an empty order, which the count at the end turns down.
    for (const pugi::xml_node& level : document.first_child().children()) {
        const auto mode = utilities::types::ValueNamed<GameModeTypes>(level.name());
        int time = 0;
        // One bad level discards the levels already read. Skipping it instead would shift the
        // later ones to the wrong place.
        if (!mode || !engine::ReadNumber(level.attribute("time").value(), time)) return defaultValue;
        order.push_back({*mode, time});
    }
    return order.size() == FirstTutorialHandler::LEVELS_COUNT ? order : defaultValue;
}

}
