/*
 * Puts the missions and the growth quests of the guild on one page with two sub-tabs.
 * CurrentSubTabs selects both the marked tab and the visible group; a tap changes it, tells the
 * new group through OnChange and then refreshes. Refresh passes on to the visible group alone.
 */
#include "client/ui/guild/quests/UIGuildGroup_Quest.h"

#include "client/game/rules/guild/GuildQuests.h"
#include "client/ui/guild/quests/UIGuildQuestGroup_Growth.h"
#include "client/ui/guild/quests/UIGuildQuestGroup_Mission.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

static UiBox questsPage() {
    using namespace hint;
    constexpr uint32_t missionsText = 91400301, growthText = 91400302, noticeText = 10004784;
    const auto named = [](size_t place, uint32_t text, GuildQuestType type) {
        // The badge ids run against the tab places: missions sit at place 0 with id 1, growth at
        // place 1 with id 0.
        const uint64_t id = type == GuildQuestType::Mission;  // of the badge
        return tab(place, {caption(text).centered(), badge(ERedDotPoints::HUD_MENU_GUILD_TAB_SUBTAB, id)});
    };
    return column({row({row("SubTabs", {named(0, missionsText, GuildQuestType::Mission),
                                        named(1, growthText, GuildQuestType::Growth)})
                            .gap(4)
                            .size(360, 42),
                        caption(noticeText).font(theme::smallFont).tint(theme::dim).right()}),
                   stack({part<UIGuildQuestGroup_Mission>("Missions").as("SubGroups"),
                          part<UIGuildQuestGroup_Growth>("Growth").as("SubGroups")})
                       .fill()});
}

COMPONENT(UIGuildGroup_Quest)
HINTS(UIGuildGroup_Quest, questsPage())

void UIGuildGroup_Quest::Init() {
    const bool hasMissions = !UIGuildHelper::guildQuests(GuildQuestType::Mission).empty(),
               hasGrowth = !UIGuildHelper::guildQuests(GuildQuestType::Growth).empty();
    // This has to come before SubTabs->Init, which takes the starting tab from CurrentSubTabs.
    if (!hasMissions) CurrentSubTabs = eSubTabs::GuildGrowth;
    SubTabs->Init(int32_t(CurrentSubTabs), bind<&UIGuildGroup_Quest::OnEventTabButton>(this));
    SubTabs->ActiveTab(0, hasMissions);
    SubTabs->ActiveTab(1, hasGrowth);
}

void UIGuildGroup_Quest::OnEventTabButton(int32_t inIdx) {
    // Stores the new tab and compares the old one in a single step. From 0, a tap on 1 goes on; a
    // second tap on 1 stops here, so the group keeps its choice.
    if (std::exchange(CurrentSubTabs, eSubTabs(inIdx)) == eSubTabs(inIdx)) return;
    SubGroups[size_t(inIdx)]->OnChange(true);
    Refresh();
}

void UIGuildGroup_Quest::Refresh() {
    UILogic::showOnly(SubGroups, CurrentSubTabs);
    const auto& shown = SubGroups[size_t(CurrentSubTabs)];
    // The group gets IsInterServer before it refreshes, so that its content is built with the
    // current value.
    shown->BaseInit(IsInterServer);
    shown->Refresh();
}

}  // namespace halvard
