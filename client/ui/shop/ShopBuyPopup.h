#pragma once

// Asks how many of a product, and sells them at the price that is touched.

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/shop.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/QuantityEntry.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class Label;
class Table;
class UICommonCalculatorPanel;
class UIShopCoinItem;
class UIShopItem;
class UISimpleList;
namespace InGamePurchaseHelper {
enum class ePossibleBuyCostType;
}

class ShopBuyPopup : public UIBasePanel {
public:
    struct Arguments {
        Row<ShopLowData::ShopInfoInfo> product = {};
    };

    Ref<SceneObject> BlockObject, CloseButton;  // the first is behind the popup; touching it closes
    Ref<Label> InfoLabel, buyCheckLabel, CntLabel;
    Ref<Table> EditCntGroup;  // how many
    Ref<SceneObject> MinusButton, AddButton, AddButton10, AddButtonMax, ClearButton;
    Ref<UISimpleList> ButtonList;  // a price tag for each way to pay
    Ref<UICommonCalculatorPanel> CalculatorPanel;
    Ref<SceneObject> CalculatorCloser;
    FIELDS(ShopBuyPopup, BlockObject, CloseButton, InfoLabel, buyCheckLabel, CntLabel, EditCntGroup,
           MinusButton, AddButton, AddButton10, AddButtonMax, ClearButton, ButtonList, CalculatorPanel,
           CalculatorCloser)

    static UiBox boxWith(const UiBox& tile, const UiBox& prices);  // of a derived class

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);

protected:
    using Cost = Row<ShopLowData::ShopCostInfo>;
    using Possible = InGamePurchaseHelper::ePossibleBuyCostType;

    virtual void UpdateData() = 0;  // shows the prices of Count() units
    virtual void Buy(Cost cost) = 0;
    // As tags of this class. The function tells whether the price on one can be paid.
    template <class Tag>
    void ShowPrices(Possible (*check)(const Tag&, Cost, int32_t count));
    void Refresh();
    bool HasRoom() const;  // tells the player otherwise
    // For the reply. It is shown even if this popup is gone by then.
    Action<Rec<ResShopBuy>, bool> Bought();

    Row<ShopLowData::ShopInfoInfo> SelectTable;
    int32_t Count() const { return int32_t(entry_.Value); }

private:
    void DataUpdate(int64_t next);
    void OnEventBuyButton(Cost cost, Possible possible);
    void ShowCalculator(bool shown);

    QuantityEntry entry_;
};

class UIShopItemBuyPanel : public ShopBuyPopup {
public:
    Ref<UIShopItem> ShopItem;
    FIELDS(UIShopItemBuyPanel, ShopItem)

    void OnLinkCashShopCashTab();  // leaves for the page of the shop's own currency

    void Opened(const Arguments& asked);

protected:
    void UpdateData() override;
    void Buy(Cost cost) override;
};

class UIShopCoinItemBuyPanel : public ShopBuyPopup {
public:
    Ref<UIShopCoinItem> ShopItem;
    Ref<SceneObject> ReDemandButton;  // while bought goods have not arrived
    FIELDS(UIShopCoinItemBuyPanel, ShopItem, ReDemandButton)

    void Init() override;
    void Opened(const Arguments& asked);
    void Close() override;

protected:
    void UpdateData() override;
    void Buy(Cost cost) override;

private:
    void Send(Cost cost, const std::string& password);
    void OnEventReDemandButton();
};

}  // namespace halvard
