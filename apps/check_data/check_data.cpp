#include "engine/application/validation.h"
#include "game/game.h"

// Reads everything under data/ and logs each mistake with its place. Ends with 0 if there is none.
int main() {
    game::Start();
    const bool isSound = engine::ValidateData().empty();
    game::Stop();
    return isSound ? 0 : 1;
}
