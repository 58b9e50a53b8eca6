#pragma once

// Which tutorials the character has followed to their end. The others begin when the opening of their quest
// has been heard.

#include "client/base/EventListner.h"
#include "client/game/rules/local/LocalDataBase.h"

namespace halvard {

struct TutorialSaveData {
    std::vector<uint32_t> QuestTidList;
    FIELDS(TutorialSaveData, QuestTidList)
};

class TutorialGolbalData : public LocalDataBase<TutorialSaveData> {
public:
    void Reset();  // at stage entry
    void Clear();  // at logout

    void SetCleared(uint32_t questTid);  // the tutorial of this quest never comes again

private:
    void TutorialUpdate(uint32_t questTid);
    static void Show(uint32_t questTid);  // done in client/ui/tutorial/UITutorialPanel.cpp

    EventListnerContainer listeners_;
};

}  // namespace halvard
