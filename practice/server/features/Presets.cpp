// Putting on equipment and runes, and what they add.

#include <map>

#include "client/data/ItemLookups.h"
#include "client/data/RuneLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/runes.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {

// The group is made at the first call and stays with the saved character, so whatever is changed
// through the reference is changed in the save as well.
PresetInfoGroup& presetsOf(Character& me) {
    if (!me.saved.PresetInfoGroupData) me.saved.PresetInfoGroupData = makeRec<PresetInfoGroup>();
    return *me.saved.PresetInfoGroupData;
}

// Looking for a place that does not exist yet adds it to the list, so there is one record for a
// preset, part and position. The caller gets the shared record itself: writing its Gsn is what
// puts a thing on or takes it off.
Rec<PresetInfo> presetPlace(Records<PresetInfo>& places, uint32_t preset, uint32_t part, uint32_t position) {
    for (const auto& place : places)
        if (place->PresetIdx == preset && place->PartsType == part && place->PartsSlot == position)
            return place;
    const auto place = places.emplace_back(makeRec<PresetInfo>());
    place->PresetIdx = preset;
    place->PartsType = part;
    place->PartsSlot = position;
    return place;
}

namespace {

Rec<PresetInfo> wornPlace(Character& me, Records<PresetInfo>& places, uint32_t part, uint32_t position) {
    return presetPlace(places, me.saved.CurrentPresetIdx, part, position);
}

// An emptied place has Gsn 0, so a search for 0 must find nothing; otherwise it would take a bare
// place for a worn thing. A piece that is only in another preset counts as not worn.
Rec<PresetInfo> placeWearing(const Character& me, const Records<PresetInfo>& places, uint64_t gsn) {
    for (const auto& place : places)
        if (gsn != 0 && place->Gsn == gsn && place->PresetIdx == me.saved.CurrentPresetIdx) return place;
    return nullptr;
}

// A piece without an option row for its Tid and Enchant adds nothing. A StatType of 0 marks an
// unused pair and is passed over.
void addPieceStats(const EquipmentInfo& piece, Stats& stats) {
    const auto option = LowDataMgr::GetEquipOptionInfoByEquipTid(piece.Tid, piece.Enchant);
    if (!option) return;
    for (auto [type, value] : {std::pair(option->StatType1, option->StatType1Value),
                               std::pair(option->StatType2, option->StatType2Value)})
        if (type) stats[eUnitStat(type)] += float(value);
    // A weapon's attack is a range, of which the middle is added: 10 to 15 gives 12.5, as the sum
    // becomes a float before it is halved. A range without exactly two numbers is left out, and
    // all three kinds add to the same stat.
    for (const auto* range :
         {&option->MeleeWeaponAttack, &option->RangedWeaponAttack, &option->MagicWeaponAttack})
        if (range->Count() == 2) stats[UnitStat_Attack] += float(range->GetUint(0) + range->GetUint(1)) / 2;
}

// Jewels point to their piece by its serial, so they count only when the caller passes a piece
// that is worn.
void addJewelStats(const Character& me, const EquipmentInfo& piece, Stats& stats) {
    for (const auto& jewel : me.saved.listJewelInfo)
        if (jewel->EquipmentGsn == piece.Gsn)
            for (const auto& [type, value] :
                 UIFormula::statsOf(UIFormula::jewelOptionOf(jewel->Tid, jewel->EnchantGrade)))
                stats[eUnitStat(type)] += float(value);
}

// All that they grant, with the sets that they complete.
void addRuneStats(const Records<RuneInfo>& worn, Stats& stats) {
    UIFormula::StatList sum;
    // How many worn runes belong to each SetID.
    std::map<uint32_t, uint32_t> sets;
    for (const auto& rune : worn) {
        sum.add(UIFormula::statsOf(*rune));
        ++sets[LowDataMgr::GetSoulInfoInfo(rune->Tid)->SetID];
    }
    for (const auto& [id, count] : sets) {
        const UIFormula::SoulSetOptionData set{id};
        // A set is granted once for each full size: with a size of 2 and 5 runes, i is 2 and then
        // 4, so it counts twice. A size of 0 has to be kept out, because i would then stay at 0
        // and the loop would not end.
        for (uint32_t size = set.CompleteCount(), i = size; size != 0 && i <= count; i += size)
            sum.add(set.stats());
    }
    for (const auto& [type, value] : sum) stats[eUnitStat(type)] += float(value);
}

}  // namespace

ON_REQUEST(ReqEquipment) {
    auto& places = presetsOf(me).EquipmentPresetInfos;
    const auto piece = carried(me.saved.listEquipmentInfo, request.EquipGsn);
    // A piece already worn in this preset is refused, or it could fill two positions and be named
    // by both.
    if (!piece || placeWearing(me, places, piece->Gsn)) return me.refuse();
    const uint32_t part = LowDataMgr::GetEquipInfo(piece->Tid)->EquipSlotType;
    uint32_t position = 0;  // the first free one, or the last
    // With two positions and the first taken, the loop stops at 1 whether that is free or not, and
    // what is there gets replaced. Asking also creates the places that are still missing.
    while (position + 1 < positionsOf(eEquipSlotType(part)) &&
           wornPlace(me, places, part, position)->Gsn != 0)
        ++position;
    ResEquipment reply;
    reply.AddPresetinfo = wornPlace(me, places, part, position);
    // The old serial has to be read before the next line overwrites it in the same record.
    reply.RemoveGsn = reply.AddPresetinfo->Gsn;
    reply.AddPresetinfo->Gsn = piece->Gsn;
    me.send(reply);
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_EquipmentEquip, uint32_t(piece->Tid));
}

ON_REQUEST(ReqUnEquipment) {
    ResUnEquipment reply;
    reply.RemovePresetinfo = placeWearing(me, presetsOf(me).EquipmentPresetInfos, request.EquipGsn);
    if (!reply.RemovePresetinfo) return me.refuse();
    // The place itself remains in the list, empty, and is found again when something is next put
    // there.
    reply.RemovePresetinfo->Gsn = 0;
    reply.RemoveGsn = *request.EquipGsn;
    me.send(reply);
    me.refreshStats();
}

ON_REQUEST(ReqRuneEquip) {
    const auto rune = carried(me.saved.listRuneInfo, request.Gsn);
    if (!rune || rune->AppraiseType == 0) return me.refuse();
    ResRuneEquip reply;
    // The rune's own row decides its slot and the position is always 0, so a second rune for that
    // slot takes the place of the first.
    reply.AddPresetinfo = wornPlace(me, presetsOf(me).RunePresetInfos,
                                    LowDataMgr::GetSoulInfoInfo(rune->Tid)->SoulEquipSlot, 0);
    reply.AddPresetinfo->Gsn = *rune->Gsn;
    me.send(reply);
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_RuneEquip, uint32_t(rune->Tid));
}

ON_REQUEST(ReqRuneUnEquip) {
    ResRuneUnEquip reply;
    reply.RemovePresetinfo = placeWearing(me, presetsOf(me).RunePresetInfos, request.Gsn);
    if (!reply.RemovePresetinfo) return me.refuse();
    reply.RemovePresetinfo->Gsn = 0;
    me.send(reply);
    me.refreshStats();
}

ON_REQUEST(ReqChangePresetIdx) {
    constexpr uint32_t presets = 3;
    // The presets are 0, 1 and 2. One that was not used before has no places yet; they are added
    // when something is put on.
    if (request.PresetIdx >= presets) return me.refuse();
    ResChangePresetIdx reply;
    reply.PresetIdx = me.saved.CurrentPresetIdx = request.PresetIdx;
    me.send(reply);
    me.refreshStats();
}

ON_REQUEST(ReqRuneAppraise) {
    ResRuneAppraise reply;
    // Serials that are not carried or are appraised already are skipped, and the request is
    // refused only if none remain.
    for (uint32_t gsn : request.Gsns)
        if (const auto rune = carried(me.saved.listRuneInfo, gsn); rune && rune->AppraiseType == 0)
            appraise(me, *reply.listRuneInfo.emplace_back(rune));
    reply.listRuneInfo.empty() ? me.refuse() : me.send(reply);
}

// After giveThings: the first weapon that its class can hold.
ON(gifts, wearWeapon, Character& me) {
    const auto ownClass = LowDataMgr::GetCharacterInfo(me.tid)->ClassType;
    for (const auto& piece : me.saved.listEquipmentInfo) {
        const auto row = LowDataMgr::GetEquipInfo(piece->Tid);
        // Classes are bits: a UseClass of 6 serves the classes 2 and 4, but not 1.
        if (!isInInventory(*piece) || eEquipSlotType(row->EquipSlotType) != eEquipSlotType::Sword ||
            !(row->UseClass & ownClass))
            continue;
        wornPlace(me, presetsOf(me).EquipmentPresetInfos, row->EquipSlotType, 0)->Gsn = *piece->Gsn;
        return;
    }
}

ON(stats, addWornThings, Character& me, Stats& stats) {
    // Cleared first, so that a weapon that has been taken off does not stay in the character's
    // looks.
    me.looks[eUnitSyncFlagType_MainWeaponTid] = {{0}};
    for (const auto& piece : me.saved.listEquipmentInfo) {
        const auto place = placeWearing(me, presetsOf(me).EquipmentPresetInfos, piece->Gsn);
        if (!place) continue;
        addPieceStats(*piece, stats);
        addJewelStats(me, *piece, stats);
        if (eEquipSlotType(*place->PartsType) == eEquipSlotType::Sword)
            me.looks[eUnitSyncFlagType_MainWeaponTid] = {{double(piece->Tid)}};
    }
    // The worn runes are collected before they are added up, because a set can only be counted
    // over all of them together.
    Records<RuneInfo> runes;
    for (const auto& rune : me.saved.listRuneInfo)
        if (placeWearing(me, presetsOf(me).RunePresetInfos, rune->Gsn)) runes.push_back(rune);
    addRuneStats(runes, stats);
}

}  // namespace halvard::practice
