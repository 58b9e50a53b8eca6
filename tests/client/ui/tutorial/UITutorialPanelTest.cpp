/*
 * Runs the tutorials that belong to quests, first with small tables of the tests' own and then
 * with those of the sample. A tutorial begins when TutorialUpdateEvent names its quest; it covers
 * the screen with a sprite that catches touches, lights the target of the current step and goes on
 * after that step's touch, gesture or time. Followed to its end, it enters the quest in
 * QuestTidList and does not start again. Ended in another way, it leaves no entry. In both cases
 * UIMgr::IsEscape has to be true afterwards.
 */
#include "client/ui/tutorial/UITutorialPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Codes.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/quests.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Waiting.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"
#include "client/ui/hud/frame/HudBattleButtons.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/quests/UIQuestPanel.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/tutorial/TutorialHighlight.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Things.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct Tutorials : HudFieldTest {
    static constexpr uint32_t quest = 77, potion = 901000001;

    std::optional<TestRows> rows;
    TutorialGolbalData& data = GlobalData::instance().TutorialData;

    Tutorials() {
        // IsEscape is static and outlives a single test, so it is set here and not assumed.
        UIMgr::IsEscape = true;
        pass(3);  // the popups of the entry
    }

    // Each row is of this quest. 99990102 is "Confirm".
    Ref<UITutorialPanel> begin(std::string text) {
        // Puts the shared fields behind each opening brace. The step of 2 passes the brace just
        // served, and the inserted text holds none, so the next find reaches the next row. A brace
        // inside a row's value would be taken for another row.
        for (size_t at = 0; (at = text.find('{', at)) != text.npos; at += 2)
            text.insert(at + 1, R"("QuestTid_ui": 77, "LocalTid_ui": 99990102, )");
        // On a second call emplace destroys the old TestRows before it makes the new one, so two
        // tables never overlap.
        rows.emplace(TutorialLowData::TutorialInfoList, "[" + text + "]");
        fire(TutorialUpdateEvent, quest);
        frames(2);
        return findOne<UITutorialPanel>();
    }
    static Ref<SceneObject> light(size_t index = 0) {
        const auto panel = findOne<UITutorialPanel>();
        return panel ? panel->Highlights.at(index)->TouchObject : nullptr;
    }
    bool isCleared() { return std::ranges::count(data.GetData().QuestTidList, quest) > 0; }
    // What a touch there reaches.
    static std::string pathAt(const Ref<SceneObject>& target) {
        const auto touched = touchedObject(UIMgr::UICamera()->toScreen(target->position()));
        return touched ? touched->path() : "";
    }
};

TEST_F(Tutorials, PutAPotionIntoAQuickSlotAndSwitchItOn) {
    give(potion, 3);
    // The four steps open the bag, pick the potion, put it into slot 13 and swipe that slot to
    // switch it on. Button type 1 asks for a tap, 2 for a swipe.
    const auto panel = begin(R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 3, "TutorialButtonType_b": 1},
        {"TID_ui": 2, "Step_ui": 2, "Actiontype_ui": 4, "TutorialButtonType_b": 1, "FuncArr_j": "[5, 901000001]"},
        {"TID_ui": 3, "Step_ui": 3, "Actiontype_ui": 5, "TutorialButtonType_b": 1, "Func_ui": 13},
        {"TID_ui": 4, "Step_ui": 4, "Actiontype_ui": 6, "TutorialButtonType_b": 2, "Func_ui": 13})");
    ASSERT_TRUE(panel);
    EXPECT_TRUE(shows(panel, "Confirm"));
    const auto autoButton = part<HudBattleButtons>()->AutoButton;
    EXPECT_EQ(pathAt(autoButton), panel->TouchSprite->path());
    // The back key must not bring up a question while the tutorial has the screen.
    UIMgr::OnBackKey();
    frames(1);
    EXPECT_FALSE(findOne<UIPopupQuestion>());

    tap(light());
    EXPECT_TRUE(findOne<InventoryPanel>());
    pass(0.5f);
    tap(light());
    tap(light());
    EXPECT_EQ(SlotContent::in(13).gsn, potion);
    // The potion lies in the slot but isn't switched on yet: that takes the swipe of the last
    // step, and a mere tap there leaves the tutorial open.
    EXPECT_FALSE(quickSlot(13)->AutoType);
    EXPECT_FALSE(isCleared());
    tap(light());  // asks for a swipe
    ASSERT_TRUE(panel);
    drag(light(), {0, 40});
    pass(0.5f);
    EXPECT_TRUE(quickSlot(13)->AutoType);

    EXPECT_FALSE(panel);
    EXPECT_TRUE(isCleared());
    EXPECT_EQ(pathAt(autoButton), autoButton->path());
    EXPECT_TRUE(UIMgr::IsEscape);
    fire(TutorialUpdateEvent, quest);
    frames(1);
    EXPECT_FALSE(findOne<UITutorialPanel>());
}

TEST_F(Tutorials, LeaveThePlayerFreeHoweverTheyEnd) {
    // Static because the default value of rows below uses it, and a member initializer of a local
    // struct may not use an automatic variable of the function.
    static const std::string attack =
        R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 1, "TutorialButtonType_b": 1})";
    const struct {
        const char* what;
        std::string rows = attack;
        std::function<void()> end;
    } cases[] = {
        {"target beyond the screen", attack,
         [&] {
             // Out of view for 6 seconds, longer than the tutorial waits for a target, and then
             // back in place for the cases that follow.
             UIMgr::HUDPanel()->setLocalPosition(Vec3(9999));  // as on the way to another stage
             pass(6);
             UIMgr::HUDPanel()->setLocalPosition(Vec3(0));
         }},
        {"unknown target", R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 10, "TutorialButtonType_b": 1})",
         [] {}},
        {"missing target", R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 9, "TutorialButtonType_b": 1})",
         [&] { pass(5); }},
        {"missing target of a later step", attack + R"(,
            {"TID_ui": 2, "Step_ui": 2, "Actiontype_ui": 9, "TutorialButtonType_b": 1})",
         [&] {
             // The first step has to pass with the line interrupted, so that the second one is
             // reached and its missing target ends a tutorial already under way.
             interruptLine(1);
             tap(light());
             pass(5);
         }},
        {"reconnect", attack, UIMgr::ReconnectUIReset},
        {"another stage", attack, [] { UIMgr::DestroyHUDPanel(); }},
        {"logout", attack, UIMgr::TotalReset}};
    // IsEscape is set anew in each round, so that one failing case doesn't spoil the next. None of
    // these ends may count as clearing the tutorial.
    for (const auto& [what, text, end] : cases) {
        SCOPED_TRACE(what);
        UIMgr::IsEscape = true;
        begin(text);
        end();
        pass(0.5f);
        EXPECT_FALSE(findOne<UITutorialPanel>());
        EXPECT_TRUE(UIMgr::IsEscape);
        EXPECT_FALSE(isCleared());
    }
}

TEST_F(Tutorials, LeaveTheDeadAlone) {
    const std::string attack =
        R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 1, "TutorialButtonType_b": 1})";
    EXPECT_TRUE(begin(attack));
    // Takes all his hit points at once. Death closes the tutorial, and begin returns null while he
    // is dead.
    practice::hurt(me, me, me.hp);
    pass(0.5f);
    EXPECT_FALSE(findOne<UITutorialPanel>());
    EXPECT_TRUE(UIMgr::IsEscape);
    EXPECT_FALSE(begin(attack)) << "somebody has spoken to the end meanwhile";
    EXPECT_FALSE(isCleared());
}

TEST_F(Tutorials, WaitForSlowScreensAndPassByThemselves) {
    // The first light needs the inventory, which isn't open yet. Step 2 has two rows and so two
    // lights, and one of them comes with a delay of a second.
    const auto panel = begin(R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 1007, "TutorialButtonType_b": 0,
            "DurationTime_f": 2},
        {"TID_ui": 2, "Step_ui": 2, "Actiontype_ui": 1, "TutorialButtonType_b": 0, "DelayTime_f": 1},
        {"TID_ui": 3, "Step_ui": 2, "Actiontype_ui": 2, "TutorialButtonType_b": 0})");
    pass(3);
    EXPECT_FALSE(light()->activeInHierarchy());
    {
        // The waiting indicator is up for 6 seconds, longer than the 5 that end a tutorial with a
        // missing target in the cases above. Time spent waiting for an answer must not count
        // against the screen.
        const UIMgr::ShownIndicator answer;
        pass(6);
    }
    ASSERT_TRUE(panel);
    UIMgr::Open<InventoryPanel>();
    // Counted from the opening, step 1 is lit at 1 s. At 2.5 s its 2 seconds are over and step 2
    // still waits out its delay. At 3.5 s both lights of step 2 are on.
    pass(1);
    EXPECT_TRUE(panel->Highlights[0]->object()->activeSelf());
    pass(1.5f);
    EXPECT_FALSE(panel->Highlights[0]->object()->activeSelf());
    pass(1);
    EXPECT_TRUE(panel->Highlights[0]->object()->activeSelf());
    EXPECT_TRUE(panel->Highlights[1]->object()->activeSelf());
    tap(panel->TouchSprite);  // nothing else would end it
    EXPECT_FALSE(panel);
    EXPECT_TRUE(isCleared());
}

TEST_F(Tutorials, AskAgainForWhatTheLineHasLost) {
    constexpr uint32_t sword = 902100002;
    NotiEventReward gift;
    gift.EquipmentInfoList.push_back(practice::gainPiece(me, sword));
    receive(gift);
    const auto panel = begin(R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 3, "TutorialButtonType_b": 1},
        {"TID_ui": 2, "Step_ui": 2, "Actiontype_ui": 4, "TutorialButtonType_b": 3, "Func_ui": 902100002},
        {"TID_ui": 3, "Step_ui": 3, "Actiontype_ui": 1006, "TutorialButtonType_b": 1})");
    tap(light());
    pass(1);
    // Twice the double tap that puts on the sword is lost with the line. The step must stay and
    // accept the gesture again after the line is back; the third try, below, goes through.
    for (int i = 0; i < 2; ++i) {
        play->breakLine(true);
        tap(light());
        tap(light());
        interruptLine(1);
        pass(6);
        ASSERT_TRUE(panel);
    }
    tap(light());
    tap(light());
    pass(1);
    EXPECT_TRUE(light()->activeInHierarchy()) << "on what is worn";
}

TEST_F(Tutorials, QuestionsLieInFrontUnlessTheyAreTheTarget) {
    bool isConfirmed = false;
    UIMgr::ShowPopupPanel(
        "", "Travel?", [&] { isConfirmed = true; }, [] {});
    frames(1);
    const auto own = findOne<UIPopupQuestion>();
    const auto panel =
        begin(R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 11, "TutorialButtonType_b": 1})");
    EXPECT_EQ(pathAt(own->CancelButton), panel->TouchSprite->path());
    // A later question that isn't the target comes in front and takes touches as usual. Answering
    // it must neither confirm the first one nor end the tutorial.
    UIMgr::ShowPopupPanel("", "The connection is lost.", [] {});
    frames(2);
    const auto other = UIMgr::GetUI<UIPopupQuestion>();
    tap(other->ConfirmButton);
    EXPECT_FALSE(isConfirmed);
    tap(light());
    EXPECT_TRUE(isConfirmed);
}

TEST_F(Tutorials, LeadToAPieceThatCannotBreakYet) {
    constexpr uint32_t sword = 902100002;
    NotiEventReward gift;
    // Of the levels 3, 1 and 4 the light has to lead to the lowest, the piece at index 1.
    for (uint32_t level : {3, 1, 4}) gift.EquipmentInfoList.push_back(practice::gainPiece(me, sword, level));
    receive(gift);
    begin(
        R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 1008, "TutorialButtonType_b": 1, "Func_ui": 902100002})");
    const auto screen = open<EquipmentEnchantPanel>();
    pass(0.5f);
    tap(light());
    EXPECT_EQ(screen->SubMenuBase.front()->SelectInvenPiece, ItemKey::of(gift.EquipmentInfoList[1]));
}

// As after a quest that was accepted on the page of quests.
TEST_F(Tutorials, LeaveThePageThatLiesOverTheHud) {
    UIMgr::Open<UIQuestPanel>();
    pass(1);
    ASSERT_TRUE(begin(R"({"TID_ui": 1, "Step_ui": 1, "Actiontype_ui": 3, "TutorialButtonType_b": 1})"));
    EXPECT_FALSE(findOne<UIQuestPanel>());
}

// Somebody who has all that he needs follows a tutorial of the sample.
struct SampleTutorials : FieldTest, testing::WithParamInterface<uint32_t> {
    SampleTutorials() : FieldTest(village, {.gifts = true, .creatures = false, .companion = false}, 20) {
        pass(3);
        UIPanelCloser::Close<UIQuestDirectPanel>();  // the first quest's
    }

    void beginQuest(uint32_t tid) {
        const auto quest = LowDataMgr::GetQuestInfo(tid);
        NotiQuestUpdate notice;
        const auto line = notice.listQuestNormalInfo.emplace_back(makeRec<QuestNormalInfo>());
        line->quest_group = quest->QuestGroup;
        line->quest_level = quest->QuestNo;
        line->quest_complete_dt = UILogic::unsetDate;
        // The old record of this quest group goes first, or the group would be saved twice. The
        // server's data and the notice then hold the same new record.
        removeBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, quest->QuestGroup);
        me.saved.listQuestNormalInfo.push_back(line);
        receive(notice);
    }
};

TEST_P(SampleTutorials, CanBeFollowed) {
    // A reference into the shared data. Emptied here, it shows at the end just what this run has
    // cleared.
    auto& cleared = GlobalData::instance().TutorialData.GetData().QuestTidList;
    cleared.clear();
    beginQuest(GetParam());
    fire(TutorialUpdateEvent, GetParam());
    pass(0.2f);
    const auto panel = findOne<UITutorialPanel>();
    ASSERT_TRUE(panel);
    // Looks every 1.5 seconds for at most 14 rounds, as a step may have to wait for its screen. A
    // hidden light uses up a round without a touch.
    for (float waited = 0; panel && waited < 20; waited += 1.5f) {
        pass(1.5f);
        if (!panel) break;
        const auto light = panel->Highlights[0];
        if (!light->TouchObject->activeInHierarchy()) continue;
        expectNoFaults();
        const auto gesture = eTutorialButtonType(light->row().TutorialButtonType);
        if (gesture == eTutorialButtonType::Drag) {
            drag(light->TouchObject, {0, 40});
            continue;
        }
        tap(light->TouchObject);
        if (gesture == eTutorialButtonType::DoubleClick) tap(light->TouchObject);
    }
    pass(3);  // what the last touch has begun
    // The whole list is compared, so a second quest cleared along the way fails it just as an
    // empty list does.
    EXPECT_EQ(cleared, std::vector{GetParam()});
}

INSTANTIATE_TEST_SUITE_P(, SampleTutorials,
                         testing::Values(1, 25002, 25003, 25004, 25005, 25006, 25101, 25102, 25103, 25104,
                                         25105, 25111, 25118));

}  // namespace
}  // namespace halvard
