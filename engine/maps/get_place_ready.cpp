#include <set>

#include "engine/drawing/model.h"
#include "engine/flow/wait.h"
#include "engine/jobs/jobs.h"
#include "engine/maps/map.h"
#include "engine/models/model_recipe.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/time/slices.h"

namespace engine {

namespace {

// What the files of a place name. Read at once, a place takes as long as several frames: all that it names comes with it.
class NamesOfPlace {
public:
    explicit NamesOfPlace(const std::string& scene) {
        const auto file = DataFile::Load(fmt::format("scenes/{}.xml", scene));
        if (file) LookForPlace(file->Root());
    }

    std::string place;                   // the template with the map
    std::vector<std::string> templates;  // each after those that it is made of. Some may be names of other things
    std::vector<std::string> models;     // beside the map

private:
    void LookForPlace(pugi::xml_node element) {
        if (const char* const model = element.attribute("model").value(); *model) models.emplace_back(model);
        const char* const name = element.attribute("template").value();
        const auto file = *name ? DataFile::Load(fmt::format("resources/{}.xml", name)) : nullptr;
        if (file && file->Root().child("Map")) {
            place = name;
            AddNamesIn(file->Root());
        }
        for (const pugi::xml_node inside : element.children()) LookForPlace(inside);
    }

    void AddNamesIn(pugi::xml_node element) {
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view kind = attribute.name();
            const bool isPlan = kind == "plan" || kind == "like";
            for (std::string_view left = attribute.value(); !left.empty();) {
                const std::string name(NextPart(left, ','));
                if ((!isPlan && name.find('/') == name.npos) || !known.insert(name).second) continue;
                if (const auto file = DataFile::Load(fmt::format("{}/{}.xml", isPlan ? "maps" : "resources", name))) AddNamesIn(file->Root());
                if (!isPlan) templates.push_back(name);
            }
        }
        for (const pugi::xml_node inside : element.children()) AddNamesIn(inside);
    }

    std::set<std::string> known;
};

// Things are as large as their models, which takes a while to find out.
struct Unmeasured {
    const ModelRecipe* model;
    const Palette* palette;
};

void GetModelsReady(const Object& thing, const Palette& colors) {
    for (const Model* const model : thing.GetAllBelow<Model>(true)) {
        if (!model->model.empty()) Models::GetReady(model->model, colors);
    }
}

}

Routine GetPlaceReady(int scene) {
    // A slow phone may show the place before all of it is ready. What was missing has been made by then.
    const auto isLate = [scene, before = Scenes::Changes()] { return Scenes::Changes() != before && Scenes::Find(scene); };
    const auto read = [name = Scenes::ListedName(scene)] { return NamesOfPlace(name); };
    const NamesOfPlace names = co_await OnWorker(read);
    Slices slices;
    std::vector<Unmeasured> shapes;
    for (const std::string& name : names.templates) {  // most things are called like their models
        if (slices.IsFrameFull()) co_await NextFrame();
        const ModelRecipe* const model = Resources::Load<ModelRecipe>(name);
        if (model && glm::any(glm::lessThanEqual(model->size, Vec3(0)))) shapes.push_back({model, &Palette::For(name)});
    }
    const auto measure = [shapes = std::move(shapes)] {
        for (const Unmeasured& each : shapes) each.model->Measure(*each.palette);
    };
    co_await OnWorker(measure);
    for (const std::string& name : names.templates) {
        if (slices.IsFrameFull()) co_await NextFrame();
        Resources::Load<Object>(name);
    }
    co_await NextFrame();  // the place itself takes a frame's share or two
    const Object* const place = Resources::Load<Object>(names.place);
    const Map* const map = place ? place->Get<Map>() : nullptr;
    if (!map || !map->plan) co_return;
    co_await NextFrame();
    if (isLate()) co_return;
    map->plan->GetGroundReady();
    GetModelsReady(*place, map->Colors());
    for (const std::string& name : names.models) Models::GetReady(name, Palette::For(name));
    for (const std::string& name : names.templates) {
        if (slices.IsFrameFull()) co_await NextFrame();  // without workers it makes them itself
        if (const Object* const thing = Resources::Load<Object>(name)) GetModelsReady(*thing, map->Colors());
    }
    while (!isLate() && map->plan->GetMoreThingsReady()) {
        if (slices.IsFrameFull()) co_await NextFrame();
    }
}

}
