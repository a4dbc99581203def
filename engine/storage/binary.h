#pragma once

#include <cstring>
#include <string>
#include <string_view>

#include "engine/storage/storage.h"
#include "engine/time/date_time.h"

// Values as bytes, each with its type in front: what was written as an int reads as nothing else.
//
//     BinaryWriter writer;
//     writer.Write(5);
//     writer.Write("Momo");
//     ...
//     BinaryReader reader(bytes);
//     const std::optional<int> day = reader.Read<int>();
//
// Numbers are little-endian on every device. Enumerations are stored as the integer below them.
namespace engine {

enum class BinaryType : std::uint8_t {
    Bool = 1, Byte, Ushort, Int, Uint, Long, Float, Double, Text, Blob, Moment, List,
};

template<class T>
struct BinaryTypeOf;
template<> struct BinaryTypeOf<bool> { static constexpr BinaryType value = BinaryType::Bool; };
template<> struct BinaryTypeOf<std::uint8_t> { static constexpr BinaryType value = BinaryType::Byte; };
template<> struct BinaryTypeOf<std::uint16_t> { static constexpr BinaryType value = BinaryType::Ushort; };
template<> struct BinaryTypeOf<std::int32_t> { static constexpr BinaryType value = BinaryType::Int; };
template<> struct BinaryTypeOf<std::uint32_t> { static constexpr BinaryType value = BinaryType::Uint; };
template<> struct BinaryTypeOf<std::int64_t> { static constexpr BinaryType value = BinaryType::Long; };
template<> struct BinaryTypeOf<float> { static constexpr BinaryType value = BinaryType::Float; };
template<> struct BinaryTypeOf<double> { static constexpr BinaryType value = BinaryType::Double; };

class BinaryWriter {
public:
    template<class T>
        requires(std::is_arithmetic_v<T>)
    void Write(T value) {
        WriteType(BinaryTypeOf<T>::value);
        WriteRaw(&value, sizeof(value));
    }
    template<class E>
        requires(std::is_enum_v<E>)
    void Write(E value) { Write(static_cast<std::underlying_type_t<E>>(value)); }
    void Write(std::string_view text) { WriteRow(BinaryType::Text, text.data(), text.size()); }
    void Write(const char* text) { Write(std::string_view(text)); }
    void Write(const Bytes& bytes) { WriteRow(BinaryType::Blob, bytes.data(), bytes.size()); }
    void Write(DateTime moment) {
        WriteType(BinaryType::Moment);
        const std::int64_t ticks = moment.time_since_epoch().count();
        WriteRaw(&ticks, sizeof(ticks));
    }
    // `count` elements follow, each of one or more values.
    void BeginList(std::size_t count);

    Bytes Take() { return std::move(bytes); }

private:
    void WriteType(BinaryType type) { bytes.push_back(static_cast<std::uint8_t>(type)); }
    void WriteRaw(const void* data, std::size_t size);
    void WriteRow(BinaryType type, const void* data, std::size_t size);

    Bytes bytes;
};

// Reads bytes that nobody vouches for. At the first value of another type, or past the end, it has failed
// and gives nothing more. Announced lengths are held against what is there, so a short file can't ask for much memory.
class BinaryReader {
public:
    explicit BinaryReader(std::span<const std::uint8_t> bytes) : left(bytes) {}

    template<class T>
    std::optional<T> Read() {
        if constexpr (std::is_enum_v<T>) {
            const auto number = Read<std::underlying_type_t<T>>();
            return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
        } else if constexpr (std::is_same_v<T, std::string>) {
            const auto text = ReadRow(BinaryType::Text);
            return text ? std::optional(std::string(text->begin(), text->end())) : std::nullopt;
        } else if constexpr (std::is_same_v<T, Bytes>) {
            const auto blob = ReadRow(BinaryType::Blob);
            return blob ? std::optional(Bytes(blob->begin(), blob->end())) : std::nullopt;
        } else if constexpr (std::is_same_v<T, DateTime>) {
            const auto ticks = ReadNumber<std::int64_t>(BinaryType::Moment);
            return ticks ? std::optional(DateTime(TimeSpan(*ticks))) : std::nullopt;
        } else {
            return ReadNumber<T>(BinaryTypeOf<T>::value);
        }
    }
    // A blob as it lies in the bytes read from, without a copy.
    std::optional<std::span<const std::uint8_t>> ReadBlob() { return ReadRow(BinaryType::Blob); }
    // The number of elements that follow.
    std::optional<std::size_t> ReadList();
    // The type of the next value; none at the end.
    std::optional<BinaryType> NextType() const;

    bool IsAtEnd() const { return !hasFailed && left.empty(); }
    bool HasFailed() const { return hasFailed; }

private:
    template<class T>
    std::optional<T> ReadNumber(BinaryType type) {
        const auto raw = TakeTyped(type, sizeof(T));
        if (!raw) return {};
        if constexpr (std::is_same_v<T, bool>) {
            return raw->front() != 0;
        } else {
            T value;
            std::memcpy(&value, raw->data(), sizeof(T));
            return value;
        }
    }
    std::optional<std::span<const std::uint8_t>> ReadRow(BinaryType type);
    std::optional<std::span<const std::uint8_t>> TakeTyped(BinaryType type, std::size_t size);
    std::optional<std::span<const std::uint8_t>> Take(std::size_t size);

    std::span<const std::uint8_t> left;
    bool hasFailed = false;
};

// One value by itself.
template<class T>
Bytes ToBinary(const T& value) {
    BinaryWriter writer;
    writer.Write(value);
    return writer.Take();
}

template<class T>
std::optional<T> FromBinary(std::span<const std::uint8_t> bytes) {
    BinaryReader reader(bytes);
    std::optional<T> value = reader.Read<T>();
    return reader.IsAtEnd() ? value : std::nullopt;
}

}
