/*
 * Sets or removes one mark in a list and reports whether the list has changed, so that a caller
 * can save only then.
 */
#include "client/app/state/BookMarks.h"

#include "client/data/Locale.h"
#include "client/ui/Toasts.h"

namespace halvard {

constexpr size_t MaxBookMarkCnt = 50;

bool setBookMark(std::vector<uint32_t>& marks, uint32_t inTid, bool inIsMark) {
    const auto found = std::ranges::find(marks, inTid);
    // Nothing is to be done if the mark is already as wanted. This keeps duplicates out and makes
    // sure that erase below gets a valid position.
    if (inIsMark == (found != marks.end())) return false;
    if (!inIsMark) {
        marks.erase(found);
    } else if (marks.size() < MaxBookMarkCnt) {
        marks.push_back(inTid);
    } else {
        UIMgr::ShowToastErrorMessagePanel(LowDataMgr::GetLocale(19000003));
        return false;
    }
    return true;
}

}  // namespace halvard
