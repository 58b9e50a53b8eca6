/*
 * Stages gacha shows from local tables and random numbers. A button picks a show and a kind; Bonus
 * and Award first write made-up results into GachaStore, then startTest adds the cards, sets the
 * jackpot type and starts the event, so the store has to be filled before that call. Default goes
 * straight to startTest, while BonusResult skips the event and opens its panel with prizes of its
 * own. The store and GachaTestMode are shared by the shows, so a new one overwrites what it needs
 * from the last.
 */
#include "client/tools/preview/GachaTestMgr.h"

#include "client/data/CardLookups.h"
#include "client/data/GachaLookups.h"
#include "client/data/RandomRow.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/rules/gacha/GachaPrize.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/GachaStore.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/ui/gacha/GachaBonusResultPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

using Jackpot = eGachaJackpotType;
// The order has to match the captions in the layout below, because Init finds the kind by the
// button's place in its row.
constexpr uint32_t kGachaKinds[] = {GachaPrize::Item, GachaPrize::Equipment, GachaPrize::Polymorph,
                                    GachaPrize::Pet};
constexpr int kGachaCards = 5;

// Draws the TID of a random row, leaving out rows whose prize has no grade or no icon.
uint32_t anyOf(uint32_t kind, const auto& rows) {
    std::vector<uint32_t> ids;
    for (const auto row : rows)
        if (const GachaPrize prize = prizeOf(kind, row->TID); prize.grade && !prize.icon.empty())
            ids.push_back(row->TID);
    return randomRow(ids);
}

// A kind other than the three tested ones draws from the polymorph table.
uint32_t anyThing(uint32_t kind) {
    if (kind == GachaPrize::Equipment) return anyOf(kind, EquipLowData::EquipInfoInfoList);
    if (kind == GachaPrize::Item) return anyOf(kind, ItemLowData::ItemInfoInfoList);
    if (kind == GachaPrize::Pet) return anyOf(kind, PetLowData::PetInfoInfoList);
    return anyOf(kind, PolymorphLowData::PolymorphInfoInfoList);
}

// A count of 0 or less gives no drops.
Records<DropInfo> testDrops(uint32_t kind, int count) {
    Records<DropInfo> drops;
    while (count-- > 0)
        drops.push_back(makeRec<DropInfo>(
            DropInfo{.ItemType = kind, .ItemId = anyThing(kind), .ullItemCnt = uint64_t(randomInt(1, 8))}));
    return drops;
}

// Without cards the show begins before the door.
void startTest(uint32_t kind, eGachaJackpotType jackpot, bool hasCards) {
    // A show started while another still runs reuses its object. The callback at the end destroys
    // it and clears the handle, so that the next show makes a fresh one.
    if (!GachaTestMode) GachaTestMode = SceneObject::create("GachaTestMode");
    GachaStore::instance()->GetGachaDefaultInfos = testDrops(kind, kGachaCards);
    GlobalGachaEventManager::CurrentGachaJackpotType = jackpot;
    GlobalGachaEventManager::StartEvent(!hasCards, [] { destroy(std::exchange(GachaTestMode, nullptr)); });
}

// Makes three turns of five cards each, numbered 0 to 2, and collects the drops of all of them in
// RealResultGachaBonusInfos. Both lists are emptied first, or the results of an earlier show would
// stay among the new ones.
template <class Turn>
void makeTurns(uint32_t kind, Records<Turn>& turns) {
    constexpr uint32_t count = 3;
    const auto gacha = GachaStore::instance();
    turns.clear();
    gacha->RealResultGachaBonusInfos.clear();
    for (uint32_t number = 0; number < count; ++number) {
        const auto turn = turns.emplace_back(makeRec<Turn>());
        std::array<BonusCard, kGachaCards> cards;
        for (BonusCard& card : cards) card = {anyThing(kind), uint32_t(randomInt(1, 7))};
        turn->reward_sn = number;
        // Has to come before GetDropInfo, which takes the drops from the finished turn.
        setCards(*turn, cards);
        for (const auto& drop : GachaStore::GetDropInfo(*turn))
            gacha->RealResultGachaBonusInfos.push_back(drop);
    }
}

}  // namespace

SCREEN(GachaTestMgr, "Gacha/GachaTestMgr")
HINTS(GachaTestMgr, [] {
    // One row of four buttons for a show. The rows all add to the same Buttons field, in the order
    // of the layout, and Init relies on that order.
    const auto shows = [](const char* what) {
        UiBoxes row;
        for (const char* kind : {"Item", "Equip", "Polymorph", "Pet"})
            row.push_back(
                button("Show", (std::string(what) + " " + kind).c_str()).as("Buttons").size(200, 50));
        return hint::row(row).gap(0);
    };
    return stack(
        {shade("Background"),
         column({shows("Show Default"), shows("Show Bonus"), shows("Show Award"), shows("Show Bonus Result"),
                 button("DefaultBonusButton", "Show Default Bonus").size(200, 50)})
             .gap(0)
             .width(800)
             .at(Pivot::Center)});
}())

void GachaTestMgr::Default(uint32_t kind) {
    startTest(kind, Jackpot::None, true);
}

// Item and Equipment share a reward list and a jackpot type, but just Equipment gets the three
// blank selection records, as many as there are turns. The records are cleared at the start so
// that a show of another kind does not inherit them.
void GachaTestMgr::Bonus(uint32_t kind, bool hasCards) {
    const auto gacha = GachaStore::instance();
    gacha->EquipGachaSelectBonusInfos.clear();
    if (kind == GachaPrize::Pet) {
        makeTurns(kind, gacha->GachaJackpotBonusRewardPetInfos);
        return startTest(kind, Jackpot::BONUS_Pet, hasCards);
    }
    if (kind == GachaPrize::Polymorph) {
        makeTurns(kind, gacha->GachaJackpotBonusRewardPolymorphInfos);
        return startTest(kind, Jackpot::BONUS_Polymorph, hasCards);
    }
    makeTurns(kind, gacha->GachaJackpotBonusRewardInfos);
    if (kind == GachaPrize::Equipment)
        gacha->EquipGachaSelectBonusInfos = {makeRec<EquipGachaSelectBonusInfo>(),
                                             makeRec<EquipGachaSelectBonusInfo>(),
                                             makeRec<EquipGachaSelectBonusInfo>()};
    startTest(kind, Jackpot::BONUS_Equipment, hasCards);
}

void GachaTestMgr::Award(uint32_t kind, bool hasCards) {
    const auto gacha = GachaStore::instance();
    // Puts a random award of the table into a record, whichever of the hidden types it has. With
    // an empty table the record keeps its old contents.
    const auto hide = [](const auto& record) {
        std::vector<Row<GachaLowData::AwardGachaCardInfo>> awards;
        for (const auto award : GachaLowData::AwardGachaCardInfoList) awards.push_back(award);
        const auto award = randomRow(awards);
        if (!award) return;
        record->reward_item_id = award->RewardID;
        record->reward_item_cnt = award->RewardCount;
        record->state_type = 0;
    };
    const auto jackpot = kind == GachaPrize::Pet         ? Jackpot::HIDDEN_Pet
                         : kind == GachaPrize::Polymorph ? Jackpot::HIDDEN_Polymorph
                                                         : Jackpot::HIDDEN_Equipment;
    // All three records are filled whatever the kind; only the jackpot type above and the cards
    // depend on it.
    hide(gacha->m_GachaJackpotHiddenEquipmentInfo);
    hide(gacha->m_GachaJackpotHiddenPetInfo);
    hide(gacha->m_GachaJackpotHiddenPolymorphInfo);
    startTest(kind, jackpot, hasCards);
}

// Needs neither the store nor the event, since the panel gets its prizes as arguments.
void GachaTestMgr::BonusResult(uint32_t kind) {
    const auto panel = UIMgr::MakeObject("GachaBonusResultPanel", UIMgr::RootOf(UIMgr::UIType::Default));
    const auto prizes = prizesOf(testDrops(kind, randomInt(10, 80)));
    panel->get<GachaBonusResultPanel>()->Init(prizes, std::make_shared<GachaSource>(), {});
}

void GachaTestMgr::Init() {
    // One show for each row of the layout, from top to bottom. Lambdas wrap Bonus and Award
    // because a function pointer does not carry default arguments; the bonus row also asks for a
    // show without cards.
    constexpr void (*shows[])(uint32_t) = {&GachaTestMgr::Default, [](uint32_t kind) { Bonus(kind, false); },
                                           [](uint32_t kind) { Award(kind); }, &GachaTestMgr::BonusResult};
    // Buttons run row by row, four to a row: button 6 gives 6 / 4 = 1, the bonus show, and 6 % 4 =
    // 2, Polymorph.
    for (size_t i = 0; i < Buttons.size(); ++i)
        onClick(Buttons[i], [show = shows[i / std::size(kGachaKinds)],
                             kind = kGachaKinds[i % std::size(kGachaKinds)]] { show(kind); });
    // Unlike the bonus row, this button leaves hasCards at true.
    onClick(DefaultBonusButton, [] { Bonus(GachaPrize::Equipment); });
}

}  // namespace halvard
