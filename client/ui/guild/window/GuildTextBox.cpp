/*
 * Edits either of two guild texts with the same code, while kTexts supplies what differs between
 * them. TextKind picks the row, which tells where the text is read, where it is written, how long
 * it may be and which messages go with it. Show brings the box up to date with the guild without
 * losing an unsaved edit. Save checks the right to write and then the input, and sends the
 * settings to the server.
 */
#include "client/ui/guild/window/GuildTextBox.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

// What differs between the two. Numbers are ids of texts.
struct GuildText {
    // Pointers to members: the first finds the text in GuildInfo, the second its counterpart in
    // GuildSettings.
    Opt<std::string> GuildInfo::*text;
    std::string UIGuildHelper::GuildSettings::*setting;
    const char* longest;  // in the configuration
    uint32_t name, hint, tooLong, titleOfPopup, saved;
};

// Indexed by GuildTextBox::Kind, so the rows must stay in the order of that enum. A titleOfPopup
// of 0 gives the popup an empty title.
constexpr GuildText kTexts[] = {
    {&GuildInfo::Introduce, &UIGuildHelper::GuildSettings::Introduce, "GuildIntroductionCharMaxCount",
     91400020, 10004709, 10004880, 0, 10004843},
    {&GuildInfo::GuildNoticeMsg, &UIGuildHelper::GuildSettings::NoticeMsg, "GuildNoticeCharMaxCount",
     91400021, 10004725, 10004725, 10000375, 10004844}};

}  // namespace

COMPONENT(GuildTextBox)
HINTS(GuildTextBox,
      column({row({heading("TitleLabel").font(theme::usualFont), smallButton("SaveButton", 91400022)})
                  .height(42),
              stack("Input", {label("label").verbatim().lines(3).align(Pivot::TopLeft)})
                  .pad(14, 10)
                  .look(theme::sunken)
                  .fill()})
          .gap(4))

void GuildTextBox::onWake() {
    const GuildText& text = kTexts[size_t(TextKind)];
    TitleLabel->setText(GetLocale(text.name));
    Input->setPlaceholder(GetLocale(text.hint));
    onClick(SaveButton, eUISoundCommon::Confirm, bind<&GuildTextBox::Save>(this));
}

void GuildTextBox::Show(const GuildInfo& guild, bool isEditable) {
    const std::string& current = *(guild.*kTexts[size_t(TextKind)].text);
    // An edit is under way when the box differs from what the guild had at the last refresh. If
    // that was "A" and the box holds "AB", a refresh that brings "C" leaves "AB" alone. Someone
    // who may not edit gets the guild's text regardless.
    const bool isBeingWritten = isEditable && Input->value() != shown_;
    if (!isBeingWritten) Input->setValue(current);
    // Updated even when the box is left alone. Once a saved text comes back from the guild, box
    // and shown_ are equal again, and the box follows later changes.
    shown_ = current;
    Input->object()->get<TouchArea>()->setEnabled(isEditable);
    SaveButton->setActive(isEditable);
}

void GuildTextBox::Save() {
    constexpr uint32_t notTheMaster = 10002711, isEmpty = 19000519;
    const GuildText& text = kTexts[size_t(TextKind)];
    const auto guild = GuildStore::instance()->m_GuildInfo;
    const auto longest = uint32_t(LowDataMgr::GetConfigValue(text.longest));
    // Asked again at the moment of saving, since the position may have changed after the button
    // was shown.
    if (!guild || UIGuildHelper::GetGuildMyPosition() != eGuildPosition::Master)
        return refuseWith(notTheMaster);
    if (Input->value().empty()) return refuseWith(isEmpty);
    if (!UILogic::StrCheck_CharCnt(Input->value(), 0, longest)) return refuseWith(text.tooLong);
    if (!UILogic::IsWhitePossibleChattingMecro(Input->value())) return refuseWith(texts::badCharacters);
    // Starts from the guild's present settings and replaces one field, so that saving one text
    // does not blank the other.
    UIGuildHelper::GuildSettings settings(*guild);
    settings.*text.setting = Input->value();
    UIGuildHelper::ServerGuildInfoModify(settings, [text] {
        UIMgr::ShowPopupPanel(text.titleOfPopup ? GetLocale(text.titleOfPopup) : "", GetLocale(text.saved),
                              {});
    });
}

}  // namespace halvard
