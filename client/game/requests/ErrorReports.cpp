/*
 * Reports errors by two routes: JSON bodies uploaded to web addresses from Auth, and a message to
 * the game server. For the web route, ErrorReporter keeps one queue per address, and each queue
 * has at most one upload routine that sends its bodies in order. Both limits, on waiting bodies
 * and on remembered errors, keep a flood of errors from growing memory.
 */
#include "client/game/requests/ErrorReports.h"

#include <deque>
#include <set>

#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/game/web/WebService.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/errors.h"
#include "engine/objects/Routine.h"

namespace halvard {
namespace {

// The body for a server error code. The protocol name travels in contents.
struct LogItem {
    uint64_t account_gsn = 0, unit_gsn = 0;
    int32_t channel = 0, error_code = 0;
    std::string contents;
    FIELDS(LogItem, account_gsn, unit_gsn, channel, error_code, contents)
};

struct InsertLogData {
    std::string contents;
    FIELDS(InsertLogData, contents)
};

struct ErrorReporter : Immortal<ErrorReporter> {
    static constexpr size_t mostWaiting = 100, mostRemembered = 1000, longestName = 100;

    struct Queue {
        // A pointer to a member of Auth, not a copy of the address, so the configuration is looked
        // up anew on each use.
        std::string Auth::*address;
        std::deque<std::string> bodies = {};
        RoutineHandle upload = {};
    };
    Queue LogItems{&Auth::ServerErrorCodeLogPath}, ErrorLogs{&Auth::ClientErrorLogPath};
    // The pairs of code and shortened name already reported in this run. It grows to
    // mostRemembered and is never cleared.
    std::set<std::pair<int32_t, std::string>> PrevSendLogItems;

    void add(Queue& queue, std::string body) {
        // Without an address, or with 100 bodies waiting, the new body is dropped and the older
        // ones stay. The body being uploaded counts among the 100, since it leaves the queue only
        // afterwards.
        if ((Auth::instance().*queue.address).empty() || queue.bodies.size() == mostWaiting) return;
        queue.bodies.push_back(std::move(body));
        // The body is queued before the start, because Upload ends at once on an empty queue. A
        // running upload will reach the new body by itself.
        if (queue.upload.done()) queue.upload = start(Upload(queue));
    }

    static WebQuery query(const Queue& queue) {
        const Auth& auth = Auth::instance();
        WebQuery query = WebService::jsonQuery("PUT", auth.*queue.address, queue.bodies.front());
        query.connectTimeout = query.idleTimeout = auth.AnswerTime;
        return query;
    }

    // The routine keeps a reference to its queue while suspended, so the queue must outlive it;
    // both queues are members of the immortal reporter. The front body is removed after the wait
    // whatever the result, so a failed upload is not tried again.
    Routine Upload(Queue& queue) {
        for (; !queue.bodies.empty(); queue.bodies.pop_front()) {
            const WebRequest request(query(queue));
            co_await request;
        }
    }
};

}  // namespace

void MClient::SendServerErrorCode(int32_t ErrorCode, const std::string& ProtocolName) {
    const auto reporter = ErrorReporter::instance();
    // After 1000 different pairs nothing more is reported, not even a new error.
    if (!reporter || reporter->PrevSendLogItems.size() == ErrorReporter::mostRemembered) return;
    // Cut before the comparison, so names that differ only after their first 100 characters count
    // as the same.
    const std::string name = ProtocolName.substr(0, ErrorReporter::longestName);
    // The set refuses a pair it already has, so code 5 with the same name goes out once. The pair
    // is noted before it is queued, so one that add drops is not reported later either.
    if (!reporter->PrevSendLogItems.emplace(ErrorCode, name).second) return;
    const auto user = NetData::instance()->MainUserInfo;
    reporter->add(reporter->LogItems, toJson(LogItem{user->Auid, user->Cuid, 0, ErrorCode, name}));
}

// Unlike the error codes, logs are not compared with earlier ones: the same text twice is queued
// twice.
void MClient::InsertLog(const std::string& log) {
    if (const auto reporter = ErrorReporter::instance())
        reporter->add(reporter->ErrorLogs, toJson(InsertLogData{log}));
}

void MClient::SendErrMsg(const std::string& Msg, const std::string& Path) {
    // Nothing is sent while the current server is the login server.
    if (CurrentServerType() == EServerType::eST_Login) return;
    send(ReqSendErrMsg{
        .ErrMsg = Msg, .ErrPathMsg = Path, .BuildVersion = InGameEditor::instance()->BuildVersion});
}

}  // namespace halvard
