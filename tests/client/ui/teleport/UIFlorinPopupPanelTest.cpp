/*
 * Checks the question asked before a paid teleport: how price and money are shown, and whether
 * confirming leads on or only to a message.
 */
#include "client/ui/teleport/UIFlorinPopupPanel.h"

#include "client/game/store/Gain.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

TEST_F(ScreenTest, PriceOfATeleportIsComparedWithTheMoney) {
    constexpr uint32_t gold = 101010001;
    gainItem(gold, 1500);
    const struct {
        uint64_t price;
        std::string_view text;
        // Having exactly the price is enough. The case that falls one short comes last, since its
        // toast could still be open when another case expects none.
        bool isEnough;
    } cases[] = {{0, "Free", true}, {1500, "1,500", true}, {1501, "1,501", false}};
    for (const auto& test : cases) {
        called.clear();
        const auto popup = open<UIFlorinPopupPanel>({"Go?", gold, test.price, says("go")});
        EXPECT_EQ(popup->PriceLabel->text(), test.text);
        EXPECT_EQ(popup->HaveMoneyLabel->text(), "1,500");
        EXPECT_EQ(popup->HaveMoneyLabel->color == theme::bad, !test.isEnough);
        tap(popup->ConfirmButton);
        EXPECT_EQ(called, test.isEnough ? "go " : "");
        EXPECT_EQ(bool(findOne<UIPopupToast>()), !test.isEnough);
        // Confirming closes the question even when the money is short.
        EXPECT_FALSE(popup);
    }
}

}  // namespace
}  // namespace halvard
