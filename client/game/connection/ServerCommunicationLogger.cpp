/*
 * Writes game and web traffic as JSON records to one file per day and character. Logging and
 * LoggingWebReq check the switches of InGameEditor, turn their input into JSON and pass it to
 * appendTraffic, which adds time and type. Commas separate the records but no brackets enclose
 * them, so a file with several is not one JSON document.
 */
#include "client/game/connection/ServerCommunicationLogger.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "client/base/Logger.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/Describe.h"
#include "client/net/protocol/MessageTable.h"
#include "client/net/protocol/characters.h"
#include "engine/platform/Folders.h"
#include "engine/text/LowerCase.h"

namespace halvard {
namespace {

namespace fs = std::filesystem;
using TrafficJson = nlohmann::ordered_json;

fs::path trafficFolder() {
    return fs::path(dataFolder()) / "ServerLogJsonData";
}

std::string trafficFilePrefix() {
    const auto user = NetData::instance()->MainUserInfo;
    // The ids stand before the nickname, so ClearCurCharactorLogAll also finds files written under
    // another nickname. The text after the second id keeps 12 from matching 123.
    return formatText("ServerLog_{0}_{1}_NickName_", *user->Auid, *user->Cuid);
}

// Turns "a/b.c" into "a_b_c". An overlong name is emptied, as cutting it could split a multi-byte
// character; the ids still tell the files apart.
std::string fitForFileName(std::string name) {
    constexpr size_t mostBytes = 100;
    if (name.size() > mostBytes) name.clear();
    // Without the cast, bytes from 0x80 up are negative where char is signed and would count as
    // control characters.
    for (char& c : name)
        if (uint8_t(c) < ' ' || std::string_view("/\\:*?\"<>|.").find(c) != name.npos) c = '_';
    return name;
}

// Matches parts of names at each depth, whatever their case: "AccessToken" loses its whole value,
// and so does "monkey". Array elements have their index as key, so they are merely searched for
// nested objects.
void hideCredentials(TrafficJson& value) {
    if (!value.is_structured()) return;
    for (auto& member : value.items()) {
        const std::string name = lowerCase(member.key());
        for (const char* secret : {"key", "pass", "token"})
            if (name.find(secret) != name.npos) member.value() = "(hidden)";
        hideCredentials(member.value());
    }
}

void appendTraffic(std::string_view type, TrafficJson data) {
    const TrafficJson record{{"Time", NetData::instance()->ServerTime().text("yyyy-MM-ddTHH:mm:ss")},
                             {"Type", type},
                             {"Data", std::move(data)}};
    const fs::path file = ServerCommunicationLogger::GetFilePath();
    std::error_code ignored;
    fs::create_directories(file.parent_path(), ignored);
    // Asked before the stream opens, since opening creates the file: the first record gets no
    // separator.
    const char* separator = fs::exists(file, ignored) ? ",\n" : "";
    // Invalid UTF-8 is replaced, since dump would throw on it by default.
    std::ofstream(file, std::ios::app)
        << separator << record.dump(2, ' ', false, TrafficJson::error_handler_t::replace);
}

TrafficJson readTraffic(std::string_view text) {
    TrafficJson value = TrafficJson::parse(text, nullptr, false);
    // With exceptions off, bad text comes back as discarded; it is recorded as null.
    return value.is_discarded() ? TrafficJson() : value;
}

}  // namespace

void ServerCommunicationLogger::Logging(MessageType type, const Message& message) {
    using enum MessageType;
    constexpr MessageType notLoggingTypeList[] = {cs_ping,
                                                  req_joystickMove,
                                                  req_NextMovePosition,
                                                  req_CheckAttackTarget,
                                                  req_GetUnitSyncData,
                                                  res_SetTarget,
                                                  res_GetUnitSyncData,
                                                  noti_UnitSyncData,
                                                  noti_Regen};
    const auto build = InGameEditor::instance();
    if (!build || !build->TestMode || !build->NeedServerCommnicationLoging) return;
    if (std::ranges::count(notLoggingTypeList, type) == 0)
        appendTraffic(MessageTable::Lookup(type), readTraffic(describe(message)));
}

void ServerCommunicationLogger::LoggingWebReq(std::string_view jsonBody, std::string_view messageType) {
    if (!InGameEditor::instance()->NeedServerCommnicationLoging) return;
    TrafficJson body = readTraffic(jsonBody);
    hideCredentials(body);
    // Dumped to text first, so Data holds a string here, whereas Logging nests the value itself.
    appendTraffic(messageType, body.dump(2));
}

fs::path ServerCommunicationLogger::GetFilePath() {
    const auto net = NetData::instance();
    return trafficFolder() / net->ServerTime().text("yyyy-MM-dd") /
           (trafficFilePrefix() + fitForFileName(net->MainUserInfo->NickName) + ".json");
}

void ServerCommunicationLogger::ClearCurCharactorLogToday() {
    std::error_code ignored;
    fs::remove(GetFilePath(), ignored);
    Logger::Message("해당 캐릭터의 서버 로그 삭제 완료.");
}

void ServerCommunicationLogger::ClearCurCharactorLogAll() {
    const std::string prefix = trafficFilePrefix();
    std::error_code ignored;
    // Collected first, since deleting during the walk leaves open what the iterator still reports.
    std::vector<fs::path> files;
    // A missing folder sets the error code and yields an end iterator, so the loop is skipped and
    // files stays empty.
    for (const auto& entry : fs::recursive_directory_iterator(trafficFolder(), ignored))
        if (entry.path().filename().string().starts_with(prefix)) files.push_back(entry.path());
    for (const auto& file : files) fs::remove(file, ignored);
    Logger::MessageFormat(files.empty() ? "해당 캐릭터의 서버 로그가 존재하지 않습니다."
                                        : "해당 캐릭터의 서버 로그 {0}개 삭제 완료.",
                          files.size());
}

}  // namespace halvard
