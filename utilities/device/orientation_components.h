#pragma once

#include <vector>

#include "engine/objects/component_type.h"
#include "utilities/device/safe_area_utility.h"
#include "utilities/device/screen_orientation_utility.h"

namespace utilities::device {

// Does one thing upright and another one wide: when it is created, and whenever the screen turns. The game's own
// components derive from those below where they mean something else by an unknown orientation.
class OrientationComponent : public engine::Component {
public:
    void OnCreated() override;

protected:
    virtual void ToPortrait() = 0;
    virtual void ToLandscape() = 0;
    virtual bool IsPortraitWhenUnknown() const { return false; }

    void Apply();
};

// Shows one of two objects.
class OrientationBranch : public OrientationComponent {
public:
    engine::Object* portrait() const { return _portrait.Get(); }
    engine::Object* landscape() const { return _landscape.Get(); }

    static void Describe(engine::Fields<OrientationBranch>& fields);
    // When both branches have been created.
    void OnCreated() override {}
    void OnStarted() override { OrientationComponent::OnCreated(); }

protected:
    void ToPortrait() override { Show(true); }
    void ToLandscape() override { Show(false); }

private:
    void Show(bool isPortrait);

    engine::Ref<engine::Object> _portrait;
    engine::Ref<engine::Object> _landscape;
};

// Moves its object out of the screen's borders, and others by the same way. Without borders nothing moves.
class SafeAreaAnchors : public OrientationComponent {
public:
    static void Describe(engine::Fields<SafeAreaAnchors>& fields);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void ToPortrait() override { separate ? Offset(anchorsPortrait, portrait) : ToLandscape(); }
    void ToLandscape() override { Offset(anchors, landscape); }
    virtual bool ReturnsWhenDisabled() const { return onEnable; }

private:
    using Rectangle = engine::Rectangle;
    struct Linked {
        engine::Ref<Rectangle> rectangle;
        engine::Vec2 home{0};
    };

    void Offset(Anchors edges, const std::vector<Linked>& links);
    Rectangle& Own() { return object.GetOrAdd<Rectangle>(); }

    bool onEnable = false;   // again at each activation, and home when it is switched off
    bool separate = false;   // the two for upright screens count; else the others serve both
    Anchors anchors = Anchors::None;
    Anchors anchorsPortrait = Anchors::None;
    bool isSoftOffset = false;  // only as far as needed
    std::vector<engine::Ref<Rectangle>> landscapeLinks;
    std::vector<engine::Ref<Rectangle>> portraitLinks;

    std::vector<Linked> landscape;
    std::vector<Linked> portrait;
    engine::Vec2 _anchoredPosition{0};
};

// Shrinks its object by the screen's borders.
class SafeAreaResize : public OrientationComponent {
public:
    static void Describe(engine::Fields<SafeAreaResize>& fields);
    void OnCreated() override;
    void OnEnabled() override;

protected:
    void ToPortrait() override { separate ? Resize(anchorsPortrait) : ToLandscape(); }
    void ToLandscape() override { Resize(anchorsLandscape); }

private:
    void Resize(Anchors edges);

    bool onEnable = false;
    bool separate = false;
    Anchors anchorsLandscape = Anchors::None;
    Anchors anchorsPortrait = Anchors::None;

    engine::Vec2 _sizeDelta{0};
};

void RegisterDevice();

}
