/*
 * Fills a popup with two pages for one boss, its skills and its drops, and switches between them.
 * Opened does the work each time: it picks the first tab, fills both pages whichever is in front,
 * and then shows one. The tab's number doubles as the index of its page, so the tab captions, the
 * pages in the layout and the Tab enum must keep the same order. A missing boss is allowed and
 * leaves the name and the skills empty.
 */
#include "client/ui/dungeons/FieldBossRewardPanel.h"

#include "client/data/Codes.h"
#include "client/data/Locale.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/ui/dungeons/CoreDrops.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t skillsText = 91320011, rewardsText = 91320012;

COMPONENT(FieldBossSkillItem)
HINTS(FieldBossSkillItem,
      row({stack({picture("IconSprite", 56)}).size(64).look(theme::slot),
           column({label("NameLabel").tint(theme::gold), note("ContentsLabel").lines(2)}).gap(0).centered()})
          .width(760)
          .pad(10, 8)
          .look(theme::raised))

void FieldBossSkillItem::OnInit(uint32_t skillTid) {
    const auto skill = LowDataMgr::GetSkillInfoInfo(skillTid);
    // A text id of 0 means that there is no text, and is not looked up.
    const auto text = [](uint32_t tid) { return tid ? GetLocale(tid) : std::string(); };
    NameLabel->setText(skill ? text(skill->SkillName) : "");
    ContentsLabel->setText(skill ? text(skill->SkillDes) : "");
    // The table writes "None" for a skill without an icon, which is treated like a missing skill.
    showSprite(IconSprite, skill && skill->Icon != "None" ? skill->Icon : "");
}

SCREEN(FieldBossRewardPanel, "Popup/Dungeon/FieldBossRewardPanel")
HINTS(FieldBossRewardPanel,
      popup({820, 580},
            {header(title("NameLabel"), "CloseButton"), tabs("Tabs", {skillsText, rewardsText}),
             stack({scroll("SkillView", {list<FieldBossSkillItem>("SkillList")}).as("Pages"),
                    coreDrops("RewardList", 2).as("Pages")})
                 .fill()},
            "CloseButton2"))

void FieldBossRewardPanel::Init() {
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Close, bind<&FieldBossRewardPanel::Close>(this));
}

void FieldBossRewardPanel::Opened(const Arguments& asked) {
    const auto& boss = asked.boss;
    const Tab tab = asked.onlyRewards ? Rewards : Skills;
    // With onlyRewards set the skills tab is switched off, and tab above already points at the
    // rewards, so the popup does not start on a tab that is off.
    Tabs->ActiveTab(Skills, !asked.onlyRewards);
    NameLabel->setText(boss ? GetLocale(boss->Name) : "");
    // Pattern 0, from the table or for want of a boss, gives an empty list without a lookup.
    const uint32_t pattern = boss ? boss->AIPattern : 0;
    SkillList->Show(pattern ? LowDataMgr::GetMonsterSkillTIDList(pattern) : std::vector<uint32_t>(),
                    &FieldBossSkillItem::OnInit);
    RewardList->Show(boss);
    Tabs->Init(tab, bind<&FieldBossRewardPanel::SetActiveTab>(this));
    // The page is set here as well, so the right one shows whether or not Init reports the first
    // tab.
    SetActiveTab(tab);
}

void FieldBossRewardPanel::SetActiveTab(int32_t tab) {
    UILogic::showOnly(Pages, tab);
}

}  // namespace halvard
