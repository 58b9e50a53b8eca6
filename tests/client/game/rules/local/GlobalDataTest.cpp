/*
 * Checks the state the client keeps for each character, such as bookmarks and presets, and the
 * messages that wait for a suitable screen. Records are stored as JSON in the preferences under
 * the character's Cuid followed by a record name, so the tests change characters by replacing
 * MainUserInfo and compare the raw text. Reset stands for entering a stage: it makes records be
 * read again and lets waiting messages out.
 */
#include "client/game/rules/local/GlobalData.h"

#include "client/base/EventListner.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/ui/Label.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

// GlobalData and the preferences outlive a single test, so each test starts with character 1
// logged in and clears the preferences when it ends.
struct RuntimeState : EngineTest {
    GlobalData& data = GlobalData::instance();

    RuntimeState() { logIn(1); }
    ~RuntimeState() { preferences().clear(); }
    static void logIn(uint64_t character) {
        NetData::instance()->MainUserInfo = makeRec<UserInfo>();
        NetData::instance()->MainUserInfo->Cuid = character;
    }
};

TEST_F(RuntimeState, EachCharacterHasItsOwnRecords) {
    data.StageQuestData.SetBookMark(1001, true);
    data.StageQuestData.SetLastQuest(1001);
    data.StageQuestData.SetBookMark(1002, true);
    EXPECT_EQ(preferences().getText("1StageQuestSaveData"), R"({"LastQuest":1001,"QuestList":[1001,1002]})");
    // GetData gives direct access to the record in memory. Without a save the 5 must not leak into
    // character 2, whose record below is written with 0.
    data.PresetData.GetData().HpPotionTid = 5;  // not saved

    logIn(2);
    EXPECT_FALSE(data.StageQuestData.IsBookMark(1001));
    data.PresetData.Save();
    EXPECT_EQ(preferences().getText("2PresetSaveData"), R"({"IsHpPotionAuto":false,"HpPotionTid":0})");

    logIn(1);
    EXPECT_TRUE(data.StageQuestData.IsBookMark(1002));
    // A new UserInfo has no Cuid, so there is no owner for a record: saving only logs, no key
    // starting with 0 appears, and a bookmark does not stick.
    NetData::instance()->MainUserInfo = makeRec<UserInfo>();
    data.PresetData.SaveHpPotionAuto(true, 7);  // belongs to nobody
    EXPECT_FALSE(preferences().has("0PresetSaveData"));
    expectLog("SaveData == null");
    data.WorldMapData.SetBookMark(1, true);
    EXPECT_FALSE(data.WorldMapData.IsBookMark(1));
}

TEST_F(RuntimeState, StageEntryReadsTheRecordsAgain) {
    data.PresetData.SaveHpPotionAuto(false, 0);
    EXPECT_FALSE(preferences().has("1PresetSaveData"));  // nothing has changed
    // This writes past the loaded record, which holds its old values until Reset has it read
    // again.
    preferences().setText("1PresetSaveData", R"({"IsHpPotionAuto":true,"HpPotionTid":5})");
    data.Reset();
    EXPECT_EQ(data.PresetData.GetHpPotionTid(), 5u);
}

TEST_F(RuntimeState, TheQuickSlotBarLearnsOfEachChoice) {
    int told = 0;
    EventListner::instance().RegisterListner(ShowingPanelUpdateEvent, [&] { ++told; });
    data.QuickSlotData.SetShowingPanel(eShowingPanel::None);
    SelectQuickSlotItemData choice{true, uint64_t(1) << 40};
    choice.Clear();
    EXPECT_FALSE(choice.IsValid);
    // The total covers the whole sequence: choosing a panel and clearing an item choice must both
    // reach the listener.
    EXPECT_EQ(told, 2);
}

TEST_F(RuntimeState, UnreadableRecordIsKeptAside) {
    // The JSON is cut short. The old text moves to a key ending in ".broken", and bookmark 8 goes
    // into a new, empty record, so nothing is overwritten for good.
    preferences().setText("1WorldMapSaveData", "{\"AreaTidList\":[7");
    expectLog("1WorldMapSaveData");
    data.WorldMapData.SetBookMark(8, true);
    EXPECT_EQ(preferences().getText("1WorldMapSaveData"), R"({"AreaTidList":[8]})");
    EXPECT_EQ(preferences().getText("1WorldMapSaveData.broken"), "{\"AreaTidList\":[7");
}

TEST_F(RuntimeState, FiftyBookMarksAtMost) {
    auto& marks = data.ItemCollectionData;
    // Marks 1 to 50 fit; the 51st is refused with a single toast.
    for (uint32_t tid = 1; tid <= 51; ++tid) marks.SetBookMark(tid, true);
    EXPECT_FALSE(marks.IsBookMark(51));
    EXPECT_EQ(findAll<ToastPanel>().size(), 1u);
    // Setting mark 1 again takes no second place. Toggling 2 removes it and leaves 49, so 51 now
    // fits and the list is back at 50.
    marks.SetBookMark(1, true);
    marks.ToggleBookMark(2);
    marks.SetBookMark(51, true);
    EXPECT_EQ(marks.GetData().CollectionTidList.size(), 50u);
    EXPECT_TRUE(marks.IsBookMark(51));
}

TEST_F(RuntimeState, MainQuestOpensContinents) {
    TestRows config(ConfigLowData::ConfigInfoList, R"([
        {"TID_ui": 1, "ConfigName_c": "WorldMapOpenClearQuest_Redise", "ConfigValue_l": 20},
        {"TID_ui": 2, "ConfigName_c": "WorldMapOpenClearQuest_Raden", "ConfigValue_l": 21}])");
    // Only quest 20 has a row; quest 21 is configured but cannot be found.
    TestRows quests(QuestLowData::QuestInfoList, R"([{"TID_ui": 20, "QuestGroup_ui": 1, "QuestNo_ui": 3}])");
    const auto open = [&] {
        std::string open;
        // The loop goes one step past both ends, so the first and last characters stand for
        // indexes out of range, which must read as closed. In "-++----" the open indexes are 0 and
        // 1.
        for (int i = -1; i <= int(eContinentType::Max); ++i)
            open += data.WorldMapData.GetIsOpenArea(i) ? '+' : '-';
        return open;
    };
    EXPECT_EQ(open(), "-------");
    auto quest = makeRec<QuestNormalInfo>();
    quest->quest_group = 1;
    quest->quest_level = 3;
    QuestStore::instance()->QuestNormalInfos = {quest};
    EXPECT_EQ(open(), "-++----");
}

TEST_F(RuntimeState, NoticesWaitForTheirScreen) {
    // Fires the event, then looks at the toasts every 10 frames for 30 rounds. A toast that is
    // still up in the next round is skipped because the text already ends with it, which is why
    // the messages use different letters.
    const auto shown = [this](eGlobalMessageEventType event) {
        fire(GlobalMessageUpdate, event);
        std::string texts;
        for (int i = 0; i < 30; ++i) {
            frames(10);
            for (const auto& toast : findAll<ToastPanel>())
                if (auto text = toast->InfoLabel->text(); !texts.ends_with(text)) texts += text;
        }
        return texts;
    };
    using enum eGlobalMessageEventType;
    // The messages arrive as b, c, a but come out as "ab", so the order of arrival does not
    // decide. The c is held back until CashSpawnClose.
    data.MessageData.EnqueueMessage(eGlobalMessageType::PuppetAdd, {"Puppet", "b", 1});
    data.MessageData.EnqueueMessage(eGlobalMessageType::ItemCollection, {"Collection", "c", 1});
    data.MessageData.EnqueueMessage(eGlobalMessageType::PolymorphAdd, {"Card", "a", 1});
    EXPECT_EQ(shown(CardComposeConfirm), "");  // not in a stage yet
    // Entering a stage twice must neither drop the waiting messages nor show them twice.
    data.Reset();
    data.Reset();
    EXPECT_EQ(shown(ItemUsePopupClose), "");
    EXPECT_EQ(shown(CardComposeConfirm), "ab");
    // After Clear nothing is shown, but c stays in the queue until the next Reset.
    data.Clear();
    EXPECT_EQ(shown(CashSpawnClose), "");
    data.Reset();
    EXPECT_EQ(shown(CashSpawnClose), "c");
}

}  // namespace
}  // namespace halvard
