/*
 * Shows a chosen name and opens a list of all of them on the canvas above. A click leads to Open,
 * which copies the template, places its board and fills in the rows; a row leads to Choose, and a
 * touch on `back` only closes. `openList` tells whether a list is there. Setting options or a
 * value from code doesn't raise `changed`; only a choice by the player does.
 */
#include "utilities/components/dropdown.h"

#include <algorithm>

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/text.h"
#include "utilities/components/template_list.h"

namespace utilities::components {

using engine::Vec2;

void DropdownList::Describe(engine::Fields<DropdownList>& fields) {
    fields("back", &DropdownList::back).Required();
    fields("board", &DropdownList::board).Required();
    fields("options", &DropdownList::options).Required();
}

void Dropdown::Describe(engine::Fields<Dropdown>& fields) {
    fields("caption", &Dropdown::caption).Required();
    fields("list", &Dropdown::list).Required();
    fields("rowsSeen", &Dropdown::rowsSeen).Range(1, 20);
}

void Dropdown::OnCreated() { object.Get<engine::Button>()->clicked.Add(this, &Dropdown::Open); }

void Dropdown::SetOptions(std::vector<std::string> names) {
    options = std::move(names);
    SetValue(0);
}

void Dropdown::SetValue(int newValue) {
    value = newValue;
    // A number past the end, as with no options at all, shows an empty caption but is still kept
    // as the value.
    caption->SetText(value < static_cast<int>(options.size()) ? options[value] : "");
}

void Dropdown::Open() {
    engine::Canvas* const canvas = engine::Canvas::Above(object);
    // A click while the list is open does nothing. PlaceBoard relies on the canvas found here.
    if (openList || !canvas) return;
    auto& opened = engine::Instantiate(*list, &canvas->object);
    openList = &opened.object;
    opened.back->clicked.Add(this, &Dropdown::Close);
    PlaceBoard(*opened.board);
    int next = 0;
    opened.options->Show<engine::Object>(options, [&](engine::Object& row, const std::string& name) {
        // Rows get the dropdown's own height, by which PlaceBoard reckons the board.
        row.Get<engine::Rectangle>()->SetHeight(object.Get<engine::Rectangle>()->Size().y);
        auto& text = *row.GetBelow<engine::Text>();
        text.SetSize(caption->Size());
        text.SetText(name);
        // The number is taken when the row is filled, so each row keeps its own.
        row.Get<engine::Button>()->clicked.AddFunction(this, [this, number = next++] { Choose(number); });
    });
}

void Dropdown::PlaceBoard(engine::Rectangle& board) const {
    const engine::Canvas& canvas = *engine::Canvas::Above(object);
    const engine::Area own = object.Get<engine::Rectangle>()->OnScreen();
    const float rows = static_cast<float>(std::min<int>(rowsSeen, static_cast<int>(options.size())));
    const float height = own.Size().y * rows;
    // Screen y grows upwards. A dropdown from 100 to 140 with three rows needs 120, finds only 100
    // below, and the board stands on its top edge at 140. From 300 up, it hangs from 300 down to
    // 180.
    const bool hasRoom = own.min.y >= height;
    board.SetAnchors(Vec2(0), Vec2(0));
    board.SetPivot({0, hasRoom ? 1 : 0});
    // Pixels on the screen become canvas units: 120 at a scale of 2 is 60.
    board.SetSize(Vec2(own.Size().x, height) / canvas.Scale());
    board.SetAnchoredPosition(Vec2(own.min.x, hasRoom ? own.min.y : own.max.y) / canvas.Scale());
}

// Waits for the end of the frame, as the click that leads here can come from a button inside the
// list.
void Dropdown::Close() { engine::DestroyAtFrameEnd(openList.Get()); }

void Dropdown::Choose(int newValue) {
    Close();
    SetValue(newValue);
    // Comes last, so listeners already find the new value and caption. Choosing the same option
    // again raises it too.
    changed(newValue);
}

}
