
/*
 * Feeds chat lines, blocked users, macros and reports into the chat store, and reacts to numbered
 * system messages. Those can be shown as a toast, with a limit on repeats, and some of them also
 * end the player's attack.
 */
#include "client/data/Locale.h"
#include "client/game/connection/Handler.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/chat.h"
#include "client/services/Toasts.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

struct SystemMessageTimes : Singleton<SystemMessageTimes> {
    std::map<uint32_t, double> ServerErrorShowDelay;  // until when each is not shown again
};

void showSystemMessage(uint32_t tid) {
    constexpr float showTime = 5;
    const std::string text = LowDataMgr::Get_ServerLocale(eServerLocale::System, tid);
    if (text.empty()) return;
    // An id seen for the first time gets 0 here, which lies in the past, so its message is shown
    // at once.
    double& next = SystemMessageTimes::instance().ServerErrorShowDelay[tid];
    if (next > Time::now()) return;
    // Shown at 100, a message is dropped at 103 and shown again from 105. Dropped repeats do not
    // extend the wait.
    next = Time::now() + showTime;
    UIMgr::ShowToastErrorMessagePanel(text, showTime);
}

}  // namespace

HANDLER(OnSendChatting, ResSendChatting) {}

// Each message is joined into one line before the slang filter, so the filter sees the text as it
// will be stored.
HANDLER(OnNotiChattingMsg, NotiChattingMsg) {
    for (const auto& line : message->listChattingInfo)
        ChatStore::instance()->AddChatInfo({.Cuid = line->SendCuid,
                                            .eChattingType = line->eChattingType,
                                            .NickName = line->NickName,
                                            .Msg = UILogic::GetReplaceSlangStr(UILogic::inOneLine(line->Msg)),
                                            .ServerChannelID = line->ushChannelID});
}

HANDLER(OnChattingBlockUser, ResChattingBlockUser) {
    ChatStore::instance()->AddChattingBlockUserInfo(message->ChattingBlockUserinfo);
}

HANDLER(OnChattingMacro, ResChattingMacro) {
    // Slot is the key: a macro for a known slot takes the place of the old one.
    merge(ChatStore::instance()->ChattingMacroInfos, message->ChattingMacroinfo, &ChattingMacroInfo::Slot);
}

HANDLER(OnChattingReport, ResChattingReport) {
    ChatStore::instance()->ChattingReportList.push_back(message->ChatMsg);
}

// The messages 5 to 8 refuse an attack; after 7 the target may be kept.
HANDLER(OnNotiSendSystemMsg, NotiSendSystemMsg) {
    const uint32_t tid = message->SystemMsgTid;
    const auto controller = PlayerController::instance();
    // Governs the toast alone; the target and state below change even when refusals are hidden.
    if (controller->showsRefusals) showSystemMessage(tid);
    if (tid < 5 || tid > 8) return;
    if (tid != 7) controller->ResetTarget(true);
    CharacterMgr::instance()->MainPlayerChangeState(UnitState::Idle);
}

}  // namespace halvard
