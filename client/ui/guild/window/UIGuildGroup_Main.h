#pragma once

// The front page of the guild: what it is, its texts, its enemies, and what each member does for it every
// day.

#include "client/net/protocol/forward/guild_records.h"
#include "client/ui/guild/GuildCard.h"
#include "client/ui/guild/window/UIGuildGroup_Base.h"

namespace halvard {

class Bar;
class Button;
class GuildTextBox;
class UISimpleList;
class UIToggleTab;

// A hostile guild.
class UIGuildGroup_MainItem : public GuildCard {
public:
    Ref<Label> IdLabel;
    FIELDS(UIGuildGroup_MainItem, IdLabel)

    void Init(const GuildEntry& guild, size_t number);
};

class UIGuildGroup_Main : public UIGuildGroup_Base {
public:
    enum eLabelType { Leader, Member, Rank, Exp, Leader2, Leader3, Leader4, Leader5, Count };

    std::vector<Ref<Label>> InfoLabels;  // by eLabelType
    Ref<UIToggleTab> JoinTypeToggle;
    Ref<GuildTextBox> Introduction, Notice;
    Ref<Sprite> BackIcon, FrontIcon;
    Ref<Bar> ExpSlider;
    Ref<Label> GuildNameLabel, GuildExpLabel, GuildExpRateLabel, AttendCount, GuildLvLabel, AlertCountLabel;
    Ref<Button> IconChangeButton, AttendButton, DonationButton;
    Ref<SceneObject> AttendRewardButton, GuildBenefitButton, DissolutionButton, LeaveGuildButton,
        AlertManagerButton;
    Ref<UISimpleList> Alerts;
    Ref<SceneObject> EmptyLabelObject;
    std::vector<Ref<SceneObject>> InterServerRedDotArr;  // badges of what is closed on an inter-server
    FIELDS(UIGuildGroup_Main, InfoLabels, JoinTypeToggle, Introduction, Notice, BackIcon, FrontIcon,
           ExpSlider, GuildNameLabel, GuildExpLabel, GuildExpRateLabel, AttendCount, GuildLvLabel,
           AlertCountLabel, IconChangeButton, AttendButton, DonationButton, AttendRewardButton,
           GuildBenefitButton, DissolutionButton, LeaveGuildButton, AlertManagerButton, Alerts,
           EmptyLabelObject, InterServerRedDotArr)

    void Init() override;
    void Refresh() override;

private:
    void CreateAlertitems();
    void GuildInfoUpdate(const GuildInfo& guild);
    void ActiveButton();
    void OnEventJoinType(int32_t inIndex);
};

}  // namespace halvard
