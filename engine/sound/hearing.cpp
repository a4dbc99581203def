#include "engine/sound/hearing.h"

#include <algorithm>
#include <cmath>

namespace engine {

// Turns the mean energy heard into decibels; silence gives -120.
double Hearing::Decibels() const { return 10 * std::log10(std::max(energy / std::max(heard, 1.0), 1e-12)); }

}
