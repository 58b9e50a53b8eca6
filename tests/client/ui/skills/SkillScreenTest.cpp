/*
 * Follows a skill from its book to a quick slot through the skill window. Using the book unlocks
 * the skill, selecting the skill shows its details and marks the quick slots that can take it, and
 * tapping a marked slot stores it there. Tapping the skill's picture uses it instead. Red dots
 * lead the player from the bag to the new skill and go out once each step is done. Other tests
 * check the list's order and which details are hidden for lack of a value.
 */
#include "client/data/tables/SkillLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/skills.h"
#include "client/services/RedDotManager.h"
#include "client/ui/iteminfo/ItemInfoLinkPanel.h"
#include "client/ui/iteminfo/SourceButtons.h"
#include "client/ui/itemuse/ItemActions.h"
#include "client/ui/quickslot/SlotContent.h"
#include "client/ui/quickslot/UIQuickSlotItemNew.h"
#include "client/ui/quickslot/UIQuickSlotPanelNew.h"
#include "client/ui/skills/UISkillItem.h"
#include "client/ui/skills/UISkillPanel.h"
#include "client/ui/skills/UISkillSubPanel.h"
#include "client/widgets/items/ItemPicture.h"
#include "tests/client/ui/hud/HudFieldTest.h"

namespace halvard {
namespace {

using enum ERedDotPoints;
using RedDotManager::IsShowRedDot;

struct SkillScreen : HudFieldTest {
    static constexpr uint32_t whirl = 19201, cry = 19202, tough = 19203, quake = 19204, bones = 19205;
    static constexpr uint32_t bookOfQuake = 901900204, paladinsBook = 901900104;

    Ref<UISkillPanel> openSkills() {
        const auto screen = open<UISkillPanel>();
        pass(0.25f);
        return screen;
    }
    void select(const Ref<UISkillPanel>& screen, uint32_t skill) {
        tap(screen->GetSkillItem(skill)->object());
    }
    // Sends the use and waits for the answer, since the skill counts as learned only after it.
    void learnFromBook() {
        give(bookOfQuake);
        UILogic::UseItem(eActionType::Use, InventoryStore::instance()->GetItem(bookOfQuake));
        pass(0.3f);
    }
};

TEST_F(SkillScreen, ABookBringsASkillIntoAQuickSlot) {
    // The paladins' book must not light the dot: a dot stands for a book this hero can learn from.
    give(paladinsBook);
    EXPECT_FALSE(IsShowRedDot(HUD_INVENTORY, 0));
    give(bookOfQuake);
    EXPECT_TRUE(IsShowRedDot(HUD_INVENTORY, 0));
    EXPECT_TRUE(IsShowRedDot(HUD_INVENTORY_ITEM_ITEM, bookOfQuake));

    const auto screen = openSkills();
    EXPECT_TRUE(screen->GetSkillItem(quake)->SkillLock->activeSelf());
    learnFromBook();
    EXPECT_FALSE(screen->GetSkillItem(quake)->SkillLock->activeSelf());
    EXPECT_FALSE(IsShowRedDot(HUD_INVENTORY, 0)) << "no book is left to read";
    EXPECT_TRUE(IsShowRedDot(HUD_SKILL, 0));

    select(screen, quake);
    // Selecting the new skill is enough to count as having seen it.
    EXPECT_FALSE(IsShowRedDot(HUD_SKILL, 0));
    const auto slot = part<QuickSlotBar>()->Panels[0]->SlotItemList[3];
    EXPECT_TRUE(slot->SelectObject->activeSelf());
    tap(slot->object());
    // The slot keeps the skill's number, read back by the slot's own index.
    EXPECT_EQ(SlotContent::in(slot->SlotIndex()).gsn, quake);
}

TEST_F(SkillScreen, OnlyWhatIsLearnedAndSelectedGoesIntoASlot) {
    const auto screen = openSkills();
    const auto slot = part<QuickSlotBar>()->Panels[0]->SlotItemList[0];
    // The rows build on each other, so their order matters. An unlearned skill and one unfit for
    // slots still show their details. The second tap on whirl takes the selection back, which
    // hides the details and the marks.
    const struct {
        uint32_t skill;
        bool showsDetails, fitsSlot;
    } taps[] = {{quake, true, false}, {tough, true, false}, {whirl, true, true}, {whirl, false, false}};
    for (const auto& [skill, showsDetails, fitsSlot] : taps) {
        select(screen, skill);
        EXPECT_EQ(screen->SubPanel->IsActiveGroup(), showsDetails) << skill;
        EXPECT_EQ(slot->SelectObject->activeSelf(), fitsSlot) << skill;
    }
    select(screen, whirl);
    // The marks belong to the quick slot bar, which outlives the window, so closing has to take
    // them away.
    screen->Close();
    frames(1);
    EXPECT_FALSE(slot->SelectObject->activeSelf());
}

TEST_F(SkillScreen, ListsByTypeAndTier) {
    std::vector<uint32_t> listed;
    for (const auto& skill : GetSkillList()) listed.push_back(skill.row->TID);
    // Not the order of the ids: quake, 19204, comes before tough, 19203, because the type is
    // compared before the tier.
    EXPECT_EQ(listed, (std::vector{whirl, cry, quake, tough, bones}));
}

TEST_F(SkillScreen, APictureUsesItsSkill) {
    const auto screen = openSkills();
    tap(screen->GetSkillItem(quake)->Icon->object());
    // The refusal is made on the client, so no request may have been sent. After the book, the
    // same tap sends exactly one and the cooldown starts to show.
    EXPECT_EQ(refusal(), "You haven't learned this skill yet.");
    EXPECT_EQ(countSent<ReqUseSkill>(), 0u);
    learnFromBook();
    tap(screen->GetSkillItem(quake)->Icon->object());
    pass(0.3f);
    EXPECT_EQ(countSent<ReqUseSkill>(), 1u);
    EXPECT_EQ(screen->GetSkillItem(quake)->CoolTimeLabel->text(), "14");
}

TEST_F(SkillScreen, TellsWhereTheBookIs) {
    const auto screen = openSkills();
    const auto details = screen->SubPanel;
    select(screen, quake);
    EXPECT_TRUE(details->GetListGroup->MonsterDropBtn->activeInHierarchy());
    EXPECT_FALSE(details->GetListGroup->MakeItemBtn->activeSelf());
    tap(details->GetListGroup->MonsterDropBtn);
    const auto drops = findOne<ItemInfoLinkPanel>();
    ASSERT_TRUE(drops);
    // The text is compared with its colour tags, so this also checks that the place is written in
    // grey.
    EXPECT_TRUE(shows(drops, "[b4b4b4]Windy Meadow[-]"));
    drops->Close();
    select(screen, whirl);
    EXPECT_FALSE(details->GetListGroup->object()->activeSelf()) << "it has no book";
}

TEST_F(SkillScreen, DetailsWithoutAValueAreHidden) {
    // Times are in milliseconds. Two equal durations read as one, "3s"; two different ones as a
    // range, "3 to 5s"; a list with a single value works as well. Zero durations and missing
    // fields hide the detail.
    const TestRows skills(SkillLowData::SkillInfoInfoList, R"([
        {"TID_ui": 1, "Tier_b": 1, "BuffDurationTimeInfo_j": [3000,3000], "CastingTime_ui": 1500},
        {"TID_ui": 2, "Tier_b": 7, "BuffDurationTimeInfo_j": [3000,5000], "NeedHP_ui": 20},
        {"TID_ui": 3, "BuffDurationTimeInfo_j": [0,0]},
        {"TID_ui": 4, "BuffDurationTimeInfo_j": [4500]}])");
    const auto details = openSkills()->SubPanel;
    // A detail is hidden together with its caption, so the label's parent tells whether it is
    // shown; the label itself may still hold text.
    const auto shown = [](const Ref<Label>& value) {
        return value->object()->parent()->activeSelf() ? value->text() : "-";
    };
    const struct {
        uint32_t skill;
        const char *duration, *casting, *health;
    } cases[] = {
        {1, "3s", "1.5s", "-"}, {2, "3 to 5s", "-", "20"}, {3, "-", "-", "-"}, {4, "4.5s", "-", "-"}};
    for (const auto& [skill, duration, casting, health] : cases) {
        details->Show(skill);
        EXPECT_EQ(shown(details->DurationValue), duration) << skill;
        EXPECT_EQ(shown(details->CastingValue), casting) << skill;
        EXPECT_EQ(shown(details->NeedHpValue), health) << skill;
    }
}

}  // namespace
}  // namespace halvard
