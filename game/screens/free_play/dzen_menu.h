#pragma once

#include <functional>
#include <map>

#include "engine/objects/component_type.h"
#include "game/shell/names/mode_types.h"
#include "game/shell/windows/base_button_listener.h"
#include "game/shell/windows/soft_link.h"

namespace engine {
class Button;
}

namespace game::screens {

// One mode to choose.
class ChooseMode : public engine::Component {
public:
    static void Describe(engine::Fields<ChooseMode>& fields);

    void Init(std::function<void()> onClick);
    void ToActiveState();
    void ToInactiveState();

private:
    engine::Ref<engine::Object> _activeOutline;
    engine::Ref<engine::Button> _button;
};

// Free play: any mode on the place that the map shows, without tasks, for coins.
class DzenMenu : public engine::Component {
public:
    static void Describe(engine::Fields<DzenMenu>& fields);

    void Show();
    void Hide();

    void OnStarted() override;

private:
    bool ChooseMode(shell::GameModeTypes mode);  // false if it is chosen already
    void ChangeMode(shell::GameModeTypes mode);

    std::map<shell::GameModeTypes, engine::Ref<screens::ChooseMode>> _modes;
    shell::GameModeTypes _currentMode = shell::GameModeTypes::Empty;
};

// Opens it.
class OpenDzenMenu : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenDzenMenu>& fields);

protected:
    void OnClick() override { _dzenMenuLink.GetInstance().Show(); }

private:
    shell::SoftLink<DzenMenu> _dzenMenuLink;
};

}
