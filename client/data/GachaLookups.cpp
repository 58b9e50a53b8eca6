/*
 * Gathers the items, equipment, polymorphs and pets that a gacha presentation may show, and picks
 * from them by chance. A caching call follows drop groups to their result rows and sorts the
 * rewards into lists shared by the whole file; the getters and random picks then only read these
 * lists. So a caching call has to come first, and what the picks give depends on the latest one.
 * Items and equipment have separate shown and bonus lists, while polymorphs and pets have one
 * each.
 */
#include "client/data/GachaLookups.h"

#include <algorithm>
#include <string>
#include <unordered_set>

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "engine/core/Log.h"

namespace halvard::LowDataMgr {

using namespace EquipLowData;
using namespace GachaLowData;
using namespace ItemLowData;
using namespace PetLowData;
using namespace PolymorphLowData;

const RowsBy<GachaInfoInfo, uint32_t> GetGachaInfoList(GachaInfoInfoList, &GachaInfoInfo::GachaID);
static const RowsBy<EquipGachaInfoInfo, uint32_t> equipGacha(EquipGachaInfoInfoList,
                                                             &EquipGachaInfoInfo::EquipGachaID);
const RowsBy<ResultDropGroupInfo, uint32_t> GetResultDropGroupInfos(ResultDropGroupInfoList,
                                                                    &ResultDropGroupInfo::ResultDropGroupID);
const RowsBy<GachaDropResultInfo, uint32_t> GetGachaDropResultInfos(GachaDropResultInfoList,
                                                                    &GachaDropResultInfo::ResultGroupID);
const FirstBy<GachaJackpotInfo, uint32_t> GetGachaJackpotInfo_JackpotType(GachaJackpotInfoList,
                                                                          &GachaJackpotInfo::JackpotType);
const RowsBy<BonusGachaDropGroupInfo, uint32_t> GetGachaBonusDropGroupInfoList_DropGroupID(
    BonusGachaDropGroupInfoList, &BonusGachaDropGroupInfo::DropGroupID);
static const RowsBy<BonusEquipGachaDropGroupInfo, uint32_t> bonusEquipGroups(
    BonusEquipGachaDropGroupInfoList, &BonusEquipGachaDropGroupInfo::DropGroupID);
static const FirstBy<AwardGachaCardInfo, uint32_t, uint32_t> awardCards(AwardGachaCardInfoList,
                                                                        &AwardGachaCardInfo::RewardID,
                                                                        &AwardGachaCardInfo::RewardCount);

// The key is the exact pair of item and count. Without such a row, or with a CardNum of 0, one
// card is shown.
uint32_t GetAwardGachaCardInfo(uint32_t ItemTid, uint32_t ItemCnt) {
    auto award = awardCards(ItemTid, ItemCnt);
    return award && award->CardNum ? award->CardNum : 1;
}

namespace {

constexpr uint32_t kPolymorphGacha = 110000000, kPetGacha = 120000000, kEquipGacha = 130000000;
// Selection groups with a higher number add nothing to the bonus lists.
constexpr uint32_t kLastBonusSelection = 139999999;
// Items of these types show just what their own drop groups give; the common gachas are not added.
constexpr uint32_t kTypesWithoutCommonGacha[] = {36101, 36201, 36301};
constexpr uint32_t kLastArmorKind = 50299;

// The values are those that RewardGachaType holds in the result rows, so they must change together
// with the table.
enum Kind : uint8_t { Equip = 1, Item = 2, Polymorph = 5, Pet = 6 };

// Each once, in the order in which they came.
template <class T>
class DistinctRows {
public:
    void add(Row<T> row) {
        // An empty row, as from an id that its table lacks, is dropped. Sameness goes by the
        // address of the row, not by its contents, so a reward named by several result groups is
        // still kept once.
        if (row && known_.insert(row.get()).second) rows_.push_back(row);
    }
    void clear() { *this = {}; }
    const std::vector<Row<T>>& rows() const { return rows_; }

private:
    std::vector<Row<T>> rows_;
    std::unordered_set<const T*> known_;
};

struct Candidates {
    DistinctRows<ItemInfoInfo> items;
    DistinctRows<EquipInfoInfo> equips;
};
// These lists outlive the calls that fill them, and collect only adds. A caller that wants a fresh
// start must clear them first.
Candidates shown, bonus;
DistinctRows<PolymorphInfoInfo> polymorphs;
DistinctRows<PetInfoInfo> pets;

// Adds what a result group can give, as far as it is of these kinds.
void collect(uint32_t group, std::initializer_list<Kind> kinds, std::initializer_list<Candidates*> lists) {
    for (auto result : GetGachaDropResultInfos(group)) {
        const uint32_t id = result->RewardID;
        // Rewards of kinds that were not asked for are skipped, so callers can send the kinds of
        // one group to different lists in separate passes.
        auto kind = std::ranges::find(kinds, result->RewardGachaType);
        if (kind == kinds.end()) continue;
        // Polymorphs and pets go to their single lists whatever `lists` holds, which is why
        // callers that want just these pass no list at all.
        if (*kind == Polymorph) polymorphs.add(GetPolymorphInfoInfo(id));
        if (*kind == Pet) pets.add(GetPetInfo(id));
        for (Candidates* list : lists) {
            if (*kind == Equip) list->equips.add(GetEquipInfo(id));
            if (*kind == Item) list->items.add(GetItemInfo(id));
        }
    }
}

// Goes from a selection through its drop groups to the results, and fills the bonus lists alone.
void collectBonusSelections() {
    for (auto selection : BonusEquipGachaSelectionInfoList)
        if (selection->BonusSelectionGroup <= kLastBonusSelection)
            for (auto group : bonusEquipGroups(selection->BonusEqupGachaDropGroup))
                collect(group->GachaDropResult, {Item, Equip}, {&bonus});
}

void clearAll() {
    shown = bonus = {};
    polymorphs.clear();
    pets.clear();
}

// Takes an open card of the wanted grade, with grade 0 matching all grades. If there is none, it
// draws from the whole list, closed cards and other grades included: asking for grade 5 when the
// only such card is closed may give an open card of grade 3.
template <class T>
Row<T> randomCard(const DistinctRows<T>& all, uint32_t grade) {
    const auto& cards = all.rows();
    auto card =
        randomRow(cards, [&](Row<T> row) { return row->OpenFlagType && (!grade || row->Grade == grade); });
    return card ? card : randomRow(cards);
}

}  // namespace

void CachingUseItemGachaDatas(uint32_t ItemTid) {
    // Clearing comes before the item is looked up, so an unknown item leaves the lists empty
    // rather than those of the item before.
    clearAll();
    auto item = GetItemInfo(ItemTid);
    if (!item) return;
    // Only the first id of the call function is used as the drop group; without ids this step adds
    // nothing.
    if (auto groups = item->CallFunctionID.strictIds(); !groups.empty())
        for (auto group : GetResultDropGroupInfos(groups[0]))
            collect(group->GachaDropResult, {Item, Equip, Polymorph, Pet}, {&shown, &bonus});
    if (std::ranges::find(kTypesWithoutCommonGacha, item->ItemType) != std::end(kTypesWithoutCommonGacha))
        return;

    for (auto gacha : equipGacha(kEquipGacha)) collect(gacha->GachaDropResult, {Equip}, {&shown, &bonus});
    for (auto gacha : GetGachaInfoList(kPolymorphGacha)) collect(gacha->GachaDropResult, {Polymorph}, {});
    for (auto gacha : GetGachaInfoList(kPetGacha)) collect(gacha->GachaDropResult, {Pet}, {});
    // The equipment gacha is walked a second time because its items belong to the shown list only,
    // while its equipment went to both above.
    for (auto gacha : equipGacha(kEquipGacha)) collect(gacha->GachaDropResult, {Item}, {&shown});
    collectBonusSelections();
}

void CachingBonusItemGachaDatas(eGachaJackpotType JackPotType, uint32_t PointID) {
    logMessage(">>>>>>>>>> CachingBonusItemGachaDatas " + std::string(nameOf(JackPotType)) + " , " +
               std::to_string(PointID));
    if (JackPotType == eGachaJackpotType::BONUS_Equipment) {
        // The equipment lists are emptied by themselves here; polymorphs and pets are not touched
        // on this path.
        shown.equips.clear();
        bonus.equips.clear();
        for (auto gacha : equipGacha(kEquipGacha)) collect(gacha->GachaDropResult, {Item, Equip}, {&shown});
        collectBonusSelections();
        return;
    }
    const bool cards =
        JackPotType == eGachaJackpotType::BONUS_Pet || JackPotType == eGachaJackpotType::BONUS_Polymorph;
    // Other jackpot types, or a PointID of 0, return before anything is cleared, so the lists of
    // the last call stay in use.
    if (!cards || !PointID) return;
    clearAll();
    auto jackpot = GetGachaJackpotInfo_JackpotType(PointID);
    // From here on the old lists are gone, so an unknown jackpot or another table type leaves them
    // empty.
    if (!jackpot || jackpot->GachaTableType != 1) return;
    for (auto group : GetGachaBonusDropGroupInfoList_DropGroupID(jackpot->GachaDropGroup))
        collect(group->GachaDropResult, {Item, Equip, Polymorph, Pet}, {&shown, &bonus});
}

// Gives a copy, so a later caching call does not change what the caller holds.
std::vector<Row<ItemInfoInfo>> GetGachaItems(bool isBonus) {
    return (isBonus ? bonus : shown).items.rows();
}

std::vector<Row<EquipInfoInfo>> GetGachaEquipments(bool isBonus) {
    return (isBonus ? bonus : shown).equips.rows();
}

// Draws from the shown list, never from the bonus one. Kinds above the last armour kind are left
// out, and unlike the card picks there is no second draw when no open piece has the grade.
Row<EquipInfoInfo> GetEquipInfoByRandomAndGrade(uint32_t Grade) {
    return randomRow(shown.equips.rows(), [&](auto equip) {
        return equip->OpenFlagType && equip->CategoryKind <= kLastArmorKind &&
               (!Grade || equip->ItemGrade == Grade);
    });
}

Row<PetInfoInfo> GetRandomPetInfoByGachaInfo(uint32_t TargetGrade) {
    return randomCard(pets, TargetGrade);
}

Row<PolymorphInfoInfo> GetRandomPolymorphInfoByGachaInfo(uint32_t TargetGrade) {
    return randomCard(polymorphs, TargetGrade);
}

}  // namespace halvard::LowDataMgr
