#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "engine/events/event.h"
#include "game/rounds/rules/mode_parameters.h"
#include "game/shell/names/locations.h"
#include "utilities/types/date_time_link.h"
#include "utilities/types/localization_term.h"

namespace game::rounds {

// One timed event: how long it runs, how the map shows it, and where its rounds are played. Each has a file of its own,
// data/resources/events/, that is called like its mode: EventOddityFarm.xml.
class BaseEventModeParameters : public engine::Asset, public BaseGameModeParameters {
public:
    static void Describe(engine::Fields<BaseEventModeParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnLoaded() override;
    // The same place as a treat without an event, with the same clock and screens.
    virtual std::unique_ptr<BaseGameModeHandler> GetVIPModeHandler() const { return GetModeHandler(); }

    shell::GameModeTypes eventType = shell::GameModeTypes::Empty;  // the file's name
    engine::Ref<engine::Object> openPopUpButton;  // templates for the map
    engine::Ref<engine::Object> popUp;
    utilities::types::LocalizationTerm popUpTitleTerm;  // empty where the pop-up brings its own words
    utilities::types::LocalizationTerm popUpDescriptionTerm;
    shell::Locations location = shell::Locations::Farm;  // whose settings count
    int sceneId = 5;
    utilities::types::TimeSpanLink durationTime;
    utilities::types::TimeSpanLink cooldownTime;  // from one free round to the next
};

// The events that take turns on the map, and how all others are found.
class EventModesContainer : public engine::Asset {
public:
    static constexpr const char* resource = "event_modes_container";
    static const EventModesContainer& LoadFromResources() { return *engine::Resources::Load<EventModesContainer>(); }
    static void Describe(engine::Fields<EventModesContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    // Null for a mode that is no event.
    static BaseEventModeParameters* GetParameters(shell::GameModeTypes event);

    std::vector<shell::GameModeTypes> order;  // round and round
    int vipTriesADay = 3;
};

// Of the rules that a test tool can end.
class IEventGameMode {
public:
    virtual ~IEventGameMode() = default;
    virtual void ForceCompleteStage() = 0;  // as if the player had done it; nothing where there is no stage
};

// What others hear of timed events, with the event.
struct EventModes {
    inline static engine::Event<shell::GameModeTypes> playerStartedPlaying;
    inline static engine::Event<shell::GameModeTypes> stageCompleted;
};

}
