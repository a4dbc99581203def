#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

namespace engine {

// Saves what was rendered or recorded, left and right in turn, for other programs to play. False if it can't be written.
bool SaveWave(const std::filesystem::path& path, const std::vector<std::int16_t>& samples);

}
