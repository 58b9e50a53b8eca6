/*
 * Runs a mix in two paid steps. Taps in the bag fill chosen_ up to ItemMixNeedCount, the
 * prediction sends those things to the server and shows what may come of them, and the mix then
 * sends back only the key that the server gave. CurrentKeyValue tells the steps apart: 0 means
 * nothing is prepared, any other value locks the materials and brings up the mix button.
 * SelectItemUpdate derives icons, prices and buttons from chosen_ and that key, so it has to run
 * after either changes.
 */
#include "client/ui/enchant/EquipmentEnchant_ItemMix.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ItemMixLowData.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/inventory.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr size_t kPerLine = 7;

UiBox mixPage() {
    using namespace hint;
    constexpr uint32_t materialsText = 91360023, resultsText = 91360024, predictText = 91360025,
                       mixText = 10000157;
    const auto icons = [](std::string_view name) {
        return list(name, part<UIItemIcon>("Prefab"), kPerLine, Pivot::Center, 1);
    };
    return column(
        {label("Materials", materialsText).noField().centered().height(40), icons("MixItems"),
         label("MixInfoLabel").centered().tint(theme::gold).height(44),
         label("Results", resultsText).noField().centered().height(30), icons("MixResultItems"), space(),
         row({button("MixCancelButton", texts::cancel).width(110), space(),
              part("PredictionMoney").scaled(0.9f), button("ResultPredictionButton", predictText).width(150),
              part("NeedMoney").scaled(0.9f), mainButton("UpgradeButton", mixText).width(130)})});
}

UIItemIcon::Data iconOf(const ItemInfo& stack) {
    return {.Tid = stack.Tid, .Count = 1, .Tabletype = uint8_t(eRewardType::Item), .IsShowCount = false};
}

UIItemIcon::Data iconOf(const ItemKey& key) {
    // The key is looked up afresh, and a thing that is no longer owned gives empty icon data
    // instead of a null record.
    const ItemObject thing = key.find();
    if (const auto piece = recordIn<EquipmentInfo>(thing)) return EquipmentEnchantResult_Item::iconOf(*piece);
    const auto stack = recordIn<ItemInfo>(thing);
    return stack ? iconOf(*stack) : UIItemIcon::Data();
}

// Gear is worth points by its table row and enchant level. Whatever is not found as gear is read
// as an item whose Tid is the key's number, and an item without a row counts 0.
uint32_t pointsOf(const ItemKey& key) {
    const ItemObject thing = key.find();
    if (const auto piece = recordIn<EquipmentInfo>(thing))
        return UILogic::GetItemMixItemPoint(LowDataMgr::GetEquipInfo(piece->Tid), piece->Enchant);
    const auto row = LowDataMgr::GetItemInfo(uint32_t(key.number));
    return row ? row->ItemPoint : 0;
}

}  // namespace

COMPONENT(EquipmentEnchant_ItemMix)
HINTS(EquipmentEnchant_ItemMix, mixPage())

void EquipmentEnchant_ItemMix::onWake() {
    using enum eUISoundCommon;
    onClick(UpgradeButton, Confirm, bind<&EquipmentEnchant_ItemMix::StartEnchant>(this));
    onClick(ResultPredictionButton, Confirm, bind<&EquipmentEnchant_ItemMix::OnClickPrediction>(this));
    onClick(MixCancelButton, Confirm, bind(this, [this] {
                // While a step waits for the server, its materials and key must stay as they are,
                // so cancelling does nothing then.
                if (EventActive) return;
                ClearData();
                host()->OnPagingCallBackRefresh();
            }));
}

void EquipmentEnchant_ItemMix::Init() {
    constexpr uint32_t countSetting = 11000201;
    EquipmentEnchant_Base::Init();
    // Clamped before the cast, because a setting of -1 would turn into a huge unsigned count and
    // the choice could never be full.
    ItemMixNeedCount = size_t(std::max<int64_t>(LowDataMgr::GetConfigValue(countSetting), 0));
    ClearData();
}

// Setting the key to 0 also unlocks the materials, since OnDeClickSelectItem refuses while a mix
// is prepared.
void EquipmentEnchant_ItemMix::ClearData() {
    chosen_.clear();
    CurrentKeyValue = 0;
    MixResultItems->DisableList();
}

// The choice

void EquipmentEnchant_ItemMix::SelectCheck(InvenObject& slot) const {
    // Both calls read choice_ and not chosen_, so the marks are right only after SelectItemUpdate
    // has rebuilt it.
    slot.ShowChoice(choice_);
    slot.SetSelect(choice_.find(slot.key()) != nullptr);
}

void EquipmentEnchant_ItemMix::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) {
    constexpr uint32_t hasJewelsText = 10021084, inPresetText = 10021085;
    const LowMainObject& thing = slot.lowMainObject;
    // A stack can be tapped again as long as its slot still counts something, while a piece goes
    // in once. These cases end silently; the ones below tell the player why.
    if (isFull() || (slot.key().isStack() ? slot.Cnt == 0 : choice_.find(slot.key()) != nullptr)) return;
    if (thing.LockType() == eLockType::Lock) return refuseWith(texts::unlockFirst);
    if (UILogic::IsEquipmentJewelEquiped(thing.NetEquipmentInfo)) return refuseWith(hasJewelsText);
    if (thing.NetEquipmentInfo && UILogic::IsEquipAllPreset(thing.GSN())) return refuseWith(inPresetText);
    chosen_.push_back(slot.key());
    host()->OnPagingCallBackRefresh();
}

// What a mix has been prepared of stays.
void EquipmentEnchant_ItemMix::OnDeClickSelectItem(size_t place) {
    // Empty places are clickable too, hence the range check: with two things chosen, a tap on
    // place 4 does nothing.
    if (EventActive || CurrentKeyValue != 0 || place >= chosen_.size()) return;
    chosen_.erase(chosen_.begin() + ptrdiff_t(place));
    host()->OnPagingCallBackRefresh();
}

void EquipmentEnchant_ItemMix::SelectItemUpdate() {
    constexpr uint32_t chooseText = 10021054, readyText = 10021055;
    // Rebuilt from nothing each time, so choice_ cannot drift from chosen_ after an erase or a
    // cancel.
    choice_.clear();
    for (const ItemKey& key : chosen_) choice_.add(key.find());
    ShowMaterials();
    MixInfoLabel->setText(GetLocale(isFull() ? readyText : chooseText));
    SetItemCostAndButton();
}

void EquipmentEnchant_ItemMix::ShowMaterials() {
    const auto icons = MixItems->Refresh<UIItemIcon>(ItemMixNeedCount);
    for (size_t i = 0; i < icons.size(); ++i) {
        i < chosen_.size() ? icons[i]->Init(iconOf(chosen_[i])) : icons[i]->ClearData();
        // The tap carries the place and not the key, because a stack chosen three times has the
        // same key in three places and just one of them should go.
        onClick(icons[i]->object(), bind(this, [this, i] { OnDeClickSelectItem(i); }));
    }
}

// The sum of all points picks the table row that holds both fees: materials of 40, 40 and 25
// points look up 105. Until the choice is full, or when no row fits, both prices are empty and the
// prediction button looks dim.
void EquipmentEnchant_ItemMix::SetItemCostAndButton() {
    uint32_t points = 0;
    for (const ItemKey& key : chosen_) points += pointsOf(key);
    const auto row = isFull() ? LowDataMgr::GetItemMixInfo(points) : nullptr;
    predictionPrice_ = row ? Price{row->ItemPerMixCostItemID, row->ItemPerMixCostItemCount} : Price();
    mixPrice_ = row ? Price{row->ItemMixCostItemID, row->ItemMixCostItemCount} : Price();
    // The mix fee is shown once a mix is prepared. It still belongs to that mix, since a full
    // choice takes no more things and a prepared one gives none back.
    OnSettingNeedMoneyLabel(CurrentKeyValue ? mixPrice_ : Price());
    PredictionMoney->SetPrice(predictionPrice_.item, predictionPrice_.count);
    ResultPredictionButton->get<Widget>()->setAlpha(row ? 1 : 0.45f);
    UpgradeButton->setActive(CurrentKeyValue != 0);
}

// The two steps

void EquipmentEnchant_ItemMix::OnClickPrediction() {
    // The dimmed button still takes taps, so the conditions are tested again here.
    if (!EventActive && isFull() && predictionPrice_.isHeld()) start(Predict());
}

Routine EquipmentEnchant_ItemMix::Predict() {
    // A local of the coroutine, so it ends with the step on each co_return as well as at the last
    // line.
    const RunningStep step(this);
    std::vector<uint64_t> pieces;
    Records<ItemInfo> items;
    // Gear goes by serial number and items as records of one each: a skill book chosen twice
    // becomes two records with Cnt 1, not one with Cnt 2.
    for (const ItemKey& key : chosen_) {
        if (!key.isStack()) {
            pieces.push_back(key.number);
            continue;
        }
        const auto item = items.emplace_back(makeRec<ItemInfo>());
        item->Tid = uint32_t(key.number);
        item->Cnt = 1;
    }
    const Reply<Outcome<ResItemMix>> reply;
    MClient::ItemMix(pieces, items, reply);
    const auto prepared = co_await answerOf(reply);
    // A failed or empty answer returns before anything is changed, so the materials stay chosen.
    if (!prepared || (prepared->listReadyEquipment.empty() && prepared->listReadyItemInfo.empty())) co_return;

    // Must be set before SelectItemUpdate below, which reads it to show the mix fee and the
    // upgrade button.
    CurrentKeyValue = prepared->CurrentKeyValue;
    std::vector<UIItemIcon::Data> results;
    for (const auto& piece : prepared->listReadyEquipment)
        results.push_back(EquipmentEnchantResult_Item::iconOf(*piece));
    for (const auto& item : prepared->listReadyItemInfo) results.push_back(iconOf(*item));
    const auto icons = MixResultItems->Refresh<UIItemIcon>(results.size());
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->Init(results[i]);
    SelectItemUpdate();
}

void EquipmentEnchant_ItemMix::StartEnchant() {
    if (!EventActive && CurrentKeyValue != 0 && mixPrice_.isHeld()) start(Mix());
}

Routine EquipmentEnchant_ItemMix::Mix() {
    const RunningStep step(this, chosen_);
    const Reply<Outcome<ResItemMixSelect>> reply;
    // The materials are not sent again; the key stands for the mix prepared from them.
    MClient::ItemMixSelect(CurrentKeyValue, reply);
    const auto mixed = co_await answerOf(reply);
    // On failure the key and the materials remain, so the player can press the button again.
    if (!mixed) co_return;
    // If the answer holds both, the gear is shown; if it holds neither, no window opens and the
    // tab is just cleared.
    if (mixed->AddEquipmentInfo || mixed->AddItemInfo) {
        const Answer closed;
        UIMgr::Open<EquipmentEnchantResult_Item>(
            {EquipmentEnchantResult_Item::Step::ItemMix,
             mixed->AddEquipmentInfo ? EquipmentEnchantResult_Item::iconOf(*mixed->AddEquipmentInfo)
                                     : iconOf(*mixed->AddItemInfo),
             closed});
        // Materials and predicted results stay on the page until the player closes the window.
        co_await closed;
    }
    // Clearing comes first, or the new list would be drawn with the spent materials still chosen.
    ClearData();
    host()->CreateInven();
}

}  // namespace halvard
