/*
 * Shows the castles of one type with the state of their siege, beside a tab for guilds. The panel
 * switches the tabs and has the castle group rebuild its list whenever that tab is shown. The
 * group picks the castles from the table and hands each to a row. From then on a row keeps itself
 * current, looking again every second through a timer it renews in Refresh.
 */
#include "client/spare/ui/siege/SiegeWarfareStartPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/CastleLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/services/Toasts.h"
#include "client/spare/ui/siege/SiegeGuild.h"
#include "client/ui/guild/GuildSign.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

using enum eSiegeWarfareProcess;

// The two state boxes lie on top of each other and start hidden; Refresh shows one of them at
// most.
SCREEN(SiegeWarfareStartCastleItem, "Popup/SiegeWarfare/SiegeWarfareStartCastleItem")
HINTS(SiegeWarfareStartCastleItem,
      row({heading("CastleName"), part("Guild").width(300),
           stack({stack("SiegeWarfarePlayTab", {label("ProcessLabel").centered().tint(theme::gold)}).hidden(),
                  stack("SiegeWarfareEndTab", {note("EndTimeLabel").centered()}).hidden()})
               .width(260)})
          .size(1100, 72)
          .pad(16, 10)
          .look(theme::raised))

void SiegeWarfareStartCastleItem::OnInit(Row<CastleLowData::CastleInfoInfo> castle) {
    // The sample end lies 15 seconds in the past: filled at 12:00:10, the row gets 11:59:55. It is
    // set along with CastleInfo before Refresh, which reads both.
    EndTime = UILogic::serverTime() - TimeSpan{15 * TimeSpan::perSecond};
    CastleInfo = castle;
    // A null castle is accepted and leaves the name empty.
    CastleName->setText(castle ? GetLocale(castle->CastleName) : "");
    // Drawn anew on each call, so the same castle may show another guild when the list is rebuilt.
    showSiegeGuild(Guild, uint32_t(randomInt(1, 10)), uint32_t(randomInt(1001, 1010)),
                   "길드이름" + std::to_string(randomInt(0, 100)));
    Refresh();
}

void SiegeWarfareStartCastleItem::Refresh() {
    // Refresh is called from several places besides its own timer. Without this cancel each such
    // call would start a further chain of timers, and the row would refresh more and more often.
    cancel("look again");
    after(1, "look again", [this] { Refresh(); });
    const auto process = UISiegeWarfareHelper::GetProcess(EndTime, CastleInfo);
    // Ready and Playing share one box, told apart by its text. With None both boxes and the
    // guild's sign are hidden.
    SiegeWarfarePlayTab->setActive(process == Ready || process == Playing);
    SiegeWarfareEndTab->setActive(process == End);
    Guild->object()->setActive(process != None);
    // A running siege takes precedence over a proclamation; if neither holds, the text is empty.
    ProcessLabel->setText(process == Playing ? "진행중" : isProclaimCastle ? "선포 완료" : "");
    EndTimeLabel->setText(
        formatText("공성전 종료 : {0}:{1}:{2}", EndTime.hour(), EndTime.minute(), EndTime.second()));
}

void SiegeWarfareStartCastleItem::OnNotiProclaimCurrentCastle() {
    isProclaimCastle = true;
    // Shows the proclamation at once instead of up to a second later.
    Refresh();
}

COMPONENT(SiegeWarfareGroupCastle)
HINTS(SiegeWarfareGroupCastle, column({scroll("View", {list<SiegeWarfareStartCastleItem>("CastleGrid")}),
                                       row("Buttons", {button("MoveCastleButton", "성으로 이동"),
                                                       button("MoveInnerCastleButton", "내성으로 이동"),
                                                       mainButton("ProclaimButton", "선포")})
                                           .centered()}))

void SiegeWarfareGroupCastle::OnInit() {
    std::vector<Row<CastleLowData::CastleInfoInfo>> castles;
    // Castles of other types are left out, so CastleType has to be set before this runs.
    for (const auto castle : CastleLowData::CastleInfoInfoList)
        if (eCastleType(castle->CastleType) == CastleType) castles.push_back(castle);
    CastleGrid->Show(castles, &SiegeWarfareStartCastleItem::OnInit);
    onClick(MoveCastleButton, [] { UIMgr::ShowToastMessagePanel("성으로 이동합니다 -테스트-"); });
    // Only a defender of the castle gets this button. The state is read once here and not followed
    // afterwards.
    MoveCastleButton->setActive(UISiegeWarfareHelper::GetSiegeWarfareState() ==
                                eSiegeWarfareStateType::CastleDefender);
    MoveInnerCastleButton->setActive(false);
    // Has to come after the buttons are shown or hidden, so that the row is laid out for those
    // that remain.
    Buttons->reposition();
}

SCREEN(SiegeWarfareStartPanel, "Popup/SiegeWarfare/SiegeWarfareStartPanel")
HINTS(SiegeWarfareStartPanel,
      page(title("TitleLabel", "공성전").noField(), "CloseButton",
           {row({tabs("TabList", {"성", "길드"}), space(), iconButton("InfomationButton", theme::help)}),
            stack({part("CastleGroup"),
                   column("GuildGroup",
                          {well({space()}),
                           row({checkBox("IdentificationeCheckBox", "피아 식별").noField(),
                                checkBox("CharacterNameViewCheckBox", "이름 표시").noField(), space()})})
                       .hidden()})
                .fill()}))

void SiegeWarfareStartPanel::Init() {
    onClick(CloseButton, bind<&SiegeWarfareStartPanel::Close>(this));
    onClick(InfomationButton, [] { UIMgr::Open<HelpPanel>({"공성전", "공성전 도움말 테스트"}); });
    TabList->Init(0, bind<&SiegeWarfareStartPanel::ShowTab>(this));
    // Shows and fills the castle tab right away, without relying on the tab list to report its
    // starting tab.
    ShowTab(0);
}

void SiegeWarfareStartPanel::ShowTab(int32_t tab) {
    CastleGroup->object()->setActive(tab == 0);
    GuildGroup->setActive(tab == 1);
    // The list is rebuilt on every return to the castle tab, which also renews the state of the
    // buttons below it.
    if (tab == 0) CastleGroup->OnInit();
}

}  // namespace halvard
