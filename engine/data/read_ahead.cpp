/*
 * Finds everything that a set of files links to and loads it in small portions. Links walks the
 * XML files recursively on a worker and yields a flat list; ReadAhead then goes through that list
 * in order, and waits for the next frame whenever the current one is full.
 */
#include "engine/data/read_ahead.h"

#include <set>

#include "engine/data/kinds.h"
#include "engine/data/resources.h"
#include "engine/flow/wait.h"
#include "engine/jobs/jobs.h"
#include "engine/objects/object.h"
#include "engine/time/slices.h"

namespace engine {

namespace {

constexpr std::string_view resources = "resources/";

struct Link {
    std::string name;  // below data/resources
    bool isTemplate;
};

// Each after those that it is made of.
class Links {
public:
    explicit Links(const std::vector<std::string>& files) {
        for (const std::string& file : files) Add(file, false);
    }
    std::vector<Link> all;

private:
    void Add(const std::string& path, bool isCopied) {
        const bool isNew = known.insert(path).second;
        // A file first met as a copy's template is known but not linked. If a plain link to it
        // turns up later, it passes here and is listed, without its contents being searched again.
        if (!isNew && (isCopied || linked.contains(path))) return;
        const auto file = DataFile::Load(path + ".xml");
        if (!file) return;
        // The path is already in known, so files that link to each other in a circle do not
        // recurse forever.
        if (isNew) AddThoseIn(file->Root());
        // Copies are made from the file: nobody asks for its template.
        if (isCopied || !path.starts_with(resources) || !linked.insert(path).second) return;
        const std::string_view root = file->Root().name();
        all.push_back({path.substr(resources.size()), root == "object" || root == "copy"});
    }

    void AddThoseIn(pugi::xml_node element) {
        const bool makesCopy = element.name() == std::string_view("copy");
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const bool isCopied = makesCopy && attribute.name() == std::string_view("template");
            // Any attribute part with a slash counts as a possible link, and Add drops those for
            // which no file loads. In "skins/cat,12,skins/dog" the 12 is skipped.
            for (std::string_view left = attribute.value(); left.find('/') != left.npos;) {
                const std::string_view name = NextPart(left, ',');
                if (name.find('/') != name.npos) Add(std::string(resources).append(name), isCopied);
            }
        }
        for (const pugi::xml_node inside : element.children()) AddThoseIn(inside);
    }

    std::set<std::string> known, linked;
};

}

Routine ReadAhead(std::vector<std::string> files) {
    const auto find = [files = std::move(files)] { return Links(files).all; };
    const std::vector<Link> links = co_await OnWorker(find);
    Slices slices;
    for (const Link& link : links) {
        // Asked between loads only, so one long load can still overrun its frame.
        if (slices.IsFrameFull()) co_await NextFrame();
        if (link.isTemplate) Resources::Load<Object>(link.name);
        else Resources::LoadAsset("resources", link.name);
    }
}

}
