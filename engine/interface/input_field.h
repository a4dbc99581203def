#pragma once

#include <string>

#include "engine/data/bound_operations.h"
#include "engine/interface/control.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"

namespace engine {

// A text that players write. A touch selects it; Enter, the back key or a touch elsewhere ends the editing.
class InputField final : public Control, public Pressable {
public:
    AuthoredEvent<> selected;
    Event<const std::string&> changed;
    Event<const std::string&> ended;

    const std::string& Value() const { return value; }
    void SetValue(std::string_view newValue);
    bool IsEdited() const { return isEdited; }
    void Select();
    void EndEditing();

    static void Describe(Fields<InputField>& fields);
    void OnCreated() override { Show(); }
    void OnClicked(const Touch&) override { Select(); }
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Type(std::string_view typed);
    void Show();

    std::string value;
    int longest = 24;  // characters
    Ref<Text> text;
    Ref<Object> hint;       // shown while nothing is written
    Ref<Rectangle> cursor;  // blinks behind the text while it is edited
    bool isEdited = false;
    double editedSince = 0;
};

}
