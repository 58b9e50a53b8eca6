/*
 * Turns item ids, type numbers, categories and equipment slots into texts for display. Ids are
 * looked up table by table, while types and slots go through ranges and small fixed tables that
 * lead to a locale text or a literal. GetItemTypeName hands worn types on to
 * GetEquipmentSlotTypeName, so a change to the slot texts shows in both.
 */
#include "client/widgets/items/ItemNames.h"

#include "client/data/Codes.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/net/protocol/items.h"
#include "client/widgets/frame/Sprites.h"

namespace halvard {

int32_t UILogic::GetItemType(uint32_t tid) {
    using enum eItemType;
    // The first table that knows the id decides, so the order matters for an id that stands in
    // more than one.
    for (auto kind : {eItemType_Equipment, eItemType_Jewel, eItemType_Item, eItemType_Rune})
        if (gradedNameOf(kind, tid)) return int32_t(kind);
    return UIConstants::ErrorNum;
}

std::string UILogic::GetItemName(uint32_t tid) {
    using enum eItemType;
    // An id that none of the tables knows gives an empty name, where GetItemType gives the error
    // number.
    for (auto kind : {eItemType_Equipment, eItemType_Item, eItemType_Rune, eItemType_Jewel})
        if (auto found = gradedNameOf(kind, tid)) return found->name;
    return {};
}

// Ranges are tried before the single types. A type that fits neither gets a fixed fallback word,
// not an empty text.
std::string UILogic::GetItemTypeName(uint32_t itemType) {
    constexpr uint32_t firstWeapon = 50101, lastWeapon = 50104, firstWeaponText = 2301;
    constexpr uint32_t firstScroll = 30331, lastScroll = 30338, firstRune = 60101, lastRune = 60106;
    // clang-format off
    static constexpr std::pair<uint32_t, std::string_view> names[] = {
        {10101, "플로린"}, {10201, "다이아"}, {10203, "무료 다이아"},
        {20101, "스킬북"}, {20102, "길드 스킬북"}, {20201, "재료 아이템"},
        {20301, "퀘스트 아이템"}, {20302, "퀘스트 시작아이템"},
        {30101, "회복포션"}, {30102, "기능성 물약"}, {30201, "음식"},
        {30301, "주문서"}, {30311, "귀환 주문서"}, {30321, "지정 변신 주문서"},
        {30401, "속성 강화서"}, {30402, "속성 변환석"}, {30502, "융해제"},
        {30601, "마법 인형 카드"}, {30602, "마법 인형 소환서"}, {30701, "영혼 봉인석"}, {30702, "정령의 홀"},
        {30801, "변신 카드"}, {30802, "변신 주문서"}, {30901, "랜덤 박스"}, {30902, "열쇠 박스"}, {31002, "마력탄"},
        {50202, "가더"}};
    // clang-format on
    constexpr struct {
        // Each range of types maps onto consecutive slots, starting at the given one: 50205 lies
        // in the second range and gives slot 3 + 2 = 5, and 50303 gives 10 + 2 = 12. 50202 is left
        // out between the first two ranges and has its own entry in the names.
        uint32_t first, last, slot;
    } wornTypes[] = {{50201, 50201, 2}, {50203, 50209, 3}, {50301, 50304, 10}};
    // The locale texts run parallel to the types: 50102 gives text 2302.
    if (itemType >= firstWeapon && itemType <= lastWeapon)
        return GetLocale(firstWeaponText + itemType - firstWeapon);
    if (itemType >= firstScroll && itemType <= lastScroll) return "강화 주문서";
    // The number in the name counts from one, so 60103 becomes rune 3.
    if (itemType >= firstRune && itemType <= lastRune)
        return std::to_string(itemType - firstRune + 1) + "번 룬";
    for (const auto& [first, last, slot] : wornTypes)
        if (itemType >= first && itemType <= last) return GetEquipmentSlotTypeName(slot + itemType - first);
    for (const auto& [type, name] : names)
        if (type == itemType) return std::string(name);
    return "예외";
}

std::string UILogic::GetCategoryName(uint32_t categoryType, uint32_t categoryKind) {
    constexpr auto jewels = eItemKind(70100);
    constexpr std::pair<eItemKind, uint32_t> kinds[] = {{eItemKind::Weapon, 10000298},
                                                        {eItemKind::Armor, 10000299},
                                                        {eItemKind::Accessory, 10000155},
                                                        {jewels, 10000066}};
    constexpr uint32_t othersText = 10000110;
    // The kind is asked first. Only when it is none of these does the category decide, and then
    // two categories share one text.
    for (const auto& [kind, text] : kinds)
        if (kind == eItemKind(categoryKind)) return GetLocale(text);
    const auto category = eItemCategory(categoryType);
    return category == eItemCategory::Etc || category == eItemCategory::Consumable ? GetLocale(othersText)
                                                                                   : "";
}

std::string UILogic::GetEquipmentSlotTypeName(uint32_t slotType) {
    // The index is the slot type, and a zero means that the slot has no name. The ids are not in
    // running order throughout: slot 12 has 2318 and slot 13 has 2317.
    constexpr UIConstants::Table texts{0,    10000694, 10000695, 2308, 2309, 2310, 2311, 2312,
                                       2313, 2314,     2315,     2316, 2318, 2317, 2368, 2369};
    return texts[slotType] ? GetLocale(texts[slotType]) : "";
}

std::string UILogic::GetEnableColorString(std::string_view text, bool enable) {
    return (enable ? "[FFFFFF]" : "[FF0000]") + std::string(text);
}

void UILogic::SetSprite(uint32_t itemTid, const Ref<Sprite>& sprite, float size, bool pixelPerfect) {
    if (const auto item = LowDataMgr::GetItemInfo(itemTid))
        UIMgr::SetSprite(sprite, item->Icon, size, pixelPerfect);
}

}  // namespace halvard
