/*
 * Lists the steps of the attendance reward under the number of members who checked in yesterday.
 * The steps come from the table GuildAttendanceInfoList, one item for each, with the members
 * needed and the icons of the rewards. The count comes from GuildStore and is read in LateInit;
 * nothing here listens for later changes, so it stays as it was then.
 */
#include "client/ui/guild/window/UIGuildAttendRewardPanel.h"

#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/GuildRewards.h"
#include "client/widgets/items/RewardIcons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(UIGuildAttendRewardItem)
HINTS(UIGuildAttendRewardItem, row({label("TitleLabel").fill(), list<UIItemIcon>("ItemList", 3).width(300)})
                                   .pad(14, 8)
                                   .look(theme::raised))

void UIGuildAttendRewardItem::Init(Row<GuildLowData::GuildAttendanceInfo> step) {
    constexpr uint32_t stepText = 10004737;
    TitleLabel->setText(GetLocale(stepText, step->NeedMemberCount));
    showIcons(ItemList, rewardsOf(*step));
}

SCREEN(UIGuildAttendRewardPanel, "Popup/Guild/UIGuildAttendRewardPanel")
HINTS(UIGuildAttendRewardPanel,
      popup({760, 560},
            {header(title(91400013), "CloseButton"),
             row({caption(91400040).tint(theme::dim), heading("YesterdayCountLabel").right()}).pad(8, 0),
             scroll("View", {list<UIGuildAttendRewardItem>("SimpleList")}).fill()}))

void UIGuildAttendRewardPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildAttendRewardPanel::Close>(this));
}

void UIGuildAttendRewardPanel::LateInit() {
    UIBasePanel::LateInit();
    const auto counts = GuildStore::instance()->GuildAttendanceCntInfo_;
    // Without counts in the store the label stays blank, as a 0 would say that nobody had checked
    // in.
    YesterdayCountLabel->setText(counts ? std::to_string(*counts->yesterday_cnt) : "");
    // Independent of the counts above: the steps are shown even when the store has none.
    SimpleList->Show(GuildLowData::GuildAttendanceInfoList.rows(), &UIGuildAttendRewardItem::Init);
}

}  // namespace halvard
