/*
 * Appends values to a byte vector, each behind a type byte, and takes them off the front of a span
 * in the same order. Texts, blobs and lists also carry a 32-bit length. All reading ends in Take,
 * and a failure anywhere sticks, so callers may check once at the end.
 */
#include "engine/storage/binary.h"

#include <bit>

namespace engine {

static_assert(std::endian::native == std::endian::little, "stored numbers are little-endian");

namespace {

using Length = std::uint32_t;

}

void BinaryWriter::WriteRaw(const void* data, std::size_t size) {
    const auto* const first = static_cast<const std::uint8_t*>(data);
    bytes.insert(bytes.end(), first, first + size);
}

void BinaryWriter::WriteRow(BinaryType type, const void* data, std::size_t size) {
    WriteType(type);
    const auto length = static_cast<Length>(size);
    // "Momo" takes 9 bytes: the type, 4 as four bytes, and the letters.
    WriteRaw(&length, sizeof(length));
    WriteRaw(data, size);
}

void BinaryWriter::BeginList(std::size_t count) {
    WriteType(BinaryType::List);
    const auto length = static_cast<Length>(count);
    WriteRaw(&length, sizeof(length));
}

std::optional<std::size_t> BinaryReader::ReadList() {
    const auto count = ReadNumber<Length>(BinaryType::List);
    if (!count) return {};
    hasFailed = *count > left.size();  // no element is shorter than its type
    return hasFailed ? std::nullopt : std::optional<std::size_t>(*count);
}

std::optional<BinaryType> BinaryReader::NextType() const {
    return hasFailed || left.empty() ? std::nullopt : std::optional(static_cast<BinaryType>(left.front()));
}

std::optional<std::span<const std::uint8_t>> BinaryReader::ReadRow(BinaryType type) {
    const auto length = ReadNumber<Length>(type);
    return length ? Take(*length) : std::nullopt;
}

std::optional<std::span<const std::uint8_t>> BinaryReader::TakeTyped(BinaryType type, std::size_t size) {
    // At the end or after a failure NextType gives none, which differs from every type, so both
    // fail here.
    hasFailed |= NextType() != type;
    if (hasFailed) return {};
    left = left.subspan(1);
    return Take(size);
}

std::optional<std::span<const std::uint8_t>> BinaryReader::Take(std::size_t size) {
    // Checked before the span is cut, as cutting past its end is undefined.
    hasFailed |= size > left.size();
    if (hasFailed) return {};
    const auto taken = left.first(size);
    left = left.subspan(size);
    return taken;
}

}
