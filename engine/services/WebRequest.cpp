/*
 * Runs web requests through libcurl on one background thread. A WebRequest prepares a Transfer on
 * the calling thread and queues it with WebThread, which adds it to its multi handle, drives it
 * and calls finish() at its end. The callbacks of the Transfer check and store the bytes as they
 * arrive. The two threads meet in a locked queue and in a few atomics, of which finished releases
 * the answer to the caller. On top of this, sendWebRequest() keeps a list of requests whose
 * completions are called by pollWebRequests().
 */
#include "engine/services/WebRequest.h"

#include <curl/curl.h>
#include <openssl/ssl.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <mutex>
#include <thread>
#include <unordered_map>

#include "engine/core/Reflect.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/services/Random.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

// The address for libcurl, and the protocols that may serve it.
std::pair<std::string, const char*> source(const std::string& address) {
    // The query is cut off, so freshAddress() works for package files too. The path is normalized
    // before the comparison: with the package in /p, "/p/../x" becomes "/x", is not taken for a
    // package file and is left to http and https.
    const auto path = std::filesystem::path(address.substr(0, address.find('?'))).lexically_normal();
    if (!path.native().starts_with(packageFolder() + "/")) return {address, "http,https"};
    std::string file = "file://";
    // Escaped part by part, because escaping the whole path would turn its slashes into %2F.
    for (const auto& part : path.relative_path()) file += "/" + escapeForAddress(part.native());
    return {file, "file"};
}

}  // namespace

// The background thread works on it until `finished`; the main thread reads the answer after that.
struct WebRequest::Transfer {
    // Must stay in place and unchanged during the transfer: libcurl keeps a pointer to the body
    // and does not copy it.
    WebQuery query;
    WebAnswer answer;
    // Atomic, since the main thread reads them while the transfer is running.
    std::atomic<float> progress = 0;
    std::atomic<uint64_t> received = 0;
    std::atomic<bool> cancelled = false, finished = false;

    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    char curlError[CURL_ERROR_SIZE] = "";
    std::string certificates;
    std::optional<FileWriter> file;
    // Declared after query, whose digest it needs when it is built.
    Hasher hasher{query.digest};

    explicit Transfer(WebQuery q) : query(std::move(q)) { prepare(); }
    ~Transfer() {
        // The handle goes first, as it still refers to the header list. It must have left the
        // multi handle by then.
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    void prepare();
    size_t receive(std::string_view bytes);
    size_t receiveHeader(std::string_view line);
    void finish(CURLcode result);
    size_t fail(std::string reason);  // 0, which ends the transfer

    // What libcurl calls
    template <size_t (Transfer::*take)(std::string_view)>
    static size_t pass(char* bytes, size_t, size_t size, void* self) {
        // For libcurl any result other than the number of bytes it passed is an error that ends
        // the transfer. The unnamed size is always 1.
        return (static_cast<Transfer*>(self)->*take)({bytes, size});
    }
    static int follow(void* self, curl_off_t size, curl_off_t now, curl_off_t, curl_off_t);
    static CURLcode addCertificates(CURL*, void* context, void* self);

    template <class Value>
    void set(CURLoption option, Value value) {
        // The call is variadic and converts nothing, so the value must have the very type the
        // option expects, such as long or curl_off_t. Hence 1L and the casts at the callers.
        curl_easy_setopt(handle, option, value);
    }
};

void WebRequest::Transfer::prepare() {
    const auto [address, protocols] = source(query.address);
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_PROTOCOLS_STR, protocols);
    // The scheme may be written in capitals, so it is compared in lower case.
    const bool isSecure = lowerCase(address.substr(0, 8)) == "https://";
    set(CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");  // headers with keys go along
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // else all requests would wait for a name server that does not answer one
    set(CURLOPT_ERRORBUFFER, curlError);

    // Setting the post fields makes the request a POST; other methods then only replace that word
    // and send the body the same way. The size is given because a body may contain zero bytes.
    // With GET the body is ignored.
    if (query.method != "GET") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(query.body.size()));
        set(CURLOPT_POSTFIELDS, query.body.data());
        if (query.method != "POST") set(CURLOPT_CUSTOMREQUEST, query.method.c_str());
    }
    for (const auto& [name, value] : query.headers)
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    set(CURLOPT_HTTPHEADER, headers);

    if (query.connectTimeout > 0) set(CURLOPT_CONNECTTIMEOUT, long(query.connectTimeout));
    if (query.totalTimeout > 0) set(CURLOPT_TIMEOUT, long(query.totalTimeout));
    // With 20, for example, the transfer ends once it has stayed below 1000 bytes a second for 20
    // seconds.
    if (query.idleTimeout > 0) {
        constexpr long slowest = 1000;  // bytes a second: less would never end, and may be meant to
        set(CURLOPT_LOW_SPEED_LIMIT, slowest);
        set(CURLOPT_LOW_SPEED_TIME, long(query.idleTimeout));
    }

    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION, pass<&Transfer::receive>);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, pass<&Transfer::receiveHeader>);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_XFERINFOFUNCTION, follow);

    // Kept as a member because addCertificates() reads it later, when a connection is set up.
    certificates = packageFolder() + "/certificates.pem";
    if (!std::filesystem::exists(certificates)) return;
    set(CURLOPT_SSL_CTX_DATA, this);
    set(CURLOPT_SSL_CTX_FUNCTION, addCertificates);
}

int WebRequest::Transfer::follow(void* self, curl_off_t size, curl_off_t now, curl_off_t, curl_off_t) {
    auto& transfer = *static_cast<Transfer*>(self);
    // The size is 0 while it is unknown, and the progress then stays as it was.
    if (size > 0) transfer.progress = float(now) / float(size);
    return transfer.cancelled;  // true ends the transfer
}

// Certificates of the package count beside those of the system.
CURLcode WebRequest::Transfer::addCertificates(CURL*, void* context, void* self) {
    SSL_CTX_load_verify_locations(static_cast<SSL_CTX*>(context),
                                  static_cast<Transfer*>(self)->certificates.c_str(), nullptr);
    return CURLE_OK;
}

// Callbacks return this 0 to break off the transfer. finish() then finds networkError set and
// keeps the reason given here.
size_t WebRequest::Transfer::fail(std::string reason) {
    answer.networkError = answer.refused = true;
    answer.error = std::move(reason);
    return 0;
}

size_t WebRequest::Transfer::receive(std::string_view bytes) {
    received += bytes.size();
    // Checked before anything is stored: with a size of 100 and 90 bytes received, a piece of 20
    // makes 110 and is refused. Error pages are exempt, since the size describes the wanted
    // content.
    if (query.size && received > query.size && !answer.httpError()) return fail("the content is too long");
    // The status is known by now, as the headers come before the body. An error page is kept in
    // memory even if a file was asked for, so it never ends up in that file.
    if (answer.httpError() || query.file.empty()) {
        if (answer.body.size() + bytes.size() > query.sizeLimit) return fail("the answer is too large");
        answer.body += bytes;
    } else {
        // A given size is already the limit, so fileLimit counts only without one.
        if (!query.size && received > query.fileLimit) return fail("the answer is too large");
        if (!file) file.emplace(query.file);
        if (!file->write(bytes)) return fail(file->error());
    }
    if (query.hash) hasher.add(bytes);
    return bytes.size();
}

size_t WebRequest::Transfer::receiveHeader(std::string_view line) {
    const size_t size = line.size();
    if (line.starts_with("HTTP/")) {  // after a redirection only the last answer counts
        answer.headers.clear();
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
    } else if (const size_t colon = line.find(':'); colon != line.npos) {
        std::string_view value = line.substr(colon + 1);
        // In "ETag: abc\r\n" the value starts as " abc\r\n" and ends as "abc". If nothing but
        // spaces follows the colon, the search gives npos, and min() keeps the cut within the
        // text.
        value.remove_prefix(std::min(value.find_first_not_of(' '), value.size()));
        value = value.substr(0, value.find_last_not_of("\r\n ") + 1);
        answer.headers.emplace_back(line.substr(0, colon), value);
    }
    return size;
}

// The order of the cases matters: a reason set while receiving wins over the general error libcurl
// reports for it, and size and hash are checked only for a complete answer without an HTTP error.
// The file is committed last, so content that fails a check does not replace an older file.
void WebRequest::Transfer::finish(CURLcode result) {
    if (answer.networkError) {
        // refused on receiving, with its own reason
    } else if (result != CURLE_OK || cancelled) {
        fail(*curlError ? curlError : curl_easy_strerror(result));
        // Undoes what fail() has set: here the connection failed, and no answer was turned down.
        answer.refused = false;
        // A timeout while connecting leaves the status at 0 and counts as silent; one in the
        // middle of a body with status 200 does not.
        answer.silent = result == CURLE_OPERATION_TIMEDOUT && answer.status == 0;
    } else if (answer.httpError()) {
        // This is not a network error: the answer is whole, and its body stays readable.
        answer.error = "HTTP status " + std::to_string(answer.status);
    } else if (received < query.size) {
        // Without a given size this is never true. A longer body was already refused in receive(),
        // so what passes has exactly the given size.
        fail("the content is too short");
    } else if (query.hash && hasher.finish() != *query.hash) {
        fail("the content does not match its hash");
    } else if (!query.file.empty()) {
        // receive() opens the file at the first bytes. An empty body brings none, yet the file
        // must still come into being.
        if (!file) file.emplace(query.file);  // an empty one
        if (!file->commit()) fail(file->error());
    }
    // Closed before finished is set, because the main thread may open the file right after that.
    file.reset();
    if (answer.ok()) progress = 1;
    // Must stay last: from here on the main thread reads the answer without a lock, so this thread
    // may not touch it any more.
    finished = true;
}

// Moves the bytes of all requests.
class WebThread {
    using Transfer = WebRequest::Transfer;

public:
    static WebThread& instance() {
        static WebThread thread;
        return thread;
    }

    // The multi handle belongs to the background thread, so the transfer is only queued here. The
    // wakeup ends the wait in run(), which could otherwise last up to a minute.
    void add(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard lock(mutex_);
            added_.push_back(std::move(transfer));
        }
        curl_multi_wakeup(multi_);
    }

private:
    WebThread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        // Started last, since run() uses the multi handle at once.
        thread_ = std::jthread([this](std::stop_token stop) { run(stop); });
    }
    ~WebThread() {
        // The thread must have ended before its handles are touched here. Unfinished ones are
        // taken out before the multi handle goes; their transfers are freed afterwards, along with
        // the map.
        thread_.request_stop();
        curl_multi_wakeup(multi_);
        thread_.join();
        for (const auto& [handle, transfer] : running_) curl_multi_remove_handle(multi_, handle);
        curl_multi_cleanup(multi_);
    }

    void run(std::stop_token stop) {
        while (!stop.stop_requested()) {
            startAdded();
            int count = 0;
            curl_multi_perform(multi_, &count);
            // The message becomes invalid when its handle is removed, so finish() gets handle and
            // result by value.
            while (const CURLMsg* message = curl_multi_info_read(multi_, &count))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // Cancelled requests are noticed at the next turn, so there must be one.
            curl_multi_poll(multi_, nullptr, 0, running_.empty() ? 60'000 : 500, nullptr);
        }
    }

    void startAdded() {
        std::lock_guard lock(mutex_);
        for (auto& transfer : added_) {
            curl_multi_add_handle(multi_, transfer->handle);
            running_.emplace(transfer->handle, std::move(transfer));
        }
        added_.clear();
    }

    void finish(CURL* handle, CURLcode result) {
        curl_multi_remove_handle(multi_, handle);
        // The extracted entry keeps the transfer alive until its finish() returns, even if all
        // WebRequest handles are gone.
        running_.extract(handle).mapped()->finish(result);
    }

    CURLM* multi_;
    std::unordered_map<CURL*, std::shared_ptr<Transfer>> running_;
    std::mutex mutex_;
    std::vector<std::shared_ptr<Transfer>> added_;
    std::jthread thread_;
};

WebRequest::WebRequest(WebQuery query) {
    // Comes before the transfer is made, because the constructor of WebThread initializes libcurl,
    // which the transfer's handle needs.
    WebThread& thread = WebThread::instance();
    auto transfer = std::make_shared<Transfer>(std::move(query));
    // The handles share a pointer of their own, whose deleter does not free the transfer but
    // cancels it and lets go of the inner pointer. The background thread holds the inner pointer
    // too, so the transfer lives until libcurl is done with it.
    transfer_ = {transfer.get(), [transfer](Transfer*) { transfer->cancelled = true; }};
    thread.add(std::move(transfer));
}

bool WebRequest::done() const {
    // A cancelled request counts as done at once, though the background thread may notice only
    // later.
    return transfer_->finished || transfer_->cancelled;
}

float WebRequest::progress() const {
    return transfer_->progress;
}

uint64_t WebRequest::received() const {
    return transfer_->received;
}

const WebAnswer& WebRequest::answer() const {
    static const WebAnswer none, cancelled{.networkError = true, .error = "cancelled"};
    // Checked first, since the background thread may still be writing the real answer. Before
    // done() the caller gets an empty answer, whose ok() is true, so done() has to be asked first.
    // The reference is valid only as long as a handle of the request exists.
    if (transfer_->cancelled) return cancelled;
    return transfer_->finished ? transfer_->answer : none;
}

void WebRequest::cancel() {
    // An answer that has already come is kept.
    if (!transfer_->finished) transfer_->cancelled = true;
}

std::string WebAnswer::header(std::string_view name) const {
    // If a name occurs several times, the first one counts.
    for (const auto& [key, value] : headers)
        if (equalIgnoringCase(key, name)) return value;
    return {};
}

namespace {

struct Waiting {
    WebRequest request;
    std::function<void(const WebAnswer&)> completion;
};
// Has no lock, so sending, polling and dropping belong on the same thread.
std::vector<Waiting> waiting;

}  // namespace

void sendWebRequest(WebQuery query, std::function<void(const WebAnswer&)> completion) {
    waiting.push_back({WebRequest(std::move(query)), std::move(completion)});
}

void pollWebRequests() {
    // The index stays put after an erase, as the next entry has moved into its place. The size is
    // read anew each time, because completions may append requests.
    for (size_t i = 0; i < waiting.size();) {
        if (!waiting[i].request.done()) {
            ++i;
            continue;
        }
        // Out of the list first: the completion may send another request, or raise an error.
        const Waiting finished = std::move(waiting[i]);
        waiting.erase(waiting.begin() + ptrdiff_t(i));
        finished.completion(finished.request.answer());
    }
}

void dropWebRequests() {
    // Destroying the entries drops their handles, and that is what cancels the requests.
    waiting.clear();
}

WebQuery formQuery(std::string address, const std::vector<std::pair<std::string, std::string>>& fields) {
    std::string boundary = "boundary", body;
    // The boundary may not occur in a value, or the form would be split there. If a value contains
    // "boundary", digits are appended until none matches, as in "boundary4821".
    while (std::ranges::any_of(fields,
                               [&](auto& field) { return field.second.find(boundary) != boundary.npos; }))
        boundary += std::to_string(randomInt(0, 99999999));
    for (const auto& [name, value] : fields)
        body += "--" + boundary + "\r\nContent-Disposition: form-data; name=\"" + name + "\"\r\n\r\n" +
                value + "\r\n";
    return {.address = std::move(address),
            .method = "POST",
            .headers = {{"Content-Type", "multipart/form-data; boundary=" + boundary}},
            .body = body + "--" + boundary + "--\r\n"};
}

std::string freshAddress(const std::string& address) {
    // Expects an address without a query of its own: "a.png" becomes "a.png?4821".
    return address + "?" + std::to_string(randomInt(1, 99999999));
}

std::string escapeForAddress(std::string_view text) {
    // Empty text is handled apart, because libcurl takes a length of 0 as a request to measure the
    // text itself, and a string_view need not end in a zero.
    char* escaped = text.empty() ? nullptr : curl_easy_escape(nullptr, text.data(), int(text.size()));
    std::string result = escaped ? escaped : "";
    curl_free(escaped);
    return result;
}

}  // namespace halvard
