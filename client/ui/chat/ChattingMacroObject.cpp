/*
 * Shows one saved text and lets the player change it in place. Whether it is being edited is read
 * from EditPanel's active state; there is no flag beside it. The edit button and the field's
 * submit run the same handler, which either opens the field or closes it and saves. After a save
 * the label changes only when the reply makes Init read ChatStore again.
 */
#include "client/ui/chat/ChattingMacroObject.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/requests/ChatRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/chat.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/CoolTimeSweep.h"
#include "engine/ui/Controls.h"

namespace halvard {

static UiBox macroBox() {
    using namespace hint;
    constexpr uint32_t enterText = 10003109;
    const UiBox text = stack({row({label("MsgLabel").font(18).verbatim()}).pad(14, 8),
                              inputField("EditPanel", enterText).font(18).hidden()});
    return row({text.fill(), iconButton("EditButton", "chat_edit"), highlight("SelectPanel"),
                gauge("CoolTimeSprite").height(6).at(Pivot::Bottom).hidden()})
        .height(60)
        .pad(6)
        .look(theme::raised)
        .touchable();
}

COMPONENT(ChattingMacroObject)
HINTS(ChattingMacroObject, macroBox())

void ChattingMacroObject::onWake() {
    constexpr uint32_t longestMacro = 10000916;
    EditPanel->characterLimit = int(LowDataMgr::GetConfigValue(longestMacro));
    EditPanel->setTextColor(UIConstants::ChattingMacroEditColor);
    EditPanel->onSubmit = bind<&ChattingMacroObject::OnClickEditButton>(this);
    onClick(EditButton, "UI_ConfirmBtn", bind<&ChattingMacroObject::OnClickEditButton>(this));
}

void ChattingMacroObject::Init(uint32_t slot) {
    constexpr uint32_t firstExample = 30000002, examples = 5;
    Slot = slot;
    const auto saved = findBy(ChatStore::instance()->ChattingMacroInfos, &ChattingMacroInfo::Slot, slot);
    // Slot 1 without a saved text shows locale text 30000002 and slot 5 shows 30000006; from slot
    // 6 on the label stays empty. A saved text goes before these examples.
    MsgLabel->setText(saved ? *saved->Msg : slot <= examples ? GetLocale(firstExample + slot - 1) : "");
    SetEditing(false);
}

bool ChattingMacroObject::isEditing() const {
    return EditPanel->object()->activeSelf();
}

void ChattingMacroObject::SetEditing(bool isEditing) {
    // Emptied on opening as well as on closing, so editing starts from a blank field and not from
    // the saved text.
    EditPanel->setValue("");
    EditPanel->object()->setActive(isEditing);
    MsgLabel->object()->setActive(!isEditing);
    EditButton->get<Widget>()->color = isEditing ? UIConstants::ChattingMacroEditColor : UIConstants::white;
}

void ChattingMacroObject::OnClickEditButton() {
    if (isEditing()) {
        // Copied first, because SetEditing clears the field.
        const std::string typed = EditPanel->value();
        SetEditing(false);
        return Save(typed);
    }
    // Has to run before this row opens: the owner's action closes each row, this one included.
    EditButtonAction();
    SetEditing(true);
    selectObject(EditPanel->object());
}

void ChattingMacroObject::Save(const std::string& typed) {
    constexpr uint32_t savedText = 10003106;
    if (!UILogic::IsWhitePossibleChattingMecro(typed)) return refuseWith(texts::badCharacters);
    const std::string text =
        UILogic::GetReplaceSlangStr(UILogic::RemoveColorCodeString(UILogic::RemoveCarrigeReturn(typed)));
    // Checked after the stripping, since a text may consist of nothing but colour codes. The old
    // one then stays saved.
    if (text.empty()) return;
    const Action<> show = bind(this, [this] {
        tellPlayer(savedText);
        Init(Slot);
    });
    MClient::ChattingMacro(Slot, text, UILogic::replyTo(show, UILogic::Wait::Unchecked));
}

void ChattingMacroObject::onFrame() {
    // The cooldown is kept per type and not per slot, so the gauges of all rows run down together.
    const float left =
        shareLeft(GlobalData::instance().CoolTimeData.GetEtcCooltimeData(eCoolTimeType::ChattingMacro));
    CoolTimeSprite->object()->setActive(left > 0);
    CoolTimeSprite->setValue(left);
}

}  // namespace halvard
