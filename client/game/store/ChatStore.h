#pragma once

// The lines of the chat, and whose lines the player does not want.

#include <cstdint>
#include <string>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/chat.h"
#include "engine/objects/Time.h"

namespace halvard {

struct ChatInfo {
    uint64_t Cuid = 0;  // of the sender; 0 for the system
    EChattingType eChattingType{};
    std::string NickName = {}, Msg = {};
    uint32_t ServerChannelID = 0;
    bool isMarkup = false;  // the client itself wrote it, with tags for colours
    bool isuseColorTintNick = true, isUseColorTintMsg = true;  // in the colour of the group
    double receivedAt = Time::now();

    // Kept by the chat screen
    std::string translateMsg = {};
    bool isTranslate = false;
    float MsgHeight = 0;  // 0 until it has been measured
};

struct ChatStore : Store<ChatStore> {
    Records<ChatInfo> ChatInfos;  // the last hundred, newest first

    // False if the sender is blocked, or no character is logged in.
    bool AddChatInfo(ChatInfo line);
    // "Friend Ann has logged in", and the opposite.
    void AddEnterUserChatting(const std::string& TitleName, const std::string& NickName);
    void DelEnterUserChatting(const std::string& TitleName, const std::string& NickName);

    // Lines of the client itself are always kept.
    void AddSystemChatting(const std::string& Msg, bool IsUseColorTint = true);
    void AddSystemChattingColorNickName(const std::string& Msg);
    void AddSystemChattingInfo(const std::string& Nickname, const std::string& Msg, EChattingType,
                               bool IsUseColorTintNick, bool IsUseColorTintMsg);

    Records<ChattingBlockUserInfo> ChattingBlockUserInfos;
    void AddChattingBlockUserInfo(const Rec<ChattingBlockUserInfo>& slot);  // without a target it is freed
    bool isBlocked(const std::string& nickname) const;

    std::vector<std::string> ChattingStrs;  // the last four texts, newest first
    void AddChattingStr(const std::string& str);

    Records<ChattingMacroInfo> ChattingMacroInfos;
    std::vector<std::string> ChattingReportList;  // texts that the player has reported
    EChattingType LastSelectChattingType{};
    std::string LastSelectChattingTarget;
    double sentAt = 0;  // the player's last line, by the engine's clock
};

}  // namespace halvard
