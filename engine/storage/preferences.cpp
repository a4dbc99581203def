/*
 * Keeps named values of four types in one map in memory and writes the whole map as a single
 * sealed file. The first access loads it through Loaded, changes only mark it, and Flush encodes
 * it and gives it to the store, which calls Flush itself when a frame is saved. While other files
 * take the place of these, Flush writes nothing; afterwards the map is either dropped or kept. The
 * state has no lock.
 */
#include "engine/storage/preferences.h"

#include <map>
#include <set>
#include <utility>
#include <variant>

#include "engine/log/log.h"
#include "engine/storage/binary.h"

namespace engine {

namespace {

using Value = std::variant<int, float, bool, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

struct State {
    Values values;
    std::set<std::string, std::less<>> misread;  // each is logged once
    bool isLoaded = false;
    bool isChanged = false;  // since the last flush
    bool isBeingReplaced = false;
};
State state;

constexpr const char* lostKey = "EarlierPreferencesAreLost";

FileStore& Store() {
    static FileStore& store = FileStore::Make("Preferences", [] { Preferences::Flush(); }, FileStore::Kept::Together);
    return store;
}

// The last parameter only carries the types. They are tried in the variant's order, each on a copy
// of the reader, so a failed attempt uses up nothing, and the first that can be read ends the
// search.
template<class... Types>
bool ReadOneOf(BinaryReader& reader, Value& value, std::variant<Types...>*) {
    const auto read = [&]<class T>(const T*) {
        BinaryReader attempt = reader;
        std::optional<T> found = attempt.Read<T>();
        if (!found) return false;
        value = std::move(*found);
        reader = attempt;
        return true;
    };
    return (read(static_cast<const Types*>(nullptr)) || ...);
}

// `decoded` is touched only if every entry could be read and no bytes are left over. A key that
// comes twice keeps its later value.
bool Decode(std::span<const std::uint8_t> bytes, Values& decoded) {
    BinaryReader reader(bytes);
    Values values;
    const std::size_t count = reader.ReadList().value_or(0);
    for (std::size_t i = 0; i < count; ++i) {
        std::optional<std::string> key = reader.Read<std::string>();
        Value value;
        if (!key || !ReadOneOf(reader, value, static_cast<Value*>(nullptr))) return false;
        values.insert_or_assign(std::move(*key), std::move(value));
    }
    if (reader.IsAtEnd()) decoded = std::move(values);
    return reader.IsAtEnd();
}

// Has to keep to the order that Decode reads: the count, then each key followed by its value.
Bytes Encode(const Values& values) {
    BinaryWriter writer;
    writer.BeginList(values.size());
    for (const auto& [key, value] : values) {
        writer.Write(key);
        std::visit([&](const auto& each) { writer.Write(each); }, value);
    }
    return writer.Take();
}

Values& Loaded() {
    if (std::exchange(state.isLoaded, true)) return state.values;
    // From now on, pausing and quitting flush the preferences.
    const SealedFile& file = Preferences::File();
    // Tells a first start, which has nothing to lose, from files that exist but can't be read.
    const bool wereThere = Store().Has(file.current) || Store().Has(file.earlier);
    const auto take = [](std::span<const std::uint8_t> content) { return Decode(content, state.values); };
    // Goes to the disk with the first change. Until then the damaged files are still there, and say it.
    if (!file.Read("Preferences", Store(), take) && wereThere) state.values.emplace(lostKey, true);
    return state.values;
}

template<class T>
T Get(std::string_view key, T fallback) {
    const Values& values = Loaded();
    const auto found = values.find(key);
    if (found == values.end()) return fallback;
    if (const T* value = std::get_if<T>(&found->second)) return *value;
    if (state.misread.emplace(key).second) {
        Log::Warning("Preferences: \"{}\" was stored as another type than it is read as, using the fallback", key);
    }
    return fallback;
}

template<class T>
void Set(std::string_view key, T value) {
    Values& values = Loaded();
    const auto found = values.find(key);
    // Variants are equal only if their types are, too: `true` over a stored 1 is a change, while 1
    // over 1 is none and causes no write.
    if (found != values.end() && found->second == Value(value)) return;
    if (found != values.end()) found->second = std::move(value);
    else values.emplace(key, std::move(value));
    state.isChanged = true;
}

}

int Preferences::GetInt(std::string_view key, int fallback) { return Get(key, fallback); }
float Preferences::GetFloat(std::string_view key, float fallback) { return Get(key, fallback); }
bool Preferences::GetBool(std::string_view key, bool fallback) { return Get(key, fallback); }
std::string Preferences::GetString(std::string_view key, std::string_view fallback) { return Get(key, std::string(fallback)); }

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetBool(std::string_view key, bool value) { Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) { return Loaded().contains(key); }

void Preferences::Delete(std::string_view key) {
    Values& values = Loaded();
    const auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    state.isChanged = true;
}

// Takes the mark of lost preferences along, so AreLost is false afterwards.
void Preferences::DeleteAll() {
    Loaded().clear();
    state.isChanged = true;
}

// Changes made during a replacement stay marked, so a later Flush can still write them if nothing
// was replaced. The result covers earlier writes even when this call adds none.
OnDisk Preferences::Flush() {
    if (state.isChanged && !state.isBeingReplaced) {
        // Without a folder they live here, and nowhere else.
        if (!Storage::Folder().empty()) Store().Write(File().current, Sealed(Encode(state.values)), File().earlier);
        state.isChanged = false;
    }
    return Store().Written();
}

bool Preferences::AreLost() { return GetBool(lostKey); }
void Preferences::AcceptLoss() { Delete(lostKey); }

void Preferences::BeginReplacement() {
    // Has to come before the flag, which would keep Flush from writing.
    Flush();
    state.isBeingReplaced = true;
}

void Preferences::EndReplacement(bool hasReplaced) {
    state.isBeingReplaced = false;
    // The values in memory still count then, and the next Flush writes what has changed meanwhile.
    if (!hasReplaced) return;
    // Changes made since BeginReplacement go with the rest, and the next access loads the new
    // files.
    state.values.clear();
    state.isLoaded = state.isChanged = false;
}

const SealedFile& Preferences::File() {
    static const SealedFile file{std::filesystem::path(folder) / "values.bin", std::filesystem::path(folder) / "earlier.bin"};
    return file;
}

// Changes that weren't flushed are dropped, and the next access reads from the store again.
void Preferences::Reset() { state = {}; }

}
