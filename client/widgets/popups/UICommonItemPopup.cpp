/*
 * Shows a notice with a title, an optional text and a list of item icons, and plays a sound at
 * each opening.
 */
#include "client/widgets/popups/UICommonItemPopup.h"

#include "client/services/SoundMgr.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UICommonItemPopup, "Popup/Notice/UICommonItemPopup")
HINTS(UICommonItemPopup,
      popup(760, {header(title("TitleLabel")), paragraph("DescLabel").lines(2),
                  list<UIItemIcon>("SimpleList", 7, Pivot::Center, 2), answer("CloseObject")}))

void UICommonItemPopup::Init() {
    onClick(CloseObject, bind<&UICommonItemPopup::Close>(this));
}

void UICommonItemPopup::Opened(const Arguments& news) {
    TitleLabel->setText(news.title);
    DescLabel->setText(news.text);
    // Set in both directions: an empty text hides the description, and a later notice with a text
    // has to bring it back.
    DescLabel->object()->setActive(!news.text.empty());
    showIcons(SimpleList, news.items);
    SoundMgr::PlayTableSound("Direct_Quest_02", eSoundLayer::All);
}

}  // namespace halvard
