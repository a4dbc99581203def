#pragma once

namespace game::goals {

// Tells medals and daily tasks what happens in the game, as far as it is told by events. What has no event calls
// AchievementController itself.
void ListenForGoals();

// At the start: places and skins that an older version has opened or upgraded, and the first ones, count for their medals, too.
void CountWhatIsOpen();

}
