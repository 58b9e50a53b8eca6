#pragma once

// The main character or another player: the body of its class with face and hair, or the form of a card.

#include "client/world/units/Unit.h"

namespace halvard {

class Player : public Unit {
public:
    Player() { UnitType = eUnitType::Player; }

    bool isPolymorph() const { return bool(polymorph_); }

    void Init(const Rec<UnitInfo>& record, bool isMain = false) override;
    void Clear() override;
    void SetupPolymorphRimLight() override;
    eAnimName GetAttackAniName() const override;
    void BeginToDie() override;

protected:
    void RequestToInstantiateModel() override;
    void requestWeapons() override;

private:
    void takeTheCamera();

    Row<PolymorphLowData::PolymorphInfoInfo> polymorph_;  // that it shows
};

}  // namespace halvard
