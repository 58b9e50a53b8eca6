/*
 * Draws one card and the marks, plates and effects that can lie on it. Init loads the row through
 * SetCard and then switches the extras off, so an item can be used again for another card without
 * keeping the old one's marks. For a card with a time limit, the visible time plate is also the
 * flag that the limit applies. While it shows, every frame renews the remaining time and the
 * dimming.
 */
#include "client/ui/cards/CardItem.h"

#include "client/data/Locale.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/services/Popups.h"
#include "client/ui/cards/CardDescription.h"
#include "client/ui/cards/CardFace.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/LongPress.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

using UILogic::eCardType;

static UiBox cardBox() {
    using namespace hint;
    auto plate = [](std::string_view name, const UiBox& text) {
        return stack(name, {text.font(theme::smallFont).centered()}).pad(2).look(theme::glass).hidden();
    };
    // The marks are collected in the order "1", "2", "3", so preset 0 has the mark that reads 1.
    auto preset = [](const char* number) {
        return stack(number, {caption(number).font(14).centered().width(20)})
            .size(22)
            .look(theme::roundFace)
            .as("PresetNumObjects");
    };
    const UiBox face =
        stack("EnableObject",
              {part("Face"), picture("ClassSprite", 30).at(Pivot::TopLeft, 8),
               label("LvLabel").font(16).outlined().at(Pivot::Top, 9),
               stack("NoGetEffectSprite").look(theme::whitePlate).tint({0, 0, 0, 0.6f}).over(2),
               column("PresetObject", {preset("1"), preset("2"), preset("3")}).gap(2).at(Pivot::TopRight, 8),
               plate("CountBgSprite", label("CountLabel")).width(56).at(Pivot::BottomRight, 7).moved(0, 26),
               plate("EventTimeObj", label("EventTimeLabel")).at(Pivot::Bottom, 7).moved(0, 26),
               plate("NameObject", label("NameLabel")).at(Pivot::Bottom, 7),
               plate("IsApplication", label("ApplicationLabel").tint(theme::good)).at(Pivot::Center, 7)});
    return stack({stack("EmptyObject").look(theme::slot).over().hidden(), face.over(),
                  highlight("SelectSprite"),
                  stack("SelectEffect")
                      .look("slot_glow")
                      .over(-5)
                      .hidden()
                      .with<TweenAlpha>([](TweenAlpha& fading) {
                          // The glow fades out by itself, so nobody has to switch the flash off
                          // afterwards.
                          fading.from = 1, fading.to = 0, fading.duration = 0.6f;
                      })})
        .size(CardFace::width, CardFace::height)
        .touchable();
}

SCREEN(CardItem, "Popup/Common/CardItem")
HINTS(CardItem, cardBox())

void CardItem::Init(uint32_t InTid, DateTime endUseTime, eCardType InCardType) {
    // Set first, because kind() looks up the card's rules by this type.
    CurrentCardType = InCardType;
    end_ = endUseTime;
    // Max stands for no type, so no kind is asked and the item is cleared like one without a row.
    const CardRow card = InCardType == eCardType::Max ? CardRow() : kind().card(InTid);
    if (!card) return Clear();
    SetCard(card);
    SetSelect(false);
    ShowName(false);
    ShowCount(false);
    ShowPresetInfo(false);
    ShowToolTip(false, CardTooltip::eAnchor::Center);
    // Needs SetCard to have run, which decides whether a time limit applies at all.
    ShowGetEffect(isSpawnPossibleCheck());
    ShowEmpty(false);
    SetApplication(false);
}

const CardKind& CardItem::kind() const {
    return CardKind::of(CurrentCardType);
}

void CardItem::SetCard(const CardRow& card) {
    Tid = card.Tid;
    Grade = card.Grade;
    CardName = GetLocale(card.Name);
    skillContinuance_ = card.SkillContinuanceID;
    NameLabel->setText(CardName);
    LvLabel->setText(std::string(kind().texts.level));
    Face->Show(card);
    showSprite(ClassSprite, card.UseWeaponIcon);
    // The row must be limited and an end must be given. The shorter Init passes an empty DateTime,
    // so its cards show no time.
    EnableEventTimeObject(card.UseLimitTime != 0 && end_ != DateTime());
    // Fills in the time at once, so the plate doesn't show an old text until the next frame.
    RefreshEventTimeLabel();
}

void CardItem::Clear() {
    // With Tid at 0, SetSelectEffect also refuses to flash.
    Tid = Cnt = Grade = 0;
    SetIsToolTip(false);
    SetSelect(false);
    SetSelectEffect(false);
    EnableEventTimeObject(false);
}

void CardItem::ShowName(bool isOn) {
    NameObject->setActive(isOn);
}

void CardItem::ShowCount(bool isOn) {
    CountBgSprite->object()->setActive(isOn);
}

void CardItem::SetCount(uint32_t InCount) {
    Cnt = InCount;
    // A count of 0 leaves the text blank, while the plate behind it is switched by ShowCount
    // alone.
    CountLabel->setText(Cnt ? std::to_string(Cnt) : "");
}

void CardItem::SetAddCount(int32_t InCount) {
    constexpr uint32_t tooFewText = 19000644;
    // Added in 64 bits so that the sum can go below zero: 2 and -3 give -1, where unsigned 32-bit
    // numbers would wrap to a huge count. Cnt then stays 2 and the popup appears.
    const int64_t sum = int64_t(Cnt) + InCount;
    if (sum >= 0) return SetCount(uint32_t(sum));
    UIMgr::ShowPopupPanel("", GetLocale(tooFewText), {});
}

// Switching on shows only the holder, and each mark is added by SetPresetInfo. Switching off hides
// the marks too, or the next card would show them again.
void CardItem::ShowPresetInfo(bool isOn) {
    PresetObject->setActive(isOn);
    if (!isOn)
        for (const auto& mark : PresetNumObjects) mark->setActive(false);
}

void CardItem::SetPresetInfo(uint32_t inPresetNum) {
    // Presets beyond the marks in the layout are ignored.
    if (inPresetNum < PresetNumObjects.size()) PresetNumObjects[inPresetNum]->setActive(true);
}

void CardItem::ShowStats(UISimpleList& rows) const {
    showCardStats(rows, skillContinuance_);
}

void CardItem::SetSelect(bool isOn) {
    SelectSprite->object()->setActive(isOn);
}

void CardItem::SetSelectEffect(bool isOn) {
    if (isOn && Tid != 0)
        UILogic::SetTweenerActive(SelectEffect, true);
    else
        SelectEffect->setActive(false);
}

void CardItem::ShowEmpty(bool isEmpty) {
    EmptyObject->setActive(isEmpty);
    EnableObject->setActive(!isEmpty);
}

void CardItem::SetApplication(bool isInUse) {
    IsApplication->setActive(isInUse);
    if (isInUse) ApplicationLabel->setText(GetLocale(kind().texts.inUse));
}

void CardItem::ShowGetEffect(bool isOwned) {
    // A card that isn't owned gets a dark veil and loses its aura.
    NoGetEffectSprite->setActive(!isOwned);
    Face->AuraSprite->setEnabled(isOwned);
}

void CardItem::EnableEventTimeObject(bool isOn) {
    EventTimeObj->setActive(isOn);
}

void CardItem::SetEventTimeLabel(const std::string& text) {
    EventTimeLabel->setText(text);
}

void CardItem::RefreshEventTimeLabel() {
    // Runs every frame, so cards without a time plate leave at once.
    if (!isShowLimitSpawnEvent()) return;
    const TimeSpan left = end_ - UILogic::serverTime();
    SetEventTimeLabel(UILogic::GetSpawnCardItemRemainTime(left));
    // This decides the dimming anew each time, so for a limited card it replaces whatever was last
    // passed to ShowGetEffect.
    ShowGetEffect(left.totalSeconds() > 0);
}

bool CardItem::isShowLimitSpawnEvent() const {
    return EventTimeObj->activeSelf();
}

bool CardItem::isSpawnPossibleCheck() const {
    constexpr double margin = 5;  // seconds
    // With 6 seconds left the card can still be used, with 5 or fewer it can't. A card without a
    // time plate passes regardless.
    return !isShowLimitSpawnEvent() || (end_ - UILogic::serverTime()).totalSeconds() > margin;
}

void CardItem::ShowToolTip(bool InFlag, CardTooltip::eAnchor InAnchor) {
    // Kept even when switched off, so SetIsToolTip can switch it on again at the same anchor.
    anchor_ = InAnchor;
    LongPress& press = LongPress::on(object());
    press.ClickWaitTime = 0.5f;
    // An empty action is bound when off, so that holding the card opens nothing.
    press.Bind(InFlag ? bind<&CardItem::OpenToolTip>(this) : Action<>());
}

void CardItem::OpenToolTip() {
    // Tid is read on opening, so after another Init the tooltip shows the new card.
    UIMgr::Open<CardTooltip>({Tid, anchor_, CurrentCardType});
}

}  // namespace halvard
