/*
 * Runs the screen on which jewels are set into a chosen piece and taken out again. tab_ decides
 * whether the list holds pieces or jewels, and chosen_ names the piece whose sockets are shown. In
 * the list a first tap marks and a second one acts, and jewels travel through Move, which
 * refreshes the screen when the run ends. OpenType has to be settled before ShowPieces, because
 * lists and texts depend on it. Refresh also answers changes of inventory and presets, reading the
 * stores again each time.
 */
#include "client/ui/jewels/JewelEquipPopupPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemOrders.h"
#include "client/game/rules/jewels/SocketRules.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/services/Toasts.h"
#include "client/ui/character/BesideCharacter.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/iteminfo/ItemButtons.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/jewels/JewelEquipPopupJewelSlot.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

constexpr uint32_t jewelsText = 91220002;
constexpr uint32_t noEquipmentText = 10021081, noAccessoryText = 19000537;

UiBox jewelScreen() {
    using namespace hint;
    constexpr uint32_t fillText = 91430001, emptyText = 91430002, enchantText = 10003401,
                       enchantJewelsText = 91430003;
    const UiBox top = row({title("Title", jewelsText).noField(), roundButton("InfoButton", theme::help, 44),
                           closeButton("CloseButton")});
    const auto half = [](const UiBox& button) { return button.width(0).fill(); };
    // The picture of the kind lies under the slot and fills the place while no piece is chosen.
    const UiBox piece =
        row({stack({icon("KindSprite", "worn_weapon", 52).at(Pivot::Center), part("EquipSlot").hidden()})
                 .size(theme::slotSize)
                 .look(theme::slot),
             label("EquipNameLabel").lines(2)});
    // Lays out as many sockets as a piece can have at most; RefreshEquipUI hides those beyond the
    // piece's own count. The label over them is for the case of no sockets at all.
    const UiBox sockets =
        stack({column(times(int(mostSockets), part("Socket_{0}").as("JewelSlots"))).gap(6).over(8),
               paragraph("EmptyLabel").over(16)})
            .look(theme::sunken)
            .fill();
    const UiBox page = column(
        {piece, sockets,
         row({half(button("AllUnEquipButton", emptyText)), half(mainButton("AutoEquipButton", fillText))}),
         row({half(button("UpgradeJewelButton", enchantJewelsText)),
              half(button("UpgradeEquipButton", enchantText))})});
    return besideCharacter(top, page,
                           {row("ToggleTab", {tab(0, {label("NameLabel").font(18).centered()}),
                                              tab(1, {caption(jewelsText).font(18).centered()})})
                                .height(46)
                                .gap(4),
                            part("Slots").fill()});
}

// Where the character's screen was.
UiBox jewelHelp() {
    using namespace hint;
    return anchored("Anchor_TL", Pivot::TopLeft,
                    {column("InfoPanel", {header(title(jewelsText), "CloseInfoButton"),
                                          scroll("InfoView", {label("InfoLabel").wraps().touchable()})})
                         .size(440, 420)
                         .pad(theme::margin)
                         .gap(theme::wideGap)
                         .look(theme::window)
                         .touchable()
                         .hidden()})
        .pad(8);
}

// Updates the details only if their popup is there already; it does not open one. An empty thing
// leaves the popup as it was.
void showInDetails(const ItemObject& thing) {
    const auto details = findOne<ItemInfoPopup>();
    if (details && !isNothing(thing)) details->OnAddInfo(thing);
}

// Changes only the look. The handlers work out their moves anew, and an empty list of moves ends
// quietly in Move.
void dim(const Ref<SceneObject>& button, bool isOn) {
    button->get<Widget>()->setAlpha(isOn ? 1 : 0.45f);
}

}  // namespace

SCREEN(JewelEquipPopupPanel, "Popup/CharacterInfo/JewelEquipPopupPanel")
HINTS(JewelEquipPopupPanel, jewelScreen(), jewelHelp(),
      set(&JewelEquipPopupPanel::closeDelayTime, hint::slideTime))

void JewelEquipPopupPanel::Init() {
    using enum eUISoundCommon;
    easedParts = {TweenObject};
    Slots->Init(bind<&JewelEquipPopupPanel::FillSlot>(this), bind<&JewelEquipPopupPanel::TapSlot>(this));
    ToggleTab->Init(0, bind(this, [this](int32_t tab) {
                        // A tap on the tab that is already shown is dropped, as ShowTab would take
                        // the mark away.
                        if (eTabType(tab) != tab_) ShowTab(eTabType(tab));
                    }));
    onClick(CloseButton, bind<&JewelEquipPopupPanel::DelayedClose>(this));
    onClick(EquipSlot->object(), bind<&JewelEquipPopupPanel::OnClickCurrentEquip>(this));
    onClick(AutoEquipButton, Confirm, bind<&JewelEquipPopupPanel::OnClickAutoEquip>(this));
    onClick(AllUnEquipButton, Confirm, bind<&JewelEquipPopupPanel::OnClickAllUnEquip>(this));
    onClick(UpgradeJewelButton, Click, bind<&JewelEquipPopupPanel::OnClickUpgradeJewel>(this));
    onClick(UpgradeEquipButton, Click, bind<&JewelEquipPopupPanel::OnClickUpgradeEquipment>(this));
    onClick(InfoButton, "UI_Slot_Align", bind<&JewelEquipPopupPanel::OnClickOpenInfoPanel>(this));
    onClick(CloseInfoButton, Close, bind<&JewelEquipPopupPanel::CloseInfoPanel>(this));
    // Decided once, when the panel is set up: in the tower there is no way from here to the
    // enchant screen.
    for (const auto& button : {UpgradeJewelButton, UpgradeEquipButton})
        button->setActive(!StageStore::instance()->isInfinityTowerPlaying);
    onEvent<&JewelEquipPopupPanel::Refresh>(this, PresetUpdateEvent, InventoryUpdateEvent);
}

void JewelEquipPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    IsNotOpenSleepPanel = true;
    // With parameters the pieces are left to Opened, which knows the kind that was asked for.
    if (parameters.empty()) ShowPieces();  // the HUD has opened it, or the player has come back to it
}

void JewelEquipPopupPanel::Opened(const Arguments& asked) {
    UIPanelCloser::OnCloseHudPopupList(eHudButton::JewelButton);
    // exchange stores the new kind and returns the old one, so the list goes back to its start
    // only when the kind has changed.
    if (std::exchange(OpenType, asked.pieces) != asked.pieces) Slots->StartOver();
    // Without a piece in the arguments the former choice stays, and ShowPieces drops it if it is
    // of the other kind.
    if (asked.chosen) chosen_ = ItemKey::of(asked.chosen);
    ShowPieces();
}

void JewelEquipPopupPanel::ShowPieces() {
    constexpr uint32_t equipmentText = 10021080, accessoriesText = 10000155;
    // A ring chosen earlier must not stay when the screen now shows equipment, as the list and
    // texts would not fit it.
    if (const auto piece = chosenPiece(); piece && jewelOpenTypeOf(*piece) != OpenType) chosen_ = {};
    showSprite(KindSprite, OpenType == eJewelOpenType::Equipment ? "worn_weapon" : "worn_ring");
    // Set on each showing, because the same panel serves both kinds.
    ToggleTab->SetName(int32_t(eTabType::Equip), GetLocale(text(equipmentText, accessoriesText)));
    CloseInfoPanel();
    // Comes last because it refreshes the screen, which reads the kind and the choice settled
    // above.
    ShowTab(eTabType::Equip);
}

void JewelEquipPopupPanel::Close() {
    // Keeps a repeated call from playing the sound and closing again.
    if (!alive()) return;
    SoundMgr::PlayUISound(eUISoundCommon::Close);
    UIPanelCloser::Hide<ItemInfoPopup>();
    UIBasePanel::Close();
}

uint32_t JewelEquipPopupPanel::text(uint32_t ofEquipment, uint32_t ofAccessories) const {
    // Every kind other than Equipment is given the accessory text.
    return OpenType == eJewelOpenType::Equipment ? ofEquipment : ofAccessories;
}

// The choice

Rec<EquipmentInfo> JewelEquipPopupPanel::chosenPiece() const {
    // The key is looked up on each call and no record is kept. A piece that is gone or no longer
    // in the inventory counts as not chosen, although chosen_ still holds its key.
    const auto piece = recordIn<EquipmentInfo>(chosen_.find());
    return piece && isInInventory(*piece) ? piece : nullptr;
}

void JewelEquipPopupPanel::SetEquipItemInfo(const Rec<EquipmentInfo>& piece) {
    // A null piece leaves the choice as it is; it does not clear it.
    if (!piece) return;
    chosen_ = ItemKey::of(piece);
    Refresh();
}

uint64_t JewelEquipPopupPanel::GetEquipedSlotJewelGsn(uint32_t SameEquipGroup) const {
    const auto piece = chosenPiece();
    // Without a piece, or without a jewel of that group in it, the result is 0.
    const auto jewel = piece ? setJewelOfGroup(*piece, SameEquipGroup) : nullptr;
    return jewel ? *jewel->Gsn : 0;
}

void JewelEquipPopupPanel::OnClickCurrentEquip() {
    // RefreshEquipUI gives the slot an empty object when no piece is chosen, so there is nothing
    // to let go of.
    if (!EquipSlot->key()) return;
    SoundMgr::PlayTableSound("Inven_Release_Bracelet", eSoundLayer::All);
    chosen_ = {};
    // Goes back to the pieces so that another can be chosen; its refresh also empties the slot and
    // the sockets.
    ShowTab(eTabType::Equip);
}

// What it shows

void JewelEquipPopupPanel::Refresh() {
    CreateInvenItem();
    RefreshEquipUI();
}

void JewelEquipPopupPanel::CreateInvenItem() {
    // The list of jewels depends on the chosen piece, so it has to be built again when the choice
    // changes; the list of pieces depends on the kind alone.
    things_ = tab_ == eTabType::Equip ? piecesForJewels(OpenType) : jewelsFor(OpenType, chosenPiece());
    DefaultInvenSort::sort(things_);
    // Held at zero or above because it is cast to size_t below, where -1 would become an enormous
    // number of cells.
    unlocked_ = std::max(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item), 0);
    Slots->Show(
        ItemGrid::cellsFor(things_.size(), size_t(unlocked_), slotsOnSale(InventoryTab::Normal).buyable));
}

void JewelEquipPopupPanel::RefreshEquipUI() {
    constexpr uint32_t chooseEquipment = 10021079, chooseAccessory = 10002339, noSocketsText = 91430008;
    const auto piece = chosenPiece();
    EquipSlot->object()->setActive(bool(piece));
    // Done for the hidden slot too, so that it does not keep the key of the last piece.
    EquipSlot->Init(0, 0, piece ? ItemObject(piece) : ItemObject(), InvenObject::eInitState::None);
    const auto name = piece
                          ? UILogic::gradedNameOf(eItemType::eItemType_Equipment, piece->Tid, piece->Enchant)
                          : std::nullopt;
    EquipNameLabel->setText(name ? name->colored() : "");

    // Has to be 0 when there is no piece, because the loop reads piece->Enchant for each socket it
    // shows.
    const uint32_t sockets = UILogic::GetJewelSlotCount(piece, true);
    EmptyLabel->object()->setActive(sockets == 0);
    // One label serves two cases: a piece without sockets says so, and no piece asks the player to
    // choose one.
    EmptyLabel->setText(GetLocale(piece ? noSocketsText : text(chooseEquipment, chooseAccessory)));
    for (uint32_t i = 0; i < JewelSlots.size(); ++i) {
        JewelSlots[i]->object()->setActive(i < sockets);
        if (i >= sockets) continue;
        const uint32_t level = UILogic::GetJewelSlotLimitEnchantLevel(piece, i);
        // A socket with a limit of 7 is open from an enchant of 7 and locked at 6. Init empties
        // the socket, so RefreshUI has to follow it. The handler takes a tapped jewel out without
        // a second tap.
        JewelSlots[i]->Init(level, piece->Enchant >= level,
                            bind<&JewelEquipPopupPanel::ExcuteUnEquipJewel>(this));
        JewelSlots[i]->RefreshUI(jewelInSocket(piece, i));
    }
    const size_t filled = piece ? countSetJewels(*piece) : 0;
    dim(AllUnEquipButton, filled > 0);
    dim(AutoEquipButton, !movesToFill(piece).empty());
}

void JewelEquipPopupPanel::ShowTab(eTabType tab) {
    // The list goes back to its start only for another tab, but the mark below is dropped in any
    // case.
    if (std::exchange(tab_, tab) != tab) Slots->StartOver();
    marked_ = {};
    ToggleTab->VisualSet(int32_t(tab));
    Refresh();
}

// The list: the first tap marks, the second one acts.

void JewelEquipPopupPanel::FillSlot(size_t index, InvenObject& slot) {
    constexpr uint32_t wearText = 10000510, takeOffText = 10000684;
    // The grid has more cells than things: with 3 things, index 3 and those after it get an empty
    // object.
    slot.Init(int32_t(index), unlocked_, index < things_.size() ? things_[index] : ItemObject(),
              InvenObject::eInitState::JewelEquip);
    // An empty cell has an empty key, equal to an empty mark, so it must first be known that
    // something is marked.
    const bool isMarked = marked_ && slot.key() == marked_;
    slot.SetUseCheck(isMarked);
    slot.SetSelect(isMarked);
    // Only pieces get a word for what the second tap does, and it depends on whether the piece is
    // worn now.
    if (isMarked && slot.lowMainObject.NetEquipmentInfo)
        slot.UseItemCheckLabel->setText(GetLocale(slot.lowMainObject.EquipCheck() ? takeOffText : wearText));
}

void JewelEquipPopupPanel::TapSlot(InvenObject& slot) {
    if (!slot.key()) return;
    // Compared before the mark changes. The second tap clears the mark, so a third one counts as a
    // first again.
    const bool isSecond = slot.key() == marked_;
    marked_ = isSecond ? ItemKey() : slot.key();
    // Copied before Redraw, since filling the cells again may change what the slot holds.
    const LowMainObject thing = slot.lowMainObject;
    Slots->Redraw();
    isSecond ? DoubleClickObject(thing) : OneClickObject(slot);
}

void JewelEquipPopupPanel::OneClickObject(const InvenObject& slot) {
    constexpr int glowDepth = 230;
    glowOn(slot.object(), glowDepth);
    if (slot.lowMainObject.NetEquipmentInfo) {
        SoundMgr::PlayTableSound("Inven_Mount_Bracelet", eSoundLayer::All);
        chosen_ = slot.key();
        // Enough here, as the list of pieces does not depend on the choice and the mark has been
        // redrawn already.
        RefreshEquipUI();
    }
    showInDetails(slot.MainObject);
}

// A piece is put on or taken off through the same action as its button in the details. A jewel is
// taken out if it is set and otherwise goes into the chosen piece.
void JewelEquipPopupPanel::DoubleClickObject(const LowMainObject& thing) {
    if (thing.NetEquipmentInfo)
        UILogic::UseItem(UIItemInfoHelper::OnButtonSettingEquip(thing).action, thing.MainObject());
    else
        thing.isEquipJewel() ? ExcuteUnEquipJewel(thing.NetJewelInfo) : ExcuteEquipJewel(thing.NetJewelInfo);
}

// Its jewels

void JewelEquipPopupPanel::ExcuteEquipJewel(const Rec<JewelInfo>& jewel) {
    using enum JewelRefusal;
    constexpr uint32_t otherEquipmentText = 10021082, otherAccessoryText = 10002312, noSocketText = 19000538;
    const auto piece = chosenPiece();
    // refusalToSet also judges a missing jewel or piece, so both are dereferenced only after every
    // refusal has returned.
    const JewelRefusal why = refusalToSet(jewel, piece);
    if (why == NoPiece) return refuseWith(text(noEquipmentText, noAccessoryText));
    if (why == WrongPiece) return refuseWith(text(otherEquipmentText, otherAccessoryText));
    if (why == NoFreeSocket) return refuseWith(noSocketText);
    // The one refusal without a message.
    if (why == Unknown) return;
    Move({moveInto(*jewel, *piece)}, true);
}

// Called both for a tap on a socket and for the second tap on a set jewel in the list; either way
// it is taken out of the chosen piece.
void JewelEquipPopupPanel::ExcuteUnEquipJewel(const Rec<JewelInfo>& jewel) {
    const auto piece = chosenPiece();
    if (!piece) return refuseWith(text(noEquipmentText, noAccessoryText));
    if (jewel) Move({{jewel->Gsn, piece->Gsn}}, false);
}

// The piece is the one with which the run began, whatever is chosen when it ends.
void JewelEquipPopupPanel::Move(std::vector<JewelMove> moves, bool isSet) {
    if (moves.empty()) return;
    // The choice is copied as a key, so the record can be found afresh when the run ends.
    moveJewels(std::move(moves), bind(this, [this, isSet, piece = chosen_](size_t moved) {
                   constexpr uint32_t setText = 19000562, takenOutText = 19000563;
                   // A run that stops halfway still counts: 2 jewels moved out of 5 give the sound
                   // and the message, 0 give neither.
                   if (moved > 0) {
                       SoundMgr::PlayTableSound(isSet ? "Inven_Mount_Jewel" : "Inven_Release_Jewel",
                                                eSoundLayer::All);
                       tellPlayer(isSet ? setText : takenOutText);
                   }
                   // The sound and message above do not need the screen to be running; only the
                   // redrawing does.
                   if (!running()) return;
                   showInDetails(piece.find());
                   Refresh();
               }));
}

void JewelEquipPopupPanel::OnClickAutoEquip() {
    // Without a piece or anything to set there are no moves, and the tap has no effect.
    Move(movesToFill(chosenPiece()), true);
}

void JewelEquipPopupPanel::OnClickAllUnEquip() {
    const auto piece = chosenPiece();
    if (piece) Move(movesToEmpty(*piece), false);
}

// Ways on

void JewelEquipPopupPanel::OnClickUpgradeJewel() {
    UIMgr::Open<EquipmentEnchantPanel>({.listsScrolls = true});
    Close();
}

void JewelEquipPopupPanel::OnClickUpgradeEquipment() {
    // A key whose piece is gone is not passed on; the enchant screen then gets an empty one.
    UIMgr::Open<EquipmentEnchantPanel>({.chosen = chosenPiece() ? chosen_ : ItemKey()});
    Close();
}

void JewelEquipPopupPanel::OnClickOpenInfoPanel() {
    constexpr uint32_t equipmentHelp = 10021083, accessoryHelp = 10002316;
    InfoPanel->setActive(true);
    // Filled on each opening, because the kind may have changed since the last one; ShowPieces
    // closes the help for the same reason.
    InfoLabel->setText(GetLocale(text(equipmentHelp, accessoryHelp)));
    UIPanelCloser::Leave({"-CharacterInfoPanel", "PopupBuffPanel", "PopupBuffDetailPanel", "CitizenShipPanel",
                          "ItemInfoPopup"});
}

void JewelEquipPopupPanel::CloseInfoPanel() {
    InfoPanel->setActive(false);
}

}  // namespace halvard
