/*
 * Runs jobs on one pool of worker threads, which start with the first job. Jobs wait in two queues
 * under one mutex, and workers take from the idle one only while the urgent one is empty. Whoever
 * gets to a job first runs it, so a caller may do it itself while it is still queued. ForEach
 * builds on this: the caller and some helper jobs draw indices from a shared counter until none
 * are left.
 */
#include "engine/jobs/jobs.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

class Pool {
public:
    ~Pool() { Stop(); }

    void Add(std::shared_ptr<Job> job, bool isUrgent) {
        std::unique_lock lock(mutex);
        if (threads.empty()) Start();
        // With a thread count of 0 the job runs right here, outside the lock, so that it may hand
        // in further jobs.
        if (threads.empty()) {
            lock.unlock();
            job->Run();
            return;
        }
        const bool isFirst = !HasWork();
        (isUrgent ? urgent : idle).push_back(std::move(job));
        lock.unlock();
        if (isFirst) hasWork.notify_one();  // workers wake each other: each call takes the game's thread 10 µs and more
    }

    void SetThreadCount(int count) {
        Stop();
        wantedThreads = count;
    }

    int ThreadCount() const {
        // The main thread and the sound keep one core busy; more than four workers have nothing to do here.
        const int cores = static_cast<int>(std::thread::hardware_concurrency());
        // The machine may report 0 cores: then -1 is clamped to 1. With 8 cores, 7 becomes 4.
        return wantedThreads >= 0 ? wantedThreads : std::clamp(cores - 1, 1, 4);
    }

    void Stop() {
        {
            // Under the lock, or a worker could check the flag just before it changes, then sleep
            // through the notification.
            const std::lock_guard lock(mutex);
            isStopping = true;
        }
        hasWork.notify_all();
        for (std::thread& thread : threads) thread.join();
        threads.clear();
        isStopping = false;
    }

private:
    using Queue = std::deque<std::shared_ptr<Job>, RecycledAllocator<std::shared_ptr<Job>>>;

    bool HasWork() const { return !urgent.empty() || !idle.empty(); }

    void Start() {
        for (int i = 0; i < ThreadCount(); ++i) threads.emplace_back([this] { Work(); });
    }

    void Work() {
        std::unique_lock lock(mutex);
        while (true) {
            hasWork.wait(lock, [this] { return isStopping || HasWork(); });
            Queue& next = urgent.empty() ? idle : urgent;
            // Both queues are empty here only when the pool is stopping, so workers finish what is
            // queued before they leave.
            if (next.empty()) return;
            const std::shared_ptr<Job> job = std::move(next.front());
            next.pop_front();
            const bool isMore = HasWork();
            lock.unlock();
            if (isMore) hasWork.notify_one();
            job->Run();
            lock.lock();
        }
    }

    std::mutex mutex;
    std::condition_variable hasWork;
    Queue urgent;
    Queue idle;
    std::vector<std::thread> threads;
    int wantedThreads = -1;
    bool isStopping = false;
};

Pool pool;

// A loop that several threads work on. It is shared, as some may look at it only after its end.
class Loop {
public:
    Loop(int count, const std::function<void(int)>& call) : count(count), call(call) {}

    void Help() {
        // Each index goes to one thread. A helper that starts late draws `count` or more and
        // leaves without touching `call`, which may be gone by then.
        for (int i = next++; i < count; i = next++) {
            try {
                call(i);
            } catch (...) {
                const std::lock_guard lock(mutex);
                if (!failure) failure = std::current_exception();
            }
            // Counted after a failure has been stored, so Finish can read `failure` without the
            // lock.
            if (++done == count) done.notify_all();
        }
    }

    void Finish() {
        Help();
        for (int soFar = done; soFar < count; soFar = done) done.wait(soFar);
        if (failure) std::rethrow_exception(failure);
    }

private:
    const int count;
    const std::function<void(int)>& call;  // the caller's; used only while there is something left to do
    std::atomic<int> next = 0;
    std::atomic<int> done = 0;
    std::mutex mutex;
    std::exception_ptr failure;
};

}

void Job::Run() {
    // A second caller leaves at once, though the work may still be going on; Wait is for that.
    if (hasBegun.exchange(true)) return;
    try {
        Work();
    } catch (...) {
        error = std::current_exception();
    }
    // Paired with the acquire in IsDone and Wait: who sees true also sees the result and `error`.
    isDone.store(true, std::memory_order_release);
    isDone.notify_all();
}

void Jobs::Add(std::shared_ptr<Job> job) { pool.Add(std::move(job), true); }

void Jobs::AddWhenIdle(std::shared_ptr<Job> job) { pool.Add(std::move(job), false); }

void Jobs::ForEach(int count, const std::function<void(int)>& work) {
    if (count <= 0) return;
    const auto loop = std::make_shared<Loop>(count, work);
    // The caller takes part, so 3 calls need at most 2 helpers. It waits for calls that have
    // begun, not for helpers still queued, so a job may use ForEach, too.
    const int helpers = std::min(pool.ThreadCount(), count - 1);
    const auto help = [loop] { loop->Help(); };
    for (int i = 0; i < helpers; ++i) pool.Add(std::make_shared<JobOf<std::decay_t<decltype(help)>, void>>(help), true);
    loop->Finish();
}

void Jobs::SetThreadCount(int count) { pool.SetThreadCount(count); }
void Jobs::Stop() { pool.Stop(); }

}
