/*
 * Loads the data folder's files through the engine's own readers and gathers all complaints in one
 * list. Scenes are built object by object, templates and assets come from Resources, and each is
 * asked to validate itself. A log listener catches what the readers report on the way; the
 * problems found here are logged at the end, and so reach the same list.
 */
#include "engine/application/validation.h"

#include <mutex>
#include <optional>

#include "engine/data/object_reader.h"
#include "engine/data/resources.h"
#include "engine/data/template_files.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/lifecycle.h"

namespace engine {

namespace {

// The file alone, if the component comes from a template.
std::string PlaceOf(const Component& component, const std::string& path) {
    const std::shared_ptr<const DataFile> file = DataFile::Load(path);
    // Takes the first element with the component's type name whose parent bears the object's name
    // or has none.
    return file->Where(file->Root().find_node([&](pugi::xml_node node) {
        const pugi::xml_attribute owner = node.parent().attribute("name");
        return node.name() == component.Type().name && (!owner || owner.value() == component.object.name);
    }));
}

void Ask(const Object& top, const std::string& path, std::vector<std::string>& problems) {
    top.ForEachBelow([&](const Object& object) {
        for (const Component* component : object.Components()) {
            // A list for each component, so that its place, type and object can be put before each
            // of its problems.
            std::vector<std::string> own;
            component->Validate(own);
            for (const std::string& problem : own) {
                problems.push_back(fmt::format("{}: {} of \"{}\": {}", PlaceOf(*component, path), component->Type().name, object.name, problem));
            }
        }
    });
}

void ReadScene(const std::string& path, std::vector<std::string>& problems) {
    const std::shared_ptr<const DataFile> file = DataFile::Load(path);
    ObjectReader reader;
    std::vector<Object*> objects;
    for (const pugi::xml_node element : file->Root().children()) {
        if (Object* object = reader.Build(file, element)) objects.push_back(object);
    }
    // By now all objects of the file exist, so a field can refer to one that stands further down.
    reader.ReadFields();
    for (Object* object : objects) {
        Lifecycle::MakeTemplate(*object);  // it never gets a call
        Ask(*object, path, problems);
        Destroy(object);
    }
}

void ReadAssetOrTemplate(const std::string& path, std::vector<std::string>& problems) {
    const std::string folder = path.substr(0, path.find('/'));
    // "resources/a/b.xml" gives the folder "resources" and the name "a/b". The path must contain a
    // slash, which ValidateData checks before the call.
    const std::string name = path.substr(folder.size() + 1, path.rfind('.') - folder.size() - 1);
    // One file may hold several templates; each is then loaded by its own name, and the file's
    // name isn't tried.
    if (const std::vector<std::string> listed = TemplateFiles::ListedIn(path); !listed.empty()) {
        for (const std::string& each : listed) {
            if (const Object* const object = Resources::Load<Object>(each)) Ask(*object, path, problems);
        }
        return;
    }
    const Object* const object = folder == "resources" ? Resources::Load<Object>(name) : nullptr;
    if (object) return Ask(*object, path, problems);
    if (const Asset* asset = Resources::LoadAsset(folder, name)) {
        std::vector<std::string> own;
        asset->Validate(own);
        // A problem that already starts with "data/" names its place itself and gets no second
        // one.
        for (const std::string& problem : own) problems.push_back(problem.starts_with("data/") ? problem : fmt::format("{}: {}", asset->At(), problem));
    }
}

}

std::vector<std::string> ValidateData() {
    std::mutex mutex;
    std::vector<std::string> problems;
    // The lock is there because files may be loaded, and log, on other threads.
    std::optional<LogListener> listener([&](const LogEntry& entry) {
        const std::lock_guard lock(mutex);
        if (entry.level != LogLevel::Information) problems.push_back(entry.text);
    });

    std::vector<std::string> found;
    for (const std::string& path : DataFile::List("")) {
        if (path.starts_with("scenes/")) ReadScene(path, found);
        else if (path.find('/') != std::string::npos && !path.starts_with("texts/")) ReadAssetOrTemplate(path, found);
    }
    // The walk above meets only files that exist, so a listed scene without a file shows up only
    // here.
    for (int i = 0; i < Scenes::ListedCount(); ++i) {
        if (Scenes::ListedName(i).empty()) continue;  // only its number is taken
        const std::string path = fmt::format("scenes/{}.xml", Scenes::ListedName(i));
        if (!DataFile::Load(path)) found.push_back(fmt::format("data/{}: Not found, but data/scenes.xml lists it", path));
    }
    for (const auto& [name, type] : AssetTypes::All()) {
        if (type.resource.empty() || Resources::LoadAsset(type.folder, type.resource)) continue;
        found.push_back(fmt::format("data/{}/{}.xml: Not found in Resources!", type.folder, type.resource));
    }
    Localisation::ReportGaps();
    for (const std::string& problem : found) Log::Error("{}", problem);

    // The listener writes to the two locals above, so it has to go before the list is handed out.
    listener.reset();
    return problems;
}

}
