#pragma once

// Stats before and after a step, side by side.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class ScrollView;
struct ComparedStats;

class EnchantStatView : public Component {
public:
    Ref<ScrollView> View;
    Ref<Label> BeforeInfoLabel, BeforeValueLabel, AfterValueLabel;
    FIELDS(EnchantStatView, View, BeforeInfoLabel, BeforeValueLabel, AfterValueLabel)

    void Show(const ComparedStats& stats);  // hides without lines
};

}  // namespace halvard
