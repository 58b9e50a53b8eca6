#include "client/net/protocol/quests.h"
#include "client/ui/hud/HUDPanel.h"
#include "client/ui/logic/Dates.h"
#include "client/ui/quest/UIQuestPanel.h"
#include "client/ui/quest/UIQuestSelectPopup.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

using PopupState = UIQuestSelectPopup::eState;

constexpr uint32_t twoTroubles = 25004, bones = 25006;

// The character has come so far in the main line.
void comeTo(uint32_t questNo, uint32_t progress = 0) {
    NotiQuestUpdate notice;
    const auto line = practice::Play::instance()->me().saved.listQuestNormalInfo.at(0);
    line->quest_level = questNo;
    line->quest_progress_1 = progress;
    notice.listQuestNormalInfo = {line};
    practice::Play::instance()->me().send(notice);
}

}  // namespace

GALLERY(Quests,
        state<UIQuestPanel>("",
                            [] {
                                comeTo(4, 3);
                                open<UIQuestPanel>();
                            })
            .in(practice::loggedIn),
        state<UIQuestSelectPopup>("offer",
                                  [] {
                                      open<UIQuestSelectPopup>({twoTroubles, PopupState::Accept, 0});
                                  })
            .in(practice::loggedIn),
        state<UIQuestSelectPopup>("choice",
                                  [] {
                                      practice::Play::instance()->me().gainExp(10'000);
                                      comeTo(6, 6);
                                      open<UIQuestSelectPopup>({bones, PopupState::GetReward, 0});
                                  })
            .in(practice::loggedIn),
        state<HUDPanel>("quests", [] { comeTo(4, 2); }).in(meadow))

}  // namespace halvard::gallery
