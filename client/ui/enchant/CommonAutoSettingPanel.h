#pragma once

// What the automatic choice may take.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Toggle;

class CommonAutoSettingPanel : public UIBasePanel {
public:
    std::vector<Ref<Toggle>> Kinds, ItemGrades, EnchantGrades;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(CommonAutoSettingPanel, Kinds, ItemGrades, EnchantGrades, CancelButton, ConfirmButton)

    void Init() override;
    void LateInit() override;  // shows the saved choice

private:
    void Save();
};

}  // namespace halvard
