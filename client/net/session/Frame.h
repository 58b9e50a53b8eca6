#pragma once

// The frames that a session consists of: ASCII header lines, an empty line, and a body.
//
//     VER:1
//     LEN:180      length of the body
//     ENC:104-     type of encryption, then what its handshake has to say
//     C:300        length before compression

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace halvard {

constexpr int32_t kProtocolVersion = 1;
constexpr int32_t kPluginVersion = 340;

// The most that a header, a body and an uncompressed body may hold.
constexpr size_t kMaxHeader = 4096;
constexpr size_t kMaxBody = 16 << 20;

struct FrameHeader {
    size_t length = 0;
    std::string_view encryption = {};
    size_t uncompressed = 0;  // 0: the body is not compressed
};

// The first frame of a transport also names the version of this library.
std::string writeFrameHeader(const FrameHeader& header, bool first);

struct Frame {
    FrameHeader header;
    std::span<char> body;
};

// Cuts received bytes into frames.
class FrameReader {
public:
    void append(std::string_view bytes);

    // The next frame, if it has arrived whole. It may be changed in place, and is valid until the next
    // append.
    bool next(Frame& frame);
    size_t rest() const { return bytes_.size() - start_; }  // how many bytes have not been taken yet

    // What is wrong with the bytes; empty as long as they can be read. Nothing is cut after a fault.
    std::string_view fault() const { return fault_; }

private:
    std::string bytes_;
    size_t start_ = 0;
    std::string fault_;
};

}  // namespace halvard
