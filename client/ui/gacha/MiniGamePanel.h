#pragma once

#include <string>

#include "client/data/tables/Forward.h"
#include "engine/core/Action.h"
#include "engine/core/Component.h"
#include "engine/core/Rec.h"

namespace halvard {

// The small game that needs no server: see UIMgr::ShowMiniGame.
class MiniGamePanel : public Component {
public:
    static Row<MiniGameGachaLowData::MiniGameItemInfo> GetEquipInfo(uint32_t tid);  // of a prize

    void Init();  // begins a round
    // The content is there: calls back when the player has left the game.
    void StartLoadEnd(const Action<>& left);
    void ShowGaugePanel(const std::string& info, float curPer, float endPer);
};

}  // namespace halvard
