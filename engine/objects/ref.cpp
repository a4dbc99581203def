#include "engine/objects/ref.h"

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

}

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
    if (!IsAlive()) return;
    occupants[slot] = 0;
    AllSlots().free.push_back(slot);
}

}
