/*
 * Turns grades into their localized names and wraps other names in the colour of a grade. Most
 * functions ask isNamedGrade first, because the text numbers are computed from the grade and one
 * out of range would fetch an unrelated text. gradedNameOf goes from a kind and number to a table
 * row and returns grade and name apart, so that callers can colour the name later.
 */
#include "client/game/rules/items/GradeNames.h"

#include <utility>

#include "client/data/CardLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/PetLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/net/protocol/items.h"
#include "engine/text/Format.h"

namespace halvard {

// Takes 64 bits so that callers can pass signed and unsigned grades alike: -1 stays negative and a
// huge uint32_t stays huge, and both are refused.
static bool isNamedGrade(int64_t grade) {
    return grade >= int64_t(eGrade::Normal) && grade <= int64_t(eGrade::Myth);
}

std::string UILogic::GetGradeLocale(uint32_t grade) {
    constexpr uint32_t allText = 2101;
    return GetLocale(allText + (isNamedGrade(grade) ? grade : 0));
}

std::string UILogic::gradeName(int32_t grade, bool colored) {
    constexpr uint32_t firstColoredText = 2151, noGradeText = 2191;
    if (!isNamedGrade(grade)) return GetLocale(noGradeText);
    // The coloured texts start at grade 1, hence the minus 1: grade 3 gives 2153. The plain ones
    // leave their first number to "All", so there grade 3 gives 2104.
    return colored ? GetLocale(firstColoredText + uint32_t(grade) - 1) : GetGradeLocale(uint32_t(grade));
}

std::string UILogic::GetCharacterInfoSetGradeName(uint32_t setGrade) {
    constexpr uint32_t firstText = 2205;
    return isNamedGrade(setGrade) ? GetLocale(firstText + setGrade - 1) : "";
}

std::string UILogic::GetCardGradeName(int32_t grade, std::string_view text) {
    return isNamedGrade(grade) ? GetGradeName(grade, text) : "";
}

std::string UILogic::GetGradeName(int32_t grade, std::string_view text) {
    return formatText(UIConstants::GradeColorName[grade], text);
}

std::string UILogic::GetGradeName(std::string_view colorCode, std::string_view text) {
    return formatText("[{0}]{1}[-]", colorCode, text);
}

bool UILogic::hasChatColor(Row<ItemLowData::ItemInfoInfo> item) {
    // A "0" in the table means no colour, just as an empty text does.
    return item && !item->ChatUiColor.empty() && item->ChatUiColor != "0";
}

std::optional<UILogic::GradedName> UILogic::gradedNameOf(eItemType kind, uint64_t tid, uint32_t enchant) {
    using enum eItemType;
    using namespace LowDataMgr;
    auto named = [enchant](int32_t grade, uint32_t text) {
        return GradedName{grade,
                          enchant ? formatText("+{0} {1}", enchant, GetLocale(text)) : GetLocale(text)};
    };
    auto rowIf = [&](eItemType wanted, auto find) {
        // A number too big for 32 bits finds nothing. Cut down by the cast alone, it could hit the
        // row of some other thing.
        return kind == wanted && std::in_range<uint32_t>(tid) ? find(uint32_t(tid)) : nullptr;
    };
    if (auto row = rowIf(eItemType_Item, GetItemInfo)) return named(row->ItemGrade, row->ItemName);
    if (auto row = rowIf(eItemType_Equipment, GetEquipInfo)) return named(row->ItemGrade, row->ItemName);
    if (auto row = rowIf(eItemType_Rune, GetSoulInfoInfo)) return named(row->ItemGrade, row->Name);
    if (auto row = rowIf(eItemType_Jewel, GetJewelInfoInfo)) return named(row->ItemGrade, row->JewelName);
    if (auto row = rowIf(eItemType_Polymorph, GetPolymorphInfoInfo)) return named(row->Grade, row->Name);
    if (auto row = rowIf(eItemType_Pet, GetPetInfo)) return named(row->Grade, row->PetName);
    return std::nullopt;
}

}  // namespace halvard
