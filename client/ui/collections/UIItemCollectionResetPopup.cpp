/*
 * Shows the things registered in the given collections and runs the caller's action if the player
 * confirms. Opened keeps the action and fills the list, and the confirm button uses the action up.
 */
#include "client/ui/collections/UIItemCollectionResetPopup.h"

#include "client/game/rules/collections/CollectionRules.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"

namespace halvard {

static UiBox resetBoxes() {
    using namespace hint;
    constexpr uint32_t titleText = 91440006, questionText = 91440007;
    return popup({760, 520},
                 {header(title(titleText)), paragraph("Question", questionText).noField().lines(2),
                  well({scroll("ItemView", {list<UIItemIcon>("SimpleList", 7)})}).fill(),
                  answers("CloseButton", "ConfrimButton")});
}

SCREEN(UIItemCollectionResetPopup, "Popup/Popup/UIItemCollectionResetPopup")
HINTS(UIItemCollectionResetPopup, resetBoxes())

void UIItemCollectionResetPopup::Init() {
    onClick(CloseButton, "UI_CloseBtn", bind<&UIItemCollectionResetPopup::Close>(this));
    onClick(ConfrimButton, "UI_ConfirmBtn", bind(this, [this] {
                // Closing comes first, so the popup is out of the way of whatever the action
                // opens.
                Close();
                // The action is taken out of the member before it runs, so the popup does not hold
                // on to it or its captures afterwards.
                std::exchange(ConfirmAction, {})();
            }));
}

void UIItemCollectionResetPopup::Opened(const Arguments& asked) {
    ConfirmAction = asked.confirmed;
    std::vector<UIItemIcon::Data> icons;
    for (const auto& thing : ItemCollections::registeredThings(asked.collections))
        icons.push_back({.Tid = thing.Tid,
                         .Count = thing.ItemCount,
                         .Enchant = thing.EnchantGrade,
                         .Tabletype = uint8_t(thing.CurrentItemType)});
    // With nothing registered there is nothing to ask about: the popup closes again and the action
    // does not run.
    if (icons.empty()) return Close();
    showIcons(SimpleList, icons);
}

}  // namespace halvard
