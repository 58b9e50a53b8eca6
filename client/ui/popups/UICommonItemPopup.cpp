/*
 * Shows a title, an optional description and a row of item icons, with one button that closes it.
 * The click is wired in Init, while the content is read from the opening arguments in LateInit.
 * Those are taken by position: title, description, then the list of items.
 */
#include "client/ui/popups/UICommonItemPopup.h"

#include "client/ui/UILocale.h"
#include "client/ui/items/UIItemIcon.h"
#include "client/ui/widgets/UISimpleList.h"
#include "client/world/SoundMgr.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UICommonItemPopup, "Popup/Notice/UICommonItemPopup")
HINTS(UICommonItemPopup, popup(), put("TitleLabel", 0, 220), put("DescLabel", 0, 170),
      rows<UIItemIcon>("SimpleList", 5), put("CloseObject", 0, -210, 180, 50),
      child<Label>("CloseObject/Label"), caption("CloseObject", 99990102))

void UICommonItemPopup::Init() {
    onClick(CloseObject, bind<&UICommonItemPopup::Close>(this));
}

void UICommonItemPopup::LateInit() {
    UIBasePanel::LateInit();
    const auto description = at(parameters, 1).get<std::string>();
    TitleLabel->setText(at(parameters, 0).get<std::string>());
    DescLabel->setText(description);
    // Set both ways, so an empty description hides the label and a filled one shows it again.
    DescLabel->object()->setActive(!description.empty());
    const auto items = at(parameters, 2).get<std::vector<UIItemIcon::Data>>();
    // One icon is asked for per item, so icons[i] and items[i] belong together.
    auto icons = SimpleList->Refresh<UIItemIcon>(items.size());
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->Init(items[i]);
    SoundMgr::PlayTableSound("Direct_Quest_02", eSoundLayer::All);
}

}  // namespace halvard
