/*
 * Binds game events to the red dot rules that depend on them. start() fills listeners_: a handler
 * hands an id to RedDotManager where a rule works with one, while updates() builds listeners that
 * merely ask for a fresh look. Apart from the events, a timer that UIMgr keeps under bossTimer
 * asks for the boss spawn times. stop() has to undo both, the listeners and the timer.
 */
#include "client/game/rules/reddot/RedDotWatch.h"

#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/CardEvents.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/events/StageEvents.h"
#include "client/game/requests/BossRequests.h"
#include "client/game/rules/collections/CollectionNotices.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/TimeEvents.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/quests.h"
#include "client/services/RedDotManager.h"

namespace halvard {
namespace {

using enum ERedDotEvents;
using enum ERedDotPoints;
using RedDotManager::AddEventAction;
using RedDotManager::RemoveEventAction;
using RedDotManager::UpdateEvent;

// Key of the timer in UIMgr: start() adds it and stop() deletes it by this same string.
constexpr const char* bossTimer = "RepeatBossSpawnTime";

// The listener takes arguments of whatever type and number and drops them, so one helper fits
// events of different signatures. The rules are captured by value because the listener outlives
// this call, and they are updated in the order given.
auto updates(std::same_as<ERedDotEvents> auto... rules) {
    return [=](const auto&...) { (UpdateEvent(rules), ...); };
}

// A repeat quest is settled by the first line. Any other quest is looked up by group and level,
// and only one of type Achievement_Growth touches NEW_ACHIEVEMENT; a different message or a
// missing row changes nothing.
void questChanged(const Rec<Message>& record) {
    if (messageAs<QuestRepeatInfo>(record)) return UpdateEvent(DAILYMISSION_COMPLETE);
    const auto chain = messageAs<QuestNormalInfo>(record);
    const auto quest = chain ? LowDataMgr::GetQuestInfo(chain->quest_group, chain->quest_level) : nullptr;
    if (quest && eQuestType(quest->QuestType) == eQuestType::Achievement_Growth) UpdateEvent(NEW_ACHIEVEMENT);
}

// The tid travels as the id of the action, so that a rule can tell which item has changed.
void itemChanged(uint32_t tid) {
    for (ERedDotEvents rule : {SKILLBOOK_MIX, ENCHANT_EQUIP, ENCHANT_ATTRIBUTE, DAILYMISSION_COMPLETE,
                               NEW_ACHIEVEMENT, ENCHANT_AWAKEN, ENCHANT_OPTION_CHANGE})
        AddEventAction(rule, NONE, tid);
}

// Takes a gsn where itemChanged takes a tid; the two kinds of id must not be mixed up.
void pieceChanged(uint64_t gsn) {
    for (ERedDotEvents rule : {ENCHANT_AWAKEN, ENCHANT_OPTION_CHANGE}) RemoveEventAction(rule, NONE, gsn);
}

// Other things are worn now.
void presetChanged() {
    RedDotManager::OnEventEquipChange();
    RedDotManager::OnEventRuneChange();
    UpdateEvent(POLYMORPHY_SOUL_WEAR);
    UpdateEvent(PET_SOUL_WEAR);
}

// A tid of 0 stands for no card and is dropped before a rule or a collection hears of it.
void polymorphAdded(uint32_t tid) {
    if (!tid) return;
    AddEventAction(GET_NEW_POLYMORPHY_SOUL, HUD_MENU_POLYMORPHY_SOUL_CARD, tid);
    UpdateEvent(POLYMORPHY_SOUL_WEAR);
    announceCardCollections(UILogic::eCardType::Polymorph, tid);
}

void petAdded(uint32_t tid) {
    if (!tid) return;
    AddEventAction(GET_NEW_PET_SOUL, HUD_MENU_PET_SOUL_CARD, tid);
    UpdateEvent(PET_SOUL_WEAR);
    announceCardCollections(UILogic::eCardType::Puppet, tid);
}

// The level is tested on each tick and not in start(), so a character who reaches it while playing
// gets the times from the next tick on.
void RepeatBossSpawnTime() {
    if (UILogic::CharacterLv() >= UILogic::ContentsOpenLevelCheck(eHudButton::FieldBossButton))
        MClient::GetBossSpawnDT();
}

}  // namespace

void RedDotWatch::start() {
    listeners_.Add(QuestUpdateAndAddEvent, &questChanged);
    listeners_.Add(QuestCompleteEvent, updates(DAILYMISSION_COMPLETE));
    listeners_.Add(SceneLodingComplete, &UIQuestHelper::UpdateCurrentQuestMonsterList);
    listeners_.Add(ItemDataUpdateEvent, &itemChanged);
    listeners_.Add(EquipmentDataUpdateEvent, &pieceChanged);
    // updates() would drop the gsn, which the ENCHANT_RUNE rule needs to pass over runes that are
    // not worn.
    listeners_.Add(RuneDataUpdateEvent, [](uint64_t gsn) { UpdateEvent(ENCHANT_RUNE, NONE, gsn); });
    listeners_.Add(UnRuneEquipUpdate, updates(RUNE_WEAR, ENCHANT_RUNE));
    listeners_.Add(PolymorphAddEvent, &polymorphAdded);
    listeners_.Add(PolymorphUpdateEvent, updates(POLYMORPHY_CHANGE, POLYMORPHY_SOUL_WEAR));
    listeners_.Add(OnUpdateEquipPolymorphSoul, updates(POLYMORPHY_SOUL_WEAR));
    listeners_.Add(PuppetAddEvent, &petAdded);
    listeners_.Add(PuppetUpdateEvent, updates(PET_CHANGE, PET_SOUL_WEAR));
    listeners_.Add(OnUpdateEquipPetSoul, updates(PET_SOUL_WEAR));
    listeners_.Add(PresetUpdateEvent, &presetChanged);
    listeners_.Add(FriendRequestUpdateEvent, updates(FRIEND_REQUEST));
    listeners_.Add(
        GuildDataUpdateEvent,
        updates(GUILD_INVITATION, GUILD_JOINREQUEST, GUILD_RAID, GUILD_QUEST_REWARD, GUILD_MISSION_REWARD,
                GUILD_STORAGE_NEWITEM, GUILD_STORAGE_SELLITEM, GUILD_STORAGE_RECIEVE, GUILD_STORAGE_CALCULATE,
                WARPOSSESSION_RELIC, WARPOSSESSION_OCCUPATION));

    // Has to stay below the listeners: the return then skips just the timer, and the rules still
    // get their events while field bosses are closed.
    if (!UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::UIHudFieldBoss)) return;
    constexpr double firstAfter = 5, BossSpawnRepeatTime = 300;  // seconds
    // By server time, first 5 seconds from now and then every 300, so at about 5, 305 and 605
    // seconds.
    UIMgr::AddTimeEvent(bossTimer, NetData::instance()->ServerTime() + TimeSpan::fromSeconds(firstAfter),
                        &RepeatBossSpawnTime, true, BossSpawnRepeatTime);
}

void RedDotWatch::stop() {
    // The timer belongs to UIMgr and not to listeners_, so RemoveAll() would leave it running.
    UIMgr::DeleteTimeEvent(bossTimer);
    listeners_.RemoveAll();
}

}  // namespace halvard
