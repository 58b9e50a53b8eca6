/*
 * Lays out the equipment tab and switches between its four pages, by the sub tabs or by a drag
 * across the character. Each way ends in ShowSubTab, which keeps the remembered tab, the marked
 * tab and the visible page in step. A drag passes over the relics page while neither of its two
 * contents is open.
 */
#include "client/ui/character/CharacterInfoGroup_Equip.h"

#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/ui/character/CharacterInfoSubGroup_Pet.h"
#include "client/ui/character/PresetBar.h"
#include "client/ui/character/UIRenderCamera_Character.h"
#include "client/ui/character/WornPages.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox equipmentLayout() {
    using namespace hint;
    constexpr uint32_t gearText = 10000166, jewelryText = 10000155, relicsText = 91230012,
                       cardsText = 91230013;
    // Each tab takes its position as its number, so the order of the texts must match eSubTab, and
    // so must the order of the pages below.
    UiBoxes subTabs;
    for (uint32_t text : {gearText, jewelryText, relicsText, cardsText})
        subTabs.push_back(tab(subTabs.size(), {caption(text).font(theme::smallFont).centered()}));
    const auto page = [](const UiBox& box) { return box.as("SubGroups").over().hidden(); };
    return column({row("SubTabs", subTabs).height(38).gap(3).with<Grid>(),
                   stack({texture("CharacterTexture").with<CharacterPicture>().over(),
                          stack("DragObject").touchable().over(),
                          page(part<CharacterInfoSubGroup_Equip>("Equipment")),
                          page(part<CharacterInfoSubGroup_Accessory>("Accessories")),
                          page(part<CharacterInfoSubGroup_Relics>("Relics")),
                          page(part<CharacterInfoSubGroup_Pet>("Cards"))})
                       .fill(),
                   part<PresetBar>("PresetBar")})
        .gap(10);
}

COMPONENT(CharacterInfoGroup_Equip)
HINTS(CharacterInfoGroup_Equip, equipmentLayout())

static bool isOpenRelicContents() {
    using enum eServerContentsOpenFlag;
    return UIContentsDefineSetting::IsOpenContents(HolyRelic) ||
           UIContentsDefineSetting::IsOpenContents(Relic);
}

void CharacterInfoGroup_Equip::onWake() {
    SubTabs->Init(0, bind(this, [this](int32_t tab) { ShowSubTab(eSubTab(tab)); }));
    onDragStart(DragObject, bind(this, [this](const Ref<SceneObject>&) { DragVec2 = {}; }));
    // Movements replace each other and are not summed, so the end of the drag is judged by the
    // last one alone.
    onDrag(DragObject, bind(this, [this](const Ref<SceneObject>&, Vec2 by) { DragVec2 = by; }));
    onDragEnd(DragObject, bind(this, [this](const Ref<SceneObject>&) { OnDragEnd(); }));
}

void CharacterInfoGroup_Equip::Refresh() {
    // Checked on each refresh, so the tab follows the contents as they open or close.
    SubTabs->ActiveTab(int32_t(eSubTab::Relics), isOpenRelicContents());
    ShowSubTab(tab_);
}

void CharacterInfoGroup_Equip::ShowSubTab(eSubTab tab) {
    tab_ = tab;
    // Needed because a drag or a refresh changes the page without a touch on the tab itself.
    SubTabs->VisualSet(int32_t(tab));
    showPage(SubGroups, size_t(tab));
    CharacterTexture->object()->setActive(tab != eSubTab::Pet);
}

void CharacterInfoGroup_Equip::OnEventTabChaing(int step) {
    int next = int(tab_) + step;
    // Steps once more in the same direction: forward from Accessory lands on Pet, back from Pet on
    // Accessory.
    if (eSubTab(next) == eSubTab::Relics && !isOpenRelicContents()) next += step;
    // The pages do not wrap round; a step beyond either end is ignored.
    if (next >= 0 && size_t(next) < SubGroups.size()) ShowSubTab(eSubTab(next));
}

// Whatever does not clearly go to the right turns the pages forward.
void CharacterInfoGroup_Equip::OnDragEnd() {
    const float right = std::exchange(DragVec2, Vec2(0)).x;
    // A last movement of 5 goes one page back; -5 or 0 goes one page on.
    if (right != 1) OnEventTabChaing(right > 1 ? -1 : 1);
}

}  // namespace halvard
