/*
 * Runs the list of saved texts as a choice in two taps. A tap on a row selects it, and a tap on
 * the selected one hands its text to SendMacro, a callback set from outside. Only once the text is
 * sent does the selection go and the pause begin.
 */
#include "client/ui/chat/ChatMacros.h"

#include "client/game/rules/local/GlobalData.h"
#include "client/services/Toasts.h"
#include "client/ui/chat/ChattingMacroObject.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

COMPONENT(ChatMacros)
HINTS(ChatMacros,
      column({note("Note", 91251012).noField().centered(),
              scroll("ScrollView", times(20, part("Macro_{0}").as("ChattingMacroObjects"))).noField()}))

static CoolTimeGlobalData& coolTimes() {
    return GlobalData::instance().CoolTimeData;
}

void ChatMacros::onWake() {
    for (const auto& macro : ChattingMacroObjects) {
        onClick(macro->object(), "UI_Tab", bind(this, [this, macro] { OnClickMacro(*macro); }));
        // A row calls this before it opens its own field, so at most one is being edited.
        macro->EditButtonAction = bind(this, [this] {
            for (const auto& other : ChattingMacroObjects) other->SetEditing(false);
        });
    }
}

void ChatMacros::onEnable() {
    // Slots count from 1 in list order, and Init also drops an edit left open.
    for (uint32_t slot = 1; const auto& macro : ChattingMacroObjects) macro->Init(slot++);
    Select(nullptr);
}

void ChatMacros::Select(const ChattingMacroObject* selected) {
    for (const auto& macro : ChattingMacroObjects) macro->SelectPanel->setActive(macro.get() == selected);
}

void ChatMacros::OnClickMacro(ChattingMacroObject& macro) {
    constexpr uint32_t tooSoon = 10003107;
    constexpr double pause = 5;
    if (macro.isEditing()) return;
    if (!macro.SelectPanel->activeSelf()) return Select(&macro);
    const auto coolTime = coolTimes().GetEtcCooltimeData(eCoolTimeType::ChattingMacro);
    // A refusal keeps the row selected, so one more tap is enough later.
    if (coolTime && coolTime->CoolTimeActive()) return refuseWith(tooSoon);
    SendMacro(macro.MsgLabel->text(), bind(this, [this] {
                  Select(nullptr);
                  coolTimes().AddEtcCoolTime(eCoolTimeType::ChattingMacro, pause);
              }));
}

}  // namespace halvard
