// What happens while a screen is open shows there: it looks as if it had been opened now.

#include "client/ui/death/UIRecoverPopup.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/ui/teleport/UITeleportCostPopup.h"
#include "client/widgets/layout/Theme.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "engine/text/DateTime.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr uint32_t money = practice::kMoney;

struct UpToDate : PlayTest {
    UpToDate() : PlayTest({}, {.creatures = false, .companion = false}) {
        gallery::mountContent(UIMgr::UITexturesPrefabName);
        play->serveLogin();
        setUtcNow(DateTime::now());  // for texts that tell how long ago something was
    }
    ~UpToDate() override { setUtcNow({}); }

    static std::string look(SceneObject& screen) {
        std::string all = dump(screen);
        for (const auto& label : screen.allInChildren<Label>())
            all += label->text() + (label->color == theme::bad ? " (red)\n" : "\n");
        return all;
    }

    template <class Screen>
    void expectItShows(const std::function<void()>& deed, ArgumentsOf<Screen> arguments = {},
                       const std::function<void(Screen&)>& turn = {}) {
        SCOPED_TRACE(classInfo<Screen>().name);
        const auto opened = [&] {
            UIMgr::OnCloseAllPanel();
            pass(0.5f);
            const auto screen = open<Screen>(arguments);
            pass(0.2f);
            if (turn) turn(*screen);
            pass(1);
            return look(*screen->object());
        };
        opened();  // puts out its badges
        const std::string before = opened();
        deed();
        pass(1.5f);
        const std::string shown = look(*findOne<Screen>()->object());
        EXPECT_NE(shown, before);
        EXPECT_EQ(shown, opened());
    }
};

TEST_F(UpToDate, MoneyInQuestions) {
    const auto earn = [this] { give(money, me.count(money)); };
    const auto dear = [this] { return me.count(money) + 1; };
    expectItShows<UITeleportCostPopup>(earn, {.item = money, .price = dear()});
    expectItShows<UIFlorinPopupPanel>(earn, {.item = money, .price = dear()});
    expectItShows<UIRecoverPopup>(earn, {.item = money, .price = dear()});
    expectItShows<UIBuyYesNoPopup>(earn, {.item = money, .price = uint32_t(dear())});
}

}  // namespace
}  // namespace halvard
