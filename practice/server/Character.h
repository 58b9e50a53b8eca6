#pragma once

// Accounts and their characters. Both live as long as the server, whether anybody plays them or not.

#include <set>

#include "client/net/protocol/characters.h"
#include "client/net/protocol/errors.h"
#include "client/net/protocol/forward/stage.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/stats.h"
#include "practice/server/Extras.h"
#include "practice/server/Unit.h"

namespace halvard {
enum class eCastingType;
}  // namespace halvard

namespace halvard::practice {

class Character;
class Client;
class Server;
using enum eUnitStat;
using Stats = std::map<eUnitStat, float>;

struct Account : Extras {
    uint64_t id = 0;
    std::string device;  // the hash of what it signs in with
    std::string key;     // given at sign-in, asked for by the game server; never saved
    std::vector<Character*> characters;
};

class Character : public Unit, public Extras {
public:
    Character(Server& server, Account& account, ResCharacterLogin saved);

    Server& server;
    Account& account;
    // All that it owns, as the client gets it at login. Whatever a feature keeps here outlasts a restart.
    ResCharacterLogin saved;

    UserInfo& user() const { return *saved.Userinfo; }
    uint64_t cuid() const { return user().Cuid; }
    uint32_t level() const;

    Client* client = nullptr;  // none while nobody plays it
    // Lost while nobody plays it.
    template <class T>
    void send(const T& message) {
        send(message, T::kind);
    }
    void send(const Message& message, MessageType kind);
    // In place of the reply to the request that is being handled.
    void refuse(NetError code = NetError::NotData);

    // Things that are counted. The client learns of gain and spend from the feature's own reply, which
    // carries the record of the change; of give and take from a notice.
    uint64_t count(uint32_t item) const;
    Rec<ItemInfo> gain(uint32_t item, uint64_t number);
    Rec<ItemInfo> spend(uint32_t item, uint64_t number);  // none, and no change, if it has too few
    void give(uint32_t item, uint64_t number);
    bool take(uint32_t item, uint64_t number);
    float weight() const;  // of its bag
    void tellWeight();

    // After the message that tells of the experience: this tells only of a new level.
    void gainExp(uint64_t exp);
    Stats stats;
    void refreshStats();  // from class, level and Hooks::stats; tells the client
    void revive();        // with full health and mana

    void teleport(uint32_t stageTid, Vec3 place, uint32_t point = 0);
    bool teleport(uint32_t point);  // a row of TeleportPoint; false if there is none
    // Unless it does something else before the time is over.
    void cast(eCastingType kind, double seconds, std::function<void()> then);
    void leaveWorld();
    Rec<EnterStageInfo> entry() const;

    std::set<uint32_t> seen;  // the units that its client knows

private:
    SyncEntry identity() const override;
    ItemInfo& stack(uint32_t item);
};

inline constexpr uint32_t kMoney = 101010001;

}  // namespace halvard::practice
