#pragma once

#include <string>
#include <vector>

#include "framework/boot/scene_context.h"
#include "tests/support/world.h"

// The project context has to be there before the first scene and after the last.
struct ProjectLifetime {
    ProjectLifetime() { framework::ProjectContext::CreateContext(); }
    ~ProjectLifetime() { framework::ProjectContext::Release(); }
};

// A world with scene contexts, and a diary for what happens in them.
class ProjectWorld : ProjectLifetime, public TestWorld {
public:
    ProjectWorld() { diary.clear(); }

    // A context in the current scene. It starts inside this call.
    template<class Context>
    static Context& Place(std::string name, std::vector<engine::Ref<framework::View>> views = {}) {
        engine::Object& object = engine::Object::Create(std::move(name));
        object.SetActive(false);
        Context& context = object.Add<Context>();
        context.views.generated = std::move(views);
        object.SetActive(true);
        return context;
    }

    static void Write(const std::string& line) { diary += line + "\n"; }
    // What was written since the last call.
    static std::string Read() { return std::exchange(diary, {}); }

    int Exceptions() const { return Logged(engine::LogLevel::Exception); }

private:
    inline static std::string diary;
};
