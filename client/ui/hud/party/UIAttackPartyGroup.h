#pragma once

// A party of the guild's raid and its places, as the raid's screen shows them.

#include <vector>

#include "client/net/protocol/forward/guild_raid.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

struct RaidPlace {
    uint32_t party = 0, slot = 0;
    uint64_t member = 0;  // its Cuid; 0 if the place is free

    bool operator==(const RaidPlace&) const = default;
};

class UIAttackPartyItem : public Component {
public:
    Ref<SceneObject> EnableGroup, DisableGroup;  // for a member and for a free place
    Ref<SceneObject> SelectObject, SelectCancelButton, SelectChangeButton, LeaderChangeButton;
    Ref<SceneObject> ClickObject, AttackLeaderObject, PartyLeaderObject, AttackLeaderBg;
    Ref<Sprite> ClassIconSprite, LigionIcon;
    Ref<Label> NicNameLabel, LigionLabel;
    FIELDS(UIAttackPartyItem, EnableGroup, DisableGroup, SelectObject, SelectCancelButton, SelectChangeButton,
           LeaderChangeButton, ClickObject, AttackLeaderObject, PartyLeaderObject, AttackLeaderBg,
           ClassIconSprite, LigionIcon, NicNameLabel, LigionLabel)

    void SetData(const RaidPlace& place, bool isRaidLeader, bool isPartyLeader);  // not selected
    void ShowSelected(bool canExchange, bool canLead);
    const RaidPlace& place() const { return place_; }

private:
    RaidPlace place_;
};

class UIAttackPartyGroup : public Component {
public:
    static constexpr uint32_t kPlaces = 5;

    Ref<Label> TitleLabel;
    std::vector<Ref<UIAttackPartyItem>> Items;  // the leader first, free places last
    FIELDS(UIAttackPartyGroup, TitleLabel, Items)

    void SetData(const SGuildRaidInfo& raid, uint32_t party);
};

}  // namespace halvard
