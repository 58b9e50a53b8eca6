#include "client/ui/login/Entrance.h"

#include "client/base/Singletons.h"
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

constexpr const char* waiting = "waiting";

// There is one step at a time. NetData could not keep its time: a change of server replaces it.
struct CurrentStep : Immortal<CurrentStep> {
    int number = 0;
};

// Calls back once: with the answer, or with this value when none comes.
template <class Value>
Action<Value> inTime(Action<Value> callback, std::remove_cvref_t<Value> otherwise = {}) {
    constexpr float patience = 30;
    const auto step = CurrentStep::instance();
    const Action<Value> once = [callback, step, number = ++step->number](Value value) {
        if (!step || step->number != number) return;
        ++step->number;
        step->cancel(waiting);
        callback(value);
    };
    step->cancel(waiting);
    step->after(patience, waiting, [=] { once(otherwise); });
    return once;
}

// A line that breaks takes along what was on its way.
void insist(const Entrance::Request& request, const OnOutcome& callback, int number) {
    constexpr float pause = 1;
    request([=](const AnyOutcome& outcome) {
        if (outcome || outcome.error || !MClient::isConnect()) return callback(outcome);
        const auto step = CurrentStep::instance();
        if (step->number == number) step->after(pause, waiting, [=] { insist(request, callback, number); });
    });
}

void logIn(const Entrance::Way& way, const Action<ConnectResult>& callback) {
    const auto net = NetData::instance();
    const std::string id = net->strPlatformID;
    if (id.empty()) return callback(ConnectResult::NoAccount);
    const auto onSuccess = [=](const Action<>& next) -> OnOutcome {
        return [=](const AnyOutcome& outcome) {
            outcome ? next() : callback(outcome.error ? ConnectResult::Refused : ConnectResult::Lost);
        };
    };
    const auto connected = [=] { callback(ConnectResult::Connected); };
    const auto choose = [=, character = way.character] {
        if (!character) return connected();
        Entrance::ask([=](OnOutcome answer) { MClient::CharacterLogin(character, answer); },
                      onSuccess(connected));
    };
    const auto connect = [=] { Entrance::ask(&MClient::GameServerConnect, onSuccess(choose)); };
    const auto identify = [=, isServerMove = way.isServerMove,
                           platform = net->ePlatformType](OnOutcome answer) {
        if (isServerMove)
            MClient::CharacterLoginForServerMove(id, platform, UILogic::GetMailID(), answer);
        else
            MClient::MainServerLogin(id, EPlatformType::ePT_None, UILogic::GetMailID(), answer);
    };
    Entrance::ask(identify, onSuccess(connect));
}

}  // namespace

void Entrance::ask(const Request& request, OnOutcome callback) {
    const OnOutcome answered = inTime(callback);
    insist(request, answered, CurrentStep::instance()->number);
}

void Entrance::enterServer(const Way& way, Action<ConnectResult> callback) {
    const auto done = [callback](ConnectResult result) {
        if (result != ConnectResult::Connected) MClient::ClearGameClient();
        callback(result);
    };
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
                       inTime<SessionEventType>(onFirstEvent, SessionEventType::kStopped));
}

void Entrance::enterLastStage(uint32_t channel, Action<StageResult> callback) {
    const auto failure = [](const AnyOutcome& outcome) {
        return outcome.error ? StageResult::Refused : StageResult::Lost;
    };
    const auto sentHome = [=](const AnyOutcome& outcome) {
        callback(outcome ? StageResult::GoingHome : failure(outcome));
    };
    const auto entered = [=](const AnyOutcome& outcome) {
        if (outcome.error) return ask(&MClient::ReturnHome, sentHome);
        callback(outcome ? StageResult::Entered : failure(outcome));
    };
    const uint32_t stage = NetData::instance()->MainUserInfo->LastStageId;
    ask([=](OnOutcome answer) { MClient::EnterStage(stage, channel, answer); }, entered);
}

}  // namespace halvard
