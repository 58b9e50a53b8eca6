/*
 * Draws one group of cards laid in for composing, as a line of small slots with the grades
 * beneath. Show hands each part of the group to a slot and clears the slots left over, so the same
 * widget can be reused for any group. Whether the group is complete decides the colour of the
 * counts, the highlight and the line of grades.
 */
#include "client/ui/cards/CardComposeGroup.h"

#include "client/data/UIConstants.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/ui/cards/CardFace.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

constexpr float kSlotScale = 0.38f;

UiBox composeSlot() {
    using namespace hint;
    const auto fading = [](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = 0.4f; };
    return stack({part("Face").scaled(kSlotScale).at(Pivot::Center).hidden(),
                  label("CountLabel").font(15).outlined().right().size(44, 20).at(Pivot::BottomRight, 3),
                  stack("SelectEffect").look("slot_glow").over(-4).hidden().with<TweenAlpha>(fading)})
        .size(CardFace::width * kSlotScale, CardFace::height * kSlotScale)
        .look(theme::slot)
        .touchable();
}

UiBox composeGroup() {
    using namespace hint;
    const UiBox grades = row("GradeInfo", {label("BottomLabel").font(15).right(),
                                           icon("Arrow", theme::rightArrow, 12), label("TopLabel").font(15)})
                             .gap(6)
                             .over()
                             .hidden();
    return stack({stack("EffectGroup").look(theme::chosen).over().hidden(),
                  column({row(times(int(ComposeSlots::MixCount), part("Slot_{0}").as("SlotItemArr"))).gap(4),
                          stack({grades}).height(20)})
                      .gap(3)
                      .pad(7, 6)})
        .look(theme::raised);
}

}  // namespace

COMPONENT(UIComposeSlotItem)
HINTS(UIComposeSlotItem, composeSlot())
COMPONENT(CardComposeGroup)
HINTS(CardComposeGroup, composeGroup())

void UIComposeSlotItem::SetData(UILogic::eCardType type, const ComposeSlots::Part& part, bool isComplete) {
    constexpr Color incomplete{1, 0.34f, 0.39f, 1};
    // Kept so that others can read what lies in the slot; Clear sets both back to 0.
    Tid = part.Tid, Cnt = part.Cnt;
    Face->object()->setActive(true);
    Face->Show(type, Tid);
    CountLabel->setText(formatText("X {0}", part.Cnt));
    CountLabel->color = isComplete ? Color() : incomplete;
}

void UIComposeSlotItem::Clear() {
    Tid = Cnt = 0;
    Face->object()->setActive(false);
    CountLabel->setText("");
}

void CardComposeGroup::Show(UILogic::eCardType type, const ComposeSlots::Group& group, uint32_t grade) {
    // Runs over the slots, not the parts: with two parts the first two slots are filled and the
    // rest emptied, so nothing of an earlier group remains.
    for (size_t i = 0; i < SlotItemArr.size(); ++i) {
        if (i < group.parts.size())
            SlotItemArr[i]->SetData(type, group.parts[i], group.isComplete);
        else
            SlotItemArr[i]->Clear();
    }
    EffectGroup->setActive(group.isComplete);
    GradeInfo->setActive(group.isComplete);
    const auto tell = [](const Ref<Label>& label, uint32_t of) {
        label->setText(UILogic::GetGradeLocale(of));
        label->color = UIConstants::GradeComposeFontColor[of];
    };
    // Cards of grade 2 give one of grade 3. Both grades index the colour table, even while the
    // line is hidden, so grade + 1 must still have an entry.
    tell(BottomLabel, grade);
    tell(TopLabel, grade + 1);
}

}  // namespace halvard
