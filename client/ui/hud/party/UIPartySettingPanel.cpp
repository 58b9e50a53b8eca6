/*
 * Lists the members of the player's group and lets its leader remove them, hand over the lead and
 * choose how loot is shared. Refresh reads the group afresh through PartyGroup::own whenever the
 * party or the raid changes, and fills the rows and the loot rule from it. Actions on a member ask
 * first and then call the server, choosing the raid's or the party's call by group.isInRaid. The
 * loot rule is sent without a question but is followed by a pause.
 */
#include "client/ui/hud/party/UIPartySettingPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/rules/guild/GuildRaidCalls.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/party.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/ui/hud/party/MemberSign.h"
#include "client/ui/party/PartyGroup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using enum EPartyItemDistributionType;

static constexpr uint32_t kPartyText = 91220007, kLeadText = 91720007, kRemoveText = 91720008,
                          kLootText = 91720009, kInTurnText = 10004211, kFreeText = 10004212;

SCREEN(UIPartySettingItem, "Popup/Party/UIPartySettingItem")
HINTS(UIPartySettingItem,
      row({memberSign(42, "ClassSprite", "LeaderIcon"), label("NameLabel").verbatim(),
           smallButton("DelegateButton", kLeadText), smallButton("KickButton", kRemoveText)})
          .pad(12, 6)
          .height(58)
          .look(theme::raised))

SCREEN(UIPartySettingPanel, "Popup/Party/UIPartySettingPanel")
HINTS(UIPartySettingPanel,
      popup(640, {header(title(kPartyText)),
                  row({caption(kLootText).tint(theme::dim),
                       checkBox("OrderDivision", kInTurnText, "OrderSprite").width(170),
                       checkBox("FreeDivision", kFreeText, "FreeSprite").width(170)}),
                  list<UIPartySettingItem>("SimpleList", 1, Pivot::Top, 5), answer("ConfirmButton")}))

static void askAboutMember(uint32_t question, const std::string& name, Action<> confirm) {
    askPlayer(GetLocale(question, name), confirm, GetLocale(kPartyText));
}

// Until the answer the player may have come into another group.
static void kickFromParty(const Rec<PartyPlayerInfo>& member) {
    constexpr uint32_t questionText = 10004220, doneText = 10004205;
    // The name is put into texts that may carry markup, so its tags are escaped; the row's own
    // label is verbatim and takes the plain name.
    const std::string name = escapeTags(member->NickName);
    // The group is captured before the question is shown, so the kick goes to the group in which
    // it was asked.
    askAboutMember(questionText, name, [=, group = PartyGroup::own()] {
        const auto tell = [=] {
            tellPlayer(doneText, name);
            ChatStore::instance()->AddSystemChatting(GetLocale(doneText, name));
        };
        if (group.isInRaid)
            UILogic::ServerGuildRaidPartyMemberKick(member->Cuid, group.id, member->PartySlot, tell);
        else
            UILogic::ServerPartyMemberKick(group.id, member->Cuid, tell);
    });
}

// Everybody is told of the new leader by a notice.
static void handLeadTo(const Rec<PartyPlayerInfo>& member) {
    constexpr uint32_t questionText = 10004221;
    askAboutMember(questionText, escapeTags(member->NickName), [member, party = PartyGroup::own().id] {
        UILogic::ServerPartyMasterDelegate(party, member->Cuid, {});
    });
}

void UIPartySettingItem::onWake() {
    onClick(KickButton, "UI_CloseBtn", bind(this, [this] { kickFromParty(member_); }));
    onClick(DelegateButton, "UI_ConfirmBtn", bind(this, [this] { handLeadTo(member_); }));
}

void UIPartySettingItem::SetData(const PartyGroup& group, const Rec<PartyPlayerInfo>& member) {
    member_ = member;
    const bool isLeader = member->Cuid == group.leader;
    // The leader's own row gets neither button, and without the lead the player sees none at all.
    const bool isUnderPlayer = group.isLedByPlayer() && !isLeader;
    UILogic::SetClassIcon(member->Cid, ClassSprite);
    NameLabel->setText(member->NickName);
    LeaderIcon->setActive(isLeader);
    // A party's leader can't remove the raid's leader. If the player leads a raid party of B and
    // the raid's leader C, B can be kicked and C can't.
    KickButton->setActive(isUnderPlayer && member->Cuid != group.raidLeader);
    // In a raid the lead of a party isn't handed over from here.
    DelegateButton->setActive(isUnderPlayer && !group.isInRaid);
}

void UIPartySettingPanel::Init() {
    closeSound = "UI_ConfirmBtn";
    onClick(ConfirmButton, bind<&UIPartySettingPanel::Close>(this));
    onClick(OrderDivision, "UI_CheckBox", bind(this, [this] { chooseRule(ePIDT_Sequential); }));
    onClick(FreeDivision, "UI_CheckBox", bind(this, [this] { chooseRule(ePIDT_Free); }));
    onEvent<&UIPartySettingPanel::Refresh>(this, UpdateParty, GuildRaidUpdateEvent);
}

void UIPartySettingPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
}

void UIPartySettingPanel::Refresh() {
    const PartyGroup group = PartyGroup::own();
    // The player may leave the group or be removed while the panel is open; with no members left
    // there is nothing to set.
    if (group.members.empty()) return Close();
    const auto rows = SimpleList->Refresh<UIPartySettingItem>(group.members.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(group, group.members[i].player);
    showRule(group.lootRule);
}

void UIPartySettingPanel::showRule(EPartyItemDistributionType rule) {
    // Remembered so that chooseRule can ignore a press on the rule already in force.
    CurrentType = rule;
    OrderSprite->object()->setActive(rule == ePIDT_Sequential);
    FreeSprite->object()->setActive(rule == ePIDT_Free);
}

void UIPartySettingPanel::chooseRule(EPartyItemDistributionType rule) {
    constexpr uint32_t tooSoonText = 10004216;
    constexpr double pause = 10;  // seconds
    const PartyGroup group = PartyGroup::own();
    // Both cases end silently and before the pause is looked at, so they neither bring a message
    // nor start a new pause.
    if (rule == CurrentType || !group.isLedByPlayer()) return;
    // The pause is kept in GlobalData and not in the panel, so closing and reopening the panel
    // doesn't end it.
    const auto running = GlobalData::instance().CoolTimeData.GetEtcCooltimeData(eCoolTimeType::PartySetting);
    if (running && running->CoolTimeActive())
        return tellPlayer(tooSoonText, formatText("{0:0}", running->GetRemainTime()));

    // The tick moves and the ten seconds begin when the call reports back, not at the press. Until
    // then the boxes keep showing the old rule.
    const auto done = bind(this, [this, rule] {
        showRule(rule);
        GlobalData::instance().CoolTimeData.AddEtcCoolTime(eCoolTimeType::PartySetting, pause);
    });
    if (group.isInRaid)
        UILogic::ServerGuildRaidSetPartyItemDistributionType(group.id, rule, done);
    else
        UILogic::ServerSetPartyItemDistributionType(group.id, rule, done);
}

}  // namespace halvard
