/*
 * Opens the event popup for one event after another and the phone event at its stages of progress.
 * Most of the work lies in the stores: quests, payments, experience or phone progress are changed
 * first, and then the popup is opened over them. The event ids are template arguments, so each
 * state gets a function without parameters. The changes are made on the client's side alone.
 */
#include "client/data/QuestLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PurchaseSuccessInfo.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/spare/ui/events/Event_CBTPanel.h"
#include "client/ui/events/EventProductPopUp.h"
#include "client/ui/events/UIEventPhone.h"
#include "client/ui/events/UIEventPopUp.h"
#include "client/ui/events/UISeasonBox.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using practice::loggedIn;

// The ids of events
constexpr uint32_t kFeast = 48001, kGifts = 48011, kReturn = 48021, kHunt = 48031, kClimb = 48041,
                   kVault = 48051, kPartner = 48061, kStars = 48071;

template <uint32_t event>
void showEvent() {
    open<UIEventPopUp>({event});
}

// With quests of all degrees of progress.
template <uint32_t event>
void showQuests() {
    uint32_t progress = 0;
    // Counts just the quests from the comeback event's group upwards; the others keep their
    // progress. The values run 0, 1, 2, 3, 4, 5 and start again at 0 with the seventh.
    for (const auto& line : QuestStore::instance()->QuestNormalInfos)
        if (line->quest_group >= kReturn) line->quest_progress_1 = progress++ % 6;
    showEvent<event>();
}

// What real money has bought, in two stores.
template <uint32_t event>
void showPayments() {
    constexpr uint32_t partner = 25;
    // Adds the same payment for store 0 and for the partner's, so an event that looks at one store
    // finds a single payment and one that looks at both finds two.
    for (uint32_t store : {0u, partner})
        ShopStore::instance()->listPurchaseSuccessInfo.push_back(
            makeRec<PurchaseSuccessInfo>(PurchaseSuccessInfo{
                .purchase_reg_dt = "2024-06-01 12:00:00", .market_type = store, .vantu_stone_cnt = 1700}));
    showEvent<event>();
}

void showLevels() {
    // Takes the total from the table, so the character stands exactly at the start of what the
    // table gives for 22, even if the numbers change. The entry has to exist, as it isn't tested.
    NetData::instance()->MainUserInfo->ullExp = LowDataMgr::GetExpInfo_Level(22)->TotalExp;
    showEvent<kClimb>();
}

template <ePhoneEventProgress progress>
void showPhone() {
    // Set before the panel opens, so that it starts at this step.
    EventStore::instance()->PhoneEventProgress = progress;
    open<UIEventPhone>();
}

}  // namespace

// The two first payment states show the same event, once with payments in the store and once
// without. The product popup is the one state placed in the village, and the CBT panel needs no
// setup.
GALLERY(Events, state<UIEventPopUp>("picture", showEvent<kFeast>).in(loggedIn),
        state<UIEventPopUp>("first payment", showPayments<kGifts>).in(loggedIn),
        state<UIEventPopUp>("first payment to come", showEvent<kGifts>).in(loggedIn),
        state<UIEventPopUp>("comeback", showQuests<kReturn>).in(loggedIn),
        state<UIEventPopUp>("quests", showQuests<kHunt>).in(loggedIn),
        state<UIEventPopUp>("levels", showLevels).in(loggedIn),
        state<UIEventPopUp>("payments", showPayments<kVault>).in(loggedIn),
        state<UIEventPopUp>("payments in one store", showPayments<kPartner>).in(loggedIn),
        state<UIEventPopUp>("review", showEvent<kStars>).in(loggedIn),
        state<EventProductPopUp>("", [] { open<EventProductPopUp>(); }).in(village),
        state<UISeasonBox>("", [] { open<UISeasonBox>(); }).in(loggedIn), state<Event_CBTPanel>(),
        state<UIEventPhone>("", showPhone<ePhoneEventProgress::UnKnown>).in(loggedIn),
        state<UIEventPhone>("number", showPhone<ePhoneEventProgress::NeedToAuth>).in(loggedIn),
        state<UIEventPhone>("reward", showPhone<ePhoneEventProgress::NeedReceiveReward>).in(loggedIn),
        state<UIEventPhone>("complete", showPhone<ePhoneEventProgress::Complete>).in(loggedIn))

}  // namespace halvard::gallery
