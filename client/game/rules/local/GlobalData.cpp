/*
 * Passes stage entry and logout on to the parts that take part in them; Init and Clear of
 * MessageData form a pair.
 */
#include "client/game/rules/local/GlobalData.h"

namespace halvard {

void GlobalData::Reset() {
    StageQuestData.Reset();
    WorldMapData.Reset();
    ItemCollectionData.Reset();
    TutorialData.Reset();
    PresetData.Reset();
    CoolTimeData.Reset();
    RedDotData.Reset();
    MessageData.Init();
}

void GlobalData::Clear() {
    TutorialData.Clear();
    MessageData.Clear();
    PresetData.Clear();
}

}  // namespace halvard
