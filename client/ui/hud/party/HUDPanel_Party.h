#pragma once

// The members of the character's party, or of its party in the guild's raid, and the invitations of others.

#include "client/net/protocol/forward/party.h"
#include "client/ui/hud/party/HUDPanel_PartyItem.h"

namespace halvard {

class Grid;
class UIToggleTab;

class HUDPanel_Party : public Component {
public:
    Ref<UIToggleTab> HpBuffToggle;
    Ref<Grid> PartyGrid;
    std::vector<Ref<HUDPanel_PartyItem>> PartyItems;
    Ref<SceneObject> PartyAddButton, PartyExitButton, PartySettingButton, AttackPartyButton;
    Ref<SceneObject> GroupObject;    // everything; hidden while the character is alone
    Ref<SceneObject> IsPartyObject;  // what needs members
    Ref<SceneObject> PartyGroupBg, RaidGroupBg;
    FIELDS(HUDPanel_Party, HpBuffToggle, PartyGrid, PartyItems, PartyAddButton, PartyExitButton,
           PartySettingButton, AttackPartyButton, GroupObject, IsPartyObject, PartyGroupBg, RaidGroupBg)

    void onWake() override;
    void onEnable() override;

private:
    void Refresh();
    void InvitationCreateParty(const Rec<NotiInvitationCreateParty>& notice);
    void InvitationParty(const Rec<NotiInvitationParty>& notice);
    void OnEventHpBuffToggle(int32_t tab);

    ePartyStatus CurrentPartyStatusType = ePartyStatus::Hp;
};

}  // namespace halvard
