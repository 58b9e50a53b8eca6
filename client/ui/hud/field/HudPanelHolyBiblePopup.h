#pragma once

// Tells a player who has no holy bible what it grants, and leads to the shop.

#include "engine/objects/Component.h"

namespace halvard {

class UISimpleList;

class HudPanelHolyBiblePopup : public Component {
public:
    static constexpr uint32_t bible = 340010001;
    static bool hasBible();

    Ref<SceneObject> CancelButton, ShopLinkButton;
    Ref<UISimpleList> StatInfoGrid;
    FIELDS(HudPanelHolyBiblePopup, CancelButton, ShopLinkButton, StatInfoGrid)

    void onWake() override;
    void onEnable() override;
    void onLateFrame() override;
};

}  // namespace halvard
