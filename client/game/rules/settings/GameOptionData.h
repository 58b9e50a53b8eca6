#pragma once

// Options that the device remembers; one that was never saved is on. Nothing but the start reads them: what
// players set is in Settings.h.

namespace halvard {

struct GameOptionData {
    bool UseSound = false, UseBgm = false;
    bool UseEffect = false, OtherPlayerSound = false, LeaderPet = false, Critical = false;
    bool UseShadow = false, IsCreateUserModel = true, IsOtherUserName = true;  // saved, but not read back
    bool Push = false, NightPush = false;                                      // not saved

    void GetSoundData();  // reads the first two
    void GetData();
    void SetData() const;
};

namespace GameDefine {

inline GameOptionData _GameOptionData;

}  // namespace GameDefine
}  // namespace halvard
