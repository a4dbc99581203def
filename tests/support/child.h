#pragma once

#include <string>

#include <sys/types.h>

// This test program once more, in a process of its own that can be killed. It runs one test case, written for this:
//
//     TEST_CASE("child: saves without end" * doctest::skip()) { ... Child::Report(&number, sizeof(number)); }
//
// It finds its folder with Child::Folder().
class Child {
public:
    Child(const char* testCase, const std::string& folder);
    ~Child();
    Child(const Child&) = delete;

    // Waits for what the child reports. False once it has ended.
    bool Read(void* data, std::size_t size);
    void Kill();  // at once, as when the battery dies; what it had reported can still be read
    int Wait();   // the exit code

    // Inside the child.
    static std::string Folder();
    static void Report(const void* data, std::size_t size);

private:
    pid_t process = -1;
    int pipe = -1;
};

// Long tests run as many rounds as GULPIX_ROUNDS says; everyday runs are content with fewer.
int Rounds(int everyday);
