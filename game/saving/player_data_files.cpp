/*
 * Keeps each value in a file of its own, wrapped by Encryptor, with an earlier copy beside it.
 * Reads go through Load, which turns to that copy when the file is there but unusable, and the
 * getters put the caller's default in place of what is still missing. Writes go through SetKey,
 * which takes care that the copy stays good.
 */
#include "game/saving/player_data_files.h"

#include "engine/jobs/jobs.h"
#include "engine/log/log.h"
#include "game/saving/encryptor.h"

namespace game::saving {

namespace {

engine::FileStore& Store() {
    static engine::FileStore& store = engine::FileStore::Make("PlayerDataFiles", {}, engine::FileStore::Kept::Together);
    return store;
}

std::filesystem::path FileOf(std::string_view path, std::string_view key) {
    return std::filesystem::path(PlayerDataFiles::rootFolder) / path / key;
}

// Beside each file: what it held before, or from the first write on the same.
std::filesystem::path EarlierOf(std::filesystem::path file) { return file += ".earlier"; }

// Unreadable and damaged look alike to callers: both give none.
std::optional<Bytes> LoadFile(const std::filesystem::path& file) {
    const std::optional<Bytes> bytes = Store().Read(file);
    return bytes ? Encryptor::Decrypt(*bytes) : std::nullopt;
}

// None if the value is missing, shorter than its type, or damaged together with its earlier copy.
std::optional<Bytes> Load(std::string_view path, std::string_view key, std::size_t length = 0) {
    const std::filesystem::path file = FileOf(path, key);
    std::optional<Bytes> value = LoadFile(file);
    // Only a file that exists but fails gets its earlier copy. A key that was never set is no
    // fault and gives none without a warning.
    if (!value && Store().Has(file)) {
        value = LoadFile(EarlierOf(file));
        engine::Log::Warning("PlayerDataFiles - \"{}\" is damaged or can't be read, {}", file.native(),
                             value ? "using the copy before it" : "beginning anew");
    }
    // The length is a minimum, and a value that is too short doesn't fall back to the copy. With
    // 0, an empty string that was saved comes back empty rather than as the default.
    return value && value->size() >= length ? std::move(value) : std::nullopt;
}

}

// Looks at the file alone, so it is true even where Load could still serve the earlier copy.
bool PlayerDataFiles::IsDamaged(std::string_view path, std::string_view key) const {
    return HasKey(path, key) && !LoadFile(FileOf(path, key));
}

bool PlayerDataFiles::HasKey(std::string_view path, std::string_view key) const { return Store().Has(FileOf(path, key)); }

void PlayerDataFiles::DeleteKey(std::string_view path, std::string_view key) const {
    if (!HasKey(path, key)) return;
    Store().Remove(FileOf(path, key));
    // The copy goes too, or a later damaged file under this key could bring the deleted value
    // back.
    Store().Remove(EarlierOf(FileOf(path, key)));
}

void PlayerDataFiles::SetKey(std::string_view path, std::string_view key, Bytes bytes) const {
    const std::filesystem::path file = FileOf(path, key), earlier = EarlierOf(file);
    Bytes content = Encryptor::Encrypt(std::move(bytes));
    // A damaged one must not take the place of the good copy.
    if (LoadFile(file)) return Store().Write(file, std::move(content), earlier);
    // Reached when the file is missing or damaged. With no copy yet, the new content goes to both
    // places; a copy that exists is left alone, as it may be the last good state.
    if (!Store().Has(earlier)) Store().Write(earlier, content);
    Store().Write(file, std::move(content));
}

void PlayerDataFiles::SetKey(std::string_view path, std::string_view key, std::string_view text) const {
    SetKey(path, key, Bytes(text.begin(), text.end()));
}

engine::OnDisk PlayerDataFiles::SetKeyAsync(std::string_view path, std::string_view key, std::uint8_t value) const {
    SetKey(path, key, value);
    // Asked for after SetKey, so that this write has already been handed to the store.
    return Store().Written();
}

bool PlayerDataFiles::GetBool(std::string_view path, std::string_view key, bool defaultValue) const {
    return GetByte(path, key, defaultValue) != 0;
}

std::uint8_t PlayerDataFiles::GetByte(std::string_view path, std::string_view key, std::uint8_t defaultValue) const {
    // Asking for one byte at least keeps front() from meeting an empty value.
    const std::optional<Bytes> value = Load(path, key, sizeof(defaultValue));
    return value ? value->front() : defaultValue;
}

std::uint16_t PlayerDataFiles::GetUshort(std::string_view path, std::string_view key, std::uint16_t defaultValue) const {
    const std::optional<Bytes> value = Load(path, key, sizeof(defaultValue));
    // Low byte first: {44, 1} gives 44 + 256 = 300.
    return value ? static_cast<std::uint16_t>((*value)[0] | (*value)[1] << 8) : defaultValue;
}

std::string PlayerDataFiles::GetString(std::string_view path, std::string_view key, std::string_view defaultValue) const {
    const std::optional<Bytes> value = Load(path, key);
    return value ? std::string(value->begin(), value->end()) : std::string(defaultValue);
}

Bytes PlayerDataFiles::GetByteArray(std::string_view path, std::string_view key, const Bytes& defaultValue) const {
    return Load(path, key).value_or(defaultValue);
}

engine::Task<std::uint8_t> PlayerDataFiles::GetByteAsync(std::string path, std::string key, std::uint8_t defaultValue) const {
    // The worker reads through its own copies of the names and of this object.
    const auto read = [=, files = *this] { return files.GetByte(path, key, defaultValue); };
    co_return co_await engine::OnWorker(read);
}

// Takes the earlier copies along, since they lie in the same folder.
void PlayerFiles::DeleteAll() const { Store().RemoveFolder(PlayerDataFiles::rootFolder); }

}
