#include "client/ui/items/UIItemIcon.h"
#include "client/ui/quest/UIMIssionItemSeletPopup.h"
#include "client/ui/quest/UIQuestDonationPanel.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/ui/widgets/UISimpleList.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

constexpr uint32_t kGold = 101010001, kMerchantsChest = 902450002;

static Routine pickFromChest() {
    const auto popup = open<UIMIssionItemSeletPopup>({kMerchantsChest});
    co_await nextFrame();
    raiseClick(popup->RewardItemList->GetItemList<UIItemIcon>()[2]->object());
}

static Routine donate() {
    constexpr uint32_t guildQuest = 24541;
    const auto panel = open<UIQuestDonationPanel>({guildQuest, guildQuest, uint64_t(40)});
    co_await nextFrame();
    raiseClick(panel->Item->object());
}

static void askForTheWay() {
    open<UIFlorinPopupPanel>({"Pay for the way to the troll?", kGold, uint64_t(250), Action<>()});
}

GALLERY(Missions, state<UIMIssionItemSeletPopup>("", pickFromChest).in(practice::loggedIn),
        state<UIQuestDonationPanel>("", donate).in(practice::loggedIn),
        state<UIFlorinPopupPanel>("", askForTheWay).in(practice::loggedIn))

}  // namespace halvard::gallery
