#pragma once

namespace engine {

// The components and assets of this room that authored data can name.
void RegisterServices();

}
