#pragma once

#include <optional>

#include "engine/storage/storage.h"

namespace game::saving {

using engine::Bytes;

// The form of a data file: a key taken from the value, the value scrambled with it, and a check word over both.
// It guards against damage and idle editing. It hides nothing.
class Encryptor {
public:
    static Bytes Encrypt(Bytes value);
    // None if the check word doesn't fit.
    static std::optional<Bytes> Decrypt(const Bytes& file);
};

}
