#pragma once

#include <mutex>
#include <string>
#include <string_view>

namespace engine {

// What stand-ins keep from one run to the next: texts in the folder "Services", which no backup takes. Any thread.
class ServiceFiles {
public:
    static std::string Read(const std::string& name);  // empty without such a file
    static void Write(const std::string& name, std::string_view text);
};

// A file that grows line by line, and forgets the oldest when it gets too long. Any thread.
class LineFile {
public:
    explicit LineFile(std::string name, std::size_t longest = 256 * 1024);

    // With the time in front. Line breaks become blanks.
    void Add(std::string_view line);

private:
    const std::string name;
    const std::size_t longest;
    std::mutex mutex;
    std::string text;
};

}
