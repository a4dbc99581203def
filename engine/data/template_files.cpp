/*
 * Delivers the file behind a template name: the template's own XML if there is one, otherwise a
 * line of its folder's list written out through a pattern. Line copies the pattern's elements,
 * fills words in braces from the line's attributes and notes which words were asked for, so
 * ReportUnused has to run after WriteOut. The result is turned back into text and read as a
 * DataFile, so callers can treat both kinds alike.
 */
#include "engine/data/template_files.h"

#include <map>
#include <set>

#include "engine/data/data_value.h"
#include "engine/data/resources.h"
#include "engine/data/xml_text.h"

namespace engine {

namespace {

constexpr std::string_view listName = "things.xml";

// Lists are read once, as a map asks for each of their templates.
std::map<std::string, std::shared_ptr<const DataFile>>& Lists() {
    static std::map<std::string, std::shared_ptr<const DataFile>> lists;
    return lists;
}

const std::shared_ptr<const DataFile>& List(const std::string& path) {
    // A list that isn't there stays in the map as null and isn't looked for again until Reset.
    const auto [list, isNew] = Lists().try_emplace(path);
    if (isNew) list->second = DataFile::Load(path);
    return list->second;
}

// One line of a list, written out as the object that it stands for.
class Line {
public:
    Line(pugi::xml_node line, const std::string& name) : line(line), name(name) {}

    // What a pattern's element becomes. Words in braces come from the line; an element that gets none of its words goes.
    void WriteOut(pugi::xml_node pattern, pugi::xml_node parent) {
        pugi::xml_node made = parent.append_child(pattern.name());
        bool hasWords = false, lacksWords = false;
        for (const pugi::xml_attribute attribute : pattern.attributes()) {
            const std::string_view value = attribute.value();
            const bool isWord = value.starts_with('{') && value.ends_with('}');
            // For a line with color="brown", a pattern's tint="{color}" becomes tint="brown";
            // without a color in the line, the attribute is dropped.
            const std::string said = isWord ? Word(std::string(value.substr(1, value.size() - 2))) : std::string(value);
            if (isWord) (said.empty() ? lacksWords : hasWords) = true;
            if (!said.empty()) made.append_attribute(attribute.name()) = said.c_str();
        }
        // An element stays if at least one of its words was found, or if it asks for none. When it
        // goes, its children aren't visited, so words used only there count as unused.
        if (lacksWords && !hasWords) {
            parent.remove_child(made);
            return;
        }
        for (const pugi::xml_node inside : pattern.children()) WriteOut(inside, made);
    }

    void ReportUnused(const DataFile& list) const {
        for (const pugi::xml_attribute attribute : line.attributes()) {
            if (known.contains(attribute.name())) continue;
            DataValue(list, line).Report(fmt::format("a <{}> has no {}; it is left out", line.name(), attribute.name()));
        }
    }

private:
    std::string Word(const std::string& word) {
        known.insert(word);
        const pugi::xml_attribute said = line.attribute(word.c_str());
        // A missing attribute reads as empty. One written as model="" counts as said, which turns
        // off the default, the model with the template's own name.
        if (said || word != "model") return said.value();
        return Resources::LoadAsset("models", name) ? name : "";
    }

    pugi::xml_node line;
    const std::string& name;
    std::set<std::string, std::less<>> known;
};

}

std::shared_ptr<const DataFile> TemplateFiles::Load(const std::string& name) {
    if (auto own = DataFile::Load(fmt::format("resources/{}.xml", name))) return own;

    const std::size_t folderEnd = name.rfind('/');
    // "farm/mill" is looked up as "mill" in resources/farm/things.xml; a name without a folder has
    // no list.
    if (folderEnd == name.npos) return nullptr;
    const std::string path = fmt::format("resources/{}/{}", name.substr(0, folderEnd), listName);
    const auto& list = List(path);
    const pugi::xml_node line = list ? list->Root().find_child_by_attribute("name", name.substr(folderEnd + 1).c_str()) : pugi::xml_node();
    if (!line) return nullptr;
    const auto& patterns = List("patterns.xml");
    const pugi::xml_node pattern = patterns ? patterns->Root().child(line.name()).first_child() : pugi::xml_node();
    if (!pattern) {
        DataValue(*list, line).Report(fmt::format("data/patterns.xml has no <{}>; the template counts as missing", line.name()));
        return nullptr;
    }
    pugi::xml_document object;
    Line written(line, name);
    written.WriteOut(pattern, object);
    written.ReportUnused(*list);
    // The line's own children follow those that the pattern has written into the top element.
    for (const pugi::xml_node more : line.children()) object.first_child().append_copy(more);

    // It stands as far down as the line itself, so that messages name the right place.
    const std::string where = list->Where(line);
    const int above = std::stoi(where.substr(where.rfind(':') + 1)) - 1;
    return DataFile::FromText(path, std::string(above, '\n') + TextOf(object));
}

std::vector<std::string> TemplateFiles::ListedIn(const std::string& path) {
    std::vector<std::string> names;
    constexpr std::string_view start = "resources/";
    if (!path.starts_with(start) || !path.ends_with(fmt::format("/{}", listName))) return names;
    // For "resources/farm/things.xml" this takes 14 + 1 - 10 = 5 characters from position 10:
    // "farm/".
    const std::string folder = path.substr(start.size(), path.rfind('/') + 1 - start.size());
    const auto& list = List(path);
    for (const pugi::xml_node line : list->Root().children()) names.push_back(folder + line.attribute("name").value());
    return names;
}

void TemplateFiles::Reset() { Lists().clear(); }

}
