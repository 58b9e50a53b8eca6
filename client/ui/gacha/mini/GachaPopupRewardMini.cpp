#include "client/ui/gacha/mini/GachaPopupRewardMini.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/ui/gacha/mini/MiniAccounts.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

static UiBox runResult() {
    using namespace hint;
    constexpr uint32_t rankText = 91350038, touchText = 91350001;
    return stack({popup(520, {title(rankText).centered(),
                              stack({picture("RankSprite", 110).mayBeEmpty().at(Pivot::Center),
                                     title("TitleLabel").font(64).centered().size(300, 90).at(Pivot::Center)})
                                  .height(120),
                              heading("NumLabel").centered(), label("CurrentScoreLabel").centered(),
                              caption(touchText).centered()}),
                  stack("Anchor_C").cover().touchable()});
}

SCREEN(GachaPopupRewardMini, "MiniGame/GachaPopupRewardMini")
HINTS(GachaPopupRewardMini, screen(), depth(30), runResult())

void GachaPopupRewardMini::Init(uint64_t rank, uint64_t bestScore, uint64_t currentScore) {
    constexpr uint32_t bestText = 99990114, currentText = 99990115;
    const std::string medal = miniRankSprite(rank);
    showSprite(RankSprite, medal);
    TitleLabel->setText(!medal.empty() ? "" : rank == 0 ? "-" : std::to_string(rank));
    NumLabel->setText(GetLocale(bestText, UILogic::GetCommaCount(bestScore)));
    CurrentScoreLabel->setText(GetLocale(currentText, UILogic::GetCommaCount(currentScore)));
    onClick(Anchor_C, bind(this, [this] { destroy(object()); }));
}

}  // namespace halvard
