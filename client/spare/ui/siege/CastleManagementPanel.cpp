/*
 * Runs a panel of four main tabs, two of which have tabs of their own. A main tab shows the group
 * with its index and, for records and ranking, sets up the inner tabs, whose callbacks fill the
 * lists. Records come from fixed samples. Rankings are drawn from RankingStore at once and again
 * when a request to the server succeeds. The order of the groups in the layout, the tab captions
 * and the indices in OnClickMainTab must stay in step.
 */
#include "client/spare/ui/siege/CastleManagementPanel.h"

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/game/rules/rankings/RankingCalls.h"
#include "client/game/rules/rankings/RankingLists.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/siege.h"
#include "client/spare/ui/siege/SiegeGuild.h"
#include "client/ui/guild/GuildSign.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(CastleManageRankingGuildItem, "Popup/Castle/CastleManageRankingGuildItem")
HINTS(CastleManageRankingGuildItem, absent({"RankinGapScoreSprite", "RankGapScoreLabel"}),
      rankingRow({part("Guild").width(300), label("RecordLabel").width(260).lines(2).centered()}).height(64))

static std::string withLevel(uint32_t level, const std::string& name) {
    // An empty name gives an empty text rather than a level standing alone.
    return name.empty() ? "" : GetLocale(texts::levelAndName, level, name);
}

// Takes guild and player records alike, since both carry the same guild fields. Without a guild
// name both mark ids become 0, whatever the record holds, so no mark is asked for where there is
// no guild.
static GrowthRankingInfo placeOf(const auto& entry) {
    return {.Ranking = entry.uiRanking,
            .GuildIconTID = entry.strGuildName->empty() ? 0 : *entry.uiGuildMarkIconID,
            .GuildIconBgTID = entry.strGuildName->empty() ? 0 : *entry.uiGuildMarkBackgroundID,
            .GuildName = withLevel(entry.uiGuildLevel, entry.strGuildName)};
}

void CastleManageRankingGuildItem::ShowGuild(const Rec<SSiegeRankingGuild>& place) {
    ShowPlace(placeOf(*place), false);
    RecordLabel->setText(formatText("공성전 전적 점수\n{0}", *place->ullGuildCastleWarPoint));
}

void CastleManageRankingGuildItem::ShowKills(const Rec<SSiegeRankingUser>& place) {
    // The guild half is filled the same way as for a guild ranking; the character's own fields are
    // added on top.
    GrowthRankingInfo info = placeOf(*place);
    // The record carries experience, not a level, so the level is looked up from it.
    info.NickName = withLevel(LowDataMgr::GetLevel(place->ullExp), place->strNickName);
    info.CharacterClassID = place->uiCid;
    ShowPlace(info, false);
    RecordLabel->setText(formatText("킬 수(개인) : {0:N0} ", *place->uiKillCount));
}

SCREEN(CastleManageRecordItem, "Popup/Castle/CastleManageRecordItem")
HINTS(CastleManageRecordItem,
      row({label("TakeTimeLabel"), label("CastleNameLabel"), part("WinGuild").width(400)})
          .height(72)
          .pad(16, 8)
          .look(theme::raised))

void CastleManageRecordItem::OnInit(const RecordItem& record) {
    // The date is counted from the server's present time: a value of 3 gives the date three days
    // from now, so the samples move along with the calendar.
    TakeTimeLabel->setText((UILogic::serverTime() + TimeSpan::fromDays(record.days)).text());
    CastleNameLabel->setText(record.CastleName);
    showSiegeGuild(WinGuild, record.GuildIcon, record.GuildIconBg, record.WinGuildName);
}

static UiBox castlePage() {
    using namespace hint;
    // A plain row with nothing but a caption, for the groups that have no data behind them.
    const auto sample = [](const char* text) {
        return row({caption(text)}).height(72).pad(16, 8).look(theme::raised);
    };
    // Each call adds a column to Groups, so the order of the calls below decides which index a
    // group gets.
    const auto group = [](std::string_view name, const UiBoxes& boxes) {
        return column(name, boxes).as("Groups");
    };
    return page(
        title("TitleLabel", "성 관리").noField(), "CloseButton",
        {part("MainTabList"),
         stack({group("Castles", {row({sample("백작성"), iconButton("InfomationButton", theme::help)}),
                                  sample("공작성"), space()}),
                group("Shop", {sample("전리품 상점"), space()}),
                group("Records",
                      {part("RecordTabs"), scroll("View", {list<CastleManageRecordItem>("RecordGrid")})}),
                group("Ranking", {part("RankingTabs"),
                                  scroll("View", {list<CastleManageRankingGuildItem>("RankingGrid")})})})
             .fill()});
}

SCREEN(CastleManagementPanel, "Popup/Castle/CastleManagementPanel")
HINTS(CastleManagementPanel, castlePage())

void CastleManagementPanel::Init() {
    onClick(CloseButton, bind<&CastleManagementPanel::Close>(this));
    onClick(InfomationButton, [] { UIMgr::Open<HelpPanel>({"성 정보 도움말", ""}); });
    // The captions follow the order of Groups: castles, shop, records, ranking.
    MainTabList->InitDefault({"성 정보", "전리품 상점", "공성전 기록", "공성전 랭킹"},
                             bind<&CastleManagementPanel::OnClickMainTab>(this));
}

void CastleManagementPanel::OnClickMainTab(int32_t idx) {
    // Positions in Groups and in the main tab captions; both change if a tab is inserted before
    // them.
    constexpr int32_t records = 2, ranking = 3;
    // Exactly one group stays visible for an index from 0 to 3.
    for (size_t i = 0; i < Groups.size(); ++i) Groups[i]->setActive(int32_t(i) == idx);
    // The inner tabs are set up anew on each visit to their main tab, not once in Init.
    if (idx == records)
        RecordTabs->InitDefault({"백작성", "공작성"}, bind<&CastleManagementPanel::ShowRecords>(this));
    if (idx == ranking)
        RankingTabs->InitDefault({"길드", "킬 수\n(개인)"}, bind<&CastleManagementPanel::OnClicSubTab>(this));
}

void CastleManagementPanel::ShowRecords(int32_t castleType) {
    using Records = std::vector<CastleManageRecordItem::RecordItem>;
    // The fields are filled by position, and the background comes before the icon: in the first
    // sample 1001 is the background and 1 the icon. showSiegeGuild takes them the other way round.
    const Records earls = {{3, 1001, 1, "길드1", "백작성1"}, {5, 1002, 2, "길드2", "백작성2"}},
                  dukes = {{3, 1003, 3, "길드1", "공작성1"}, {5, 1004, 4, "길드2", "공작성2"}};
    RecordGrid->Show(castleType == 0 ? earls : dukes, &CastleManageRecordItem::OnInit);
}

void CastleManagementPanel::OnClicSubTab(int32_t idx) {
    // The stored ranking is drawn first, so the list need not wait for the server. If the request
    // fails, that list simply stays.
    ShowRanking();
    // The reply does not say which list it was for. ShowRanking looks at the tab selected by then,
    // so a late guild reply on the player tab redraws the players.
    const Action<bool> show = bind(this, [this](bool success) {
        if (success) ShowRanking();
    });
    idx == 0 ? UILogic::Siege_RankingGuildList(show) : UILogic::Siege_RankingUserList(show);
}

void CastleManagementPanel::ShowRanking() {
    const auto store = RankingStore::instance();
    // Both rankings share one grid and one row type; only the method that fills the row differs.
    if (RankingTabs->SelectIndex() == 0)
        RankingGrid->Show(store->SiegeRankingGuildList, &CastleManageRankingGuildItem::ShowGuild);
    else
        RankingGrid->Show(store->SiegeRankingUserList, &CastleManageRankingGuildItem::ShowKills);
}

}  // namespace halvard
