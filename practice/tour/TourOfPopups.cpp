/*
 * Shows popups one by one, filled with sample data, and leaves a picture of each. The table pairs
 * a function that opens a popup with a text that proves it is there, and ShowPopups walks through
 * it in order. Popups opened through UIMgr are closed by it, while a screen made by show is
 * remembered in part and destroyed separately. The busy indicator comes last and is pictured
 * without a text to wait for.
 */
#include <vector>

#include "client/net/NetworkLogic.h"
#include "client/ui/items/UIItemIcon.h"
#include "client/ui/popups/HelpPanel.h"
#include "client/ui/popups/Popups.h"
#include "client/ui/popups/UICommonAllGoodsPopup.h"
#include "client/ui/popups/UICommonCalculatorPanel.h"
#include "client/ui/popups/UICommonGetItemListPanel.h"
#include "client/ui/popups/UICommonGoldSellPanel.h"
#include "client/ui/popups/UICommonItemPopup.h"
#include "client/ui/popups/UICommonStatSelectPanel.h"
#include "client/ui/popups/UIDeletePanel.h"
#include "client/ui/popups/UIHelpPopup.h"
#include "client/ui/popups/UIPopupQuestion.h"
#include "client/ui/popups/UITwoButtonPopup.h"
#include "client/ui/popups/UITwoRewardInfoPopup.h"
#include "client/ui/toasts/Toasts.h"
#include "client/ui/waiting/CommonConnectWaitPanel.h"
#include "client/ui/waiting/Waiting.h"
#include "practice/tour/Tour.h"

namespace halvard {
namespace {

// A plain function pointer, so the lambdas of the table can capture nothing. What they open is
// reached afterwards through UIMgr or part.
struct Stop {
    std::string name, text;  // of the picture, and what it must show
    void (*open)();
};

template <class T>
void open(Args args) {
    UIMgr::Open<T>(PrevReturnType::None, std::move(args));
}

// Of the sample content
constexpr uint32_t potion = 901000001, scroll = 901000003, jewel = 901000004, chest = 901000005;
constexpr uint32_t strength = 90300001;

UIItemIcon::Data some(uint32_t item, uint64_t count) {
    return {.Tid = item, .Count = count, .Tabletype = 2};
}

// What other screens hold, by itself.
Ref<SceneObject> part;
// Makes the screen directly instead of opening it as a panel, so ShowPopups has to destroy it.
// There is room for one object only: a stop may call this once.
template <class T>
Ref<T> show() {
    part = UIMgr::MakeObject(screenPath(classInfo<T>()), UIMgr::RootOf(UIMgr::UIType::Default));
    return part->get<T>();
}

// The stop waits for "wolves", which only the last of these bears, so that one must keep the word.
void showToasts() {
    UIMgr::ShowToastNoticeMessagePanel("The siege begins in ten minutes.");
    UIMgr::ShowToastInfoMessagePanel("You have found a sea jewel.", true);
    UIMgr::ShowToastErrorMessagePanel("It is too heavy.");
    UIMgr::ShowToastMessagePanel("The letter was sent.");
    UIMgr::ShowToastMessagePanel("Quest complete", "The wolves have left the valley.", 2);
}

// Each text must be part of a single label, written in the same case. The callbacks are empty
// because no button is pressed here.
const std::vector<Stop> stops = {
    {"question", "Repair your sword?",
     [] {
         UIMgr::ShowPopupPanel(
             "Smith", "Repair your sword?", [] {}, [] {});
     }},
    {"link", "Open",
     [] {
         UIMgr::ShowPopupPanel(
             "", "There is a new version.", [] {}, {}, true);
     }},
    {"input", "Enter a text", [] { UIMgr::ShowInputPopupPanel("Name of the guild", "", 12, {}); }},
    {"server message", "Welcome", [] { UIMgr::ShowServerPopupPanel("Welcome to the practice server.", {}); }},
    {"choice", "Left",
     [] {
         open<UITwoButtonPopup>({"Which way?", {}, {}, "Left", "Right"});
     }},
    {"rewards", "Take it?",
     [] {
         UIMgr::Open<UITwoRewardInfoPopup>()->InitUI({{potion, 20}, {jewel, 1}}, "Take it?", "Take", "Leave",
                                                     {});
     }},
    {"help", "Potions", [] { UIMgr::Open<HelpPanel>()->AddInfomation("Potions", "They heal.\nThey cost."); }},
    {"explanation", "Do you want",
     [] {
         open<UIHelpPopup>({99990102u, 99990154u});
     }},
    {"delete", "MAX",
     [] {
         open<UIDeletePanel>({some(potion, 20), 20});
     }},
    {"keypad", "+1000", [] { show<UICommonCalculatorPanel>()->SetData(250, 0, 999); }},
    {"goods", "0", [] { show<UICommonAllGoodsPopup>()->OnInit(); }},
    {"gold", "123",
     [] {
         UIMgr::Open<UICommonGoldSellPanel>()->OnGoldBuyShowPopup(1230045, "Learn this skill?", "Pay", "Keep",
                                                                  {});
     }},
    {"items", "Rewards",
     [] {
         open<UICommonItemPopup>({"Rewards", "The guild thanks you.",
                                  std::vector{some(potion, 20), some(scroll, 3), some(chest, 1)}});
     }},
    {"package", "Sea jewel", [] { open<UICommonGetItemListPanel>({chest}); }},
    {"stats", "Strength", [] { open<UICommonStatSelectPanel>({strength}); }},
    {"queue", "Place 600",
     [] {
         // The 600 is what the panel must show as "Place 600"; change both together.
         UIMgr::Open<CommonConnectWaitPanel>()->OnAnswer(GameLoginResponse{0, {0, "", 0, 600}});
     }},
    {"shop waits", "purchase", [] { UIMgr::ShowShopModePanel(true, true); }},
    {"toasts", "wolves", showToasts},
};

}  // namespace

Routine Tour::ShowPopups() {
    for (const Stop& stop : stops) {
        stop.open();
        // See alone would be too early: labels() accepts a text from half its opacity on, while
        // the popup is still fading in.
        co_await seconds(0.4f);  // some fade in
        co_await See(stop.name, stop.text);
        // Cleared before the next stop, whose text might otherwise be found in what is left of
        // this one.
        UIMgr::OnCloseAllPanel();
        UIMgr::DestroyObject(part);
    }
    UIMgr::ShowIndicatorPanel(true);
    co_await seconds(1);
    takePicture("indicator");
    co_await endOfFrame();
    // Has to go again, since isIdle takes a shown indicator for work and Ready would wait until it
    // fails.
    UIMgr::ShowIndicatorPanel(false);
}

}  // namespace halvard
