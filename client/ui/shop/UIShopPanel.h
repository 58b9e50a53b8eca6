#pragma once

#include "client/ui/shop/ShopScreen.h"

namespace halvard {

class UIMailItem;
class UIPaging;
class UIShopGachaStorage;
class UISimpleWidgetColor;

// The item shop. Behind its products are two more tabs: what boxes have given (UIShopGachaStorage), and
// bought things that did not fit into the bag.
class UIShopPanel : public ShopScreen {
public:
    static constexpr int32_t GachaStorageTabIdx = 998, StorageTabIdx = 999;

    Ref<SceneObject> MailGroupObject, AllGetButton, objAdDelay;
    Ref<ScrollView> MailView;
    Ref<halvard::Grid> MailGrid;
    Ref<Label> MailEmptyLabel, labelAdDelay;
    Ref<UIShopGachaStorage> GachaGroupObject;
    FIELDS(UIShopPanel, MailGroupObject, AllGetButton, objAdDelay, MailView, MailGrid, MailEmptyLabel,
           labelAdDelay, GachaGroupObject)

    // These open the shop at a page.
    static void OnSpawnTabShotCut();      // of boxes with cards
    static void OnCashTabShotCut();       // of the shop's own currency
    static void OnGachaStorageShotCut();  // of what boxes have given

    void Init() override;
    void Close() override;

protected:
    Kind kind() const override;
    Tabs ProductsOnSale() const override;
    std::vector<UIDynamicTab::TabInfo> OtherTabs() const override;
    void OnShown(bool isTurned) override;

private:
    void ShowMails();
    void ShowMail(UIMailItem& row, uint64_t mail);
    void OnEventAllGet();
    void CheckAdDelay();
    void ShowEventPopup();

    std::vector<uint64_t> mails_;
    Ref<UIPaging> mailList_;
};

}  // namespace halvard
