#pragma once

#include <functional>
#include <vector>

#include "engine/objects/component_type.h"

namespace game::screens {

class AfterGameSubMenu;

// The end screen. Made with the round, shown after it.
class AfterGameMenu : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameMenu>& fields);

    void Initialize();
    void SetTaskData();
    void AddSubMenu(AfterGameSubMenu& subMenu);
    void Show(bool isTutorial);

private:
    std::vector<engine::Ref<AfterGameSubMenu>> _subMenus;
};

// On the template `aftergameFactory`: makes end screens, and adds what fits the mode.
class AfterGameFactory : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameFactory>& fields);

    AfterGameMenu& GetAfterGame() const;
    void TryAddSubMenus(AfterGameMenu& menu) const;

private:
    engine::Ref<engine::Object> _menu;  // templates
    engine::Ref<engine::Object> _leaderBoard;
};

// Between the round's last moment and the end screen.
class AfterGameEndAnimation : public engine::Component {
public:
    static void Describe(engine::Fields<AfterGameEndAnimation>& fields);

    void Play(std::function<void()> onComplete);
};

}
