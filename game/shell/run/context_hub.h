#pragma once

namespace game::shell {

// Where a feature's one controller can be found by its type. It registers itself and stays for the run.
//
//     TutorialController* tutorial = nullptr;
//     if (ContextHUB<TutorialController>::TryGet(tutorial)) ...
template<class T>
class ContextHUB {
public:
    static void Add(T* context) { _context = context; }
    static void Remove() { _context = nullptr; }
    static bool TryGet(T*& context) {
        context = _context;
        return _context != nullptr;
    }

private:
    inline static T* _context = nullptr;
};

}
