/*
 * Enchants many pieces of gear, or many jewels, with one kind of scroll in a single request. Taps
 * or the saved automatic settings fill chosen_ and SelectInvenItemTid, and SelectItemUpdate drops
 * what is gone and shows the rest in the places. StartEnchant checks the choice, then Enchant
 * notes the levels, asks about the risk, sends the request and works out which things were tried.
 * ShowOutcomes compares the noted levels with the present ones. The places are refreshed before
 * outcomes are drawn on them, because a refresh wipes the effects of the last round.
 */
#include "client/ui/enchant/EquipmentEnchant_Multi.h"

#include <algorithm>
#include <map>
#include <set>

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/EquipmentRequests.h"
#include "client/game/rules/enchant/AutoChoice.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/enchant/CommonAutoSettingPanel.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchantResult_Multi.h"
#include "client/ui/enchant/RunningStep.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/items/PlaceGlow.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/SmallComponents.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

using enum eEnchantSubMenu;
// Tied to the limit that Choose keeps, so that there is a place for each chosen thing.
constexpr int kPlaces = int(AutoChoice::kMostPieces), kColumns = 10;

UiBox multiSlot() {
    using namespace hint;
    constexpr float size = 66;
    const auto flash = [](std::string_view name, std::string_view sprite, Color color) {
        return icon(name, sprite, 110)
            .tint(color)
            .at(Pivot::Center)
            .with<TweenAlpha>([](TweenAlpha& fading) { fading.from = 1, fading.to = 0; })
            .hidden();
    };
    return stack({part("Slot").scaled(size / theme::slotSize).at(Pivot::Center).hidden(), part("Glow").over(),
                  label("NextEnchantLabel_Info")
                      .font(15)
                      .centered()
                      .outlined()
                      .tint(theme::gold)
                      .at(Pivot::Bottom, -2),
                  flash("SuccessEffect", "enchant_burst", theme::gold),
                  flash("FailEffect", "enchant_crack", theme::bad)})
        .size(size)
        .look(theme::slot);
}

UiBox multiPage() {
    using namespace hint;
    constexpr uint32_t enchantText = 10000152, autoText = 91360007, settingsText = 91360008;
    const UiBox scroll =
        stack("NeedItemGroup", {icon("Plus", theme::plus, 30).noField().at(Pivot::Center),
                                part("NeedItemInfo").over().hidden(), part("ScrollGlow").over()})
            .size(theme::slotSize)
            .look(theme::slot)
            .touchable();
    const UiBox mileage = column("MileageInfoGroup", {label("MileageLabel").lines(4).centered()})
                              .size(360, 130)
                              .pad(12)
                              .look(theme::window)
                              .layer()
                              .at(Pivot::Center)
                              .with<UIActiveTimer>([](UIActiveTimer& timer) { timer.LifeTime = 2; })
                              .hidden();
    return column({blank().height(44),
                   grid(kColumns, times(kPlaces, part("Place_{0}").as("SelectItemInfos"))).gap(6), space(),
                   label("SafetyInfoLabel").centered().tint(theme::gold).height(30),
                   row({space(), scroll, space()}), space(),
                   row({smallButton("AutoButton", autoText), smallButton("SetttingButton", settingsText),
                        space(), part("NeedMoney"), mainButton("UpgradeButton", enchantText)}),
                   mileage});
}

// The key may be of gear or of a jewel; the lookup that does not fit gives null. A key that finds
// nothing counts as not in the bag.
bool isInBag(const ItemKey& thing) {
    const ItemObject owned = thing.find();
    const auto piece = recordIn<EquipmentInfo>(owned);
    const auto jewel = recordIn<JewelInfo>(owned);
    return (piece && isInInventory(*piece)) || (jewel && isInInventory(*jewel));
}

// Those that the server has got to: the scrolls or the gold may run out before.
std::set<uint64_t> triedIn(const ResJewelEnchant& answer) {
    std::set<uint64_t> serials;
    for (const auto& jewel : answer.listJewelinfo) serials.insert(jewel->Gsn);
    return serials;
}
std::set<uint64_t> triedIn(const ResEquipEnchant& answer) {
    std::set<uint64_t> serials;
    for (const auto& result : answer.listEquipEnchantResultInfo)
        if (const auto& piece = result->Equipmentinfo) serials.insert(piece->Gsn);
    return serials;
}

}  // namespace

COMPONENT(EnchantMultiSlot)
HINTS(EnchantMultiSlot, multiSlot())
COMPONENT(EquipmentEnchant_Multi)
HINTS(EquipmentEnchant_Multi, multiPage())

void EnchantMultiSlot::Show(const ItemKey& thing) {
    // An empty place hides its slot, so that taps reach the place behind it, which leads to the
    // gear list.
    Slot->object()->setActive(bool(thing));
    Slot->Init(0, 1, thing.find(), InvenObject::eInitState::None);
    Glow->Show(*Slot);
    // Takes off the text and effects of the last round, which is why ShowOutcome has to come after
    // Show.
    NextEnchantLabel_Info->setText("");
    SuccessEffect->setActive(false);
    FailEffect->setActive(false);
}

void EnchantMultiSlot::ShowOutcome(const EnchantOutcome& outcome) {
    // A thing that broke has no new level to show. For one that went from 6 to 7 the text reads
    // "+6 › +7".
    if (!outcome.isLost)
        NextEnchantLabel_Info->setText(formatText("+{0} › +{1}", outcome.before.level, outcome.level));
    UILogic::SetTweenerActive(outcome.hasFailed() ? FailEffect : SuccessEffect, true);
}

void EquipmentEnchant_Multi::onWake() {
    using enum eUISoundCommon;
    onClick(UpgradeButton, Confirm, bind<&EquipmentEnchant_Multi::StartEnchant>(this));
    onClick(AutoButton, Confirm, bind<&EquipmentEnchant_Multi::OnClickAutoButton>(this));
    onClick(SetttingButton, Confirm, [] { UIMgr::Open<CommonAutoSettingPanel>(); });
    // Used for the frame and for the icon that covers it when a scroll is chosen. Whether the tap
    // takes back or shows the scroll list is decided at the time of the tap.
    const auto takeScroll =
        bind(this, [this] { TapPlace(SelectInvenItemTid != 0, Item, [this] { SelectInvenItemTid = 0; }); });
    onClick(NeedItemGroup, takeScroll);
    onClick(NeedItemInfo->object(), takeScroll);
    for (const auto& place : SelectItemInfos) {
        onClick(place->Slot->object(), bind(this, [this, place] {
                    // The key is read from the slot at the tap, since the things move up to other
                    // places when one before them leaves.
                    TapPlace(true, Equip, [=, this] { std::erase(chosen_, place->Slot->key()); });
                }));
        onClick(place->object(), bind(this, [this] { TapPlace(false, Equip, {}); }));
    }
}

void EquipmentEnchant_Multi::Init() {
    EquipmentEnchant_Base::Init();
    chosen_.clear();
    MileageInfoGroup->setActive(false);
}

// The choice

EnchantLists::Things EquipmentEnchant_Multi::Listed(eEnchantSubMenu list) const {
    // The two lists limit each other: scrolls are listed by first(), and pieces by the chosen
    // scroll as well as first().
    return list == Item ? EnchantLists::scrollsForMany(first())
                        : EnchantLists::piecesForMany(SelectInvenItemTid, first());
}

void EquipmentEnchant_Multi::SelectCheck(InvenObject& slot) const {
    EquipmentEnchant_Base::SelectCheck(slot);
    // The base marks the scroll; the pieces are kept in chosen_ and not in SelectInvenPiece, so
    // they need their own look.
    if (std::ranges::count(chosen_, slot.key())) slot.SetUseCheck(true);
}

void EquipmentEnchant_Multi::InvenObjectClk(const InvenObject& slot, eEnchantSubMenu list) {
    if (list == Item) {
        SelectInvenItemTid = slot.lowMainObject.TID();
        host()->OnUpdateInvenTab(Equip);
    } else {
        const ItemKey before = first();
        Choose(slot.key());
        // Listed depends on first(), so the list is rebuilt just when that changes. Otherwise
        // fresh marks on the current page are enough.
        first() == before ? host()->OnPagingCallBackRefresh() : host()->CreateInven();
    }
}

// What goes with another scroll than the others begins a new choice.
void EquipmentEnchant_Multi::Choose(const ItemKey& thing) {
    // A second tap takes the thing out again. This comes before the limit, so it works with a full
    // choice too.
    if (std::erase(chosen_, thing)) return;
    // Gear and jewels go to different requests, so a choice holds one kind. Clearing here also
    // frees the places before the limit is tested.
    if (first().kind != thing.kind) chosen_.clear();
    if (chosen_.size() == AutoChoice::kMostPieces) return refuseWith(texts::isMaximum);
    // Read after the clearing above. If either has normalScroll 0 there is nothing to compare, and
    // the thing joins the choice. Otherwise both scrolls must agree: the same normal scroll with a
    // different blessed one still starts anew.
    const auto one = EnchantLevel::of(first()), other = EnchantLevel::of(thing);
    if (!other.isJewel && one.normalScroll && other.normalScroll &&
        (one.normalScroll != other.normalScroll || one.blessedScroll != other.blessedScroll))
        chosen_.clear();
    chosen_.push_back(thing);
}

void EquipmentEnchant_Multi::SelectItemUpdate() {
    const auto scroll = InventoryStore::instance()->GetItem(SelectInvenItemTid);
    // The last scroll may have been used up. Dropping it here also means that a Tid other than 0
    // further down has a record behind it.
    if (!scroll || scroll->Cnt == 0) SelectInvenItemTid = 0;
    // Done before the places are filled, so broken or removed things leave no gap and the rest
    // move up.
    std::erase_if(chosen_, [](const ItemKey& thing) { return !isInBag(thing); });
    Price price;
    for (size_t i = 0; i < SelectItemInfos.size(); ++i) {
        const ItemKey thing = i < chosen_.size() ? chosen_[i] : ItemKey();
        SelectItemInfos[i]->Show(thing);
        if (!thing) continue;
        const Price& one = EnchantLevel::of(thing).price;
        // Counts are added up and the item is taken from the last thing, so the sum holds for
        // things paid with the same item: three at 1000 each show 3000.
        price = {one.item, price.count + one.count};
    }
    NeedItemInfo->object()->setActive(SelectInvenItemTid != 0);
    NeedItemInfo->Init(0, 1, SelectInvenItemTid ? ItemObject(scroll) : ItemObject(),
                       InvenObject::eInitState::None);
    ScrollGlow->Show(*NeedItemInfo);
    host()->ShowHelpButtons(first().kind != eItemType::eItemType_Jewel, false);
    OnEnableUpgradeButton(!chosen_.empty() && SelectInvenItemTid);
    OnSettingNeedMoneyLabel(price);
    SafeEnchantMsgUpdate();
}

void EquipmentEnchant_Multi::SafeEnchantMsgUpdate() {
    constexpr uint32_t safeText = 10003436, riskyText = 10003418;
    // One risky thing is enough for the warning to cover the whole choice.
    const bool isRisky =
        std::ranges::any_of(chosen_, [](auto& thing) { return EnchantLevel::of(thing).isRisky(); });
    SafetyInfoLabel->setText(chosen_.empty() ? "" : GetLocale(isRisky ? riskyText : safeText));
}

void EquipmentEnchant_Multi::OnClickAutoButton() {
    constexpr uint32_t pause = 3;  // seconds
    constexpr uint32_t nothingFitsText = 91360030;
    // EventActive is tested first, so a tap during a step does not reach the pause check at all.
    if (EventActive || !UILogic::GetRefreshTime(pause, "EquipMultiOnClickAutoButton").isFlag) return;
    const auto settings = AutoChoice::saved();
    chosen_ = settings.pieces();
    // The scroll is picked for the pieces just chosen, so the order matters.
    SelectInvenItemTid = settings.scrollFor(chosen_);
    if (chosen_.empty()) refuseWith(nothingFitsText);
    // Runs even when nothing fits, since the earlier choice has been replaced and must go from the
    // page.
    host()->CreateInven();
}

// The step

void EquipmentEnchant_Multi::StartEnchant() {
    constexpr uint32_t noPieceText = 10003441, noScrollText = 10003442, notFreeText = 10003445,
                       highestText = 10003446, mayBreakText = 10003402;
    // A running step or a pause that has not passed yet ignores the tap without a message; the
    // refusals below explain themselves.
    if (EventActive || Time::now() < EnchantCoolTime) return;
    if (chosen_.empty()) return refuseWith(noPieceText);
    if (!SelectInvenItemTid) return refuseWith(noScrollText);
    bool isRisky = false;
    for (const ItemKey& thing : chosen_) {
        const auto now = EnchantLevel::of(thing);
        // A thing may have left the bag since the page was last drawn. Rebuilding the list drops
        // it from the choice.
        if (!isInBag(thing)) return refuseWith(notFreeText), host()->CreateInven();
        // At the highest level a scroll is accepted only if it lowers the level. One such thing
        // with another scroll stops the whole request.
        if (now.isAtMaximum() && now.useOf(scrollTypeOf(SelectInvenItemTid)) != ScrollUse::Lowers)
            return refuseWith(highestText);
        isRisky |= now.isRisky();
    }
    // A text of 0 means that no question is asked.
    start(Enchant(isRisky ? mayBreakText : 0));
}

Routine EquipmentEnchant_Multi::Enchant(uint32_t question) {
    const bool areJewels = first().kind == eItemType::eItemType_Jewel;
    // A copy, because chosen_ loses the broken things when the page is refreshed, while their
    // outcomes still have to be shown.
    const std::vector<ItemKey> asked = chosen_;
    std::vector<EnchantLevel> levels;
    std::vector<uint64_t> serials;
    for (const ItemKey& thing : asked) {
        // Levels have to be read before the request, as the same keys give the new levels
        // afterwards. levels[i] belongs to asked[i].
        levels.push_back(EnchantLevel::of(thing));
        serials.push_back(thing.number);
    }
    const RunningStep step(this, asked);
    // Asked before the pause is set, so a player who declines can press again at once.
    if (question && !co_await agreementTo(GetLocale(question))) co_return;
    // The pause counts from the sending and not from the answer: 1 second for jewels, 0.8 for
    // gear.
    EnchantCoolTime = Time::now() + (areJewels ? 1 : 0.8);
    const Reply<std::set<uint64_t>> reply;
    const auto take = [reply](const auto& answer) {
        // Both kinds of answer become one set of serials. A failed request replies with an empty
        // set, so the waiting coroutine goes on and ends below.
        reply(answer ? triedIn(*answer.reply) : std::set<uint64_t>());
    };
    if (areJewels)
        MClient::JewelEnchant(serials, SelectInvenItemTid, take);
    else
        MClient::EquipmentEnchant(serials, SelectInvenItemTid, false, take);
    const auto serialsTried = co_await answerOf(reply);
    std::vector<ItemKey> tried;
    std::vector<EnchantLevel> before;
    // Filters both lists in step, so tried[i] and before[i] stay a pair. If five were asked and
    // the answer names three, both end up with three entries.
    for (size_t i = 0; i < asked.size(); ++i) {
        if (!serialsTried.contains(asked[i].number)) continue;
        tried.push_back(asked[i]);
        before.push_back(levels[i]);
    }
    if (tried.empty()) co_return;
    // One thing whose earlier level calls for it opens the window for all that were tried;
    // otherwise the effects on the places are the whole show.
    if (std::ranges::any_of(before, &EnchantLevel::isShown)) {
        const Answer closed;
        UIMgr::Open<EquipmentEnchantResult_Multi>({tried, before, closed});
        co_await closed;
    }
    ShowOutcomes(tried, before);
}

// What is gone leaves the choice, and its place flares up.
void EquipmentEnchant_Multi::ShowOutcomes(const std::vector<ItemKey>& tried,
                                          const std::vector<EnchantLevel>& before) {
    constexpr uint32_t someLostText = 19000202;
    // Comes first, since it drops the lost things from chosen_ and clears the places that are
    // drawn on below.
    host()->CreateInven();
    std::vector<EnchantOutcome> outcomes;
    // Lost things flare on the places just after the kept ones. If the second of four breaks,
    // three remain on places 0 to 2 and the broken one takes place 3. Kept and lost together are
    // no more than were asked, so the places suffice.
    size_t freePlace = chosen_.size();
    for (size_t i = 0; i < tried.size(); ++i) {
        const auto kept = std::ranges::find(chosen_, tried[i]);
        const size_t place = kept != chosen_.end() ? size_t(kept - chosen_.begin()) : freePlace++;
        SelectItemInfos[place]->ShowOutcome(outcomes.emplace_back(before[i], tried[i]));
    }

    // Needs at least one entry; Enchant returns earlier when nothing was tried.
    const bool areJewels = before.front().isJewel;
    const auto failed = std::ranges::count_if(outcomes, &EnchantOutcome::hasFailed);
    // Gear plays this sound whatever came of it, jewels only if one succeeded. Five jewels with
    // two failures play both sounds, five failures just the second one.
    if (!areJewels || failed < ptrdiff_t(outcomes.size()))
        SoundMgr::PlayTableSound("Direct_MultyStr_01", eSoundLayer::All);
    if (areJewels && failed) SoundMgr::PlayTableSound("Direct_AccStr_06", eSoundLayer::All);
    if (areJewels) OnShowMileagePopup(outcomes);
    if (std::ranges::any_of(outcomes, &EnchantOutcome::isLost)) refuseWith(someLostText);
}

void EquipmentEnchant_Multi::OnShowMileagePopup(const std::vector<EnchantOutcome>& outcomes) {
    // Adds up by item what the jewels left behind, so two outcomes of 10 of the same item give one
    // line with 20. An outcome that left nothing has item 0 and is passed over.
    std::map<uint32_t, uint64_t> mileage;
    for (const auto& outcome : outcomes)
        if (const Price left = outcome.left(); left.item) mileage[left.item] += left.count;
    // With no mileage the group is hidden, which also removes one still showing from the round
    // before.
    MileageInfoGroup->setActive(!mileage.empty());
    MileageLabel->setText(join(mileage, "\n", [](const auto& entry) {
        return formatText("{0} : {1}", UILogic::GetItemName(entry.first), entry.second);
    }));
}

}  // namespace halvard
