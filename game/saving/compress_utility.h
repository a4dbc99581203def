#pragma once

#include "engine/storage/storage.h"

namespace game::saving {

using engine::Bytes;

// Raw DEFLATE, without header.
class CompressUtility {
public:
    static Bytes Compress(const Bytes& data);
    // Throws if the data is damaged, or longer than `longest` once it is inflated.
    static Bytes Decompress(const Bytes& data, std::size_t longest);
};

}
