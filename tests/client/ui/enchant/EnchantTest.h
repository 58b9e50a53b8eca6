#pragma once

// A fixture with the open enchanting screen, and what the test has given the character:
//
//     const ItemKey sword = piece(knightSword);
//     openAt(Tab::Normal);
//     pick({sword, stack(scroll, 1)});

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/ui/enchant/EquipmentEnchantPanel.h"
#include "client/ui/enchant/EquipmentEnchant_Base.h"
#include "client/world/effects/EffectMgr.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {

struct EnchantTest : BagTest {
    using Tab = EquipmentEnchantPanel::eMainMenuType;
    using enum eEnchantSubMenu;

    static constexpr uint32_t duskreaver = 902100005;
    static constexpr uint32_t fortune = 903600011, hairline = 903600012;  // always gains, always breaks
    static constexpr uint32_t blessed = 303350011, cursed = 303410011, jewelScroll = 303340011,
                              splinters = 903600021;

    EnchantTest() {
        gallery::mountContent(UIMgr::UITexturesPrefabName);
        gallery::mountBundles(EffectMgr::EFFECT_ASSETBUNDLE_NAME);
    }

    Ref<EquipmentEnchantPanel> panel;

    // With all that the test has written into `me`.
    template <class Page = EquipmentEnchant_Base>
    Ref<Page> openAt(Tab tab) {
        logIn();
        panel = open<EquipmentEnchantPanel>();
        panel->OnChangPanelTab(int32_t(tab));
        frames(2);
        return cast<Page>(panel->SubMenuBase[size_t(tab)]);
    }
    void pick(const Keys& things) {
        for (const ItemKey& thing : things) {
            const auto slot = panel->Slots->slotOf(thing);
            ASSERT_TRUE(slot) << "not listed: " << thing.number;
            tap(slot->object());
        }
    }
    // From now on `told` has the pieces that others hear of.
    void listen() {
        listener_.Add(EquipmentDataUpdateEvent, [this](uint64_t gsn) {
            told.push_back({eItemType::eItemType_Equipment, gsn});
        });
    }
    Keys told;
    Keys listed() const { return keysIn(panel->Slots); }
    void list(eEnchantSubMenu which) {
        panel->OnUpdateInvenTab(which);
        frames(1);
    }
    static uint32_t levelOf(const ItemKey& key) { return LowMainObject(key.find()).EnchantGrade(); }
    static bool isThere(const ItemKey& key) {
        const auto piece = recordIn<EquipmentInfo>(key.find());
        return piece && isInInventory(*piece);
    }

private:
    EventListnerContainer listener_;
};

}  // namespace halvard
