#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/task.h"
#include "engine/log/log.h"
#include "engine/storage/binary.h"
#include "engine/storage/file_store.h"

namespace game::saving {

using engine::Bytes;

// Where a saved value lies: its key and the groups around it, outermost first. Without a group it lies in "Main".
struct SaveKey {
    template<std::convertible_to<std::string_view>... Names>
    SaveKey(std::string_view key, const Names&... group) : key(key), group{std::string(std::string_view(group))...} {}

    // What a developer forgot to fill in.
    bool IsNull() const;
    std::string_view Top() const { return group.empty() ? "Main" : std::string_view(group.front()); }
    // For messages: each group followed by a backslash.
    std::string GetDebugPath() const;

    std::string key;
    std::vector<std::string> group;
};

// Values and further directories by name. Each value is kept as the bytes that will stand in the file.
struct VDirectory {
    std::map<std::string, VDirectory, std::less<>> directories;
    std::map<std::string, Bytes, std::less<>> files;
};

// Keeps saved values in memory, a tree for each outermost group, and each tree in a file of its own.
// Main thread only: what goes to the disk is a snapshot, so nothing here ever waits.
class SaveHandler {
public:
    SaveHandler(engine::FileStore& store, std::string_view rootDirectory, std::string_view versionLabel);

    bool Has(const SaveKey& key) { return Find(key) != nullptr; }
    // A value of the same bytes is no change, and costs no write.
    void Save(const SaveKey& key, Bytes value);
    // A value that was saved as another type gives T's own default, and a warning.
    template<class T>
    T Load(T defaultValue, const SaveKey& key) {
        const Bytes* const bytes = Find(key);
        if (!bytes) return defaultValue;
        std::optional<T> value = engine::FromBinary<T>(*bytes);
        if (!value) WarnOfType(key);
        return value ? std::move(*value) : T();
    }

    // Writes what has changed, once a second until it is stopped. The preferences, too: a crash would cost all that they
    // have held back since the last pause.
    void Start();
    void Stop() { engine::CancellationSource::Reset(cancellation); }
    // Writes what has changed since the last pass. Wait for the result to know that it is safe.
    engine::OnDisk SaveChanged();

private:
    struct TopDirectory {
        VDirectory tree;
        bool isDirty = false;
    };

    engine::Task<> SaveProcess(engine::CancellationToken token);
    const Bytes* Find(const SaveKey& key);
    TopDirectory& Top(std::string_view name);
    std::filesystem::path GetPath(std::string_view name, const char* extension) const;
    static void WarnOfType(const SaveKey& key);

    engine::FileStore& store;
    const std::string folder;
    std::map<std::string, TopDirectory, std::less<>> directories;  // those in use
    std::optional<engine::CancellationSource> cancellation;
};

}
