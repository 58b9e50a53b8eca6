#pragma once

// The client plays itself: it goes the way of a new player, and leaves a picture of everything on it.

#include <atomic>
#include <functional>
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

enum class eHudButton;

class Tour : public Component {
public:
    std::function<void(const std::string& name)> takePicture;  // of what this frame draws

    bool over() const { return way_.done(); }
    // Once it talks to servers: on a faster clock it would take them for silent.
    bool inRealTime() const { return inRealTime_; }
    bool hasFaults() const { return *faults_ > 0; }  // errors or warnings in the log
    bool succeeded() const { return succeeded_ && !hasFaults(); }

    void onWake() override;
    void onDestroy() override { setLogListener(std::move(listenerBefore_)); }

private:
    static constexpr float sliding = 0.3f;  // seconds until a screen has come in or gone

    Routine Play();
    Routine PlayWhileItLoads();
    Routine SignIn();
    Routine CreateCharacter();
    Routine WatchTheFilm();
    // The world
    Routine MeetTheElder();
    Routine FollowTheWolves();
    Routine Hunt();
    Routine TravelToTheCave();
    Routine Die();
    Routine BuyBackTheLoss();
    Routine LookAtTheMap();
    Routine SleepAWhile();
    Routine EnterADungeon();
    Routine DefeatABoss();
    Routine ClimbTheTower();
    Routine SeeTheRelics();
    Routine VisitThePrison();
    Routine VisitTheArena();
    Routine LoseTheConnection();
    // Its screens
    Routine LookIntoTheBag();
    Routine EnchantTheSword();
    Routine LookAtTheEvents();
    Routine StoreSomething();
    Routine LookAtTheCharacter();
    Routine LookAtTheSkills();
    Routine InviteMira();
    Routine WriteToMira();
    Routine TakeTheMail();
    Routine BuyPotions();
    Routine FoundAGuild();
    Routine LookAtTheSettings();
    Routine TakeTheAttendance();
    Routine LookAtTheRankings();
    // What the character owns
    Routine UnpackTheGifts();
    Routine AwakenAPiece();
    Routine EnchantARune();
    Routine SalvageOldGear();
    Routine CraftPotions();
    Routine FillACollection();
    Routine ComposeCards();
    Routine SetAJewel();
    Routine TrainABullet();
    Routine BuyFromAMerchant();
    Routine BuyOnTheMarket();
    Routine OpenTheDragonsBox();
    Routine ReadTheMemoirs();

    // The tour fails if what these wait for does not come.
    Routine Until(std::function<bool()> condition, std::string failure);
    Routine WaitFor(std::string text);
    Routine WaitForButton(std::string text);
    Routine See(std::string name, std::string text);  // and leaves a picture
    Routine Arrive(std::string scene);
    Routine Ready();  // for the next touch
    Routine Tap(Ref<SceneObject> button);
    Routine Tap(std::string text);  // on whatever bears it
    Routine TapInMenu(eHudButton button);
    Routine OpenTheBag();
    Routine CloseTheBag();
    Routine TapThing(uint32_t tid);  // in whatever list shows
    Routine Use(uint32_t tid);
    Routine TalkTo(std::string npc);            // found in the list beside the minimap
    Routine Meet(std::string npc);              // once the character has walked there
    Routine FollowTheTutorial(uint32_t quest);  // to its end, with a picture of each step
    Routine Leave();                            // the screen in front, by its cross
    Routine Dismiss(Ref<SceneObject> cover);    // goes with a touch, perhaps after one that skips its show
    Routine Swipe(Ref<SceneObject> object, Vec2 by);
    Routine Picture(std::string name);

    RoutineHandle way_;
    bool succeeded_ = false, inRealTime_ = false;
    std::shared_ptr<std::atomic<int>> faults_ = std::make_shared<std::atomic<int>>(0);  // from any thread
    LogListener listenerBefore_;
};

}  // namespace halvard
