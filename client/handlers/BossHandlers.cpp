// When bosses appear, and what they are about to do.

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/BossStore.h"
#include "client/net/protocol/bosses.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/stage/GameInfoBase.h"

namespace halvard {

// The timetable is rebuilt from each reply. Clearing it first drops bosses the server no longer
// lists, and because entries are keyed by Tid, a second entry with the same Tid replaces the
// first.
HANDLER(OnGetBossSpawnDT, ResGetBossSpawnDT) {
    using UILogic::GetDate;
    auto& timetable = BossStore::instance()->BossSpawnDT;
    timetable.clear();
    for (const auto& boss : message->listBossSpawnDTInfo)
        timetable[boss->Tid] = {boss->SpawnType, GetDate(boss->SpawnDT), GetDate(boss->LsatSpawnDT),
                                boss->SpawnHours};
    // Runs after the loop, so whatever it reads from the timetable is the new one.
    RedDotManager::UpdateEvent(ERedDotEvents::BOSS_APPEAR);
}

HANDLER(OnNotiSpawnBoss, NotiSpawnBoss) {
    using namespace LowDataMgr;
    constexpr uint32_t hasAppeared = 19000437;
    const auto game = GameInfoBase::G_GameInfo;
    const auto boss = GetEnemyInfo(uint32_t(message->Tid));
    // An unknown Tid, a missing or inactive stage or an open character choice drops the news; it
    // is not kept for later. The null check on game has to stand before isActive.
    if (!boss || !game || !game->isActive || UILogic::isChoosingCharacter()) return;
    // The boss's name is itself a text key, so it is looked up first and then passed as the
    // argument of the outer text.
    UIMgr::ShowToastInfoMessagePanel(GetLocale(hasAppeared, GetLocale(boss->Name)), true);
}

HANDLER(OnNotiBossPatternAlarm, NotiBossPatternAlarm) {
    using namespace LowDataMgr;
    const auto pattern = GetMonsterAIInfo(message->MonsterAIDataTid);
    // A BattleNotice of 0 stands for a pattern without a warning.
    if (pattern && pattern->BattleNotice != 0)
        tellPlayer(pattern->BattleNotice, GetLocale(pattern->BossName));
}

}  // namespace halvard
