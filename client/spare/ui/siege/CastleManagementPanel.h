/*
 * Declares the castle panel and the two kinds of row its lists repeat. The panel owns the tabs and
 * grids and decides what they show, while the rows only turn a record into labels and a guild
 * sign.
 */
#pragma once

// What a guild that holds a castle looks after. Only the ranking comes from the server yet; the other tabs
// show samples.

#include "client/net/protocol/forward/siege.h"
#include "client/ui/rankings/RankingRow.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class GuildSign;
class Label;
class UIDynamicTab;
class UISimpleList;

// Place, guild and name are shown by the base row; this class adds just the score or kill text and
// serves both rankings.
class CastleManageRankingGuildItem : public RankingRow {
public:
    Ref<Label> RecordLabel;
    FIELDS(CastleManageRankingGuildItem, RecordLabel)

    void ShowGuild(const Rec<SSiegeRankingGuild>& place);
    void ShowKills(const Rec<SSiegeRankingUser>& place);
};

class CastleManageRecordItem : public Component {
public:
    // Filled by position, so swapping the two icon fields would still compile and mix up the
    // marks. The texts are bare pointers and must outlive the record, as string literals do.
    struct RecordItem {
        int days;
        uint32_t GuildIconBg, GuildIcon;
        const char *WinGuildName, *CastleName;
    };
    Ref<Label> TakeTimeLabel, CastleNameLabel;
    Ref<GuildSign> WinGuild;
    FIELDS(CastleManageRecordItem, TakeTimeLabel, CastleNameLabel, WinGuild)

    void OnInit(const RecordItem& record);
};

class CastleManagementPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, InfomationButton;
    Ref<UIDynamicTab> MainTabList, RecordTabs, RankingTabs;
    std::vector<Ref<SceneObject>> Groups;  // castles, shop, sieges, ranking
    Ref<UISimpleList> RecordGrid, RankingGrid;
    FIELDS(CastleManagementPanel, CloseButton, InfomationButton, MainTabList, RecordTabs, RankingTabs, Groups,
           RecordGrid, RankingGrid)

    void Init() override;

private:
    void OnClickMainTab(int32_t idx);
    // Takes the index of the inner tab: 0 shows the earl's castles, any other value the duke's.
    void ShowRecords(int32_t castleType);
    void OnClicSubTab(int32_t idx);
    void ShowRanking();
};

}  // namespace halvard
