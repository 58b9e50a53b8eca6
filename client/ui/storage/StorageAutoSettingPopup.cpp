/*
 * Lets the player tick the rules of the automatic deposit and saves the ticks on confirmation. The
 * ticks live in a set of rule indices, and the rows are only a picture of it: a tap or a reset
 * changes the set, then Refresh fills all rows again. Confirm turns the set into a list for the
 * server-saved settings and hides the popup.
 */
#include "client/ui/storage/StorageAutoSettingPopup.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/StorageLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

using StorageLowData::StorageAutoKeepInfoList;

COMPONENT(StorageAutoSettingItem)
HINTS(StorageAutoSettingItem,
      row({part("Picture").scaled(0.6f), label("ItemLabel").font(18).lines(2),
           stack({stack("SelectSprite").look(theme::tick)}).size(32).look(theme::sunken)})
          .pad(8, 6)
          .look(theme::raised)
          .touchable())

void StorageAutoSettingItem::InitItem(Row<StorageLowData::StorageAutoKeepInfo> rule, bool isSelect) {
    // A rule may name no known item; then the picture gets just the rule's grade. The rule's own
    // icon is set afterwards in both cases, so it replaces whatever Paint has drawn.
    const LowMainObject item(LowDataMgr::GetItemInfo(rule->ItemID));
    item.IsEmpty() ? Picture->Paint("", rule->ItemGrade) : Picture->Paint(item);
    Picture->SetSprite(rule->Icon);
    ItemLabel->setText(GetLocale(rule->KeepName));
    SelectSprite->setActive(isSelect);
}

static constexpr uint32_t kAutoDepositText = 91210012, kResetText = 91210014;

COMPONENT(StorageAutoSettingPopup)
HINTS(StorageAutoSettingPopup,
      stack({popup({700, 510}, {header(title(kAutoDepositText), "CloseButton"),
                                scroll("ScrollPanel", {list<StorageAutoSettingItem>("Rules", 2)}),
                                footer({button("AutoSaveSettingResetButton", kResetText),
                                        mainButton("AutoSaveSettingConfirmButton", texts::confirm)})})}))

void StorageAutoSettingPopup::onWake() {
    onClick(AutoSaveSettingConfirmButton, eUISoundCommon::Confirm,
            bind<&StorageAutoSettingPopup::Confirm>(this));
    onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] { object()->setActive(false); }));
    onClick(AutoSaveSettingResetButton, eUISoundCommon::Cancel, bind(this, [this] {
                // Empties only the ticks on screen; the saved rules stay until Confirm.
                switchedOn_.clear();
                Refresh();
            }));
}

void StorageAutoSettingPopup::Show() {
    object()->setActive(true);
    if (auto saved = ServerSaveConfigLogic::GetStorageAutoSetting(); !saved.empty()) switchedOn_ = saved;
    Refresh();
}

void StorageAutoSettingPopup::Refresh() {
    // Asks for one row per rule, so that rows and rules can be walked with the same counter.
    const auto rows = Rules->Refresh<StorageAutoSettingItem>(StorageAutoKeepInfoList.size());
    for (size_t i = 0; auto rule : StorageAutoKeepInfoList) {
        rows[i]->InitItem(rule, switchedOn_.contains(rule->AutoKeepIndex));
        // The counter moves on here, after its last use for this row; raising it earlier would tie
        // the tap to the next row. The handler captures the rule's index by value, since the loop
        // variables are gone when it runs.
        onClick(rows[i++]->object(), eUISoundCommon::CheckBox,
                bind(this, [this, index = rule->AutoKeepIndex] {
                    // erase returns 0 if the index wasn't there, which makes this a toggle: with 3
                    // and 5 ticked, a tap on 3 leaves 5, and another brings 3 back.
                    if (!switchedOn_.erase(index)) switchedOn_.insert(index);
                    Refresh();
                }));
    }
}

void StorageAutoSettingPopup::Confirm() {
    std::vector<uint32_t> indices;
    // Walking the rules instead of the set saves the indices in rule order and drops those without
    // a rule: ticks 2, 7 and 9 with rules 7, 2 save as 7, 2.
    for (auto rule : StorageAutoKeepInfoList)
        if (switchedOn_.contains(rule->AutoKeepIndex)) indices.push_back(rule->AutoKeepIndex);
    ServerSaveConfigLogic::SaveStorageAutoSetting(indices);
    object()->setActive(false);
}

}  // namespace halvard
