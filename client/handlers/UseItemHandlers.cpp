/*
 * Turns the server's replies about used items into changed stores, events for the interface and
 * effects on units. OnUseItem first settles the item that was spent, then asks ShowNoticeGetItems
 * whether the gains are presented, and only then stores them, because the answer decides how
 * equipment is added and whether a further inventory update follows later. The two smaller
 * handlers touch no store and just show effects, on the unit named by the message or on each of an
 * item's targets.
 */
#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/SkillStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/skills.h"
#include "client/services/Toasts.h"
#include "client/ui/itemuse/ItemNotices.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/widgets/frame/Opening.h"
#include "client/world/effects/TableEffects.h"
#include "client/world/hero/UseItemRequests.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

void showItemUseEffect(uint64_t tid, const Ref<Unit>& user) {
    // The lookup takes 32 bits, so the row must match the whole id: 4294967297 would find row 1,
    // whose TID differs, and show nothing.
    if (const auto item = LowDataMgr::GetItemInfo(uint32_t(tid)); item && item->TID == tid)
        UILogic::OnShowUnitEffect(item->ItemUseEffect, user);
}

// Without cool time from the server the item gets 1 second. With it, a potion of the quick slot
// only fires its event and adds nothing here; other items take the server's values.
void startItemCoolTime(const ResUseItem& reply) {
    constexpr double usualSeconds = 1;
    auto& coolTimes = GlobalData::instance().CoolTimeData;
    if (!reply.ItemCoolTimeinfo)
        coolTimes.SimpleAddItemCoolTime(reply.ItemId, usualSeconds);
    else if (UIQuickSlotMgr::IsQuickslotPotion(reply.ItemId))
        fire(QuickPotionEffectEnable, reply.ItemId);
    else
        coolTimes.AddItemCoolTime(*reply.ItemCoolTimeinfo);
}

void storeWonGames(const ResUseItem& reply, GachaStore& gacha) {
    constexpr uint32_t eventOffset = 100;
    // The type arrives raised by 100: 103 is stored as 3. The maximum keeps the unsigned
    // subtraction from wrapping, so 40 gives 0. A type of 0 leaves the stored one as it was.
    if (reply.CurrentEquipGachaEventType != 0)
        gacha.GachaJackpotEventType = std::max(*reply.CurrentEquipGachaEventType, eventOffset) - eventOffset;
    if (!reply.listEquipGachaSelectBonusInfo.empty())
        gacha.setOpenBonuses(reply.listEquipGachaSelectBonusInfo);
    if (const auto& draws = reply.listGachaJackpotBonusRewardPetInfo; !draws.empty()) {
        gacha.GachaJackpotBonusRewardPetInfos = draws;
        // The first draw's number serves for the whole list; the test for emptiness makes reading
        // it valid. An empty list leaves the earlier draws in place.
        gacha.m_PetGachaBonusInfo->jackpot_list_pet_gsn = draws[0]->jackpot_list_pet_gsn;
    }
    if (const auto& draws = reply.listGachaJackpotBonusRewardPolymorphInfo; !draws.empty()) {
        gacha.GachaJackpotBonusRewardPolymorphInfos = draws;
        gacha.m_PolymorphGachaBonusInfo->jackpot_list_polymorph_gsn = draws[0]->jackpot_list_polymorph_gsn;
    }
    takeIfPresent(gacha.m_GachaJackpotHiddenEquipmentInfo, reply.AddGachaJackpotHiddenEquipmentinfo);
    takeIfPresent(gacha.m_GachaJackpotHiddenPetInfo, reply.AddGachaJackpotHiddenPetinfo);
    takeIfPresent(gacha.m_GachaJackpotHiddenPolymorphInfo, reply.AddGachaJackpotHiddenPolymorphinfo);

    for (const auto& held : reply.listGachaStorageInfo) gacha.AddGachaStorageInfo(held);
    for (const auto& won : reply.listAddEachGachaStorageInfo)
        gacha.AddGachaStorageInfo(won->item_id, won->ullItemCount);
}

void useUpStack(const ResUseItem& reply) {
    MClient::freeItemUseLock(reply.ItemId);
    startItemCoolTime(reply);
    spendItem(reply.ItemId, reply.UseCount);
    if (hasTrait(LowDataMgr::GetItemInfo(reply.ItemId), ItemTrait::EndsAutoPlay)) {
        MClient::SetAutoPlay(false);
        NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
    }
    storeWonGames(reply, *GachaStore::instance());
    showItemUseEffect(reply.ItemId, CharacterMgr::instance()->MainPlayer);
}

// No count is spent and no cool time started, unlike in useUpStack: the record from the reply goes
// to gain as it is, before the event makes listeners look.
void useUpUniqueItem(const Rec<UniqueItemInfo>& item) {
    MClient::freeItemUseLock(item->item_id);
    gain(item);
    fire(InventoryUpdateEvent);
    showItemUseEffect(item->item_id, CharacterMgr::instance()->MainPlayer);
}

void gainAbilities(const ResUseItem& reply) {
    constexpr uint32_t skillLearned = 19000009;
    QuestStore::instance()->AddQuestMissionInfo(reply.listQuestMissionInfo);
    takeIfPresent(NetData::instance()->m_AccountSlotInfo, reply.AccountSlotinfo);
    if (const auto skill = reply.CharacterSkillinfo) {
        // Without a row only the message is left out; the skill is still stored.
        if (const auto row = LowDataMgr::GetSkillInfoInfo(skill->SkillTid))
            tellPlayer(skillLearned, GetLocale(row->SkillName));
        SkillStore::instance()->AddCharacterSkillInfo(skill);
        fire(SkillDataUpdateEvent);
    }
    if (reply.Userinfo) {
        // Replaced as a whole before the event, so that listeners read the new values.
        NetData::instance()->MainUserInfo = reply.Userinfo;
        fire(UpdateStatus);
    }
    if (reply.AddGuildMarkId != 0)
        GuildStore::instance()->listAddGuildMarkId.push_back(uint32_t(reply.AddGuildMarkId));
}

}  // namespace

HANDLER(OnUseItem, ResUseItem) {
    constexpr float presentationLead = 2;  // seconds; the inventory must not give the result away
    // The two kinds of item are independent: a reply may carry either, both or neither, and the
    // gains below are handled in each case.
    if (message->ItemId != 0) useUpStack(*message);
    if (message->UseUniqueItemInfo) useUpUniqueItem(message->UseUniqueItemInfo);

    const bool isPresented = UILogic::ShowNoticeGetItems(message);
    gain(message->listPolymorphInfo, message->listPolymorphReadyInfo, message->listPetInfo,
         message->listPetReadyInfo, message->listRuneInfo, message->listJewelInfo, message->listItemInfo);
    gainAbilities(*message);
    const auto& pieces = message->listEquipmentInfo;
    // The last piece is known by its address, so three pieces get false, false, true. This needs
    // the loop to bind by reference; a copy would never match.
    for (const auto& piece : pieces)
        InventoryStore::instance()->AddEquipment(piece, &piece == &pieces.back(), isPresented);
    if (isPresented) fire(ItemDataAddEvent);  // its equipment has come without a word
    // The function captures nothing, so it can run 2 seconds later without the message.
    if (isPresented) UIMgr::CallEventByDelayTime([] { fire(InventoryUpdateEvent); }, presentationLead);
}

HANDLER(OnNotiUseItem, NotiUseItem) {
    showItemUseEffect(message->UseItemTid, CharacterMgr::instance()->GetUnit(message->TargetSuid));
}

HANDLER(OnNotiUseItemTargetInfo, NotiUseItemTargetInfo) {
    const auto item = LowDataMgr::GetItemInfo(message->ItemTid);
    if (!item) return;
    // Targets show the row's ApplyTargetEffect, whereas the user shows its ItemUseEffect.
    for (uint64_t suid : message->Suids) UILogic::OnShowUnitEffect(item->ApplyTargetEffect, usableUnit(suid));
}

}  // namespace halvard
