#pragma once

// The characters of the account on this server: to play one, to delete one, or to make another.

#include "client/widgets/frame/UIBasePanel.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;
class Sprite;
class UICharacterSlotItem;
class UISimpleList;

class UIPopupCharacterSelect : public UIBasePanel {
public:
    Ref<UISimpleList> SlotGrid;
    Ref<Label> UnitCountLabel;
    Ref<SceneObject> EnabledInfo, DisabledInfo, OpenInfo;  // for a character, a locked place, an open one
    Ref<Sprite> ClassSprite;
    Ref<Label> ClassLabel, InfoLabel_Title, InfoLabel_ex;
    Ref<Label> GuildNameLabel, CharacterTendencyLabel, CreateDTLabel, LastLoginDTLabel, LastLoginStageLabel;
    Ref<SceneObject> ServerButton, ConnectButton, CreateButton, DeleteButton, CharacterDrag;
    FIELDS(UIPopupCharacterSelect, SlotGrid, UnitCountLabel, EnabledInfo, DisabledInfo, OpenInfo, ClassSprite,
           ClassLabel, InfoLabel_Title, InfoLabel_ex, GuildNameLabel, CharacterTendencyLabel, CreateDTLabel,
           LastLoginDTLabel, LastLoginStageLabel, ServerButton, ConnectButton, CreateButton, DeleteButton,
           CharacterDrag)

    std::vector<Ref<UICharacterSlotItem>> CharacterSlotItemList;  // the last one played comes first

    void Init() override;
    void LateInit() override;
    PrevReturnType Prev() override { return PrevReturnType::PrevOpenPanel; }
    void OnShowPrevPanel() override { ServerButtonEvent(); }

private:
    void SetInfo();
    void ToggleSlotEvent(const Ref<UICharacterSlotItem>& slot);
    void ShowDetails();
    Routine CountDown();

    void ServerButtonEvent();
    void ConnectButtonEvent();
    void OnCurrentServerCheck();
    void CreateButtonEvent();
    void DeleteButtonEvent();
    Action<bool> OnDeletionChanged(uint32_t message);
    void RefreshCharacterDeleteButton();

    Ref<UICharacterSlotItem> current_;
    RoutineHandle countdown_;
    double DoubleClickDelay = 0;  // until then the connect button does nothing
};

}  // namespace halvard
