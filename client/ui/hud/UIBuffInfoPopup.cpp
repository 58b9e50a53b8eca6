/*
 * Shows one buff in a popup: its picture, name, kind, duration, description and effects.
 * ShowBuffDetails passes only the buff's id; Opened looks up the row in the tables and fills the
 * widgets from it, with colours for the grade and the kind of action.
 */
#include "client/ui/hud/UIBuffInfoPopup.h"

#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/services/Details.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/BuffColors.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIBuffInfoPopup, "Popup/UIBuffInfoPopup")
HINTS(UIBuffInfoPopup, depth(40),
      popup(560, {row({stack({picture("IconSprite", 72), stack("GradeSprite").look(theme::whiteFrame).over()})
                           .size(theme::slotSize)
                           .look(theme::slot),
                       column({heading("NameLabel"), note("Type"), note("BuffTimeLabel")}).gap(2).centered(),
                       closeButton("CloseButton")})
                      .gap(theme::wideGap),
                  divider(), label("DescLabel").lines(2),
                  well({label("EffectLabel").tint(theme::good).lines(4)})}))

void ShowBuffDetails(uint32_t buffTid) {
    // One that is still open for another buff goes first, so that the new id arrives through a
    // fresh opening.
    UIPanelCloser::Close<UIBuffInfoPopup>();
    UIMgr::Open<UIBuffInfoPopup>({buffTid});
}

static std::string buffTimeText(const SkillLowData::BuffInfo& buff) {
    constexpr uint32_t permanentText = 3002, secondsText = 10000050, unknownText = 10000721;
    if (buff.DurationType == 0) return GetLocale(permanentText);
    const auto milliseconds = buff.DurationTime.ids();
    // The second value counts, and only in a list of at least three. Dividing by 1000. keeps the
    // fraction: 1500 becomes 1.5 seconds. Shorter lists get the text for an unknown time.
    return milliseconds.size() > 2 ? GetLocale(secondsText, milliseconds[1] / 1000.) : GetLocale(unknownText);
}

void UIBuffInfoPopup::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&UIBuffInfoPopup::Close>(this));
}

void UIBuffInfoPopup::Opened(const Arguments& asked) {
    // Id 0 means no buff, so there is nothing to show.
    if (asked.buff == 0) return Close();
    const auto buff = LowDataMgr::GetBuffInfo(asked.buff);
    if (!buff) return;
    showSprite(IconSprite, buff->BuffListIcon);
    // The frame's colour follows the kind of action, the name's colour the grade.
    GradeSprite->color = UILogic::GetBuffActionColor(buff->ActionType);
    NameLabel->setText(GetLocale(buff->Name));
    NameLabel->color = UILogic::GetBuffGradeColor(buff->BuffGrade);
    // A text id of 0 means there is none; the label is then emptied instead of looking up 0.
    DescLabel->setText(buff->Des ? GetLocale(buff->Des) : "");
    Type->setText(buff->ActionDes ? GetLocale(buff->ActionDes) : "");
    EffectLabel->setText(
        UIFormula::GetSkillContinuanceText(UIFormula::GetBuffStatInfoTextInfo(buff->BuffFunctionValue)));
    BuffTimeLabel->setText(buffTimeText(*buff));
}

}  // namespace halvard
