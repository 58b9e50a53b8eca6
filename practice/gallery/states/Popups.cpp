/*
 * Shows the common popups and toasts, one state for each way of raising them. Some go through
 * UIMgr's own functions, as in the game; others are opened by type with a list of arguments, or
 * made first and then filled by a call on the panel. Answers lead nowhere here, because the
 * callbacks are empty or do nothing. Nearly all of the states need no world, and just the two
 * mileage popups ask for a login.
 */
#include "client/services/Popups.h"

#include "client/services/Toasts.h"
#include "client/spare/widgets/UICommonGoldSellPanel.h"
#include "client/spare/widgets/UIHelpPopup.h"
#include "client/spare/widgets/UITwoButtonPopup.h"
#include "client/ui/cards/MileagePopups.h"
#include "client/ui/collections/UICommonStatSelectPanel.h"
#include "client/ui/hud/UICommonAllGoodsPopup.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/popups/BuyQuestions.h"
#include "client/widgets/popups/HelpPanel.h"
#include "client/widgets/popups/ServerPopupPanel.h"
#include "client/widgets/popups/UICDNPopup.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/widgets/popups/UICommonGetItemListPanel.h"
#include "client/widgets/popups/UICommonItemPopup.h"
#include "client/widgets/popups/UIDeletePanel.h"
#include "client/widgets/popups/UIInputPopupPanel.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/popups/UIShopModePanel.h"
#include "client/widgets/popups/UITwoMoneyPanel.h"
#include "client/widgets/popups/UITwoRewardInfoPopup.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "practice/gallery/Gallery.h"
#include "practice/play/Play.h"

namespace halvard::gallery::popups {

// Item ids used as sample goods and prices. The gold serves as the currency wherever a price popup
// takes an item id.
constexpr uint32_t gold = 101010001, potion = 901000001, homeScroll = 901000003, jewel = 901000004,
                   chest = 901000005;
constexpr uint32_t strength = 2;

// Builds the icon data for a count of one item. Tabletype is fixed at 2, so this suits items from
// that table and no others.
static UIItemIcon::Data some(uint32_t item, uint64_t count) {
    return {.Tid = item, .Count = count, .Tabletype = 2};
}

// A callback that exists but has no effect, unlike {}, which passes none. The plain question uses
// it for both answers, the "link" one just for the first.
static void doNothing() {}

// Raises all the kinds of toast in one go, without pauses, so they can be seen next to each other.
// The last call passes a title, a text and a number, and so picks another overload than the single
// line before it.
static void showToasts() {
    UIMgr::ShowToastNoticeMessagePanel("The siege begins in ten minutes.");
    UIMgr::ShowToastInfoMessagePanel("You've found a sea jewel.", true);
    UIMgr::ShowToastErrorMessagePanel("It's too heavy.");
    UIMgr::ShowToastMessagePanel("Your letter has been sent.");
    UIMgr::ShowToastMessagePanel("Quest complete", "The wolves have left the valley.", 2);
}

// A state is told apart by its type and name together, so the name may stay empty as long as a
// type has one state. UIPopupQuestion has two, and so the second is called "link".
GALLERY(
    Popups,
    state<UIPopupQuestion>("",
                           [] {
                               // The arguments are the title, the question and the callbacks for
                               // the two answers.
                               UIMgr::ShowPopupPanel("Smith", "Repair your sword?", doNothing, doNothing);
                           }),
    state<UIPopupQuestion>("link",
                           [] { UIMgr::ShowPopupPanel("", "There's a new version.", doNothing, {}, true); }),
    state<UIInputPopupPanel>("", [] { UIMgr::ShowInputPopupPanel("Guild name", "", 12, {}); }),
    state<ServerPopupPanel>("", [] { UIMgr::ShowServerPopupPanel("Welcome to the practice server.", {}); }),
    state<UITwoButtonPopup>("",
                            [] {
                                // The two empty places between the question and the captions must
                                // stay, since the arguments are matched by position.
                                open<UITwoButtonPopup>({"Which way?", {}, {}, "Left", "Right"});
                            }),
    state<UITwoRewardInfoPopup>(
        "",
        [] {
            // The panel opens without arguments and gets its rewards, question and captions from
            // InitUI, which therefore has to follow open at once.
            open<UITwoRewardInfoPopup>()->InitUI({{potion, 20}, {jewel, 1}}, "Take it?", "Take", "Leave", {});
        }),
    state<HelpPanel>("",
                     [] {
                         // The line break in the text shows how the panel lays out more than one
                         // line.
                         open<HelpPanel>({"Potions", "They heal.\nThey cost."});
                     }),
    state<UIHelpPopup>("",
                       [] {
                           // The help pages are given by id, as unsigned numbers, and not as text.
                           open<UIHelpPopup>({99990102u, 99990154u});
                       }),
    state<UICDNPopup>("", [] { open<UICDNPopup>({resource<Texture>("UI_Texture/Loading_12")}); }),
    state<UIDeletePanel>("",
                         [] {
                             // The count appears twice: once in the icon's data and once as an
                             // argument of its own. Change both together.
                             open<UIDeletePanel>({some(potion, 20), 20});
                         }),
    state<UICommonCalculatorPanel>("", [] { alone<UICommonCalculatorPanel>()->SetData(250, 0, 999); }),
    state<UICommonAllGoodsPopup>("", [] { alone<UICommonAllGoodsPopup>()->OnInit(); }),
    state<UICommonGoldSellPanel>("",
                                 [] {
                                     // The amount, the question and the captions are given after
                                     // opening. The amount has seven digits, which shows how a
                                     // long number fits.
                                     open<UICommonGoldSellPanel>()->OnGoldBuyShowPopup(
                                         1230045, "Learn this skill?", "Pay", "Keep", {});
                                 }),
    state<UITwoMoneyPanel>("",
                           [] {
                               // Takes a list of pairs of item and amount where the gold panel
                               // above takes a single number, so a price could be made up of more
                               // than one currency. One pair is given here.
                               open<UITwoMoneyPanel>()->OnGoldBuyShowPopup({{gold, 125000}}, "Sell 12 items?",
                                                                           "Sell", "Keep", {}, {});
                           }),
    state<BuyPopupPanel2>("",
                          [] {
                              // Question, currency and price, in that order. The price isn't part
                              // of the text, so the two can be changed separately.
                              open<BuyPopupPanel2>({"Claim the reward for a missed day?", gold, 25000});
                          }),
    state<UIBuyYesNoPopup>("",
                           [] {
                               // Same order of arguments as in BuyPopupPanel2: the question, then
                               // the currency, then the price.
                               open<UIBuyYesNoPopup>({"Go to where Bram was last seen?", gold, 3000});
                           }),
    state<UICommonMileagePopup>("",
                                [] { open<UICommonMileagePopup>({UICommonMileagePopup::eState::Polymorph}); })
        .in(practice::loggedIn),
    state<UICommonUpgradMileagePopup>().in(practice::loggedIn),
    state<UICommonItemPopup>(
        "",
        [] {
            // The vector's element type is deduced from what some returns. It is built beforehand
            // so that the argument list receives a vector and not a bare braced list, which has no
            // type of its own.
            const std::vector items{some(potion, 20), some(homeScroll, 3), some(chest, 1)};
            open<UICommonItemPopup>({"Rewards", "The guild thanks you.", items});
        }),
    state<UICommonGetItemListPanel>("", [] { open<UICommonGetItemListPanel>({chest}); }),
    state<UICommonStatSelectPanel>("", [] { open<UICommonStatSelectPanel>({strength}); }),
    state<UIShopModePanel>("", [] { UIMgr::ShowShopModePanel(true, true); }),
    state<ToastNoticePanel>("", [] { UIMgr::ShowToastNoticeMessagePanel("The siege begins."); }),
    state<ToastInfoPanel>("", [] { UIMgr::ShowToastInfoMessagePanel("You've found a jewel.", true); }),
    state<ToastErrorPanel>("", [] { UIMgr::ShowToastErrorMessagePanel("It's too heavy."); }),
    state<UIPopupToast>("", [] { UIMgr::ShowToastMessagePanel("Your letter has been sent."); }),
    state<ToastPanel2>("and the other toasts", showToasts))

}  // namespace halvard::gallery::popups
