/*
 * Gives UDP clients the shape of wires, though they share one socket. The listener's accept()
 * receives datagrams for everybody and queues them by the sender's port; a client's wire reads
 * from its queue and writes straight to the socket. So accept() must be called for known clients
 * to get their data, too.
 */
#include <poll.h>
#include <sys/socket.h>

#include <deque>
#include <map>
#include <utility>

#include "practice/wire/Protocol.h"
#include "practice/wire/Socket.h"
#include "practice/wire/Wire.h"

namespace halvard::server {
namespace {

constexpr size_t kLongestDatagram = 65'479;

// Shared by the listener, which fills the queue, and the wire, which empties it.
struct Client {
    sockaddr_in address;
    std::deque<std::string> arrived = {};
};

// Frames travel in datagrams of their own.
class UdpWire : public Wire {
public:
    UdpWire(std::shared_ptr<const Socket> socket, std::shared_ptr<Client> client)
        : socket_(std::move(socket)), client_(std::move(client)) {}

    bool isStream() const override { return false; }

    bool read(std::string& bytes) override {
        // The queue is taken whole, so after a fault the datagrams behind the bad one are gone.
        for (const std::string& datagram : std::exchange(client_->arrived, {})) {
            std::string rest = datagram;
            if (!cutFrame(rest) || !rest.empty() || datagram.size() > kLongestDatagram)
                throw Fault("a datagram with other than one frame");
            bytes += datagram;
        }
        return true;
    }

    // Cuts frames off a copy to find where they end. Given frames of 10 and 20 bytes and 5 bytes
    // of a third, it sends two datagrams and returns 30; the caller keeps the 5.
    size_t write(std::string_view bytes) override {
        std::string rest(bytes);
        while (true) {
            const size_t sent = bytes.size() - rest.size();
            if (!cutFrame(rest)) return sent;
            const std::string_view frame = bytes.substr(sent, bytes.size() - rest.size() - sent);
            check(int(sendto(*socket_, frame.data(), frame.size(), 0,
                             reinterpret_cast<const sockaddr*>(&client_->address), sizeof client_->address)));
        }
    }

private:
    const std::shared_ptr<const Socket> socket_;
    const std::shared_ptr<Client> client_;
};

class UdpListener : public Listener {
public:
    uint16_t port() const override { return socket_->port(); }
    void refuse(bool refusing) override { refusing_ = refusing; }

    // Sorts the datagrams by client until there is a new one.
    std::unique_ptr<Wire> accept() override {
        char buffer[65536];
        sockaddr_in from = {};
        for (;;) {
            socklen_t length = sizeof from;
            const ssize_t size =
                recvfrom(*socket_, buffer, sizeof buffer, 0, reinterpret_cast<sockaddr*>(&from), &length);
            // Usually the socket is just empty.
            if (size < 0) return nullptr;
            // Refused datagrams are still read, and thereby discarded.
            if (refusing_) continue;
            // The wire owns the client. Once it is destroyed, the lock fails and the next datagram
            // from that port makes a new client.
            std::weak_ptr<Client>& known = clients_[from.sin_port];
            std::shared_ptr<Client> client = known.lock();
            const bool isNew = !client;
            if (isNew) known = client = std::make_shared<Client>(Client{from});
            // Queued before the wire is returned, so that its first read() finds the datagram.
            client->arrived.emplace_back(buffer, size_t(size));
            if (isNew) return std::make_unique<UdpWire>(socket_, client);
        }
    }

    void wait() override {
        pollfd event = {.fd = *socket_, .events = POLLIN, .revents = 0};
        const timespec moment = {.tv_sec = 0, .tv_nsec = 50'000};
        ppoll(&event, 1, &moment, nullptr);
    }

private:
    const std::shared_ptr<const Socket> socket_ = std::make_shared<Socket>(SOCK_DGRAM, 0);
    std::map<uint16_t, std::weak_ptr<Client>> clients_;  // by port
    bool refusing_ = false;
};

}  // namespace

std::unique_ptr<Listener> listenUdp() {
    return std::make_unique<UdpListener>();
}

}  // namespace halvard::server
