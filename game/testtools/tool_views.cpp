/*
 * Builds the rows of the panel from templates. Constructing a ToolViewsBuilder clones an empty
 * row, and its Add methods clone controls into that row, write their texts and bind the callbacks.
 * SetToolName has to come before the controls, since each is named after the row as it is called
 * at that moment. Dropdowns and fields are handed back, so that a callback can read them later.
 */
#include "game/testtools/tool_views.h"

#include "engine/interface/button.h"
#include "engine/interface/toggle.h"
#include "utilities/components/dropdown.h"

namespace game::testtools {

// The builder dereferences these templates without a check, which is why none may be missing.
void UiPrefabsBase::Describe(engine::Fields<UiPrefabsBase>& fields) {
    fields("toolView", &UiPrefabsBase::toolView).Required();
    fields("button", &UiPrefabsBase::button).Required();
    fields("toggle", &UiPrefabsBase::toggle).Required();
    fields("dropdown", &UiPrefabsBase::dropdown).Required();
    fields("inputField", &UiPrefabsBase::inputField).Required();
    fields("text", &UiPrefabsBase::text).Required();
}

void ToolView::Describe(engine::Fields<ToolView>& fields) {
    fields("contentTransform", &ToolView::contentTransform).Required();
    fields("nameText", &ToolView::nameText).Required();
    fields("shade", &ToolView::shade).Required();
}

std::optional<int> ToolInputField::TryGetInt() const {
    std::string_view text = field->Value();
    text = engine::NextPart(text, '\n');  // without blanks around it
    // "+5" goes on as "5". "+-5" keeps its plus, since without it the text would pass for -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    int number = 0;
    if (!engine::ReadNumber(text, number)) return {};
    return number;
}

void ToolInputField::ClearInput() const { field->SetValue(""); }

// _base is declared before _instance, and has to be: it is loaded first, and the row is cloned
// from its template.
ToolViewsBuilder::ToolViewsBuilder(engine::Object& contentTransform)
    : _base(*engine::Resources::Load<UiPrefabsBase>()),
      _instance(*engine::Instantiate(*_base.toolView, &contentTransform).Get<ToolView>()) {
    _instance.shade->SetActive(_instance.object.Index() % 2 == 1);
}

// Its name says where it is, for scripts: "Game Speed Changer Stop".
engine::Object& ToolViewsBuilder::Add(const engine::Ref<engine::Object>& control, std::string_view content) {
    engine::Object& added = engine::Instantiate(*control, _instance.contentTransform.Get());
    added.name = fmt::format("{} {}", _instance.object.name, content);
    return added;
}

void ToolViewsBuilder::SetToolName(const std::string& name) {
    _instance.object.name = name;
    _instance.nameText->SetText(name);
}

engine::Ref<engine::Text> ToolViewsBuilder::AddText(const std::string& content) {
    auto* const text = Add(_base.text, "Text").Get<engine::Text>();
    text->SetText(content);
    return text;
}

void ToolViewsBuilder::AddButton(const std::string& content, std::function<void()> onClick) {
    engine::Object& button = Add(_base.button, content);
    button.GetBelow<engine::Text>()->SetText(content);
    button.Get<engine::Button>()->clicked.AddFunction(&button, std::move(onClick));
}

void ToolViewsBuilder::AddToggle(bool isEnabled, std::function<void(bool)> onValueChanged) {
    auto& toggle = *Add(_base.toggle, "Toggle").Get<engine::Toggle>();
    // Set silently and before the callback is bound, so building a row changes nothing in the
    // game.
    toggle.SetSilently(isEnabled);
    toggle.changed.AddFunction(&toggle, std::move(onValueChanged));
}

engine::Ref<utilities::components::Dropdown> ToolViewsBuilder::AddDropdown(std::vector<std::string> values) {
    auto* const dropdown = Add(_base.dropdown, "Choice").Get<utilities::components::Dropdown>();
    dropdown->SetOptions(std::move(values));
    return dropdown;
}

ToolInputField ToolViewsBuilder::AddInputField(const std::string& hintContent) {
    engine::Object& field = Add(_base.inputField, "Number");
    // The template needs an object named Hint with a Text on it, as the result is used unchecked.
    field.Find("Hint")->Get<engine::Text>()->SetText(hintContent);
    return ToolInputField(*field.Get<engine::InputField>());
}

}
