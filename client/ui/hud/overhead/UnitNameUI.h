#pragma once

// The name plate of a unit. From below: its bars, its name, its title or guild, and one sign. The board
// (InGameBoardPanel.h) hands it out, moves it and tells it of changes; Nameplate.h decides what it says.

#include "client/net/protocol/forward/party.h"
#include "client/net/protocol/forward/units.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class OverheadView;
class Sprite;
class StillGroup;
class Unit;
class WarPossessionOccupationPanel;
struct Nameplate;

class UnitNameUI : public Component {
public:
    Ref<Label> NameLabel, TitleLabel, ScanLabel, TimeLabel, TestMonsterStatLabel;
    Ref<SceneObject> NameTarget, GuildMark, AlertGuildMark, MonsterSprite;
    Ref<SceneObject> NpcTalkIconSprite, InfoSprite;
    Ref<Sprite> StatusGroup, HpSlider, MpSlider, GuildSprite, GuildBgSprite, IconSprite;
    std::vector<Ref<Sprite>> SpriteList;  // the brackets of the target: left, right
    FIELDS(UnitNameUI, NameLabel, TitleLabel, ScanLabel, TimeLabel, TestMonsterStatLabel, StatusGroup,
           NameTarget, GuildMark, AlertGuildMark, MonsterSprite, NpcTalkIconSprite, InfoSprite, HpSlider,
           MpSlider, GuildSprite, GuildBgSprite, IconSprite, SpriteList)

    uint32_t nSuid = 0;  // of the unit that has it now
    bool isScanTarget = false;

    void Show(const Ref<Unit>& unit);
    void UpdateName();
    void AddScanNumText(bool isActive, int32_t number);
    void OpenQuestPanel();  // the NPC's talk, or else its function
    Ref<SceneObject> GetOwner() const;
    float top() const { return top_; }  // above the unit's head, in the units of the UI

    // For the board
    bool isAlive() const;
    void follow(const OverheadView& view, uint32_t targetSuid,
                float lift);  // hides it when its unit has gone
    void measure();
    void takeMemberPoints(const PartyPlayerInfo& member);
    void blinkIfFighting();
    void eachSecond();

    void onWake() override;
    void onDisable() override;

private:
    void arrange(const Nameplate& plate);
    void showPoints(const Rec<CurrentHpInfo>& points);
    void walkToNpc();
    void openRelicPopup();
    Ref<WarPossessionOccupationPanel> relicPopup() const;  // while it shows this relic
    void UpdateInvincibilityTime();

    Ref<StillGroup> parts_;
    Ref<Unit> OwnerUnit;
    float NameDummyYValue = 0, top_ = 0;
    bool isTarget_ = false, isPingPong = false, followsPoints_ = false;
    Ref<WarPossessionOccupationPanel> CachingOccupationPanel;
    Ref<SceneObject> InvincibilityEffectObj;
};

}  // namespace halvard
