/*
 * Shows a titled help text in a scrolling popup. Opening it hands title and text to AddInfomation,
 * which sets the font size before the text, because dragging is decided from the label's height
 * once the text is in.
 */
#include "client/widgets/popups/HelpPanel.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

SCREEN(HelpPanel, "Popup/Common/HelpPanel")
HINTS(HelpPanel, set(&HelpPanel::DragMaxYSize, 300),
      popup(720, {header(title("MainNameText"), "CloseButton"),
                  scroll("View", {paragraph("ContentsText").wraps().touchable()}).height(300),
                  answer("CloseButton2")}))

void HelpPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, eUISoundCommon::Close, bind<&HelpPanel::Close>(this));
    onClick(CloseButton2, eUISoundCommon::Close, bind<&HelpPanel::Close>(this));
}

void HelpPanel::AddInfomation(const std::string& MainText, const std::string& Contents,
                              int ContentsFontSize) {
    AddMainBoxName(MainText);
    // 0, the default, keeps the size the label already has.
    if (ContentsFontSize > 0) ContentsText->setFontSize(ContentsFontSize);
    AddContentsText(Contents);
}

void HelpPanel::AddMainBoxName(const std::string& name) {
    MainNameText->setText(name);
}

void HelpPanel::AddContentsText(const std::string& contents) {
    ContentsText->setText(contents);
    auto text = ContentsText->object();
    // With the limit of 300 set in the hints, a text 299 high stays fixed and one of 300 can be
    // dragged.
    if (auto drag = text->get<DragScroll>()) drag->setEnabled(float(ContentsText->height()) >= DragMaxYSize);
    // An earlier text may have left the view scrolled.
    if (auto view = text->inParents<ScrollView>()) view->resetPosition();
}

}  // namespace halvard
