/*
 * Declares the tab of past fights and the row that shows one of them. The tab decides which fights
 * appear and in what order, and a row only shows the fight it was given and opens its details. The
 * check boxes and their states are kept together in filters_, which Refresh reads whenever one of
 * them changes.
 */
#pragma once

// The latest fights of the player, newest first, by how they ended.

#include <array>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/pvp.h"
#include "client/ui/pvp/PVPRecordPanel.h"

namespace halvard {

class Grid;
class GuildSign;
class Label;
class RedDotObject_Paging;
class ScrollView;
class Sprite;
class UIPaging;

class PVPRecordItem : public Component {
public:
    Ref<Label> DayLabel, ResultLabel, PVPTargetName, TargetServer;
    Ref<Sprite> ResultSprite, PVPTargetClassSprite;
    Ref<GuildSign> TargetGuild;
    Ref<SceneObject> DetailButton;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(PVPRecordItem, DayLabel, ResultLabel, PVPTargetName, TargetServer, ResultSprite,
           PVPTargetClassSprite, TargetGuild, DetailButton, RedDotObjectPaging)

    void InitItem(const Rec<PvpListInfo>& fight);

private:
    void SetView();
    void OnOpenDetailPanel();

    // The fight this row shows now. InitItem replaces it, so work that finishes later must hold
    // its own copy.
    Rec<PvpListInfo> NetPVPListInfo;
};

class PVPGroup_Record : public PVPGroup_Base {
public:
    Ref<SceneObject> WinCheckBox, HelpCheckBox, LoseCheckBox, PVPSettingButton, HelpButton, NoneContentsText;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(PVPGroup_Record, WinCheckBox, HelpCheckBox, LoseCheckBox, PVPSettingButton, HelpButton,
           NoneContentsText, ScrollView, Grid)

    void Init() override;
    void onWake() override;

private:
    // Filled by position with the box and its result; isOn is left out there and starts as true.
    struct Filter {
        Ref<SceneObject> box;
        EPvpResult result;
        bool isOn = true;
    };
    void Refresh();
    // Tells whether the check boxes let this fight through.
    bool isShown(const Rec<PvpListInfo>& fight) const;

    // Filled in onWake, and the click handlers refer to its elements, so it must not become a
    // container that moves them.
    std::array<Filter, 3> filters_;
    Ref<UIPaging> list_;
};

}  // namespace halvard
