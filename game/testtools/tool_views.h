#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/interface/input_field.h"

namespace utilities::components {
class Dropdown;
}

namespace game::testtools {

// What the panel's rows are made of.
class UiPrefabsBase : public engine::Asset {
public:
    static constexpr const char* resource = "TestTools/UiPrefabsBase";
    static void Describe(engine::Fields<UiPrefabsBase>& fields);

    engine::Ref<engine::Object> toolView;  // a row, with a ToolView
    engine::Ref<engine::Object> button, toggle, dropdown, inputField, text;
};

class ToolView : public engine::Component {
public:
    static void Describe(engine::Fields<ToolView>& fields);

    engine::Ref<engine::Object> contentTransform;  // of its controls
    engine::Ref<engine::Text> nameText;
    engine::Ref<engine::Object> shade;  // of every second row
};

// A number that testers write.
class ToolInputField {
public:
    explicit ToolInputField(engine::InputField& field) : field(&field) {}

    std::optional<int> TryGetInt() const;  // none: the text is something else, and stays
    void ClearInput() const;

private:
    engine::Ref<engine::InputField> field;
};

// Puts a row together, one control after the other.
class ToolViewsBuilder {
public:
    explicit ToolViewsBuilder(engine::Object& contentTransform);

    void SetToolName(const std::string& name);
    engine::Ref<engine::Text> AddText(const std::string& content);
    void AddButton(const std::string& content, std::function<void()> onClick);
    void AddToggle(bool isEnabled, std::function<void(bool)> onValueChanged);
    engine::Ref<utilities::components::Dropdown> AddDropdown(std::vector<std::string> values);
    ToolInputField AddInputField(const std::string& hintContent);

private:
    engine::Object& Add(const engine::Ref<engine::Object>& control, std::string_view content);

    const UiPrefabsBase& _base;
    ToolView& _instance;
};

}
