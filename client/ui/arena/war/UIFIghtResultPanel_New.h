#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class ArenaFighter;
class Label;
class Sprite;

// What came of a fight: for those who bet their prize, which a tap takes, and for others the winner.
class UIFIghtResultPanel_New : public Component {
public:
    struct Arguments {
        uint64_t bet = 0;  // by its monster_battle_batting_gsn; 0 for those who have only watched
        bool hasWon = false;
        bool NotAutoClose = false;       // a screen that closes by itself collects nothing
        uint32_t winner = 0, color = 0;  // for those who have watched, as is the next one
        bool isRed = false;
    };

    Ref<SceneObject> BlackSprite;  // takes the tap
    Ref<SceneObject> WinGroup, LoseGroup, WatchGroup, ItemGroup, Rays;
    Ref<Sprite> ItemSprite, TeamSprite;
    Ref<ArenaFighter> Winner;
    Ref<Label> TouchLabel;
    FIELDS(UIFIghtResultPanel_New, BlackSprite, WinGroup, LoseGroup, WatchGroup, ItemGroup, Rays, ItemSprite,
           TeamSprite, Winner, TouchLabel)

    // Once the player has seen a result on the battle screen, further ones are collected without being shown.
    inline static bool AutoSendPacket = false;

    bool isWatchMode() const { return isWatchMode_; }

    void onWake() override;
    void Opened(const Arguments& asked) { asked.bet ? Init(asked) : Init_Watch(asked); }

private:
    void Init(const Arguments& asked);
    void Init_Watch(const Arguments& asked);
    void appear(const Ref<SceneObject>& group, std::string_view sound);
    void closeSoon();
    void Leave();

    bool isWatchMode_ = false;
    RoutineHandle closing_;
};

}  // namespace halvard
