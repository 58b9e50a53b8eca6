/*
 * Runs the queue of stat changes on the HUD: changes show one at a time in the order given, an
 * empty list shows nothing, and a new call replaces what still waits.
 */
#include "client/ui/character/UIStat.h"

#include "engine/ui/Sprite.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {

TEST_F(ScreenTest, StatChangesShowOneAfterTheOther) {
    const auto shown = [] {
        const auto screen = findOne<UIStat>();
        return screen ? screen->StatNameLabel->text() + screen->StatValueLabel->text() : "";
    };
    UIStat::ShowOnHud({});
    EXPECT_FALSE(findOne<UIStat>());
    UIStat::ShowOnHud({{"Strength", "5", true}, {"Wisdom", "-2", false}, {"Attack", "7", true}});
    frames(2);
    EXPECT_EQ(shown(), "Strength5");
    frames(10, 0.1f);
    EXPECT_EQ(shown(), "Wisdom-2");
    // A loss flips the plus sprite by a negative y scale.
    EXPECT_LT(findOne<UIStat>()->PlusSprite->object()->localScale().y, 0);

    UIStat::ShowOnHud({{"Evasion", "1", true}});
    frames(2);
    EXPECT_EQ(shown(), "Evasion1");
    // Attack was still waiting when Evasion came, and it does not show afterwards.
    frames(11, 0.1f);
    EXPECT_EQ(shown(), "");
}

}  // namespace halvard
