#include "client/ui/gacha/mini/MiniAccounts.h"

#include <algorithm>

#include "client/data/Locale.h"
#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/game/rules/gacha/MiniGameUserInfo.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/web/MiniGameRankHelper.h"
#include "client/ui/gacha/mini/MiniGachaInvenObject.h"
#include "client/ui/gacha/mini/MiniSource.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

COMPONENT(MiniGachaRankObject)
HINTS(MiniGachaRankObject,
      row({stack({picture("RankingSprite", 40).mayBeEmpty(), label("RankingLabel").centered()}).size(52, 44),
           label("CharacterNameLabe").verbatim(),
           label("AccountNumLabel").right().tint(theme::gold).width(120)})
          .pad(10, 2)
          .look(theme::raised))

static UiBox accounts() {
    using namespace hint;
    constexpr uint32_t titleText = 91350032, rankingText = 91350036, sellText = 91350037;
    return popup({1120, 580},
                 {header(title(titleText), "CloseButton"),
                  row({column({scroll("ItemView", {list<MiniGachaInvenObject>("Grid", 6)}),
                               footer({mainButton("SellButton", sellText)})})
                           .width(590),
                       column({heading("RankingTitle", rankingText).centered().height(30),
                               well({scroll("RankView", {list<MiniGachaRankObject>("RankGrid")})})})
                           .fill()})
                      .gap(theme::wideGap)
                      .fill()});
}

SCREEN(MiniAccounts, "MiniGame/MiniAccounts")
HINTS(MiniAccounts, screen(), depth(8), accounts())

std::string miniRankSprite(uint64_t rank) {
    return rank >= 1 && rank <= 3 ? "rank_0" + std::to_string(rank) : "";
}

void MiniGachaRankObject::Init(const RankItems& place) {
    constexpr uint32_t you = 91350039;
    const std::string medal = miniRankSprite(place.rank);
    showSprite(RankingSprite, medal);
    RankingLabel->setText(medal.empty() ? std::to_string(place.rank) : "");
    AccountNumLabel->setText(UILogic::GetCommaCount(place.score));
    const bool isMine = place.id == MiniGameUserInfo::instance().id;
    CharacterNameLabe->setText(isMine ? GetLocale(you) : place.id);
}

void MiniAccounts::Init(Action<> sold) {
    playMiniSound("Direct_Gacha_26");
    onClick(CloseButton, bind(this, [this] {
                playMiniSound("UI_CloseBtn");
                destroy(object());
            }));
    onClick(SellButton, bind(this, [this, sold] {
                Sell();
                sold();
            }));
    RankGrid->DisableList();
    ShowItems();
    ShowRanks();
}

void MiniAccounts::ShowItems() {
    constexpr size_t slots = 40;
    std::vector<GachaPrize> owned;
    for (const auto& item : MiniGameUserInfo::instance().MyItems)
        if (auto prize = MiniGame::GetEquipInfo(item.ItemId, item.ItemCnt); prize && item.ItemCnt > 0)
            owned.push_back(std::move(prize));
    std::ranges::stable_sort(owned, std::greater(), &GachaPrize::grade);
    owned.resize(slots);
    Grid->Show(owned, &MiniGachaInvenObject::Init);
}

void MiniAccounts::ShowRanks() {
    constexpr int16_t places = 30;
    MiniGameRankHelper::GetRank(places, bind(this, [this](std::optional<std::vector<RankItems>> ranks) {
                                    if (ranks && alive()) RankGrid->Show(*ranks, &MiniGachaRankObject::Init);
                                }));
}

void MiniAccounts::Sell() {
    auto& user = MiniGameUserInfo::instance();
    if (user.SellAllItem()) playMiniSound("UI_Shop_Sell");
    user.UpdateRank(bind<&MiniAccounts::ShowRanks>(this));
    ShowItems();
}

}  // namespace halvard
