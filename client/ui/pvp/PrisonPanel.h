#pragma once

// The officer who takes hunters to the prison, for a price.

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIPage.h"
#include "engine/core/Rec.h"

namespace halvard {

class UIMoneyIcon;

class PrisonPanel : public UIPage {
public:
    Ref<SceneObject> ClickButton, CloseButton, InfomationButton;
    Ref<UIMoneyIcon> Price;
    FIELDS(PrisonPanel, ClickButton, CloseButton, InfomationButton, Price)

    void Init() override;
    void LateInit() override;

private:
    void OnClickEnterButton();
    void OnConfirmCallBack();

    Row<TeleportLowData::TelelportInfoInfo> _TeleportInfo;  // none without its row in the configuration
};

}  // namespace halvard
