#pragma once

// The skills of the character's class. While one that is learned is selected, a tap on a quick slot puts it
// there.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;
class UISkillItem;
class UISkillSubPanel;

class UISkillPanel : public UIBasePanel {
public:
    Ref<UISimpleList> Grid;
    Ref<UISkillSubPanel> SubPanel;
    Ref<SceneObject> CloseButton, TweenObject_Skill, TweenObject_SubPanel;
    FIELDS(UISkillPanel, Grid, SubPanel, CloseButton, TweenObject_Skill, TweenObject_SubPanel)

    Ref<UISkillItem> GetSkillItem(uint32_t skillTid) const;  // none unless it is listed

    void Init() override;
    void LateInit() override;
    void onEnable() override;
    void onDisable() override;

private:
    void Refresh();
    void UpdateSelectItem();
    void OnEventSelectItem(uint32_t skillTid);

    uint32_t SelectSkillTid = 0;  // 0 for none
};

}  // namespace halvard
