/*
 * Lays out and fills a popup that lists guild members with their rank and their part in a common
 * effort. Init has to run before Show, because it makes list_, through which Show has SetData fill
 * the rows. sharesBox builds the frame around the list and puts the boxes a caller adds underneath
 * it.
 */
#include "client/ui/guild/GuildSharesPanel.h"

#include "client/data/Locale.h"
#include "client/ui/guild/GuildTexts.h"
#include "client/ui/rankings/RankIcons.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/Format.h"
#include "engine/text/Trimmed.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox shareRow() {
    using namespace hint;
    return row({stack({picture("RankSprite", 40), label("RankLabel").centered()}).width(56),
                picture("ClassIconSprite", 36), label("NinameLabel").verbatim(),
                note("LegionLabel").width(110), label("PositionLabel").width(130),
                label("RateLabel").right().width(100)})
        .pad(12, 4)
        .gap(12)
        .height(52)
        .look(theme::raised);
}

SCREEN(GuildShareRow, "Popup/Guild/GuildShareRow")
HINTS(GuildShareRow, shareRow())

void GuildShareRow::SetData(const GuildShare& share) {
    constexpr uint32_t noneText = 10000633;
    // This has to come before the label, which looks at whether the call has left RankSprite
    // active. A rank with a picture gets no number, one without, say 12, is written out, and 0
    // gets the text for none.
    UILogic::SetPvPRanker(share.Rank, RankSprite, false);
    RankLabel->setText(share.Rank == 0                      ? GetLocale(noneText)
                       : RankSprite->object()->activeSelf() ? ""
                                                            : std::to_string(share.Rank));
    UILogic::SetClassIcon(share.ClassType, ClassIconSprite);
    NinameLabel->setText(share.NicName);
    LegionLabel->setText(UIGuildHelper::GetLegionStr(share.Legion));
    PositionLabel->setText(trimmed(UIGuildHelper::GetPositionStr(share.Position)));
    // A member who contributed nothing gets the text for none, and rate() is not asked at all.
    RateLabel->setText(share.Contribution ? formatText("{0:P2}", share.rate()) : GetLocale(noneText));
}

UiBox sharesBox(uint32_t titleText, const UiBoxes& below) {
    using namespace hint;
    constexpr uint32_t nobodyText = 91400230;
    UiBoxes lines = {header(title(titleText), "CloseButton"),
                     stack({well({paging<GuildShareRow>("ScrollView", "Grid")}),
                            label("EmptyLabel", nobodyText).centered().tint(theme::dim)})
                         .fill()};
    lines.insert(lines.end(), below.begin(), below.end());
    return popup({760, 600}, lines);
}

COMPONENT(GuildSharesPanel)

void GuildSharesPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&GuildSharesPanel::Close>(this));
    list_ = UIPaging::Create<GuildShareRow>(ScrollView, Grid);
}

void GuildSharesPanel::Show(const std::vector<GuildShare>& shares) {
    // The text lies over the list in the same stack, so it may only be visible when there are no
    // rows.
    EmptyLabel->setActive(shares.empty());
    list_->ShowFromStart(shares, &GuildShareRow::SetData);
}

}  // namespace halvard
