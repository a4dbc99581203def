/*
 * Lets tasks and edible objects be compared by kind, and ties the enum values to the words used in
 * data. Named turns one word into an ObjectType with a single property set, and IsOfKind then
 * checks an object against it. The NamesOf overloads supply the words for each enum, one table
 * apiece. The landmark has its own table too, but takes no part in Named or IsOfKind.
 */
#include "game/progress/object_type.h"

#include "utilities/types/enum_name.h"

namespace game::progress {

// The words on the left are the field names in the data and differ from the members' names, so a
// member can be renamed without touching the data, but a word can't.
void ObjectType::Describe(engine::Fields<ObjectType>& fields) {
    fields("unique", &ObjectType::uniqueObjectType);
    fields("type", &ObjectType::baseType);
    fields("color", &ObjectType::baseColor);
    fields("group", &ObjectType::baseGroup);
}

// Tries the word as a group, then as a colour, then as a kind, and stops at the first hit: "orcs"
// sets just the group, "pink" just the colour, "cows" just the kind. A landmark's name such as
// "Townhall" isn't looked up. A word that fits nowhere gives an object with every property None,
// and so does "NULL".
ObjectType ObjectType::Named(std::string_view word) {
    using utilities::types::ValueNamed;
    ObjectType things;
    if (const auto group = ValueNamed<ObjectGroup>(word)) things.baseGroup = *group;
    else if (const auto color = ValueNamed<ObjectColor>(word)) things.baseColor = *color;
    else if (const auto type = ValueNamed<BaseTypeEnum>(word)) things.baseType = *type;
    return things;
}

// A pink pig among the animals fits "pink", "pigs" and "animals", but not "cows". Properties that
// the wanted side leaves at None are skipped; without that, an object with no colour would fit any
// task that names no colour. It follows that a wanted type with nothing set fits no object.
bool ObjectType::IsOfKind(const ObjectType& wanted) const {
    return (wanted.baseGroup != ObjectGroup::None && baseGroup == wanted.baseGroup) ||
           (wanted.baseColor != ObjectColor::None && baseColor == wanted.baseColor) ||
           (wanted.baseType != BaseTypeEnum::None && baseType == wanted.baseType);
}

// The parameter has no name because only its type matters: it picks the table for the enum. Each
// word is paired with its value, so the order here is free, unlike that in the enum. The spelling
// of the words, odd ones included, has to stay as the data writes it.
engine::EnumNames<ObjectType::UniqueObjets> NamesOf(ObjectType::UniqueObjets) {
    using enum ObjectType::UniqueObjets;
    return {
        {"NULL", None}, {"Townhall", Townhall}, {"Giant_Skull", Giant_Skull}, {"Ferris_Wheel", Ferris_Wheel},
        {"Lighthouse", Lighthouse}, {"Sailboat", Sailboat}, {"Fisherman", Fisherman}, {"Binoculars", Binoculars},
        {"Blue_Harvester", Blue_Harvester}, {"Boxer", Boxer}, {"Broken_Plane", Broken_Plane},
        {"Broken_Train", Broken_Train}, {"Broken_Windmill", Broken_Windmill}, {"Building_Crane", Building_Crane},
        {"Burger", Burger}, {"Burning_Car", Burning_Car}, {"Burning_House", Burning_House},
        {"Burning_Totem", Burning_Totem}, {"Canister", Canister}, {"Car", Car}, {"Car_on_Fence", Car_on_Fence},
        {"Chasing_Dog", Chasing_Dog}, {"Chasing_Zombie", Chasing_Zombie}, {"Church", Church},
        {"Coffee_house", Coffee_house}, {"Cowboy", Cowboy}, {"Cristmass_Tree", Cristmass_Tree}, {"Drone", Drone},
        {"Drowning_Man", Drowning_Man}, {"Elf_Tower", Elf_Tower}, {"Fire", Fire}, {"Fire_Station", Fire_Station},
        {"Fishing_Boat", Fishing_Boat}, {"Forest_house", Forest_house}, {"Frankenstein", Frankenstein},
        {"Frozen_Tyrex", Frozen_Tyrex}, {"Giant_Goblin", Giant_Goblin}, {"Giant_Tree", Giant_Tree},
        {"GingerBread_in_Water", GingerBread_in_Water}, {"grave_Coffee", grave_Coffee},
        {"Ice_Cream_Cart", Ice_Cream_Cart}, {"Japan_Gate", Japan_Gate}, {"King_on_Deer", King_on_Deer},
        {"King_Sarcofag", King_Sarcofag}, {"Library", Library}, {"Life_Tree", Life_Tree},
        {"Man_in_Bath", Man_in_Bath}, {"Man_on_Pig", Man_on_Pig}, {"Man_on_Roof", Man_on_Roof},
        {"Man_run_from_Bull", Man_run_from_Bull}, {"Monument", Monument}, {"Motorcycle", Motorcycle},
        {"New_Building", New_Building}, {"Orc_King", Orc_King}, {"Pig_on_Barn", Pig_on_Barn},
        {"Pink_Chair", Pink_Chair}, {"Plane_on_House", Plane_on_House}, {"Plane_on_Tree", Plane_on_Tree},
        {"Police_Boat", Police_Boat}, {"Police_in_Garbage", Police_in_Garbage}, {"Police_Shield", Police_Shield},
        {"Portal", Portal}, {"Power_Flower", Power_Flower}, {"Pterodactyl_House", Pterodactyl_House},
        {"Rabbit_Man", Rabbit_Man}, {"Ruins", Ruins}, {"Rusty_Tank", Rusty_Tank}, {"Santa_Claus", Santa_Claus},
        {"Horse_Statue", Horse_Statue}, {"Skeleton_King", Skeleton_King}, {"Stuck_Statue", Stuck_Statue},
        {"Table_With_Sword", Table_With_Sword}, {"Tank_on_Roof", Tank_on_Roof}, {"Time_Tower", Time_Tower},
        {"Train", Train}, {"Treasure_Chest", Treasure_Chest}, {"Windmill", Windmill},
        {"Witch_on_Trone", Witch_on_Trone},
    };
}

// A new kind needs an entry here as well as in the enum, or its word can't be found. No word but
// "NULL" may also stand among the groups or colours, since Named would find it there first and
// never reach this table.
engine::EnumNames<ObjectType::BaseTypeEnum> NamesOf(ObjectType::BaseTypeEnum) {
    using enum ObjectType::BaseTypeEnum;
    return {
        {"NULL", None}, {"cows", cows}, {"houses", houses}, {"trees", trees}, {"tables", tables},
        {"ambulances", ambulances}, {"armchairs", armchairs}, {"beds", beds}, {"boats", boats},
        {"buildingCrane", buildingCrane}, {"fences", fences}, {"ferrisWheel", ferrisWheel},
        {"fireTrucks", fireTrucks}, {"garbageTruck", garbageTruck}, {"helicopters", helicopters},
        {"hydrants", hydrants}, {"policeCars", policeCars}, {"ruinedBuildings", ruinedBuildings},
        {"slicesOfPizza", slicesOfPizza}, {"streetlights", streetlights}, {"tanks", tanks}, {"taxis", taxis},
        {"cop", cop}, {"fire", fire}, {"fireman", fireman}, {"fisherman", fisherman}, {"fox", fox},
        {"trashcan", trashcan}, {"buses", buses}, {"burningHouse", burningHouse},
        {"policeCarInGarbageTruck", policeCarInGarbageTruck}, {"manRunningAwayFromBull", manRunningAwayFromBull},
        {"fountains", fountains}, {"concreteMixingMachines", concreteMixingMachines},
        {"basketballFields", basketballFields}, {"pigs", pigs}, {"kittens", kittens}, {"horses", horses},
        {"manRidingPig", manRidingPig}, {"blackCat", blackCat}, {"lifebuoys", lifebuoys}, {"shells", shells},
        {"palms", palms}, {"windmill", windmill}, {"coffeshop", coffeshop}, {"tombstone", tombstone}, {"crag", crag},
        {"tower", tower}, {"orcKing", orcKing}, {"undeadKing", undeadKing}, {"cook", cook}, {"lamp", lamp},
        {"bird", bird}, {"cactus", cactus}, {"harvester", harvester}, {"balloon", balloon}, {"dinos", dinos},
        {"motorcycle", motorcycle}, {"zombie", zombie}, {"ruinedCar", ruinedCar}, {"dogs", dogs},
    };
}

// The enumerators are brought in inside each function only, as None exists in all four enums and
// would be ambiguous if they shared a scope.
engine::EnumNames<ObjectType::ObjectColor> NamesOf(ObjectType::ObjectColor) {
    using enum ObjectType::ObjectColor;
    return {
        {"NULL", None}, {"white", white}, {"black", black}, {"gray", gray}, {"red", red}, {"green", green},
        {"blue", blue}, {"yellow", yellow}, {"brown", brown}, {"pink", pink},
    };
}

// Named looks here first, so a word added to this table wins over the same word among colours or
// kinds.
engine::EnumNames<ObjectType::ObjectGroup> NamesOf(ObjectType::ObjectGroup) {
    using enum ObjectType::ObjectGroup;
    return {
        {"NULL", None}, {"animals", animals}, {"buildings", buildings}, {"enemies", enemies}, {"people", people},
        {"cars", cars}, {"orcs", orcs}, {"undeads", undeads}, {"plants", plants},
    };
}

}
