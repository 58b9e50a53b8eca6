/*
 * Fills one row of the mail list and carries out what its buttons ask. Init gets a serial and a
 * tab, looks the entry up in MailStore and fills the row through SetMail or SetMessage, then fits
 * the height of the text. The row keeps just the serial, so the handlers for taking and locking
 * look the entry up again when pressed and ask for a refresh if it is gone. Results come back by
 * callback, and RefreshPanelFunc lets the owner of the list draw it anew.
 */
#include "client/ui/mail/UIMailItem.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/MailLowData.h"
#include "client/game/requests/MailRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/mail/MailLogic.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/store/LetterBadge.h"
#include "client/net/protocol/mail.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/parts/ShortTexts.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t kTakeText = 91371001, kDeleteText = 91371002;
// Heights of DescLabel. The layout starts with the first, and Init switches between the two.
static constexpr int kOneLine = 22, kTwoLines = 38;

// The text of a mail also takes the place of the lock, which that of a letter is too short to reach.
SCREEN(UIMailItem, "Common/UIMailItem")
HINTS(UIMailItem, row({stack({part("ItemIcon").scaled(0.8f), icon("MailIcon", "mail_letter", 60)}).size(72),
                       column("Texts", {label("TitleLabel").font(19).tint(theme::gold).height(25),
                                        label("DescLabel").font(theme::smallFont).size(368, kOneLine),
                                        note("ExpireDTLabel").height(kOneLine)})
                           .gap(0)
                           .left()
                           .fill()
                           .with<Table>(),
                       stack("LockButton", {icon("LockOpenSprite", theme::padlock, 26).tint(theme::gold),
                                            icon("LockCloseSprite", "icon_lock_open", 26)})
                           .size(theme::iconButtonSize)
                           .look(theme::plainFace)
                           .touchable(),
                       stack({smallButton("GetButton", kTakeText), smallButton("DeleteButton", kDeleteText)}),
                       part("RedDotIcon").at(Pivot::TopRight, 3)})
                      .pad(10, 8)
                      .look(theme::raised))

void UIMailItem::onWake() {
    for (const auto& label : {TitleLabel, DescLabel}) label->setLineBreakCodes(false);
    onClick(GetButton, eUISoundCommon::Confirm, bind<&UIMailItem::OnEventMailGet>(this));
    onClick(DeleteButton, eUISoundCommon::Confirm, bind<&UIMailItem::AskToDelete>(this));
    onClick(LockButton, eUISoundCommon::Confirm, bind<&UIMailItem::OnEventSetLock>(this));
}

// May be called again on a row that showed something else, so each part that differs between mail
// and letters is set for both cases here.
void UIMailItem::Init(uint64_t Gsn, MailTab tab) {
    gsn_ = Gsn;
    const bool isLetter = hasLetters(tab);
    for (const auto& object : {MailIcon, DeleteButton, LockButton}) object->setActive(isLetter);
    ItemIcon->object()->setActive(!isLetter);
    GetButton->setActive(!isLetter);
    // Clears the dot an earlier letter may have left on this row. Only SetMessage sets it up
    // again, so a mail stays without one.
    RedDotIcon->DisableRedDot();
    const auto store = MailStore::instance();
    if (const auto letter = isLetter ? store->GetLetter(Gsn) : nullptr) SetMessage(*letter);
    if (const auto mail = isLetter ? nullptr : store->GetMail(Gsn)) SetMail(*mail);

    // Measured at one line first, since a row used before may still have the taller label. A drawn
    // font smaller than the set one means the text had to shrink to fit 22 units, and it then gets
    // 38. This has to come after the text is set, and Texts is laid out last because the height of
    // one of its lines may have changed.
    DescLabel->setHeight(kOneLine);
    const bool isTooLong = DescLabel->drawnFontSize() < DescLabel->fontSize();
    if (isTooLong) DescLabel->setHeight(kTwoLines);
    Texts->reposition();
}

// Puts both parts into the text as they are, so whatever players wrote has to be escaped by the
// caller, as SetMessage does.
static std::string titleOf(const std::string& sender, const std::string& title) {
    constexpr uint32_t format = 10002929;
    return GetLocale(format, sender, title);
}

// An empty remaining time stays empty, so that the word for "left" never stands alone.
static std::string timeLeft(const std::string& expiry) {
    constexpr uint32_t left = 10000448;
    const std::string time = UILogic::GetRemainDate(expiry, 0);
    return time.empty() ? time : time + " " + GetLocale(left);
}

// For an item ContentsGsn is already the table id: 5001 gives Tid 5001, and the empty ItemObject
// supplies the enchant grade. For other kinds it is part of a key, and the id and grade come from
// the object found with it.
static UIItemIcon::Data contentOf(const MailInfo& mail) {
    const auto kind = eItemType(*mail.ContentsType);
    const bool isItem = kind == eItemType::eItemType_Item;
    const LowMainObject piece(isItem ? ItemObject() : ItemKey{kind, mail.ContentsGsn}.find());
    return {.Tid = isItem ? uint32_t(mail.ContentsGsn) : piece.TID(),
            .Count = mail.ContentsCnt,
            .Enchant = piece.EnchantGrade(),
            .Tabletype = uint8_t(kind)};
}

void UIMailItem::SetMail(const MailInfo& mail) {
    if (const auto row = LowDataMgr::GetMailInfo(uint32_t(mail.MailId))) {
        TitleLabel->setText(titleOf(GetLocale(row->SendName), GetLocale(row->Title)));
        DescLabel->setText(GetLocale(row->Text));
    }
    ExpireDTLabel->setText(timeLeft(mail.ExpireDT));
    ItemIcon->Init(contentOf(mail));
}

// The preview is cut from the raw text and escaped afterwards, so the cut cannot fall inside an
// escape, and escapes do not count towards the 16 characters. The dots depend on raw lengths too:
// 20 plain letters show 16 and "...", while 16 show without dots.
void UIMailItem::SetMessage(const UnitMessageInfo& letter) {
    constexpr size_t shownCharacters = 16;
    TitleLabel->setText(titleOf(escapeTags(letter.SenderNickName), escapeTags(letter.TitleMsg)));
    const std::string_view beginning = UILogic::firstCharacters(letter.InfoMsg, shownCharacters);
    DescLabel->setText(escapeTags(beginning) + (beginning.size() < letter.InfoMsg->size() ? "..." : ""));
    ExpireDTLabel->setText(timeLeft(letter.ExpireDT));
    LockOpenSprite->setActive(isLocked(letter));
    LockCloseSprite->setActive(!isLocked(letter));
    RedDotIcon->Init(badgeOf(LetterType(*letter.msg_type)).point, letter.Gsn);
}

// Checks what can be known here before asking the server: the mail and its table row must exist,
// and the bag must have room. Each failure refreshes the list, while success only tells the
// player.
void UIMailItem::OnEventMailGet() {
    constexpr uint32_t taken = 10002920;
    const auto mail = MailStore::instance()->GetMail(gsn_);
    const auto row = mail ? LowDataMgr::GetMailInfo(uint32_t(mail->MailId)) : nullptr;
    if (!row) return RefreshPanelFunc();
    if (!hasRoomForContentOf(*mail)) {
        UIMgr::ShowPopupPanel(GetLocale(texts::notice), GetLocale(texts::bagFullOrTooHeavy), {});
        return RefreshPanelFunc();
    }
    UILogic::ServerGetMail(row->ReceivingType, {gsn_}, bind(this, [this](bool isTaken) {
                               isTaken ? tellPlayer(taken) : RefreshPanelFunc();
                           }));
}

void UIMailItem::AskToDelete() {
    constexpr uint32_t title = 10000100, question = 10002930;
    // The serial is copied when the question is put, so the answer concerns that letter even if
    // the row has been filled with another meanwhile.
    askPlayer(GetLocale(question),
              bind(this, [this, gsn = gsn_] { UILogic::deleteLetters({gsn}, RefreshPanelFunc); }),
              GetLocale(title));
}

void UIMailItem::OnEventSetLock() {
    constexpr uint32_t tooMany = 10002931, locked = 10002932, unlocked = 10002933;
    const auto letter = MailStore::instance()->GetLetter(gsn_);
    if (!letter) return RefreshPanelFunc();
    // The limit counts only when locking. A locked letter skips it, so it can be unlocked even
    // when the limit is reached.
    if (!isLocked(*letter) && !mayLockAnother(LetterType(*letter->msg_type)))
        return void(UIMgr::ShowPopupPanel(GetLocale(texts::notice), GetLocale(tooMany), {}));
    // Whether the letter is locked is read when the reply arrives, not when the button is pressed,
    // so the message tells the state after the change.
    const Action<> confirm = bind(this, [this, letter] {
        RefreshPanelFunc();
        UIMgr::ShowPopupPanel(GetLocale(texts::notice), GetLocale(isLocked(*letter) ? locked : unlocked), {});
    });
    MClient::UnitMessageLock(gsn_, UILogic::replyTo(confirm));
}

}  // namespace halvard
