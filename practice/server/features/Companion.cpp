// Somebody to try party, chat and friends with. She is a character like any other, whose client is this
// script.

#include "client/data/Codes.h"
#include "client/game/store/FriendStore.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/friends.h"
#include "client/net/protocol/party.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Party.h"

namespace halvard::practice {
namespace {

struct Companion {
    Character* self = nullptr;
    Vec3 destination{0};
    double nextStroll = 0;
};

void stroll(Companion& companion, float seconds) {
    constexpr Vec3 kHaunt(-3, 0, -2);
    Character& me = *companion.self;
    if (me.state == UnitState_Idle && me.server.time() >= companion.nextStroll) {
        companion.destination = me.server.placeNear(kHaunt, 5);
        me.state = UnitState_Move;
    }
    if (me.state != UnitState_Move || !me.stepTowards(companion.destination, me.moveSpeed, seconds)) return;
    me.state = UnitState_Idle;
    companion.nextStroll = me.server.time() + me.server.roll(3, 8);
}

}  // namespace

ON(ticked, playCompanion, Server& server, float seconds) {
    if (!server.settings.companion) return;
    Companion& companion = server.extra<Companion>();
    if (!companion.self) {
        constexpr uint32_t blondBunches = 5000105;  // no twin of each new sorceress
        companion.self = &server.bringIn("Mira", eCharacterClassType::SORCERESS);
        companion.self->user().PlayerCustominfo->HairId = blondBunches;
    }
    if (!companion.self->client) return;
    for (const Packet& packet : std::exchange(companion.self->client->outbox, {}))
        if (packet.kind != NotiUnitSyncData::kind) Hooks::companionHears(*companion.self, packet.open());
    stroll(companion, seconds);
}

ON(companionHears, acceptInvitations, Character& me, const Rec<Message>& message) {
    if (const auto founding = messageAs<NotiInvitationCreateParty>(message)) {
        me.client->receive(ReqInvitationCreatePartyAccept{.ullSenderCuid = founding->ullSenderCuid});
    } else if (const auto invitation = messageAs<NotiInvitationParty>(message)) {
        me.client->receive(ReqInvitationPartyAccpet{.uiPartyGsn = uint32_t(invitation->uiPartyGsn)});
    } else if (const auto wish = messageAs<NotiUpdateFriendRequireInfo>(message)) {
        const auto relation = FriendRequest(*wish->FriendReadyinfo->RelationState);
        if (wish->FriendReadyinfo->StateType || relation != FriendRequest::Received) return;
        me.client->receive(ReqFriendRequireAccept{.TargetGsn = wish->FriendReadyinfo->Gsn});
    }
}

ON(companionHears, answerWhispers, Character& me, const Rec<Message>& message) {
    constexpr const char* kAnswers[] = {
        "Well met! The gatekeeper will send you to the meadow.", "Wolves leave you alone. Skeletons do not.",
        "Mind the troll at the far end of the meadow.", "Say party, and I shall invite you to mine."};
    const auto notice = messageAs<NotiChattingMsg>(message);
    if (!notice) return;
    for (const auto& line : notice->listChattingInfo) {
        if (line->eChattingType != EChattingType::EChattingType_Whisper || line->SendCuid == me.cuid())
            continue;
        ReqSendChatting answer;
        answer.eChattingType = line->eChattingType;
        answer.TargetNickName = line->NickName;
        answer.Msg = kAnswers[me.server.roll(0, std::size(kAnswers) - 1)];
        if (line->Msg->find("party") == std::string::npos) {
            me.client->receive(answer);
        } else if (partyOf(me).empty()) {
            me.client->receive(ReqInvitationCreateParty{.strTargetNickName = line->NickName});
        } else {
            me.client->receive(ReqInvitationParty{.strTargetNickName = line->NickName});
        }
    }
}

}  // namespace halvard::practice
