#pragma once

// Up to five cards that stop one by one on what was drawn. Some bear signs; if three of the bonus or five of
// the award come together, that was won.

#include <memory>

#include "client/ui/gacha/GachaSource.h"
#include "client/ui/gacha/GachaWindow.h"

namespace halvard {

class ParticleSystem;

class GachaCardEventObject : public Component {
public:
    Ref<GachaWindow> Window;
    Ref<SceneObject> Effect_Bonus, Effect_Award;
    Ref<ParticleSystem> FireEffect;
    FIELDS(GachaCardEventObject, Window, Effect_Bonus, Effect_Award, FireEffect)

    GachaPrize Prize;
    eGachaRewardType NowCardType = eGachaRewardType::None;  // its sign

    void Close();
    // Later places run longer.
    Routine ShowEvent(eGachaRewardType sign, int place, std::shared_ptr<const GachaSource> source,
                      Action<> stopped);
    Routine StartChangeCardEvent(bool isByFire, std::shared_ptr<const GachaSource> source);
    void ShowSign();  // shines
};

class GachaDeal : public Component {
public:
    std::vector<Ref<GachaCardEventObject>> CardPanels;
    FIELDS(GachaDeal, CardPanels)

    std::shared_ptr<const GachaSource> source = std::make_shared<GachaSource>();

    void Lay(size_t count);  // so many, face down
    void Enter();            // they fly in
    // `event` is what it leads to: None, Bonus or Award. It ends when that may begin.
    Routine Play(std::vector<GachaPrize> prizes, eGachaRewardType event, bool hasDragon);

private:
    size_t count(eGachaRewardType sign) const;
    void FirstStop(size_t card);
    void SecondStop(size_t card);
    void ShowSigns(eGachaRewardType sign);
    Routine Open(DealMarks marks);
    Routine OpenAgain(DealMarks marks);
    Routine ChangeIntoAwards(bool isByFire);

    size_t dealt_ = 0;
};

}  // namespace halvard
