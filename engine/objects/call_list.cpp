/*
 * Joining writes a component's place into its own slot, so leaving needs no search and just nulls
 * that entry, which keeps the indices of a running ForEach valid.
 */
#include "engine/objects/call_list.h"

namespace engine {

void CallList::Add(Component& component) {
    int& slot = component.callSlots[kind];
    if (slot >= 0) return;
    slot = static_cast<int>(components.size());
    components.push_back(&component);
    ++count;
}

void CallList::Remove(Component& component) {
    int& slot = component.callSlots[kind];
    if (slot < 0) return;
    components[slot] = nullptr;
    slot = -1;
    --count;
}

void CallList::Compact() {
    std::erase(components, nullptr);
    for (std::size_t i = 0; i < components.size(); ++i) components[i]->callSlots[kind] = static_cast<int>(i);
}

}
