// The races of the arena, the bets and the cheers.

#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/MonsterWarLowData.h"
#include "client/data/tables/SoundLowData.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ArenaEvents.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/ArenaStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/MailStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/arena_betting.h"
#include "client/net/protocol/arena_war.h"
#include "client/services/SoundMgr.h"
#include "client/ui/arena/UIMonsterBattleResultPanel.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {

namespace {

// An empty name means that nobody leads. The stored name is then a localized text, so readers of
// the store must not test it for being empty.
void setLeadingBetters(const std::string& team1, const std::string& team2) {
    constexpr uint32_t nobody = 10000690;
    const auto arena = ArenaStore::instance();
    arena->Team1_FirstUserNickName = team1.empty() ? GetLocale(nobody) : team1;
    arena->Team2_FirstUserNickName = team2.empty() ? GetLocale(nobody) : team2;
}

// Clears what belongs to a single race, the buffs of both teams and the gathered cheers, before
// the race joins the earlier ones. Without this the next race would start with the values of the
// last.
void finishRace(const Rec<MonsterWarRaceInfo>& race) {
    const auto arena = ArenaStore::instance();
    arena->Team1_CurrentBuffValue = arena->Team2_CurrentBuffValue = arena->CurrentBuffCnt = 0;
    arena->AddPrevMonsterWarRaceInfos(race);
}

void showHelpBuff(uint32_t suid, uint32_t tid) {
    // The message has two places for a buff, and showHelpBuff runs for both; a place with a 0 in
    // it is passed over.
    if (suid == 0 || tid == 0) return;
    const auto monster = usableUnit(suid);
    const auto buff = LowDataMgr::GetMonsterBattleHelpBuffInfo(tid);
    if (!monster || !buff) return;
    // A missing sound row skips just the sound, and the effects still appear on the monster.
    if (const auto sound = LowDataMgr::GetSoundInfo(buff->EffectSound))
        SoundMgr::PlayTableSound(sound->SoundKey, eSoundLayer::MonsterBattle);
    for (uint32_t id : {buff->EffectID, buff->BuffEffectID})
        monster->effects.SpawnEffect(LowDataMgr::GetEffectLowData(id));
}

}  // namespace

// These three answers change nothing in the store and fire no event.
HANDLER(OnMonsterWarLeave, ResMonsterWarLeave) {}
HANDLER(OnGetMonsterBattleScore, ResGetMonsterBattleScore) {}
HANDLER(OnGetMonsterWarMatchData, ResGetMonsterWarMatchData) {}

HANDLER(OnMonsterWarEnter, ResMonsterWarEnter) {
    constexpr TimeSpan raceTime{2 * TimeSpan::perMinute};
    const auto arena = ArenaStore::instance();
    // Entering replaces the current, next and earlier races as a whole, so nothing remains from a
    // previous visit.
    arena->CurrentMonsterWarRaceInfo = message->CurrentMonsterWarRaceInfo;
    arena->NextMonsterWarRaceInfos = message->NextMonsterWarRaceInfos;
    arena->PrevMonsterWarRaceInfos = message->PrevMonsterWarRaceInfos;
    // Orders the earlier races by ascending id; races with equal ids keep the order in which they
    // were sent.
    std::ranges::stable_sort(arena->PrevMonsterWarRaceInfos, {},
                             [](const auto& race) { return *race->monster_battle_race_id; });
    // The message calls these counts, but they fill the buff values of the teams. The store's
    // CurrentBuffCnt is another number, the cheers since the last buff update, and is not set
    // here.
    arena->Team1_CurrentBuffValue = message->Team1_CurrentBuffCnt;
    arena->Team2_CurrentBuffValue = message->Team2_CurrentBuffCnt;
    setLeadingBetters(message->Team1_FirstUserNickname, message->Team2_FirstUserNickname);
    // There may be no current race. Otherwise its end is worked out from its start: a race that
    // starts at 12:00:00 gets 12:02:00. It is written into the record that the store holds, so
    // others read it from there.
    if (const auto& race = arena->CurrentMonsterWarRaceInfo)
        race->battle_end_dt = (UILogic::GetDate(race->battle_start_dt) + raceTime).text();
}

HANDLER(OnNotiChangeMonsterWarBattingInfo, NotiChangeMonsterWarBattingInfo) {
    ArenaStore::instance()->CurrentMonsterWarRaceInfo = message->NewMonsterWarRaceInfo;
    ArenaStore::instance()->NextMonsterWarRaceInfos = message->NextMonsterWarRaceInfos;
    finishRace(message->PrevMonsterWarRaceinfo);
    // The bets on the new race start afresh, so both teams go back to the text for nobody. This
    // and the store updates come before the event, so that listeners find the new race complete.
    setLeadingBetters("", "");
    fire(ChangeMonsterWarInfo);
}

HANDLER(OnNotiMonsterWarEndGame, NotiMonsterWarEndGame) {
    // Only the finished race is recorded; the current and next races stay until
    // OnNotiChangeMonsterWarBattingInfo brings new ones.
    finishRace(message->PrevMonsterWarRaceinfo);
    fire(MonsterWarEndGame);
}

HANDLER(OnGetMonsterWarResult, ResGetMonsterWarResult) {
    ArenaStore::instance()->AddPrevMonsterWarRaceInfos(message->MonsterWarRaceinfo);
}

HANDLER(OnNotiChangeMonsterBattleInfo, NotiChangeMonsterBattleInfo) {
    const auto arena = ArenaStore::instance();
    // The new battle goes into the current battles and into the full list, whereas the result goes
    // only into the full list. The battle that is over is then taken out of the current ones by
    // its id.
    arena->AddCurrentMonsterBattleInfo(message->AddMonsterBattleInfo);
    arena->AddMonsterBattleInfo(message->AddMonsterBattleInfo);
    arena->AddMonsterBattleInfo(message->ResultMonsterBattleInfo);
    removeBy(arena->CurrentMonsterBattleInfos, &MonsterBattleInfo::monster_battle_race_id,
             message->RemoveBattleId);

    // The store is up to date by now for everyone. What follows concerns the scene, so it is left
    // out when no battle is active.
    if (!MonsterBattleMgr::MonsterBattleActive()) return;
    if (const auto& result = message->ResultMonsterBattleInfo)
        if (const auto popup = MonsterBattleMgr::OpenPopup("UIResultPanel"))
            popup->get<UIMonsterBattleResultPanel>()->Init(result);
    // The fighters have the fixed unit ids 1 and 2. They are removed even if the message has no
    // result or the popup did not open.
    for (uint32_t fighter : {1u, 2u}) CharacterMgr::instance()->DeleteUnit(fighter, false);
}

// Bets

HANDLER(OnMonsterWarBatting, ResMonsterWarBatting) {
    // The same store call takes the record again at the payout, in OnMonsterWarCalculate.
    ArenaStore::instance()->AddMonsterWarBattingInfo(message->MonsterWarBattingInfo);
    // A bet can change who leads, so the answer brings the names for both teams.
    setLeadingBetters(message->Team1_FirstPlayerNickName, message->Team2_FirstPlayerNickName);
    spend(message->UseItemInfo);
}

HANDLER(OnMonsterWarCalculate, ResMonsterWarCalculate) {
    ArenaStore::instance()->AddMonsterWarBattingInfo(message->MonsterWarBattingInfo);
    gain(message->AddItemInfo);
    // The store takes a list of mails, hence the braces around the single one.
    MailStore::instance()->AddUnitMailInfo({message->AddMailInfo});
}

HANDLER(OnGetMonsterWarBattingData, ResGetMonsterWarBattingData) {
    ArenaStore::instance()->AddMonsterWarBattingInfos(message->listMonsterWarBattingInfo);
}

HANDLER(OnMonsterBattleBatting, ResMonsterBattleBatting) {
    ArenaStore::instance()->AddMonsterBattleBattingInfo(message->MonsterBattleBattinginfo);
    // This answer names the stake by item kind and amount, not by an item record as
    // OnMonsterWarBatting does.
    spendItem(message->UseItemTid, message->UseItemCnt);
}

HANDLER(OnMonsterBattleCalculate, ResMonsterBattleCalculate) {
    ArenaStore::instance()->AddMonsterBattleBattingInfo(message->MonsterBattleBattinginfo);
    gain(message->AddItemInfo);
}

HANDLER(OnNotiMonsterWarChangeNickname, NotiMonsterWarChangeNickname) {
    // Both names are sent and set together, so a team without a leader gets the text for nobody
    // here too.
    setLeadingBetters(message->Team1_FirstPlayerNickName, message->Team2_FirstPlayerNickName);
    fire(UpdateMonsterWarChangeNickname);
}

// Cheers

HANDLER(OnNotiAddMonsterWarBuffCnt, NotiAddMonsterWarBuffCnt) {
    uint32_t& cheers = ArenaStore::instance()->CurrentBuffCnt;
    // Stops at the largest uint32_t instead of wrapping: 4294967290 plus 10 stays at 4294967295,
    // where a plain sum would give 4 and seem to lose the cheers.
    cheers = saturatingAdd(cheers, *message->AddBuffCnt);
    fire(ChangeMonsterWarBuffCnt);
}

HANDLER(OnNotiAddMonsterWarBuffValue, NotiAddMonsterWarBuffValue) {
    const auto arena = ArenaStore::instance();
    // These are new totals, not additions, so they replace the old values.
    arena->Team1_CurrentBuffValue = message->Team1_CurrentBuffValue;
    arena->Team2_CurrentBuffValue = message->Team2_CurrentBuffValue;
    // Fires only if cheers have come in since the last update, and has to come before the reset
    // below. After 3 cheers it fires once and the count returns to 0; a further update without
    // cheers in between does not fire it.
    if (arena->CurrentBuffCnt != 0) fire(MonsterWardSendBuffEffect);
    arena->CurrentBuffCnt = 0;
    fire(ChangeMonsterWarBuffValue);
    showHelpBuff(message->AddBuffTargetSuid, message->AddBuffTid);
    showHelpBuff(message->AddBuffTargetSuid_2, message->AddBuffTid_2);
}

}  // namespace halvard
