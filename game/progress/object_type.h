#pragma once

#include <cstdint>

#include "engine/data/kinds.h"

namespace game::progress {

// What kind of thing an edible object is, for the tasks that count such things. Each property stands for itself;
// None is written NULL in data. The numbers are stored with tasks: append only.
struct ObjectType {
    enum class UniqueObjets : std::uint8_t {
        None, Townhall, Giant_Skull, Ferris_Wheel, Lighthouse, Sailboat, Fisherman, Binoculars, Blue_Harvester,
        Boxer, Broken_Plane, Broken_Train, Broken_Windmill, Building_Crane, Burger, Burning_Car, Burning_House,
        Burning_Totem, Canister, Car, Car_on_Fence, Chasing_Dog, Chasing_Zombie, Church, Coffee_house, Cowboy,
        Cristmass_Tree, Drone, Drowning_Man, Elf_Tower, Fire, Fire_Station, Fishing_Boat, Forest_house, Frankenstein,
        Frozen_Tyrex, Giant_Goblin, Giant_Tree, GingerBread_in_Water, grave_Coffee, Ice_Cream_Cart, Japan_Gate,
        King_on_Deer, King_Sarcofag, Library, Life_Tree, Man_in_Bath, Man_on_Pig, Man_on_Roof, Man_run_from_Bull,
        Monument, Motorcycle, New_Building, Orc_King, Pig_on_Barn, Pink_Chair, Plane_on_House, Plane_on_Tree,
        Police_Boat, Police_in_Garbage, Police_Shield, Portal, Power_Flower, Pterodactyl_House, Rabbit_Man, Ruins,
        Rusty_Tank, Santa_Claus, Horse_Statue, Skeleton_King, Stuck_Statue, Table_With_Sword, Tank_on_Roof,
        Time_Tower, Train, Treasure_Chest, Windmill, Witch_on_Trone,
    };
    enum class BaseTypeEnum : std::uint8_t {
        None, cows, houses, trees, tables, ambulances, armchairs, beds, boats, buildingCrane, fences, ferrisWheel,
        fireTrucks, garbageTruck, helicopters, hydrants, policeCars, ruinedBuildings, slicesOfPizza, streetlights,
        tanks, taxis, cop, fire, fireman, fisherman, fox, trashcan, buses, burningHouse, policeCarInGarbageTruck,
        manRunningAwayFromBull, fountains, concreteMixingMachines, basketballFields, pigs, kittens, horses,
        manRidingPig, blackCat, lifebuoys, shells, palms, windmill, coffeshop, tombstone, crag, tower, orcKing,
        undeadKing, cook, lamp, bird, cactus, harvester, balloon, dinos, motorcycle, zombie, ruinedCar, dogs,
    };
    enum class ObjectColor : std::uint8_t { None, white, black, gray, red, green, blue, yellow, brown, pink };
    enum class ObjectGroup : std::uint8_t { None, animals, buildings, enemies, people, cars, orcs, undeads, plants };

    UniqueObjets uniqueObjectType = UniqueObjets::None;  // the landmark that it is
    BaseTypeEnum baseType = BaseTypeEnum::None;
    ObjectColor baseColor = ObjectColor::None;
    ObjectGroup baseGroup = ObjectGroup::None;

    ObjectType() = default;
    ObjectType(BaseTypeEnum type, ObjectColor color, ObjectGroup group) : baseType(type), baseColor(color), baseGroup(group) {}
    ObjectType(std::uint8_t type, std::uint8_t color, std::uint8_t group)
        : ObjectType(BaseTypeEnum(type), ObjectColor(color), ObjectGroup(group)) {}

    // What one word means, as the player reads it: a group, a colour or a kind.
    static ObjectType Named(std::string_view word);
    // A thing may have several kinds, and a task names one word: one in common is enough.
    bool IsOfKind(const ObjectType& wanted) const;
    bool IsUnique() const { return uniqueObjectType != UniqueObjets::None; }
    bool operator==(const ObjectType&) const = default;

    static void Describe(engine::Fields<ObjectType>& fields);
};

engine::EnumNames<ObjectType::UniqueObjets> NamesOf(ObjectType::UniqueObjets);
engine::EnumNames<ObjectType::BaseTypeEnum> NamesOf(ObjectType::BaseTypeEnum);
engine::EnumNames<ObjectType::ObjectColor> NamesOf(ObjectType::ObjectColor);
engine::EnumNames<ObjectType::ObjectGroup> NamesOf(ObjectType::ObjectGroup);

}
