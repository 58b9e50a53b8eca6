/*
 * Adds up the gains of a decomposition and lays them out in centred lines, where they fade in one
 * after another. Opened prepares the entries and their delays, then starts Present, which plays
 * the sounds at the same pace. The two share isSkip, which holds back the closing tap for a
 * moment.
 */
#include "client/ui/making/DecompositionResultPanel.h"

#include <algorithm>

#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/making/Decomposition.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"

namespace halvard {
namespace {

constexpr float kEntryDelay = 0.12f;
constexpr int kLongestLine = 6;  // of a single line
constexpr int kMostPerLine = 10;

UiBox yieldBox() {
    using namespace hint;
    constexpr uint32_t titleText = 91385024, closeText = 91385025;
    // The texts of the screen behind it must not show through.
    const UiBox darkness = shade("BackSprite").tint({0.02f, 0.03f, 0.05f, 0.93f});
    return stack(
        {darkness,
         column({title(titleText), list<DecompositionResultItem>("ItemInfos", kMostPerLine, Pivot::Center, 2),
                 label("CloseHint", closeText).noField().centered().tint(theme::dim)})
             .gap(theme::margin)
             .width(1100)
             .at(Pivot::Center)});
}

}  // namespace

COMPONENT(DecompositionResultItem)
HINTS(DecompositionResultItem,
      column({part("Item"), label("Label").font(22).outlined().centered().height(30)})
          .gap(4)
          .width(100)
          .with<TweenAlpha>([](TweenAlpha& fading) { fading.from = 0, fading.duration = 0.2f; }))
SCREEN(DecompositionResultPanel, "Popup/DecompositionResultPanel")
HINTS(DecompositionResultPanel, depth(40), yieldBox())

void DecompositionResultItem::Show(const Price& gain) {
    Item->Paint(LowMainObject(LowDataMgr::GetItemInfo(gain.item)));
    Label->setText(formatText("+{0}", gain.count));
}

void DecompositionResultPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(BackSprite, eUISoundCommon::Confirm, bind(this, [this] {
                if (isSkip) Close();
            }));
}

void DecompositionResultPanel::Opened(const Arguments& asked) {
    const auto gains = sumsOf(asked.gains);
    const int count = int(gains.size());
    // Up to 6 gains stay on one line. Above that they are split over two, rounded up: 7 give lines
    // of 4 and 3. From 19 on the limit of 10 holds, so 25 take three lines.
    ItemInfos->Grid->maxPerLine =
        count <= kLongestLine ? kLongestLine : std::min((count + 1) / 2, kMostPerLine);
    ItemInfos->Show(gains, &DecompositionResultItem::Show);
    for (float delay = 0; const auto& entry : ItemInfos->GetItemList<TweenAlpha>()) {
        entry->delay = delay;
        // Rewound before it is enabled, so that an entry used at an earlier opening starts from
        // transparent again. The third entry waits 0.24 seconds.
        entry->rewind();
        entry->setEnabled(true);
        delay += kEntryDelay;
    }
    // Lowered at each opening, as the last one may have left it raised.
    isSkip = false;
    start(Present(gains.size()));
}

Routine DecompositionResultPanel::Present(size_t count) {
    constexpr float patience = 0.5f;
    // The time is fixed and does not depend on the number of gains: with ten, the last begins to
    // fade in after 1.08 seconds, but a tap counts from 0.5.
    after(patience, [this] { isSkip = true; });
    for (const char* sound : {"UI_item_delete", "Direct_Dismantle_01"})
        SoundMgr::PlayTableSound(sound, eSoundLayer::All);
    for (size_t i = 0; i < count; ++i) {
        SoundMgr::PlayTableSound("Direct_Dismantle_02", eSoundLayer::All);
        // The same step as between the fades, so each sound falls together with an entry. Without
        // gains the loop is skipped and just the opening sounds play.
        co_await seconds(kEntryDelay);
    }
}

}  // namespace halvard
