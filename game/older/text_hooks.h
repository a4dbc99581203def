#pragma once

#include <string>

#include "engine/events/event.h"
#include "engine/objects/component_type.h"

namespace game::older {

// Beside a Text: whoever reads and writes it here goes by the hooks, and each may change the words on their way.
class TextMeshProUGUIExtended final : public engine::Component {
public:
    engine::Event<std::string&> onTextGet;
    engine::Event<std::string&> onTextSet;

    std::string text() const;
    void SetText(std::string value);
};

// A counter that shows its number alone, while all others read and write "x 12".
class AdditionalZuboGFControl final : public engine::Component {
public:
    void OnCreated() override;

private:
    void AddSign(std::string& text);
    void DropSign(std::string& text);
};

}
