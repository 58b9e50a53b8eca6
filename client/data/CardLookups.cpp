/*
 * Finds pet and polymorph cards by grade or by the collections that name them, chooses the
 * resource that shows a polymorph card, and draws cards by chance. An exchange draw follows a
 * chain of tables: card type and grade give a drop group, the group gives a set of results, and
 * the drawn result names the card. A broken link in that chain is logged and ends in an empty row.
 * The caller owns the list of cards already seen, and the draw updates it.
 */
#include "client/data/CardLookups.h"

#include <algorithm>
#include <string>

#include "client/data/GachaLookups.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/GetCardChangeLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "engine/core/Log.h"

namespace halvard::LowDataMgr {

using namespace GachaLowData;
using namespace PetLowData;
using namespace PolymorphLowData;
using GetCardChangeLowData::GetCardChangeInfo;

// A const at namespace scope is private to its file unless declared extern before, so these
// definitions depend on the declarations in the header.
const RowsBy<PetInfoInfo, uint32_t> GetPetInfoGrade(PetInfoInfoList, &PetInfoInfo::Grade);
const RowsBy<PetMixInfo, uint32_t> GetPetMixInfoGrade(PetMixInfoList, &PetMixInfo::Grade);
const RowsBy<PolymorphInfoInfo, uint32_t> GetPolymorphInfoInfoByGrade(PolymorphInfoInfoList,
                                                                      &PolymorphInfoInfo::Grade);
const RowsBy<PolymorphMixInfo, uint32_t> GetPolymorphMixInfoGrade(PolymorphMixInfoList,
                                                                  &PolymorphMixInfo::Grade);
const FirstBy<GetCardChangeInfo, uint32_t, uint32_t> GetCardChangeInfoList(
    GetCardChangeLowData::GetCardChangeInfoList, &GetCardChangeInfo::CardGetType,
    &GetCardChangeInfo::ConditionGrade);

// The sum of the five class bits, 1 + 2 + 4 + 8 + 16.
static constexpr uint32_t kAllCardClasses = 31;

// A collection that names a card twice still holds it once.
static std::vector<uint32_t> cardsOf(const JsonCustomData& list) {
    auto cards = list.ids();
    // std::unique drops only neighbouring repeats, hence the sort: 5, 3, 5 becomes 3, 5, 5 and
    // then 3, 5.
    std::ranges::sort(cards);
    cards.erase(std::unique(cards.begin(), cards.end()), cards.end());
    return cards;
}
// The key function returns several keys, so one collection is filed under each card it names.
static const Index petCollections(PetCollectionInfoList,
                                  [](const PetCollectionInfo& row) { return cardsOf(row.PetID); });
static const Index polymorphCollections(PolymorphCollectionInfoList, [](const PolymorphCollectionInfo& row) {
    return cardsOf(row.PolymorphID);
});

Row<PetMixInfo> GetPetMixInfo(uint32_t inGrade) {
    return GetPetMixInfoGrade(inGrade).front();
}

Row<PolymorphMixInfo> GetPolymorphMixInfo(uint32_t inGrade) {
    return GetPolymorphMixInfoGrade(inGrade).front();
}

Rows<PetCollectionInfo> PetCollectionDic(uint32_t cardTid) {
    return petCollections.all(cardTid);
}

Rows<PolymorphCollectionInfo> GetPolymorphCollectionPolymorphID(uint32_t cardTid) {
    return polymorphCollections.all(cardTid);
}

uint32_t GetLowResourceInfo(Row<PolymorphInfoInfo> info, eClassType player) {
    if (!info) return 0;
    // The order matters when no entry matches the player, as the last resource that is not 0 then
    // wins.
    const std::pair<eClassType, uint32_t> forms[] = {{eClassType::Paladin, info->LongSwordResource},
                                                     {eClassType::Warrior, info->GreatSwordResource},
                                                     {eClassType::Archer, info->BowResource},
                                                     {eClassType::WarRock, info->StaffResource},
                                                     {eClassType::Sorceress, info->StaffResource}};
    uint32_t last = 0;
    for (auto [classType, resource] : forms) {
        // Take a card for all classes with long sword 10, bow 12 and the others 0. An Archer gets
        // 12 here; a Sorceress finds no staff resource and gets 12 as the last one set.
        if (resource && info->ClassType == kAllCardClasses && classType == player) return resource;
        if (resource) last = resource;
    }
    return last;
}

Row<PetInfoInfo> GetPetInfoByRandomAndGrade(uint32_t Grade) {
    // Cards with an OpenFlagType of 0 are kept out of the draw.
    return randomRow(GetPetInfoGrade(Grade), [](auto card) { return card->OpenFlagType != 0; });
}

Row<PolymorphInfoInfo> GetPolymorphInfoByRandomAndGrade(uint32_t Grade) {
    return randomRow(GetPolymorphInfoInfoByGrade(Grade), [](auto card) { return card->OpenFlagType != 0; });
}

namespace {

// The values are compared with the CardGetType column, so they must agree with the table.
enum CardType : uint32_t { PolymorphCard = 1, PetCard = 2 };

// Returning nullptr_t lets one function serve callers with different row types.
std::nullptr_t notFound(std::string_view what, uint32_t id) {
    logError("[CustomMsg]Not found " + std::string(what) + " : " + std::to_string(id));
    return nullptr;
}

// One of the results that an exchange can give; none if the tables lack a link of the chain.
Row<GachaDropResultInfo> drawExchange(CardType type, uint32_t Grade, std::vector<uint32_t>* seen,
                                      uint32_t resultTid) {
    auto change = GetCardChangeInfoList(type, uint8_t(Grade));
    if (!change) return notFound("GetCardChangeInfo", Grade);
    auto group = GetResultDropGroupInfos(change->DropGroup).front();
    if (!group) return notFound("ResultDropGroupInfo", change->DropGroup);
    auto results = GetGachaDropResultInfos(group->GachaDropResult);
    if (results.empty()) return notFound("GachaDropResultList", group->GachaDropResult);

    auto isNew = [&](Row<GachaDropResultInfo> result) {
        // Without a list every result counts as new, so the reset below, which uses the pointer
        // unchecked, is reached only with a list.
        return !seen || std::ranges::find(*seen, result->RewardID) == seen->end();
    };
    // The reset comes before the draw, and isNew sees it through the pointer. With results 7, 8
    // and 9 all seen and a real result of 8, the list shrinks to 8 and the draw is between 7 and
    // 9.
    if (std::ranges::none_of(results, isNew)) {
        seen->clear();
        if (resultTid) seen->push_back(resultTid);
    }
    auto drawn = randomRow(results, isNew);
    if (!drawn) drawn = results.front();  // the result is the only card
    if (seen) seen->push_back(drawn->RewardID);
    return drawn;
}

}  // namespace

Row<PetInfoInfo> GetPetInfoByGetCardChangeInfo(uint32_t Grade, std::vector<uint32_t>* seen,
                                               uint32_t resultTid) {
    auto drawn = drawExchange(PetCard, Grade, seen, resultTid);
    // drawExchange has already logged the reason. If the card itself is missing below, its id is
    // in the seen list all the same.
    if (!drawn) return {};
    auto card = GetPetInfo(drawn->RewardID);
    return card ? card : notFound("PetInfo", drawn->RewardID);
}

Row<PolymorphInfoInfo> GetPolymorphInfoByGetCardChangeInfo(uint32_t Grade, std::vector<uint32_t>* seen,
                                                           uint32_t resultTid) {
    auto drawn = drawExchange(PolymorphCard, Grade, seen, resultTid);
    if (!drawn) return {};
    auto card = GetPolymorphInfoInfo(drawn->RewardID);
    return card ? card : notFound("PolymorphInfo", drawn->RewardID);
}

}  // namespace halvard::LowDataMgr
