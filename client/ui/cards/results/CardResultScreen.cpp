/*
 * Shows new cards page by page, keeps track of which have been revealed, and at the end tells the
 * mileage earned. Both Opened methods turn their arguments into ShuffleData and pass them to
 * Present, which shuffles them, works out the mileage and shows the first page. OnEventNextPage
 * fills the grid, and a card reports its end through OnEventEndFunc, which updates the buttons
 * once the page is done. cards_ and isOpen_ share one index, the page times ShowMaxCnt plus the
 * place in the grid, so their order must stay fixed after Present.
 */
#include "client/ui/cards/results/CardResultScreen.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/local/MessageGlobalData.h"
#include "client/ui/cards/CardItem.h"
#include "client/ui/cards/results/CardTurn.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

UiBox cardResult() {
    using namespace hint;
    constexpr uint32_t composedText = 91390010, openText = 91390011, skipText = 91390012,
                       earnedText = 91390013;
    const UiBox pages = row("PageObject", {iconButton("PageMinusButton", theme::leftArrow),
                                           label("PageLabel").centered().width(90),
                                           iconButton("PagePlusButton", theme::rightArrow)})
                            .gap(theme::gap);
    const UiBox mileage = row("MileageObjec", {caption(earnedText).font(18).right().width(330),
                                               picture("MileageIcon", 40), label("MileageCount").width(80)})
                              .gap(theme::gap);
    // The blank of 200 at the right balances the page box at the left and so keeps the main
    // buttons in the middle. Boxes of fixed size hold the parts that come and go, so the rest does
    // not shift.
    return stack({cardStage(), closeButton("CloseButton2").at(Pivot::TopRight, 24),
                  column({title("TitleLabel", composedText),
                          stack({list<UIShuffleCardItem>("CardGrid", 5, Pivot::Center, 2)}).height(420),
                          stack({mileage.at(Pivot::Center).hidden()}).height(44),
                          row({stack({pages.at(Pivot::Left).hidden()}).size(200, 56), space(),
                               stack({mainButton("AllOpenButton", openText).at(Pivot::Center).hidden(),
                                      button("AllSkipButton", skipText).at(Pivot::Center).hidden(),
                                      mainButton("CloseButton", texts::confirm).at(Pivot::Center).hidden()})
                                   .size(200, 56),
                               space(), blank().width(200)})})
                      .gap(theme::wideGap)
                      .width(900)
                      .at(Pivot::Center)});
}

// The item's list of cards, of which those of the draw were taken.
std::vector<uint32_t> drawnFrom(const ItemLowData::ItemInfoInfo& item) {
    constexpr uint32_t cardBoxes[] = {30901, 30902, 30911, 30912, 35100, 35101, 35200, 35201, 36100, 36200};
    std::vector<uint32_t> cards;
    const auto lists = item.CallFunctionID.ids();
    // An item of another type, or one without lists, gives no cards. Of several lists only the
    // first is read.
    if (lists.empty() || !std::ranges::count(cardBoxes, item.ItemType)) return cards;
    // Two steps down: each group of the list names a drop result, whose entries name the cards. A
    // card that occurs twice is listed twice.
    for (const auto group : LowDataMgr::GetResultDropGroupInfos(lists.front()))
        for (const auto result : LowDataMgr::GetGachaDropResultInfos(group->GachaDropResult))
            cards.push_back(result->RewardID);
    return cards;
}

eShuffleType shuffleOf(const ItemLowData::ItemInfoInfo& item) {
    using enum eShuffleType;
    // 2 is with lightning, 1 without; any other value, 0 included, means no special shuffle.
    if (item.GachaShuffleDirecting == 2) return UseItem_RandomLightning;
    return item.GachaShuffleDirecting == 1 ? UseItem_NoLightning : UseItem_None;
}

}  // namespace

COMPONENT(CardResultScreen)
SCREEN(UICardComposePanel, "Popup/Common/UICardComposePanel")
SCREEN(CardComposeResultPanel, "Popup/Common/CardComposeResultPanel")
HINTS(CardResultScreen, screen(), depth(40), cardResult())

void CardResultScreen::Init() {
    using enum eUISoundCommon;
    IsNotOpenSleepPanel = true;
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, Confirm, bind<&CardResultScreen::Close>(this));
    onClick(AllOpenButton, Confirm, bind<&CardResultScreen::OnEventAllOpen>(this));
    onClick(AllSkipButton, Confirm, bind<&CardResultScreen::OnEventAllSkip>(this));
    // Neither button checks its range: on the first page page_ - 1 wraps round to the largest
    // size_t, and OnEventNextPage refuses that just as it refuses a page past the end.
    onClick(PagePlusButton, Click, bind(this, [this] { OnEventNextPage(page_ + 1); }));
    onClick(PageMinusButton, Click, bind(this, [this] { OnEventNextPage(page_ - 1); }));
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
}

void CardResultScreen::Close() {
    fire(GlobalMessageUpdate, eGlobalMessageEventType::CardComposeConfirm);
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);  // a page that closed behind it has left that
    SoundMgr::SetPrevLayer(true, false);
    UIBasePanel::Close();
}

void CardResultScreen::Present(uint32_t grade, std::vector<ShuffleData> cards) {
    // What follows reads the first card, so there must be one. Close also sends its message in
    // this case.
    if (cards.empty()) return Close();
    shuffle(cards);
    // The kind of the first card stands for all, so a draw must not mix kinds.
    const CardKind& kind = CardKind::of(cards.front().CardType);
    const uint32_t first = kind.anyOfGrade(grade).Tid;
    for (ShuffleData& card : cards) card.StartTid = first;
    cards_ = std::move(cards);
    // Sized along with cards_ and before the first page, which already reads it.
    isOpen_.assign(cards_.size(), false);
    // After the move, since mileageOf counts in cards_.
    MileageAddCnt = mileageOf(grade);
    if (const auto item = LowDataMgr::GetItemInfo(kind.mix(grade).GeMileageItemID))
        showSprite(MileageIcon, item->Icon);
    OnEventNextPage(0);
    SoundMgr::PlayTableSound("Direct_PolyCompose_01", eSoundLayer::All);
}

// A card that did not rise above those that were put in has earned some.
uint32_t CardResultScreen::mileageOf(uint32_t grade) const {
    const CardKind& kind = CardKind::of(cards_.front().CardType);
    uint32_t failed = 0;
    // Only compositions count, not cards from an item. A Cnt of 0 is taken as one card, so counts
    // of 0, 1 and 3 make 5 failed ones.
    for (const ShuffleData& card : cards_)
        if (card.ShuffleType == eShuffleType::Compose && kind.card(card.ResultTid).Grade == grade)
            failed += std::max(card.Cnt, 1u);
    return failed * kind.mix(grade).GeMileageItemCount;
}

// Pages

void CardResultScreen::OnEventNextPage(size_t page) {
    constexpr float untilButtons = 0.6f;  // seconds
    if (page >= pageCount()) return;
    page_ = page;
    const size_t first = page * ShowMaxCnt;
    // The last page may be short: of 23 cards, page 2 starts at 20 and takes min(3, 10) = 3.
    const auto items = CardGrid->Refresh<UIShuffleCardItem>(std::min(cards_.size() - first, ShowMaxCnt));
    for (size_t i = 0; i < items.size(); ++i) {
        // Cards already seen are laid out at once when the player pages back. The others report
        // with their index in cards_, not their place in the grid, which starts again at 0 on each
        // page.
        if (isOpen_[first + i])
            items[i]->SimpleInit(cards_[first + i]);
        else
            items[i]->Init(cards_[first + i], bind(this, [this, card = first + i] { OnEventEndFunc(card); }),
                           int(i));
    }
    UpdateButtons();
    // Otherwise the timer of the page before could bring up the AllOpenButton too early on this
    // one.
    cancel("Buttons");
    if (isDone(page)) return;
    // Asked again when the time is up, as the player may have opened all the cards by hand
    // meanwhile.
    after(untilButtons, "Buttons", [this] { AllOpenButton->setActive(!isDone(page_)); });
}

bool CardResultScreen::isDone(size_t page) const {
    const auto first = isOpen_.begin() + ptrdiff_t(page * ShowMaxCnt);
    // Cut off at the end of the list: with 23 cards, page 2 covers 20 to 22 and not up to 29. The
    // page has to exist, or first would lie past the end.
    const auto end = isOpen_.begin() + ptrdiff_t(std::min((page + 1) * ShowMaxCnt, isOpen_.size()));
    return std::all_of(first, end, std::identity());
}

void CardResultScreen::OnEventAllOpen() {
    for (const auto& card : CardGrid->GetItemList<UIShuffleCardItem>()) card->OnEventClickItem();
    AllOpenButton->setActive(false);
    // Cards still turning can be skipped; if all are done by now, there is nothing to skip.
    AllSkipButton->setActive(!isDone(page_));
}

void CardResultScreen::OnEventAllSkip() {
    for (const auto& card : CardGrid->GetItemList<UIShuffleCardItem>()) card->OnEventSkip();
}

void CardResultScreen::OnEventEndFunc(size_t card) {
    isOpen_[card] = true;
    // Not after every card, because UpdateButtons hides the AllOpenButton, which the cards still
    // closed may need.
    if (isDone(page_)) UpdateButtons();
}

void CardResultScreen::UpdateButtons() {
    constexpr float dimmed = 0.39f;
    // Only the look changes: a dimmed button can still be clicked, and OnEventNextPage then does
    // nothing.
    const auto dim = [=](const Ref<SceneObject>& button, bool leads) {
        button->get<Widget>()->setAlpha(leads ? 1 : dimmed);
    };
    // Closing and mileage wait for all pages, while paging needs only the current one done. So the
    // player cannot leave a page with unopened cards, and a single page has no page buttons.
    const bool isEnd = std::ranges::all_of(isOpen_, std::identity());
    AllOpenButton->setActive(false);
    AllSkipButton->setActive(false);
    CloseButton->setActive(isEnd);
    MileageObjec->setActive(isEnd && MileageAddCnt != 0);
    MileageCount->setText(std::to_string(MileageAddCnt));
    PageObject->setActive(isDone(page_) && pageCount() > 1);
    PageLabel->setText(formatText("{0}/{1}", page_ + 1, pageCount()));
    dim(PageMinusButton, page_ > 0);
    dim(PagePlusButton, page_ + 1 < pageCount());
}

// What they are opened with

void UICardComposePanel::Opened(const Arguments& asked) {
    std::vector<ShuffleData> cards;
    for (const HeldCard& gained : asked.gained)
        cards.push_back({.ResultTid = gained.Tid,
                         .CardType = asked.type,
                         .ShuffleType = eShuffleType::Compose,
                         .Cnt = gained.Cnt});
    Present(asked.grade, std::move(cards));
}

void CardComposeResultPanel::Opened(const Arguments& asked) {
    constexpr uint32_t summonedText = 91390014;
    ShuffleData card{.CardType = asked.type, .ShuffleType = asked.shuffle};
    const auto item = LowDataMgr::GetItemInfo(asked.item);
    // UseItem is replaced by the shuffle that the item asks for; any other shuffle is passed on as
    // it came. An unknown item gives UseItem_None and no list.
    if (card.ShuffleType == eShuffleType::UseItem) {
        TitleLabel->setText(GetLocale(summonedText));
        card.ShuffleType = item ? shuffleOf(*item) : eShuffleType::UseItem_None;
        if (item) card.DummyList = drawnFrom(*item);
        // The best grade that could have been drawn, not that of the cards gained: grades 2, 5 and
        // 3 in the list make 5.
        for (uint32_t decoy : card.DummyList)
            card.MaxGrade = std::max(card.MaxGrade, CardKind::of(card.CardType).card(decoy).Grade);
    }
    std::vector<ShuffleData> cards;
    // One card serves as the pattern: the copies differ only in ResultTid.
    for (uint32_t tid : asked.cards) {
        card.ResultTid = tid;
        cards.push_back(card);
    }
    Present(asked.grade, std::move(cards));
}

}  // namespace halvard
