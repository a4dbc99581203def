/*
 * Writes stereo samples as a WAV file: a header of 44 bytes, then the samples as they lie in
 * memory.
 */
#include "engine/sound/wave_file.h"

#include <fstream>

#include "engine/sound/sound_layer.h"

namespace engine {

bool SaveWave(const std::filesystem::path& path, const std::vector<std::int16_t>& samples) {
    const auto size = static_cast<std::uint32_t>(samples.size() * sizeof(samples[0]));
    // Every field falls on its natural alignment, so there is no padding and the struct can be
    // written as it is.
    struct Header {
        char riff[4]{'R', 'I', 'F', 'F'};
        // Counts what follows this field: ten samples are 20 bytes, which gives 56.
        std::uint32_t restSize;
        char wave[8]{'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        std::uint32_t formatSize = 16;
        std::uint16_t format = 1;  // whole numbers
        std::uint16_t channels = 2;
        std::uint32_t rate = samplesPerSecond;
        std::uint32_t bytesPerSecond = samplesPerSecond * 4;
        std::uint16_t bytesPerMoment = 4;
        std::uint16_t bits = 16;
        char data[4]{'d', 'a', 't', 'a'};
        std::uint32_t dataSize;
    } const header{.restSize = size + 36, .dataSize = size};
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(&header), sizeof(header));
    file.write(reinterpret_cast<const char*>(samples.data()), size);
    return file.good();
}

}
