/*
 * Turns a monster's drop into loot, chat lines and flying items. The notice reaches the player for
 * other looters too: only the player's own drop changes the stores, while chat and effects also
 * serve party or raid members. The things to show are listed first, then the loot is booked, then
 * it is told and drawn. That order matters, since booking fires events whose listeners may tear
 * down the stage, so names, units and list are fetched beforehand.
 */
#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/GameDefine.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/rules/items/ItemTypes.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/units.h"
#include "client/ui/commands/TestMonsterStatUI.h"
#include "client/ui/itemuse/ItemNews.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/Format.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

// One line of chat and one flying item. The count stays 1 for things that come singly, such as
// equipment, runes and jewels.
struct DroppedThing {
    eItemType kind;
    uint64_t tid;
    uint64_t count = 1;
};

// But for money, which only shows as a number.
std::vector<DroppedThing> droppedThings(const NotiMonsterDrop& drop) {
    using enum eItemType;
    std::vector<DroppedThing> things;
    for (const auto& piece : drop.listEquipmentInfo) things.push_back({eItemType_Equipment, piece->Tid});
    for (const auto& stack : drop.listItemInfo)
        if (stack->Tid != GlobalValue::G_GOLDITEM_TID)
            things.push_back({eItemType_Item, stack->Tid, stack->Cnt});
    for (const auto& item : drop.listUniqueItemInfo) things.push_back({eItemType_Item, item->item_id});
    for (const auto& rune : drop.listRuneInfo) things.push_back({eItemType_Rune, rune->Tid});
    for (const auto& jewel : drop.listJewelInfo) things.push_back({eItemType_Jewel, jewel->Tid});
    return things;
}

// Takes the thing by value, because the count may be converted below for the chat line alone.
void tellOfDrop(DroppedThing thing, const std::string& looter, bool isMainPlayer) {
    constexpr uint32_t byPartyMember = 19000463, byRaidMember = 19000464;
    const bool isInRaid = bool(GuildStore::instance()->m_sGuildRaidInfo);
    // An empty name means that the looter is not known here, so there is nobody to name. Drops of
    // others are told only while the player is in a raid or a party, but the player's own are told
    // when alone too.
    if (looter.empty() || !(isMainPlayer || isInRaid || PartyStore::instance()->m_PartyInfo)) return;
    const auto graded = UILogic::gradedNameOf(thing.kind, thing.tid);
    // Without a name in the tables there is no line to write.
    if (!graded) return;

    // Only items have a row here. For the other kinds it stays null, and the name falls back to
    // the colour of the grade.
    const auto item =
        thing.kind == eItemType::eItemType_Item ? LowDataMgr::GetItemInfo(uint32_t(thing.tid)) : nullptr;
    const std::string name = UILogic::hasChatColor(item)
                                 ? UILogic::GetGradeName(item->ChatUiColor, graded->name)
                                 : graded->colored();
    // Coins are counted in points, but the chat names whole coins.
    if (hasTrait(item, ItemTrait::DungeonCoin)) thing.count = UILogic::ConvertDungeonCoinValue(thing.count);
    // A raid takes precedence over a party, so a member of both is named as a raid member.
    const std::string line = isMainPlayer ? GetLocale(texts::obtained, name, thing.count)
                                          : GetLocale(isInRaid ? byRaidMember : byPartyMember,
                                                      escapeTags(looter), name, thing.count);
    ChatStore::instance()->AddSystemChatting(line, false);
}

void gainDroppedExp(uint64_t gained, Unit& player) {
    if (gained == 0) return;
    const auto user = NetData::instance()->MainUserInfo;
    const uint64_t before = user->ullExp;
    // The sum stops at the largest value instead of wrapping to a small one. The old total is kept
    // for the test lines below.
    user->ullExp = saturatingAdd(before, gained);
    auto tellTester = [](const char* format, uint64_t exp) {
        ChatStore::instance()->AddChatInfo({.eChattingType = EChattingType::EChattingType_System,
                                            .NickName = "테스트경험치",
                                            .Msg = formatText(format, exp)});
    };
    // Testers see the total before, the total after and the gain, in this order, as system chat.
    if (TestMonsterStatUI::isViewMonsterExp) {
        tellTester("이전 경험치 : {0:N0}", before);
        tellTester("현재 경험치 : {0:N0}", user->ullExp);
        tellTester("획득 경험치 : {0:N0}", gained);
    }
    player.marks.TakeExp(gained);
    fire(ExpUpdate);
}

// Many points make a coin; the player is told only of whole ones.
void gainAreaPoints(uint64_t tid, uint64_t points, const Ref<Unit>& player) {
    // A function and not a value, since the same count is needed before and after the points are
    // booked.
    auto coins = [tid] {
        return UILogic::ConvertDungeonCoinValue(InventoryStore::instance()->GetItemCount(tid));
    };
    const uint64_t before = coins();
    gainItem(tid, points);
    const uint64_t after = coins();
    // If a coin were 100 points, going from 250 to 280 would leave 2 coins and tell nothing, while
    // going from 250 to 310 would make 3 and tell of 1. The points themselves are booked in both
    // cases.
    if (after <= before) return;
    if (player) player->marks.TakeDungeonCoin(uint32_t(tid), after - before);
    fire(UpdateAreaPoint, after - before);
}

// A listener may end the stage, and the player with it.
void takeLoot(const NotiMonsterDrop& drop, const Ref<Unit>& player) {
    // The looter is passed as a counted reference, which keeps the unit alive while the gains
    // below fire their events.
    for (const auto& piece : drop.listEquipmentInfo) gain(piece);
    for (const auto& stack : drop.listItemInfo) {
        gain(stack);
        // Money is left out of the list of things, so this mark on the player is how it shows.
        if (player && stack->Tid == GlobalValue::G_GOLDITEM_TID) player->marks.TakeFlorin(stack->Cnt);
    }
    gain(drop.listUniqueItemInfo);
    if (!drop.listUniqueItemInfo.empty()) fire(InventoryUpdateEvent);
    for (const auto& rune : drop.listRuneInfo) gain(rune);
    for (const auto& jewel : drop.listJewelInfo) gain(jewel);

    const auto user = NetData::instance()->MainUserInfo;
    // The change may be negative, and the sum is capped at both ends.
    user->iTendency = saturatingAdd(*user->iTendency, *drop.iAddTendency);
    if (player) gainDroppedExp(drop.ullAddExp, *player);
    gainAreaPoints(drop.AddAreaPointId, drop.AddAreaPointCnt, player);
}

}  // namespace

HANDLER(OnNotiMonsterDrop, NotiMonsterDrop) {
    const auto units = CharacterMgr::instance();
    // Before the player's character is in the world and its record is filled, there is nobody to
    // compare the looter with or to book for.
    if (!units->MainPlayer || NetData::instance()->MainUserInfo->Cuid == 0) return;
    const bool isMainPlayer = message->PlayerSuid == units->MainPlayer->Suid;
    const auto looter = isMainPlayer ? units->MainPlayer : units->GetUnit(message->PlayerSuid);
    const auto monster = units->GetUnit(message->MonsterSuid);
    // Left empty if the looter is out of view, which keeps the chat silent about the drop.
    const std::string looterName = looter && looter->MyUnitInfo ? *looter->MyUnitInfo->NickName : "";
    const auto things = droppedThings(*message);

    if (isMainPlayer) takeLoot(*message, looter);
    for (const auto& thing : things) tellOfDrop(thing, looterName, isMainPlayer);
    if (isMainPlayer) {
        fire(UpdateTendency);
        fire(UpdateDropList, message);
    }
    // The items fly from the monster to the looter, so both must still be known. Either may be out
    // of view, and then the chat lines above are all there is.
    if (!looter || !monster) return;
    for (const auto& thing : things)
        looter->effects.OnDropItem(monster->object(), thing.kind, uint32_t(thing.tid));
}

HANDLER(OnNotiGetItemToastMsg, NotiGetItemToastMsg) {
    UILogic::ShowItemNews(*message);
}

}  // namespace halvard
