/*
 * Runs each seed in a forked process and collects the answers through pipes. AnswersApart keeps a
 * limited number going, waits in NextToEnd and reads the result in End. An empty answer means
 * failure, so `run` must return some text when it succeeds.
 */
#include "apps/playtest/play_apart.h"

#include <poll.h>
#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <iostream>

#include "apps/playtest/settings.h"

namespace playtest {

namespace {

bool hasFailed = false;

struct Process {
    unsigned seed = 0;
    pid_t id = -1;
    int answer = -1;  // where it arrives
};

std::size_t MostAtOnce() {
    cpu_set_t allowed;
    // Half of the processors that this process may use, but at least one: 8 give 4, 1 gives 1.
    const int processors = sched_getaffinity(0, sizeof(allowed), &allowed) == 0 ? CPU_COUNT(&allowed) : 2;
    return static_cast<std::size_t>(std::max(1, processors / 2));
}

// In the new process.
[[noreturn]] void Answer(int pipe, unsigned seed, const std::function<std::string(unsigned, const std::filesystem::path&)>& run) {
    const std::filesystem::path data = OwnFolder("rounds");
    try {
        const std::string answer = run(seed, data);
        (void)!write(pipe, answer.data(), answer.size());
    } catch (const std::exception& failure) {
        std::cerr << "round " << seed << ": " << failure.what() << std::endl;
    }
    // Done by hand before _exit, which runs neither destructors nor exit handlers.
    std::filesystem::remove_all(data);
    _exit(0);
}

Process Start(unsigned seed, const std::function<std::string(unsigned, const std::filesystem::path&)>& run) {
    int ends[2];
    if (pipe(ends) != 0) throw Failure("no pipe to a round's process");
    std::fflush(stdout);  // or each process would say once more what was said before
    const pid_t id = fork();
    if (id < 0) throw Failure("a round's process could not start");
    if (id == 0) Answer(ends[1], seed, run);
    // Needed before the next fork: while any process but the round's own holds this end open, End
    // would never see the pipe's end.
    close(ends[1]);
    return {seed, id, ends[0]};
}

// Waits until one of them has answered, or is gone.
std::vector<Process>::iterator NextToEnd(std::vector<Process>& running) {
    std::vector<pollfd> answers;
    for (const Process& each : running) answers.push_back({each.answer, POLLIN, 0});
    auto ended = answers.end();
    // A signal can interrupt poll with nothing marked, so it is asked again. `running` must not be
    // empty, or this would wait forever.
    while (ended == answers.end()) {
        poll(answers.data(), answers.size(), -1);
        ended = std::ranges::find_if(answers, [](const pollfd& answer) { return answer.revents != 0; });
    }
    return running.begin() + (ended - answers.begin());
}

std::string End(const Process& process) {
    std::string answer;
    char part[4096];
    // Read to the end before waitpid, since a process with a long answer can't exit until the pipe
    // is emptied.
    for (ssize_t got = 0; (got = read(process.answer, part, sizeof(part))) > 0;) answer.append(part, static_cast<std::size_t>(got));
    close(process.answer);
    int status = 0;
    if (waitpid(process.id, &status, 0) > 0 && WIFSIGNALED(status)) {
        std::cerr << "round " << process.seed << " crashed: " << strsignal(WTERMSIG(status)) << std::endl;
    }
    hasFailed |= answer.empty();
    return answer;
}

}

bool HasFailedApart() { return hasFailed; }

std::vector<std::string> AnswersApart(int count, const std::function<std::string(unsigned, const std::filesystem::path&)>& run) {
    const std::size_t most = MostAtOnce();
    std::vector<std::string> bySeed(count);
    std::vector<Process> running;
    for (unsigned seed = 1; seed <= bySeed.size() || !running.empty();) {
        // With room for 2, seed 3 starts as soon as 1 or 2 has ended.
        for (; running.size() < most && seed <= bySeed.size(); ++seed) running.push_back(Start(seed, run));
        const auto ended = NextToEnd(running);
        // Stored by seed, whichever ends first; a failed round leaves its place empty.
        bySeed[ended->seed - 1] = End(*ended);
        running.erase(ended);
    }
    return bySeed;
}

}
