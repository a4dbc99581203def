#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/resources.h"

namespace utilities::older {

// A table in the game's folder that grows by a line at a time: each value ends with a tab.
class FileLog {
public:
    // The first line holds the labels, or the file's name without any. A file that is there already goes on.
    explicit FileLog(std::string fileName, const std::vector<std::string>& labels = {});
    void Add(const std::vector<std::string>& values);

private:
    const std::string fileName;
};

// Numbers that are given out once, also across restarts.
struct IDUtility {
    static std::uint32_t Get();
    static std::vector<std::uint32_t> Get(int count);  // one after another
    static std::string GetString();                    // ten digits
};

struct ResourcesDebug {
    template<class T>
    static T* Load(std::string_view path) { return engine::Resources::Load<T>(path); }
};

struct ArrayDataConverter {
    // The lowest 8 bits of each number.
    static std::vector<std::uint8_t> ToByteArray(const std::vector<int>& values) { return {values.begin(), values.end()}; }
};

}
