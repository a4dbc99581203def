#pragma once

#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::money {

// 999999, then 1M, 1.2M: what has room beside a coin.
std::string ShortAmount(int amount);

// The coins of the top bar. Whoever lets coins fly there counts up what it shows.
class ShowZubos : public engine::Component {
public:
    static ShowZubos* Current() { return current.Get(); }
    void DisplayZubos(int count);

    static void Describe(engine::Fields<ShowZubos>&) {}
    void OnCreated() override;
    void OnEnabled() override;

private:
    void Bounce();

    inline static engine::Ref<ShowZubos> current;
    engine::Ref<engine::Text> _textComp;
};

// Its gems.
class ShowHardMoney : public engine::Component {
public:
    static ShowHardMoney* Current() { return current.Get(); }
    void Display(int count);

    static void Describe(engine::Fields<ShowHardMoney>&) {}
    void OnCreated() override;
    void OnEnabled() override;

private:
    inline static engine::Ref<ShowHardMoney> current;
    engine::Ref<engine::Text> _textComp;
};

// The stars of one place.
class ShowCurrentLocationStarsCount : public engine::Component {
public:
    void SetLocationCount(int mapId);

    static void Describe(engine::Fields<ShowCurrentLocationStarsCount>&) {}

    // Places lie above this room, in game/progress, which answers for the one that the menu shows.
    inline static int (*currentMap)() = [] { return 0; };
    void OnEnabled() override { SetLocationCount(currentMap()); }
};

}
