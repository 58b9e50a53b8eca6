#pragma once

// Opens, stacks, finds and leaves screens:
//
//     UIMgr::Open<UIDeletePanel>(PrevReturnType::None, {item, count});
//     if (auto inventory = UIMgr::GetUI<InventoryPanel>()) inventory->Refresh();
//
// A screen that is already there, shown or hidden, is shown again with the new arguments. A fresh one reads
// its arguments before its first frame, so that the caller can still shape it.

#include "client/ui/UIBasePanel.h"
#include "engine/core/NotBuilt.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

class UiRoot;

namespace UIMgr {

// By the path or the name of its template; none, with a line in the log, if there is no such screen.
Ref<UIBasePanel> Open(std::string_view path, PrevReturnType prevState = PrevReturnType::None, Args args = {});
template <class T>
Ref<T> Open(PrevReturnType prevState = PrevReturnType::None, Args args = {});

// The screen of this class that is listed, shown or hidden.
template <class T>
Ref<T> GetUI();
Ref<UIBasePanel> GetUI(std::string_view name);
// The object's name of a screen: the last part of its path in lower case.
std::string NameOf(std::string_view path);

// All listed screens, the front first; hidden ones too.
const std::vector<Ref<UIBasePanel>>& ShowingPanels();
// The front screen that is no popup and not shown beside others.
Ref<UIBasePanel> GetFirstUI(const UIBasePanel* other = nullptr);
// Some shown screen keeps the device from going to sleep mode.
bool IsNotOpenSleepPanel();

// Leaves the front screen, or asks whether to quit.
void Prev(int depth = 1);
// The same by the device's back key, which does nothing while the client is busy.
void OnBackKey();
inline bool IsEscape = false;  // the back key works

void OnCloseAllPanel(const ClassInfo* except = nullptr);
// Destroys the screens of these kinds (a mask of UIType), but for the loading gauge and those that are only
// hidden.
void Clear(int types);
void TotalReset();        // at logout: everything goes and the root is made anew
void ReconnectUIReset();  // after a reconnect
void UIShutDown();        // leaves only the HUD

// An object of a template, for what is no screen or is kept beside them; none if there is no such template.
Ref<SceneObject> MakeObject(std::string_view path, Ref<SceneObject> parent = nullptr);

Ref<UiRoot> Root();
// The objects below which screens lie, for what has to lie among them.
Ref<SceneObject> RootOf(UIType type);

// Called by the screens themselves.
void AddUI(UIBasePanel& screen);        // at the first start: gives it its place
void RemoveUI(UIBasePanel& screen);     // when it is destroyed
void OnShowPanel(UIBasePanel& screen);  // to the front

}  // namespace UIMgr

template <class T>
Ref<T> UIMgr::Open(PrevReturnType prevState, Args args) {
    const std::string_view path = screenPath(classInfo<T>());
    if (path.empty()) NOT_BUILT(classInfo<T>().name);
    return cast<T>(Open(path, prevState, std::move(args)));
}

template <class T>
Ref<T> UIMgr::GetUI() {
    for (const auto& screen : ShowingPanels())
        if (auto found = cast<T>(screen)) return found;
    return nullptr;
}

}  // namespace halvard
