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

// An amount of the top bar. What is paid is counted down, as one sees it go; what is given counts up with the icons that fly
// there, and whoever lets them fly says what it shows.
class MoneyCounter : public engine::Component {
public:
    void Display(int count);

    static void Describe(engine::Fields<MoneyCounter>&) {}
    void OnCreated() override;

protected:
    void OnChanged(int count);

private:
    engine::Ref<engine::Text> text;
    int shown = 0;
};

class ShowZubos : public MoneyCounter {
public:
    static ShowZubos* Current() { return current.Get(); }

    static void Describe(engine::Fields<ShowZubos>&) {}
    void OnCreated() override;
    void OnEnabled() override;

private:
    void Bounce();

    inline static engine::Ref<ShowZubos> current;
};

class ShowHardMoney : public MoneyCounter {
public:
    static ShowHardMoney* Current() { return current.Get(); }

    static void Describe(engine::Fields<ShowHardMoney>&) {}
    void OnCreated() override;
    void OnEnabled() override;

private:
    inline static engine::Ref<ShowHardMoney> current;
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
