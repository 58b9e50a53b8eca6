/*
 * Shows a title and a text that scrolls when it is long. AddInfomation sets the title, the font
 * size and then the contents, and each call replaces the former text instead of adding to it.
 */
#include "client/ui/popups/HelpPanel.h"

#include "client/ui/Buttons.h"
#include "client/ui/UILocale.h"
#include "client/ui/popups/Lettering.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

SCREEN(HelpPanel, "Popup/Common/HelpPanel")
HINTS(HelpPanel, popup(), in("View", {"ContentsText"}), child<ScrollView>("View"),
      child<TouchArea>("ContentsText"), child<DragScroll>("ContentsText"), set(&HelpPanel::DragMaxYSize, 300),
      put("MainNameText", 0, 210), put("View", 0, 20, 640, 300), put("CloseButton", 360, 210, 50, 50),
      put("CloseButton2", 0, -190), caption("CloseButton", "X"), caption("CloseButton2", 99990102),
      heading("MainNameText"), made<HelpPanel>([](HelpPanel& panel) {
          panel.ContentsText->setPivot(Pivot::TopLeft);
          panel.ContentsText->setSpacingY(8);
      }))

void HelpPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, eUISoundCommon::Close, bind<&HelpPanel::Close>(this));
    onClick(CloseButton2, eUISoundCommon::Close, bind<&HelpPanel::Close>(this));
}

void HelpPanel::AddInfomation(const std::string& MainText, const std::string& Contents,
                              int ContentsFontSize) {
    AddMainBoxName(MainText);
    // The size must be set before the text, because AddContentsText measures the label's height. A
    // size of 0 or less keeps the present one.
    if (ContentsFontSize > 0) ContentsText->setFontSize(ContentsFontSize);
    AddContentsText(Contents);
}

void HelpPanel::AddMainBoxName(const std::string& name) {
    MainNameText->setText(name);
}

void HelpPanel::AddContentsText(const std::string& contents) {
    ContentsText->setText(contents);
    auto text = ContentsText->object();
    // Dragging is on only when the text fills the view: at the limit of 300, a height of 299 stays
    // fixed and 300 can be dragged.
    if (auto drag = text->get<DragScroll>()) drag->setEnabled(float(ContentsText->height()) >= DragMaxYSize);
    // New contents should not open where the last text had been scrolled to.
    if (auto view = text->inParents<ScrollView>()) view->resetPosition();
}

}  // namespace halvard
