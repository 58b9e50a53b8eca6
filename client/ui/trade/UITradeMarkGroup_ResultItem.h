#pragma once

// A trade that is done, or whose proceeds can be collected.

#include <optional>
#include <string>

#include "client/widgets/layout/Hints.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;

struct MarketDeal {
    uint64_t MarketGsn = 0;
    uint32_t Tid = 0;
    uint32_t ItemType = 0;
    uint64_t ItemCnt = 0;
    uint32_t Enchant = 0;
    uint32_t CostTid = 0;
    uint64_t Price = 0;                     // that was asked
    std::optional<uint64_t> NetPrice = {};  // of it the seller gets so much
    std::string Time;
};

class UITradeMarkGroup_ResultItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel, TimeLabel;
    Ref<UIMoneyIcon> PriceMoney, NetMoney;
    Ref<SceneObject> NumButton;
    FIELDS(UITradeMarkGroup_ResultItem, ItemIcon, NameLabel, TimeLabel, PriceMoney, NetMoney, NumButton)

    void SetData(const MarketDeal& deal);
};

namespace hint {

// Names what stands in the lines below it; without a text for it there is no second price.
UiBox dealHeader(uint32_t priceText, uint32_t netPriceText = 0);

}  // namespace hint

}  // namespace halvard
