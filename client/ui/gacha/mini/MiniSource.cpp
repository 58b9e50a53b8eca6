#include "client/ui/gacha/mini/MiniSource.h"

#include <algorithm>

#include "client/data/Codes.h"

namespace halvard {

// It has other clips in place of some of the gacha's.
static std::string_view clipOf(std::string_view key) {
    constexpr std::pair<std::string_view, std::string_view> others[] = {
        {"Direct_Gacha_05", "Direct_Gacha_39"},
        {"BGM_Gacha_04", "BGM_Gacha_07"},
        {"BGM_Gacha_02", "BGM_Gacha_08_01"},
        {"BGM_Gacha_02_01", "BGM_Gacha_08_02"},
        {"BGM_Gacha_02_02", "BGM_Gacha_08_03"}};
    for (const auto& [ofGacha, own] : others)
        if (key == ofGacha) return own;
    return key;
}

static constexpr uint32_t kFullVolume = 200;

void playMiniSound(std::string_view key) {
    SoundMgr::PlaySoundForResource(clipOf(key), eSoundLayer::UI, kFullVolume);
}

void playMiniMusic(std::string_view key) {
    SoundMgr::LocalPlayBGM("Sound/Bgm/", clipOf(key));
}

std::shared_ptr<const void> loopMiniSound(std::string_view key) {
    SoundMgr::PlaySoundForResource(key, eSoundLayer::UI, kFullVolume, true);
    return {nullptr, [key = std::string(key)](auto) { SoundMgr::StopSound(key, eSoundLayer::UI); }};
}

MiniAward::MiniAward(const GachaPrize& won) {
    reward = won;
    // The lowest grade has no award.
    design = std::clamp(won.grade, uint32_t(eGrade::Magic), uint32_t(eGrade::Legend)) - 1;
}

// The rest of the cards, and then the match, show with other clips than in the gacha.
void MiniAward::sound(std::string_view key) const {
    playMiniSound(key == "Direct_Gacha_43"   ? "Direct_Gacha_30"
                  : key == "Direct_Gacha_30" ? "Direct_Gacha_29"
                                             : key);
}

std::vector<GachaPrize> MiniBonus::rewards() const {
    const auto first = rewards_.begin() + ptrdiff_t(shown_ * kRewards);
    return {first, first + ptrdiff_t(kRewards)};
}

void MiniBonus::endTurn(Action<bool> isTold) const {
    ++shown_;
    isTold(true);
}

std::string_view MiniBonus::stopSound(const GachaPrize& prize) const {
    if (prize.grade >= uint32_t(eGrade::Hero)) return "Direct_Gacha_40";
    return prize.grade == uint32_t(eGrade::Rare) ? "Direct_Gacha_09" : "Direct_Gacha_08";
}

Reel::Run MiniBonus::itemRun(int place) const {
    return {.speed = 2000,
            .slowdown = 0,
            .faces = 6 + 4 * place,
            .lastFaces = 4,
            .brake = 0.8f,
            .brakeFrom = 2,
            .brakeTo = 5};
}

}  // namespace halvard
