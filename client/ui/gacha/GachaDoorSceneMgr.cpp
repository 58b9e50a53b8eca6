/*
 * Leads the player from the drawn cards through a closing door into the game that was won.
 * DoorUpdate tells a bonus from an award, Pass shuts the door, swaps the ground behind it and
 * shows the title, and then StartBonusEvent or StartAwardEvent fetches the game from the server
 * and opens its screen. WonBonus and WonAward present the server's data as the sources which those
 * screens play from. A failed request or a panel that cannot be made ends in CloseEvent, while a
 * finished game ends in CloseEventScene, passed on as the closing action.
 */
#include "client/ui/gacha/GachaDoorSceneMgr.h"

#include <algorithm>
#include <cmath>

#include "client/data/ItemLookups.h"
#include "client/data/tables/GachaLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/rules/gacha/GachaGames.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/objects/Time.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// kOpen comes to 830 + 95 + 10 = 935. The 95 is for the half of the seal that juts out beyond the
// edge of its wing.
constexpr float kWing = 830, kSeal = 190, kOpen = kWing + kSeal / 2 + 10;  // out of the widest view

void playDoorSound(std::string_view key) {
    SoundMgr::PlayTableSound(key, eSoundLayer::All);
}

// The pieces in `more` belong to the wing and slide with it, as the seal does with the left one.
UiBox doorWing(std::string_view name, const UiBoxes& more = {}) {
    using namespace hint;
    const UiBox panel = stack({blank().look(theme::whiteFrame).tint(rgb(201, 162, 74)).over(26)}).over();
    return stack(name, {panel}).holding(more).look(theme::window).size(kWing, 760).at(Pivot::Center);
}

// The seal lies across the seam.
UiBox doorWings() {
    const UiBox seal = hint::icon("Seal", "gacha_seal", kSeal).at(Pivot::Right, -kSeal / 2);
    return hint::stack({doorWing("RightWing"), doorWing("LeftWing", {seal})});
}

// Hidden until Pass needs it. The rays take a minute for one turn and go round without end.
UiBox placeBehind(std::string_view name, Color ground, Color light) {
    using namespace hint;
    const UiBox rays = icon("Rays", "enchant_rays", 1500)
                           .tint(light)
                           .at(Pivot::Center)
                           .with<TweenRotation>([](TweenRotation& turn) {
                               turn.to = {0, 0, 360}, turn.duration = 60, turn.style = TweenStyle::Loop;
                           });
    return stack(name, {rays}).look(theme::white).tint(ground).cover().hidden();
}

UiBox gameTitle(std::string_view name, uint32_t text, Color color) {
    using namespace hint;
    return stack(name, {icon("Burst", "enchant_burst", 620).tint(color).at(Pivot::Center),
                        title("Title", text).noField().font(76).outlined().size(1000, 110).at(Pivot::Center)})
        .size(1000, 300)
        .at(Pivot::Center)
        .with<TweenScale>([](TweenScale& growing) { growing.from = Vec3(0.3f), growing.duration = 0.25f; })
        .hidden();
}

// Both grounds and both titles are made at once and hidden; Pass later turns on the pair member
// that fits the game.
UiBox doorScene() {
    using namespace hint;
    constexpr uint32_t bonusText = 91350005, awardText = 91350006;
    const Color violet = rgb(190, 130, 255);
    return stack({placeBehind("BonusBgTexture", rgb(74, 44, 20), {1, 0.8f, 0.35f, 0.3f}),
                  placeBehind("HiddenBgTexture", rgb(34, 22, 66), {0.7f, 0.5f, 1, 0.3f}), part("Door").over(),
                  gameTitle("ShowTitleObje_Bonus", bonusText, theme::gold),
                  gameTitle("ShowTitleObje_Award", awardText, violet)});
}

// The games as the server has drawn them

struct WonBonus : BonusSource {
    uint32_t turnsLeft() const override {
        // A list with no unshown turn left means 0, whatever the counter says. The loop in
        // GachaCardBonusEventMgr ends on this 0.
        const bool isOver = std::ranges::count(kind()->turns(), false, &BonusTurn::isShown) == 0;
        return isOver ? 0 : GlobalGachaEventManager::BonusCnt();  // which counts on all the same
    }
    std::vector<GachaPrize> rewards() const override {
        // The turn is found by its serial, not by its place in the list. If none bears it, the
        // empty result leaves the cards without prizes.
        const uint32_t serial = GlobalGachaEventManager::CurrentBonusCnt();
        for (const BonusTurn& turn : kind()->turns())
            if (turn.serial == serial) return prizesOf(turn.rewards);
        return {};
    }
    void endTurn(Action<bool> isTold) const override {
        kind()->end(GlobalGachaEventManager::CurrentBonusCnt(), isTold);
    }
    std::vector<GachaPrize> allRewards() const override {
        return prizesOf(GachaStore::instance()->RealResultGachaBonusInfos);
    }
    uint32_t highestCount() const override {
        // Emblems 0, 1 and 2 give 3, 4 and 6. An index outside the table falls back to 3, even a
        // negative one, which the cast turns into a huge number.
        constexpr uint32_t byEmblem[] = {3, 4, 6};
        const auto emblem = size_t(GachaCardWappenEventMgr::SelectGroupIdx);
        return emblem < std::size(byEmblem) ? byEmblem[emblem] : byEmblem[0];
    }
    std::vector<GachaPrize> strip(const GachaPrize& prize, size_t faces) const override {
        return stripOf(prize, faces, true);
    }

    // Looks up the current jackpot type at each call and gives null if that is no bonus, which is
    // how DoorUpdate tells the games apart. The other methods use the result unchecked, so this
    // source is meant for a bonus alone.
    static const BonusKind* kind() { return BonusKind::of(GlobalGachaEventManager::CurrentGachaJackpotType); }
};

struct WonAward : AwardSource {
    explicit WonAward(HiddenAward won) : award(std::move(won)) {
        // The award does not say what kind of thing it is: an id found among the items is an item,
        // and the rest is taken for equipment.
        const bool isItem = bool(LowDataMgr::GetItemInfo(award.item));
        reward = prizeOf(isItem ? GachaPrize::Item : GachaPrize::Equipment, award.item, award.count);
        // Capped, because the cards have sprites and lights for a few designs and a higher number
        // would reach past them.
        design = std::min(LowDataMgr::GetAwardGachaCardInfo(award.item, award.count), AwardGame::kDesigns);
    }

    std::vector<JackpotPick> picks() const override { return award.picks; }
    void turn(size_t position, uint32_t card, Action<bool> isTurned) const override {
        award.turn(position, card, isTurned);
    }
    void complete(Action<bool> isDone) const override { award.complete(isDone); }
    // Of the last box, unless only others can bring this reward: the game may be older.
    uint32_t gacha() const override {
        const auto box = LowDataMgr::GetItemInfo(InventoryStore::instance()->LastUseItemId);
        const uint32_t last = box && box->CallFunctionID.IsVaild() ? box->CallFunctionID.GetUint(0) : 0;
        // The first gacha that brings this reward is taken, but the one of the last box replaces
        // it. With last 7 and entries 3, 7, 5 the result is 7; with 3 and 5 it is 3; with no entry
        // it is last itself, which is 0 if no box is known.
        uint32_t found = 0;
        for (const auto card : GachaLowData::AwardGachaCardInfoList)
            if (card->RewardID == award.item && (!found || card->GachaID == last)) found = card->GachaID;
        return found ? found : last;
    }

    HiddenAward award;
};

}  // namespace

COMPONENT(GachaDoorPanel)
HINTS(GachaDoorPanel, doorWings())
SCREEN(GachaDoorSceneMgr, "Gacha/GachaDoorSceneMgr")
HINTS(GachaDoorSceneMgr, screen(), depth(10), doorScene())

// The door

Routine GachaDoorPanel::Slide(float from, float to, float length) {
    // The gap eases in and out: after a quarter of the time about 16 percent of the way is done,
    // after half of it 50. Capping part at 1 makes the last step land exactly on `to` and ends the
    // loop. The first step comes before any wait, so the wings jump to `from` at once.
    for (float time = 0;; time += Time::frame()) {
        const float part = std::min(time / length, 1.f);
        const float gap = std::lerp(from, to, part * part * (3 - 2 * part));
        LeftWing->setLocalPosition({-kWing / 2 - gap, 0, 0});
        RightWing->setLocalPosition({kWing / 2 + gap, 0, 0});
        if (part == 1) co_return;
        co_await nextFrame();
    }
}

Routine GachaDoorPanel::CloseEvent() {
    constexpr float slidingTime = 0.8f, shutTime = 1.2f;
    co_await Slide(kOpen, 0, slidingTime);
    // Returns while the door is still shut, which gives Pass its chance to change what lies
    // behind.
    co_await seconds(shutTime);
}

Routine GachaDoorPanel::OpenEvent() {
    constexpr float length = 0.5f;
    co_await Slide(0, kOpen, length);
}

// What lies behind it

template <class T>
Ref<T> GachaDoorSceneMgr::Make(std::string_view panel) {
    // On failure the event is closed here already, so a caller that gets null has nothing more to
    // do than stop.
    const auto made = UIMgr::MakeObject(panel, object()->parent());
    if (!made) GlobalGachaEventManager::CloseEvent();
    return made ? made->template get<T>() : nullptr;
}

void GachaDoorSceneMgr::StartEvent() {
    start(DoorUpdate());
}

Routine GachaDoorSceneMgr::Pass(bool isBonus, std::shared_ptr<const GachaSource> source, Action<> shut) {
    constexpr float titleTime = 1.5f;
    source->sound("Direct_Gacha_12");
    co_await Door->CloseEvent();
    // Cards and ground change between closing and opening, while the wings cover them; in another
    // order the player would see the swap.
    shut();
    (isBonus ? BonusBgTexture : HiddenBgTexture)->setActive(true);
    source->music(isBonus ? "BGM_Gacha_04" : "BGM_Gacha_02");
    co_await Door->OpenEvent();

    const Ref<SceneObject> title = isBonus ? ShowTitleObje_Bonus : ShowTitleObje_Award;
    title->setActive(true);
    co_await seconds(titleTime);
    title->setActive(false);
}

Routine GachaDoorSceneMgr::DoorUpdate() {
    const bool isBonus = WonBonus::kind();
    // Pass needs nothing but sounds and music from it. The source of the game itself is made
    // later, when the server's answer is there.
    const std::shared_ptr<const GachaSource> source = std::make_shared<GachaSource>();
    const Action<> shut = &GlobalGachaEventManager::HideCards;
    co_await Pass(isBonus, source, shut);
    SoundMgr::PlayTableSound("AMB_Gacha_01", eSoundLayer::Direction);
    if (isBonus)
        co_await StartBonusEvent();
    else
        co_await StartAwardEvent();
}

Routine GachaDoorSceneMgr::StartBonusEvent() {
    constexpr uint32_t notPicked = 19000485;
    const bool isOfEquipment =
        GlobalGachaEventManager::CurrentGachaJackpotType == eGachaJackpotType::BONUS_Equipment;
    // An emblem is asked for in an equipment bonus that has none picked yet; an interrupted game
    // with a picked one goes straight on to its turns.
    if (isOfEquipment && hasEmblemToPick()) {
        playDoorSound("Direct_Gacha_15");
        const auto panel = Make<GachaWappanPanel>("GachaWappanPanel");
        if (!panel) co_return;
        const Reply<size_t> chosen;
        panel->StartEvent(emblemCount(), chosen);
        // Waits for the player's choice, which is then sent to the server. The panel stays up
        // until that has been accepted.
        const size_t emblem = co_await chosen;
        playDoorSound("Direct_Gacha_30");
        const Reply<bool> isPicked;
        pickEmblem(emblem, isPicked);
        if (!co_await answerOf(isPicked, UILogic::Wait::Silent)) {
            GlobalGachaEventManager::CloseEvent();
            refuseWith(notPicked);
            co_return;
        }
        destroy(panel->object());
    } else {
        playDoorSound("Direct_Gacha_16");
    }

    const Reply<bool> isFetched;
    // Comes after the emblem has been settled, and before the game, whose source reads the turns
    // that this brings.
    WonBonus::kind()->get(isFetched);
    if (!co_await answerOf(isFetched, UILogic::Wait::Silent)) {
        GlobalGachaEventManager::CloseEvent();
        co_return;
    }
    if (const auto game = Make<GachaCardBonusEventMgr>("GachaCardBonusEventMgr"))
        game->Init(std::make_shared<WonBonus>(), &GlobalGachaEventManager::CloseEventScene);
}

Routine GachaDoorSceneMgr::StartAwardEvent() {
    playDoorSound("Direct_Gacha_26");
    // Kept in a local, so that both lookups concern the same jackpot even if the current one
    // changes during the wait.
    const auto jackpot = GlobalGachaEventManager::CurrentGachaJackpotType;
    const Reply<bool> reply;
    // With no award on offer the reply is answered with false right here, so this case takes the
    // same way out as a failed request.
    if (const auto offered = HiddenAward::of(jackpot))
        offered->get(reply);
    else
        reply(false);
    const bool isFetched = co_await answerOf(reply, UILogic::Wait::Silent);
    const auto award = HiddenAward::of(jackpot);  // now with the cards that lie open
    if (!isFetched || !award) {
        GlobalGachaEventManager::CloseEvent();
        co_return;
    }
    // The source gets its own copy of the award, with the open cards that Init replays.
    if (const auto game = Make<GachaCardAwardEventMgr>("GachaCardAwardEventMgr"))
        game->Init(std::make_shared<WonAward>(*award), &GlobalGachaEventManager::CloseEventScene);
}

}  // namespace halvard
