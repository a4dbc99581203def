/*
 * Looks up colours by name along a chain of palettes, a folder's own first and then the shared one
 * that `OnLoaded` links below it, and reads a name found in neither as a colour if it begins with
 * '#'.
 */
#include "engine/models/palette.h"

namespace engine {

const Palette& Palette::For(std::string_view name) {
    static const Palette none;
    const std::size_t folderEnd = name.rfind('/');
    const Palette* own = nullptr;
    if (folderEnd != name.npos) own = Resources::Load<Palette>(std::string(name.substr(0, folderEnd)) + "/colors");
    if (!own) own = Resources::Load<Palette>("colors");
    return own ? *own : none;
}

void Palette::OnLoaded() {
    const Palette* const shared = Resources::Load<Palette>("colors");
    // The shared palette must not link to itself, or `Find` would loop forever on a missing name.
    if (shared != this) below = shared;
}

Color Palette::Find(const std::string& name) const {
    for (const Palette* palette = this; palette; palette = palette->below) {
        if (const auto found = palette->colors.find(name); found != palette->colors.end()) return found->second;
    }
    Color color{1};
    if (name.starts_with('#')) ReadColor(name, color);
    return color;
}

bool ValueKindFor<Paint>::Read(const DataValue& from, void* value) const {
    const std::string name(from.Text());
    Color color;
    const Palette* const palette = Resources::Load<Palette>("colors");
    // A name that only a folder's palette has is refused here.
    const bool isKnown = name.starts_with('#') ? ReadColor(name, color) : palette && palette->colors.contains(name);
    if (isKnown) static_cast<Paint*>(value)->name = name;
    return isKnown;
}

}
