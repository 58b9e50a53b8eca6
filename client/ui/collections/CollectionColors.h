#pragma once

// Colours of a collection and of its bonus.

#include "client/data/UIConstants.h"

namespace halvard {

enum class eCollectionState { None, Collecting, Complete };

namespace UILogic {

constexpr Color GetCollectionColor(eCollectionState state) {
    return state == eCollectionState::Complete ? UIConstants::CollectionCompletionColor : UIConstants::white;
}
constexpr Color GetCollectionValueColor(bool complete) {
    return complete ? UIConstants::white : UIConstants::CollectionValueUIColor;
}

}  // namespace UILogic
}  // namespace halvard
