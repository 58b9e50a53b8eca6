#pragma once

// For the sources of practice/server/features/: how they answer requests and take part in what others do.
//
//     ON_REQUEST(ReqSetAutoPlay) {
//         if (!me.alive()) return me.refuse();
//         ResSetAutoPlay reply;
//         reply.AutoActive = request.AutoActive;
//         me.send(reply);
//     }
//     ON(gifts, givePotions, Character& me) { me.gain(kPotion, 20); }

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/death.h"
#include "client/net/protocol/forward/status.h"
#include "practice/server/Server.h"

namespace halvard::practice {

// Calls its listeners in the order of their names.
template <class... Values>
class Hook {
public:
    bool add(std::string_view name, void (*listener)(Values...)) {
        listeners_.emplace(name, listener);
        return true;
    }
    void operator()(Values... values) const {
        for (const auto& [name, listener] : listeners_) listener(values...);
    }

private:
    std::multimap<std::string_view, void (*)(Values...)> listeners_;
};

namespace Hooks {
inline Hook<Character&> created;  // what every character needs
inline Hook<Character&> gifts;    // what it gets to try things with; characters of tests do not
// The reply is a copy of Character::saved, for what belongs to the account or is worked out.
inline Hook<Character&, ResCharacterLogin&> loggingIn;
inline Hook<Character&> arrived;  // in a stage that its client has loaded
inline Hook<Character&> loggedOut;
inline Hook<Character&, Stats&> stats;  // add to them; may also set looks, reach and skill
// For what the client wants to know of their sources.
inline Hook<Character&, NotiChangeStatus&> tellingStats;
inline Hook<Character&> levelled;
inline Hook<Character&, uint32_t> skillLanded;                   // after its hits
inline Hook<Character&, const Unit&, NotiMonsterDrop&> looting;  // add to the drop
inline Hook<Character&, const Unit&> killed;                     // after the drop
inline Hook<Character&, NotiDeathPenalty&> dying;
inline Hook<Character&, Character&, int32_t> struckByPlayer;  // who, by whom, the damage
inline Hook<Unit&, Unit&> overcome;  // the attacker, and one that never dies: give it its health back
inline Hook<Character&, const ItemLowData::ItemInfoInfo&> itemUsed;  // after the reply
inline Hook<Server&, float> ticked;
inline Hook<Stage&, float> stageTicked;                       // only while a character is in it
inline Hook<Character&, const Rec<Message>&> companionHears;  // answer with client->receive
}  // namespace Hooks

enum class Needs { Nothing, Account, Character, Stage };

struct Handler {
    Needs needs;
    void (*handle)(Client&, const Message&);
};
std::map<MessageType, Handler>& handlers();
bool addHandler(MessageType kind, Handler handler);

}  // namespace halvard::practice

#define HALVARD_HANDLER(Class, needs, parameter, argument)                                    \
    static void answer##Class(parameter, const Class& request);                               \
    static const bool answers##Class =                                                        \
        addHandler(Class::kind, {needs, [](Client& from, const Message& any) {                \
                                     answer##Class(argument, static_cast<const Class&>(any)); \
                                 }});                                                         \
    static void answer##Class([[maybe_unused]] parameter, [[maybe_unused]] const Class& request)

// The body gets `me` and `request`.
#define ON_REQUEST(Class) HALVARD_HANDLER(Class, Needs::Character, Character& me, *from.character)
// The same, and `me.stage` is there: between two stages the request is dropped.
#define ON_STAGE_REQUEST(Class) HALVARD_HANDLER(Class, Needs::Stage, Character& me, *from.character)
// Before a character is chosen; the body gets `client` and `request`.
#define ON_CLIENT_REQUEST(Class, needs) HALVARD_HANDLER(Class, needs, Client& client, from)

#define ON(hook, name, ...)                                         \
    static void name(__VA_ARGS__);                                  \
    static const bool listens##name = Hooks::hook.add(#name, name); \
    static void name(__VA_ARGS__)
