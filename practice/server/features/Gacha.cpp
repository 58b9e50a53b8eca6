// The boxes of the dragons, and the games that they bring: bonus turns and hidden awards. A game is kept
// until it is over.

#include "practice/server/features/Gacha.h"

#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Cards.h"
#include "practice/server/features/GachaStorage.h"

namespace halvard::practice {
namespace {

// Used twice: for the draws from one box and for the cards of one bonus turn.
constexpr size_t kDraws = 5;
enum GameOfBox : uint32_t { NoGame, BonusGame, HiddenGame };  // the second number of what a box calls

// Flattens the parts of the group into one list and picks a place in it, so a result that appears
// twice there has two places. The group must have at least one result. The reference is to the
// table's row, not into the local list.
const GachaLowData::GachaDropResultInfo& drawFrom(Character& me, uint32_t group) {
    std::vector<Row<GachaLowData::GachaDropResultInfo>> results;
    for (const auto part : LowDataMgr::GetResultDropGroupInfos(group))
        for (const auto result : LowDataMgr::GetGachaDropResultInfos(part->GachaDropResult))
            results.push_back(result);
    return *results[size_t(me.server.roll(0, int32_t(results.size()) - 1))];
}

// A record for replies that holds just the amount won now. The stack that storePrize returns holds
// the total instead.
Rec<GachaStorageInfo> storedPrize(uint32_t tid, uint64_t count) {
    return makeRec<GachaStorageInfo>(GachaStorageInfo{.item_id = tid, .ullItemCount = count});
}

// Cards go straight to the player's collection; anything else goes to the prize storage.
void keep(Character& me, const GachaLowData::GachaDropResultInfo& prize, ResUseItem& reply) {
    const auto add = [](auto& list, const auto& card) {
        // Two draws may yield the same card, and then its record is listed once. The individual
        // draws are still all in listDefaultDropInfo.
        if (!std::ranges::count(list, card)) list.push_back(card);
    };
    if (prize.RewardGachaType == GachaPrize::Polymorph)
        return add(reply.listPolymorphInfo, gainCard<PolymorphCards>(me, prize.RewardID));
    if (prize.RewardGachaType == GachaPrize::Pet)
        return add(reply.listPetInfo, gainCard<PuppetCards>(me, prize.RewardID));
    storePrize(me, prize.RewardID, prize.RewardCount);
    reply.listAddEachGachaStorageInfo.push_back(storedPrize(prize.RewardID, prize.RewardCount));
}

// Bonus turns

// The records of each kind. The turns lie in the reply that lists them.
struct EquipmentTurns {
    using List = ResGetJackpotBonusEquipItems;
    using Turn = GachaJackpotBonusRewardInfo;
    // Pointers to members let the templates below work on all three kinds, although each reply and
    // each turn names its fields differently.
    static constexpr auto turns = &List::listGachaJackpotBonusRewardInfo;
    static constexpr auto serial = &Turn::jackpot_list_equipment_gsn;
};
struct PetTurns {
    using List = ResGetJackpotBonusPetItems;
    using Turn = GachaJackpotBonusRewardPetInfo;
    static constexpr auto turns = &List::listGachaJackpotBonusRewardPetInfo;
    static constexpr auto serial = &Turn::jackpot_list_pet_gsn;
};
struct PolymorphTurns {
    using List = ResGetJackpotBonusPolymorphItems;
    using Turn = GachaJackpotBonusRewardPolymorphInfo;
    static constexpr auto turns = &List::listGachaJackpotBonusRewardPolymorphInfo;
    static constexpr auto serial = &Turn::jackpot_list_polymorph_gsn;
};

// The turns are kept inside a reply object among the character's extras, which is why the requests
// to list them can send that object as it is.
template <class Kind>
auto& turnsOf(Character& me) {
    return me.extra<typename Kind::List>().*Kind::turns;
}

// Replaces whatever turns were there. Callers make sure that no game of the kind is still running.
// Each turn gets five cards, drawn now and not when it is played, with a count from 1 to `most`.
template <class Kind>
void beginTurns(Character& me, uint32_t serial, uint32_t group, uint32_t count, int32_t most) {
    auto& turns = turnsOf<Kind>(me);
    turns.clear();
    for (uint32_t number = 0; number < count; ++number) {
        std::array<BonusCard, kDraws> cards;
        for (BonusCard& card : cards)
            card = {drawFrom(me, group).RewardID, uint32_t(me.server.roll(1, most))};
        const auto turn = turns.emplace_back(makeRec<typename Kind::Turn>());
        (*turn).*Kind::serial = serial;
        // Turns are numbered from 0. This is the number by which endTurn finds them and the client
        // asks for them.
        turn->reward_sn = number;
        turn->state_type = 0;
        setCards(*turn, cards);
    }
}

// Gives what the turn holds; true if it was the last one.
template <class Kind>
bool endTurn(Character& me, uint32_t number, const std::function<void(const BonusCard&)>& give) {
    auto& turns = turnsOf<Kind>(me);
    const auto turn = findBy(turns, &Kind::Turn::reward_sn, number);
    // A turn pays once: an unknown number or a turn already ended gives nothing, yet the check for
    // the end of the game below still runs.
    if (turn && turn->state_type == 0) {
        turn->state_type = 1;
        for (const BonusCard& card : cardsOf(*turn)) give(card);
    }
    // Looks at all turns, not at the number, so the order in which they are played does not
    // matter. An empty list counts as over too.
    const bool isOver = std::ranges::all_of(turns, [](const auto& one) { return one->state_type != 0; });
    if (isOver) turns.clear();
    return isOver;
}

void offerEmblems(Character& me, ResUseItem& reply) {
    constexpr uint32_t firstGroup = 35101, emblems = 3;
    auto& offers = me.saved.listEquipGachaSelectBonusInfo;
    // Offers stay in the list while their turns are being played, so another box brings no new
    // ones until the last turn clears them.
    if (!offers.empty()) return;
    // One serial for all three offers: they belong to one game, and its turns carry the same
    // serial.
    const uint32_t serial = me.server.newSerial();
    for (uint32_t emblem = 0; emblem < emblems; ++emblem)
        offers.push_back(makeRec<EquipGachaSelectBonusInfo>(
            EquipGachaSelectBonusInfo{.Tid = firstGroup + emblem,
                                      .BonusEqupGachaDropGroup = firstGroup + emblem,
                                      .state_type = 0u,
                                      .jackpot_list_equipment_gsn = serial}));
    reply.listEquipGachaSelectBonusInfo = offers;
}

template <class Kind, class Bonus>
void beginCardBonus(Character& me, uint32_t group, Rec<Bonus>& open, auto serialOf,
                    Records<typename Kind::Turn>& told) {
    constexpr uint32_t turns = 3;
    constexpr int32_t most = 3;
    // A game still running is kept, and this box then brings none and tells nothing. Afterwards
    // endCardTurn empties `open`, which makes room for the next.
    if (open && open->point_id != 0) return;
    open = makeRec<Bonus>();
    (*open).*serialOf = me.server.newSerial();
    open->point_id = group;
    open->state_type = 0;
    // The serial has to be set before this call, as it is copied into each turn.
    beginTurns<Kind>(me, (*open).*serialOf, group, turns, most);
    told = turnsOf<Kind>(me);
}

template <class Kind, class Cards, class Reply, class Bonus>
void endCardTurn(Character& me, uint32_t number, Records<typename Cards::Card> Reply::*won,
                 Rec<Bonus>& open) {
    Reply reply;
    // The cards are gained for good here, while `added` is a separate record with just this card's
    // count. Sending the collection's own record would make the client add the total.
    reply.EndGame = endTurn<Kind>(me, number, [&](const BonusCard& card) {
        gainCard<Cards>(me, card.id, card.count);
        const auto added = (reply.*won).emplace_back(makeRec<typename Cards::Card>());
        added->Tid = card.id, added->Cnt = card.count;  // the client adds them to what it holds
        added->LastUpdateDT = Server::date();
    });
    // Grows past the last turn as well: after turn 2 of three it is 3, and EndGame is what tells
    // the client to stop.
    reply.NextIdx = number + 1;
    // Must follow endTurn, and lets beginCardBonus start a new game with the next box.
    if (reply.EndGame) open = nullptr;
    me.send(reply);
}

// Hidden awards. The turned cards lie in the reply that lists them.

template <class Award>
bool isToBePlayed(const Rec<Award>& award) {
    return award && isUnplayed(*award);
}

template <class Award>
void hideAward(Character& me, uint32_t box, Rec<Award>& kept, Opt<uint32_t> Award::*serial,
               Rec<Award>& told) {
    // An award not yet played is neither replaced nor told again, so a second box of the kind
    // leaves the first game as it was.
    if (isToBePlayed(kept)) return;
    // Candidates are the rows that name this box, where `box` is the same id that the five draws
    // used as their group. At least one row must match.
    std::vector<Row<GachaLowData::AwardGachaCardInfo>> awards;
    for (const auto award : GachaLowData::AwardGachaCardInfoList)
        if (award->GachaID == box) awards.push_back(award);
    const auto award = awards[size_t(me.server.roll(0, int32_t(awards.size()) - 1))];
    kept = makeRec<Award>();
    (*kept).*serial = me.server.newSerial();
    kept->reward_item_id = award->RewardID;
    kept->reward_item_cnt = award->RewardCount;
    kept->state_type = 0;
    // Both share one record; what is kept and what the reply shows cannot differ.
    told = kept;
}

// Calls `act` with the award of a kind, the cards turned for it, and their serials.
void withHiddenGame(Character& me, uint32_t type, auto act) {
    // `act` runs at most once, and not at all for an unknown type or when no award is waiting.
    // Nothing is returned, so a caller that must know records it inside `act`.
    auto& turned = me.extra<ResGetJackpotHiddenItems>();
    const auto call = [&](auto& award, auto& choices, auto awardSerial, auto choiceSerial) {
        if (!isToBePlayed(award)) return;
        using Choices = std::remove_cvref_t<decltype(*choices)>;
        // Cards turned for an earlier award must not count for this one. If the kept choices carry
        // serial 7 and the award now has 9, they are replaced by an empty record with serial 9.
        if (!choices || (*choices).*choiceSerial != (*award).*awardSerial) {
            choices = makeRec<Choices>();
            (*choices).*choiceSerial = *((*award).*awardSerial);
        }
        act(*award, *choices);
    };
    // Each kind has its own record types and field names, so `call` and `act` must both be
    // generic. The types are 1 for equipment, 2 for pets and 3 for polymorphs.
    if (type == 1)
        call(me.saved.GachaJackpotHiddenEquipmentinfo, turned.EquipmentChoiceinfo,
             &GachaJackpotHiddenEquipmentInfo::jackpot_list_equipment_gsn,
             &GachaJackpotHiddenEquipmentChoiceInfo::jackpot_list_equipment_gsn);
    if (type == 2)
        call(me.saved.GachaJackpotHiddenPetinfo, turned.PetChoiceInfo,
             &GachaJackpotHiddenPetInfo::jackpot_list_pet_gsn,
             &GachaJackpotHiddenPetChoiceInfo::jackpot_list_pet_gsn);
    if (type == 3)
        call(me.saved.GachaJackpotHiddenPolymorphinfo, turned.PolymorphChoiceInfo,
             &GachaJackpotHiddenPolymorphInfo::jackpot_list_polymorph_gsn,
             &GachaJackpotHiddenPolymorphChoiceInfo::jackpot_list_polymorph_gsn);
}

template <class Choices>
void remember(Choices& choices, uint32_t position, uint32_t design) {
    // Lets the count of cards pick the fields: with choice_cnt at 0 the card goes to
    // card_position_1 and card_type_1, with 7 to the eighth pair.
    constexpr std::pair<Opt<uint32_t> Choices::*, Opt<uint32_t> Choices::*> places[] = {
        {&Choices::card_position_1, &Choices::card_type_1},
        {&Choices::card_position_2, &Choices::card_type_2},
        {&Choices::card_position_3, &Choices::card_type_3},
        {&Choices::card_position_4, &Choices::card_type_4},
        {&Choices::card_position_5, &Choices::card_type_5},
        {&Choices::card_position_6, &Choices::card_type_6},
        {&Choices::card_position_7, &Choices::card_type_7},
        {&Choices::card_position_8, &Choices::card_type_8}};
    // Guards the table's end. A ninth card is counted but written nowhere.
    if (choices.choice_cnt < std::size(places)) {
        const auto& [place, type] = places[choices.choice_cnt];
        // Positions arrive counted from 0 and are kept from 1: a card at place 0 is stored as 1.
        choices.*place = position + 1;
        choices.*type = design;
    }
    // Raised after the write, as the old count is the index of the free pair.
    choices.choice_cnt = choices.choice_cnt + 1;
}

}  // namespace

void openGachaBox(Character& me, const ItemLowData::ItemInfoInfo& box, ResUseItem& reply) {
    enum Type : uint32_t { Arms = 30901, Monsters, Puppets };
    // Relies on the three types being consecutive, 30901 to 30903. Items outside that range leave
    // the reply untouched.
    if (box.ItemType < Arms || box.ItemType > Puppets) return;
    // The first id is the group to draw from and must be there; a second one, if given, names the
    // game.
    const auto calls = box.CallFunctionID.ids();
    for (size_t i = 0; i < kDraws; ++i) {
        const auto& prize = drawFrom(me, calls[0]);
        reply.listDefaultDropInfo.push_back(makeRec<DropInfo>(DropInfo{
            .ItemType = prize.RewardGachaType, .ItemId = prize.RewardID, .ullItemCnt = prize.RewardCount}));
        keep(me, prize, reply);
    }
    // A value from 100 to 103, for equipment boxes only.
    if (box.ItemType == Arms) reply.CurrentEquipGachaEventType = uint32_t(100 + me.server.roll(0, 3));

    const uint32_t game = calls.size() > 1 ? calls[1] : NoGame;
    // The type of the box picks the kind of the game. Equipment first offers a choice of emblems,
    // and its turns begin in ReqEquipGachaSelectBonus; for pets and polymorphs they begin at once.
    if (game == BonusGame && box.ItemType == Arms) offerEmblems(me, reply);
    if (game == BonusGame && box.ItemType == Puppets)
        beginCardBonus<PetTurns>(me, calls[0], me.saved.PetGachaBonusinfo,
                                 &PetGachaBonusInfo::jackpot_list_pet_gsn,
                                 reply.listGachaJackpotBonusRewardPetInfo);
    if (game == BonusGame && box.ItemType == Monsters)
        beginCardBonus<PolymorphTurns>(me, calls[0], me.saved.PolymorphGachaBonusinfo,
                                       &PolymorphGachaBonusInfo::jackpot_list_polymorph_gsn,
                                       reply.listGachaJackpotBonusRewardPolymorphInfo);
    // Each kind keeps its hidden award in its own field, so one of each can wait at the same time.
    if (game == HiddenGame && box.ItemType == Arms)
        hideAward(me, calls[0], me.saved.GachaJackpotHiddenEquipmentinfo,
                  &GachaJackpotHiddenEquipmentInfo::jackpot_list_equipment_gsn,
                  reply.AddGachaJackpotHiddenEquipmentinfo);
    if (game == HiddenGame && box.ItemType == Puppets)
        hideAward(me, calls[0], me.saved.GachaJackpotHiddenPetinfo,
                  &GachaJackpotHiddenPetInfo::jackpot_list_pet_gsn, reply.AddGachaJackpotHiddenPetinfo);
    if (game == HiddenGame && box.ItemType == Monsters)
        hideAward(me, calls[0], me.saved.GachaJackpotHiddenPolymorphinfo,
                  &GachaJackpotHiddenPolymorphInfo::jackpot_list_polymorph_gsn,
                  reply.AddGachaJackpotHiddenPolymorphinfo);
}

ON_REQUEST(ReqEquipGachaSelectBonus) {
    struct Emblem {
        uint32_t turns;
        int32_t most;
    };
    // In the order in which offerEmblems adds its offers, because the place of an offer is the
    // index here. Group 35102 is at place 1, so it gives 4 turns of five cards, each with a count
    // from 1 to 4.
    constexpr Emblem emblems[] = {{5, 3}, {4, 4}, {3, 6}};
    constexpr uint32_t box = 35001;
    auto& offers = me.saved.listEquipGachaSelectBonusInfo;
    const auto offer = findBy(offers, &EquipGachaSelectBonusInfo::BonusEqupGachaDropGroup, request.GroupId);
    // Also refuses a second choice, as the first one closes every offer below.
    if (!offer || offer->state_type != 0) return me.refuse();
    const auto [turns, most] = emblems[std::ranges::find(offers, offer) - offers.begin()];
    beginTurns<EquipmentTurns>(me, offer->jackpot_list_equipment_gsn, box, turns, most);
    // All offers are closed, not just the chosen one, but they stay in the list: its being filled
    // is what marks the game as running.
    for (const auto& each : offers) each->state_type = 1;
    me.send(ResEquipGachaSelectBonus{.listGachaJackpotBonusRewardInfo = turnsOf<EquipmentTurns>(me)});
}

ON_REQUEST(ReqGetJackpotBonusEquipItems) {
    me.send(me.extra<ResGetJackpotBonusEquipItems>());
}
ON_REQUEST(ReqGetJackpotBonusPetItems) {
    me.send(me.extra<ResGetJackpotBonusPetItems>());
}
ON_REQUEST(ReqGetJackpotBonusPolymorphItems) {
    me.send(me.extra<ResGetJackpotBonusPolymorphItems>());
}

ON_REQUEST(ReqEndJackpotBonusEquipItems) {
    ResEndJackpotBonusEquipItems reply;
    reply.EndGame = endTurn<EquipmentTurns>(me, request.CurrentIdx, [&](const BonusCard& card) {
        storePrize(me, card.id, card.count);
        reply.listGachaStorageInfo.push_back(storedPrize(card.id, card.count));
    });
    reply.NextIdx = request.CurrentIdx + 1;
    // Ends the game; from now on a box may offer emblems again.
    if (reply.EndGame) me.saved.listEquipGachaSelectBonusInfo.clear();
    me.send(reply);
}

ON_REQUEST(ReqEndJackpotBonusPetItems) {
    endCardTurn<PetTurns, PuppetCards>(me, request.CurrentIdx, &ResEndJackpotBonusPetItems::listPetInfo,
                                       me.saved.PetGachaBonusinfo);
}

ON_REQUEST(ReqEndJackpotBonusPolymorphItems) {
    endCardTurn<PolymorphTurns, PolymorphCards>(me, request.CurrentIdx,
                                                &ResEndJackpotBonusPolymorphItems::listPolymorphInfo,
                                                me.saved.PolymorphGachaBonusinfo);
}

ON_REQUEST(ReqGetJackpotHiddenItems) {
    // Does nothing with the award. The call is there because withHiddenGame discards the cards of
    // an earlier award, and it must come before the copy below.
    withHiddenGame(me, request.GachaType, [](auto&, auto&) {});
    // A copy, so the type asked for is not written into what is kept.
    ResGetJackpotHiddenItems reply = me.extra<ResGetJackpotHiddenItems>();
    reply.GachaType = request.GachaType;
    me.send(reply);
}

ON_REQUEST(ReqChoiceJackpotHiddenItem) {
    bool isTurned = false;
    withHiddenGame(me, request.GachaType, [&](auto&, auto& choices) {
        remember(choices, request.ChoicePosition, request.ChoiceId);
        isTurned = true;
    });
    // Still false if withHiddenGame found no game of this type to play, and then the choice is
    // refused.
    isTurned ? me.send(ResChoiceJackpotHiddenItem{.GachaType = request.GachaType}) : me.refuse();
}

ON_REQUEST(ReqCompleteJackpotHiddenItem) {
    ResCompleteJackpotHiddenItem reply;
    reply.GachaType = request.GachaType;
    // The prize was fixed when the box was opened. The cards the player turned have no say in it,
    // and it does not matter how many were turned.
    withHiddenGame(me, request.GachaType, [&](auto& award, auto&) {
        storePrize(me, award.reward_item_id, award.reward_item_cnt);
        reply.AddGachaStorageInfos.push_back(storedPrize(award.reward_item_id, award.reward_item_cnt));
        // Comes after the prize is stored and listed, as both steps still read the id.
        award.reward_item_id = 0;
        award.state_type = 1;
    });
    // An empty list means that no award was waiting, since the callback adds exactly one entry.
    reply.AddGachaStorageInfos.empty() ? me.refuse() : me.send(reply);
}

ON(gifts, giveDragonBoxes, Character& me) {
    constexpr uint32_t arms = 903500001, armsAndBonus = 903500002, armsAndSecret = 903500003;
    me.gain(arms, 5);
    me.gain(armsAndBonus, 2);
    me.gain(armsAndSecret, 2);
}

}  // namespace halvard::practice
