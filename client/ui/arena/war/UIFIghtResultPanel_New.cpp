/*
 * Shows how a fight ended and goes away on a tap or after a countdown. Opened picks the route:
 * with a bet, Init looks up its prize and a tap collects it; without one, Init_Watch presents the
 * winner. Both reveal a group that the layout keeps hidden, through appear, and let a second pass
 * before a tap counts. Both ways end in Leave, which sends a battle screen, if there is one, back
 * to the entry screen. A bettor's tap goes to WarClaims first, with Leave as its callback.
 */
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/war/UIFIghtBattlePanel_New.h"
#include "client/ui/arena/war/WarClaims.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {

static UiBox fightResult() {
    using namespace hint;
    constexpr uint32_t wonText = 91500017, lostText = 91500018, winnerText = 91500019;
    const auto headline = [](std::string_view name, uint32_t text, Color color) {
        return stack(name, {stack({title(text).font(64).outlined().tint(color)}).size(760, 84)}).hidden();
    };
    const UiBox prize =
        stack("ItemGroup", {icon("Rays", "enchant_rays", 380).with<TweenRotation>([](auto& turn) {
                                // A whole turn of 360 degrees in 18 seconds, so each loop begins
                                // where the last one ended and no jump shows.
                                turn.to = {0, 0, -360}, turn.duration = 18, turn.style = TweenStyle::Loop;
                            }),
                            picture("ItemSprite", 230).mayBeEmpty()})
            .size(380)
            .hidden();
    const UiBox winner = part("Winner").holding(
        {column({stack({stack("TeamSprite").look(theme::white).over(), texture("Portrait").over()}).size(320),
                 title("NameLabel").outlined()})});
    const UiBox watch =
        stack("WatchGroup", {column({title(winnerText).outlined(), winner}).gap(12)}).hidden();
    return stack({stack("BlackSprite").look(theme::white).tint({0, 0, 0, 0.82f}).cover().touchable(),
                  column({stack({headline("WinGroup", wonText, theme::gold),
                                 headline("LoseGroup", lostText, theme::dim)}),
                          prize})
                      .gap(6)
                      .centered()
                      .at(Pivot::Center)
                      .moved(0, 40),
                  watch.at(Pivot::Center).moved(0, 30),
                  heading("TouchLabel").centered().outlined().size(700, 40).at(Pivot::Bottom, 138)});
}

SCREEN(UIFIghtResultPanel_New, "MonsterBattle/UIFIghtResultPanel")
HINTS(UIFIghtResultPanel_New, screen(), depth(20), fightResult())

void UIFIghtResultPanel_New::onWake() {
    // Leaves at most one result on display: a newer one takes the place of those still open.
    for (const auto& other : findAll<UIFIghtResultPanel_New>())
        if (other != this) destroy(other->object());
}

void UIFIghtResultPanel_New::appear(const Ref<SceneObject>& group, std::string_view sound) {
    constexpr float length = 0.35f;
    group->setActive(true);
    SoundMgr::PlayTableSound(sound, eSoundLayer::All);
    // The group shrinks into place, fast at first: the scale is 2.2 at part 0, 1.3 at one half and
    // 1 at the end.
    tween(this, {.duration = length},
          [group](float part) { group->setLocalScale(Vec3(1 + 1.2f * (1 - part) * (1 - part))); });
}

void UIFIghtResultPanel_New::Init(const Arguments& asked) {
    constexpr float untilTouch = 1;
    constexpr uint32_t touchText = 91500020;
    // Copied, because the tap that uses it comes long after asked may be gone.
    const uint64_t bet = asked.bet;
    // The claim goes out without a callback here, since the screen is already destroyed and has
    // nothing left to close.
    if (AutoSendPacket) {
        object()->setActive(false);
        destroy(object());
        return WarClaims::ofVisit()->collectReward(bet);
    }
    const auto record = findBy(ArenaStore::instance()->MonsterWarBattingInfos,
                               &MonsterWarBattingInfo::monster_battle_batting_gsn, bet);
    const auto end = asked.hasWon ? MonsterWar::BetEnd::Won : MonsterWar::BetEnd::Lost;
    // A bet that is not in the store gives item 0, and without item data the picture name is
    // empty, which mayBeEmpty in the layout allows for. The prize is looked up for a lost bet too;
    // just the rays are kept for a win.
    const auto item = LowDataMgr::GetItemInfo(record ? MonsterWar::rewardOf(*record, end) : 0);
    showSprite(ItemSprite, item ? largePicture(item->Icon) : "");
    ItemGroup->setActive(true);
    Rays->setActive(asked.hasWon);
    appear(asked.hasWon ? WinGroup : LoseGroup,
           asked.hasWon ? "Direct_MonsterBattle_06" : "Direct_MonsterBattle_07");

    const auto take = [this, bet] {
        // The countdown has to stop first, or it could call Leave while the claim is still under
        // way.
        stop(closing_);
        TouchLabel->setText("");
        WarClaims::ofVisit()->collectReward(bet, bind<&UIFIghtResultPanel_New::Leave>(this));
    };
    after(untilTouch, [this, take, closesItself = !asked.NotAutoClose] {
        onClick(BlackSprite, "UI_MonsterBattle_07", bind(this, take));
        TouchLabel->setText(GetLocale(touchText));
        if (closesItself) closeSoon();
    });
}

void UIFIghtResultPanel_New::Init_Watch(const Arguments& asked) {
    constexpr float untilClosing = 1;
    isWatchMode_ = true;
    Winner->Show(asked.winner, asked.color);
    Winner->NameLabel->color = asked.isRed ? rgb(207, 72, 68) : rgb(42, 120, 236);
    TeamSprite->color = asked.isRed ? rgb(133, 45, 15) : rgb(22, 52, 103);
    appear(WatchGroup, "Direct_MonsterBattle_06");
    after(untilClosing, [this] {
        onClick(BlackSprite, bind<&UIFIghtResultPanel_New::Leave>(this));
        closeSoon();
    });
}

// Shows 5, 4, 3, 2, 1 for a second each and then leaves without collecting. Started one second
// after opening, it closes the screen after about six. The handle stays in closing_ so that a
// bettor's tap can stop it.
void UIFIghtResultPanel_New::closeSoon() {
    // The screen is passed as a parameter, not captured: the captures of a coroutine lambda die
    // with the lambda, which is gone before the first second is over.
    const auto countDown = [](UIFIghtResultPanel_New& self) -> Routine {
        constexpr uint32_t closingText = 10005536;
        for (int left = 5; left > 0; --left) {
            self.TouchLabel->setText(GetLocale(closingText, left));
            co_await seconds(1);
        }
        self.Leave();
    };
    closing_ = start(countDown(*this));
}

void UIFIghtResultPanel_New::Leave() {
    object()->setActive(false);  // so that the entry screen shows what else there is
    destroy(object());
    if (const auto battle = findOne<UIFIghtBattlePanel_New>()) battle->PrevPanel();
}

}  // namespace halvard
