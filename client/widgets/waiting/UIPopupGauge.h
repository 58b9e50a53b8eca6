#pragma once

// The loading screen: see UIMgr::ShowGaugePanel. Until the player signs in its pictures change by themselves;
// from then on it shows one that fits the stage that is being entered.

#include <optional>

#include "client/data/tables/Forward.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class GaugePanelMini;
class Label;
class Picture;

class UIPopupGauge : public UIBasePanel {
public:
    Ref<Picture> LoadingTexture;
    Ref<Label> LoadingTipLabel;
    Ref<GaugePanelMini> Gauge;
    Ref<Label> VersionLabel;
    float ShuffleTimeCount = 3;  // seconds for each picture
    FIELDS(UIPopupGauge, LoadingTexture, LoadingTipLabel, Gauge, VersionLabel, ShuffleTimeCount)

    void ShowInfo();                                                     // without progress
    void ShowInfo(const std::string& info, float curPer, float endPer);  // hides at the end

    // Ends the change of pictures for the rest of the run.
    static void OnDisableShuffleLoading();

    void Init() override { IsLoadingScreen = true; }
    void LateInit() override;
    void onFrame() override;
    void onEnable() override;
    void onDisable() override;
    PrevReturnType Prev() override { return PrevReturnType::Not; }

private:
    struct DefaultLoadingInfo {
        std::string LoadingimgName, LoadingTip;
    };
    static std::vector<DefaultLoadingInfo> GetDefaultLoadingInfos();
    bool Show(const DefaultLoadingInfo& info);  // false if there is no such picture
    bool ShowPicture(const std::string& name);
    void ChangeTexture(uint32_t StageTid);

    double NextShuffleTime = 0;
    size_t TextureIdx = 0;
    std::optional<uint32_t> PrevStageTid;
    std::string PictureName;
};

}  // namespace halvard
