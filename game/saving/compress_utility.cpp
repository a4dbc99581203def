/*
 * Packs bytes into a bare DEFLATE stream and back with zlib. Compressing takes one call into a
 * buffer of the largest possible size; inflating grows its buffer step by step up to the caller's
 * limit.
 */
#include "game/saving/compress_utility.h"

#include <algorithm>
#include <stdexcept>

#include <zlib.h>

namespace game::saving {

namespace {

// Negative window bits tell zlib to write and expect no header or checksum. Both directions must
// use the same value.
constexpr int withoutHeader = -MAX_WBITS;

}

Bytes CompressUtility::Compress(const Bytes& data) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, withoutHeader, 8, Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::runtime_error("no memory to compress");
    }
    // The bound covers the worst case, so a single call with Z_FINISH has room to end the stream.
    Bytes compressed(deflateBound(&stream, data.size()));
    stream.next_in = const_cast<Bytef*>(data.data());
    stream.avail_in = static_cast<uInt>(data.size());
    stream.next_out = compressed.data();
    stream.avail_out = static_cast<uInt>(compressed.size());
    deflate(&stream, Z_FINISH);
    compressed.resize(stream.total_out);
    deflateEnd(&stream);
    return compressed;
}

Bytes CompressUtility::Decompress(const Bytes& data, std::size_t longest) {
    z_stream stream{};
    if (inflateInit2(&stream, withoutHeader) != Z_OK) throw std::runtime_error("no memory to decompress");
    stream.next_in = const_cast<Bytef*>(data.data());
    stream.avail_in = static_cast<uInt>(data.size());
    Bytes inflated;
    int result = Z_OK;
    while (result == Z_OK && inflated.size() < longest) {
        // Doubles from 65536, but never beyond the limit: with 100,000 the sizes are 65536 and
        // then 100,000.
        inflated.resize(std::min(longest, std::max<std::size_t>(2 * inflated.size(), 65536)));
        // Set anew each round, because resizing may have moved the buffer.
        stream.next_out = inflated.data() + stream.total_out;
        stream.avail_out = static_cast<uInt>(inflated.size() - stream.total_out);
        result = inflate(&stream, Z_NO_FLUSH);
    }
    inflated.resize(stream.total_out);
    inflateEnd(&stream);
    // Data cut short ends here as well: without its end mark, inflate never reports Z_STREAM_END.
    if (result != Z_STREAM_END) throw std::runtime_error("the compressed data is damaged or too long");
    return inflated;
}

}
