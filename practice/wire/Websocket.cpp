/*
 * Speaks the server's side of WebSocket over another wire. read() first completes the HTTP
 * handshake, then unpacks the client's masked binary messages into plain frames; write() wraps
 * outgoing bytes in messages. What has come but is incomplete waits in received_, and what the
 * inner wire has not yet taken waits in leaving_.
 */
#include <openssl/evp.h>
#include <openssl/sha.h>

#include "practice/wire/Protocol.h"
#include "practice/wire/Wire.h"

namespace halvard::server {
namespace {

constexpr size_t kLongestBatch = 32'768;
constexpr char kWhole = char(0x80), kBinary = 2, kClose = 8, kMasked = char(0x80);

std::string headerOf(const std::string& request, const std::string& name) {
    const size_t at = request.find("\r\n" + name + ": ");
    if (at == request.npos) throw Fault("a request without " + name);
    // The 4 stands for the line break before the name and the colon and space after it.
    const size_t begin = at + name.size() + 4;
    return request.substr(begin, request.find("\r\n", begin) - begin);
}

// The handshake's proof as RFC 6455 defines it: SHA-1 over key and fixed text, in Base64. The 20
// bytes become 28 characters, and the buffer of 40 also holds the closing zero that
// EVP_EncodeBlock writes.
std::string acceptKey(std::string key) {
    key += "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    unsigned char digest[SHA_DIGEST_LENGTH], text[2 * SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const unsigned char*>(key.data()), key.size(), digest);
    const int length = EVP_EncodeBlock(text, digest, sizeof digest);
    return {reinterpret_cast<const char*>(text), size_t(length)};
}

// Highest byte first: 300 in two bytes gives 1 and 44.
std::string bigEndian(size_t number, int bytes) {
    std::string text;
    while (bytes-- > 0) text += char(number >> (8 * bytes));
    return text;
}

class WebsocketWire : public Wire {
public:
    explicit WebsocketWire(std::unique_ptr<Wire> tcp) : tcp_(std::move(tcp)) {}

    bool read(std::string& bytes) override {
        if (!tcp_->read(received_)) return false;
        if (!open_ && !shakeHands()) return true;
        while (std::optional<std::string> message = cutMessage()) {
            if (closed_) {
                leaving_ += {char(kWhole | kClose), 0};
                tcp_->write(leaving_);
                return false;
            }
            // Several frames may share a message, but none goes on in the next.
            std::string rest = *message;
            size_t count = 0;
            while (cutFrame(rest)) ++count;
            // A single frame may exceed the limit; it binds messages that hold several.
            if (!rest.empty() || (count > 1 && message->size() > kLongestBatch))
                throw Fault("a message of " + std::to_string(message->size()) + " bytes");
            bytes += *message;
        }
        return true;
    }

    // Frames may be cut anywhere on this way.
    size_t write(std::string_view bytes) override {
        // Before the handshake nothing is taken, so the caller keeps its bytes. Afterwards they
        // count as written at once, since their header is already in leaving_.
        const size_t size = open_ ? bytes.size() : 0;
        if (size > 0) {
            leaving_ += char(kWhole | kBinary);
            // A size of 100 is one byte, 300 becomes 126, 1, 44, and 70,000 becomes 127 and eight
            // bytes.
            leaving_ += size < 126       ? bigEndian(size, 1)
                        : size < 1 << 16 ? char(126) + bigEndian(size, 2)
                                         : char(127) + bigEndian(size, 8);
            leaving_ += bytes;
        }
        // Runs even without new bytes, which is how the handshake's answer or an earlier remainder
        // gets out.
        leaving_.erase(0, tcp_->write(leaving_));
        return size;
    }

private:
    bool shakeHands() {
        const size_t end = received_.find("\r\n\r\n");
        if (end == received_.npos) return false;
        // Keeps the last header's line break, which headerOf() looks for. Bytes after the blank
        // line stay in received_ as the first message.
        const std::string request = received_.substr(0, end + 2);
        received_.erase(0, end + 4);
        if (!request.starts_with("GET / HTTP/1.1\r\n") || headerOf(request, "Upgrade") != "websocket")
            throw Fault("request '" + request + "'");
        leaving_ += "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n" +
                    ("Sec-WebSocket-Accept: " + acceptKey(headerOf(request, "Sec-WebSocket-Key"))) +
                    "\r\n\r\n";
        return open_ = true;
    }

    // Takes nothing until header, 4 bytes of mask and body have arrived. For a second byte of 126
    // | 0x80 followed by 1 and 44, begin is 4, size is 300, and 308 bytes are needed.
    std::optional<std::string> cutMessage() {
        if (received_.size() < 2) return std::nullopt;
        size_t size = uint8_t(received_[1] & 0x7f);
        const size_t begin = size < 126 ? 2 : size == 126 ? 4 : 10;
        if (received_.size() < begin) return std::nullopt;
        if (begin > 2) size = 0;
        for (size_t i = 2; i < begin; ++i) size = size << 8 | uint8_t(received_[i]);
        if (received_.size() < begin + 4 + size) return std::nullopt;
        // Comparing the whole byte also turns away fragments, text and pings.
        closed_ = received_[0] == char(kWhole | kClose);
        if (!closed_ && received_[0] != char(kWhole | kBinary)) throw Fault("a message in another form");
        if (!(received_[1] & kMasked)) throw Fault("a message without a mask");
        std::string message = received_.substr(begin + 4, size);
        for (size_t i = 0; i < size; ++i) message[i] ^= received_[begin + i % 4];
        // Only now, because the loop above reads the mask from received_.
        received_.erase(0, begin + 4 + size);
        return message;
    }

    const std::unique_ptr<Wire> tcp_;
    std::string received_, leaving_;
    bool open_ = false, closed_ = false;
};

}  // namespace

std::unique_ptr<Wire> speakWebsocket(std::unique_ptr<Wire> tcp) {
    return std::make_unique<WebsocketWire>(std::move(tcp));
}

}  // namespace halvard::server
