/*
 * Writes preferences through the static store, restarts the world and reads them back, then checks
 * what a wrong type, an absent folder and a number out of range lead to.
 */
#include "engine/storage/preferences.h"

#include "tests/support/saved_world.h"

using namespace engine;

TEST_CASE("Preferences keep their type and outlive a restart") {
    SavedWorld world;
    Preferences::SetInt("Coins", 250);
    Preferences::SetBool("IsPortrait", true);
    Preferences::SetFloat("Speed", 0.5f);
    Preferences::SetString("Name", "Momo");
    Preferences::SetInt("Gone", 1);
    Preferences::Delete("Gone");
    world.Restart();

    CHECK(Preferences::GetInt("Coins", 100) == 250);
    CHECK(Preferences::GetBool("IsPortrait"));
    CHECK(Preferences::GetFloat("Speed") == 0.5f);
    CHECK(Preferences::GetString("Name") == "Momo");
    CHECK_FALSE(Preferences::Has("Gone"));
    CHECK(Preferences::GetInt("coins", 100) == 100);
    CHECK(world.log.empty());

    // Coins holds an int, so both reads fall back to the value passed in, true and 7. The two
    // mismatches give one warning between them, and the stored 250 stays as it was.
    CHECK(Preferences::GetBool("Coins", true));
    CHECK(Preferences::GetFloat("Coins", 7) == 7);
    CHECK(world.Logged(LogLevel::Warning) == 1);
    CHECK(Preferences::GetInt("Coins") == 250);
}

TEST_CASE("Without a folder, preferences live in memory") {
    TestWorld world;
    Preferences::SetInt("Coins", 1);
    CHECK(Preferences::Flush().IsDone());
    CHECK(Preferences::GetInt("Coins") == 1);
    Preferences::Reset();
    CHECK_FALSE(Preferences::Has("Coins"));
}

TEST_CASE("What a file says lies within the range, or counts as its lower end") {
    TestWorld world;
    constexpr Preference<float> seconds{"Seconds", 30, 1, 3600};
    CHECK(seconds.Get() == 30);
    struct Case {
        float stored, read;
    };
    // 0 lies below the range and is read as 1, infinity lies above it and is read as 3600. NaN
    // compares false with both bounds, yet has to come out as the lower end.
    for (const Case& c : {Case{90, 90}, {0, 1}, {INFINITY, 3600}, {NAN, 1}}) {
        INFO(c.stored);
        seconds.Set(c.stored);
        CHECK(seconds.Get() == c.read);
    }
}
