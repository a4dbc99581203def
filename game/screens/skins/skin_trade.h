#pragma once

namespace game::screens {

// What the screens do for coins and gems. Each tests state and wallet itself: two fingers may press at once.
struct SkinTrade {
    static bool CanPay(int coins, int gems);
    static bool Pay(int coins, int gems);  // false, and nothing is taken, if the player lacks some of it

    static bool TryBuy(int skinId);  // and puts it on
    static bool TryUpgrade(int skinId);
    static void Upgrade(int skinId);  // for nothing
};

}
