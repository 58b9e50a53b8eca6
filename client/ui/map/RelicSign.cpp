/*
 * Shows the relic of an area with its holder and an alarm, or hides itself. Show reads what
 * RelicStore holds at the moment and asks the server for nothing, so it must be called again when
 * new data has come.
 */
#include "client/ui/map/RelicSign.h"

#include "client/data/Locale.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(RelicSign)
HINTS(RelicSign, column({stack({picture("HolyThingIcon", 28).mayBeEmpty(),
                                icon("AttackAlarm", "hud_attack", 18).at(Pivot::TopRight, -4)})
                             .size(28),
                         note("OccupationStateLabel").font(13).centered().width(64)})
                     .gap(0))

Rec<HolyThingInfo> RelicSign::Show(uint32_t area) {
    constexpr uint32_t isFree = 10021013, isHeld = 10021014;
    const bool mayFight =
        WarPossessionHelper::isPossibleWarPossessionGuildLevel() && WarPossessionHelper::isContentsOpen();
    // A guild level too low or closed content counts as no relic, so the sign hides.
    const auto relic = mayFight ? WarPossessionHelper::GetHolythingLowData_StageAreaTid(area) : nullptr;
    const auto holder = relic ? RelicStore::instance()->GetHolyThingInfo(relic->TID) : nullptr;
    // Set at each call, before the early return, so a sign that was hidden comes back for an area
    // with a relic.
    object()->setActive(bool(relic));
    if (!relic) return nullptr;
    showSprite(HolyThingIcon, relic->HolyThingIcon);
    // Without a record in the store the text stays empty; a record with a guild number of 0 reads
    // as free.
    OccupationStateLabel->setText(holder ? GetLocale(holder->guild_gsn ? isHeld : isFree) : "");
    // On an inter server the alarm stays off whatever the store says.
    AttackAlarm->setActive(!UILogic::IsInterServer() &&
                           WarPossessionHelper::isBattleCurrenHolyThing(
                               RelicStore::instance()->GetMonsterHpInfo(relic->HolyThing)));
    // Null means either no relic or no record of it yet.
    return holder;
}

}  // namespace halvard
