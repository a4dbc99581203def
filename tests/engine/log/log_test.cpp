/*
 * Checks what reaches the log from other threads and from Guarded, and how long a LogListener is
 * called. TestWorld collects the entries, so their order in its log is the order of logging.
 */
#include <atomic>
#include <thread>

#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Any thread may log; exceptions come with type, text and stack") {
    struct Odd {};
    TestWorld world;
    // Joined before anything else logs, so this entry is certain to be the first.
    std::thread([] { Log::Warning("{} left", 3); }).join();
    CHECK_FALSE(Guarded("bench", [] { throw std::out_of_range("no seat 9"); }));
    // Not derived from std::exception, so there is no text to ask for and only the type can be
    // named.
    CHECK_FALSE(Guarded("", [] { throw Odd(); }));
    CHECK(Guarded("bench", [] {}));

    REQUIRE(world.log.size() == 3);
    CHECK(world.log[0].text == "3 left");
    CHECK(world.log[1].text == "bench: std::out_of_range: no seat 9");
    CHECK(world.log[1].stack.find("main") != std::string::npos);
    CHECK(world.log[2].text.find("Odd") != std::string::npos);
}

TEST_CASE("Who listens to the log may end in any order, and isn't called after his end") {
    const TestWorld world;
    std::string heard;
    std::optional<LogListener> first([&](const LogEntry& entry) { heard += "first " + entry.text; });
    std::optional<LogListener> second([&](const LogEntry& entry) { heard += ", second " + entry.text; });
    Log::Information("1");
    first.reset();
    Log::Information("2");
    second.reset();
    Log::Information("3");
    CHECK(heard == "first 1, second 1, second 2");

    std::atomic<bool> isCalled = false, isCallOver = false;
    std::optional<LogListener> slow([&](const LogEntry&) {
        isCalled = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        isCallOver = true;
    });
    std::thread logs([] { Log::Information("slowly"); });
    while (!isCalled) std::this_thread::yield();
    // The call is still asleep in the other thread. The listener's end has to wait for it, as the
    // call uses what the listener captured.
    slow.reset();
    CHECK(isCallOver);
    logs.join();
}
