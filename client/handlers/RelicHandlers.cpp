// The war for the holy things.

#include "client/base/EventListner.h"
#include "client/data/FieldStages.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/RelicStore.h"
#include "client/handlers/News.h"
#include "client/net/protocol/relics.h"
#include "client/world/hero/PlayerController.h"
#include "engine/text/Text.h"

namespace halvard {

namespace {

// Empty if the kind of news is unknown, or what the holy thing is, or where.
std::string holyThingNews(const NotiGuildHolyThingMessage& news) {
    using namespace LowDataMgr;
    // Text numbers for the kinds of news. Each text takes its arguments in the order given in the
    // switch below.
    constexpr uint32_t occupied = 10021022, oursAttacked = 10021023, attacked = 10021024, fallen = 10021025,
                       appeared = 10021026, released = 10021027;
    const auto store = RelicStore::instance();
    const auto thing = GetHolyThingInfoInfo(news.HolyThingId);
    if (!thing) return "";
    // The position comes from the stored monster record and the name from the monster table. Both
    // are needed before any news can be written.
    const auto state = store->GetMonsterHpInfo(thing->HolyThing);
    const auto monster = GetEnemyInfo(thing->HolyThing);
    if (!state || !monster) return "";
    // The place is found by looking up the monster's stored position among the areas of the outer
    // stage. If no area covers it, no news appears, not even the kind whose text names no place.
    const auto area = GetStageAreaInfo(outerStage, {state->pos_x, state->pos_y, state->pos_z});
    if (!area) return "";

    const std::string place = GetLocale(area->AreaName), name = GetLocale(monster->Name);
    switch (news.MessageType) {
        case 1:
            // The guild's name is text chosen by players, so its tags are escaped; the place and
            // the name come from the game's own texts.
            return GetLocale(occupied, escapeTags(news.TargetGuildName), place, name);
        case 2:
            // The same attack reads differently for the owners: 10021023 if the holy thing is
            // ours, 10021024 if it isn't.
            return GetLocale(store->isOurs(news.HolyThingId) ? oursAttacked : attacked, place, name);
        case 3:
            return GetLocale(fallen, name);
        case 4:
            return GetLocale(appeared, place, name);
        case 5:
            return GetLocale(released, place, name);
        default:
            return "";
    }
}

// Serves both the reply and the notice. The store changes first, so that the refresh of the attack
// target can go by the new state; null changes neither.
void takeOver(const Rec<HolyThingInfo>& thing) {
    if (!thing) return;
    RelicStore::instance()->AddHolyThingInfo(thing);
    PlayerController::instance()->RefreshHolythingAttackTarget();
}

}  // namespace

HANDLER(OnGuildHolyThingReturn, ResGuildHolyThingReturn) {
    takeOver(message->HolyThinginfo);
}

HANDLER(OnNotiChangeGuildHolyThing, NotiChangeGuildHolyThing) {
    takeOver(message->HolyThinginfo);
}

HANDLER(OnGuildGetHolyThingMonsterData, ResGuildGetHolyThingMonsterData) {
    // The list is replaced whole, so a monster missing from the reply is gone from the store as
    // well.
    RelicStore::instance()->listMonsterHpInfo = message->listMonsterHpInfo;
}

HANDLER(OnGuildGetHolyThingReward, ResGuildGetHolyThingReward) {
    RelicStore::instance()->AddHolyThingRewardInfo(message->HolyThingRewardinfo);
    // Each share won goes into the guild storage on its own, and the panel is refreshed once,
    // after the last.
    for (const auto& won : message->listGuildStorageAcquireInfo)
        GuildStorageStore::instance()->AddGuildStorageAcquireInfo(won);
    fire(OnWarPossessionPanelRefreshEvent);
}

HANDLER(OnNotiGuildHolyThingMessage, NotiGuildHolyThingMessage) {
    // An empty text means there is nothing to tell, as with a MessageType of 6, and no
    // announcement is made.
    const std::string text = holyThingNews(*message);
    if (!text.empty()) announce(text, 5);
}

HANDLER(OnNotiGuildHolyThingDestroy, NotiGuildHolyThingDestroy) {
    // Nothing is stored here. The first event hands the whole notice to its listeners, the second
    // only tells the panel to close.
    fire(OnEventHolythingDestroy, message);
    fire(OnWarPossessionOccupationPanelCloseEvent);
}

}  // namespace halvard
