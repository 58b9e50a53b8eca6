/*
 * Runs the jewel manager: rows of accessories, two stat lists and the jewels of the bag. Two
 * choices drive it: selectGrid_ and selectSlot_ name a socket, marked_ names a jewel in the bag. A
 * first tap chooses and a second tap on the same thing acts, by taking the jewel out or by setting
 * it into the chosen accessory. Moves go through moveJewels, whose callbacks clear the choice.
 * Refresh rebuilds rows, bag and stats together and also runs on JewelDataUpdateEvent.
 */
#include "client/spare/ui/jewels/JewelManagerPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/jewels/SocketRules.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/services/Toasts.h"
#include "client/spare/game/jewels/WornAccessories.h"
#include "client/spare/ui/jewels/JewelManagerGrid.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/BagWeight.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox jewelManager() {
    using namespace hint;
    constexpr uint32_t jewelsTitle = 91220002, allText = 91430004, chosenText = 91430005,
                       noJewelsText = 91430006;
    // Refresh indexes the worn accessories by row, so there must not be more rows here than
    // entries there.
    constexpr int places = 9;
    constexpr float listScale = 0.95f, listHeight = 7 * (ItemGrid::kSlotSize + ItemGrid::kGap);
    // List and notice share one space, and InfoUpdate shows the notice when the list has no
    // entries.
    const auto stats = [](uint32_t text, std::string_view list, std::string_view notice) {
        return well({heading("Title", text).noField(),
                     stack(
                         {scroll(std::string(list) + "View", {hint::list<JewelManagerInfoItem>(list)}).over(),
                          paragraph(notice, noJewelsText).over()})
                         .fill()})
            .pad(10)
            .fill();
    };
    const UiBox bubble = stack("ItemNameBubble", {label("ItemNameLabel").font(18).centered().over(6)})
                             .size(260, 38)
                             .look(theme::glass)
                             .at(Pivot::Top)
                             .layer()
                             .hidden();
    const UiBox jewels =
        column("JewelGroup", {part("Slots").height(listHeight), part<BagWeight>("Weight"), bubble})
            .gap(10)
            .width(ItemGrid::kWidth)
            .scaled(listScale);
    return page(title(jewelsTitle), "CancelButton",
                {row({column(times(places, part("Accessory_{0}").as("JewelItems"))).gap(5),
                      column({stats(allText, "JewelInfoTopItems", "TopNoticeLabel"),
                              stats(chosenText, "JewelInfoBottomItems", "BottomNoticeLabel")})
                          .fill(),
                      jewels})
                     .fill()});
}

COMPONENT(JewelManagerInfoItem)
HINTS(JewelManagerInfoItem,
      hint::row({hint::label("TypeLabel").font(17).fill(2), hint::label("ValueLabel").font(17).right()})
          .height(28))

SCREEN(JewelManagerPanel, "Popup/CharacterInfo/JewelManagerPanel")
HINTS(JewelManagerPanel, jewelManager())

void JewelManagerInfoItem::Init(const UIFormula::StatInfoData& stat) {
    const auto texts = UIFormula::statStrings(stat.StatType, stat.Value);
    TypeLabel->setText(texts.name);
    ValueLabel->setText(texts.value);
}

void JewelManagerPanel::Init() {
    onClick(CancelButton, bind<&JewelManagerPanel::Close>(this));
    Slots->Init(bind<&JewelManagerPanel::FillSlot>(this), bind<&JewelManagerPanel::TapSlot>(this));
    for (const auto& row : JewelItems)
        row->Init(bind<&JewelManagerPanel::OnEventClick>(this),
                  bind<&JewelManagerPanel::OnEventAllUnEquip>(this));
    onEvent<&JewelManagerPanel::Refresh>(this, JewelDataUpdateEvent);
}

void JewelManagerPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});
    IsNotOpenSleepPanel = true;
    Refresh();
}

void JewelManagerPanel::Refresh() {
    const auto places = wornAccessories();
    for (size_t i = 0; i < JewelItems.size(); ++i) {
        // Each row must be refreshed before it is marked, because SetSelect compares with the
        // group number that Refresh sets.
        JewelItems[i]->Refresh(places[i]);
        JewelItems[i]->SetSelect(selectGrid_, selectSlot_);
    }
    // Rebuilding the bag also drops the marked jewel, so choosing another socket undoes a first
    // tap on a jewel.
    CreateInvenItem();
    InfoUpdate();
}

void JewelManagerPanel::DataClear() {
    // No row has group -1, so rowOf finds nothing and each row loses its mark.
    selectGrid_ = selectSlot_ = -1;
    Refresh();
}

void JewelManagerPanel::InfoUpdate() {
    const auto show = [](const auto& list, const auto& notice, const UIFormula::StatList& stats) {
        list->Show(stats, &JewelManagerInfoItem::Init);
        notice->object()->setActive(stats.empty());
    };
    const auto row = rowOf(selectGrid_);
    // The piece is looked up through its row, hence InfoUpdate runs after the rows are refreshed.
    // No choice or an empty place gives an empty list and its notice.
    const auto chosen = row ? recordIn<EquipmentInfo>(row->accessory().find()) : nullptr;
    show(JewelInfoTopItems, TopNoticeLabel, jewelStatsOf(wornAccessories()));
    show(JewelInfoBottomItems, BottomNoticeLabel,
         chosen ? UIFormula::jewelStatsOf(*chosen) : UIFormula::StatList());
}

// Sockets

Ref<JewelManagerGrid> JewelManagerPanel::rowOf(int32_t group) const {
    const auto found = std::ranges::find(JewelItems, group, &JewelManagerGrid::GetGroupId);
    return found == JewelItems.end() ? nullptr : *found;
}

void JewelManagerPanel::OnEventClick(int32_t group, int32_t socket) {
    // Tapping socket 1 of group 2 chooses it, and tapping it again takes its jewel out; a tap on
    // socket 0 would only move the choice. The row is sure to be found, as the group comes from
    // one of the rows.
    if (group == selectGrid_ && socket == selectSlot_) return OnEventDoubleClick(*rowOf(group), socket);
    selectGrid_ = group, selectSlot_ = socket;
    Refresh();
}

void JewelManagerPanel::OnEventDoubleClick(const JewelManagerGrid& row, int32_t socket) {
    const ItemKey jewel = row.jewelAt(socket);
    if (!jewel) {
        UIMgr::ShowToastErrorMessagePanel("해제가 불가능합니다");
        return DataClear();
    }
    // The third field is left at its default here and is true in Equip, which tells taking out
    // from setting in. If nothing moved, the choice stays.
    moveJewels({{jewel.number, row.accessory().number}}, bind(this, [this](size_t moved) {
                   if (moved == 0 || !running()) return;
                   UIMgr::ShowToastMessagePanel("보석해제가 완료되었습니다.");
                   DataClear();
               }));
}

void JewelManagerPanel::OnEventAllUnEquip(int32_t group) {
    // Without a piece in the row nothing is sent. Unlike after a single move, the choice is
    // cleared whatever count comes back.
    if (const auto piece = recordIn<EquipmentInfo>(rowOf(group)->accessory().find()))
        moveJewels(movesToEmpty(*piece), bind(this, [this](size_t) {
                       if (running()) DataClear();
                   }));
}

// The bag's jewels

void JewelManagerPanel::CreateInvenItem() {
    marked_ = {};
    jewels_.clear();
    for (const auto& jewel : InventoryStore::instance()->JewelInfos)
        if (isInInventory(*jewel)) jewels_.push_back(jewel);
    // A negative count would turn into a huge one in the size_t cast below, so it is raised to 0.
    unlocked_ = std::max(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item), 0);
    Slots->Show(
        ItemGrid::cellsFor(jewels_.size(), size_t(unlocked_), slotsOnSale(InventoryTab::Normal).buyable));
}

void JewelManagerPanel::FillSlot(size_t index, InvenObject& slot) {
    // Cells past the last jewel get an empty ItemObject: with 5 jewels, index 5 is the first of
    // them.
    slot.Init(int32_t(index), unlocked_, index < jewels_.size() ? jewels_[index] : ItemObject(),
              InvenObject::eInitState::None);
    // The first test keeps empty slots unchecked while nothing is marked, when both keys are
    // empty.
    slot.SetUseCheck(marked_ && slot.key() == marked_);
}

void JewelManagerPanel::TapSlot(InvenObject& slot) {
    if (!slot.key()) return;
    // The jewel and the comparison with the mark are taken first, because marked_ changes next and
    // Redraw fills the slots anew.
    const auto jewel = slot.lowMainObject.NetJewelInfo;
    const bool isSecond = slot.key() == marked_;
    marked_ = isSecond ? ItemKey() : slot.key();
    ItemNameLabel->setText(slot.lowMainObject.ItemName());
    const auto bubble = ItemNameBubble->object();
    bubble->setPosition({bubble->position().x, slot.object()->position().y, bubble->position().z});
    // The bubble has just taken the slot's world height, keeping its own x and z. This shifts it
    // by one slot size in local units, so that it doesn't lie on the tapped slot.
    bubble->setLocalPosition(bubble->localPosition() + Vec3(0, ItemGrid::kSlotSize, 0));
    Slots->Redraw();
    // An earlier bubble's routine has to stop before a new one starts, or it would hide the new
    // name too soon.
    HideItemNamePanel();
    if (isSecond) return Equip(jewel);
    bubble_ = start(ShowItemNamePanel());
}

void JewelManagerPanel::HideItemNamePanel() {
    stop(bubble_);
    stop(fading_);
    ItemNameBubble->object()->setActive(false);
}

Routine JewelManagerPanel::ShowItemNamePanel() {
    const auto fade = [this](float from, float to) {
        fading_ = tween(this, {.duration = 0.4f}, [bubble = ItemNameBubble, from, to](float part) {
            bubble->setAlpha(from + (to - from) * part);
        });
    };
    ItemNameBubble->object()->setActive(true);
    fade(0, 1);
    // The waits include the fades: 0.4 of the 3 seconds go to fading in, and the last second
    // leaves room for fading out in 0.4, about 4 seconds in all.
    co_await seconds(3);
    fade(1, 0);
    co_await seconds(1);
    ItemNameBubble->object()->setActive(false);
}

// Whether a socket is free is left to the server.
void JewelManagerPanel::Equip(const Rec<JewelInfo>& jewel) {
    // Only the accessory matters here, not the chosen socket: the move names the jewel and the
    // piece. With no accessory chosen, or an empty place, nothing is sent.
    const auto row = rowOf(selectGrid_);
    const auto piece = row ? recordIn<EquipmentInfo>(row->accessory().find()) : nullptr;
    if (!piece) return;
    if (isJewelGroupFull(*jewel, *piece))
        return UIMgr::ShowToastErrorMessagePanel("같은계열의 보석이 이미 착용되어 있습니다");
    if (!fitsInto(*jewel, *piece))
        return UIMgr::ShowToastErrorMessagePanel("해당 보석과 악세서리의 타입이 맞지 않습니다.");
    moveJewels({{jewel->Gsn, piece->Gsn, true}}, bind(this, [this](size_t moved) {
                   if (moved == 0 || !running()) return;
                   UIMgr::ShowToastMessagePanel("보석장착이 완료되었습니다.");
                   DataClear();
               }));
}

}  // namespace halvard
