/*
 * Turns XML elements into objects in two steps. Build goes down an element through BuildElement,
 * ReadObject and ReadPart, which set names, layers and places at once and make the components, but
 * only queue the components' elements in pending. ReadFields works through that queue afterwards,
 * when Find can also resolve links to objects that were built later than the one that links. A
 * copy first builds its template and then runs its own element over the result as an override.
 * Elements that link to each other must all go through Build before ReadFields runs.
 */
#include "engine/data/object_reader.h"

#include <cctype>

#include "engine/data/hears_reading.h"
#include "engine/data/kinds.h"
#include "engine/data/template_files.h"
#include "engine/objects/layers.h"
#include "engine/objects/lifecycle.h"

namespace engine {

namespace {

// False both for an absent attribute and for one that cannot be read, but only the second is
// reported. Callers use the value only on true, so an object keeps what it had.
template<class V>
bool ReadAttribute(const DataValue& element, const char* name, V& value) {
    const pugi::xml_attribute attribute = element.Element().attribute(name);
    if (!attribute) return false;
    if (KindOf<V>().Read(element.Part(attribute.value()), &value)) return true;
    ReportUnread(element.Part(attribute.value()), name, KindOf<V>(), "the default stays");
    return false;
}

// With a room before the name, if two rooms have a class of that name: <components.ButtonEffect/>.
bool IsComponent(pugi::xml_node element) {
    const std::string_view name = element.name();
    // Without a dot rfind gives npos, and npos + 1 wraps round to 0, so a plain name is judged by
    // its first letter.
    return std::isupper(static_cast<unsigned char>(name[name.rfind('.') + 1])) != 0;
}

// The component that an override means: the second <Wheel> of a copy is the second wheel of its template.
Component* FindCounterpart(const Object& object, pugi::xml_node element) {
    int place = 0;
    for (pugi::xml_node before = element.previous_sibling(element.name()); before; before = before.previous_sibling(element.name())) {
        ++place;
    }
    for (Component* component : object.Components()) {
        // The decrement runs only when the type matches. For the second Wheel place starts at 1:
        // the first wheel takes it to 0, the second finds 0 and is returned.
        if (component->Type().name == element.name() && place-- == 0) return component;
    }
    return nullptr;
}

}

Object* ObjectReader::Build(std::shared_ptr<const DataFile> file, pugi::xml_node element) {
    Object* const top = BuildElement(*file, element, nullptr);
    if (top) tops.push_back(top);
    // The queue keeps plain pointers to the file and nodes inside it, so the file must stay alive
    // until the fields are read.
    if (files.empty() || files.back() != file) files.push_back(std::move(file));
    return top;
}

Object* ObjectReader::BuildElement(const DataFile& file, pugi::xml_node element, Object* parent) {
    const std::string_view kind = element.name();
    if (kind == "copy") return BuildCopy(file, element, parent);
    if (kind != "object") {
        DataValue(file, element).Report(fmt::format("<{}> is neither an object nor a copy; it is left out", kind));
        return nullptr;
    }
    Object& object = Lifecycle::Build(element.attribute("name").as_string("Object"), parent);
    ReadObject(file, element, object, false);
    return &object;
}

Object* ObjectReader::BuildCopy(const DataFile& file, pugi::xml_node element, Object* parent) {
    const std::string name = element.attribute("template").value();
    const DataFile* const original = TemplateFile(name);
    if (!original) {
        DataValue(file, element).Report(fmt::format("there is no template \"{}\"; the object is left out", name));
        return nullptr;
    }
    // Only templates still under construction are in nesting, so a template that copies itself,
    // directly or through others, stops here instead of recursing without end. Two copies side by
    // side pass, as the name is popped in between.
    if (std::find(nesting.begin(), nesting.end(), name) != nesting.end()) {
        DataValue(file, element).Report(fmt::format("template \"{}\" would contain itself; the object is left out", name));
        return nullptr;
    }
    nesting.push_back(name);
    Object* const object = BuildElement(*original, original->Root(), parent);
    // Popped before the copy's own element is read: its children are not part of the template, so
    // they may copy the same template again.
    nesting.pop_back();
    if (object) ReadObject(file, element, *object, true);
    return object;
}

void ObjectReader::ReadObject(const DataFile& file, pugi::xml_node element, Object& object, bool isOverride) {
    const DataValue value(file, element);
    for (const pugi::xml_attribute attribute : element.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "name") object.name = attribute.value();
        else if (name == "tag") object.tag = attribute.value();
        else if (name == "layer") {
            const int layer = Layers::Find(attribute.value());
            if (layer >= 0) object.layer = layer;
            else value.Report(fmt::format("there is no layer \"{}\"; the object stays on its own", attribute.value()));
        } else if (name == "active") {
            bool isActive = true;
            if (ReadAttribute(value, "active", isActive)) object.SetActive(isActive);
        } else if (name == "position") {
            Vec3 position;
            if (ReadAttribute(value, "position", position)) object.transform.SetLocalPosition(position);
        } else if (name == "angles") {
            Quat rotation;
            if (ReadAttribute(value, "angles", rotation)) object.transform.SetLocalRotation(rotation);
        } else if (name == "scale") {
            float even = 1;
            Vec3 scale;
            // A single number is tried first; text that ReadNumber refuses is then read as a
            // vector.
            if (ReadNumber(attribute.value(), even)) object.transform.SetLocalScale(even);
            else if (ReadAttribute(value, "scale", scale)) object.transform.SetLocalScale(scale);
        } else if (name != "template" || !isOverride) {
            value.Report(fmt::format("an object has no {}; it is left out", name));
        }
    }
    for (const pugi::xml_node part : element.children()) {
        if (part.type() == pugi::node_element) ReadPart(file, part, object, isOverride);
    }
}

void ObjectReader::ReadPart(const DataFile& file, pugi::xml_node element, Object& object, bool isOverride) {
    if (!IsComponent(element)) {
        const std::string_view name = element.attribute("name").value();
        // In an override, an object element whose name is found changes that existing object. One
        // that is not found adds a child, and so does a nested copy.
        Object* const inside = isOverride && element.name() == std::string_view("object") ? object.Find(name) : nullptr;
        if (inside) ReadObject(file, element, *inside, true);
        else BuildElement(file, element, &object);
        return;
    }
    Component* component = isOverride ? FindCounterpart(object, element) : nullptr;
    const bool isNew = !component;
    if (isNew) {
        const ComponentType* const type = ComponentTypes::Find(element.name());
        if (!type) {
            DataValue(file, element).Report(fmt::format("there is no component {}; {} goes without it", element.name(), object.name));
            return;
        }
        component = &Lifecycle::BuildComponent(object, *type);
    }
    // A component that the override itself adds is queued as no override, so it gets a full Read
    // and its own OnRead.
    pending.push_back({component, &file, element, !isNew});
}

const DataFile* ObjectReader::TemplateFile(const std::string& name) {
    const auto [entry, isNew] = templates.try_emplace(name);
    // A failed load stays in the map as null, so a missing template is tried once, however many
    // copies name it.
    if (isNew) entry->second = TemplateFiles::Load(name);
    return entry->second.get();
}

void ObjectReader::ReadFields() {
    for (Object* top : tops) {
        top->ForEachBelow([&](Object& object) {
            // The keys are views of the objects' names, so no name may change while links are
            // looked up. A second object of the same name only clears isOnlyOne; the first stays.
            const auto [entry, isNew] = names.try_emplace(object.name, Named{&object, true});
            if (!isNew) entry->second.isOnlyOne = false;
        });
    }
    // Build order matters here: a template's component gets its full Read, then the overrides of
    // the copy, then those of an outer copy. Otherwise the template's values could win over the
    // copy's.
    for (const Pending& each : pending) {
        own = &each.component->object;
        const DataValue value(*each.file, each.element, this);
        const ComponentType& type = each.component->Type();
        if (each.isOverride) type.description->ReadOverrides(value, type.whole(each.component));
        else type.description->Read(value, type.whole(each.component));
        bool isEnabled = true;
        if (ReadAttribute(value, "enabled", isEnabled)) each.component->SetEnabled(isEnabled);
    }
    // Runs after all queued fields are read, so a listener can look at other components too. A
    // component has one entry that is no override, hence one OnRead. The exchange empties pending
    // first, so entries queued during a call do not disturb this loop.
    for (const Pending& each : std::exchange(pending, {})) {
        if (each.isOverride) continue;
        HearsReading* const listener = each.component->Type().Cast<HearsReading>(each.component);
        if (listener) Guarded(each.component->object.name, [&] { listener->OnRead(); });
    }
}

Object* ObjectReader::Find(std::string_view path) const {
    Object* place = nullptr;
    while (!path.empty()) {
        const std::string_view part = path.substr(0, path.find('/'));
        // Drops the part with its slash; min covers the last part, which has none. From
        // "Seat/Lamp" 5 characters go, then the remaining 4.
        path.remove_prefix(std::min(part.size() + 1, path.size()));
        if (part == ".") place = own;
        else if (part == "..") place = (place ? place : own)->Parent();
        else place = place ? place->Find(part) : FindNearest(part);
        if (!place) return nullptr;
    }
    return place;
}

Object* ObjectReader::FindNearest(std::string_view name) const {
    const auto found = names.find(name);
    if (found == names.end()) return nullptr;
    if (found->second.isOnlyOne) return found->second.first;
    // Among several objects of one name the closest wins: the search starts at own and widens
    // parent by parent. With two benches that each hold a Seat, a component on the second bench
    // gets the second Seat. If nothing around has the name, the first one noted is taken.
    for (const Object* around = own; around; around = around->Parent()) {
        if (Object* object = around->Find(name)) return object;
    }
    return found->second.first;
}

}
