#include "engine/data/describe.h"

#include <algorithm>

namespace engine {

const Field* Description::Find(std::string_view name) const {
    const auto found = std::find_if(fields.begin(), fields.end(), [&](const Field& field) { return field.name == name; });
    return found == fields.end() ? nullptr : &*found;
}

void Description::Copy(const void* from, void* to, const CopyLinks& links) const {
    for (const Field& field : fields) {
        field.kind->Copy(static_cast<const char*>(from) + field.offset, static_cast<char*>(to) + field.offset, links);
    }
}

}
