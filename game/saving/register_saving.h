#pragma once

namespace game::saving {

// Names the assets of this room for authored data, and lets the save service begin with the first scene.
void RegisterSaving();

}
