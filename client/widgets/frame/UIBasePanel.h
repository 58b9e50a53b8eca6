#pragma once

// The base of every screen and popup:
//
//     struct UIDeletePanel : UIBasePanel {
//         Ref<Label> CurrentValueLabel;
//         Ref<SceneObject> DeleteButton;
//         FIELDS(UIDeletePanel, CurrentValueLabel, DeleteButton)
//
//         void Init() override { onClick(DeleteButton, bind<&UIDeletePanel::Close>(this)); }   // once
//
//         struct Arguments {  // what Open takes
//             ItemObject thing;
//             uint32_t count = 1;
//         };
//         void Opened(const Arguments& asked) { CurrentValueLabel->setText(std::to_string(asked.count)); }
//     };
//
// Opened is called at each opening, after LateInit, but not when the player comes back to the screen. One
// without Arguments overrides LateInit instead.
//
// A hidden screen lives on and is shown again by the next opening; a closed one is destroyed. It may close
// itself in the middle of its own handler and go on reading its fields.

#include <vector>

#include "engine/objects/Action.h"
#include "engine/objects/Arg.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

// What becomes of a screen when the player goes back from it. A hidden one lies behind all others, and can
// still be gone back to.
//
// An opening takes one, too, for the page in front: Hide hides it, Close closes it, all others leave it.
enum class PrevReturnType {
    Not,               // it stays: it has gone back itself, or must not be left
    Hide,              // hidden
    None,              // hidden, and the page behind it comes
    HideAndLastDepth,  // as Hide
    HideEnvetReady,    // as None, but the page behind waits until this one is gone from view
    HideAndNotShow,    // as Not
    Close,             // closed, and the page behind it comes
    PrevOpenPanel,     // closed after its OnShowPrevPanel, which opens what comes
    SimpleClose,       // closed
};
NAMES(PrevReturnType, Not, Hide, None, HideAndLastDepth, HideEnvetReady, HideAndNotShow, Close, PrevOpenPanel,
      SimpleClose)

namespace UIMgr {

enum class UIType { System = 1, Default = 2, Free = 4 };
NAMES(UIType, System, Default, Free)

enum class ShowOption {
    Next,         // waits until no other screen of its kind shows
    Immediately,  // comes to the front
    Ignore,       // shows beside the others: the back key never sees it
};
NAMES(ShowOption, Next, Immediately, Ignore)

}  // namespace UIMgr

enum class CallBackConditionType { Immediately, Close };
enum class CallBackConditionFunction {
    OnCloseHUDFrondPanels,
    OnCloseHudFrontSimple,
    OnCloseEventCondition,
    OnCloseNpcFunction,
    OnCloseToolTip,
    OnOpenTargetSelect,
    OnCloseTargetSelect,
    OnCloseLogout
};

class UIBasePanel : public Component {
public:
    // Set by templates.
    bool Managed = true;    // listed, and so found by Open and the back key
    bool Popup = false;     // never left by the back key
    bool NotClear = false;  // only hidden when all screens are cleared
    UIMgr::UIType UIType = UIMgr::UIType::Default;
    UIMgr::ShowOption ShowOption = UIMgr::ShowOption::Immediately;
    int Depth = 0;             // towards the player, on top of its place in the stack
    int ZThickness = 10;       // room until the next screen in front
    float closeDelayTime = 0;  // seconds, for DelayedHide and DelayedClose
    FIELDS(UIBasePanel, Managed, Popup, NotClear, UIType, ShowOption, Depth, ZThickness, closeDelayTime)

    // The screen whose onShow, onHide or onClose runs. Screens that it opens or leaves run none of theirs.
    inline static Ref<UIBasePanel> current;

    using Callbacks = std::vector<Action<>>;
    Callbacks onShow, onHide, onClose;
    Callbacks OnCloseEventCBList;  // once, at the next hide or close
    Action<> HideSuccessCB;        // once, after the next hide

    // What the last opening was given, for screens without Arguments; empty when the player came back.
    Args parameters;
    PrevReturnType prevPanelState = PrevReturnType::Not;
    bool IsOpen = false;
    bool LateInitLode = false;         // it has read its arguments at least once
    bool IsNotOpenSleepPanel = false;  // sleep mode waits while this one shows
    bool IsMutePrev = false;           // counts as no open screen for the back key
    bool LeavesPlayerFree = false;     // while it shows, windows may come that he has not asked for
    bool IsPartOfHud = false;          // stays when all others are closed
    bool IsLoadingScreen = false;      // stays when all others are cleared
    bool NotReused = false;            // each opening makes another one, so that no question is lost
    bool NotBaseLogic = false;         // set before the first start: neither listed nor initialised by it

    // Set in Init.
    std::string closeSound;                    // of Close, by its key in the table
    std::vector<Ref<SceneObject>> easedParts;  // come in at each opening; the delayed ways out send them back

    void Show(PrevReturnType prevState, Args args);
    void SetParams(PrevReturnType prevState, Args args);

    virtual void Init() {}    // once, when the object wakes
    virtual void LateInit();  // at each opening, once all references are set up
    virtual void Hide();
    virtual void Close();
    void ImmediateClose() { Close(); }
    virtual void DelayedHide();
    virtual void DelayedClose();
    virtual PrevReturnType Prev() { return PrevReturnType::SimpleClose; }
    virtual void OnShowPrevPanel() {}

    void AddCallBackConditionFunction(CallBackConditionType condition,
                                      std::initializer_list<CallBackConditionFunction> functions);
    // Off comes half a second late, so that a change of screens does not flicker.
    void OnMainCameraEnable(bool isActive);

    // On the child of this name or path; none if either is missing.
    template <class T>
    Ref<T> Find(std::string_view name) const {
        auto child = object()->child(name);
        return child ? child->template get<T>() : nullptr;
    }
    // All on and below that child, hidden ones too.
    template <class T>
    std::vector<Ref<T>> FindChildren(std::string_view name) const {
        auto child = object()->child(name);
        return child ? child->template allInChildren<T>(true) : std::vector<Ref<T>>();
    }

    void onWake() override { Init(); }
    void onStart() override;
    void onDestroy() override;

protected:
    void takeArguments();  // LateInit and Opened

private:
    void run(Callbacks callbacks);
    void runCloseCallbacks();
    void ease(bool isIn);

    bool started_ = false;
};

namespace detail {

template <class Screen>
struct ArgumentsOf {
    using Type = Args;
};
template <class Screen>
requires requires { typename Screen::Arguments; }
struct ArgumentsOf<Screen> {
    using Type = typename Screen::Arguments;
};

using OpenedCall = Action<UIBasePanel&>;

}  // namespace detail

// What a screen is opened with: its own Arguments, or a list of any values.
template <class Screen>
using ArgumentsOf = typename detail::ArgumentsOf<Screen>::Type;

// The same as a list, for screens that open later or whose class is not known there.
template <class Screen>
Args argsFor(ArgumentsOf<Screen> arguments) {
    if constexpr (std::same_as<ArgumentsOf<Screen>, Args>) {
        static_assert(!requires { &Screen::Opened; }, "Without Arguments, override LateInit");
        return arguments;
    } else {
        return {detail::OpenedCall(
            [arguments](UIBasePanel& screen) { static_cast<Screen&>(screen).Opened(arguments); })};
    }
}

}  // namespace halvard
