/*
 * Finds a class's described fields and operations by name, and fills or copies an object through
 * the fields' offsets. Full reading and overriding share one pass over attributes, then child
 * elements; they differ in the method of the field's kind that is called and in the check for
 * required fields. Faults are reported one by one and the pass goes on.
 */
#include "engine/data/describe.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/data/kinds.h"

namespace engine {

namespace {

// What stands beside the fields: the class of a record, the key of a map's entry, the switch of a component, what an
// asset begins as.
bool IsStructure(std::string_view attribute) {
    return attribute == "class" || attribute == "key" || attribute == "enabled" || attribute == "template";
}

// The type of `read` is deduced because its name is private to Description. The range is checked
// only after a successful read: 900 for a range of -720 to 720 becomes 720 and is reported, while
// a default is never checked.
template<class Reading>
void ReadField(const Field& field, const DataValue& from, void* whole, Reading read) {
    void* const value = static_cast<char*>(whole) + field.offset;
    if (!(field.kind->*read)(from, value)) {
        ReportUnread(from, field.name, *field.kind, "the default stays");
    } else if (field.kind->Clamp(value, field.lowest, field.highest)) {
        from.Report(fmt::format("{} is {}, outside {} to {}; the nearest allowed value is used", field.name, from.Text(),
                                field.lowest, field.highest));
    }
}

}

const Field* Description::Find(std::string_view name) const {
    const auto found = std::find_if(fields.begin(), fields.end(), [&](const Field& field) { return field.name == name; });
    return found == fields.end() ? nullptr : &*found;
}

const Operation* Description::FindOperation(std::string_view name) const {
    const auto found =
        std::find_if(operations.begin(), operations.end(), [&](const Operation& operation) { return operation.name == name; });
    return found == operations.end() ? nullptr : &*found;
}

void Description::Read(const DataValue& from, void* whole) const {
    for (const Field& field : fields) {
        const char* const name = field.name.c_str();
        // An attribute or a child element of that name will do, even if its value can't be read
        // later.
        if (field.isRequired && !from.Element().attribute(name) && !from.Element().child(name)) {
            from.Report(fmt::format("{} has no {}, which it needs; the default stays", from.Element().name(), field.name));
        }
    }
    ReadFields(from, whole, &ValueKind::Read);
}

void Description::ReadOverrides(const DataValue& from, void* whole) const { ReadFields(from, whole, &ValueKind::ReadOnTop); }

void Description::ReadFields(const DataValue& from, void* whole, Reading read) const {
    const char* const owner = from.Element().name();
    for (const pugi::xml_attribute attribute : from.Element().attributes()) {
        if (const Field* field = Find(attribute.name())) {
            ReadField(*field, from.Part(attribute.value()), whole, read);
        } else if (!IsStructure(attribute.name())) {
            from.Report(fmt::format("{} has no field {}; it is left out", owner, attribute.name()));
        }
    }
    // The list without a name takes the child elements that match no field. They are appended in
    // overrides too, so entries that already stand there are kept.
    const Field* const rest = Find("");
    for (const pugi::xml_node child : from.Element().children()) {
        // Passes over text between the elements.
        if (child.type() != pugi::node_element) continue;
        const DataValue value = from.Child(child);
        if (const Field* field = Find(child.name())) {
            ReadField(*field, value, whole, read);
        } else if (!rest) {
            value.Report(fmt::format("{} has no field {}; it is left out", owner, child.name()));
        } else if (!rest->kind->Append(value, static_cast<char*>(whole) + rest->offset)) {
            ReportUnread(value, child.name(), *rest->kind, "it is left out");
        }
    }
}

// Walks all fields, including those named "(copied)", which no XML name can match. Members that
// aren't described are left as they are in `to`.
void Description::Copy(const void* from, void* to, const CopyLinks& links) const {
    for (const Field& field : fields) {
        field.kind->Copy(static_cast<const char*>(from) + field.offset, static_cast<char*>(to) + field.offset, links);
    }
}

}
