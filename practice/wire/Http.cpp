/*
 * Lets a connection that thinks in frames run over HTTP. read() turns a complete POST into the
 * text of a frame, as cutFrame expects it, and write() turns one such frame into a response. The
 * flag asked_ ties the two together: a request sets it, the answer clears it, and no second
 * request is taken in between.
 */
#include <algorithm>
#include <map>
#include <sstream>

#include "practice/wire/Protocol.h"
#include "practice/wire/Wire.h"

namespace halvard::server {
namespace {

// Each request brings one frame, and each answer takes one along if there is any.
class HttpWire : public Wire {
public:
    explicit HttpWire(std::unique_ptr<Wire> tcp) : tcp_(std::move(tcp)) {}

    bool isStream() const override { return false; }

    bool read(std::string& bytes) override {
        if (!tcp_->read(received_)) return false;
        const size_t end = received_.find("\r\n\r\n");
        // An incomplete request is no failure. False would make Connection::exchange close, so it
        // returns true and looks again when more has come.
        if (end == received_.npos) return true;
        std::istringstream head(received_.substr(0, end));
        std::string line;
        std::getline(head, line);
        if (!line.starts_with("POST /v1/ HTTP/1.1")) throw Fault("request '" + line + "'");
        std::map<std::string, std::string> headers;
        while (std::getline(head, line)) {
            // getline stops at the line feed and leaves the carriage return, which would otherwise
            // end up in the value.
            line.erase(line.find_last_not_of('\r') + 1);
            const size_t colon = line.find(": ");
            headers[line.substr(0, colon)] = line.substr(colon + 2);
        }
        if (headers["Content-Length"] != headers["LEN"]) throw Fault("a request with two lengths");
        const size_t size = std::stoul(headers["LEN"]);
        // The 4 is the blank line's "\r\n\r\n". Until the body is whole nothing is removed, and
        // the head is read again next time.
        if (received_.size() < end + 4 + size) return true;
        if (asked_) throw Fault("a request before the last one was answered");
        asked_ = true;

        // The order is the one cutFrame demands. "X-Zarnik-C: 300" becomes "C:300"; other headers
        // are dropped.
        for (auto [name, header] : {std::pair("VER", "VER"),
                                    {"PVER", "PVER"},
                                    {"LEN", "LEN"},
                                    {"ENC", "X-Zarnik-Enc"},
                                    {"C", "X-Zarnik-C"}})
            if (headers.contains(header)) bytes += std::string(name) + ":" + headers[header] + "\n";
        bytes += "\n" + received_.substr(end + 4, size);
        received_.erase(0, end + 4 + size);
        return true;
    }

    // Returns how much of the offered bytes it used: one frame at most, and 0 while no request is
    // waiting, so that the caller keeps the rest.
    size_t write(std::string_view bytes) override {
        size_t taken = 0;
        if (asked_) {
            std::string rest(bytes);
            // Without a whole frame to send, the request still gets an answer, with an empty body,
            // and taken stays 0.
            const Frame frame = cutFrame(rest).value_or(Frame());
            taken = bytes.size() - rest.size();
            leaving_ += "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(frame.body.size()) + "\r\n";
            if (!frame.encryption.empty()) leaving_ += "X-Zarnik-Enc: " + frame.encryption + "\r\n";
            if (frame.uncompressed) leaving_ += "X-Zarnik-C: " + std::to_string(frame.uncompressed) + "\r\n";
            leaving_ += "\r\n" + frame.body;
            asked_ = false;
        }
        // Runs at each call, asked or not, so the remainder of an earlier answer still gets out.
        leaving_.erase(0, tcp_->write(leaving_));
        return taken;
    }

private:
    const std::unique_ptr<Wire> tcp_;
    std::string received_, leaving_;
    bool asked_ = false;
};

}  // namespace

std::unique_ptr<Wire> speakHttp(std::unique_ptr<Wire> tcp) {
    return std::make_unique<HttpWire>(std::move(tcp));
}

}  // namespace halvard::server
