#pragma once

// What the client itself keeps while it runs, as opposed to what the server has told it.

#include "client/app/state/BookMarks.h"
#include "client/app/state/CoolTimeGlobalData.h"
#include "client/app/state/MessageGlobalData.h"
#include "client/app/state/PresetGlobalData.h"
#include "client/app/state/QuickSlotGlobalData.h"
#include "client/app/state/WorldMapGlobalData.h"
#include "client/base/Singletons.h"
#include "client/ui/inventory/InventoryGlobalData.h"
#include "client/ui/reddot/RedDotGlobalData.h"
#include "client/ui/trade/TradeGlobalData.h"
#include "client/ui/tutorial/TutorialGolbalData.h"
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
