/*
 * Builds the whole description of an item as a list of lines. linesOf calls the checks one after
 * another, and each appends to the same list, so the order of calls is the order on screen.
 * Equipment, jewels and items are told apart by their table rows: a check whose row is absent
 * returns without adding anything. Titles and most texts are locale ids, resolved here, while
 * links to drops, crafting and the shop also carry the data that they lead to.
 */
#include "client/game/rules/iteminfo/ItemLines.h"

#include "client/base/Saturating.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/EquipmentRules.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/rules/stats/OptionTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/CollectionStore.h"
#include "client/net/protocol/collections.h"
#include "engine/text/Format.h"

namespace halvard::UIItemInfoHelper {
namespace {

using Contents = eItemInfoPopupTextContents;

// No line for an empty text.
void addFact(ItemLines& lines, uint32_t title, const std::string& text, std::string_view format = "{0}") {
    if (!text.empty()) lines.push_back({.MainText = GetLocale(title), .SubText = formatText(format, text)});
}

std::string inGrey(uint32_t text) {
    return formatText("[BCBCBC]{0}[-]", GetLocale(text));
}

// In gold, silver and copper.
std::string coinsText(uint64_t count) {
    // A hundred copper make a silver and a hundred silver a gold: 52037 gives 5 gold, 20 silver
    // and 37 copper. Units at zero are left out, so 30000 is gold alone, but a count of 0 still
    // shows 0 copper, or the text would be empty and addFact would drop the line.
    constexpr uint32_t goldText = 10000537, silverText = 10000538, copperText = 10000539;
    std::string text;
    const auto add = [&](uint32_t unit, uint64_t coins) { text += formatText(GetLocale(unit) + " ", coins); };
    if (count >= 10000) add(goldText, count / 10000);
    if (count / 100 % 100) add(silverText, count / 100 % 100);
    if (count % 100 || !count) add(copperText, count % 100);
    return text;
}

// The largest unit that is not zero picks the text: 1 day, 2 hours and 5 minutes takes the one for
// days, with all three numbers. In the last minute only the date is shown, and the expired text
// comes once the server's time has passed it.
std::string lifetimeText(DateTime expiry) {
    constexpr uint32_t datePattern = 10000529, untilText = 10000530, expiredText = 10000531;
    constexpr uint32_t daysText = 10000532, hoursText = 10000533, minutesText = 10000534;
    const TimeSpan left = expiry - UILogic::serverTime();
    if (left < TimeSpan()) return GetLocale(expiredText);
    const std::string until = expiry.text(GetLocale(datePattern)) + " " + GetLocale(untilText);
    if (left.days() > 0) return until + GetLocale(daysText, left.days(), left.hours(), left.minutes());
    if (left.hours() > 0) return until + GetLocale(hoursText, left.hours(), left.minutes());
    return left.minutes() > 0 ? until + GetLocale(minutesText, left.minutes()) : until;
}

void addSources(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t title = 10000064, monstersText = 10000090, craftingText = 10000019,
                       shopText = 10000216;
    const auto link = [](uint32_t text) { return formatText("[6CD0FF][u]{0}[/u][-]", GetLocale(text)); };
    // An index, not a reference, since each push_back may move the lines.
    const size_t first = lines.size();
    if (const auto drops = item.DropLocationInfo(); !drops.empty())
        lines.push_back({.ContentsType = Contents::DropLocation_Monster,
                         .SubText = link(monstersText),
                         .DropLocationInfos = drops});
    if (const uint32_t recipe = item.GetMakeItemInfo())
        lines.push_back({.ContentsType = Contents::DropLocation_MakeItem,
                         .SubText = link(craftingText),
                         .MakeItemTid = recipe});
    if (const uint32_t product = item.GetShopInfo())
        lines.push_back(
            {.ContentsType = Contents::DropLocation_Shop, .SubText = link(shopText), .ShopTid = product});
    if (const uint32_t text = item.GetInfoLocale())
        lines.push_back({.ContentsType = Contents::DropLocation_Locale,
                         .SubText = formatText("[6CD0FF]{0}[-]", GetLocale(text)),
                         .GetInfoLocale = text});
    // The title goes to whichever source came first, so an item that is only sold still has one.
    if (lines.size() > first) lines[first].MainText = inGrey(title);
}

ItemLabelInfo collectionLine(const ItemCollectionLowData::ItemCollectionInfo& collection) {
    ItemLabelInfo line{.SubText = GetLocale(collection.CollectionName)};
    for (const auto& [type, value] : UIFormula::GetStatInfoDatas(collection.RewardOption))
        line.SubText += "\n" + UIFormula::GetBBColorStatStr(type, value, eGetStatStrType::Collection);
    const auto conditions = collection.CollectionConditionID.ids();
    // `slot` counts conditions without a row too, because the player's entries are asked for by
    // that same number. Counting only the known ones would shift the later entries.
    for (uint32_t slot = 0; slot < conditions.size(); ++slot) {
        const auto condition = LowDataMgr::GetItemCollectionConditionInfo(conditions[slot]);
        if (!condition) continue;
        const auto entry = CollectionStore::instance()->GetItemCollectionInfo(collection.TID, slot);
        // An entry alone is not enough: its registration date must be set as well.
        const bool isFilled = entry && !UILogic::isUnset(UILogic::GetDate(entry->collection_reg_dt));
        line.ItemLabelItemCollectionInfoList.push_back(
            {isFilled, condition->ConditionEquipEnchant, condition->TableType});
    }
    return line;
}

void addCollections(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t title = 10000557;
    // Equipment and items each name their collections in a row of their own; a thing with neither
    // row gets an empty list and so no lines.
    const auto tids = item.LowEquipInfo()  ? item.LowEquipInfo()->IItemCollectionTID.ids()
                      : item.LowItemInfo() ? item.LowItemInfo()->ItemCollectionTID.ids()
                                           : std::vector<uint32_t>();
    for (size_t place = 0; place < tids.size(); ++place) {
        const auto collection = LowDataMgr::GetItemCollectionInfo(tids[place]);
        if (!collection) continue;
        lines.push_back(collectionLine(*collection));
        if (place == 0) lines.back().MainText = GetLocale(title);
    }
}

}  // namespace

ItemLines linesOf(const LowMainObject& item, const LowMainObject& compared) {
    ItemLines lines;
    AddCommonItemLabelInfoList(item, lines);
    // Has to stay directly before EquipInfoCheck: for an awakened piece without stat lines, the
    // awakening text is written into this separator. With another line between them, that line's
    // title would be overwritten.
    lines.push_back({.isShowLine = true});
    EquipInfoCheck(item, compared, lines);
    RuneInfoCheck(item, compared, lines);
    JewelInfoCheck(item, compared, lines);
    ItemInfoCheck(item, lines);
    AccessoryJewelCheck(item, lines);
    AddCommonItemLabelInfoList2(item, lines);
    return lines;
}

void AddCommonItemLabelInfoList(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t gradeTitle = 10000550, typeTitle = 10000551, classesTitle = 10000083;
    addFact(lines, gradeTitle, UILogic::GetGradeName(item.ItemGrade(), true), "[FFC600]{0}[-]");
    addFact(lines, typeTitle, item.GetItemTypeLocale(), "[FFC600]{0}[-]");
    // Pushed directly, not through addFact, so the classes have a line even if their text is
    // empty.
    lines.push_back(
        {.MainText = inGrey(classesTitle), .SubText = UILogic::GetClassTypeStr(eClassType(item.UseClass()))});
}

void ItemInfoCheck(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t countTitle = 10000528, expiryTitle = 10000535, coins = 10203;
    if (!item.LowItemInfo()) return;
    // The stack size times the content of one: 3 with a ProductItemCount of 50 show 150. A product
    // too large for the type stays at the limit instead of wrapping round to a small number.
    const uint64_t count = saturatingProduct(item.ItemCount(), item.CurrentData.ProductItemCount);
    addFact(lines, countTitle,
            item.ItemTypeValue() == coins ? coinsText(count) : formatText("{0:N0}", count));
    // A default DateTime stands for no expiry; without this test such items would be shown as long
    // expired.
    if (const DateTime expiry = item.GetExpireTime(); expiry != DateTime())
        addFact(lines, expiryTitle, lifetimeText(expiry));
}

void AccessoryJewelCheck(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t title = 10000541;
    // Asks for the server's record and not just a table row, as the line passes on the GSN of one
    // owned piece.
    if (item.NetEquipmentInfo && UILogic::isOpenPossibleJewelEquipCategoryKind(item.CategoryKind()))
        lines.push_back({.ContentsType = Contents::JewelSocketInfo,
                         .MainText = GetLocale(title),
                         .EquipGsn = item.GSN()});
}

void AddCommonItemLabelInfoList2(const LowMainObject& item, ItemLines& lines) {
    constexpr uint32_t weightTitle = 10000553, descriptionTitle = 10000554, limitsTitle = 10000555,
                       endTitle = 10000556;
    // The number is formatted before addFact sees it, so the text is not empty and even a weight
    // of 0 has its line.
    addFact(lines, weightTitle, formatText("{0:N2}", item.ItemWeight()), "[FFC600]{0}[-]");
    const std::string special = item.SubCallFunctionDesLocale();
    // The special text takes the place of the ordinary description; they are not shown together.
    addFact(lines, descriptionTitle, special.empty() ? item.Description() : special);
    addSources(item, lines);
    addFact(lines, limitsTitle, UIFormula::GetLimitUseTypeTextItemInfoPopup(item.LimitedUseType()),
            "[FF5858]{0}[-]");
    addFact(lines, endTitle, std::string(item.UseEndDate()), "[FFC600]{0}[-]");
    addCollections(item, lines);
}

std::string EnchantGradeLabel(const LowMainObject& item) {
    return item.EnchantGrade() ? formatText("+{0}", item.EnchantGrade()) : "";
}

// At grade 0 the name stands alone, without a "+0" before it.
std::string ItemNameLabel(const LowMainObject& item) {
    return item.EnchantGrade() ? formatText("+{0} {1}", item.EnchantGrade(), item.ItemName())
                               : item.ItemName();
}

}  // namespace halvard::UIItemInfoHelper
