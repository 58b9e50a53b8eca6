#pragma once

// The things and sounds of the small game, for the shows that it shares with the gacha:
//
//     Deal->source = std::make_shared<MiniThings<GachaSource>>();
//     game->Init(std::make_shared<MiniBonus>(rewards), closed);

#include "client/game/rules/gacha/MiniGameItems.h"
#include "client/ui/gacha/GachaCardAwardEventMgr.h"
#include "client/ui/gacha/GachaCardBonusEventMgr.h"

namespace halvard {

// Packaged clips: there is no table of sounds yet.
void playMiniSound(std::string_view key);
void playMiniMusic(std::string_view key);
std::shared_ptr<const void> loopMiniSound(std::string_view key);  // until it is let go

template <class Source>
struct MiniThings : Source {
    std::vector<GachaPrize> strip(const GachaPrize& prize, size_t faces) const override {
        return MiniGame::GetStrip(prize, faces);
    }
    void sound(std::string_view key) const override { playMiniSound(key); }
    void music(std::string_view key) const override { playMiniMusic(key); }
    void miniSound(std::string_view key) const override { playMiniSound(key); }
    void tick() const override {}
    std::shared_ptr<const void> running() const override { return loopMiniSound("Direct_Gacha_42"); }
    bool teases() const override { return false; }
};

// Five rewards a turn. What is left over only shows at the end.
class MiniBonus : public MiniThings<BonusSource> {
public:
    explicit MiniBonus(std::vector<GachaPrize> rewards) : rewards_(std::move(rewards)) {}

    uint32_t turnsLeft() const override { return uint32_t(rewards_.size() / kRewards - shown_); }
    std::vector<GachaPrize> rewards() const override;
    void endTurn(Action<bool> isTold) const override;
    std::vector<GachaPrize> allRewards() const override { return rewards_; }

    std::shared_ptr<const void> running() const override { return loopMiniSound("Direct_Gacha_37"); }
    std::string_view stopSound(const GachaPrize& prize) const override;
    Reel::Run countRun(int place) const override { return itemRun(place); }
    Reel::Run itemRun(int place) const override;

private:
    static constexpr size_t kRewards = 5;

    std::vector<GachaPrize> rewards_;
    mutable size_t shown_ = 0;  // turns
};

struct MiniAward : MiniThings<AwardSource> {
    explicit MiniAward(const GachaPrize& won);

    void sound(std::string_view key) const override;
    uint32_t light() const override { return reward.grade; }
    std::string picture() const override { return reward.icon; }
};

}  // namespace halvard
