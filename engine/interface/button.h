#pragma once

#include "engine/data/bound_operations.h"
#include "engine/interface/control.h"
#include "engine/interface/touches.h"

namespace engine {

// Its object, or one below, needs an image that takes touches:
//
//     <Image sprite="buttons/yellow"/>
//     <Button> <clicked> <call target="../Window" operation="SetActive" value="false"/> </clicked> </Button>
class Button final : public Control, public Pressable {
public:
    AuthoredEvent<> clicked;
    Event<const Touch&> pressed;  // a finger comes down: for what can't wait
    Event<> refused;              // clicked while it is off: it shakes its head, and somebody may say why

    // As a player's click, also while players can't press it.
    void Fire() { clicked(); }
    bool IsPressed() const { return isPressed; }

    static void Describe(Fields<Button>& fields);
    void OnPressed(const Touch&) override;
    void OnReleased(const Touch&) override;
    void OnClicked(const Touch&) override;

    // Whichever a player clicks, just before its own event: for the sound, and a tick in the hand.
    static Event<Button&> anyClicked;

private:
    void Refuse();

    bool isPressed = false;
    bool wasLetAct = false;  // when the press began
};

}
