/*
 * Checks which screens make way when a HUD button, an NPC's function, a teleport, the back key or
 * the hide mode claims the display. The tests open panels, call the closing or hiding function
 * directly and then look at the references they kept, since a reference to a closed panel tests
 * false. FieldTabs is a small screen of this file's own, which supplies the tab panel the teleport
 * test needs.
 */
#include "client/services/Hud.h"

#include "client/game/boot/InGameEditor.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/jewels/JewelEquipPopupPanel.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/ui/shop/npc/NPCPurchaseShopPanel.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Panel.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

struct FieldTabs : UIBasePanel {
    Ref<UIQuestAndParyPanel> Tabs;
    FIELDS(FieldTabs, Tabs)
};
SCREEN(FieldTabs, "Test/FieldTabs")
HINTS(FieldTabs, part("Tabs"))

namespace {

using Hud = ScreenTest;

TEST_F(Hud, ButtonsCloseWhatLiesOverTheirScreen) {
    using enum eHudButton;
    const struct {
        eHudButton button;
        bool jewelsStay, partsStay;
    } cases[] = {{ShopButton, false, false},
                 {JewelButton, true, false},
                 {DisassembleButton, false, true},
                 {MailButton, true, true}};
    for (const auto& test : cases) {
        // Both panels are opened anew in each pass, because the button before may have closed
        // either of them.
        auto jewels = open<JewelEquipPopupPanel>();
        auto parts = open<DecompositionPanel_New>();
        UIPanelCloser::OnCloseHudPopupList(test.button);
        EXPECT_EQ(bool(jewels), test.jewelsStay) << int(test.button);
        EXPECT_EQ(bool(parts), test.partsStay) << int(test.button);
    }
}

// A misspelt name is an error in the log.
TEST_F(Hud, AllThatMakesWayIsAScreen) {
    using namespace UIPanelCloser;
    // Nothing is expected of the calls themselves. The loop runs up to Max, so a button added
    // before it is covered as well.
    for (int button = 0; button < int(eHudButton::Max); ++button) OnCloseHudPopupList(eHudButton(button));
    OnCloseHudFrontSimplePanels();
    OnClosePanels_RuneEnchantToolTipClick();
    OnCloseFullSizePanels();
    OnClickItemInfoButton<NPCShopPanel>();
}

TEST_F(Hud, ScreenOfAnNpcClosesThoseOfOthers) {
    auto shop = open<NPCShopPanel>();
    auto storage = UIMgr::Open<NPCPurchaseShopPanel>();
    UIPanelCloser::OnOpenNpcFunction<NPCPurchaseShopPanel>();
    EXPECT_FALSE(shop);
    EXPECT_TRUE(storage);
}

TEST_F(Hud, TargetsComeBackAfterATeleportOnlyUnderTheirTab) {
    // The test keeps the Panel component, because a teleport only changes its alpha and does not
    // close the screen.
    auto targets = open<UITargetSearchPanel>()->object()->get<Panel>();
    auto tabs = open<FieldTabs>()->Tabs;
    for (int32_t tab : {0, 1}) {
        tabs->CurrentTabType = tab;
        UIPanelCloser::OnStartTeleport(true);
        EXPECT_EQ(targets->alpha(), 0);
        UIPanelCloser::OnStartTeleport(false);
        // The tab number doubles as the expected alpha: 0 under tab 0, 1 under tab 1.
        EXPECT_EQ(targets->alpha(), float(tab));
    }
    UIMgr::OnCloseAllPanel();
    EXPECT_TRUE(targets && !tabs);
}

TEST_F(Hud, TheBackKeyPassesTheTargetsBy) {
    const auto shop = open<NPCShopPanel>();
    const auto targets = open<UITargetSearchPanel>();
    // The targets were opened last, yet the step back closes the shop beneath them.
    UIMgr::Prev();
    EXPECT_TRUE(targets && !shop);
}

TEST_F(Hud, BackKeyEndsTheHideMode) {
    // Only Anchor_TR carries a ScreenAnchor, so it alone disappears in the hide mode, while
    // Anchor_Other stays.
    const char* drawn = R"({"name": "HUDPanel", "children": [
        {"name": "Anchor_TR", "components": [{"class": "ScreenAnchor"}]}, {"name": "Anchor_Other"}]})";
    setResources(Bundle::fromBytes(Bundle::pack({{"UI/HUDPanel.template", drawn}, {"BuildVersion.txt", "8"}}),
                                   "test"));
    UIMgr::ShowHUDPanel(true);
    auto page = open<NPCPurchaseShopPanel>();
    auto shown = [] { return dump(*UIMgr::HUDPanel()); };
    const std::string all = shown();
    // Without OpenHudUIHideMenu the call must change nothing.
    UIHideHelper::StartHideUI();
    EXPECT_EQ(shown(), all);

    InGameEditor::instance()->OpenHudUIHideMenu = true;
    UIHideHelper::StartHideUI();
    EXPECT_EQ(shown(), "HUDPanel\n  Anchor_Other\n");
    UIMgr::IsEscape = true;
    // Ending the hide mode uses the key up, so the open page survives it.
    UIMgr::OnBackKey();
    EXPECT_EQ(shown(), all);
    EXPECT_TRUE(page);

    UIMgr::DestroyHUDPanel();
    EXPECT_FALSE(UIMgr::HUDPanel());
}

}  // namespace
}  // namespace halvard
