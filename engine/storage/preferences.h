#pragma once

#include <algorithm>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/storage/file_store.h"
#include "engine/storage/sealed.h"

namespace engine {

// Small values by name, as every feature keeps them. Names are case-sensitive.
//
//     Preferences::SetInt("Coins", 250);
//     const int coins = Preferences::GetInt("Coins", 100);  // 100 if it was never set
//
// They live in memory. Flush takes them to the disk; so do pausing and quitting.
// A value keeps the type it was set with: read as another, it gives the fallback, and the log names it once.
//
// Main thread only.
class Preferences {
public:
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static bool GetBool(std::string_view key, bool fallback = false);
    static std::string GetString(std::string_view key, std::string_view fallback = {});

    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetBool(std::string_view key, bool value);
    static void SetString(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();

    // Returns at once. Who has to know that the values are safe waits for the result: `co_await Preferences::Flush();`
    static OnDisk Flush();

    // Holds the preferences' files and nothing else. A backup takes it as it is.
    static constexpr const char* folder = "Preferences";
    static const SealedFile& File();
    // There were some, and no copy of them could be read. The new ones say so, too, until somebody has dealt with it.
    static bool AreLost();
    static void AcceptLoss();

    // Other files are about to take their place: until the end of that, nothing is written.
    // Once they have, memory is forgotten and the preferences are read anew.
    static void BeginReplacement();
    static void EndReplacement(bool hasReplaced);

    static void Reset();
};

// A preference that has its type with it, for those that are read in several places:
//
//     static constexpr engine::Preference<int> wins{"WinsCount"};
//     wins.Set(wins.Get() + 1);
//
// Files come from strangers, too: what is read lies within the range.
template<class T>
struct Preference {
    const char* key;
    T fallback{};
    T lowest = std::numeric_limits<T>::lowest();
    T highest = std::numeric_limits<T>::max();

    T Get() const { return std::min(std::max(lowest, Stored()), highest); }  // in this order, what is no number is the lowest
    T Stored() const {
        if constexpr (std::is_same_v<T, int>) return Preferences::GetInt(key, fallback);
        else if constexpr (std::is_same_v<T, float>) return Preferences::GetFloat(key, fallback);
        else return Preferences::GetBool(key, fallback);
    }
    void Set(T value) const {
        if constexpr (std::is_same_v<T, int>) Preferences::SetInt(key, value);
        else if constexpr (std::is_same_v<T, float>) Preferences::SetFloat(key, value);
        else Preferences::SetBool(key, value);
    }
};

}
