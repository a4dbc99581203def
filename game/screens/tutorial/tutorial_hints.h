#pragma once

#include <memory>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/objects/component_type.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class Text;
}
namespace game::powers {
class ActivateBoosterButton;
}
namespace utilities::animations {
class DoAnimation;
}

// What the tutorial's stages show on the screens. The stages name objects; these stand on them and look, whenever a stage
// begins, whether theirs is meant. Without a running tutorial they hide.
namespace game::screens {

class LocationCardView;

// A speech bubble.
class TutorialHintView : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialHintView>& fields);

    void Show();
    void Hide();
    void SetTerm(const std::string& term);

private:
    engine::Ref<engine::Text> _hintText;
    engine::Ref<utilities::animations::DoAnimation> _openAnimation;
    engine::Ref<utilities::animations::DoAnimation> _closeAnimation;
    bool _isOpen = false;
    bool _isClosingsAnimationPlaying = false;
};

class TutorialStageListener : public engine::Component {
public:
    void OnCreated() override;

protected:
    virtual void OnStage(shell::TutorialData& data) = 0;
    virtual void OnNoTutorial() {}

private:
    void Look();
};

class TutorialSoftHintActivator : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialSoftHintActivator>& fields);

protected:
    void OnStage(shell::TutorialData& data) override;
    void OnNoTutorial() override { _hintView->Hide(); }

    shell::TutorialObject _hintType = shell::TutorialObject::StartTimer;
    engine::Ref<TutorialHintView> _hintView;
};

// On the fade that covers the screen: what it lifts lies above it, and is all that can be pressed.
class TutorialHardHintController : public engine::Component {
public:
    static TutorialHardHintController* Current() { return current.Get(); }

    void Show(engine::Object& target);
    void Close(engine::Object& target);

    static void Describe(engine::Fields<TutorialHardHintController>&) {}
    void OnCreated() override;

private:
    struct HardHintData {
        engine::Ref<engine::Object> target;
        engine::Ref<engine::Object> originParent;
        int index;
    };
    inline static engine::Ref<TutorialHardHintController> current;
    std::vector<HardHintData> _active;
};

// Besides the bubble, the target is all that the player can press.
class TutorialHardHintActivator final : public TutorialSoftHintActivator {
public:
    static void Describe(engine::Fields<TutorialHardHintActivator>& fields);

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    engine::Ref<engine::Object> _target;
};

class IHintCondition {
public:
    virtual ~IHintCondition() = default;
    virtual bool CheckCondition() const = 0;
};

struct TutorialTaskCompleteHintCondition final : IHintCondition {
    int levelId = 0;
    int taskId = 0;

    static void Describe(engine::Fields<TutorialTaskCompleteHintCondition>& fields);
    bool CheckCondition() const override;
};

// Shows once, in the first stage for which its condition holds.
class TutorialConditionalSoftHintView final : public TutorialSoftHintActivator {
public:
    static void Describe(engine::Fields<TutorialConditionalSoftHintView>& fields);
    void OnCreated() override;

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    std::shared_ptr<IHintCondition> _hintCondition;
    std::vector<engine::Ref<engine::Button>> _closeTriggers;
};

// The same, once its button is pressed.
class ConditionalHintTrigger final : public engine::Component {
public:
    static void Describe(engine::Fields<ConditionalHintTrigger>& fields);
    void OnCreated() override;

private:
    engine::Ref<TutorialHintView> _hint;
    engine::Ref<engine::Button> _button;
    shell::TutorialObject _tutorialObject = shell::TutorialObject::StartTimer;
};

// On the card of a place: the first one is pointed at.
class LocationCardHintView final : public TutorialStageListener {
public:
    static void Describe(engine::Fields<LocationCardHintView>& fields);

protected:
    void OnStage(shell::TutorialData& data) override;
    void OnNoTutorial() override { _hint->Hide(); }

private:
    engine::Ref<TutorialHintView> _hint;
    engine::Ref<LocationCardView> _locationCard;
};

// On the button of a booster in a round: the two that are open from the start have words of their own.
class TutorialBoosterButtonHintView final : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialBoosterButtonHintView>& fields);

protected:
    void OnStage(shell::TutorialData& data) override;
    void OnNoTutorial() override { _hint->Hide(); }

private:
    engine::Ref<TutorialHintView> _hint;
    engine::Ref<powers::ActivateBoosterButton> _boosterButton;
};

// Opens the calendar before all else that waits, once a stage asks for it.
class TutorialDailyPopUpActivator final : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialDailyPopUpActivator>&) {}

protected:
    void OnStage(shell::TutorialData& data) override;
};

// A badge, until one of its buttons is pressed.
class TutorialWarning final : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialWarning>& fields);
    void OnCreated() override;

protected:
    void OnStage(shell::TutorialData& data) override { _warning->SetActive(data.warnings.contains(_object)); }

private:
    void OnSeen();

    shell::TutorialObject _object = shell::TutorialObject::StartTimer;
    engine::Ref<engine::Object> _warning;
    std::vector<engine::Ref<engine::Button>> _buttons;
};

// Tells the tutorial that it was pressed, beside whatever else the button does.
class TutorialButtonView final : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<TutorialButtonView>& fields) { fields("buttonType", &TutorialButtonView::_buttonType).Required(); }

protected:
    void OnClick() override;

private:
    shell::TutorialObject _buttonType = shell::TutorialObject::StartTimer;
};

// Runs the tutorial while its page is open, whatever a player's own state is. For sample pages.
class TutorialPreview final : public engine::Component {
public:
    static constexpr bool isCreatedFirst = true;
    static void Describe(engine::Fields<TutorialPreview>&) {}
    void OnCreated() override;
    void OnStarted() override;  // older hints show too
    void OnDestroyed() override;

private:
    std::unique_ptr<shell::TutorialController> controller;
};

}
