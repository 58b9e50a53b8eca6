/*
 * Builds and fills the three views of a soul: the slot, the box of what it grants, and the row in
 * the list. The slot looks up the worn soul itself, while the other two are handed a CardSoul. All
 * of them derive the colour from the slot number through colourOf. The stat box and the row read
 * their stats from the soul's Option with the same lookup, and put a dash where there is no stat.
 */
#include "client/ui/cards/CardSoulWidgets.h"

#include "client/data/Locale.h"
#include "client/game/rules/cards/Souls.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// Of a card that the player does not have.
Color shaded(Color color) {
    // Halves the three colour channels and sets alpha to 1 whatever it was, so opaque white
    // becomes an opaque mid grey of 0.5.
    return {color.r / 2, color.g / 2, color.b / 2, 1};
}

constexpr std::string_view kNoStat = "-";

// Both kinds of cards number, name and colour their souls alike.
ePolymorphSoulType colourOf(uint32_t slot) {
    // A plain cast, so slot numbers must stay equal to the values of ePolymorphSoulType.
    return ePolymorphSoulType(slot);
}

// `colours` is the field that collects the ring, and it differs by owner: SoulColorSprites in a
// slot, SoulColors in a row. The parts scale with the size: at 96 the disc is 76.8 and the icon
// 57.6.
UiBox soulIcon(std::string_view colours, float size) {
    using namespace hint;
    return stack({picture("GradeSprite", size * 0.8f).look(theme::whiteDisc),
                  stack("ColourRing").look("soul_ring").over().as(colours),
                  picture("SoulIconSprite", size * 0.6f)})
        .size(size);
}

UiBox slotBox() {
    using namespace hint;
    constexpr float size = 96;
    // The glow fades out once started. It is laid out hidden, and SetData sets it off.
    const auto fading = [](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = 0.8f; };
    return column({stack({stack("Empty").look(theme::whiteDisc).tint({0, 0, 0, 0.35f}).over(6),
                          picture("SpellSprite", size * 0.55f),
                          stack("Soul", {soulIcon("SoulColorSprites", size)}).over(),
                          stack("SelectEffect").look("slot_glow").over(-10).hidden().with<TweenAlpha>(fading),
                          iconButton("ClearButton", theme::cross).scaled(0.6f).at(Pivot::TopRight, -8),
                          part("RedDotObjectCode").at(Pivot::TopLeft)})
                       .size(size),
                   label("SoulName").font(theme::smallFont).centered().lines(2)})
        .gap(2)
        .width(132);
}

UiBox soulStatBox() {
    using namespace hint;
    // The four lines here must match `lines` in CardSoulStatItem::SetData, which writes four into
    // both labels.
    const auto stats = [](std::string_view name) {
        return label(name).font(theme::smallFont).lines(4).with<Label>([](Label& label) {
            label.setSpacingY(2);
        });  // the list shows all five colours
    };
    return row({picture("SoulSpellSprite", 40),
                column({label("SoulNameLabel").font(theme::smallFont),
                        row({stats("SoupOptionNameLabel").tint(theme::dim).fill(2),
                             stats("SoulOptionLabel").right()})})
                    .gap(0)
                    .fill()})
        .pad(8, 4)
        .look(theme::sunken);
}

UiBox soulRowBox() {
    using namespace hint;
    constexpr uint32_t wearText = 91395011;
    // Repeated three times below, which gives StatLabelList and StatValueLabelList three entries
    // each. The row therefore has room for three stats, one fewer than the stat box.
    const UiBox stat =
        row({label("Stat_{0}").as("StatLabelList").font(theme::smallFont).tint(theme::dim).fill(2),
             label("Value_{0}").as("StatValueLabelList").font(theme::smallFont).right()});
    return row({soulIcon("SoulColors", 76),
                column({label("SoulName"), column(times(3, stat)).gap(0)}).gap(2).fill(),
                stack({smallButton("ChangeButton", wearText),
                       icon("EquipSprite", theme::tick, 30).at(Pivot::TopRight, -10)}),
                part("RedDotObjectPaging").at(Pivot::TopRight, 4)})
        .pad(10, 6)
        .height(98)
        .look(theme::sunken);
}

}  // namespace

SCREEN(CardSoulItem, "Popup/Common/Card/CardSoulItem")
HINTS(CardSoulItem, soulRowBox())
COMPONENT(CardSoulIconItem)
HINTS(CardSoulIconItem, slotBox())
COMPONENT(CardSoulStatItem)
HINTS(CardSoulStatItem, soulStatBox())

void CardSoulIconItem::SetData(const CardKind& kind, uint32_t slot) {
    const CardSoul worn = wornSoul(kind, slot);
    const Color colour = UILogic::GetSoulColor(colourOf(slot));
    // Card 0 means that the slot is empty.
    const bool isWorn = worn.card != 0;
    // Must come before ItemTid is overwritten, as it compares with the card shown last. After the
    // first call, going from 0 to card 7 flashes, while 7 to 7 and 7 to 0 do not. IsInit keeps the
    // first fill from flashing.
    if (isWorn && worn.card != ItemTid && IsInit) UILogic::SetTweenerActive(SelectEffect, true);
    ItemTid = worn.card;
    IsInit = true;

    Soul->setActive(isWorn);
    ClearButton->setActive(isWorn);
    showSprite(SpellSprite, isWorn ? "" : UILogic::GetPolymorphSoulSpellSpriteName(colourOf(slot)));
    SpellSprite->color = colour;
    SoulName->setText(isWorn ? GetLocale(worn.soul.Name) : UILogic::GetPolymorphSoulNameText(colourOf(slot)));
    // The ring, disc and icon keep their old values for an empty slot. They all lie inside Soul,
    // which has just been switched off.
    if (!isWorn) return;
    for (const auto& ring : SoulColorSprites) ring->color = colour;
    GradeSprite->color = UILogic::GetGradeBgColor(worn.soul.Grade);
    showSprite(SoulIconSprite, worn.soul.Icon);
}

void CardSoulStatItem::SetData(uint32_t slot, const CardSoul& soul) {
    // Names and values are two separate labels, so both always get four lines to keep each value
    // beside its name. Two stats give two lines of text and then two dashes.
    constexpr size_t lines = 4;
    const Color colour = UILogic::GetSoulColor(colourOf(slot));
    SoulNameLabel->setText(UILogic::GetPolymorphSoulNameText(colourOf(slot)));
    SoulNameLabel->color = colour;
    showSprite(SoulSpellSprite, UILogic::GetPolymorphSoulSpellSpriteName(colourOf(slot)));
    SoulSpellSprite->color = colour;

    const auto stats = UIFormula::GetAllEquipOptionData_EquipOptionTid(soul.soul.Option);
    std::string names, values;
    for (size_t i = 0; i < lines; ++i) {
        // The break goes before a line and not after it, so the text does not end in an empty
        // line.
        const std::string_view start = i == 0 ? "" : "\n";
        (names += start) += i < stats.size() ? stats[i].StatName : kNoStat;
        (values += start) += i < stats.size() ? stats[i].GetNormalValue() : kNoStat;
    }
    SoupOptionNameLabel->setText(names);
    SoulOptionLabel->setText(values);
}

void CardSoulItem::SetData(const CardKind& kind, const CardSoul& soul) {
    const auto look = [&](Color color) { return soul.isHeld ? color : shaded(color); };
    showSprite(SoulIconSprite, soul.soul.Icon);
    SoulIconSprite->color = look(UIConstants::white);
    // The disc of a soul that is not held is the same grey for every grade. Only the label colour
    // set below still tells the grade.
    GradeSprite->color = soul.isHeld ? UILogic::GetGradeBgColor(soul.soul.Grade) : shaded(UIConstants::white);
    for (const auto& ring : SoulColors) ring->color = look(UILogic::GetSoulColor(colourOf(soul.soul.Slot)));
    // Being worn is not enough for the tick: the soul must be held as well.
    EquipSprite->setActive(soul.isHeld && soul.isWorn);
    SoulName->setText(formatText(soul.isHeld ? "{0}" : "[888888]{0}[-]", GetLocale(soul.soul.Name)));
    SoulName->color = UILogic::GetGradeFontColor(soul.soul.Grade);

    const auto stats = UIFormula::GetAllEquipOptionData_EquipOptionTid(soul.soul.Option);
    // The length of StatLabelList sets the number of lines, and StatValueLabelList is read with
    // the same index, so the two must be equally long. Further stats are left out.
    for (size_t i = 0; i < StatLabelList.size(); ++i) {
        StatLabelList[i]->setText(i < stats.size() ? stats[i].StatName : kNoStat);
        StatValueLabelList[i]->setText(i < stats.size() ? stats[i].GetNormalValue() : kNoStat);
    }
    RedDotObjectPaging->Init(kind.badges.soulCard, soul.card);
}

}  // namespace halvard
