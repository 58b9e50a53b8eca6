#pragma once

// The screens of polymorph cards and of puppet cards, which are alike (CardKind.h).

#include "client/game/rules/cards/CardKind.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class CardGroup_Base;
class UIToggleTab;

class CardPanel : public UIPage {
public:
    enum class eTab { Change, Compose, Collection, Soul, Point, CardChange, Preset, Max };

    std::vector<Ref<CardGroup_Base>> GroupArr;  // by eTab
    Ref<UIToggleTab> ToggleTab;
    Ref<SceneObject> CloseButton;
    FIELDS(CardPanel, GroupArr, ToggleTab, CloseButton)

    const CardKind& kind() const { return CardKind::of(type_); }
    void ShowTab(eTab tab);
    void ExtractRefresh();  // the character has changed its shape, or its puppet

    void Init() override;
    void LateInit() override;
    void Close() override;

protected:
    explicit CardPanel(UILogic::eCardType type) : type_(type) {}

private:
    void Refresh();
    void ForgetNewSouls();

    const UILogic::eCardType type_;
    eTab CurrentTab = eTab::Change;
    bool IsRedDotSoul = false;  // the player has seen the souls since their badges went dark
};

class UIPolymorphPanel : public CardPanel {
public:
    UIPolymorphPanel() : CardPanel(UILogic::eCardType::Polymorph) {}
};

class UIPuppetPanel : public CardPanel {
public:
    UIPuppetPanel() : CardPanel(UILogic::eCardType::Puppet) {}
};

}  // namespace halvard
