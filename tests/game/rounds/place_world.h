/*
 * Sets up one place for a test without playing the game up to it. A place is picked by its
 * position in a list that is built anew from the maps and the event modes, so a number means the
 * same to the constructor as to whoever listed the numbers. The constructor first makes the
 * place's settings the current round, then reads its scene file as templates and brings only the
 * location to life, with its food started. Round and location go into the shared LocalInformation,
 * where other code of the round looks them up, so the place made last is the one that counts.
 */
#pragma once

#include "engine/data/object_reader.h"
#include "engine/maps/map.h"
#include "engine/objects/lifecycle.h"
#include "engine/scenes/scenes.h"
#include "game/progress/global_game_data.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/locations_data.h"
#include "tests/game/rounds/round_world.h"
#include "utilities/types/enum_name.h"

// One of the places that stand, with its own settings, as its rounds find it.
class PlaceWorld : public RoundWorld {
public:
    using MapDesign = game::progress::MapDesign;

    // The numbers of those that stand: the maps, of which some wait for the ones before them, and then, counted on, the scenes
    // that only events visit.
    static std::vector<int> Numbers() {
        RoundWorld world;
        std::vector<int> numbers;
        const std::vector<Site> sites = Sites();
        // The numbers are positions in Sites, not scene ids. A site whose scene isn't listed, or
        // is listed without a name, is left out but keeps its position, so the result may have
        // gaps.
        for (int number = 0; number < static_cast<int>(sites.size()); ++number) {
            const int scene = sites[number].scene;
            if (scene < engine::Scenes::ListedCount() && !engine::Scenes::ListedName(scene).empty()) numbers.push_back(number);
        }
        return numbers;
    }
    static int CountInPlay() {
        RoundWorld world;
        return engine::Resources::Load<game::progress::GlobalGameData>()->mapCount();
    }

    // A number past the end of the sites throws.
    explicit PlaceWorld(int number, float turn = 0) {
        const Site site = Sites().at(number);
        const auto& containers = *engine::Resources::Load<game::rounds::LocationsDataContainersContainer>();
        // Story maps and events keep their settings in different containers. For a map the mode is
        // Classic, for an event the parameters of its own mode are taken.
        const bool isMap = site.event == game::shell::GameModeTypes::Empty;
        const auto* const settled = isMap ? containers.story.GetLocationData(site.location) : containers.ForEvent(site.event, site.location);
        game::rounds::LocalInformation::round =
            isMap ? game::rounds::Round(*settled, settled->GetStoryMode(game::shell::GameModeTypes::Classic))
                  : game::rounds::Round(*settled, *game::rounds::EventModesContainer::GetParameters(site.event));
        design = site.design;
        sceneName = engine::Scenes::ListedName(site.scene);
        name = sceneName;

        const engine::Object& scene = ReadScene();
        // Taken from the template, which stays as written: the entries don't turn with the
        // location. The y of an entry is the z of the world.
        for (const engine::Object* entry : scene.Find("Spawn Points")->Children()) {
            const engine::Vec3 place = entry->transform.LocalPosition();
            entries.push_back({place.x, place.z});
        }
        location = &engine::Instantiate(*scene.Find("Location"));
        // Comes before the food is started, so that this begins on the map as turned.
        location->transform.SetAngles({0, turn, 0});
        game::rounds::LocalInformation::locationGO = location;
        StartFood(*location);
        plan = location->GetBelow<engine::Map>()->plan;
    }

    const game::rounds::GameController& settings() const { return *game::rounds::LocalInformation::round.place; }

    // The ways in which rounds turn it. What is longer than wide lies across in none.
    std::vector<float> Turns() const {
        // In degrees, for SetAngles. A plan of 12 columns and 8 rows gives 0 and 180, a square one
        // all four.
        if (!settings().isTurned) return {0};
        if (plan->Columns() != plan->Rows()) return {0, 180};
        return {0, 90, 180, 270};
    }

    const MapDesign* design = nullptr;  // none for a scene of events
    std::string name;
    std::string sceneName;
    std::vector<engine::Vec2> entries;
    engine::Object* location = nullptr;
    const engine::MapPlan* plan = nullptr;

private:
    // A map brings its design and leaves the event Empty; an event brings its mode and no design.
    // The constructor tells them apart by the event alone.
    struct Site {
        int scene;
        game::shell::Locations location;
        const MapDesign* design = nullptr;
        game::shell::GameModeTypes event = game::shell::GameModeTypes::Empty;
    };
    // Maps come first, in the order of their data, so a map's number is also its index there.
    static std::vector<Site> Sites() {
        std::vector<Site> sites;
        for (const MapDesign& map : engine::Resources::Load<game::progress::GlobalGameData>()->maps) sites.push_back({map.sceneId, map.locationType, &map});
        for (const auto& [name, mode] : NamesOf(game::shell::GameModeTypes{})) {
            const auto* const event = game::shell::GameModeExtension::IsEvent(mode) ? game::rounds::EventModesContainer::GetParameters(mode) : nullptr;
            // An event on a scene that is already in the list adds nothing. Of two events that
            // share a scene, the first one gives the settings.
            if (event && std::ranges::find(sites, event->sceneId, &Site::scene) == sites.end()) sites.push_back({event->sceneId, event->location, nullptr, mode});
        }
        return sites;
    }

    // As it is written: nothing in it gets a call.
    const engine::Object& ReadScene() const {
        const auto file = engine::DataFile::Load(fmt::format("scenes/{}.xml", sceneName));
        engine::ObjectReader reader;
        engine::Object* round = nullptr;
        for (const pugi::xml_node element : file->Root().children()) {
            engine::Object* const object = reader.Build(file, element);
            if (!object) continue;
            // The object with the spawn points has to hold the location as well, as the
            // constructor looks for both in it.
            if (object->Find("Spawn Points")) round = object;
            engine::Lifecycle::MakeTemplate(*object);
        }
        // Only once everything in the file has been built, not object by object.
        reader.ReadFields();
        return *round;
    }
};
