/*
 * Covers what floats above units in the field: name plates with their health bars, damage marks
 * and chat bubbles. Units are spawned on the practice server, and the tests then read the plate
 * that the unit's marks hold or ask the board for a mark directly. Plates are shared, so one can
 * pass from a unit to another, and several tests turn on what is left over from its last owner or
 * its last text. The final test needs no field and checks only how bubble text is cut.
 */
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/NpcLowData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/PartyStore.h"
#include "client/net/protocol/party.h"
#include "client/services/SettingPanelFunction.h"
#include "client/ui/hud/overhead/DamageUI_New.h"
#include "client/ui/hud/overhead/InGameBoardPanel.h"
#include "client/ui/hud/overhead/UnitChattingUI.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "practice/server/Combat.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

struct Overhead : HudFieldTest {
    const Ref<InGameBoardPanel> board = GameInfoBase::board();

    // The other player stands 2 to the side and 2 ahead, close enough to get a plate.
    Ref<Unit> bringPlayer(const std::string& name) {
        practice::Character& other = server.bringIn(name, me.tid, meadow);
        other.position = me.position + Vec3(2, 0, -2);
        return appeared(other);
    }
};

TEST_F(Overhead, APlateFollowsTheTargetUntilItDies) {
    const auto foe = bring(wolf, {-2, 0, -4});
    controller->SetTarget(foe, false, false);
    until([&] { return bool(foe->marks.plate()); });
    // Only the server's figure is halved, so the bar reaches 0.5 only if the change comes through
    // to the plate.
    onServer(foe).hp /= 2;
    pass(0.5f);
    const auto plate = foe->marks.plate();
    EXPECT_TRUE(shows(plate, "Grey wolf") && plate->NameTarget->activeSelf());
    EXPECT_NEAR(plate->HpSlider->fill(), 0.5f, 0.05f);
    const Vec2 feet = CameraManager::instance()->MainCamera()->worldToScreen(foe->position());
    // Both points are taken to screen coordinates before they are compared, since the plate
    // belongs to the UI camera and the unit to the main one.
    const Vec2 above = UIMgr::UICamera()->toScreen(plate->object()->position()) - feet;
    EXPECT_NEAR(above.x, 0, 30);
    EXPECT_GT(above.y, 20);

    practice::hurt(me, onServer(foe), 1000);
    // The plate may linger for a while after the fatal blow, so the test waits for its end instead
    // of checking at once.
    until([&] { return !plate->running(); });
}

TEST_F(Overhead, HiddenNamesShowOnlyOnTheTargetAndAreNoMarkup) {
    const auto other = bringPlayer("[u]Bea");
    const auto plate = other->marks.plate();
    // Six characters are "[u]Bea" taken literally. Read as markup, the tag would vanish and leave
    // three.
    EXPECT_EQ(plate->NameLabel->characterCount(), 6);
    set(Setting::CharacterBtn4, 1);
    frames(1);
    EXPECT_FALSE(shows(plate, "[u]Bea"));
    hero()->targets.SetTargetUnit(other);
    frames(1);
    // The plate is asked for again, because the unit need not have kept the one it had before it
    // was hidden.
    EXPECT_TRUE(shows(other->marks.plate(), "[u]Bea"));
    // Switching the names on and off again goes over all plates once more, and the target's must
    // come through that.
    for (int32_t hidden : {0, 1}) SettingPanelFunction::change(Setting::CharacterBtn4, hidden);
    frames(1);
    EXPECT_TRUE(shows(other->marks.plate(), "[u]Bea"));
}

TEST_F(Overhead, NamesFollowTheLanguage) {
    gallery::loadBuiltTables();
    const auto name = hero()->marks.plate()->NameLabel;
    name->setText("stale");
    ASSERT_TRUE(SettingPanelFunction::changeLanguage(LowDataMgr::LocaleLanguage));
    frames(1);
    EXPECT_EQ(name->text(), me.name);
}

TEST_F(Overhead, PartyMembersHaveBars) {
    const auto other = bringPlayer("Bea");
    const auto bars = other->marks.plate()->StatusGroup;
    EXPECT_FALSE(bars->running());
    const auto party = makeRec<PartyInfo>();
    const auto member = party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>());
    member->Cuid = other->MyUnitInfo->Cuid;
    PartyStore::instance()->join(party);
    frames(1);
    EXPECT_TRUE(bars->running());
    PartyStore::instance()->DropParty();
    frames(1);
    EXPECT_FALSE(bars->running());
    // The hero's own bars do not depend on a party.
    EXPECT_TRUE(hero()->marks.plate()->StatusGroup->running());
}

TEST_F(Overhead, APlateForgetsTheHealthOfItsLastOwner) {
    const auto party = makeRec<PartyInfo>();
    const auto member = [&](const Ref<Unit>& unit) {
        party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = unit->MyUnitInfo->Cuid;
    };
    const auto hurt = bringPlayer("Bea");
    member(hurt);
    PartyStore::instance()->join(party);
    frames(1);
    const auto plate = hurt->marks.plate();
    // Leaves a trace of the first owner: if the plate were passed on as it is, the new one would
    // start at a tenth of his health.
    plate->HpSlider->setFill(0.1f);
    hurt->marks.SetShowNaming(false);
    const auto fresh = bringPlayer("Cara");
    // The rest proves something only if the very same plate is used again, so this is asserted
    // first.
    ASSERT_EQ(fresh->marks.plate(), plate);
    member(fresh);
    plate->object()->setActive(false);
    plate->Show(fresh);
    EXPECT_NEAR(plate->HpSlider->fill(), 1, 0.01f);
}

TEST_F(Overhead, ThePlateOfATallMonsterStaysOnTheScreen) {
    const auto tall = bring(troll, {0, 0, -9});
    controller->SetTarget(tall, false, false);
    until([&] { return bool(tall->marks.plate()); });
    frames(2);
    const auto plate = tall->marks.plate();
    // Local positions count from the middle of the screen, so the upper edge is at half the view's
    // height. With a height of 720 the top of the plate may reach 361, which includes 1 for
    // rounding.
    EXPECT_LE(plate->object()->localPosition().y + plate->top(), UIMgr::UICamera()->viewSize().y / 2 + 1);
    EXPECT_GT(plate->object()->localPosition().y, 0);
}

TEST_F(Overhead, WhoTapsThePlateOfAnNpcTalksToNobodyElse) {
    const auto npcAt = [&](uint32_t tid, float x) {
        return appeared(me.stage->spawn(eUnitType::Npc, tid, me.position + Vec3(x, 0, -4)));
    };
    const auto wanted = npcAt(14016, 2), tapped = npcAt(14011, 0);
    const TestRows rows(NpcLowData::NpcInfoInfoList,
                        R"([{"TID_ui": 14011, "NpcModelIcon_c": "minimap_portal"},
                            {"TID_ui": 14016, "NpcType_ui": 7, "NpcFunctionValue_j": [14001]}])");
    // The units appeared before the rows were replaced, so the plate has to be told to read its
    // icon again.
    tapped->marks.plate()->UpdateName();
    frames(1);
    // The hero is made to head for the other NPC. If the tap on the plate went to that one, the
    // teleport popup would open.
    hero()->FunctionNPCTargetSuid = wanted->Suid;
    hero()->EnemySearchDelay = Time::now() + 1;  // he is on his way there
    tap(tapped->marks.plate()->IconSprite->object());
    pass(1);
    EXPECT_NE(refusal(), "");  // that one has nothing to say
    EXPECT_FALSE(findOne<UITeleportCostPopup>());
}

TEST_F(Overhead, OnlyOrdinaryPlatesAreLimited) {
    const auto foe = bring(wolf, {0, 0, -4});
    const TestRows limit(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 21000004, "ConfigValue_l": 1}])");
    // With the limit at 1 the monster's plate is turned down, while the hero's is shown
    // regardless.
    EXPECT_FALSE(board->ShowUnitName(foe));
    EXPECT_TRUE(board->ShowUnitName(hero()));
}

TEST_F(Overhead, MarksAreForCriticalHitsAndOwnMisses) {
    const auto foe = bring(wolf, {0, 0, -4});
    // A miss outweighs a critical hit: with both set, the foe gets no mark and the hero gets
    // "Miss".
    const struct {
        Ref<Unit> unit;
        bool isCritical, isMiss;
        std::string_view word;
    } cases[] = {{foe, false, false, ""},
                 {foe, true, false, "Critical!"},
                 {foe, true, true, ""},
                 {hero(), true, true, "Miss"}};
    for (const auto& hit : cases) {
        board->ShowDamage(hit.unit, 12, hit.isCritical, hit.isMiss);
        const auto mark = findOne<DamageUI_New>();
        EXPECT_TRUE(hit.word.empty() ? !mark : shows(mark, hit.word)) << hit.word;
        // Lets the mark run out, so that the next round cannot find the one before it.
        pass(1.2f);
    }
    for (int i = 0; i < 30; ++i) board->ShowResist(foe);
    // Thirty marks in one go leave 21, so the board does not let them pile up without end.
    EXPECT_EQ(findAll<DamageUI_New>().size(), 21u);
}

TEST_F(Overhead, AUnitHasOneBubbleForFiveSeconds) {
    board->ShowChatting(bring(wolf, {0, 0, -4}), "Grr");
    pass(3);
    const auto bubble = board->ShowChatting(hero(), "Hello");
    pass(3);
    // At 6 seconds the hero's second line takes over his bubble and starts its time anew. The
    // wolf's, begun at 0, is over by then.
    EXPECT_EQ(board->ShowChatting(hero(), "Anybody?"), bubble);
    pass(4);
    // At 10 seconds the hero's bubble is 4 seconds old. Counted from his first line, it would have
    // ended at 8.
    EXPECT_EQ(findAll<UnitChattingUI>().size(), 1u);
    pass(1.2f);
    EXPECT_FALSE(bubble->running());
}

TEST(Bubbles, AreCutByCharacters) {
    // With a limit of 6, longer texts are cut and get dots, line breaks in the text are dropped,
    // and a space at the break is swallowed. The seven Korean syllables are cut after the sixth,
    // although each takes three bytes.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"ab", "ab"},     {"abcdef", "ab\ncdef"}, {"abcdefg", "ab\ncdef..."},
        {"\na\nb", "ab"}, {"a bcd", "a\nbcd"},    {"가나다라마바사", "가나\n다라마바..."}};
    for (auto [text, shown] : cases) EXPECT_EQ(bubbleText(text, 6), shown);
}

}  // namespace
}  // namespace halvard
