/*
 * Declares a popup that pairs tabs with offers and lists the products of an offer as items. The
 * popup holds the rows of the offers and the number of the selected one, while an item holds the
 * one offer and the one product it stands for. The shared frame, with its closing button, comes
 * from LiveEventPanel.
 */
#pragma once

// The offers that are open to the character, a tab for each.

#include "client/game/rules/events/CustomEventMgr.h"
#include "client/ui/events/LiveEventPanel.h"

namespace halvard {

class Label;
class Picture;
class Sprite;
class UIMoneyIcon;

// A product of an offer.
class EventProductItem : public Component {
public:
    Ref<Label> NameLabel, LabelInfo, LabelLimit;
    Ref<Sprite> ShopIcon, EventSticker;
    Ref<UIMoneyIcon> GoodsPrice;
    Ref<SceneObject> Buttton_Detail, BuyButton, BuyCompleteButton;
    FIELDS(EventProductItem, NameLabel, LabelInfo, LabelLimit, ShopIcon, EventSticker, GoodsPrice,
           Buttton_Detail, BuyButton, BuyCompleteButton)

    void Show(CustomEventMgr::OfferRow offer, uint32_t product);  // hidden for 0

    void onWake() override;

private:
    void UpdateData();
    void StartPurchase();

    CustomEventMgr::OfferRow offer_;
    Row<ShopLowData::ShopInfoInfo> product_;
};

class EventProductTab : public UIDynamicTab {
public:
    FIELDS(EventProductTab)

    void ShowTime(size_t place, const std::string& left);
};

class EventProductPopUp : public LiveEventPanel {
public:
    Ref<EventProductTab> EventTab;
    Ref<Picture> BgTexture;
    Ref<Label> LabelTime;
    std::vector<Ref<EventProductItem>> EventProductItems;
    FIELDS(EventProductPopUp, EventTab, BgTexture, LabelTime, EventProductItems)

    void OnLinkCashShopCashTab();  // leaves for the page of the shop's own currency

    void Init() override;
    void onEnable() override;

protected:
    // LiveEventPanel::LateInit calls this, but not when it closes the panel at once, so other
    // methods can't count on its having run.
    void ShowTabs() override;

private:
    void TabObjectClk(int32_t tab);
    Routine KeepTime();
    void ShowTimes();
    void ShowBadges();

    std::vector<CustomEventMgr::OfferRow> listPopUpProductInfo;
    // Unsigned and starting at 0, so it has no value for "no tab"; the list needs entries before
    // it is indexed with this.
    size_t SelectIdx = 0;
};

}  // namespace halvard
