#pragma once

// What can be done with another player who was tapped. The HUD shows it instead of the money, until the
// player is gone or far away.

#include "client/net/protocol/forward/units.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;
class Unit;

class UITargetSelectMenu : public Component {
public:
    Ref<Label> NicknameLabel;
    Ref<Sprite> GuildBgSprite, GuildSprite;
    Ref<SceneObject> AlertGuildMark;
    Ref<SceneObject> PartyUserInviteButton, FriendUserInviteButton, AlertUserRegistButton,
        BlockUserRegistButton, WhisperTargetUserButton;
    FIELDS(UITargetSelectMenu, NicknameLabel, GuildBgSprite, GuildSprite, AlertGuildMark,
           PartyUserInviteButton, FriendUserInviteButton, AlertUserRegistButton, BlockUserRegistButton,
           WhisperTargetUserButton)

    void AddOwnerUnit(const Ref<Unit>& player);
    void ClearUnitInfo() { PlayerSuid = 0; }
    bool IsTargetUnitSelect() const { return PlayerSuid != 0; }

    void onWake() override;
    void onEnable() override;

private:
    Ref<Unit> GetTargetUnit() const;  // none when it has gone
    void SettingTargetCharacterInfo(const UnitInfo& info);
    void OnTargetRefreshSetting();
    void RefreshMenu(const std::string& nickname);

    void offer(const Ref<SceneObject>& button, void (UITargetSelectMenu::*deed)(const std::string& nickname));
    void inviteToParty(const std::string& nickname);
    void askForFriendship(const std::string& nickname);
    void watch(const std::string& nickname);
    void block(const std::string& nickname);
    void whisper(const std::string& nickname);

    uint32_t PlayerSuid = 0;
};

}  // namespace halvard
