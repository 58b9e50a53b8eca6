#pragma once

// Opens, stacks, finds and leaves screens:
//
//     UIMgr::Open<UIDeletePanel>({item, count});
//     if (auto inventory = UIMgr::GetUI<InventoryPanel>()) inventory->RefreshCurrentUIPaging();
//
// A screen that is already there, shown or hidden, is shown again with the new arguments. A fresh one reads
// its arguments before its first frame, so that the caller can still shape it.

#include "client/base/Event.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "engine/ui/DefaultTemplate.h"

namespace halvard {

class UiCamera;
class UiRoot;

EVENT(ScreensReset)  // at a reconnect and at logout: what still waits to be shown is out of date

namespace UIMgr {

// Bundles
inline constexpr std::string_view UIPrefabName = "ui_prefabs";
inline constexpr std::string_view UIAtlasPrefabName = "ui_atlases";
inline constexpr std::string_view UITexturesPrefabName = "ui_textures";

// By the path or the name of its template; none, with a line in the log, if there is no such screen. It is
// the one way to open a screen, whether its template is packaged with the client or comes from the bundle.
Ref<UIBasePanel> Open(std::string_view path, PrevReturnType prevState = PrevReturnType::None, Args args = {});
template <class T>
Ref<T> Open(PrevReturnType prevState = PrevReturnType::None, ArgumentsOf<T> arguments = {});
template <class T>
Ref<T> Open(ArgumentsOf<T> arguments) {
    return Open<T>(PrevReturnType::None, std::move(arguments));
}

// The screen of this class that is listed, shown or hidden. Only shown ones, listed or not, are found by
// findOne<T>().
template <class T>
Ref<T> GetUI();
Ref<UIBasePanel> GetUI(std::string_view name);
template <class T>
std::vector<Ref<T>> FindAllInShowing();
template <class T>
bool isFindWithPanel() {
    return bool(findOne<T>());
}
// The object's name of a screen: the last part of its path in lower case.
std::string NameOf(std::string_view path);
// The first object on or below one, hidden ones too, with this name or whose path ends so: "Top/Label".
Ref<SceneObject> FindElement(const Ref<SceneObject>& root, std::string_view name);

// All listed screens, the front first; hidden ones too.
const std::vector<Ref<UIBasePanel>>& ShowingPanels();
// The front screen that the player sees and can go back from: no popup, and not shown beside others.
Ref<UIBasePanel> GetFirstUI(const UIBasePanel* other = nullptr);
bool isShowingEndpanel();  // that is the HUD
// Some shown screen keeps the device from going to sleep mode.
bool IsNotOpenSleepPanel();

// Places in the list; screens stay where they are drawn.
void SetLastDepth(UIBasePanel& screen);
void ChangeDepth(std::string_view owner, std::string_view target);  // they swap; by their names

// Leaves the front screen in the way that it asks for, or asks whether to quit.
void Prev(int depth = 1);
// Hides the front screen and shows the one before it again, whatever the front one asks for.
void SetPrev();
// The device's back key, which does nothing while the client is busy.
void OnBackKey();
inline bool IsEscape = false;  // the back key works

// But for parts of the HUD, and for screens of one class.
void OnCloseAllPanel(bool (*stays)(const Ref<UIBasePanel>&) = nullptr);
template <class T>
void OnCloseAllPanel() {
    OnCloseAllPanel([](const Ref<UIBasePanel>& screen) { return bool(cast<T>(screen)); });
}
// Destroys the screens of these kinds (a mask of UIType) without closing them, but for the loading screen and
// those that are only hidden.
void Clear(int types);
void TotalReset();        // at logout: everything goes and the root is made anew
void ReconnectUIReset();  // after a reconnect
void UIShutDown();        // leaves only the HUD

// An object of a template, for what is no screen or is kept beside them; none if there is no such template.
Ref<SceneObject> MakeObject(std::string_view path, Ref<SceneObject> parent = nullptr);
void DestroyObject(const Ref<SceneObject>& object);  // at once, and lets go of its template

Ref<UiRoot> Root();
Ref<UiCamera> UICamera();
void OnCamera(bool enable);  // switched off, no screen is drawn or touched
// The objects below which screens lie, for what has to lie among them.
Ref<SceneObject> RootOf(UIType type);

// On a screen narrower than the design the UI then keeps its whole width, without black bars.
inline bool IgnoreLetterBox = false;
void RefreshUIRoot();  // for roots that were made or shown since the screen's size changed

// Called by the screens themselves.
void AddUI(UIBasePanel& screen);        // at the first start: gives it its place
void RemoveUI(UIBasePanel& screen);     // when it is destroyed
void OnShowPanel(UIBasePanel& screen);  // to the front

}  // namespace UIMgr

template <class T>
Ref<T> UIMgr::Open(PrevReturnType prevState, ArgumentsOf<T> arguments) {
    return cast<T>(Open(screenPath(classInfo<T>()), prevState, argsFor<T>(std::move(arguments))));
}

template <class T>
Ref<T> UIMgr::GetUI() {
    for (const auto& screen : ShowingPanels())
        if (auto found = cast<T>(screen)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> UIMgr::FindAllInShowing() {
    std::vector<Ref<T>> all;
    for (const auto& screen : ShowingPanels())
        if (auto found = cast<T>(screen)) all.push_back(found);
    return all;
}

}  // namespace halvard
