#pragma once

// What failed attempts have earned, and the way to the shop that takes it.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;

// Of composing cards.
class UICommonMileagePopup : public UIBasePanel {
public:
    enum class eState { Polymorph, Pet };

    struct Arguments {
        eState what = eState(-1);
    };

    Ref<UISimpleList> SimpleList;
    Ref<Label> NoticeLabel;
    Ref<SceneObject> CloseButton, BlockObject, ShotCutShopButton;
    FIELDS(UICommonMileagePopup, SimpleList, NoticeLabel, CloseButton, BlockObject, ShotCutShopButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnEventShopShotCut();

    uint32_t ItemTid = 0;  // 0: composing earns nothing
};

// Of enchanting jewels. Nothing in the game uses it yet.
class UICommonUpgradMileagePopup : public UIBasePanel {
public:
    struct Mileage {
        Ref<Sprite> ItemIcon;
        Ref<Label> NameLabel, NumLabel;
        FIELDS(Mileage, ItemIcon, NameLabel, NumLabel)
    };
    std::vector<Mileage> MileageList;  // from the first enchant grade that earns any
    Ref<SceneObject> CloseButton, CloseButton2, ShopLinkButton;
    FIELDS(UICommonUpgradMileagePopup, MileageList, CloseButton, CloseButton2, ShopLinkButton)

    void Init() override;

private:
    void OpenShop();
};

}  // namespace halvard
