/*
 * Packs and unpacks message bodies with Zstandard or zlib. Both classes reserve the largest
 * possible output, let the library fill it and then shrink the text to what was written. A library
 * error shrinks it to nothing, which is how callers learn of a failure.
 */
#include "client/net/session/OrvexCompressor.h"

#include <zlib.h>
#include <zstd.h>

namespace halvard {
namespace {

// Applies to Zstandard only; zlib's compress uses its own default level.
constexpr int kLevel = 1;

// Lets a unique_ptr free a C library's object. The release function is a template argument, so the
// pointer needn't store it.
template <class T, size_t (*release)(T*)>
struct Releaser {
    void operator()(T* object) const { release(object); }
};
template <class T, size_t (*release)(T*)>
using Owned = std::unique_ptr<T, Releaser<T, release>>;

}  // namespace

// Kept from call to call, which saves setting them up for each body. Zstandard doesn't allow two
// threads to use one context at the same time.
struct OrvexZstdCompressor::Contexts {
    Owned<ZSTD_CCtx, ZSTD_freeCCtx> compress{ZSTD_createCCtx()};
    Owned<ZSTD_DCtx, ZSTD_freeDCtx> decompress{ZSTD_createDCtx()};
};

// Both contexts keep the dictionary; an empty one is none.
OrvexZstdCompressor::OrvexZstdCompressor(std::string_view dictionary) : contexts_(new Contexts) {
    // Settings stay with the context, so Compress needn't pass the level again.
    ZSTD_CCtx_setParameter(contexts_->compress.get(), ZSTD_c_compressionLevel, kLevel);
    ZSTD_CCtx_loadDictionary(contexts_->compress.get(), dictionary.data(), dictionary.size());
    ZSTD_DCtx_loadDictionary(contexts_->decompress.get(), dictionary.data(), dictionary.size());
}

// Defined here because Contexts must be a complete type where its unique_ptr is destroyed.
OrvexZstdCompressor::~OrvexZstdCompressor() = default;

std::string OrvexZstdCompressor::Compress(std::string_view body) {
    // With room for the worst case, packing can't fail for lack of space, even if the body grows.
    std::string packed(ZSTD_compressBound(body.size()), '\0');
    size_t size =
        ZSTD_compress2(contexts_->compress.get(), packed.data(), packed.size(), body.data(), body.size());
    packed.resize(ZSTD_isError(size) ? 0 : size);
    return packed;
}

std::string OrvexZstdCompressor::Decompress(std::string_view packed, size_t size) {
    std::string body(size, '\0');
    // From here on size is the number of bytes written or an error code. A body longer than the
    // given size is an error, not cut short.
    size = ZSTD_decompressDCtx(contexts_->decompress.get(), body.data(), body.size(), packed.data(),
                               packed.size());
    body.resize(ZSTD_isError(size) ? 0 : size);
    return body;
}

std::string OrvexDeflateCompressor::Compress(std::string_view body) {
    // Goes in as the room available and comes back as the length written.
    uLongf size = compressBound(body.size());
    std::string packed(size, '\0');
    if (compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(body.data()),
                 body.size()) != Z_OK)
        size = 0;
    packed.resize(size);
    return packed;
}

std::string OrvexDeflateCompressor::Decompress(std::string_view packed, size_t size) {
    uLongf length = size;
    std::string body(size, '\0');
    if (uncompress(reinterpret_cast<Bytef*>(body.data()), &length,
                   reinterpret_cast<const Bytef*>(packed.data()), packed.size()) != Z_OK)
        length = 0;
    // With a size of 300, a body of 280 bytes comes out as 280, and one of 400 as the empty text.
    body.resize(length);
    return body;
}

}  // namespace halvard
