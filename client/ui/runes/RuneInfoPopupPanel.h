#pragma once

// The rune guide: a page for the sets, the main options, the options of each class and the sub options. All
// but the first have a tab for each grade.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class ScrollView;
class Sprite;
class UISimpleList;
class UIToggleTab;

class RuneInfoPopupItem : public Component {
public:
    struct OptionUIInfo {
        Ref<SceneObject> TitleParent;
        Ref<Label> OptionTitle, OptionName;
        FIELDS(OptionUIInfo, TitleParent, OptionTitle, OptionName)
    };
    Ref<Sprite> RuneSprite, BgSprite;
    Ref<Label> RuneNameLabel;
    std::vector<OptionUIInfo> OptionUIInfos;
    FIELDS(RuneInfoPopupItem, RuneSprite, BgSprite, RuneNameLabel, OptionUIInfos)

    void SetData(Row<SoulLowData::SoulHelpInfoInfo> row);
};

class RuneInfoPopupPanel : public UIBasePanel {
public:
    Ref<UIToggleTab> MainTabs, SubTabs;
    Ref<ScrollView> View;
    Ref<UISimpleList> Items;
    Ref<SceneObject> CloseButton;
    FIELDS(RuneInfoPopupPanel, MainTabs, SubTabs, View, Items, CloseButton)

    void Init() override;
    void LateInit() override;

private:
    void Turn(int32_t& tab, int32_t to);
    void RefreshUI();

    int32_t mainTab_ = 0, subTab_ = 0;
};

}  // namespace halvard
