/*
 * Leads from program start to the request for the login scene. Start is one routine whose steps
 * wait for each other: texts, storage permission, intro, network, authentication data, and then
 * the download of content. A step that calls back is turned into a wait by an Answer. The onStart
 * of InGameEditor sets up the wallet data, picture quality and the resolution kept in the
 * preferences.
 */
#include "client/app/scenes/StartState.h"

#include <algorithm>

#include "client/assets/AssetBundleLoadHelper.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/rules/settings/GameOptionData.h"
#include "client/game/rules/settings/SettingPanelData.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/SoundMgr.h"
#include "client/services/StartScreens.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/start/IntroPanel.h"
#include "client/ui/start/Movies.h"
#include "client/widgets/frame/TouchEffects.h"
#include "client/widgets/frame/UIMgr.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/world/Environment.h"

namespace halvard {
namespace {

constexpr const char* storage = "android.permission.READ_EXTERNAL_STORAGE";

}  // namespace

COMPONENT(StartState)

void StartState::OnEnter(Action<> completed) {
    SceneStateBase::OnEnter(std::move(completed));
    quality().level = 2;
    start(Start());
}

Routine StartState::Start() {
    InGameEditor::instance();  // knows the language of the texts
    // Has to come before CheckPermission, whose popups take their words from GetLocale.
    LowDataMgr::LoadResourcesLowData();
    UIMgr::ShowBlackBoardPanel();
    UIMgr::CreateMiniGame();
    co_await CheckPermission();

    Answer seen;
    // Waits only if the panel was opened, since otherwise nothing would answer and the start would
    // hang.
    if (UIMgr::Open<IntroPanel>({seen})) co_await seen;

    while (reachability() == Reachability::None) co_await untilRetry(Trouble::Connection);
    UIMgr::IsEscape = true;
    UIMgr::ShowTouchEffects();
    GameDefine::_GameOptionData.GetSoundData();
    quality().neverSleep = true;
    SoundMgr::LocalPlayBGM("Sound/Bgm/", "BGM_MainTheme");
    AssetBundleLoadHelper::OnShowShowLoadingPanel();

    Answer allowed;
    Auth::instance().LoadAuthData(allowed);
    co_await allowed;
    UIMgr::InitUIVideoPlayer();

    Answer loaded;
    AssetBundleLoadHelper::instance()->StartDownloadAndLoadSynchronization(loaded);
    co_await loaded;
    // The machine is still in START, so this leads to the empty scene first and from there to
    // login.
    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN);
    UIMgr::ShowIndicatorPanel(false);
}

// Goes on once content may be stored on the device.
Routine StartState::CheckPermission() {
    // The pause comes between two rounds and not before the first. A continue in the body goes
    // through it too, so an undecided state is looked at about five times a second.
    for (;; co_await seconds(0.2f)) {
        co_await until([] { return engine().focused(); });  // the system's own question takes it
        const Permission permission = checkPermission(storage);
        if (permission == Permission::Granted) co_return;

        const bool mayAsk = permission == Permission::ShouldAsk;
        if (!mayAsk && permission != Permission::Denied) continue;  // the system does not know yet
        Answer agreed;
        // ShouldAsk shows a popup whose confirmation answers agreed, and the system is asked next.
        // Denied shows another text with quit as its action, so agreed is not answered and the
        // routine stays at the wait below.
        UIMgr::ShowServerPopupPanel(GetLocale(mayAsk ? 99990144 : 99990145),
                                    mayAsk ? Action<>(agreed) : Action<>(startScreens().quit), Pivot::Left);
        co_await agreed;
        // The outcome is not read here: the next round checks the permission again once the
        // program has the focus.
        requestPermission(storage);
    }
}

void InGameEditor::onStart() {
    TessvikWalletMgr::InitData();
    NotSound = false;
    quality().verticalSync = 0;
    // A stored value outside the range goes to the nearer end: 7 becomes 4 and -1 becomes 0.
    SettingPanelData::QualityAverage = std::clamp(get(Setting::QualityBtn5), 0, 4);

    // Larger screens are drawn as if they were 1920 pixels long.
    const int width = engine().screenWidth, height = engine().screenHeight;
    // The longer side, or 0 for a square screen, which is thereby kept at its own size.
    const int length = width == height ? 0 : std::max(width, height);
    // A screen of 2560 x 1440 has length 2560 and gives 1920 and 1440 * 1920 / 2560 = 1080. The
    // product comes first because 1440 / 2560 would be 0 in whole numbers.
    const auto fitted = [&](int side) { return length > 1920 ? side * 1920 / length : side; };
    preferences().setInt("DefaultResolutionWidth", fitted(width));
    preferences().setInt("DefaultResolutionHeight", fitted(height));
}

}  // namespace halvard
