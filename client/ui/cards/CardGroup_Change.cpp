/*
 * Shows a list of cards beside the model, description and sources of the chosen one, and lets the
 * player use, cancel or extract. SelectTid ties it together: a click or a reset sets it, Refresh
 * fills the grid by it, and SlotUpdate then draws the details and decides which button shows.
 * Using and cancelling both end in Summon, where a Tid of 0 cancels. Extracting asks the player
 * first, then the server, and starts the list over on success. A routine keeps the cooldown and
 * the time of a lent card up to date.
 */
#include "client/ui/cards/CardGroup_Change.h"

#include <algorithm>
#include <cmath>

#include "client/data/Locale.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/cards/CardDescription.h"
#include "client/ui/cards/CardGrid.h"
#include "client/ui/cards/UICollectionInfoPopup.h"
#include "client/ui/cards/UIRenderCamera_Monster.h"
#include "client/ui/iteminfo/SourceButtons.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

UiBox changePage() {
    using namespace hint;
    constexpr uint32_t extractText = 91390018, collectionText = 91390004, cancelText = 91390019,
                       countText = 91390020, timeText = 91390021;
    const UiBox model =
        stack({part("Model").over(), label("SlotCount").outlined().size(160, 30).at(Pivot::TopLeft, 6)})
            .fill();
    const auto fact = [](uint32_t text, std::string_view value) {
        return UiBoxes{caption(text).font(17).tint(theme::dim), label(value).font(17).right()};
    };
    const UiBox details = column({part("Description").fill(), part("Sources"),
                                  row("ExperienceGroup", fact(timeText, "UseLimitTimeLabel")).height(26),
                                  row("CountGroup", fact(countText, "CardCountLabel")).height(26)})
                              .gap(6)
                              .pad(14)
                              .look(theme::raised)
                              .width(336);
    // The three share one place, and SlotUpdate lets at most one show; with no card row none does.
    // Init sets the captions of UseLabel and EmptyLabel to the same text.
    const UiBox use = stack({mainButton("UseButton", byCode("UseLabel")), button("CancelButton", cancelText),
                             button("EmptyButton", byCode("EmptyLabel")).tint({1, 1, 1, 0.45f})});
    return row({part("Cards"),
                column({row({model, details}).fill(),
                        row({button("ExtractButton", byCode("ExtractLabel", extractText)).width(150),
                             button("CollectionInfoButton", collectionText).width(150), space(), use})})
                    .fill()})
        .gap(theme::wideGap);
}

}  // namespace

COMPONENT(CardGroup_Change)
HINTS(CardGroup_Change, changePage())

void CardGroup_Change::Init() {
    using enum eUISoundCommon;
    Cards->Init(kind(), bind<&CardGroup_Change::FillCard>(this),
                bind<&CardGroup_Change::OnClickCardItem>(this),
                bind<&CardGroup_Change::ExtractRefresh>(this));
    for (const auto& label : {UseLabel, EmptyLabel}) label->setText(GetLocale(kind().texts.useTab));
    onClick(UseButton, Confirm, bind<&CardGroup_Change::OnEventUse>(this));
    onClick(CancelButton, Confirm, bind<&CardGroup_Change::OnEventCancel>(this));
    onClick(CollectionInfoButton, "UI_Slot_Align",
            bind<&CardGroup_Change::OnEventCollectionInfoButton>(this));
    onClick(ExtractButton, Confirm, bind<&CardGroup_Change::OnEventExtractButton>(this));
}

void CardGroup_Change::onEnable() {
    start(followTheClock());
}

Routine CardGroup_Change::followTheClock() {
    for (;;) {
        ShowCoolTime();
        // The time of a lent card runs down and it may cease to be usable, so its details and
        // buttons are worked out again on every tick.
        if (const CardData* card = Cards->find(SelectTid); card && card->isUseLimitTime) SlotUpdate();
        co_await seconds(0.5f);
    }
}

// The list

void CardGroup_Change::ExtractRefresh() {
    SelectTid = 0;
    IsSelectReset = true;
    Refresh();
}

void CardGroup_Change::Refresh() {
    auto cards = ListedCards();
    // Lowered as it is read, so one reset serves one Refresh and later ones keep the player's
    // choice. SelectTid has to be settled before the grid is filled, because FillCard marks the
    // card that equals it.
    const bool isReset = std::exchange(IsSelectReset, false);
    if (isReset) SelectTid = cards.empty() ? 0 : cards.front().Tid;
    SlotCount->setText(
        formatText("{0}/{1}", std::ranges::count(cards, true, &CardData::IsGet), cards.size()));
    // The list is given away here and must not be read below. SlotUpdate comes after, as it looks
    // the chosen card up in the grid.
    Cards->Show(std::move(cards), isReset);
    SlotUpdate();
}

std::vector<CardData> CardGroup_Change::ListedCards() const {
    auto cards = GetCardDatas(kind(), {.grade = Cards->grade(), .heldFirst = true, .currentFirst = true});
    // Moves the tutorial card to the front and leaves the others in order: 5, 8, 3 with a
    // TutorialSelectId of 3 becomes 3, 5, 8.
    std::ranges::stable_partition(cards,
                                  [this](const CardData& card) { return card.Tid == TutorialSelectId; });
    return cards;
}

Ref<SceneObject> CardGroup_Change::GetCardItem(uint32_t tid) {
    // Set before the call of ListedCards, which reads it. A Tid that the grid does not hold at
    // present also clears an earlier tutorial card.
    TutorialSelectId = Cards->find(tid) ? tid : 0;
    if (TutorialSelectId == 0) return nullptr;
    Cards->Show(ListedCards(), true);
    const auto item = Cards->itemOf(tid);
    return item ? item->object() : nullptr;
}

void CardGroup_Change::FillCard(const CardData& card, CardItem& item) const {
    item.ShowGetEffect(card.IsGet);
    item.ShowCount(card.Cnt != 0 && !item.isShowLimitSpawnEvent());
    item.SetCount(card.Cnt);
    item.SetSelect(card.Tid == SelectTid);
    item.SetApplication(card.Tid == kind().current());
}

void CardGroup_Change::OnClickCardItem(const CardData& card, CardItem& item) {
    // A second click on the chosen card changes nothing, so the redraw and the effect are skipped.
    if (std::exchange(SelectTid, card.Tid) == card.Tid) return;
    Refresh();
    item.SetSelectEffect(true);
}

// The chosen card

void CardGroup_Change::SlotUpdate() {
    const CardRow row = kind().card(SelectTid);
    // The row comes from the kind, the card from the grid's present list. Either may be lacking,
    // so the parts below test the one they need.
    const CardData* card = Cards->find(SelectTid);
    Description->Show(row);
    Model->Show(kind().type, SelectTid);
    ThingSources sources{.recipe = row.GetMakeItemInfo, .product = row.GetShopTID, .hint = row.GetInfoLocale};
    sources.addDrops(row.DropLocationInfo);
    Sources->Show(sources);

    // The label's parent is the CountGroup row of changePage, so the caption disappears with the
    // number.
    CardCountLabel->object()->parent()->setActive(bool(card));
    ExperienceGroup->setActive(card && card->isUseLimitTime);
    if (card) ShowTimeAndCount(*card);
    const bool isUsable = row && kind().isUsable(row), isCurrent = row && row.Tid == kind().current();
    const bool isOver = row.UseLimitTime != 0 && !isUsable;  // other shapes stay when their last card goes
    UseButton->setActive(isUsable && !isCurrent);
    CancelButton->setActive(isCurrent && !isOver && kind().canBeCancelled);
    // Reads the two buttons just set, so it has to come after them. A lent shape that is current
    // but over gets neither Use nor Cancel, and so shows this one.
    EmptyButton->setActive(row && !UseButton->activeSelf() && !CancelButton->activeSelf());
}

void CardGroup_Change::ShowTimeAndCount(const CardData& card) const {
    constexpr uint32_t countText = 10000167;
    // A lent card is counted as 0 here, whatever its Cnt; its remaining time is what matters.
    CardCountLabel->setText(GetLocale(countText, card.isUseLimitTime ? 0 : card.Cnt));
    UseLimitTimeLabel->setText(UILogic::GetSpawnCardItemRemainTime2(card.EndUseTime - UILogic::serverTime()));
}

void CardGroup_Change::OnEventUse() {
    constexpr uint32_t unknownText = 10003728, isOverText = 10003773;
    const CardRow card = kind().card(SelectTid);
    SoundMgr::PlayTableSound(kind().sounds.on, eSoundLayer::All);
    // Tested again at the press, since a lent card can run out between two ticks of the clock
    // while UseButton still shows. The card is tested first because heldCount needs its Tid.
    if (!card || kind().heldCount(card.Tid) == 0)
        Refuse(kind().texts.useTitle, card ? kind().texts.notHeld : unknownText);
    else if (!kind().isUsable(card))
        refuseWith(isOverText);
    else
        Summon(card.Tid);
}

void CardGroup_Change::OnEventCancel() {
    SoundMgr::PlayTableSound(kind().sounds.off, eSoundLayer::All);
    Summon(0);
}

void CardGroup_Change::Summon(uint32_t tid) {
    // The answer may come when the screen has already closed, so panel() is asked only then. After
    // a failure the screen stays open.
    kind().summon(tid, PresetStore::instance()->CurrentPresetIdx, bind(this, [this](bool isDone) {
                      if (const auto page = panel(); page && isDone) page->Close();
                  }));
}

void CardGroup_Change::OnEventCollectionInfoButton() {
    if (SelectTid) UIMgr::Open<UICollectionInfoPopup>({kind().type, SelectTid});
}

// Extracting

void CardGroup_Change::OnEventExtractButton() {
    const auto& texts = kind().texts;
    const uint32_t lowest = kind().setting("Extract_MinGrade");
    // Goes through the cards the grid now lists. With a lowest grade of 2, a held card of grade 1
    // does not count, while one of grade 3 is enough.
    const bool hasAny = std::ranges::any_of(
        Cards->cards(), [=](const CardData& card) { return card.IsGet && card.Grade >= lowest; });
    if (!hasAny || kind().setting("Extract_ButtonOnOff") == 0) return Refuse(0, texts.noExtract);
    askPlayer(GetLocale(texts.askExtract), bind(this, [this] {
                  kind().extract(bind(this, [this](bool isDone) {
                      if (isDone) OnEventExtractResult();
                  }));
              }));
}

void CardGroup_Change::OnEventExtractResult() {
    constexpr uint32_t chestText = 10004417;
    // Only the redraw needs the screen. The popup below appears even if it has closed, as kind()
    // remembers the last kind it found.
    if (panel()) {
        ExtractRefresh();
        ShowCoolTime();
    }
    const auto openChest = [] {
        if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::CashShop)) return;
        SoundMgr::PlayUISound(eUISoundCommon::Confirm);
        UIShopPanel::OnGachaStorageShotCut();
    };
    UIMgr::ShowPopupPanel("", GetLocale(kind().texts.extracted), GetLocale(chestText), "", {}, openChest);
}

void CardGroup_Change::ShowCoolTime() const {
    constexpr uint32_t extractText = 91390018, secondsText = 512;
    const auto* coolTime =
        GlobalData::instance().CoolTimeData.GetItemCooltimeData(kind().setting("Extract_CoolTimeGroup"));
    // No cooldown data counts as no cooldown, which leaves the button enabled.
    const double left = coolTime ? coolTime->GetRemainTime() : 0;
    ExtractButton->get<TouchArea>()->setEnabled(left <= 0);
    ExtractButton->get<Widget>()->setAlpha(left > 0 ? 0.4f : 1);
    // Rounded up, so 2.3 seconds show as 3 and the text does not reach 0 while the button is still
    // locked.
    ExtractLabel->setText(left > 0 ? formatText("{0:N0}{1}", std::ceil(left), GetLocale(secondsText))
                                   : GetLocale(extractText));
}

}  // namespace halvard
