/*
 * Runs a bar of tabs in which a click marks one tab and passes its number to a callback. The Init
 * variants all lead to bindTabs, which binds the buttons and marks the first selection without
 * calling. The selected number is not stored; it shows only in which Select objects are active.
 * Hiding or showing tabs goes through ActiveTab and leaves that mark alone.
 */
#include "client/widgets/parts/UIToggleTab.h"

#include "client/base/Logger.h"
#include "client/services/SoundMgr.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

void show(const Ref<SceneObject>& object, bool shown) {
    if (object) object->setActive(shown);
}

}  // namespace

COMPONENT(UIToggleTab)

void UIToggleTab::Init(int32_t InIndex, Action<int32_t> InFunc) {
    bindTabs(InIndex, std::move(InFunc), true);
}

void UIToggleTab::InitNoSound(int32_t InIndex, Action<int32_t> InFunc) {
    IsDefaultSound = false;
    Init(InIndex, std::move(InFunc));
}

void UIToggleTab::Init_NoChangeInit(int32_t InIndex, Action<int32_t> InFunc) {
    bindTabs(InIndex, std::move(InFunc), false);
}

void UIToggleTab::bindTabs(int32_t selected, Action<int32_t> call, bool selectsItself) {
    // With 3 tabs, 3 is refused before anything is bound, while a negative number passes and
    // leaves no tab marked.
    if (ToggleDatas.empty() || (selected >= 0 && !has(selected))) return;
    call_ = std::move(call);
    for (int32_t i = 0; has(i); ++i)
        onClick(ToggleDatas[size_t(i)].Button, bind(this, [this, i, selectsItself] {
                    // The flag is read at the click, so a later change still counts. Tabs that
                    // leave the selecting to their screen sound regardless of it.
                    if (IsDefaultSound || !selectsItself) SoundMgr::PlayUISound(eUISoundCommon::Tab);
                    selectsItself ? OnEventClickToggle(i) : call_(i);
                }));
    VisualSet(selected);
}

void UIToggleTab::VisualSet(int32_t index) {
    for (int32_t i = 0; has(i); ++i) {
        show(ToggleDatas[size_t(i)].Select, i == index);
        show(ToggleDatas[size_t(i)].SelectGroup, i == index);
    }
}

void UIToggleTab::OnEventClickToggle(int32_t index) {
    VisualSet(index);
    // A number outside the bar has cleared all marks by now, but nobody is called.
    if (has(index)) call_(index);
}

void UIToggleTab::SetName(int32_t index, const std::string& name) {
    if (!has(index)) return;
    for (const auto& label : ToggleDatas[size_t(index)].Button->allInChildren<Label>(true))
        label->setText(name);
}

void UIToggleTab::ActiveTab(int32_t index, bool active) {
    if (!has(index)) return;
    const auto& button = ToggleDatas[size_t(index)].Button;
    show(button, active);
    if (const auto layout = object()->get<Layout>()) {
        // Each button needs a parent of its own here: if that were the bar, hiding one tab would
        // hide them all. The switch comes before reposition so that the new layout can take it
        // into account.
        button->parent()->setActive(active);
        layout->reposition();
    }
}

void UIToggleTab::SetButtonActive(int32_t count) {
    // Too large a count changes nothing. With 4 tabs, 2 shows tabs 0 and 1 and hides 2 and 3.
    if (count > int32_t(ToggleDatas.size())) return Logger::Error(" 잘못된 크기값을 주었다");
    for (int32_t i = 0; has(i); ++i) ActiveTab(i, i < count);
}

void UIToggleTab::SetButtonActive(const std::vector<int32_t>& indices) {
    // Hiding all first means that tabs missing from the list stay hidden.
    SetButtonActive(0);
    for (int32_t index : indices) ActiveTab(index, true);
}

void UIToggleTab::SetButtonDisable(int32_t index) {
    if (!has(index)) return Logger::Error(" 잘못된 크기값을 주었다");
    ActiveTab(index, false);
}

void UIToggleTab::SetButtonColliderActive(bool active) {
    for (const ToggleData& data : ToggleDatas)
        if (auto area = data.Button->get<TouchArea>()) area->setEnabled(active);
}

void UIToggleTab::SetNewSprite(int32_t index, bool active) {
    if (has(index)) show(ToggleDatas[size_t(index)].NewSprite, active);
}

std::vector<Ref<SceneObject>> UIToggleTab::GetButtonArr() const {
    std::vector<Ref<SceneObject>> buttons;
    for (const ToggleData& data : ToggleDatas) buttons.push_back(data.Button);
    return buttons;
}

}  // namespace halvard
