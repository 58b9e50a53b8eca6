/*
 * Carries out the talk with the game server as a chain of callbacks: open the connection, identify
 * the account, connect, log in the character, and later enter a stage. Each login step starts only
 * when the one before has succeeded. InTime sets a limit of 30 seconds and sees that a callback
 * runs once, and insist repeats a request whose answer was lost with the line. All of it needs a
 * living NetData, which holds the timers and the account.
 */
#include "client/ui/login/Entrance.h"

#include "client/game/connection/MClient.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"

namespace halvard {
namespace {

using OnOutcome = Action<const AnyOutcome&>;

// Calls back once: with the answer, or with this value when none comes. Not after a logout, which ends
// NetData.
template <class Value>
class InTime {
public:
    // Copies share one pending callback through the pointer. The timer holds such a copy, so
    // whichever comes first, answer or timer, uses it up for both.
    explicit InTime(const Action<Value>& callback, std::remove_cvref_t<Value> otherwise = {})
        : pending_(std::make_shared<Action<Value>>(callback)) {
        constexpr float patience = 30;
        NetData::instance()->after(patience, [once = *this, otherwise] { once(otherwise); });
    }
    // The callback is taken out before it runs, so a call made from within it finds nothing left.
    void operator()(Value value) const { std::exchange(*pending_, {})(value); }
    bool isOver() const { return !*pending_; }

private:
    std::shared_ptr<Action<Value>> pending_;
};

// A line that breaks takes along what was on its way. An answer of no use would only come again.
bool isCutOff(const AnyOutcome& outcome) {
    // An error is an answer too, so a refused request is not sent again.
    return !outcome && !outcome.error && MClient::isConnect() && MClient::isInterrupted();
}

void insist(const Entrance::Request& request, const InTime<const AnyOutcome&>& callback) {
    constexpr float pause = 1;
    request([=](const AnyOutcome& outcome) {
        if (!isCutOff(outcome)) return callback(outcome);
        // The limit covers all repeats together, since they share one InTime. Once it is over, the
        // timer has already called back and the repeats just end.
        if (!callback.isOver()) NetData::instance()->after(pause, [=] { insist(request, callback); });
    });
}

void logIn(const Entrance::Way& way, const Action<ConnectResult>& callback) {
    const auto net = NetData::instance();
    const std::string id = net->strPlatformID;
    if (id.empty()) return callback(ConnectResult::NoAccount);
    // Makes the handler of one step: success runs the next, an error ends in Refused and silence
    // in Lost. The steps stand in reverse order below because each captures the one that follows
    // it.
    const auto onSuccess = [=](const Action<>& next) -> OnOutcome {
        return [=](const AnyOutcome& outcome) {
            outcome ? next() : callback(outcome.error ? ConnectResult::Refused : ConnectResult::Lost);
        };
    };
    const auto connected = [=] { callback(ConnectResult::Connected); };
    const auto choose = [=, character = way.character] {
        // Without a character the login ends here, already connected to the server.
        if (!character) return connected();
        Entrance::ask([=](OnOutcome answer) { MClient::CharacterLogin(character, answer); },
                      onSuccess(connected));
    };
    const auto connect = [=] { Entrance::ask(&MClient::GameServerConnect, onSuccess(choose)); };
    const auto identify = [=, isServerMove = way.isServerMove,
                           platform = net->ePlatformType](OnOutcome answer) {
        // A move between servers names the real platform, while a first login passes ePT_None.
        if (isServerMove)
            MClient::CharacterLoginForServerMove(id, platform, UILogic::GetMailID(), answer);
        else
            MClient::MainServerLogin(id, EPlatformType::ePT_None, UILogic::GetMailID(), answer);
    };
    Entrance::ask(identify, onSuccess(connect));
}

}  // namespace

void Entrance::ask(const Request& request, OnOutcome callback) {
    insist(request, InTime<const AnyOutcome&>(callback));
}

// For requests that must not be carried out twice. After a break it first connects again and then
// asks isDone: if the server had acted and only its answer was lost, the callback gets the success
// of the reconnect, and the request is not repeated. If the reconnect fails, the callback hears
// that outcome.
void Entrance::askOnce(const Request& request, const std::function<bool()>& isDone, OnOutcome callback) {
    request([=](const AnyOutcome& outcome) {
        if (!isCutOff(outcome)) return callback(outcome);
        ask(&MClient::GameServerConnect, [=](const AnyOutcome& listed) {
            !listed || isDone() ? callback(listed) : askOnce(request, isDone, callback);
        });
    });
}

void Entrance::enterServer(const Way& way, Action<ConnectResult> callback) {
    const auto done = [callback](ConnectResult result) {
        // A failed login leaves no half-open connection behind.
        if (result != ConnectResult::Connected) MClient::ClearGameClient();
        callback(result);
    };
    // InTime passes on the first event alone, so a later close of the session does not come here.
    // No event in time counts as kStopped and gives Stopped.
    const auto onFirstEvent = [=](SessionEventType event) {
        if (event != SessionEventType::kOpened)
            return done(event == SessionEventType::kClosed ? ConnectResult::Closed : ConnectResult::Stopped);
        way.opened();
        logIn(way, done);
    };
    MClient::ClearGameClient();
    const auto net = NetData::instance();
    MClient::StartGame(net->strServerMoveExternalHostname, net->ushServerMoveExternalPort,
                       net->eServerMoveServerType,
                       InTime<SessionEventType>(onFirstEvent, SessionEventType::kStopped));
}

void Entrance::enterLastStage(uint32_t channel, Action<StageResult> callback) {
    const auto failure = [](const AnyOutcome& outcome) {
        return outcome.error ? StageResult::Refused : StageResult::Lost;
    };
    const auto sentHome = [=](const AnyOutcome& outcome) {
        callback(outcome ? StageResult::GoingHome : failure(outcome));
    };
    const auto entered = [=](const AnyOutcome& outcome) {
        // Only a refusal leads home. Silence ends in Lost, both here and on the way home.
        if (outcome.error) return ask(&MClient::ReturnHome, sentHome);
        callback(outcome ? StageResult::Entered : failure(outcome));
    };
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    ask([=](OnOutcome answer) { MClient::EnterStage(stage, channel, answer); }, entered);
}

}  // namespace halvard
