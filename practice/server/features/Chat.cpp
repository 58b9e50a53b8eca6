// Lines of chat, the texts that a player has saved for it, and whom he has blocked.

#include "client/net/protocol/chat.h"
#include "client/data/ConfigLookups.h"
#include "client/game/store/Records.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {

static bool mayWriteToAll(const Character& me) {
    return me.level() >= LowDataMgr::GetConfigValue("ChatOpenLvALL");
}

// An empty result means that nobody may hear the line, and the request is then refused. Without a
// guild it is always empty.
static std::vector<Character*> guildHearers(const Character& me, EChattingType type) {
    const Guild* guild = guildOf(me);
    if (!guild) return {};
    if (type == EChattingType::EChattingType_GuildLegion) return guild->playing(eGuildPosition::Commander);
    auto hearers = guild->playing();
    // Expects a member of the guild, which holds for everyone in the guild's own list and for the
    // writer.
    const auto legionOf = [&](const Character& one) { return *guild->member(one.cuid())->guild_legion; };
    // Keeps those whose legion equals the writer's, the writer included.
    if (type == EChattingType::EChattingType_GuildLegionMember)
        std::erase_if(hearers, [&](const Character* other) { return legionOf(*other) != legionOf(me); });
    return hearers;
}

// A line comes back to whoever has written it.
ON_STAGE_REQUEST(ReqSendChatting) {
    using enum EChattingType;
    const auto line = makeRec<ChattingInfo>();
    // Who wrote the line and where comes from the character; the request supplies only the kind
    // and the text.
    line->SendCuid = me.cuid();
    line->SendSuid = me.suid;
    line->NickName = me.name;
    line->eChattingType = request.eChattingType;
    line->Msg = request.Msg;
    line->StageTid = me.stage->tid;
    line->ushChannelID = Server::kChannel;

    std::vector<Character*> hearers;
    if (request.eChattingType == EChattingType_Normal) {
        // A normal line goes to the stage's happenings instead. The hearers stay empty, so the
        // loop at the end sends nothing and nobody gets it twice.
        me.stage->happenings.listChattingInfo.push_back(line);
    } else if (request.eChattingType == EChattingType_Whisper) {
        Character* other = onlineOther(me, request.TargetNickName);
        if (!other) return me.refuse(kNobodyOfThatName);
        hearers = {&me, other};
    } else {
        if (request.eChattingType == EChattingType_Party) hearers = partyOf(me);
        if (request.eChattingType == EChattingType_Guild ||
            request.eChattingType == EChattingType_GuildLegionMember ||
            request.eChattingType == EChattingType_GuildLegion)
            hearers = guildHearers(me, request.eChattingType);
        if (request.eChattingType == EChattingType_GuildRaid ||
            request.eChattingType == EChattingType_GuildRaidParty)
            hearers = raidersWith(me, request.eChattingType == EChattingType_GuildRaidParty);
        if (request.eChattingType == EChattingType_World && mayWriteToAll(me)) hearers = me.server.online();
        // One refusal for several cases: no party or guild, a level too low for the world, or a
        // kind that none of the tests above knows.
        if (hearers.empty()) return me.refuse();
    }
    // The reply goes out before the line itself, which reaches the writer as a notice like any
    // other hearer.
    me.send(ResSendChatting{.eChattingType = request.eChattingType});
    NotiChattingMsg notice;
    notice.listChattingInfo = {line};
    for (Character* hearer : hearers) hearer->send(notice);
}

ON_REQUEST(ReqChattingMacro) {
    ResChattingMacro reply;
    reply.ChattingMacroinfo = makeRec<ChattingMacroInfo>();
    reply.ChattingMacroinfo->Slot = request.Slot;
    reply.ChattingMacroinfo->Msg = request.Msg;
    // Merged by Slot, so each slot keeps one text and saving again changes that one.
    merge(me.saved.listChattingMacroInfo, reply.ChattingMacroinfo, &ChattingMacroInfo::Slot);
    me.send(reply);
}

// Blocks somebody, or lifts the block.
ON_REQUEST(ReqChattingBlockUser) {
    auto& blocked = me.saved.listChattingBlockUserInfo;
    ResChattingBlockUser reply;
    // The name alone decides: if it is on the list, the block is lifted, otherwise a new one is
    // made. Sending the same name twice therefore ends where it began.
    if (const auto known = findBy(blocked, &ChattingBlockUserInfo::NickName, *request.NickName)) {
        // A copy, so that the 0 below, which marks the lifted block for the client, is not written
        // into the saved record.
        reply.ChattingBlockUserinfo = makeRec<ChattingBlockUserInfo>(*known);
        reply.ChattingBlockUserinfo->TargetGsn = 0;
        removeBy(blocked, &ChattingBlockUserInfo::Slot, *known->Slot);
        return me.send(reply);
    }
    const auto other = me.server.character(*request.NickName);
    // Players cannot block themselves, and get the same answer as for an unknown name.
    if (!other || other == &me) return me.refuse(kNobodyOfThatName);
    // The loop below moves up from the new record's slot to the first free one, so gaps left by
    // lifted blocks are used again: starting at 0 with 0 and 2 taken, it stops at 1.
    const auto entry = makeRec<ChattingBlockUserInfo>();
    while (findBy(blocked, &ChattingBlockUserInfo::Slot, *entry->Slot)) entry->Slot = entry->Slot + 1;
    entry->TargetGsn = other->cuid();
    entry->NickName = other->name;
    entry->Cid = other->tid;
    blocked.push_back(entry);
    reply.ChattingBlockUserinfo = entry;
    me.send(reply);
}

}  // namespace halvard::practice
