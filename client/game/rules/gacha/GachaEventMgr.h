#pragma once

namespace halvard::GachaEventMgr {

// What stands behind all gacha presentations.
void LoadBackground();
void CachingModels();  // at the start of a stage

}  // namespace halvard::GachaEventMgr
