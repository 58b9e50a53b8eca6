// The relics of the field, and the guilds that hold them.

#include "client/net/protocol/relics.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/ui/relics/WarPossessionOccupationPanel.h"
#include "client/ui/relics/WarPossessionPanel.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Relics.h"

namespace halvard::gallery {
namespace {

using practice::Character;

constexpr uint32_t springOfDawn = 49001;

// The player's guild has held the first and the last relic for a while, and another guild holds the second.
Routine holdRelics() {
    Character& me = practice::Play::instance()->me();
    me.client->receive(ReqGuildCreate{.GuildName = "Oakheart", .MarkIconId = 40003, .MarkBackId = 40101});
    Character& rival = me.server.bringIn("Hadric", eCharacterClassType::WARRIOR);
    practice::admit(*practice::findGuild(me.server, std::string_view("Ironvale")), rival);
    const auto relics = practice::relicsIn(me.server);
    for (practice::Unit* relic : relics)
        practice::hurt(relic == relics[1] ? rival : me, *relic, relic->maxHp);
    relics[1]->hp /= 2;
    co_await seconds(0.6f);
    UIPanelCloser::Close<UIGuildPanel>();  // which a new guild opens
    for (const auto& held : RelicStore::instance()->listHolyThingInfo)
        held->occupation_reg_dt = practice::Server::date(held->hallows_id == springOfDawn ? -5000 : -400);
    co_await toastsGone();
}

Routine showAll() {
    co_await holdRelics();
    open<WarPossessionPanel>();
}

Routine showOurs() {
    co_await showAll();
    co_await seconds(0.1f);
    findOne<WarPossessionPanel>()->DynamicTab->OnEventClick(1);
}

// Before the relic itself; its teleport has the number of its monster.
template <uint32_t monster>
Routine showPopup() {
    practice::Play::instance()->me().teleport(monster);
    co_await holdRelics();
    co_await seconds(2);
    open<WarPossessionOccupationPanel>({monster, 2400, 3000});
}

}  // namespace

GALLERY(Relics, state<WarPossessionPanel>("", showAll).in(practice::loggedIn),
        state<WarPossessionPanel>("ours", showOurs).in(practice::loggedIn),
        state<WarPossessionOccupationPanel>("", showPopup<49013>).in(meadow),
        state<WarPossessionOccupationPanel>("of others", showPopup<49012>).in(meadow))

}  // namespace halvard::gallery
