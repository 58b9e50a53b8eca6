/*
 * Sets up parties and raids in the practice world and shows them on the HUD and in their panels.
 * Parties come about through the same request messages that players send, handed to the practice
 * characters' clients, so the routines must wait between steps for the answers to arrive. The raid
 * takes a shorter way: the guild store and one reply are filled directly, and the reply is then
 * sent to the hero. Panels are opened once this data is in place.
 */
#include "client/net/protocol/party.h"
#include "client/data/Codes.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/stats.h"
#include "client/services/HUDPanel.h"
#include "client/spare/ui/hud/UIPartyItem_HUD.h"
#include "client/ui/hud/party/HUDPanel_Party.h"
#include "client/ui/hud/party/UIAttackPartyPanel.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/ui/hud/party/UIPartySettingPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Finger.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

using namespace eCharacterClassType;

// The reference belongs to the play in progress, so it must not be kept beyond it.
static practice::Character& partyHero() {
    return practice::Play::instance()->me();
}

// Works for any request type with a strTargetNickName, which lets one function both found a party
// and add to it. The request goes to the host's own client, so the host counts as the one who
// invites.
template <class Invitation>
static void invite(practice::Character& host, const std::string& guest) {
    Invitation invitation;
    invitation.strTargetNickName = guest;
    host.client->receive(invitation);
}

static practice::Character& comrade(const std::string& name, uint32_t classTid, float health) {
    practice::Character& other = practice::Play::instance()->server().bringIn(name, classTid);
    // health is a share of the maximum from 0 to 1, and the cast drops any fraction: with a
    // maximum of 250, 0.4 gives 100.
    other.hp = int32_t(float(other.maxHp) * health);
    return other;
}

static Routine gatherParty() {
    practice::Character& hero = partyHero();
    // The first invitation creates the party, so it needs a moment to take effect before the
    // others can be invited into it.
    invite<ReqInvitationCreateParty>(hero, "Mira");
    co_await seconds(0.3f);
    // Both guests are brought in while this list is built, before the first invitation goes out.
    // Each one then accepts straight after being invited, so an answer always follows its own
    // request.
    for (practice::Character* guest : {&comrade("Bea", ARCHER, 0.4f), &comrade("Wolfhart", PALADIN, 0.9f)}) {
        invite<ReqInvitationParty>(hero, guest->name);
        guest->client->receive(ReqInvitationPartyAccpet());
    }
    co_await seconds(4);  // their messages go
}

static void bless(practice::Character& member, std::initializer_list<uint32_t> buffs) {
    for (uint32_t tid : buffs) {
        // The record is put in the member's list first and filled afterwards; buff refers to the
        // same record, so the values written below reach the list.
        const auto buff = member.buffs.emplace_back(makeRec<BuffInfo>());
        buff->TargetSuid = member.suid;
        buff->ActiveType = true;
        // A fresh serial from the member's server keeps buffs apart, even when two members have
        // the same BuffTid, as 19302 does here.
        buff->BuffBuid = member.server.newSerial();
        buff->BuffTid = tid;
        buff->BuffEndDT = practice::Server::date(600);
    }
}

static Routine showPartyBuffs() {
    // The buffs are given before the party forms, so they are there when its members are first
    // shown. Mira must already be in the world, while Bea is brought in here with the same health
    // that gatherParty gives her.
    bless(*practice::Play::instance()->server().character("Mira"), {19102, 19202, 19302, 19402, 19502});
    bless(comrade("Bea", ARCHER, 0.4f), {19302});
    co_await gatherParty();
    HUDPanel::part<HUDPanel_Party>()->HpBuffToggle->OnEventClickToggle(int32_t(ePartyStatus::Buff));
}

static Routine openPartySettings() {
    co_await gatherParty();
    open<UIPartySettingPanel>();
}

static Routine beInvited() {
    // The roles are turned round: Bea, at full health, founds the party and the hero is the guest,
    // who doesn't answer, so the notice stays open.
    practice::Character& host = comrade("Bea", ARCHER, 1);
    invite<ReqInvitationCreateParty>(host, partyHero().name);
    co_await seconds(0.3f);
}

// The guild's members fill the first places of each party; the hero leads the raid.
static void gatherRaid() {
    // With the hero these thirteen names make fourteen members, which gives three parties of four
    // and a last one of two.
    constexpr const char* names[] = {"Mira", "Bea",  "Wolfhart", "Ysolde", "Tam",    "Greta", "Orin",
                                     "Sif",  "Hale", "Runa",     "Edda",   "Bjarne", "Lotte"};
    constexpr uint32_t classes[] = {SORCERESS, ARCHER, PALADIN, WARRIOR};
    const auto guild = GuildStore::instance();
    guild->m_GuildInfo = makeRec<GuildInfo>();
    guild->m_GuildInfo->GuildGsn = 1;
    ResGuildRaidCreate reply;
    // raid and the reply share one record, so the parties added through raid below are part of the
    // reply when it is sent.
    const auto raid = reply.sGuildRaidInfo = makeRec<SGuildRaidInfo>();
    raid->ullGuildRaidMasterCuid = partyHero().cuid();

    // Adds one member to both the guild and the raid. Numbers must start at 0 and rise without
    // gaps: a multiple of four opens a new party, and the others join the party that was opened
    // last.
    const auto add = [&](uint64_t cuid, const std::string& name, uint32_t classTid, uint32_t number) {
        const auto member = makeRec<GuildMemberInfo>();
        member->unit_gsn = cuid;
        member->nickname = name;
        member->cid = classTid;
        // Numbers 0, 4, 8 and 12 become commanders, the same members who lead their parties. The
        // legion runs from 1 to 5 in turn, so number 7 is in legion 3.
        member->guild_position = uint32_t(number % 4 ? eGuildPosition::Soldier : eGuildPosition::Commander);
        member->guild_legion = 1 + number % 5;
        guild->AddGuildMemberInfo(member);
        // Number 6, for example, falls in party 1, slot 2.
        const uint32_t party = number / 4, slot = number % 4;
        if (slot == 0) {
            const auto record = raid->sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
            record->uiGuildRaidPartyIndex = party;
            record->ullPartyMasterCuid = cuid;
        }
        const auto player = makeRec<PartyPlayerInfo>();
        player->Cuid = cuid, player->NickName = name, player->Cid = classTid, player->PartySlot = slot;
        player->CurrentHpinfo = makeRec<CurrentHpInfo>();
        // Health falls by 5 with each member, from 100 for the hero to 35 for the last one, so the
        // bars differ. It would reach zero at number 20.
        player->CurrentHpinfo->CurrentHp = 100 - int32_t(number) * 5,
        player->CurrentHpinfo->CurrentMaxHp = 100;
        player->CurrentHpinfo->CurrentMp = player->CurrentHpinfo->CurrentMaxMp = 50;
        raid->sGuildRaidPartyInfoList.back()->PartyPlayerInfoList.push_back(player);
    };
    add(partyHero().cuid(), partyHero().name, WARRIOR, 0);
    // The hero has taken number 0, so the names start at 1. Their ids begin at 1000 and the four
    // classes repeat in order.
    for (uint32_t i = 0; i < std::size(names); ++i) add(1000 + i, names[i], classes[i % 4], i + 1);
    partyHero().send(reply);
}

static Routine openRaid() {
    gatherRaid();
    co_await seconds(0.3f);
    const auto panel = open<UIAttackPartyPanel>();
    co_await nextFrame();
    // The comma keeps the wait inside the loop, so each click is followed by its own pause.
    for (size_t place : {1, 4}) click(panel->Items[0]->Items[place]->ClickObject), co_await seconds(0.2f);
}

static Routine showRaidOnHud() {
    gatherRaid();
    co_await seconds(0.5f);
}

static Routine showSmallRow() {
    co_await gatherParty();
    // The row needs Bea's id, and she is in the world only once the party has been gathered.
    alone<UIPartyItem_HUD>()->SetData(
        {ePartyStatus::Hp, practice::Play::instance()->server().character("Bea")->cuid()});
}

GALLERY(Party, state<HUDPanel>("party", gatherParty).in(village),
        state<HUDPanel>("party buffs", showPartyBuffs).in(village),
        state<HUDPanel>("raid", showRaidOnHud).in(meadow),
        state<UIPartySettingPanel>("", openPartySettings).in(practice::loggedIn),
        state<UIPartyNoticePopup>("", beInvited).in(village),
        state<UIAttackPartyPanel>("", openRaid).in(practice::loggedIn),
        state<UIPartyItem_HUD>("", showSmallRow).in(practice::loggedIn))

}  // namespace halvard::gallery
