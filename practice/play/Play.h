#pragma once

// The client and the practice server in one process, at the engine's clock and without sockets: for tests
// (tests/client/PlayTest.h), states of the gallery and benchmarks. The tables must be loaded.

#include "client/base/Singletons.h"
#include "client/data/Codes.h"
#include "engine/objects/Routine.h"
#include "practice/server/Server.h"

namespace halvard {
struct WebAnswer;
struct WebQuery;
}  // namespace halvard

namespace halvard::practice {

struct Hero {
    uint32_t classTid = eCharacterClassType::WARRIOR;
    uint32_t stage = Server::kHomeStage;
    std::string name = "Aldric";
};

class Play : public Immortal<Play> {
public:
    Play();
    ~Play() override;

    // A new world, to which the client's sessions lead from now on.
    void begin(WorldSettings settings = {});
    Server& server() { return *server_; }

    // The player's character, on a new account; it has not logged in yet.
    Character& create(const Hero& hero = {});
    Character& me() { return *me_; }
    // From the connection to the first notice of the stage, without a scene; no tutorial is left. Once more,
    // it brings the client whatever has been written into me().saved.
    Routine logIn();

    // The login service too, in the first region, for the screens that sign in by themselves; and the
    // translator.
    void serveLogin();
    Action<const WebQuery&, WebAnswer&> onWebCall;  // sees what it is asked, and may change the answer

    Action<const Packet&> onRequest;  // sees what the client sends

    // The line breaks, or works again. What either side sends meanwhile is lost, but the session goes on.
    void breakLine(bool isBroken);

    // Seconds until the client hears of the server, for tests to set after the login; requests arrive at once.
    // What is on its way when the line breaks is lost.
    float lag = 0;

    // In each frame the server works, and then the client hears of it. A benchmark that times only the client
    // disables this and calls the two by itself.
    void onFrame() override;
    void serve(float seconds);
    void deliver();

private:
    struct Line;
    class Session;
    void deliver(Line& line);

    std::unique_ptr<Server> server_;
    std::vector<std::shared_ptr<Line>> lines_;
    bool isLineBroken_ = false;
    Character* me_ = nullptr;
};

// For the gallery: a character with all gifts, logged in in the village.
Routine loggedIn();

}  // namespace halvard::practice
