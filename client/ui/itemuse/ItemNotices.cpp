/*
 * Decides how the gains of a used item are shown. ShowNoticeGetItems tries a gacha presentation,
 * then chat lines for cards, then chat lines or a popup for other things, and stops at the first
 * that takes the reply. Additions to the gacha storage are told in every case. A presentation gets
 * its data through shared state: presentGacha fills GachaStore, InventoryStore and
 * GlobalGachaEventManager, then starts the event.
 */
#include "client/ui/itemuse/ItemNotices.h"

#include "client/base/EventListner.h"
#include "client/data/GachaLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/chat/SystemMessages.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/local/MessageGlobalData.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/platform/ADJustMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/UIPanelCloser.h"

namespace halvard {
namespace {

// With fewer draws than this, only a bonus brings a presentation.
constexpr size_t drawsOfAPresentation = 5;

// If several bonus lists are filled, equipment wins over pets, and pets over polymorphs.
eGachaJackpotType bonusWonWith(const ResUseItem& reply) {
    using enum eGachaJackpotType;
    if (!reply.listEquipGachaSelectBonusInfo.empty()) return BONUS_Equipment;
    if (!reply.listGachaJackpotBonusRewardPetInfo.empty()) return BONUS_Pet;
    return reply.listGachaJackpotBonusRewardPolymorphInfo.empty() ? None : BONUS_Polymorph;
}

// A bonus wins over hidden prizes. A hidden prize counts only if its record is there and still
// unplayed.
eGachaJackpotType jackpotWonWith(const ResUseItem& reply) {
    using enum eGachaJackpotType;
    auto isWon = [](const auto& hidden) { return hidden && isUnplayed(*hidden); };
    if (const auto bonus = bonusWonWith(reply); bonus != None) return bonus;
    if (isWon(reply.AddGachaJackpotHiddenEquipmentinfo)) return HIDDEN_Equipment;
    if (isWon(reply.AddGachaJackpotHiddenPetinfo)) return HIDDEN_Pet;
    return isWon(reply.AddGachaJackpotHiddenPolymorphinfo) ? HIDDEN_Polymorph : None;
}

void trackCardDraws(const Records<DropInfo>& draws, eGachaJackpotType jackpot) {
    using enum eGachaJackpotType;
    constexpr uint32_t polymorphDraw = 5, petDraw = 6;
    // Without a jackpot the first draw stands for all, and only from five draws on: five that
    // begin with type 6 count as a pet draw, four count as nothing. The size is tested before
    // draws[0] is read. With a jackpot this stays 0, so the jackpot alone decides.
    const uint32_t drawn = jackpot == None && draws.size() >= drawsOfAPresentation ? *draws[0]->ItemType : 0;
    if (jackpot == BONUS_Polymorph || jackpot == HIDDEN_Polymorph || drawn == polymorphDraw)
        ADJustMgr::TrackEvent(eADJustEvent::Spawn_Polymorph5Cnt);
    if (jackpot == BONUS_Pet || jackpot == HIDDEN_Pet || drawn == petDraw)
        ADJustMgr::TrackEvent(eADJustEvent::Spawn_Pet5Cnt);
}

// False leaves the shared state untouched, and the caller then tells of the gains in another way.
bool presentGacha(const ResUseItem& reply) {
    const auto& draws = reply.listDefaultDropInfo;
    // One draw with a bonus is enough; four draws without one are not.
    const bool hasBonus = !reply.listBonusDropInfo.empty() || bonusWonWith(reply) != eGachaJackpotType::None;
    if (!hasBonus && draws.size() < drawsOfAPresentation) return false;
    if (GlobalGachaEventManager::isGameActive()) return false;  // it plays for what another box has won

    LowDataMgr::CachingUseItemGachaDatas(reply.ItemId);
    // Must be set before the tracking below, which reads it back. StartEvent comes last, when all
    // the data is in place.
    GlobalGachaEventManager::CurrentGachaJackpotType = jackpotWonWith(reply);
    trackCardDraws(draws, GlobalGachaEventManager::CurrentGachaJackpotType);
    const auto gacha = GachaStore::instance();
    // A bonus can come without any default draw; an empty record then stands in, so LastDropInfo
    // isn't null.
    gacha->LastDropInfo = draws.empty() ? makeRec<DropInfo>() : draws[0];
    gacha->GetGachaDefaultInfos = draws;
    gacha->GetGachaBonusInfos = reply.listBonusDropInfo;
    InventoryStore::instance()->LastUseItemId = GlobalGachaEventManager::LastUseItemTid = reply.ItemId;
    GlobalGachaEventManager::StartEvent();
    return true;
}

void tellOfPiece(eItemType kind, uint64_t tid, uint32_t enchant = 0) {
    using enum eItemType;
    // Needs an entry for each kind that is passed in, because at() throws for one that is absent.
    static const std::map<eItemType, uint32_t> kindTexts = {{eItemType_Equipment, 10000166},
                                                            {eItemType_Rune, 10000080},
                                                            {eItemType_Jewel, 10000066},
                                                            {eItemType_Polymorph, 10000025},
                                                            {eItemType_Pet, 10000032}};
    // Something that the tables don't know is passed over silently.
    if (const auto thing = UILogic::gradedNameOf(kind, tid, enchant))
        UILogic::ShowSystemGradeMessage(thing->grade, thing->name, GetLocale(kindTexts.at(kind)));
}

void tellOfStack(const ItemInfo& stack) {
    const auto item = LowDataMgr::GetItemInfo(stack.Tid);
    // Tested before item is known to be there, so hasChatColor has to give false for null. Such a
    // stack then fails the second test too, and nothing is told.
    if (UILogic::hasChatColor(item))
        UILogic::ShowSystemChatUIColorMessage(std::string(item->ChatUiColor), GetLocale(item->ItemName),
                                              stack.Cnt);
    else if (item)
        UILogic::ShowSystemGradeItemMessage(item, stack.Cnt);
}

// Only the first list that has any is told.
bool tellOfCards(const ResUseItem& reply) {
    constexpr float readingTime = 3;  // after the last card, until the notices that wait are shown
    auto tell = [](eItemType kind, const auto& cards) {
        for (const auto& card : cards) tellOfPiece(kind, card->Tid);
        return !cards.empty();
    };
    // The && chain stops at the first list with cards, so the order is a ranking: if both
    // polymorphs and pets came, only the polymorphs are told. False means that there were no cards
    // at all.
    if (!tell(eItemType::eItemType_Polymorph, reply.listPolymorphInfo) &&
        !tell(eItemType::eItemType_Polymorph, reply.listPolymorphReadyInfo) &&
        !tell(eItemType::eItemType_Pet, reply.listPetInfo) &&
        !tell(eItemType::eItemType_Pet, reply.listPetReadyInfo))
        return false;

    UIPanelCloser::Close<ItemInfoPopup>();
    static uint32_t latest = 0;
    // Only the newest call may show the notices. With cards at 0 and at 2 seconds, the first timer
    // ends at 3, finds turn 1 against latest 2 and does nothing; the second fires at 5. The
    // counter is static so that all the timers compare with the same one.
    auto showNotices = [turn = ++latest] {
        if (turn == latest) fire(GlobalMessageUpdate, eGlobalMessageEventType::CardComposeConfirm);
    };
    UIMgr::CallEventByDelayTime(showNotices, readingTime);
    return true;
}

void tellOfThings(const Rec<ResUseItem>& reply) {
    using enum eItemType;
    // Keeps an empty popup from being queued.
    if (reply->listRuneInfo.empty() && reply->listJewelInfo.empty() && reply->listItemInfo.empty() &&
        reply->listEquipmentInfo.empty())
        return;
    // Without the trait the reply goes to the popup whole, which is why this function takes the
    // Rec and not a plain reference.
    if (!hasTrait(LowDataMgr::GetItemInfo(reply->ItemId), ItemTrait::ToldInChat))
        return UIMgr::EnqueueOpenPanel<UIItemPopupPanel>(PrevReturnType::None, 0, {reply});
    for (const auto& rune : reply->listRuneInfo) tellOfPiece(eItemType_Rune, rune->Tid, rune->EnchantGrade);
    for (const auto& stack : reply->listItemInfo) tellOfStack(*stack);
    for (const auto& jewel : reply->listJewelInfo)
        tellOfPiece(eItemType_Jewel, jewel->Tid, jewel->EnchantGrade);
    for (const auto& piece : reply->listEquipmentInfo)
        tellOfPiece(eItemType_Equipment, piece->Tid, piece->Enchant);
}

void tellOfGachaStorage(const Records<GachaStorageInfo>& added) {
    constexpr uint32_t wentToStorage = 19000634, lookInStorage = 19000455;
    for (const auto& entry : added) {
        // An entry names no kind, so its id is looked up as equipment first and then as an item.
        // An id found in both tables is told as equipment.
        auto thing = UILogic::gradedNameOf(eItemType::eItemType_Equipment, entry->item_id);
        if (!thing) thing = UILogic::gradedNameOf(eItemType::eItemType_Item, entry->item_id);
        if (!thing) continue;
        const std::string line = GetLocale(wentToStorage, thing->colored(), entry->ullItemCount);
        ChatStore::instance()->AddSystemChatting(line, false);
    }
    // The toast and the event come once however many entries there are, even if none of them could
    // be named.
    if (added.empty()) return;
    UIMgr::ShowToastNoticeMessagePanel(GetLocale(lookInStorage));
    fire(ShopDataUpdateEvent);  // the storage may be open
}

}  // namespace

bool UILogic::ShowNoticeGetItems(const Rec<ResUseItem>& reply) {
    const bool isPresented = presentGacha(*reply);
    // The order counts: cards are tried only without a presentation, and other things only if
    // there were no cards. A reply with both cards and runes therefore tells of the cards alone.
    if (!isPresented && !tellOfCards(*reply)) tellOfThings(reply);
    tellOfGachaStorage(reply->listAddEachGachaStorageInfo);
    return isPresented;
}

}  // namespace halvard
