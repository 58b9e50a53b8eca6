/*
 * Draws the front page of the player's guild and turns its taps into server calls or further
 * panels. The layout functions use the names from the FIELDS lists, so the two must change
 * together. Init wires the buttons and the join toggle once, while Refresh reads the guild record
 * from GuildStore and redraws the alerts, then the facts, then the state of the buttons.
 * IsInterServer decides what is shut: texts, join type, attendance, donation, leaving and
 * dissolving are closed while it is set. UIGuildPanel passes that flag through BaseInit before it
 * calls Refresh.
 */
#include "client/ui/guild/window/UIGuildGroup_Main.h"

#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildAlerts.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildEntry.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/guild/joining/UIGuildMarkPanel.h"
#include "client/ui/guild/window/GuildTextBox.h"
#include "client/ui/guild/window/UIGuildAlertPanel.h"
#include "client/ui/guild/window/UIGuildAttendRewardPanel.h"
#include "client/ui/guild/window/UIGuildBenefitPanel.h"
#include "client/ui/guild/window/UIGuildDonationPanel.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

using enum eGuildLegion;
using eUISoundCommon::Confirm;

UiBox alertRow() {
    using namespace hint;
    return row({note("IdLabel").width(24).centered(), guildMark(40), label("GuildNameLabel").verbatim(),
                note("CountLabel").width(64).right()})
        .pad(8, 6)
        .gap(8)
        .look(theme::raised);
}

UiBox aboutGuild() {
    using namespace hint;
    constexpr uint32_t changeText = 91400010, benefitText = 91400011;
    const UiBox mark = stack({picture("BackIcon", 120).mayBeEmpty(), picture("FrontIcon", 84).mayBeEmpty()});
    // Both badges are filed under the one name InterServerRedDotArr, so that ActiveButton can hide
    // them together on an inter-server. A badge on another button that is shut there belongs in
    // the same list.
    const auto badges = [](UiBox button, ERedDotPoints point) {
        return button.holding({badge(point).as("InterServerRedDotArr")});
    };
    constexpr uint32_t attendText = 91400012, rewardsText = 91400013, donateText = 91400014,
                       attendedText = 91400015;
    using enum ERedDotPoints;
    return column({row({mark.size(120), column({heading("GuildNameLabel").verbatim(), label("GuildLvLabel"),
                                                smallButton("IconChangeButton", changeText).width(0)})
                                            .centered()}),
                   row({gauge("ExpSlider"), note("GuildExpRateLabel").width(44).right()}),
                   note("GuildExpLabel").centered(), button("GuildBenefitButton", benefitText).width(0),
                   divider(), row({caption(attendedText), label("AttendCount").right()}),
                   badges(mainButton("AttendButton", attendText).width(0), HUD_MENU_GUILD_TAB_ATTENDANCE),
                   button("AttendRewardButton", rewardsText).width(0),
                   badges(mainButton("DonationButton", donateText).width(0), HUD_MENU_GUILD_TAB_DONATION)})
        .width(320)
        .gap(10);
}

UiBox offices() {
    using namespace hint;
    // The value serves twice: it makes the label's name unique and gives its place in InfoLabels.
    // Leader2 is 4, so its label is named Info_4 and GuildInfoUpdate reaches it as
    // InfoLabels[Leader2].
    const auto fact = [](uint32_t name, UIGuildGroup_Main::eLabelType value) {
        const UiBox text = label("Info_" + std::to_string(value)).verbatim().as("InfoLabels", value);
        return row({caption(name).tint(theme::dim).width(130), text});
    };
    using enum UIGuildGroup_Main::eLabelType;
    constexpr uint32_t legion2 = 10004747, master = 10004790, members = 91400016, rank = 91400017,
                       experience = 91400018;
    // Cells run row by row, with the leaders on the left and the facts on the right. The captions
    // of the four legions are consecutive text ids, from 10004747 for Leader2 to 10004750 for
    // Leader5. The blank fills the right side of the fourth row; without it Leader5 would slip in
    // beside Leader4.
    return grid(2, {fact(master, Leader), fact(members, Member), fact(legion2, Leader2), fact(rank, Rank),
                    fact(legion2 + 1, Leader3), fact(experience, Exp), fact(legion2 + 2, Leader4), blank(),
                    fact(legion2 + 3, Leader5)})
        .gap(6);
}

UiBox guildTexts() {
    using namespace hint;
    constexpr uint32_t joining = 91400023, openToAll = 91400024, onApplication = 91400025,
                       leaveText = 91400026, dissolveText = 91400027;
    const auto written = [](std::string_view name, GuildTextBox::Kind kind) {
        return part<GuildTextBox>(name).fill().with<GuildTextBox>(
            [kind](GuildTextBox& box) { box.TextKind = kind; });
    };
    // The two buttons can share one spot because ActiveButton never shows both: the master gets
    // the one for dissolving, other members the one for leaving, and on an inter-server neither is
    // there.
    const UiBox leaving =
        stack({dangerButton("DissolutionButton", dissolveText), dangerButton("LeaveGuildButton", leaveText)});
    return column({offices(), written("Introduction", GuildTextBox::Kind::Introduction),
                   written("Notice", GuildTextBox::Kind::Notice),
                   row({caption(joining).tint(theme::dim).width(80),
                        tabs("JoinTypeToggle", {openToAll, onApplication}).scaled(0.75f), space(), leaving})})
        .gap(10)
        .fill();
}

UiBox enemies() {
    using namespace hint;
    constexpr uint32_t enemiesText = 91400030, manageText = 91400031, nobodyText = 91400032;
    // The text for an empty list lies over the list itself, and CreateAlertitems shows it only
    // when there are no rows. The button needs its UISimpleWidgetColor, since ActiveButton fetches
    // that part to set the colour.
    return column({row({caption(enemiesText).tint(theme::gold), note("AlertCountLabel").right()}),
                   stack({well({scroll("AlertView", {list<UIGuildGroup_MainItem>("Alerts")})}),
                          label("EmptyLabelObject", nobodyText).centered().tint(theme::dim)})
                       .fill(),
                   button("AlertManagerButton", manageText).with<UISimpleWidgetColor>().width(0)})
        .width(290)
        .gap(10);
}

// The result can be empty, so Init, Refresh and OnEventJoinType test it before they read the
// guild.
Rec<GuildInfo> ownGuildInfo() {
    return GuildStore::instance()->m_GuildInfo;
}

// By name, for labels
std::string nameOfLeader(eGuildLegion legion) {
    // A legion without a leader gives a dash, which also replaces the name of a leader who has
    // lost the post.
    const auto leader = UIGuildHelper::leaderOf(legion);
    return leader ? *leader->nickname : "-";
}

void tellInPopup(uint32_t text, const std::string& title = {}) {
    UIMgr::ShowPopupPanel(title, GetLocale(text), {});
}

void ask(uint32_t question, uint32_t yes, const Action<>& confirm) {
    constexpr uint32_t cancel = 10000002;
    // The labels go in as cancel, then yes, but the actions as confirm, then the empty one for
    // cancelling.
    UIMgr::ShowPopupPanel("", GetLocale(question), GetLocale(cancel), GetLocale(yes), confirm, [] {});
}

void dissolveGuild() {
    constexpr uint32_t holdsRelic = 10021041, hasMembers = 10004734, question = 10004732, yes = 10000266,
                       notInTheDungeon = 10004815, isDissolved = 19000063;
    const uint64_t guild = ownGuildInfo()->GuildGsn;
    if (findBy(RelicStore::instance()->listHolyThingInfo, &HolyThingInfo::guild_gsn, guild))
        return refuseWith(holdsRelic);
    // The player counts as a member too, so a list of one may be dissolved and a list of two is
    // refused before the question is even asked.
    if (GuildStore::instance()->GuildMemberInfos.size() > 1) return tellInPopup(hasMembers);
    ask(question, yes, [guild] {
        // The dungeon is checked after the yes, not before the question, because the player can
        // enter it while the popup stands open.
        if (UIGuildHelper::IsGuildDungeonStage()) return tellPlayer(notInTheDungeon);
        MClient::GuildDestroy(guild,
                              UILogic::replyTo([] { tellPlayer(isDissolved); }, UILogic::Wait::Unchecked));
    });
}

void leaveOwnGuild() {
    constexpr uint32_t question = 10004733, yes = 10000267, notInTheDungeon = 10004816, hasLeft = 19000064;
    // The guild's number is copied out when the question is asked, so the answer still concerns
    // that guild if the store changes in the meantime.
    ask(question, yes, [guild = *ownGuildInfo()->GuildGsn] {
        if (UIGuildHelper::IsGuildDungeonStage()) return tellPlayer(notInTheDungeon);
        MClient::GuildWithdraw(guild,
                               UILogic::replyTo([] { tellPlayer(hasLeft); }, UILogic::Wait::Unchecked));
    });
}

void attend() {
    constexpr uint32_t joinedToday = 19000606;
    // Someone who joined today is told why attendance is refused. A day already attended ends
    // silently on the next line, as ActiveButton makes the button unusable by the same date check.
    if (UIGuildHelper::IsJoinDayCheck()) return tellPlayer(joinedToday);
    if (!UIGuildHelper::IsAttendanceDate(*UIGuildHelper::ownMember()->AttendanceDT)) return;
    MClient::GuildAttendance(ownGuildInfo()->GuildGsn, UILogic::replyTo([] {}, UILogic::Wait::Unchecked));
}

// For the master only; the others are told so.
template <class Screen>
void openIfMaster(ArgumentsOf<Screen> arguments = {}) {
    constexpr uint32_t notTheMaster = 10004798;
    // The check sits here because ActiveButton leaves these buttons open to members who are not
    // the master: a tap must reach this line for them to get the message.
    if (UIGuildHelper::GetGuildMyPosition() != eGuildPosition::Master) return refuseWith(notTheMaster);
    UIMgr::Open<Screen>(std::move(arguments));
}

// What other guilds would stumble over in texts of old.
void cleanTexts(const GuildInfo& guild) {
    UIGuildHelper::GuildSettings settings(guild);
    // When both texts pass the check, nothing is sent. If only one fails, both are still run
    // through RemoveSCReturnStr, and the settings go to the server as a whole, with the other
    // values as the guild record has them.
    if (UILogic::IsWhitePossibleChattingMecro(settings.NoticeMsg) &&
        UILogic::IsWhitePossibleChattingMecro(settings.Introduce))
        return;
    settings.NoticeMsg = UILogic::RemoveSCReturnStr(settings.NoticeMsg);
    settings.Introduce = UILogic::RemoveSCReturnStr(settings.Introduce);
    UIGuildHelper::ServerGuildInfoModify(settings);
}

}  // namespace

COMPONENT(UIGuildGroup_MainItem)
HINTS(UIGuildGroup_MainItem,
      absent({"RankBgSprite", "RankLabel", "LeaderNicnameLabel", "GuildDescLabel", "AlertMark"}), alertRow())

void UIGuildGroup_MainItem::Init(const GuildEntry& guild, size_t number) {
    Show(guild);
    // Written after Show, so that the plain name stands whatever Show has put into this label.
    GuildNameLabel->setText(guild.GuildName);
    IdLabel->setText(std::to_string(number));
}

COMPONENT(UIGuildGroup_Main)
HINTS(UIGuildGroup_Main, row({aboutGuild(), guildTexts(), enemies()}).gap(theme::margin))

void UIGuildGroup_Main::Init() {
    onClick(DissolutionButton, "UI_Warning", dissolveGuild);
    onClick(LeaveGuildButton, "UI_Warning", leaveOwnGuild);
    onClick(AttendButton->object(), Confirm, attend);
    onClick(DonationButton->object(), Confirm, [] { UIMgr::Open<UIGuildDonationPanel>(); });
    onClick(AttendRewardButton, Confirm, [] { UIMgr::Open<UIGuildAttendRewardPanel>(); });
    onClick(GuildBenefitButton, Confirm, [] { UIMgr::Open<UIGuildBenefitPanel>(); });
    onClick(AlertManagerButton, Confirm, [] { openIfMaster<UIGuildAlertPanel>(); });
    onClick(IconChangeButton->object(), Confirm,
            [] { openIfMaster<UIGuildMarkPanel>({UIGuildMarkPanel::ePanelType::Change}); });

    const auto guild = ownGuildInfo();
    if (!guild) return;
    // The toggle has two places, open to all at 0 and on application at 1, in the order of the
    // tabs in guildTexts. Any JoinType other than 0 is therefore folded to 1.
    JoinTypeToggle->InitNoSound(int32_t(*guild->JoinType != 0),
                                bind<&UIGuildGroup_Main::OnEventJoinType>(this));
    // Only the master's client corrects the texts. This stays out of Refresh, which runs on every
    // guild update while the tab shows, and would there send the texts again as long as they
    // failed the check.
    if (IsMaster()) cleanTexts(*guild);
}

void UIGuildGroup_Main::Refresh() {
    const auto guild = ownGuildInfo();
    // The guild can vanish while the page is open, for instance after leaving it. The whole guild
    // window closes then, not just this tab, and nothing below is reached without a record.
    if (!guild || !UIGuildHelper::ownLevel()) return UIPanelCloser::Close<UIGuildPanel>();
    CreateAlertitems();
    GuildInfoUpdate(*guild);
    ActiveButton();
}

void UIGuildGroup_Main::CreateAlertitems() {
    constexpr uint32_t countText = 10004726;
    const auto most = UIGuildHelper::mostAlerts();
    auto alerts = UIGuildHelper::alertsInForce();
    // The oldest alerts come first, and sorting has to precede the cut so that the latest ones are
    // dropped. With room for 10 and 12 in force, the rows are numbered 1 to 10, the two newest are
    // missing, and the count reads 10 as well.
    std::ranges::stable_sort(alerts, {},
                             [](const auto& alert) { return UILogic::GetDate(alert->alert_reg_dt); });
    if (alerts.size() > most) alerts.resize(most);
    const auto rows = Alerts->Refresh<UIGuildGroup_MainItem>(alerts.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->Init(GuildEntry(*alerts[i]), i + 1);
    EmptyLabelObject->setActive(alerts.empty());
    AlertCountLabel->setText(GetLocale(countText, alerts.size(), most));
}

void UIGuildGroup_Main::GuildInfoUpdate(const GuildInfo& guild) {
    constexpr uint32_t peopleText = 10000639, rankText = 10000262, unranked = 10000633;
    const auto store = GuildStore::instance();
    const auto level = LowDataMgr::GetGuildLevelInfo(guild.ullExp);
    // The record holds the total experience, and the level row holds the total at which that level
    // starts. With a total of 12500, a start of 10000 and a need of 5000, the label shows 2500 out
    // of 5000.
    const std::string exp = UILogic::GetCommaCount(guild.ullExp - level->GuildTotalExp);
    // Capped at 1, so that surplus experience shows as a full bar and 100 percent.
    const float rate = std::min(UIGuildHelper::GetGuildExpRate(guild.ullExp), 1.f);
    UIGuildHelper::SetGuildMark(guild.MarkIconId, FrontIcon);
    UIGuildHelper::SetGuildMark(guild.MarkBackId, BackIcon);
    GuildNameLabel->setText(guild.GuildName);
    GuildLvLabel->setText(GetLocale(texts::level, level->GuildLevel));
    ExpSlider->setValue(rate);
    GuildExpRateLabel->setText(formatText("{0:P0}", rate));
    GuildExpLabel->setText(exp + " / " + UILogic::GetCommaCount(level->NeedGuildExp));
    // No attendance record counts as nobody attending today.
    const auto counts = store->GuildAttendanceCntInfo_;
    AttendCount->setText(std::to_string(counts ? *counts->today_cnt : 0) + GetLocale(peopleText));

    if (const auto master = store->GetGuildMemberInfo(guild.MasterGsn))
        InfoLabels[Leader]->setText(master->nickname);
    InfoLabels[Member]->setText(
        formatText("{0}/{1}", store->GuildMemberInfos.size(), level->GuildMemberCount));
    InfoLabels[Rank]->setText(guild.totalranking != 0u ? GetLocale(rankText, *guild.totalranking)
                                                       : GetLocale(unranked));
    InfoLabels[Exp]->setText(exp);
    for (const auto& [label, legion] :
         {std::pair(Leader2, Legion2), {Leader3, Legion3}, {Leader4, Legion4}, {Leader5, Legion5}})
        InfoLabels[label]->setText(nameOfLeader(legion));
    // Brings the toggle in line with the record on each refresh, so a change made elsewhere shows
    // up here too.
    JoinTypeToggle->VisualSet(int32_t(*guild.JoinType != 0));
    for (const auto& text : {Introduction, Notice}) text->Show(guild, IsMaster() && !IsInterServer);
}

void UIGuildGroup_Main::ActiveButton() {
    const auto me = UIGuildHelper::ownMember();
    const bool isMaster = IsMaster();
    JoinTypeToggle->SetButtonColliderActive(isMaster && !IsInterServer);
    DissolutionButton->setActive(isMaster && !IsInterServer);
    LeaveGuildButton->setActive(!isMaster && !IsInterServer);
    // Without an own member record there is no attendance date to test, so the button stays
    // unusable.
    AttendButton->setUsable(!IsInterServer && me && UIGuildHelper::IsAttendanceDate(*me->AttendanceDT));
    DonationButton->setUsable(!IsInterServer);
    IconChangeButton->setUsable(!IsInterServer);
    // For members who are not the master this button only looks switched off: its touch area stays
    // enabled, and openIfMaster answers the tap. On an inter-server the touch area goes as well.
    AlertManagerButton->get<UISimpleWidgetColor>()->SetOnOffColor(isMaster && !IsInterServer);
    AlertManagerButton->get<TouchArea>()->setEnabled(!IsInterServer);
    // Badges are only ever hidden here. Off an inter-server they are left as they are, since
    // turning them on is not this page's decision.
    for (const auto& badge : InterServerRedDotArr)
        if (IsInterServer) badge->setActive(false);
}

void UIGuildGroup_Main::OnEventJoinType(int32_t inIndex) {
    const auto guild = ownGuildInfo();
    if (!guild) return;
    SoundMgr::PlayTableSound("UI_CheckBox", eSoundLayer::All);
    UIGuildHelper::GuildSettings settings(*guild);
    // The old value must be read before JoinType is overwritten. The last callback uses it to put
    // the toggle back: if the guild was at 0 and the player tapped 1, the toggle returns to 0.
    const auto before = int32_t(settings.JoinType != 0);
    settings.JoinType = uint32_t(inIndex);
    UIGuildHelper::ServerGuildInfoModify(settings, {},
                                         bind(this, [this, before] { JoinTypeToggle->VisualSet(before); }));
}

}  // namespace halvard
