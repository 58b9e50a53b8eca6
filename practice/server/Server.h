#pragma once

// The rules of the practice server: takes messages, gives messages, and moves only when it is ticked
// (docs/practice.md). The tables must be loaded.

#include <list>
#include <optional>
#include <random>

#include "client/data/FieldStages.h"
#include "engine/text/DateTime.h"
#include "practice/server/Client.h"
#include "practice/server/Stage.h"

namespace halvard::practice {

struct WorldSettings {
    bool gifts = true;      // a new character owns enough to try every screen
    bool creatures = true;  // the stages have their monsters and NPCs
    bool companion = true;
    bool packsGifts = false;  // as in play: most of those are packed away, and the character is a beginner
};

class Server : public Extras {
public:
    static constexpr uint32_t kChannel = 1, kHomeStage = baltStage, kPacketRange = 20;

    explicit Server(WorldSettings settings = {}) : settings(settings) {}

    const WorldSettings settings;
    std::string host = "127.0.0.1";  // where clients are sent for the game
    uint16_t port = 1;

    // Accounts and characters as a text, and back into a server that has none yet; false if it is damaged.
    std::string save() const;
    bool restore(std::string_view text);

    std::shared_ptr<Client> connect();
    std::shared_ptr<Client> share(const Client& client) const;
    const std::list<std::shared_ptr<Client>>& clients() const { return clients_; }

    void tick(float seconds);
    double time() const { return time_; }  // seconds since the start
    void after(double seconds, std::function<void()> action);
    static std::string date(double secondsFromNow = 0);  // as messages carry it

    Account& signIn(const std::string& device);           // a new account for a new device
    Account* account(uint64_t id, std::string_view key);  // none unless the key is its own
    // Without any check. It has not logged in yet.
    Character& create(Account& account, uint32_t classTid, const std::string& name,
                      PlayerCustomInfo looks = {});
    // A character that has logged in and stands in the world, played by whoever calls receive on its client.
    Character& bringIn(const std::string& name, uint32_t classTid, uint32_t stageTid = kHomeStage);
    Character* character(uint64_t cuid);  // none if there is none; it may be offline
    Character* character(std::string_view name);
    std::vector<Character*> characters();
    std::vector<Character*> online();

    Stage& stage(uint32_t tid);  // made on first use

    uint32_t newSuid() { return ++lastSuid_; }
    uint32_t newSerial() { return ++lastSerial_; }  // for accounts, characters, equipment, mail ...
    // The same in every run
    int32_t roll(int32_t least, int32_t most);
    Vec3 placeNear(Vec3 middle, float radius);

    // What befalls the next request of a kind, for tests. With neither of the two it is dropped.
    struct Mishap {
        std::optional<NetError> refusal = {};
        std::optional<double> delay = {};
    };
    std::map<MessageType, Mishap> mishaps;

private:
    std::list<Account> accounts_;
    std::list<Character> characters_;
    std::map<uint32_t, Stage> stages_;
    std::list<std::shared_ptr<Client>> clients_;
    std::multimap<double, std::function<void()>> timers_;
    double time_ = 0, nextSync_ = 0;
    uint32_t lastSuid_ = 100, lastSerial_ = 0;
    std::minstd_rand dice_;
};

}  // namespace halvard::practice
