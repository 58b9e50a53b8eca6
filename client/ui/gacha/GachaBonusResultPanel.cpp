/*
 * Shows the prizes of a bonus game page by page and opens the cards of a page one after another.
 * Init merges the prizes and draws the first page; the page turner calls ShowPage for later turns,
 * which fills the grid with covered items and restarts the opening routine. Once that routine has
 * gone through the last page, the close button appears, and a click on it or Escape ends the
 * panel.
 */
#include "client/ui/gacha/GachaBonusResultPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/ui/gacha/GachaWindow.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/PageTurner.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

UiBox resultItem() {
    using namespace hint;
    const UiBox flash = icon("Effect_BonusResult", "enchant_burst", 170)
                            .at(Pivot::Center)
                            .with<TweenAlpha>([](TweenAlpha& fading) {
                                fading.from = 1, fading.to = 0, fading.duration = 0.4f;
                            });
    const UiBox card = stack({part("Face").scaled(0.86f),
                              label("CntLabel").outlined().right().size(100, 26).at(Pivot::BottomRight, 8)});
    const UiBox name =
        stack({label("NameLabel").font(16).lines(2).centered()}).pad(4, 0).look(theme::sunken).size(118, 40);
    return stack({column("CardOpen", {card, name}).gap(2), flash.hidden()}).size(118, 192);
}

UiBox bonusResults() {
    using namespace hint;
    constexpr uint32_t titleText = 91350013, closeText = 91350003;
    return column(
               {title(titleText).outlined(),
                stack({list<GachaBonusResultItem>("Grid", 8, Pivot::Top, 2)}).height(400),
                row({stack({part("Pages").at(Pivot::Left)}).size(260, 56), space(),
                     stack({mainButton("CloseButton", closeText).at(Pivot::Center).hidden()}).size(200, 56),
                     space(), blank().width(260)})})
        .gap(theme::wideGap)
        .width(1010)
        .at(Pivot::Center);
}

}  // namespace

COMPONENT(GachaBonusResultItem)
HINTS(GachaBonusResultItem, resultItem())
SCREEN(GachaBonusResultPanel, "Gacha/GachaBonusResultPanel")
HINTS(GachaBonusResultPanel, screen(), depth(14), bonusResults())

void GachaBonusResultItem::SetCardData(const GachaPrize& prize) {
    constexpr uint32_t times = 10000489;
    Face->Show(prize);
    NameLabel->setText(prize.name);
    NameLabel->color = Effect_BonusResult->color = UILogic::GetGradeFontColor(int32_t(prize.grade));
    CntLabel->setText(GetLocale(times) + std::to_string(prize.count));
    // An item may be filled again for another page, so both parts are hidden until Open.
    CardOpen->setActive(false);
    Effect_BonusResult->object()->setActive(false);
}

void GachaBonusResultItem::Open() {
    CardOpen->setActive(true);
    UILogic::SetTweenerActive(Effect_BonusResult->object(), true);
}

void GachaBonusResultPanel::Init(const std::vector<GachaPrize>& prizes,
                                 std::shared_ptr<const GachaSource> source, Action<> closed) {
    // Must come before ShowPage, which pages through prizes_ and compares with its last entry.
    prizes_ = merged(prizes);
    source_ = std::move(source);
    closed_ = std::move(closed);
    SoundMgr::StopAMB();
    source_->music("BGM_Gacha_03");
    onClick(CloseButton, bind<&GachaBonusResultPanel::Close>(this));
    Pages->Init(bind(this, [this] {
        source_->miniSound("click");
        ShowPage();
    }));
    ShowPage();
}

void GachaBonusResultPanel::onFrame() {
    if (CloseButton->activeSelf() && GlobalGachaEventManager::EventActive() && input().released(Key::Escape))
        Close();
}

void GachaBonusResultPanel::ShowPage() {
    const auto shown = Pages->Present(prizes_, PageCnt);
    // Told by the last prize: with 20 prizes, page one ends at the 16th and page two at the 20th,
    // which is the last. An empty page counts as last too, which lets an empty list be closed and
    // keeps back() off an empty vector.
    const bool isLast = shown.empty() || shown.back().isSame(prizes_.back());
    Grid->Show(shown, &GachaBonusResultItem::SetCardData);
    // A page may be turned while its cards still open. The old routine has to end first, or two
    // would open items in the same grid.
    stop("Page");
    // The exchange gives the first page the delay of 1 second and later ones 0.
    start("Page", OpenEventUpdate(std::exchange(delay_, 0), isLast));
}

Routine GachaBonusResultPanel::OpenEventUpdate(float Delay, bool isLast) {
    constexpr float pause = 0.1f;
    co_await seconds(Delay);
    // Each card takes two frames, one for each sound, so a full page of 16 takes 32 frames.
    for (const auto& item : Grid->GetItemList<GachaBonusResultItem>()) {
        item->Open();
        source_->sound("Direct_Gacha_19");
        co_await nextFrame();
        source_->sound("Direct_Gacha_20");
        co_await nextFrame();
    }
    co_await seconds(pause);
    // Nothing here hides the button again, so it stays when the player turns back.
    if (isLast) CloseButton->setActive(true);
}

void GachaBonusResultPanel::Close() {
    source_->sound("Direct_Gacha_35");
    endPanel(*this, std::exchange(closed_, {}));
}

}  // namespace halvard
