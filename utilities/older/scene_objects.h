/*
 * Short ways to make objects and copies, under a parent or without one. What is made is handed
 * back as references or pointers to what the engine created, so callers don't delete it
 * themselves.
 */
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"

namespace utilities::older {

struct ScenesUtility {
    static std::string GetSceneName(int buildId) { return engine::Scenes::ListedName(buildId); }

    static engine::Object& NewObject(std::string name, engine::Object* parent = nullptr) {
        engine::Object& made = engine::Object::Create(std::move(name));
        if (parent) made.SetParent(parent);
        return made;
    }
    // Before all others there.
    static engine::Object& NewObjectFirst(std::string name, engine::Object* parent = nullptr) {
        // The parent is set before the index, since the place counts among the children of that
        // parent. The other way round, the index would apply to the wrong siblings.
        engine::Object& made = NewObject(std::move(name), parent);
        made.SetIndex(0);
        return made;
    }
};

struct SceneObjectUtility {
    template<class T>
    static std::vector<T*> Instantiate(const T& original, engine::Object* parent, int count) {
        // A count of 0 or less gives an empty list. The copies stand in the order in which they
        // were made.
        std::vector<T*> copies;
        for (int i = 0; i < count; ++i) copies.push_back(&engine::Instantiate(original, parent));
        return copies;
    }
};

struct AssetsUtility {
    // What a tool offers to choose from, each under the name that it shows. The game itself has no such lists.
    static std::vector<std::pair<std::string, engine::Object*>> GetTemplates(std::string_view /*path*/, bool /*splitName*/ = false) {
        // The result is empty whatever the arguments are, so callers have to cope with having
        // nothing to choose from.
        return {};
    }
};

struct BehaviourUtility {
    template<class T>
    static T& InstantiateAsTemplate(const T& original, engine::Object* parent) { return engine::Instantiate(original, parent); }
    template<class T>
    static T& InstantiateAsTemplate(const T& original, engine::Vec3 position, const engine::Quat& rotation, engine::Object* parent) {
        T& copy = engine::Instantiate(original, parent);
        // Placed only after the copy has its parent, so that attaching it can't shift the result.
        // The scale isn't touched here.
        copy.transform.SetPositionAndRotation(position, rotation);
        return copy;
    }
};

}
