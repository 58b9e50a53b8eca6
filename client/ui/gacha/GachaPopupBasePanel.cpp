#include "client/ui/gacha/GachaPopupBasePanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void GachaPopupBasePanel::Init(const std::string& /*InfoStr*/, Action<> /*confirm*/, Action<> close,
                               bool /*isLink*/) {
    NOT_BUILT("GachaPopupBasePanel.Init");
    close();
}

}  // namespace halvard
