/*
 * Shows the tendency and the crime points of the player's own character, each as text and as a
 * filled, coloured sprite. Refresh reads both values from NetData and hands them to one method
 * apiece; it runs when the panel opens and again on UpdateTendency. The panel keeps no copy of the
 * values, so the stored character must be up to date before the event is fired. Two buttons lead
 * to the help popups for tendency and for crime.
 */
#include "client/ui/pvp/TendencyInfoPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/PVPLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/rules/pvp/PvpSettings.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/pvp/Tendency.h"
#include "client/ui/pvp/TendencyInfoHelpPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// The names in quotes are those of the panel's fields, so a widget and its field must be renamed
// together.
static UiBox tendencyBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91520140, crimeText = 91520141;
    return popup(640,
                 {header(title(titleText), "CloseButton"),
                  card({row({picture("TendencySprite", 48).mayBeEmpty(),
                             label("TendencyMainLabel").font(theme::largeFont),
                             iconButton("TendencyHelpButton", theme::help)}),
                        filledSprite("TendencyGraphSprite", theme::plain), label("TendencyLabel").lines(3)}),
                  card({row({icon("CrimeSprite", "hud_crime", 48), caption(crimeText).font(theme::largeFont),
                             label("CrimeLabel").right().font(theme::largeFont).width(80),
                             iconButton("CrimeHelpButton", theme::help)}),
                        filledSprite("CrimePointSprite", theme::plain)})});
}

SCREEN(TendencyInfoPanel, "Popup/PVP/TendencyInfoPanel")
HINTS(TendencyInfoPanel, tendencyBox())

template <class Help>
static void openHelp() {
    // While RuneEnchantPopupPanel is on the screen a press does nothing, and neither help popup
    // opens over it.
    if (!UIPanelCloser::shownScreen("RuneEnchantPopupPanel")) UIMgr::Open<Help>();
}

void TendencyInfoPanel::Init() {
    onClick(TendencyHelpButton, eUISoundCommon::Confirm, openHelp<TendencyInfoHelpPanel>);
    onClick(CrimeHelpButton, eUISoundCommon::Confirm, openHelp<CrimeInfoHelpPanel>);
    onClick(CloseButton, eUISoundCommon::Close, bind<&TendencyInfoPanel::Close>(this));
    // The event redraws the crime points too, since Refresh does not tell the two apart.
    onEvent<&TendencyInfoPanel::Refresh>(this, UpdateTendency);
}

void TendencyInfoPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
}

void TendencyInfoPanel::Refresh() {
    const auto me = NetData::instance()->MainUserInfo;
    UpdateTendencyInfo(me->iTendency);
    UpdateCrimePointInfo(me->iCrimePoint);
}

void TendencyInfoPanel::UpdateTendencyInfo(int32_t tendency) {
    constexpr uint32_t gradeText = 10000501;
    // May be null, when no grade is found. The helpers below accept that, and the grade's number
    // is then shown as 0.
    const auto grade = UIPVPHelper::GetTendencyInfo(tendency);
    const Color color = UIPVPHelper::GetTendencyColorType(tendency, grade);
    TendencyMainLabel->setText(GetLocale(gradeText, UIPVPHelper::GetTendencyTypeString(grade),
                                         grade ? grade->TendancyGrade : 0, formatText("{0:N0}", tendency)));
    TendencyMainLabel->color = TendencyGraphSprite->color = color;
    // For a neutral grade the fill is 1, so the sprite is full there and says nothing of how far
    // the value lies from 0.
    TendencyGraphSprite->setFill(UIPVPHelper::GetTendencyGraphFillAmountValue(grade, tendency));
    showSprite(TendencySprite, UIPVPHelper::GetTendencySpriteName(grade));
    TendencyLabel->setText(UIPVPHelper::gradeBuffs(grade, eSkillContinuanceTextType::Enter));
}

void TendencyInfoPanel::UpdateCrimePointInfo(int32_t crimePoint) {
    // Both limits belong to the lower colour: 20 is still green, 21 to 31 are orange, and from 32
    // on it is red. They are fixed here and do not move with the configured maximum.
    constexpr int32_t lastHarmless = 20, lastGrave = 31;
    const auto most = float(LowDataMgr::GetConfigValue(UIPVPHelper::CrimePointMaxTID));
    CrimeLabel->setText(std::to_string(crimePoint));
    // With a maximum of 40, 10 points fill a quarter. A maximum of 0, as from a missing row, would
    // divide by zero, so the sprite stays empty instead.
    CrimePointSprite->setFill(most > 0 ? float(crimePoint) / most : 0);
    CrimePointSprite->color = crimePoint <= lastHarmless ? rgb(46, 176, 4)
                              : crimePoint <= lastGrave  ? rgb(255, 144, 0)
                                                         : rgb(195, 26, 26);
}

}  // namespace halvard
