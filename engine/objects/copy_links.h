#pragma once

#include "engine/objects/ref.h"

namespace engine {

// While a template is copied: leads links to what is copied as well into the copy, and leaves the others.
class CopyLinks {
public:
    template<class T>
    Ref<T> Follow(const Ref<T>& link) const {
        T* const target = link.Get();
        if (!target) return {};
        Tracked* const original = PartOf(target);
        if (!original->twin) return link;
        // The copy has the same class, so each of its parts lies where the original's does.
        const std::ptrdiff_t offset = reinterpret_cast<char*>(target) - reinterpret_cast<char*>(original);
        return reinterpret_cast<T*>(reinterpret_cast<char*>(original->twin) + offset);
    }

private:
    friend class Lifecycle;

    template<class T>
    static Tracked* PartOf(T* target) {
        using Plain = std::remove_const_t<T>;
        if constexpr (std::is_base_of_v<Tracked, T>) return const_cast<Plain*>(target);
        else return dynamic_cast<Tracked*>(const_cast<Plain*>(target));
    }
    static void SetTwin(Tracked& original, Tracked* twin) { original.twin = twin; }
};

}
