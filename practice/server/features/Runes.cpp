// Enchanting and mixing runes. The chances are those of the tables.

#include "client/net/protocol/runes.h"
#include "client/data/Codes.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/runes/RunePreview.h"
#include "client/game/rules/runes/RuneRules.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Feature.h"
#include "practice/server/features/BonusHours.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Storage.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

constexpr uint32_t runeDust = 102060012;

// Adds an option that it lacks, or makes one stronger that it has.
void changeSubOption(Character& me, RuneInfo& rune, RuneSubOptionAddType change) {
    if (change == RuneSubOptionAddType::None) return;
    // The pairs hold references, so writing to a place changes the rune itself.
    const std::pair<Opt<uint32_t>&, Opt<uint32_t>&> places[] = {{rune.SubOptionId_1, rune.SubOptionValue_1},
                                                                {rune.SubOptionId_2, rune.SubOptionValue_2},
                                                                {rune.SubOptionId_3, rune.SubOptionValue_3},
                                                                {rune.SubOptionId_4, rune.SubOptionValue_4}};
    const bool adds = change == RuneSubOptionAddType::OptionAdd;
    for (const auto option :
         LowDataMgr::GetSoulSubOptionGroupInfoList(LowDataMgr::GetSoulInfoInfo(rune.Tid)->SubOptionGroup)) {
        const auto place = std::ranges::find_if(
            places, [&](const auto& place) { return place.first == option->TID || place.first == 0; });
        // The table's order decides which option is changed. If the rune has A and B of a group A,
        // B, C, adding passes over both and puts C in the third place, while strengthening goes to
        // A, the first that it has. With four places taken by other options, an option finds no
        // place and is passed over.
        if (place == std::end(places) || (place->first == 0) != adds) continue;
        place->first = option->TID;
        // The roll is added to what is there: 12 and a roll of 3 make 15.
        place->second = place->second + uint32_t(me.server.roll(option->MinStatValue, option->MaxStatValue));
        return;
    }
}

}  // namespace

ON_REQUEST(ReqRuneEnchant) {
    const auto rune = carried(me.saved.listRuneInfo, request.Gsn);
    const auto price =
        rune && !isAtTopLevel(*rune) ? enchantPriceOf(*rune, runningBonusHours(me.server)) : std::nullopt;
    // A price exists only for a rune that was found and is below the top level, so this test also
    // covers a missing rune. One whose AppraiseType is 0 is refused as well.
    if (!price || rune->AppraiseType == 0) return me.refuse();
    const auto [first, second] = *price;
    // Both materials are counted before either is spent, so a lack of the second does not cost the
    // first. Once paid, they are gone whether or not the enchantment succeeds.
    if (me.count(first.item) < first.count || me.count(second.item) < second.count)
        return me.refuse(NetError::NotItemCnt);
    me.spend(first.item, first.count), me.spend(second.item, second.count);
    ResRuneEnchant reply;
    reply.UseItemId = first.item, reply.UseItemCnt = uint32_t(first.count);
    reply.UseItemId2 = second.item, reply.UseItemCnt2 = uint32_t(second.count);
    const auto row = LowDataMgr::GetSoulInfoInfo(rune->Tid);
    const auto step = LowDataMgr::GetSoulEnchantInfo(row->ItemGrade, rune->EnchantGrade);
    reply.Success = succeeds(me, step->SuccessRate);
    if (*reply.Success) {
        // The option is chosen before the grade rises, so it is judged by the grade from which the
        // attempt started, like the chance above.
        changeSubOption(me, *rune, nextSubOptionOf(*rune));
        rune->EnchantGrade = rune->EnchantGrade + 1;
    }
    reply.ChangeRuneInfo = rune;
    me.send(reply);
    me.refreshStats();
    countForQuests(me, eQuestCompleteType_RuneEnchant);
}

ON_REQUEST(ReqRuneMix) {
    const auto main = carried(me.saved.listRuneInfo, request.MainGsn),
               sub = carried(me.saved.listRuneInfo, request.SubGsn);
    // Naming the same rune twice gives no rule, so a rune cannot be mixed with itself. The order
    // of the tests below matters too: both runes are known to exist before their locks are read.
    const auto rule = main && main != sub ? mixRuleOf(*main) : nullptr;
    if (!rule || !sub || !fitsAsSub(*rule, *sub) || main->LockType != 0 || sub->LockType != 0)
        return me.refuse();
    ResRuneMix reply;
    reply.Success = succeeds(me, rule->SuccessRate);
    reply.listRemoveRuneGsn.push_back(*sub->Gsn);
    // The sub rune is used up even if the mixing fails; the main one goes only on success, when
    // the new rune takes its place. Both are marked here, not erased from the list.
    sub->StateType = PieceState::RuneMixed;
    if (*reply.Success) {
        reply.listRemoveRuneGsn.push_back(*main->Gsn);
        main->StateType = PieceState::RuneMixed;
        reply.AddRuneInfo = gainRune(me, rule->GetSoulTID);
    }
    me.send(reply);
    // Failed attempts count for quests too, as they do for enchanting.
    countForQuests(me, eQuestCompleteType_RuneMix);
}

ON(gifts, giveRunesToImprove, Character& me) {
    constexpr uint32_t second = 902100042, third = 902100043, ward = 902100047, finished = 12;
    me.gain(runeDust, 2000);
    for (uint32_t tid : {second, third, third, ward}) {
        const auto rune = gainRune(me, tid);
        // The grade is set directly, without enchanting, so these runes gain no sub-options from
        // changeSubOption on the way.
        rune->EnchantGrade = finished;
        // Worn, they would do a beginner's work for him.
        if (me.server.settings.packsGifts)
            store(me, {.Gsn = uint32_t(*rune->Gsn), .ItemType = uint32_t(eItemType::eItemType_Rune)});
    }
}

}  // namespace halvard::practice
