#pragma once

// The members of the character's party, or of its party in the guild's raid, and how they share their loot.
// Its leader can change that, remove members and, outside a raid, hand the lead over.

#include "client/net/protocol/forward/party.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;
struct PartyGroup;

class UIPartySettingItem : public Component {
public:
    Ref<SceneObject> LeaderIcon, KickButton, DelegateButton;
    Ref<Sprite> ClassSprite;
    Ref<Label> NameLabel;
    FIELDS(UIPartySettingItem, LeaderIcon, KickButton, DelegateButton, ClassSprite, NameLabel)

    void SetData(const PartyGroup& group, const Rec<PartyPlayerInfo>& member);

    void onWake() override;

private:
    Rec<PartyPlayerInfo> member_;
};

class UIPartySettingPanel : public UIBasePanel {
public:
    Ref<SceneObject> ConfirmButton, OrderDivision, FreeDivision;
    Ref<Sprite> OrderSprite, FreeSprite;
    Ref<UISimpleList> SimpleList;
    FIELDS(UIPartySettingPanel, ConfirmButton, OrderDivision, FreeDivision, OrderSprite, FreeSprite,
           SimpleList)

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void showRule(EPartyItemDistributionType rule);
    void chooseRule(EPartyItemDistributionType rule);

    EPartyItemDistributionType CurrentType{};
};

}  // namespace halvard
