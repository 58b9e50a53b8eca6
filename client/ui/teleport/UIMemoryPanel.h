#pragma once

// The saved positions of the character and of its guild, fifty each and ten to a page. One is chosen with a
// tap and can then be renamed, deleted or moved.

#include <optional>

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class Sprite;
class UIToggleTab;

class UIMemoryItem : public Component {
public:
    Ref<SceneObject> TeleportButton, SelectSprite;
    Ref<Sprite> IconSprite;
    Ref<Label> TitleLabel;
    Ref<RedDotObject_Paging> RedDotObjectPaging;
    FIELDS(UIMemoryItem, TeleportButton, SelectSprite, IconSprite, TitleLabel, RedDotObjectPaging)

    struct ItemData {
        bool isGuild = false;
        uint32_t SlotIdx = 0;
        uint32_t StageId = 0;  // 0 for an empty slot
        std::string PlaceName = {};
        bool operator==(const ItemData&) const = default;
    };
    void Init(const ItemData& place);
    void SetSelectItem(const std::optional<ItemData>& chosen);
    const ItemData& place() const { return place_; }

    void onWake() override;

private:
    void OnEventTeleport();

    ItemData place_;
};

class UIMemoryPanel : public UIBasePanel {
public:
    enum class eTab { Normal, Guild };

    Ref<SceneObject> DeleteMemoryButton, ChangePosButton, ChangeNameButton, CloseButton;
    Ref<SceneObject> ChangePosEffObject, TweenObject;
    Ref<Sprite> CostSprite;
    Ref<Label> CostLabel, NormalCountLabel, GuildCountLabel;
    Ref<UIToggleTab> Tab, SubTab;
    std::vector<Ref<UIMemoryItem>> Items;
    FIELDS(UIMemoryPanel, DeleteMemoryButton, ChangePosButton, ChangeNameButton, CloseButton,
           ChangePosEffObject, TweenObject, CostSprite, CostLabel, NormalCountLabel, GuildCountLabel, Tab,
           SubTab, Items)

    void TabShotCut(eTab tab);

    void Init() override;
    void LateInit() override;

private:
    void Refresh();
    void OnEventTab(int32_t tab);
    void OnEventSubTab(int32_t page);
    void OnEventItemClick(const UIMemoryItem::ItemData& place);
    void OnEventDeleteMemoryButton();
    void OnEventChangeNameButton();
    void OnEventChangePosButton();
    void setMoving(bool isMoving);
    bool mayChange(uint32_t refusal) const;
    Action<> changed();

    eTab CurrentTab = eTab::Normal;
    uint32_t CurrentSubTab = 0;
    bool isMoving_ = false;
    // As the row showed it when it was tapped. While moving, perhaps on another page.
    std::optional<UIMemoryItem::ItemData> chosen_;
};

}  // namespace halvard
