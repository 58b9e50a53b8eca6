/*
 * Moves the practice character to a chosen point of the main quest line, then shows the quest
 * screens there. The panel and popup states wait for comeTo before they open anything, so the
 * screens are built on the new progress. The field state opens nothing itself and leaves the HUD
 * to show the quest.
 */
#include "client/net/protocol/quests.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/HUDPanel.h"
#include "client/ui/quests/UIQuestPanel.h"
#include "client/ui/quests/UIQuestSelectPopup.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using PopupState = UIQuestSelectPopup::eState;

constexpr uint32_t twoTroubles = 25004, bones = 25006;

// The character has come so far in the main line.
Routine comeTo(uint32_t questNo, uint32_t progress) {
    // Experience is written straight into the client's store, while the quest progress travels as
    // a notice through the practice character.
    constexpr uint32_t level = 7;
    NetData::instance()->MainUserInfo->ullExp = LowDataMgr::GetExpInfo_Level(level)->TotalExp;
    practice::Character& me = practice::Play::instance()->me();
    NotiQuestUpdate notice;
    // at(0) needs the character to have a saved main quest already.
    const auto line = notice.listQuestNormalInfo.emplace_back(me.saved.listQuestNormalInfo.at(0));
    line->quest_level = questNo;
    line->quest_progress_1 = progress;
    me.send(notice);
    // Gives the notice time to arrive before a caller opens a screen.
    co_await seconds(0.2f);
}

Routine episodes() {
    co_await comeTo(4, 3);
    open<UIQuestPanel>();
}

Routine choice() {
    co_await comeTo(6, 6);
    open<UIQuestSelectPopup>({bones, PopupState::GetReward, 0});
}

Routine offer() {
    co_await comeTo(3, 0);
    open<UIQuestSelectPopup>({twoTroubles, PopupState::Accept, 0});
}

Routine inTheField() {
    return comeTo(4, 2);
}

}  // namespace

GALLERY(Quests, state<UIQuestPanel>("", episodes).in(practice::loggedIn),
        state<UIQuestSelectPopup>("offer", offer).in(practice::loggedIn),
        state<UIQuestSelectPopup>("choice", choice).in(practice::loggedIn),
        state<HUDPanel>("quests", inTheField).in(meadow))

}  // namespace halvard::gallery
