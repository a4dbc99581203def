#pragma once

#include <vector>

#include "engine/events/event.h"
#include "game/shell/names/locations.h"
#include "game/shell/names/mode_types.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Image;
class Text;
}
namespace game::rounds {
class PregameHeaderInfo;
class TaskInfoTab;
}

namespace game::screens {

class NextLevelInfoChosenBoostersPreview;
class NextLevelSkinInfoView;

// What the next round is about: its mode, the level's three tasks with what they pay, and the button that starts it.
class PregameWindow final : public utilities::windows::WindowBehavior {
public:
    // The next one: of the tutorial while its place is chosen, else of the story.
    static void OpenWithCurrentLevel();
    static void OpenCurrentStoryLevel();
    // One that the player has pointed at.
    static void OpenSelectedLevel(int mapId, int levelId);
    static void OpenWithTutorialLevel(int levelId);

    void OpenMenuWithStoryLevel(int mapId, int levelId, bool showTasksProgressBar);
    void Play();
    void PlayLevelWithReward();  // for a film: costs no energy

    static engine::Event<> onHidden;  // rewards may have been taken here
    inline static engine::Event<int> onOpenedWithTutorialLevel;

    static void Describe(engine::Fields<PregameWindow>& fields);

protected:
    void Hide() override;

private:
    void ShowMode(shell::GameModeTypes mode, shell::Locations place);
    void ShowTutorialLevel(int levelId);
    void PlayLevel(bool isReward) const;
    void SendSceneStartAnalytics() const;

    engine::Ref<engine::Text> playText;
    engine::Ref<engine::Text> _modeName;
    engine::Ref<engine::Text> _modeDescription;
    engine::Ref<engine::Image> _modeIcon;
    engine::Ref<engine::Image> pattern;  // both in the place's colour
    engine::Ref<engine::Image> shine;
    engine::Ref<NextLevelSkinInfoView> _skinInfoView;
    engine::Ref<NextLevelInfoChosenBoostersPreview> _boosterPreview;
    std::vector<engine::Ref<rounds::PregameHeaderInfo>> _headers;
    std::vector<engine::Ref<rounds::TaskInfoTab>> _tasks;

    int mapId = 0;
    int levelId = 0;
    bool isTutorial = false;
};

// On a text whose "$" is how many seconds that magnet gives.
class AutoPlayTimeBonusText : public engine::Component {
public:
    void OnEnabled() override;
};

}
