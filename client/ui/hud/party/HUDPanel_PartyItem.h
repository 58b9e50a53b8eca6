#pragma once

// A member of the character's party on the HUD.

#include "client/ui/party/PartyGroup.h"
#include "engine/objects/Component.h"

namespace halvard {

class Bar;
class Label;
class ScrollView;
class Sprite;
class UISimpleList;
struct Buff;

enum class ePartyStatus { Hp, Buff };  // what the rows show of the members

class HUDPanel_PartyItem : public Component {
public:
    Ref<Sprite> ClassIconSprite;
    Ref<SceneObject> LeaderSprite, RaidLeaderSprite, TeleportButton, MoveButton;
    Ref<Label> NameLabel;
    std::vector<Ref<SceneObject>> PartyStatusObjects;  // by ePartyStatus
    Ref<Bar> HpSlider, MpSlider;
    Ref<ScrollView> BuffScrollView;
    Ref<UISimpleList> BuffSimpleList;
    Ref<SceneObject> BuffNoneObject;
    FIELDS(HUDPanel_PartyItem, ClassIconSprite, LeaderSprite, RaidLeaderSprite, TeleportButton, MoveButton,
           NameLabel, PartyStatusObjects, HpSlider, MpSlider, BuffScrollView, BuffSimpleList, BuffNoneObject)

    void SetData(const PartyGroup& group, const PartyGroup::Member& member, ePartyStatus status);
    void UpdateMyStatus();  // the player's own points change without a notice to the party

    void onWake() override;

private:
    bool isPlayer() const;
    void showName();
    void OnBuffRefresh();
    std::vector<Buff> shownBuffs() const;
    void OnEventTeleportButton();
    void OnEventMoveButton();

    PartyGroup::Member member_;
    std::string NickName;  // as it was last laid out
    bool isInRaid_ = false;
    uint32_t raidParty_ = 0;
};

}  // namespace halvard
