/*
 * Builds two help popups that differ in content: a paged list of the tendency grades with their
 * buffs, and a scrolled text on crimes. Init turns the table of grades into a flat list in which a
 * heading entry precedes the grades of a type, and the paging has TendencyInfoItem::InitItem fill
 * an item from an entry. When one popup opens, its LateInit names the other to
 * UIPanelCloser::Leave.
 */
#include "client/ui/pvp/TendencyInfoHelpPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/PVPLowData.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(TendencyInfoItem, "Popup/PVP/TendencyInfoItem")
HINTS(TendencyInfoItem,
      stack({row("TendencyImgObj", {picture("TypeSprite", 40).mayBeEmpty(),
                                    label("TypeLabel").font(theme::largeFont).tint(theme::gold)}),
             row("TendencyPointDeco", {label("TendencyBuffLabel").lines(2)}).pad(16, 6).look(theme::raised)})
          .height(64))

void TendencyInfoItem::InitItem(const TendencyItemInfo& entry) {
    // The order follows eTendencyType, which starts with Lawful at 0, so TendencyType can serve as
    // the index.
    constexpr uint32_t gradeTexts[] = {10000503, 10000504, 10000505};  // lawful, neutral, chaotic
    const auto grade = entry.Info;
    // Both parts are set on each call, so an item stays correct if it is filled again with an
    // entry of the other kind.
    TendencyImgObj->setActive(entry.isMain);
    TendencyPointDeco->setActive(!entry.isMain);
    UIPVPHelper::SetTendencyInfo(TypeSprite, TypeLabel, grade);
    // A type beyond the three texts, such as 3, falls back to index 1, the neutral text.
    const size_t type = grade->TendencyType < std::size(gradeTexts) ? grade->TendencyType : 1;
    TendencyBuffLabel->setText(
        GetLocale(gradeTexts[type], grade->TendancyGrade, grade->MinTendencyPoint, grade->MaxTendencyPoint) +
        UIPVPHelper::gradeBuffs(grade, eSkillContinuanceTextType::Slash2));
}

SCREEN(TendencyInfoHelpPanel, "Popup/PVP/TendencyInfoHelpPanel")
HINTS(TendencyInfoHelpPanel,
      popup({760, 560}, {header(title(91520140), "CloseButton"),
                         well({paging<TendencyInfoItem>("ScrollView", "Grid")}).fill()}))

void TendencyInfoHelpPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&TendencyInfoHelpPanel::Close>(this));
    std::vector<TendencyItemInfo> entries;
    for (const auto grade : PVPLowData::TendencyInfoInfoList) {
        // Works only while the rows of one type stand together in the table. Rows of types 0, 0, 1
        // give five entries: heading, grade, grade, heading, grade. A type that came back later
        // would get a second heading.
        if (entries.empty() || entries.back().Info->TendencyType != grade->TendencyType)
            entries.push_back({true, grade});
        entries.push_back({false, grade});
    }
    UIPaging::Create<TendencyInfoItem>(ScrollView, Grid)->Show(entries, &TendencyInfoItem::InitItem);
}

// The two take each other's place.
static void makeRoomForHelp(std::string_view other) {
    UIPanelCloser::Leave({"-CharacterInfoPanel", "PopupBuffPanel", "PopupBuffDetailPanel", other});
}

void TendencyInfoHelpPanel::LateInit() {
    UIBasePanel::LateInit();
    makeRoomForHelp("CrimeInfoHelpPanel");
}

SCREEN(CrimeInfoHelpPanel, "Popup/PVP/CrimeInfoHelpPanel")
HINTS(CrimeInfoHelpPanel,
      popup({700, 440}, {header(title(91520141), "CloseButton"),
                         scroll("View", {paragraph("ContentsText", 10002207).left().wraps()}).fill()}))

void CrimeInfoHelpPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&CrimeInfoHelpPanel::Close>(this));
}

void CrimeInfoHelpPanel::LateInit() {
    UIBasePanel::LateInit();
    makeRoomForHelp("TendencyInfoHelpPanel");
}

}  // namespace halvard
