#pragma once

// What the player has marked to find it again, for each character.

#include <algorithm>
#include <vector>

#include "client/app/state/LocalDataBase.h"

namespace halvard {

// False if nothing has changed. The player is told when there are too many marks.
bool setBookMark(std::vector<uint32_t>& marks, uint32_t inTid, bool inIsMark);

template <class Record, std::vector<uint32_t> Record::*marks>
class BookMarks : public LocalDataBase<Record> {
public:
    bool IsBookMark(uint32_t inTid) { return std::ranges::count(this->GetData().*marks, inTid) > 0; }
    void SetBookMark(uint32_t inTid, bool inIsMark) {
        if (setBookMark(this->GetData().*marks, inTid, inIsMark)) this->Save();
    }
    void ToggleBookMark(uint32_t inTid) { SetBookMark(inTid, !IsBookMark(inTid)); }
};

struct ItemCollectionSaveData {
    std::vector<uint32_t> CollectionTidList;
    FIELDS(ItemCollectionSaveData, CollectionTidList)
};
using ItemCollectionGlobalData =
    BookMarks<ItemCollectionSaveData, &ItemCollectionSaveData::CollectionTidList>;

struct StageQuestSaveData {
    uint32_t LastQuest = 0;
    std::vector<uint32_t> QuestList;
    FIELDS(StageQuestSaveData, LastQuest, QuestList)
};
struct StageQuestGlobalData : BookMarks<StageQuestSaveData, &StageQuestSaveData::QuestList> {
    void SetLastQuest(uint32_t inTid) {
        GetData().LastQuest = inTid;
        Save();
    }
};

}  // namespace halvard
