#pragma once

namespace game::shell {

// Where a feature's one controller can be found by its type. It registers itself and stays for the run.
//
//     if (auto* const tutorial = ContextHUB<TutorialController>::TryGet()) ...
template<class T>
class ContextHUB {
public:
    static void Add(T* context) { _context = context; }
    static void Remove() { _context = nullptr; }
    static T* TryGet() { return _context; }

private:
    inline static T* _context = nullptr;
};

}
