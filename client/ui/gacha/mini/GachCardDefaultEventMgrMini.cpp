/*
 * Plays a summon of the small game from the deal of cards to the end of its bonus or award event.
 * EventStart launches EventUpdate, which waits for the deal, then for ShowEvent if the summon has
 * an event, and calls over last. Sounds, music and rewards come from the mini sources rather than
 * from a server.
 */
#include "client/ui/gacha/mini/GachCardDefaultEventMgrMini.h"

#include "client/base/Reply.h"
#include "client/ui/gacha/GachaDeal.h"
#include "client/ui/gacha/GachaDoorSceneMgr.h"
#include "client/ui/gacha/GachaWappanPanel.h"
#include "client/ui/gacha/mini/MiniSource.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

COMPONENT(GachCardDefaultEventMgrMini)
HINTS(GachCardDefaultEventMgrMini, part("Deal"))

void GachCardDefaultEventMgrMini::onWake() {
    // The source is set on waking, before a deal can be played; ShowEvent hands the same one to
    // the door scene.
    Deal->source = std::make_shared<MiniThings<GachaSource>>();
    AllCardOffEvent();
}

void GachCardDefaultEventMgrMini::AllCardOffEvent() {
    Deal->Lay(Deal->CardPanels.size());
}

void GachCardDefaultEventMgrMini::EventStart(const MiniSummon& summon, Action<> over) {
    start(EventUpdate(summon, over));
}

// The summon is taken by value because the routine outlives EventStart's reference: its own copy
// lasts across the waits.
Routine GachCardDefaultEventMgrMini::EventUpdate(MiniSummon summon, Action<> over) {
    const auto prizes = summon.prizes;
    const auto event = summon.event;
    co_await Deal->Play(prizes, event, false);
    if (event != eGachaRewardType::None) co_await ShowEvent(summon);
    over();
}

template <class T>
Ref<T> GachCardDefaultEventMgrMini::Make(std::string_view panel) {
    // Panels are made under this object's parent, as its siblings, so they are not tied to its own
    // active state.
    return UIMgr::MakeObject(panel, object()->parent())->template get<T>();
}

Routine GachCardDefaultEventMgrMini::ShowEvent(MiniSummon summon) {
    const bool isBonus = summon.event == eGachaRewardType::Bonus;
    const auto place = Make<GachaDoorSceneMgr>("GachaDoorSceneMgr");
    const auto source = Deal->source;
    const Action<> shut;
    co_await place->Pass(isBonus, source, shut);
    // Both branches end through this answer. ShowAwardEvent returns as soon as its panel is set
    // up, and ShowBonusEvent once the cards are started, so the wait below is what keeps the door
    // scene until the panel closes.
    const Answer closed;
    const Action<> close = closed;
    if (isBonus)
        co_await ShowBonusEvent(close);
    else
        ShowAwardEvent(summon.award, close);
    co_await closed;
    destroy(place->object());
    playMiniMusic("BGM_MainTheme");
}

Routine GachCardDefaultEventMgrMini::ShowBonusEvent(Action<> closed) {
    playMiniSound("Direct_Gacha_15");
    const auto panel = Make<GachaWappanPanel>("GachaWappanPanel");
    const Reply<size_t> chosen;
    // The count is the number of emblems, so each one can be tapped.
    panel->StartEvent(panel->Models.size(), chosen);
    const size_t emblem = co_await chosen;
    playMiniSound("Direct_Gacha_30");
    destroy(panel->object());
    playMiniSound("Direct_Gacha_16");
    // Drawn only after the tap, since the rewards depend on the emblem's index, which starts at
    // zero.
    const auto rewards = MiniGameUserInfo::instance().DrawBonus(emblem);
    Make<GachaCardBonusEventMgr>("GachaCardBonusEventMgr")
        ->Init(std::make_shared<MiniBonus>(rewards), closed);
}

void GachCardDefaultEventMgrMini::ShowAwardEvent(const GachaPrize& award, Action<> closed) {
    playMiniSound("Direct_Gacha_26");
    Make<GachaCardAwardEventMgr>("GachaCardAwardEventMgr")->Init(std::make_shared<MiniAward>(award), closed);
}

}  // namespace halvard
