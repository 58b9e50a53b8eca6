#pragma once

// What the shows of a gacha take from outside. The small game plays them with things and sounds of its own.

#include <memory>

#include "client/game/rules/gacha/GachaStrip.h"
#include "client/services/SoundMgr.h"

namespace halvard {

struct GachaSource {
    virtual ~GachaSource() = default;

    // What runs past the window of a card that holds this prize.
    virtual std::vector<GachaPrize> strip(const GachaPrize& prize, size_t faces) const {
        return stripOf(prize, faces, false);
    }
    virtual void sound(std::string_view key) const { SoundMgr::PlayTableSound(key, eSoundLayer::All); }
    virtual void music(std::string_view key) const { SoundMgr::PlayTableSound(key, eSoundLayer::Direction); }

    // Cards run: with a tick for each face that passes, or with one sound until this is let go.
    virtual void tick() const { sound("Direct_Gacha_04"); }
    virtual std::shared_ptr<const void> running() const { return nullptr; }
    virtual void miniSound(std::string_view /*key*/) const {}  // heard only in the small game
    virtual bool teases() const { return true; }  // the light of a card may promise more than it holds
};

}  // namespace halvard
