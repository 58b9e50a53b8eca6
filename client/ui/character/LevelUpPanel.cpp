/*
 * Builds and runs the two windows that follow a level-up. Opened takes the values from before and
 * the notice, fills the rows of growth and already works out which features the gained levels
 * open; these wait in MenuOpenInfoList until ShowFeaturesAndClose hands them to LevelupPopup. Both
 * windows count their own DeleteTime down in onFrame, and waitsBehindOthers stops that count and
 * hides the window while something else is in front. The close buttons respond only after part of
 * the time has run; at its end a window closes by itself.
 */
#include "client/ui/character/LevelUpPanel.h"

#include "client/data/EventLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/ContentsMenuOpenInfoLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/stats/StatTexts.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/status.h"
#include "client/net/protocol/units.h"
#include "client/services/Waiting.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Opening.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/objects/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

// Ids of locale texts, for the titles of the two windows.
constexpr uint32_t levelUpText = 91249001, newFeaturesText = 91249002;
constexpr int featuresPerLine = 3, statRows = 5;

// Health and mana come first, worked out from the coefficients of the class; then the stats that
// the new level's row names, read from the totals at both amounts of experience. Without a row for
// the class the list stays empty.
std::vector<LevelUpPanel::Growth> growthSince(const LevelUpItemInfo& before, uint64_t exp) {
    std::vector<LevelUpPanel::Growth> growths;
    const auto unit = NetData::instance()->MyUnitInfo;
    const auto character = LowDataMgr::GetCharacterInfo(unit->Cid);
    if (!character) return growths;
    if (unit->CurrentHpinfo) {
        // Several levels can be gained at once, so the growth per level is multiplied by the
        // difference.
        const auto levels = int32_t(LowDataMgr::GetLevel(exp) - LowDataMgr::GetLevel(before.PrevExp));
        // Both coefficients lose their fraction before they are added: 12.6 and 3.7 give 12 + 3 =
        // 15 for a level, not 16, so two levels raise 500 to 530.
        auto grown = [levels](int32_t points, float first, float second) {
            return points + levels * (int32_t(first) + int32_t(second));
        };
        growths = {{uint32_t(eUnitStat::UnitStat_MaxHealthPoint), double(before.PrevMaxHP),
                    double(grown(before.PrevMaxHP, character->MaxHealthPointCoefficient1,
                                 character->MaxHealthPointCoefficient2))},
                   {uint32_t(eUnitStat::UnitStat_MaxManaPoint), double(before.PrevMaxMP),
                    double(grown(before.PrevMaxMP, character->ManaPointCoefficient1,
                                 character->ManaPointCoefficient2))}};
    }
    // The types come from the row of the level reached, but the values are totals, so after a jump
    // over several levels a line shows the growth of all of them together.
    if (const auto level = LowDataMgr::GetExpInfo(exp)) {
        auto earlier = LowDataMgr::GetCurrentTotalExpStatDic(before.PrevExp);
        auto all = LowDataMgr::GetCurrentTotalExpStatDic(exp);
        // A type of 0 is an unused place in the row.
        for (const auto type : {level->GetStatType1, level->GetStatType2, level->GetStatType3})
            if (type != 0) growths.push_back({type, double(earlier[type]), double(all[type])});
    }
    return growths;
}

// The old level is left out and the new one included: from 9 to 12, rows with an OpenLevel of 10,
// 11 or 12 are taken. So successive level-ups neither repeat a feature nor skip one.
LevelUpPanel::Features featuresOpenedSince(uint32_t level, uint32_t newLevel) {
    using UIContentsDefineSetting::IsOpenContents;
    LevelUpPanel::Features features;
    for (const auto& row : LowDataMgr::GetContentsMenuInfoList()) {
        // These two types also depend on a flag for open contents; while it is off they are not
        // announced, whatever the level.
        const auto type = eContentsType(row->OpenContentsType);
        const bool isClosed =
            (type == eContentsType::MonsterBattle && !IsOpenContents(eServerContentsOpenFlag::MosterWar)) ||
            (type == eContentsType::TradeMarket && !IsOpenContents(eServerContentsOpenFlag::TradeMarket));
        if (!isClosed && level < row->OpenLevel && row->OpenLevel <= newLevel) features.push_back(row);
    }
    return features;
}

// Points to spend take precedence. Without them, levels up to 10 get a text of their own, and from
// 11 on the result is 0, which Opened turns into an empty label.
uint32_t statPointText(uint32_t points, uint32_t level) {
    constexpr uint32_t pointsLeftText = 10002401, noPointsYetText = 10002403, lastLevelWithoutPoints = 10;
    if (points != 0) return pointsLeftText;
    return level <= lastLevelWithoutPoints ? noPointsYetText : 0;
}

// Its time runs only while it can be seen, if only beside the sheet on which he spends his points.
bool waitsBehindOthers(const UIBasePanel& screen) {
    const auto sheet = findOne<CharacterInfoPanel>();
    const bool waits = UIMgr::IsShowLoading() || UIMgr::isAnythingOpen({&screen, sheet.get()});
    // Set anew in both cases, so the window reappears in the first frame in which nothing covers
    // it.
    screen.object()->get<Panel>()->setAlpha(waits ? 0 : 1);
    return waits;
}

// Takes the object by value: a coroutine keeps its own copy of such a parameter, so it can still
// be used when the body runs after the caller has gone on.
Routine playFanfare(Ref<SceneObject> panel) {
    SoundMgr::PlayTableSound("Direct_LvUp_01", eSoundLayer::All);
    const auto entry = panel->get<Tween>();
    // The second sound waits as long as the delay of the panel's tween, or one second if it has
    // none.
    co_await seconds(entry ? entry->delay : 1);
    SoundMgr::PlayTableSound("Direct_LvUp_02", eSoundLayer::All);
}

}  // namespace

// A row of the list of growth: name, old value, arrow, new value and gain. The arrow has no field,
// as it is the same in each row.
COMPONENT(LevelUpStatItem)
HINTS(LevelUpStatItem, row({label("StatLabel").font(18), label("PrevLabel").right().width(60),
                            icon("Arrow", theme::rightArrow, 16), label("CurLabel").width(60),
                            label("GapLabel").tint(theme::good).right().width(76)})
                           .height(30)
                           .pad(4, 0))

SCREEN(LevelUpPanel, "Popup/LevelUpPanel")
HINTS(LevelUpPanel, depth(60),
      anchored("Anchor_R", Pivot::Right,
               {window({header(title(levelUpText), "CloseButton"),
                        stack({icon("Glow", "reward_glow", 200).noField().at(Pivot::Center),
                               label("InfoLabel").font(72).centered().tint(theme::gold).outlined()})
                            .height(96),
                        list<LevelUpStatItem>("StatList", 1, Pivot::TopLeft, statRows),
                        paragraph("AddStatPointLabel").lines(2).font(18)})
                    .width(420)
                    .moved(0, 20)})  // not over the attack button
          .pad(12))

void LevelUpPanel::Init() {
    LeavesPlayerFree = true;
    onClick(CloseButton, eUISoundCommon::Tab, bind(this, [this] {
                constexpr float closesFrom = 5;  // of the 7 seconds
                // A tap in the first two visible seconds does nothing: DeleteTime starts at 7 and
                // must have fallen below 5. Time spent hidden does not count towards this.
                if (DeleteTime < closesFrom) ShowFeaturesAndClose();
            }));
}

// Fills the window once from the snapshot and the notice. The old experience, health, mana and
// points are taken from the snapshot, so it must have been made before the level-up changed them.
void LevelUpPanel::Opened(const Arguments& news) {
    const auto& [before, notice] = news;
    StatList->Show(growthSince(before, notice->ullExp), &LevelUpStatItem::SetStat);

    InfoLabel->setText(formatText("{0}", notice->Level));
    // Unspent points from before count too: 2 left over and 3 new ones make 5, and even a level
    // that grants none still asks the player to spend the 2.
    const uint32_t points = before.PrevStatPoint + notice->AddStatPoint;
    const uint32_t text = statPointText(points, notice->Level);
    AddStatPointLabel->setText(text ? GetLocale(text) : "");
    // The sheet opens beside this window; waitsBehindOthers makes an exception for it, or the
    // panel would hide behind what it has just opened.
    if (points != 0) UIMgr::Open<CharacterInfoPanel>({CharacterInfoPanel::eTab::Stat});
    // Worked out now but shown only when this window closes.
    MenuOpenInfoList = featuresOpenedSince(LowDataMgr::GetLevel(before.PrevExp), notice->Level);
    start(playFanfare(object()));
}

void LevelUpPanel::onFrame() {
    // Comes before the subtraction, so the seven seconds are seven seconds of being seen.
    if (waitsBehindOthers(*this)) return;
    DeleteTime -= Time::frame();
    if (DeleteTime <= 0) ShowFeaturesAndClose();
}

// Leaves by the same way as the button and the timer, so the features are still announced, but
// without the button's delay.
PrevReturnType LevelUpPanel::Prev() {
    ShowFeaturesAndClose();
    return PrevReturnType::Not;
}

// The one way out for button, timer and Prev. Without new features no second window follows. The
// popup's Arguments hold the list by value, so it does not depend on this panel after Close.
void LevelUpPanel::ShowFeaturesAndClose() {
    if (!MenuOpenInfoList.empty()) UIMgr::Open<LevelupPopup>({MenuOpenInfoList});
    Close();
}

// Both values pass through the same conversion for the type, so the old value, the new one and the
// gain are in the same unit.
void LevelUpStatItem::SetStat(const LevelUpPanel::Growth& growth) {
    const auto before = UIFormula::GetDefaultStatInfoTextInfo(growth.statType, growth.before);
    const auto now = UIFormula::GetDefaultStatInfoTextInfo(growth.statType, growth.now);
    StatLabel->setText(before.StatName);
    PrevLabel->setText(before.GetNormalValue());
    CurLabel->setText(now.GetNormalValue());
    // The gain is taken between converted values, not raw ones; a gap text of 30 reads (+30).
    GapLabel->setText(formatText("(+{0})", now.GetGapConverValueString2(before.ConvertValue)));
}

// Three such cells in a line take 360 of the popup's width of 420.
COMPONENT(LevelupPopupItem)
HINTS(LevelupPopupItem, column({picture("IconSprite", 60), label("NameLabel").centered().height(32)})
                            .size(120, 112)
                            .align(Pivot::Top))

SCREEN(LevelupPopup, "Popup/LevelupPopup")
HINTS(LevelupPopup, depth(61),
      anchored("Anchor_TR", Pivot::TopRight,
               {stack({stack("Frame").look(theme::window).pivot(Pivot::Top).over(),
                       column({header(title(newFeaturesText), "CloseButton"),
                               list<LevelupPopupItem>("OpenContents", featuresPerLine, Pivot::Top)})
                           .gap(theme::wideGap)})
                    .pad(theme::margin, 20)
                    .width(420)
                    .moved(0, -92)})  // where the level was
          .pad(12))

void LevelupPopup::Init() {
    onClick(CloseButton, eUISoundCommon::Confirm, bind(this, [this] {
                constexpr float closesFrom = 3;  // of the 4 seconds
                // Ignores taps in the first visible second: DeleteTime starts at 4 and must be
                // down to 3.
                if (DeleteTime <= closesFrom) Close();
            }));
}

// Fills one cell for each feature, then stretches the frame, which is laid out for a single line
// of them.
void LevelupPopup::OnOpenContents(const LevelUpPanel::Features& features) {
    SoundMgr::PlayTableSound("Direct_LvUp_03", eSoundLayer::All);
    // The loop uses the same index for both lists, so Refresh must not return more items than
    // there are features.
    const auto items = OpenContents->Refresh<LevelupPopupItem>(features.size());
    for (size_t i = 0; i < items.size(); ++i) {
        UIMgr::SetSprite(items[i]->IconSprite, features[i]->Icon);
        items[i]->NameLabel->setText(GetLocale(features[i]->ContentsLocale));
    }
    // Three features fit into the first line: 3 give (3 - 1) / 3 = 0 more lines, 4 give 1 and 7
    // give 2. The size is made an int first, since 0 - 1 would wrap around in size_t.
    const int moreLines = (int(features.size()) - 1) / featuresPerLine;
    // Adds to the present height, which must therefore still be that of one line.
    Frame->setHeight(Frame->height() + moreLines * int(OpenContents->Grid->cellHeight));
}

void LevelupPopup::onFrame() {
    // Follows the same rule as the panel before it: hidden time is not counted.
    if (waitsBehindOthers(*this)) return;
    DeleteTime -= Time::frame();
    if (DeleteTime <= 0) Close();
}

}  // namespace halvard
