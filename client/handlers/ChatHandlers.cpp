#include "client/game/connection/Handler.h"
#include "client/game/rules/shared/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/chat.h"

namespace halvard {

HANDLER(OnSendChatting, ResSendChatting) {}

HANDLER(OnNotiChattingMsg, NotiChattingMsg) {
    for (const auto& line : message->listChattingInfo)
        ChatStore::instance()->AddChatInfo({.Cuid = line->SendCuid,
                                            .eChattingType = line->eChattingType,
                                            .NickName = line->NickName,
                                            .Msg = UILogic::GetReplaceSlangStr(line->Msg),
                                            .ServerChannelID = line->ushChannelID});
}

HANDLER(OnChattingBlockUser, ResChattingBlockUser) {
    ChatStore::instance()->AddChattingBlockUserInfo(message->ChattingBlockUserinfo);
}

HANDLER(OnChattingMacro, ResChattingMacro) {
    merge(ChatStore::instance()->ChattingMacroInfos, message->ChattingMacroinfo, &ChattingMacroInfo::Slot);
}

HANDLER(OnChattingReport, ResChattingReport) {
    ChatStore::instance()->ChattingReportList.push_back(message->ChatMsg);
}

}  // namespace halvard
