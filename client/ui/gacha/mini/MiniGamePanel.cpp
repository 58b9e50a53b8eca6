#include "client/ui/gacha/mini/MiniGamePanel.h"

#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/game/rules/gacha/MiniGameUserInfo.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "client/services/Popups.h"
#include "client/ui/gacha/mini/GachCardDefaultEventMgrMini.h"
#include "client/ui/gacha/mini/GachaPopupRewardMini.h"
#include "client/ui/gacha/mini/MiniAccounts.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/gacha/mini/MiniSource.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/waiting/GaugePanelMini.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

UiBox miniGame() {
    using namespace hint;
    constexpr uint32_t summonText = 91350030, resetText = 91350031, accountsText = 91350032;
    constexpr uint32_t startText = 91350033, noticeText = 91350034;
    const auto purse = [](std::string_view picture, std::string_view amount) {
        return row({icon("", picture, 34), heading(amount).width(130)}).pad(14, 6).look(theme::glass);
    };
    const UiBox rays = icon("Rays", "enchant_rays", 1300)
                           .tint({1, 0.85f, 0.5f, 0.12f})
                           .at(Pivot::Center)
                           .with<TweenRotation>([](TweenRotation& turn) {
                               turn.to = {0, 0, 360}, turn.duration = 90, turn.style = TweenStyle::Loop;
                           });
    const UiBox buttons =
        row({button("AccountsButton", accountsText), mainButton("SommonButton", summonText).width(260),
             button("ResetButton", resetText)})
            .gap(theme::wideGap);
    // It stays in sight whatever is played.
    const UiBox loading =
        stack("Loading", {part("Gauge").at(Pivot::Bottom, 16).hidden(),
                          mainButton("StartButton", startText).size(260, 46).at(Pivot::Bottom, 8).hidden()})
            .over()
            .with<Panel>([](Panel& panel) { panel.depth = 20; });
    return stack(
        {stack("Background", {rays}).look(theme::backdrop).cover().touchable(),
         purse("coin", "CashLabel").at(Pivot::TopLeft, 24),
         purse("gem", "RankCashLabel").at(Pivot::TopRight, 24), part("Cards").at(Pivot::Center).moved(0, 46),
         heading("NoticeLabel", noticeText).centered().outlined().size(900, 34).at(Pivot::Bottom, 152),
         buttons.at(Pivot::Bottom, 84), loading});
}

}  // namespace

SCREEN(MiniGamePanel, "MiniGame/MiniGamePanel")
HINTS(MiniGamePanel, screen(), depth(6), miniGame())

void MiniGamePanel::onWake() {
    constexpr uint32_t resetQuestion = 99990135;
    const auto act = [this](const Ref<SceneObject>& button, auto action) {
        onClick(button, bind(this, [this, action] {
                    if (isHideView) return;
                    playMiniSound("click");
                    action();
                }));
    };
    act(SommonButton, [this] { StartGame(); });
    act(ResetButton, [this] { AskForReset(resetQuestion); });
    act(AccountsButton, [this] { OpenAccounts(); });
    onClick(StartButton, bind<&MiniGamePanel::CloseGame>(this));
}

void MiniGamePanel::onStart() {
    MiniGame::LoadEquipTableData();
    UpdateCashData();
}

void MiniGamePanel::onDestroy() {
    if (question_) UIMgr::DestroyObject(question_->object());
}

// While content loads

void MiniGamePanel::StartLoadEnd(const Action<>& left) {
    EndCB = left;
    Gauge->object()->setActive(false);
    StartButton->setActive(true);
}

void MiniGamePanel::ShowGaugePanel(const std::string& info, float curPer) {
    if (StartButton->activeSelf()) return;
    Gauge->object()->setActive(true);
    Gauge->ShowInfo(info, curPer);
}

void MiniGamePanel::CloseGame() {
    playMiniSound("click");
    std::exchange(EndCB, {})();
    UIMgr::ShowMiniGame(false);
}

// The game

void MiniGamePanel::StartGame() {
    constexpr uint32_t noCoins = 99990136;
    const auto summon = MiniGameUserInfo::instance().StartGame();
    if (!summon) return AskForReset(noCoins);
    HideView(true);
    UpdateCashData();
    Cards->EventStart(*summon, bind(this, [this] { HideView(false); }));
}

void MiniGamePanel::AskForReset(uint32_t question) {
    question_ = UIMgr::ShowPopupPanel("", GetLocale(question), bind<&MiniGamePanel::ResetGame>(this), [] {});
}

void MiniGamePanel::ResetGame() {
    auto& user = MiniGameUserInfo::instance();
    if (user.SellAllItem()) playMiniSound("UI_Shop_Sell");
    const auto score = uint32_t(user.MyMoney);
    user.UpdateRank(bind(this, [this, score] { CreateResultRankPanel(score); }));
    user.ResetGame();
    UpdateCashData();
    Cards->AllCardOffEvent();
}

void MiniGamePanel::CreateResultRankPanel(uint32_t score) {
    const auto& user = MiniGameUserInfo::instance();
    MiniGameRankHelper::GetMyRank(
        user.id, bind(this, [this, score, &user](const std::optional<RankItems>& mine) {
            if (!alive()) return;
            const uint64_t best = mine ? mine->score : user.TotalMaxMoney;
            const uint64_t rank = mine && best > 0 ? mine->rank : 0;
            const auto panel = UIMgr::MakeObject("MiniGame/GachaPopupRewardMini", object());
            panel->get<GachaPopupRewardMini>()->Init(rank, best, score);
        }));
}

void MiniGamePanel::OpenAccounts() {
    const auto panel = UIMgr::MakeObject("MiniGame/MiniAccounts", object());
    panel->get<MiniAccounts>()->Init(bind<&MiniGamePanel::UpdateCashData>(this));
}

void MiniGamePanel::UpdateCashData() {
    const auto& user = MiniGameUserInfo::instance();
    CashLabel->setText(std::to_string(user.GameCoin) + "/" +
                       std::to_string(MiniGame::GetConfig(MiniGame::MostCoins)));
    RankCashLabel->setText(UILogic::GetCommaCount(user.CurrentMaxMoney));
    HideView(isHideView);
}

void MiniGamePanel::HideView(bool isHidden) {
    isHideView = isHidden;
    NoticeLabel->object()->setActive(!isHidden);
    const bool isPoor =
        MiniGameUserInfo::instance().GameCoin < int64_t(MiniGame::GetConfig(MiniGame::SummonCost));
    for (const auto& button : {SommonButton, ResetButton, AccountsButton}) {
        const bool isOff = isHidden || (isPoor && button == SommonButton);
        for (const auto& widget : button->allInChildren<Widget>())
            widget->color = isOff ? UIConstants::ButtonDisableColor : UIConstants::ButtonEnableColor;
    }
}

}  // namespace halvard
