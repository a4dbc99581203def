#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "engine/storage/storage.h"

namespace engine {

class FileStore;

// Puts a mark, the length and a checksum in front of a file's content,
// so that a cut, foreign or damaged file is known before anything in it is believed.
Bytes Sealed(std::span<const std::uint8_t> content);

// The content, as it lies in `file`. None if the seal is broken.
std::optional<std::span<const std::uint8_t>> Unsealed(std::span<const std::uint8_t> file);

// A sealed file that keeps an earlier copy of itself, for the day on which it is missing or damaged.
struct SealedFile {
    std::filesystem::path current;
    std::filesystem::path earlier;

    // Hands the newest copy that is whole to `take`, which answers whether it understands it. False if none is left.
    // Warnings begin with `where`. A damaged copy is removed once there is a good one, whose place it would take with the next
    // write. One that can't be read stays: it may be whole.
    bool Read(std::string_view where, const FileStore& store, const std::function<bool(std::span<const std::uint8_t>)>& take) const;
};

}
