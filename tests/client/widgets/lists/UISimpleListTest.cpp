/*
 * Checks that a simple list in a scroll view goes back to its start when it becomes too short to
 * scroll.
 */
#include "client/widgets/lists/UISimpleList.h"

#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Scroll.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct LineItem : Component {};
struct LinesPage : UIBasePanel {
    Ref<ScrollView> View;
    Ref<UISimpleList> Lines;
    FIELDS(LinesPage, View, Lines)
};
COMPONENT(LineItem)
HINTS(LineItem, row({label("Text", "one line")}).size(200, 50).look(theme::raised))
SCREEN(LinesPage, "Test/LinesPage")
HINTS(LinesPage, scroll("View", {list<LineItem>("Lines")}).size(200, 150))

namespace {

using SimpleList = EngineTest;

TEST_F(SimpleList, AShorterOneShowsItsRows) {
    const auto page = UIMgr::Open<LinesPage>();
    engine.frame(0.02f);
    const Vec3 start = page->View->object()->localPosition();
    // The second count is 2 in both rounds, so the list is refreshed once without a change and
    // once after having been empty.
    for (size_t fewer : {2, 0}) {
        page->Lines->Refresh<LineItem>(20);
        // Twenty rows of 50 are 1000 high in a view of 150, so the end is far from the start. Two
        // rows take 100 and fit.
        page->View->setDragAmount(0, 1);
        EXPECT_NE(page->View->object()->localPosition(), start);
        for (size_t count : {fewer, size_t(2)}) page->Lines->Refresh<LineItem>(count);
        EXPECT_EQ(page->View->object()->localPosition(), start);
    }
}

}  // namespace
}  // namespace halvard
