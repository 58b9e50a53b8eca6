#include "client/ui/guild/window/UIGuildBenefitPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

// The columns of the rows, and of the line above them
static UiBox benefitColumns(const UiBoxes& boxes) {
    constexpr float widths[] = {70, 90, 260, 260, 260};
    UiBoxes columns;
    for (const UiBox& box : boxes) columns.push_back(box.width(widths[columns.size()]));
    return hint::row(columns).pad(14, 6).gap(16);
}

SCREEN(UIGuildBenefitItem, "Popup/Guild/UIGuildBenefitItem")
HINTS(UIGuildBenefitItem,
      benefitColumns({heading("LvLabel"), label("CountLabel").centered(), note("GuildContensLabel").lines(2),
                      note("StoreLabel").lines(2), note("EffectNameLabel").lines(2)})
          .height(64)
          .look(theme::raised))

void UIGuildBenefitItem::Init(Row<GuildLowData::GuildLevelInfo> level) {
    const auto describe = [](const Ref<Label>& label, uint32_t text) {
        label->setText(text ? GetLocale(text) : "-");
    };
    LvLabel->setText("Lv." + std::to_string(level->GuildLevel));
    CountLabel->setText(std::to_string(level->GuildMemberCount));
    describe(GuildContensLabel, level->OpenContentsDes);
    describe(StoreLabel, level->OpenGuildShopDes);
    describe(EffectNameLabel, level->GetGuildLevelOptionLocale);
}

static UiBox benefitTitles() {
    UiBoxes titles;
    for (uint32_t text : {91400041, 91400016, 91400042, 91400043, 91400044})
        titles.push_back(hint::caption(text).font(theme::smallFont).tint(theme::gold));
    return benefitColumns(titles);
}

SCREEN(UIGuildBenefitPanel, "Popup/Guild/UIGuildBenefitPanel")
HINTS(UIGuildBenefitPanel, popup({1080, 600}, {header(title(91400011), "CloseButton"), benefitTitles(),
                                               paging<UIGuildBenefitItem>("ScrollView", "Grid").fill()}))

void UIGuildBenefitPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildBenefitPanel::Close>(this));
    UIPaging::Create<UIGuildBenefitItem>(ScrollView, Grid)
        ->Show(GuildLowData::GuildLevelInfoList.rows(), &UIGuildBenefitItem::Init);
}

}  // namespace halvard
