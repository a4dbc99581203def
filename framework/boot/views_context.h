#pragma once

#include <vector>

#include "engine/flow/cancellation.h"
#include "framework/views/view.h"

namespace framework {

// The views of one scene. Its lists are authored with the scene context:
//
//     <GardenContext> <views generated="Canvas, Flowers" assets="views/bee_counter"/> </GardenContext>
class ViewsContext {
public:
    virtual ~ViewsContext() = default;

    std::vector<engine::Ref<View>> assets;     // templates: the scene gets a copy of each
    std::vector<engine::Ref<View>> generated;  // placed in the scene

    static void Describe(engine::Fields<ViewsContext>& fields) {
        fields("assets", &ViewsContext::assets);
        fields("generated", &ViewsContext::generated);
    }

    // A feature may Add further views.
    virtual void Create() = 0;
    void Add(View& view) { mainViews.push_back(&view); }

    // A view that comes late takes part from the beginning, unless the scene's views were offered already.
    void Insert(View& view);

    // The first placed view of this class.
    template<class T>
    T* TryGetGenerated() const {
        for (const engine::Ref<View>& view : generated) {
            if (T* const wanted = dynamic_cast<T*>(view.Get())) return wanted;
        }
        return nullptr;
    }

    const std::vector<Link<View>>& MainViews() const { return mainViews; }

private:
    friend class SceneContext<void>;

    void Instantiate();
    void CreateViews();
    engine::Task<> InitAsync(engine::CancellationToken token);
    std::vector<Dependency> GetDependencies();
    void Unload();
    // A view that has died. False if it took no part here.
    bool Remove(const View& view);

    std::vector<engine::Ref<View>> instances;
    std::vector<Link<View>> mainViews;  // those that have died leave an empty place, as the start may wait between them
    std::vector<Link<View>> subViews;   // connected while the scene runs
    bool isInitialized = false;
    bool isUsedViewResolve = false;
};

// For scenes whose views are all authored.
class ViewsEmptyContext final : public ViewsContext {
public:
    void Create() override {}
};

}
