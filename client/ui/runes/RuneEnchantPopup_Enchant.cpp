/*
 * Runs the enchanting page: it keeps one chosen rune by its key, draws its level, options and
 * price, and sends enchant requests for it. A choice comes from the list, the character's screen
 * or SetRuneData and goes through Choose, which redraws page and list. The single enchant and the
 * automatic one both run as a routine in run_ and share StartEnchant, which checks the rune, sends
 * the request and waits for the answer. While run_ is unfinished isBusy holds, and taps that would
 * change the choice are turned away. ShowResult plays the outcome from the answer's callback.
 */
#include "client/ui/runes/RuneEnchantPopup_Enchant.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/RuneRequests.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/runes/RunePreview.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/runes.h"
#include "client/services/Toasts.h"
#include "client/ui/character/CharacterInfoGroup_Rune.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/runes/AutoRuneEnchantPanel.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/runes/RunePlace.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/HelpPanel.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr uint32_t chooseRuneText = 10003515, topLevelText = 10003517, mainOptionsText = 10003523,
                   subOptionsText = 10003524;

UiBox runeEnchantPage() {
    using namespace hint;
    constexpr uint32_t noRuneText = 91420004, heldText = 91420005, enchantText = 91420006,
                       autoText = 91420007, stopText = 91420008;
    const UiBox top =
        row({part("Place"), column({label("TitleLabel").lines(2), heading("LevelLabel")}).centered()});
    const UiBox options = well({scroll("OptionView", {list<RuneOptionRow>("Options")})}).pad(8).fill();
    const UiBox texts = row({button("RuneMainOptionInfomation", mainOptionsText).width(0).fill().height(38),
                             button("RuneSubOptionInfomation", subOptionsText).width(0).fill().height(38)});
    const UiBox costs = stack({row({part("CostInfo1"), space(), part("CostInfo2")}),
                               label("NoCostLabel", "-").centered().over()})
                            .height(32);
    const UiBox held =
        row("HeldGroup", {note("Held", heldText).noField().right(), part("MyCostInfo").width(150)})
            .height(32);
    return column(
        {top,
         stack({column("ChosenGroup", {options, texts, costs, held}).over(),
                paragraph("EmptyLabel", noRuneText).over()})
             .fill(),
         row({stack({button("AutoEnchantButton", autoText).width(0).over(),
                     dangerButton("StopAutoEnchantButton", stopText).width(0).over().hidden()})
                  .height(theme::buttonSize.y)
                  .fill(),
              mainButton("EnchantButton", enchantText)
                  .width(0)
                  .fill()
                  .holding({icon("RedDotObject", theme::badge, 20).at(Pivot::TopRight, -3).hidden()})})});
}

// All that it lists is bound, so the mark of that is left out.
std::string titleOf(const RuneInfo& rune) {
    constexpr std::string_view boundMark = "(귀속)";
    auto name = UILogic::gradedNameOf(eItemType::eItemType_Rune, rune.Tid, rune.EnchantGrade);
    if (!name) return {};
    // at stays where a mark was erased, so a second mark that closes up to that place is found as
    // well; npos ends the search.
    for (size_t at = 0; (at = name->name.find(boundMark)) != std::string::npos;)
        name->name.erase(at, boundMark.size());
    return name->colored();
}

}  // namespace

COMPONENT(RuneOptionRow)
HINTS(RuneOptionRow, stack({label("TitleLabel").font(theme::smallFont).over(),
                            row({label("NameLabel").font(theme::smallFont).fill(3),
                                 label("ValueLabel").font(theme::smallFont).right().fill(2),
                                 label("NextLabel").font(theme::smallFont).right().fill(3)})
                                .gap(4)
                                .over()})
                         .size(330, 25))

void RuneOptionRow::SetData(const RuneOptionLine& line) {
    // Show passes headings as a name without value or next. The title and the three columns lie
    // over each other, so the unused side gets an empty text.
    const bool isTitle = line.value.empty() && line.next.empty();
    TitleLabel->setText(isTitle ? line.name : "");
    NameLabel->setText(isTitle ? "" : line.name);
    ValueLabel->setText(line.value);
    NextLabel->setText(line.next);
}

COMPONENT(RuneEnchantPopup_Enchant)
HINTS(RuneEnchantPopup_Enchant, runeEnchantPage())

void RuneEnchantPopup_Enchant::onWake() {
    using enum eUISoundCommon;
    onClick(EnchantButton, Confirm, bind<&RuneEnchantPopup_Enchant::StartNormalEnchant>(this));
    onClick(AutoEnchantButton, Confirm, bind<&RuneEnchantPopup_Enchant::ChooseLevel>(this));
    onClick(StopAutoEnchantButton, Close, bind<&RuneEnchantPopup_Enchant::StopAutoEnchant>(this));
    onClick(RuneMainOptionInfomation, Confirm, bind(this, [this] { ShowOptionText(true); }));
    onClick(RuneSubOptionInfomation, Confirm, bind(this, [this] { ShowOptionText(false); }));
    Place->Init(bind(this, [this] {
        if (!isBusy()) Choose({});
    }));
    onEvent<&RuneEnchantPopup_Enchant::ChooseWorn>(this, OnCharacterInfoRuneObjectClick);
    onEvent<&RuneEnchantPopup_Enchant::Show>(this, PresetUpdateEvent, ItemDataUpdateEvent,
                                             BuffUpdateEvent);  // also of bonus hours
}

// The choice

Rec<RuneInfo> RuneEnchantPopup_Enchant::chosenRune() const {
    // Looked up anew at each call, so a rune that has left the inventory gives null while chosen_
    // still holds its key. Callers have to check for null, also after a wait in a routine.
    const auto rune = recordIn<RuneInfo>(chosen_.find());
    return rune && isInInventory(*rune) ? rune : nullptr;
}

void RuneEnchantPopup_Enchant::LateInit() {
    // A stopped run does not get to the end of EnchantUpTo, so the flag is cleared here by hand.
    // The host lists the runes after this call, so no redraw of the list is asked for.
    stop(run_);
    isAutomatic_ = false;
    chosen_ = {};
    Place->Play(nullptr);
    Show();
}

void RuneEnchantPopup_Enchant::SetRuneData(uint64_t gsn) {
    stop(run_);
    isAutomatic_ = false;
    Choose({eItemType::eItemType_Rune, gsn});
}

void RuneEnchantPopup_Enchant::ChooseWorn(const Rec<RuneInfo>& rune) {
    if (!isBusy()) Choose(ItemKey::of(rune));
}

void RuneEnchantPopup_Enchant::Choose(const ItemKey& rune) {
    // The list of this page does not depend on the chosen rune, so its cells are only redrawn to
    // move the mark.
    chosen_ = rune;
    Place->Play(nullptr);
    Show();
    host()->OnCallCurrentPagingCallBack();
}

void RuneEnchantPopup_Enchant::InvenObjectClk(const InvenObject& slot) {
    constexpr uint32_t busyText = 10003516;
    if (isBusy()) return refuseWith(busyText);
    // The first tap chooses the rune and makes its cell and the place glow; a tap on the rune
    // already chosen performs the action that actionOf gives for it.
    if (slot.key() != chosen_) {
        constexpr int listDepth = 230, placeDepth = 260;
        glowOn(slot.object(), listDepth, 2);
        glowOn(Place->object(), placeDepth, 2);
        return Choose(slot.key());
    }
    UILogic::UseItem(UILogic::actionOf(slot.lowMainObject), slot.MainObject);
}

// What it shows

void RuneEnchantPopup_Enchant::Show() {
    constexpr uint32_t offeredUpTo = 8;
    const auto rune = chosenRune();
    const bool canRise = rune && !isAtTopLevel(*rune);
    Place->Show(rune);
    ChosenGroup->setActive(bool(rune));
    EmptyLabel->object()->setActive(!rune);
    AutoEnchantButton->setActive(rune && !isAutomatic_);
    StopAutoEnchantButton->setActive(isAutomatic_);
    // Only the alpha changes, so the button still takes taps: at the top level StartEnchant
    // answers with its own text, and during a run the tap is dropped.
    EnchantButton->get<Widget>()->setAlpha(canRise && !isAutomatic_ ? 1 : 0.45f);
    // Grades 0 to 7 qualify; from 8 on the dot stays off even for a rune in a preset.
    RedDotObject->setActive(rune && rune->EnchantGrade < offeredUpTo &&
                            PresetStore::instance()->EquipCheck(ePresetType::ePresetType_Rune, rune->Gsn));
    TitleLabel->setText("");
    LevelLabel->setText("");
    if (!rune) return;

    TitleLabel->setText(titleOf(*rune));
    const auto row = LowDataMgr::GetSoulInfoInfo(rune->Tid);
    // With a MaxEnchant of 10, grade 8 shows +9 as the next level and grade 9 shows MAX. Without a
    // table row the next level is written as a number.
    const bool isNextTop = row && rune->EnchantGrade + 1 >= row->MaxEnchant;
    LevelLabel->setText(!canRise ? "MAX"
                        : isNextTop
                            ? formatText("+{0}  >  MAX", *rune->EnchantGrade)
                            : formatText("+{0}  >  +{1}", *rune->EnchantGrade, rune->EnchantGrade + 1));

    const RunePreview preview = previewOf(*rune);
    std::vector<RuneOptionLine> lines;
    const auto add = [&](const std::string& title, const std::vector<RuneOptionLine>& part) {
        if (!title.empty()) lines.push_back({formatText("[f4d48c]{0}[-]", title), "", ""});
        lines.insert(lines.end(), part.begin(), part.end());
    };
    add(preview.mainTitle, preview.main);
    // Sub options that come without a title get the general one; when title and options are both
    // empty, nothing is added.
    const bool isPlain = preview.subTitle.empty() && !preview.sub.empty();
    add(isPlain ? GetLocale(subOptionsText) : preview.subTitle, preview.sub);
    Options->Show(lines, &RuneOptionRow::SetData);
    ShowCosts(*rune);
}

void RuneEnchantPopup_Enchant::ShowCosts(const RuneInfo& rune) {
    // At the top level, or where enchantPriceOf finds none, a default RuneStepPrice takes the
    // place of the price and NoCostLabel shows its dash.
    const auto price = isAtTopLevel(rune) ? std::nullopt : enchantPriceOf(rune);
    const auto [first, second] = price.value_or(RuneStepPrice());
    CostInfo1->SetPrice(first.item, first.count);
    CostInfo2->SetPrice(second.item, second.count);
    NoCostLabel->object()->setActive(!price);
    HeldGroup->setActive(second.item != 0);
    if (second.item) MyCostInfo->Init(second.item, second.held());
}

void RuneEnchantPopup_Enchant::ShowOptionText(bool isMain) {
    const auto rune = chosenRune();
    if (!rune) return refuseWith(chooseRuneText);
    const auto row = LowDataMgr::GetSoulInfoInfo(rune->Tid);
    const auto option = LowDataMgr::GetSoulMainOptionGroupInfo(rune->MainOptionId);
    const uint32_t main = option ? option->MainOptionInfoLocale : 0, sub = row ? row->SubOptionInfoLocale : 0;
    const uint32_t text = isMain ? main : sub;
    UIMgr::Open<HelpPanel>(
        {GetLocale(isMain ? mainOptionsText : subOptionsText), text ? GetLocale(text) : ""});
}

void RuneEnchantPopup_Enchant::ShowResult(const ResRuneEnchant& result) {
    // ChangeRuneInfo may be absent; a success then plays the ordinary sound.
    const bool isTop = result.ChangeRuneInfo && isAtTopLevel(*result.ChangeRuneInfo);
    SoundMgr::PlayTableSound(!result.Success ? "Direct_RuneStr_01"
                             : isTop         ? "Direct_RuneStr_03"
                                             : "Direct_RuneStr_02",
                             eSoundLayer::All);
    Show();
    Place->Play(result.Success ? Place->SuccessEffect : Place->FailEffect);
    host()->OnCallCurrentPagingCallBack();
}

// Enchanting

void RuneEnchantPopup_Enchant::StartNormalEnchant() {
    if (!isBusy()) run_ = start(EnchantOnce());
}

Routine RuneEnchantPopup_Enchant::EnchantOnce() {
    const Reply<bool> isDone;
    {
        const UIMgr::ShownIndicator indicator;  // a run has none: it can be stopped
        co_await StartEnchant(isDone);
    }
    // The indicator is gone by now. The pause keeps run_ unfinished, so a second tap within 0.7
    // seconds does nothing; a refusal skips it and frees the button at once.
    if (isDone.value()) co_await seconds(0.7f);
}

void RuneEnchantPopup_Enchant::ChooseLevel() {
    const auto rune = chosenRune();
    if (isBusy() || !rune) return;
    if (isAtTopLevel(*rune)) return refuseWith(topLevelText);
    // key is copied when the panel opens. Another rune may be chosen or a run begun before the
    // level comes, so the callback checks isBusy again and chooses its own rune first.
    const Action<uint32_t> begin = bind(this, [this, key = chosen_](uint32_t level) {
        if (isBusy()) return;
        Choose(key);
        run_ = start(EnchantUpTo(level));
    });
    UIMgr::Open<AutoRuneEnchantPanel>({rune, begin});
}

// A refusal has told why it ends.
Routine RuneEnchantPopup_Enchant::EnchantUpTo(uint32_t level) {
    constexpr uint32_t doneText = 10003420;
    isAutomatic_ = true;
    Show();
    bool goesOn = true, hasTried = false;
    // The grade is read again each round, since a failed try is answered too and keeps the loop
    // going. From 3 up to 5, rounds that read 3, 3 and 4 all try, and the one that reads 5 ends
    // the loop.
    while (goesOn && chosenRune() && chosenRune()->EnchantGrade < level) {
        const Reply<bool> isDone;
        co_await StartEnchant(isDone);
        goesOn = isDone.value();
        hasTried = true;
        if (goesOn) co_await seconds(0.6f);
    }
    // hasTried keeps the message away when the rune already had the level and nothing was sent.
    if (goesOn && hasTried) UIMgr::ShowToastMessagePanel(GetLocale(doneText), 1.5f);
    isAutomatic_ = false;
    Show();
}

void RuneEnchantPopup_Enchant::StopAutoEnchant() {
    constexpr uint32_t stoppedText = 10003522;
    // A single enchant leaves isAutomatic_ false and is not stopped here. A request already sent
    // is not taken back: its callback can still show the result while the same rune is chosen.
    if (!isAutomatic_) return;
    stop(run_);
    isAutomatic_ = false;
    Show();
    tellPlayer(stoppedText);
}

Routine RuneEnchantPopup_Enchant::StartEnchant(Reply<bool> isDone) {
    constexpr uint32_t cannotPayText = 10002670;
    // A stopped run may have left a request unanswered. Waiting for it first means that the grade
    // and price below are read after its outcome.
    co_await earlierAnswer<ResRuneEnchant>();
    const auto rune = chosenRune();
    // The refusals return without answering isDone, which both callers then read as false: neither
    // pauses, and the automatic run ends.
    if (!rune) co_return refuseWith(chooseRuneText);
    if (isAtTopLevel(*rune)) co_return refuseWith(topLevelText);
    const auto price = enchantPriceOf(*rune);
    if (!price || !price->isHeld()) co_return refuseWith(cannotPayText);

    const Reply<bool> reply;
    // The result is shown here and not after the wait, so it does not depend on the routine still
    // running. The captured key keeps an answer for an earlier choice from playing on the rune now
    // chosen; the reply gets the outcome either way.
    const auto answered = bind(this, [this, reply, key = chosen_](const Outcome<ResRuneEnchant>& outcome) {
        reply(outcome);
        if (outcome && key == chosen_ && running()) ShowResult(*outcome.reply);
    });
    MClient::RuneEnchant(rune->Gsn, answered);
    // True means that the request was answered, not that the enchant succeeded; Success only
    // decides the sound and the effect.
    isDone(co_await answerOf(reply, UILogic::Wait::Silent));
}

}  // namespace halvard
