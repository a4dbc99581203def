/*
 * Keeps saved bytes in trees of named folders, with one tree and one file for each outermost
 * group. Save and Find start from the tree that Top returns, and Top reads a group's file when the
 * group is first named. Save marks a changed tree as dirty; SaveChanged packs the dirty trees and
 * hands them to the store, and SaveProcess repeats that until its token stops it. Write and
 * ReadDirectory are mirror images, so the layout has to change in both at once.
 */
#include "game/saving/save_handler.h"

#include <algorithm>
#include <utility>

#include "engine/storage/preferences.h"
#include "engine/storage/sealed.h"

namespace game::saving {

using engine::BinaryReader;
using engine::BinaryWriter;
using engine::Log;

namespace {

// Puts the files before the inner folders and each list's length before its entries, which is the
// order ReadDirectory expects.
void Write(const VDirectory& directory, BinaryWriter& writer) {
    writer.BeginList(directory.files.size());
    for (const auto& [name, bytes] : directory.files) {
        writer.Write(name);
        writer.Write(bytes);
    }
    writer.BeginList(directory.directories.size());
    for (const auto& [name, inner] : directory.directories) {
        writer.Write(name);
        Write(inner, writer);
    }
}

constexpr std::size_t deepestFolder = 1000;  // far beyond what anybody names; a damaged file may go on for ever

// What fails is told by the reader, and what is too deep by what is left there.
VDirectory ReadDirectory(BinaryReader& reader, std::size_t depth = 1) {
    VDirectory directory;
    // Returning without reading leaves the rest of the content in place, so the IsAtEnd test in
    // Top refuses the whole file.
    if (depth > deepestFolder) return directory;
    // A damaged length may be huge, so the loop also ends at the first failed read instead of
    // counting down to zero.
    for (std::size_t left = reader.ReadList().value_or(0); left > 0 && !reader.HasFailed(); --left) {
        std::string name = reader.Read<std::string>().value_or("");
        directory.files[std::move(name)] = reader.Read<Bytes>().value_or(Bytes());
    }
    for (std::size_t left = reader.ReadList().value_or(0); left > 0 && !reader.HasFailed(); --left) {
        std::string name = reader.Read<std::string>().value_or("");
        directory.directories[std::move(name)] = ReadDirectory(reader, depth + 1);
    }
    return directory;
}

}

// An empty name at any depth spoils the key, but a key without groups is valid and goes to "Main".
bool SaveKey::IsNull() const {
    return key.empty() || std::any_of(group.begin(), group.end(), [](const std::string& name) { return name.empty(); });
}

std::string SaveKey::GetDebugPath() const {
    std::string path;
    for (const std::string& name : group) path.append(name).append("\\");
    return path;
}

SaveHandler::SaveHandler(engine::FileStore& store, std::string_view rootDirectory, std::string_view versionLabel)
    : store(store), folder(fmt::format("{}_{}", rootDirectory, versionLabel)) {
    Top("Main");
}

void SaveHandler::Save(const SaveKey& key, Bytes value) {
    // The outermost group is depth 1, so 1000 groups end at depth 1000, which ReadDirectory still
    // accepts, while 1001 would make it refuse the file.
    if (key.IsNull() || key.group.size() > deepestFolder) {  // deeper ones couldn't be read again, nor what lies beside them
        if (key.group.empty()) Log::Warning("SaveService.Save - \"{}\"", key.key);
        else Log::Warning("SaveService.Save - Sub \"{}\"", key.GetDebugPath());
        return;
    }
    TopDirectory& top = Top(key.Top());
    VDirectory* directory = &top.tree;
    // Starts at 1 because group 0 has already chosen the tree. Folders that don't exist yet are
    // made on the way.
    for (std::size_t i = 1; i < key.group.size(); ++i) directory = &directory->directories[key.group[i]];
    const auto [file, isNew] = directory->files.try_emplace(key.key);
    // A new key counts as a change even when its value is empty, since an empty entry differs from
    // none.
    if (!isNew && file->second == value) return;
    file->second = std::move(value);
    top.isDirty = true;
}

// Unlike Save, this makes no inner folders. The pointer leads into the tree, so use it before the
// same key is saved again.
const Bytes* SaveHandler::Find(const SaveKey& key) {
    if (key.IsNull()) return nullptr;
    const VDirectory* directory = &Top(key.Top()).tree;
    for (std::size_t i = 1; i < key.group.size(); ++i) {
        const auto inner = directory->directories.find(key.group[i]);
        if (inner == directory->directories.end()) return nullptr;
        directory = &inner->second;
    }
    const auto file = directory->files.find(key.key);
    return file == directory->files.end() ? nullptr : &file->second;
}

SaveHandler::TopDirectory& SaveHandler::Top(std::string_view name) {
    const auto known = directories.find(name);
    if (known != directories.end()) return known->second;
    // The entry is made before reading, so a group without a readable file stays as an empty tree
    // and isn't read again. A map keeps its elements in place, so the reference outlasts later
    // additions.
    TopDirectory& top = directories[std::string(name)];
    const engine::SealedFile file{GetPath(name, "sbf"), GetPath(name, "sbt")};
    const bool isRead = file.Read("SaveService.LoadDirectory", store, [&](std::span<const std::uint8_t> content) {
        BinaryReader reader(content);
        VDirectory tree = ReadDirectory(reader);
        // The tree is taken over when the content was used up exactly; a partly read one is
        // dropped.
        if (reader.IsAtEnd()) top.tree = std::move(tree);
        return reader.IsAtEnd();
    });
    if (isRead) return top;
    for (const std::filesystem::path& each : {file.current, file.earlier}) {
        if (store.Read(each)) engine::Storage::Remove(each);  // or the damaged one would become the next one's copy
    }
    return top;
}

std::filesystem::path SaveHandler::GetPath(std::string_view name, const char* extension) const {
    return std::filesystem::path(folder) / fmt::format("{}.{}", name, extension);
}

void SaveHandler::Start() { SaveProcess(engine::CancellationSource::Recreate(cancellation)); }

engine::Task<> SaveHandler::SaveProcess(engine::CancellationToken token) {
    while (true) {
        engine::Guarded("SaveService.SaveProcess", [this] {  // the next pass tries again
            SaveChanged();
            engine::Preferences::Flush();
        });
        engine::Delay pause(1000, engine::Clock::Unscaled, token);
        co_await std::move(pause);
    }
}

// The flag is cleared after the store has been given the bytes, so an exception before that leaves
// the tree dirty for the next pass. The result is the store's own, even if no tree was dirty.
engine::OnDisk SaveHandler::SaveChanged() {
    for (auto& [name, top] : directories) {
        if (!top.isDirty) continue;
        BinaryWriter writer;
        Write(top.tree, writer);
        store.Write(GetPath(name, "sbf"), engine::Sealed(writer.Take()), GetPath(name, "sbt"));
        top.isDirty = false;
    }
    return store.Written();
}

void SaveHandler::WarnOfType(const SaveKey& key) {
    if (key.group.empty()) Log::Warning("SaveService.LoadData - Deserialize \"{}\"", key.key);
    else Log::Warning("SaveService.LoadData - Deserialize sub \"{}\"\\\"{}\"", key.GetDebugPath(), key.key);
}

}
