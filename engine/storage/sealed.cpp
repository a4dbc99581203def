/*
 * Puts a seal of 16 bytes in front of a file's content, and believes the content only if a seal
 * computed anew from it equals the stored one. Reading tries the current copy, then the earlier
 * one: a copy counts once it could be read, its seal holds and the caller accepts it. The seal is
 * stored as it lies in memory, so its layout and byte order are part of the file format.
 */
#include "engine/storage/sealed.h"

#include <cstring>
#include <string>

#include <zlib.h>

#include "engine/log/log.h"
#include "engine/storage/file_store.h"

namespace engine {

namespace {

struct Seal {
    char mark[4];
    std::uint32_t checksum;
    std::uint64_t length;

    bool operator==(const Seal&) const = default;
};

Seal SealOf(std::span<const std::uint8_t> content) {
    const uLong checksum = crc32_z(crc32_z(0, nullptr, 0), content.data(), content.size());
    return {{'G', 'L', 'P', 'X'}, static_cast<std::uint32_t>(checksum), content.size()};
}

}

Bytes Sealed(std::span<const std::uint8_t> content) {
    const Seal seal = SealOf(content);
    Bytes file(sizeof(seal) + content.size());
    std::memcpy(file.data(), &seal, sizeof(seal));
    std::copy(content.begin(), content.end(), file.begin() + sizeof(seal));
    return file;
}

std::optional<std::span<const std::uint8_t>> Unsealed(std::span<const std::uint8_t> file) {
    Seal seal;
    if (file.size() < sizeof(seal)) return {};
    std::memcpy(&seal, file.data(), sizeof(seal));
    const auto content = file.subspan(sizeof(seal));
    // The length is compared first, which spares the checksum for a file that was cut.
    if (seal.length != content.size() || seal != SealOf(content)) return {};
    return content;
}

bool SealedFile::Read(std::string_view where, const FileStore& store,
                      const std::function<bool(std::span<const std::uint8_t>)>& take) const {
    const bool hasEarlier = store.Has(earlier);
    if (!store.Has(current) && !hasEarlier) return false;
    struct Copy {
        const std::filesystem::path& file;
        const char* name;
        const char* next;
    };
    const Copy copies[] = {{current, "global", hasEarlier ? "using the copy before it" : "beginning anew"},
                           {earlier, "temp", "beginning anew"}};
    const auto pathOf = [](const Copy& copy) { return Storage::Absolute(copy.file).native(); };
    const Copy* damaged = nullptr;
    for (const Copy& copy : std::span(copies).first(hasEarlier ? 2 : 1)) {
        const std::optional<Bytes> file = store.Read(copy.file);
        // `content` points into `file`, so `take` has to copy what it wants to keep beyond this
        // pass.
        const auto content = file ? Unsealed(*file) : std::nullopt;
        if (content && take(*content)) {
            if (damaged && !Storage::Remove(damaged->file)) Log::Warning("{} - Delete {} \"{}\"", where, damaged->name, pathOf(*damaged));
            return true;
        }
        // A copy that was read but that `take` refused counts as damaged too.
        const char* const fault = file ? "is damaged" : store.Has(copy.file) ? "can't be read" : "is missing";
        Log::Warning("{} - Load {} \"{}\" {}, {}", where, copy.name, pathOf(copy), fault, copy.next);
        if (file) damaged = &copy;
    }
    return false;
}

}
