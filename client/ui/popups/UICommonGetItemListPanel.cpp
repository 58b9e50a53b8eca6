#include "client/ui/popups/UICommonGetItemListPanel.h"

#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/ui/Buttons.h"
#include "client/ui/UILocale.h"
#include "client/ui/UILogic.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(UICommonGetItemListItem)
SCREEN(UICommonGetItemListPanel, "Popup/Common/UICommonGetItemListPanel")
HINTS(UICommonGetItemListPanel, popup(), cover("BlockObject"), put("TitleLabel", 0, 220),
      rows<UICommonGetItemListItem>("SimpleList"), put("CloseButton", 360, 210, 50, 50),
      caption("CloseButton", "X"))

namespace {

struct Contents {
    uint32_t title;
    std::vector<UIItemIcon::Data> items = {};

    void add(uint32_t id, uint8_t tableType, uint64_t count, uint32_t enchant = 0) {
        constexpr uint8_t itemTable = 2;
        constexpr uint32_t dungeonCoin = 10207;
        auto item = tableType == itemTable ? LowDataMgr::GetItemInfo(id) : nullptr;
        if (item && item->ItemType == dungeonCoin) count = UILogic::ConvertDungeonCoinValue(count);
        items.push_back({id, count, enchant, tableType});
    }
    void addGroup(uint32_t resultDropGroup) {
        for (auto group : LowDataMgr::GetResultDropGroupInfos(resultDropGroup))
            for (auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
                add(result->RewardID, result->RewardGachaType, result->RewardCount);
    }
};

constexpr uint32_t packageTitle = 10004410, boxTitle = 10004411;

Contents gachaContents(const ItemLowData::ItemInfoInfo& item) {
    Contents contents{boxTitle};
    if (auto groups = item.SubCallFunctionID.ids(); groups.size() > 1) contents.addGroup(groups[1]);
    return contents;
}

// Nothing if the item holds no others.
std::optional<Contents> contentsOf(const ItemLowData::ItemInfoInfo& item) {
    enum { None, Package, RandomBox };
    if (item.ProductDetailInfo == None) return std::nullopt;
    const auto ids = item.CallFunctionID.ids();
    if (ids.empty()) {
        if (item.SubCallFunctionID.ids().empty()) return std::nullopt;
        return gachaContents(item);
    }
    Contents contents{item.ProductDetailInfo == Package ? packageTitle : boxTitle};
    for (uint32_t id : ids) {
        if (item.ProductDetailInfo == RandomBox) contents.addGroup(id);
        if (item.ProductDetailInfo != Package) continue;
        if (auto product = LowDataMgr::GetProductListInfo(id))
            contents.add(product->ItemID, product->TableType, product->ItemCount, product->EnchanteGrade);
    }
    return contents;
}

}  // namespace

void UICommonGetItemListItem::SetData(const UIItemIcon::Data& data) {
    ItemIcon->Init(data);
    ItemName->setText(ItemIcon->GetItemName());
}

void UICommonGetItemListPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, eUISoundCommon::Close, bind<&UICommonGetItemListPanel::Close>(this));
    onClick(BlockObject, eUISoundCommon::Close, bind<&UICommonGetItemListPanel::Close>(this));
}

void UICommonGetItemListPanel::LateInit() {
    UIBasePanel::LateInit();
    auto item = LowDataMgr::GetItemInfo(at(parameters, 0).get<uint32_t>());
    if (!item) return Close();
    const bool isGacha = at(parameters, 1).get<bool>();
    const auto contents = isGacha ? gachaContents(*item) : contentsOf(*item);
    if (!contents) return Close();
    TitleLabel->setText(LowDataMgr::GetLocale(contents->title));
    auto rows = SimpleList->Refresh<UICommonGetItemListItem>(contents->items.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(contents->items[i]);
}

}  // namespace halvard
