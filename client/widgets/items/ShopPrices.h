#pragma once

// The price tags of shop products. An amount is red while the character has less.

#include <optional>

#include "client/data/ShopRecords.h"
#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/objects/Component.h"

namespace halvard {

class Grid;
class Label;
class Sprite;

// In a currency of the game or in real money, free, or for watching an advertisement.
class UIShopMoneyItem : public Component {
public:
    Ref<SceneObject> RealMoneyObject, InGameMoneyObject, ADSpriteObj, BuyInfoLabelObj;
    Ref<Sprite> RealMoneySprite, InGameMoneySprite;
    Ref<Label> RealMoenyLabel, InGameMoneyLabel, InGameMoneyCenterLabel;
    FIELDS(UIShopMoneyItem, RealMoneyObject, InGameMoneyObject, ADSpriteObj, BuyInfoLabelObj, RealMoneySprite,
           InGameMoneySprite, RealMoenyLabel, InGameMoneyLabel, InGameMoneyCenterLabel)

    void SetData(Row<ShopLowData::ShopCostInfo> cost, uint64_t quantity);
    uint32_t GetCostInfoTid() const { return CostInfoTid; }

private:
    void ShowInGamePrice(uint32_t item, uint64_t amount);

    uint32_t CostInfoTid = 0;
};

// In the coin shop: also staked, or in dollars that are paid in two coins.
class UIShopCoinMoneyItem : public Component {
public:
    Ref<SceneObject> CoinMoneyObject, SecondCoinMoneyObject, InGameMoneyObject, FreeObject;
    Ref<Grid> CoinMoneyGrid;
    Ref<Sprite> CoinMoneySprite, SecondCoinMoneySprite, InGameMoneySprite;
    Ref<Label> CoinNameLabel, CoinStakingLabel, CoinMoenyLabel, SecondCoinMoenyLabel, InGameMoneyLabel,
        FreeLabel;
    Ref<SceneObject> buyButton;  // set by a host whose button it is the face of
    Ref<SceneObject> buyButtonDivisionSprite;
    FIELDS(UIShopCoinMoneyItem, CoinMoneyObject, SecondCoinMoneyObject, InGameMoneyObject, FreeObject,
           CoinMoneyGrid, CoinMoneySprite, SecondCoinMoneySprite, InGameMoneySprite, CoinNameLabel,
           CoinStakingLabel, CoinMoenyLabel, SecondCoinMoenyLabel, InGameMoneyLabel, FreeLabel, buyButton,
           buyButtonDivisionSprite)

    void SetData(Row<ShopLowData::ShopCostInfo> cost, int32_t count);
    uint32_t GetCostInfoTid() const { return CostInfoTid; }
    // Of a price in dollars. False until the web service has answered.
    bool isCoveredByWallet() const;

private:
    void ShowStake(Row<ShopLowData::ShopCostInfo> cost);
    void AskCoinPrices(Row<ShopLowData::ShopCostInfo> cost, uint64_t count);
    void ShowCoinPrices(const CoinInfoByDollarData& answer);

    uint32_t CostInfoTid = 0;
    std::optional<CoinInfoByDollar> DollarPrice;
    uint32_t question_ = 0;  // answers to earlier ones are dropped
};

}  // namespace halvard
