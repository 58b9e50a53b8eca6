/*
 * Lists the skills and keeps track of the one selected, whose details appear in a second window
 * beside the list. SelectSkillTid is the one source of truth: a tap or the close button of the
 * details changes it, and Refresh then brings the items, the quick slot data and SubPanel into
 * line with it. The quick slots learn of the selection through shared global data and an event,
 * not through a call from here.
 */
#include "client/ui/skills/UISkillPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/store/SkillStore.h"
#include "client/services/RedDotManager.h"
#include "client/ui/skills/UISkillItem.h"
#include "client/ui/skills/UISkillSubPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"

namespace halvard {

static UiBox skillScreen() {
    using namespace hint;
    constexpr uint32_t skillsText = 91190010;
    constexpr float width = 484, sideWidth = 350;
    constexpr float height = 516, sideHeight = 616;  // the buttons of battle stay free below them
    const UiBox skills = column("TweenObject_Skill", {header(title(skillsText), "CloseButton"),
                                                      scroll("ScrollView", {list<UISkillItem>("Grid", 2)})})
                             .size(width, height)
                             .pad(18, 16)
                             .gap(10)
                             .look(theme::window)
                             .touchable();
    const UiBox details = part("SubPanel").as("TweenObject_SubPanel").size(sideWidth, sideHeight);
    // The details lie to the left of the list and have further to go to the edge: their offset is
    // 484 + 350 = 834, while the list needs just its own 484.
    return anchored("Anchor_TR", Pivot::TopRight,
                    {row({sliding(details, {width + sideWidth, 0}),
                          column({sliding(skills, {width, 0}), space()})})
                         .gap(4)})
        .pad(8);
}

SCREEN(UISkillPanel, "Popup/Skill/UISkillPanel")
HINTS(UISkillPanel, skillScreen(), set(&UISkillPanel::closeDelayTime, slideTime))

void UISkillPanel::Init() {
    closeSound = "UI_CloseBtn";
    easedParts = {TweenObject_Skill, TweenObject_SubPanel};
    onClick(CloseButton, bind<&UISkillPanel::DelayedClose>(this));
    // This button closes the details alone. Clearing the selection is enough, as Refresh hides
    // SubPanel when the tid is 0.
    onClick(SubPanel->CloseButton, eUISoundCommon::Close, bind(this, [this] {
                SelectSkillTid = 0;
                Refresh();
            }));
    onEvent<&UISkillPanel::Refresh>(this, SkillDataUpdateEvent);
}

void UISkillPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
    fire(ForcePressSlotStop);
}

void UISkillPanel::onEnable() {
    GlobalData::instance().QuickSlotData.SetShowingPanel(eShowingPanel::Skill);
}

void UISkillPanel::onDisable() {
    QuickSlotGlobalData& quickSlots = GlobalData::instance().QuickSlotData;
    // Another panel may have put its own value here in the meantime, and that one must survive, so
    // only our own is taken back.
    if (quickSlots.GetShowingPanel() == eShowingPanel::Skill) quickSlots.SetShowingPanel(eShowingPanel::None);
}

Ref<UISkillItem> UISkillPanel::GetSkillItem(uint32_t skillTid) const {
    for (const auto& item : Grid->GetItemList<UISkillItem>())
        if (item->GetSkillTid() == skillTid) return item;
    return nullptr;
}

void UISkillPanel::Refresh() {
    const auto skills = GetSkillList();
    const auto items = Grid->Refresh<UISkillItem>(skills.size());
    for (size_t i = 0; i < items.size(); ++i) {
        items[i]->Init(skills[i]);
        const uint32_t tid = items[i]->GetSkillTid();
        items[i]->SetSelect(tid == SelectSkillTid);
        // The tid is captured by value because the loop's variables are gone when the tap comes.
        // The tap on the picture inside the item is a separate one, bound by the item itself.
        onClick(items[i]->object(), bind(this, [this, tid] { OnEventSelectItem(tid); }));
    }
    // Has to follow the loop, since the selected item is searched for by the tids that Init has
    // just set.
    UpdateSelectItem();
    SubPanel->SetActiveGroup(SelectSkillTid != 0);
    if (SelectSkillTid) SubPanel->Show(SelectSkillTid);
}

void UISkillPanel::UpdateSelectItem() {
    const auto selected = GetSkillItem(SelectSkillTid);
    // With nothing selected, or a tid that is not listed, the first value is false, so the rest is
    // not offered to a slot.
    GlobalData::instance().QuickSlotData.QuickSlotItemData = {
        selected && selected->IsQuickSlotUse(), SelectSkillTid, eQuickSlotType::eQuickSlotType_Skill};
    fire(ShowingPanelUpdateEvent);
}

void UISkillPanel::OnEventSelectItem(uint32_t skillTid) {
    SkillStore::instance()->LastUseSkillTid = skillTid;
    // A second tap on the same skill lets go of it: with 41 selected, a tap on 41 gives 0 and a
    // tap on 52 gives 52.
    SelectSkillTid = SelectSkillTid == skillTid ? 0 : skillTid;
    SoundMgr::PlayTableSound("UI_Tab", eSoundLayer::All);
    // Done before Refresh, which sets up the red dots of the items again.
    RedDotManager::RemoveEventAction(ERedDotEvents::NEW_SKILL_LEARN, ERedDotPoints::HUD_SKILL_ITEM, skillTid);
    Refresh();
}

}  // namespace halvard
