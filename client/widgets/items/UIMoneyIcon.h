#pragma once

// An amount of a currency, or of any item that is counted, beside its picture.

#include <limits>
#include <vector>

#include "engine/core/Math.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// As a limit: what the character holds.
inline constexpr uint64_t kHeldAmount = std::numeric_limits<uint64_t>::max();

// White, or red for more than the limit.
Color priceColor(uint32_t item, uint64_t amount, uint64_t limit = kHeldAmount);
// The same for a label, which keeps to what the character holds.
void colorPrice(const Label& label, uint32_t item, uint64_t amount);
// The picture of an item; none without its row.
void showItemSprite(const Ref<Sprite>& sprite, uint32_t item);
// Puts a number beside its picture, and both to a side of the widget that holds them: 0 for the left, 1 for
// the right. The number's label has to grow; one that is too long for the widget is drawn smaller.
void placeTogether(const Sprite& picture, const Label& number, float side = 0.5f);

// A price. It keeps to one side of its box, or to its middle.
//
//     CostIcon->SetPrice(row->CostItemID, row->CostItemCount);
//     if (!CostIcon->GetHasMoney()) ...
class UIMoneyIcon : public Component {
public:
    enum class PivotType { Left, Right, Center };
    enum class MoneyMark { None, Comma, Unit, Shop, Max };  // 1234567, 1,234,567, 1.23M; Shop is Comma
    enum eMoneyType : uint32_t { Florin = 101010001 };

    Ref<Sprite> SoloIconSprite;
    Ref<Label> SoloCntLabel;
    bool FixPivot = false;  // the side stays as it is
    FIELDS(UIMoneyIcon, SoloIconSprite, SoloCntLabel, FixPivot)

    PivotType CurrentPivotType = PivotType::Right;
    uint32_t ItemId = 0;
    uint64_t ItemCnt = 0;

    // With the check it is red while it is more than the maximum. An item without a row changes nothing.
    void Init(uint32_t item, uint64_t amount, PivotType pivot = PivotType::Right,
              MoneyMark mark = MoneyMark::Comma, bool check = false, uint64_t maximum = kHeldAmount);
    // Of what is free the icon is hidden, and there is always enough money.
    void SetPrice(uint32_t item, uint64_t amount) { SetPrice(item, amount, CurrentPivotType, mark_); }
    void SetPrice(uint32_t item, uint64_t amount, PivotType pivot, MoneyMark mark = MoneyMark::Comma,
                  bool check = true);
    bool GetHasMoney() const;
    uint64_t GetItemCount() const { return ItemCnt; }

private:
    void onWake() override;
    void OnItemUpdate(uint32_t item);
    void Refresh();

    MoneyMark mark_ = MoneyMark::Comma;
    uint64_t maximum_ = kHeldAmount;
    bool isChecked_ = false;
};

class MoneyItem : public Component {
public:
    Ref<Sprite> spIcon;
    Ref<Label> laNum;
    FIELDS(MoneyItem, spIcon, laNum)

    uint32_t ItemId = 0;

    void SetInit(uint32_t item, uint64_t amount);
    void ItemCntUpdata(uint64_t amount, Color color);
    uint64_t GetItemCount() const { return count_; }

private:
    uint64_t count_ = 0;
};

// Prices in several currencies, one below the other. An entry shows from its SetItemInit on.
// Nothing in the game uses it yet.
class UIMoneyIcon_New : public Component {
public:
    std::vector<Ref<MoneyItem>> listMoneyItems;
    FIELDS(UIMoneyIcon_New, listMoneyItems)

    uint64_t MaxItemCnt = kHeldAmount;

    void SetItemInit(size_t index, uint32_t item, uint64_t amount);
    void ItemCntInit();  // all are 0
    void ItemCntUpdate(uint32_t item, uint64_t amount, bool check);
};

// An entry of the HUD's strip of currencies.
class HUDPanel_SubMoneyItem : public Component {
public:
    Ref<Sprite> ItemIcon;
    Ref<Label> ItemCntLabel;
    FIELDS(HUDPanel_SubMoneyItem, ItemIcon, ItemCntLabel)

    // How much of it the character holds, or the wallet. An item without a row changes nothing.
    void SetData(uint32_t item, bool isCoin);
};

}  // namespace halvard
