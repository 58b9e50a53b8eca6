/*
 * Holds what the enchanting tabs share: the footer with price and button, the reset when a tab is
 * chosen, the marking of slots and the handling of a tap on a place. The tabs keep the choice
 * themselves and reach the screen through host(), which looks the panel up among the parents at
 * each call.
 */
#include "client/ui/enchant/EquipmentEnchant_Base.h"

#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

COMPONENT(EquipmentEnchant_Base)

UiBox enchantFooter(uint32_t buttonText) {
    using namespace hint;
    return row({space(), part("NeedMoney"), mainButton("UpgradeButton", buttonText)}).gap(theme::wideGap);
}

Ref<EquipmentEnchantPanel> EquipmentEnchant_Base::host() const {
    return object()->inParents<EquipmentEnchantPanel>();
}

void EquipmentEnchant_Base::Init() {
    SelectInvenPiece = {};
    SelectInvenItemTid = 0;
}

void EquipmentEnchant_Base::SelectCheck(InvenObject& slot) const {
    const ItemKey key = slot.key();
    // An empty key equals an unset SelectInvenPiece, so without the first test empty slots would
    // be marked whenever no piece is chosen.
    slot.SetUseCheck(key && (key == SelectInvenPiece || key == ItemKey::ofStack(SelectInvenItemTid)));
}

void EquipmentEnchant_Base::OnEnableUpgradeButton(bool isReady) const {
    UpgradeButton->get<Widget>()->setAlpha(isReady ? 1 : 0.45f);
}

void EquipmentEnchant_Base::OnSettingNeedMoneyLabel(const Price& price) const {
    NeedMoney->SetPrice(price.item, price.count);
}

// takeBack is called only when isChosen is true, so a caller that just shows the list may pass an
// empty action.
void EquipmentEnchant_Base::TapPlace(bool isChosen, eEnchantSubMenu list, Action<> takeBack) {
    if (isChosen) SoundMgr::PlayTableSound("Item_Drop_ETC", eSoundLayer::All);
    if (EventActive) return;
    if (!isChosen) {
        if (host()->CurrentSubMenu() != list) SoundMgr::PlayUISound(eUISoundCommon::Tab);
        return host()->OnChangInvenTab(list);
    }
    // The choice has to change before the list is rebuilt, because the rebuilding shows and marks
    // what is chosen at that moment.
    takeBack();
    host()->CreateInven();
}

static UiBox accessoryPage() {
    using namespace hint;
    constexpr uint32_t elsewhereText = 91360003;
    return column({space(), paragraph("Notice", elsewhereText).noField(), space()});
}

COMPONENT(EquipmentEnchant_Accessory)
HINTS(EquipmentEnchant_Accessory, accessoryPage(), absent({"UpgradeButton", "NeedMoney"}))

}  // namespace halvard
