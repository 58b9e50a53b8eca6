/*
 * Fills the description of a chosen card with its weapon icon, its name, its grade and a list of
 * stats. The stat list is a free function, so that other views can fill their own list in the same
 * way.
 */
#include "client/ui/cards/CardDescription.h"

#include "client/data/Locale.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/stats/EffectTexts.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(CardDescription)
HINTS(CardDescription, column({row({column({heading("CardNameLabel"), note("GradeLabel")}).gap(0),
                                    picture("UseWeaponIcon", 34).mayBeEmpty()}),
                               divider(), scroll("View", {list<UICommonNameValueItem>("DescSimpleList")})}))

void CardDescription::Show(const CardRow& card) {
    showSprite(UseWeaponIcon, card.UseWeaponIcon);
    // A card without a row tests as false, which empties both texts rather than looking up a name.
    CardNameLabel->setText(card ? UILogic::GetGradeName(int32_t(card.Grade), GetLocale(card.Name)) : "");
    GradeLabel->setText(card ? UILogic::GetGradeName(int32_t(card.Grade), true) : "");
    showCardStats(*DescSimpleList, card.SkillContinuanceID);
}

void showCardStats(UISimpleList& rows, uint32_t skillContinuance) {
    std::vector<UICommonNameValueItem::Data> lines;
    // An id of 0 stands for no stats. The list is still refreshed with a count of 0 then, so that
    // the rows of the card before do not stay.
    if (skillContinuance)
        for (const auto& stat : UIFormula::SkillContinuanceIDProcess(skillContinuance))
            lines.push_back({stat.StatName, stat.GetNormalValue()});
    const auto shown = rows.Refresh<UICommonNameValueItem>(lines.size());
    for (size_t i = 0; i < shown.size(); ++i) shown[i]->SetData(lines[i]);
}

}  // namespace halvard
