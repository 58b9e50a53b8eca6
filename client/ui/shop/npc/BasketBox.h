#pragma once

// The middle of a shop where several products are bought at once: what lies in the basket, what it costs, and
// the button that buys it.
//
//     column("Basket", basketBox({"+10", "+100"}))

#include "client/game/rules/shop/ProductBasket.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"

namespace halvard {

class ChosenThings;
class UIMoneyIcon;

class BasketBox : public Component {
public:
    Ref<ChosenThings> Chosen;
    std::vector<Ref<UIMoneyIcon>> Prices;
    Ref<SceneObject> BuyButton;
    FIELDS(BasketBox, Chosen, Prices, BuyButton)

    struct Texts {
        uint32_t empty, question, bought;
    };
    // `add` gets the number of an add button. `ended` is called after each purchase, also a refused one.
    void Init(const Texts& texts, Action<size_t> add, Action<> ended);

    ProductBasket basket;
    void Show();                                           // whenever that has changed
    void Add(const ShopProduct& product, uint64_t units);  // none: the player is told to choose one
    void Set(const ShopProduct& product, uint64_t units);
    void Clear();

private:
    void ShowAfter(std::optional<BasketRefusal> refusal);
    void AskToBuy();
    Routine BuyItem();

    Texts texts_{};
    Action<> ended_;
};

namespace hint {

UiBoxes basketBox(const std::vector<Caption>& additions);

}  // namespace hint
}  // namespace halvard
