/*
 * Loads timed events from their resource files and checks them against the scenes, the places and
 * the turns on the map. A loaded event learns its mode from its own resource name, while the
 * container goes the opposite way and builds that name from the mode. Both must therefore agree on
 * the folder and on the spelling of the mode. Validate relies on the mode that OnLoaded has set.
 */
#include "game/rounds/rules/event_modes.h"

#include <algorithm>
#include <cctype>

#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "game/rounds/rules/locations_data.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using shell::GameModeTypes;
using utilities::types::EnumName;

namespace {

// OnLoaded cuts off as many characters as this has, and GetParameters puts it in front, so both
// follow a change here.
constexpr std::string_view folder = "events/";

// A place's scenes begin with its name: "farm", "farm-1" for Farm and Farm2.
bool IsSceneOf(shell::Locations location, std::string_view scene) {
    const std::string name = EnumName(location).ToString();
    // Farm2 becomes "Farm". Without a digit the search gives npos, and the whole name stays.
    const std::string_view place = std::string_view(name).substr(0, name.find_first_of("0123456789"));
    // Only the place's letters are made small, so scene names must already be in small letters:
    // Farm2 fits "farm-1" but not "Farm-1". The unsigned type keeps negative chars away from
    // tolower, which isn't defined for them.
    return std::ranges::equal(place, scene.substr(0, scene.find('-')), {}, [](unsigned char letter) { return std::tolower(letter); });
}

}

void BaseEventModeParameters::Describe(engine::Fields<BaseEventModeParameters>& fields) {
    fields.Include<BaseGameModeParameters>();
    fields("openPopUpButton", &BaseEventModeParameters::openPopUpButton).Required();
    fields("popUp", &BaseEventModeParameters::popUp).Required();
    fields("popUpTitleTerm", &BaseEventModeParameters::popUpTitleTerm);
    fields("popUpDescriptionTerm", &BaseEventModeParameters::popUpDescriptionTerm);
    fields("location", &BaseEventModeParameters::location);
    fields("sceneId", &BaseEventModeParameters::sceneId).Range(0, 1000);
    fields("durationTime", &BaseEventModeParameters::durationTime).Required();
    fields("cooldownTime", &BaseEventModeParameters::cooldownTime).Required();
}

// "events/EventOddityFarm" loses its first 7 characters. For a name shorter than the folder, min
// leaves an empty rest where substr would throw. A name that is no mode gives Empty, which
// Validate then reports.
void BaseEventModeParameters::OnLoaded() {
    const std::string_view name = std::string_view(Name()).substr(std::min(Name().size(), folder.size()));
    eventType = utilities::types::ValueNamed<GameModeTypes>(name).value_or(GameModeTypes::Empty);
}

void BaseEventModeParameters::Validate(std::vector<std::string>& problems) const {
    if (eventType == GameModeTypes::Empty) problems.push_back(fmt::format("No event is called {}", Name()));
    const std::string& scene = engine::Scenes::ListedName(sceneId);
    if (scene.empty()) problems.push_back(fmt::format("There is no scene {}", sceneId));
    else if (!IsSceneOf(location, scene)) {
        problems.push_back(fmt::format("Scene {} is {}, which isn't in {}", sceneId, scene, EnumName(location).ToString()));
    }
    // ForEvent falls back on the story's settings, so this complains only if neither list has the
    // location, or if the mode is of no event kind.
    if (!engine::Resources::Load<LocationsDataContainersContainer>()->ForEvent(eventType, location)) {
        problems.push_back(fmt::format("{} has no settings for this event", EnumName(location).ToString()));
    }
}

void EventModesContainer::Describe(engine::Fields<EventModesContainer>& fields) {
    fields("order", &EventModesContainer::order).Required();
    fields("vipTriesADay", &EventModesContainer::vipTriesADay).Range(0, 100);
}

void EventModesContainer::Validate(std::vector<std::string>& problems) const {
    const auto complain = [&](GameModeTypes event, const char* what) {
        problems.push_back(fmt::format("{} {}", EnumName(event).ToString(), what));
    };
    // These two may not stand in `order`, as the loop below refuses them, so their files are
    // looked for separately.
    for (const GameModeTypes event : {GameModeTypes::EventZubosCastle, GameModeTypes::EventZubosTown}) {
        if (!GetParameters(event)) complain(event, "has no file in data/resources/events");
    }
    for (const GameModeTypes event : order) {
        if (!GetParameters(event) || shell::GameModeExtension::IsZubosEvent(event)) complain(event, "can't take turns");
    }
}

BaseEventModeParameters* EventModesContainer::GetParameters(GameModeTypes event) {
    return engine::Resources::Load<BaseEventModeParameters>(std::string(folder) + EnumName(event).ToString());
}

}
