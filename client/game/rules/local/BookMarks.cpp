/*
 * Changes a list of marks and reports whether it did, so that BookMarks saves only after a real
 * change. Marks need a logged-in character, since the records are kept for each one.
 */
#include "client/game/rules/local/BookMarks.h"

#include "client/data/Locale.h"
#include "client/services/Toasts.h"
#include "engine/core/Log.h"

namespace halvard {

bool BookMarkRules::hasCharacter() {
    if (mainCharacter()) return true;
    logError("[CustomMsg] SaveData == null");
    return false;
}

bool BookMarkRules::setMark(std::vector<uint32_t>& marks, uint32_t inTid, bool inIsMark) const {
    const auto found = std::ranges::find(marks, inTid);
    // Already as wanted: this prevents duplicates, and it makes sure that found is valid for the
    // erase below.
    if (inIsMark == (found != marks.end())) return false;
    if (!inIsMark) {
        marks.erase(found);
    } else if (marks.size() < MaxBookMarkCnt) {
        marks.push_back(inTid);
    } else {
        UIMgr::ShowToastErrorMessagePanel(tooManyText());
        return false;
    }
    return true;
}

std::string BookMarkRules::tooManyText() const {
    return GetLocale(19000003);
}

void StageQuestGlobalData::SetLastQuest(uint32_t inTid) {
    // Without this check the quest would be put into a record that Save does not write.
    if (!hasCharacter()) return;
    GetData().LastQuest = inTid;
    Save();
}

std::string StageQuestGlobalData::tooManyText() const {
    return "즐겨찾기 최대개수를 초과했습니다";
}

}  // namespace halvard
