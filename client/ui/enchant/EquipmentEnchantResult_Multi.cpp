/*
 * Shows the notable outcomes of a step with many pieces as tiles that the player turns one by one
 * or all at once. Opened matches the things with their earlier levels, and LayOut covers one tile
 * for each outcome and then lets touches in. Both ways of turning go through Turn, which takes the
 * tile out of covered_; when that set is empty, End lets the next touch close the screen. A tile
 * and its outcome share one index, and EnchantPlayProcess decides which input counts.
 */
#include "client/ui/enchant/EquipmentEnchantResult_Multi.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/game/rules/enchant/AutoChoice.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

using enum eUISoundCommon;
constexpr uint32_t touchText = 91360009, turningText = 10003469;

UiBox resultTile() {
    using namespace hint;
    // The four effects land in Effects in the order they are made below. That order has to stay
    // failure, one, two, three levels, since a tile picks its effect by the number of levels
    // gained.
    const auto effect = [](std::string_view name, std::string_view sprite, Color color, float size) {
        return icon(name, sprite, size)
            .noField()
            .as("Effects")
            .tint(color)
            .at(Pivot::Center)
            .with<TweenScale>([](TweenScale& growth) { growth.from = Vec3(0.2f), growth.duration = 0.35f; })
            .hidden();
    };
    const UiBox face = stack({effect("Fail", "enchant_crack", theme::bad, 140),
                              effect("Success1", "enchant_rays", theme::good, 110),
                              effect("Success2", "enchant_rays", theme::gold, 130),
                              effect("Success3", "enchant_rays", rgb(255, 120, 230), 150),
                              part("Item").over(), icon("Effect_Wait", "enchant_cover", 0).over()})
                           .size(theme::slotSize);
    return column({face, label("LevelLabel").font(17).centered().height(24),
                   label("ResultLabel").font(16).centered().height(22)})
        .size(100, 142)
        .gap(2)
        .align(Pivot::Top)
        .touchable();
}

UiBox multiResult() {
    using namespace hint;
    constexpr uint32_t titleText = 91360029, allText = 91360027;
    constexpr int places = int(AutoChoice::kMostPieces);
    const UiBox remains = row("GetItemObject", {space(), picture("RemainsSprite", 36),
                                                label("RemainsLabel").outlined().width(60), space()})
                              .height(44);
    // The two hints share one place, so LayOut and End take care that they are not seen together.
    const UiBox hints =
        stack({label("EnchantStartInfomationLabel", touchText).centered(),
               stack("TouchInfomationLabelObj", {caption(texts::tapToContinue).centered()}).over()});
    return stack(
        {shade("ClickButton").tint(EnchantResultScreen::darkness),
         column({title(titleText), blank().height(20),
                 grid("ItemListGrid", 10, times(places, part("Tile_{0}").as("MultiItemList")))
                     .align(Pivot::Top)
                     .height(310),
                 remains, hints.height(36), row({space(), mainButton("AllOpenButton", allText), space()})})
             .width(1080)
             .at(Pivot::Center)});
}

}  // namespace

COMPONENT(EnchantResultTile)
HINTS(EnchantResultTile, resultTile())
SCREEN(EquipmentEnchantResult_Multi, "Popup/EnchantResult/EquipmentEnchantResult_Multi")
HINTS(EquipmentEnchantResult_Multi, depth(40), multiResult())

void EnchantResultTile::Cover() {
    // Clears whatever could give the result away, the picture and both texts included, not just
    // the effects.
    Effect_Wait->setActive(true);
    Item->Paint("");
    LevelLabel->setText("");
    ResultLabel->setText("");
    for (const auto& effect : Effects) effect->setActive(false);
}

void EnchantResultTile::Turn(const EnchantOutcome& outcome) {
    constexpr uint32_t successText = 10003404, failureText = 10003405;
    const EnchantLevel& before = outcome.before;
    const bool isRaised = outcome.isRaised();
    Effect_Wait->setActive(false);
    // The levels gained are the index: 0 shows the crack and 2 shows Success2, while the others go
    // off.
    UILogic::showOnly(Effects, outcome.gained());
    // Jewels and equipment are looked up in different tables, so the tid alone does not say where
    // to look.
    if (before.isJewel)
        Item->Paint(LowMainObject(LowDataMgr::GetJewelInfoInfo(before.tid)));
    else
        Item->Paint(LowMainObject(LowDataMgr::GetEquipInfo(before.tid)));
    // From level 5 to 7 this reads "+5 › +7". Without a rise the line stays empty and only the
    // result text speaks.
    LevelLabel->setText(isRaised ? formatText("+{0} › +{1}", before.level, outcome.level) : "");
    ResultLabel->setText(GetLocale(isRaised ? successText : failureText));
    ResultLabel->color = isRaised ? theme::good : theme::bad;
}

void EquipmentEnchantResult_Multi::Init() {
    EnchantResultScreen::Init();
    onClick(AllOpenButton, Confirm, bind<&EquipmentEnchantResult_Multi::OnClickAllOpenButton>(this));
    // The index is captured by value, as the handler runs long after the loop; it serves for the
    // tile and for its outcome.
    for (size_t i = 0; i < MultiItemList.size(); ++i)
        onClick(MultiItemList[i]->object(), bind(this, [this, i] { Tap(i); }));
}

void EquipmentEnchantResult_Multi::Opened(const Arguments& asked) {
    constexpr uint32_t nothingText = 10003454;
    const auto& [things, before, closed] = asked;
    // Set before the early return below, so that the callback is in place for that Close as well.
    EndCallBack = closed;
    if (things.empty()) {
        refuseWith(nothingText);
        return Close();
    }
    // Ends with the shorter list, as an outcome needs both sides. Outcomes that are not notable
    // are left out and the rest close up: if only things 1, 4 and 6 of eight are notable, they get
    // tiles 0, 1 and 2.
    for (size_t i = 0; i < things.size() && i < before.size(); ++i)
        if (const EnchantOutcome outcome(before[i], things[i]); outcome.isNotable())
            outcomes_.push_back(outcome);
    start(LayOut());
}

Routine EquipmentEnchantResult_Multi::LayOut() {
    constexpr int longestLine = 10;
    const int count = int(outcomes_.size());
    for (size_t i = 0; i < MultiItemList.size(); ++i) {
        MultiItemList[i]->object()->setActive(i < outcomes_.size());
        if (i >= outcomes_.size()) continue;
        MultiItemList[i]->Cover();
        // Only tiles that have an outcome get in here, so each index in covered_ is good for both
        // lists.
        covered_.insert(i);
    }
    // Up to ten tiles stay in one line; more are split over two, with the odd one in the first.
    // Thirteen give (13 + 1) / 2 = 7 per line, so 7 and 6.
    ItemListGrid->maxPerLine = count <= longestLine ? longestLine : (count + 1) / 2;
    // Comes after the tiles are switched on or off and the line length is set, since the layout
    // depends on both.
    ItemListGrid->reposition();
    GetItemObject->setActive(false);
    TouchInfomationLabelObj->setActive(false);
    EnchantStartInfomationLabel->object()->setActive(false);
    co_await seconds(0.2f);
    EnchantStartInfomationLabel->object()->setActive(true);
    // Until here taps, the button for all and the closing touch are ignored.
    EnchantPlayProcess = eEnchantPlayProcess::ClickWait;
    // With nothing notable there is no tile whose turning could lead to End, and the screen would
    // wait for a touch that cannot come.
    if (covered_.empty()) End();
}

void EquipmentEnchantResult_Multi::Tap(size_t tile) {
    // A tile that is already turned is no longer in covered_, so tapping it again does not count
    // its remains twice.
    if (EnchantPlayProcess != eEnchantPlayProcess::ClickWait || !covered_.contains(tile)) return;
    Turn(tile);
    if (covered_.empty()) End();
}

void EquipmentEnchantResult_Multi::Turn(size_t tile) {
    const EnchantOutcome& outcome = outcomes_[tile];
    covered_.erase(tile);
    MultiItemList[tile]->Turn(outcome);
    SoundMgr::PlayTableSound(outcome.isRaised() ? "Direct_MultyStr_02" : "Direct_MultyStr_03",
                             eSoundLayer::All);
    const Price left = outcome.left();
    // Item 0 means that nothing was left of this piece; the row keeps what it showed before.
    if (left.item == 0) return;
    GetItemObject->setActive(true);
    showItemSprite(RemainsSprite, left.item);
    // Adds up by item, starting from 0: pieces that leave 3 and then 2 of the same item show "+3"
    // and then "+5". With different items the row shows the one turned last, with its own sum.
    RemainsLabel->setText(formatText("+{0}", remains_[left.item] += left.count));
}

void EquipmentEnchantResult_Multi::End() {
    EnchantPlayProcess = eEnchantPlayProcess::End;
    AllOpenButton->setActive(false);
    EnchantStartInfomationLabel->object()->setActive(false);
    TouchInfomationLabelObj->setActive(true);
}

void EquipmentEnchantResult_Multi::OnClickAllOpenButton() {
    if (EnchantPlayProcess == eEnchantPlayProcess::ClickWait) start(TurnAll());
}

Routine EquipmentEnchantResult_Multi::TurnAll() {
    // Leaving ClickWait keeps taps and a second run out while this loop empties covered_.
    EnchantPlayProcess = eEnchantPlayProcess::EnchantResultUpdate;
    AllOpenButton->setActive(false);
    EnchantStartInfomationLabel->setText(GetLocale(turningText));
    while (!covered_.empty()) {
        // Goes from the lowest index up. Turn erases the index, so the next round finds the next
        // tile; it gets the number by value, which the erasing does not touch.
        Turn(*covered_.begin());
        co_await seconds(0.05f);
    }
    // Leaves the last tile in view for a moment before a touch can close the screen.
    co_await seconds(1);
    End();
}

void EquipmentEnchantResult_Multi::OnClickButton() {
    if (EnchantPlayProcess == eEnchantPlayProcess::End) Close();
}

PrevReturnType EquipmentEnchantResult_Multi::Prev() {
    // Going back while tiles wait turns them all, as the button does. What the caller gets is the
    // base class's answer in either case.
    if (EnchantPlayProcess == eEnchantPlayProcess::ClickWait) OnClickAllOpenButton();
    return EnchantResultScreen::Prev();
}

}  // namespace halvard
