#pragma once

// What the client itself keeps while it runs, as opposed to what the server has told it.

#include "client/base/Singletons.h"
#include "client/game/rules/inventory/InventoryGlobalData.h"
#include "client/game/rules/local/BookMarks.h"
#include "client/game/rules/local/MessageGlobalData.h"
#include "client/game/rules/mail/RedDotGlobalData.h"
#include "client/game/rules/map/WorldMapGlobalData.h"
#include "client/game/rules/quickslot/PresetGlobalData.h"
#include "client/game/rules/quickslot/QuickSlotGlobalData.h"
#include "client/game/rules/time/CoolTimeGlobalData.h"
#include "client/game/rules/trade/TradeGlobalData.h"
#include "client/game/rules/tutorial/TutorialGolbalData.h"
#include "engine/core/TextMap.h"

namespace halvard {

struct GlobalData : Singleton<GlobalData> {
    InventoryGlobalData InventoryData;
    TradeGlobalData TradeData;
    StageQuestGlobalData StageQuestData;
    WorldMapGlobalData WorldMapData;
    ItemCollectionGlobalData ItemCollectionData;
    TutorialGolbalData TutorialData;
    PresetGlobalData PresetData;
    CoolTimeGlobalData CoolTimeData;
    RedDotGlobalData RedDotData;
    QuickSlotGlobalData QuickSlotData;
    MessageGlobalData MessageData;
    TextMap<bool> FirstLoginDicData;  // platform accounts that have started the game in this run
    std::vector<Rec<ItemCoolTimeInfo>> listItemCoolTimeInfo;  // as the character login brought them

    void Reset();  // at stage entry
    void Clear();  // when the character logs out or moves to another server
};

}  // namespace halvard
