/*
 * Writes a picture as a PNG with libpng's simplified interface, after dropping the alpha.
 */
#include "engine/drawing/gl/pixels.h"

#include <cstring>

#include <png.h>

#include "engine/log/log.h"

namespace engine::gl {

bool Pixels::Save(const std::string& path) const {
    std::vector<std::uint8_t> opaque(std::size_t{3} * width * height);
    for (std::size_t i = 0; i < opaque.size() / 3; ++i) std::memcpy(&opaque[i * 3], &bytes[i * 4], 3);

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGB;
    // A negative step tells libpng that the bottom row comes first in memory; at a width of 100 it
    // is -300 bytes.
    const int upwards = -3 * width;
    if (png_image_write_to_file(&image, path.c_str(), 0, opaque.data(), upwards, nullptr)) return true;
    Log::Warning("{}: picture not written: {}", path, image.message);
    return false;
}

}
