/*
 * Gives the party and the guild raid one button each and takes the hero's role in both, leader,
 * member or none, from PartyGroup. A leader's press sends the hero's current target to the server;
 * a member's press attacks the target that ShareTargetMgr holds for that kind. While enabled, the
 * panel is registered with ShareTargetMgr and can be reached through ShowEffect and DisableTarget.
 * Party and raid events lead to Refresh, which works out the roles again before anything that
 * depends on them is drawn.
 */
#include "client/ui/hud/targets/HUDPanel_ShareTarget.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/requests/PartyRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/party.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/party/PartyGroup.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/UnitEvents.h"
#include "engine/objects/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

static constexpr ShareKind shareSides[] = {PartyShare, RaidShare};

static UiBox shareButton(std::string_view name, std::string_view sprite, Color color) {
    using namespace hint;
    const UiBox target =
        stack("NameObject", {hudLabel("Name", 14).centered().verbatim()}).size(58, 18).hidden();
    const UiBox button =
        stack("Button", {icon("LeaderIcon", sprite, 40), icon("MemberIcon", "hud_follow", 34),
                         spinningRing("Effect", color), target.at(Pivot::Bottom, -6)});
    return stack(name, {button.size(54).look(theme::roundFace).touchable().hidden()});
}

// The raid button stands first in the row but fills index 1 of Sides, because sideOf counts from
// PartyShare. Changing the order on screen must leave these indices alone.
COMPONENT(HUDPanel_ShareTarget)
HINTS(HUDPanel_ShareTarget,
      row({shareButton("Raid", "share_target_raid", rgb(255, 132, 84)).as("Sides", 1),
           shareButton("Party", "share_target_party", rgb(120, 240, 200)).as("Sides", 0)})
          .gap(4))
HUD_PART(HUDPanel_ShareTarget, HudPlace::ShareTarget)

void HUDPanel_ShareTarget::onWake() {
    for (ShareKind kind : shareSides) onClick(sideOf(kind).Button, bind(this, [this, kind] { press(kind); }));
    onEvent<&HUDPanel_ShareTarget::TargetUnitUpdateEvent>(this, events::TargetUnitUpdateEvent);
    onEvent<&HUDPanel_ShareTarget::GuildRaidUpdateEvent>(this, events::GuildRaidUpdateEvent);
    onEvent<&HUDPanel_ShareTarget::UpdateParty>(this, events::UpdateParty);
    onEvent<&HUDPanel_ShareTarget::Refresh>(this, CreateParty);
}

void HUDPanel_ShareTarget::onEnable() {
    // Registered before Refresh, which ends with a call to the same manager.
    ShareTargetMgr::instance()->RegisterUIPanel(Ref<ShareTargetPanel>(this, Ref<HUDPanel_ShareTarget>(this)));
    Refresh();
}

void HUDPanel_ShareTarget::onDisable() {
    if (const auto sharing = ShareTargetMgr::instance()) sharing->RemoveUIPanel();  // none left at the end
}

void HUDPanel_ShareTarget::StateUpdate() {
    const PartyGroup group = PartyGroup::own();
    // Without a party leader there is no party, so both kinds get no role, whatever leader is
    // asked about.
    const auto roleUnder = [&](uint64_t leader) {
        if (!group.leader) return Role::None;
        return leader == NetData::instance()->MainUserInfo->Cuid ? Role::Leader : Role::Member;
    };
    stateOf(PartyShare).role = roleUnder(group.leader);
    stateOf(RaidShare).role = group.isInRaid ? roleUnder(group.raidLeader) : Role::None;
}

// The roles come first, since the icons, the names and the two calls from ShareTargetMgr all test
// them. UpdateData comes last, so that it runs with the new roles in place and the old rings
// switched off.
void HUDPanel_ShareTarget::Refresh() {
    StateUpdate();
    for (ShareKind kind : shareSides) {
        const Side& side = sideOf(kind);
        const Role role = stateOf(kind).role;
        side.Button->setActive(role != Role::None);
        side.LeaderIcon->setActive(role == Role::Leader);
        side.MemberIcon->setActive(role == Role::Member);
        side.Effect->setActive(false);
    }
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Fills in the names on the leader's sides at once instead of waiting for the next change of
    // target; without a hero the suid is 0.
    TargetUnitUpdateEvent(hero ? hero->targets.TargetUnitSuid : 0);
    ShareTargetMgr::instance()->UpdateData();
}

void HUDPanel_ShareTarget::GuildRaidUpdateEvent(eGuildRaidEvent event) {
    // Refresh switches off both rings, so these two updates pass it by and a ring that waits for
    // the member stays lit.
    if (event != eGuildRaidEvent::OnUpdatePlyaerInfo && event != eGuildRaidEvent::OnDistributionType)
        Refresh();
}

void HUDPanel_ShareTarget::UpdateParty(ePartyEvent event) {
    if (event != ePartyEvent::OnNotiUpdatePartyPlayerInfo) Refresh();
}

// Only a side the hero leads follows the hero's own target. On a member's side the name comes from
// ShowEffect and must not be overwritten here. A unit that is gone or unusable gives an empty
// name, which hides the label.
void HUDPanel_ShareTarget::TargetUnitUpdateEvent(uint32_t suid) {
    const auto target = CharacterMgr::instance()->GetUnit(suid);
    for (ShareKind kind : shareSides)
        if (stateOf(kind).role == Role::Leader)
            showName(kind, target && target->Usable() ? ShareTargetMgr::nameOf(target) : "");
}

void HUDPanel_ShareTarget::showName(ShareKind kind, const std::string& name) {
    sideOf(kind).Name->setText(name);
    sideOf(kind).NameObject->setActive(!name.empty());
}

void HUDPanel_ShareTarget::ShowEffect(ShareKind kind, const std::string& name) {
    // A leader's label already follows the hero's own target, so what the manager reports is
    // dropped for that side. DisableTarget keeps the same rule.
    if (stateOf(kind).role == Role::Leader) return;
    sideOf(kind).Effect->setActive(true);
    showName(kind, name);
}

void HUDPanel_ShareTarget::DisableTarget(ShareKind kind) {
    if (stateOf(kind).role == Role::Leader) return;
    sideOf(kind).Effect->setActive(false);
    showName(kind, "");
}

void HUDPanel_ShareTarget::press(ShareKind kind) {
    // The role none would also take the second branch, but Refresh hides the button in that case.
    if (stateOf(kind).role == Role::Leader)
        ServerTargetShare(kind);
    else
        attackTarget(kind);
}

void HUDPanel_ShareTarget::attackTarget(ShareKind kind) {
    // The target is looked up by its id at the press, since it may have died or left after it was
    // shared. The hero can be the shared target too, and is not attacked.
    const auto target = CharacterMgr::instance()->GetUnit(ShareTargetMgr::instance()->targetOf(kind));
    if (!target || !target->Usable() || target->IsMain) return;
    PlayerController::instance()->SetTarget(target, true, false);
    // Only the ring goes out; the name stays until DisableTarget or another name replaces it.
    sideOf(kind).Effect->setActive(false);
}

void HUDPanel_ShareTarget::ServerTargetShare(ShareKind kind) {
    using enum ETargetShareType;
    constexpr double CoolTime = 1;
    const auto hero = usableHero();
    const auto target = hero ? hero->targets.TargetUnit() : nullptr;
    // Nothing is sent without a target, for the target that is already shared, or before the cool
    // time of this kind is over. Party and raid each have their own cool time.
    if (!target || target->Suid == ShareTargetMgr::instance()->targetOf(kind) ||
        Time::now() < stateOf(kind).nextShare)
        return;
    const bool isInRaid = bool(GuildStore::instance()->m_sGuildRaidInfo);
    // The cool time is set by the callback given to replyTo, not by the press. If it runs at 20.0,
    // shares of this kind are refused until 21.0.
    const Action<> shared = bind(this, [this, kind] { stateOf(kind).nextShare = Time::now() + CoolTime; });
    // In a raid the party button shares under a type of its own, so there are three types for two
    // buttons.
    MClient::TargetShare(kind == RaidShare ? eTST_GuildRaid
                         : isInRaid        ? eTST_GuildRaidParty
                                           : eTST_Party,
                         target->Suid, NetData::instance()->MainUserInfo->LastStageId,
                         UILogic::replyTo(shared, UILogic::Wait::Unchecked));
}

}  // namespace halvard
