/*
 * Fills a row with a name and a value and colours each of them. The colours that the labels have
 * on waking are kept, so that a row used again can return to them; SetDefaultColor therefore needs
 * onWake to have run.
 */
#include "client/ui/widgets/UICommonNameValueItem.h"

#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

SCREEN(UICommonNameValueItem, "Common/UICommonNameValueItem")
HINTS(UICommonNameValueItem, sized(400, 40), put("NameLabel", -65, 0, 240, 36),
      font("NameLabel", 20, Pivot::Left), put("ValueLabel", 120, 0, 130, 36),
      font("ValueLabel", 20, Pivot::Right))

void UICommonNameValueItem::onWake() {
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

// Takes back the colours along with the texts, as SetData alone would leave the next entry in
// those of the last.
void UICommonNameValueItem::ClearData() {
    SetData("", "");
    SetDefaultColor();
}

// A row without a DragScroll on its own object is left as it is.
void UICommonNameValueItem::SetDragScrollView(bool isActive) {
    if (auto drag = object()->get<DragScroll>()) drag->setEnabled(isActive);
}

}  // namespace halvard
