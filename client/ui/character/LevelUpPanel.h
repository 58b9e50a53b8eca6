#pragma once

// A new level of the player's character: what has grown, whether there are points to spend, and afterwards
// the features that are open from now on.

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/status.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

// The character as it was before.
struct LevelUpItemInfo {
    int32_t PrevMaxHP = 0, PrevMaxMP = 0;
    uint64_t PrevExp = 0;
    uint32_t PrevStatPoint = 0;
};

class LevelUpPanel : public UIBasePanel {
public:
    struct Arguments {
        LevelUpItemInfo before;
        Rec<NotiLevelUp> notice;
    };

    struct Growth {
        uint32_t statType;
        double before, now;
    };
    using Features = std::vector<Row<ContentsMenuOpenInfoLowData::ContentsMenuOpenInfoInfo>>;

    Ref<UISimpleList> StatList;
    Ref<Label> InfoLabel, AddStatPointLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(LevelUpPanel, StatList, InfoLabel, AddStatPointLabel, CloseButton)

    void Init() override;
    void Opened(const Arguments& news);
    void onFrame() override;
    PrevReturnType Prev() override;

private:
    void ShowFeaturesAndClose();

    Features MenuOpenInfoList;
    float DeleteTime = 7;  // seconds
};

class LevelUpStatItem : public Component {
public:
    Ref<Label> StatLabel, PrevLabel, CurLabel, GapLabel;
    FIELDS(LevelUpStatItem, StatLabel, PrevLabel, CurLabel, GapLabel)

    void SetStat(const LevelUpPanel::Growth& growth);
};

// The features that have opened.
class LevelupPopup : public UIBasePanel {
public:
    struct Arguments {
        LevelUpPanel::Features features;
    };

    Ref<UISimpleList> OpenContents;
    Ref<Sprite> Frame;  // as high as the list
    Ref<SceneObject> CloseButton;
    FIELDS(LevelupPopup, OpenContents, Frame, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked) { OnOpenContents(asked.features); }
    void onFrame() override;

private:
    void OnOpenContents(const LevelUpPanel::Features& features);

    float DeleteTime = 4;  // seconds
};

class LevelupPopupItem : public Component {
public:
    Ref<Sprite> IconSprite;
    Ref<Label> NameLabel;
    FIELDS(LevelupPopupItem, IconSprite, NameLabel)
};

}  // namespace halvard
