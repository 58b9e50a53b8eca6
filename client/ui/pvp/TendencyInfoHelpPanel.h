#pragma once

// What the grades of tendency grant, and what crimes lead to.

#include "client/ui/pvp/Tendency.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Grid;
class ScrollView;

struct TendencyItemInfo {
    bool isMain;  // the heading of a type, which begins with this grade
    UIPVPHelper::TendencyGrade Info;
};

class TendencyInfoItem : public Component {
public:
    Ref<SceneObject> TendencyImgObj, TendencyPointDeco;
    Ref<Sprite> TypeSprite;
    Ref<Label> TypeLabel, TendencyBuffLabel;
    FIELDS(TendencyInfoItem, TendencyImgObj, TendencyPointDeco, TypeSprite, TypeLabel, TendencyBuffLabel)

    void InitItem(const TendencyItemInfo& entry);
};

class TendencyInfoHelpPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(TendencyInfoHelpPanel, CloseButton, ScrollView, Grid)

    void Init() override;
    void LateInit() override;
};

class CrimeInfoHelpPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(CrimeInfoHelpPanel, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
