/*
 * Shows one letter in full and offers to answer it. Opened passes the serial to SetUI, which reads
 * the letter from MailStore, fills the labels and records it as read. The serial is kept in Gsn
 * for the answer button.
 */
#include "client/ui/mail/UIUnitMessageInfoPanel.h"

#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/MailStore.h"
#include "client/net/protocol/mail.h"
#include "client/ui/mail/UIUnitMessagePanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t kLetterText = 91371007, kFromText = 91371008, kReplyText = 91371009;

SCREEN(UIUnitMessageInfoPanel, "Popup/Mail/UIUnitMessageInfoPanel")
HINTS(UIUnitMessageInfoPanel,
      popup(680, {header(title(kLetterText), "CloseButton"),
                  row({caption(kFromText).tint(theme::dim).width(90), label("SenderLabel").verbatim()}),
                  heading("TitleLabel").verbatim(),
                  well({label("DescLabel").verbatim().lines(6).align(Pivot::TopLeft)}).pad(16, 12),
                  footer({mainButton("ReSendButton", kReplyText)})}))

void UIUnitMessageInfoPanel::Init() {
    onClick(ReSendButton, eUISoundCommon::Confirm, bind<&UIUnitMessageInfoPanel::OnEventReSendMessage>(this));
    onClick(CloseButton, eUISoundCommon::Close, bind<&UIUnitMessageInfoPanel::Close>(this));
}

void UIUnitMessageInfoPanel::Opened(const Arguments& asked) {
    SetUI(asked.letter);
}

void UIUnitMessageInfoPanel::SetUI(uint64_t gsn) {
    const auto letter = MailStore::instance()->GetLetter(gsn);
    if (!letter) return;
    // Set only once the letter is found, so the answer button does nothing when there was none to
    // show.
    Gsn = gsn;
    SenderLabel->setText(letter->SenderNickName);
    TitleLabel->setText(letter->TitleMsg);
    DescLabel->setText(letter->InfoMsg);
    // Guild and personal letters are recorded apart, so the type decides which of the two is
    // saved.
    RedDotGlobalData& read = GlobalData::instance().RedDotData;
    const auto type = LetterType(*letter->msg_type);
    if (type == LetterType::Guild) read.Save_GuildMessageGsn(gsn);
    if (type == LetterType::Personal) read.Save_PersonalMessageGsn(gsn);
}

void UIUnitMessageInfoPanel::OnEventReSendMessage() {
    if (!Gsn) return;
    // The answer is a personal letter even when the one shown went to a guild, since it goes back
    // to the sender.
    UIMgr::Open<UIUnitMessagePanel>({LetterType::Personal, Gsn});
    Close();
}

}  // namespace halvard
