/*
 * Changes the tree of objects and leaves the calls to components to Lifecycle. The methods first
 * turn away requests that make no sense, then change flags and lists, and then compare the
 * object's own switch with the state of its parent to choose between activating and deactivating.
 * New objects and copies take one path: they are built, then entered under a parent, so whatever
 * is set between the two steps is in place beforehand. Searches walk the same child lists.
 */
#include "engine/objects/object.h"

#include "engine/flow/routine.h"
#include "engine/objects/lifecycle.h"
#include "engine/time/time.h"

namespace engine {

// The object that the next component belongs to. It must be set before a Component is constructed,
// since the constructor dereferences it for both of its references.
Object* Component::birthplace = nullptr;

Component::Component() : object(*birthplace), transform(birthplace->transform) {}

Component::~Component() = default;

void Component::SetEnabled(bool value) {
    if (isEnabled == value) return;
    isEnabled = value;
    Lifecycle::Refresh(*this);
}

bool Component::IsActive() const { return isEnabled && object.IsActive(); }

Object::Object(std::string name) : name(std::move(name)), transform(*this) {}

Object::~Object() = default;

Object& Object::Create(std::string name, Object* parent) {
    Object& object = Lifecycle::Build(std::move(name), nullptr);
    Lifecycle::EnterUnder(parent, object);
    return object;
}

void Object::SetActive(bool value) {
    if (isActiveSelf == value) return;
    isActiveSelf = value;
    // A dying object still records its switch but is neither activated nor deactivated here.
    if (isDying) return;
    Object* const self = this;
    if (!value) Lifecycle::Deactivate(*this);
    else if (Lifecycle::ParentIsActive(*this)) Lifecycle::Activate({&self, 1});
}

void Object::KeepAcrossLoads() {
    if (parent || isKept || isDying || isTemplate) return;
    // With neither parent nor scene, Siblings falls through to the lists outside scenes from here
    // on.
    Lifecycle::Detach(*this);
    isKept = true;
    Lifecycle::Attach(*this, nullptr, nullptr);
    Object* const self = this;
    if (isActiveSelf && !isActive) Lifecycle::Activate({&self, 1});  // made in a scene that was going away
}

void Object::SetParent(Object* newParent, bool keepWorldPlacement) {
    if (newParent && !newParent->IsAlive()) throw MissingObject();
    // An object put below itself would close a loop: with A above B above C, A.SetParent(C) ends
    // here.
    if (newParent == parent || isDying || (newParent && (newParent == this || newParent->IsBelow(*this)))) return;
    // Read before detaching, since later the matrix is computed from the new parent. Reading also
    // makes the matrix fresh, so that Changed below doesn't stop at its stale check.
    const Vec3 position = transform.Position();
    const Quat rotation = transform.Rotation();
    const Vec3 scale = transform.WorldScale();

    Lifecycle::Detach(*this);
    isKept = false;
    Lifecycle::Attach(*this, newParent, newParent ? newParent->scene : &Scenes::Current());
    transform.Changed();
    if (keepWorldPlacement) {
        transform.SetPositionAndRotation(position, rotation);
        const Vec3 above = newParent ? newParent->transform.WorldScale() : Vec3(1);
        // A world scale of 6 under a parent scaled by 2 gives a local 3. Under a parent scaled to
        // 0 it gives 0 instead of a division by zero.
        const auto ratio = [](float whole, float part) { return part == 0 ? 0 : whole / part; };
        transform.SetLocalScale({ratio(scale.x, above.x), ratio(scale.y, above.y), ratio(scale.z, above.z)});
    }

    // isActiveSelf stays as it is: a switched-on object moved under an inactive parent is
    // deactivated, and moving it back out activates it again.
    const bool shouldBeActive = isActiveSelf && Lifecycle::ParentIsActive(*this);
    Object* const self = this;
    if (shouldBeActive && !isActive) Lifecycle::Activate({&self, 1});
    else if (!shouldBeActive && isActive) Lifecycle::Deactivate(*this);
}

Object& Object::Child(int index) const {
    if (index < 0 || index >= ChildCount()) throw std::out_of_range(fmt::format("{} has no child {}", name, index));
    return *children[index];
}

std::span<Object* const> Object::Siblings() const {
    if (parent) return parent->children;
    if (scene) return scene->objects;
    return Lifecycle::TopLevelOutsideScenes(*this);
}

// Picks the same list as Siblings, but children go through Edit, so a walk over a copy keeps its
// old order. Don't hold the reference for long: a copy taken later would share the vector and see
// the changes.
std::vector<Object*>& Object::EditSiblings() {
    if (parent) return parent->children.Edit();
    if (scene) return scene->objects;
    return Lifecycle::TopLevelOutsideScenes(*this);
}

int Object::Index() const {
    const std::span<Object* const> siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetIndex(int index) {
    if (!IsAlive()) return;
    std::vector<Object*>& siblings = EditSiblings();
    std::erase(siblings, this);
    // The size is read after the erase, so the last place is valid: with four siblings, index 9
    // becomes 3. Moving A to 1 in A, B, C gives B, A, C.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    transform.Changed();  // the interface draws and lays out in this order
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* object = parent; object; object = object->parent) {
        if (object == &other) return true;
    }
    return false;
}

// Goes through a child's whole branch before the next child, so a deep match under the first child
// wins over a direct second child. Inactive objects count too.
Object* Object::Find(std::string_view exactName) const {
    for (Object* child : children) {
        if (child->name == exactName) return child;
        if (Object* found = child->Find(exactName)) return found;
    }
    return nullptr;
}

Object* Object::FindChildContaining(std::string_view text) const {
    for (Object* child : children) {
        if (child->name.find(text) != std::string::npos) return child;
    }
    return nullptr;
}

Component& Object::AddComponent(const ComponentType& type) {
    if (!IsAlive()) throw MissingObject();
    Component& component = Lifecycle::BuildComponent(*this, type);
    // On a dying object the component is built, but Create and Refresh are left out.
    if (isDying) return component;
    Lifecycle::Create(component);
    Lifecycle::Refresh(component);
    return component;
}

void Destroy(Object* object) {
    if (object) Lifecycle::End(*object);
}

void Destroy(Component* component) {
    if (component) Lifecycle::End(*component);
}

void DestroyAtFrameEnd(Object* object) { DestroyAfter(object, 0); }

void DestroyAfter(Object* object, float gameSeconds) {
    if (object) Lifecycle::EndLater(*object, Time::Game() + gameSeconds);
}

Object& Instantiate(const Object& original, Object* parent) {
    Object& copy = Lifecycle::BuildCopy(original);
    Lifecycle::EnterUnder(parent, copy);
    return copy;
}

Object& Instantiate(const Object& original, Vec3 position, const Quat& rotation, Object* parent) {
    Object& copy = Lifecycle::BuildCopy(original);
    // The copy isn't entered under the parent yet, so the placement is converted here. Under an
    // unturned, unscaled parent at x = 10, a position of x = 12 becomes a local 2.
    copy.transform.SetLocalPosition(parent ? parent->transform.ToLocal(position) : position);
    copy.transform.SetLocalRotation(parent ? glm::inverse(parent->transform.Rotation()) * rotation : rotation);
    Lifecycle::EnterUnder(parent, copy);
    return copy;
}

Component& InstantiateComponent(const Component& original, Object* parent) {
    const std::span<Component* const> components = original.object.Components();
    // The copy is found by its place in the list, so BuildCopy must keep the order of components.
    // It is fetched before EnterUnder, so that changes to the list while entering can't shift it.
    const auto place = std::find(components.begin(), components.end(), &original) - components.begin();
    Object& copy = Lifecycle::BuildCopy(original.object);
    Component& component = *copy.Components()[place];
    Lifecycle::EnterUnder(parent, copy);
    return component;
}

namespace {

template<class Condition>
Object* FindActive(Condition condition) {
    const auto search = [&](const auto& self, std::span<Object* const> objects) -> Object* {
        for (Object* object : objects) {
            // An active object has only active parents, so the whole branch can be skipped.
            if (!object->IsActive()) continue;
            if (condition(*object)) return object;
            // The list that Children returns lives until the inner search is done, so its span
            // stays valid.
            if (Object* found = self(self, object->Children())) return found;
        }
        return nullptr;
    };
    return search(search, Scenes::TopLevelObjects());
}

}

Object* FindObject(std::string_view name) {
    return FindActive([&](const Object& object) { return object.name == name; });
}

Object* FindObjectWithTag(std::string_view tag) {
    return FindActive([&](const Object& object) { return object.tag == tag; });
}

}
