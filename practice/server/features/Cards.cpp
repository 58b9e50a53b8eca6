// Polymorph and puppet cards: wearing, composing and extracting them.

#include "practice/server/features/Cards.h"

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/StatInfoTextInfo.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/items/ThingSources.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/settings.h"
#include "practice/server/Feature.h"
#include "practice/server/features/GachaStorage.h"
#include "practice/server/features/Loot.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

// From this grade on a new card waits until the player keeps or exchanges it.
constexpr uint32_t kOfferedGrade = 3, kPresets = 3;

// The limit is in milliseconds and runs from LastUpdateDT, which gainCard sets anew, so lending
// again restarts it. A limit of 600000 ends 600 seconds after that date, and the card counts as
// over from that very moment. A limit of 0 means the card is not lent and never runs out.
template <class Cards>
bool isLentCardOver(const typename Cards::Card& card) {
    constexpr uint32_t perSecond = 1000;
    const CardRow row = rowOf<Cards>(card.Tid);
    return row.UseLimitTime != 0 &&
           UILogic::GetDate(card.LastUpdateDT) + TimeSpan::fromSeconds(row.UseLimitTime / perSecond) <=
               UILogic::GetDate(Server::date());
}

// Gives null for a card that is not held, has a count of 0 or was lent and is over. An expired
// record may remain in the held list, so this test and not mere presence decides whether a card
// can be worn.
template <class Cards>
Rec<typename Cards::Card> usableCard(Character& me, uint32_t tid) {
    const auto card = findBy(me.saved.*Cards::held, &Cards::Card::Tid, tid);
    return card && card->Cnt != 0 && !isLentCardOver<Cards>(*card) ? card : nullptr;
}

template <class Cards, class Reply>
void wearCard(Character& me, uint32_t tid, uint32_t preset) {
    // A tid of 0 takes the card off and so needs no held card. Presets are numbered from 0, which
    // makes 0 to 2 valid.
    if (preset >= kPresets || (tid != 0 && !usableCard<Cards>(me, tid))) return me.refuse();
    Reply reply;
    reply.Tid = tid, reply.PresetIdx = preset;
    const auto place = presetPlace(presetsOf(me).*Cards::presets, preset);
    // Writes into the saved presets. The same record then goes into the reply, whose group holds
    // this one place and no others.
    place->Gsn = tid;
    reply.PresetinfoGroup = makeRec<PresetInfoGroup>();
    ((*reply.PresetinfoGroup).*Cards::presets).push_back(place);
    me.send(reply);
    // Runs the stats hooks again, among them addWornCards, which reads the place written above. It
    // has to come after that write.
    me.refreshStats();
    constexpr bool isPuppet = std::same_as<Cards, PuppetCards>;
    // Taking a card off does not count for quests.
    if (tid)
        countForQuests(me, isPuppet ? eQuestCompleteType_PetGetActive : eQuestCompleteType_PolymorphActive);
}

// A new card, which the player may have to keep first.
template <class Cards>
void bringCard(Character& me, uint32_t tid, Records<typename Cards::Card>& cards,
               Records<typename Cards::Pending>& offered) {
    // Grades 1 and 2 are held at once, and from 3 on only a waiting record is made, which does not
    // count as held. Merging by Tid keeps one entry for a card that comes more than once in the
    // same reply.
    if (rowOf<Cards>(tid).Grade < kOfferedGrade)
        merge(cards, gainCard<Cards>(me, tid), &Cards::Card::Tid);
    else
        offered.push_back(offerCard<Cards>(me, tid));
}

// Composing

template <class Cards>
bool canBeMixed(Character& me, const Records<TidGroupInfo>& cards, const CardMixRow& mix) {
    // Only checks and changes nothing, so mixCards can still refuse without having taken a card.
    // The sum is 64 bits wide, so large counts in the request do not wrap it.
    uint64_t total = 0;
    for (const auto& part : cards) {
        const auto card = findBy(me.saved.*Cards::held, &Cards::Card::Tid, uint32_t(part->Tid));
        // A part has to stay below the held count: of 5 copies it may use at most 4. All parts
        // must be of the grade that the mix is for.
        if (!card || part->Cnt == 0 || part->Cnt >= card->Cnt ||
            rowOf<Cards>(uint32_t(part->Tid)).Grade != mix.Grade)
            return false;
        total += part->Cnt;
    }
    // A NeedCount of 4 accepts 8 cards and refuses 6. Zero is tested separately, because it would
    // pass the remainder test.
    return total != 0 && total % mix.NeedCount == 0;
}

template <class Cards, class Reply>
void mixCards(Character& me, const Records<TidGroupInfo>& parts, Records<typename Cards::Card> Reply::*cards,
              Records<typename Cards::Pending> Reply::*offered) {
    constexpr int32_t percentToRise = 30;
    // The first card sets the grade for the whole request. An empty request gets a default row, so
    // that parts[0] is not read.
    const CardRow first = parts.empty() ? CardRow() : rowOf<Cards>(uint32_t(parts[0]->Tid));
    const CardMixRow mix = CardKind::of(Cards::type).mix(first.Grade);
    // The mix is tested first, because canBeMixed divides by its NeedCount. Past this line the
    // request is no longer refused.
    if (!mix || !canBeMixed<Cards>(me, parts, mix)) return me.refuse();
    uint32_t mixes = 0;
    for (const auto& part : parts) mixes += part->Cnt;
    // Divides without remainder, as canBeMixed has made sure: 8 cards at a NeedCount of 4 make 2
    // mixes.
    mixes /= mix.NeedCount;

    Reply reply;
    // A card can be used up and drawn in the same request. Merging by Tid keeps it to one entry in
    // the reply.
    const auto changed = [&](const Rec<typename Cards::Card>& card) {
        merge(reply.*cards, card, &Cards::Card::Tid);
    };
    // All used copies are taken before the first draw, so the draws below add to the lowered
    // counts.
    for (const auto& part : parts) {
        const auto card = findBy(me.saved.*Cards::held, &Cards::Card::Tid, uint32_t(part->Tid));
        card->Cnt = card->Cnt - part->Cnt;
        changed(card);
    }
    uint32_t failed = 0;
    for (uint32_t i = 0; i < mixes; ++i) {
        // Rolls 1 to 30 of 100 rise. The bool then adds 0 or 1 to the grade, so a mix of grade 2
        // that rises draws a card of grade 3, which has to wait.
        const bool rises = me.server.roll(1, 100) <= percentToRise;
        failed += !rises;
        bringCard<Cards>(me, drawCard<Cards>(me, mix.Grade + rises), reply.*cards, reply.*offered);
    }
    // Mixes that did not rise are paid together: 3 of them at a GeMileageItemCount of 2 give 6.
    // Their cards were drawn all the same, at the old grade.
    if (failed)
        reply.listRewardItemInfo.push_back(me.gain(mix.GeMileageItemID, mix.GeMileageItemCount * failed));
    me.send(reply);
    // Drawn cards may be new ones, which changes points and collections.
    me.refreshStats();
}

// Extracting

template <class Cards, class Reply>
void extractCards(Character& me, Records<typename Cards::Card> Reply::*changed) {
    // All spare copies are paid in this one item.
    constexpr uint32_t stardust = 903900003;
    const CardKind& kind = CardKind::of(Cards::type);
    Reply reply;
    uint64_t worth = 0;
    for (const auto& card : me.saved.*Cards::held) {
        const CardRow row = rowOf<Cards>(card->Tid);
        // The first copy is never taken, and lent cards are left out. Skipping counts below 2 also
        // keeps the unsigned subtraction below from wrapping at 0.
        if (card->Cnt < 2 || row.Grade < kind.setting("Extract_MinGrade") || row.UseLimitTime != 0) continue;
        // Each spare copy is worth its grade: 4 copies of grade 3 give 3 times 3, so 9.
        worth += uint64_t(card->Cnt - 1) * row.Grade;
        card->Cnt = 1;
        (reply.*changed).push_back(card);
    }
    // With nothing to extract, the request ends before a cool time is started.
    if (worth == 0) return me.refuse();
    reply.AddGachaStorageInfos.push_back(storePrize(me, stardust, worth));

    // The setting is in seconds. The duration field takes milliseconds, while the expiry date is
    // made from the seconds directly.
    const uint32_t seconds = kind.setting("Extract_CoolTime");
    const auto coolTime = reply.AddItemCoolTimeInfo = makeRec<ItemCoolTimeInfo>();
    coolTime->cooltime_id = kind.setting("Extract_CoolTimeGroup");
    coolTime->cooltime_duration_sec = seconds * 1000;
    coolTime->cooltime_reg_dt = Server::date();
    coolTime->cooltime_expire_dt = Server::date(seconds);
    // Keyed by cooltime_id, so that a new cool time takes the place of the earlier one of its
    // group.
    replace(me.saved.listItemCoolTimeInfo, coolTime, &ItemCoolTimeInfo::cooltime_id);
    // The stats need no refresh: every card keeps one copy, and points and collections do not look
    // at further copies.
    me.send(reply);
}

// Presents

// The card that a pack names, or some by chance.
template <class Cards>
void openPack(Character& me, uint32_t named, Records<typename Cards::Card>& cards,
              Records<typename Cards::Pending>& offered) {
    // A named card comes alone and without any roll.
    if (named) return bringCard<Cards>(me, named, cards, offered);
    // Upper bounds on one roll, so the chances are the gaps between them: 45 for grade 1, 30 for
    // grade 2, 18 for grade 3 and the remaining 7 for grade 4. A roll of 80 gives grade 3.
    constexpr int32_t kCommon = 45, kMagic = 75, kRare = 93;  // of a hundred
    for (int32_t left = me.server.roll(3, 4); left > 0; --left) {
        const int32_t dice = me.server.roll(1, 100);
        const uint32_t grade = dice <= kCommon ? 1 : dice <= kMagic ? 2 : dice <= kRare ? 3 : 4;
        bringCard<Cards>(me, drawCard<Cards>(me, grade), cards, offered);
    }
}

// Out of all presets once its time is over.
template <class Cards>
void takeBack(Character& me, uint32_t tid) {
    // Each lending sets its own timer. When an earlier one fires after the card was lent again, it
    // must leave the card alone; the later timer deals with it.
    if (usableCard<Cards>(me, tid)) return;  // it was lent again
    NotiPresetDataUpdate notice;
    notice.ChangePresetInfoGroup = makeRec<PresetInfoGroup>();
    // A reference into the notice, so it collects just the places that were emptied. The held
    // record itself stays, and usableCard keeps it from being worn.
    auto& emptied = (*notice.ChangePresetInfoGroup).*Cards::presets;
    for (const auto& place : presetsOf(me).*Cards::presets)
        if (place->Gsn == tid) place->Gsn = 0, emptied.push_back(place);
    // A card that was in no preset changes nothing the client has to hear of.
    if (emptied.empty()) return;
    me.send(notice);
    me.refreshStats();
}

// Lends the card and sets the timer that takes it out of the presets. Lending the same card again
// starts its time anew.
template <class Cards>
void lendCard(Character& me, uint32_t tid, Records<typename Cards::Card>& cards) {
    constexpr double perSecond = 1000, lag = 1;
    const auto card = gainCard<Cards>(me, tid);
    // gainCard adds one each time, so the count is set back to a single copy here.
    card->Cnt = 1;
    cards.push_back(card);
    // The extra second makes the timer fire after isLentCardOver has turned true: a limit of
    // 600000 gives 601 seconds. Without it takeBack could still find the card usable and leave it
    // worn.
    me.server.after(rowOf<Cards>(tid).UseLimitTime / perSecond + lag,
                    [&me, tid] { takeBack<Cards>(me, tid); });
}

// Some of each grade, with enough to compose.
template <class Cards>
void giveCards(Character& me) {
    // Indexed by grade, so cards without a time limit have to be of grades up to 4. The leading 0
    // only fills the place of grade 0: grade 1 gets 6 copies, grade 4 gets 1.
    constexpr uint32_t copies[] = {0, 6, 5, 3, 1};
    uint32_t place = 0;
    for (const CardRow& card : CardKind::of(Cards::type).cards()) {
        // Leaves out every fourth card of the table, so some remain to be won. Lent cards are
        // given even in that place, one copy each, but they count as a place too.
        const bool isMissing = ++place % 4 == 0;
        if (card.UseLimitTime != 0 || !isMissing)
            gainCard<Cards>(me, card.Tid, card.UseLimitTime ? 1 : copies[card.Grade]);
    }
}

}  // namespace

// Returns the Tid that wearCard stored in Gsn. A preset without a place and an emptied one both
// give 0.
uint32_t wornCard(Character& me, const Records<PresetInfo>& presets) {
    for (const auto& place : presets)
        if (place->PresetIdx == me.saved.CurrentPresetIdx) return uint32_t(place->Gsn);
    return 0;
}

void openCardPack(Character& me, const ItemLowData::ItemInfoInfo& pack, ResUseItem& reply) {
    // The first value of the function names the card. Without one it is 0, which makes openPack
    // draw by chance.
    const uint32_t card = pack.CallFunctionID.IsVaild() ? pack.CallFunctionID.GetUint(0) : 0;
    switch (pack.ItemType) {
        case kPolymorphPack:
            return openPack<PolymorphCards>(me, card, reply.listPolymorphInfo, reply.listPolymorphReadyInfo);
        case kPuppetPack:
            return openPack<PuppetCards>(me, card, reply.listPetInfo, reply.listPetReadyInfo);
        case kLentPolymorph:
            return lendCard<PolymorphCards>(me, card, reply.listPolymorphInfo);
        case kLentPuppet:
            return lendCard<PuppetCards>(me, card, reply.listPetInfo);
    }
}

ON_REQUEST(ReqPolymorphSommon) {
    wearCard<PolymorphCards, ResPolymorphSommon>(me, request.Tid, request.PresetIdx);
}
ON_REQUEST(ReqPetSommon) {
    wearCard<PuppetCards, ResPetSommon>(me, request.Tid, request.PresetIdx);
}

ON_REQUEST(ReqPolymorphMix) {
    mixCards<PolymorphCards>(me, request.TidGroups, &ResPolymorphMix::listPolymorphinfo,
                             &ResPolymorphMix::listPolymorphReadyinfo);
}
ON_REQUEST(ReqPetMix) {
    mixCards<PuppetCards>(me, request.TidGroups, &ResPetMix::listPetinfo, &ResPetMix::AddPetReadyinfo);
}

ON_REQUEST(ReqPolymorpFree) {
    extractCards<PolymorphCards>(me, &ResPolymorpFree::listCurrentPolymorphInfo);
}
ON_REQUEST(ReqPetFree) {
    extractCards<PuppetCards>(me, &ResPetFree::listCurrentPetInfo);
}

// The card of the current preset decides the shape, the puppet and what both grant.
ON(stats, addWornCards, Character& me, Stats& stats) {
    const PresetInfoGroup& presets = presetsOf(me);
    const uint32_t shape = wornCard(me, presets.PolymorphPresetInfos),
                   pet = wornCard(me, presets.PetPresetInfos);
    const auto ownClass = eClassType(LowDataMgr::GetCharacterInfo(me.tid)->ClassType);
    // The same card can have a different body for each class, so the character's own class is
    // needed beside the shape.
    const uint32_t body = LowDataMgr::GetLowResourceInfo(LowDataMgr::GetPolymorphInfoInfo(shape), ownClass);
    me.looks[eUnitSyncFlagType_PolymorphId] = {{double(shape), double(body)}};
    me.looks[eUnitSyncFlagType_PetTid] = {{double(pet)}};
    // Both cards add onto the stats, so neither replaces what the other or another hook has
    // granted.
    for (const CardRow& card : {rowOf<PolymorphCards>(shape), rowOf<PuppetCards>(pet)})
        for (const auto& stat : UIFormula::SkillContinuanceIDProcess(card.SkillContinuanceID))
            stats[eUnitStat(stat.StatType)] += float(stat.OriginalValue);
}

// Single cards, where their screen says.
ON(looting, dropCards, Character& me, const Unit& monster, NotiMonsterDrop& drop) {
    constexpr uint32_t mossTroll = 903900021, moonJelly = 903900022;
    constexpr int32_t percent = 5;
    if (!picksUp(me, eGameOptionType::eGameOptionType_DropItemLimitEtc)) return;
    for (uint32_t card : {mossTroll, moonJelly}) {
        ThingSources sources;
        // The places come from the item's own drop information, so the card falls where the client
        // says it does.
        if (const auto item = LowDataMgr::GetItemInfo(card)) sources.addDrops(item->DropLocationInfo);
        // Every matching place has its own roll of 5 in 100, so a monster that is listed twice has
        // two chances.
        for (const auto place : sources.drops)
            if (place->DropMonsterID == monster.tid && me.server.roll(1, 100) <= percent)
                drop.listItemInfo.push_back(me.gain(card, 1));
    }
}

ON(gifts, giveCardsOfBothKinds, Character& me) {
    constexpr uint32_t packs[] = {903900001, 903900002}, guests[] = {903900011, 903900012};
    // Each kind has its own run through its table and so its own gaps.
    giveCards<PolymorphCards>(me);
    giveCards<PuppetCards>(me);
    for (uint32_t pack : packs) me.gain(pack, 40);
    for (uint32_t guest : guests) me.gain(guest, 10);
}

}  // namespace halvard::practice
