// Lines of chat.

#include "client/net/protocol/chat.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {

ON_STAGE_REQUEST(ReqSendChatting) {
    using enum EChattingType;
    const auto line = makeRec<ChattingInfo>();
    line->SendCuid = me.cuid();
    line->SendSuid = me.suid;
    line->NickName = me.name;
    line->eChattingType = request.eChattingType;
    line->Msg = request.Msg;
    line->StageTid = me.stage->tid;
    line->ushChannelID = Server::kChannel;

    std::vector<Character*> hearers;
    if (request.eChattingType == EChattingType_Normal) {
        me.stage->happenings.listChattingInfo.push_back(line);
    } else if (request.eChattingType == EChattingType_Whisper) {
        Character* other = onlineOther(me, request.TargetNickName);
        if (!other) return me.refuse(kNobodyOfThatName);
        hearers = {other};
    } else if (request.eChattingType == EChattingType_World) {
        hearers = me.server.online();
    } else {
        if (request.eChattingType == EChattingType_Party) hearers = partyOf(me);
        if (hearers.empty()) return me.refuse();
    }
    ResSendChatting reply;
    reply.eChattingType = request.eChattingType;
    me.send(reply);
    NotiChattingMsg notice;
    notice.listChattingInfo = {line};
    for (Character* hearer : hearers) hearer->send(notice);
}

}  // namespace halvard::practice
