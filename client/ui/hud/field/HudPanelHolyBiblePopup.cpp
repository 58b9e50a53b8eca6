/*
 * Lists the stats that the holy bible grants and offers a way to the shop. The list is built once
 * on waking, while the shop button is checked each time the popup is enabled. The popup closes
 * itself by the cancel button, by the way to the shop, or as soon as the inventory holds a bible.
 */
#include "client/ui/hud/field/HudPanelHolyBiblePopup.h"

#include "client/data/ConfigLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/hud/frame/HudButtons.h"
#include "client/ui/hud/frame/HudParts.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(HudPanelHolyBiblePopup)
HINTS(HudPanelHolyBiblePopup,
      window({header(title("NameLabel", 10022001), "CancelButton"),
              row({stack({icon("ItemSprite", "hud_bible").tint(rgb(150, 150, 150)).over(8)})
                       .size(theme::slotSize)
                       .look(theme::slot),
                   label("Contents1Label", 10022002).lines(3)})
                  .gap(theme::wideGap),
              well({list("StatInfoGrid", label("Prefab").tint(theme::good), 1, Pivot::TopLeft, 3)}),
              note("Contents2Label", 10022003).lines(2), footer({mainButton("ShopLinkButton", 91220009)})})
          .width(480))

bool HudPanelHolyBiblePopup::hasBible() {
    return InventoryStore::instance()->GetItemCount(bible) > 0;
}

void HudPanelHolyBiblePopup::onWake() {
    constexpr uint32_t shopEntry = 1020, grantedStats = 21000008;
    onClick(CancelButton, bind(this, [this] { object()->setActive(false); }));
    onClick(ShopLinkButton, bind(this, [this] {
                openShopAt(shopEntry);
                object()->setActive(false);
            }));

    // Ids without a stat row are left out, so the list may be shorter than the configuration, or
    // empty if that row is missing.
    std::vector<std::string> stats;
    if (const auto granted = LowDataMgr::GetConfigInfo(grantedStats))
        for (uint32_t id : granted->ConfigArrangementValue.ids())
            if (const auto stat = LowDataMgr::GetBuffStatValueInfo(id))
                stats.push_back(UIFormula::GetStatStr(stat->StatType, stat->StatValue));
    StatInfoGrid->Show(stats, &Label::setText);
}

void HudPanelHolyBiblePopup::onEnable() {
    // Asked at each opening and not on waking, so that a change in what is open is seen the next
    // time.
    ShopLinkButton->setActive(UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop));
}

void HudPanelHolyBiblePopup::onLateFrame() {
    // Looks at the inventory itself, so the popup needs no event to notice a bible that arrives
    // while it is open.
    if (hasBible()) object()->setActive(false);
}

}  // namespace halvard
