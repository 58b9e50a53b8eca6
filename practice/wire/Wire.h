#pragma once

// How bytes travel between the server and its clients.

#include <cstdint>
#include <memory>
#include <string>

namespace halvard::server {

// The connection to one client; closed when destroyed.
class Wire {
public:
    virtual ~Wire() = default;

    virtual bool isStream() const { return true; }  // and begins with a greeting; else frames stand alone
    // Appends what has arrived. False once the client has closed the connection.
    virtual bool read(std::string& bytes) = 0;
    // Sends from the beginning of the bytes and returns how many have gone. Called often, also without any.
    virtual size_t write(std::string_view bytes) = 0;
};

class Listener {
public:
    virtual ~Listener() = default;

    virtual uint16_t port() const = 0;
    virtual void refuse(bool refusing) = 0;
    // The next client, if one is there.
    virtual std::unique_ptr<Wire> accept() = 0;
    // Waits until something arrives, but only for a moment.
    virtual void wait() = 0;
};

// What lies on top of TCP
using Upgrade = std::unique_ptr<Wire> (*)(std::unique_ptr<Wire> tcp);
std::unique_ptr<Wire> speakHttp(std::unique_ptr<Wire> tcp);
std::unique_ptr<Wire> speakWebsocket(std::unique_ptr<Wire> tcp);

// On a free port of the loopback device.
std::unique_ptr<Listener> listenTcp(Upgrade upgrade = nullptr);
std::unique_ptr<Listener> listenUdp();

}  // namespace halvard::server
