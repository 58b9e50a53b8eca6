/*
 * Carries the test server's bytes over non-blocking TCP sockets on the loopback device. The
 * listener makes a wire for each client it accepts and puts its own socket and those of the
 * clients into one epoll set, so that a single wait ends for new clients and new bytes alike.
 * Reading, writing and accepting return at once when there is nothing to do.
 */
#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/epoll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "tests/session/server/Wire.h"

namespace halvard::server {
namespace {

// Owns a descriptor. A copy would close the same number twice, by then perhaps that of another
// socket.
class Handle {
public:
    explicit Handle(int handle) : handle_(handle) {
        if (handle < 0) throw std::system_error(errno, std::system_category(), "the server's socket");
    }
    Handle(const Handle&) = delete;
    ~Handle() { close(handle_); }

    operator int() const { return handle_; }

private:
    int handle_;
};

void check(int result) {
    if (result < 0) throw std::system_error(errno, std::system_category(), "the server's socket");
}

class TcpWire : public Wire {
public:
    explicit TcpWire(int socket) : socket_(socket) {
        // Sends small pieces at once instead of holding them back until earlier ones are
        // acknowledged.
        const int on = 1;
        check(setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on));
    }

    bool read(std::string& bytes) override {
        char buffer[65536];
        for (;;) {
            const ssize_t count = recv(socket_, buffer, sizeof buffer, 0);
            // EAGAIN means that all there is has been read. Bytes appended before the end of the
            // connection stay in place even when the result is false.
            if (count < 0 && errno == EAGAIN) return true;
            if (count <= 0) return false;
            bytes.append(buffer, size_t(count));
        }
    }

    size_t write(std::string_view bytes) override {
        // MSG_NOSIGNAL gives an error where a closed connection would otherwise raise SIGPIPE. A
        // full send buffer also counts as 0 bytes gone.
        const ssize_t count = send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        return count < 0 ? 0 : size_t(count);  // a lost connection shows when reading
    }

    int socket() const { return socket_; }

private:
    const Handle socket_;
};

class TcpListener : public Listener {
public:
    TcpListener() : events_(epoll_create1(EPOLL_CLOEXEC)), place_(bind(0)) {
        sockaddr_in address = {};
        socklen_t size = sizeof address;
        check(getsockname(*place_, reinterpret_cast<sockaddr*>(&address), &size));
        port_ = ntohs(address.sin_port);
        refuse(false);
    }

    uint16_t port() const override { return port_; }

    void refuse(bool refusing) override {
        // Closing the socket also takes it out of the epoll set.
        socket_.reset();
        if (refusing) return;
        socket_ = bind(port_);
        check(listen(*socket_, SOMAXCONN));
        watch(*socket_);
    }

    std::unique_ptr<Wire> accept() override {
        const int client = socket_ ? accept4(*socket_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC) : -1;
        if (client < 0) return nullptr;
        watch(client);
        return std::make_unique<TcpWire>(client);
    }

    void wait() override {
        epoll_event event;
        const timespec moment = {.tv_sec = 0, .tv_nsec = 50'000};
        // The event only ends the wait, at the latest after 50 microseconds. Bytes left unread end
        // the next one at once.
        epoll_pwait2(events_, &event, 1, &moment, nullptr);
    }

private:
    static std::unique_ptr<Handle> bind(uint16_t port) {
        auto socket =
            std::make_unique<Handle>(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
        const int on = 1;
        // With this option on both, Linux lets socket_ share the port with place_, which is bound
        // but never listens.
        check(setsockopt(*socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on));
        sockaddr_in address = {};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        address.sin_port = htons(port);
        check(::bind(*socket, reinterpret_cast<const sockaddr*>(&address), sizeof address));
        return socket;
    }

    void watch(int socket) {
        epoll_event event = {.events = EPOLLIN, .data = {}};
        check(epoll_ctl(events_, EPOLL_CTL_ADD, socket, &event));
    }

    const Handle events_;
    const std::unique_ptr<Handle> place_;  // keeps the port while clients are refused
    std::unique_ptr<Handle> socket_;
    uint16_t port_ = 0;
};

}  // namespace

std::unique_ptr<Listener> listenTcp() {
    return std::make_unique<TcpListener>();
}

}  // namespace halvard::server
