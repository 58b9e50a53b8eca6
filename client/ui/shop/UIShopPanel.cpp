/*
 * Puts the item shop together on top of ShopScreen, which gets the products, the further tabs and
 * the kind of tile through the overrides here. OnShown then brings the shop's own parts in line
 * with MainTabIdx: the prizes from boxes, the mails with purchases and the cover that waits for
 * the next advertisement. mails_ is what the storage tab lists and what its button takes, and
 * ShowMails renews it on each mail event, after each taking and whenever a page is shown. Init and
 * Close frame all this with a matching pair of red dot events.
 */
#include "client/ui/shop/UIShopPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/mail/MailLists.h"
#include "client/game/rules/mail/MailLogic.h"
#include "client/game/rules/shop/EventBanners.h"
#include "client/game/store/ShopStore.h"
#include "client/services/RedDotManager.h"
#include "client/ui/gacha/UIShopGachaStorage.h"
#include "client/ui/hud/field/HUDPanel_SubMoney.h"
#include "client/ui/mail/UIMailItem.h"
#include "client/ui/shop/AdMgr.h"
#include "client/ui/shop/CashEventPopupPanel.h"
#include "client/ui/shop/ShopTile.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox shopBoxes() {
    using namespace hint;
    constexpr uint32_t shopText = 91340014, takeAllText = 91371004, aboutText = 10002902,
                       emptyText = 91371003, waitText = 91340015;
    // Starts hidden. CheckAdDelay shows it while there are seconds left and writes them into its
    // label.
    const UiBox wait = column("objAdDelay", {heading("Wait", waitText).noField().centered(),
                                             label("labelAdDelay").font(40).centered()})
                           .centered()
                           .look(theme::white)
                           .tint({0.02f, 0.03f, 0.05f, 0.72f})
                           .over()
                           .layer()
                           .touchable()
                           .hidden();
    const UiBox mails = column("MailGroupObject",
                               {stack({well({paging<UIMailItem>("MailView", "MailGrid", 2)}),
                                       heading("MailEmptyLabel", emptyText).centered().tint(theme::dim)})
                                    .fill(),
                                row({note("About", aboutText).noField(),
                                     mainButton("AllGetButton", takeAllText).with<UISimpleWidgetColor>()})});
    return ShopScreen::boxWith(shopText, classInfo<UIShopItem>(), {wait},
                               {mails, part("GachaGroupObject").hidden()});
}

SCREEN(UIShopPanel, "Popup/Shop/UIShopPanel")
HINTS(UIShopPanel, shopBoxes())

// Ways in

static void openAtConfigured(uint32_t configRow) {
    // The config row names the page to open. If pageOf finds no category for it, the shop stays
    // closed.
    const auto page = ShopScreen::pageOf(uint32_t(LowDataMgr::GetConfigValue(configRow)));
    if (page.category) UIMgr::Open<UIShopPanel>(page);
}

void UIShopPanel::OnSpawnTabShotCut() {
    openAtConfigured(10004002);
}

void UIShopPanel::OnCashTabShotCut() {
    openAtConfigured(10004001);
}

void UIShopPanel::OnGachaStorageShotCut() {
    // This tab belongs to no product category, so its number is given directly instead of through
    // a config row.
    UIMgr::Open<UIShopPanel>({GachaStorageTabIdx});
}

void UIShopPanel::Init() {
    constexpr float afterOpening = 0.1f;
    UIPanelCloser::Leave({"UIShopCoinPanel"});  // first, for it ends the sounds of shops
    onClick(AllGetButton, "UI_ConfirmBtn", bind<&UIShopPanel::OnEventAllGet>(this));
    // ShowMails fills this list and runs from OnShown, so the list must exist before
    // ShopScreen::Init can lead to a page being shown.
    mailList_ = UIPaging::Create<UIMailItem>(MailView, MailGrid);
    ShopScreen::Init();
    onEvent<&UIShopPanel::Refresh>(this, ShopDataUpdateEvent);
    onEvent<&UIShopPanel::ShowMails>(this, UpdateMailInfo);
    RedDotManager::OnEventCashShopOpen();
    after(afterOpening, [this] { ShowEventPopup(); });
}

void UIShopPanel::Close() {
    // Counterpart of OnEventCashShopOpen in Init.
    RedDotManager::OnEventCashShopClose();
    // The banners were opened by this shop and must not outlast it.
    UIPanelCloser::Close<CashEventPopupPanel>();
    ShopScreen::Close();
}

void UIShopPanel::ShowEventPopup() {
    // While MainTabIdx is still 0, the page that was asked for counts. With a wanted category of
    // 998, for instance, tab becomes GachaStorageTabIdx and no banners appear.
    const int32_t tab = MainTabIdx ? MainTabIdx : int32_t(wanted_.category);
    if (tab == GachaStorageTabIdx || tab == StorageTabIdx) return;
    // With no banners for today the popup is not opened at all.
    if (auto banners = EventBanners::ofToday(); !banners.empty())
        UIMgr::Open<CashEventPopupPanel>({std::move(banners)});
}

// Tabs

ShopScreen::Kind UIShopPanel::kind() const {
    return {UIPaging::Create<UIShopItem>, ePanelType::ShopPanel, ERedDotPoints::HUD_SHOP_MAINTAB};
}

ShopScreen::Tabs UIShopPanel::ProductsOnSale() const {
    const auto shop = ShopStore::instance();
    return LowDataMgr::GetShopLowDic(shop->m_ShopInfoProductFlagList,
                                     [&](uint32_t product) { return shop->GetShopBuyLimitCnt(product); });
}

std::vector<UIDynamicTab::TabInfo> UIShopPanel::OtherTabs() const {
    constexpr uint32_t gachaText = 10004417, hasStorageRow = 10000831;
    std::vector<UIDynamicTab::TabInfo> tabs{{GachaStorageTabIdx, GetLocale(gachaText)}};
    // The storage tab is there only if the config value is exactly 1, while the tab before it is
    // always added.
    if (LowDataMgr::GetConfigValue(hasStorageRow) == 1) tabs.push_back({StorageTabIdx, "STORAGE"});
    return tabs;
}

void UIShopPanel::OnShown(bool isTurned) {
    constexpr int32_t supplies = 2;
    const bool isGacha = MainTabIdx == GachaStorageTabIdx;
    GachaGroupObject->object()->setActive(isGacha);
    // A turn to this tab sets the group up through OnInit. If the page is merely shown again,
    // ShowPrizes is enough.
    if (isGacha) isTurned ? GachaGroupObject->OnInit() : GachaGroupObject->ShowPrizes();
    ShowMails();
    CheckAdDelay();
    // The dots on the sub tabs belong to this one main tab. On the others they are switched off,
    // or those of the last page would remain.
    if (MainTabIdx == supplies)
        SubTab->RefreshRedDotObject(ERedDotPoints::HUD_SHOP_MAINTAB_SUBTAB);
    else
        SubTab->DisableRedDotObjectPaging();
    RedDotManager::OnEventCashShopTab(uint32_t(MainTabIdx));
}

// What did not fit into the bag

void UIShopPanel::ShowMails() {
    constexpr uint32_t tabText = 10002901;
    mails_ = serialsIn(MailTab::Cash);
    // The tab's name carries the number of mails, so it is renewed whichever tab the player is on.
    MainTab->SetTabName(StorageTabIdx, GetLocale(tabText, mails_.size()));
    MailGroupObject->setActive(MainTabIdx == StorageTabIdx);
    MailEmptyLabel->object()->setActive(mails_.empty());
    AllGetButton->get<UISimpleWidgetColor>()->SetOnOffColor(!mails_.empty());
    mailList_->Show(mails_, bind<&UIShopPanel::ShowMail>(this));
}

void UIShopPanel::ShowMail(UIMailItem& row, uint64_t mail) {
    row.Init(mail, MailTab::Cash);
    // Set each time a row is filled, so that a change made from the row counts and lists the mails
    // anew.
    row.RefreshPanelFunc = bind<&UIShopPanel::ShowMails>(this);
}

void UIShopPanel::OnEventAllGet() {
    // Takes exactly the mails that were listed last. The button is only coloured as off when there
    // are none, so the check is needed here.
    if (!mails_.empty()) UILogic::takeMails(mails_, bind<&UIShopPanel::ShowMails>(this));
}

// Covers the page of the free product until the next advertisement may be watched.
void UIShopPanel::CheckAdDelay() {
    constexpr uint32_t freeProductRow = 11001;
    const auto free = LowDataMgr::GetShopInfoInfo(uint32_t(LowDataMgr::GetConfigValue(freeProductRow)));
    const bool isItsPage =
        free && int32_t(free->CategoryNum) == MainTabIdx && int32_t(free->SubCategoryNum) == SubTabIdx;
    // If the config names no known product, or another page is open, this is 0 and the cover goes
    // away.
    const int left = isItsPage ? int(AdMgr::secondsToWait()) : 0;
    // Both OnShown and the timer below come here. Without this, each new showing of the page would
    // start another chain of timers beside the running one.
    cancel("AdDelay");
    objAdDelay->setActive(left > 0);
    // 125 seconds give 125 / 60 = 2 and 125 % 60 = 5, shown as 2:05.
    labelAdDelay->setText(formatText("{0}:{1:D2}", left / 60, left % 60));
    // Asks for the remaining time again each second instead of counting down itself. At 0 the call
    // hides the cover and sets no further timer.
    if (left > 0) after(1, "AdDelay", [this] { CheckAdDelay(); });
}

}  // namespace halvard
