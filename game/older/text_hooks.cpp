/*
 * Lets other code read and write a Text through events that may alter the string in place. With
 * the counter's hooks, the Text holds the bare number: reading "12" yields "x 12", and writing "x
 * 12" stores "12".
 */
#include "game/older/text_hooks.h"

#include "engine/interface/text.h"

namespace game::older {

namespace {

constexpr std::string_view sign = "x ";

}

std::string TextMeshProUGUIExtended::text() const {
    std::string shown = object.GetOrAdd<engine::Text>().Content();
    onTextGet(shown);
    return shown;
}

void TextMeshProUGUIExtended::SetText(std::string value) {
    onTextSet(value);
    object.GetOrAdd<engine::Text>().SetText(value);
}

void AdditionalZuboGFControl::OnCreated() {
    auto& counter = object.GetOrAdd<TextMeshProUGUIExtended>();
    counter.onTextGet.Add(this, &AdditionalZuboGFControl::AddSign);
    counter.onTextSet.Add(this, &AdditionalZuboGFControl::DropSign);
}

void AdditionalZuboGFControl::AddSign(std::string& text) { text.insert(0, sign); }

void AdditionalZuboGFControl::DropSign(std::string& text) {
    // Cuts the first two characters whatever they are, so writers have to include the sign.
    if (text.size() >= sign.size()) text.erase(0, sign.size());
}

}
