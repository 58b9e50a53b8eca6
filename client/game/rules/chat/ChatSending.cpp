/*
 * Sends a chat line once it has passed a series of checks, from the cleaned text to the rate
 * limit; the first that fails tells the player and ends the call. AfterSend runs as soon as the
 * line has gone out, without waiting for the answer. AfterLoss runs from the handler of the
 * answer.
 */
#include "client/game/rules/chat/ChatSending.h"

#include "client/game/connection/MClient.h"
#include "client/game/requests/ChatRequests.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/game/rules/chat/ChatGuard.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/chat.h"
#include "client/services/HUDPanel.h"
#include "client/services/Toasts.h"

namespace halvard {

using enum EChattingType;

// The id of the text that tells why; 0 if nothing is against it.
static uint32_t reasonNotToWriteIn(EChattingType group) {
    constexpr uint32_t noGuild = 19000526, noLegion = 19000559, noRaidLeader = 10004930;
    if (!UILogic::IsLimitChattingGroup(group)) return 0;
    if (group == EChattingType_GuildLegionMember)
        return GuildStore::instance()->m_GuildInfo ? noLegion : noGuild;
    return group == EChattingType_GuildRaid ? noRaidLeader : 0;
}

void UILogic::SendChattingMsg(EChattingType type, const std::string& text, const std::string& target,
                              Action<> AfterSend, Action<> AfterLoss) {
    constexpr uint32_t noText = 10003101, noTarget = 10003102, tooFast = 10003104;
    HUDPanel::OnInitKickUserLifeTime();
    const std::string words = RemoveCarrigeReturn(RemoveColorCodeString(text));
    if (words.empty()) return refuseWith(noText);
    if (type == EChattingType_Whisper && target.empty()) return refuseWith(noTarget);
    // This comes before the check for a closed group, so a raid line is judged by the row of the
    // raid party, which has no closing test.
    if (type == EChattingType_Party && GuildStore::instance()->m_sGuildRaidInfo)
        type = EChattingType_GuildRaidParty;
    if (const uint32_t reason = reasonNotToWriteIn(type)) return tellPlayer(reason);
    // The last check, because it counts the message: a line refused above uses up nothing of the
    // limit.
    if (!UIMgr::CheckSendChat()) return refuseWith(tooFast);
    ChatStore::instance()->LastSelectChattingTarget = target;
    const auto tellLoss = [AfterLoss](const AnyOutcome& answer) {
        if (answer || !MClient::isInterrupted()) return;
        refuseWith(ServerRefusal::interrupted);
        AfterLoss();
    };
    if (MClient::SendChattingMsg(type, words, target, tellLoss)) {
        ChatStore::instance()->sentAt = Time::now();
        return AfterSend();
    }
    // The line did not go out, so its count is given back; otherwise failed tries would add up to
    // a ban.
    UIMgr::ForgetUnsentChat();
    refuseWith(ServerRefusal::interrupted);
}

}  // namespace halvard
