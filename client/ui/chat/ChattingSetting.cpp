/*
 * Turns the bits of the chat filter into a grid of toggles and back again. The popup gets one
 * toggle for each entry of kFilteredGroups; LateInit sets them from the stored filter, and the
 * close button gathers them into a new filter, stores it and fires an event. Toggles and entries
 * are matched by index alone, so both must keep one order.
 */
#include "client/ui/chat/ChattingSetting.h"

#include "client/base/EventListner.h"
#include "client/game/rules/chat/ChatGroups.h"
#include "client/net/protocol/chat.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"

namespace halvard {

using enum EChattingType;

// One for each bit of the filter: saving clears a bit that has no toggle.
static constexpr EChattingType kFilteredGroups[] = {EChattingType_Normal,
                                                    EChattingType_World,
                                                    EChattingType_Party,
                                                    EChattingType_Guild,
                                                    EChattingType_GuildLegionMember,
                                                    EChattingType_GuildRaid,
                                                    EChattingType_Whisper,
                                                    EChattingType_Mercenary,
                                                    EChattingType_System};

static UiBox filterBox() {
    constexpr uint32_t titleText = 91251011;
    UiBoxes toggles;
    for (const EChattingType group : kFilteredGroups)
        toggles.push_back(
            hint::toggle("Toggle_" + std::to_string(int(group)), UILogic::ChattingGroupName(group))
                .as("Datas")
                .placed([group](SceneObject& toggle) {
                    toggle.inChildren<Label>(true)->color = UILogic::GetChattingMsgColor(group);
                }));
    return hint::popup(620, {hint::header(hint::title(titleText), "CloseButton"),
                             hint::grid(2, toggles).gap(theme::wideGap)});
}

SCREEN(ChattingSetting, "Popup/ChattingSetting")
HINTS(ChattingSetting, filterBox())

void ChattingSetting::Init() {
    // Saving comes first, while the toggles can still be read.
    onClick(CloseButton, "UI_CloseBtn", bind(this, [this] {
                OnEventSaveButton();
                Close();
            }));
}

void ChattingSetting::LateInit() {
    UIBasePanel::LateInit();
    // Datas[i] stands for kFilteredGroups[i], because filterBox() added the toggles in that order.
    // The AND is nonzero when the group's bit is set.
    for (size_t i = 0; i < Datas.size(); ++i)
        Datas[i]->setValue(UILogic::ChattingFilter() &
                           int32_t(UILogic::GetSwitchChattingType(kFilteredGroups[i])));
}

void ChattingSetting::OnEventSaveButton() {
    // Built from zero: with just the first and third toggles on, the result holds the bits of
    // Normal and Party.
    int32_t bits = 0;
    for (size_t i = 0; i < Datas.size(); ++i)
        if (Datas[i]->value()) bits |= int32_t(UILogic::GetSwitchChattingType(kFilteredGroups[i]));
    UILogic::SetChattingFilter(bits);
    // Fired after the filter is stored, so that a listener reads the new one.
    fire(ChattingSettingUpdateEvent);
}

}  // namespace halvard
