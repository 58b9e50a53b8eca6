/*
 * Joins the game client to a Server in the same process by queues instead of sockets. A Session
 * that the client opens shares a Line with Play: Send puts encoded requests there, serve hands
 * them to the server's Client and moves its outbox into dated answers, and deliver tells the
 * session's listener of those that are due. deliver also opens and ends the server's side of a
 * line. begin must come first, then create, then logIn, since each uses what the one before has
 * set up.
 */
#include "practice/play/Play.h"

#include "client/data/tables/RegionListLowData.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/boot/Auth.h"
#include "client/game/connection/GameSession.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/NetData.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/account.h"
#include "engine/objects/Time.h"
#include "practice/server/LoginService.h"
#include "practice/server/TradeService.h"
#include "practice/server/Translation.h"

namespace halvard::practice {

struct Play::Line {
    struct Answer {
        double due;
        std::string_view name;
        Rec<OrvMessage> envelope;
    };

    std::weak_ptr<GameSession::Listener> listener;
    std::shared_ptr<Client> client = {};  // none until it has opened
    std::deque<Packet> requests = {};
    std::deque<Answer> answers = {};  // on their way
    bool stopped = false;

    // Locking keeps the listener alive for the length of one call. Once it has expired this does
    // nothing, so several calls can follow each other even if the first ends the session.
    void tell(auto operation, const auto&... values) const {
        if (const auto client = listener.lock()) ((*client).*operation)(values...);
    }
};

class Play::Session : public GameSession {
public:
    Session(const Play& play, std::shared_ptr<Line> line) : play_(play), line_(std::move(line)) {}
    // Even if the listener itself lives on, it hears nothing more. The next deliver finds it
    // expired, closes the server's end and drops the line.
    ~Session() override { line_->listener.reset(); }

    bool Send(MessageType kind, const Rec<OrvMessage>& envelope) override {
        if (!line_->client || play_.isLineBroken_) return false;
        line_->requests.push_back(Packet::of(*OrvexMessage::GetMessage(*envelope, kind), kind));
        return true;
    }
    // Opens nothing by itself: the next deliver does, with a new Client, unless the line is
    // broken.
    void Reconnect() override { line_->stopped = false; }

private:
    const Play& play_;
    std::shared_ptr<Line> line_;
};

Play::Play() = default;
Play::~Play() = default;

void Play::begin(WorldSettings settings) {
    MClient::ClearClient();
    // The lines go before the server is replaced, because their Clients hold a reference to it.
    lines_.clear();
    isLineBroken_ = false;
    lag = 0;
    me_ = nullptr;
    server_ = std::make_unique<Server>(settings);
    Auth::instance().ServerErrorCodeLogPath.clear();
    // The address is ignored: whichever host the client asks for, it gets a new Line to this
    // server.
    MClient::useSessions([this](const HostAddr&, std::weak_ptr<GameSession::Listener> listener) {
        return std::make_unique<Session>(
            *this, lines_.emplace_back(std::make_shared<Line>(Line{.listener = std::move(listener)})));
    });
}

Character& Play::create(const Hero& hero) {
    me_ = &server_->create(server_->signIn(hero.name), hero.classTid, hero.name);
    me_->user().LastStageId = hero.stage;
    me_->position = startOf(hero.stage);
    return *me_;
}

Routine Play::logIn() {
    MClient::ClearClient();
    const auto net = NetData::instance();
    net->strLoginId = net->strPlatformID = me_->name;
    net->ePlatformType = EPlatformType::ePT_Guest;
    net->ullAuid = me_->account.id;
    net->strCertificationKey = me_->account.key;
    net->MyChannelID = net->ushServerMoveChannelID = Server::kChannel;
    net->eServerMoveServerType = EServerType::eST_Game;
    MClient::StartGame(server_->host, server_->port, EServerType::eST_Game, {});
    while (!MClient::isConnect()) co_await nextFrame();

    MClient::MainServerLogin(net->strPlatformID, net->ePlatformType, "", {});
    MClient::GameServerConnect({});
    MClient::CharacterLogin(me_->cuid(), {});
    MClient::EnterStage(me_->user().LastStageId, Server::kChannel, {});
    MClient::LoadingComplete({});
    // Time for serve and deliver to carry the replies. With a lag of 0.25 or more this would end
    // before they have come.
    co_await seconds(0.25f);
    for (const auto step : TutorialLowData::TutorialInfoList)  // whoever plays here knows the game
        GlobalData::instance().TutorialData.SetCleared(step->QuestTid);
}

void Play::serveLogin() {
    Auth::instance().SetRegion(RegionListLowData::RegionListInfoList.find(1));
    Auth::instance().TranslationUrl = "https://translation";
    WebService::useHost([this](const WebQuery& query) {
        std::string path = query.address.substr(query.address.find('/', sizeof("https://")));
        path.resize(std::min(path.find('?'), path.size()));
        auto body = answerTranslation(path, query.body);
        if (!body)
            body = isMarketPath(path) ? answerMarket(*server_, path, query.body)
                                      : answerLogin(*server_, path, query.body);
        WebAnswer answer{.status = body ? 200 : 404, .body = body.value_or("")};
        onWebCall(query, answer);
        return answer;
    });
}

void Play::breakLine(bool isBroken) {
    isLineBroken_ = isBroken;
    // A copy, here and in the loops below, since whoever is told may open a session, and that adds
    // to lines_.
    for (const auto& line : std::vector(lines_)) {
        line->answers.clear();
        if (!line->client) continue;  // it opens when it works
        line->tell(&GameSession::Listener::OnTransportEvent,
                   isBroken ? TransportEventType::kReconnecting : TransportEventType::kStarted);
    }
}

void Play::onFrame() {
    serve(Time::frame());
    deliver();
}

void Play::serve(float seconds) {
    if (!server_) return;
    server_->tick(seconds);
    for (const auto& line : std::vector(lines_)) {
        if (!line->client) continue;
        // The server goes on ticking with its Client open, so the character stays in the world
        // while both directions are emptied.
        if (isLineBroken_) line->requests.clear(), line->client->outbox.clear();
        // The queue is taken out whole, so a request added during the loop waits for the next
        // call.
        for (const Packet& request : std::exchange(line->requests, {})) {
            onRequest(request);
            line->client->receive(request);
        }
        // With a lag of 0.1, what is sent at 5.0 is due at 5.1. Without lag it is due at once, and
        // the deliver of the same frame passes it on.
        for (const Packet& packet : std::exchange(line->client->outbox, {}))
            line->answers.emplace_back(Time::now() + lag, MessageTable::Lookup(packet.kind),
                                       OrvexMessage::CreateOrvMessage(*packet.open(), packet.kind));
    }
}

void Play::deliver() {
    for (const auto& line : std::vector(lines_)) deliver(*line);
    std::erase_if(lines_, [](const auto& line) { return line->listener.expired() && !line->client; });
}

// Whatever the client is told may end its session.
void Play::deliver(Line& line) {
    using Listener = GameSession::Listener;
    if (!line.client) {
        if (line.stopped || isLineBroken_ || line.listener.expired()) return;
        // Set before the events, because Send refuses while there is no Client and the listener
        // may send as soon as it hears of the opening.
        line.client = server_->connect();
        line.tell(&Listener::OnSessionEvent, SessionEventType::kOpened);
        line.tell(&Listener::OnTransportEvent, TransportEventType::kStarted);
        line.tell(&Listener::OnSessionEvent, SessionEventType::kConnected);
    }
    // A closed connection does not wait for the due times: what the server sent before closing,
    // such as a refusal, is told now.
    while (!line.answers.empty() && (line.client->closed() || line.answers.front().due <= Time::now())) {
        // Taken out of the queue first, since the listener may break the line, which clears the
        // queue.
        const Line::Answer answer = std::move(line.answers.front());
        line.answers.pop_front();
        line.tell(&Listener::OnMessage, answer.name, *answer.envelope);
    }
    if (!line.client->closed() && !line.listener.expired()) return;
    std::exchange(line.client, nullptr)->close();
    // Set before the events, so that a Reconnect made in answer to them is not undone. Until such
    // a call the line stays shut.
    line.stopped = true;
    line.tell(&Listener::OnTransportEvent, TransportEventType::kStopped);
    line.tell(&Listener::OnSessionEvent, SessionEventType::kStopped);
}

Routine loggedIn() {
    const auto play = Play::instance();
    play->begin();
    play->create();
    co_await play->logIn();
}

}  // namespace halvard::practice
