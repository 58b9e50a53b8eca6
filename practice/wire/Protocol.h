#pragma once

// Frames and messages as the server reads and writes them.

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

namespace halvard::server {

// Something that no client may send.
struct Fault : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Frame {
    std::string encryption = {};  // the "ENC" value
    size_t uncompressed = 0;      // the "C" value
    std::string body = {};
    bool introduces = false;  // it names the version of the client's library
};

std::string writeFrame(const Frame& frame);
// Cuts the first frame off, if it has arrived whole.
std::optional<Frame> cutFrame(std::string& received);

struct Message {
    std::string type = {};               // such as "req_UseItem"
    std::optional<int32_t> number = {};  // the type as a number, in place of the text
    int32_t kind = 0;                    // numbers the body in an envelope; 0: there is no body
    std::string body = {};               // protobuf's bytes, or the text of a JSON object
    std::string session = {};            // its id
    std::optional<uint32_t> seq = {};
    std::optional<uint32_t> ack = {};
    std::string udpHandshake = {};  // names the connection that a client makes over UDP
};

// A field of a message's body: protobuf numbers it, JSON names it.
struct Field {
    using Record = std::vector<Field>;

    int number;
    std::string name;
    std::variant<int64_t, bool, std::string, std::vector<std::string>, std::vector<Record>> value;
};

std::string writeBody(const Field::Record& fields, bool json);
// The text in a field; empty if there is none.
std::string readText(std::string_view body, const Field& field, bool json);

std::string writeMessage(const Message& message, bool json);
Message readMessage(const std::string& bytes, bool json);

enum class Compression { None, Zstd, Deflate };

std::string compress(const std::string& body, Compression type, const std::string& dictionary);
std::string decompress(const std::string& body, size_t size, Compression type, const std::string& dictionary);

}  // namespace halvard::server
