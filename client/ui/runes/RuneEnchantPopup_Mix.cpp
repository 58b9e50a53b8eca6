/*
 * Runs the mixing page: a main and a sub rune are chosen by tapping the list, and a mix sends both
 * and brings either a new rune or a failure. The keys main_ and sub_ hold the choice; Choose sets
 * both together, lists the runes anew and redraws the page. Mix runs as a routine in run_: it
 * plays the charge, checks the runes again, sends the request, waits until the result window is
 * closed and only then changes the choice. Until it ends, isBusy turns taps on the runes away.
 */
#include "client/ui/runes/RuneEnchantPopup_Mix.h"

#include "client/data/Locale.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/RuneRequests.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/net/protocol/runes.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/ui/runes/RuneEnchantPopupPanel.h"
#include "client/ui/runes/RunePlace.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr uint32_t notFreeText = 10003520;

UiBox runeMixPage() {
    using namespace hint;
    constexpr uint32_t mixText = 10003525;
    const auto place = [](std::string_view rune, std::string_view name) {
        return column({row({space(), part(rune), space()}), label(name).font(17).lines(3).centered()});
    };
    const UiBox result =
        column("MixResultGroup", {space(), title("TitleResult").centered(),
                                  place("ResultRune", "ResultLabel"), space(), answer("ResultConfirmButton")})
            .pad(14)
            .look(theme::window)
            .touchable()
            .layer()
            .over()
            .hidden();
    return column({space(),
                   row({place("MainRune", "MainLabel").fill(), icon("Plus", theme::plus, 30).noField(),
                        place("SubRune", "SubLabel").fill()}),
                   space(), paragraph("RuneMixNoticeLabel"), space(),
                   mainButton("UpgradeButton", mixText).width(0), result});
}

Rec<RuneInfo> runeOf(const ItemKey& key) {
    return recordIn<RuneInfo>(key.find());
}

std::string fullNameOf(const Rec<RuneInfo>& rune) {
    const auto name =
        rune ? UILogic::gradedNameOf(eItemType::eItemType_Rune, rune->Tid, rune->EnchantGrade) : std::nullopt;
    if (!name) return {};
    return UILogic::GetGradeName(
        name->grade, formatText("[{0}] {1}", UILogic::GetGradeName(name->grade, false), name->name));
}

// Null runes and a main rune without a mixing rule give false, so a caller may dereference both
// runes once this is true.
bool fitTogether(const Rec<RuneInfo>& main, const Rec<RuneInfo>& sub) {
    const auto rule = main ? mixRuleOf(*main) : nullptr;
    return rule && sub && fitsAsSub(*rule, *sub);
}

}  // namespace

COMPONENT(RuneEnchantPopup_Mix)
HINTS(RuneEnchantPopup_Mix, runeMixPage())

void RuneEnchantPopup_Mix::onWake() {
    const auto emptying = [this](auto empty) {
        return bind(this, [this, empty] {
            if (!isBusy()) empty();
        });
    };
    // Emptying the main place drops the sub rune too, while a tap on the main rune in the list
    // keeps it.
    MainRune->Init(emptying([this] { Choose({}, {}); }));
    SubRune->Init(emptying([this] { Choose(main_, {}); }));
    onClick(UpgradeButton, eUISoundCommon::Confirm, bind<&RuneEnchantPopup_Mix::StartMix>(this));
    onClick(ResultConfirmButton, eUISoundCommon::Confirm,
            bind(this, [this] { MixResultGroup->setActive(false); }));
}

void RuneEnchantPopup_Mix::LateInit() {
    // A stopped Mix does not clear up after itself, so its window and effects are ended here. The
    // host lists the runes after this call.
    stop(run_);
    MixResultGroup->setActive(false);
    for (const auto& place : {MainRune, SubRune}) place->Play(nullptr);
    main_ = sub_ = {};
    DataUpdate();
}

// The choice

Runes RuneEnchantPopup_Mix::GetItemLists(uint32_t set, uint32_t slot) const {
    return runesToMix(set, slot, runeOf(main_));
}

void RuneEnchantPopup_Mix::InvenObjectUpdate(InvenObject& slot) const {
    constexpr uint32_t chosenText = 10000513;
    slot.SetUseCheck(slot.key() == main_ || slot.key() == sub_);
    slot.UseItemCheckLabel->setText(GetLocale(chosenText));
    // The panel marks runes that cannot be a main rune, and only while none is chosen; afterwards
    // runesToMix is given the main rune.
    slot.NotUseItemPanel->setActive(!main_ && !mixRuleOf(*slot.lowMainObject.NetRuneInfo));
    slot.NotUseItemPanel->inChildren<Label>(true)->setText("");  // it speaks of other classes
}

void RuneEnchantPopup_Mix::InvenObjectClk(const InvenObject& slot) {
    constexpr uint32_t cannotMixText = 10003519, doesNotFitText = 10003521;
    const auto rune = slot.lowMainObject.NetRuneInfo;
    const ItemKey key = slot.key();
    if (isBusy() || !rune) return;
    // Taking a rune out comes before the checks, so one that was locked or worn since can still be
    // removed.
    if (key == main_) return Choose({}, sub_);
    if (key == sub_) return Choose(main_, {});
    if (main_ && !fitTogether(runeOf(main_), rune)) return refuseWith(doesNotFitText);
    if (!main_ && !mixRuleOf(*rune)) return refuseWith(cannotMixText);
    if (!isFreeToMix(*rune)) return refuseWith(notFreeText);
    if (main_) return Choose(main_, key);
    // Reached with no main rune. A sub rune left from before stays only if it fits the new main
    // rune; otherwise its place is emptied.
    Choose(key, fitTogether(rune, runeOf(sub_)) ? sub_ : ItemKey());
}

void RuneEnchantPopup_Mix::Choose(const ItemKey& main, const ItemKey& sub) {
    // Both keys are set before the list is made, because GetItemLists reads main_.
    main_ = main, sub_ = sub;
    host()->CreateInven();
    DataUpdate();
}

void RuneEnchantPopup_Mix::DataUpdate() {
    constexpr uint32_t chooseText = 10003508, goOnText = 10003509;
    MainRune->Show(runeOf(main_));
    SubRune->Show(runeOf(sub_));
    MainLabel->setText(fullNameOf(runeOf(main_)));
    SubLabel->setText(fullNameOf(runeOf(sub_)));
    RuneMixNoticeLabel->setText(GetLocale(main_ || sub_ ? goOnText : chooseText));
}

// The mix

void RuneEnchantPopup_Mix::StartMix() {
    constexpr uint32_t chooseBothText = 10003518;
    if (isBusy()) return;
    if (!main_ || !sub_) return refuseWith(chooseBothText);
    run_ = start(Mix());
}

// The runes may have been locked, worn or stored away since they were chosen.
Routine RuneEnchantPopup_Mix::Mix() {
    SoundMgr::PlayTableSound("Direct_RuneCompose_03", eSoundLayer::All);
    for (const auto& place : {MainRune, SubRune}) place->Play(place->ChargeEffect);
    co_await seconds(RunePlace::chargeTime);
    co_await earlierAnswer<ResRuneMix>();
    // Looked up after both waits, so the checks see the runes as they are when the request goes
    // out. fitTogether has to be first, as it rules out null for the dereferences after it.
    const auto main = runeOf(main_), sub = runeOf(sub_);
    if (!fitTogether(main, sub) || !isFreeToMix(*main) || !isFreeToMix(*sub)) {
        refuseWith(notFreeText);
        co_return Choose({}, {});
    }
    const Reply<Outcome<ResRuneMix>> reply;
    MClient::RuneMix(main->Gsn, sub->Gsn, reply);
    const auto mixed = co_await answerOf(reply);
    // Without an answer both runes stay chosen, unlike after the refusal above.
    if (!mixed) co_return;
    const bool isSuccess = *mixed->Success;
    // On failure the main rune is shown again, and the Choose below keeps it and empties the sub
    // place; on success both places are emptied.
    const Rec<RuneInfo> result = isSuccess ? mixed->AddRuneInfo : main;
    co_await ShowResultInfo(isSuccess, result);
    Choose(isSuccess ? ItemKey() : main_, {});
}

Routine RuneEnchantPopup_Mix::ShowResultInfo(bool isSuccess, Rec<RuneInfo> result) {
    constexpr uint32_t successText = 10003510, failureText = 10003511;
    SoundMgr::PlayTableSound(isSuccess ? "Direct_RuneCompose_02" : "Direct_RuneCompose_01", eSoundLayer::All);
    MixResultGroup->setActive(true);
    TitleResult->setText(GetLocale(isSuccess ? successText : failureText));
    TitleResult->color = isSuccess ? theme::good : theme::bad;
    ResultRune->Show(result);
    ResultRune->Play(isSuccess ? ResultRune->SuccessEffect : ResultRune->FailEffect);
    ResultLabel->setText(fullNameOf(result));
    const auto isSeen = [group = MixResultGroup] { return !group->activeSelf(); };
    // Ends once the confirm button hides the window. run_ is unfinished until then, so the panel
    // skips bag updates and the list does not give the outcome away behind the window.
    co_await until(isSeen);
}

}  // namespace halvard
