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
    std::string ToStringRelease() const;  // without the build

    // One number more or less; the others stay.
    ApplicationVersion ToNextMajor() const { return {major + 1, minor, patch, test}; }
    ApplicationVersion ToPreviousMajor() const { return {major - 1, minor, patch, test}; }
    ApplicationVersion ToNextMinor() const { return {major, minor + 1, patch, test}; }
    ApplicationVersion ToPreviousMinor() const { return {major, minor - 1, patch, test}; }
    ApplicationVersion ToNextPatch() const { return {major, minor, patch + 1, test}; }
    ApplicationVersion ToPreviousPatch() const { return {major, minor, patch - 1, test}; }

    auto operator<=>(const ApplicationVersion&) const = default;
};

}
