/*
 * Lays the attack and the defence bullet side by side on one page and gives each item its kind;
 * all training happens within the items.
 */
#include "client/ui/bullets/MagicBulletUpgradePanel.h"

#include "client/ui/bullets/MagicBulletHelper.h"
#include "client/ui/bullets/MagicBulletUpgradeItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

static UiBox bulletPage() {
    using namespace hint;
    constexpr uint32_t bulletsText = 10002601, explanation = 10002604;
    return page(title(bulletsText), "CloseButton",
                {row({part("AtkStatus").fill(), part("DefStatus").fill()}).gap(theme::wideGap).fill(),
                 note("InfomationLabel", explanation).noField().centered()});
}

SCREEN(MagicBulletUpgradePanel, "Popup/MagicBullet/MagicBulletUpgradePanel")
HINTS(MagicBulletUpgradePanel, bulletPage())

void MagicBulletUpgradePanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&MagicBulletUpgradePanel::Close>(this));
}

void MagicBulletUpgradePanel::LateInit() {
    UIPage::LateInit();
    // Until InitItem has given them a group, the items ignore every Refresh. Each is set up on its
    // own, and they share no state through this page.
    AtkStatus->InitItem(MagicBulletHelper::attackBullet);
    DefStatus->InitItem(MagicBulletHelper::defenceBullet);
}

}  // namespace halvard
