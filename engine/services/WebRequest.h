#pragma once

// Web requests. They run in the background, any number side by side:
//
//     WebRequest request({.address = address, .method = "PUT", .body = toJson(report)});
//     co_await request;
//     if (request.answer().ok()) ...

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/data/Hash.h"

namespace halvard {

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebQuery {
    std::string address;  // http, https, or the path of a file in the package folder
    std::string method = "GET";
    WebHeaders headers = {};
    std::string body = {};

    // Takes the answer's body in place of WebAnswer::body, once it is complete. Replaces an older file.
    std::string file = {};
    // An answer with other content counts as none.
    std::optional<Hash128> hash = std::nullopt;
    Digest digest = Digest::Sha256;  // that made the hash
    uint64_t size = 0;               // that the content must have, unless 0; a longer one is broken off
    uint64_t fileLimit = 1 << 30;    // bytes of a body that goes into a file, if no size is given

    size_t sizeLimit = 64 << 20;  // bytes of a body that is held in memory
    int connectTimeout = 0;       // seconds, 0 for none
    int idleTimeout = 0;          // seconds in which hardly anything arrives, 0 for none
    int totalTimeout = 0;         // seconds for all of it, 0 for none

    static constexpr size_t longestJson = 4 << 20;  // the sizeLimit for what is read as JSON
};

struct WebAnswer {
    bool networkError = false;  // no whole answer came
    bool refused = false;    // a kind of that: one came, but it was not as asked for or could not be stored
    bool silent = false;     // another kind: the time ran out before an answer began
    int status = 0;          // 0 without an answer and for files
    std::string error = {};  // why not ok(), for the log
    std::string body = {};   // also with an HTTP error
    WebHeaders headers = {};

    bool httpError() const { return status >= 400; }
    bool ok() const { return !networkError && !httpError(); }
    std::string header(std::string_view name) const;  // empty if there is none
};

// Copies are handles of the same request; when the last one goes, the request is cancelled.
class WebRequest {
public:
    explicit WebRequest(WebQuery query);

    bool done() const;
    float progress() const;           // of the body, 0 to 1; stays 0 while its size is unknown
    uint64_t received() const;        // bytes of the body so far
    const WebAnswer& answer() const;  // empty until done
    void cancel();                    // done at once, with a network error

private:
    struct Transfer;
    friend class WebThread;
    std::shared_ptr<Transfer> transfer_;
};

// Calls the completion from a later pollWebRequests(), exactly once.
void sendWebRequest(WebQuery query, std::function<void(const WebAnswer&)> completion);
void pollWebRequests();
void dropWebRequests();  // at the engine's end: cancels them all, without their completions

// A POST of text fields as a multipart form.
WebQuery formQuery(std::string address, const std::vector<std::pair<std::string, std::string>>& fields);

// With a random query, so that no cache on the way answers.
std::string freshAddress(const std::string& address);
std::string escapeForAddress(std::string_view text);

}  // namespace halvard
