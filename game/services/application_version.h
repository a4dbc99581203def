#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace game::services {

// "1.4.2" and the number of the build, which rises with each that is handed out.
struct ApplicationVersion {
    int major = 0;
    int minor = 0;
    int patch = 0;
    int test = 0;  // the build's

    // All zeros unless the text is three numbers.
    static ApplicationVersion CreateVersionFromBundle(std::string_view versionText, int bundleVersion);

    std::string ToString() const;
    auto operator<=>(const ApplicationVersion&) const = default;
};

}
