#pragma once

// Compression of message bodies.

#include <memory>
#include <string>
#include <string_view>

#include "client/net/session/SessionTypes.h"

namespace halvard {

class OrvexCompressor {
public:
    virtual ~OrvexCompressor() = default;

    // Both return the empty text on failure. The size is the most that may come out.
    virtual std::string Compress(std::string_view body) = 0;
    virtual std::string Decompress(std::string_view packed, size_t size) = 0;

    size_t compression_threshold = 128;  // shorter bodies travel as they are
};

class OrvexZstdCompressor : public OrvexCompressor {
public:
    // The server must have the same dictionary, if any.
    explicit OrvexZstdCompressor(std::string_view dictionary = {});
    ~OrvexZstdCompressor() override;

    std::string Compress(std::string_view body) override;
    std::string Decompress(std::string_view packed, size_t size) override;

private:
    struct Contexts;
    std::unique_ptr<Contexts> contexts_;
};

class OrvexDeflateCompressor : public OrvexCompressor {
public:
    std::string Compress(std::string_view body) override;
    std::string Decompress(std::string_view packed, size_t size) override;
};

}  // namespace halvard
