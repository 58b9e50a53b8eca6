/*
 * Shows the shared popups one after another for the client's tour of itself. A table names each
 * picture, the text that proves the popup is there, and the function that opens it; the routine
 * opens, waits and clears away, row by row. Another popup needs only another row.
 */
#include <vector>

#include "client/app/Tour.h"
#include "client/net/NetworkLogic.h"
#include "client/ui/Popups.h"
#include "client/ui/Toasts.h"
#include "client/ui/Waiting.h"
#include "client/ui/items/UIItemIcon.h"
#include "client/ui/popups/HelpPanel.h"
#include "client/ui/popups/UICommonGoldSellPanel.h"
#include "client/ui/popups/UICommonItemPopup.h"
#include "client/ui/popups/UICommonStatSelectPanel.h"
#include "client/ui/popups/UIDeletePanel.h"
#include "client/ui/popups/UIHelpPopup.h"
#include "client/ui/popups/UIPopupQuestion.h"
#include "client/ui/popups/UITwoButtonPopup.h"
#include "client/ui/popups/UITwoRewardInfoPopup.h"
#include "client/ui/waiting/CommonConnectWaitPanel.h"

namespace halvard {
namespace {

struct Stop {
    // The text may be a part of what is shown, such as "too heavy" for "It is too heavy."
    std::string name, text;  // of the picture, and what it must show
    // A plain function pointer, so the lambdas in the table cannot capture anything.
    void (*open)();
};

// For panels that take their contents as arguments on opening; the others in the table are opened
// first and filled through a method of their own.
template <class T>
void open(Args args) {
    UIMgr::Open<T>(PrevReturnType::None, std::move(args));
}

// Some rows wait for words they do not pass in, such as "Open", "MAX" or "All". These come from
// the panel itself, so a change to its wording has to be followed here. The queue row passes the
// number 600 and expects it back as "Place 600". Rows run from top to bottom, and their callbacks
// are empty because nobody answers the popups.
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
     [] { UIMgr::Open<UITwoRewardInfoPopup>()->InitUI({}, "Take it?", "Take", "Leave", {}); }},
    {"help", "Potions", [] { UIMgr::Open<HelpPanel>()->AddInfomation("Potions", "They heal.\nThey cost."); }},
    {"explanation", "Do you want",
     [] {
         open<UIHelpPopup>({99990102u, 99990154u});
     }},
    {"delete", "MAX",
     [] {
         open<UIDeletePanel>({UIItemIcon::Data{}, 20});
     }},
    {"gold", "123",
     [] { UIMgr::Open<UICommonGoldSellPanel>()->OnGoldBuyShowPopup(1230045, "Pay?", "Pay", "Keep", {}); }},
    {"items", "Rewards",
     [] {
         open<UICommonItemPopup>({"Rewards", "", std::vector<UIItemIcon::Data>{{1, 20, 0, 2}}});
     }},
    {"stats", "All", [] { open<UICommonStatSelectPanel>({}); }},
    {"queue", "Place 600",
     [] {
         UIMgr::Open<CommonConnectWaitPanel>()->OnAnswer(GameLoginResponse{0, {0, "", 0, 600}});
     }},
    {"shop waits", "purchase", [] { UIMgr::ShowShopModePanel(true, true); }},
    {"toast", "too heavy", [] { UIMgr::ShowToastErrorMessagePanel("It is too heavy."); }},
    {"indicator", "...", [] { UIMgr::ShowIndicatorPanel(true); }},
};

}  // namespace

Routine Tour::ShowPopups() {
    for (const Stop& stop : stops) {
        stop.open();
        // Waiting has to come before closing, or the popup would be gone before its picture is
        // taken.
        co_await See(stop.name, stop.text);
        // Clears the screen so that a text left by one stop cannot satisfy the next.
        UIMgr::OnCloseAllPanel();
    }
    // The last row turned the indicator on through its own switch, and it is turned off the same
    // way, so that it does not stay on after the tour of popups.
    UIMgr::ShowIndicatorPanel(false);
}

}  // namespace halvard
