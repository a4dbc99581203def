/*
 * Finds assets and templates by name, builds each from its XML on the first request and answers
 * later requests from `state`. Failed lookups are remembered too, as null entries, until Reset
 * clears them or AddAsset fills the name. A load puts its entry into the map before it reads any
 * fields, so that a link back to it finds the unfinished instance instead of loading again. The
 * registered asset classes lie outside `state` and outlast a Reset.
 */
#include "engine/data/resources.h"

#include <map>
#include <vector>

#include "engine/data/object_reader.h"
#include "engine/data/template_files.h"
#include "engine/objects/lifecycle.h"

namespace engine {

namespace {

template<class V>
using ByName = std::map<std::string, V, std::less<>>;

struct State {
    // By folder and name. Null for what was looked for in vain.
    ByName<ByName<Asset*>> assets;
    ByName<Ref<Object>> templates;
    // Sole owner of the assets. One whose name AddAsset gives to another stays here, so pointers
    // handed out earlier hold until Reset.
    std::vector<std::unique_ptr<Asset>> owned;
};
State state;

ByName<AssetType>& Types() {
    static ByName<AssetType> types;
    return types;
}

ByName<Asset*>& AssetsIn(std::string_view folder) {
    const auto found = state.assets.find(folder);
    return found == state.assets.end() ? state.assets[std::string(folder)] : found->second;
}

bool HoldsObject(const DataFile& file) {
    const std::string_view root = file.Root().name();
    return root == "object" || root == "copy";
}

// One that begins as another is read on top of it.
void ReadAsset(const AssetType& type, std::string_view folder, const DataFile& file, void* whole, int templates = 0) {
    const DataValue root(file, file.Root());
    const pugi::xml_attribute like = file.Root().attribute("template");
    // A class with a `template` field of its own gets the attribute as plain data, and nothing is
    // inherited.
    if (!like || type.description->Find("template")) {
        type.description->Read(root, whole);
        return;
    }
    // Depths 0 to 7 may load the file they begin as. At depth 8 the chain ends with a report, and
    // the overrides are applied on the way back.
    constexpr int most = 8;  // who begins as himself never ends
    const auto original = templates < most ? DataFile::Load(fmt::format("{}/{}.xml", folder, like.value())) : nullptr;
    // `whole` is a bare pointer to one class, so the original must be of the same type. Find
    // returns the address of the one registered entry, so comparing pointers is enough.
    if (original && AssetTypes::Find(original->Root().name()) == &type) ReadAsset(type, folder, *original, whole, templates + 1);
    else root.Report(fmt::format("there is no {} like {}; what isn't written here has its default", file.Root().name(), like.value()));
    type.description->ReadOverrides(root, whole);
}

}

std::string Asset::At(const std::string& path) const {
    const auto source = file.empty() ? nullptr : DataFile::Load(file);
    if (!source) return name;
    const pugi::xml_node place = path.empty() ? pugi::xml_node() : source->Root().select_node(path.c_str()).node();
    return source->Where(place ? place : source->Root());
}

void AssetTypes::Add(std::string name, AssetType type) { Types()[std::move(name)] = std::move(type); }

const AssetType* AssetTypes::Find(std::string_view name) {
    const auto found = Types().find(name);
    return found == Types().end() ? nullptr : &found->second;
}

const std::map<std::string, AssetType, std::less<>>& AssetTypes::All() { return Types(); }

Object* Resources::LoadTemplate(std::string_view name) {
    const auto known = state.templates.find(name);
    if (known != state.templates.end()) return known->second.Get();

    // Map nodes don't move, so this reference holds while nested loads add entries. The early
    // returns below leave it null, which is the remembered miss.
    Ref<Object>& entry = state.templates[std::string(name)];
    const auto file = TemplateFiles::Load(std::string(name));
    if (!file || !HoldsObject(*file)) return nullptr;
    ObjectReader reader;
    Object* const top = reader.Build(file, file->Root());
    if (!top) return nullptr;
    Lifecycle::MakeTemplate(*top);
    entry = top;  // before its fields are read: templates may link to each other
    reader.ReadFields();
    return top;
}

Asset* Resources::LoadAsset(std::string_view folder, std::string_view name) {
    ByName<Asset*>& assets = AssetsIn(folder);
    const auto known = assets.find(name);
    if (known != assets.end()) return known->second;

    Asset*& entry = assets[std::string(name)];
    const auto file = DataFile::Load(fmt::format("{}/{}.xml", folder, name));
    if (!file || !file->Root() || HoldsObject(*file)) return nullptr;
    const DataValue root(*file, file->Root());
    const AssetType* const type = AssetTypes::Find(file->Root().name());
    if (!type) {
        root.Report(fmt::format("there is no asset class {}; the asset counts as missing", file->Root().name()));
        return nullptr;
    }
    // `owned` may grow during nested loads; this refers to the asset on the heap, which stays
    // where it is.
    Asset& asset = *state.owned.emplace_back(type->make());
    asset.name = name;
    asset.file = file->Path();
    entry = &asset;  // before its fields are read: assets may link to each other
    ReadAsset(*type, folder, *file, type->whole(asset));
    Guarded(asset.name, [&] { asset.OnLoaded(); });
    return &asset;
}

void Resources::AddAsset(std::string_view folder, std::string_view name, std::unique_ptr<Asset> asset) {
    asset->name = name;
    AssetsIn(folder)[std::string(name)] = asset.get();
    state.owned.push_back(std::move(asset));
}

void Resources::LetGoOfUnused() {
    // An override must not load or add assets: that could reallocate `owned` in the middle of this
    // loop.
    for (const auto& asset : state.owned) asset->LetGoOfUnused();
    TemplateFiles::Reset();
}

void Resources::Reset() {
    state = {};
    TemplateFiles::Reset();
}

}
