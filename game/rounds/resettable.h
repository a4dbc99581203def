#pragma once

namespace game::rounds {

// What has to be put back when a level restarts on the same scene. First all resets run, then all post-resets, each
// from the highest priority to the lowest; actors come before food.
class IResettable {
public:
    virtual ~IResettable() = default;
    virtual int resetPriority() const = 0;
    virtual int postResetPriority() const = 0;
    virtual void ResetActor() = 0;
    virtual void PostResetActor() = 0;
};

class IResettableActor : public IResettable {};
class IResettableFood : public IResettable {};

}
