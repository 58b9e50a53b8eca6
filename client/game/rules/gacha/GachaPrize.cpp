/*
 * Turns the kind and id of a thing into what a card displays, by looking it up in the table that
 * belongs to its kind. prizesOf does this for a whole list of drops, and merged then condenses
 * such a list for display.
 */
#include "client/game/rules/gacha/GachaPrize.h"

#include <algorithm>

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/cards/CardKind.h"
#include "client/net/protocol/inventory.h"

namespace halvard {

// Cards have no room for what many names say besides.
static std::string shortName(uint32_t text) {
    constexpr uint32_t notSealed = 10000490;
    std::string name = GetLocale(text);
    const std::string remark = GetLocale(notSealed);
    // Only the first occurrence is cut out; a name without the remark stays as it is.
    if (const size_t at = name.find(remark); at != name.npos) name.erase(at, remark.size());
    return name;
}

// The kind decides which table is searched, so the same tid can mean different things. An unknown
// kind or a missing row leaves the grade at 0 and the texts empty, but the prize still tests true,
// since that depends on tid alone.
GachaPrize prizeOf(uint32_t kind, uint32_t tid, uint64_t count) {
    using UILogic::eCardType;
    GachaPrize prize{.kind = kind, .tid = tid, .count = count};
    const auto show = [&prize](uint32_t name, std::string_view icon, uint32_t grade) {
        prize.name = shortName(name);
        prize.icon = icon;
        prize.grade = grade;
    };
    if (kind == GachaPrize::Equipment) {
        if (const auto piece = LowDataMgr::GetEquipInfo(tid))
            show(piece->ItemName, piece->Icon, piece->ItemGrade);
    } else if (kind == GachaPrize::Item) {
        if (const auto item = LowDataMgr::GetItemInfo(tid)) show(item->ItemName, item->Icon, item->ItemGrade);
    } else if (kind == GachaPrize::Polymorph || kind == GachaPrize::Pet) {
        const auto type = kind == GachaPrize::Pet ? eCardType::Puppet : eCardType::Polymorph;
        if (const CardRow card = CardKind::of(type).card(tid)) {
            show(card.Name, card.Icon, card.Grade);
            prize.classIcon = card.UseWeaponIcon;
        }
    }
    return prize;
}

std::vector<GachaPrize> prizesOf(const Records<DropInfo>& drops) {
    std::vector<GachaPrize> prizes;
    for (const auto& drop : drops)
        if (drop->ItemId != 0) prizes.push_back(prizeOf(drop->ItemType, drop->ItemId, drop->ullItemCnt));
    return prizes;
}

// Two entries of one thing with counts 2 and 3 become one of 5, which keeps the name and grade of
// the first. Kind and tid must both match, so item 7 and pet 7 stay apart.
std::vector<GachaPrize> merged(const std::vector<GachaPrize>& prizes) {
    std::vector<GachaPrize> all;
    for (const GachaPrize& prize : prizes) {
        const auto known =
            std::ranges::find_if(all, [&](const GachaPrize& entry) { return entry.isSame(prize); });
        if (known == all.end())
            all.push_back(prize);
        else
            known->count = saturatingAdd(known->count, prize.count);
    }
    // Being stable, the sort leaves things of one grade in the order in which they first came.
    std::ranges::stable_sort(all, {}, &GachaPrize::grade);
    return all;
}

}  // namespace halvard
