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
    Ref<SceneObject> BlackSprite;  // takes the tap
    Ref<SceneObject> WinGroup, LoseGroup, WatchGroup, ItemGroup, Rays;
    Ref<Sprite> ItemSprite, TeamSprite;
    Ref<ArenaFighter> Winner;
    Ref<Label> TouchLabel;
    FIELDS(UIFIghtResultPanel_New, BlackSprite, WinGroup, LoseGroup, WatchGroup, ItemGroup, Rays, ItemSprite,
           TeamSprite, Winner, TouchLabel)

    // Once the player has seen a result on the battle screen, further ones are collected without being shown.
    inline static bool AutoSendPacket = false;

    // The bet by its monster_battle_batting_gsn. A screen that closes by itself collects nothing.
    void Init(bool hasWon, uint64_t bet, bool NotAutoClose);
    void Init_Watch(uint32_t winner, uint32_t color, bool isRed);
    bool isWatchMode() const { return isWatchMode_; }

    void onWake() override;

private:
    void appear(const Ref<SceneObject>& group, std::string_view sound);
    void closeSoon();
    void Leave();

    bool isWatchMode_ = false;
    RoutineHandle closing_;
};

}  // namespace halvard
