#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class CoreDropList;
class Label;
class UISimpleList;

// A monster, or the floor on which those below it live.
class UIWorldMapMonsterListItem : public Component {
public:
    struct Data {
        uint32_t AreaTid = 0;     // of a floor
        uint32_t MonsterTid = 0;  // 0 for a floor
    };

    Ref<SceneObject> TitleObject, DescObject, SelectSprite;
    Ref<Label> NumLabel, TitleLabel, DescLabel;
    FIELDS(UIWorldMapMonsterListItem, TitleObject, DescObject, SelectSprite, NumLabel, TitleLabel, DescLabel)

    void SetData(const Data& data, uint32_t chosen);
};

// The monsters of an area, with their facts, drops and haunts.
class UIWorldMapMonsterListPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t area = 0;
    };

    Ref<SceneObject> CloseButton, CloseButton2, TargetPositionButton;
    Ref<Label> TitleLabel;
    Ref<UISimpleList> MonsterList, InfoList;
    Ref<CoreDropList> RewardList;
    FIELDS(UIWorldMapMonsterListPanel, CloseButton, CloseButton2, TargetPositionButton, TitleLabel,
           MonsterList, InfoList, RewardList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Choose(uint32_t monster);
    void ShowPosition();

    std::vector<UIWorldMapMonsterListItem::Data> monsters_;
    uint32_t SelectMonsterTid = 0;
};

// A monster with the ways to it and to its area. Nothing in the game uses it yet.
class UIWorldMapMonsterItem : public Component {
public:
    Ref<SceneObject> InfoButton, ImmediateButton, ClickButton, SelectSprite;
    Ref<Label> TitleLabel;
    FIELDS(UIWorldMapMonsterItem, InfoButton, ImmediateButton, ClickButton, SelectSprite, TitleLabel)

    Action<uint32_t> ClickAction;  // hears of the monster

    void SetData(uint32_t monster, uint32_t area);
    void SetSelect(uint32_t chosen);

    void onWake() override;

private:
    void AskForTeleport();

    uint32_t MonsterTid = 0, AreaTid = 0;
};

}  // namespace halvard
