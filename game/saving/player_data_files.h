#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/flow/task.h"
#include "engine/storage/file_store.h"

namespace game::saving {

using engine::Bytes;

template<class T>
concept DataFileNumber = std::same_as<T, bool> || std::same_as<T, std::uint8_t> || std::same_as<T, std::uint16_t> ||
                         std::same_as<T, std::int32_t>;

// The player's progress, one small file for each value: `path` is its folder below "UserData", `key` the file's name.
//
//     const PlayerDataFiles files;
//     files.SetKey("Data/00_5", "03", true);
//     const bool isOpen = files.GetBool("Data/00_5", "03", false);
//
// A value counts at once for every reader and reaches the disk in the background, in the order of the calls.
// A damaged file gives way to its earlier copy. Without one, missing, damaged and too short files read as the caller's default.
// Read a value with the type it was written with: the files don't tell.
//
// Any thread may call. All objects are the same store.
class PlayerDataFiles {
public:
    static constexpr const char* rootFolder = "UserData";

    bool HasKey(std::string_view path, std::string_view key) const;
    bool IsDamaged(std::string_view path, std::string_view key) const;  // or can't be read just now: what is read is no proof
    void DeleteKey(std::string_view path, std::string_view key) const;

    template<DataFileNumber T>
    void SetKey(std::string_view path, std::string_view key, T value) const {
        Bytes bytes(sizeof(T));
        for (std::size_t i = 0; i < sizeof(T); ++i) bytes[i] = static_cast<std::uint8_t>(value >> (8 * i));
        SetKey(path, key, std::move(bytes));
    }
    void SetKey(std::string_view path, std::string_view key, std::string_view text) const;
    void SetKey(std::string_view path, std::string_view key, Bytes bytes) const;
    // Ends when the value is on disk.
    engine::OnDisk SetKeyAsync(std::string_view path, std::string_view key, std::uint8_t value) const;

    bool GetBool(std::string_view path, std::string_view key, bool defaultValue) const;
    std::uint8_t GetByte(std::string_view path, std::string_view key, std::uint8_t defaultValue) const;
    std::uint16_t GetUshort(std::string_view path, std::string_view key, std::uint16_t defaultValue) const;
    std::string GetString(std::string_view path, std::string_view key, std::string_view defaultValue) const;
    Bytes GetByteArray(std::string_view path, std::string_view key, const Bytes& defaultValue) const;
    // Reads on a worker.
    engine::Task<std::uint8_t> GetByteAsync(std::string path, std::string key, std::uint8_t defaultValue) const;
};

class PlayerFiles {
public:
    // All progress, with its folder.
    void DeleteAll() const;
};

}
