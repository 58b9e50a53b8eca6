#pragma once

// The screens of polymorph cards and of pets.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIPolymorphPanel : public UIBasePanel {
public:
    void RefreshExtractView();  // of its change tab
};

class UIPuppetPanel : public UIBasePanel {
public:
    void RefreshExtractView();
};

}  // namespace halvard
