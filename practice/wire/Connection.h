#pragma once

// One connection of a client: frames and ciphers between messages and the wire.

#include <functional>
#include <memory>
#include <string>

#include "practice/wire/Ciphers.h"
#include "practice/wire/Protocol.h"
#include "practice/wire/Wire.h"

namespace halvard::server {

struct Session;

struct Settings {
    std::string offer = {};  // the ciphers for clients to choose from, such as "104,105"
    bool json = false;
    bool reliable = false;  // numbers messages, and repeats them until they are acknowledged
    Compression compression = Compression::None;
    std::string dictionary = {};
    std::string token = {};  // that redirected clients must bring
};

// What goes wrong; may be changed at any time.
struct Trouble {
    bool silent = false;                                  // nothing leaves; afterwards it leaves all at once
    bool deaf = false;                                    // nothing is read
    bool forgetful = false;                               // acknowledgements are neither sent nor taken
    size_t slice = 1 << 20;                               // the most bytes that leave at a time
    std::function<void(std::string& frame)> damage = {};  // changes what leaves
};

class Connection {
public:
    Connection(std::unique_ptr<Wire> wire, const Settings& settings, const Trouble& trouble,
               const KeyPair& key);

    void send(const Message& message);
    void sendFrame(const Frame& frame);

    // Moves bytes both ways, as far as they go without waiting.
    void exchange();
    // What the client sent next, with its frame. Raises Fault for what no client may send.
    bool next(Frame& frame, Message& message);

    void close() { wire_.reset(); }
    bool closed() const { return !wire_; }

    Session* session = nullptr;

private:
    std::unique_ptr<Wire> wire_;
    const Settings& settings_;
    const Trouble& trouble_;
    Ciphers ciphers_;
    int cipher_ = Ciphers::kPlain;  // the server answers in the cipher it is spoken to
    bool begun_ = false;
    std::string received_;
    std::string leaving_;
};

}  // namespace halvard::server
