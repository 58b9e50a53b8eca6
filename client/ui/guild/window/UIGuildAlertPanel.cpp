/*
 * Shows guilds in two tabs and sends the requests that name one as hostile or lift that again.
 * Refresh alone fills the list, from the last search result or from the alerts in force, and a
 * change of tab, a search and GuildDataUpdateEvent all lead to it. The buttons of a row do not
 * alter the list themselves; they send a request and show a toast on its reply.
 */
#include "client/ui/guild/window/UIGuildAlertPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/GuildAlerts.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildSearchBox.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static constexpr uint32_t kAddText = 91400050, kDeleteText = 91400051;

// A request that is confirmed with a toast.
static auto telling(uint32_t text, const GuildEntry& guild) {
    // The name is copied into the callback, because the reply comes later, when the entry may be
    // gone. Escaping keeps tags in a guild's name from being taken as markup in the toast.
    return UILogic::replyTo([text, name = escapeTags(guild.GuildName)] { tellPlayer(text, name); },
                            UILogic::Wait::Unchecked);
}

static void nameHostile(const GuildEntry& guild) {
    constexpr uint32_t listIsFull = 10004876, isNamed = 19000047;
    const size_t most = UIGuildHelper::mostAlerts();
    // Checked before a request goes out. If the limit were 10, a guild could still be named with 9
    // in force, but with 10 the player gets a message that states the limit.
    if (UIGuildHelper::alertsInForce().size() >= most) return refuseWith(listIsFull, most);
    MClient::GuildAlertAdd(guild.GuildGsn, telling(isNamed, guild));
}

static void makePeace(const GuildEntry& guild) {
    constexpr uint32_t isLifted = 19000048;
    MClient::GuildAlertDel(guild.GuildGsn, telling(isLifted, guild));
}

SCREEN(UIGuildAlertItem, "Popup/Guild/UIGuildAlertItem")
HINTS(UIGuildAlertItem,
      guildRow({stack({smallButton("AddButton", kAddText), smallButton("DeleteButton", kDeleteText)})}))

void UIGuildAlertItem::Init(const GuildEntry& guild, bool isNamed) {
    Show(guild);
    AddButton->setActive(!isNamed);
    DeleteButton->setActive(isNamed);
    // The entry is captured by value: the vector that Refresh hands to the list is local and is
    // gone by the time a button is pressed.
    onClick(AddButton, eUISoundCommon::Confirm, [guild] { nameHostile(guild); });
    onClick(DeleteButton, eUISoundCommon::Confirm, [guild] { makePeace(guild); });
}

SCREEN(UIGuildAlertPanel, "Popup/Guild/UIGuildAlertPanel")
HINTS(UIGuildAlertPanel,
      popup({1080, 640}, {header(title(91400030), "CloseButton"),
                          row({tabs("TabToggle", {91400052, 91400053}), space(), part("Search")}).height(52),
                          stack({well({paging<UIGuildAlertItem>("ScrollView", "Grid")}),
                                 label("EmptyLabel", 91400054).centered().tint(theme::dim)})
                              .fill()}))

void UIGuildAlertPanel::Init() {
    closeSound = "UI_CloseBtn";
    // Used when the list gets a different set of guilds. The guild event calls Refresh directly,
    // without StartOver, since it updates the set already on view.
    const Action<> showFromStart = bind(this, [this] {
        list_->StartOver();
        Refresh();
    });
    onClick(CloseButton, bind<&UIGuildAlertPanel::Close>(this));
    TabToggle->Init(int32_t(CurrentPanelType), bind(this, [this, showFromStart](int32_t tab) {
                        // The exchange stores the new tab and returns the old one, so choosing the
                        // open tab again does nothing. The list_ that showFromStart needs is
                        // created further down, so no change of tab may arrive before then.
                        if (std::exchange(CurrentPanelType, ePanelType(tab)) != ePanelType(tab))
                            showFromStart();
                    }));
    Search->mayRepeat = true;
    Search->onFound = bind(this, [this, showFromStart](const std::vector<GuildEntry>& found) {
        SearchList = found;
        showFromStart();
    });
    // A reset counts as a search that found nothing: it empties SearchList and starts the list
    // over by the same path.
    Search->onReset = bind(this, [this] { Search->onFound({}); });
    list_ = UIPaging::Create<UIGuildAlertItem>(ScrollView, Grid);
    onEvent<&UIGuildAlertPanel::Refresh>(this, GuildDataUpdateEvent);
}

void UIGuildAlertPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
}

void UIGuildAlertPanel::Refresh() {
    const bool isSearch = CurrentPanelType == ePanelType::AddAlert;
    std::vector<GuildEntry> guilds;
    if (isSearch)
        guilds = SearchList;
    else
        for (const auto& alert : UIGuildHelper::alertsInForce()) guilds.emplace_back(*alert);
    // The last argument reaches each row as isNamed, so the rows of a search offer AddButton and
    // those in force offer DeleteButton.
    list_->Show(guilds, &UIGuildAlertItem::Init, !isSearch);
    EmptyLabel->setActive(guilds.empty());
    Search->object()->setActive(isSearch);
}

}  // namespace halvard
