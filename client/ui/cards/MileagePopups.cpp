/*
 * Shows how much mileage the player holds and leads to the shop page where it is spent. One popup
 * lists the mileage items of card mixes and is filled in Opened according to the state asked for.
 * The other has a fixed set of rows for enchant grades and is filled once, in Init. Both find
 * their shop page through mileageProduct and show the shop button only if the shop is open.
 */
#include "client/ui/cards/MileagePopups.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

constexpr uint32_t kTitleText = 91340001, kShopText = 91340002, kJewelNoticeText = 91340003;

// A product that is paid with mileage.
Row<ShopLowData::ShopInfoInfo> mileageProduct() {
    // Two lookups in a row: the mileage item leads to a buying cost, and the cost's ShopInfoTID to
    // the product. The result is null if either finds nothing, and callers must check for that.
    constexpr uint32_t mileage = 102060001, itemShop = 0;
    const auto cost = LowDataMgr::GetBuyCostItemTid(mileage);
    return cost ? LowDataMgr::GetShopTypeInfoInfo(cost->ShopInfoTID, itemShop) : nullptr;
}

bool isShopOpen() {
    return UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop);
}

}  // namespace

SCREEN(UICommonMileagePopup, "Popup/Common/UICommonMileagePopup")
HINTS(UICommonMileagePopup,
      popup(600,
            {header(title(kTitleText), "CloseButton"),
             well({list("SimpleList", label("Prefab").centered().height(34), 1, Pivot::Top, 4)}),
             paragraph("NoticeLabel").font(theme::usualFont),
             footer({mainButton("ShotCutShopButton", kShopText)})},
            "BlockObject"))

void UICommonMileagePopup::Init() {
    onClick(CloseButton, bind<&UICommonMileagePopup::Close>(this));
    onClick(BlockObject, bind<&UICommonMileagePopup::Close>(this));
    onClick(ShotCutShopButton, bind<&UICommonMileagePopup::OnEventShopShotCut>(this));
    // Decided once, here. The handler tests the shop again, as it may have closed since.
    ShotCutShopButton->setActive(isShopOpen());
}

void UICommonMileagePopup::Opened(const Arguments& asked) {
    constexpr uint32_t polymorphNotice = 10003761, petNotice = 10003762;
    std::vector<std::string> lines;
    // Adds one line for each mix that gives mileage, such as "Name | 12", coloured or marked by
    // the mix's grade. Mixes that share an item each get their own line.
    const auto add = [&](const auto& mixes) {
        for (auto mix : mixes) {
            if (!mix->GetMileageType) continue;
            // Set before the lookup, so ItemTid ends as the item of the last mix that gives
            // mileage, even if that item has no info and adds no line. OnEventShopShotCut needs
            // only to know that it is not 0.
            ItemTid = mix->GeMileageItemID;
            if (auto item = LowDataMgr::GetItemInfo(ItemTid))
                lines.push_back(UILogic::GetGradeName(
                    mix->Grade, formatText("{0} | {1}", GetLocale(item->ItemName),
                                           InventoryStore::instance()->GetItemCount(ItemTid))));
        }
    };
    switch (asked.what) {
        case eState::Polymorph:
            add(PolymorphLowData::PolymorphMixInfoList);
            NoticeLabel->setText(GetLocale(polymorphNotice));
            break;
        case eState::Pet:
            add(PetLowData::PetMixInfoList);
            NoticeLabel->setText(GetLocale(petNotice));
            break;
        // Reached by the default argument, eState(-1), so opening the popup without a state closes
        // it again.
        default:
            return Close();
    }
    SimpleList->Show(lines, &Label::setText);
}

void UICommonMileagePopup::OnEventShopShotCut() {
    const auto product = mileageProduct();
    // If any of these is missing, the popup stays open and nothing happens. ItemTid is only a
    // condition here, and the page comes from the product.
    if (!ItemTid || !isShopOpen() || !product) return;
    UIMgr::Open<UIShopPanel>(UIShopPanel::pageOf(product->TID));
    Close();
}

SCREEN(UICommonUpgradMileagePopup, "Popup/Common/UICommonUpgradMileagePopup")
HINTS(UICommonUpgradMileagePopup,
      popup(560, {header(title(kTitleText), "CloseButton"),
                  well(times(4, row("Mileage_{0}", {picture("ItemIcon", 40), label("NameLabel"),
                                                    label("NumLabel").right().width(120)})
                                    .height(44)
                                    .as("MileageList"))),
                  paragraph("Notice", kJewelNoticeText).noField().font(theme::usualFont),
                  footer({button("CloseButton2", texts::cancel), mainButton("ShopLinkButton", kShopText)})
                      .named("Buttons")
                      .with<Grid>()}))

void UICommonUpgradMileagePopup::Init() {
    constexpr uint32_t firstGrade = 4;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&UICommonUpgradMileagePopup::Close>(this));
    onClick(ShopLinkButton, bind<&UICommonUpgradMileagePopup::OpenShop>(this));
    ShopLinkButton->setActive(isShopOpen());
    // The grade starts at 4 and rises with the rows, so the four rows of the layout stand for
    // grades 4 to 7.
    for (uint32_t grade = firstGrade; const Mileage& mileage : MileageList) {
        // The increment happens even if the lookup fails, so a grade without an item does not
        // shift the later grades into the wrong rows.
        const auto enchant = LowDataMgr::GetJewelEnchanInfo_EnchantGrade(grade++);
        const auto item = enchant ? LowDataMgr::GetItemInfo(enchant->EnchantFailedGetMileageItemID) : nullptr;
        // The row is skipped and keeps what the layout gave it.
        if (!item) continue;
        showItemSprite(mileage.ItemIcon, item->TID);
        mileage.NameLabel->setText(GetLocale(item->ItemName));
        mileage.NumLabel->setText(formatText("{0:N0}", InventoryStore::instance()->GetItemCount(item->TID)));
    }
}

void UICommonUpgradMileagePopup::OpenShop() {
    const auto product = mileageProduct();
    // Without a product the popup stays open. With one it closes in either case, and the shop
    // opens only if it is available.
    if (!product) return;
    if (isShopOpen()) UIMgr::Open<UIShopPanel>(UIShopPanel::pageOf(product->TID));
    Close();
}

}  // namespace halvard
