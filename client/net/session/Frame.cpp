#include "client/net/session/Frame.h"

#include <charconv>

#include "engine/core/Reflect.h"

namespace halvard {
namespace {

bool readNumber(std::string_view digits, size_t& number) {
    const char* end = digits.data() + digits.size();
    return !digits.empty() && std::from_chars(digits.data(), end, number).ptr == end;
}

// Returns the name of the line that is missing, broken or beyond the limits; nothing if all is well.
std::string_view readHeader(std::string_view text, FrameHeader& header) {
    size_t version = 0;
    header.length = kMaxBody + 1;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        size_t colon = std::min(line.find(':'), line.size());
        std::string_view key = line.substr(0, colon);
        std::string_view value = line.substr(std::min(colon + 1, line.size()));

        if (equalIgnoringCase(key, "VER") && !readNumber(value, version)) return "VER";
        if (equalIgnoringCase(key, "LEN") && !readNumber(value, header.length)) return "LEN";
        if (equalIgnoringCase(key, "C") && !readNumber(value, header.uncompressed)) return "C";
        if (equalIgnoringCase(key, "ENC")) {
            if (colon == line.size() || value.find(':') != value.npos) return "ENC";
            header.encryption = value;
        }
    }
    if (version != kProtocolVersion) return "VER";
    if (header.length > kMaxBody) return "LEN";
    return header.uncompressed > kMaxBody ? "C" : "";
}

}  // namespace

std::string writeFrameHeader(const FrameHeader& header, bool first) {
    std::string text = "VER:" + std::to_string(kProtocolVersion) + "\n";
    if (first) text += "PVER:" + std::to_string(kPluginVersion) + "\n";
    text += "LEN:" + std::to_string(header.length) + "\n";
    if (!header.encryption.empty()) text.append("ENC:").append(header.encryption).append("\n");
    if (header.uncompressed > 0) text += "C:" + std::to_string(header.uncompressed) + "\n";
    return text += "\n";
}

void FrameReader::append(std::string_view bytes) {
    bytes_.erase(0, start_);
    start_ = 0;
    bytes_ += bytes;
}

bool FrameReader::next(Frame& frame) {
    std::string_view rest = std::string_view(bytes_).substr(start_);
    size_t end = rest.substr(0, kMaxHeader).find("\n\n");
    if (!fault_.empty()) return false;
    if (end == rest.npos) {
        if (rest.size() >= kMaxHeader) fault_ = "header";
        return false;
    }
    frame.header = {};
    fault_ = readHeader(rest.substr(0, end), frame.header);
    size_t body = end + 2;
    if (!fault_.empty() || rest.size() - body < frame.header.length) return false;
    frame.body = {bytes_.data() + start_ + body, frame.header.length};
    start_ += body + frame.header.length;
    return true;
}

}  // namespace halvard
