#pragma once

// A bar of tabs that stand in the screen's template:
//
//     ToggleTab->Init(0, bind<&UIQuestPanel::OnEventToggleTab>(this));  // takes the tab's number
//
// Among the hints: tabs("ToggleTab", {mainText, subText}).

#include <initializer_list>

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class UIToggleTab : public Component {
public:
    struct ToggleData {
        Ref<SceneObject> Button;
        Ref<SceneObject> Select;       // shown while the tab is selected
        Ref<SceneObject> SelectGroup;  // the same, if there is one
        Ref<SceneObject> NewSprite;    // badge, if there is one
        FIELDS(ToggleData, Button, Select, SelectGroup, NewSprite)
    };
    std::vector<ToggleData> ToggleDatas;
    bool IsDefaultSound = true;
    FIELDS(UIToggleTab, ToggleDatas, IsDefaultSound)

    // Selects a tab, or none with -1; the callback hears only of clicks. Without such a tab nothing happens.
    void Init(int32_t InIndex, Action<int32_t> InFunc);
    void InitNoSound(int32_t InIndex, Action<int32_t> InFunc);
    // For tabs that may be refused: a click only calls, and the screen selects the tab with VisualSet.
    void Init_NoChangeInit(int32_t InIndex, Action<int32_t> InFunc);

    void VisualSet(int32_t index);  // looks selected, nothing else
    void VisualAllOff() { VisualSet(-1); }
    void OnEventClickToggle(int32_t index);  // selects it and calls

    void SetName(int32_t index, const std::string& name);
    void ActiveTab(int32_t index, bool active);  // with a Layout on the bar the others close the gap
    void SetButtonActive(int32_t count);         // the first ones; the others hide
    void SetButtonActive(const std::vector<int32_t>& indices);
    void SetButtonActive(std::initializer_list<int32_t> indices) { SetButtonActive(std::vector(indices)); }
    void SetButtonDisable(int32_t index);  // hides it
    void SetButtonColliderActive(bool active);
    void SetNewSprite(int32_t index, bool active);
    std::vector<Ref<SceneObject>> GetButtonArr() const;

private:
    bool has(int32_t index) const { return index >= 0 && size_t(index) < ToggleDatas.size(); }
    void bindTabs(int32_t selected, Action<int32_t> call, bool selectsItself);

    Action<int32_t> call_;
};

}  // namespace halvard
