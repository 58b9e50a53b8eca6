/*
 * Lets the player try out stat points on five rows and then confirm them or take them back. The
 * rows keep no count of their own: their buttons call StatPoints, and Refresh reads the tried
 * points and the server's total again. Init has to give a row its stat before that row is
 * refreshed, which onWake does. The page then refreshes its rows on UpdateStatus and
 * UpdateStatInfo.
 */
#include "client/ui/character/UICharacterInfoStatGroup_StatAdd.h"

#include "client/base/EventListner.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/store/NetData.h"
#include "client/ui/character/CharacterSheet.h"
#include "client/ui/character/StatListPages.h"
#include "client/ui/character/StatPoints.h"
#include "client/ui/character/StatSources.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox statRow() {
    using namespace hint;
    const auto step = [](std::string_view name, std::string_view sign) {
        return stack({iconButton(name, sign).size(40)}).size(40);
    };
    return column({divider(),
                   row({label("TypeLabel").tint(theme::gold), step("MinusButton", theme::minus),
                        label("ValueLabel").font(theme::largeFont).centered().width(52),
                        step("PlusButton", theme::plus)})
                       .height(44)
                       .gap(4),
                   list<UICommonNameValueItemRune>("SimpleList")})
        .gap(2);
}

COMPONENT(UICharacterInfoStatGroup_StatAdd_Group)
HINTS(UICharacterInfoStatGroup_StatAdd_Group, statRow())

void UICharacterInfoStatGroup_StatAdd_Group::Init(eCharacterStat stat) {
    CurrentType = stat;
    onClick(PlusButton, "UI_Max", [stat] { StatPoints::add(stat); });
    onClick(MinusButton, "UI_Min", [stat] { StatPoints::takeBack(stat); });
}

void UICharacterInfoStatGroup_StatAdd_Group::Refresh() {
    // Tried points are not in the server's total, so they are added for display: a total of 30
    // with 2 tried reads 32, in triedColor. With none tried the plain total stands there and the
    // minus button is off.
    const int32_t tried = StatPoints::triedOn(CurrentType);
    const int32_t total = UIFormula::wholeTotalStat(uint32_t(CurrentType));
    TypeLabel->setText(nameOf(CurrentType));
    ValueLabel->setText(std::to_string(total + tried));
    ValueLabel->color = tried ? StatPoints::triedColor : theme::plain;
    PlusButton->setActive(StatPoints::canAdd(CurrentType));
    MinusButton->setActive(tried > 0);

    // Compares the confirmed total with the tried one, 30 with 32 in that case. With nothing tried
    // both ends are the same number.
    const auto worth = UIFormula::GetCharacterDistributionInfo(CurrentType, total, total + tried);
    SimpleList->Show(worth, &UICommonNameValueItemRune::SetData);
}

COMPONENT(UICharacterInfoStatGroup_StatAdd)
HINTS(UICharacterInfoStatGroup_StatAdd,
      column({scroll("View", {column("Table", times(5, part("Stat_{0}").as("Items")))}),
              row({button("ResetPointButton", 91230008).width(0).fill(),
                   mainButton("StatPointConfirmButton", 91230009).width(0).fill()})}))

void UICharacterInfoStatGroup_StatAdd::onWake() {
    // The order of baseStats decides which row shows which stat. The layout makes five rows, and
    // at() throws if baseStats has more.
    for (size_t i = 0; const auto stat : baseStats) Items.at(i++)->Init(stat);
    onClick(ResetPointButton, "UI_CloseBtn", &StatPoints::reset);
    onClick(StatPointConfirmButton, &StatPoints::confirm);
    onEvent<&UICharacterInfoStatGroup_StatAdd::Refresh>(this, UpdateStatus, UpdateStatInfo);
}

void UICharacterInfoStatGroup_StatAdd::Refresh() {
    for (const auto& row : Items) row->Refresh();
    // The lists in the rows may have become longer or shorter, so the table is laid out after
    // them.
    Table->reposition();
    const bool isTrying = NetData::instance()->GetPrevStatCnt() > 0;
    ResetPointButton->setActive(isTrying);
    StatPointConfirmButton->setActive(isTrying);
}

}  // namespace halvard
