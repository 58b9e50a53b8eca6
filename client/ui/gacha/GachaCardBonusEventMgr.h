#pragma once

// A bonus game: turns of up to five rewards each. Every card first runs through numbers, then through things.
// At the end the player sees all that he has won.

#include <memory>

#include "client/ui/gacha/GachaSource.h"
#include "client/ui/gacha/GachaWindow.h"

namespace halvard {

class Label;

struct BonusSource : GachaSource {
    virtual uint32_t turnsLeft() const = 0;
    virtual std::vector<GachaPrize> rewards() const = 0;     // of the present turn
    virtual void endTurn(Action<bool> isTold) const = 0;     // it has been shown; the next one is present
    virtual std::vector<GachaPrize> allRewards() const = 0;  // of the whole game
    virtual uint32_t highestCount() const { return 3; }      // among the numbers that run past

    // While the numbers run
    void tick() const override { sound("Direct_Gacha_37"); }
    std::shared_ptr<const void> running() const override {
        sound("Direct_Gacha_36");
        return nullptr;
    }
    virtual std::string_view stopSound(const GachaPrize& /*prize*/) const { return "Direct_Gacha_08"; }
    // How the reels of a card run, from the left on
    virtual Reel::Run countRun(int place) const;
    virtual Reel::Run itemRun(int place) const;
};

class GachaCardBonusEventObject : public Component {
public:
    Ref<GachaWindow> Window;
    Ref<Reel> Numbers;
    FIELDS(GachaCardBonusEventObject, Window, Numbers)

    GachaPrize Prize;

    void Close();
    Routine StartEvent(int place, std::shared_ptr<const BonusSource> source);  // the number
    Routine ShowEvent(int place, std::shared_ptr<const BonusSource> source);   // the thing
};

class GachaCardBonusEventMgr : public Component {
public:
    std::vector<Ref<GachaCardBonusEventObject>> CardBonus;
    Ref<Label> CurrentNumLabel;
    Ref<SceneObject> CurrentCntGroup, Effect_Change, TouchPanel;
    FIELDS(GachaCardBonusEventMgr, CardBonus, CurrentNumLabel, CurrentCntGroup, Effect_Change, TouchPanel)

    void Init(std::shared_ptr<const BonusSource> source, Action<> closed);

private:
    Routine EventStart();
    void Raise();
    Routine ShowTurn(std::vector<GachaPrize> rewards);

    std::shared_ptr<const BonusSource> source_;
    Action<> closed_;
};

}  // namespace halvard
