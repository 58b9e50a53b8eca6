/*
 * Fills the views that describe one monster: a paged list of its drops and a list of name and
 * value lines. CoreDropList::Show finds the drops through the monster's drop group, and the pager
 * hands each one to a DungeonMonsterRewardItem. showFacts needs no component of its own and writes
 * into the list that the caller passes. Both accept an empty row, so a caller can hand on a lookup
 * that found nothing.
 */
#include "client/ui/dungeons/CoreDrops.h"

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/rules/texts/MonsterTexts.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(DungeonMonsterRewardItem, "Common/DungeonMonsterRewardItem")
HINTS(DungeonMonsterRewardItem,
      row({part("RewardItemIcon").scaled(0.7f), label("TitleLabel").lines(2)}).pad(8, 5).look(theme::sunken))

void DungeonMonsterRewardItem::OnInitReward(const MonsterLowData::MonsterCoreDropInfoInfo& drop) {
    RewardItemIcon->Init({.Tid = drop.ItemID, .Tabletype = drop.TableType, .IsShowCount = false});
    // The name is read back from the icon, so the icon has to be initialised first.
    TitleLabel->setText(RewardItemIcon->GetItemName());
}

COMPONENT(CoreDropList)

UiBox hint::coreDrops(std::string_view field, int columns) {
    constexpr uint32_t nothingText = 91320001;
    return part(field).holding({paging<DungeonMonsterRewardItem>("DropView", "DropGrid", columns),
                                note("RewardEmptyLabel", nothingText).centered()});
}

void CoreDropList::Show(Row<MonsterLowData::MonsterInfo> monster) {
    const auto drops = monster ? LowDataMgr::GetMonsterCoreDropList(monster->CoreDropGroupInfo)
                               : Rows<MonsterLowData::MonsterCoreDropInfoInfo>();
    // The pager is made once and kept; later calls only give it other rows.
    if (!list_) list_ = UIPaging::Create<DungeonMonsterRewardItem>(DropView, DropGrid);
    list_->ShowFromStart(drops, &DungeonMonsterRewardItem::OnInitReward);
    // True both without a monster and for a monster that has no drops.
    RewardEmptyLabel->setActive(drops.empty());
}

void showFacts(const Ref<UISimpleList>& list, Row<MonsterLowData::MonsterInfo> monster) {
    constexpr uint32_t grade = 10000082, kind = 10000387, attack = 10000347, weakness = 10000388,
                       cognition = 10000389;
    // Has to come before the table below, which reads the monster's fields.
    if (!monster) return list->DisableList();
    // The names are locale ids and become text only when the lines are written. A monster without
    // an attack text keeps its line, with an empty value.
    const std::pair<uint32_t, std::string> facts[] = {
        {grade, UILogic::GetMonsterGradeStr(monster->MonsterGrade)},
        {kind, UILogic::GetMonsterTypeStr(eUnitKind(monster->UnitKind))},
        {attack, monster->AttackInfoLocale ? GetLocale(monster->AttackInfoLocale) : ""},
        {weakness, UILogic::GetMonsterWeakAttributeSt(monster)},
        {cognition, UILogic::GetMonsterCognitionStr(monster->CognitionType)}};
    // The number of lines follows the table, so another fact needs only another entry.
    const auto lines = list->Refresh<UICommonNameValueItem>(std::size(facts));
    for (size_t i = 0; i < lines.size(); ++i) lines[i]->SetData(GetLocale(facts[i].first), facts[i].second);
}

}  // namespace halvard
