#pragma once

// What others offer on the market: first what is recommended and what the player has marked; then things by
// their kind, their enchant levels, and the offers themselves, of which one can be bought.

#include "client/game/rules/trade/MarketLists.h"
#include "client/ui/trade/UITradeMarketPanel.h"

namespace halvard {

class Grid;
class Label;
class ScrollView;
class UIPaging;
class UISearchPanel;
class UITradeMarkGroup_BuyMainItem;

class UITradeMarkGroup_Buy : public UITradeMarkGroup_Base {
public:
    enum class eStep { None, Enchant, Detail };  // kinds of things, levels of one, its offers

    // A button that orders the offers by a price, and turns the order round.
    struct SellOrder {
        Ref<SceneObject> Button, On, UpSprite, DownSprite;
        FIELDS(SellOrder, Button, On, UpSprite, DownSprite)
    };

    Ref<UIToggleTab> MainTabs, SubTabs;
    Ref<SceneObject> SubTabGroup, SubTabCloseButton;

    Ref<SceneObject> MainGroup;
    std::vector<Ref<UITradeMarkGroup_BuyMainItem>> MainLeaderItems;
    Ref<ScrollView> MarkScrollView;
    Ref<halvard::Grid> MarkGrid;
    Ref<Label> MarkCountLabel;
    Ref<SceneObject> NoMarkLabel;

    Ref<SceneObject> ItemGroup, GoodsHeader, OfferHeader, EmptyLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    SellOrder SellOrderObject, PieceSellOrderObject;

    Ref<UISearchPanel> SearchPanel;
    Ref<SceneObject> InitButton, PrevButton, RefreshObject, RefreshButton, PageGroup, MinusButton, PlusButton;
    Ref<Label> PageLabel;
    FIELDS(UITradeMarkGroup_Buy, MainTabs, SubTabs, SubTabGroup, SubTabCloseButton, MainGroup,
           MainLeaderItems, MarkScrollView, MarkGrid, MarkCountLabel, NoMarkLabel, ItemGroup, GoodsHeader,
           OfferHeader, EmptyLabel, ScrollPanel, Grid, SellOrderObject, PieceSellOrderObject, SearchPanel,
           InitButton, PrevButton, RefreshObject, RefreshButton, PageGroup, MinusButton, PlusButton,
           PageLabel)

    void Init() override;
    void Refresh() override;
    void OnGroupChangeEvent() override;
    void SetShotCut(const std::string& itemName);
    void OnEventBuyItem(const std::string& gsn);  // buys an offer by its number, without a question

    void onEnable() override;

private:
    // Where the player is.
    struct Place {
        MarketTab tab = MarketTab::Main;
        int32_t subTab = 0;
        eStep step = eStep::None;
        MarketGoods goods = {};  // whose levels or offers show
        bool hasLevels = false;  // one was chosen on the way to its offers
        uint64_t page = 0;
    };
    void GoTo(Place place);
    void GoBack();
    void TurnPage(int step);

    void OnEventToggleTab(int32_t tab);
    void OnEventToggleSubTab(int32_t subTab);
    void ActionSearchList(const std::vector<uint32_t>& found);
    void ForgetSearch();
    void OnRefreshButton();
    Routine ShowRefreshButton();
    void ChooseOrder(const SellOrder& chosen, const SellOrder& other, eSellOrder up, eSellOrder down);

    void ShowMainPage();
    void ShowTools();
    void AskForList();
    void ShowGoods(const std::vector<MarketGoods>& goods);
    void ShowOffers(std::vector<exchangeDBItem> offers);

    void OnEventMainItemClick(uint32_t tid);
    void TapGoods(const MarketGoods& goods);
    void ShowBuyPopup(const exchangeDBItem& offer);
    void Buy(uint64_t MarketGsn);
    void ForgetOffer();
    void TellFailure();

    Place place_;
    bool tellsFailure_ = false;               // until it has, once on each page
    MarketTab offeredTab_ = MarketTab::Main;  // whose sub tabs are to be chosen
    std::vector<uint32_t> SearchList;         // only these show, unless it is empty
    eSellOrder CurrentSellOrder = eSellOrder::PieceSellAscending;
    std::vector<exchangeDBItem> offers_;
    uint32_t question_ = 0;
    double refreshableFrom_ = 0;  // by the engine's clock
    Ref<UIPaging> list_, marks_;
};

}  // namespace halvard
