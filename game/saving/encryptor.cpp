/*
 * Wraps a value as four key bytes, the scrambled value and four check bytes, and unwraps it again.
 * Both words come from the same hash: the key from the plain value, the check from everything
 * before it, so damage shows before anything is unscrambled.
 */
#include "game/saving/encryptor.h"

#include <charconv>
#include <span>
#include <string>

#include "engine/maths/hash.h"

namespace game::saving {

namespace {

using Word = std::array<std::uint8_t, 4>;

// The hash of the bytes' decimal numerals in a row: {1, 12} counts as "112". Existing files rely on it.
Word HashOf(std::span<const std::uint8_t> bytes) {
    std::string text;
    text.reserve(bytes.size() * 3);
    for (const std::uint8_t byte : bytes) {
        char digits[3];
        text.append(digits, std::to_chars(digits, digits + 3, byte).ptr);
    }
    const std::uint32_t hash = engine::StableHash(text);
    // Low byte first, whatever the machine: 0x01020304 becomes {4, 3, 2, 1}.
    return {std::uint8_t(hash), std::uint8_t(hash >> 8), std::uint8_t(hash >> 16), std::uint8_t(hash >> 24)};
}

}

Bytes Encryptor::Encrypt(Bytes value) {
    const Word key = HashOf(value);
    // Bytes wrap at 256: 250 with key byte 10 is stored as 4, and Decrypt's 4 - 10 gives 250
    // again.
    for (std::size_t i = 0; i < value.size(); ++i) value[i] += key[i % 4];
    value.insert(value.begin(), key.begin(), key.end());
    const Word check = HashOf(value);
    value.insert(value.end(), check.begin(), check.end());
    return value;
}

std::optional<Bytes> Encryptor::Decrypt(const Bytes& file) {
    // An empty value still makes eight bytes. Anything shorter would make the sizes below wrap
    // around.
    if (file.size() < 2 * sizeof(Word)) return {};
    const std::span keyAndValue(file.data(), file.size() - sizeof(Word));
    const Word check = HashOf(keyAndValue);
    if (!std::equal(check.begin(), check.end(), file.end() - sizeof(Word))) return {};
    Bytes value(file.begin() + sizeof(Word), file.end() - sizeof(Word));
    for (std::size_t i = 0; i < value.size(); ++i) value[i] -= file[i % 4];
    return value;
}

}
