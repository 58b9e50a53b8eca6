// Fights between players, crime and the prison.

#include "client/net/protocol/pvp.h"
#include "client/data/FieldStages.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PvpStore.h"
#include "client/net/protocol/characters.h"
#include "client/services/HUDPanel.h"
#include "client/ui/pvp/PVPGroup_Record.h"
#include "client/ui/pvp/PVPRecordDetailPanel.h"
#include "client/ui/pvp/PVPRecordHelpPanel.h"
#include "client/ui/pvp/PVPRecordMsgSettingPanel.h"
#include "client/ui/pvp/PVPRecordPanel.h"
#include "client/ui/pvp/PVPRevengeYesNoPanel.h"
#include "client/ui/pvp/PrisonPanel.h"
#include "client/ui/pvp/TendencyInfoHelpPanel.h"
#include "client/ui/pvp/TendencyInfoPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// Appends a fight to the store and returns the stored record, so callers can pass the very same
// one to a panel. Calls add up: nothing is replaced, so gsn must be unique within a state. The age
// counts back from now.
Rec<PvpListInfo> addFight(uint64_t gsn, EPvpResult result, const char* enemy, uint32_t classTid, double age) {
    PvpListInfo fight{.pvp_list_gsn = gsn, .ePvpResult = result, .enemy_channel_id = 1};
    fight.enemy_unit_id = classTid, fight.enemy_nickname = enemy;
    fight.pvp_area = 14002;
    fight.pvp_option_cnt = 0;
    // Fights whose number is a multiple of three have an enemy without a guild. Of the nine in
    // haveFought, these are 3, 6 and 9, so both kinds of row appear.
    if (gsn % 3) {
        fight.enemy_guild_name = "Nightfang";
        fight.enemy_guild_mark_icon_id = 40004, fight.enemy_guild_mark_background_id = 40104;
    }
    // The minus sign turns the age into a time in the past, and both dates get the same value.
    fight.pvp_list_reg_dt = fight.last_upd_dt = practice::Server::date(-age);
    return PvpStore::instance()->PvpListInfos.emplace_back(makeRec<PvpListInfo>(fight));
}

// Makes the details that go with a fight. Names and classes of the winner depend on the result,
// while the damage, points and losses are fixed numbers.
Rec<PvpDetailInfo> detailOf(const PvpListInfo& fight) {
    const bool isLost = fight.ePvpResult == EPvpResult::ePR_Lose;
    const std::string me = NetData::instance()->MainUserInfo->NickName;
    const auto detail = makeRec<PvpDetailInfo>();
    // The enemy is the winner just when the fight was lost. Any other result, an assist included,
    // names the hero. The class on the next line must follow the same choice, or the name and
    // portrait would not match.
    detail->winner_nickname = isLost ? *fight.enemy_nickname : me;
    detail->winner_unit_id = isLost ? *fight.enemy_unit_id : *NetData::instance()->MainUserInfo->CharacterTid;
    detail->winner_total_damage = 1840, detail->winner_change_point = 10, detail->WinnerGetItemCnt = 420;
    // Both helpers are filled in, so the panel shows its fullest form.
    detail->assistor_nickname_1 = "Ulric", detail->assistor_unit_id_1 = eCharacterClassType::PALADIN;
    detail->assistor_total_damage_1 = 610, detail->assistor_change_point_1 = 4;
    detail->assistor_nickname_2 = "Hobb", detail->assistor_unit_id_2 = eCharacterClassType::ARCHER;
    detail->assistor_total_damage_2 = 985, detail->assistor_change_point_2 = 3;
    detail->losser_loss_exp = 120, detail->DeathPenaltyFlorinDropCnt = 420;
    detail->losser_loss_equipment_id_1 = 902100002;
    detail->CitizenRankingPointDropCnt = 1250;
    return detail;
}

void haveFought() {
    using namespace eCharacterClassType;
    using enum EPvpResult;
    // Results, classes and names are mixed on purpose, with Ragna winning three times and Ulric
    // losing twice, so the list has repeated enemies as well as single ones.
    constexpr struct {
        EPvpResult result;
        const char* enemy;
        uint32_t classTid;
    } fights[] = {
        {ePR_Win, "Ulric", PALADIN},     {ePR_Lose, "Ragna", WARRIOR}, {ePR_Assist, "Corhild", ARCHER},
        {ePR_Win, "Edgar", SORCERESS},   {ePR_Win, "Ingrun", WARLOCK}, {ePR_Lose, "Ragna", WARRIOR},
        {ePR_Assist, "Halnar", PALADIN}, {ePR_Win, "Ulric", PALADIN},  {ePR_Lose, "Ragna", WARRIOR}};
    // Numbers start at 1. Ages fall from 8100 for the first fight to 900 for the ninth, so a
    // higher number means a more recent fight and none has an age of zero.
    for (size_t i = 0; i < std::size(fights); ++i)
        addFight(i + 1, fights[i].result, fights[i].enemy, fights[i].classTid,
                 900.0 * double(std::size(fights) - i));
}

// The tab is a template argument, so that each state can name a finished function with no
// parameters.
template <PVPRecordPanel::ePanelType tab>
Routine showPvpTab() {
    // The fights must be in the store before the panel opens. The frame's wait then lets the panel
    // set itself up before its tab is switched.
    haveFought();
    const auto panel = open<PVPRecordPanel>();
    co_await nextFrame();
    panel->TabToggle->OnEventClickToggle(int32_t(tab));
    co_await seconds(0.5f);
}

template <EPvpResult result>
void showFight() {
    // Number 1 isn't a multiple of three, so Ragna belongs to a guild here. The panel gets the
    // record itself and the details made from it, which keeps the two in agreement.
    const auto fight = addFight(1, result, "Ragna", eCharacterClassType::WARRIOR, 1800);
    open<PVPRecordDetailPanel>({fight, detailOf(*fight)});
}

template <EPvpResult result>
void askForFollowUp() {
    // The same panel serves both questions; the fight's result decides between them, a loss for
    // revenge and a win for mockery.
    open<PVPRevengeYesNoPanel>({addFight(1, result, "Ragna", eCharacterClassType::WARRIOR, 1800)});
}

template <int32_t tendency, int32_t crimes>
void showTendency() {
    // Both values are written to the user before the panel opens, since open gets no arguments and
    // the panel has to find them there.
    NetData::instance()->MainUserInfo->iTendency = tendency;
    NetData::instance()->MainUserInfo->iCrimePoint = crimes;
    open<TendencyInfoPanel>();
}

// A world rather than a state: it is passed to in() and runs before meetInmates. The hero is
// created with stage and tendency before the login, so that the client receives them when it logs
// in, and the scene is loaded last.
Routine prison() {
    constexpr uint32_t prisonStage = 52101;
    const auto play = practice::Play::instance();
    play->begin();
    createHero({.stage = prisonStage}).user().iTendency = -2000;
    co_await play->logIn();
    co_await loadScene();
}

Routine meetInmates() {
    // The hero is already on the right stage, so setting the position is enough. The wait lets the
    // surroundings catch up.
    practice::Play::instance()->me().position = {0, 0, 23};
    co_await seconds(2);
}

Routine meetRival() {
    // The hero changes place by teleport, and the long wait gives the players nearby time to be
    // created. If Ragna isn't among them, the loop below finds nobody and the state simply shows
    // the field.
    practice::Play::instance()->me().teleport(outerStage, {-18, 0, -2});
    co_await seconds(4);
    for (const auto& player : CharacterMgr::instance()->InstantiatedPlayers())
        if (player->MyUnitInfo->NickName == "Ragna")
            for (int tap = 0; tap < 2; ++tap)  // the first one only selects
                PlayerController::instance()->SetTarget(player, false, true);
    co_await seconds(2);
}

// The states that need a place of their own name prison or meadow, the panels that read the user
// or the store ask for a login, and the help panels need neither.
GALLERY(Pvp, state<HUDPanel>("prison", meetInmates).in(prison),
        state<HUDPanel>("rival", meetRival).in(meadow),
        state<PVPRecordPanel>("", showPvpTab<PVPRecordPanel::ePanelType::PVPRecord>).in(practice::loggedIn),
        state<PVPRecordPanel>("ranking", showPvpTab<PVPRecordPanel::ePanelType::PVPRanking>)
            .in(practice::loggedIn),
        state<PVPRecordPanel>("rewards", showPvpTab<PVPRecordPanel::ePanelType::PVPRankingReward>)
            .in(practice::loggedIn),
        state<PVPRecordDetailPanel>("lost", showFight<EPvpResult::ePR_Lose>).in(practice::loggedIn),
        state<PVPRecordDetailPanel>("won", showFight<EPvpResult::ePR_Win>).in(practice::loggedIn),
        state<PVPRevengeYesNoPanel>("revenge", askForFollowUp<EPvpResult::ePR_Lose>).in(practice::loggedIn),
        state<PVPRevengeYesNoPanel>("mockery", askForFollowUp<EPvpResult::ePR_Win>).in(practice::loggedIn),
        state<PVPRecordMsgSettingPanel>("").in(practice::loggedIn), state<PVPRecordHelpPanel>(""),
        state<TendencyInfoPanel>("lawful", showTendency<12500, 3>).in(practice::loggedIn),
        state<TendencyInfoPanel>("chaotic", showTendency<-21000, 36>).in(practice::loggedIn),
        state<TendencyInfoHelpPanel>(""), state<CrimeInfoHelpPanel>(""),
        state<PrisonPanel>("").in(practice::loggedIn))

}  // namespace
}  // namespace halvard::gallery
