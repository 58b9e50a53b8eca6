/*
 * Lets the player put cards into presets, take them out, or fill and empty them together. A click
 * either changes the current choice and redraws through Refresh, or ends in a request. Requests go
 * from Put or the two buttons through PutAll to PutOneByOne, which sends them in turn and redraws
 * after the last answer. While it runs, putting_ makes clicks on cards and slots do nothing and
 * PutAll refuse new work.
 */
#include "client/ui/cards/CardGroup_Preset.h"

#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/requests/AnswerOf.h"
#include "client/services/Toasts.h"
#include "client/ui/cards/CardDescription.h"
#include "client/ui/cards/CardGrid.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

UiBox presetSlot() {
    using namespace hint;
    const UiBox number = stack({stack("NumSpriteOn").look(theme::whiteDisc).tint(theme::gold).over(),
                                label("NumLabel").font(18).centered().over()})
                             .size(30)
                             .look(theme::roundFace);
    return column({stack({part("CardSlot").over(), highlight("SelectObject"), number.at(Pivot::TopRight, 6)})
                       .size(132, 172)
                       .look(theme::slot),
                   label("NameLabel").font(17).centered().height(24),
                   label("StateLabel").font(17).centered().height(24).tint(theme::gold)})
        .gap(4)
        .width(190)
        .align(Pivot::Top)
        .touchable();
}

UiBox presetPage() {
    using namespace hint;
    constexpr uint32_t autoText = 91390015, releaseText = 91390022, noticeText = 91390023;
    // One slot is made for each preset, in order, so an index into SlotArr is also the preset's
    // number.
    return row({part("Cards"),
                column({row({space(), row(times(int(cardPresetCount), part("Slot_{0}").as("SlotArr"))),
                             space()}),
                        stack({part("SelectInfo").over(12),
                               paragraph("NoticeSelectCardInfo", noticeText).tint(theme::dim).over()})
                            .fill()
                            .look(theme::raised),
                        row({space(), button("AllUnRegisteButton", releaseText),
                             mainButton("AutoRegisteButton", autoText)})})
                    .gap(theme::wideGap)
                    .fill()})
        .gap(theme::wideGap);
}

}  // namespace

COMPONENT(UIPolymorphGroup_PresetSlot)
HINTS(UIPolymorphGroup_PresetSlot, presetSlot())
COMPONENT(CardGroup_Preset)
HINTS(CardGroup_Preset, presetPage())

void UIPolymorphGroup_PresetSlot::SetData(const Data& data) {
    constexpr uint32_t takeOutText = 10000143, swapText = 10000470, putInText = 10000169;
    const bool isFilled = data.Tid != 0;
    // The text says what the next click on this slot will do. A chosen slot offers to take its
    // card out, or says nothing if it is empty. With a card chosen, a filled slot offers a swap
    // and an empty one offers to put it in. 0 stands for no text.
    const uint32_t state = data.IsSlotSelect   ? (isFilled ? takeOutText : 0)
                           : data.IsCardSelect ? (isFilled ? swapText : putInText)
                                               : 0;
    SelectObject->setActive(data.IsSlotSelect || data.IsCardSelect);
    StateLabel->setText(state ? GetLocale(state) : "");
    NumSpriteOn->setActive(isFilled);
    NumLabel->color = isFilled ? rgb(40, 36, 30) : theme::plain;
    CardSlot->object()->setActive(isFilled);
    NameLabel->setText("");
    if (!isFilled) return;
    // Init must come before the next two lines, because it loads the CardName and Grade they read.
    CardSlot->Init(data.Tid, data.CardType);
    NameLabel->setText(CardSlot->CardName);
    NameLabel->color = UIConstants::GradeBGFontColor[CardSlot->Grade];
}

void CardGroup_Preset::Init() {
    Cards->Init(kind(), bind<&CardGroup_Preset::FillCard>(this),
                bind<&CardGroup_Preset::OnClickCardItem>(this), bind(this, [this] {
                    // The old choice is dropped before the redraw, and the flag makes the next
                    // Refresh pass true to the grid once.
                    ClearData();
                    IsSelectReset = true;
                    Refresh();
                }));
    for (uint32_t preset = 0; preset < cardPresetCount; ++preset) {
        SlotArr[preset]->NumLabel->setText(std::to_string(preset + 1));
        // The card lies over the slot and is touchable itself, so both get the same handler.
        for (const auto& area : {SlotArr[preset]->object(), SlotArr[preset]->CardSlot->object()})
            onClick(area, bind(this, [this, preset] { OnClickSlot(preset); }));
    }
    onClick(AllUnRegisteButton, "Item_Drop_ETC", bind(this, [this] {
                std::vector<PresetChoice> choices;
                // Only filled presets are asked to change. With cards in presets 0 and 2 the list
                // is {0, 0} and {2, 0}, where card 0 empties a preset. If all are empty, PutAll
                // gets an empty list and does nothing.
                for (uint32_t preset = 0; preset < cardPresetCount; ++preset)
                    if (cardInPreset(kind(), preset)) choices.push_back({preset, 0});
                PutAll(std::move(choices));
            }));
    onClick(AutoRegisteButton, eUISoundCommon::Confirm,
            bind(this, [this] { PutAll(cardsForEmptyPresets(kind())); }));
}

// A card id of 0 means no card, but preset 0 is a real one, so the slot needs its own value for
// "none".
void CardGroup_Preset::ClearData() {
    SelectTid = LastSelectTid = 0;
    SelectSlotId = none;
}

void CardGroup_Preset::Refresh() {
    // The exchange reads the flag and lowers it in one step, so later redraws pass false until it
    // is raised again.
    Cards->Show(GetCardDatas(kind(), {.grade = Cards->grade(), .isHeld = true}),
                std::exchange(IsSelectReset, false));
    for (uint32_t preset = 0; preset < cardPresetCount; ++preset)
        SlotArr[preset]->SetData({.CardType = kind().type,
                                  .Tid = cardInPreset(kind(), preset),
                                  .IsSlotSelect = preset == SelectSlotId,
                                  .IsCardSelect = SelectTid != 0});
    // Either the description or the notice is visible, depending on whether a row was found.
    const CardRow described = kind().card(LastSelectTid);
    SelectInfo->object()->setActive(bool(described));
    NoticeSelectCardInfo->setActive(!described);
    SelectInfo->Show(described);
}

void CardGroup_Preset::FillCard(const CardData& card, CardItem& item) const {
    item.SetSelect(card.Tid == SelectTid);
    for (uint32_t preset = 0; preset < cardPresetCount; ++preset) {
        // The search goes on after a match, since the same card may be in several presets and gets
        // a mark for each.
        if (cardInPreset(kind(), preset) != card.Tid) continue;
        item.PresetObject->setActive(true);
        item.SetPresetInfo(preset);
    }
}

// The player's choices

void CardGroup_Preset::OnClickCardItem(const CardData& card, CardItem& item) {
    constexpr uint32_t isOverText = 10003773;
    if (!putting_.done()) return;
    // A card whose time is nearly over can't be newly chosen, but the chosen one may still be
    // taken back.
    if (SelectTid != card.Tid && !item.isSpawnPossibleCheck()) return refuseWith(isOverText);
    // The slot was chosen first, so this click completes the pair and no card choice is kept.
    if (SelectSlotId != none) return Put(SelectSlotId, card.Tid, Ref(&item));
    // Must be read before ClearData, which sets SelectTid to 0.
    const bool isTakenBack = SelectTid == card.Tid;
    ClearData();
    if (!isTakenBack) SelectTid = LastSelectTid = card.Tid;
    Refresh();
    if (!isTakenBack) item.SetSelectEffect(true);
}

// With a card chosen, the click puts it here. Otherwise a second click on the same slot takes its
// card out, or just drops the choice if the slot is empty. A first click chooses the slot and
// describes the card it holds.
void CardGroup_Preset::OnClickSlot(uint32_t preset) {
    if (!putting_.done()) return;
    const uint32_t held = cardInPreset(kind(), preset);
    const bool isChosen = SelectSlotId == preset;
    SoundMgr::PlayTableSound(SelectTid && !held ? "UI_ConfirmBtn"
                             : isChosen         ? "Item_Drop_ETC"
                                                : "UI_Tab",
                             eSoundLayer::All);
    if (SelectTid) return Put(preset, SelectTid, SlotArr[preset]->CardSlot);
    ClearData();
    if (isChosen && held) return Put(preset, 0, nullptr);
    if (!isChosen) SelectSlotId = preset, LastSelectTid = held;
    Refresh();
}

// Requests

void CardGroup_Preset::Put(uint32_t preset, uint32_t card, const Ref<CardItem>& shining) {
    // The card number came in by value, so clearing SelectTid here does not change it.
    ClearData();
    // The preset already holds this card, so a redraw is enough and no request is sent.
    if (cardInPreset(kind(), preset) == card) return Refresh();
    PutAll({{preset, card}}, shining);
}

void CardGroup_Preset::PutAll(std::vector<PresetChoice> choices, const Ref<CardItem>& shining) {
    if (putting_.done() && !choices.empty()) putting_ = start(PutOneByOne(std::move(choices), shining));
}

// Both parameters are taken by value because the routine goes on after its caller has returned.
Routine CardGroup_Preset::PutOneByOne(std::vector<PresetChoice> choices, Ref<CardItem> shining) {
    bool isDone = false;
    for (const PresetChoice& choice : choices) {
        const Reply<bool> isPut;
        kind().summon(choice.card, choice.preset, isPut);
        // Each answer is awaited before the next request. Only the last result is kept, which for
        // a single choice from Put is its own result and decides the flash.
        isDone = co_await answerOf(isPut);
    }
    ClearData();
    Refresh();
    if (isDone && shining) shining->SetSelectEffect(true);
}

}  // namespace halvard
