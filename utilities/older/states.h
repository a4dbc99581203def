#pragma once

#include <memory>
#include <typeinfo>

namespace utilities::older {

class IState {
public:
    virtual ~IState() = default;
    virtual void Enter() = 0;
    virtual void Exit() = 0;
};

// Whoever is in one state at a time, or in none.
class IStateMachine {
public:
    std::shared_ptr<IState> currentState;
};

struct StateExtension {
    // The old state leaves while it still is the current one; the new one enters when it already is.
    static void ChangeState(IStateMachine& machine, std::shared_ptr<IState> state) {
        if (machine.currentState) machine.currentState->Exit();
        machine.currentState = std::move(state);
        const std::shared_ptr<IState> entered = machine.currentState;  // it may hand over at once
        entered->Enter();
    }
    // Nothing happens, and nothing is made, in a machine that is in exactly this state already.
    template<class T, class Create>
    static bool TryChangeState(IStateMachine& machine, Create createState) {
        const IState* const current = machine.currentState.get();
        if (current && typeid(*current) == typeid(T)) return false;
        ChangeState(machine, createState());
        return true;
    }
};

}
