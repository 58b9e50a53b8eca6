/*
 * Draws one party of the guild's raid as five rows. UIAttackPartyGroup::SetData turns the raid's
 * record into a full set of places, sorts them for display and hands one to each row. A row keeps
 * its RaidPlace, so a press can be traced back to the real party and slot whatever position the
 * row has on screen. Filling a row removes its selection mark; whoever owns the selection has to
 * call ShowSelected afterwards.
 */
#include "client/ui/hud/party/UIAttackPartyGroup.h"

#include "client/game/store/GuildStore.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/party.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/hud/GuildRaidLooks.h"
#include "client/ui/hud/party/MemberSign.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox raidPlaceBox() {
    using namespace hint;
    constexpr uint32_t freeText = 91720010;
    // The second name takes the party leader's crown and the third the raid leader's, so their
    // order matters.
    const UiBox sign = memberSign(34, "ClassIconSprite", "PartyLeaderObject", "AttackLeaderObject");
    const UiBox legion =
        stack({picture("LigionIcon", 28), label("LigionLabel").font(14).centered().outlined()});
    const UiBox buttons = row({roundButton("LeaderChangeButton", "party_raid_leader", 38),
                               roundButton("SelectChangeButton", "party_exchange", 38),
                               roundButton("SelectCancelButton", theme::cross, 38)})
                              .right()
                              .gap(3)
                              .pad(2, 2);
    return stack({stack("AttackLeaderBg").look(theme::chosenTab).over(),
                  row("EnableGroup", {sign, label("NicNameLabel").font(17).verbatim(), legion.size(30)})
                      .gap(5)
                      .pad(5, 2),
                  label("DisableGroup", freeText).font(15).tint(theme::dim).centered().hidden(),
                  stack("ClickObject").over().touchable(),
                  stack("SelectObject", {stack("Frame").noField().look(theme::chosen).over(), buttons})
                      .over()
                      .hidden()})
        .height(42)
        .look(theme::sunken);
}

COMPONENT(UIAttackPartyItem)
HINTS(UIAttackPartyItem, raidPlaceBox())

COMPONENT(UIAttackPartyGroup)
HINTS(UIAttackPartyGroup, column({label("TitleLabel").font(17).tint(theme::gold).centered().height(22)})
                              .holding(times(UIAttackPartyGroup::kPlaces, part("Place_{0}").as("Items")))
                              .gap(3)
                              .pad(8, 6)
                              .look(theme::raised))

void UIAttackPartyItem::SetData(const RaidPlace& place, bool isRaidLeader, bool isPartyLeader) {
    constexpr uint32_t signSet = 2;
    place_ = place;
    // Member 0 is a free place and isn't looked up. A member for whom the store returns nothing
    // gets the same look as a free place.
    const auto member = place.member ? GuildStore::instance()->GetGuildMemberInfo(place.member) : nullptr;
    SelectObject->setActive(false);
    EnableGroup->setActive(bool(member));
    DisableGroup->setActive(!member);
    AttackLeaderBg->setActive(member && isRaidLeader);
    // The labels and icons below keep their former content for a free place, which doesn't show
    // because EnableGroup is hidden.
    if (!member) return;
    UIMgr::SimpleSetSprite(ClassIconSprite, UILogic::GetCharacterClassIcon(member->cid, signSet));
    UIGuildHelper::SetLegionIcon(member->guild_position, member->guild_legion, LigionIcon, LigionLabel);
    NicNameLabel->setText(member->nickname);
    // Both colours are set explicitly because the row is reused and may have shown the raid's
    // leader before.
    NicNameLabel->color = isRaidLeader ? UILogic::GetAttackLeaderName() : UIConstants::white;
    AttackLeaderObject->setActive(isRaidLeader);
    PartyLeaderObject->setActive(isPartyLeader);
}

void UIAttackPartyItem::ShowSelected(bool canExchange, bool canLead) {
    SelectObject->setActive(true);
    SelectChangeButton->setActive(canExchange);
    LeaderChangeButton->setActive(canLead);
}

void UIAttackPartyGroup::SetData(const SGuildRaidInfo& raid, uint32_t party) {
    TitleLabel->setText(GetPartyLocaleName(party));
    std::vector<RaidPlace> places;
    // Starts with every slot free, so a party missing from the raid's record still gets five rows.
    for (uint32_t slot = 0; slot < kPlaces; ++slot) places.push_back({party, slot});
    const auto record =
        findBy(raid.sGuildRaidPartyInfoList, &SGuildRaidPartyInfo::uiGuildRaidPartyIndex, party);
    const uint64_t leader = record ? *record->ullPartyMasterCuid : 0;
    // The slot is used as an index, so members with a slot of 5 or more are passed over to stay
    // within the list.
    if (record)
        for (const auto& member : record->PartyPlayerInfoList)
            if (member->PartySlot < kPlaces) places[member->PartySlot].member = member->Cuid;
    // Leader 0, other members 1, free places 2; the stable sort keeps slot order within a rank.
    // With members in slots 1 and 3 and the leader in 3, the rows show slots 3, 1, 0, 2, 4. Free
    // places are tested first, as without a record the leader is 0 as well.
    std::ranges::stable_sort(places, {}, [=](const RaidPlace& place) {
        return !place.member ? 2 : place.member != leader ? 1 : 0;
    });
    for (size_t i = 0; i < places.size(); ++i) {
        // The test for a nonzero member keeps a free place from matching a leader that is 0.
        const uint64_t member = places[i].member;
        Items[i]->SetData(places[i], member && member == raid.ullGuildRaidMasterCuid,
                          member && member == leader);
    }
}

}  // namespace halvard
