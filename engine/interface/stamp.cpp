#include "engine/interface/stamp.h"

#include <algorithm>

namespace engine {

void DrawList::Clear() {
    stamps.clear();
    masks.clear();
    batches.clear();
    opacity = 1;
    ++version;
}

Stamp& DrawList::Add(const Stamp& stamp, const gl::Texture* texture) {
    const auto slotIn = [&](const Batch& batch) {
        return std::find(batch.textures, batch.textures + batch.textureCount, texture) - batch.textures;
    };
    if (batches.empty() || (texture && slotIn(batches.back()) == maxTextures)) {
        batches.push_back({.first = static_cast<int>(stamps.size())});
    }
    Batch& batch = batches.back();
    ++batch.count;
    Stamp& added = stamps.emplace_back(stamp);
    if (texture) {
        added.texture = static_cast<std::uint8_t>(slotIn(batch));
        if (added.texture == batch.textureCount) batch.textures[batch.textureCount++] = texture;
    }
    return added;
}

}
