#pragma once

// A small game of chance that needs no server: see UIMgr::ShowMiniGame.

#include <string>

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class GachCardDefaultEventMgrMini;
class GaugePanelMini;
class Label;
class MiniAccounts;
class UIPopupQuestion;

class MiniGamePanel : public Component {
public:
    Ref<Label> RankCashLabel, CashLabel, NoticeLabel;
    Ref<SceneObject> SommonButton, ResetButton, AccountsButton, StartButton;
    Ref<GachCardDefaultEventMgrMini> Cards;
    Ref<GaugePanelMini> Gauge;  // of the loading
    FIELDS(MiniGamePanel, RankCashLabel, CashLabel, NoticeLabel, SommonButton, ResetButton, AccountsButton,
           StartButton, Cards, Gauge)

    // The content is there: calls back when the player has left the game.
    void StartLoadEnd(const Action<>& left);
    void ShowGaugePanel(const std::string& info, float curPer);

    void onWake() override;
    void onStart() override;  // when it first shows
    void onDestroy() override;

private:
    void StartGame();
    void ResetGame();
    void OpenAccounts();
    void CloseGame();
    void HideView(bool isHidden);  // while cards run nothing can be done but leave
    void UpdateCashData();
    void AskForReset(uint32_t question);
    void CreateResultRankPanel(uint32_t score);

    Ref<UIPopupQuestion> question_;
    Action<> EndCB;
    bool isHideView = false;
};

}  // namespace halvard
