/*
 * Turns version text into comparable numbers, and back into text with or without the build.
 */
#include "game/services/application_version.h"

#include <algorithm>

#include "engine/data/kinds.h"

namespace game::services {

ApplicationVersion ApplicationVersion::CreateVersionFromBundle(std::string_view versionText, int bundleVersion) {
    ApplicationVersion version{.test = bundleVersion};
    if (std::ranges::count(versionText, '.') != 2) return {};
    for (int* const number : {&version.major, &version.minor, &version.patch}) {
        // A fresh value, so "1.x.2" doesn't leave its 1 behind.
        if (!engine::ReadNumber(engine::NextPart(versionText, '.'), *number)) return {};
    }
    return version;
}

std::string ApplicationVersion::ToString() const { return fmt::format("{}.{}", ToStringRelease(), test); }
std::string ApplicationVersion::ToStringRelease() const { return fmt::format("{}.{}.{}", major, minor, patch); }

}
