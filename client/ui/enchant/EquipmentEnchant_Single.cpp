/*
 * Runs the page that uses one scroll on one piece or jewel. Inventory taps set SelectInvenPiece
 * and SelectInvenItemTid, and SelectItemUpdate works out the pair, price, warning and level
 * preview from these two. StartEnchant checks the choice and starts Enchant, a routine that asks
 * if need be, sends the request, plays the effects and rebuilds the inventory. The levels are read
 * before the request is sent, because the outcome is worked out from them and the piece as it is
 * afterwards.
 */
#include "client/ui/enchant/EquipmentEnchant_Single.h"

#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/enchant/EnchantCalls.h"
#include "client/game/rules/enchant/EnchantStats.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/enchant/EnchantStatView.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Single.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

using enum eEnchantSubMenu;

static UiBox singlePage() {
    using namespace hint;
    constexpr uint32_t enchantText = 10000152;
    const UiBox levels = row("StatusInfo", {space(), heading("PrevEnchantLabel").right().width(220),
                                            icon("Arrow", theme::rightArrow, 24).noField(),
                                            heading("NowEnchantLabel").width(220), space()});
    return column({part("Pair"), label("SafetyInfoLabel").centered().tint(theme::gold).height(30),
                   levels.height(34), stack({part("StatusLabelGroup").over()}).fill(),
                   enchantFooter(enchantText)});
}

COMPONENT(EquipmentEnchant_Single)
HINTS(EquipmentEnchant_Single, singlePage())

void EquipmentEnchant_Single::onWake() {
    onClick(UpgradeButton, eUISoundCommon::Confirm, bind<&EquipmentEnchant_Single::StartEnchant>(this));
    // TapPlace is told whether the place is filled, which list belongs to it and how to empty it.
    // The choice is read at the tap, not here.
    Pair->Init(
        bind(this, [this] { TapPlace(bool(SelectInvenPiece), Equip, [this] { SelectInvenPiece = {}; }); }),
        bind(this, [this] { TapPlace(SelectInvenItemTid != 0, Item, [this] { SelectInvenItemTid = 0; }); }));
}

void EquipmentEnchant_Single::Init() {
    EquipmentEnchant_Base::Init();
    Pair->StopEffects();
}

// The choice

EnchantLists::Things EquipmentEnchant_Single::Listed(eEnchantSubMenu list) const {
    // Each list is narrowed by the other choice: scrolls by the chosen piece, pieces by the chosen
    // scroll.
    return list == Item ? EnchantLists::scrolls(SelectInvenPiece) : EnchantLists::pieces(SelectInvenItemTid);
}

void EquipmentEnchant_Single::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) {
    if (list == Item) {
        SelectInvenItemTid = slot.lowMainObject.TID();
        // A chosen scroll leads on to the pieces even if one is chosen already. A chosen piece
        // leads to the scrolls only while none is chosen.
        host()->OnUpdateInvenTab(Equip);
    } else {
        SelectInvenPiece = slot.key();
        SelectInvenItemTid ? host()->OnPagingCallBackRefresh() : host()->OnUpdateInvenTab(Item);
    }
}

void EquipmentEnchant_Single::SelectItemUpdate() {
    const auto scroll = InventoryStore::instance()->GetItem(SelectInvenItemTid);
    // A step may have used up the last scroll, so a missing or empty stack clears the choice
    // before the lines below read it.
    if (!scroll || scroll->Cnt == 0) SelectInvenItemTid = 0;
    const auto now = EnchantLevel::of(SelectInvenPiece);
    Pair->Show(SelectInvenPiece.find(), SelectInvenItemTid ? ItemObject(scroll) : ItemObject());
    host()->ShowHelpButtons(!now.isJewel, bool(SelectInvenPiece));
    OnEnableUpgradeButton(SelectInvenPiece && SelectInvenItemTid);
    OnSettingNeedMoneyLabel(now.priceWith(scrollTypeOf(SelectInvenItemTid)));
    SafeEnchantMsgUpdate(now);
    OnStatusLabelSetting(now);
}

void EquipmentEnchant_Single::SafeEnchantMsgUpdate(const EnchantLevel& now) {
    constexpr uint32_t riskyText = 10003434, safeText = 10003436, highestText = 10003435;
    SafetyInfoLabel->object()->setActive(bool(SelectInvenPiece));
    // The maximum is tested first, so its text wins even where the level also counts as risky.
    SafetyInfoLabel->setText(GetLocale(now.isAtMaximum() ? highestText
                                       : now.isRisky()   ? riskyText
                                                         : safeText));
}

void EquipmentEnchant_Single::OnStatusLabelSetting(const EnchantLevel& now) {
    constexpr uint32_t highestMark = 10000099;
    const bool isShown = SelectInvenPiece && SelectInvenItemTid;
    const bool isLowered = now.useOf(scrollTypeOf(SelectInvenItemTid)) == ScrollUse::Lowers;
    // From +5 a lowering scroll leads to +4 and another one to +6, but not past maxLevel. The test
    // for level 0 keeps the unsigned subtraction from wrapping round.
    const uint32_t next = isLowered && now.level > 0 ? now.level - 1 : std::min(now.level + 1, now.maxLevel);
    auto levelText = [&](uint32_t level, bool isHighest) {
        return formatText("+{0}", level) + (isHighest ? GetLocale(highestMark) : "");
    };
    StatusInfo->setActive(isShown);
    PrevEnchantLabel->setText(levelText(now.level, now.isAtMaximum()));
    // When a scroll lowers a piece from its maximum, only the level before carries the mark.
    NowEnchantLabel->setText(levelText(next, !isLowered && now.isAtMaximum()));
    StatusLabelGroup->Show(isShown ? compareStats(now, next) : ComparedStats());
}

// The step

void EquipmentEnchant_Single::StartEnchant() {
    constexpr uint32_t noPieceText = 10003441, noScrollText = 10003442, highestText = 10003435,
                       mayBreakText = 10003402;
    if (EventActive) return;
    if (!SelectInvenPiece) return refuseWith(noPieceText);
    if (!SelectInvenItemTid) return refuseWith(noScrollText);
    const auto now = EnchantLevel::of(SelectInvenPiece);
    const bool isCurse = now.useOf(scrollTypeOf(SelectInvenItemTid)) == ScrollUse::Lowers;
    // These two cases end without a message. A piece at its maximum is let through for a lowering
    // scroll alone.
    if (!now.isKnown || (isCurse && now.level == 0)) return;
    if (now.isAtMaximum() && !isCurse) return refuseWith(highestText);
    // A question of 0 makes Enchant skip the popup, so consent is asked just for raising at a
    // risky level.
    start(Enchant(!isCurse && now.isRisky() ? mayBreakText : 0));
}

Routine EquipmentEnchant_Single::Enchant(uint32_t question) {
    constexpr uint32_t lostText = 10000162;
    const ItemKey piece = SelectInvenPiece;
    const auto before = EnchantLevel::of(piece);
    const bool isCurse = before.useOf(scrollTypeOf(SelectInvenItemTid)) == ScrollUse::Lowers;
    // Made before the question, so the page is already busy while the popup is open. As a local of
    // the routine it is also destroyed at each early co_return, which frees the page again.
    const RunningStep step(this, {piece});
    if (question && !co_await agreementTo(GetLocale(question))) co_return;
    const Reply<bool> isDone;
    if (before.isJewel)
        UILogic::ServerJewelEnchant({piece.number}, SelectInvenItemTid, isDone);
    else
        UILogic::ServerEquipmentEnchant({piece.number}, SelectInvenItemTid, false, isDone);
    if (!co_await answerOf(isDone)) co_return;

    const EnchantOutcome outcome(before, piece);
    // If a result screen follows, sound and effect look good even after a failure, so that they
    // don't give the result away before the screen does.
    const bool isRevealed = before.isShown() && !isCurse;  // by a screen of its own
    const bool looksGood = isRevealed || !outcome.hasFailed();
    Pair->PlayCharge();
    SoundMgr::PlayTableSound(looksGood ? "Direct_EquipStr_01" : "Direct_AccStr_06", eSoundLayer::All);
    co_await seconds(EnchantPair::chargeTime);
    // Cleared before CreateInven, so the rebuilt page no longer refers to a piece that is gone.
    if (outcome.isLost) SelectInvenPiece = {};
    Pair->PlayOutcome(looksGood);
    co_await seconds(EnchantPair::outcomeTime);
    const Answer closed;
    if (isRevealed) UIMgr::Open<EquipmentEnchantResult_Single>({outcome, closed});
    host()->CreateInven();
    // Without a result screen nobody would answer closed, and waiting for it would never end.
    if (isRevealed)
        co_await closed;
    else if (outcome.isLost)
        refuseWith(lostText);
    co_await seconds(0.3f);
    Pair->StopEffects();
}

}  // namespace halvard
