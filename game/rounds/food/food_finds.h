#pragma once

namespace game::rounds {

// What may be found in a thing that the player's side swallows.
class FoodFinds {
public:
    static void TryCreateZubo();  // a coin
    static void RandomBooster();
};

}
