/*
 * Pairs the maps' values with the texts that they are stored and looked up by.
 */
#include "game/shell/names/locations.h"

namespace game::shell {

engine::EnumNames<Locations> NamesOf(Locations) {
    using enum Locations;
    // Nothing checks this list against the enum: a map added there without a pair here still
    // compiles, but has no name. The pairs follow the numbers, from Town (0) to Dungeon (27).
    return {{"Town", Town},         {"Farm", Farm},           {"Military", Military}, {"House", House},
            {"City", City},         {"Forest", Forest},       {"Candy", Candy},       {"Soon", Soon},
            {"Park", Park},         {"All", All},             {"Paris", Paris},       {"Western", Western},
            {"Winter", Winter},     {"Castle", Castle},       {"Goblins", Goblins},   {"Necro", Necro},
            {"Farm2", Farm2},       {"Town2", Town2},         {"City2", City2},       {"Tutorial", Tutorial},
            {"Dino", Dino},         {"Military2", Military2}, {"Forest2", Forest2},   {"House2", House2},
            {"Apocalypse", Apocalypse}, {"Candy2", Candy2},   {"ELVES", ELVES},       {"Dungeon", Dungeon}};
}

}
