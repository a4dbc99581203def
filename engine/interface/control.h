#pragma once

#include "engine/interface/rectangle.h"
#include "engine/tweens/tween.h"

namespace engine {

// What players operate: buttons, toggles, sliders, input fields. Off, it turns grey with all that is below it.
class Control : public Component {
public:
    bool IsInteractable() const { return isInteractable; }
    void SetInteractable(bool value);
    // Also by the groups above it.
    bool LetsPlayerAct() const;
    bool TurnsGrey() const { return turnsGrey; }

    // Whether it gives way under the finger and springs back. Off, something else shows the press.
    void SetGivesWay(bool value) { givesWay = value; }

    Rectangle& Rect() const;

    static void Describe(Fields<Control>& fields);
    void OnDisabled() override;

protected:
    void Squeeze();
    void SpringBack();

private:
    bool isInteractable = true;
    bool turnsGrey = true;
    bool givesWay = true;
    Tween motion;
    mutable Rectangle* rectangle = nullptr;
};

}
