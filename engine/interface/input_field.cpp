/*
 * Lets a player edit a line of text. Select asks for text input and starts the editing; on each
 * frame OnFrame adds what was typed, looks for a reason to end and blinks the cursor. Changes to
 * the value go through SetValue, which shows them before it tells listeners.
 */
#include "engine/interface/input_field.h"

#include <cmath>

#include "engine/time/time.h"

namespace engine {

void InputField::Describe(Fields<InputField>& fields) {
    fields.Include<Control>();
    fields("value", &InputField::value);
    fields("longest", &InputField::longest).Range(1, 10000);
    fields("text", &InputField::text).Required();
    fields("hint", &InputField::hint);
    fields("cursor", &InputField::cursor);
    fields("selected", &InputField::selected);
}

void InputField::SetValue(std::string_view newValue) {
    if (value == newValue) return;
    value = newValue;
    Show();
    changed(value);
}

void InputField::Select() {
    if (isEdited || !LetsPlayerAct()) return;
    isEdited = true;
    editedSince = Time::Unscaled();
    Input::WantText(true);
    Show();
    selected();
}

void InputField::EndEditing() {
    if (!isEdited) return;
    // Cleared before ended is raised, so a listener that calls EndEditing again returns at once.
    isEdited = false;
    Input::WantText(false);
    Show();
    ended(value);
}

void InputField::OnDisabled() {
    // Switching the field off ends the editing too, or text input would stay wanted.
    EndEditing();
    Control::OnDisabled();
}

void InputField::OnFrame() {
    if (!isEdited) return;
    // Before the checks below, so that letters typed in the frame of a closing touch still reach
    // ended.
    if (!Input::Typed().empty()) Type(Input::Typed());
    const bool isTouchedElsewhere = std::any_of(Input::Touches().begin(), Input::Touches().end(), [&](const Touch& touch) {
        return touch.phase == TouchPhase::Began && Touches::HeldBy(touch.finger) != &object;
    });
    // The space key also confirms, elsewhere.
    const bool isConfirmed = Input::WasPressed(Key::Confirm) && Input::Typed().empty();
    if (isTouchedElsewhere || isConfirmed || Input::WasPressed(Key::Back)) return EndEditing();
    // Seen for the first 0.6 of each second, counted from the start of the editing.
    if (cursor) cursor->object.SetActive(std::fmod(Time::Unscaled() - editedSince, 1.0) < 0.6);
}

void InputField::Type(std::string_view typed) {
    std::u32string characters = RichText::Decode(value);
    for (const char32_t character : RichText::Decode(typed)) {
        if (character == U'\b') {
            if (!characters.empty()) characters.pop_back();
        } else if (character >= U' ' && static_cast<int>(characters.size()) < longest) {
            characters.push_back(character);
        }
    }
    std::string written;
    for (const char32_t character : characters) AppendUtf8(written, character);
    // Once for all that was typed in the frame, so changed is raised at most once.
    SetValue(written);
}

void InputField::Show() {
    if (text) text->SetText(value);
    if (hint) hint->SetActive(value.empty() && !isEdited);
    if (!cursor) return;
    cursor->object.SetActive(isEdited);
    if (!text) return;
    constexpr float gap = 7;
    // The end of the text goes through world space, since cursor and text may have different
    // parents; only x is taken over.
    const Vec3 end = text->transform.ToWorld({text->Reach().max.x + gap, 0, 0});
    cursor->transform.SetPosition({end.x, cursor->transform.Position().y, 0});
}

}
