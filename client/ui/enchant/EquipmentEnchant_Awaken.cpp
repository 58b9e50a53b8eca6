/*
 * Awakens a piece of equipment or, in the other mode, changes the options of one. A touched piece
 * is checked in InvenObjectClk; SelectItemUpdate then works out cost_, and SetLevel and ShowCosts
 * turn it into chance, materials and price. StartEnchant checks the choice again and starts the
 * routine Enchant, which sends the request, shows the result screen and waits until it is closed.
 * isAwakenOptionChange decides on cost, texts and request, and so a change of mode drops the
 * chosen piece. The code relies on level_ being a valid index into cost_->levels whenever that
 * list isn't empty.
 */
#include "client/ui/enchant/EquipmentEnchant_Awaken.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/EquipmentRequests.h"
#include "client/game/rules/character/PresetRules.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/equipment.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/AwakenDropListPanel.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Item.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr uint32_t awakenText = 10021060, changeText = 10021061;

UiBox awakenPage() {
    using namespace hint;
    using enum ERedDotPoints;
    constexpr uint32_t resultsText = 91360020, chanceText = 91360022;
    const UiBox chances =
        row("objEditCntGroup",
            {space(), smallButton("objBtnReset", "MIN").width(72), iconButton("objBtnMinus", theme::minus),
             row({caption(chanceText).right(), heading("laRate").width(90)})
                 .pad(8, 0)
                 .size(240, 48)
                 .look(theme::sunken),
             iconButton("objBtnPlus", theme::plus), smallButton("objBtnMax", "MAX").width(72), space()})
            .height(50);
    const UiBox mode =
        button("ModeButton", byCode("laBtnOption"))
            .width(230)
            .holding({stack("ModeBadge", {badge(HUD_MENU_ENCHANT_AWAKEN_OPTION_BUTTON)}).over()});
    return column(
        {heading("laTitle").centered().height(44), part("Pair"), label("laCostCnt").centered().height(30),
         stack({chances, label("laNoneInfo").centered().over()}).height(50),
         row({space(), button("objBtnDropList", resultsText).width(260), space()}), space(),
         row({mode, space(), part("NeedMoney"), mainButton("UpgradeButton", byCode("laBtnUpgrade"))}),
         part("pnDropList").layer().over().hidden()});
}

}  // namespace

COMPONENT(EquipmentEnchant_Awaken)
HINTS(EquipmentEnchant_Awaken, awakenPage())

void EquipmentEnchant_Awaken::onWake() {
    using enum eUISoundCommon;
    // Wraps an action so that it does nothing while a step runs. The upgrade button goes without
    // it, as StartEnchant makes the same check itself.
    const auto unlessBusy = [this](auto act) {
        return bind(this, [this, act] {
            if (!EventActive) act();
        });
    };
    const auto levels = [this] { return cost_ ? cost_->levels.size() : 0; };
    onClick(UpgradeButton, Confirm, bind<&EquipmentEnchant_Awaken::StartEnchant>(this));
    onClick(ModeButton, Click, unlessBusy([this] {
                SetMode(!isAwakenOptionChange);
                host()->CreateInven();
            }));
    // The subtraction takes away 1 or 0, so the unsigned level stays at 0 and doesn't wrap round
    // to a huge number that SetLevel would take for the highest.
    onClick(objBtnMinus, "UI_Min", unlessBusy([this] { SetLevel(level_ - (level_ > 0)); }));
    onClick(objBtnPlus, "UI_Max", unlessBusy([this] { SetLevel(level_ + 1); }));
    onClick(objBtnReset, "Item_Drop_ETC", unlessBusy([this] { SetLevel(0); }));
    // Passes the count, one past the last index, and leaves it to SetLevel to bring it down. The
    // plus button relies on the same limit.
    onClick(objBtnMax, "UI_Max", unlessBusy([this, levels] { SetLevel(levels()); }));
    onClick(objBtnDropList, Click, unlessBusy([this] {
                if (const auto piece = recordIn<EquipmentInfo>(SelectInvenPiece.find()))
                    pnDropList->SetData(*piece);
            }));
    // The second place has no action: the material follows from the piece and isn't chosen by the
    // player.
    Pair->Init(bind(this,
                    [this] {
                        TapPlace(bool(SelectInvenPiece), eEnchantSubMenu::Equip,
                                 [this] { SelectInvenPiece = {}; });
                    }),
               {});
    // Held amounts may change while the page is open. ShowCosts alone is enough for that, and the
    // chosen level stays.
    onEvent<&EquipmentEnchant_Awaken::ShowCosts>(this, InventoryUpdateEvent, InventoryItemInfoUpdateEvent);
}

void EquipmentEnchant_Awaken::Init() {
    EquipmentEnchant_Base::Init();
    Pair->StopEffects();
    SetMode(false);
}

InvenObject::eInitState EquipmentEnchant_Awaken::SlotState() const {
    using enum InvenObject::eInitState;
    return isAwakenOptionChange ? Enchant_Option_Change : Enchant_Awaken;
}

void EquipmentEnchant_Awaken::SetMode(bool isOptionChange) {
    constexpr uint32_t toChangeText = 10021062, awakenButton = 10021063, changeButton = 10021064;
    isAwakenOptionChange = isOptionChange;
    // The cost was worked out for the other mode, so the piece has to be chosen again.
    SelectInvenPiece = {};
    // The badge belongs to the way into the option change, so it goes once that mode is on.
    ModeBadge->setActive(!isOptionChange);
    laTitle->setText(GetLocale(isOptionChange ? changeText : awakenText));
    laBtnOption->setText(GetLocale(isOptionChange ? awakenText : toChangeText));
    laBtnUpgrade->setText(GetLocale(isOptionChange ? changeButton : awakenButton));
}

// The choice

void EquipmentEnchant_Awaken::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu) {
    constexpr uint32_t wornText = 10003807, hasJewelsText = 10021084;
    const auto piece = slot.lowMainObject.NetEquipmentInfo;
    // A slot without equipment gets the same refusal as a piece that is worn or part of the
    // current preset.
    if (!piece || !isInInventory(*piece) || UILogic::IsEquipCurrentPreset(piece->Gsn))
        return refuseWith(wornText);
    if (piece->LockType != 0) return refuseWith(texts::unlockFirst);
    if (UILogic::IsEquipmentJewelEquiped(piece)) return refuseWith(hasJewelsText);
    SelectInvenPiece = slot.key();
    host()->OnPagingCallBackRefresh();
}

void EquipmentEnchant_Awaken::SelectItemUpdate() {
    const auto piece = recordIn<EquipmentInfo>(SelectInvenPiece.find());
    // The lock is checked again, since the piece may have been locked after it was chosen. The
    // cost also depends on the mode.
    cost_ = piece && piece->LockType == 0 ? awakenCostOf(*piece, isAwakenOptionChange) : std::nullopt;
    // Without a cost the piece is dropped, so after this line a chosen piece and a cost go
    // together.
    if (!cost_) SelectInvenPiece = {};
    const uint32_t material = cost_ ? cost_->material : 0;
    Pair->Show(SelectInvenPiece.find(),
               material ? ItemObject(LowDataMgr::GetItemInfo(material)) : ItemObject());
    objBtnDropList->setActive(isAwakenOptionChange && cost_);
    pnDropList->object()->setActive(false);
    // Comes last because it reads cost_. It starts each choice at the lowest level and fills the
    // labels through ShowCosts.
    SetLevel(0);
}

void EquipmentEnchant_Awaken::SetLevel(size_t level) {
    const size_t levels = cost_ ? cost_->levels.size() : 0;
    // With 5 levels, MAX asks for 5 and gets 4. An empty list is handled apart, because levels - 1
    // would wrap round there.
    level_ = levels ? std::min(level, levels - 1) : 0;
    ShowCosts();
}

// Gives an empty price if there is no cost or no level, so callers can take an item of 0 to mean
// that nothing can be done.
Price EquipmentEnchant_Awaken::materials() const {
    return cost_ && !cost_->levels.empty() ? Price{cost_->material, cost_->levels[level_].materials}
                                           : Price();
}

EquipmentEnchant_Awaken::Refusals EquipmentEnchant_Awaken::refusals() const {
    return isAwakenOptionChange ? Refusals{10021069, 10021070, 10021088}
                                : Refusals{10021065, 10021067, 10021068};
}

void EquipmentEnchant_Awaken::ShowCosts() {
    constexpr uint32_t rateUnit = 10'000;
    const Price needed = materials();
    // A needed item other than 0 means that cost_ and its levels exist, so this test also guards
    // the access behind it.
    const uint32_t rate = needed.item ? cost_->levels[level_].rate : 0;
    laCostCnt->setText(formatText(needed.isHeld() ? "[ffffff]{0:N0}/{1:N0}[-]" : "[ff0000]{0:N0}/{1:N0}[-]",
                                  needed.count, needed.held()));
    laCostCnt->object()->setActive(needed.item != 0);
    // Whole percents, with the rest cut off: a rate of 255,000 shows as 25%.
    laRate->setText(formatText("{0}%", rate / rateUnit));
    objEditCntGroup->setActive(cost_ && !isAwakenOptionChange);
    // Two cases to tell apart: without a cost no piece is chosen, while a cost with material 0
    // belongs to a piece that this mode can't work on.
    laNoneInfo->setText(
        cost_ && cost_->material ? "" : GetLocale(cost_ ? refusals().noMaterial : refusals().noPiece));
    const Price price = cost_ ? cost_->price : Price();
    OnSettingNeedMoneyLabel(price);
    OnEnableUpgradeButton(needed.item && needed.isHeld() && price.isHeld());
}

// The step

void EquipmentEnchant_Awaken::StartEnchant() {
    const Refusals texts = refusals();
    if (EventActive) return;
    if (!cost_) return refuseWith(texts.noPiece);
    if (!cost_->material) return refuseWith(texts.noMaterial);
    // The list is checked first, although materials() would also give an empty price for it, so
    // that no request goes out without a level.
    if (cost_->levels.empty() || !materials().isHeld()) return refuseWith(texts.tooFew);
    start(Enchant());
}

Routine EquipmentEnchant_Awaken::Enchant() {
    using enum EquipmentEnchantResult_Item::Step;
    // A copy, because SelectInvenPiece can be cleared by an update of the page while the routine
    // waits for the answer.
    const ItemKey piece = SelectInvenPiece;
    const RunningStep step(this, {piece});
    Rec<EquipmentInfo> result;
    auto kind = OptionChange;
    if (isAwakenOptionChange) {
        const Reply<Outcome<ResAwakenEquipmentChange>> reply;
        MClient::AwakenEquipmentChange(piece.number, reply);
        const auto changed = co_await answerOf(reply);
        if (!changed) co_return;
        result = changed->AddEquipmentInfo;
    } else {
        const Reply<Outcome<ResEquipmentAwaken>> reply;
        MClient::EquipmentAwaken(piece.number, uint32_t(level_), reply);
        const auto awakened = co_await answerOf(reply);
        if (!awakened) co_return;
        kind = *awakened->isSuccess ? Awaken : FailedAwaken;
        if (kind == Awaken) result = awakened->AddEquipmentInfo;
        // After a failure, or if the answer brings no record, the piece is shown as the inventory
        // has it now. If it is no longer there, result stays empty and the screen is skipped.
        if (!result) result = recordIn<EquipmentInfo>(piece.find());
    }
    if (result) {
        const Answer closed;
        UIMgr::Open<EquipmentEnchantResult_Item>(
            {kind, EquipmentEnchantResult_Item::iconOf(*result), closed});
        // Holds the step open until the player closes the result, so the piece is cleared and the
        // list rebuilt after that and not behind the screen.
        co_await closed;
    }
    SelectInvenPiece = {};
    host()->CreateInven();
}

}  // namespace halvard
