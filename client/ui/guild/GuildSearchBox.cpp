#include "client/ui/guild/GuildSearchBox.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {

COMPONENT(GuildSearchBox)
HINTS(GuildSearchBox,
      row({inputField("SearchInput", 10004707).width(260), mainButton("SearchButton", 91400055).width(110),
           stack({button("InitializeButton", 91400056).width(110),
                  button("InitializeDisableButton", 91400056).width(110).tint(theme::dim).hidden()})}))

void GuildSearchBox::onWake() {
    onClick(SearchButton, eUISoundCommon::Confirm, bind<&GuildSearchBox::Search>(this));
    onClick(InitializeButton, eUISoundCommon::Confirm, bind<&GuildSearchBox::Reset>(this));
    SearchInput->onSubmit = bind<&GuildSearchBox::Search>(this);
}

void GuildSearchBox::Clear() {
    SearchInput->setValue("");
    Forget();
    ++asked_;
}

void GuildSearchBox::Forget() {
    CashInputValue.clear();
}

void GuildSearchBox::Search() {
    constexpr uint32_t isTheSame = 10004712;
    const std::string name = SearchInput->value();
    if (name.empty() && !refusesNothing) return;
    if (name.empty() || (name == CashInputValue && !mayRepeat)) return refuseWith(isTheSame);
    if (!UILogic::StrNickNameCheck(name)) return refuseWith(texts::badCharacters);
    UIGuildHelper::ServerGuildSearch(name, bind(this, [this, name, asked = ++asked_](const auto& guilds) {
                                         if (asked != asked_) return;
                                         CashInputValue = name;
                                         std::vector<GuildEntry> found;
                                         for (const auto& guild : guilds) {
                                             found.emplace_back(*guild);
                                             if (showsNotices) found.back().InfoMsg = guild->GuildNoticeMsg;
                                         }
                                         onFound(found);
                                     }));
}

void GuildSearchBox::Reset() {
    Clear();
    if (resetPause > 0) {
        lockReset(true);
        after(resetPause, "Reset", [this] { lockReset(false); });
    }
    onReset();
}

void GuildSearchBox::lockReset(bool isLocked) {
    InitializeButton->setActive(!isLocked);
    InitializeDisableButton->setActive(isLocked);
}

}  // namespace halvard
