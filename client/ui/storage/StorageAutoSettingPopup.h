#pragma once

// Which rules the automatic deposit follows. It lies hidden in the storage screen; only Confirm saves.

#include <set>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ItemPicture;
class Label;
class UISimpleList;

class StorageAutoSettingItem : public Component {
public:
    Ref<ItemPicture> Picture;
    Ref<Label> ItemLabel;
    Ref<SceneObject> SelectSprite;
    FIELDS(StorageAutoSettingItem, Picture, ItemLabel, SelectSprite)

    void InitItem(Row<StorageLowData::StorageAutoKeepInfo> rule, bool isSelect);
};

class StorageAutoSettingPopup : public Component {
public:
    Ref<SceneObject> CloseButton, AutoSaveSettingConfirmButton, AutoSaveSettingResetButton;
    Ref<UISimpleList> Rules;
    FIELDS(StorageAutoSettingPopup, CloseButton, AutoSaveSettingConfirmButton, AutoSaveSettingResetButton,
           Rules)

    void Show();

    void onWake() override;

private:
    void Refresh();
    void Confirm();

    std::set<uint32_t> switchedOn_;  // by AutoKeepIndex
};

}  // namespace halvard
