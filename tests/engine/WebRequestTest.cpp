/*
 * Sends requests to a small server inside the test and checks the answers, the files written and
 * the errors told. Most tests build a WebQuery, spin in wait() until the request is done and then
 * look at its WebAnswer; one uses sendWebRequest with callbacks that run from pollWebRequests. The
 * program also supplies its own getaddrinfo, so that the last test can hold up the lookup of one
 * name while other requests go on.
 */
#include "engine/services/WebRequest.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>

#include <atomic>
#include <semaphore>
#include <thread>

#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TemporaryPackage.h"
#include "tests/support/WebServer.h"

// Starts at zero, so the lookup of the unknown name blocks until the last test releases it or nine
// seconds have passed.
static std::binary_semaphore nameServer{0};
// Atomic because the lookup may run on another thread than the test that reads it.
static std::atomic<bool> hasAnswered = false;

// Takes the place of the system's. The server is slow to tell that it does not know this name.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    // RTLD_NEXT finds the definition after this one in the search order. A plain call by name
    // would come back here without end.
    static const auto usual = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    // A null name is allowed when a service is given, and a string_view must not be made from
    // null, so that is tested first.
    if (!name || std::string_view(name) != "unknown.example") return usual(name, service, hints, found);
    (void)nameServer.try_acquire_for(std::chrono::seconds(9));
    hasAnswered = true;
    return EAI_NONAME;
}

namespace halvard {
namespace {

// Callers that pass a temporary request must take what they need within the same expression, since
// the answer may end with the request.
const WebAnswer& wait(const WebRequest& request) {
    while (!request.done()) std::this_thread::yield();
    return request.answer();
}

TEST(WebRequest, SendsMethodHeadersAndBody) {
    // Declared before the server, so it outlives the handler that writes to it.
    std::string received;
    WebServer server([&](const std::string& request) {
        received = request;
        return webAnswer("{}", "200 OK", "X-Kind:  short \r\n");
    });
    for (const char* method : {"GET", "POST", "PUT"}) {
        // The body holds a zero byte, and its length of 3 is given because a plain literal would
        // end at that byte. GET goes without a body.
        const bool hasBody = method != std::string_view("GET");
        WebRequest request({.address = server.address("/a?b=1"),
                            .method = method,
                            .headers = {{"api-key", "k"}},
                            .body = hasBody ? std::string("a\0b", 3) : ""});
        const WebAnswer& answer = wait(request);
        EXPECT_TRUE(answer.ok()) << answer.error;
        EXPECT_EQ(answer.body, "{}");
        // Sent as X-Kind with spaces around the value: names match in either case and the value is
        // trimmed.
        EXPECT_EQ(answer.header("x-kind"), "short");
        EXPECT_TRUE(received.starts_with(std::string(method) + " /a?b=1 HTTP/1.1\r\n")) << received;
        EXPECT_NE(received.find("\r\napi-key: k\r\n"), received.npos);
        // Seven bytes: the four that end the headers and the three of the body.
        EXPECT_TRUE(received.ends_with(hasBody ? std::string("\r\n\r\na\0b", 7) : "\r\n\r\n"));
    }
}

TEST(WebRequest, ErrorsAreTold) {
    TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "file";
    // Several cases below name this file as their target; each fails and must leave the old
    // content in place.
    writeFile(file, "old");
    WebServer server([&](const std::string& request) -> std::string {
        if (request.starts_with("GET /missing")) return webAnswer("why", "404 Not Found");
        if (request.starts_with("GET /moved"))
            return webAnswer("", "302 Found", "Location: file:///etc/passwd\r\n");
        // Promises nine bytes and sends four, so the transfer ends too early although the status
        // is 200.
        if (request.starts_with("GET /cut")) return "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf";
        return webAnswer("content");
    });
    // The error is sought as a part of the message. The status is the one received, even where the
    // content is then refused: "content" has 7 bytes and exceeds a limit of 6.
    const struct {
        WebQuery query;
        int status;
        const char* error;
        const char* body;
    } cases[] = {
        {{.address = server.address("/missing")}, 404, "HTTP status 404", "why"},
        {{.address = server.address("/missing"), .file = file}, 404, "HTTP status 404", "why"},
        {{.address = server.address("/cut"), .file = file}, 200, "transfer closed", ""},
        {{.address = server.address("/moved")}, 302, "Protocol", ""},
        {{.address = server.address("/"), .sizeLimit = 6}, 200, "too large", ""},
        {{.address = server.address("/"), .file = file, .hash = Hash128()}, 200, "does not match", ""},
        {{.address = "file:///etc/passwd"}, 0, "Protocol", ""},
        {{.address = packageFolder() + "/../../../../../../../etc/passwd"}, 0, "", ""},
        {{.address = "http://localhost:1/"}, 0, "connect", ""},
        {{.address = ""}, 0, "", ""},
    };
    for (const auto& [query, status, error, body] : cases) {
        const WebRequest request(query);
        const WebAnswer& answer = wait(request);
        EXPECT_FALSE(answer.ok()) << query.address;
        // Each failure is of exactly one kind, either an HTTP status or a network error.
        EXPECT_EQ(answer.networkError, !answer.httpError());
        EXPECT_EQ(answer.status, status);
        EXPECT_NE(answer.error.find(error), answer.error.npos) << answer.error;
        EXPECT_EQ(answer.body, body);
    }
    EXPECT_EQ(readFile(file), "old");
    // One entry means that no partial download is left beside the file.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST(WebRequest, FilesAreWrittenWhole) {
    TemporaryFolder folder;
    const std::string content(3'000'000, 'x');
    WebServer server([&](const std::string& request) {
        return webAnswer(request.starts_with("GET /empty") ? "" : content);
    });
    // The folder "sub" does not exist yet; the request has to create it.
    const std::filesystem::path file = folder.path / "sub" / "file";
    const WebRequest request({.address = server.address("/"), .file = file, .hash = Hash128::of(content)});
    EXPECT_TRUE(wait(request).ok()) << request.answer().error;
    EXPECT_EQ(request.progress(), 1);
    EXPECT_EQ(readFile(file), content);
    // An empty answer must still replace the three million bytes written before.
    EXPECT_TRUE(wait(WebRequest({.address = server.address("/empty"), .file = file})).ok());
    EXPECT_EQ(readFile(file), "");
}

TEST(WebRequest, CompletionsRunOnceWhenPolled) {
    WebServer server([](const std::string&) { return webAnswer("a"); });
    int calls = 0;
    // The callback sends another request while the poll that called it is still running, so
    // polling has to bear additions. Both callbacks add to calls, and the loop waits for both, so
    // the reference stays valid.
    sendWebRequest({.address = server.address("/")}, [&](const WebAnswer& answer) {
        calls += answer.ok();
        sendWebRequest({.address = server.address("/")}, [&](const WebAnswer&) { ++calls; });
    });
    while (calls < 2) pollWebRequests();
    // One more poll would raise the count to 3 if a finished completion were kept.
    pollWebRequests();
    EXPECT_EQ(calls, 2);
}

TEST(WebRequest, CancelledOnesAreDone) {
    WebServer server([](const std::string&) { return ""; });
    WebRequest cancelled({.address = server.address("/")});
    EXPECT_FALSE(cancelled.done());
    cancelled.cancel();
    // Asked without waiting: cancel() itself must bring the request to its end.
    EXPECT_TRUE(cancelled.done());
    EXPECT_TRUE(cancelled.answer().networkError);
}

TEST(WebRequest, OnlyTrustedCertificatesForTheRightHost) {
    WebServer server([](const std::string&) { return webAnswer("secret"); }, true);
    const auto ask = [](const std::string& address) { return wait(WebRequest({.address = address})).body; };
    // Nothing vouches for the server's certificate yet, so the body must stay empty.
    EXPECT_EQ(ask(server.address("/")), "");

    const TemporaryPackage package;
    writeFile(package.path / "certificates.pem", server.certificate());
    EXPECT_EQ(ask(server.address("/")), "secret");
    std::string otherHost = server.address("/");
    // It is the same server and the same certificate, but reached by a name other than localhost,
    // which is 9 letters long.
    otherHost.replace(otherHost.find("localhost"), 9, "127.0.0.1");
    EXPECT_EQ(ask(otherHost), "");
}

TEST(WebRequest, SecureOnesStaySecure) {
    std::string target;
    // Holds target by reference, so each pass of the loops below changes where the same two
    // servers lead.
    const auto lead = [&](const std::string& request) {
        return request.starts_with("GET /moved") ? webAnswer("", "302 Found", "Location: " + target + "\r\n")
                                                 : webAnswer("content");
    };
    WebServer open(lead), secure(lead, true);
    const TemporaryPackage package;
    writeFile(package.path / "certificates.pem", secure.certificate());
    for (const WebServer* from : {&open, &secure})
        for (const WebServer* to : {&open, &secure}) {
            target = to->address("/");
            const std::string body = wait(WebRequest({.address = from->address("/moved")})).body;
            // Of the four pairs just one is refused: from secure to open. Going from open to
            // secure is allowed.
            EXPECT_EQ(body, from == &secure && to == &open ? "" : "content") << target;
        }
}

TEST(WebRequest, EscapesAddresses) {
    // The slash is escaped too, so this suits one part of an address, not a whole one. The Korean
    // letter becomes its three UTF-8 bytes.
    EXPECT_EQ(escapeForAddress("a b#c/가.json"), "a%20b%23c%2F%EA%B0%80.json");
    EXPECT_EQ(escapeForAddress(""), "");
}

TEST(WebRequest, NoneWaitsForTheNameThatAnotherAskedFor) {
    WebServer server([](const std::string&) { return webAnswer("{}"); });
    WebRequest({.address = "http://unknown.example/"}).cancel();
    for (int i = 0; i < 3; ++i) wait(WebRequest({.address = server.address("/")}));
    // Still false after three full requests, so they finished while the lookup was held.
    EXPECT_FALSE(hasAnswered);
    // Lets the held lookup return now instead of after its nine seconds.
    nameServer.release();
}

}  // namespace
}  // namespace halvard
