/*
 * Shows the guild's members as a paged list, with tabs by legion and a switch for those who are
 * playing. Refresh fills the page: it sets buttons by the player's rank, updates the tabs, then
 * takes the members of the chosen tab, filtered and sorted, and hands them to the list, which
 * fills its rows through UIGuildGroup_ManagerItem::Init. Tabs and switch change their state and
 * run it again. The other buttons open panels or start server calls.
 */
#include "client/ui/guild/members/UIGuildGroup_Manager.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/members/LegionTabs.h"
#include "client/ui/guild/members/UIGuildJoinPanel.h"
#include "client/ui/guild/members/UIGuildLegionMangerPanel.h"
#include "client/ui/guild/members/UIGuildManagerPanel.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using eUISoundCommon::Confirm;

SCREEN(UIGuildGroup_ManagerItem, "Popup/Guild/UIGuildGroup_ManagerItem")
HINTS(UIGuildGroup_ManagerItem, memberRow(icon("IsAttendObject", theme::tick, 24)).touchable())

void UIGuildGroup_ManagerItem::Init(const GuildMemberInfo& member) {
    constexpr uint32_t noRank = 10000339, noLegion = 10000631;
    // Comes first, because the two checks after it overwrite labels it has just filled: a member
    // without a rank or in the reserve gets a text of this list's own.
    Show(member);
    if (eGuildPosition(*member.guild_position) == eGuildPosition::NoAssign)
        PositionLabel->setText(GetLocale(noRank));
    if (eGuildLegion(*member.guild_legion) == eGuildLegion::Reserve)
        LegionLabel->setText(GetLocale(noLegion));
    // Mind the negation: the tick is hidden when IsAttendanceDate is true for the member's date.
    IsAttendObject->setActive(!UIGuildHelper::IsAttendanceDate(*member.AttendanceDT));
    // Keeps the member's number, not the record. A click on the player's own row ends before the
    // sound, so the sound is played in here and not given to onClick as for the buttons below.
    onClick(object(), [cuid = *member.unit_gsn] {
        if (cuid == NetData::instance()->MainUserInfo->Cuid) return;
        SoundMgr::PlayUISound(Confirm);
        UIMgr::Open<UIGuildManagerPanel>({cuid});
    });
}

static UiBox membersPage() {
    using namespace hint;
    constexpr uint32_t onlineText = 91400085, commentText = 91400086, applicantsText = 91400087,
                       legionsText = 91400088, takeOverText = 91400089, nobodyText = 91400090;
    return column({row({LegionTabs::box("SubTabs"), space(),
                        checkBox("IsPlayingButton", onlineText, "IsPlayingOnSprite").width(190)}),
                   memberTitles(),
                   stack({well({paging<UIGuildGroup_ManagerItem>("ScrollView", "Grid")}),
                          label("EmptyLabel", nobodyText).centered().tint(theme::dim)})
                       .fill(),
                   row({button("RemainCommentButton", commentText), space(),
                        dangerButton("GuildMasterChangeButton", takeOverText).width(230),
                        button("LegionManagerButton", legionsText),
                        mainButton("JoinManagerButton", applicantsText)
                            .holding({badge(ERedDotPoints::HUD_MENU_GUILD_JOINREQUEST_TAB_BUTTON)})})})
        .gap(8);
}

COMPONENT(UIGuildGroup_Manager)
HINTS(UIGuildGroup_Manager, membersPage())

static void writeComment() {
    constexpr uint32_t longestRow = 10001239, title = 10004831, isSaved = 10004832;
    // May find no member; the input then starts empty instead of with the present comment.
    const auto me = UIGuildHelper::ownMember();
    const auto save = [](const std::string& comment) {
        MClient::GuildCommentModify(comment,
                                    UILogic::replyTo([] { tellPlayer(isSaved); }, UILogic::Wait::Unchecked));
    };
    UIMgr::ShowInputPopupPanel(GetLocale(title), me ? *me->guild_member_comment : "",
                               int32_t(LowDataMgr::GetConfigValue(longestRow, 16)), save);
}

void UIGuildGroup_Manager::Init() {
    // Starts over before it refreshes, as a place in the old list means nothing in one with other
    // members. It uses list_, which is set at the end of Init, so nothing may call it earlier:
    // LegionTabs starts at tab 0, which stands for the None it already holds, and so reports no
    // change.
    const Action<> showFromStart = bind(this, [this] {
        list_->StartOver();
        Refresh();
    });
    SubTabs->Init(showFromStart);
    onClick(IsPlayingButton, eUISoundCommon::CheckBox, bind(this, [this, showFromStart] {
                IsPlayButtonActive = !IsPlayButtonActive;
                showFromStart();
            }));
    onClick(JoinManagerButton, Confirm, [] { UIMgr::Open<UIGuildJoinPanel>(); });
    onClick(LegionManagerButton, Confirm, [] { UIMgr::Open<UIGuildLegionMangerPanel>(); });
    onClick(RemainCommentButton, Confirm, writeComment);
    onClick(GuildMasterChangeButton, Confirm, [] {
        if (const auto guild = GuildStore::instance()->m_GuildInfo)
            UIGuildHelper::ServerGuildMasterChange(guild->MasterGsn, {});
    });
    list_ = UIPaging::Create<UIGuildGroup_ManagerItem>(ScrollView, Grid);
}

// The master's absence becomes long enough while the player looks on.
void UIGuildGroup_Manager::onEnable() {
    // Refresh leaves this button alone; its state comes from this check.
    start(every(1, [this] { GuildMasterChangeButton->setActive(UIGuildHelper::mayTakeOverGuild()); }));
}

void UIGuildGroup_Manager::Refresh() {
    const auto rank = MyCurrentPosition();
    // Compares by the order of the enum, so the ranks have to stay declared from low to high.
    JoinManagerButton->setActive(rank >= eGuildPosition::Commander);
    LegionManagerButton->setActive(rank == eGuildPosition::Master);
    IsPlayingOnSprite->setActive(IsPlayButtonActive);
    // Comes before GetItemInfos: it may drop a legion that is no longer open, and the members must
    // be those of the tab that is then marked.
    SubTabs->Refresh();
    const auto members = GetItemInfos();
    EmptyLabel->setActive(members.empty());
    list_->Show(members, &UIGuildGroup_ManagerItem::Init);
}

Records<GuildMemberInfo> UIGuildGroup_Manager::GetItemInfos() const {
    auto members = SubTabs->members();
    // Filters before sorting, so that only the rows to be shown are sorted.
    if (IsPlayButtonActive) std::erase_if(members, [](const auto& member) { return !*member->gameplay; });
    UIGuildHelper::sortMembers(members);
    return members;
}

}  // namespace halvard
