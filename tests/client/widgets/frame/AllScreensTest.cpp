/*
 * Takes the entries of screenClasses through their life. A screen is opened, hidden, shown again
 * and closed, and must leave nothing behind that catches touches or keeps the waiting indicator
 * up; an entry that isn't a panel is just made and destroyed. A second test builds the classes on
 * bare objects, without their templates, and asks only that they get through it.
 */
#include <set>

#include "client/services/Waiting.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

// Any warning or error in the log fails it.
TEST_F(ScreenTest, EveryScreenOpensHidesShowsAgainAndCloses) {
    // The gallery's test has a broken one.
    expectLog("no_such_sprite");
    // These may be gone two frames after opening, and then no more is asked of them. For a path
    // not named here a null screen is a failure. Paths are compared whole, so an entry has to be
    // spelled as in screenClasses.
    const std::set<std::string_view> overAtOnce = {// without something to show
                                                   "IntroStageVideoPanel",
                                                   "MonsterBattle/UICheerPanel",
                                                   "Popup/ItemInfoPopup",
                                                   "Popup/UIItemPopupPanel",
                                                   "Popup/MakingItemResultPanel",
                                                   "Popup/Dungeon/FieldBossPanel",
                                                   "Popup/Event/EventProductPopUp",
                                                   "Popup/Event/UIEventPopUp",
                                                   "Popup/Notice/UIPartyNoticePopup",
                                                   "Popup/Party/UIPartySettingPanel",
                                                   "Popup/Tutorial/UITutorialPanel",
                                                   "Popup/Guild/UIGuildPanel"};
    for (const ScreenClass& entry : screenClasses()) {
        SCOPED_TRACE(entry.path);
        UIMgr::TotalReset();                                // some open others
        if (!templateOf(entry.path)->get<UIBasePanel>()) {  // a row or a part of screens
            auto part = UIMgr::MakeObject(entry.path, UIMgr::RootOf(UIMgr::UIType::Default));
            frames(2);
            if (!part && overAtOnce.contains(entry.path)) continue;
            ASSERT_TRUE(part);
            UIMgr::DestroyObject(part);
            continue;
        }
        auto screen = UIMgr::Open(entry.path);
        frames(2);
        if (!screen && overAtOnce.contains(entry.path)) continue;
        ASSERT_TRUE(screen);
        screen->Hide();
        frames(2);
        if (!screen) continue;  // it shows a result, once
        EXPECT_FALSE(screen->object()->activeInHierarchy());
        screen->Show(PrevReturnType::None, {});
        frames(1);
        EXPECT_TRUE(screen->object()->activeInHierarchy());
        screen->Close();
        frames(1);
        EXPECT_FALSE(screen);
        // The middle of the view, where a cover or popup left behind would take the touch.
        EXPECT_FALSE(touchedObject({640, 360}));
        EXPECT_FALSE(UIMgr::IsShowIndicator());
    }
}

// As in a template whose author has forgotten them.
TEST_F(ScreenTest, WithoutTheirPartsScreensOnlyComplain) {
    expectLog("");  // any
    std::vector<const ClassInfo*> classes{classNamed("CardGroup_Change")};
    for (const ScreenClass& entry : screenClasses()) classes.push_back(entry.type);
    for (const ClassInfo* type : classes) {
        const auto object = SceneObject::create("bare");
        const auto screen = cast<UIBasePanel>(object->add(*type));
        // LateInit runs here without the parts that a template would supply. It goes through
        // guarded so that trouble in one class doesn't keep the others from their turn.
        if (screen) guarded(nullptr, [&] { screen->LateInit(); });
        frames(2);
        // Destroyed at once, so that no bare screen is left over when the next class is tried.
        destroyNow(object);
    }
}

}  // namespace
}  // namespace halvard
