/*
 * Lets a player edit the guild's messenger link. Opened puts the present link into the field and
 * keeps it for comparison; Save checks the new text, sends it only when it differs, and closes
 * once the answer comes.
 */
#include "client/spare/ui/guild/UIGuildLinkPanel.h"

#include "client/game/boot/Keys.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/services/Toasts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/LowerCase.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIGuildLinkPanel, "Popup/Guild/UIGuildLinkPanel")
HINTS(UIGuildLinkPanel,
      popup(700, {header(title(91400045), "CloseButton"), note("Hint", 91400046).lines(2).centered(),
                  column({inputField("URLInput")}).pad(theme::margin, 0),
                  answers("CloseButton2", "ConfirmButton")}))

static bool isGroupLink(std::string_view link) {
    const std::string lower = lowerCase(link);
    return lower.find("https://" HALVARD_MESSENGER_HOST "/") != lower.npos ||
           lower.find("http://" HALVARD_MESSENGER_HOST "/") != lower.npos;
}

void UIGuildLinkPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, bind<&UIGuildLinkPanel::Close>(this));
    onClick(ConfirmButton, bind<&UIGuildLinkPanel::Save>(this));
}

void UIGuildLinkPanel::Opened(const Arguments& asked) {
    PrevMessage = asked.link;
    URLInput->setValue(PrevMessage);
}

void UIGuildLinkPanel::Save() {
    constexpr uint32_t noGroupLink = 10005904;
    // A single space stands for no link: an emptied field becomes one, skips the address check and
    // can still be sent in place of the old link.
    const std::string none = " ", link = URLInput->value().empty() ? none : URLInput->value();
    if (link != none && !isGroupLink(link)) return refuseWith(noGroupLink);
    if (lowerCase(PrevMessage) == lowerCase(link)) return Close();
    UIGuildHelper::SetGuildLinkURL(link, bind(this, [this](bool) { Close(); }));
}

}  // namespace halvard
