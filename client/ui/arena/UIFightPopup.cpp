/*
 * Shows a text about a fight item with two buttons: one closes the popup, the other closes it and
 * leads on to the shop's storage. Init wires the buttons, and Opened fills in the text passed by
 * the caller.
 */
#include "client/ui/arena/UIFightPopup.h"

#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIFightPopup, "MonsterBattle/UIFightPopup")
HINTS(UIFightPopup, depth(40),
      popup(600, {paragraph("InfoLabel"),
                  footer({button("CloseButton", texts::confirm), mainButton("StorageButton", 91500022)})}))

void UIFightPopup::Init() {
    closeSound = "UI_MonsterBattle_08";
    onClick(CloseButton, bind<&UIFightPopup::Close>(this));
    onClick(StorageButton, bind(this, [this] {
                // Closes in either case; when the cash shop is switched off, the button does no
                // more than that.
                Close();
                if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop)) return;
                UIShopPanel::OnGachaStorageShotCut();
            }));
}

void UIFightPopup::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.text);
}

}  // namespace halvard
