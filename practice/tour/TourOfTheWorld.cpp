// The tour from the village to the wolves of the meadow.

#include "client/net/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/ui/hud/HUDPanel.h"
#include "client/ui/hud/HudButton.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudMenu.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/mail/UIMailPanel.h"
#include "client/ui/quest/UIQuestDirectPanel.h"
#include "client/ui/quest/UIQuestSelectPopup.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/ui/widgets/UISimpleList.h"
#include "client/world/stage/GameInfoBase.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "practice/tour/Tour.h"

namespace halvard {
namespace {

Ref<Unit> hero() {
    return CharacterMgr::instance()->MainPlayer;
}

}  // namespace

Routine Tour::Arrive(std::string scene, std::string picture) {
    auto isThere = [scene] {
        const auto game = GameInfoBase::G_GameInfo;
        return engine().activeScene().name == scene && game && game->isActive;
    };
    Routine arrival = Until(isThere, "The game does not start in " + scene);
    co_await std::move(arrival);
    co_await Ready();
    co_await seconds(2);  // the others come into sight
    co_await Picture(picture);
}

Routine Tour::LookIntoTheBag() {
    co_await Tap(findOne<HudMenu>()->button(eHudButton::InventoryButton));
    co_await seconds(1);  // it slides in
    co_await Picture("inventory");
    co_await Tap(findOne<InventoryPanel>()->CloseButton);
    co_await seconds(1);
}

Routine Tour::TakeTheMail() {
    const auto menu = findOne<HudMenu>();
    co_await Tap(menu->button(eHudButton::MenuOpenButton));
    co_await seconds(0.5f);  // it unfolds
    co_await Tap(menu->button(eHudButton::MailButton));
    co_await seconds(0.5f);  // its click keeps others off
    co_await See("mail", "Take all");
    const auto mail = findOne<UIMailPanel>();
    co_await Tap(mail->AllGetButton);
    co_await WaitFor("There is nothing here.");
    co_await Tap(mail->CloseButton);
}

// The main line comes first.
static Ref<SceneObject> questEntry() {
    const auto quests = HUDPanel::part<UIQuestAndParyPanel>()->QuestItems->GetItemList<UIQuestItem_HUD>();
    return quests.at(0)->ClickObject;
}

Routine Tour::MeetTheElder() {
    co_await WaitFor("Maren");
    co_await Tap(findOne<UIQuestDirectPanel>()->SkipButton);
    co_await Tap(questEntry());
    co_await Until([] { return bool(findOne<UINpcTalkPanel>()); },
                   "The character does not walk to the elder");
    co_await seconds(2);  // she speaks
    co_await See("elder", "Skip");
    co_await Tap(findOne<UINpcTalkPanel>()->SkipButton);
    co_await See("reward", "Take reward");
    co_await Tap(findOne<UIQuestSelectPopup>()->CompleteButton);
    co_await See("received", "You have received");
    co_await Tap(findOne<UIItemPopupPanel>()->CloseButton);
    co_await See("level", "Level up!");
    co_await See("next quest", "Accept");
    co_await Tap(findOne<UIQuestSelectPopup>()->AcceptButton);
}

Routine Tour::FollowTheWolves() {
    co_await Tap(questEntry());
    co_await See("teleport", "Do you want to travel there?");
    co_await Tap(findOne<UIFlorinPopupPanel>()->ConfirmButton);
}

// The quest goes on by itself.
Routine Tour::Hunt() {
    const uint64_t experience = NetData::instance()->MainUserInfo->ullExp;
    auto fights = [] { return hero()->CurrentState() == UnitState::Attack; };
    auto hasWon = [experience] { return NetData::instance()->MainUserInfo->ullExp > experience; };
    Routine fight = Until(fights, "The character does not fight");
    co_await std::move(fight);
    co_await seconds(1.5f);
    co_await Picture("fight");
    Routine victory = Until(hasWon, "The character wins nothing");
    co_await std::move(victory);
    co_await seconds(0.5f);
    co_await Picture("loot");
}

}  // namespace halvard
