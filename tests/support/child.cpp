/*
 * Starts this same program again with one test case selected, and reads what it reports through a
 * pipe. The parent passes the folder in an environment variable and the pipe's writing end under a
 * fixed descriptor, so the child needs no further arguments. Process and pipe belong to the Child
 * object, whose destructor kills what still runs.
 */
#include "tests/support/child.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>
#include <utility>

namespace {

constexpr int reportDescriptor = 9;

}

Child::Child(const char* testCase, const std::string& folder) {
    int ends[2];
    // Neither end is inherited as it is; the copy made under the report descriptor lacks the flag
    // and survives the start.
    if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
    pipe = ends[0];
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], reportDescriptor);
    const std::string selection = std::string("-tc=") + testCase;
    setenv("GULPIX_CHILD_FOLDER", folder.c_str(), 1);
    const char* arguments[] = {"child", selection.c_str(), "--no-skip", "--minimal", nullptr};
    const int error = posix_spawn(&process, "/proc/self/exe", &actions, nullptr, const_cast<char**>(arguments), environ);
    posix_spawn_file_actions_destroy(&actions);
    // While the parent held this end too, Read would never see the end of the pipe after the
    // child's death.
    close(ends[1]);
    if (error != 0) throw std::runtime_error("no child process");
}

Child::~Child() {
    Kill();
    close(pipe);
}

// At the end of the pipe read returns 0, which isn't the size asked for.
bool Child::Read(void* data, std::size_t size) { return read(pipe, data, size) == static_cast<ssize_t>(size); }

void Child::Kill() {
    if (process < 0) return;
    kill(process, SIGKILL);
    Wait();
}

int Child::Wait() {
    int status = 0;
    // Forgetting the process makes a later Kill do nothing; its number may belong to another
    // process by then.
    waitpid(std::exchange(process, -1), &status, 0);
    // A child ended by a signal, as by Kill, has no exit code and gives -1.
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

std::string Child::Folder() { return std::getenv("GULPIX_CHILD_FOLDER"); }

void Child::Report(const void* data, std::size_t size) {
    if (write(reportDescriptor, data, size) != static_cast<ssize_t>(size)) std::abort();
}

int Rounds(int everyday) {
    const char* const asked = std::getenv("GULPIX_ROUNDS");
    return asked ? std::atoi(asked) : everyday;
}
