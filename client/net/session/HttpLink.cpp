/*
 * Carries session frames over HTTP, one request at a time. A frame given to send waits in a queue
 * until ask turns it into a request; poll collects the answer, rebuilds a frame from it and starts
 * the next request. Nothing moves on without poll, so the owner must keep calling it.
 */
#include <boost/beast/http/status.hpp>
#include <deque>
#include <sstream>

#include "client/net/session/Frame.h"
#include "client/net/session/Link.h"
#include "client/net/session/WebAddress.h"

namespace halvard {
namespace {

constexpr const char* kEncryptionHttpHeaderField = "X-Zarnik-Enc";
constexpr const char* kUncompressedLengthHttpHeaderField = "X-Zarnik-C";

// "Not Found" for 404; the number itself if it has no name.
std::string describeStatus(int status) {
    namespace http = boost::beast::http;
    // Codes that Beast doesn't know become unknown, and these are shown as their number.
    const http::status known = http::int_to_status(unsigned(status));
    return known == http::status::unknown ? std::to_string(status)
                                          : std::string(http::obsolete_reason(known));
}

// Each frame is a request, one after another, and each answer brings one frame back. The header lines of a
// frame travel as HTTP headers.
class HttpLink : public Link {
public:
    // The address ends in /v1/, since the protocol version is 1.
    HttpLink(const HostAddr& address, const TransportOption& option)
        : address_(webAddress(address, option.HTTPS) + "/v" + std::to_string(kProtocolVersion) + "/"),
          useWWW_(option.UseWWW) {}

    News poll() override {
        News news;
        // HTTP has no lasting connection to wait for, so the first poll reports connected and
        // later ones don't.
        news.connected = !std::exchange(connected_, true);
        if (!request_ || !request_->done()) return news;
        // Taking the request out frees the place that ask needs for the next one.
        const WebRequest request = *std::exchange(request_, std::nullopt);
        news.error = errorOf(request.answer());
        // After an error the queue stands still, as ask isn't called.
        if (news.error) return news;
        news.bytes = readFrame(request.answer());
        // Comes after readFrame, so that the next request already carries a cookie set by this
        // answer.
        ask();
        return news;
    }

    void send(std::string frame) override {
        unsent_.push_back(std::move(frame));
        ask();
    }

    // Looks only at the request under way. That suffices for waiting frames too, because ask
    // starts one whenever it can, except after an error.
    bool sending() const override { return request_.has_value(); }

private:
    void ask() {
        // One request at a time keeps the frames and their answers in order.
        if (request_ || unsent_.empty()) return;
        const std::string frame = std::move(unsent_.front());
        unsent_.pop_front();
        // The frame must contain the empty line after its header, as writeFrameHeader makes it.
        const size_t end = frame.find("\n\n");

        WebQuery query = {.address = address_, .method = "POST", .sizeLimit = kMaxBody};
        query.body = frame.substr(end + 2);
        // With UseWWW a frame without a body goes out as GET; otherwise it stays a POST.
        if (useWWW_ && query.body.empty()) query.method = "GET";
        std::istringstream header(frame.substr(0, end));
        // Each line is split at its first colon: ENC:104- becomes the encryption header with the
        // value 104-. Lines such as VER and LEN keep their names.
        for (std::string name, value; std::getline(header, name, ':') && std::getline(header, value);) {
            if (name == "ENC") name = kEncryptionHttpHeaderField;
            if (name == "C") name = kUncompressedLengthHttpHeaderField;
            query.headers.emplace_back(name, value);
        }
        query.headers.emplace_back("Content-Type", "application/octet-stream");
        if (!cookie_.empty()) query.headers.emplace_back("Cookie", cookie_);
        request_.emplace(std::move(query));
    }

    std::optional<TransportError> errorOf(const WebAnswer& answer) const {
        // Without UseWWW, status 0 counts as a failure to send and any status but 200 as a failure
        // to receive. With it, both fall through to the checks below.
        if (!useWWW_ && answer.status == 0)
            return TransportError{TransportError::kSendingFailed,
                                  "[HTTP] Failure in requestStreamCb: " + answer.error};
        if (!useWWW_ && answer.status != 200)
            return TransportError{TransportError::kReceivingFailed,
                                  "Failed response. status:" + describeStatus(answer.status)};
        // Without a length, an answer that was cut off could pass for a whole one.
        if (answer.ok() && !answer.header("Content-Length").empty()) return std::nullopt;
        const std::string reason =
            answer.ok() ? "[HTTP] Header is invalid. It doesn't have 'LEN' field" : answer.error;
        // The kind of error depends on UseWWW, the reason doesn't.
        return useWWW_
                   ? TransportError{TransportError::kRequestFailed, "[HTTP] Failure in uwRequest: " + reason}
                   : TransportError{TransportError::kReceivingFailed, "[HTTP] Failure in readCb: " + reason};
    }

    std::string readFrame(const WebAnswer& answer) {
        for (const auto& [name, value] : answer.headers)
            if (equalIgnoringCase(name, "Set-Cookie")) cookie_ = value;
        // LEN comes from the body that arrived, not from a header. The result has the wire format
        // again, so a reader above needn't know that HTTP was used.
        std::string frame = "VER:1\nLEN:" + std::to_string(answer.body.size()) + "\n";
        for (auto [name, line] :
             {std::pair(kEncryptionHttpHeaderField, "ENC:"), {kUncompressedLengthHttpHeaderField, "C:"}})
            if (std::string value = answer.header(name); !value.empty()) frame += line + value + "\n";
        return frame + "\n" + answer.body;
    }

    const std::string address_;
    // Decides between GET and POST for empty bodies, and which errors are reported.
    const bool useWWW_;
    // Whether poll has already announced the connection.
    bool connected_ = false;
    std::string cookie_;
    std::deque<std::string> unsent_;
    std::optional<WebRequest> request_;
};

}  // namespace

std::unique_ptr<Link> openHttpLink(const HostAddr& address, const TransportOption& option) {
    return std::make_unique<HttpLink>(address, option);
}

}  // namespace halvard
