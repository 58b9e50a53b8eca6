/*
 * Runs the guild window: a row of tabs over a stack of groups, of which one shows at a time. A tap
 * goes through OnEventOnTabs, which may fetch data first, and ends in show, which makes the group
 * current and prepares it. Guild updates arrive as GuildDataUpdateEvent and reach only the current
 * group; the others catch up when show opens them. On an inter-server only the main and ranking
 * tabs can be entered.
 */
#include "client/ui/guild/window/UIGuildPanel.h"

#include "client/base/EventListner.h"
#include "client/data/UIConstants.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildRaids.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/RedDotManager.h"
#include "client/ui/guild/members/UIGuildGroup_Manager.h"
#include "client/ui/guild/quests/UIGuildGroup_Quest.h"
#include "client/ui/guild/raids/UIGuildGroup_Raid.h"
#include "client/ui/guild/storage/UIGuildGroup_Storage.h"
#include "client/ui/guild/window/UIGuildGroup_Main.h"
#include "client/ui/guild/window/UIGuildGroup_Rank.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using enum UIGuildPanel::eSubGroup;

static UiBox guildPage() {
    using namespace hint;
    constexpr uint32_t guildText = 10000017, mainText = 91400001, membersText = 91400002,
                       questsText = 91400003, storageText = 91400004, rankingText = 91400005,
                       raidsText = 91400006;
    const auto group = [](const UiBox& box, UIGuildPanel::eSubGroup place) {
        return box.as("SubGroups", int(place));
    };
    // The tab texts must keep the order of eSubGroup, because a tab's index is cast straight to a
    // group: index 3 is the storage in both.
    return page(
        title(guildText), "CloseButton",
        {tabs("ToggleTabs", {mainText, membersText, questsText, storageText, rankingText, raidsText},
              ERedDotPoints::HUD_MENU_GUILD_TAB)
             .with<Grid>(),
         stack({group(part<UIGuildGroup_Main>("Main"), Main),
                group(part<UIGuildGroup_Manager>("Manager"), Manager),
                group(part<UIGuildGroup_Quest>("Quest"), Quest),
                group(part<UIGuildGroup_Storage>("Storage"), Storage),
                group(part<UIGuildGroup_Rank>("Rank"), Rank), group(part<UIGuildGroup_Raid>("Raid"), Raid)})
             .fill()});
}

SCREEN(UIGuildPanel, "Popup/Guild/UIGuildPanel")
HINTS(UIGuildPanel, guildPage())

void UIGuildPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildPanel::Close>(this));
    // The listener is in place before the request goes out, so an update that follows from the
    // answer is not missed.
    onEvent<&UIGuildPanel::Refresh>(this, GuildDataUpdateEvent);
    UIGuildHelper::ServerGetGuildInfo();
}

void UIGuildPanel::LateInit() {
    UIPage::LateInit();
    // Both flags are read first: showTabButtons and show depend on IsInterServer, and Refresh
    // compares the leader's role with wasLeader_.
    IsInterServer = UILogic::IsInterServer();
    wasLeader_ = UIGuildHelper::IsGuildLeader();
    showTabButtons();
    ToggleTabs->Init_NoChangeInit(int32_t(CurrentGroup), bind<&UIGuildPanel::OnEventOnTabs>(this));
    // The first group is opened directly, as OnEventOnTabs ignores a tap on the group that is
    // already current.
    show(CurrentGroup);
    RedDotManager::OnEventGuildPanelOpen();
}

static bool isOpenElsewhere(UIGuildPanel::eSubGroup group) {
    return group == Main || group == Rank;
}

void UIGuildPanel::showTabButtons() {
    constexpr Color closed = rgb(83, 83, 83);
    for (size_t i = 0; i < SubGroups.size(); ++i) {
        const auto group = eSubGroup(i);
        const bool isThere = (group != Raid || UIGuildHelper::isOpenGuildRaidTab()) &&
                             (group != Quest || UIContentsDefineSetting::IsOpenContents(
                                                    eServerContentsOpenFlag::UIGuildMission));
        ToggleTabs->ActiveTab(int32_t(i), isThere);
        // A tab closed on an inter-server stays visible with a darkened label, and OnEventOnTabs
        // drops the taps on it. Tabs whose contents are not open are switched off by ActiveTab
        // instead.
        if (IsInterServer && !isOpenElsewhere(group))
            ToggleTabs->ToggleDatas[i].Button->inChildren<Label>(true)->color = closed;
    }
}

static void closeGuildPopups(const UIGuildPanel& window) {
    // The loop runs over a copy, because closing a panel can change the list of those showing. The
    // window itself has a path under Popup/Guild/ and must be skipped, or Close would call itself
    // through here without end.
    for (const auto& screen : std::vector(UIMgr::ShowingPanels()))
        if (screen && screen != &window && screenPath(screen->type()).starts_with("Popup/Guild/"))
            screen->Close();
}

void UIGuildPanel::Refresh() {
    const bool isLeader = UIGuildHelper::IsGuildLeader();
    // True only on the one refresh where the role is lost, since exchange stores the new state at
    // the same time.
    if (std::exchange(wasLeader_, isLeader) && !isLeader) closeGuildPopups(*this);  // most are for leaders
    const auto& group = SubGroups[size_t(CurrentGroup)];
    group->BaseInit(IsInterServer);
    group->Refresh();
}

void UIGuildPanel::OnEventOnTabs(int32_t inIdx) {
    const auto group = eSubGroup(inIdx);
    if (group == CurrentGroup || (IsInterServer && !isOpenElsewhere(group))) return;
    // Until this runs CurrentGroup is unchanged, so the old tab stays up and keeps receiving
    // updates while data is being fetched.
    const Action<> enter = bind(this, [this, group] { show(group); });
    RedDotManager::OnEventGuildTab(uint32_t(inIdx));
    constexpr auto coolTime = ECooltimeDefine::eCTD_GuildStorageGetTotalListCoolTimeSeconds;
    const auto storage = GuildStorageStore::instance();
    // The quest tab opens only if the answer says that the quests are there; otherwise the player
    // stays where he is.
    if (group == Quest && !UIGuildHelper::isFreshEnough(GuildStore::instance()->hasQuests, coolTime))
        return UILogic::ServerGetGuildQestInfo([enter](bool isThere) {
            if (isThere) enter();
        });
    if (group != Storage || UIGuildHelper::isFreshEnough(storage->hasStock && storage->hasSales, coolTime))
        return enter();
    // The storage needs three lists, but only the answer to the last request opens the tab.
    UIGuildHelper::ServerGuildStorageGetSellList({});
    UIGuildHelper::ServerGuildStorageGetSellHistoryList({});
    UIGuildHelper::ServerGuildStorageGetTotalList(enter);
}

void UIGuildPanel::show(eSubGroup group) {
    CurrentGroup = group;
    ToggleTabs->VisualSet(int32_t(group));
    UILogic::showOnly(SubGroups, group);
    const auto& shown = SubGroups[size_t(group)];
    // The order matters: the group gets the inter-server flag before it draws, then OnChange
    // starts its visit, and Refresh fills it from the stores.
    shown->BaseInit(IsInterServer);
    shown->OnChange(true);
    shown->Refresh();
}

void UIGuildPanel::Close() {
    closeGuildPopups(*this);
    UIPanelCloser::Leave({"UIQuestDonationPanel", "UIDeletePanel", "AddSlotPanel"});
    RedDotManager::OnEventGuildPanelClose();
    UIPage::Close();
}

}  // namespace halvard
