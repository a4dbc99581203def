#pragma once

namespace game::skins {

// Names the components and assets of this room for authored data.
void RegisterSkins();

}
