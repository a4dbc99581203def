#pragma once

#include <map>
#include <span>
#include <string>

#include "engine/application/shared_state.h"

namespace game::money {

// One for each completed task. They open places, skins and boosters, and are never spent.
class StarsMoney {
public:
    int count() const { return _count; }
    bool CheckIsHave(int amount) const { return _count >= amount; }
    void Add(int amount) { Set(_count + amount); }
    void Set(int amount);
    void LoadData();

private:
    int _count = 0;
};

// The same for each place.
class CurrentLocationStars {
public:
    int GetCount(int mapId) const;
    int GetTutorialCount() const { return GetCount(_TUTORIAL_MAP_ID); }
    bool CheckIsHave(int mapId, int amount) const { return GetCount(mapId) >= amount; }
    void Add(int mapId, int amount) { SetAmount(mapId, GetCount(mapId) + amount); }
    void AddTutorial(int amount) { Add(_TUTORIAL_MAP_ID, amount); }
    void SetAmount(int mapId, int amount);

    // By a map's number, its completed tasks: what a player has there whose stars weren't counted by place yet.
    void LoadData(std::span<const int> completedTasks);

private:
    static constexpr int _TUTORIAL_MAP_ID = 255;
    static std::string KeyOf(int mapId);

    std::map<int, int> _count;
};

struct Stars {
    inline static engine::SharedState<StarsMoney> global;
    inline static engine::SharedState<CurrentLocationStars> location;

    // Once, when the places are loaded. Nobody has fewer stars than completed tasks.
    static void LoadData(std::span<const int> completedTasks);
};

}
