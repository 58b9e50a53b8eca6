#pragma once

// New cards that the player may keep, or exchange while there is time.

#include <map>

#include "client/game/rules/cards/CardExchange.h"
#include "client/ui/cards/CardGroup_Base.h"

namespace halvard {

class CardItem;
class Grid;
class Label;
class ScrollView;
class UIMoneyIcon;
class UIPaging;

class CardGroup_CardChangeItem : public Component {
public:
    Ref<CardItem> Card;
    Ref<Label> NameLabel, RemainCountLabel, RemainTimeLabel;
    Ref<SceneObject> RemainTimeObject, NoChangeObject;
    Ref<UIMoneyIcon> MoneyIcon;
    Ref<SceneObject> ConfirmButton, RetryButton, ChangeListInfoButton, CollectionInfoButton;
    FIELDS(CardGroup_CardChangeItem, Card, NameLabel, RemainCountLabel, RemainTimeLabel, RemainTimeObject,
           NoChangeObject, MoneyIcon, ConfirmButton, RetryButton, ChangeListInfoButton, CollectionInfoButton)

    uint32_t Gsn = 0, Tid = 0;

    void SetData(const CardKind& kind, const PendingCard& card);
};

class CardGroup_CardChange : public CardGroup_Base {
public:
    Ref<ScrollView> Wrapper;
    Ref<Grid> WrapperGrid;
    Ref<SceneObject> EmptyLabel, CardChangeButton;
    FIELDS(CardGroup_CardChange, Wrapper, WrapperGrid, EmptyLabel, CardChangeButton)

    void Init() override;
    void Refresh() override;

    void onEnable() override;
    void onDisable() override { awaited_.clear(); }

private:
    Routine followTheClock();
    void bindButtons(const Ref<CardGroup_CardChangeItem>& row);
    bool isTooSoon();
    void exchange(uint32_t gsn);
    void showExchange(uint32_t gsn, bool isChanged);
    void OnEventCardChangeButton();

    // Cards under exchange, by Gsn, as they were before: the show is to reveal what has become of them.
    std::map<uint32_t, PendingCard> awaited_;
    double nextClick_ = 0;
    Ref<UIPaging> list_;
};

}  // namespace halvard
