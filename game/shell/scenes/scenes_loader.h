#pragma once

#include <string>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/component_type.h"

namespace engine {
class CanvasGroup;
class Text;
}

namespace game::shell {

// Covers the screen while scenes change. Each scene has its own, which begins closed and opens by itself, unless
// there is nothing behind it to see. LoadScreenLink leads to it.
//
// The last request wins: a cover that opens closes again at once, one that closes does so and then opens. What comes
// back is over when the cover stands as asked, when it was asked for the other, or when its scene has gone.
class ScenesLoader : public engine::Component {
public:
    static void Describe(engine::Fields<ScenesLoader>& fields);

    bool isShowed() const { return _isShowed; }
    float Opacity() const;
    engine::RoutineHandle Show(bool isNeedAdvice);
    engine::RoutineHandle Hide();

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    engine::Routine Fade(bool isNeedAdvice);
    engine::Routine UnFade();
    std::string ChooseLine(bool isNeedAdvice) const;
    void SendSceneLoadedAnalytics(int sceneBuildId, const std::string& path);

    engine::Ref<engine::CanvasGroup> fade;                // everything
    engine::Ref<engine::Object> scenery;                  // moves, so it is there only while it can be seen
    engine::Ref<engine::CanvasGroup> loadingIcoContainer;
    engine::Ref<engine::Text> adviceText;
    engine::Ref<engine::CanvasGroup> adviceGroup;         // around it
    engine::Term _defaultLoadingTerm;
    bool opensAtStart = true;

    std::vector<std::string> adviceTerms;
    bool _isShowed = true;  // also while it opens
    bool isWanted = true;   // what was asked for last
    engine::RoutineHandle closing;
    engine::RoutineHandle opening;
};

// Turns the icon of the loading screen, for as long as the cover takes to close.
class LoadingIcoRotation : public engine::Component {
public:
    static void Describe(engine::Fields<LoadingIcoRotation>&) {}
    void OnStarted() override;

private:
    engine::Routine Turn();
};

// The mascot on the cover chews.
class ChewingMascot : public engine::Component {
public:
    static void Describe(engine::Fields<ChewingMascot>& fields);
    void OnFrame() override;

private:
    engine::Ref<engine::Object> lip;  // hangs from the mouth's upper edge
};

// Falls into its mouth, again and again, in time with its bites.
class FallingFood : public engine::Component {
public:
    static void Describe(engine::Fields<FallingFood>& fields);
    void OnFrame() override;

private:
    engine::Vec2 from{0, 1800};  // within its parent
    engine::Vec2 into{0};
    float every = 1.68f;  // seconds: three bites
    float late = 0;       // seconds after the first
};

// The mascot looks at what it eats next.
class WatchingEyes : public engine::Component {
public:
    static void Describe(engine::Fields<WatchingEyes>& fields);
    void OnLateFrame() override;

private:
    engine::Ref<engine::Object> eyes;  // in whose middle it would look straight ahead
    engine::Ref<engine::Object> food;  // holds all that falls
};

}
