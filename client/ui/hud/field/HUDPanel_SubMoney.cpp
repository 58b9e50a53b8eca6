/*
 * Keeps a list of currency sets, one for each screen and page, and shows the one that current_
 * points to. Adding, changing and deleting move current_ and then call Refresh, which redraws the
 * strip, places the refresh button and puts the strip in front of its screen. Item and coin shop
 * events redraw it too, unless updates are switched off. The UILogic functions find the strip and
 * pass their calls on.
 */
#include "client/ui/hud/field/HUDPanel_SubMoney.h"

#include "client/base/EventListner.h"
#include "client/base/TransformHelper.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/NetData.h"
#include "client/services/Hud.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/objects/Time.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(HUDPanel_SubMoney, "HUD/HUDPanel_SubMoney")
HINTS(
    HUDPanel_SubMoney, screen(),
    anchored("Anchor_T", Pivot::Top,
             {stack("Place",
                    {stack("Strip", {list("SimpleList",
                                          part<HUDPanel_SubMoneyItem>("Prefab").look(theme::glass).pad(6, 0),
                                          4, Pivot::Top),
                                     roundButton("coinRefreshBtn", "hud_auto", 34).at(Pivot::Center)})})})
        .pad(0, 48))

void HUDPanel_SubMoney::onWake() {
    onClick(coinRefreshBtn, bind<&HUDPanel_SubMoney::CoinRefresh>(this));
    onEvent<&HUDPanel_SubMoney::onItem>(this, ItemDataUpdateEvent, CoinShopDataUpdateEvent);
    Refresh();
}

size_t HUDPanel_SubMoney::placeOf(ePanelType screen, int32_t page) const {
    const auto isIt = [&](const Data& entry) { return entry.PanelType == screen && entry.Page == page; };
    return size_t(std::ranges::find_if(SubMoneyList, isIt) - SubMoneyList.begin());
}

void HUDPanel_SubMoney::AddSubMoney(ePanelType screen, int32_t page, std::vector<uint32_t> itemIds) {
    // A pair of screen and page is stored once. Adding it again ignores the new ids and just
    // brings its set to the front.
    if (placeOf(screen, page) == SubMoneyList.size())
        SubMoneyList.push_back({screen, page, std::move(itemIds)});
    ChangeSubMoney(screen, page);
}

void HUDPanel_SubMoney::ChangeSubMoney(ePanelType screen, int32_t page) {
    const size_t place = placeOf(screen, page);
    // A page that was never added leaves the present one on show.
    if (place == SubMoneyList.size()) return;
    current_ = place;
    Refresh();
}

void HUDPanel_SubMoney::DeletSubMoney(ePanelType screen) {
    std::erase_if(SubMoneyList, [=](const Data& entry) { return entry.PanelType == screen; });
    // The set added last takes over: with three left, index 2. The test for empty keeps size() - 1
    // from wrapping round to a huge number.
    current_ = SubMoneyList.empty() ? 0 : SubMoneyList.size() - 1;
    Refresh();
}

void HUDPanel_SubMoney::Clear() {
    SubMoneyList.clear();
    // current_ keeps its old value here, which does no harm because Refresh checks it against the
    // size.
    Refresh();
}

void HUDPanel_SubMoney::OnActiveItemDataUpdateEvent(bool active) {
    isUpdateEvent = active;
    // Switching updates on redraws at once and so catches up on changes missed meanwhile;
    // switching them off leaves the old counts standing.
    onItem();
}

void HUDPanel_SubMoney::onItem() {
    if (isUpdateEvent) Refresh();
}

void HUDPanel_SubMoney::Refresh() {
    // With nothing to show this is an empty Data, whose PanelType is None, and the steps below
    // then clear the strip.
    const Data shown = current_ < SubMoneyList.size() ? SubMoneyList[current_] : Data{};
    const bool areCoins = shown.PanelType == ePanelType::CoinShopPanel && !shown.ItemList.empty();
    SimpleList->Show(shown.ItemList, &HUDPanel_SubMoneyItem::SetData, areCoins);
    coinRefreshBtn->setActive(areCoins);
    // The rows are centred, so their right end lies half their total width from the middle: three
    // cells of 100 end at 150. The button stands a gap further on.
    const float rowsEnd = float(shown.ItemList.size()) * SimpleList->Grid->cellWidth / 2;
    TransformExtension::SetLocalX(*coinRefreshBtn, rowsEnd + theme::wideGap);
    // Pages cover the HUD's gold, and have room for this in their upper band.
    constexpr float toTheBand = 31;
    Strip->setLocalPosition({0, shown.PanelType == ePanelType::NPCShopPanel ? 0 : toTheBand, 0});
    FollowScreen(shown.PanelType);
}

void HUDPanel_SubMoney::FollowScreen(ePanelType type) {
    // Indexed by ePanelType, so the names must keep the order of the enum, and a new panel type
    // needs its entry at the same place.
    constexpr std::string_view screens[] = {"",
                                            "UIPolymorphPanel",
                                            "UIPuppetPanel",
                                            "UIShopPanel",
                                            "NPCShopPanel",
                                            "EquipmentEnchantPanel",
                                            "UIShopCoinPanel"};
    if (type == ePanelType::None) return;
    // One less in z than the screen itself: a screen at 5 puts the strip at 4. If the screen is
    // not shown, the strip keeps its depth.
    if (const auto screen = UIPanelCloser::shownScreen(screens[size_t(type)]))
        TransformExtension::SetLocalZ(*object(), screen->object()->localPosition().z - 1);
}

void HUDPanel_SubMoney::CoinRefresh() {
    constexpr uint32_t noWallet = 10001108;
    constexpr double DelayTime = 3;
    if (!NetData::instance()->isWalletPossible) return refuseWith(noWallet);
    // Presses within three seconds of the last request are dropped silently. After one at 10.0, a
    // press at 12.9 does nothing and one at 13.0 goes through. The wallet test comes first, so a
    // refusal starts no wait.
    if (Time::now() < nextCoinRefresh_) return;
    nextCoinRefresh_ = Time::now() + DelayTime;
    MClient::ReqWalletRefresh();
}

void UILogic::SetHudSubMoneyAdd(ePanelType screen, int32_t page, std::vector<uint32_t> itemIds) {
    if (const auto strip = findOne<HUDPanel_SubMoney>()) strip->AddSubMoney(screen, page, std::move(itemIds));
}

void UILogic::SetHudSubMoneyClose(ePanelType screen) {
    if (const auto strip = findOne<HUDPanel_SubMoney>()) strip->DeletSubMoney(screen);
}

void UILogic::SetHudSubMoneyCloseAll() {
    using enum ePanelType;
    // NPCShopPanel is not among these, so its sets stay until they are closed by their own call.
    for (ePanelType screen : {EquipmentEnchantPanel, PolymorphPanel, PuppetPanel, ShopPanel, CoinShopPanel})
        SetHudSubMoneyClose(screen);
}

void UILogic::ActiveHudSubMoneyItemUpdateEvent(bool active) {
    if (const auto strip = findOne<HUDPanel_SubMoney>()) strip->OnActiveItemDataUpdateEvent(active);
}

}  // namespace halvard
