#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"
#include "engine/objects/object_list.h"
#include "engine/objects/transform.h"

namespace engine {

class Scene;

// A thing in a scene, or in a template: a name, a place, components and children.
// Objects are owned by what they lie in. Keep a Ref to them, not a pointer, beyond the current call.
class Object final : public Tracked {
public:
    // A new, active object under `parent`, or at the top level of the current scene.
    static Object& Create(std::string name, Object* parent = nullptr);

    std::string name;
    std::string tag = "Untagged";
    int layer = 0;
    Transform transform;

    // The object's own switch, and whether it is on together with all parents. Templates are never active.
    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActive() const { return isActive; }
    void SetActive(bool value);

    // None for templates and for objects that survive scene loads.
    Scene* GetScene() const { return scene; }
    // Takes a top-level object out of its scene: it lives until it is destroyed or the game ends.
    void KeepAcrossLoads();

    Object* Parent() const { return parent; }
    void SetParent(Object* newParent, bool keepWorldPlacement = true);

    // Children stand in the order of drawing. A walk over them survives changes of the list.
    ObjectList Children() const { return children; }
    int ChildCount() const { return static_cast<int>(children.size()); }
    Object& Child(int index) const;
    int Index() const;
    void SetIndex(int index);  // past the end means last
    bool IsBelow(const Object& other) const;

    Object* Find(std::string_view exactName) const;           // at any depth, not the object itself
    Object* FindChildContaining(std::string_view text) const;  // direct children only

    // Classes and interfaces alike. Get returns null without a match.
    template<class T> T& Add() { return static_cast<T&>(AddComponent(TypeOf<T>())); }
    Component& AddComponent(const ComponentType& type);
    template<class T> T* Get() const;
    template<class T> T& GetOrAdd();
    template<class T> T* GetInParents() const;  // begins with the object itself
    template<class T> T* GetBelow(bool withInactive = false) const;  // begins with the object itself, depth first
    template<class T> std::vector<T*> GetAll() const;
    template<class T> std::vector<T*> GetAllBelow(bool withInactive = false) const;
    std::span<Component* const> Components() const { return components; }

    template<class Visit> void ForEachBelow(Visit visit, bool withInactive = true) const;  // and the object itself

private:
    friend class Lifecycle;
    friend class Transform;

    explicit Object(std::string name);
    ~Object() override;

    std::span<Object* const> Siblings() const;
    std::vector<Object*>& EditSiblings();

    Object* parent = nullptr;
    Scene* scene = nullptr;
    ObjectList children;
    std::vector<Component*> components;

    bool isActiveSelf : 1 = true;
    bool isActive : 1 = false;
    bool isTemplate : 1 = false;
    bool isDying : 1 = false;
    bool isKept : 1 = false;
    bool hearsMoves : 1 = false;
};

// At once: disabled and destroyed calls, children first; then every link to it reads missing.
void Destroy(Object* object);
void Destroy(Component* component);
void DestroyAtFrameEnd(Object* object);
void DestroyAfter(Object* object, float gameSeconds);

// A deep copy named after the original plus "(Clone)". Links inside the original lead into the copy.
// It keeps its local placement under `parent`; without one it lies at the top level of the current scene.
// A copy that isn't active gets no call yet, so values can be set before it is shown.
Object& Instantiate(const Object& original, Object* parent = nullptr);
Object& Instantiate(const Object& original, Vec3 position, const Quat& rotation, Object* parent = nullptr);

// The same for one component of the original: copies the whole object and returns the component's copy.
Component& InstantiateComponent(const Component& original, Object* parent);
template<class T> T& Instantiate(const T& original, Object* parent = nullptr) {
    return static_cast<T&>(InstantiateComponent(original, parent));
}

// In all loaded scenes, in the order of the objects.
template<class T> T* FindAnywhere(bool withInactive = false);
template<class T> std::vector<T*> FindAllAnywhere(bool withInactive = false);
Object* FindObject(std::string_view name);        // active ones only
Object* FindObjectWithTag(std::string_view tag);  // active ones only

}

#include "engine/objects/object_search.inl"
