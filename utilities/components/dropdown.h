#pragma once

#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Rectangle;
class Text;
}

namespace utilities::components {

class TemplateList;

// The open list of a Dropdown. It fills its canvas, so that a touch beside the board closes it.
class DropdownList final : public engine::Component {
public:
    engine::Ref<engine::Button> back;
    engine::Ref<engine::Rectangle> board;
    engine::Ref<TemplateList> options;

    static void Describe(engine::Fields<DropdownList>& fields);
};

// One of several, chosen from a list that opens below, or above where there is no room. `interface/dropdown` is a whole one.
// The list lies on the canvas, as a scroll view around the dropdown would cut it off.
class Dropdown final : public engine::Component {
public:
    engine::Event<int> changed;  // the player has chosen

    int Value() const { return value; }
    void SetOptions(std::vector<std::string> names);  // the first one is chosen
    void SetValue(int newValue);

    static void Describe(engine::Fields<Dropdown>& fields);
    void OnCreated() override;
    void OnDisabled() override { Close(); }

private:
    void Open();
    void Close();
    void Choose(int newValue);
    void PlaceBoard(engine::Rectangle& board) const;

    engine::Ref<engine::Text> caption;
    engine::Ref<DropdownList> list;  // template
    int rowsSeen = 3;                // of the list, as high as the dropdown

    std::vector<std::string> options;
    int value = 0;
    engine::Ref<engine::Object> openList;
};

}
