/*
 * Declares three layers: a panel that switches tabs, a group that lists castles of one type, and a
 * row that follows the siege of one castle. Data flows downwards through the OnInit methods, and
 * only the row keeps a timer.
 */
#pragma once

// The castles before a siege, and the guilds that fight. The server does not tell of sieges yet: names, marks
// and times are samples.

#include "client/data/tables/Forward.h"
#include "client/spare/game/siege/UISiegeWarfareHelper.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class GuildSign;
class Label;
class Table;
class UISimpleList;
class UIToggleTab;

class SiegeWarfareStartCastleItem : public Component {
public:
    Ref<SceneObject> SiegeWarfarePlayTab, SiegeWarfareEndTab;
    Ref<Label> CastleName, ProcessLabel, EndTimeLabel;
    Ref<GuildSign> Guild;
    FIELDS(SiegeWarfareStartCastleItem, SiegeWarfarePlayTab, SiegeWarfareEndTab, CastleName, ProcessLabel,
           EndTimeLabel, Guild)

    bool isProclaimCastle = false;

    void OnInit(Row<CastleLowData::CastleInfoInfo> castle);
    // Marks this row's castle as proclaimed and redraws it; other rows are not touched.
    void OnNotiProclaimCurrentCastle();

    // Brings the row up to date as soon as it is enabled and starts its one-second wait afresh.
    void onEnable() override { Refresh(); }

private:
    void Refresh();  // each second

    // Kept from OnInit because Refresh needs both again on each tick. The castle may be null.
    Row<CastleLowData::CastleInfoInfo> CastleInfo;
    DateTime EndTime;
};

class SiegeWarfareGroupCastle : public Component {
public:
    Ref<UISimpleList> CastleGrid;
    Ref<Table> Buttons;
    Ref<SceneObject> MoveCastleButton, MoveInnerCastleButton, ProclaimButton;
    FIELDS(SiegeWarfareGroupCastle, CastleGrid, Buttons, MoveCastleButton, MoveInnerCastleButton,
           ProclaimButton)

    eCastleType CastleType = eCastleType::Earl;

    // Reads CastleType, so another type than the default earl has to be set before the call. It
    // may be called repeatedly and rebuilds the list each time.
    void OnInit();
};

class SiegeWarfareStartPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton, InfomationButton, GuildGroup;
    Ref<UIToggleTab> TabList;
    Ref<SiegeWarfareGroupCastle> CastleGroup;
    FIELDS(SiegeWarfareStartPanel, CloseButton, InfomationButton, GuildGroup, TabList, CastleGroup)

    void Init() override;

private:
    void ShowTab(int32_t tab);
};

}  // namespace halvard
