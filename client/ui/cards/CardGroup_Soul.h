/*
 * Declares the page on which souls are chosen by slot, worn and removed. The tab decides slot_,
 * and the list, icons and stats are all drawn by Refresh.
 */
#pragma once

// The souls of cards, worn in five slots.

#include "client/game/rules/cards/CardSouls.h"
#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardSoulIconItem;
class CardSoulItem;
class Grid;
class ScrollView;
class UIPaging;
class UISimpleList;
class UIToggleTab;

class CardGroup_Soul : public CardGroup_Base {
public:
    Ref<UIToggleTab> SoulSubTabs;
    Ref<ScrollView> SoulItemScrollView;
    Ref<Grid> SoulItemGrid;
    std::vector<Ref<CardSoulIconItem>> Slots;
    Ref<UISimpleList> SoulStatusList;
    Ref<SceneObject> AllReleaseButton, InfomationButton;
    FIELDS(CardGroup_Soul, SoulSubTabs, SoulItemScrollView, SoulItemGrid, Slots, SoulStatusList,
           AllReleaseButton, InfomationButton)

    void Init() override;
    void Refresh() override;

private:
    void ShowTab(int32_t tab);
    void ShowSoul(CardSoulItem& row, const CardSoul& soul);
    void Wear(CardSoul soul);
    void Release(uint32_t slot);
    void ReleaseAll();
    void ReleaseFrom(uint32_t slot, bool hasReleased);
    // More than a query: when it returns true it has already told the player to wait.
    bool isTooSoon(std::string_view key) const;

    uint32_t slot_ = 1;  // whose souls are listed
    // Created in Init, so ShowTab and Refresh can't run before it.
    Ref<UIPaging> SoulListPaging;
};

}  // namespace halvard
