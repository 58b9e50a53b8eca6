/*
 * Moves bytes over non-blocking TCP sockets and accepts clients. The listener and the clients'
 * sockets are registered with one epoll instance, which serves to end wait() early; it does not
 * tell which socket is ready, so the caller has to try them. An Upgrade, if given, wraps each
 * accepted wire in another protocol.
 */
#include <netinet/tcp.h>
#include <sys/epoll.h>
#include <sys/socket.h>

#include <cerrno>

#include "practice/wire/Socket.h"
#include "practice/wire/Wire.h"

namespace halvard::server {
namespace {

class TcpWire : public Wire {
public:
    explicit TcpWire(int socket) : socket_(socket) {
        const int on = 1;
        check(setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on));
    }

    bool read(std::string& bytes) override {
        char buffer[65536];
        for (;;) {
            const ssize_t count = recv(socket_, buffer, sizeof buffer, 0);
            // The socket is drained for now but still open. A count of 0 below means that the
            // client has closed its side; bytes appended before that remain.
            if (count < 0 && errno == EAGAIN) return true;
            if (count <= 0) return false;
            bytes.append(buffer, size_t(count));
        }
    }

    size_t write(std::string_view bytes) override {
        const ssize_t count = send(socket_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        return count < 0 ? 0 : size_t(count);  // a lost connection shows when reading
    }

private:
    const Socket socket_;
};

class TcpListener : public Listener {
public:
    // place_ takes a free port and never listens; the listening socket then binds to the same
    // port, which SO_REUSEADDR permits.
    explicit TcpListener(Upgrade upgrade)
        : upgrade_(upgrade), events_(epoll_create1(EPOLL_CLOEXEC)), place_(SOCK_STREAM, 0) {
        refuse(false);
    }

    uint16_t port() const override { return place_.port(); }

    void refuse(bool refusing) override {
        // The old socket has to close before a new one can bind and listen on the port. Closing
        // also takes it out of epoll.
        socket_.reset();
        if (refusing) return;
        socket_ = std::make_unique<Socket>(SOCK_STREAM, port());
        check(listen(*socket_, SOMAXCONN));
        watch(*socket_);
    }

    std::unique_ptr<Wire> accept() override {
        const int client = socket_ ? accept4(*socket_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC) : -1;
        if (client < 0) return nullptr;
        watch(client);
        auto wire = std::make_unique<TcpWire>(client);
        return upgrade_ ? upgrade_(std::move(wire)) : std::move(wire);
    }

    void wait() override {
        epoll_event event;
        // 50,000 ns are 50 microseconds.
        const timespec moment = {.tv_sec = 0, .tv_nsec = 50'000};
        epoll_pwait2(events_, &event, 1, &moment, nullptr);
    }

private:
    void watch(int socket) {
        epoll_event event = {.events = EPOLLIN, .data = {}};
        check(epoll_ctl(events_, EPOLL_CTL_ADD, socket, &event));
    }

    const Upgrade upgrade_;
    const Socket events_;
    const Socket place_;  // keeps the port while clients are refused
    std::unique_ptr<Socket> socket_;
};

}  // namespace

std::unique_ptr<Listener> listenTcp(Upgrade upgrade) {
    return std::make_unique<TcpListener>(upgrade);
}

}  // namespace halvard::server
