/*
 * Gives a value a narrower text, resolves the links it names and reports its faults, always
 * keeping the file and element it came from.
 */
#include "engine/data/data_value.h"

#include "engine/data/resources.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"

namespace engine {

DataValue DataValue::Part(std::string_view part) const {
    DataValue value = *this;
    value.text = part;
    value.isElement = false;
    return value;
}

std::vector<Tracked*> DataValue::LinkTargets() const {
    Object* object = links ? links->Find(text) : nullptr;
    if (!object) object = Resources::Load<Object>(text);
    if (!object) return {};
    // The object stands first, so a link that fits both it and a component takes the object.
    std::vector<Tracked*> targets{object};
    targets.insert(targets.end(), object->Components().begin(), object->Components().end());
    return targets;
}

void DataValue::Report(std::string_view problem) const { Log::Error("{}: {}", file->Where(element), problem); }

}
