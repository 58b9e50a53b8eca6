#pragma once

// Buttons with their sounds:
//
//     onClick(CloseButton, eUISoundCommon::Close, bind<&HelpPanel::Close>(this));
//     onClick(AllButton, "UI_Max", bind(this, [this] { DataUpdate(MaxCount); }));

#include "client/services/SoundMgr.h"
#include "engine/ui/Touch.h"

namespace halvard {

inline void onClick(const Ref<SceneObject>& button, std::string_view sound, Action<> call) {
    onClick(button, [sound = std::string(sound), call] {
        SoundMgr::PlayTableSound(sound, eSoundLayer::All);
        call();
    });
}
inline void onClick(const Ref<SceneObject>& button, eUISoundCommon sound, Action<> call) {
    onClick(button, [sound, call] {
        SoundMgr::PlayUISound(sound);
        call();
    });
}

}  // namespace halvard
