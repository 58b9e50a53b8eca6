/*
 * Splits one currency of the guild storage evenly among chosen members. Opened takes over the
 * currency and the members, reads the balance and sets the calculator's limit from it. The
 * calculator then drives the panel: DataUpdate is its callback for working out the sums on the
 * left, and OnEventConfirmButton sends the amount for each member to the server.
 */
#include "client/ui/guild/storage/UIGuildStorageDivisonCalculatorPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/guild/GuildStock.h"
#include "client/game/rules/guild/GuildStorage.h"
#include "client/services/Toasts.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox divisionBox() {
    using namespace hint;
    constexpr uint32_t balanceText = 91400243, eachText = 91400244, sharedText = 91400245, feeText = 91400246,
                       costText = 91400247;
    const auto line = [](uint32_t text, std::string_view money) {
        return row({caption(text).tint(theme::dim), part(money)}).height(36);
    };
    const UiBox left = column({line(balanceText, "StorageMoney"), divider(), line(eachText, "IndividualCost"),
                               line(sharedText, "TotalDivideCost"), line(feeText, "DivideTex"), divider(),
                               line(costText, "TotalCost"), note("NoticeTexLabel").lines(3)});
    return popup(860,
                 {header(title("TitleLabel")), row({left.gap(10), part("Calculator")}).gap(theme::wideGap)});
}

SCREEN(UIGuildStorageDivisonCalculatorPanel, "Popup/Guild/UIGuildStorageDivisonCalculatorPanel")
HINTS(UIGuildStorageDivisonCalculatorPanel, divisionBox())

void UIGuildStorageDivisonCalculatorPanel::Init() {
    IsNotOpenSleepPanel = true;
    closeSound = "UI_CloseBtn";
    Calculator->SetFunc(bind<&UIGuildStorageDivisonCalculatorPanel::DataUpdate>(this),
                        bind<&UIGuildStorageDivisonCalculatorPanel::OnEventConfirmButton>(this),
                        bind<&UIGuildStorageDivisonCalculatorPanel::Close>(this));
}

void UIGuildStorageDivisonCalculatorPanel::Opened(const Arguments& asked) {
    constexpr uint32_t titleText = 10004833, feeText = 10004834;
    ItemId = asked.currency;
    TargetList = asked.members;
    HaveMoney = UIGuildHelper::balanceOf(ItemId);
    // With nothing to share the panel closes again before the calculator is set up.
    if (HaveMoney == 0) return Close();
    TitleLabel->setText(GetLocale(titleText, TargetList.size()));
    NoticeTexLabel->setText(GetLocale(feeText, UIGuildHelper::divisionFee()));
    StorageMoney->Init(ItemId, HaveMoney);
    // The upper limit is the most that each member can get from this balance, so it falls as more
    // members are chosen. It has to be set before StartAnew.
    Calculator->SetData(1, 1, int64_t(UIGuildHelper::mostForEach(HaveMoney, TargetList.size())));
    Calculator->StartAnew();
}

// The calculator holds the share of one member, not the total. What all members get together, the
// fee and the full cost are derived from it each time, so the lines always fit the same amount.
void UIGuildStorageDivisonCalculatorPanel::DataUpdate() {
    const auto each = uint64_t(Calculator->GetValue());
    const GuildDivision division = UIGuildHelper::divisionOf(each, TargetList.size());
    IndividualCost->Init(ItemId, each);
    TotalDivideCost->Init(ItemId, division.shared);
    DivideTex->Init(ItemId, division.fee);
    TotalCost->Init(ItemId, division.cost());
}

void UIGuildStorageDivisonCalculatorPanel::OnEventConfirmButton() {
    constexpr uint32_t isDivided = 10004835;
    const auto each = uint64_t(Calculator->GetValue());
    // The test for an empty list must come before the division. Dividing the balance instead of
    // multiplying the share avoids an overflow with large amounts: with 1000 for 3 members the
    // quotient is 333, so 333 each passes and 334 is turned down.
    if (each == 0 || TargetList.empty() || HaveMoney / TargetList.size() < each) return;
    // The server gets the amount for each member, not the sum. If it refuses, the panel stays open
    // with the members and the amount kept, so the player can try again.
    UILogic::ServerGuildStorageProfitDistribution(TargetList, ItemId, each, bind(this, [this](bool isDone) {
                                                      if (!isDone) return;
                                                      tellPlayer(isDivided);
                                                      Close();
                                                  }));
}

}  // namespace halvard
