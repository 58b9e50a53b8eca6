/*
 * Shows the player's totals over his collections: two rates and a list of the bonuses. Show takes
 * a finished CollectionTotals, writes the rates into their labels and fills one row for each
 * listed stat that has a bonus.
 */
#include "client/ui/collections/UIItemCollectionInfo.h"

#include "client/data/Locale.h"
#include "client/game/rules/collections/CollectionLists.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox totalsBoxes() {
    using namespace hint;
    constexpr uint32_t bonusesText = 91440003, noBonusText = 91440004;
    return well({label("CollectionCompleteRateLabel"), label("ItemRegisterRateLabel"), divider(),
                 heading("BonusTitle", bonusesText).noField(),
                 stack({scroll("BonusView", {list<UICommonNameValueItem>("ItemList")}),
                        paragraph("NoticeEmptyLabel", noBonusText).tint(theme::dim)})
                     .fill()});
}

COMPONENT(UIItemCollectionInfo)
HINTS(UIItemCollectionInfo, totalsBoxes())

void UIItemCollectionInfo::Show(const CollectionTotals& totals, uint32_t collectionsText,
                                uint32_t itemsText) {
    const auto rate = [](uint32_t text, uint32_t part, uint32_t whole) {
        // 3 of 8 gives 0.375, formatted as a percentage with two decimals. A whole of 0 gives 0
        // instead of a division by zero.
        return GetLocale(text, part, whole, formatText("{0:P2}", whole ? float(part) / float(whole) : 0));
    };
    CollectionCompleteRateLabel->setText(rate(collectionsText, totals.complete, totals.collections));
    ItemRegisterRateLabel->setText(rate(itemsText, totals.registered, totals.slots));

    std::vector<UIFormula::StatStrings> bonuses;
    // The order comes from the list of stats, not from the totals; a stat without a bonus gets no
    // row.
    for (uint32_t type : UILogic::listedCollectionStats(totals.tellsAllBonuses))
        if (const auto* bonus = totals.bonuses.find(type))
            bonuses.push_back(UIFormula::statStrings(type, bonus->Value));
    const auto rows = ItemList->Refresh<UICommonNameValueItem>(bonuses.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(bonuses[i].name, bonuses[i].value);
    // The notice lies in the same place as the list and shows when that has no rows.
    NoticeEmptyLabel->object()->setActive(rows.empty());
}

}  // namespace halvard
