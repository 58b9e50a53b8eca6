/*
 * Sorts the dungeons that the store holds under their tabs and shows one of two inner panels: the
 * ordinary dungeons of a tab, or the infinity tower. LateInit first asks for a fresh list if the
 * last request is long enough ago, then SetDungeonInfo builds the tabs, and from there OnClickTab
 * switches the panels. InfinityTowerIndex and PrevTab link these steps: one tells which tab is the
 * tower, the other where to return when the tower is refused.
 */
#include "client/ui/dungeons/DungeonPanel.h"

#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/dungeons/DungeonCalls.h"
#include "client/game/rules/quests/UIQuestHelper.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/quests.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/dungeons/InfinityTowerPanel.h"
#include "client/ui/dungeons/TimeLimitDungeons.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t dungeonsTitle = 10000038;

SCREEN(DungeonPanel, "Popup/Dungeon/DungeonPanel")
HINTS(DungeonPanel, page(title(dungeonsTitle), "DungeonClose",
                         {row({scrollingTabs("MainTab").fill(2), note("DungeonDesc").right()}),
                          stack({part("TimeLimitDungeonPanelinfo").over().hidden(),
                                 part("InfinityTowerPanelInfo").over().hidden()})
                              .fill()}))

void DungeonPanel::Init() {
    onClick(DungeonClose, eUISoundCommon::Close, bind<&DungeonPanel::Close>(this));
}

void DungeonPanel::LateInit() {
    constexpr uint32_t secondsBetweenRequests = 10;
    UIPage::LateInit();
    UIQuestHelper::SendQuestProgress(eQuestCompleteType::eQuestCompleteType_OpenDungeonUI);
    // Cuid is part of the key, so the waiting time of one does not hold back the request of
    // another.
    const auto key = std::to_string(*NetData::instance()->MainUserInfo->Cuid) + "_DungeonPanel";
    // Too soon for another request, so the tabs are built from the list already in the store.
    if (!UILogic::GetRefreshTime(secondsBetweenRequests, key).isFlag) return SetDungeonInfo();
    // The bool of the answer is not looked at; the tabs are built from the store either way.
    UILogic::UnitDungeonInfoList(bind(this, [this](bool) { SetDungeonInfo(); }));
}

void DungeonPanel::SetDungeonInfo() {
    constexpr uint8_t infinityTower = 4;  // DungeonType
    std::map<int32_t, std::string> names;
    // Everything is collected anew, so a second call doesn't add the same dungeons twice.
    DungeonTabInfos.clear();
    InfinityTowerIndex = PrevTab = -1;
    for (const auto& record : DungeonStore::instance()->m_DungeonInfoList) {
        const auto dungeon = LowDataMgr::GetDungeonInfoInfo(record->uiDungeonTID);
        if (!dungeon || record->bIsDungeonLock || dungeon->DungeonCategory == 0) continue;
        const auto tab = int32_t(dungeon->DungeonUITap);
        // Several dungeons can share a tab. emplace keeps the name that came first, and the map
        // puts the tabs in rising order of their numbers.
        names.emplace(tab, GetLocale(dungeon->DungeonUITapName));
        // The tower gets a tab name like the others but no entry in DungeonTabInfos, so the
        // fallback in OnClickTab can't pick it.
        if (dungeon->DungeonType == infinityTower)
            InfinityTowerIndex = tab;
        else
            DungeonTabInfos[tab].push_back(dungeon);
    }
    std::vector<UIDynamicTab::TabInfo> tabs;
    for (const auto& [tab, name] : names) tabs.push_back({tab, name});
    // On an inter-server the wish for the tower is dropped here, and -1 is passed as if nothing
    // had been asked for.
    const bool opensTower = at(parameters, 0).get<bool>() && !UILogic::IsInterServer();
    MainTab->Init(tabs, bind<&DungeonPanel::OnClickTab>(this), opensTower ? InfinityTowerIndex : -1);
    MainTab->SetReddotObject(ERedDotPoints::HUD_MENU_DUNGEON_TAB);
    // Goes through the tab items, so the tabs must have been built by MainTab->Init.
    colorTowerTab();
}

void DungeonPanel::colorTowerTab() const {
    for (const auto& tab : MainTab->GetItemList())
        if (tab->GetTabIndex() == InfinityTowerIndex)
            tab->TabNameLabel->color = UILogic::IsInterServer() ? rgb(83, 83, 83) : rgb(182, 182, 182);
}

void DungeonPanel::OnClickTab(int32_t tab) {
    constexpr uint32_t notOnThisServer = 19099928, aboutDungeons = 10005157;
    const bool isTower = tab == InfinityTowerIndex;
    if (isTower && UILogic::IsInterServer()) {
        refuseWith(notOnThisServer);
        // The tower can be the first tab clicked, with nothing to go back to. Then the lowest
        // ordinary tab is taken: with dungeons on tabs 1 and 2 and the tower on 3, that is 1.
        if (PrevTab < 0 && !DungeonTabInfos.empty()) PrevTab = DungeonTabInfos.begin()->first;
        // Both panels are still as they were, since the switch comes further down. If there is no
        // ordinary tab either, -1 is activated.
        return PrevTab < 0 ? MainTab->UIActiveTab(-1) : MainTab->OnEventEnable(PrevTab);
    }
    // Set only after the refusal above, so PrevTab never names a tab that was refused.
    PrevTab = tab;
    TimeLimitDungeonPanelinfo->object()->setActive(!isTower);
    InfinityTowerPanelInfo->object()->setActive(isTower);
    DungeonDesc->setText(isTower ? "" : GetLocale(aboutDungeons));
    isTower ? InfinityTowerPanelInfo->Init() : TimeLimitDungeonPanelinfo->Init(tab, DungeonTabInfos[tab]);
}

void DungeonPanel::Close() {
    RedDotManager::OnEventDungeonPanelClose();
    UIPage::Close();
}

}  // namespace halvard
