#pragma once

#include <string>
#include <vector>

#include "engine/objects/ref.h"

namespace engine {

class Collider;
class ComponentType;
class Object;
class Routine;
class RoutineHandle;
class Transform;

// What an object does. A feature derives from it and overrides just the calls that it needs:
// which ones a class overrides is found out when it is compiled, and the others cost nothing.
class Component : public Tracked {
public:
    ~Component() override;

    Object& object;
    Transform& transform;

    // Once, when the object is first active. After it, at every activation: enabled.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Once, at the beginning of the next frame, before the first of the three calls below.
    virtual void OnStarted() {}

    virtual void OnPhysicsStep() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}

    virtual void OnDisabled() {}
    // Once, and only if created has run. The object is still whole.
    virtual void OnDestroyed() {}

    // For the object that has the trigger, and for the object of the body that the trigger belongs to.
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    // The first touch of two solid bodies.
    virtual void OnTouched(Collider&) {}

    // The world placement is about to differ from what was last read. Called once until it is read again.
    virtual void OnMoved() {}
    // For interface components: the own rectangle got another size; a canvas above changed.
    virtual void OnResized() {}
    virtual void OnCanvasChanged() {}

    virtual void OnPaused(bool) {}
    virtual void OnQuit() {}

    // For the validation of all data: what is wrong with the authored values, beyond what fields check by themselves.
    virtual void Validate(std::vector<std::string>& /*problems*/) const {}

    // The component's own switch, and whether it is on together with its object and all parents.
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool value);
    bool IsActive() const;
    bool IsCreated() const { return isCreated; }
    bool IsStarted() const { return isStarted; }

    const ComponentType& Type() const { return *type; }

    // The first step runs inside the call. On an inactive object nothing runs and a warning is logged.
    // The routine ends with its component or when its object is switched off.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

protected:
    // Only the engine makes components: it says beforehand where they belong.
    Component();

    // Between the enabled and the disabled call: for what is registered in the one and taken back in the other.
    bool IsLive() const { return isLive; }

    // The destroyed call then comes even if the object was never active: for what is used in spite of that.
    void ExpectDestroyedCall() { expectsDestroyed = true; }

private:
    friend class Object;
    friend class Lifecycle;
    friend class CallList;

    static Object* birthplace;

    const ComponentType* type = nullptr;
    int callSlots[3] = {-1, -1, -1};  // the place in the lists of physics-step, frame and late calls

    bool isEnabled : 1 = true;
    bool isCreated : 1 = false;
    bool isLive : 1 = false;
    bool isStarted : 1 = false;
    bool isDying : 1 = false;      // stays off, whatever its last calls do
    bool isDestroyed : 1 = false;  // its last call has begun
    bool expectsDestroyed : 1 = false;
    bool hasRoutines : 1 = false;
};

}
