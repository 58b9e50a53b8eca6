#pragma once

// What the player has marked to find it again, for each character.

#include <algorithm>
#include <vector>

#include "client/game/rules/local/LocalDataBase.h"

namespace halvard {

class BookMarkRules {
public:
    static constexpr size_t MaxBookMarkCnt = 50;

protected:
    ~BookMarkRules() = default;

    static bool hasCharacter();  // with an error in the log if there is none
    // False if nothing has changed. The player is told when there are too many marks.
    bool setMark(std::vector<uint32_t>& marks, uint32_t inTid, bool inIsMark) const;
    virtual std::string tooManyText() const;
};

template <class Record, std::vector<uint32_t> Record::*marks>
class BookMarks : public LocalDataBase<Record>, public BookMarkRules {
public:
    bool IsBookMark(uint32_t inTid) {
        return hasCharacter() && std::ranges::count(this->GetData().*marks, inTid) > 0;
    }
    void SetBookMark(uint32_t inTid, bool inIsMark) {
        if (hasCharacter() && setMark(this->GetData().*marks, inTid, inIsMark)) this->Save();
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
class StageQuestGlobalData : public BookMarks<StageQuestSaveData, &StageQuestSaveData::QuestList> {
public:
    void SetLastQuest(uint32_t inTid);

private:
    std::string tooManyText() const override;
};

}  // namespace halvard
