/*
 * Shows the point steps of one card kind on the left and the stats granted so far on the right.
 * Init binds the help button and ties Refresh to the status event. Refresh then reads everything
 * anew from the rules for kind(), so the page keeps no data of its own between two calls. Each
 * step is handed to a CardPointItem, which colours itself by whether the step is reached.
 */
#include "client/ui/cards/CardGroup_Point.h"

#include "client/base/EventListner.h"
#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/rules/cards/CardPoints.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/ui/Label.h"

namespace halvard {

// Used both for the number of a step and for the total above the list, so the two read alike.
static constexpr uint32_t kPointStepText = 10000429;

static UiBox pointGroupBox() {
    using namespace hint;
    constexpr uint32_t pointsText = 91395021, statsText = 91395022, noStatsText = 91395023;
    return row(
        {column({row({caption(pointsText).font(theme::largeFont),
                      label("TotalPoionCountLabel").font(theme::titleFont).tint(theme::gold).right(),
                      iconButton("InfomationButton", theme::help)})
                     .pad(16, 6)
                     .look(theme::raised),
                 scroll("PointListScrollView", {list<CardPointItem>("PointList")})})
             .fill(2),
         well(
             {caption(statsText).font(theme::largeFont), divider(),
              stack({scroll("PointStatusScrollView", {list<UICommonNameValueItem>("PointStatusList")}).over(),
                     paragraph("EmptyLabel", noStatsText).tint(theme::dim).over().hidden()})
                  .fill()})
             .fill()});
}

COMPONENT(CardPointItem)
HINTS(CardPointItem, row({icon("ClearVisualObject", theme::tick, 30).at(Pivot::Left, 12),
                          label("LevelLabel").font(theme::largeFont).centered().width(110).moved(30, 0),
                          label("PointLabel").width(130), label("BuffTextLabel").lines(2)})
                         .pad(16, 8)
                         .height(72)
                         .look(theme::raised))
COMPONENT(CardGroup_Point)
HINTS(CardGroup_Point, pointGroupBox())

void CardPointItem::SetData(const CardPointStep& step) {
    constexpr uint32_t neededText = 10000476;
    // The reached form wraps only the value in a colour tag: a stat "Power" with "5" becomes
    // "Power [ffbc3f]5[-]". The name keeps the label's own colour, and an unreached step has no
    // tag, so its whole line stays dim.
    constexpr std::string_view plain = "{0} {1}", reached = "{0} [ffbc3f]{1}[-]";
    const Color text = step.isReached ? theme::plain : theme::dim;
    ClearVisualObject->setActive(step.isReached);
    LevelLabel->setText(GetLocale(kPointStepText, step.number));
    // Here text can only be the dim colour, since the reached case is taken by the orange.
    LevelLabel->color = step.isReached ? UIConstants::OrangeColor3 : text;
    PointLabel->setText(GetLocale(neededText, step.min));
    PointLabel->color = text;
    BuffTextLabel->setText(join(step.stats, "  /  ", [&](const StatInfoTextInfo& stat) {
        return formatText(step.isReached ? reached : plain, stat.StatName, stat.GetNormalValue());
    }));
    BuffTextLabel->color = text;
}

void CardGroup_Point::Init() {
    onClick(InfomationButton, "UI_Slot_Align", bind(this, [this] {
                UIMgr::Open<HelpPanel>({GetLocale(kind().texts.pointsTitle), GetLocale(kind().texts.points)});
            }));
    // Points and stats may change while the page is open, so the status event draws it again.
    onEvent<&CardGroup_Point::Refresh>(this, UpdateStatus);
}

void CardGroup_Point::Refresh() {
    TotalPoionCountLabel->setText(GetLocale(kPointStepText, cardPoints(kind())));
    PointList->Show(cardPointSteps(kind()), &CardPointItem::SetData);

    const auto stats = cardPointStats(kind());
    // The list supplies one row for each stat, and rows and stats are paired by index.
    const auto rows = PointStatusList->Refresh<UICommonNameValueItem>(stats.size());
    for (size_t i = 0; i < rows.size(); ++i) rows[i]->SetData(stats[i].name, stats[i].value);
    // The notice shares its place with the list, so it may show only when there are no rows.
    EmptyLabel->setActive(stats.empty());
}

}  // namespace halvard
