#pragma once

#include <memory>
#include <vector>

#include "engine/objects/object.h"

namespace engine {

// Makes and ends what lives, and tells components about it. The frame calls it; features use Object.
class Lifecycle {
public:
    // Objects that are built without any call, as in a template or a scene file.
    static Object& Build(std::string name, Object* parent);
    static Component& BuildComponent(Object& object, const ComponentType& type);
    static Object& BuildCopy(const Object& original);
    // A template stays as it is for the run: a full object that gets no calls.
    static void MakeTemplate(Object& top);

    // Puts built objects into a scene, then runs their created and enabled calls.
    static void Enter(Scene& scene, std::span<Object* const> objects);
    static void EnterUnder(Object* parent, Object& object);  // without a parent: at the top of the current scene

    // All disabled and destroyed calls; the memory goes at the end of the frame.
    static void Leave(Scene& scene);
    static void End(Object& object);
    static void End(Component& component);
    static void EndLater(Object& object, double gameTime);

    static void RunStartedCalls();
    static void RunPhysicsStepCalls();
    static void RunFrameCalls();
    static void RunLateFrameCalls();
    static void TellPaused(bool isPaused);
    static void TellQuit();
    static void DestroyWhatIsDue();  // requests for later
    static void FreeTheDead();       // so many: a whole scene takes several frames
    static bool HasDead();
    // What is let go while its code may still be running keeps its memory as long as destroyed objects do.
    static void KeepUntilFrameEnd(std::shared_ptr<const void> shared);

    static std::span<Object* const> KeptObjects();
    static std::vector<Object*>& TopLevelOutsideScenes(const Object& object);
    static int LivingObjects();
    static int TemplateObjects();  // those of them that are only there to be copied
    static void Reset();  // ends everything that lives; templates included

private:
    friend class Component;
    friend class Object;

    static void Attach(Object& object, Object* parent, Scene* scene);
    static void Detach(Object& object);

    static bool ParentIsActive(const Object& object);
    static void SetActiveFlags(Object& object, bool parentIsActive);
    static void Activate(std::span<Object* const> tops);
    static void Deactivate(Object& top);
    static void Create(Component& component);
    // Brings the enabled and disabled calls in line with the component's switches.
    static void Refresh(Component& component);
    static void JoinCallLists(Component& component);
    static void LeaveCallLists(Component& component);

    template<class Call> static void ForEachLive(Call call);
    static void EndCalls(std::span<Object* const> tops);
    static bool AwaitsDestroyed(const Component& component);
    static void Bury(Component& component);
    static void Bury(Object& object);
};

}
