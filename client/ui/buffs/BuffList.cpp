/*
 * Builds the entries that the popup of buffs shows. passingBuffs() begins with the running hot
 * time events and lastingBuffs() with summaries of the collection stats; then addBuffs() appends
 * the unit's own buffs, divided by one test so that no buff gets into both lists. effectsOf()
 * writes the effect text of those buffs. The entries are a picture of the moment, so a caller has
 * to ask again after a change.
 */
#include "client/ui/buffs/BuffList.h"

#include <algorithm>

#include "client/base/Join.h"
#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/stats.h"
#include "client/widgets/items/BuffColors.h"
#include "client/world/skills/BuffController.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

constexpr uint32_t kCountedBuff = 320010101;

// What the server says of this buff, or else its row, and what another buff adds.
std::string effectsOf(const Buff& buff, const std::vector<Buff>& all) {
    using namespace UIFormula;
    const auto& row = *buff.m_BuffTableInfo;
    std::vector<StatInfoTextInfo> stats;
    // m_BuffInfo is read without a test, which relies on addBuffs() listing just the buffs that
    // have one.
    for (const auto& stat : buff.m_BuffInfo->StatModifyInfo)
        stats.push_back(GetDefaultStatInfoTextInfo(stat->StatType, stat->StatValue));
    // The row's values stand in for an empty list from the server and are not added to a filled
    // one.
    if (stats.empty()) stats = GetBuffStatInfoTextInfo(row.BuffFunctionValue);
    std::vector<std::string> lines;
    for (const auto& stat : stats)
        lines.push_back(GetSkillContinuanceTextValueColor(stat, eGetSkillContinuanceType::BuffPanel));
    // The line is added once for each active buff with the id that the row names. An id of 0 or a
    // text of 0 adds none.
    if (row.ConditionBuffAbilityLocaleOnBuffTID && row.BuffAbilityLocale)
        for (const Buff& other : all)
            if (other.m_BuffInfo && other.m_BuffInfo->BuffTid == row.ConditionBuffAbilityLocaleOnBuffTID)
                lines.push_back(GetLocale(row.BuffAbilityLocale));
    return join(lines, "\n");
}

// Appends, so what the caller has already put into entries stays in front and outside the sorting.
void addBuffs(std::vector<BuffItemInfo>& entries, const Ref<Unit>& owner, bool isPassing) {
    if (!owner || !owner->buffController) return;
    const auto& all = owner->buffController->Buffs;
    // Pointers into the controller's list, so sorting moves no buffs. They must not be kept beyond
    // a change of that list.
    std::vector<const Buff*> listed;
    for (const Buff& buff : all) {
        const auto& row = *buff.m_BuffTableInfo;
        // The second test keeps the counted buff in the passing list even if its DurationType is
        // 0; without it, that buff would then be listed with the lasting ones.
        const bool passes = row.DurationType != 0 || row.TID == kCountedBuff;
        if (buff.m_BuffInfo && row.BuffListDisplayType && passes == isPassing) listed.push_back(&buff);
    }
    // BuffBuid decides between equal indexes. The sort is not stable, so without it such buffs
    // could change places from one refresh to the next. The counted buff has the fixed index 2,
    // after a buff with 1 and before one with 3.
    std::ranges::sort(listed, {}, [](const Buff* buff) {
        const bool isCounted = buff->m_BuffTableInfo->TID == kCountedBuff;
        return std::pair(isCounted ? 2 : buff->SortIndex, *buff->m_BuffInfo->BuffBuid);
    });
    // effectsOf() gets the whole list and not just the listed buffs, so a buff that is not shown
    // here can still add its line to another.
    for (const Buff* buff : listed) {
        const auto row = buff->m_BuffTableInfo;
        entries.push_back({.Name = GetLocale(row->Name),
                           .ActionDes = GetLocale(row->ActionDes),
                           .BuffDesc = GetLocale(row->Des),
                           .BuffContents = effectsOf(*buff, all),
                           .IconName = std::string(row->BuffListIcon),
                           .BuffTime = UILogic::GetDate(*buff->m_BuffInfo->BuffEndDT),
                           .isTimed = row->DurationType != 0,
                           .BuffTableInfo = row});
    }
}

// Today's end, or that of the whole event if it comes first or if the bonus lasts all day.
DateTime endOf(const HotTimeEventScheduleLowData::HotTimeEventScheduleInfo& bonus) {
    const DateTime eventEnd = UILogic::GetDate(bonus.ApplyEndDate);
    // If the daily time falls on 22:00 today and the event ends at 18:00 today, the result is
    // 18:00; if the event ends tomorrow, it is 22:00.
    return bonus.ApplyEndTime ? std::min(eventEnd, UILogic::ConvertTableTime(bonus.ApplyEndTime)) : eventEnd;
}

}  // namespace

bool BuffItemInfo::isCounted() const {
    // Hot time events and collection summaries carry no row, so they are never counted.
    return BuffTableInfo && BuffTableInfo->TID == kCountedBuff;
}

Color BuffItemInfo::frameColor() const {
    // Entries without a row and the counted buff share the color of action type 0.
    return UILogic::GetBuffActionColor(BuffTableInfo && !isCounted() ? BuffTableInfo->ActionType : 0);
}

std::vector<BuffItemInfo> passingBuffs(const Ref<Unit>& owner) {
    // A copy, so that sorting by id leaves the store's list in its own order.
    std::vector<uint32_t> running = EventStore::instance()->HotTimeEventList;
    std::ranges::sort(running);
    std::vector<BuffItemInfo> entries;
    // An id without a row in the table is passed over. These entries get no BuffContents, and
    // isHotTime lets the detail popup hide the heading for it.
    for (uint32_t id : running)
        if (const auto bonus = LowDataMgr::GetHotTimeEventScheduleInfo(id))
            entries.push_back({.Name = GetLocale(bonus->EventName),
                               .ActionDes = GetLocale(bonus->ActionDes),
                               .BuffDesc = GetLocale(bonus->EventDes),
                               .IconName = std::string(bonus->BuffListIcon),
                               .BuffTime = endOf(*bonus),
                               .isTimed = true,
                               .isHotTime = true});
    addBuffs(entries, owner, true);
    return entries;
}

std::vector<BuffItemInfo> lastingBuffs(const Ref<Unit>& owner) {
    constexpr uint32_t passiveText = 700001;
    const auto net = NetData::instance();
    // The stats are references to the dictionaries in NetData, not copies. The order of these rows
    // is the order in the list.
    const struct {
        const NetData::StatusDic& stats;
        uint32_t name, description;
        const char* icon;
    } summaries[] = {
        {net->PolymorphCollectionStatusDic, 10002210, 10002211, "buff_polymorphcollection_skill_001_01"},
        {net->PolymorphPointStatusDic, 10003748, 10002212, "buff_polymorphpoint_skill_001_01"},
        {net->PolymorphSoulStatusDic, 10002213, 10002214, "buff_polymorphsoul_skill_001_01"},
        {net->ItemCollectionStatusDic, 10002215, 10002216, "buff_itemcollection_skill_001_01"},
        {net->PetCollectionStatusDic, 10002232, 10002233, "buff_puppetcollection_skill_001_01"},
        {net->PetPointStatusDic, 10002234, 10002235, "buff_puppetpoint_skill_001_01"},
        {net->PetSoulStatusDic, 10002236, 10002237, "buff_puppetsoul_skill_001_01"}};
    std::vector<BuffItemInfo> entries;
    // A collection that grants nothing yet gets no entry. The others leave isTimed false, so
    // BuffCountdown gives them the permanent text in place of a time.
    for (const auto& [stats, name, description, icon] : summaries)
        if (!stats.empty())
            entries.push_back({.Name = GetLocale(name),
                               .ActionDes = GetLocale(passiveText),
                               .BuffDesc = GetLocale(description),
                               .BuffContents = join(stats, "\n",
                                                    [](const auto& stat) {
                                                        return UIFormula::GetBBColorStatStr(
                                                            stat.first, stat.second,
                                                            eGetStatStrType::BuffPanel);
                                                    }),
                               .IconName = icon});
    // The unit's lasting buffs follow the summaries, sorted among themselves.
    addBuffs(entries, owner, false);
    return entries;
}

}  // namespace halvard
