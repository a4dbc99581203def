/*
 * Lets a child process crash and reads the report it leaves behind, since a crash in this process
 * would end all tests. The children are test cases that are skipped in a normal run and started by
 * name. The parent gives each one a fresh folder, waits for its end and then reads crash.txt
 * there.
 */
#include "engine/log/crash_report.h"

#include <cstdlib>
#include <fstream>
#include <sstream>

#include <doctest/doctest.h>

#include "engine/log/log.h"
#include "tests/support/child.h"
#include "tests/support/folder.h"

using engine::CrashReport;
using engine::Log;

// Seen from outside, so that the stack can name them.
struct Accident {
    // The volatile access can't be optimised away, and without inlining the function keeps its own
    // frame in the stack.
    [[gnu::noinline]] static void ReadNothing(volatile int* nothing) { *nothing = *nothing + 1; }
    [[gnu::noinline]] static void GiveUp() {
        void (*volatile end)() = std::abort;  // a compiler that knows that this never returns gives it another name
        end();
        // Something left to do after the call keeps it from becoming a jump, which would take
        // GiveUp off the stack.
        end = nullptr;
    }
    [[gnu::noinline]] static int Deepen(int depth) {
        volatile int room[64] = {depth};
        // Adding room[0] after the call prevents a tail call, so each level really uses up stack,
        // at least 256 bytes for the array.
        return depth < 0 ? 0 : Deepen(depth + 1) + room[0];
    }
};

namespace {

void Prepare() {
    Log::ShowInformation(false);  // it is remembered all the same
    CrashReport::Start(Child::Folder() + "/crash.txt");
    CrashReport::Note("Scene", "Farm");
    CrashReport::Note("Seed of the round", "1");
    // A second note under the same name replaces the value but keeps its place, so "Scene" still
    // comes first in the report.
    CrashReport::Note("Scene", "Town");
    for (int i = 0; i < 60; ++i) Log::Information("step {}", i);
}

}

TEST_CASE("child: reads from nowhere" * doctest::skip()) {
    Prepare();
    Accident::ReadNothing(nullptr);
}
TEST_CASE("child: gives up" * doctest::skip()) {
    Prepare();
    Accident::GiveUp();
}
TEST_CASE("child: asks itself without end" * doctest::skip()) {
    Prepare();
    std::exit(Accident::Deepen(0));
}

#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)  // these end a crashed process in their own way
TEST_CASE("A crash leaves its stack, what was noted, and the end of the log") {
    struct Case { const char* child; const char* kind; const char* function; };
    const Case cases[] = {{"child: reads from nowhere", "Bad access to memory", "Accident::ReadNothing"},
                          {"child: gives up", "Aborted", "Accident::GiveUp"},
                          {"child: asks itself without end", "Bad access to memory", "Accident::Deepen"}};
    for (const Case& c : cases) {
        INFO(c.child);
        const TemporaryFolder folder;
        CHECK(Child(c.child, folder.path).Wait() == -1);  // by its signal, as without the report
        std::ostringstream text;
        text << std::ifstream(folder.path / "crash.txt").rdbuf();
        const std::string report = text.str();
        INFO(report);
        CHECK(report.starts_with(std::string(c.kind) + "\nScene: Town\nSeed of the round: 1\n"));
        // Of the 60 steps the last 50 are kept, 10 to 59.
        CHECK(report.find("step 9\n") == std::string::npos);
        CHECK(report.find("step 10\n") != std::string::npos);
        CHECK(report.find("step 59\n") != std::string::npos);
        CHECK(report.find(c.function) != std::string::npos);
    }
}
#endif
