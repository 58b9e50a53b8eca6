#pragma once

// What shows around a siege: who fights for the duke's castle, who has won, and the ways into a castle. Their
// texts are samples until the server tells of sieges.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class GuildSign;
class Label;

// Can only be closed a second after its opening, so that nobody taps it away unseen.
class SiegeNotice : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(SiegeNotice, CloseButton)

    bool isSkip = false;

    void Init() override;

private:
    virtual void onSkippable() {}
};

class SiegeWarfareDukeCastleMatchingPanel : public SiegeNotice {
public:
    std::vector<Ref<GuildSign>> GuildInfoList;
    std::vector<Ref<Label>> GuildMasterNameLabels;
    FIELDS(SiegeWarfareDukeCastleMatchingPanel, GuildInfoList, GuildMasterNameLabels)

    void SetGuildInfo(size_t idx, const std::string& GuildName, const std::string& GuildMasterName,
                      uint32_t GuildIcon, uint32_t GuildBg);

    void LateInit() override;
};

class SiegeWarfareWindResultPanel : public SiegeNotice {
public:
    Ref<GuildSign> GuildInfo;
    Ref<Label> PrevGuildName;
    Ref<SceneObject> TouchInfomationObj;
    FIELDS(SiegeWarfareWindResultPanel, GuildInfo, PrevGuildName, TouchInfomationObj)

    void OnGuildInfoSetting(const std::string& PrevGuild, const std::string& CurrentGuild, uint32_t GuildIcon,
                            uint32_t GuildBg);

private:
    void onSkippable() override { TouchInfomationObj->setActive(true); }
};

class SiegeWarfareWinPanel : public UIBasePanel {
public:
    Ref<GuildSign> Guild;
    Ref<Label> ContentsLabel, RemainTimeLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(SiegeWarfareWinPanel, Guild, ContentsLabel, RemainTimeLabel, CloseButton)

    void OnInit(uint32_t GuildIcon, uint32_t GuildBg, const std::string& WinGuildName, uint32_t CastleID);

    void Init() override;
};

class SiegeWarfareCastleTeleportPanel : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    FIELDS(SiegeWarfareCastleTeleportPanel, CloseButton)

    void Init() override;
};

}  // namespace halvard
