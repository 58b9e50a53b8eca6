/*
 * Fills a row of two labels, one for a name and one for its value, whose texts and colours can be
 * set separately. The colours that the labels have on waking are remembered, so that ClearData can
 * bring the row back to its first look before it is used for something else.
 */
#include "client/widgets/parts/UICommonNameValueItem.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

SCREEN(UICommonNameValueItem, "Common/UICommonNameValueItem")
HINTS(UICommonNameValueItem,
      row({label("NameLabel").fill(2), label("ValueLabel").right().fill()}).height(40).pad(12, 0))

void UICommonNameValueItem::onWake() {
    // Has to happen before a caller sets other colours, or those would become the defaults.
    NameDefaultColor = NameLabel->color;
    ValueDefaultColor = ValueLabel->color;
}

void UICommonNameValueItem::SetData(const std::string& name, const std::string& value) {
    SetName(name);
    SetValue(value);
}
void UICommonNameValueItem::SetName(const std::string& name) {
    NameLabel->setText(name);
}
void UICommonNameValueItem::SetValue(const std::string& value) {
    ValueLabel->setText(value);
}

void UICommonNameValueItem::SetNameColor(Color color) {
    NameLabel->color = color;
}
void UICommonNameValueItem::SetValueColor(Color color) {
    ValueLabel->color = color;
}
void UICommonNameValueItem::SetDefaultColor() {
    SetNameColor(NameDefaultColor);
    SetValueColor(ValueDefaultColor);
}

// SetData leaves the colours alone, so a row that was tinted for one entry would keep its tint for
// the next without this.
void UICommonNameValueItem::ClearData() {
    SetData("", "");
    SetDefaultColor();
}

void UICommonNameValueItem::SetDragScrollView(bool isActive) {
    // A row without a DragScroll ignores the call.
    if (auto drag = object()->get<DragScroll>()) drag->setEnabled(isActive);
}

}  // namespace halvard
