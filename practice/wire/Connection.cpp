/*
 * Turns messages into frames for the wire and received bytes back into messages. send() writes,
 * compresses and encrypts a message and queues the frame; exchange() moves the queued bytes out
 * and new ones in; next() cuts one frame at a time from what has arrived and undoes the steps in
 * reverse. Nothing travels without exchange(), so it has to be called again and again, with next()
 * after it until that returns false.
 */
#include "practice/wire/Connection.h"

namespace halvard::server {

constexpr size_t kShortBody = 128;  // goes without compression

Connection::Connection(std::unique_ptr<Wire> wire, const Settings& settings, const Trouble& trouble,
                       const KeyPair& key)
    : wire_(std::move(wire)), settings_(settings), trouble_(trouble), ciphers_(key) {
    // On a stream the server speaks first and offers its ciphers. Over HTTP it cannot, since an
    // answer needs a request.
    if (wire_->isStream()) sendFrame({.encryption = "HELLO!-" + settings.offer});
}

void Connection::send(const Message& message) {
    Frame frame = {.body = writeMessage(message, settings_.json)};
    // A body of 128 bytes is compressed, one of 127 is not. This has to come before the
    // encryption, whose output would hardly shrink, and the size noted here is what the other side
    // needs to unpack it.
    if (settings_.compression != Compression::None && frame.body.size() >= kShortBody) {
        frame.uncompressed = frame.body.size();
        frame.body = compress(frame.body, settings_.compression, settings_.dictionary);
    }
    if (cipher_ != Ciphers::kPlain) {
        frame.encryption = std::to_string(cipher_) + "-";
        ciphers_.encrypt(cipher_, frame.body);
    }
    sendFrame(frame);
}

void Connection::sendFrame(const Frame& frame) {
    std::string bytes = writeFrame(frame);
    if (trouble_.damage) trouble_.damage(bytes);
    leaving_ += bytes;
}

void Connection::exchange() {
    if (!closed() && !trouble_.silent) {
        // HttpWire::write takes whole frames, so a slice could cut one in two; there everything is
        // offered. What the wire does not take stays in leaving_.
        const size_t slice = wire_->isStream() ? trouble_.slice : leaving_.size();
        leaving_.erase(0, wire_->write(std::string_view(leaving_).substr(0, slice)));
    }
    if (!closed() && !trouble_.deaf && !wire_->read(received_)) close();
}

// Frames that only bring a key are dealt with here and never handed out. False means that no whole
// frame has arrived yet.
bool Connection::next(Frame& frame, Message& message) {
    while (auto cut = cutFrame(received_)) {
        frame = std::move(*cut);
        if (frame.introduces && begun_) throw Fault("the version of the client's library comes late");
        begun_ = true;

        int cipher = Ciphers::kPlain;
        if (!frame.encryption.empty()) {
            const size_t hyphen = frame.encryption.find('-');
            const std::string type = frame.encryption.substr(0, hyphen);
            if (hyphen == type.npos || (type != "101" && type != "104" && type != "105"))
                throw Fault("encryption '" + frame.encryption + "'");
            cipher = std::stoi(type);
            // "104-" alone names the cipher of the body, while digits after the hyphen are a
            // public key and allow no body.
            if (const std::string key = frame.encryption.substr(hyphen + 1); !key.empty()) {
                if (!frame.body.empty()) throw Fault("a public key with a body");
                ciphers_.agree(cipher, key);
                continue;
            }
        }
        // Reached only by frames without a key, so agreeing on a key does not yet change the
        // cipher of the answers.
        cipher_ = cipher;
        // Works on a copy, so the caller's frame keeps the body as it came.
        std::string body = frame.body;
        ciphers_.decrypt(cipher, body);
        if (frame.uncompressed)
            body = decompress(body, frame.uncompressed, settings_.compression, settings_.dictionary);
        message = body.empty() ? Message() : readMessage(body, settings_.json);
        return true;
    }
    return false;
}

}  // namespace halvard::server
