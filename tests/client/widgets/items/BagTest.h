/*
 * Gives item tests their belongings on the practice server and ways to find the same things in the
 * client's grids. The giving helpers return an ItemKey, and later steps tap, look up and compare
 * by that key. Things have to be given before logIn or enter, and a screen opened before its slots
 * are read.
 */
#pragma once

// A fixture whose warrior stands in the loaded village, with what the test has given him:
//
//     const ItemKey sword = piece(knightSword);
//     enter();
//     tapSlot(bag(), sword, 2);

#include "client/game/store/InventoryStore.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/widgets/items/ItemGrid.h"
#include "engine/services/Preferences.h"
#include "practice/server/features/Things.h"
#include "tests/client/PlayTest.h"

namespace halvard {

struct BagTest : PlayTest {
    using enum eItemType;
    using Keys = std::vector<ItemKey>;

    static constexpr uint32_t gold = 101010001, potion = 901000001, manaPotion = 901000002, box = 902100051,
                              elixir = 902100052, scroll = 303310011, ore = 902100061, seal = 902100063;
    // Expected texts depend on these rows: knightSword, for one, is shown as "Knight's claymore".
    static constexpr uint32_t rustySword = 902100001, soldierSword = 902100002, knightSword = 902100003,
                              bow = 902100008, jerkin = 902100011, ring = 902100021, ruby = 902100031;
    static constexpr uint32_t furyRune = 902100041, secondRune = 902100042, wardRune = 902100047;

    // Preferences outlast a test, so they are cleared on both sides of it.
    BagTest() { preferences().clear(); }
    ~BagTest() override { preferences().clear(); }

    // The client learns of these at the next login.
    ItemKey piece(uint32_t tid, uint32_t enchant = 0) {
        return ItemKey::of(practice::gainPiece(me, tid, enchant));
    }
    ItemKey rune(uint32_t tid, bool isAppraised = true) {
        return ItemKey::of(practice::gainRune(me, tid, isAppraised));
    }
    ItemKey jewel(uint32_t tid) { return ItemKey::of(practice::gainJewel(me, tid)); }
    ItemKey timeLimited(uint32_t tid) { return ItemKey::of(practice::gainTimeLimited(me, tid)); }
    ItemKey stack(uint32_t tid, uint64_t count) { return ItemKey::of(me.gain(tid, count)); }

    // Wearing and using need the character's unit, and so the scene.
    void enter() {
        // The login must come first; tests that need no unit can call logIn alone.
        logIn();
        loadScene();
    }
    template <class Screen = InventoryPanel>
    Ref<Screen> slideIn() {
        const auto screen = open<Screen>();
        pass(0.25f);
        return screen;
    }
    // Needs an open InventoryPanel. It asks for the grid afresh on each call, since the panel may
    // show another one.
    static Ref<ItemGrid> bag() { return findOne<InventoryPanel>()->shownGrid(); }

    // The slot is looked up again before each tap, because a tap can redraw the grid. The key must
    // be in the grid.
    void tapSlot(const Ref<ItemGrid>& grid, const ItemKey& key, int times = 1) {
        while (times-- > 0) tap(grid->slotOf(key)->object());
    }
    static Keys keysOf(const std::vector<ItemObject>& things) {
        Keys keys;
        for (const auto& thing : things) keys.push_back(ItemKey::of(thing));
        return keys;
    }
    // Empty slots are left out, so a position in the result is not a slot's index.
    static Keys keysIn(const Ref<ItemGrid>& grid) {
        Keys keys;
        for (const auto& slot : grid->slots())
            if (slot->key()) keys.push_back(slot->key());
        return keys;
    }
    // Compares whole texts; part of a label's text does not count.
    static bool tells(std::string_view text) {
        return std::ranges::any_of(findAll<Label>(),
                                   [&](const auto& label) { return label->text() == text; });
    }
};

// GoogleTest finds this by its name and the key's namespace, and failed comparisons then print
// kind and number instead of raw bytes.
inline void PrintTo(const ItemKey& key, std::ostream* out) {
    *out << int(key.kind) << ':' << key.number;
}

}  // namespace halvard
