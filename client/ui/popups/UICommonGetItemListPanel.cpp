/*
 * Lists what a package or a random box holds. LateInit takes the item's id and a gacha flag from
 * the parameters, gathers a title and the items from the tables, and sizes the paged list, which
 * then calls ShowItem to fill each row from items_ by index. An unknown item, or one that holds
 * nothing, closes the panel again.
 */
#include "client/ui/popups/UICommonGetItemListPanel.h"

#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/shared/Numbers.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/widgets/UIPaging.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UICommonGetItemListItem, "Popup/Common/UICommonGetItemListItem")
HINTS(UICommonGetItemListItem,
      row({part("ItemIcon"), label("ItemName").font(22)}).pad(6).gap(12).look(theme::raised))
SCREEN(UICommonGetItemListPanel, "Popup/Common/UICommonGetItemListPanel")
HINTS(UICommonGetItemListPanel, popup({820, 560},
                                      {header(title("TitleLabel"), "CloseButton"),
                                       paging<UICommonGetItemListItem>("ScrollPanel", "ItemGrid", 2)},
                                      "BlockObject"))

namespace {

struct Contents {
    uint32_t title;
    std::vector<UIItemIcon::Data> items = {};

    void add(uint32_t id, uint8_t tableType, uint64_t count, uint32_t enchant = 0) {
        constexpr uint8_t itemTable = 2;
        constexpr uint32_t dungeonCoin = 10207;
        // Ids of other table types do not point into the item table, so they are not looked up and
        // their count stays as given.
        auto item = tableType == itemTable ? LowDataMgr::GetItemInfo(id) : nullptr;
        if (item && item->ItemType == dungeonCoin) count = UILogic::ConvertDungeonCoinValue(count);
        items.push_back({id, count, enchant, tableType});
    }
    // Goes down two levels, from the drop group to its result groups and from those to the
    // rewards. Nothing is merged, so a reward found in two groups is listed twice.
    void addGroup(uint32_t resultDropGroup) {
        for (auto group : LowDataMgr::GetResultDropGroupInfos(resultDropGroup))
            for (auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
                add(result->RewardID, result->RewardGachaType, result->RewardCount);
    }
};

constexpr uint32_t packageTitle = 10004410, boxTitle = 10004411;

Contents gachaContents(const ItemLowData::ItemInfoInfo& item) {
    Contents contents{boxTitle};
    // The drop group is the second id. With fewer than two ids the list stays empty, but the title
    // is still there and the panel opens.
    if (auto groups = item.SubCallFunctionID.ids(); groups.size() > 1) contents.addGroup(groups[1]);
    return contents;
}

// Nothing if the item holds no others.
std::optional<Contents> contentsOf(const ItemLowData::ItemInfoInfo& item) {
    enum { None, Package, RandomBox };
    if (item.ProductDetailInfo == None) return std::nullopt;
    const auto ids = item.CallFunctionID.ids();
    // Without ids of its own the item falls back on its sub function ids, and only when those are
    // missing too does it count as holding nothing.
    if (ids.empty()) {
        if (item.SubCallFunctionID.ids().empty()) return std::nullopt;
        return gachaContents(item);
    }
    Contents contents{item.ProductDetailInfo == Package ? packageTitle : boxTitle};
    for (uint32_t id : ids) {
        // The same ids mean different things: drop groups for a random box, products for a
        // package. For any other kind nothing is added.
        if (item.ProductDetailInfo == RandomBox) contents.addGroup(id);
        if (item.ProductDetailInfo != Package) continue;
        // A product without a row is skipped, and the rest of the package is still listed.
        if (auto product = LowDataMgr::GetProductListInfo(id))
            contents.add(product->ItemID, product->TableType, product->ItemCount, product->EnchanteGrade);
    }
    return contents;
}

}  // namespace

void UICommonGetItemListItem::SetData(const UIItemIcon::Data& data) {
    // The icon must be set up first, because the name is read back from it.
    ItemIcon->Init(data);
    ItemName->setText(ItemIcon->GetItemName());
}

void UICommonGetItemListPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, bind<&UICommonGetItemListPanel::Close>(this));
    onClick(BlockObject, bind<&UICommonGetItemListPanel::Close>(this));
    list_ = UIPaging::CreatePaging(ScrollPanel, ItemGrid, "UICommonGetItemListItem",
                                   {.CreateObjCnt = 12, .CallBackCnt = 2},
                                   bind<&UICommonGetItemListPanel::ShowItem>(this));
}

void UICommonGetItemListPanel::LateInit() {
    UIBasePanel::LateInit();
    // Opened without parameters, the panel stays up with no title or items set.
    if (parameters.empty()) return;
    auto item = LowDataMgr::GetItemInfo(at(parameters, 0).get<uint32_t>());
    if (!item) return Close();
    const bool isGacha = at(parameters, 1).get<bool>();
    // The flag leads straight to the sub function ids, whatever ProductDetailInfo says.
    auto contents = isGacha ? gachaContents(*item) : contentsOf(*item);
    if (!contents) return Close();
    TitleLabel->setText(GetLocale(contents->title));
    items_ = std::move(contents->items);
    // items_ has to be filled before the list is resized, since ShowItem indexes it without a
    // check of its own.
    list_->ResizeMaxCnt(items_.size());
}

void UICommonGetItemListPanel::ShowItem(size_t index, const Ref<SceneObject>& row) {
    row->get<UICommonGetItemListItem>()->SetData(items_[index]);
}

}  // namespace halvard
