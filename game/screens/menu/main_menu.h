#pragma once

#include <functional>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component_type.h"
#include "game/shell/names/locations.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class ModelPicture;
class Text;
}

namespace game::modes {
class TutorialLevels;
}

namespace game::screens {

class RefreshTasksMenuButton;
class ShowLevelButtons;

// The place that the player has chosen, with its levels: one of the story, or the tutorial's. Another one comes with another
// load of the scene.
class LocationsPreview : public engine::Component {
public:
    inline static engine::Event<shell::Locations> onPreviewLoaded;

    static void Describe(engine::Fields<LocationsPreview>& fields);
    void OnStarted() override;

private:
    void ShowStory();
    void ShowTutorial(const modes::TutorialLevels& tutorial);

    engine::Ref<engine::Text> _title;
    engine::Ref<engine::ModelPicture> _icon;
    engine::Ref<engine::Object> markerComplete;
    engine::Ref<engine::Object> levelBoard;
    engine::Ref<ShowLevelButtons> levels;       // on it
    engine::Ref<engine::Object> tutorialBoard;  // template: comes in its place
    engine::Ref<RefreshTasksMenuButton> buttonRestore;
};

// What may cover the main menu. Pop-ups that come by themselves wait until none of it is open.
class UIOverlaysController : public engine::Component {
public:
    static UIOverlaysController* Current() { return current.Get(); }
    void Add(engine::Object& overlay) { _overlays.push_back(&overlay); }
    bool IsAnyActive() const;

    static void Describe(engine::Fields<UIOverlaysController>& fields);
    void OnCreated() override { current = this; }

private:
    inline static engine::Ref<UIOverlaysController> current;
    std::vector<engine::Ref<engine::Object>> _overlays;
};

// The map's yellow button, and the islet: to the level that is next.
class OpenCurrentLevelButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenCurrentLevelButton>&) {}

protected:
    void OnClick() override;
};

}
