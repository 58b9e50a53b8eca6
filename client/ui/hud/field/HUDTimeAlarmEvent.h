#pragma once

// The time that is left in a dungeon, or until the guild's raid there ends.

#include <optional>
#include <string>

#include "client/data/tables/Forward.h"
#include "client/game/rules/dungeons/DungeonTimes.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/core/Math.h"
#include "engine/objects/Component.h"
#include "engine/text/DateTime.h"

namespace halvard {

class Label;

// A time, with the sign for it.
class HUDTimeTextItem : public Component {
public:
    Ref<Label> TextLabel;
    FIELDS(HUDTimeTextItem, TextLabel)

    void AddText(const std::string& text);
    const std::string& GetText() const;
    void SetColor(Color color);
};

class HUDTimeAlarmEvent : public Component {
public:
    Ref<HUDTimeTextItem> TimeTextItem;
    FIELDS(HUDTimeAlarmEvent, TimeTextItem)

    std::string GetTimeTextItem() const;  // empty while it is hidden
    // What it counts down; none for other groups of dungeons.
    std::optional<DungeonTime> timeLeftIn(uint32_t dungeonGroup) const;

    void onWake() override;
    void onEnable() override;

private:
    void Refresh();
    void RefreshIfChanged(const std::vector<Rec<UnitDungeonInfo>>& changed);
    void OnCallBackTimeAlarmEvent();
    void showRaidTime();
    void show(uint32_t seconds);
    DungeonTime timeLeft() const;

    Row<StageLowData::DungeonInfoInfo> DungeonInfo;  // none where no time is counted
    bool isLobby_ = false;                           // in which it stands still
    Rec<GuildDungeonInfo> NetGuildDungeonInfo;
    Rec<UnitDungeonInfo> NetDungeonInfo;
    DateTime FixedServerTime;  // when the server told of it last
};

}  // namespace halvard
