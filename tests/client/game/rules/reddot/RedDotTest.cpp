/*
 * Checks the badge manager from marks to sprites. Events mark points, which are a place with an
 * id; a point shows while at least one event whose content is open marks it, and listeners and
 * badges follow their own point. RuleSpies replaces the real rules, so the tests decide what is
 * lit and can read which rule was called. Init starts the rules and Clear ends them, while badges
 * stay registered across both.
 */
#include "client/data/Codes.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/net/protocol/items.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "engine/ui/Sprite.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/rules/reddot/RuleSpies.h"
#include "tests/support/EngineTest.h"

namespace halvard::RedDotManager {
namespace {

using enum ERedDotEvents;
using enum ERedDotPoints;

struct RedDots : EngineTest {
    // The object is switched off before the badge is added, so the badge has its sprite before the
    // object is ever active.
    template <class Badge>
    Ref<Badge> hiddenBadge() {
        auto object = SceneObject::create("badge");
        object->setActive(false);
        auto badge = object->add<Badge>();
        badge->RedDotSprite = SceneObject::create("dot")->add<Sprite>();
        return badge;
    }
    static bool isLit(const auto& badge) { return badge->RedDotSprite->object()->activeSelf(); }

    RuleSpies rules;
};

TEST_F(RedDots, ShowWhileAnyEventMarksThem) {
    UpdateRedDotPoint(MAIL_GET, HUD_MENU, 0, true);
    UpdateRedDotPoint(ENCHANT_OPTION_CHANGE, HUD_MENU, 0, true);
    // Marking twice counts once: the single removal further down puts the point out.
    UpdateRedDotPoint(ENCHANT_OPTION_CHANGE, HUD_MENU, 0, true);
    EXPECT_FALSE(IsShowRedDot(HUD_MENU, 1));
    UpdateRedDotPoint(MAIL_GET, HUD_MENU, 0, false);
    // The mark of ENCHANT_OPTION_CHANGE is kept while its content is closed. It shows as soon as
    // the flags open, without being set again.
    EXPECT_FALSE(IsShowRedDot(HUD_MENU, 0)) << "awakening is closed";
    UIContentsDefineSetting::AddServerContentsOpenFlag(~0u);
    EXPECT_TRUE(IsShowRedDot(HUD_MENU, 0));
    UpdateRedDotPoint(ENCHANT_OPTION_CHANGE, HUD_MENU, 0, false);
    EXPECT_FALSE(IsShowRedDot(HUD_MENU, 0));
}

TEST_F(RedDots, TellOnlyTheirOwnListeners) {
    int told = 0;
    const Action<> listener = [&] { ++told; };
    RegisterPointEvent(HUD_SKILL_ITEM, 5, listener);
    // Each registration counts by itself, so one removal leaves one. Removing a listener that was
    // not registered changes nothing.
    RegisterPointEvent(HUD_SKILL_ITEM, 5, listener);
    RemovePointEvent(HUD_SKILL_ITEM, 5, listener);
    RemovePointEvent(HUD_SKILL_ITEM, 5, [] {});
    // The first update has another id and the second another place. The third matches and is told
    // even though it lights nothing, which makes 1.
    UpdateRedDotPoint(NEW_SKILL_LEARN, HUD_SKILL_ITEM, 6, true);
    UpdateRedDotPoint(NEW_SKILL_LEARN, HUD_SKILL, 5, true);
    UpdateRedDotPoint(NEW_SKILL_LEARN, HUD_SKILL_ITEM, 5, false);
    EXPECT_EQ(told, 1);
}

TEST_F(RedDots, RulesStartOnceInTheirOrderAndEndAtLogout) {
    rules.watch({{ATTENDANCE, "days"}, {GET_NEW_ITEM, "items"}});
    EXPECT_EQ(rules.during([] { UpdateEvent(ATTENDANCE), Clear(); }), "");
    // The order does not follow the list given to watch. Each rule finishes both of its starting
    // steps before the next rule begins.
    EXPECT_EQ(rules.during(Init), "items.init items.first days.init days.first ");
    EXPECT_EQ(rules.during(Init), "");
    // A login without a Clear before it keeps the rules, so the next Init repeats only their first
    // check.
    OnCharacterLogin();
    EXPECT_EQ(rules.during(Init), "items.first days.first ") << "after a reconnect";

    auto badge = hiddenBadge<RedDotObject_Code>();
    badge->Init(HUD_MENU, 0);
    EXPECT_TRUE(isLit(badge));
    // Clear puts the badge out but keeps it registered, so the later Init lights it without
    // another call on the badge.
    Clear();
    EXPECT_FALSE(isLit(badge));
    EXPECT_EQ(rules.during([] { UpdateEvent(ATTENDANCE); }), "");
    Init();
    EXPECT_TRUE(isLit(badge));
}

TEST_F(RedDots, RulesHearWhatConcernsThem) {
    rules.watch({{GET_NEW_ITEM, "items"},
                 {GET_NEW_RUNE, "runes"},
                 {CASHSHOP_SUPPLY, "supply"},
                 {SHOP_GACHASTORAGE, "gacha"},
                 {GUILD_STORAGE_NEWITEM, "storage"},
                 {DAILYMISSION_COMPLETE, "daily"}});
    Init();
    // The steps build on each other, so their order matters. Closing the inventory reports the
    // tabs seen since it was opened: items and runes the first time, only items after reopening. A
    // click passes 7 for items but 9 for runes. Going from level 39 to 41 starts the daily rule,
    // and 42 does not start it again.
    const std::pair<void (*)(), const char*> steps[] = {
        {OnEventInventoryTabNormal, ""},
        {OnEventInventoryTabRune, "items.left "},
        {OnEventInventoryPanelClose, "items.left runes.left "},
        {OnEventInventoryPanelOpen, ""},
        {OnEventInventoryPanelClose, "items.left "},
        {[] { OnEventInvenObjectClick(eItemType::eItemType_Item, 7, 9); }, "items.remove7 "},
        {[] { OnEventInvenObjectClick(eItemType::eItemType_Rune, 7, 9); }, "runes.remove9 "},
        {[] { OnEventInvenObjectClick(eItemType::eItemType_Jewel, 7, 9); }, ""},
        {[] { OnEventCashShopTab(998); }, "supply.left gacha.shown "},
        {[] { OnEventCashShopTab(2); }, "supply.shown gacha.left "},
        {[] { OnEventGuildStorageInvenItemClick(eRewardType::Item, 9, 7); }, "storage.remove7 "},
        {[] { OnEventGuildStorageInvenItemClick(eRewardType::Equip, 0, 0); }, ""},
        {[] { OnEventLevelUp(39); }, ""},
        {[] { OnEventLevelUp(41); }, "daily.first "},
        {[] { OnEventLevelUp(42); }, ""},
    };
    for (size_t i = 0; i < std::size(steps); ++i)
        EXPECT_EQ(rules.during(steps[i].first), steps[i].second) << i;
}

TEST_F(RedDots, ReusedBadgeFollowsItsNewPlace) {
    auto badge = hiddenBadge<RedDotObject_Code>();
    badge->Init(HUD_SKILL_ITEM, 1);
    // The second Init must give up the first point, or the mark on id 1 would light a badge that
    // now stands for id 2.
    badge->Init(HUD_SKILL_ITEM, 2);
    UpdateRedDotPoint(NEW_SKILL_LEARN, HUD_SKILL_ITEM, 1, true);
    EXPECT_FALSE(isLit(badge));
    UpdateRedDotPoint(NEW_SKILL_LEARN, HUD_SKILL_ITEM, 2, true);
    EXPECT_TRUE(isLit(badge));
}

TEST_F(RedDots, BadgeOfATemplateWaitsForItsContentAndItsDelay) {
    // The badge stays dark until content flag 8, which this row names, is open.
    TestRows previews(ContentsMenuOpenInfoLowData::UpdateContentsMenuPreInfoInfoList,
                      R"([{"TID_ui": 1, "ContentsFlag_ui": 8, "ContentsMenuPreInfo_b": 2}])");
    auto badge = hiddenBadge<RedDotObject_Inspector>();
    badge->RedDotPointType = HUD_SHOP;
    badge->DelayTime = 0.5f;
    badge->object()->setActive(true);
    UpdateRedDotPoint(CASHSHOP_SUPPLY, HUD_SHOP, 0, true);
    // 0.6 seconds exceed the delay, so only the closed content keeps the badge dark here.
    frames(3, 0.2f);
    EXPECT_FALSE(isLit(badge));

    UIContentsDefineSetting::AddServerContentsOpenFlag(8);
    // The delay counts from this trigger: two frames make 0.4 seconds, still short of 0.5, and the
    // third makes 0.6.
    TriggerPointEvent(HUD_SHOP, 0);
    frames(2, 0.2f);
    EXPECT_FALSE(isLit(badge));
    frames(1, 0.2f);
    EXPECT_TRUE(isLit(badge));

    // The mark goes while the badge is switched off, so it has to look at its point again when it
    // is switched on. It is dark at once, with no frame run.
    badge->object()->setActive(false);
    UpdateRedDotPoint(CASHSHOP_SUPPLY, HUD_SHOP, 0, false);
    badge->object()->setActive(true);
    EXPECT_FALSE(isLit(badge));
}

}  // namespace
}  // namespace halvard::RedDotManager
