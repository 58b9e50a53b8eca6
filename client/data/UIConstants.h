/*
 * Gives screens compile-time names, colours and text formats, so that a look is chosen by number
 * and not by a condition in each screen. Values that vary by grade, soul, level or attribute sit
 * in a Table, whose lookup takes the raw number from game data and turns an unknown one into entry
 * 0. The rest are single constants and plain arrays, which have no such fallback. Nothing here
 * changes at run time, and a definition must stand above the ones that use it, as white does for
 * the colour tables.
 */
#pragma once

// Colours, sprite names and file names that screens share. A table is asked by grade, soul or kind, counted
// from 1; for any other number it gives its entry 0.

#include <string_view>

#include "engine/core/Math.h"

namespace halvard::UIConstants {

// An aggregate without constructors, so that a braced list fills the array directly and a lookup
// can be evaluated at compile time.
template <class T, size_t count>
struct Table {
    // Entry 0 is the answer for unknown numbers and not a value of its own, so a new table has to
    // begin with a neutral one.
    T entries[count];
    // The signed 64-bit parameter takes int32_t and uint32_t numbers without changing them, so -1
    // stays negative and 4294967295 stays large. In a table of seven entries, 6 gives entry 6,
    // while 7, 0 and -1 give entry 0.
    constexpr const T& operator[](int64_t number) const {
        return entries[number > 0 && number < int64_t(count) ? number : 0];
    }
};
// Takes the element type from the first argument and the count from the number of arguments. This
// is why the text tables begin with an explicit std::string_view: a bare literal there would make
// the elements const char*. One string_view and six literals become Table<std::string_view, 7>.
template <class T, class... More>
Table(T, More...) -> Table<T, 1 + sizeof...(More)>;

// As the number for a Table it selects entry 0, both as -1 and after conversion to uint32_t.
inline constexpr int32_t ErrorNum = -1;  // none

// Abnormal types of the buff table that show at the edges of the HUD, by an effect whose name is one of
// these beginnings and the edge.
inline constexpr uint32_t Condition_Sturn = 11;
// The condition numbers have gaps, with no constant for 14, 16 or 17, so they suit comparisons
// with the type of a buff but not a loop or an array position.
inline constexpr uint32_t Condition_Shock = 12;
inline constexpr uint32_t Condition_Paralysis = 13;
inline constexpr uint32_t Condition_Sleep = 15;
inline constexpr uint32_t Condition_Silence = 18;
inline constexpr uint32_t Condition_Hold = 19;
// The beginnings end in an underscore and the edges have none, so the two join directly:
// "Effect_UI_Condition_Shock_" and "Top" make "Effect_UI_Condition_Shock_Top". The joined name
// needs a std::string to hold it, because a string_view owns no characters.
inline constexpr std::string_view effectUIConditionDying = "Effect_UI_Condition_Dying_";  // low health
inline constexpr std::string_view effectUIConditionShock = "Effect_UI_Condition_Shock_";
inline constexpr std::string_view effectUIConditionStern = "Effect_UI_Condition_Stern_";
inline constexpr std::string_view effectUIConditionParalysis = "Effect_UI_Condition_Paralysis_";
inline constexpr std::string_view effectUIConditionSleep = "Effect_UI_Condition_Sleep_";
inline constexpr std::string_view effectUIConditionSlience = "Effect_UI_Condition_Silence_";
inline constexpr std::string_view effectUIConditionAfterEffect = "Effect_UI_Condition_AfterEffect_";  // hold
inline constexpr std::string_view effectUITop = "Top";
inline constexpr std::string_view effectUILeft = "Left";
inline constexpr std::string_view effectUIRight = "Right";
inline constexpr std::string_view effectUIBottom = "Bottom";

// Default-initialised, so the value comes from Color itself. As entry 0 of the colour tables it is
// what an unknown grade, soul, level or attribute is drawn in.
inline constexpr Color white;

// By grade
inline constexpr Table CategoryGradeCardBG{std::string_view("grade_bg_type_00"),
                                           "grade_bg_type_01",
                                           "grade_bg_type_02",
                                           "grade_bg_type_03",
                                           "grade_bg_type_04",
                                           "grade_bg_type_05",
                                           "grade_bg_type_06"};
// Entry 0 is a real sprite name here, so a card without a known grade still gets a frame,
// "grade_frame_type_00".
inline constexpr Table CategoryGradeFrame{std::string_view("grade_frame_type_00"),
                                          "grade_frame_type_01",
                                          "grade_frame_type_02",
                                          "grade_frame_type_03",
                                          "grade_frame_type_04",
                                          "grade_frame_type_05",
                                          "grade_frame_type_06"};
// The text replaces {0} between an opening colour tag and the closing [-]. For grade 3, "Sword"
// becomes "[3095e2]Sword[-]"; for an unknown grade it stays "Sword" without tags.
inline constexpr Table GradeColorName{// formats around a text
                                      std::string_view("{0}"), "[d3d3d3]{0}[-]", "[19aa5a]{0}[-]",
                                      "[3095e2]{0}[-]",        "[e5354a]{0}[-]", "[bb4bef]{0}[-]",
                                      "[ffd647]{0}[-]"};
inline constexpr Table GradeBGColor{white,          rgb(45, 45, 45),  rgb(0, 99, 31),  rgb(0, 66, 137),
                                    rgb(140, 0, 0), rgb(105, 0, 155), rgb(166, 141, 0)};
// Differs from GradeBGColor for grades 1 to 5; grade 6 is rgb(166, 141, 0) in both.
inline constexpr Table GachaGradeBGColor{
    white,           rgb(87, 87, 87),   rgb(72, 192, 22), rgb(14, 112, 230),
    rgb(237, 47, 9), rgb(164, 45, 242), rgb(166, 141, 0)};
// These are the colours of the tags in GradeColorName, written in decimal: for grade 2, 19aa5a is
// 25, 170, 90. A change to one table needs the same change in the other, or a text coloured by tag
// no longer matches one coloured by Color.
inline constexpr Table GradeBGFontColor{white,
                                        rgb(211, 211, 211),
                                        rgb(25, 170, 90),
                                        rgb(48, 149, 226),
                                        rgb(229, 53, 74),
                                        rgb(187, 75, 239),
                                        rgb(255, 214, 71)};
// Only grade 1 and the fallback equal GradeBGFontColor; the other grades have values of their own.
inline constexpr Table GradeComposeFontColor{white,
                                             rgb(211, 211, 211),
                                             rgb(0, 203, 91),
                                             rgb(62, 172, 255),
                                             rgb(255, 71, 79),
                                             rgb(234, 81, 255),
                                             rgb(255, 243, 71)};
inline constexpr Table ExGradeBgColor{white,           rgb(45, 45, 45), rgb(21, 53, 5), rgb(8, 37, 67),
                                      rgb(100, 10, 6), rgb(67, 11, 96), rgb(120, 86, 6)};
// Copying a Table deduces the same Table type, not a table that holds a table. The two therefore
// agree for each grade, and an edit to ExGradeBgColor changes both.
inline constexpr Table ComposeEffGradeColor = ExGradeBgColor;
// Takes the same grade number as ExGradeBgColor: grade 5 has the frame rgb(133, 0, 162) and the
// darker background rgb(67, 11, 96).
inline constexpr Table ExGradeFrameColor{white,          rgb(111, 111, 111), rgb(13, 140, 0), rgb(0, 89, 181),
                                         rgb(165, 2, 0), rgb(133, 0, 162),   rgb(234, 149, 0)};
inline constexpr std::string_view GradeBgName = "white_skin_04";

// By soul, of polymorph and pet cards alike
inline constexpr Table polymorphSoulSpellSprite{std::string_view(), "soul_deco_02", "soul_deco_03",
                                                "soul_deco_04",     "soul_deco_05", "soul_deco_06"};
// The number in the sprite name runs one ahead of the soul: soul 1 gives "soul_deco_02" and soul 5
// gives "soul_deco_06". An unknown soul gives an empty name, which the caller has to expect.
inline constexpr Table petSoulSpellSprite = polymorphSoulSpellSprite;
inline constexpr Table SoulColor{
    white, rgb(241, 191, 38), rgb(52, 158, 50), rgb(208, 33, 33), rgb(48, 136, 202), rgb(126, 126, 126)};
// Soul 5 is written in the full white rgb(255, 255, 255), whereas SoulColor has a grey for it, so
// the two tables can't stand in for each other.
inline constexpr Table SoulTextColor{
    white, rgb(238, 181, 0), rgb(18, 147, 76), rgb(183, 37, 68), rgb(30, 120, 189), rgb(255, 255, 255)};

// By level or attribute
inline constexpr Table difficultFontColor{white, rgb(255, 213, 37), rgb(255, 144, 0), rgb(248, 18, 18)};
// Seven attributes, counted from 1; the number 8 already gives white.
inline constexpr Table attrFontColorType{white,
                                         rgb(244, 41, 0),
                                         rgb(21, 85, 233),
                                         rgb(215, 144, 74),
                                         rgb(240, 0, 255),
                                         rgb(0, 216, 255),
                                         rgb(176, 176, 176),
                                         rgb(245, 253, 36)};

// Chat, by the kind of message
inline constexpr Color colorChattingNormal = white;
inline constexpr Color colorChattingSystem = rgb(255, 210, 52);
inline constexpr Color colorChattingTarget = rgb(255, 91, 211);
inline constexpr Color colorChattingGuild = rgb(212, 145, 255);
inline constexpr Color colorChattingParty = rgb(98, 216, 255);
inline constexpr Color colorChattingWorld = rgb(156, 255, 84);
// Equal to the world colour, just as the raid party colour equals the party colour, so the colour
// alone does not tell these kinds of message apart.
inline constexpr Color colorChattingMercenary = rgb(156, 255, 84);
inline constexpr Color colorChattingGuildLegion = rgb(0, 165, 255);
inline constexpr Color colorChattingGuildRaid = rgb(255, 122, 122);
inline constexpr Color colorChattingGuildRaidParty = rgb(98, 216, 255);
inline constexpr Color ChattingMacroEditColor = rgb(255, 146, 0);

inline constexpr Color BuffBgFrameUIColorBuff = rgb(41, 198, 52);
inline constexpr Color BuffBgFrameUIColorDeBuff = rgb(211, 128, 255);
inline constexpr Color BuffBgFrameUIColorDefault = white;

inline constexpr Color QuestHudTitleUIColorMain = rgb(255, 208, 22);
inline constexpr Color QuestHudTitleUIColorSub = rgb(134, 246, 255);
inline constexpr Color QuestHudTitleUIColorDate = rgb(255, 119, 193);  // quests of a stage
inline constexpr Color QuestHudTitleUIColorDafault = white;

inline constexpr Color ButtonEnableColor = white;
inline constexpr Color ButtonDisableColor = rgb(128, 128, 128);
// Given as fractions from 0 to 1 with the opacity last, while rgb takes steps up to 255. 0.51 is
// about 130 of 255, slightly lighter than ButtonDisableColor.
inline constexpr Color GrayColor{0.51f, 0.51f, 0.51f, 1};  // finished quests, closed chat groups
inline constexpr Color GrayColor2 = rgb(58, 58, 58);       // card points
inline constexpr Color GrayColor3 = rgb(157, 157, 157);    // text of a guild button that is off
inline constexpr Color GrayColor4 = rgb(115, 115, 115);    // text of an unselected enchant tab
inline constexpr Color OrangeColor3 = rgb(239, 148, 7);    // card points
inline constexpr Color GoldColor = rgb(242, 197, 103);     // count of the selected friend tab
inline constexpr Color pvpActiveNameColor = rgb(220, 120, 255);
// Only the opening tag, to be put before a text. Unlike the formats in GradeColorName it has
// neither a {0} nor the closing [-].
inline constexpr std::string_view TeaseColorTeaseMessage = "[fe4040]";
inline constexpr Color CollectionCompletionColor = rgb(242, 150, 97);
inline constexpr Color CollectionValueUIColor = rgb(97, 97, 97);
inline constexpr Color HudGuildRaidFontUIColor = rgb(152, 152, 152);
// Has the value of OrangeColor3 but is not tied to it, so a change to one leaves the other as it
// is.
inline constexpr Color AttackLeaderNameUIColor = rgb(239, 148, 7);
inline constexpr Color MagicBulletExpAttackColor = rgb(255, 104, 64);
inline constexpr Color MagicBulletExpDefenseColor = rgb(79, 203, 255);
inline constexpr Color FightBattleBuffBtnEnable = rgb(254, 241, 222);
inline constexpr Color FightBattleBuffBtnDisable = rgb(66, 59, 51);

// Atlases of the UI bundle, and those packaged with the client, in the order in which they are searched
inline constexpr std::string_view uiAtlasPrefabsName[] = {
    "Common", "CommonGuild",     "Customizing",     "ItemEquipment", "ItemIcon",
    "Pet",    "PolymorphIcon01", "PolymorphIcon02", "ShopIcon",      "SkillIcon",
    "Skin",   "SkinDeco",        "SoulIcon",        "EffAura01",     "EffAura02"};
// Because the search follows this order, moving or inserting a name can change which atlas
// supplies a sprite whose name occurs in more than one.
inline constexpr std::string_view uiAtlasResourcesName[] = {
    "Effect_Gacha_Card_Aura", "GachaCard", "Gachaitem", "GachaSkin", "GachaTitle", "Loading", "Theme"};

inline constexpr std::string_view uiLoginPanelMovieName = "HV_IntroVideo.mp4";
inline constexpr std::string_view uiIntroStageMovieName = "Intro_Stage.mp4";
inline constexpr std::string_view uiTeleportMovieName = "Video_Area_movement01.mp4";
// A plain array, so positions start at 0 and are not checked: 0 is "Intro_Human.mp4", 4 is the
// last, and anything beyond is undefined behaviour.
inline constexpr std::string_view uiCharacterCreateMovieName[] = {  // in the order of the character classes
    "Intro_Human.mp4", "Intro_Lykan.mp4", "Intro_Elf.mp4", "Intro_GrayElf.mp4", "Intro_Diel.mp4"};

}  // namespace halvard::UIConstants
