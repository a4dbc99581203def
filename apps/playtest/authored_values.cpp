/*
 * Changes values of the game while it is tested: a field of a loaded asset, by reading a small
 * piece of XML over it, or a value in the local server's file. Both go through SetAttribute, which
 * keeps one attribute for a name, so a later value replaces an earlier one.
 */
#include "apps/playtest/authored_values.h"

#include <map>

#include <pugixml.hpp>

#include "apps/playtest/script.h"
#include "engine/data/resources.h"
#include "engine/data/xml_text.h"
#include "engine/log/log.h"
#include "engine/services/local/service_files.h"

namespace playtest {

namespace {

pugi::xml_node GetOrAdd(pugi::xml_node parent, const std::string& name) {
    const pugi::xml_node found = parent.child(name.c_str());
    return found ? found : parent.append_child(name.c_str());
}

void SetAttribute(pugi::xml_node element, const std::string& name, const std::string& value) {
    if (!element.attribute(name.c_str())) element.append_attribute(name.c_str());
    element.attribute(name.c_str()) = value.c_str();
}

}

void SetAssetField(const std::string& asset, const std::string& path, const std::string& value) {
    const auto file = engine::DataFile::Load("resources/" + asset + ".xml");
    engine::Asset* const found = engine::Resources::LoadAsset("resources", asset);
    if (!file || !found) throw Failure("there is no asset " + asset);

    // A map is read as a whole, so what was set before is set again.
    static std::map<std::string, pugi::xml_document> changes;
    pugi::xml_document& change = changes[asset];
    pugi::xml_node element = GetOrAdd(change, file->Root().name());
    std::size_t start = 0;
    // Each part before a dot is an element inside the last, and what remains is the attribute:
    // "view.zoom.first" sets first on zoom within view. A path without a dot sets it on the root.
    for (std::size_t end; (end = path.find('.', start)) != std::string::npos; start = end + 1) {
        element = GetOrAdd(element, path.substr(start, end - start));
    }
    SetAttribute(element, path.substr(start), value);

    std::string fault;
    // Listens until the function returns, so a complaint logged while the value is read becomes a
    // Failure; of several, the last is told.
    const engine::LogListener listener([&](const engine::LogEntry& entry) {
        if (entry.level != engine::LogLevel::Information) fault = entry.text;
    });
    const auto changed = engine::DataFile::FromText(asset, engine::TextOf(change));
    const engine::AssetType& type = *engine::AssetTypes::Find(file->Root().name());
    type.description->ReadOverrides(engine::DataValue(*changed, changed->Root()), type.whole(*found));
    if (!fault.empty()) throw Failure(fault);
}

void SetRemoteValue(const std::string& key, const std::string& value) {
    constexpr const char* file = "remote_server.xml";
    pugi::xml_document server;
    server.load_string(engine::ServiceFiles::Read(file).c_str());
    // An empty file has no root element, so "values" is added to hold the first key.
    SetAttribute(server.document_element() ? server.document_element() : server.append_child("values"), key, value);
    engine::ServiceFiles::Write(file, engine::TextOf(server));
}

}
