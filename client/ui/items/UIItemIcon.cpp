/*
 * Fills an icon from a table id, a kind, a count and an enchant level. Init puts them into a
 * temporary LowMainObject, which supplies the picture, the grade and the name. The finished name
 * is kept for GetItemName, which is empty until Init has run.
 */
#include "client/ui/items/UIItemIcon.h"

#include "client/data/LowMainObject.h"
#include "client/ui/frame/Sprites.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/layout/UIConstants.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIItemIcon, "Common/UIItemIcon")
HINTS(UIItemIcon, stack({stack("GradeSprite").look(theme::whitePlate).over(3), picture("ItemSprite"),
                         label("ItemCountLabel").font(18).right().outlined().at(Pivot::Bottom, 6),
                         label("EnchantLabel").font(18).outlined().at(Pivot::Top, 6)})
                      .size(theme::slotSize)
                      .look(theme::slot))

void UIItemIcon::Init(const Data& data) {
    LowMainObject item;
    item.Add({.Tid = data.Tid,
              .CurrentItemType = eItemType(data.Tabletype),
              .ItemCount = data.Count,
              .EnchantGrade = data.Enchant});
    UIMgr::SimpleSetSprite(ItemSprite, item.IconName());
    GradeSprite->color = UIConstants::GradeBGColor[item.ItemGrade()];
    // Items show their count even when it is 1, other kinds only from 2.
    const bool isCounted = data.Tabletype == uint8_t(eItemType::eItemType_Item) || data.Count > 1;
    const bool showsCount = data.IsShowCount && data.Count > 0 && isCounted;
    // Both labels are written even when there is nothing to show, so an icon that is filled again
    // doesn't keep its former text.
    ItemCountLabel->setText(showsCount ? formatText("{0:N0}", data.Count) : "");
    const std::string enchant = data.Enchant ? "+" + std::to_string(data.Enchant) : "";
    EnchantLabel->setText(enchant);
    // Level 7 puts "+7 " before the name; level 0 leaves the name alone. The grade's colour then
    // covers both.
    const std::string name = data.Enchant ? enchant + " " + item.ItemName() : item.ItemName();
    itemName_ = formatText(UIConstants::GradeColorName[item.ItemGrade()], name);
}

}  // namespace halvard
