#pragma once

// A slot for the prizes of the small game that needs no server.

#include <optional>

#include "client/game/rules/gacha/MiniAccounts.h"
#include "client/ui/items/ItemPicture.h"

namespace halvard {

class Label;

class MiniGachaInvenObject : public ItemPicture {
public:
    Ref<Label> ItemCountLabel;
    Ref<SceneObject> UseItemCheckPanel;  // it is chosen
    FIELDS(MiniGachaInvenObject, ItemCountLabel, UseItemCheckPanel)

    std::optional<MiniAccounts::EquipItemData> _EquipItemData;

    void Init(const std::optional<MiniAccounts::EquipItemData>& prize);
    bool isSelect() const;
};

}  // namespace halvard
