#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace engine {
class Camera;
class Image;
class Slider;
class Sprite;
class Text;
}
namespace game::skins {
struct BaseSkin;
}

namespace game::screens {

class SkinLevelLabel;

// A piece of scenery on the tray, for the skins that live there.
class SkinPreviewLocation : public engine::Component {
public:
    bool ContainsSkin(int skinId) const;

    static void Describe(engine::Fields<SkinPreviewLocation>& fields);

private:
    std::vector<int> skins;
};

// A skin alive on its tray: a small scene away from everything, which a camera of its own draws into the picture. It moves
// on while the game stands still, and is gone while nobody looks.
class SkinPreview : public engine::Component {
public:
    void SetSkin(const skins::BaseSkin& skin, int skinId);
    // It ducks into its hole and jumps out anew.
    void Celebrate();

    static void Describe(engine::Fields<SkinPreview>& fields);
    void OnEnabled() override;
    void OnDisabled() override;
    void OnCanvasChanged() override { fittedTo = {0, 0}; }
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void MakeTray();
    void FitCamera();
    void Update3DPreview(const skins::BaseSkin& skin);
    void CheckAbilities(const skins::BaseSkin& skin);
    void UpdateLevelBar(const skins::BaseSkin& skin);
    void CheckPreviewLocations(int skinId);

    engine::Ref<engine::Object> tray;  // template
    engine::Ref<engine::Image> picture;
    engine::Ref<engine::Text> skinName;
    engine::Ref<engine::Image> ability;            // the sign of the booster that does the same
    const engine::Sprite* otherAbility = nullptr;  // or of any other superpower, once the skin has it
    engine::Ref<engine::Object> levelBar;
    engine::Ref<engine::Image> bar;
    const engine::Sprite* defaultBar = nullptr;
    const engine::Sprite* completedBar = nullptr;  // at the last level
    engine::Ref<SkinLevelLabel> level;
    engine::Ref<engine::Object> maxLevelFrame;
    float uprightSize = 1.5f;  // of what the camera shows, from the middle to the edge
    float wideSize = 3;
    float wideScale = 1.9f;  // of the tray, against the upright one

    engine::Ref<engine::Object> madeTray;
    engine::Ref<engine::Camera> skinsPreviewCamera;
    engine::Ref<engine::Object> skinParent;  // the hole
    engine::Ref<engine::Object> currentRenderingSkin;
    engine::Ref<engine::Object> shownLook;  // its template
    engine::Vec2 fittedTo{0};  // pixels
};

}
