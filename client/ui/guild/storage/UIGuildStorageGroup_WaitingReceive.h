/*
 * Two tabs of the guild storage are declared here, both built on GuildStorageList, which pairs a
 * row component with a type of record. The list gives its tab's name and supplies the records
 * through Entries; the row takes one record in SetData.
 */
#pragma once

// What the guild has won from monsters: what a leader can still take into the storage, and each kill.

#include "client/game/rules/guild/GuildStorage.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

class Label;
class UIItemIcon;
class UISimpleList;

class UIGuildStorageGroup_WaitingReceiveItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel, MonsterNameLabel, GetDataTimeLabel, RemainDataTimeLabel;
    Ref<SceneObject> GetButton;
    FIELDS(UIGuildStorageGroup_WaitingReceiveItem, ItemIcon, ItemNameLabel, MonsterNameLabel,
           GetDataTimeLabel, RemainDataTimeLabel, GetButton)

    void SetData(const Rec<GuildStorageAcquireInfo>& loot);
};

// The record named for the base, the one that Entries yields and the one that SetData of the row
// takes have to agree, so change them together.
class UIGuildStorageGroup_WaitingReceive
    : public GuildStorageList<UIGuildStorageGroup_WaitingReceiveItem, Rec<GuildStorageAcquireInfo>> {
public:
    std::string TabName() const override;

private:
    Records<GuildStorageAcquireInfo> Entries() const override;
};

class UIGuildStorageGroup_GetRecordItem : public Component {
public:
    Ref<UISimpleList> RewardSimpleList;
    Ref<Label> MonsterNameLabel, GetDataTimeLabel;
    Ref<SceneObject> ContributionButton;
    FIELDS(UIGuildStorageGroup_GetRecordItem, RewardSimpleList, MonsterNameLabel, GetDataTimeLabel,
           ContributionButton)

    void SetData(const GuildKill& kill);

private:
    // Gets the number of the kill alone, so anything else about it has to be looked up by that
    // number.
    void ShowShares(uint64_t kill);
};

class UIGuildStorageGroup_GetRecord : public GuildStorageList<UIGuildStorageGroup_GetRecordItem, GuildKill> {
public:
    std::string TabName() const override;

private:
    std::vector<GuildKill> Entries() const override;
};

}  // namespace halvard
