/*
 * Packs a text with each compressor and restores it, then hands over broken input. The size given
 * to Decompress is an upper limit, and any failure gives an empty text. An empty result therefore
 * cannot be told from an empty body.
 */
#include <gtest/gtest.h>

#include "client/net/session/OrvexCompressor.h"

namespace halvard {
namespace {

TEST(Compression, RestoresBodiesAndRefusesBrokenOnes) {
    const std::string dictionary = "a position of a unit in the world";
    const std::string body = "the position of a unit in the world, and of another unit in the world";
    OrvexZstdCompressor zstd, zstdWithDictionary(dictionary);
    OrvexDeflateCompressor deflate;
    for (OrvexCompressor* compressor :
         std::initializer_list<OrvexCompressor*>{&zstd, &zstdWithDictionary, &deflate}) {
        const std::string packed = compressor->Compress(body);
        EXPECT_LT(packed.size(), body.size());
        EXPECT_EQ(compressor->Decompress(packed, body.size()), body);
        EXPECT_EQ(compressor->Decompress(packed, body.size() + 100), body);
        EXPECT_EQ(compressor->Decompress(packed, body.size() - 1), "") << "larger than announced";
        EXPECT_EQ(compressor->Decompress(packed.substr(0, packed.size() / 2), body.size()), "");
        // This text was never packed, so it must be refused and not passed through.
        EXPECT_EQ(compressor->Decompress(body, body.size()), "");
    }
    // Zstd needs the same dictionary on both sides, so the plain compressor cannot restore this
    // one.
    EXPECT_NE(zstd.Decompress(zstdWithDictionary.Compress(body), body.size()), body);
}

}  // namespace
}  // namespace halvard
