/*
 * Plays fights between the player and a rival on the practice server and follows them into the
 * records: badge, list, details, revenge, mockery, ranking and the player's own texts. The server
 * reports a fight, PvpStore keeps it, and the panels read it from there, so a short wait stands
 * between a blow or a tap and the check. Some tests fill the store themselves to get results that
 * are hard to fight for.
 */
#include "client/data/FieldStages.h"
#include "client/game/requests/RankingRequests.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PvpStore.h"
#include "client/game/store/RankingStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/pvp.h"
#include "client/services/RedDotManager.h"
#include "client/ui/guild/GuildSign.h"
#include "client/ui/hud/field/DeathPanel.h"
#include "client/ui/pvp/PVPGroup_Ranking.h"
#include "client/ui/pvp/PVPGroup_Record.h"
#include "client/ui/pvp/PVPRecordDetailPanel.h"
#include "client/ui/pvp/PVPRecordMsgSettingPanel.h"
#include "client/ui/pvp/PVPRevengeYesNoPanel.h"
#include "client/ui/pvp/PvpFollowUps.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Grid.h"
#include "practice/server/Combat.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

using enum EPvpResult;
constexpr uint32_t kScroll = 303110011;

struct PvpRecords : PlayTest {
    PvpRecords() : PlayTest({.stage = outerStage}) { setLevel(10); }

    // Initialised after the base class, whose server brings him in, and placed on the same stage
    // as the player.
    practice::Character& rival = server.bringIn("Rival", eCharacterClassType::WARRIOR, outerStage);

    // Takes all the player's health in one blow, which is what creates the record. Reviving and
    // closing the death panel afterwards leaves the screen free for the next step.
    void lose() {
        practice::hurt(rival, me, me.hp);
        pass(0.5f);
        me.revive();
        findOne<DeathPanel>()->Close();
    }
    // The row at the top, which with a single fight is that fight.
    Ref<PVPRecordItem> firstRow() {
        return findOne<PVPGroup_Record>()->Grid->object()->inChildren<PVPRecordItem>();
    }
};

TEST_F(PvpRecords, ADefeatIsReadAndAvenged) {
    give(kScroll, 5);
    RedDotManager::Init();
    lose();
    // Moves the rival after the fight, so that revenge has to lead to where he is now, not to
    // where the defeat happened.
    rival.position = {12, 0, 20};
    ASSERT_EQ(PvpStore::instance()->PvpListInfos.size(), 1u);
    EXPECT_TRUE(RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_PVP, 0));

    const auto panel = open<PVPRecordPanel>();
    pass(0.3f);
    tap(firstRow()->DetailButton);
    pass(0.5f);
    // Opening the details is what marks the defeat as read; until then the badge stays lit.
    EXPECT_FALSE(RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_PVP, 0));
    const auto detail = findOne<PVPRecordDetailPanel>();
    ASSERT_TRUE(detail);
    EXPECT_TRUE(shows(detail, "Rival"));
    tap(detail->TeaseButton);
    EXPECT_FALSE(findOne<PVPRevengeYesNoPanel>()) << "losers do not mock";
    tap(detail->RevengeButton);
    tap(findOne<PVPRevengeYesNoPanel>()->ConfirmButton);
    pass(0.5f);
    EXPECT_FALSE(panel);
    EXPECT_EQ(toast(), "Done: Revenge");
    // Revenge uses 2 of the 5 scrolls and ends less than 4 units from the rival.
    EXPECT_EQ(me.count(kScroll), 3u);
    EXPECT_LT(glm::distance(me.position, rival.position), 4);
}

TEST_F(PvpRecords, ThePlayerStrikesARival) {
    loadScene();
    rival.position = me.position + Vec3(0, 0, -2);
    // The client learns of the rival a little later than the server, and SetTarget needs his unit.
    until([&] { return CharacterMgr::instance()->GetUnit(rival.suid) != nullptr; });
    for (int tap = 0; tap < 2; ++tap)  // the first one only selects
        PlayerController::instance()->SetTarget(CharacterMgr::instance()->GetUnit(rival.suid), false, true);
    until([&] { return rival.hp < rival.maxHp; });
    // Striking another player also makes the attacker's crime points rise, and that news arrives
    // separately from the damage.
    until([&] { return NetData::instance()->MainUserInfo->iCrimePoint > 0; });
}

TEST_F(PvpRecords, ALoserIsMockedOnce) {
    give(practice::kMoney, 1000);
    practice::hurt(me, rival, rival.hp);
    pass(0.5f);
    const auto fight = PvpStore::instance()->PvpListInfos.at(0);
    EXPECT_EQ(fight->ePvpResult, ePR_Win);
    // Zero means that nothing stands against it; any other value is the number of the message that
    // explains the refusal.
    EXPECT_EQ(UIPVPHelper::followUpRefusal(*fight), 0u);
    UIMgr::Open<PVPRevengeYesNoPanel>({fight});
    frames(1);
    tap(findOne<PVPRevengeYesNoPanel>()->ConfirmButton);
    pass(0.5f);
    EXPECT_EQ(lastSent<ReqPvpMockery>()->pvp_list_gsn, fight->pvp_list_gsn);
    constexpr uint32_t mockedAlready = 10004618;
    // The same record is asked again. The request has marked it as mocked, so it now refuses a
    // second time.
    EXPECT_EQ(UIPVPHelper::followUpRefusal(*fight), mockedAlready);
}

TEST_F(PvpRecords, FightsAreListedNewestFirstByTheirResult) {
    // Added out of order on purpose: the list sorts by number, highest first. Fight 7 carries a
    // result that is neither a win nor a defeat.
    for (const auto& [gsn, result] :
         {std::pair(3ull, ePR_Win), {9ull, ePR_Lose}, {5ull, ePR_Assist}, {7ull, ePR_Max}}) {
        const auto fight = makeRec<PvpListInfo>();
        fight->pvp_list_gsn = gsn, fight->ePvpResult = result, fight->enemy_nickname = std::to_string(gsn);
        PvpStore::instance()->PvpListInfos.push_back(fight);
    }
    open<PVPRecordPanel>();
    const auto group = findOne<PVPGroup_Record>();
    const auto names = [&] {
        std::string all;
        for (const auto& row : group->Grid->object()->allInChildren<PVPRecordItem>())
            all += row->PVPTargetName->text() + " ";
        return all;
    };
    frames(2);
    EXPECT_EQ(names(), "9 7 5 3 ");
    tap(group->WinCheckBox);
    tap(group->LoseCheckBox);
    // Both boxes start ticked, so a tap takes fight 3, the win, and fight 9, the defeat, out of
    // the list. The assist and fight 7 remain.
    EXPECT_EQ(names(), "7 5 ");
}

TEST_F(PvpRecords, TheWholeRankingIsAskedForAfterTheBest) {
    // Fetches only the best ten first. Opening the tab must not take them for the whole ranking
    // and has to ask again, which brings a hundred.
    MClient::GetPvpRanking(10);
    pass(0.3f);
    EXPECT_EQ(RankingStore::instance()->PvpRankingInfos.size(), 10u);
    const auto panel = open<PVPRecordPanel>();
    panel->TabToggle->OnEventClickToggle(int32_t(PVPRecordPanel::ePanelType::PVPRanking));
    pass(0.5f);
    EXPECT_EQ(RankingStore::instance()->PvpRankingInfos.size(), 100u);
    const auto mine = findOne<PVPGroup_Ranking>()->MyRaningItem;
    EXPECT_EQ(mine->ScoreLabel->text(), "-");
    // A dash stands for a player without a score. With a death on record the points show, also
    // when they are below zero.
    PvpStore::instance()->m_PvpInfo->pvp_point = -5;
    PvpStore::instance()->m_PvpInfo->death_cnt = 1;
    mine->InitMyRank();
    EXPECT_EQ(mine->ScoreLabel->text(), "-5");
}

TEST_F(PvpRecords, ASwitchDoesNotWipeTextsThatCannotBeShown) {
    const auto texts = PvpStore::instance()->m_PvpInfo;
    // The win text contains an apostrophe, which the panel refuses in typed text, and the lose
    // text does not appear in its input. Both must still survive a save that is about something
    // else.
    texts->win_text = "That's it", texts->lose_text = "Oh";
    const auto panel = open<PVPRecordMsgSettingPanel>();
    EXPECT_EQ(panel->LoseInput->value(), "");
    panel->TeaseInput->setValue("You're late");
    tap(panel->SaveButton);
    // A refused save keeps the panel open, so the text can be corrected and saved again.
    EXPECT_EQ(refusal(), "Quotes, slashes and backslashes aren't allowed.");
    panel->TeaseInput->setValue("[ff0000]Ha[-]");
    tap(panel->WinTextCheckBox);
    tap(panel->SaveButton);
    pass(0.3f);
    const auto saved = lastSent<ReqSetPvpText>();
    // The stored texts go out unchanged, although one has a quote and the other's input was empty,
    // while the new text loses its colour marks.
    EXPECT_EQ(saved->WinText, "That's it");
    EXPECT_EQ(saved->LoseText, "Oh");
    EXPECT_EQ(saved->TeaseText, "Ha");
    EXPECT_FALSE(panel);
}

}  // namespace
}  // namespace halvard
