#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Fades its object with all that is below, and switches whether fingers reach it.
class CanvasGroup final : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float value);
    // Off: buttons and the like look and act disabled.
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool value);
    // Off: touches pass through to what lies below.
    bool TakesTouches() const { return takesTouches; }
    void SetTakesTouches(bool value) { takesTouches = value; }

    // What holds for `object`, through all groups above it.
    static bool LetsInteract(const Object& object);

    static void Describe(Fields<CanvasGroup>& fields);
    void OnEnabled() override { Mark(); }
    void OnDisabled() override { Mark(); }

private:
    friend class CanvasDrawing;

    void Mark();

    float alpha = 1;
    bool isInteractable = true;
    bool takesTouches = true;
};

}
