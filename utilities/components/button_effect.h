#pragma once

#include <optional>

#include "engine/interface/touches.h"
#include "engine/tweens/tween.h"

namespace utilities::components {

// A button that shrinks under the finger and springs back. The one that leads on can also pulse while it waits:
//
//     <Button .../> <components.ButtonEffect bounce="true"/>
//
// It moves the object's scale, also while the game stands still, in place of what buttons do by themselves.
class ButtonEffect : public engine::Component, public engine::Pressable {
public:
    bool isStop = false;         // the pulse rests until StartBounce
    bool notScaleReset = false;  // each time it is switched on, the scale it finds becomes its rest scale
    float koef = 0.9f;           // of the rest scale, while pressed
    engine::Ease easeDown = engine::Ease::QuartIn;
    engine::Ease easeUp = engine::Ease::ElasticOut;

    bool bounce = false;
    float bounceKoef = 1.1f;  // of the rest scale, at the top
    float bounceTime = 1;     // seconds for one half
    engine::Ease loopEase = engine::Ease::ExpoOut;
    bool randomTime = false;  // `bounceTime` changes by up to a tenth at each showing, so that neighbours don't pulse in step

    bool customStartScale = false;  // `startScale` is authored, not found
    engine::Vec3 startScale{1};

    void StartBounce();
    void Bounce();
    void Stop();  // at its rest size
    void SetStartScale(engine::Vec3 scale);

    static void Describe(engine::Fields<ButtonEffect>& fields);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { motion.Kill(); }
    void OnPressed(const engine::Touch&) override;
    void OnReleased(const engine::Touch&) override;

private:
    engine::Tween& ScaleBy(float factor, float seconds, engine::Ease ease);
    engine::Vec3 Scale() const;
    void SetScale(engine::Vec3 value);
    void TakeRestScale();

    bool isPressed = false;
    engine::Tween motion;
    std::optional<engine::Vec3> leftAt;  // the last scale that came from here
};

}
