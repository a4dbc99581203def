/*
 * Reads, runs and copies the calls that authored data binds to an event. Reading resolves each
 * entry's target to an object, and to one of its components if the operation's name has a point,
 * and stores them with the operation and its argument. Running checks those links again, because a
 * target may be gone by then. Copying redirects the links and gives the copy arguments of its own.
 * Stored operations are plain pointers into class descriptions, so these must stay in place as
 * long as any list of calls exists.
 */
#include "engine/data/bound_operations.h"

#include "engine/objects/object.h"

namespace engine {

namespace {

// Static, because calls keep pointers into its list of operations.
const Description& ObjectOperations() {
    static const Description operations = [] {
        Description description;
        Fields<Object>(description).Operation("SetActive", &Object::SetActive);
        return description;
    }();
    return operations;
}

const Description& OperationsOfAllComponents() {
    static const Description operations = [] {
        Description description;
        Fields<Component>(description).Operation("SetEnabled", &Component::SetEnabled);
        return description;
    }();
    return operations;
}

}

void BoundOperations::Run() const {
    const std::vector<Call> running = calls;  // a call may destroy the owner
    for (const Call& call : running) {
        if (!call.isOn || !call.object) continue;
        void* target = call.object.Get();
        // A component's id tells a call on the object from one on a component that has since gone;
        // the latter is skipped, not redirected to the object.
        if (call.component.Id() != 0) {
            Component* const component = call.component.Get();
            if (!component) continue;
            // This compares with the first shared operation alone, so a second one in that
            // description would need a wider test. SetEnabled was described for Component and
            // takes that pointer; a class's own operations count their offset from the start of
            // the whole component.
            const bool isCommon = call.operation == OperationsOfAllComponents().operations.data();
            target = isCommon ? component : component->Type().whole(component);
        }
        Guarded(call.object->name, [&] { call.operation->Run(target, call.argument.get()); });
    }
}

const Operation* BoundOperations::OperationOn(const Component& component, bool withThoseThatAreOff) const {
    const auto first = std::ranges::find_if(calls, [&](const Call& call) {
        return (call.isOn || withThoseThatAreOff) && call.component.Get() == &component;
    });
    return first == calls.end() ? nullptr : first->operation;
}

std::string ValueKindFor<BoundOperations>::Expected() const {
    return "a list of calls";
}

// An attribute is refused before anything is cleared, so the old calls stay. An element replaces
// them all.
bool ValueKindFor<BoundOperations>::Read(const DataValue& from, void* value) const {
    if (!from.IsElement()) return false;
    static_cast<BoundOperations*>(value)->calls.clear();
    for (const pugi::xml_node child : from.Element().children()) {
        const DataValue call = from.Child(child);
        if (!Append(call, value)) {
            call.Report(fmt::format("\"{}\" of \"{}\" can't be called: there is no such object, component or operation; it is left out",
                                    child.attribute("operation").value(), child.attribute("target").as_string(".")));
        }
    }
    return true;
}

// The call is built apart and added at the end, so a false result leaves the list as it was.
bool ValueKindFor<BoundOperations>::Append(const DataValue& from, void* value) const {
    const pugi::xml_node element = from.Element();
    BoundOperations::Call call;
    // An empty target reads successfully as a link to nothing, hence the second test.
    if (!KindOf<Ref<Object>>().Read(from.Part(element.attribute("target").as_string(".")), &call.object) || !call.object) return false;

    const std::string_view path = element.attribute("operation").value();
    // "Window.Show" is split at its last point into the component type "Window" and the operation
    // "Show"; "SetActive" has no point and belongs to the object.
    const std::size_t point = path.rfind('.');
    if (point == std::string_view::npos) {
        call.operation = ObjectOperations().FindOperation(path);
    } else {
        for (Component* component : call.object->Components()) {
            if (component->Type().name != path.substr(0, point)) continue;
            call.component = component;
            call.operation = component->Type().description->FindOperation(path.substr(point + 1));
            // A class's own operation comes before a shared one of the same name. The first
            // component of the type decides; later ones aren't tried.
            if (!call.operation) call.operation = OperationsOfAllComponents().FindOperation(path.substr(point + 1));
            break;
        }
    }
    if (!call.operation) return false;

    call.isOn = element.attribute("on").as_bool(true);
    if (call.operation->argumentKind) {
        call.argument = call.operation->makeArgument();
        const pugi::xml_attribute text = element.attribute("value");
        // With neither attribute nor child element, an empty value is read: a number refuses it
        // and keeps its default, a text accepts it.
        const DataValue argument = text ? from.Part(text.value()) : from.Child(element.child("value"));
        if (!call.operation->argumentKind->Read(argument, call.argument.get())) {
            ReportUnread(argument, "value", *call.operation->argumentKind, "the default is used");
        }
    }
    static_cast<BoundOperations*>(value)->calls.push_back(std::move(call));
    return true;
}

void ValueKindFor<BoundOperations>::Copy(const void* from, void* to, const CopyLinks& links) const {
    std::vector<BoundOperations::Call>& calls = static_cast<BoundOperations*>(to)->calls;
    calls = static_cast<const BoundOperations*>(from)->calls;
    for (BoundOperations::Call& call : calls) {
        call.object = links.Follow(call.object);
        call.component = links.Follow(call.component);
        if (!call.argument) continue;
        // The assignment above made both lists share one argument. The copy gets a new one, filled
        // by its kind so that links inside the argument are followed too.
        const std::shared_ptr<void> original = std::exchange(call.argument, call.operation->makeArgument());
        call.operation->argumentKind->Copy(original.get(), call.argument.get(), links);
    }
}

}
