#pragma once

// The gold at the top of the HUD, and the list of all goods that hangs from it.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class UICommonAllGoodsPopup;

class HudMoney : public Component {
public:
    Ref<SceneObject> Florin, GoodsInfoButton;
    Ref<Label> FlorinLabel;
    Ref<UICommonAllGoodsPopup> GoodsPopupInfo;
    FIELDS(HudMoney, Florin, GoodsInfoButton, FlorinLabel, GoodsPopupInfo)

    void showGoods(bool show);

    void onWake() override;
    void onEnable() override { Refresh(); }

private:
    void Refresh();
};

}  // namespace halvard
