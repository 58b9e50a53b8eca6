#pragma once

// New cards, ten to a page, which the player reveals one by one or all at once. At the end he reads what the
// failed ones have earned.

#include "client/ui/cards/results/UIShuffleCardItem.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UISimpleList;

class CardResultScreen : public UIBasePanel {
public:
    static constexpr size_t ShowMaxCnt = 10;

    Ref<SceneObject> CloseButton, CloseButton2, AllOpenButton, AllSkipButton;  // CloseButton: at the end
    Ref<UISimpleList> CardGrid;
    Ref<SceneObject> MileageObjec, PageObject, PagePlusButton, PageMinusButton;
    Ref<Sprite> MileageIcon;
    Ref<Label> TitleLabel, MileageCount, PageLabel;
    FIELDS(CardResultScreen, CloseButton, CloseButton2, AllOpenButton, AllSkipButton, CardGrid, MileageObjec,
           PageObject, PagePlusButton, PageMinusButton, MileageIcon, TitleLabel, MileageCount, PageLabel)

    void Init() override;
    void Close() override;

protected:
    // Instead of LateInit. Each card starts from any card of the grade that was put in; without cards the
    // screen closes.
    void Present(uint32_t grade, std::vector<ShuffleData> cards);

private:
    void OnEventNextPage(size_t page);
    void OnEventAllOpen();
    void OnEventAllSkip();
    void OnEventEndFunc(size_t card);
    void UpdateButtons();
    uint32_t mileageOf(uint32_t grade) const;
    size_t pageCount() const { return (cards_.size() + ShowMaxCnt - 1) / ShowMaxCnt; }
    bool isDone(size_t page) const;

    std::vector<ShuffleData> cards_;
    std::vector<bool> isOpen_;  // those that the player has seen
    size_t page_ = 0;
    uint32_t MileageAddCnt = 0;
};

// Of a composition.
class UICardComposePanel : public CardResultScreen {
public:
    struct Arguments {
        uint32_t grade = 0;
        UILogic::eCardType type = {};
        std::vector<HeldCard> gained = {};
    };

    void Opened(const Arguments& asked);
};

// Of a composition or an item. An item that draws from a list also tells what else there was in it.
// Nothing in the game uses it yet.
class CardComposeResultPanel : public CardResultScreen {
public:
    struct Arguments {
        uint32_t grade = 0;
        UILogic::eCardType type = {};
        std::vector<uint32_t> cards = {};
        eShuffleType shuffle = {};
        uint32_t item = 0;
    };

    void Opened(const Arguments& asked);
};

}  // namespace halvard
