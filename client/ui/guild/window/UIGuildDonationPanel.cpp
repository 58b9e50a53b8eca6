/*
 * Shows the donations of the table as cards and sends one to the server when its button is
 * pressed. Refresh compares the donations made with the daily limit and fills the cards anew, both
 * at opening and when the guild's data changes. A press passes three checks, the limit, the money
 * and the day of joining, before the request goes out. The reply opens a popup with the rewards
 * and sets off an update of the red dots.
 */
#include "client/ui/guild/window/UIGuildDonationPanel.h"

#include "client/base/EventListner.h"
#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/GuildLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/ui/guild/GuildRewards.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/layout/RedDotObjects.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "client/widgets/popups/UICommonItemPopup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

using Donation = GuildLowData::GuildDonationInfo;

// Puts the guild's experience, a plain number in the table, into the form that icons take, so that
// it can stand in one list with the other rewards.
static UIItemIcon::Data guildExpOf(const Donation& row) {
    return {.Tid = 1, .Count = row.GetGuildExp, .Tabletype = uint8_t(eRewardType::GuildExp)};
}

static UiBox donationCard() {
    using namespace hint;
    const UiBox reward =
        row("Reward_{0}",
            {part("Item").scaled(0.5f), column({note("Name"), label("Count").font(18)}).gap(0).centered()})
            .as("Items")
            .height(48);
    const UiBox button = stack("DonationButton", {part("MoneyIcon")})
                             .height(54)
                             .pad(10, 4)
                             .look(theme::mainFace)
                             .touchable()
                             .with<UISimpleWidgetColor>()
                             .holding({badge("RedDotIcon")});
    // Has four reward lines, and the guild's experience takes one of them. Init hides the lines
    // left over and shows no rewards beyond those it has lines for.
    return column({picture("ItemSprite", 96), label("NameLabel").centered().tint(theme::gold), divider(),
                   column(times(4, reward)).gap(4), space(), button})
        .width(250)
        .pad(14)
        .look(theme::sunken);
}

COMPONENT(UIGuildDonationItem)
HINTS(UIGuildDonationItem, donationCard())

void UIGuildDonationItem::Init(Row<Donation> row, bool isActive) {
    constexpr std::string_view boxes[] = {"box_001_01", "box_001_02", "box_001_03", "box_001_04"};
    NameLabel->setText(GetLocale(row->DonationName));
    RedDotIcon->Init(ERedDotPoints::HUD_MENU_GUILD_TAB_DONATION_BUTTON, row->DonationType);
    // DonationType counts from 0 here: type 0 gets box_001_01 and type 3 gets box_001_04. For a
    // higher type the sprite is left as it is.
    if (row->DonationType < std::size(boxes)) UIMgr::SetSprite(ItemSprite, boxes[row->DonationType]);

    auto rewards = rewardsOf(*row);
    // The bool adds 0 or 1. With rewards A and B the list becomes A, experience, B; with no
    // rewards the experience goes in at the start, since one step further would be past the end.
    rewards.insert(rewards.begin() + !rewards.empty(), guildExpOf(*row));
    for (size_t i = 0; i < Items.size(); ++i) {
        const auto& [icon, name, count] = Items[i];
        // The parent of the icon is the whole reward line, so the name and the count are hidden
        // with it. Cards are filled again on refresh, so a line hidden before may have to be shown
        // again.
        icon->object()->parent()->setActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        // Turned off on the icon because the count has its own label in the line.
        rewards[i].IsShowCount = false;
        // Has to come before the next two lines, which read the name and the count back from the
        // icon.
        icon->Init(rewards[i]);
        name->setText(icon->GetItemName());
        count->setText(icon->ItemCntStr);
    }

    DonationButton->get<UISimpleWidgetColor>()->SetOnOffColor(isActive);
    MoneyIcon->SetPrice(row->DonationCostItem, row->DonationCostCount, UIMoneyIcon::PivotType::Center,
                        UIMoneyIcon::MoneyMark::Unit, isActive);
    onClick(DonationButton, eUISoundCommon::Confirm,
            bind(this, [this, row, isActive] { OnEventDonationButton(row, isActive); }));
}

// Works from the table row and not from the reply, whose content is not used. Here the experience
// comes last and is left out when it is 0, unlike on the card.
static void showWhatCameBack(const Donation& row) {
    constexpr uint32_t title = 10004742;
    auto rewards = rewardsOf(row);
    if (row.GetGuildExp) rewards.push_back(guildExpOf(row));
    // Runs after the experience has been added, so that it applies to that entry too.
    for (auto& reward : rewards) reward.IsPressInfo = false;
    UIMgr::Open<UICommonItemPopup>({GetLocale(title, GetLocale(row.DonationName)), std::string(), rewards});
}

void UIGuildDonationItem::OnEventDonationButton(Row<Donation> row, bool isActive) {
    constexpr uint32_t cannotPay = 19000607, joinedToday = 19000606;
    // The click handler is attached whether or not the card is active, so a press on an inactive
    // card arrives here and is dropped without a message.
    if (!isActive) return;
    // Relies on the price that Init gave to MoneyIcon.
    if (!MoneyIcon->GetHasMoney()) return refuseWith(cannotPay);
    if (UIGuildHelper::IsJoinDayCheck()) return tellPlayer(joinedToday);
    MClient::GuildDonation(row->TID, UILogic::replyTo(
                                         [row] {
                                             showWhatCameBack(*row);
                                             RedDotManager::UpdateEvent(ERedDotEvents::GUILD_DONATION);
                                         },
                                         UILogic::Wait::Unchecked));
}

SCREEN(UIGuildDonationPanel, "Popup/Guild/UIGuildDonationPanel")
HINTS(UIGuildDonationPanel,
      popup({1100, 620}, {header(title(91400014), "CloseButton"), label("DonationCntLabel").centered(),
                          scroll("DonationView", {list<UIGuildDonationItem>("Donations", 4)})}))

void UIGuildDonationPanel::Init() {
    closeSound = "UI_CloseBtn";
    IsNotOpenSleepPanel = true;
    onClick(CloseButton, bind<&UIGuildDonationPanel::Close>(this));
    onEvent<&UIGuildDonationPanel::Refresh>(this, GuildDataUpdateEvent);
}

void UIGuildDonationPanel::LateInit() {
    UIBasePanel::LateInit();
    Refresh();
}

void UIGuildDonationPanel::Refresh() {
    constexpr uint32_t countText = 10004741;
    const int64_t most = LowDataMgr::GetConfigValue("GuildDailyDonationCount", 999),
                  done = UIGuildHelper::GetGuildDonationCurrentCnt();
    DonationCntLabel->setText(GetLocale(countText, done, most));
    // One flag serves all the cards, because the limit counts donations of every type together. If
    // 3 were allowed, the cards would be active with 0 to 2 done and inactive from 3 on.
    Donations->Show(GuildLowData::GuildDonationInfoList.rows(), &UIGuildDonationItem::Init, done < most);
}

}  // namespace halvard
