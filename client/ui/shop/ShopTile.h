#pragma once

// A product among others, with its prices and limits. The item shop and the coin shop differ in the price
// tags and in what opens at a touch.

#include "client/data/tables/Forward.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/core/Rec.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class Sprite;

class ShopTile : public Component {
public:
    Ref<Label> TitleLabel, NoteLabel, SaleLabel, LockLabel;
    Ref<Sprite> IconSprite, EventSprite;
    Ref<SceneObject> InfoButton, MileageNoticeButton, SaleTag, LockObject, LvLockSprite, BuyLockSprite;
    Ref<UISimpleList> MoneyList;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(ShopTile, TitleLabel, NoteLabel, SaleLabel, LockLabel, IconSprite, EventSprite, InfoButton,
           MileageNoticeButton, SaleTag, LockObject, LvLockSprite, BuyLockSprite, MoneyList,
           RedDotObjectPaging)

    static UiBox boxWith(const UiBox& prices);  // of a derived class

    void SetData(Row<ShopLowData::ShopInfoInfo> product);

    void onWake() override;

protected:
    virtual void ShowPrices() = 0;
    virtual void Open() = 0;  // the popup that buys it

    Row<ShopLowData::ShopInfoInfo> SelectTable;

private:
    void ShowDiscount(std::string& notes);

    bool IsLockButton = false;
};

class UIShopItem : public ShopTile {
public:
    FIELDS(UIShopItem)

protected:
    void ShowPrices() override;
    void Open() override;
};

class UIShopCoinItem : public ShopTile {
public:
    Ref<Label> RedemandLabel;  // in place of the prices while bought goods have not arrived
    FIELDS(UIShopCoinItem, RedemandLabel)

protected:
    void ShowPrices() override;
    void Open() override;
};

}  // namespace halvard
