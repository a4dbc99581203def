#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/objects/component_type.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class Canvas;
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

// What the tutorial's stages show on the screens. The stages name objects; these stand on them and look, whenever a stage
// begins, whether theirs is meant.
namespace game::screens {

// A speech bubble. Beside something near the edge of the screen it moves in as far as it must.
class TutorialHintView : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialHintView>& fields);

    void Show();
    void Hide();
    void SetTerm(const std::string& term);

    void OnLateFrame() override;

private:
    engine::Ref<engine::Text> _hintText;
    engine::Ref<utilities::animations::DoAnimation> _openAnimation;
    engine::Ref<utilities::animations::DoAnimation> _closeAnimation;
    bool _isOpen = false;
    bool _isClosingsAnimationPlaying = false;
};

// Sees what the running tutorial has set up, now and whenever a stage begins.
class TutorialStageListener : public engine::Component {
public:
    void OnStarted() override;

protected:
    virtual void OnStage(shell::TutorialData& data) = 0;

private:
    void Look();
};

// Something that only the tutorial shows on a screen's object. It is made from its template when it is first seen, so that
// players without a tutorial have nothing of it.
class TutorialHint : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialHint>& fields);

protected:
    void ShowHint(bool isShown);
    void SetHintTerm(std::string term) { hintTerm = std::move(term); }  // in the place of the bubble's own

private:
    engine::Ref<engine::Object> hintView;  // template: a bubble, or a badge
    engine::Ref<engine::Object> made;
    std::string hintTerm;
};

class TutorialSoftHintActivator : public TutorialHint {
public:
    static void Describe(engine::Fields<TutorialSoftHintActivator>& fields);

protected:
    void OnStage(shell::TutorialData& data) override { ShowHint(data.hintObject.contains(_hintType)); }

    shell::TutorialObject _hintType = shell::TutorialObject::StartTimer;
};

// On the fade that covers the screen: what it lifts lies above it, and is all that can be pressed.
class TutorialHardHintController : public engine::Component {
public:
    static TutorialHardHintController* Current() { return current.Get(); }

    void Show(engine::Object& target);
    void Close(engine::Object& target);
    void CloseFade();  // whatever it has lifted is gone

    static void Describe(engine::Fields<TutorialHardHintController>&) {}
    void OnCreated() override;

private:
    inline static engine::Ref<TutorialHardHintController> current;
    std::map<int, engine::Ref<engine::Canvas>> _active;  // by their target: what lifts it
};

// Besides the bubble, its object is all that the player can press.
class TutorialHardHintActivator final : public TutorialSoftHintActivator {
public:
    static void Describe(engine::Fields<TutorialHardHintActivator>& fields) { fields.Include<TutorialSoftHintActivator>(); }
    void OnDestroyed() override;

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    bool isLifted = false;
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
    void OnStarted() override;

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    std::shared_ptr<IHintCondition> _hintCondition;
    std::vector<engine::Ref<engine::Button>> _closeTriggers;
};

// The same, once the button beside it is pressed.
class ConditionalHintTrigger final : public TutorialHint {
public:
    static void Describe(engine::Fields<ConditionalHintTrigger>& fields);
    void OnStarted() override;

protected:
    void OnStage(shell::TutorialData&) override {}

private:
    shell::TutorialObject _tutorialObject = shell::TutorialObject::StartTimer;
};

// On the card of a place: the story's first one is pointed at.
class LocationCardHintView final : public TutorialHint {
public:
    static void Describe(engine::Fields<LocationCardHintView>& fields) { fields.Include<TutorialHint>(); }
    void OnStarted() override;

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    bool IsFarm() const;
};

// On the button of a booster in a round: the two that are open from the start have words of their own.
class TutorialBoosterButtonHintView final : public TutorialHint {
public:
    static void Describe(engine::Fields<TutorialBoosterButtonHintView>& fields) { fields.Include<TutorialHint>(); }
    void OnStarted() override;

protected:
    void OnStage(shell::TutorialData& data) override;

private:
    std::optional<shell::TutorialObject> _hintType;  // none on all others
};

// Opens the calendar before all else that waits, once a stage asks for it.
class TutorialDailyPopUpActivator final : public TutorialStageListener {
public:
    static void Describe(engine::Fields<TutorialDailyPopUpActivator>&) {}

protected:
    void OnStage(shell::TutorialData& data) override;
};

// A badge, until the button beside it is pressed.
class TutorialWarning final : public TutorialHint {
public:
    static void Describe(engine::Fields<TutorialWarning>& fields);
    void OnStarted() override;

protected:
    void OnStage(shell::TutorialData& data) override { ShowHint(data.warnings.contains(_object)); }

private:
    shell::TutorialObject _object = shell::TutorialObject::StartTimer;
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

// The same for what is no button: whatever it is calls this.
class TutorialPassiveButtonView final : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialPassiveButtonView>& fields);
    void OnClick();

private:
    shell::TutorialObject _buttonType = shell::TutorialObject::StartTimer;
};

// Runs stages of its own while its page is open, whatever a player's state is. For sample pages.
class TutorialPreview final : public engine::Component {
public:
    static constexpr bool isCreatedFirst = true;
    static void Describe(engine::Fields<TutorialPreview>& fields) { fields("flow", &TutorialPreview::flow).Required(); }
    void OnCreated() override;
    void OnStarted() override;  // older hints show too
    void OnDestroyed() override;

private:
    shell::TutorialFlow* flow = nullptr;
    std::unique_ptr<shell::TutorialController> controller;
};

}
