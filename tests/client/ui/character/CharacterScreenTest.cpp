// The character's screen against the practice server.

#include "client/data/tables/ConfigLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/status.h"
#include "client/services/RedDotManager.h"
#include "client/ui/character/CharacterInfoGroup_Equip.h"
#include "client/ui/character/CharacterInfoGroup_Rune.h"
#include "client/ui/character/CharacterInfoGroup_Stat.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/CharacterInfoStatPolygon.h"
#include "client/ui/character/CharacterSheet.h"
#include "client/ui/character/PresetBar.h"
#include "client/ui/character/StatPoints.h"
#include "client/ui/character/UICharacterInfoStatGroup_StatAdd.h"
#include "client/ui/character/UICharacterInfoStatPanel.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Polygon.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct CharacterScreen : BagTest {
    using eTab = CharacterInfoPanel::eTab;

    // The pause gives the page time to appear before a test taps on it. Calling it again while the
    // sheet is open shows the tab again rather than starting afresh.
    Ref<CharacterInfoPanel> show(eTab tab) {
        const auto sheet = open<CharacterInfoPanel>({tab});
        pass(0.3f);
        return sheet;
    }
    // Looks the page up at each call, so the static helpers below need no member of the fixture
    // and still work after the sheet has been closed and opened again.
    template <class Page>
    static Ref<Page> page() {
        return findOne<Page>();
    }
};

struct StatPointTest : CharacterScreen {
    using enum eCharacterStat;

    // The points must be set before entering, as the client gets them on its way in. The red dots
    // are cleared and set up after that, so that hasBadge() answers for this player and not for
    // what an earlier test left.
    void enterWith(uint32_t points) {
        me.user().StatPoint = points;
        enter();
        RedDotManager::Clear();
        RedDotManager::Init();
        show(eTab::Stat);
    }
    // The rows lie in the order of the enum from STR on, so the distance from STR is the index:
    // STR is 0 and CON is 3.
    static auto rowOf(eCharacterStat stat) {
        return page<UICharacterInfoStatGroup_StatAdd>()->Items.at(size_t(stat) - size_t(STR));
    }
    // The text as the player reads it, with the points that are tried on but not yet confirmed.
    static std::string value(eCharacterStat stat) {
        return page<CharacterInfoGroup_Stat>()
            ->StatValueItems.at(size_t(stat) - size_t(STR))
            ->ValueLabel->text();
    }
    static std::string left() { return page<CharacterInfoGroup_Stat>()->RemainPointLabel->text(); }
    static bool hasBadge() { return RedDotManager::IsShowRedDot(ERedDotPoints::HUD_CHARACTERINFO, 0); }
};

TEST_F(StatPointTest, AreTriedOutAndSpent) {
    enterWith(3);
    const int before = std::stoi(value(STR));
    // Corner 0 of the figure belongs to STR, so it must rise with the points tried on.
    const auto radar = page<CharacterInfoStatPolygon>()->PolygonMesh;
    const float height = radar->corners[0].y;
    EXPECT_TRUE(hasBadge());
    for (int i = 0; i < 3; ++i) tap(rowOf(STR)->PlusButton);
    EXPECT_EQ(value(STR), std::to_string(before + 3));
    EXPECT_GT(radar->corners[0].y, height);
    EXPECT_EQ(left(), "Stat points left: 0");
    // With no point left the plus buttons go from the other rows too, not just from the one that
    // took the points.
    EXPECT_FALSE(rowOf(STR)->PlusButton->activeSelf() || rowOf(WIS)->PlusButton->activeSelf());
    // Moves one of the three points over, which leaves 2 on STR and 1 on WIS. The request further
    // down must carry just these.
    tap(rowOf(STR)->MinusButton);
    tap(rowOf(WIS)->PlusButton);

    // Refuses the first confirmation. The points must stay tried on, so that a second tap can send
    // the same choice again.
    refuse<ReqChangeUnitStat>();
    tap(page<UICharacterInfoStatGroup_StatAdd>()->StatPointConfirmButton);
    EXPECT_EQ(StatPoints::triedOn(STR), 2);
    tap(page<UICharacterInfoStatGroup_StatAdd>()->StatPointConfirmButton);
    pass(0.3f);
    const auto request = lastSent<ReqChangeUnitStat>();
    // The request carries the points added to each stat, not the new totals.
    EXPECT_EQ(std::tuple(*request->StrStat, *request->DexStat, *request->IntStat, *request->ConStat,
                         *request->WisStat),
              std::tuple(2u, 0u, 0u, 0u, 1u));
    EXPECT_EQ(value(STR), std::to_string(before + 2));
    EXPECT_EQ(left(), "You have no stat points to spend.");
    EXPECT_FALSE(hasBadge());
}

TEST_F(StatPointTest, StopAtTheLimitOfTheClass) {
    constexpr uint32_t limit = 50;
    // Brings the server's strength to one below the limit. With a class value of 18, 31 bought
    // points make 49, and the next one reaches 50. The class value must not exceed 49, or the
    // unsigned subtraction wraps around.
    me.user().StrStat = limit - 1 - uint32_t(me.stats[practice::UnitStat_Strength]);
    enterWith(5);
    tap(rowOf(STR)->PlusButton);
    EXPECT_EQ(value(STR), std::to_string(limit));
    // Four points are still left, so the button goes because of the limit; DEX, which is below it,
    // keeps its own.
    EXPECT_FALSE(rowOf(STR)->PlusButton->activeSelf());
    EXPECT_TRUE(rowOf(DEX)->PlusButton->activeSelf());
}

TEST_F(StatPointTest, AreGivenBackWhenTheirPageIsLeft) {
    // Each way of leaving takes a path of its own through the client, and each has to drop the
    // points tried on.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"close", [] { raiseClick(page<UICharacterInfoStatPanel>()->CloseButton); }},
        {"tab", [] { page<CharacterInfoPanel>()->OnClickTab(eTab::Equip); }},
        {"hide", [] { page<CharacterInfoPanel>()->Hide(); }},
        {"end", [] { page<CharacterInfoPanel>()->Close(); }}};
    // Five points last for all four rounds because every round gives its point back.
    enterWith(5);
    for (const auto& [name, leave] : ways) {
        show(eTab::Stat);
        tap(rowOf(CON)->PlusButton);
        // Stops here if the tap had no effect, as the check after leaving would then pass without
        // proving anything.
        ASSERT_EQ(StatPoints::triedOn(CON), 1) << name;
        leave();
        pass(0.3f);
        EXPECT_EQ(StatPoints::triedOn(CON), 0) << name;
    }
}

TEST_F(StatPointTest, StayWhenTheNextLevelShowsTheirPageAgain) {
    enterWith(5);
    tap(rowOf(CON)->PlusButton);
    // Showing the tab while it is already open must not count as leaving it, or the player would
    // lose a choice half made.
    show(eTab::Stat);
    EXPECT_EQ(StatPoints::triedOn(CON), 1);
    EXPECT_TRUE(rowOf(CON)->MinusButton->activeInHierarchy());
    // Without a tab among the arguments the sheet stays on the page it had.
    open<CharacterInfoPanel>();  // as the back key does, from the screen in front
    EXPECT_TRUE(page<CharacterInfoGroup_Stat>());
}

TEST_F(StatPointTest, ShowWhereAStatComesFrom) {
    enterWith(5);
    const auto stats = page<CharacterInfoGroup_Stat>();
    tap(rowOf(CON)->PlusButton);
    // Swaps the radar for the list of sources; the same button brings the radar back at the end.
    tap(stats->GetInfoButton);
    // Item 3 is CON, the stat that has just been given a point.
    tap(stats->StatValueItems[3]->object());
    std::string sources;
    for (const auto& row : stats->SimpleList->GetItemList<UICommonNameValueItem>())
        sources += row->NameLabel->text() + " " + row->ValueLabel->text() + ", ";
    EXPECT_TRUE(sources.starts_with("Class ")) << sources;
    // The point counts although it isn't confirmed, and a source that gives nothing is kept in
    // this list with a dash.
    EXPECT_NE(sources.find("Points 1, Gear -, "), sources.npos) << sources;
    EXPECT_FALSE(stats->PolygonInfo->object()->activeSelf());
    tap(stats->GetInfoButton);
    EXPECT_TRUE(stats->PolygonInfo->object()->activeSelf());
}

// Up to half of MaxStatValue the figure is drawn against that half: 35 of 35 fills the radius of
// 100. Above it the full value counts, so 36 gives 36 / 70 * 100 = 51.43. Nothing is cut off at
// the top: 140 reaches 200, twice the radius.
TEST_F(ScreenTest, RadarHalvesItsScaleForLowStats) {
    const auto radar = SceneObject::create("radar")->add<CharacterInfoStatPolygon>();
    radar->PolygonMesh = SceneObject::create("figure")->add<Polygon>();
    radar->Radius = 100, radar->MaxStatValue = 70;
    const std::pair<int32_t, float> heights[] = {{35, 100}, {36, 51.43f}, {140, 200}, {0, 0}};
    for (auto [stat, height] : heights) {
        radar->SetData({stat, 0, 0, 0, 0});
        EXPECT_NEAR(radar->PolygonMesh->corners[0].y, height, 0.01f) << stat;
    }
    radar->SetData({0, 35, 0, 0, 0});
    EXPECT_LT(radar->PolygonMesh->corners[1].x, 0);  // on to the left
}

TEST_F(CharacterScreen, ChangesPresetsWithPauses) {
    enter();
    show(eTab::Equip);
    const auto bar = page<PresetBar>();
    // Returns the preset in use after the tap, so a choice that was turned down shows as the old
    // number.
    const auto choose = [&](size_t preset) {
        tap(bar->ToggleTab->ToggleDatas[preset].Button);
        return PresetStore::instance()->CurrentPresetIdx;
    };
    EXPECT_EQ(choose(0), 0u);
    EXPECT_TRUE(tells("This preset is already in use."));
    EXPECT_EQ(choose(2), 2u);
    EXPECT_TRUE(bar->ToggleTab->ToggleDatas[2].Select->activeSelf());
    // Comes too soon after the last change, so the client stays with preset 2. Three seconds later
    // the pause is over.
    EXPECT_EQ(choose(1), 2u);
    pass(3);
    // Now the server says no. The tab must still mark preset 2, and the next tap works at once, so
    // a refused change starts no new pause.
    refuse<ReqChangePresetIdx>();
    EXPECT_EQ(choose(1), 2u);
    EXPECT_TRUE(bar->ToggleTab->ToggleDatas[2].Select->activeSelf());
    EXPECT_EQ(choose(1), 1u);
}

TEST_F(CharacterScreen, TurnsItsPagesBySwipes) {
    enter();
    show(eTab::Equip);
    const auto equipment = page<CharacterInfoGroup_Equip>();
    // The index of the first active page; it equals the number of pages if none is active.
    const auto shownPage = [&] {
        return std::ranges::find(equipment->SubGroups, true,
                                 [](const auto& page) { return page->object()->activeSelf(); }) -
               equipment->SubGroups.begin();
    };
    const auto pagesAfter = [&](const std::vector<Vec2>& swipes) {
        std::string pages;
        for (const Vec2 by : swipes) {
            drag(equipment->DragObject, by);
            pages += std::to_string(shownPage());
        }
        return pages;
    };
    // Starting at page 0, a drag to the left or along positive y goes on by one, and a drag to the
    // right goes back. The last digit repeats because there is nothing before page 0.
    EXPECT_EQ(pagesAfter({{-200, 0}, {0, 200}, {-200, 0}, {200, 0}, {200, 0}, {200, 0}, {200, 0}}),
              "1232100");
    const TestRows noRelics(ConfigLowData::ConfigInfoList, "[]");
    // The flags have to be renewed after the table was emptied. Page 2 is then left out in both
    // directions: 1 is followed by 3, and the way back from 3 leads to 1.
    UIContentsDefineSetting::AddContentOpenFlag();
    EXPECT_EQ(pagesAfter({{-200, 0}, {0, 200}, {200, 0}}), "131");
}

struct RuneTab : CharacterScreen {
    // Slots are counted from 1 as the player sees them, so 0 must not be passed: it would wrap
    // around to a huge index.
    static const auto& slot(size_t number) {
        return page<CharacterInfoGroup_Rune>()->RuneSlotArr[number - 1];
    }
    static void wear(const ItemKey& key) { UILogic::UseItem(eActionType::Equip, key.find()); }
};

// One rune lights its own slot, and the second completes the set: its slot plays the effect of the
// set, both slots keep the loop, and the hint about sets goes.
TEST_F(RuneTab, ShowsNewRunesAndTheirSet) {
    const ItemKey first = rune(furyRune), second = rune(secondRune);
    enter();
    show(eTab::Rune);
    const auto runes = page<CharacterInfoGroup_Rune>();
    EXPECT_TRUE(runes->NoticeSetEffectLabel->object()->activeSelf());
    wear(first);
    pass(0.1f);
    EXPECT_EQ(slot(1).RuneSlotObject->key(), first);
    EXPECT_TRUE(slot(1).EquipEffect->activeSelf());
    EXPECT_FALSE(slot(1).SetLoopEffect->activeSelf());
    wear(second);
    pass(0.1f);
    EXPECT_TRUE(slot(2).SetEquipEffect->activeSelf());
    EXPECT_TRUE(slot(1).SetLoopEffect->activeSelf() && slot(2).SetLoopEffect->activeSelf());
    EXPECT_FALSE(runes->NoticeSetEffectLabel->object()->activeSelf());

    // Goes to another preset and back. The rune turns up in slot 1 again, but it wasn't put on
    // just now, so the effect for a newly worn rune must not play.
    PresetStore::instance()->CurrentPresetIdx = 1;
    runes->Refresh();
    PresetStore::instance()->CurrentPresetIdx = 0;
    runes->Refresh();
    EXPECT_FALSE(slot(1).EquipEffect->activeSelf());

    // The two taps together take the rune off. With that the set is broken, so the other slot has
    // to lose its loop as well.
    tap(slot(1).RuneSlotObject->object());
    tap(slot(1).RuneSlotObject->object());
    pass(0.2f);
    EXPECT_FALSE(slot(1).RuneSlotObject->key());
    EXPECT_FALSE(slot(2).SetLoopEffect->activeSelf());
}

TEST_F(RuneTab, EmptySlotOpensTheRunesOfTheBag) {
    enter();
    // The second round finds a bag that was hidden before, and it must come up on the rune tab
    // just as in the first.
    for (int times = 0; times < 2; ++times) {
        show(eTab::Rune);
        tap(slot(3).RuneSlotObject->object());
        pass(0.3f);
        ASSERT_TRUE(findOne<InventoryPanel>());
        EXPECT_EQ(findOne<InventoryPanel>()->CurrentMainTabType(), InventoryTab::Rune);
        findOne<InventoryPanel>()->Hide();
    }
}

}  // namespace halvard
