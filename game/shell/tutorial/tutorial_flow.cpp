/*
 * Opens menu objects by the number of rounds won, and switches each between its open and closed
 * look. The thresholds lie in the asset that also holds the tutorial's stages.
 */
#include "game/shell/tutorial/tutorial_flow.h"

#include "engine/objects/object.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::shell {

void TutorialFlow::Describe(engine::Fields<TutorialFlow>& fields) {
    fields("wins", &TutorialFlow::wins).Required();
    fields("overlay", &TutorialFlow::overlay).Required();
    fields("stages", &TutorialFlow::stages);
}

bool TutorialFlow::IsActiveObject(TutorialObject type) {
    const auto& wins = engine::Resources::Load<TutorialFlow>()->wins;
    const auto needed = wins.find(type);
    // With a threshold of 3, two wins keep it closed and the third opens it.
    return needed == wins.end() || UserStatsPrefs::WinsCount.Get() >= needed->second;
}

void TutorialObjectDisabler::Describe(engine::Fields<TutorialObjectDisabler>& fields) {
    fields("object", &TutorialObjectDisabler::_object).Required();
    fields("defaultState", &TutorialObjectDisabler::_defaultState).Required();
    fields("tutorialDisabledState", &TutorialObjectDisabler::_tutorialDisabledState);
}

// Decided once, at creation: a later win doesn't change an object that already stands.
void TutorialObjectDisabler::OnCreated() {
    const bool isOpen = TutorialFlow::IsActiveObject(_object);
    _defaultState->SetActive(isOpen);
    if (_tutorialDisabledState) _tutorialDisabledState->SetActive(!isOpen);
}

}
