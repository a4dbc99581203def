/*
 * Writes values into bytes and reads them back, then tries wrong types, false lengths and damaged
 * bytes. Reading returns an optional, so whatever doesn't fit comes back empty instead of as a
 * wrong value.
 */
#include <doctest/doctest.h>

#include "engine/storage/binary.h"
#include "engine/storage/sealed.h"

using namespace engine;
using namespace std::chrono;

TEST_CASE("A binary value reads as its own type and as no other") {
    enum class Mood : std::uint8_t { Calm, Wild = 5 };
    const Bytes five = ToBinary(5);
    CHECK(FromBinary<int>(five) == 5);
    CHECK_FALSE(FromBinary<std::int64_t>(five));
    // The bytes carry their type, so a float isn't read from an int though both have four bytes.
    CHECK_FALSE(FromBinary<float>(five));
    CHECK_FALSE(FromBinary<bool>(five));
    CHECK_FALSE(FromBinary<Mood>(five));
    CHECK(FromBinary<Mood>(ToBinary(Mood::Wild)) == Mood::Wild);
    CHECK(FromBinary<std::string>(ToBinary("Momo")) == "Momo");

    const DateTime moment = MakeDateTime(2024y / 5 / 3, 14h + 7min + 9s);
    // Fixes the length of a tick and the point it counts from. A change to either would make dates
    // saved earlier read wrongly.
    CHECK(moment.time_since_epoch().count() == 638503420290000000);
    CHECK(FromBinary<DateTime>(ToBinary(moment)) == moment);
    CHECK(ToText(moment) == "2024-05-03 14:07:09");
}

TEST_CASE("Announced lengths are held against what is there") {
    BinaryWriter writer;
    // Announces the largest 32-bit count with no entries behind it. The reader has to refuse it
    // before anybody makes room for that many.
    writer.BeginList(4294967295);
    const Bytes list = writer.Take();
    BinaryReader reader(list);
    CHECK_FALSE(reader.ReadList());
    CHECK_FALSE(reader.Read<int>());

    Bytes text = ToBinary("Gulpix");
    // The announced length is now one byte more than what is left.
    text.pop_back();
    CHECK_FALSE(FromBinary<std::string>(text));
}

TEST_CASE("A seal breaks with every bit and every cut") {
    const Bytes content = {1, 2, 3};
    const Bytes file = Sealed(content);
    REQUIRE(Unsealed(file));
    CHECK(std::equal(content.begin(), content.end(), Unsealed(file)->begin(), Unsealed(file)->end()));
    // Tries each shorter beginning of the file, down to an empty one.
    for (std::size_t length = 0; length < file.size(); ++length) CHECK_FALSE(Unsealed({file.data(), length}));
    for (std::size_t bit = 0; bit < file.size() * 8; ++bit) {
        Bytes flipped = file;
        // Bit 10, for example, is in byte 1 with the mask 1 << 2. The loop covers the whole file,
        // so the seal's own bytes are tried as well as the content.
        flipped[bit / 8] ^= static_cast<std::uint8_t>(1 << bit % 8);
        CHECK_FALSE(Unsealed(flipped));
    }
}
