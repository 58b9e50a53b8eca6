/*
 * Draws one socket and passes taps on its jewel to the handler it was given. Init has to come
 * first: it stores the level, the open state and the handler, and leaves the socket empty.
 * RefreshUI then puts a jewel in, or falls back to ResetSlot, which shows the socket as free or
 * locked. The jewel kept by RefreshUI also decides what a tap does.
 */
#include "client/ui/jewels/JewelEquipPopupJewelSlot.h"

#include "client/data/Locale.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox socketBox() {
    using namespace hint;
    constexpr float size = 56;
    // The three marks share one place, and RefreshUI and ResetSlot show one of them at a time.
    const UiBox place = stack({icon("EmptyMark", theme::plus, 24).tint(theme::dim).at(Pivot::Center),
                               icon("LockObject", theme::padlock, 30).tint(theme::dim).at(Pivot::Center),
                               part("JewelSlot").scaled(size / theme::slotSize).at(Pivot::Center).hidden()})
                            .size(size)
                            .look(theme::slot);
    // The lock text lies over the name and option lines, so whoever fills one side has to clear
    // the other.
    const UiBox texts = stack({label("LockLabel").font(17).tint(theme::dim).over(),
                               column({label("NameLabel").font(20).outlined(), label("OptionLabel").font(15)})
                                   .gap(2)
                                   .centered()
                                   .over()});
    return stack({icon("BackgroundSprite", theme::whitePlate).over(),
                  icon("FrameEffect", theme::whiteFrame).tint(theme::gold).over().hidden(),
                  row({place, texts.fill()}).gap(10).over(4)})
        .height(size + 8)
        .touchable();
}

COMPONENT(JewelEquipPopupJewelSlot)
HINTS(JewelEquipPopupJewelSlot, socketBox())

void JewelEquipPopupJewelSlot::onWake() {
    // The inner slot gets the same handler, so a tap on the jewel and one beside it do the same.
    for (const auto& part : {object(), JewelSlot->object()})
        onClick(part, bind<&JewelEquipPopupJewelSlot::OnClickSlot>(this));
}

void JewelEquipPopupJewelSlot::Init(uint32_t limitLevel, bool isOpen, Action<Rec<JewelInfo>> tapped) {
    limitLevel_ = limitLevel;
    isOpen_ = isOpen;
    tapped_ = std::move(tapped);
    // Clears the jewel of the piece shown before; the caller puts the new one in afterwards.
    RefreshUI(nullptr);
}

void JewelEquipPopupJewelSlot::RefreshUI(const Rec<JewelInfo>& jewel) {
    jewel_ = jewel;
    // With a jewel the background is not coloured again: it keeps the colour from the last
    // ResetSlot, which Init has run for the current open state.
    if (!jewel) return ResetSlot();
    LockObject->setActive(false);
    LockLabel->setText("");
    EmptyMark->setActive(false);
    FrameEffect->setActive(true);
    JewelSlot->object()->setActive(true);
    JewelSlot->Init(0, 0, jewel, InvenObject::eInitState::JewelEquip);
    const auto name = UILogic::gradedNameOf(eItemType::eItemType_Jewel, jewel->Tid, jewel->EnchantGrade);
    NameLabel->setText(name ? name->colored() : "");
    OptionLabel->setText(jewelOptionLines(JewelSlot->lowMainObject, ", ").value_or(""));
}

void JewelEquipPopupJewelSlot::ResetSlot() {
    constexpr uint32_t opensAtText = 10000715, freeText = 91430007;
    constexpr Color open = rgb(91, 118, 151), locked = rgb(65, 65, 65);
    LockObject->setActive(!isOpen_);
    // A locked socket with a limit of 5 shows a plus sign and the text filled with 5.
    LockLabel->setText(isOpen_ ? GetLocale(freeText) : "+" + GetLocale(opensAtText, limitLevel_));
    EmptyMark->setActive(isOpen_);
    BackgroundSprite->color = isOpen_ ? open : locked;
    FrameEffect->setActive(false);
    JewelSlot->object()->setActive(false);
    NameLabel->setText("");
    OptionLabel->setText("");
}

void JewelEquipPopupJewelSlot::OnClickSlot() {
    // The jewel is tested first, so it can be tapped whatever the open state; an empty open socket
    // does nothing.
    if (jewel_) return tapped_(jewel_);
    if (!isOpen_) SoundMgr::PlayTableSound("UI_LockBtnon", eSoundLayer::All);
}

}  // namespace halvard
