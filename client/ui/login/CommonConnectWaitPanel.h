#pragma once

#include <optional>

#include "client/game/web/ServerJson.h"
#include "client/net/protocol/forward/account.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Waits until the game server lets the player in: see UILogic::GameServerLogin. It becomes visible only when
// there is a queue, and never during a reconnect.
class CommonConnectWaitPanel : public UIBasePanel {
public:
    Ref<Label> ContentsLabel, SubContentsLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(CommonConnectWaitPanel, ContentsLabel, SubContentsLabel, CloseButton)

    // The callback hears whether the server lets the player in, once the screen has closed.
    void OnInit(uint16_t ushChannelID, EServerType ServerType, Action<bool> callback);
    // What the server answered, or nothing. Gives the seconds until it is asked again.
    float OnAnswer(const std::optional<GameLoginResponse>& answer);

    void Init() override;
    void onDestroy() override;

private:
    Routine StartWaitCoroutine();
    bool isVisible() const;
    void SetWaitCount(int64_t CurWaitCnt);
    void Enter(const GameLoginResponse& answer);

    Action<bool> Callback;
    uint16_t UshChannelID = 0;
    EServerType eServerType{};
    bool FirstLogin = true;  // no answer yet
    bool isAdmitted = false;
    double ReConnectionDelay = 0;  // when the player is asked whether to go on
};

}  // namespace halvard
