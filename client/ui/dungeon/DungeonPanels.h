#pragma once

// Screens that show how often and how long dungeons can be entered today.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class DungeonPanel : public UIBasePanel {};
class DungeonMonsterListPanel : public UIBasePanel {};
class InfinityTowerHudPanel : public UIBasePanel {};
class TimeLimitDGEnterPanel : public UIBasePanel {};
class TimeLimitDGChagePanel : public UIBasePanel {};

// Argument: the Rec<NotiInfinityGameClear>.
class InfinityTowerResultPanel : public UIBasePanel {};

namespace UILogic {

// Asks the server for the dungeon times of the character.
void UnitDungeonInfoList(Action<bool> callback);
// And for the list of dungeons, unless it is held.
void ServerGetDungeonInfoList(Action<bool> SuccessCb);

}  // namespace UILogic
}  // namespace halvard
