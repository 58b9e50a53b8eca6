/*
 * Shows the saved positions of a character and its guild, one page of slots at a time, and sends
 * the requests to teleport to, rename, move or delete them. The rows hold copies that placeIn
 * takes from the stores, and Refresh fills them again after store events, page changes and
 * finished requests. A tap hands the row's copy to OnEventItemClick, which keeps it in chosen_ or,
 * in moving mode, uses it as the target of a move. A kept copy can grow old, so isStillThere
 * compares it with the store before a change is sent.
 */
#include "client/ui/teleport/UIMemoryPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/MemoryEvents.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/teleport.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/teleport/MemoryLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/tweens/UIEase.h"
#include "client/world/hero/Hindrances.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using enum ERedDotPoints;

// The grid is built with slotsOfPage rows and Refresh steps through the slots by the same number,
// so the two stay in line.
static constexpr uint32_t slotsOfPage = 10, noticeText = 10000003, onlyLeadersChange = 10002711;

COMPONENT(UIMemoryItem)
HINTS(UIMemoryItem,
      row({highlight("SelectSprite"), icon("IconSprite", "hud_pin", 36), label("TitleLabel").verbatim(),
           iconButton("TeleportButton", "hud_travel"), badge("RedDotObjectPaging")})
          .pad(10, 6)
          .height(62)
          .look(theme::raised)
          .touchable())

static UiBox savedPlaces() {
    using namespace hint;
    constexpr uint32_t titleText = 10000039, ownText = 91300030, guildText = 91300031, renameText = 91300032,
                       moveText = 91300033, deleteText = 91300034;
    const auto count = [](std::string_view name) { return note(name).centered().width(theme::tabSize.x); };
    const UiBox owners =
        column({tabs("Tab", {ownText, guildText}, HUD_MENU_MEMORY_TAB),
                row({count("NormalCountLabel"), count("GuildCountLabel")}).gap(4).height(20)})
            .gap(2);
    const UiBox scrolls = row({picture("CostSprite", 36), label("CostLabel").width(60)});
    const UiBox glow =
        stack("ChangePosEffObject").look(theme::whiteFrame).tint(theme::gold).over(-2).hidden();
    return window({header(title(titleText), "CloseButton"),
                   row({owners, space(), scrolls.pad(10, 4).look(theme::sunken)}),
                   tabs("SubTab", {"1", "2", "3", "4", "5"}).scaled(0.868f),
                   grid(2, times(int(slotsOfPage), part("Item_{0}").as("Items"))),
                   footer({button("ChangeNameButton", renameText),
                           button("ChangePosButton", moveText).holding({glow}),
                           dangerButton("DeleteMemoryButton", deleteText)})})
        .named("TweenObject")
        .width(800)
        .gap(12)
        .with<UIEaseAlpha>();
}

SCREEN(UIMemoryPanel, "Popup/Memory/UIMemoryPanel")
HINTS(UIMemoryPanel, savedPlaces().at(Pivot::Center), set(&UIMemoryPanel::closeDelayTime, 0.2f))

static std::string usedSlots(const auto& records) {
    // Five sub tabs of ten rows make 50. A change to either has to be made here as well.
    constexpr int TotalMaxSlot = 50;
    // A record without a name is not counted: 12 records of which 2 have no name read "10 / 50".
    const auto isUsed = [](const auto& place) { return !place->place_name->empty(); };
    return formatText("{0} / {1}", std::ranges::count_if(records, isUsed), TotalMaxSlot);
}

void UIMemoryItem::onWake() {
    onClick(TeleportButton, bind<&UIMemoryItem::OnEventTeleport>(this));
}

// Keeps a copy of the place for later taps and for the teleport button. A StageId of 0 marks an
// empty slot, which gets neither icon nor button nor red dot.
void UIMemoryItem::Init(const ItemData& place) {
    place_ = place;
    TitleLabel->setText(place.PlaceName);
    IconSprite->object()->setActive(place.StageId != 0);
    TeleportButton->setActive(place.StageId != 0);
    RedDotObjectPaging->SimpleSetRedDot(place.isGuild && place.StageId != 0 &&
                                        RedDotManager::IsShowRedDot(HUD_MENU_MEMORY_TAB_SLOT, place.SlotIdx));
}

void UIMemoryItem::SetSelectItem(const std::optional<ItemData>& chosen) {
    // Compares the whole place and not just its slot, so the frame goes out when the slot now
    // holds another stage or name. Init has to give the row its new place before this runs.
    SelectSprite->setActive(place_.StageId != 0 && chosen == place_);
}

void UIMemoryItem::OnEventTeleport() {
    // Both checks have to pass before the sound is played and the request is sent.
    if (!UILogic::IsMemoryTeleportPossible(place_.StageId, true) ||
        !UILogic::isActionPossibleCheck_Move(true, true))
        return;
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    const auto teleport =
        place_.isGuild ? UILogic::ServerGuildMemoryPositionTeleport : UILogic::ServerMemoryPositionTeleport;
    teleport(place_.SlotIdx, {});
}

void UIMemoryPanel::Init() {
    closeSound = "UI_CloseBtn";
    easedParts = {TweenObject};
    // The place is read at the tap and not here, because Refresh gives the row a different one on
    // each page.
    for (const auto& item : Items)
        onClick(item->object(), bind(this, [this, item] { OnEventItemClick(item->place()); }));
    onClick(DeleteMemoryButton, bind<&UIMemoryPanel::OnEventDeleteMemoryButton>(this));
    onClick(ChangeNameButton, bind<&UIMemoryPanel::OnEventChangeNameButton>(this));
    onClick(ChangePosButton, eUISoundCommon::Confirm, bind<&UIMemoryPanel::OnEventChangePosButton>(this));
    onClick(CloseButton, bind<&UIMemoryPanel::DelayedClose>(this));
    Tab->Init(0, bind<&UIMemoryPanel::OnEventTab>(this));
    SubTab->Init(0, bind<&UIMemoryPanel::OnEventSubTab>(this));
    onEvent<&UIMemoryPanel::Refresh>(this, MemoryUpdateEvent, ItemDataUpdateEvent, GuildDataUpdateEvent);
}

void UIMemoryPanel::LateInit() {
    UIBasePanel::LateInit();
    // Hides the glow and, through the Refresh inside, fills the rows.
    setMoving(false);
}

// Searches for the slot by its number, as a record's position in the list need not match it. A
// slot without a record comes back with StageId 0 and no name, so callers need no separate case
// for it.
static UIMemoryItem::ItemData placeIn(bool isGuild, uint32_t slot) {
    const auto find = [&](const auto& records) -> UIMemoryItem::ItemData {
        for (const auto& place : records)
            if (place->memory_slot == slot) return {isGuild, slot, place->stage_id, place->place_name};
        return {isGuild, slot};
    };
    return isGuild ? find(GuildStore::instance()->GuildMemoryPositionInfo_)
                   : find(DungeonStore::instance()->MemoryPositionInfos);
}

// Another leader of the guild may have moved or deleted it since.
static bool isStillThere(const UIMemoryItem::ItemData& place) {
    return place.StageId != 0 && place == placeIn(place.isGuild, place.SlotIdx);
}

void UIMemoryPanel::Refresh() {
    const bool isGuild = CurrentTab == eTab::Guild;
    // Slots count from 0 across the pages: with CurrentSubTab at 2 the rows show slots 20 to 29.
    uint32_t slot = CurrentSubTab * slotsOfPage;
    for (const auto& item : Items) {
        item->Init(placeIn(isGuild, slot++));
        item->SetSelectItem(chosen_);
    }
    // Only guild pages carry marks. On the other tab this passes false, which takes off those the
    // guild tab had set.
    for (int32_t page = 0; page < int32_t(SubTab->ToggleDatas.size()); ++page)
        SubTab->SetNewSprite(page,
                             isGuild && RedDotManager::IsShowRedDot(HUD_MENU_MEMORY_SUBTAB, uint64_t(page)));
    NormalCountLabel->setText(usedSlots(DungeonStore::instance()->MemoryPositionInfos));
    GuildCountLabel->setText(usedSlots(GuildStore::instance()->GuildMemoryPositionInfo_));

    showItemSprite(CostSprite, UILogic::teleportScroll);
    CostLabel->setText(std::to_string(InventoryStore::instance()->GetItemCount(UILogic::teleportScroll)));
}

void UIMemoryPanel::TabShotCut(eTab tab) {
    Tab->VisualSet(int32_t(tab));
    OnEventTab(int32_t(tab));
}

void UIMemoryPanel::OnEventTab(int32_t tab) {
    // The exchange stores the new tab and returns the old one. Only a real change ends moving mode
    // and drops the choice; a tap on the current tab leaves both alone.
    if (std::exchange(CurrentTab, eTab(tab)) != eTab(tab)) setMoving(false);
}

void UIMemoryPanel::OnEventSubTab(int32_t page) {
    if (std::exchange(CurrentSubTab, uint32_t(page)) == uint32_t(page)) return;
    // While moving, the choice outlives the page, so a place can go from slot 3 to slot 27: tap
    // it, open the third page, tap the target.
    if (!isMoving_) chosen_.reset();
    Refresh();
}

// Drops the choice on entering as well as on leaving, so a place chosen beforehand has to be
// tapped again to be moved.
void UIMemoryPanel::setMoving(bool isMoving) {
    isMoving_ = isMoving;
    ChangePosEffObject->setActive(isMoving);
    chosen_.reset();
    Refresh();
}

// Goes along with the move, rename and delete requests as their last step. The old copy no longer
// matches the store by then, so the choice is dropped before the rows are drawn. Moving mode stays
// on, and the next place can be moved right away.
Action<> UIMemoryPanel::changed() {
    return bind(this, [this] {
        chosen_.reset();
        Refresh();
    });
}

// The argument refers to the row's own copy, which Refresh overwrites, so nothing here may read it
// after that call.
void UIMemoryPanel::OnEventItemClick(const UIMemoryItem::ItemData& place) {
    constexpr uint32_t nothingToMove = 10002706;
    SoundMgr::PlayUISound(eUISoundCommon::Tab);
    // A second tap on the same place takes the choice back. In moving mode this also keeps a place
    // from being moved onto its own slot.
    if (chosen_ == place) {
        chosen_.reset();
        return Refresh();
    }
    // If the place to move has changed meanwhile, it is forgotten and this tap counts as the first
    // of a new move.
    if (isMoving_ && chosen_ && !isStillThere(*chosen_)) chosen_.reset();
    // The first tap of a move needs a used slot; the second may land on an empty one.
    if (isMoving_ && !chosen_ && !place.StageId) return refuseWith(nothingToMove);
    if (place.isGuild)
        RedDotManager::RemoveEventAction(ERedDotEvents::GUILD_MEMORY, HUD_MENU_MEMORY_TAB_SLOT,
                                         place.SlotIdx);
    if (isMoving_ && chosen_) {
        // The target alone decides between guild and character for both slots. That holds because
        // a change of tab clears chosen_, so the two lie in the same list.
        const auto move = place.isGuild ? UILogic::ServerGuildMemoryPositionSlotChange
                                        : UILogic::ServerMemoryPositionSlotChange;
        return move(chosen_->SlotIdx, place.SlotIdx, changed());
    }
    // Outside moving mode an empty slot can be chosen too. It shows no frame, and rename and
    // delete refuse it.
    chosen_ = place;
    Refresh();
}

// Only its leaders change the places of a guild; the others are told.
bool UIMemoryPanel::mayChange(uint32_t refusal) const {
    if (CurrentTab != eTab::Guild || UIGuildHelper::IsGuildLeader()) return true;
    UIMgr::ShowPopupPanel(GetLocale(noticeText), GetLocale(refusal), [] {});
    return false;
}

void UIMemoryPanel::OnEventChangePosButton() {
    if (mayChange(onlyLeadersChange)) setMoving(!isMoving_);
}

void UIMemoryPanel::OnEventDeleteMemoryButton() {
    constexpr uint32_t nothingToDelete = 10002707, onlyLeaders = 10002710, question = 10002705;
    if (!chosen_) return;
    // A copy, because the answer comes later, when chosen_ may be empty or hold another place.
    const auto place = *chosen_;
    if (!isStillThere(place)) return refuseWith(nothingToDelete);
    SoundMgr::PlayUISound(eUISoundCommon::Close);
    if (!mayChange(onlyLeaders)) return;
    const auto remove =
        place.isGuild ? UILogic::ServerGuildMemoryPositionRemove : UILogic::ServerMemoryPositionRemove;
    // Checks the place again on the answer, since it may have changed while the question was open.
    const auto removeIt = [=, done = changed()] {
        isStillThere(place) ? remove(place.SlotIdx, done) : refuseWith(nothingToDelete);
    };
    askPlayer(GetLocale(question), removeIt, GetLocale(noticeText));
}

void UIMemoryPanel::OnEventChangeNameButton() {
    constexpr uint32_t nothingToName = 10002708, title = 10002703, longestName = 10001102;
    if (!chosen_) return;
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    const auto place = *chosen_;
    if (!isStillThere(place)) return refuseWith(nothingToName);
    if (!mayChange(onlyLeadersChange)) return;
    const auto rename = place.isGuild ? UILogic::ServerGuildMemoryPositionNameChange
                                      : UILogic::ServerMemoryPositionNameChange;
    UIMgr::ShowInputPopupPanel(GetLocale(title), place.PlaceName,
                               int32_t(LowDataMgr::GetConfigValue(longestName, 20)),
                               [=, done = changed()](const std::string& name) {
                                   // The name is checked first and then the place, so neither a
                                   // refused name nor an outdated place leads to a request.
                                   if (!UILogic::IsWhitePossibleChattingMecro(name))
                                       return refuseWith(texts::badCharacters);
                                   if (!isStillThere(place)) return refuseWith(nothingToName);
                                   rename(place.SlotIdx, name, done);
                               });
}

}  // namespace halvard
