/*
 * Checks how stat numbers become the lines a player reads, using the sample tables of StatsTest.
 * Single values are divided and named first, then whole pieces, comparisons of two pieces, runes
 * and skill effects build on that. Rune tests also depend on the preset, because sets are found
 * among the runes worn there. Expected texts follow from the sample rows, so changing a row
 * changes them.
 */
#include "client/game/rules/stats/EffectTexts.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/stats/OptionTexts.h"
#include "client/game/rules/stats/RuneOptions.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/ui/character/UIStat.h"
#include "tests/client/game/rules/stats/StatsTest.h"

namespace halvard {

using namespace UIFormula;

// Puts name, value and direction of each change in one string, so that a single comparison also
// checks their order.
static std::string told(const std::vector<UIStat::Info>& changes) {
    return join(changes, ", ", [](const auto& line) {
        return line.StatNameStr + " " + line.StatValueStr + (line.isPlusStat ? " up" : " down");
    });
}

TEST_F(StatsTest, ValuesAreDividedAndNamed) {
    // The row of critical divides by 100 and adds a percent sign: 1550 becomes 15.5. The two
    // functions differ in the space before the sign.
    EXPECT_EQ(GetStatStr(critical, 1550), "Critical : 15.5 %");
    EXPECT_EQ(statStrings(critical, 1550).value, "15.5%");
    EXPECT_EQ(GetBBColorStatStr(strength, 1200, eGetStatStrType::Collection),
              "[bcbcbc]- Strength [-][f7c056]1,200[-]");
    EXPECT_EQ(GetStatStr(dexterity, 4), "Dexterity : 4") << "its divisor is 0";
    EXPECT_EQ(GetStatStr(wisdom, 4), "") << "it has no row";
    EXPECT_EQ(GetDefaultStatInfoTextInfo(wisdom, 4).GetNormalValue(), "4");
}

TEST_F(StatsTest, OptionsShowWhatEnchantingAdds) {
    // The base range is shown with the growth of its lower end: 25 - 20 gives +5, although the
    // upper end grows by 6.
    EXPECT_EQ(GetMainEquipOptionStr(sword, 1), "[d3d3d3]Melee attack[-] [f7c056]20-30[-] [90ff4d](+5)[-]");
    EXPECT_EQ(plain(GetMainEquipOptionStr(helmet, 1)), "Defence +10 (+4)\nMagic defence +5");
    // The ring's option row has four stats, but just the ailment chance belongs to its main text.
    EXPECT_EQ(plain(GetMainEquipOptionStr(ring, 0)), "Ailment chance +4");
    // Strength stands twice in the row, 3 + 4 = 7, and enchanting raises it to 9. Critical exists
    // only in the enchanted row, so it starts from 0.
    EXPECT_EQ(plain(GetSubEquipOptionStr(sword, 1)),
              "Strength +7 (+2)\nDexterity -5 (-1)\nCritical +0% (+1.5%)");
    EXPECT_EQ(plain(GetSubEquipOptionStr(helmet, 1)), "Strength +1");
    // The sword has steps for enchant 0 and 1 only, and no piece has Tid 404. Both give an empty
    // text.
    EXPECT_EQ(GetMainEquipOptionStr(sword, 2) + GetSubEquipOptionStr(404, 0), "");
}

TEST_F(StatsTest, ComparisonListsOnlyWhatGrows) {
    const auto plainSword = GetAllEquipOptionData(sword, 0), enchanted = GetAllEquipOptionData(sword, 1);
    // Both ends of the attack are compared here: 25 - 20 and 36 - 30. Dexterity going from -5 to
    // -6 is listed too.
    EXPECT_EQ(GetCompareEquipOptionInfo(plainSword, enchanted),
              "   Melee attack +5 to +6\n   Strength +2\n   Dexterity -1\n   Critical 1.5% (new)");
    // Defence falls from 14 to 10 and magic defence stays at 5, so neither is listed. Strength is
    // missing from the enchanted row and counts as new.
    EXPECT_EQ(GetCompareEquipOptionInfo(GetAllEquipOptionData(helmet, 1), GetAllEquipOptionData(helmet, 0)),
              "   Strength 1 (new)");
    EXPECT_EQ(plain(GetCompareEquipOptionInfo({}, plainSword)),
              "Melee attack 20-30\nStrength +7\nDexterity -5");
}

TEST_F(StatsTest, OwnedPieceCountsAwakeningAndEverySoundJewel) {
    const auto piece = own(helmet);
    setJewel(piece, brokenJewel);
    // The ruby has two steps, so enchant 7 finds none and adds nothing. The one with enchant 1
    // gives strength 12 and critical 50, making strength 1 - 2 + 12 = 11 with the awakening.
    setJewel(piece, ruby, 7);
    setJewel(piece, ruby, 1);
    EXPECT_EQ(GetSkillContinuanceText(GetAllEquipAndJewelOptionData(piece)->StatInfoList,
                                      eSkillContinuanceTextType::CommaSpace),
              "Defence 10, Magic defence 5, Strength 11, Dexterity 8, Critical 0.5%");
    // Two stats come with awakening. The last argument decides whether the strength of -2 is among
    // them.
    EXPECT_EQ(UILogic::GetAwakenStatValueStr(helmet, 0, true, false).size(), 1u);
    EXPECT_EQ(UILogic::GetAwakenStatValueStr(helmet, 0, true, true).back().StatValue, -2);
}

TEST_F(StatsTest, LimitsDifferBetweenPopupAndOthers) {
    // Both functions get the same three bits but name different restrictions, so one cannot stand
    // in for the other.
    EXPECT_EQ(GetLimitUseTypeText(0x2 | 0x80 | 0x400), "No deletion, No book fusion");
    EXPECT_EQ(GetLimitUseTypeTextItemInfoPopup(0x2 | 0x80 | 0x400), "No deletion, No awakening");
}

TEST_F(StatsTest, ChangingEquipmentTellsGainsAndLosses) {
    const auto plainSword = GetAllEquipOptionData(sword, 0), enchanted = GetAllEquipOptionData(sword, 1);
    EXPECT_EQ(told(GetUIStatInfo(std::nullopt, plainSword)),
              "Melee attack 20 up, Strength 7 up, Dexterity -5 up");
    EXPECT_EQ(told(GetUIStatInfo(plainSword, std::nullopt)),
              "Melee attack -20 down, Strength -7 down, Dexterity 5 down");
    EXPECT_EQ(told(GetUIStatInfo(enchanted, plainSword)),
              "Melee attack -5 down, Strength -2 down, Dexterity 1 up, Critical 1.5% down");
}

TEST_F(StatsTest, RuneShowsTheValueOfItsGrade) {
    const auto rune = wearRune(pairs + 1, 1);
    const auto shown = [&](uint32_t option, uint32_t grade) {
        rune->MainOptionId = option;
        return join(GetSoulMainOption(*rune, grade)->ValueList, "|", &SoulMainOptionValue::GetStrValue);
    };
    EXPECT_EQ(shown(plainOption, 0), "Strength : 100");
    EXPECT_EQ(shown(plainOption, 3), "Strength : 300");
    // Grade 0 reads the base value and 3 its own column. A grade beyond the columns gives 0.
    EXPECT_EQ(shown(plainOption, 16), "Strength : 0");
    EXPECT_EQ(shown(skillOption, 0), "Attack : 2.5%");
}

TEST_F(StatsTest, RunesOfOneGradeJoinFirst) {
    // Families of 20 need two runes and those of 40 need four. Equal grades join first; the rest
    // pair lowest with highest and the set takes the lower grade, so 21, 22, 23 give set 21 from
    // runes 1 and 3.
    const struct {
        Ids worn, sets;
        std::set<uint64_t> marked;
    } cases[] = {{{23, 23}, {23}, {1, 2}},
                 {{22, 23, 23}, {23}, {2, 3}},
                 {{24, 21, 23, 22}, {21, 22}, {1, 2, 3, 4}},
                 {{21, 22, 23}, {21}, {1, 3}},
                 {{45, 42, 45, 45}, {42}, {1, 2, 3, 4}},
                 {{45, 45, 45}, {}, {}},
                 {{42, 45, 45, 45, 45}, {45}, {2, 3, 4, 5}},
                 {{41, 26, 41, 41, 21, 41}, {41, 21}, {1, 2, 3, 4, 5, 6}}};
    for (const auto& [worn, sets, marked] : cases) {
        // Serials restart for each case, so the marked numbers are simply positions in the worn
        // list.
        serial = 0, owned->RuneInfos.clear(), preset = {};
        for (uint32_t tid : worn) wearRune(tid, serial + 1);
        // Counting this extra rune would turn the three 45s into a full set of four.
        wearRune(worn[0], 0);  // no slot
        const auto found = wornRuneSets();
        Ids foundSets;
        for (const auto& set : found.sets) foundSets.push_back(set.SetId);
        EXPECT_EQ(foundSets, sets);
        EXPECT_EQ(found.Gsns, marked);
    }
}

TEST_F(StatsTest, SwappingRunesBreaksAndCompletesSets) {
    wearRune(21, 1), wearRune(23, 2);
    const auto before = wearRune(21, 3);
    before->SubOptionId_4 = 2, before->SubOptionValue_4 = 250;
    EXPECT_EQ(GetSetSoulFormulaStrCharacterInfo()->Contents, "Common Fire : Strength +21");
    const auto after = wearRune(23, 3);
    // Runes 1 and 3 made set 21. With rune 4 in slot 3 the two 23s make set 23 instead, so
    // strength gains 23 - 21 = 2, and the critical of 250 on the old rune is lost.
    EXPECT_EQ(told(GetUIStatInfo(before->Gsn, after->Gsn)), "Critical -2.5% down, Strength 2 up");
    EXPECT_EQ(told(GetUIStatInfo(after->Gsn, wearRune(23, 3)->Gsn)), "");
    wearRune(23, 4);
    // Slot 3 now holds rune 5, which joins rune 2. Rune 4 was replaced there and must not appear.
    EXPECT_EQ(GetRuneSetPresetGsnList(), (std::vector<uint64_t>{2, 5}));
}

TEST_F(StatsTest, EffectsListTheStatsOfTheirBuffs) {
    // Effect 1 leads to buff 2, and that to values 3 and 4. The 404 at each level has no row and
    // is passed over, so 200 / 100 and -5 are what remains.
    TestRows effects(SkillLowData::SkillContinuanceInfoList,
                     R"([{"TID_ui": 1, "SkillContinuanceValue_j": [404, 2]}])");
    TestRows buffs(SkillLowData::BuffInfoList, R"([{"TID_ui": 2, "BuffFunctionValue_j": [3, 404, 4]}])");
    TestRows values(SkillLowData::BuffStatValueInfoList,
                    R"([{"TID_ui": 3, "StatType_ui": 32, "StatValue_i": 200},
                                                             {"TID_ui": 4, "StatType_ui": 2, "StatValue_i": -5}])");
    EXPECT_EQ(GetSkillContinuanceTextValueColor(SkillContinuanceIDProcess(JsonCustomData("404,1", 2)),
                                                eSkillContinuanceTextType::Slash2,
                                                eGetSkillContinuanceType::Normal),
              "Critical [FFBD3D]+2%[-] / Strength [FFBD3D]-5[-]");
}

}  // namespace halvard
