/*
 * Holds the timetables by which a result is revealed, as plain data. A style picks one table for
 * each eEnchantResult, and each stage says how long after the one before it comes, which parts it
 * shows and hides, what is heard and which background is set. Whoever plays a style starts with
 * first() and then goes through the table in order. The spans only point at the arrays here, which
 * last as long as the program.
 */
#include "client/ui/enchant/EnchantStages.h"

namespace halvard {
namespace {

// One bit for each part, so a stage can name several at once; a 32-bit mask has room for 32 parts.
constexpr uint32_t bit(EnchantPart part) {
    return 1u << int(part);
}
constexpr uint32_t First = bit(EnchantPart::First), Wait = bit(EnchantPart::Wait),
                   Rise1 = bit(EnchantPart::Success1), Rise2 = bit(EnchantPart::Success2),
                   Rise3 = bit(EnchantPart::Success3), Fail = bit(EnchantPart::Fail),
                   Good = bit(EnchantPart::Good), Bad = bit(EnchantPart::Bad), Thing = bit(EnchantPart::Item),
                   Remains = bit(EnchantPart::Remains);

namespace single {
// Seconds from one stage to the next, not from the start. success2 thus shows Rise1 at 1.4, Rise2
// at 2.6 and hides it again at 4.2.
constexpr float wait = 1.4f, next = 1.2f, last = 1.6f;
constexpr std::string_view charge = "Direct_EquipStr_04", rise = "Direct_EquipStr_07";
constexpr EnchantStage kept[] = {
    {0, Wait, 0, {charge}},
    {wait, Fail | Bad | Remains, First | Wait, {"Direct_EquipStr_05", "Direct_EquipStr_06"}, 5}};
// Differs from kept only in hiding Thing as well, since the piece is gone.
constexpr EnchantStage lost[] = {
    {0, Wait, 0, {charge}},
    {wait, Fail | Bad | Remains, First | Wait | Thing, {"Direct_EquipStr_05", "Direct_EquipStr_06"}, 5}};
constexpr EnchantStage success1[] = {
    {0, Wait, 0, {charge}}, {wait, Rise1 | Good, Wait, {rise}, 2}, {last, 0, Rise1}};
constexpr EnchantStage success2[] = {{0, Wait, 0, {charge}},
                                     {wait, Rise1, Wait, {rise}, 2},
                                     {next, Rise2 | Good, Rise1, {rise}, 3},
                                     {last, 0, Rise2}};
// Each rise replaces the one before, with its own background, and Good waits for the last of them.
constexpr EnchantStage success3[] = {{0, Wait, 0, {charge}},
                                     {wait, Rise1, Wait, {rise}, 2},
                                     {next, Rise2, Rise1, {rise}, 3},
                                     {next, Rise3 | Good, Rise2, {rise}, 4},
                                     {last, 0, Rise3}};
}  // namespace single

namespace accessory {
constexpr float wait = 1.4f, next = 1.2f, last = 1.6f;
constexpr std::string_view charge = "Direct_AccStr_04", rise = "Direct_AccStr_07";
// Used for both Kept and Lost, so the thing stays in view either way.
constexpr EnchantStage fail[] = {
    {0, Wait, 0, {charge}},
    {wait, Fail | Bad | Remains, First | Wait, {"Direct_AccStr_05", "Direct_AccStr_06"}, 5}};
constexpr EnchantStage success1[] = {
    {0, Wait, 0, {charge}}, {wait, Rise1 | Good, Wait, {rise}, 4}, {last, 0, Rise1}};
// Unlike the single style, Good comes with the first rise, and the later rises bring neither sound
// nor another background.
constexpr EnchantStage success2[] = {
    {0, Wait, 0, {charge}}, {wait, Rise1 | Good, Wait, {rise}, 4}, {next, Rise2, Rise1}, {last, 0, Rise2}};
constexpr EnchantStage success3[] = {{0, Wait, 0, {charge}},
                                     {wait, Rise1 | Good, Wait, {rise}, 4},
                                     {next, Rise2, Rise1},
                                     {next, Rise3, Rise2},
                                     {last, 0, Rise3}};
}  // namespace accessory

// The result shows at once, behind the waiting.
namespace quick {
// How long Wait covers a result that is already set out beneath it. The next rise is counted from
// its end: Rise2 comes at 1.7 + 2.1 = 3.8 seconds.
constexpr float wait = 1.7f;
// Remains is held back until Wait has gone, while Fail and Bad are there from the start.
constexpr EnchantStage kept[] = {{0, Wait | Fail | Bad, First, {}, 5}, {wait, Remains, Wait}};
constexpr EnchantStage lost[] = {{0, Wait | Fail | Bad, First | Thing, {}, 5}, {wait, Remains, Wait}};
constexpr EnchantStage success1[] = {{0, Wait | Rise1 | Good, First, {}, 2}, {wait, 0, Wait}};
constexpr EnchantStage success2[] = {
    {0, Wait | Rise1 | Good, First, {}, 2}, {wait, 0, Wait}, {2.1f, Rise2, Rise1, {}, 3}};
// The last rise has no stage that hides it, so Rise3, shown at 5.8 seconds, stays.
constexpr EnchantStage success3[] = {{0, Wait | Rise1 | Good, First, {}, 2},
                                     {wait, 0, Wait},
                                     {2.1f, Rise2, Rise1, {}, 3},
                                     {2, Rise3, Rise2, {}, 4}};
}  // namespace quick

constexpr uint32_t stillThereText = 19000203, brokenText = 19000204, accessoryText = 10003470;

}  // namespace

// The tables stand in the order of eEnchantResult: Kept, the three successes, Lost. Changing that
// order in one place means changing it in the other.
const EnchantStyle EnchantStyle::single = {
    "BgTex_1_{0}_equip_result_bg_1024",
    "Direct_EquipStr_02",
    stillThereText,
    brokenText,
    {single::kept, single::success1, single::success2, single::success3, single::lost}};
const EnchantStyle EnchantStyle::accessory = {
    "BgTex_2_{0}_acc_result_bg_1024",
    "Direct_AccStr_02",
    accessoryText,
    accessoryText,
    {accessory::fail, accessory::success1, accessory::success2, accessory::success3, accessory::fail}};
const EnchantStyle EnchantStyle::quick = {
    "BgTex_1_{0}_equip_result_bg_1024",
    "",
    stillThereText,
    brokenText,
    {quick::kept, quick::success1, quick::success2, quick::success3, quick::lost}};

EnchantStage EnchantStyle::first() const {
    // Everything but First and Thing is hidden, which clears what an earlier result has left. The
    // complement also sets bits above the last part, so a reader should go through the parts and
    // not through the bits.
    return {0, First | Thing, ~(First | Thing), {opening}, 1};
}

}  // namespace halvard
