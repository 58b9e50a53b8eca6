// The tour through the village, the meadow and the cave.

#include "client/data/Codes.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/requests/CommandRequests.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/services/HUDPanel.h"
#include "client/services/Leaving.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/death/UIRecoverPanel.h"
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/hud/frame/HudEventButtons.h"
#include "client/ui/hud/frame/HudZone.h"
#include "client/ui/hud/overhead/UnitNameUI.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/tutorial/TutorialHighlight.h"
#include "client/ui/tutorial/UITutorialPanel.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/text/Format.h"
#include "engine/ui/Finger.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "practice/tour/Tour.h"

namespace halvard {
namespace {

// Asks the manager anew at every call, so a condition that is polled across a change of scene or a
// reconnect sees the present character, or null while there is none.
Ref<Unit> hero() {
    return CharacterMgr::instance()->MainPlayer;
}

// Turns a place in the world into a point on the screen and lets finger 0 go down and up at that
// same point, which makes it a tap and not a swipe. The place has to be in the camera's view.
void touchWorld(Vec3 place) {
    const Vec2 screen = CameraManager::instance()->MainCamera()->worldToScreen(place);
    touchDown(0, screen);
    touchUp(0, screen);
}

}  // namespace

// The name of the scene alone is not enough: the game object must also exist and be active. The
// scene is taken by value because the coroutine goes on after the caller's argument may be gone.
Routine Tour::Arrive(std::string scene) {
    auto isThere = [scene] {
        const auto game = GameInfoBase::G_GameInfo;
        return engine().activeScene().name == scene && game && game->isActive;
    };
    co_await Until(isThere, "The game does not start in " + scene);
    co_await Ready();
    co_await seconds(2);  // the others come into sight
}

// Goes from the text on a name plate to the unit by the plate's nSuid. The title must match
// exactly, and the first of several equal ones is taken. Null while no such plate exists.
static Ref<Unit> npcCalled(const std::string& title) {
    for (const auto& plate : findAll<UnitNameUI>())
        if (plate->TitleLabel->text() == title) return CharacterMgr::instance()->GetUnit(plate->nSuid);
    return nullptr;
}

// Sends the character off by way of the list of citizens, then leaves the approach and the touch
// to Meet. The name must be the same in the list and on the plate over the head, since both are
// searched for it.
Routine Tour::TalkTo(std::string npc) {
    constexpr size_t inSight = 5;
    constexpr float asMany = 200;  // pixels
    if (!findOne<HUDNpcCitizenPanel>()->isClickNpcList()) co_await Tap(findOne<HudZone>()->NpcCitizenButton);
    co_await WaitForButton(npc);
    // Read only after the button with the name has appeared, so that the search below has an entry
    // to find; its result is used without another test.
    const auto list = findOne<HUDNpcCitizenPanel>()->NpcInfoList->GetItemList<HUDNpcCitizenItem>();
    const auto entry =
        std::ranges::find(list, npc, [](const auto& item) { return item->NpcNameLabel->text(); });
    // Positions 0 to 4 count as in sight and are tapped directly. For position 5 or later, one
    // swipe of 200 pixels starts on the entry at position 3, which is sure to be visible. There is
    // no second swipe, so a much longer list would need more.
    if (size_t(entry - list.begin()) >= inSight)
        co_await Swipe(list.at(inSight - 2)->object(), Vec2(0, asMany));
    co_await Tap((*entry)->object());
    co_await Meet(npc);
}

// Does not start the walk; the character must already be under way. The other's plate may be
// absent while far off, so null counts as not there yet.
Routine Tour::Meet(std::string npc) {
    constexpr float earshot = 4.5f;
    auto isThere = [npc] {
        const auto other = npcCalled(npc);
        return other && glm::distance(hero()->position(), other->position()) < earshot;
    };
    co_await Until(isThere, "The character does not walk to " + npc);
    co_await seconds(1);
    // The unit is looked up again after the pause, in case it has moved. The touch aims 0.8 above
    // its position and not at the position itself.
    touchWorld(npcCalled(npc)->position() + Vec3(0, 0.8f, 0));
}

// The main line comes first.
static Ref<SceneObject> questEntry() {
    // At least one quest must be listed, or there is no first entry to take.
    const auto quests = HUDPanel::part<UIQuestAndParyPanel>()->QuestItems->GetItemList<UIQuestItem_HUD>();
    return quests.at(0)->ClickObject;
}

// Finds the first highlight whose object is active. Null has two meanings, no tutorial at all or
// one with nothing to touch at the moment, so FollowTheTutorial asks for the panel separately.
static Ref<TutorialHighlight> whatToTouch() {
    if (const auto tutorial = findOne<UITutorialPanel>())
        for (const auto& light : tutorial->Highlights)
            if (light->TouchObject->activeInHierarchy()) return light;
    return nullptr;
}

// The object belongs to the interface, so its place goes through the UI camera and not through the
// main camera as in touchWorld.
static void swipeUp(const Ref<SceneObject>& object) {
    const Vec2 place = UIMgr::UICamera()->toScreen(object->position());
    touchDown(0, place);
    touchUp(0, place + Vec2(0, 40));
}

// Does what the tutorial points at, step by step, until its panel is gone. The quest number serves
// to name the pictures and for the check at the end.
Routine Tour::FollowTheTutorial(uint32_t quest) {
    constexpr uint8_t swipe = uint8_t(eTutorialButtonType::Drag),
                      twoTaps = uint8_t(eTutorialButtonType::DoubleClick);
    co_await Until([] { return bool(findOne<UITutorialPanel>()); }, "No tutorial begins");
    // The number of steps is not known beforehand, so only the break ends the loop. The second
    // step for quest 25002 gives the picture "tutorial 25002 2".
    for (int step = 1;; ++step) {
        // Ends on either of two events, the panel gone or something to touch; the next line tells
        // them apart.
        co_await Until([] { return !findOne<UITutorialPanel>() || whatToTouch(); },
                       "The tutorial does not go on");
        if (!findOne<UITutorialPanel>()) break;
        co_await seconds(0.5f);  // what it points at has slid in
        const std::string name = formatText("tutorial {0} {1}", quest, step);
        co_await Picture(name);
        co_await Ready();
        // Looked up again, because the pause, the picture and Ready have let time pass since the
        // wait above.
        const auto light = whatToTouch();
        const uint8_t gesture = light->row().TutorialButtonType;
        // A double click gets its first click here and its second from the next line, where
        // everything but a drag is clicked. A drag gets one swipe, and other gestures one click.
        if (gesture == twoTaps) click(light->TouchObject);
        gesture == swipe ? swipeUp(light->TouchObject) : click(light->TouchObject);
        // Gives the client a frame to take the touch in; otherwise the same highlight could be
        // found still active and be touched again.
        co_await nextFrame();
    }
    // A panel that is gone does not prove that the tutorial was finished. Only the quest's number
    // in QuestTidList does, and without it the tour fails here.
    if (std::ranges::count(GlobalData::instance().TutorialData.GetData().QuestTidList, quest) == 0)
        throw std::runtime_error(formatText("The tutorial of quest {0} breaks off", quest));
}

// Each window of this chain covers the next: the speech, the reward, the level, the new features,
// the character panel. They have to be dealt with in the order in which they come up.
Routine Tour::MeetTheElder() {
    co_await See("arrival", "Maren");
    co_await Tap("Skip");
    co_await FollowTheTutorial(1);
    co_await Until([] { return bool(findOne<UINpcTalkPanel>()); }, "The character does not go to the elder");
    co_await seconds(2);  // she speaks
    co_await See("elder", "Village elder");
    co_await Tap("Skip");
    co_await See("quest reward", "Claim reward");
    co_await Tap("Claim reward");
    co_await WaitFor("You received");
    co_await Tap(findOne<UIItemPopupPanel>()->CloseButton);
    co_await WaitFor("Level up!");
    co_await seconds(2);  // it stays as long at least
    co_await Picture("level up");
    co_await See("new features", "Newly unlocked");
    // Nothing closes this popup here, it goes by itself. "Newly unlocked" was seen just before, so
    // its absence now means that it has left.
    co_await Until([] { return !findOne<LevelupPopup>(); }, "The new features do not leave");
    co_await Tap(findOne<CharacterInfoPanel>()->CloseButton);
    co_await See("quest", "Defeat grey wolves");
    // Puts the wolves off, so that FollowTheWolves can take the quest up from the quest list.
    co_await Tap("Later");
}

// The tutorial of this quest has to end before the meadow is awaited. Its number is the one that
// must then stand in QuestTidList.
Routine Tour::FollowTheWolves() {
    constexpr uint32_t wolves = 25002;
    co_await Tap(questEntry());
    co_await Tap("Accept");
    co_await Tap("Skip");
    co_await FollowTheTutorial(wolves);
    co_await Arrive("Meadow");
    co_await See("meadow", "Windy Meadow");
}

// The quest goes on by itself.
Routine Tour::Hunt() {
    // No touch is sent in this routine; it only watches for the character's state to become
    // Attack, and then for the texts.
    co_await Until([] { return hero()->CurrentState() == UnitState::Attack; },
                   "The character does not fight");
    co_await seconds(1);
    co_await See("fight", "Grey wolf");
    co_await See("loot", "EXP +");
}

// "To the cave" is the title of the one to talk to, "Cave" the name of the scene, and "Hollow of
// Bones" the text shown on arrival; the three are matched separately.
Routine Tour::TravelToTheCave() {
    co_await TalkTo("To the cave");
    co_await Tap("Teleport");
    co_await Arrive("Cave");
    co_await See("cave", "Hollow of Bones");
}

// Brings death about by a test request with zeros instead of waiting to lose a fight.
Routine Tour::Die() {
    MClient::ReqTest_SetHpMp(0, 0, {});
    co_await See("death", "Tap the screen to revive.");
    co_await Tap("Revive");
    co_await Until([] { return hero()->Usable(); }, "The character does not return to life");
}

// Needs a loss to buy back, so it belongs after Die.
Routine Tour::BuyBackTheLoss() {
    co_await Tap(HUDPanel::part<HudEventButtons>()->Recovery->RecoverNoticeButton);
    co_await WaitFor("Recovery");
    co_await Tap(findOne<UIRecoverItem>()->object());
    co_await See("recovery", "Free today: 1");
    co_await Tap("Buy back");
    co_await Tap("Confirm");
    // The panel stays open until this text shows, so that it is not closed before the purchase is
    // through.
    co_await WaitFor("Experience 0/3");
    co_await Tap(findOne<UIRecoverPanel>()->CloseButton);
}

// Waits twice on purpose. If the start of the reconnecting were not seen first, the second
// condition could hold before the loss is even noticed.
Routine Tour::LoseTheConnection() {
    MClient::TestProtocol(0);
    co_await Until(UILogic::IsReconnectTrying, "The connection is not lost");
    co_await seconds(0.5f);
    co_await Picture("reconnect");
    // There may be no character while the client reconnects, so hero() is tested before it is
    // asked.
    co_await Until([] { return !UILogic::IsReconnectTrying() && hero() && hero()->Usable(); },
                   "The client does not reconnect");
    co_await Ready();
    co_await Picture("reconnected");
}

}  // namespace halvard
