/*
 * Fills one row of the party list with a member's class, name and crowns, and with either its
 * points or its buffs. SetData stores the member and its group first and then chooses what to
 * show; buff events and UpdateMyStatus later redraw from that stored state. The player's own row
 * reads the hero's current values, while other rows read the records that came with the group. The
 * two buttons also act on the stored member, by a paid teleport or on foot, and are hidden on the
 * player's own row.
 */
#include "client/ui/hud/party/HUDPanel_PartyItem.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/units.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/hud/field/HudBuffIcon.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/party/MemberSign.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/ui/teleport/Travel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/widgets/parts/ShortTexts.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/world/hero/Hindrances.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox partyMemberRow() {
    using namespace hint;
    constexpr uint32_t noBuffsText = 91720001;
    const UiBox points = column("HpMpObject", {gauge("HpSlider", theme::health).height(10),
                                               gauge("MpSlider", theme::mana).height(9)})
                             .gap(0);
    const UiBox buffs =
        stack("BuffObject",
              {scroll("BuffScrollView", {list("BuffSimpleList", part<HudBuffIcon>("Prefab").scaled(0.6f), 0)})
                   .sideways(),
               note("BuffNoneObject", noBuffsText).font(12).left()});
    // Both boxes go into PartyStatusObjects in this order, and ePartyStatus is used as the index:
    // points are 0 (Hp), buffs are 1 (Buff). Swapping them would show the wrong half of the row.
    const UiBox middle =
        column({hudLabel("NameLabel", 14).verbatim().height(15),
                stack({points.as("PartyStatusObjects"), buffs.as("PartyStatusObjects")}).height(19)})
            .gap(0);
    return row({memberSign(30, "ClassIconSprite", "LeaderSprite", "RaidLeaderSprite"), middle,
                icon("MoveButton", "party_walk", 28).touchable(),
                icon("TeleportButton", "party_teleport", 28).touchable()})
        .gap(4)
        .pad(3, 1)
        .size(200, 36)
        .look(theme::glass)
        .touchable();  // who misses a button is not to walk
}

COMPONENT(HUDPanel_PartyItem)
HINTS(HUDPanel_PartyItem, partyMemberRow())

void HUDPanel_PartyItem::onWake() {
    onClick(TeleportButton, "UI_ConfirmBtn", bind<&HUDPanel_PartyItem::OnEventTeleportButton>(this));
    onClick(MoveButton, "UI_ConfirmBtn", bind<&HUDPanel_PartyItem::OnEventMoveButton>(this));
    // Either event may come before SetData or while the row shows points; OnBuffRefresh then
    // returns without touching the icons.
    onEvent<&HUDPanel_PartyItem::OnBuffRefresh>(this, BuffPartyUpdateEvent, BuffUpdateEvent);
}

bool HUDPanel_PartyItem::isPlayer() const {
    return member_.player && member_.player->Cuid == NetData::instance()->MainUserInfo->Cuid;
}

// The member must have a player record, which is read here without a test. The group's id and raid
// flag are kept because the teleport needs them later.
void HUDPanel_PartyItem::SetData(const PartyGroup& group, const PartyGroup::Member& member,
                                 ePartyStatus status) {
    member_ = member;
    isInRaid_ = group.isInRaid;
    raidParty_ = group.id;
    const PartyPlayerInfo& player = *member.player;
    UILogic::SetClassIcon(player.Cid, ClassIconSprite);
    showName();
    LeaderSprite->setActive(player.Cuid == group.leader);
    RaidLeaderSprite->setActive(player.Cuid == group.raidLeader);
    TeleportButton->setActive(!isPlayer());
    MoveButton->setActive(!isPlayer());
    // Has to come before OnBuffRefresh, which does nothing unless the buff object is already
    // active.
    UILogic::showOnly(PartyStatusObjects, status);
    if (status == ePartyStatus::Buff) return OnBuffRefresh();
    if (isPlayer()) return UpdateMyStatus();
    HpSlider->setValue(UILogic::HpFillAmount(player.CurrentHpinfo));
    MpSlider->setValue(UILogic::MpFillAmount(player.CurrentHpinfo));
}

void HUDPanel_PartyItem::showName() {
    const std::string& name = member_.player->NickName;
    // The new name is stored while the old one is compared, so the label is laid out and cut again
    // just when the name differs.
    if (std::exchange(NickName, name) == name) return;
    NameLabel->setText(name);
    UILogic::cutToFit(*NameLabel);
}

void HUDPanel_PartyItem::UpdateMyStatus() {
    if (!isPlayer()) return;
    HpSlider->setValue(UILogic::CharacterHpFillAmount());
    MpSlider->setValue(UILogic::CharacterMpFillAmount());
}

std::vector<Buff> HUDPanel_PartyItem::shownBuffs() const {
    std::vector<Buff> buffs;
    // The player's buffs come from the hero's controller. For others each record is paired with
    // its table row, and a record without a row is left out.
    if (isPlayer()) {
        const auto hero = CharacterMgr::instance()->MainPlayer;
        if (hero && hero->buffController) buffs = hero->buffController->Buffs;
    } else if (member_.buffs) {
        for (const auto& record : member_.buffs->BuffInfoList)
            if (const auto row = LowDataMgr::GetBuffInfo(record->BuffTid))
                buffs.push_back({record, row, UILogic::GetBuffSortIndex(row), {}, 0});
    }
    // Entries without a record must go before the sort, because its key reads BuffBuid through
    // that record.
    std::erase_if(buffs, [](const Buff& buff) {
        return !buff.m_BuffInfo || !UILogic::IsValidEndDate(*buff.m_BuffInfo->BuffEndDT) ||
               buff.m_BuffTableInfo->PartyBuffIconDisplayType == 0;
    });
    // BuffBuid settles equal sort indexes, which keeps the icons in a steady order: (2, 50), (1,
    // 90), (1, 70) become (1, 70), (1, 90), (2, 50).
    std::ranges::sort(buffs, {},
                      [](const Buff& buff) { return std::pair(buff.SortIndex, *buff.m_BuffInfo->BuffBuid); });
    return buffs;
}

void HUDPanel_PartyItem::OnBuffRefresh() {
    constexpr size_t BuffLineCnt = 4;
    if (!member_.player || !PartyStatusObjects[size_t(ePartyStatus::Buff)]->activeSelf()) return;
    const auto buffs = shownBuffs();
    BuffNoneObject->setActive(buffs.empty());
    const auto icons = BuffSimpleList->Refresh<HudBuffIcon>(buffs.size());
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->OnInitIcon({{}, &buffs[i]});
    // Up to four buffs the list returns to its start; from five on it stays where the player
    // scrolled it.
    if (buffs.size() <= BuffLineCnt) BuffScrollView->resetPosition();
}

void HUDPanel_PartyItem::OnEventTeleportButton() {
    constexpr uint32_t questionText = 10004109;
    if (!member_.player || isPlayer() || !UILogic::isActionPossibleCheck_Move(true, true)) return;
    if (UILogic::isTeleportPaused()) return;
    // Member, raid flag and party are copied now, since SetData may give the row another member
    // while the cost popup is open.
    const auto go = [=, member = member_.player, isInRaid = isInRaid_, party = raidParty_] {
        if (isInRaid)
            UILogic::ServerGuildRaidMemberTeleport(party, member->PartySlot, member->Cuid,
                                                   UILogic::startTeleportPause);
        else
            UILogic::ServerPartyMemberTeleport(member->Cuid, UILogic::startTeleportPause);
    };
    // The prefix is completed below to two config keys: in a raid GuildRaidPartyTeleportCostItemID
    // for the item and GuildRaidPartyTeleportCostItemCount for its amount.
    const std::string price = isInRaid_ ? "GuildRaidPartyTeleportCostItem" : "PartyTeleportCostItem";
    const std::string name = escapeTags(member_.player->NickName);
    UIMgr::Open<UITeleportCostPopup>({name, GetLocale(questionText, name),
                                      uint32_t(LowDataMgr::GetConfigValue(price + "ID")),
                                      uint64_t(LowDataMgr::GetConfigValue(price + "Count")), go});
}

void HUDPanel_PartyItem::OnEventMoveButton() {
    if (!UILogic::isActionPossibleCheck_Move(true, false) || !member_.player || isPlayer()) return;
    const PartyPlayerInfo& player = *member_.player;
    if (player.StageId == 0 || !player.Positioninfo) return;
    const Vec3 place(player.Positioninfo->x, player.Positioninfo->y, player.Positioninfo->z);
    // A position of exactly (0, 0, 0) counts as unknown, like a missing one, and the press is
    // ignored silently. A known place on another map does get a message, as the walk is only
    // started within the player's own stage.
    if (place == Vec3(0)) return;
    if (player.StageId != NetData::instance()->MainUserInfo->LastStageId)
        return refuseWith(texts::onAnotherMap);
    UILogic::walkTo(place);
}

}  // namespace halvard
