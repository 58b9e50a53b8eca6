/*
 * Writes frame headers and cuts a stream of received bytes back into frames. Bytes collect in
 * append, and next takes one frame at a time from the front until no whole one is left. A header
 * that can't be read sets a fault, after which next yields nothing more.
 */
#include "client/net/session/Frame.h"

#include "engine/text/Decimal.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// Returns what is wrong with the lines; nothing if all is well.
std::string readHeader(std::string_view text, FrameHeader& header) {
    std::optional<size_t> version, length, uncompressed;
    while (!text.empty()) {
        const std::string_view line = text.substr(0, text.find('\n'));
        // The last line has no newline, so skipping one more character must stop at the end: for
        // LEN:5 that is 5, not 6.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        // A line without a colon is all key and has an empty value.
        const size_t colon = std::min(line.find(':'), line.size());
        const std::string_view key = line.substr(0, colon);
        const std::string_view value = line.substr(std::min(colon + 1, line.size()));

        // The limit of 16777216 also holds for the uncompressed size, so no header can ask for a
        // larger buffer.
        auto read = [&](std::optional<size_t>& number) {
            number = readDecimal<size_t>(value);
            return number && *number <= kMaxBody;
        };
        bool sound = true;  // also lines that only newer clients know
        if (equalIgnoringCase(key, "VER")) sound = read(version);
        if (equalIgnoringCase(key, "LEN")) sound = read(length);
        if (equalIgnoringCase(key, "C")) sound = read(uncompressed);
        if (equalIgnoringCase(key, "ENC")) {
            sound = colon < line.size() && value.find(':') == value.npos;
            header.encryption = value;
        }
        if (!sound) return formatText("Header is invalid. Its '{0}' field is broken", key);
    }
    if (!version || !length)
        return formatText("Header is invalid. It doesn't have '{0}' field", version ? "LEN" : "VER");
    if (version != kProtocolVersion)
        return formatText("The protocol version doesn't match. client:{0} server:{1}", kProtocolVersion,
                          *version);
    header.length = *length;
    // Zero stands for a body that isn't compressed, as when the C line is missing.
    header.uncompressed = uncompressed.value_or(0);
    return {};
}

}  // namespace

std::string writeFrameHeader(const FrameHeader& header, bool first) {
    std::string text = "VER:" + std::to_string(kProtocolVersion) + "\n";
    if (first) text += "PVER:" + std::to_string(kPluginVersion) + "\n";
    text += "LEN:" + std::to_string(header.length) + "\n";
    if (!header.encryption.empty()) text.append("ENC:").append(header.encryption).append("\n");
    if (header.uncompressed > 0) text += "C:" + std::to_string(header.uncompressed) + "\n";
    // Together with the newline of the last line this makes the empty line that ends the header.
    return text += "\n";
}

void FrameReader::append(std::string_view bytes) {
    // Bytes already taken are dropped here and not in next, which keeps the last frame's views
    // usable until now.
    bytes_.erase(0, start_);
    start_ = 0;
    bytes_ += bytes;
}

bool FrameReader::next(Frame& frame) {
    if (!fault_.empty()) return false;
    std::string_view rest = std::string_view(bytes_).substr(start_);
    size_t end = rest.substr(0, kMaxHeader).find("\n\n");
    if (end == rest.npos) {
        if (rest.size() >= kMaxHeader) fault_ = "Header is invalid. It is too long";
        return false;
    }
    frame.header = {};
    fault_ = readHeader(rest.substr(0, end), frame.header);
    size_t body = end + 2;
    // The empty line was found, so rest holds at least body bytes and the subtraction can't wrap.
    // An incomplete frame leaves start_ alone, and its header is read again next time.
    if (!fault_.empty() || rest.size() - body < frame.header.length) return false;
    frame.body = {bytes_.data() + start_ + body, frame.header.length};
    // With VER:1, LEN:5 and a body of 5 bytes, end is 11, the body begins at 13 and start_ moves
    // on by 18.
    start_ += body + frame.header.length;
    return true;
}

}  // namespace halvard
