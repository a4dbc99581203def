/*
 * Carries objects and components from building through activation to their end, and runs their
 * calls on the way. Built objects stay silent until they are attached; then active flags are set
 * down the tree, created calls run, and Refresh gives the enabled ones. Refresh also sends
 * components to wait for their started call, and into or out of the call lists. Ending has two
 * steps: last calls on objects that are still whole, then burial, after which the memory stays
 * until FreeTheDead. One global world holds the lists, and the raw pointers in them rely on that
 * delay.
 */
#include "engine/objects/lifecycle.h"

#include "engine/flow/routine.h"
#include "engine/objects/call_list.h"
#include "engine/objects/copy_links.h"
#include "engine/time/time.h"

namespace engine {

namespace {

struct DueObject {
    Ref<Object> object;
    double gameTime;
};

using Components = RecycledVector<Component*>;

// What has died, and keeps its memory for now.
template<class T> class Dead {
public:
    void Add(T& one) { all.push_back(&one); }
    bool IsEmpty() const { return all.empty(); }
    // At most `left`. Destructors may end further ones, which then wait for the next time.
    template<class Delete> void Free(int& left, const Delete& deleteOne) {
        for (const std::size_t end = all.size(); freed < end && left > 0; --left) deleteOne(all[freed++]);
        if (freed < all.size()) return;
        all = {};
        freed = 0;
    }

private:
    RecycledVector<T*> all;
    // How many at the front of `all` are already deleted. It carries over when a call uses up its
    // allowance, so the next one goes on from there.
    std::size_t freed = 0;
};

struct World {
    CallList physicsSteps{CallKind::PhysicsStep};
    CallList frames{CallKind::Frame};
    CallList lateFrames{CallKind::LateFrame};
    // Live components whose started call is still due. One that was switched off and on again
    // before that stands here twice.
    Components awaitingStart;
    std::vector<Object*> kept;
    std::vector<Object*> templates;
    std::vector<DueObject> due;
    Dead<Object> deadObjects;
    Dead<Component> deadComponents;
    std::vector<std::shared_ptr<const void>> letGo;
    int livingObjects = 0;

    bool HasDead() const { return !deadComponents.IsEmpty() || !deadObjects.IsEmpty() || !letGo.empty(); }
};

World world;

// An inactive object ends the search on its branch, as nothing below it can be active. Parents
// come first for created and enabled calls, children first for disabled and destroyed ones.
void Collect(Object& object, bool onlyActive, bool childrenFirst, Components& found) {
    if (onlyActive && !object.IsActive()) return;
    if (!childrenFirst) found.insert(found.end(), object.Components().begin(), object.Components().end());
    for (Object* child : object.Children()) Collect(*child, onlyActive, childrenFirst, found);
    if (childrenFirst) found.insert(found.end(), object.Components().begin(), object.Components().end());
}

}

// Without a parent the object is in no list yet, so the caller has to attach it, make it a
// template or bury it.
Object& Lifecycle::Build(std::string name, Object* parent) {
    Object& object = *new Object(std::move(name));
    ++world.livingObjects;
    if (parent) Attach(object, parent, parent->scene);
    return object;
}

Component& Lifecycle::BuildComponent(Object& object, const ComponentType& type) {
    // The constructor takes no arguments and learns from here which object it belongs to, so this
    // must be set before `make` runs.
    Component::birthplace = &object;
    Component& component = *type.make();
    component.type = &type;
    object.components.push_back(&component);
    object.hearsMoves |= type.calls.moved;
    return component;
}

// Works in two passes: first the whole tree with bare components, then their fields. A link may
// lead to something further on in the tree, and can be turned to the copy only once every twin
// exists.
Object& Lifecycle::BuildCopy(const Object& original) {
    struct Pair {
        Component* original;
        Component* copy;
    };
    RecycledVector<Pair> pairs;
    RecycledVector<Object*> originals;

    const auto cloneTree = [&](const auto& self, Object& from, Object* parent) -> Object& {
        Object& copy = Build(from.name, nullptr);
        copy.tag = from.tag;
        copy.layer = from.layer;
        copy.isActiveSelf = from.isActiveSelf;
        copy.transform.localPosition = from.transform.localPosition;
        copy.transform.localRotation = from.transform.localRotation;
        copy.transform.localScale = from.transform.localScale;
        CopyLinks::SetTwin(from, &copy);
        originals.push_back(&from);
        // Scene and template flag are left alone here; they follow for the whole copy once its top
        // is attached.
        if (parent) {
            copy.parent = parent;
            parent->children.Edit().push_back(&copy);
        }
        copy.components.reserve(from.components.size());
        for (Component* component : from.components) {
            Component& twin = BuildComponent(copy, *component->type);
            twin.isEnabled = component->isEnabled;
            CopyLinks::SetTwin(*component, &twin);
            pairs.push_back({component, &twin});
        }
        for (Object* child : from.children) self(self, *child, &copy);
        return copy;
    };

    Object& copy = cloneTree(cloneTree, const_cast<Object&>(original), nullptr);
    const CopyLinks links;
    for (const Pair& pair : pairs) {
        const ComponentType& type = *pair.copy->type;
        if (!type.description->fields.empty()) {
            type.description->Copy(type.whole(pair.original), type.whole(pair.copy), links);
        }
    }
    // With a twin left behind, a later copy of something else that links to this original would be
    // led into this copy.
    for (const Pair& pair : pairs) CopyLinks::SetTwin(*pair.original, nullptr);
    for (Object* object : originals) CopyLinks::SetTwin(*object, nullptr);
    copy.name += "(Clone)";
    return copy;
}

void Lifecycle::MakeTemplate(Object& top) {
    top.ForEachBelow([](Object& object) { object.isTemplate = true; });
    world.templates.push_back(&top);
}

void Lifecycle::Attach(Object& object, Object* parent, Scene* scene) {
    object.parent = parent;
    if (parent) parent->children.Edit().push_back(&object);
    else if (scene) scene->objects.push_back(&object);
    else if (object.isKept) world.kept.push_back(&object);

    // The template flag comes from the new parent, so what is moved out of a template becomes an
    // ordinary object. The walk over the tree is saved when neither flag nor scene changes.
    const bool joinsTemplate = parent && parent->isTemplate;
    if (object.scene != scene || object.isTemplate != joinsTemplate) {
        object.ForEachBelow([&](Object& each) {
            each.scene = scene;
            each.isTemplate = joinsTemplate;
        });
    }
}

void Lifecycle::Detach(Object& object) {
    if (object.parent) std::erase(object.parent->children.Edit(), &object);
    else if (object.scene) std::erase(object.scene->objects, &object);
    else std::erase(TopLevelOutsideScenes(object), &object);
    // Last, because the parent decides above which list the object is taken from. The scene stays
    // set until the next Attach.
    object.parent = nullptr;
}

// What an object's own switch is combined with. A top object in a leaving scene counts as off, so
// what is brought in there gets no created or enabled call.
bool Lifecycle::ParentIsActive(const Object& object) {
    if (object.parent) return object.parent->isActive && !object.parent->isDying;
    if (object.isTemplate || object.isDying) return false;
    return object.isKept || (object.scene && !object.scene->isLeaving);
}

void Lifecycle::SetActiveFlags(Object& object, bool parentIsActive) {
    const bool value = parentIsActive && object.isActiveSelf;
    // Flags below follow from this one and their own switches, so an unchanged flag ends the walk.
    // If a parent goes on but its child is off by itself, the child stays false and the
    // grandchildren aren't visited.
    if (object.isActive == value) return;
    object.isActive = value;
    for (Object* child : object.children) SetActiveFlags(*child, value);
}

// All objects are attached before the first call, so a created call can already find the others of
// its group.
void Lifecycle::Enter(Scene& scene, std::span<Object* const> objects) {
    for (Object* object : objects) Attach(*object, nullptr, &scene);
    Activate(objects);
}

void Lifecycle::EnterUnder(Object* parent, Object& object) {
    if (parent && !parent->IsAlive()) {
        // The object is in no list yet, so nothing else would free its memory or take it out of
        // the count of living objects.
        Bury(object);
        throw MissingObject();
    }
    Attach(object, parent, parent ? parent->scene : &Scenes::Current());
    Object* const top = &object;
    Activate({&top, 1});
}

void Lifecycle::Activate(std::span<Object* const> tops) {
    Components components;
    // For every tree before the first call, so that calls which look at another of these trees see
    // its final flags.
    for (Object* top : tops) SetActiveFlags(*top, ParentIsActive(*top));
    for (Object* top : tops) Collect(*top, true, false, components);
    // The memory of what dies in these calls stays until the end of the frame, so the list stays valid.
    for (Component* component : components) {
        if (component->type->isCreatedFirst) Create(*component);
    }
    // Components created in the loop above are skipped by their flag. Enabled calls wait for the
    // next loop, so they come after the created calls of the whole group.
    for (Component* component : components) Create(*component);
    for (Component* component : components) Refresh(*component);
}

void Lifecycle::Create(Component& component) {
    // If an earlier call has switched the object off, the component stays uncreated and a later
    // activation makes up for it.
    if (component.isCreated || component.isDestroyed || !component.object.isActive) return;
    // Set before the call, which may activate objects itself and so lead back here.
    component.isCreated = true;
    Guarded(component.object.name, [&] { component.OnCreated(); });
}

// Compares the wanted state with the present one and makes a call only if they differ, so repeated
// use does no harm.
void Lifecycle::Refresh(Component& component) {
    const bool isWanted = component.isCreated && component.isEnabled && component.object.isActive &&
                          !component.isDying && !component.object.isDying;
    if (isWanted == component.isLive) return;
    // Set before the call: if that flips a switch, the nested Refresh must find the new state to
    // give the opposite call.
    component.isLive = isWanted;
    if (isWanted) {
        if (component.isStarted) JoinCallLists(component);
        else world.awaitingStart.push_back(&component);
        Guarded(component.object.name, [&] { component.OnEnabled(); });
    } else {
        LeaveCallLists(component);
        Guarded(component.object.name, [&] { component.OnDisabled(); });
    }
}

void Lifecycle::JoinCallLists(Component& component) {
    const ComponentCalls& calls = component.type->calls;
    if (calls.physicsStep) world.physicsSteps.Add(component);
    if (calls.frame) world.frames.Add(component);
    if (calls.lateFrame) world.lateFrames.Add(component);
}

void Lifecycle::LeaveCallLists(Component& component) {
    world.physicsSteps.Remove(component);
    world.frames.Remove(component);
    world.lateFrames.Remove(component);
}

void Lifecycle::Deactivate(Object& top) {
    Components components;
    // Must come before the flags are cleared, as the search goes by them and would find nothing
    // afterwards.
    Collect(top, true, true, components);
    SetActiveFlags(top, false);
    // First, as a disabled call may switch the object on again and start new ones.
    for (Component* component : components) component->StopAllRoutines();
    // Refresh goes by the flags of the moment. If a disabled call switches the object on again,
    // components whose turn comes later stay live and get no call.
    for (Component* component : components) Refresh(*component);
}

// Disabled calls of the whole group come before its first destroyed one. Each round marks what it
// collected as destroyed, so the next finds only newcomers and the loop ends when there are none.
void Lifecycle::EndCalls(std::span<Object* const> tops) {
    const auto collect = [&] {
        Components components;
        for (Object* top : tops) Collect(*top, false, true, components);
        std::erase_if(components, [](Component* each) { return !AwaitsDestroyed(*each); });
        return components;
    };
    // A call may bring further living objects in, so look again until nothing is left to tell.
    for (Components components = collect(); !components.empty(); components = collect()) {
        // For newcomers, which the caller could not mark; without it Refresh would leave them
        // enabled.
        for (Component* component : components) component->object.isDying = true;
        for (Component* component : components) Refresh(*component);
        for (Component* component : components) {
            if (component->isDestroyed) continue;
            component->isDestroyed = true;
            Guarded(component->object.name, [&] { component->OnDestroyed(); });
        }
    }
}

bool Lifecycle::AwaitsDestroyed(const Component& component) {
    return !component.isDestroyed && (component.isCreated || component.expectsDestroyed);
}

void Lifecycle::Bury(Component& component) {
    if (!component.IsAlive()) return;
    // Also set when no destroyed call was due, since Create and the clearing of `awaitingStart` go
    // by it.
    component.isDying = component.isDestroyed = true;
    LeaveCallLists(component);
    component.StopAllRoutines();
    component.EndLife();
    world.deadComponents.Add(component);
}

// Children stay in their parent's list, as the tree dies together. Only the top has to be
// detached, which is the caller's part.
void Lifecycle::Bury(Object& object) {
    if (!object.IsAlive()) return;
    object.isDying = true;
    object.isActive = false;
    for (std::size_t i = 0; i < object.components.size(); ++i) Bury(*object.components[i]);
    for (Object* child : object.Children()) Bury(*child);
    object.EndLife();
    world.deadObjects.Add(object);
    --world.livingObjects;
}

void Lifecycle::End(Object& object) {
    if (object.isDying || !object.IsAlive()) return;
    // The whole tree is marked before the first call, so ending any part of it from within a call
    // returns at once.
    object.ForEachBelow([](Object& each) { each.isDying = true; });
    Object* const top = &object;
    EndCalls({&top, 1});
    if (!object.IsAlive()) return;  // a call has ended a parent, and this with it
    Detach(object);
    Bury(object);
}

void Lifecycle::End(Component& component) {
    // On a dying object the component's last calls and burial come with those of the object.
    if (component.isDying || component.object.isDying) return;
    component.isDying = true;
    Refresh(component);
    if (AwaitsDestroyed(component)) {
        component.isDestroyed = true;
        Guarded(component.object.name, [&] { component.OnDestroyed(); });
    }
    // A call may have ended the whole object, and then this component is buried already.
    if (!component.IsAlive()) return;
    std::erase(component.object.components, &component);
    Bury(component);
}

void Lifecycle::Leave(Scene& scene) {
    scene.isLeaving = true;
    while (!scene.objects.empty()) {
        // A copy, as Detach takes objects out of the scene's list. What calls add to the scene
        // meanwhile is met by the next round.
        const std::vector<Object*> objects = scene.objects;
        for (Object* top : objects) top->ForEachBelow([](Object& each) { each.isDying = true; });
        EndCalls(objects);
        // Burial waits until all objects of the round have had their last calls, so these can
        // still reach each other.
        for (Object* top : objects) {
            if (!top->IsAlive()) continue;
            Detach(*top);
            Bury(*top);
        }
    }
}

void Lifecycle::RunStartedCalls() {
    // Taken out as a whole, so what is enabled during these calls waits for the next run.
    const Components starting = std::exchange(world.awaitingStart, {});
    for (Component* component : starting) {
        if (component->isStarted || !component->isLive) continue;  // waits for its next activation
        component->isStarted = true;
        Guarded(component->object.name, [&] { component->OnStarted(); });
        // If the started call switched the component off, Refresh makes it join at its next
        // activation. If it went off and on again it has joined already, and the list ignores the
        // second time.
        if (component->isLive) JoinCallLists(*component);
    }
}

void Lifecycle::RunPhysicsStepCalls() {
    world.physicsSteps.ForEach([](Component& component) { component.OnPhysicsStep(); });
}
void Lifecycle::RunFrameCalls() {
    world.frames.ForEach([](Component& component) { component.OnFrame(); });
}
void Lifecycle::RunLateFrameCalls() {
    world.lateFrames.ForEach([](Component& component) { component.OnLateFrame(); });
}

template<class Call>
void Lifecycle::ForEachLive(Call call) {
    // Collected beforehand, so the calls may change the tree; who is no longer live when its turn
    // comes is left out.
    Components components;
    for (Object* top : Scenes::TopLevelObjects()) Collect(*top, true, false, components);
    for (Component* component : components) {
        if (component->isLive) Guarded(component->object.name, [&] { call(*component); });
    }
}

void Lifecycle::TellPaused(bool isPaused) {
    ForEachLive([=](Component& component) { component.OnPaused(isPaused); });
}
void Lifecycle::TellQuit() {
    ForEachLive([](Component& component) { component.OnQuit(); });
}

// The time is a point on the game clock, not a delay: at 12, an end three seconds later is asked
// for with 15.
void Lifecycle::EndLater(Object& object, double gameTime) { world.due.push_back({&object, gameTime}); }

void Lifecycle::DestroyWhatIsDue() {
    const double now = Time::Game();
    RecycledVector<Ref<Object>> due;
    // Requests are taken out before anything ends, because last calls may add new ones to
    // `world.due`. They are held as Refs, since ending one object can take others of the list with
    // it.
    std::erase_if(world.due, [&](const DueObject& each) {
        if (each.gameTime <= now) due.push_back(each.object);
        return each.gameTime <= now || !each.object;
    });
    for (const Ref<Object>& object : due) Destroy(object.Get());
}

bool Lifecycle::HasDead() { return world.HasDead(); }

void Lifecycle::FreeTheDead() {
    if (!world.HasDead()) return;
    // Must come before any deletion, or the list would keep pointers to freed components.
    std::erase_if(world.awaitingStart, [](const Component* each) { return each->isDestroyed; });
    // Shared by components and objects. With 4500 and 600 dead, the first call frees 4000
    // components, the second the other 500 and all the objects.
    int left = 4000;
    world.deadComponents.Free(left, [](Component* each) { delete each; });
    // Components refer to their object, so no object is freed while dead components remain.
    if (!world.deadComponents.IsEmpty()) return;
    world.deadObjects.Free(left, [](Object* each) { delete each; });
    // The list is emptied before its contents are released, so a destructor that lets go of
    // something more adds it to a fresh list.
    if (world.deadObjects.IsEmpty()) std::exchange(world.letGo, {}).clear();
}

void Lifecycle::KeepUntilFrameEnd(std::shared_ptr<const void> shared) {
    if (shared) world.letGo.push_back(std::move(shared));
}

std::span<Object* const> Lifecycle::KeptObjects() { return world.kept; }

std::vector<Object*>& Lifecycle::TopLevelOutsideScenes(const Object& object) {
    return object.isTemplate ? world.templates : world.kept;
}

// Counts from Build to burial, templates included; what only waits for its memory to be freed is
// no longer in it.
int Lifecycle::LivingObjects() { return world.livingObjects; }

int Lifecycle::TemplateObjects() {
    int count = 0;
    for (const Object* const top : world.templates) top->ForEachBelow([&](const Object&) { ++count; });
    return count;
}

// Each End takes its object out of the list, which is what moves these loops on. Objects in scenes
// are not reached here; they end through Leave.
void Lifecycle::Reset() {
    while (!world.kept.empty()) End(*world.kept.back());
    while (!world.templates.empty()) End(*world.templates.back());
    // After the loops above, as the last calls made there may still ask for a later end.
    world.due.clear();
    while (world.HasDead()) FreeTheDead();
    world.awaitingStart.clear();
}

}
