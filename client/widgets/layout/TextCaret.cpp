/*
 * Puts a bar on the label, never into the field's value, while the fraction of Time::now() is
 * below 0.5.
 */
#include "client/widgets/layout/TextCaret.h"

#include "engine/objects/Time.h"
#include "engine/ui/Controls.h"

namespace halvard {

COMPONENT(TextCaret)

void TextCaret::onLateFrame() {
    const auto field = object()->get<InputField>();
    const bool isLit = selectedObject() == object() && std::fmod(Time::now(), 1) < 0.5;
    // The exchange comes last, so a missing label or an empty value leaves isShown_ as it was.
    if (!field->label || field->value().empty() || std::exchange(isShown_, isLit) == isLit) return;
    field->setTextColor(field->textColor());  // shows the text alone
    if (isLit) field->label->setText(field->label->text() + "|");
}

}  // namespace halvard
