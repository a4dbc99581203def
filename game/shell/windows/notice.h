#pragma once

#include <string>

#include "engine/objects/component_type.h"
#include "engine/objects/object.h"

namespace engine {
class Text;
}

namespace game::shell {

// A few words that rise from the middle of the screen and fade: thanks, or what something still waits for. There is one at
// a time, until the next touch or back press, or until a window opens.
class Notice : public engine::Component {
public:
    static void Say(const std::string& term, const std::string& value = {});
    // The same from the upper edge, clear of the top bar and of titles, for what happens in the middle.
    static void SayAbove(const std::string& term, const std::string& value = {});

    static void Describe(engine::Fields<Notice>& fields);
    void OnCreated() override;
    void OnFrame() override;

private:
    engine::Ref<engine::Text> words;
    int saidAt = 0;  // a moment of the back key's

    inline static engine::Ref<engine::Object> shown;
};

// On a button that is off at times: a tap on it then tells why. With `always`, each tap does, for what only looks like a
// button.
class WhyNot : public engine::Component {
public:
    static void Describe(engine::Fields<WhyNot>& fields);
    void OnStarted() override;

    void SetTerm(std::string value) { term = std::move(value); }
    void SetValue(std::string newValue) { value = std::move(newValue); }  // "$" in the words

private:
    void Tell() { Notice::Say(term, value); }
    void ShakeAndTell();

    std::string term;
    std::string value;
    bool always = false;
};

}
