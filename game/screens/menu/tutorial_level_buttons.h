#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Image;
class Text;
}

namespace game::screens {

// A level of the tutorial: the one to play next, one that is done, or one that isn't reached yet.
class TutorialLevelButton : public engine::Component {
public:
    void Init(int levelId);
    void CheckWarningState();  // a reward waits there

    static void Describe(engine::Fields<TutorialLevelButton>& fields);

private:
    void Open();
    void ShowStars(bool areShown);

    engine::Ref<engine::Object> _activeState;
    engine::Ref<engine::Object> _inactiveState;
    engine::Ref<engine::Object> _passedState;
    engine::Ref<engine::Object> _warning;
    engine::Ref<engine::Image> _modeIcon;
    engine::Ref<engine::Text> _modeName;
    std::vector<engine::Ref<engine::Object>> _slots;  // one for each task
    std::vector<engine::Ref<engine::Object>> _stars;  // on them, once it is done
    int _levelId = 0;
};

// All levels of the player's tutorial, on the map in the place of the story's.
class TutorialLevelButtons : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialLevelButtons>&) {}
    void OnStarted() override;

private:
    void UpdateWarningState();
};

}
