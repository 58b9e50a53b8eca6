/*
 * Shows the books of a mix as cards and leads the player through a fixed run of steps. Opened
 * deals the cards and starts the routine StartSkillBookMix, which shows the cards one after
 * another, waits for a touch and then opens the plain ones. CurrentMixProcess is the state that
 * the routine, the touches and the button share: a touch moves the routine on, turns a card or
 * closes the screen, depending on it. Each card that ends its turning calls back to AllOpenCheck,
 * which ends the run once all cards lie open.
 */
#include "client/ui/enchant/EquipmentEnchantResult_SkillBook.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/services/Random.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

using enum eUISoundCommon;

UiBox bookCard() {
    using namespace hint;
    // Starts hidden and fades from full to nothing. The card switches it on twice: when its back
    // appears and again when it opens.
    const UiBox shine = icon("Effect_Success", "enchant_burst", 190)
                            .at(Pivot::Center)
                            .tint(theme::gold)
                            .with<TweenAlpha>([](TweenAlpha& fading) { fading.from = 1, fading.to = 0; })
                            .hidden();
    return column({stack({icon("GradeSprite", "item_plate", 0).over(3).hidden(),
                          picture("IconSprite", 84).at(Pivot::Center).hidden(),
                          icon("NormalBackSprite", "enchant_cover", 0).over().hidden(),
                          icon("HighGradeBackSprite", "enchant_cover", 0).over().tint(theme::gold).hidden(),
                          shine})
                       .size(120, 150)
                       .look(theme::slot),
                   label("ItemNameLabel").font(16).centered().size(130, 24)})
        .size(136, 184)
        .touchable();
}

UiBox bookResult() {
    using namespace hint;
    constexpr uint32_t titleText = 10003422, touchText = 91360005, allText = 91360027;
    return stack({shade("ClickButton").tint(EnchantResultScreen::darkness),
                  column({title(titleText),
                          list<EquipmentEnchantResult_SkillBookItem>("SkillBookItems", 5, Pivot::Top, 2),
                          stack({label("TouchInfomationLabel", touchText).centered().hidden()}).height(36),
                          row({space(), mainButton("AllOpenButton", allText).hidden(), space()}).height(56)})
                      .gap(theme::wideGap)
                      .width(900)
                      .at(Pivot::Center)});
}

}  // namespace

COMPONENT(EquipmentEnchantResult_SkillBookItem)
HINTS(EquipmentEnchantResult_SkillBookItem, bookCard())
SCREEN(EquipmentEnchantResult_SkillBook, "Popup/EnchantResult/EquipmentEnchantResult_SkillBook")
HINTS(EquipmentEnchantResult_SkillBook, depth(40), bookResult())

// A card

void EquipmentEnchantResult_SkillBookItem::OnInit(Row<ItemLowData::ItemInfoInfo> book, bool isHigher,
                                                  const Icons& icons, Action<> opened) {
    CurItemInfo = book;
    isSuccess = book && isHigher;
    // A book without a row has nothing to show, so it counts as open from the start. Otherwise
    // AllOpenCheck would wait for it forever.
    isEndCardShuffleProcess = !book;
    reel_ = icons;
    shuffle(reel_);
    EndCallBack = opened;
    ItemNameLabel->setText("");
}

void EquipmentEnchantResult_SkillBookItem::ShowCardBackEffect() {
    NormalBackSprite->setActive(bool(CurItemInfo));
    Effect_Success->setActive(bool(CurItemInfo));
}

void EquipmentEnchantResult_SkillBookItem::ShowCardBack2Effect() {
    if (!CurItemInfo) return;
    // Switched off here so that Open can switch it on anew for the book itself.
    Effect_Success->setActive(false);
    NormalBackSprite->setActive(false);
    HighGradeBackSprite->setActive(isSuccess);
    SoundMgr::PlayTableSound(isSuccess ? "Direct_SkillBook_05" : "Direct_SkillBook_04", eSoundLayer::All);
    // A plain book opens at once and without EndCallBack; StartSkillBookMix calls AllOpenCheck
    // itself after the last card.
    if (!isSuccess) Open();
}

void EquipmentEnchantResult_SkillBookItem::Open() {
    UIMgr::SetSprite(IconSprite, CurItemInfo->Icon);
    IconSprite->object()->setActive(true);
    GradeSprite->object()->setActive(true);
    GradeSprite->color = UILogic::GetGradeBgColor(CurItemInfo->ItemGrade);
    ItemNameLabel->setText(GetLocale(CurItemInfo->MixNameLocale));
    ItemNameLabel->color = UILogic::GetGradeFontColor(CurItemInfo->ItemGrade);
    Effect_Success->setActive(true);
    isEndCardShuffleProcess = true;
}

// Does nothing for a card that is plain, already turning or open, so callers may ask without harm
// to a running turn.
void EquipmentEnchantResult_SkillBookItem::ShowCardFrontEffect(bool playsSounds) {
    if (canBeTurned()) start(StartMovingSkillBookAnim(playsSounds));
}

// Ever slower, until it stops at the book.
Routine EquipmentEnchantResult_SkillBookItem::StartMovingSkillBookAnim(bool playsSounds) {
    constexpr int ItemCount = 12;
    // Set before the first wait, so that a second touch during the 0.3 seconds can't start another
    // turn of the same card.
    isTurning_ = true;
    co_await seconds(0.3f);
    HighGradeBackSprite->setActive(false);
    IconSprite->object()->setActive(true);
    // Eleven pictures pass, i from 0 to 10, and the wait after each grows from 0.05 to 0.25
    // seconds, about 1.65 seconds in all. The modulo lets a short reel repeat: with 4 pictures, i
    // = 5 shows number 1. With an empty reel just the waits remain.
    for (int i = 0; i + 1 < ItemCount; ++i) {
        if (!reel_.empty()) UIMgr::SetSprite(IconSprite, reel_[size_t(i) % reel_.size()]);
        if (playsSounds) SoundMgr::PlayTableSound("Direct_SkillBook_07", eSoundLayer::All);
        co_await seconds(0.05f + 0.02f * float(i));
    }
    if (playsSounds) SoundMgr::PlayTableSound("Direct_SkillBook_09", eSoundLayer::All);
    // Open marks the card as done, so it must come before EndCallBack; AllOpenCheck would
    // otherwise still find this card closed.
    Open();
    EndCallBack();
}

// The screen

void EquipmentEnchantResult_SkillBook::Init() {
    EnchantResultScreen::Init();
    onClick(AllOpenButton, Confirm, bind<&EquipmentEnchantResult_SkillBook::OnAllOpen>(this));
}

void EquipmentEnchantResult_SkillBook::Opened(const Arguments& asked) {
    EndCallBack = asked.closed;
    SoundMgr::PlayTableSound("Direct_SkillBook_03", eSoundLayer::All);
    // The cards must be in place before the routine starts, as it walks through cards_, and
    // AllOpenCheck reads them too.
    cards_ = Deal(asked.mixedGrade, asked.books);
    start(StartSkillBookMix());
}

EquipmentEnchantResult_SkillBook::Cards EquipmentEnchantResult_SkillBook::Deal(
    uint32_t mixedGrade, const std::vector<uint32_t>& books) {
    constexpr int shortLine = 5;
    // The highest grade that any mix in the table takes. It limits the grades asked for the reel
    // and decides below which books count as higher.
    uint32_t highest = 0;
    for (auto mix : ItemLowData::SkillBookMixInfoList)
        highest = std::max<uint32_t>(highest, mix->ConditionItemGrade);
    const auto icons =
        LowDataMgr::GetSkillBookIconNameList_ItemGrade_MixOnly(mixedGrade, std::min(mixedGrade + 1, highest));
    const int count = int(books.size());
    // Up to five cards stay on one line. More are split over two, the upper one taking the odd
    // card: 7 books give (7 + 1) / 2 = 4, so 4 and 3.
    SkillBookItems->Grid->maxPerLine = count <= shortLine ? shortLine : (count + 1) / 2;
    const auto cards = SkillBookItems->Refresh<EquipmentEnchantResult_SkillBookItem>(books.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto book = LowDataMgr::GetItemInfo(books[i]);
        // With mixedGrade 3 and highest 5, a book of grade 4 must be turned by hand and one of
        // grade 3 opens by itself. A book of the highest grade counts as higher even when the
        // mixed ones had that grade too.
        const bool isHigher = book && (book->ItemGrade > mixedGrade || book->ItemGrade == highest);
        cards[i]->OnInit(book, isHigher, icons, bind<&EquipmentEnchantResult_SkillBook::AllOpenCheck>(this));
        onClick(cards[i]->object(), bind(this, [this, card = cards[i]] { Tap(card); }));
    }
    return cards;
}

Routine EquipmentEnchantResult_SkillBook::StartSkillBookMix() {
    constexpr float term = 0.1f, pause = 0.2f;
    co_await seconds(pause);
    for (const auto& card : cards_) {
        SoundMgr::PlayTableSound("Direct_SkillBook_01", eSoundLayer::All);
        card->ShowCardBackEffect();
        co_await seconds(term);
    }
    TouchInfomationLabel->object()->setActive(true);
    co_await seconds(0.5f);
    // From here on a touch counts. Before this the state is Init, for which OnClickButton does
    // nothing.
    CurrentMixProcess = eMixProcess::FirstCardClick;
    // OnClickButton ends this wait by setting FirstCardOpening, which also keeps further touches
    // without effect while the cards open.
    co_await until([this] { return CurrentMixProcess != eMixProcess::FirstCardClick; });
    TouchInfomationLabel->object()->setActive(false);
    for (const auto& card : cards_) {
        card->ShowCardBack2Effect();
        co_await seconds(term);
    }
    co_await seconds(pause);
    CurrentMixProcess = eMixProcess::SecondCardClick;
    AllOpenButton->setActive(true);
    // Needed when no card has to be turned: then no EndCallBack will ever come, and this call ends
    // the run and hides the button again. An empty list of books ends here as well.
    AllOpenCheck();
}

// Runs after each turned card and once from StartSkillBookMix. It returns early while any card is
// closed; the last one to open sets End, from which a touch closes the screen.
void EquipmentEnchantResult_SkillBook::AllOpenCheck() {
    if (!std::ranges::all_of(cards_, [](const auto& card) { return card->isEndCardShuffleProcess; })) return;
    CurrentMixProcess = eMixProcess::End;
    AllOpenButton->setActive(false);
    TouchInfomationLabel->setText(GetLocale(texts::tapToContinue));
    TouchInfomationLabel->object()->setActive(true);
}

void EquipmentEnchantResult_SkillBook::Tap(const Ref<EquipmentEnchantResult_SkillBookItem>& card) {
    // Cards take their touches themselves, so outside the turning step they pass them on as if the
    // background had been touched.
    if (CurrentMixProcess != eMixProcess::SecondCardClick) return OnClickButton();
    if (!card->canBeTurned()) return;
    SoundMgr::PlayTableSound("Direct_SkillBook_06", eSoundLayer::All);
    card->ShowCardFrontEffect(true);
}

void EquipmentEnchantResult_SkillBook::OnClickButton() {
    if (CurrentMixProcess == eMixProcess::FirstCardClick) CurrentMixProcess = eMixProcess::FirstCardOpening;
    if (CurrentMixProcess == eMixProcess::End) Close();
}

void EquipmentEnchantResult_SkillBook::OnAllOpen() {
    if (CurrentMixProcess != eMixProcess::SecondCardClick) return;
    // Leaving SecondCardClick blocks single touches and a second press of this button. The cards
    // still report to AllOpenCheck, which doesn't depend on the state.
    CurrentMixProcess = eMixProcess::SecondCardOpening;
    SoundMgr::PlayTableSound("Direct_SkillBook_06", eSoundLayer::All);
    bool isFirst = true;
    // The flag is spent on the first card that really turns, so one card plays the reel sounds for
    // all. Cards that the player has already set turning are passed over and end by themselves.
    for (const auto& card : cards_)
        if (card->canBeTurned()) card->ShowCardFrontEffect(std::exchange(isFirst, false));
}

}  // namespace halvard
