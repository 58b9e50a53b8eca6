/*
 * Lets the player edit three lines of text and tick whether the first two are said. Init wires the
 * buttons and loads the stored lines, the ticks coming from saysResult and the texts from
 * PvpStore. Saving checks and cleans the texts and sends them to the server; the ticks are stored
 * once it has agreed. Texts, input fields and hidden_ share one order: win, loss, mockery.
 */
#include "client/ui/pvp/PVPRecordMsgSettingPanel.h"

#include "client/game/rules/pvp/ResultLines.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/PvpStore.h"
#include "client/net/protocol/pvp.h"
#include "client/services/Toasts.h"
#include "client/ui/pvp/PvpCalls.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

static UiBox linesBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91520103, winText = 91520120, loseText = 91520121, mockText = 91520122,
                       usualWin = 80000003, usualLoss = 80000004, usualMockery = 80000006,
                       saveText = 91520123;
    constexpr int longest = 60;
    const auto input = [](std::string_view name, uint32_t usual) {
        // The usual line's text is handed to the field itself; LoadSetting does not put it in as a
        // value, so a field left alone still counts as empty when saving.
        return inputField(name, usual).made([](SceneObject& object) {
            object.get<InputField>()->characterLimit = longest;
        });
    };
    return popup(680,
                 {header(title(titleText), "CloseButton"),
                  column({checkBox("WinTextCheckBox", winText), input("WinInput", usualWin),
                          checkBox("LoseTextCheckBox", loseText), input("LoseInput", usualLoss),
                          label("MockText", mockText), input("TeaseInput", usualMockery)})
                      .pad(theme::margin, 8),
                  footer({mainButton("SaveButton", saveText)})},
                 "CloseButton2");
}

SCREEN(PVPRecordMsgSettingPanel, "Popup/PVP/PVPRecordMsgSettingPanel")
HINTS(PVPRecordMsgSettingPanel, linesBox())

static bool isTicked(const Ref<SceneObject>& box) {
    // The visibility of the check mark is the only record of the tick until the setting is saved.
    return box->child("CheckSprite")->activeSelf();
}

void PVPRecordMsgSettingPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&PVPRecordMsgSettingPanel::Close>(this));
    // Each handler holds its own copy of the box, because the loop's reference is gone by the time
    // of a click.
    for (const auto& box : {WinTextCheckBox, LoseTextCheckBox})
        onClick(box, eUISoundCommon::CheckBox,
                [box] { box->child("CheckSprite")->setActive(!isTicked(box)); });
    onClick(SaveButton, eUISoundCommon::Confirm, bind<&PVPRecordMsgSettingPanel::SaveSetting>(this));
    LoadSetting();
}

void PVPRecordMsgSettingPanel::LoadSetting() {
    WinTextCheckBox->child("CheckSprite")->setActive(saysResult(true));
    LoseTextCheckBox->child("CheckSprite")->setActive(saysResult(false));
    const auto stored = PvpStore::instance()->m_PvpInfo;
    const std::array<std::string, 3> texts = {stored->win_text, stored->lose_text, stored->tease_text};
    // One unsuitable text holds back all three: the fields stay as they are, and the stored lines
    // go to hidden_ so that saving does not wipe them.
    if (!std::ranges::all_of(texts, UILogic::IsWhitePossibleChattingMecro)) {
        hidden_ = texts;
        return refuseWith(texts::badCharacters);
    }
    // Here hidden_ stays empty, so clearing a field and saving really does clear that line.
    for (size_t i = 0; i < texts.size(); ++i) inputs()[i]->setValue(texts[i]);
}

void PVPRecordMsgSettingPanel::SaveSetting() {
    constexpr uint32_t saved = 10004621;
    std::array<std::string, 3> texts;
    for (size_t i = 0; i < texts.size(); ++i) {
        const std::string& written = inputs()[i]->value();
        // The first unsuitable text ends the save before anything is sent, even if the other two
        // are fine.
        if (!UILogic::IsWhitePossibleChattingMecro(written)) return refuseWith(texts::badCharacters);
        // An empty field falls back on the hidden line. If A, B and C are hidden and only the
        // second field is written, A, the cleaned new text and C are sent. Colour codes go before
        // slang is replaced.
        texts[i] = written.empty() ? hidden_[i]
                                   : UILogic::GetReplaceSlangStr(UILogic::RemoveColorCodeString(written));
    }
    UILogic::ServerPVPRecordMessageSetting(texts, bind(this, [this](bool isSaved) {
                                               // After a failure the popup stays open with what was
                                               // written, and the stored ticks do not change.
                                               if (!isSaved) return;
                                               setSaysResult(true, isTicked(WinTextCheckBox));
                                               setSaysResult(false, isTicked(LoseTextCheckBox));
                                               tellPlayer(saved);
                                               Close();
                                           }));
}

}  // namespace halvard
