/*
 * Runs the picture, tip, version text and progress bar of the loading screen. A flag shared
 * through Shuffling picks one of two modes: while it is set, onFrame goes through the default
 * infos by time; once it is cleared, LateInit picks a picture for the player's last stage. Both
 * modes end in Show, which sets the tip and hands the name to ShowPicture, the one place that
 * swaps and releases textures. PictureName outlives a disable, so onEnable can load the same
 * picture again.
 */
#include "client/widgets/waiting/UIPopupGauge.h"

#include <algorithm>

#include "client/data/ConfigLookups.h"
#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/LoadingLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/waiting/GaugePanelMini.h"
#include "engine/content/Assets.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(UIPopupGauge, "GaugePanel")
HINTS(UIPopupGauge, depth(10), set(&UIPopupGauge::ShowOption, UIMgr::ShowOption::Ignore),
      texture("LoadingTexture").cover().touchable(),
      column({stack({heading("LoadingTipLabel").font(22).centered().size(860, 42)}).height(26), part("Gauge"),
              note("VersionLabel").centered()})
          .width(1656)
          .pad(theme::wideGap)
          .look(theme::ribbon)
          .at(Pivot::Bottom))

static constexpr uint32_t pictureList = 301;  // in the configuration

// Each tip once.
std::vector<UIPopupGauge::DefaultLoadingInfo> UIPopupGauge::GetDefaultLoadingInfos() {
    // The first built-in entry finds the list empty and is added whatever its text is, so the
    // result has at least one element. The callers rely on that when they divide or index by its
    // size.
    std::vector<DefaultLoadingInfo> infos;
    auto add = [&](std::string picture, uint32_t tip) {
        std::string text = GetLocale(tip);
        if (std::ranges::find(infos, text, &DefaultLoadingInfo::LoadingTip) == infos.end())
            infos.push_back({std::move(picture), std::move(text)});
    };
    add("Loading_03", 99990003);
    add("Loading_03", 99990004);
    add("Loading_06", 99990011);
    add("Loading_12", 99990005);
    add("Loading_14", 99990008);
    add("Loading_14", 99990009);
    if (auto config = LowDataMgr::GetConfigInfo(pictureList))
        for (uint32_t tid : config->ConfigArrangementValue.ids())
            if (auto row = LowDataMgr::GetLoadingInfo(tid))
                add(std::string(row->Loadingimg), row->LoadingTip);
    return infos;
}

// Only the gauge is switched off; the screen itself stays with its picture and tip.
void UIPopupGauge::ShowInfo() {
    Gauge->object()->setActive(false);
}

void UIPopupGauge::ShowInfo(const std::string& info, float curPer, float endPer) {
    Gauge->object()->setActive(true);
    Gauge->ShowInfo(info, curPer);
    // Reaching endPer hides the whole screen, not just the gauge.
    if (curPer >= endPer) Hide();
}

struct Shuffling : Singleton<Shuffling> {
    bool isShowTimetermTexture = true;  // outlasts the screen
};

void UIPopupGauge::OnDisableShuffleLoading() {
    Shuffling::instance().isShowTimetermTexture = false;
}

void UIPopupGauge::LateInit() {
    UIBasePanel::LateInit();
    const auto& build = *InGameEditor::instance();
    VersionLabel->setText(formatText("GameVersion {0}({1})({2})", build.GameVersion, build.BuildVersion,
                                     GameDefine::MaketType == eMaketType::playstore ? "G" : "O"));
    if (Shuffling::instance().isShowTimetermTexture) return;
    const auto& user = NetData::instance()->MainUserInfo;
    const uint32_t stage = user->LastStageId;
    // For a signed-in player whose last stage is still 0, a picture that is already up is left
    // alone. Without one, stage 0 goes through ChangeTexture, so the screen does not stay empty.
    const bool isUnknown = user->Cuid != 0 && stage == 0 && LoadingTexture->texture;
    // PrevStageTid starts without a value, which differs from any stage number, so the first pass
    // gets through even for stage 0. Later passes for the same stage keep the picture.
    if (stage != PrevStageTid && !isUnknown) ChangeTexture(stage);
}

void UIPopupGauge::onFrame() {
    // NextShuffleTime starts at 0, so the first frame shows a picture without waiting.
    if (!Shuffling::instance().isShowTimetermTexture || Time::now() < NextShuffleTime) return;
    NextShuffleTime = Time::now() + ShuffleTimeCount;
    const auto infos = GetDefaultLoadingInfos();
    Show(infos[TextureIdx++ % infos.size()]);
}

void UIPopupGauge::ChangeTexture(uint32_t StageTid) {
    PrevStageTid = StageTid;
    const auto stage = LowDataMgr::GetStageInfoInfo(StageTid);
    // An unknown stage, or one whose LoadingGroup is 0, uses group 1.
    const uint32_t group = stage && stage->LoadingGroup ? stage->LoadingGroup : 1;
    const auto fitting = LowDataMgr::GetLoadingInfoList(group);
    std::vector rows(fitting.begin(), fitting.end());
    shuffle(rows);
    // Show is false for a row whose picture does not load, and the next row then overwrites its
    // tip as well. If no row works, a default info takes over.
    for (const auto row : rows)
        if (Show({std::string(row->Loadingimg), GetLocale(row->LoadingTip)})) return;
    const auto infos = GetDefaultLoadingInfos();
    Show(infos[size_t(randomInt(0, int32_t(infos.size())))]);
}

bool UIPopupGauge::Show(const DefaultLoadingInfo& info) {
    PictureName = info.LoadingimgName;
    LoadingTipLabel->setText(info.LoadingTip);
    return ShowPicture(PictureName);
}

// Only the one that shows stays in memory.
bool UIPopupGauge::ShowPicture(const std::string& name) {
    const auto picture = name.empty() ? nullptr : resource<Texture>("UI_Texture/" + name);
    // The new texture is loaded and put in place before the old one is released. Showing the same
    // picture again must not release it, hence the comparison.
    const auto former = std::exchange(LoadingTexture->texture, picture);
    if (former && former != picture) resources()->release(former);
    return bool(picture);
}

void UIPopupGauge::onEnable() {
    ShowPicture(PictureName);
}

void UIPopupGauge::onDisable() {
    // An empty name takes the texture off and releases it, while PictureName keeps its value for
    // the next onEnable.
    if (!engine().quitting()) ShowPicture("");
}

}  // namespace halvard
