/*
 * Declares the death screen and its buff row. The Ref members bear the same names as the parts in
 * the layouts of the .cpp, so a part is renamed in both places and in FIELDS.
 */
#pragma once

// Tells who has killed the character and what that has cost. After a moment a touch anywhere, or the back
// key, revives it; so does waiting.

#include "client/net/protocol/forward/death.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;
class UISimpleList;

struct UIDeathBuffItem : Component {
    Ref<UIItemIcon> BuffIcon;
    Ref<Label> NameLabel, DescLabel;
    FIELDS(UIDeathBuffItem, BuffIcon, NameLabel, DescLabel)

    void Init(uint32_t buffTid);
};

class DeathPanel : public UIBasePanel {
public:
    struct Arguments {
        // Must not be null, as Opened dereferences it at once.
        Rec<NotiDeathPenalty> notice;
    };

    // ScreenTouchInfomationText is more than a hint: while it is inactive, revive() does nothing.
    Ref<SceneObject> BackGroundBoxCollider, RevivalButton, ScreenTouchInfomationText, LossNoticeObject;
    Ref<SceneObject> NoticeLabel, GuildMark, objAddLose;
    Ref<Label> TitleLabel, ServerLabel, BaseLossExpLabel, CitizenTitleLabel, LoseCitizenLabel;
    Ref<Sprite> GuildIcon, GuildBgIcon, CitizenIcon;
    Ref<UISimpleList> EquipGrid, BuffTable;
    FIELDS(DeathPanel, BackGroundBoxCollider, RevivalButton, ScreenTouchInfomationText, LossNoticeObject,
           NoticeLabel, GuildMark, objAddLose, TitleLabel, ServerLabel, BaseLossExpLabel, CitizenTitleLabel,
           LoseCitizenLabel, GuildIcon, GuildBgIcon, CitizenIcon, EquipGrid, BuffTable)

    void Init() override;
    void LateInit() override;
    // Replaces the texts and lists with those of this notice.
    void Opened(const Arguments& news);
    PrevReturnType Prev() override;

private:
    void showKiller(const MeKillTargetInfo& killer);
    void showLosses(const NotiDeathPenalty& notice);
    void setRevivable(bool isRevivable);
    // Starts the revival and closes the panel, or returns without effect while locked.
    void revive();
};

}  // namespace halvard
