#pragma once

// What members have bought from the guild: the sales whose proceeds the master has still to settle, and all
// of them.

#include "client/game/rules/guild/GuildStorage.h"
#include "client/ui/guild/storage/UIGuildStorageGroup_Base.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;
class UIMoneyIcon;

class UIGuildStorageGroup_CalculatorItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemName, PositionLabel, NicNameLabel, SellTimeLabel, RemailTimeLabel;
    Ref<Sprite> ClassIconSprite;
    Ref<UIMoneyIcon> CostMoneyIcon, CalculMoneyIcon;  // what was paid, and what the storage gets
    FIELDS(UIGuildStorageGroup_CalculatorItem, ItemIcon, ItemName, PositionLabel, NicNameLabel, SellTimeLabel,
           RemailTimeLabel, ClassIconSprite, CostMoneyIcon, CalculMoneyIcon)

    void SetData(const GuildSale& sold);  // with the time that is left to settle it
    void SetData(const Rec<GuildStorageSellHistoryInfo>& purchase);

private:
    void ShowGood(const auto& sale);
    void ShowPurchase(const Rec<GuildStorageSellHistoryInfo>& purchase);
};

class UIGuildStorageGroup_Calculator
    : public GuildStorageList<UIGuildStorageGroup_CalculatorItem, GuildSale> {
public:
    Ref<SceneObject> CalculatorButtton, DisableCalculatorButton;  // for the master, for all others
    Ref<Label> SellCompletCntLabel;
    Ref<UIMoneyIcon> CalculatorMoney;
    FIELDS(UIGuildStorageGroup_Calculator, CalculatorButtton, DisableCalculatorButton, SellCompletCntLabel,
           CalculatorMoney)

    void Init() override;
    void Refresh() override;
    std::string TabName() const override;

private:
    std::vector<GuildSale> Entries() const override;
    void OnEventCalculatorButtton();
    Routine Enumerator_AllCalculator(std::vector<uint64_t> sales);

    RoutineHandle settling_;
};

class UIGuildStorageGroup_SellRecord
    : public GuildStorageList<UIGuildStorageGroup_CalculatorItem, Rec<GuildStorageSellHistoryInfo>> {
public:
    std::string TabName() const override;

private:
    Records<GuildStorageSellHistoryInfo> Entries() const override;
};

// No tax has been raised yet.
class UIGuildStorageGroup_TaxRecord : public UIGuildStorageGroup_Base {
public:
    std::string TabName() const override;
};

}  // namespace halvard
