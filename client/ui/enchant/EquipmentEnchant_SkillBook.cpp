/*
 * Lets the player lay skill books into groups and mixes the full ones. The choice lives in
 * groups_, a flat row of book ids that is cut into groups for display. Taps and the automatic
 * choice change it and then call Refresh, which rebuilds the inventory and scrolls to the last
 * book, while SelectItemUpdate redraws groups, price and button from it. StartEnchant checks for a
 * full group and enough money, and StartSkillBookMix asks, sends the mixes, shows the new books
 * and empties the choice.
 */
#include "client/ui/enchant/EquipmentEnchant_SkillBook.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/InventoryRequests.h"
#include "client/game/rules/items/ItemSelection.h"
#include "client/net/protocol/inventory.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_SkillBook.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/PlaceGlow.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"

namespace halvard {
namespace {

// This is how many slots are laid out per group. The current groupSize() may be smaller, and Show
// then leaves the remaining slots empty.
constexpr int kSlots = int(SkillBookGroups::SkillBookCount), kGroupColumns = 2;

UiBox bookGroup() {
    using namespace hint;
    constexpr float size = 76;
    const UiBox slot =
        stack("Slot_{0}", {part("Book_{0}").as("InvenObjectList").scaled(size / theme::slotSize),
                           part("Line_{0}").as("EffectLines").over()})
            .size(size)
            .look(theme::slot);
    return stack({stack("EffectFinal").look(theme::chosen).over().hidden(),
                  row(times(kSlots, slot)).gap(6).pad(12, 8)})
        .size(352, 94)
        .look(theme::raised);
}

UiBox bookPage() {
    using namespace hint;
    constexpr uint32_t autoText = 91360007, boundText = 91360026, mixText = 10000157;
    return column(
        {blank().height(44),
         scroll("SkillBookGrid", {list<EquipmentEnchantSkillBookItem>("SkillBookItems", kGroupColumns)}),
         row({smallButton("AutoSelectButton", autoText)
                  .holding({badge(ERedDotPoints::HUD_MENU_ENCHANT_SKILLBOOK_REGISTE_BUTTON)}),
              toggle("RegistCheckBox", boundText).width(190), space(), part("NeedMoney"),
              mainButton("UpgradeButton", mixText)})});
}

}  // namespace

COMPONENT(EquipmentEnchantSkillBookItem)
HINTS(EquipmentEnchantSkillBookItem, bookGroup())
COMPONENT(EquipmentEnchant_SkillBook)
HINTS(EquipmentEnchant_SkillBook, bookPage())

void EquipmentEnchantSkillBookItem::Show(const SkillBookGroups& groups, size_t index) {
    const size_t size = groups.groupSize();
    for (size_t slot = 0; slot < InvenObjectList.size(); ++slot) {
        // With a groupSize of 4, slot 1 of group 2 is place 2 * 4 + 1 = 9. Slots from groupSize on
        // must stay empty, since their place would already belong to the next group.
        const size_t place = index * size + slot;
        const bool isFilled = slot < size && place < groups.placed.size();
        InvenObjectList[slot]->Init(
            0, 1, isFilled ? ItemObject(LowDataMgr::GetItemInfo(groups.placed[place])) : ItemObject(),
            InvenObject::eInitState::None);
        EffectLines[slot]->Show(*InvenObjectList[slot]);
    }
    EffectFinal->setActive(index < groups.fullGroups());
}

void EquipmentEnchant_SkillBook::onWake() {
    onClick(AutoSelectButton, eUISoundCommon::Confirm,
            bind<&EquipmentEnchant_SkillBook::OnAutoSelectButton>(this));
    onClick(UpgradeButton, eUISoundCommon::Confirm, bind<&EquipmentEnchant_SkillBook::StartEnchant>(this));
    // The groups are made once and their slots get their handlers here. Later updates just refill
    // the same items.
    const auto groups = SkillBookItems->Refresh<EquipmentEnchantSkillBookItem>(SkillBookGroups::SkillBookTab);
    for (size_t group = 0; group < groups.size(); ++group)
        for (size_t slot = 0; slot < groups[group]->InvenObjectList.size(); ++slot)
            onClick(groups[group]->InvenObjectList[slot]->object(), bind(this, [=, this] {
                        // The group size is asked at the tap, because it belongs to the current
                        // choice and not to the layout.
                        if (slot < groups_.groupSize()) TapPlace(group * groups_.groupSize() + slot);
                    }));
}

void EquipmentEnchant_SkillBook::Init() {
    EquipmentEnchant_Base::Init();
    groups_.clear();
    RegistCheckBox->setValue(false);
    SkillBookGrid->resetPosition();
}

// The choice

void EquipmentEnchant_SkillBook::SelectCheck(InvenObject& slot) const {
    const auto counts = groups_.counts();
    const auto placed = counts.find(slot.lowMainObject.TID());
    // Books that aren't placed keep their plain look. One whose id is placed twice is marked with
    // a count of 2.
    if (placed == counts.end()) return;
    const SelectItemData choice(eItemType::eItemType_Item, placed->first, placed->second,
                                makeRec<ViewLowDataInfo>(slot.lowMainObject.CurrentData));
    slot.InitSelectItemData(&choice);
}

void EquipmentEnchant_SkillBook::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) {
    // A rise in full groups means that this very book completed one, which has its own sound. A
    // book that add refuses changes nothing, so there is neither sound nor refresh.
    const size_t before = groups_.fullGroups();
    if (!groups_.add(slot.lowMainObject.TID())) return;
    SoundMgr::PlayTableSound(groups_.fullGroups() > before ? "Direct_SkillBook_02" : "Direct_SkillBook_01",
                             eSoundLayer::All);
    Refresh();
}

void EquipmentEnchant_SkillBook::TapPlace(size_t place) {
    if (EventActive) return;
    // Places are filled from the front, so one at or past the end of the row is empty and has
    // nothing to take back.
    if (place >= groups_.placed.size()) return SoundMgr::PlayUISound(eUISoundCommon::Cancel);
    SoundMgr::PlayTableSound("Item_Drop_ETC", eSoundLayer::All);
    groups_.remove(place);
    Refresh();
}

void EquipmentEnchant_SkillBook::OnAutoSelectButton() {
    constexpr uint32_t tooFewText = 10003451;
    if (EventActive) return;
    // A fill can succeed without placing a further book, so the size is compared before the sound
    // is played.
    const size_t before = groups_.placed.size();
    if (!groups_.fill(RegistCheckBox->value())) return refuseWith(tooFewText);
    if (groups_.placed.size() > before) SoundMgr::PlayTableSound("Direct_SkillBook_02", eSoundLayer::All);
    Refresh();
}

void EquipmentEnchant_SkillBook::Refresh() {
    // The listed books and their marks depend on groups_, so the inventory has to be rebuilt after
    // each change.
    host()->CreateInven();
    ScrollToLastBook();
}

void EquipmentEnchant_SkillBook::ScrollToLastBook() {
    constexpr size_t linesInSight = 4;
    const size_t books = groups_.placed.size(), group = books ? (books - 1) / groups_.groupSize() : 0;
    SkillBookGrid->setDragAmount(0, group / kGroupColumns < linesInSight ? 0 : 1);
}

void EquipmentEnchant_SkillBook::SelectItemUpdate() {
    const auto groups = SkillBookItems->GetItemList<EquipmentEnchantSkillBookItem>();
    // Groups without books are drawn too, so that books taken back disappear.
    for (size_t i = 0; i < groups.size(); ++i) groups[i]->Show(groups_, i);
    OnSettingNeedMoneyLabel(groups_.price());
    OnEnableUpgradeButton(groups_.fullGroups() > 0);
}

// The step

void EquipmentEnchant_SkillBook::StartEnchant() {
    constexpr uint32_t noGroupText = 10003452, tooPoorText = 19000347, reallyText = 10003466;
    if (EventActive) return;
    if (groups_.fullGroups() == 0) return refuseWith(noGroupText);
    // The button lights up for a full group whatever the price, so the money is checked here.
    if (!groups_.price().isHeld()) return refuseWith(tooPoorText);
    start(StartSkillBookMix(reallyText));
}

Routine EquipmentEnchant_SkillBook::StartSkillBookMix(uint32_t question) {
    // No keys are passed, so the end of the step frees the page without announcing an item.
    const RunningStep step(this);
    if (!co_await agreementTo(GetLocale(question))) co_return;
    const Reply<Outcome<ResSkillBookMix>> reply;
    MClient::SkillBookMix(groups_.mixes(), reply);
    std::vector<uint32_t> books;
    // A stack of 3 becomes three entries, one for each book. If the answer fails, the list stays
    // empty and no result screen opens.
    if (const auto mixed = co_await answerOf(reply))
        for (const auto& stack : mixed->listAddItemInfo)
            books.insert(books.end(), size_t(*stack->Cnt), stack->Tid);
    if (!books.empty()) {
        const Answer closed;
        UIMgr::Open<EquipmentEnchantResult_SkillBook>({uint32_t(groups_.grade), books, closed});
        co_await closed;
    }
    // Reached after a failed answer as well. Declining the question returns earlier and keeps the
    // choice.
    groups_.clear();
    Refresh();
}

}  // namespace halvard
