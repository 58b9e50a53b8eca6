/*
 * Lists the operator commands, a row for each, and runs them with what the tester enters. A row
 * takes one of three forms: a switch, a button with an input field, or a button alone. SetData
 * picks the form from the command, and clicks as well as submitted input end in run(), which makes
 * the same choice again.
 */
#include "client/ui/commands/UICheatkeyPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/rules/local/MessageGlobalData.h"
#include "client/services/Toasts.h"
#include "client/ui/commands/OperatorCommands.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"

namespace halvard {

static constexpr uint32_t panelTitle = 91540001, sendText = 91540022, wrongInputText = 91540023;

SCREEN(UICheatkeyItem, "Popup/Debug/UICheatkeyItem")
HINTS(UICheatkeyItem,
      row({label("CaptionLabel").font(17).width(190),
           stack({row({inputField("Input").font(16).height(42).fill(), smallButton("SendButton", sendText)}),
                  checkBox("SwitchBox").at(Pivot::Right)})
               .width(352)})
          .pad(10, 5)
          .look(theme::raised))
SCREEN(UICheatkeyPanel, "Popup/Debug/UICheatkeyPanel")
HINTS(UICheatkeyPanel, page(title(panelTitle), "CloseButton",
                            {well({scroll("View", {list<UICheatkeyItem>("Commands", 2)})}).fill()}))

void UICheatkeyItem::onWake() {
    onClick(SendButton, eUISoundCommon::Confirm, bind<&UICheatkeyItem::run>(this));
    onClick(SwitchBox, eUISoundCommon::CheckBox, bind<&UICheatkeyItem::run>(this));
    Input->onSubmit = bind<&UICheatkeyItem::run>(this);
}

// The row keeps the address of the command, not a copy, so the command must outlive the row. It is
// set first because showSwitch() reads it.
void UICheatkeyItem::SetData(const OperatorCommand& command) {
    command_ = &command;
    CaptionLabel->setText(GetLocale(command.caption));
    Input->object()->setActive(command.input.hint != 0);
    if (command.input.hint) Input->setPlaceholder(GetLocale(command.input.hint));
    SendButton->setActive(!command.isOn);
    SwitchBox->setActive(command.isOn != nullptr);
    showSwitch();
}

void UICheatkeyItem::showSwitch() {
    if (command_->isOn) SwitchBox->child("CheckSprite")->setActive(command_->isOn());
}

void UICheatkeyItem::run() {
    const CommandInput& input = command_->input;
    if (command_->isOn) {
        // A switch sends the opposite of its present state. The check mark is then read back from
        // the command, so it shows the state that really holds.
        command_->run({!command_->isOn()});
        showSwitch();
    } else if (input.hint == 0) {
        // A hint of 0 means that the command takes no input.
        command_->run({});
    } else if (const auto numbers = input.read(Input->value())) {
        command_->run(*numbers);
    } else {
        // Input that cannot be read runs nothing; the refusal repeats the hint.
        refuseWith(wrongInputText, GetLocale(input.hint));
    }
}

void UICheatkeyPanel::Init() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&UICheatkeyPanel::Close>(this));
}

void UICheatkeyPanel::LateInit() {
    UIPage::LateInit();
    OnCloseEventCBList.push_back([] { fire(GlobalMessageUpdate, eGlobalMessageEventType::CheatPanelClose); });
    Commands->Show(operatorCommands(), &UICheatkeyItem::SetData);
}

}  // namespace halvard
