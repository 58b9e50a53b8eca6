/*
 * Lays out and runs the friend screen: two tabs, friends and watched players, share one paged
 * list, and a request panel can be opened over it. Init wires the buttons and creates the list,
 * LateInit does the first fill, and tab changes and friend events also lead to Refresh. Refresh
 * reads both lists anew and sets rows, counts and notices from them, so the screen keeps no copy
 * of the data itself.
 */
#include "client/ui/friends/UIFriendPanel.h"

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/events/SocialEvents.h"
#include "client/game/rules/friends/FriendLists.h"
#include "client/services/RedDots.h"
#include "client/ui/friends/FriendActions.h"
#include "client/ui/friends/UIFriendItem.h"
#include "client/ui/friends/UIFriendRequestPanel.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/tweens/UIEase.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr uint32_t kFriendsText = 91372006, kWatchText = 91372007, kAddFriendText = 91372008,
                          kAddWatchedText = 91372009, kHint = 91372010;

static UiBox requestButton() {
    return hint::button("RequestButton", hint::byCode("RequestCountLabel"))
        .holding({hint::badge(ERedDotPoints::HUD_MENU_FRIEND_REQUEST)});
}

SCREEN(UIFriendPanel, "Popup/Friend/UIFriendPanel")
HINTS(UIFriendPanel, set(&UIFriendPanel::closeDelayTime, 0.2f),
      stack("TweenObject_MainPanel",
            {page(title(kFriendsText), "CloseButton",
                  {row({tabs("ToggleTab", {{}, {}}), space(), requestButton()}),
                   stack({well({paging<UIFriendItem>("ScrollView", "Grid", 2)}),
                          heading("EmptyNoticeLabel").centered().tint(theme::dim)})
                       .fill(),
                   row({note("Hint", kHint),
                        button("AlertAddButton", kAddWatchedText).with<UISimpleWidgetColor>(),
                        mainButton("InviteButton", kAddFriendText).with<UISimpleWidgetColor>()})})})
          .with<Panel>()
          .with<UIEaseAlpha>()
          .over(),
      part("SubPanel").over().layer())

void UIFriendPanel::Init() {
    using eUISoundCommon::Confirm;
    closeSound = "UI_CloseBtn";
    easedParts = {TweenObject_MainPanel};
    // Makes a click handler that asks for a nickname and hands on the function to call with it.
    // The prompt is looked up at the click, not when the screen is built.
    const auto asksFor = [](uint32_t text, void (*then)(const std::string&)) {
        return [text, then] { UIMgr::Open<NicknameInputPanel>({then, GetLocale(text)}); };
    };
    constexpr uint32_t whomToBefriend = 10004107, whomToWatch = 10004110;
    ToggleTab->Init(int32_t(CurrentTabState), bind<&UIFriendPanel::OnEventChangeTab>(this));
    onClick(CloseButton, bind<&UIFriendPanel::DelayedClose>(this));
    onClick(InviteButton, Confirm, asksFor(whomToBefriend, askForFriendship));
    onClick(AlertAddButton, Confirm, asksFor(whomToWatch, watch));
    onClick(RequestButton, Confirm,
            bind(this, [this] { SubPanel->ActiveGroup(!SubPanel->IsActiveGroup()); }));
    list_ = UIPaging::Create<UIFriendItem>(ScrollView, Grid);
    onEvent<&UIFriendPanel::Refresh>(this, FriendRequestUpdateEvent, FriendUpdateEvent, AlertUpdateEvent);
}

void UIFriendPanel::LateInit() {
    UIBasePanel::LateInit();
    // The request panel starts hidden, so the Refresh below leaves it out.
    SubPanel->ActiveGroup(false);
    Refresh();
}

void UIFriendPanel::OnEventChangeTab(int32_t tab) {
    CurrentTabState = eTabType(tab);
    // Restarts the list before it is filled, since the other tab has rows and a length of its own.
    list_->StartOver();
    Refresh();
}

void UIFriendPanel::Refresh() {
    constexpr uint32_t ConfigFriendMaxCount = 10001001, ConfigAlertTargetMaxCount = 10001008;
    constexpr uint32_t noFriends = 10004114, nobodyWatched = 10004115, requestsText = 91372011;
    const bool isFriends = CurrentTabState == eTabType::Friend;
    const auto friends = listedFriends();
    const auto watched = watchedPlayers();
    // Friends must stay first and watched players second, since the index here is both the tab
    // number in the loop and the value of !isFriends below.
    const struct {
        uint32_t name;
        size_t count;
        int64_t most;
        Ref<SceneObject> button;
    } tabs[] = {
        {kFriendsText, friends.size(), LowDataMgr::GetConfigValue(ConfigFriendMaxCount), InviteButton},
        {kWatchText, watched.size(), LowDataMgr::GetConfigValue(ConfigAlertTargetMaxCount), AlertAddButton}};
    for (int32_t i = 0; const auto& [name, count, most, button] : tabs) {
        ToggleTab->SetName(i++, formatText("{0} {1}/{2}", GetLocale(name), count, most));
        // std::cmp_less compares the unsigned count with the signed limit by value. At 29 of 30
        // the button gets its on colour, at 30 of 30 its off colour.
        button->get<UISimpleWidgetColor>()->SetOnOffColor(std::cmp_less(count, most));
    }
    // Generic, so that the record type picks the matching UIFriendItem::Init for either list.
    const auto show = [](UIFriendItem& item, const auto& who) { item.Init(who); };
    isFriends ? list_->Show(friends, show) : list_->Show(watched, show);
    EmptyNoticeLabel->setText(tabs[!isFriends].count ? "" : GetLocale(isFriends ? noFriends : nobodyWatched));
    RequestCountLabel->setText(GetLocale(requestsText, openRequests().size()));
    // An open request panel has to follow the same events; a hidden one is filled by ActiveGroup
    // when it opens.
    if (SubPanel->IsActiveGroup()) SubPanel->Refresh();
}

}  // namespace halvard
