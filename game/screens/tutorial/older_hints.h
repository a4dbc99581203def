#pragma once

#include <string>
#include <vector>

#include "engine/objects/component_type.h"

// Badges from before the tutorial had stages: "new, have a look". Each shows until it was used, some only after another one.
// No screen of the game lists any, so players see them on the tutorial's sample page alone.
namespace game::screens {

struct HintsPrefs {
    static bool IsHintActivated(const std::string& name);
    static void SaveHintActivated(const std::string& name);
};

// What another badge must be like first.
struct HintConditionData {
    std::string name;  // none: nothing has to be
    bool state = true;  // used, or not yet

    bool IsCompleted() const { return name.empty() || HintsPrefs::IsHintActivated(name) == state; }
    static void Describe(engine::Fields<HintConditionData>& fields);
};

class HintView : public engine::Component {
public:
    static void Describe(engine::Fields<HintView>& fields);

    void TryShow();
    void TemporaryHide();
    void Use();  // it has done its work, for ever

    void OnCreated() override;

private:
    std::string _name;
    HintConditionData _condition;
    bool _temporaryHidden = false;
};

class HintsController {
public:
    static void AddView(HintView& view) { views.push_back(&view); }
    static void UpdateViews();

private:
    inline static std::vector<engine::Ref<HintView>> views;
};

// For a button that leaves all this out.
class TutorialDistance : public engine::Component {
public:
    static void Describe(engine::Fields<TutorialDistance>& fields);
    void SkipTutorial();
};

}
