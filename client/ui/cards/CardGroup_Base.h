#pragma once

// A tab of the card screens. It is worked out anew from the stores whenever cards change.

#include <utility>

#include "client/data/Locale.h"
#include "client/services/Popups.h"
#include "client/ui/cards/CardPanels.h"

namespace halvard {

class CardGroup_Base : public Component {
public:
    virtual void OnChangeGroup() {}  // the player comes to this tab; Refresh follows
    virtual void Init() {}           // once, before the first Refresh
    virtual void Refresh() {}        // shows the present state

    void Show() {
        if (!std::exchange(IsInit, true)) Init();
        Refresh();
    }

protected:
    Ref<CardPanel> panel() const { return object()->inParents<CardPanel>(); }
    // Also when the screen has closed before the answer of the player, or of the server.
    const CardKind& kind() const {
        if (const auto screen = panel()) kind_ = &screen->kind();
        if (!kind_) raiseMissing("card screen");
        return *kind_;
    }
    // A message to be confirmed; a title of 0 is none.
    template <class... Values>
    static void Refuse(uint32_t title, uint32_t text, const Values&... values) {
        UIMgr::ShowPopupPanel(title ? GetLocale(title) : "", GetLocale(text, values...), {});
    }

private:
    bool IsInit = false;
    mutable const CardKind* kind_ = nullptr;
};

}  // namespace halvard
