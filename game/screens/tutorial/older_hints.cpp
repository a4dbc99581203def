/*
 * Shows hints of the older tutorial and remembers for good which were used. UpdateViews goes
 * through the views and lets each decide in TryShow, unless the tutorial is completed, which hides
 * them all.
 */
#include "game/screens/tutorial/older_hints.h"

#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/shell/tutorial/older_tutorial.h"

namespace game::screens {

namespace {

std::string KeyOf(const std::string& name) { return "_HINT_ACTIAVTED_" + name; }  // spelt so in every save

}

bool HintsPrefs::IsHintActivated(const std::string& name) { return engine::Preferences::GetBool(KeyOf(name)); }
void HintsPrefs::SaveHintActivated(const std::string& name) { engine::Preferences::SetBool(KeyOf(name), true); }

void HintConditionData::Describe(engine::Fields<HintConditionData>& fields) {
    fields("name", &HintConditionData::name);
    fields("state", &HintConditionData::state);
}

void HintView::Describe(engine::Fields<HintView>& fields) {
    fields("name", &HintView::_name).Required();
    fields("condition", &HintView::_condition);
    fields.Operation("Use", &HintView::Use);
    fields.Operation("TemporaryHide", &HintView::TemporaryHide);
}

// Hidden from the start, until UpdateViews finds that its time has come.
void HintView::OnCreated() { object.SetActive(false); }

void HintView::TryShow() { object.SetActive(!_temporaryHidden && !HintsPrefs::IsHintActivated(_name) && _condition.IsCompleted()); }

void HintView::TemporaryHide() {
    // Kept only in this object, whereas Use writes to the preferences.
    _temporaryHidden = true;
    object.SetActive(false);
}

void HintView::Use() {
    // Saved before the update, because TryShow reads it back: that is what hides this view, and
    // others of the same name.
    HintsPrefs::SaveHintActivated(_name);
    HintsController::UpdateViews();
}

void HintsController::UpdateViews() {
    // Views that no longer exist go first, since the loop below uses each one without a test.
    std::erase_if(views, [](const engine::Ref<HintView>& view) { return !view; });
    const bool isOver = shell::OlderTutorial::IsCompleted();
    for (const engine::Ref<HintView>& view : views) isOver ? view->object.SetActive(false) : view->TryShow();
}

void TutorialDistance::Describe(engine::Fields<TutorialDistance>& fields) {
    fields.Operation("SkipTutorial", &TutorialDistance::SkipTutorial);
}

void TutorialDistance::SkipTutorial() {
    shell::OlderTutorial::Skip();
    HintsController::UpdateViews();
}

}
