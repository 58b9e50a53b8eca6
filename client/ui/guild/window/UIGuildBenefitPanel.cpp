/*
 * Shows what guild levels bring, as a table with one line for each level. The column list
 * kBenefitColumns is used for the titles and for the rows, which keeps the two aligned. The list
 * is filled once, in Init, straight from the level table, and depends on nothing in the player's
 * own guild.
 */
#include "client/ui/guild/window/UIGuildBenefitPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/ui/guild/GuildColumns.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

// One entry for each label of UIGuildBenefitItem, in the same order. A new column needs an entry
// here and a label there; the titles follow from this list.
static constexpr ListColumn kBenefitColumns[] = {
    {70, 91400041}, {90, 91400016}, {0, 91400042}, {0, 91400043}, {0, 91400044}};

SCREEN(UIGuildBenefitItem, "Popup/Guild/UIGuildBenefitItem")
HINTS(UIGuildBenefitItem,
      inColumns(kBenefitColumns, {heading("LvLabel"), label("CountLabel"), note("GuildContensLabel").lines(2),
                                  note("StoreLabel").lines(2), note("EffectNameLabel").lines(2)})
          .height(64)
          .look(theme::raised))

void UIGuildBenefitItem::Init(Row<GuildLowData::GuildLevelInfo> level) {
    // A text id of 0 means that the level has no text for this column, and a dash is shown in its
    // place.
    const auto describe = [](const Ref<Label>& label, uint32_t text) {
        label->setText(text ? GetLocale(text) : "-");
    };
    LvLabel->setText("Lv." + std::to_string(level->GuildLevel));
    CountLabel->setText(std::to_string(level->GuildMemberCount));
    describe(GuildContensLabel, level->OpenContentsDes);
    describe(StoreLabel, level->OpenGuildShopDes);
    describe(EffectNameLabel, level->GetGuildLevelOptionLocale);
}

SCREEN(UIGuildBenefitPanel, "Popup/Guild/UIGuildBenefitPanel")
HINTS(UIGuildBenefitPanel,
      popup({1080, 600}, {header(title(91400011), "CloseButton"), columnTitles(kBenefitColumns),
                          well({paging<UIGuildBenefitItem>("ScrollView", "Grid")}).fill()}))

void UIGuildBenefitPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildBenefitPanel::Close>(this));
    // The pager is not kept in a member, as this panel does not fill it a second time.
    UIPaging::Create<UIGuildBenefitItem>(ScrollView, Grid)
        ->Show(GuildLowData::GuildLevelInfoList.rows(), &UIGuildBenefitItem::Init);
}

}  // namespace halvard
