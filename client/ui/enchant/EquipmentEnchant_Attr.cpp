/*
 * Gives a weapon an attribute, raises it, or changes it to one that the player picks. The player
 * chooses a piece and then a stone; SelectItemUpdate compares now(), what the piece has, with
 * aim(), what the stone would give, and fills labels, list and price from them. StartEnchant
 * checks the choice and starts the routine Enchant, which may ask first, then sends the request
 * and shows the outcome. NowAttrType holds the picked attribute and has to be set back to that of
 * the piece whenever the piece, the stone or the attribute changes.
 */
#include "client/ui/enchant/EquipmentEnchant_Attr.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/AttributeLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/EquipmentRequests.h"
#include "client/game/rules/enchant/EnchantRules.h"
#include "client/game/rules/stats/Elements.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/equipment.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/EnchantPair.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

using enum eEnchantSubMenu;
using UILogic::GetAttrFontColor;
using UILogic::GetAttrTypeName;

constexpr uint32_t changeStone = 30402;  // ItemType
constexpr uint32_t noPieceText = 10003441, noAttributeText = 10003444;

UiBox attributePage() {
    using namespace hint;
    constexpr uint32_t enchantText = 10000152, pickText = 91360019;
    const UiBox attributes =
        row({space(), heading("CurrentAttrLabel").right().width(260), icon("AimArrow", theme::rightArrow, 24),
             stack({heading("SelectAttrLabel")}).width(260), space()});
    // One button fewer than there are elements, because offered() leaves out the picked one.
    const UiBox list =
        column("AttrListGroup",
               times(int(UILogic::elementCount) - 1,
                     smallButton("AttrButton_{0}").as("AttrButtons").width(200).look(theme::sunken), 1))
            .gap(4)
            .pad(12)
            .look(theme::window)
            .touchable()
            .layer()
            .at(Pivot::Center)
            .hidden();
    const UiBox result = column("ResultGroup", {heading("ResultLabel").centered(),
                                                row({space(), label("PrevAttrLabel").right().width(240),
                                                     icon("Arrow", theme::rightArrow, 22).noField(),
                                                     label("CurAttrLabel").width(240), space()})})
                             .height(80)
                             .hidden();
    return column({blank().height(20), part("Pair"), attributes.height(40),
                   row({space(), button("ListOpenButton", pickText).width(260), space()}), space(), result,
                   space(), enchantFooter(enchantText), list});
}

std::string nameOf(uint32_t type, uint32_t grade) {
    constexpr uint32_t attributeText = 10000574, noneText = 10003462;
    return type ? GetLocale(attributeText, GetAttrTypeName(type), grade) : GetLocale(noneText);
}

// Tells the two kinds of stone apart. Nearly every method here branches on it: a stone of choice
// takes its type from the player, other stones bring their own.
bool isOfChoice(uint32_t stoneTid) {
    return scrollTypeOf(stoneTid) == changeStone;
}

}  // namespace

COMPONENT(EquipmentEnchant_Attr)
HINTS(EquipmentEnchant_Attr, attributePage())

void EquipmentEnchant_Attr::onWake() {
    using enum eUISoundCommon;
    onClick(UpgradeButton, Confirm, bind<&EquipmentEnchant_Attr::StartEnchant>(this));
    onClick(ListOpenButton, Confirm,
            bind(this, [this] { AttrListGroup->setActive(!AttrListGroup->activeSelf()); }));
    for (size_t i = 0; i < AttrButtons.size(); ++i)
        onClick(AttrButtons[i], Confirm, bind(this, [this, i] { Pick(i); }));
    // The first place holds the piece, the second the stone. The action for the piece is the whole
    // Init, which also resets NowAttrType and the result; that for the stone drops nothing but the
    // stone.
    Pair->Init(
        bind(this, [this] { TapPlace(bool(SelectInvenPiece), Equip, [this] { Init(); }); }),
        bind(this, [this] { TapPlace(SelectInvenItemTid != 0, Item, [this] { SelectInvenItemTid = 0; }); }));
}

void EquipmentEnchant_Attr::Init() {
    EquipmentEnchant_Base::Init();
    NowAttrType = 0;
    Pair->StopEffects();
    ResultGroup->setActive(false);
}

// The choice

EnchantLists::Things EquipmentEnchant_Attr::Listed(eEnchantSubMenu list) const {
    return list == Item ? EnchantLists::attributeStones() : EnchantLists::weapons();
}

void EquipmentEnchant_Attr::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) {
    if (list == Item) {
        const uint32_t stone = slot.lowMainObject.TID();
        // The piece comes first, since whether a stone fits depends on the attribute the piece
        // has.
        if (!SelectInvenPiece) return refuseWith(noPieceText);
        if (isOfChoice(stone) && now().type == 0) return refuseWith(noAttributeText);
        SelectInvenItemTid = stone;
    } else {
        const auto piece = slot.lowMainObject.NetEquipmentInfo;
        // The same rule from the other side: with a stone of choice already in place, a piece
        // without an attribute can't take the place of the old one.
        if (isOfChoice(SelectInvenItemTid) && piece->ElementId == 0) return refuseWith(noAttributeText);
        SelectInvenPiece = slot.key();
    }
    // A new choice starts from the attribute of the piece, so an earlier pick doesn't carry over
    // to it.
    NowAttrType = now().type;
    // Without a stone the next thing to choose is one, so the list moves on to the stones; with
    // both chosen a refresh is enough.
    SelectInvenItemTid ? host()->OnPagingCallBackRefresh() : host()->OnUpdateInvenTab(Item);
}

// Looks the piece up anew on each call, so after an answer it gives what the inventory then holds.
// Without a piece both type and grade are 0, which stands for no attribute.
EquipmentEnchant_Attr::Attribute EquipmentEnchant_Attr::now() const {
    const auto piece = recordIn<EquipmentInfo>(SelectInvenPiece.find());
    return piece ? Attribute{piece->ElementId, piece->ElementGrade} : Attribute();
}

// A stone of choice keeps the grade and changes the type. Another stone raises the grade if its
// type is that of the piece and otherwise starts again at 1: for a piece of type 2 and grade 3, a
// stone of type 2 gives {2, 4} and one of type 1 gives {1, 1}.
EquipmentEnchant_Attr::Attribute EquipmentEnchant_Attr::aim() const {
    if (isOfChoice(SelectInvenItemTid)) return {NowAttrType, now().grade};
    const auto stone = LowDataMgr::GetItemInfo(SelectInvenItemTid);
    const uint32_t type = stone ? stone->AttributeType : 0;
    return {type, type == now().type ? now().grade + 1 : 1};
}

void EquipmentEnchant_Attr::SelectItemUpdate() {
    constexpr uint32_t highestText = 10000576, costItem = 3040208, costCount = 3040209;
    const auto stone = InventoryStore::instance()->GetItem(SelectInvenItemTid);
    // The last step may have used up the stone. It has to be dropped before aim() and the price
    // are worked out, as both depend on it.
    if (!stone || stone->Cnt == 0) SelectInvenItemTid = 0;
    const auto [type, grade] = now();
    const auto step = SelectInvenPiece ? LowDataMgr::GetAttributeEnchantInfo(grade) : nullptr;
    Pair->Show(SelectInvenPiece.find(), SelectInvenItemTid ? ItemObject(stone) : ItemObject());
    CurrentAttrLabel->setText(SelectInvenPiece ? nameOf(type, grade) : "");
    CurrentAttrLabel->color = type ? GetAttrFontColor(type) : theme::dim;

    const bool hasChoice = isOfChoice(SelectInvenItemTid);
    const Attribute next = aim();
    ListOpenButton->setActive(hasChoice);
    // Each update closes the list, and so does a pick, which ends in this method.
    AttrListGroup->setActive(false);
    SelectAttrLabel->color = GetAttrFontColor(next.type);
    // Empty without a stone, and with a stone of choice as long as the player hasn't picked
    // another type than the piece has. The arrow below follows the text, so it never points at
    // nothing.
    SelectAttrLabel->setText(!SelectInvenItemTid || (hasChoice && next.type == type) ? ""
                             : !hasChoice && step && step->UseSameAttributeEnchant == 1
                                 ? GetLocale(highestText)
                                 : nameOf(next.type, next.grade));
    AimArrow->setActive(!SelectAttrLabel->text().empty());
    if (hasChoice) AttrListUpdate();

    OnEnableUpgradeButton(SelectInvenPiece && SelectInvenItemTid);
    // A change has one price from the configuration, whatever the grade. Other stones cost what
    // the table row for the present grade says, and without a row the price is empty.
    OnSettingNeedMoneyLabel(hasChoice ? Price{uint32_t(LowDataMgr::GetConfigValue(costItem)),
                                              uint64_t(LowDataMgr::GetConfigValue(costCount))}
                            : step    ? Price{step->CostItemID, step->CostCount}
                                      : Price());
}

// Every attribute but the picked one.
static uint32_t offered(size_t button, uint32_t picked) {
    const uint32_t type = uint32_t(button) + 1;
    return type < picked ? type : type + 1;
}

void EquipmentEnchant_Attr::AttrListUpdate() {
    for (size_t i = 0; i < AttrButtons.size(); ++i) {
        const uint32_t type = offered(i, NowAttrType);
        const auto label = AttrButtons[i]->inChildren<Label>(true);
        label->setText(nameOf(type, now().grade));
        label->color = GetAttrFontColor(type);
    }
}

void EquipmentEnchant_Attr::Pick(size_t button) {
    // The old NowAttrType is still needed on the right, since the labels were made with it.
    // SelectItemUpdate then writes them anew for the new pick.
    NowAttrType = offered(button, NowAttrType);
    SelectItemUpdate();
}

// The step

void EquipmentEnchant_Attr::StartEnchant() {
    constexpr uint32_t noStoneText = 10003442, sameText = 10003443, losesOldText = 10003457;
    if (EventActive) return;
    if (!SelectInvenPiece) return refuseWith(noPieceText);
    if (!SelectInvenItemTid) return refuseWith(noStoneText);
    const Attribute before = now(), next = aim();
    const auto grades = AttributeLowData::AttributeEnchantInfoInfoList.rows();
    // True if the table has a row above the present grade. With rows up to grade 5, a piece of
    // grade 5 can't rise, and a stone of its own type is turned away below without a message.
    const bool canRise =
        std::ranges::any_of(grades, [&](auto row) { return row->EquipAttributeGrade > before.grade; });
    const bool hasChoice = isOfChoice(SelectInvenItemTid);
    if (hasChoice && next.type == before.type) return refuseWith(sameText);
    if (!hasChoice && next.type == before.type && !canRise) return;
    // The player is asked before an attribute gives way to another type. A first attribute or a
    // rise of the same type needs no question.
    const bool losesOld = before.type != 0 && before.type != next.type;
    start(Enchant(losesOld ? losesOldText : 0));
}

Routine EquipmentEnchant_Attr::Enchant(uint32_t question) {
    // Taken before the request, because now() follows the inventory and may give the new attribute
    // once the answer is in.
    const Attribute before = now(), next = aim();
    // Lives as long as the routine, so it also ends with each early co_return below.
    const RunningStep step(this, {SelectInvenPiece});
    if (question && !co_await agreementTo(GetLocale(question))) co_return;
    Change change = Change::Chosen;
    if (isOfChoice(SelectInvenItemTid)) {
        const Reply<bool> isChanged;
        MClient::EquipmentElementChange(SelectInvenPiece.number, next.type, isChanged);
        if (!co_await answerOf(isChanged)) co_return;
    } else {
        const Reply<Outcome<ResEquipmentElementEnchant>> reply;
        MClient::EquipmentElementEnchant(SelectInvenPiece.number, SelectInvenItemTid, reply);
        const auto enchanted = co_await answerOf(reply);
        if (!enchanted) co_return;
        // The answer gives the kind of outcome as a number. Values other than those named in
        // Change need no case of their own: they count as failed, both here and in the message.
        change = Change(*enchanted->ChangeType);
    }
    const bool isGood = change == Change::Raised || change == Change::Set || change == Change::Chosen;
    SetEnchantResultMsg(change, before, next);
    SoundMgr::PlayTableSound("Direct_Attribute_01", eSoundLayer::All);
    Pair->PlayCharge();
    Pair->PlayOutcome(isGood);
    co_await seconds(1.6f);
    // Must come before CreateInven, so that whatever it redraws starts from the attribute the
    // piece now has and not from the earlier pick.
    NowAttrType = now().type;
    host()->CreateInven();
    SoundMgr::PlayTableSound(isGood ? "Direct_Attribute_03" : "Direct_Attribute_02", eSoundLayer::All);
    co_await seconds(2.4f);
    ResultGroup->setActive(false);
}

void EquipmentEnchant_Attr::SetEnchantResultMsg(Change change, const Attribute& before,
                                                const Attribute& aim) {
    constexpr uint32_t raisedText = 10003461, setText = 10003460, failedText = 10003459,
                       changedText = 10003458, resultText = 10000575;
    const bool isGood = change == Change::Raised || change == Change::Set || change == Change::Chosen;
    // After a failure the piece keeps what it had, so both sides of the arrow show the same
    // attribute.
    const Attribute& after = isGood ? aim : before;
    ResultGroup->setActive(true);
    ResultLabel->setText(GetLocale(change == Change::Raised   ? raisedText
                                   : change == Change::Set    ? setText
                                   : change == Change::Chosen ? changedText
                                                              : failedText));
    PrevAttrLabel->setText(nameOf(before.type, before.grade));
    PrevAttrLabel->color = GetAttrFontColor(before.type);
    CurAttrLabel->setText(GetLocale(resultText, GetAttrTypeName(after.type), after.grade));
    CurAttrLabel->color = GetAttrFontColor(after.type);
}

}  // namespace halvard
