/*
 * Plays back the outcomes of one crafting as a list that grows row by row, with a running total
 * for each outcome above it. Opened prepares the results and starts Present, which calls Reveal
 * for one more row at a time and waits in between. Process is the state shared between that
 * routine and the touch handler: OnClickButton only changes it or closes the panel, and Present
 * reads it when it resumes. shown_ is how much of results_ counts as visible, and the totals, the
 * row callback and the scrolling all work from it.
 */
#include "client/ui/making/MakingItemResultPanel.h"

#include <algorithm>

#include "client/data/tables/MakeItemLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/making/RecipePlan.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

// By eCreateResult
constexpr uint32_t kOutcomeTexts[] = {91385010, 91385011, 91385012};
// Same order as kOutcomeTexts, since one index picks from both; the sounds in Present follow that
// order too.
constexpr Color kOutcomeColors[] = {theme::gold, theme::good, theme::bad};
constexpr size_t kOutcomes = std::size(kOutcomeTexts);
constexpr size_t kRowsInView = 4;

// The loop pushes one mark and one effect for each outcome in index order, so Marks and Effects
// can be indexed by the outcome itself. The marks share one place in the row, which is why they
// start hidden and Show picks one.
UiBox craftResultRow() {
    using namespace hint;
    UiBoxes marks, effects;
    for (size_t i = 0; i < kOutcomes; ++i) {
        marks.push_back(label("Mark_" + std::to_string(i), kOutcomeTexts[i])
                            .noField()
                            .as("Marks")
                            .right()
                            .tint(kOutcomeColors[i])
                            .over()
                            .hidden());
        effects.push_back(
            enchantBurst("Effect_" + std::to_string(i), "enchant_burst", kOutcomeColors[i], 0.6f)
                .as("Effects"));
    }
    return row({stack({part("Item").scaled(0.75f)}).holding(effects), label("NameLabel"),
                label("CntLabel").font(18).tint(theme::dim).right().width(70), stack(marks).width(150)})
        .pad(12, 6)
        .gap(14)
        .height(80)
        .look(theme::sunken)
        .touchable();
}

UiBox craftResults() {
    using namespace hint;
    constexpr uint32_t titleText = 91385009;
    UiBoxes totals;
    for (size_t i = 0; i < kOutcomes; ++i)
        totals.push_back(row({label("Outcome", kOutcomeTexts[i]).noField().right().tint(kOutcomeColors[i]),
                              label("Total_" + std::to_string(i)).as("TotalLabels").font(24).width(60)})
                             .gap(12));
    return stack({shade("ClickButton"),
                  column({title(titleText), row(totals).height(44),
                          stack({paging<MakingItemResultItem>("ResultScrollView", "ResultGrid").over()})
                              .height(kRowsInView * 88),
                          row({space(), mainButton("CloseButton", texts::confirm), space()}).height(60)})
                      .gap(theme::wideGap)
                      .pad(theme::margin, 16)
                      .width(760 + 2 * theme::margin)
                      .look(theme::window)
                      .at(Pivot::Center)});
}

}  // namespace

SCREEN(MakingItemResultItem, "Popup/Making/MakingItemResultItem")
HINTS(MakingItemResultItem, craftResultRow())
SCREEN(MakingItemResultPanel, "Popup/MakingItemResultPanel")
HINTS(MakingItemResultPanel, depth(40), craftResults())

void MakingItemResultItem::Show(const CraftResult& result, uint32_t count, bool isNew) {
    const auto& seen = result.thing.CurrentData;
    const auto name = UILogic::gradedNameOf(seen.CurrentItemType, seen.Tid, seen.EnchantGrade);
    Item->Paint(result.thing);
    NameLabel->setText(name ? name->colored() : "");
    CntLabel->setText(formatText("X{0:N0}", count));
    // The paging has seven row objects, so with more results than that an object comes back for
    // another place. Each Show therefore sets the mark again and clears what the former result
    // left.
    UILogic::showOnly(Marks, result.outcome);
    // kOutcomes is one past the last index, so no effect matches and all are off before a new row
    // starts its own.
    UILogic::showOnly(Effects, kOutcomes);
    if (isNew) UILogic::SetTweenerActive(Effects[size_t(result.outcome)], true);
}

void MakingItemResultPanel::Init() {
    EnchantResultScreen::Init();
    // One handler serves the button and the rows, so a touch on a row also skips or closes.
    const auto touched = bind<&MakingItemResultPanel::OnClickButton>(this);
    onClick(CloseButton, eUISoundCommon::Confirm, touched);
    list_ = UIPaging::CreatePaging(
        ResultScrollView, ResultGrid, "MakingItemResultItem", {.CreateObjCnt = kRowsInView + 3},
        bind(this, [this, touched](size_t place, const Ref<SceneObject>& row) {
            // Only the row revealed last gets its burst: with shown_ at 3, that is place 2. In
            // ClosingTime no row is new, so rows drawn after a skip or while scrolling stay quiet.
            const bool isNew = place + 1 == shown_ && Process != eProcess::ClosingTime;
            row->get<MakingItemResultItem>()->Show(results_[place], recipe_->MakeResultCount, isNew);
            onClick(row, eUISoundCommon::Confirm, touched);
        }));
}

void MakingItemResultPanel::Opened(const Arguments& asked) {
    constexpr uint32_t nothingText = 10003908;
    SoundMgr::PlayTableSound("Direct_AccStr_03", eSoundLayer::All);
    recipe_ = asked.recipe;
    results_ = resultsOf(*recipe_, asked.results);
    // With nothing to show, or a product that has no row in its table, the player gets a message
    // and Present never starts.
    if (results_.empty() || !thingOf(recipe_->MakeResultType, recipe_->MakeResultItemID).hasRow()) {
        refuseWith(nothingText);
        return Close();
    }
    // The order is settled once, before the first row shows; Present and the row callback then
    // index results_ by place.
    shuffle(results_);
    Reveal(0);
    CloseButton->setActive(false);
    start(Present());
}

size_t MakingItemResultPanel::countOf(eCreateResult outcome) const {
    return size_t(std::count_if(results_.begin(), results_.begin() + ptrdiff_t(shown_),
                                [&](const CraftResult& result) { return result.outcome == outcome; }));
}

// shown_ has to change first, because countOf and the row callback read it. The count must not
// exceed results_.size(), or countOf would run past the end.
void MakingItemResultPanel::Reveal(size_t count) {
    shown_ = count;
    for (size_t i = 0; i < TotalLabels.size(); ++i)
        TotalLabels[i]->setText(std::to_string(countOf(eCreateResult(i))));
    list_->ResizeInPlace(count);
}

Routine MakingItemResultPanel::Present() {
    constexpr std::string_view sounds[] = {"Direct_Create_02", "Direct_Create_01", "Direct_Create_03"};
    constexpr float pause = 0.5f;
    // Dragging is off during the playback, as ScrollToNewest sets the position itself on each
    // frame.
    ResultScrollView->setEnabled(false);
    co_await seconds(pause);
    // Touches have no effect before this point. Up to four results stay in Delay until the end and
    // can't be skipped: four rows take the first pause plus four more, about 2.5 seconds.
    if (results_.size() > kRowsInView) Process = eProcess::NotSkipTime;
    while (shown_ < results_.size()) {
        Reveal(shown_ + 1);
        SoundMgr::PlayTableSound(sounds[size_t(results_[shown_ - 1].outcome)], eSoundLayer::All);
        // Process can change during the waits below. A touch there still lets the next row appear
        // with its sound, and only then does the loop end and the rest come at once.
        if (Process == eProcess::SkipTime) break;
        if (shown_ > kRowsInView) co_await ScrollToNewest();
        co_await seconds(pause);
    }
    // Set before the last Reveal, so that the rows it fills in don't count as new.
    Process = eProcess::ClosingTime;
    Reveal(results_.size());
    ResultScrollView->setDragAmount(0, 1);
    ResultScrollView->setEnabled(true);
    CloseButton->setActive(true);
}

Routine MakingItemResultPanel::ScrollToNewest() {
    constexpr float duration = 0.25f;
    // Needs more than kRowsInView rows, else the subtraction wraps or the division is by zero.
    // Drag amounts are a share of the hidden rows, so the former end lies at (hidden - 1) /
    // hidden: with six rows, two are hidden and the view glides from 0.5 to 1.
    const auto hidden = float(shown_ - kRowsInView);  // rows
    for (float time = 0; time < duration; time += Time::frame()) {
        ResultScrollView->setDragAmount(0, (hidden - 1 + time / duration) / hidden);
        co_await nextFrame();
    }
    // The loop stops short of the full duration, so the exact end is set here.
    ResultScrollView->setDragAmount(0, 1);
}

void MakingItemResultPanel::OnClickButton() {
    if (Process == eProcess::NotSkipTime) Process = eProcess::SkipTime;
    // The touch that asks for the skip returns here as well, so it can't also close the panel;
    // further touches do nothing until Present reaches ClosingTime.
    if (Process != eProcess::ClosingTime) return;
    constexpr float showTime = 4;
    // By now all results are shown, so countOf covers every failed attempt and not just part of
    // them.
    if (const auto consolation = consolationFor(*recipe_, countOf(eCreateResult::Fail)))
        UIMgr::ShowToastErrorMessagePanel(*consolation, showTime);
    Close();
}

}  // namespace halvard
