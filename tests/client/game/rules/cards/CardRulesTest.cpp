/*
 * Checks the rules for held cards and the badges that follow from them: how cards are grouped for
 * composing, in which order lists show them, which of them go into empty presets, what the shuffle
 * show promises and when RedDotManager lights a badge. Cards are given through own() or gain(), or
 * placed straight into ComposeSlots, and the answers are compared as id lists or short texts. The
 * badge test is one long sequence in which steps build on the state left before them, so they
 * cannot be reordered.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/cards/CardPresets.h"
#include "client/game/rules/cards/CardShuffle.h"
#include "client/game/rules/cards/ComposeSlots.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/units.h"
#include "client/services/RedDotManager.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/cards/CardTest.h"

namespace halvard {
namespace {

using enum ERedDotPoints;

// "1x5 2x1!" is a full group, and each other one ends with a bar.
std::string textOf(const ComposeSlots& slots) {
    std::string text;
    for (const auto& group : slots.groups()) {
        for (const auto& part : group.parts)
            text += std::to_string(part.Tid) + "x" + std::to_string(part.Cnt) + " ";
        // The mark replaces the space after the last part, so this relies on each group having at
        // least one part.
        text.back() = group.isComplete ? '!' : '|';
    }
    return text;
}

TEST_F(CardTest, CardsAreSplitUntilEachGroupIsFull) {
    struct Case {
        uint32_t needed;
        std::vector<uint32_t> counts;  // of the cards 1, 2 ...
        std::string groups;
    };
    const Case cases[] = {{4, {9}, "1x5 1x1 1x1 1x1!1x1|"},
                          {4, {2, 1, 1}, "1x1 2x1 3x1 1x1!"},
                          {4, {3, 1, 1, 1, 1}, "1x1 2x1 3x1 4x1!5x1 1x2|"},
                          {0, {4}, "1x1 1x1 1x1 1x1!"},
                          {3, {4, 1}, "1x1 2x1 1x1!1x1 1x1|"},
                          {6, {6}, "1x3 1x1 1x1 1x1!"},
                          {4, std::vector<uint32_t>(56, 1), ""}};
    // The full groups here have at most four parts, and the first takes what does not fit singly.
    // With a need of 4, nine copies give 5 + 1 + 1 + 1 = 8, twice the need, and one card is left
    // over; with a need of 6, six copies give 3 + 1 + 1 + 1. Different cards go in before second
    // copies, as in 1, 2, 3 and then 1 again. A need of 0 still makes a full group of four.
    for (const auto& [needed, counts, groups] : cases) {
        const TestRows mixes(
            PolymorphLowData::PolymorphMixInfoList,
            "[{\"TID_ui\": 1, \"Grade_b\": 2, \"NeedCount_b\": " + std::to_string(needed) + "}]");
        ComposeSlots slots(shapes);
        for (uint32_t card = 0; card < counts.size(); ++card)
            for (uint32_t i = 0; i < counts[card]; ++i) slots.add(card + 1, 2);
        // 56 different cards would make 14 groups of four, so this case shows that the number of
        // groups stops at 12.
        if (groups.empty())
            EXPECT_EQ(slots.groups().size(), 12u);
        else
            EXPECT_EQ(textOf(slots), groups);
    }
}

TEST_F(CardTest, FillingInTakesTheLowestGradeWithEnoughSpareCards) {
    own({{39001, 4}, {39004, 4}, {39005, 3}, {39008, 9}, {39013, 1}});
    ComposeSlots slots(shapes);
    // One copy of each card is kept back. That leaves 3 of 39001, too few for a group of four,
    // while grade 2 has 3 + 2 = 5 to spare and gives four of them.
    ASSERT_TRUE(slots.fill(slots.offered(0)));
    EXPECT_EQ(slots.grade(), 2u);
    EXPECT_EQ(slots.total(), 4u);
    EXPECT_TRUE(slots.fill(slots.offered(0)));
    EXPECT_EQ(slots.total(), 4u) << "the one that is left is too few";
    slots.clear();
    slots.add(39008, 3);
    // The card already lying there decides the grade. Eight of its nine copies can be spent, so
    // the first call adds the other seven, and the second adds none but still returns true.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(slots.fill(slots.offered(0))) << "all may lie there already";
    EXPECT_EQ(slots.total(), 8u);
    // The count offered is what is held, less the copy kept back, less what lies in the slots: 9 -
    // 1 - 8 = 0 for 39008 and 4 - 1 = 3 for 39004. The single 39013 could not meet the 2 expected
    // here, so it must not be offered at all.
    for (const CardData& card : slots.offered(0))
        EXPECT_EQ(card.Cnt, card.Tid == 39008 ? 0u : card.Grade == 1 ? 3u : card.Tid == 39004 ? 3u : 2u);
}

TEST_F(CardTest, TheListBeginsWithWhatCanBeUsed) {
    own({{39001, 1}, {39008, 2}, {39013, 1}});
    NetData::instance()->MyUnitInfo->PolymorphTid = 39001;
    const auto ids = [](const std::vector<CardData>& cards) {
        std::vector<uint32_t> ids;
        for (const CardData& card : cards) ids.push_back(card.Tid);
        return ids;
    };
    const CardFilter rare{.grade = 3, .heldFirst = true};
    // Held cards come before those not held. Once the time of 39013 is over, it drops behind even
    // the cards the player does not have.
    EXPECT_EQ(ids(GetCardDatas(shapes, rare)), (std::vector<uint32_t>{39008, 39013, 39009, 21001}));
    const CardFilter held{.isHeld = true, .heldFirst = true, .currentFirst = true};
    EXPECT_EQ(ids(GetCardDatas(shapes, held)), (std::vector<uint32_t>{39001, 39008, 39013}));
    letTheLentCardEnd();
    EXPECT_EQ(ids(GetCardDatas(shapes, rare)).back(), 39013u) << "its time is over";
    EXPECT_EQ(ids(GetComposeCardDatas(shapes, {.isHeld = true})), (std::vector<uint32_t>{39008, 39001}));
}

TEST_F(CardTest, EmptyPresetsGetTheBestCardsThatCanBeUsed) {
    const auto choices = [&] {
        std::string text;
        for (const auto& [preset, card] : cardsForEmptyPresets(shapes))
            text += std::to_string(preset) + ":" + std::to_string(card) + " ";
        return text;
    };
    EXPECT_EQ(choices(), "");
    own({{39001, 1}, {39010, 1}});
    // One held card can be proposed for several presets, as 39010 is for 0 and 1.
    EXPECT_EQ(choices(), "0:39010 1:39010 2:39001 ");
    PresetStore::instance()->PresetMainInfoDic[1].PolymorphGsn = 39001;
    // A preset that has a card already is left out, and the choices for the others do not shift.
    EXPECT_EQ(choices(), "0:39010 2:39001 ");
}

TEST_F(CardTest, TheShowFitsWhatBroughtTheCard) {
    using enum eShuffleType;
    struct Case {
        eShuffleType type;
        uint32_t start, result;
        bool hasStrip;
        uint32_t least, most;  // grade of the lightning
    };
    const Case cases[] = {{Compose, 39001, 39004, false, 2, 2},
                          {Compose, 39004, 39008, true, 3, 3},
                          {Compose, 39004, 39005, true, 0, 0},
                          {CardChange, 39008, 39009, true, 0, 0},
                          {UseItem_None, 39008, 39010, false, 0, 0},
                          {UseItem_NoLightning, 39001, 39010, true, 0, 0},
                          {UseItem_RandomLightning, 39001, 39008, true, 3, 4},
                          {UseItem_RandomLightning, 39001, 39002, true, 0, 0}};
    // Strip and lightning do not depend on each other: the first case has lightning without a
    // strip, the third a strip without lightning. Where lightning is promised, it has the grade of
    // the result, 3 for 39008; the random kind may also go up to MaxGrade.
    for (const auto& [type, start, result, hasStrip, least, most] : cases) {
        const ShuffleData data{.StartTid = start,
                               .ResultTid = result,
                               .CardType = eCardType::Polymorph,
                               .ShuffleType = type,
                               .DummyList = {39002, 39003},
                               .MaxGrade = 4};
        EXPECT_EQ(runsStrip(data), hasStrip) << int(type);
        // Asked once and kept, because a random promise could differ between two calls.
        const uint32_t promised = promisedGrade(data);
        EXPECT_TRUE(promised >= least && promised <= most) << int(type) << " " << promised;
        const auto strip = stripOf(data, 8);
        EXPECT_EQ(strip.front(), start);
        for (uint32_t card : strip) EXPECT_TRUE(shapes.card(card)) << int(type);
    }
}

TEST_F(CardTest, BadgesLeadToWhatCanBeDone) {
    const TestRows souls(PolymorphLowData::PolymorphSoulInfoList, R"([
        {"TID_ui": 39111, "PolymorphSoulSlot_b": 1},
        {"TID_ui": 39142, "PolymorphSoulSlot_b": 4}, {"TID_ui": 39154, "PolymorphSoulSlot_b": 5}])");
    setLevel(40);
    own({{39001, 1}});
    // The level and the first card are set before Init. Clear at the end undoes it, because this
    // state is reached through static functions and would outlast the test object.
    RedDotManager::Init();
    const auto shown = [&](ERedDotPoints point) {
        std::string ids;
        // Ids up to 7 are one digit each, so the joined text can be read in one way only.
        for (uint64_t id = 0; id < 8; ++id)
            if (RedDotManager::IsShowRedDot(point, id)) ids += std::to_string(id);
        return ids;
    };
    const auto gain = [](uint32_t tid, uint32_t count) {
        auto card = makeRec<PolymorphInfo>();
        card->Tid = tid, card->Cnt = count;
        // The count is the new total and not an addition, which is why a later gain of 0 takes the
        // last 39001 away.
        CardStore::instance()->AddPolymorphInfo(card, true);
    };
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB_SUB), "");
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_SOUL_TAB), "01") << "a held card fits an empty slot";

    gain(39004, 5), gain(39010, 9), gain(39013, 9);  // one can be composed, one is the highest, one is lent
    // 39004 has 5 - 1 = 4 copies to spare, enough for a group of grade 2.
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB_SUB), "02");
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_MIX_REGISTE_BUTTON), "02");
    EXPECT_TRUE(RedDotManager::IsShowRedDot(HUD_MENU_POLYMORPHY_SOUL_CARD, 39010));
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_SOUL_TAB), "0145") << "a lent card has no soul";
    gain(39001, 0);
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_SOUL_TAB), "045") << "its last card was composed away";
    gain(39001, 1);
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_SOUL_TAB), "0145");
    gain(39004, 1);
    RedDotManager::OnEventPolymorphMix();
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB_SUB), "");
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB), "3");

    auto pending = makeRec<PolymorphReadyInfo>();
    pending->Gsn = 7, pending->Tid = 39008;
    CardStore::instance()->AddPolymorphReadyInfo(pending, true);
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB), "35");

    // With the soul slots filled, badge 3 on the main tab stays lit just for new souls. A click
    // settles a single card, and DisableEvent then puts out the rest.
    PresetStore::instance()->PresetMainInfoDic[0].PolymorphSoulPresetDic = {{1, 1}, {3, 1}, {4, 1}, {5, 1}};
    fire(OnUpdateEquipPolymorphSoul);
    RedDotManager::OnEventPolymorphSoulClick(39010);
    EXPECT_FALSE(RedDotManager::IsShowRedDot(HUD_MENU_POLYMORPHY_SOUL_CARD, 39010));
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB), "35") << "others are new";
    RedDotManager::DisableEvent(ERedDotEvents::GET_NEW_POLYMORPHY_SOUL);
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB), "5");
    PresetStore::instance()->CurrentPresetIdx = 1;
    fire(PresetUpdateEvent);
    EXPECT_EQ(shown(HUD_MENU_POLYMORPHY_TAB), "35") << "this preset wears no souls";
    RedDotManager::Clear();
}

}  // namespace
}  // namespace halvard
