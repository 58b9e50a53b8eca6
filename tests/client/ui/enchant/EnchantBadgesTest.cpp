/*
 * Checks when the badges for enchanting, runes and bullets light up and go out. A test writes
 * things into the saved lists, begin() logs in and starts the badge rules on them, and then gifts,
 * losses or changed stores must move the badge of the thing as well as those of the tabs and menus
 * that lead to it. RedDotManager is shared by the whole program, so it is cleared before a start
 * and after each test. Two frames after a gift let the news reach the client.
 */
#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/BulletStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/bullets.h"
#include "client/net/protocol/presets.h"
#include "client/services/RedDotManager.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

using enum ERedDotPoints;

struct EnchantBadges : BagTest {
    static constexpr uint32_t wakingDust = 202019041, shiftingDust = 202019051, fireStone = 903600031,
                              waterStone = 903600032;

    void wear(const ItemKey& thing, ePresetType type, uint32_t part) {
        // A thing is worn when the current preset names its number; nothing is marked on the thing
        // itself. The group is made on demand because a new character, or a test that has reset
        // it, may have none.
        if (!me.saved.PresetInfoGroupData) me.saved.PresetInfoGroupData = makeRec<PresetInfoGroup>();
        auto& presets = *me.saved.PresetInfoGroupData;
        auto& places =
            type == ePresetType::ePresetType_Rune ? presets.RunePresetInfos : presets.EquipmentPresetInfos;
        const auto place = places.emplace_back(makeRec<PresetInfo>());
        place->Gsn = thing.number, place->PartsType = part;
        place->PresetIdx = me.saved.CurrentPresetIdx, place->PartsSlot = 0;
    }
    ItemKey wornSword(uint32_t enchant = 0) {
        const ItemKey sword = piece(knightSword, enchant);
        wear(sword, ePresetType::ePresetType_Equipment, uint32_t(eEquipSlotType::Sword));
        return sword;
    }
    // All rules look at what the test has written.
    void begin() {
        // Clearing first drops the badges of an earlier round, as in tests that begin more than
        // once. Init comes after the login because its rules need the filled stores.
        RedDotManager::Clear();
        logIn();
        RedDotManager::Init();
    }
    static bool isLit(ERedDotPoints point, uint64_t id = 0) { return RedDotManager::IsShowRedDot(point, id); }
    ~EnchantBadges() override { RedDotManager::Clear(); }
};

TEST_F(EnchantBadges, LeadToAPieceThatAScrollCanRaise) {
    const ItemKey sword = wornSword(2);
    stack(gold, 1000);
    begin();
    EXPECT_FALSE(isLit(HUD_ENCHANT_NOMAL_EQUIP, sword.number));
    give(scroll);
    frames(2);
    // The badge has to light along the whole way from the menu down to the sword.
    EXPECT_TRUE(isLit(HUD_MENU) && isLit(HUD_MENU_ENCHANT) && isLit(HUD_MENU_ENCHANT_TAB, 0) &&
                isLit(HUD_ENCHANT_NOMAL_EQUIP, sword.number));
    me.take(scroll, 1);
    frames(2);
    EXPECT_FALSE(isLit(HUD_ENCHANT_NOMAL_EQUIP, sword.number) || isLit(HUD_MENU_ENCHANT_TAB, 0));

    give(scroll);
    frames(2);
    // Without presets nothing is worn. Scroll and gold are still there, so the wearing alone makes
    // the difference once the rules look again.
    PresetStore::instance()->PresetMainInfoDic.clear();
    RedDotManager::OnEventEquipChange();
    EXPECT_FALSE(isLit(HUD_ENCHANT_NOMAL_EQUIP, sword.number) || isLit(HUD_MENU_ENCHANT_TAB, 0));
}

TEST_F(EnchantBadges, OnlyForWhatIsSafeFreeAndPaid) {
    // The price is 270, so 269 is one short. The third enchantment is the last safe one: from 2
    // the step is shown, from 3 it is not, however much gold there is.
    const struct {
        uint32_t enchant, isLocked;
        uint64_t money;
        bool isLit;
    } cases[] = {{2, 0, 270, true}, {3, 0, 1000, false}, {2, 1, 1000, false}, {2, 0, 269, false}};
    stack(scroll, 1);
    for (const auto& test : cases) {
        me.saved.listEquipmentInfo.clear();
        me.saved.PresetInfoGroupData = nullptr;
        const ItemKey sword = wornSword(test.enchant);
        me.saved.listEquipmentInfo[0]->LockType = test.isLocked;
        // Gold of the round before is taken away, so that the sum is exactly the one in the case.
        me.take(gold, me.count(gold));
        stack(gold, test.money);
        begin();
        EXPECT_EQ(isLit(HUD_ENCHANT_NOMAL_EQUIP, sword.number), test.isLit)
            << test.enchant << " " << test.money;
    }
}

TEST_F(EnchantBadges, AStoneOfItsOwnAttribute) {
    const ItemKey sword = wornSword();
    // The sword has fire, which is 1, so the water stone in the bag must not light anything.
    me.saved.listEquipmentInfo[0]->ElementId = 1, me.saved.listEquipmentInfo[0]->ElementGrade = 1;
    stack(gold, 10'000), stack(waterStone, 1);
    begin();
    EXPECT_FALSE(isLit(HUD_ENCHANT_ATTRIBUTE_EQUIP, sword.number));
    give(fireStone);
    frames(2);
    EXPECT_TRUE(isLit(HUD_ENCHANT_ATTRIBUTE_EQUIP, sword.number) && isLit(HUD_MENU_ENCHANT_TAB, 1));
    // News about a piece that does not exist must not put out the badges of others.
    RedDotManager::OnEventUpdateEquip(999);
    EXPECT_TRUE(isLit(HUD_ENCHANT_ATTRIBUTE_EQUIP, sword.number));
}

TEST_F(EnchantBadges, DustForWhatCanAwakenOrChange) {
    const ItemKey worn = wornSword(3), strong = piece(knightSword, 3), weak = piece(knightSword, 2),
                  locked = piece(knightSword, 3), awakened = piece(903600001);
    // Pieces are saved in the order they were made, so index 3 is `locked`.
    me.saved.listEquipmentInfo[3]->LockType = 1;
    begin();
    give(wakingDust), give(shiftingDust, 2);
    frames(2);
    // The dust would do for any of the four, but awakening uses up the piece: what is worn or
    // locked is left out, and `weak` lacks one enchantment.
    for (const auto& [key, isOn] : {std::pair(strong, true), {worn, false}, {weak, false}, {locked, false}})
        EXPECT_EQ(isLit(HUD_ENCHANT_AWAKEN, key.number), isOn) << key.number;
    EXPECT_TRUE(isLit(HUD_ENCHANT_OPTION_CHANGE, awakened.number) && isLit(HUD_MENU_ENCHANT_TAB, 6) &&
                isLit(HUD_MENU_ENCHANT_AWAKEN_OPTION_BUTTON));
    // The store is changed by hand, so the event has to tell the rules to look again. A
    // transformed piece can't be changed any more, and it was the only candidate.
    InventoryStore::instance()->GetEquipment(awakened.number)->StateType = PieceState::Transformed;
    fire(EquipmentDataUpdateEvent, awakened.number);
    EXPECT_FALSE(isLit(HUD_MENU_ENCHANT_AWAKEN_OPTION_BUTTON));
}

TEST_F(EnchantBadges, SkillBooksButOneToLearn) {
    constexpr uint32_t ownBook = 901900204, otherBook = 901900104;  // of grade 2, of which a mix takes three
    // Three books would make a mix, but one of `ownBook` is kept for learning, which leaves two.
    // The book given below makes it three.
    stack(ownBook, 1), stack(otherBook, 2);
    begin();
    EXPECT_FALSE(isLit(HUD_MENU_ENCHANT_SKILLBOOK_REGISTE_BUTTON));
    give(otherBook);
    frames(2);
    EXPECT_TRUE(isLit(HUD_MENU_ENCHANT_SKILLBOOK_REGISTE_BUTTON) && isLit(HUD_MENU_ENCHANT_TAB, 4));
}

TEST_F(EnchantBadges, RunesAndTheirSlots) {
    constexpr uint32_t runeDust = 102060012;
    stack(runeDust, 10);
    const ItemKey first = rune(furyRune), second = rune(secondRune);
    wear(first, ePresetType::ePresetType_Rune, 1);
    begin();
    give(gold, 100'000);
    frames(2);
    EXPECT_TRUE(isLit(HUD_RUNEENCHANT_RUNE, first.number) && isLit(HUD_MENU_RUNEENCHANT_TAB_SUB, 1) &&
                isLit(HUD_MENU_RUNEENCHANT));
    // The second rune could be raised with the same dust and gold; it stays dark because it is not
    // worn.
    EXPECT_FALSE(isLit(HUD_RUNEENCHANT_RUNE, second.number));
    PresetStore::instance()->PresetMainInfoDic.clear();
    RedDotManager::OnEventEnchantRunePanelOpen();
    EXPECT_FALSE(isLit(HUD_RUNEENCHANT_RUNE, first.number) || isLit(HUD_MENU_RUNEENCHANT));
}

TEST_F(EnchantBadges, BulletsThatAreTrained) {
    const auto training = makeRec<MagicBulletLevelInfo>();
    training->magic_bullet_group = uint32_t(eMagicBulletType::ATTACK);
    training->magic_bullet_level = 1, training->magic_bullet_exp = 99;
    stack(gold, 500);
    begin();
    BulletStore::instance()->AddMagicBulletLevelInfo(training);
    EXPECT_FALSE(isLit(HUD_MENU_MANABULLET_SLOT, 0));
    // A copy keeps the stored record at 99 until the new one is added. The level is full at 100,
    // so a single point lights the slot.
    const auto trained = makeRec<MagicBulletLevelInfo>(*training);
    trained->magic_bullet_exp = 100;
    BulletStore::instance()->AddMagicBulletLevelInfo(trained);
    EXPECT_TRUE(isLit(HUD_MENU_MANABULLET_SLOT, 0) && isLit(HUD_MENU_MANABULLET));
    EXPECT_FALSE(isLit(HUD_MENU_MANABULLET_SLOT, 1));
}

}  // namespace
}  // namespace halvard
