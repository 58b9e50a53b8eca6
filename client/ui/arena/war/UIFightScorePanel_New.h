/*
 * Declares three popups that share the hall popup's base and the same build: a scroll view with a
 * grid that is filled with rows at run time. The first depends on a call to Opened for its
 * content, while the other two take no arguments and fetch theirs in onWake.
 */
#pragma once

#include "client/net/protocol/forward/arena_war.h"
#include "client/ui/arena/HallPopup.h"
#include "client/widgets/lists/UIPaging.h"

namespace halvard {

class ArenaFighter;
class Label;

// The fights of two monsters with each other.
class UIFightScorePanel_New : public HallPopup {
public:
    // Both are empty by default, but Opened reads them without a test, so the caller has to set
    // them.
    struct Arguments {
        Rec<MonsterWarRaceInfo> race = {};
        Rec<MonsterMatchHistoryInfo> history = {};
    };

    Ref<ArenaFighter> Blue, Red;
    Ref<Label> Blue_ScoreLabel, Red_ScoreLabel;
    // The type needs its namespace, since the field has the same name and hides the class in this
    // scope.
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    FIELDS(UIFightScorePanel_New, Blue, Red, Blue_ScoreLabel, Red_ScoreLabel, ScrollView, Grid)

    void onWake() override;
    void Opened(const Arguments& asked);
};

// The player's bets that are settled.
class UIFightScoreListPanel_New : public HallPopup {
public:
    Ref<Label> Title_Label;
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> NoticeCenterLabel;
    FIELDS(UIFightScoreListPanel_New, Title_Label, ScrollView, Grid, NoticeCenterLabel)

    void onWake() override;
};

// The latest fights of the arena.
class UIFightScorePreviousPanelNew : public HallPopup {
public:
    Ref<halvard::ScrollView> ScrollView;
    Ref<halvard::Grid> Grid;
    Ref<SceneObject> NoticeCenterLabel, BlurTexture;
    FIELDS(UIFightScorePreviousPanelNew, ScrollView, Grid, NoticeCenterLabel, BlurTexture)

    void onWake() override;
};

}  // namespace halvard
