/*
 * Lets the player choose the members who share one currency of the guild storage, then hands the
 * choice to the calculator panel. Opening the panel or changing the tab goes through CreateItems,
 * which loads and sorts the tab's members; a tap changes only SelectGsnList and redraws through
 * Refresh. The choice is kept by member number and apart from the shown list, so it outlasts a
 * change of tab.
 */
#include "client/ui/guild/storage/UIGuildDivisonPanel.h"

#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/ui/guild/members/LegionTabs.h"
#include "client/ui/guild/storage/UIGuildStorageDivisonCalculatorPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIGuildDivisonItem, "Popup/Guild/UIGuildDivisonItem")
HINTS(UIGuildDivisonItem, memberRow(hint::icon("ToggleEffSprite", theme::tick, 24)).touchable())

static UiBox choicePage() {
    using namespace hint;
    constexpr uint32_t titleText = 91400241, allText = 91400242, divideText = 91400207, nobodyText = 91400090;
    return page(
        title(titleText), "CloseButton",
        {LegionTabs::box("ToggleTab"), memberTitles(),
         stack({well({paging<UIGuildDivisonItem>("ScrollView", "Grid")}),
                label("EmptyLabel", nobodyText).centered().tint(theme::dim)})
             .fill(),
         row({space(), button("AllSelectButton", allText), mainButton("DivisonButton", divideText)})});
}

SCREEN(UIGuildDivisonPanel, "Popup/Guild/UIGuildDivisonPanel")
HINTS(UIGuildDivisonPanel, choicePage())

void UIGuildDivisonPanel::Init() {
    IsNotOpenSleepPanel = true;
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIGuildDivisonPanel::Close>(this));
    onClick(DivisonButton, eUISoundCommon::Confirm, bind<&UIGuildDivisonPanel::OnEventDivisonButton>(this));
    onClick(AllSelectButton, eUISoundCommon::CheckBox,
            bind<&UIGuildDivisonPanel::OnEventAllSelectButton>(this));
    ToggleTab->Init(bind(this, [this] {
        // Only a change of tab starts the list over. A tap on a member redraws it through Refresh
        // without this step.
        list_->StartOver();
        CreateItems();
    }));
    list_ = UIPaging::Create<UIGuildDivisonItem>(ScrollView, Grid);
}

void UIGuildDivisonPanel::Opened(const Arguments& asked) {
    ItemId = asked.currency;
    CreateItems();
}

void UIGuildDivisonPanel::CreateItems() {
    ToggleTab->Refresh();
    members_ = ToggleTab->members();
    UIGuildHelper::sortMembers(members_, UIGuildHelper::Contribution::ThisWeek);
    Refresh();
}

void UIGuildDivisonPanel::Refresh() {
    EmptyLabel->setActive(members_.empty());
    list_->Show(members_, bind<&UIGuildDivisonPanel::ShowMember>(this));
}

void UIGuildDivisonPanel::ShowMember(UIGuildDivisonItem& row, const Rec<GuildMemberInfo>& member) {
    row.Show(*member);
    row.ToggleEffSprite->setActive(isChosen(*member));
    // The handler keeps the member's number by value, so it does not need the record to be still
    // there at the tap.
    onClick(row.object(), eUISoundCommon::CheckBox,
            bind(this, [this, gsn = *member->unit_gsn] { OnClickItem(gsn); }));
}

bool UIGuildDivisonPanel::isChosen(const GuildMemberInfo& member) const {
    return std::ranges::count(SelectGsnList, *member.unit_gsn) != 0;
}

void UIGuildDivisonPanel::OnClickItem(uint64_t member) {
    // A tap toggles: if nothing was erased the member was not chosen yet and is added. This also
    // keeps each number in the list at most once.
    if (std::erase(SelectGsnList, member) == 0) SelectGsnList.push_back(member);
    Refresh();
}

// All of this tab, or none of them if all are chosen already.
void UIGuildDivisonPanel::OnEventAllSelectButton() {
    // With two of three members chosen, the first tap adds the third and the next one removes all
    // three. In an empty tab all_of is true, but the loop has nothing to do.
    const bool areAll = std::ranges::all_of(members_, [&](const auto& member) { return isChosen(*member); });
    for (const auto& member : members_)
        if (areAll)
            std::erase(SelectGsnList, *member->unit_gsn);
        else if (!isChosen(*member))
            SelectGsnList.push_back(member->unit_gsn);
    Refresh();
}

void UIGuildDivisonPanel::OnEventDivisonButton() {
    const auto guild = GuildStore::instance();
    // Chosen members may have left the guild since the tap, so they are dropped before the test
    // for an empty choice. If nobody remains, the panel stays open.
    std::erase_if(SelectGsnList, [&](uint64_t member) { return !guild->GetGuildMemberInfo(member); });
    if (SelectGsnList.empty() || ItemId == 0) return;
    UIMgr::Open<UIGuildStorageDivisonCalculatorPanel>({ItemId, SelectGsnList});
    Close();
}

}  // namespace halvard
