/*
 * Runs the same checks on a pool with threads and on one without, since callers must not notice
 * the difference. OnWorker hands its result, or its exception, to the waiting coroutine during a
 * later frame, so tests first wait for the work itself and then run frames.
 */
#include "engine/jobs/jobs.h"

#include <thread>

#include "tests/support/world.h"

using namespace engine;

namespace {

struct Pool : TestWorld {
    // The thread count outlives a test, so it is reset even when a check ends the test early.
    ~Pool() { Jobs::SetThreadCount(-1); }

    // Runs no frames on purpose, as a frame could deliver the result that the caller still expects
    // to be absent.
    void WaitFor(const std::atomic<bool>& isSet) {
        while (!isSet) std::this_thread::yield();
    }
};

Task<> Compute(std::atomic<bool>* isComputed, int* result, CancellationToken token) {
    *result = co_await OnWorker([isComputed] {
        *isComputed = true;
        return 42;
    }, token);
}

Task<> Fail(std::string* seen) {
    try {
        // The exception crosses over from the worker and is thrown again at this co_await.
        co_await OnWorker([] { throw std::runtime_error("no route"); });
    } catch (const std::runtime_error& error) {
        *seen = error.what();
    }
}

}

TEST_CASE_FIXTURE(Pool, "Workers give their result in a later frame, and so does a pool without threads") {
    for (const int threads : {0, 2}) {
        INFO(threads);
        Jobs::SetThreadCount(threads);
        int result = 0;
        std::atomic<bool> isComputed = false;
        const Task<> task = Compute(&isComputed, &result, {});
        WaitFor(isComputed);
        CHECK(result == 0);
        while (!task.IsDone()) Frames(1);
        CHECK(result == 42);

        std::string seen;
        const Task<> failing = Fail(&seen);
        while (!failing.IsDone()) Frames(1);
        CHECK(seen == "no route");

        CancellationSource source;
        isComputed = false;
        result = 0;
        const Task<> unwanted = Compute(&isComputed, &result, source.Token());
        source.Cancel();
        // Cancelling doesn't stop the work; it only keeps the result from being delivered.
        WaitFor(isComputed);
        Frames(2);
        CHECK(unwanted.Outcome() == TaskOutcome::Cancelled);
        CHECK(result == 0);
    }
    CHECK(log.empty());
}

TEST_CASE_FIXTURE(Pool, "A parallel loop visits each index once and passes an error on") {
    for (const int threads : {0, 3}) {
        Jobs::SetThreadCount(threads);
        std::vector<int> visits(1000);
        Jobs::ForEach(1000, [&](int i) { ++visits[i]; });
        CHECK(std::count(visits.begin(), visits.end(), 1) == 1000);
        CHECK_THROWS_AS(Jobs::ForEach(10, [](int i) { if (i == 7) throw std::out_of_range("7"); }), std::out_of_range);
    }
}
