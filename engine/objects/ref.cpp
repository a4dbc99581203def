/*
 * Gives each Tracked a slot and a new id, by which a Ref notices that its target is gone. EndLife
 * empties the slot for reuse. The next occupant brings another id, so old links don't match it.
 */
#include "engine/objects/ref.h"

#include <fmt/format.h>

#include "engine/log/class_name.h"

namespace engine {

namespace {

struct Slots {
    std::vector<std::uint32_t> free;
    int lastId = 0;
};

Slots& AllSlots() {
    static Slots slots;  // made at first use, as tests have static objects too
    return slots;
}

std::string NameOfTarget(const std::type_info& pointer) {
    std::string name = ShortClassName(pointer);
    // The star must go first: "Door const*" becomes "Door const", then "Door".
    for (const std::string_view mark : {"*", " const"}) {
        if (name.ends_with(mark)) name.erase(name.size() - mark.size());
    }
    return name;
}

}

MissingObject::MissingObject(const std::type_info& wanted)
    : std::runtime_error(fmt::format("The {} was never set or is destroyed", NameOfTarget(wanted))) {}

std::vector<int> Tracked::occupants{0};

Tracked::Tracked() : id(++AllSlots().lastId) {
    std::vector<std::uint32_t>& free = AllSlots().free;
    if (free.empty()) {
        slot = static_cast<std::uint32_t>(occupants.size());
        occupants.push_back(id);
    } else {
        slot = free.back();
        free.pop_back();
        occupants[slot] = id;
    }
}

Tracked::~Tracked() { EndLife(); }

void Tracked::EndLife() {
    // The destructor comes here again after an earlier EndLife; the slot must not be freed twice.
    if (!IsAlive()) return;
    occupants[slot] = 0;
    AllSlots().free.push_back(slot);
}

}
