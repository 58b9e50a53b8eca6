/*
 * Picks the picture and the tip for a loading screen. The stage leads to a stage group, the group
 * to a random row of the loading table, and the row to an image and a text. When a step on this
 * path yields nothing, a packaged picture without a tip takes over.
 */
#include "client/spare/ui/start/UIPopupLoading.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/RandomRow.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/LoadingLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/content/Assets.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIPopupLoading, "UIPopupLoading")
HINTS(UIPopupLoading, texture("LoadingTexture").cover().touchable(),
      label("Label").centered().outlined().at(Pivot::Bottom, 68))

// One of those that came with the client.
static Ref<Texture> packagedPicture() {
    std::array paths{"UI_Texture/Loading_02", "UI_Texture/Loading_03"};
    shuffle(paths);
    // After the shuffle either path may come first, and the other is tried only if that one
    // doesn't load. If both fail the result is null.
    auto picture = resource<Texture>(paths[0]);
    return picture ? picture : resource<Texture>(paths[1]);
}

void UIPopupLoading::Opened(const Arguments& asked) {
    const auto stage = LowDataMgr::GetStageInfoInfo(asked.stage);
    // An unknown stage and a stage whose group is 0 both use group 1.
    const uint32_t group = stage && stage->StageGroup ? stage->StageGroup : 1;
    const auto row = randomRow(LowDataMgr::GetLoadingInfoList(group), [](auto) { return true; });
    const auto picture = row ? UIMgr::LoadUITexture(row->Loadingimg) : nullptr;
    LoadingTexture->texture = picture ? picture : packagedPicture();
    // The tip belongs to the row's own picture, so the packaged one gets an empty text. A picture
    // also proves that there is a row, which is why it is read here without a check.
    Label->setText(picture ? GetLocale(row->LoadingTip) : "");
}

}  // namespace halvard
