#include "game/rounds/rules/event_modes.h"

#include <algorithm>

#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "game/rounds/rules/locations_data.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using shell::GameModeTypes;
using utilities::types::EnumName;

namespace {

constexpr std::string_view folder = "events/";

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

void BaseEventModeParameters::OnLoaded() {
    const std::string_view name = std::string_view(Name()).substr(std::min(Name().size(), folder.size()));
    eventType = utilities::types::ValueNamed<GameModeTypes>(name).value_or(GameModeTypes::Empty);
}

void BaseEventModeParameters::Validate(std::vector<std::string>& problems) const {
    if (eventType == GameModeTypes::Empty) problems.push_back(fmt::format("No event is called {}", Name()));
    if (engine::Scenes::ListedName(sceneId).empty()) problems.push_back(fmt::format("There is no scene {}", sceneId));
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
