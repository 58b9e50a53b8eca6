/*
 * Creates, binds and closes IPv4 sockets on the loopback address, with failed system calls turned
 * into exceptions by check().
 */
#include "practice/wire/Socket.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

namespace halvard::server {

int check(int result) {
    if (result < 0) throw std::system_error(errno, std::system_category(), "the server's socket");
    return result;
}

// Delegating to the other constructor completes the object before this body runs, so the
// destructor closes the handle if a call below throws.
Socket::Socket(int type, uint16_t port) : Socket(socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)) {
    const int reuse = type == SOCK_STREAM;  // for datagrams it would share the port with other programs
    check(setsockopt(handle_, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse));
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(port);
    check(bind(handle_, reinterpret_cast<const sockaddr*>(&address), sizeof address));
}

Socket::~Socket() {
    close(handle_);
}

uint16_t Socket::port() const {
    sockaddr_in address = {};
    socklen_t size = sizeof address;
    // Asks the system, which chose the number itself if the socket was bound to port 0.
    check(getsockname(handle_, reinterpret_cast<sockaddr*>(&address), &size));
    return ntohs(address.sin_port);
}

}  // namespace halvard::server
