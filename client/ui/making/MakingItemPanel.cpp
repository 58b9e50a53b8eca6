/*
 * Lets the player pick a recipe by category, set a count and substitutes, and run the crafting.
 * The choice of a category fills plans_, and chosen_ names one of them by its recipe; events raise
 * a flag, and Recount then rebuilds the plans from what is owned now. Begin checks everything
 * again and starts Make, a routine that fetches materials from the storage, plays the gauge, sends
 * the request and restores the choice. While it runs, count, recipe and materials stay fixed, and
 * it can be stopped until the request is sent.
 */
#include "client/ui/making/MakingItemPanel.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/MakeItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/requests/AnswerOf.h"
#include "client/game/requests/MakingRequests.h"
#include "client/game/rules/making/RecipeLimits.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/net/protocol/errors.h"
#include "client/net/protocol/making.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/making/MakingGauge.h"
#include "client/ui/making/MakingItemChangePanel.h"
#include "client/ui/making/MakingItemResultPanel.h"
#include "client/ui/making/MakingRows.h"
#include "client/ui/storage/StorageRules.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/HudEvents.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "client/widgets/parts/UISimpleWidgetColor.h"
#include "engine/ui/Label.h"

namespace halvard {
namespace {

constexpr int kMostMaterials = 4;

UiBox resultBox() {
    using namespace hint;
    return row({part("ResultIcon"),
                column({heading("NameLabel").height(30), label("SuccessLabel").font(16).tint(theme::gold),
                        note("FailLabel")})
                    .gap(2)
                    .centered()})
        .gap(14)
        .height(theme::slotSize);
}

UiBox countBox() {
    using namespace hint;
    constexpr uint32_t mostText = 91385002, resetText = 91210014;
    const auto step = [](std::string_view name, Caption text) { return smallButton(name, text).width(74); };
    return row("EditCntGroup",
               {iconButton("MinusButton", theme::minus), label("CntLabel").font(theme::largeFont).centered(),
                iconButton("AddButton", theme::plus), step("AddButton_10", "+10"),
                step("AddButton_100", "+100"), step("AddButton_Max", mostText),
                step("ResetButton", resetText)})
        .height(theme::iconButtonSize);
}

UiBox recipeBox() {
    using namespace hint;
    constexpr uint32_t costText = 91385003, makeText = 91385001;
    const UiBox cost =
        row({caption(costText).tint(theme::dim).width(60),
             stack({part("CostItem").at(Pivot::Left), label("FreeLabel", texts::free)}).fill()});
    // Used for two rows of two, numbered from 1 and from 3, so that the four texts follow on from
    // each other.
    const UiBox limit = note("Limit_{0}").noField().as("LimitCauseTextArr").height(20);
    return column("MakingGroup",
                  {resultBox(), column({row(times(2, limit, 1)), row(times(2, limit, 3))}).gap(4).height(44),
                   row(times(kMostMaterials, part("Material_{0}").as("MakingItemMaterialItemList").fill()))
                       .gap(8)
                       .fill(),
                   countBox(),
                   row({cost.fill(), mainButton("MakingButton", makeText).with<UISimpleWidgetColor>()})})
        .gap(10);
}

UiBox makingPage() {
    using namespace hint;
    constexpr uint32_t craftingText = 10000019;
    return page(title(craftingText), "CloseButton",
                {scroll("MainTabView", {part("MainTabList")}).sideways().height(theme::tabSize.y),
                 row({column({paging<MakingSubMenuItem>("SubMenuView", "SubMenuGrid")}).width(170),
                      well({paging<MakingRecipeItem>("ItemMenuView", "ItemMenuGrid")}).width(350),
                      stack({recipeBox().over(), part("GaugeGroup").over(-4).layer().hidden()}).fill()})
                     .gap(theme::wideGap)
                     .fill()});
}

}  // namespace

SCREEN(MakingItemPanel, "Popup/MakingItemPanel")
HINTS(MakingItemPanel, makingPage())

bool UILogic::IsPlayMakingItem() {
    // With no such screen there is no run either.
    const auto screen = UIMgr::GetUI<MakingItemPanel>();
    return screen && screen->IsPlayMaking();
}

void MakingItemPanel::Init() {
    using enum eUISoundCommon;
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&MakingItemPanel::Close>(this));
    onClick(MakingButton, Confirm, bind<&MakingItemPanel::AskToMake>(this));
    onClick(GaugeGroup->GaugeCancelButton, Cancel, bind<&MakingItemPanel::OnStopPlayMakingItem>(this));

    // Choosing a recipe sets count_ to 1 and SetCount keeps it from falling lower, so this cannot
    // wrap: 1 becomes 0 and is raised to 1 again.
    onClick(MinusButton, "UI_Min", bind(this, [this] { ChangeCount(count_ - 1); }));
    onClick(ResetButton, "Item_Drop_ETC", bind(this, [this] { ChangeCount(1); }));
    // The last button adds far more than can be made and leaves it to SetCount to cut the sum
    // down. In 64 bits the addition does not overflow.
    const std::pair<Ref<SceneObject>, uint64_t> additions[] = {
        {AddButton, 1}, {AddButton_10, 10}, {AddButton_100, 100}, {AddButton_Max, UINT32_MAX}};
    for (const auto& [button, count] : additions)
        onClick(button, "UI_Max", bind(this, [this, count = count] { ChangeCount(count_ + count); }));
    for (size_t i = 0; i < MakingItemMaterialItemList.size(); ++i)
        onClick(MakingItemMaterialItemList[i]->ChangeButton, Confirm,
                bind(this, [this, i] { ChangeButtonClk(i); }));

    subMenus_ =
        UIPagingFBRI::CreatePaging(SubMenuView, SubMenuGrid, "MakingSubMenuItem", {.CreateObjCnt = 12}, {});
    recipes_ = UIPaging::Create<MakingRecipeItem>(ItemMenuView, ItemMenuGrid);
    onEvent<&MakingItemPanel::Outdate>(this, InventoryUpdateEvent, InventoryItemInfoUpdateEvent, MoneyUpdate,
                                       UpdateTimeEvent);
    // The answer comes later, so it merely marks the screen for a recount.
    MClient::GetMakingItemLimitData(bind(this, [this](bool) { Outdate(); }));
}

void MakingItemPanel::LateInit() {
    UIPage::LateInit();
    if (parameters.empty() && !plans_.empty()) return Recount();  // the player has come back to it
    SetLateInit(at(parameters, 0).get<uint32_t>());
}

void MakingItemPanel::onEnable() {
    UIPage::onEnable();
    fire(HUD_UIChange, eHUD_UIChangeType::MakingItem);
}

void MakingItemPanel::onDisable() {
    fire(HUD_UIChangeEnd);
    UIPage::onDisable();
}

// Many things may come and go in one frame.
void MakingItemPanel::onLateFrame() {
    // The flag is lowered before the work, so an event raised during Recount is kept for the next
    // frame.
    if (std::exchange(isOutdated_, false)) Recount();
}

void MakingItemPanel::Close() {
    // Stops a run that has not been sent yet. One that has been sent goes on, and its results
    // still open.
    OnStopPlayMakingItem();
    UIPage::Close();
}

PrevReturnType MakingItemPanel::Prev() {
    // Going back is refused during a run, whereas Close ends it.
    return IsPlayMaking() ? PrevReturnType::Not : UIPage::Prev();
}

// Categories

void MakingItemPanel::SetLateInit(uint32_t recipeTid) {
    constexpr uint32_t unknownText = 10003907;
    std::vector<std::string> names;
    for (auto recipe : MakeItemLowData::MakeItemInfoInfoList) {
        const uint32_t category = recipe->MainCategory;
        if (category == 0) continue;
        // A category's tab is its number less 1, so gaps keep an empty name: with categories 1 and
        // 3 there are three names, the second of them empty. The first recipe with a name supplies
        // it.
        if (names.size() < category) names.resize(category);
        if (names[category - 1].empty()) names[category - 1] = GetLocale(recipe->MainCategoryname);
    }
    const auto linked = LowDataMgr::GetMakeItemInfoInfo(recipeTid);
    if (recipeTid && !linked) refuseWith(unknownText);
    // Set before the tabs are, since MainMenuObjectClk reads it to find the subcategory. An
    // unknown recipe counts as no link.
    MakeItemLinkTid = linked ? recipeTid : 0;
    MainTabList->InitDefault(names, bind<&MakingItemPanel::MainMenuObjectClk>(this),
                             linked ? int32_t(linked->MainCategory) - 1 : -1);
    MakingGroup->setActive(chosen() != nullptr);
}

void MakingItemPanel::MainMenuObjectClk(int32_t tab) {
    SoundMgr::PlayUISound(eUISoundCommon::Tab);
    subCategories_.clear();
    for (auto recipe : LowDataMgr::GetMakeItemInfoInfoList(uint32_t(tab) + 1))
        subCategories_.push_back(recipe);
    const auto number = [](RecipeRow recipe) { return recipe->SubCategory; };
    // One recipe stands for each subcategory. The sort is stable, so of subcategories 2, 1, 2
    // there remain 1 and the earlier 2. Without sorting, unique would miss repeats that are not
    // neighbours.
    std::ranges::stable_sort(subCategories_, {}, number);
    const auto repeated = std::ranges::unique(subCategories_, {}, number);
    subCategories_.erase(repeated.begin(), repeated.end());
    subMenus_->StartOver();

    const auto linked = LowDataMgr::GetMakeItemInfoInfo(MakeItemLinkTid);
    const auto first =
        linked ? std::ranges::find(subCategories_, linked->SubCategory, number) : subCategories_.begin();
    // An empty category, or a link whose subcategory is not found in this one, leads to null,
    // which gives an empty list of recipes.
    SubMenuButtonClk(first == subCategories_.end() ? nullptr : *first);
}

void MakingItemPanel::SubMenuButtonClk(RecipeRow first) {
    // The run belongs to the recipe that is about to leave the screen.
    OnStopPlayMakingItem();
    subCategory_ = first;
    // A link is used up here, so later clicks on tabs do not jump back to it.
    const uint32_t linked = std::exchange(MakeItemLinkTid, 0);
    CreateMakingItemLists(linked, linked != 0);
}

// One that cannot be made again gives way to the first one, unless a link has led to it.
void MakingItemPanel::CreateMakingItemLists(uint32_t selected, bool isLink) {
    plans_.clear();
    OwnedMaterials owned;
    if (subCategory_)
        for (auto recipe :
             LowDataMgr::GetMakeItemInfoInfoList(subCategory_->MainCategory, subCategory_->SubCategory))
            plans_.emplace_back(recipe, owned);
    std::ranges::stable_sort(plans_, {}, [](const RecipePlan& plan) {
        // False sorts before true, so what can be made comes first, and the table's order decides
        // within each group. A recipe of order 2 that can be made precedes one of order 1 that
        // cannot.
        return std::pair(plan.possible == 0, plan.recipe->MakeItemListOrder);
    });
    recipes_->StartOver();

    const auto wanted =
        std::ranges::find(plans_, selected, [](const RecipePlan& plan) { return plan.recipe->TID; });
    const bool isKept = wanted != plans_.end() && (isLink || wanted->possible > 0);
    // It also gives the scroll position below: place 5 of 11 plans is 5/10, half way. A place
    // above 0 implies at least two plans, so that division is not by zero.
    const auto place = size_t(isKept ? wanted - plans_.begin() : 0);
    Choose(place < plans_.size() ? plans_[place].recipe : nullptr);
    // It shows wherever that is, because as much of the view lies before it as of the list.
    if (place > 0) ItemMenuView->setDragAmount(0, float(place) / float(plans_.size() - 1));
}

// Null if the recipe is not among those of the current subcategory.
Ref<SceneObject> MakingItemPanel::GetMakingItemObject(uint32_t recipeTid) const {
    for (size_t i = 0; i < plans_.size(); ++i)
        if (plans_[i].recipe->TID == recipeTid) return recipes_->GetObject(i);
    return nullptr;
}

// The chosen recipe

const RecipePlan* MakingItemPanel::chosen() const {
    // Searched by recipe because plans are replaced while recipes stay. The pointer leads into
    // plans_, so it must not be kept once the list is rebuilt.
    const auto found = std::ranges::find(plans_, chosen_, &RecipePlan::recipe);
    return found == plans_.end() ? nullptr : &*found;
}

void MakingItemPanel::Choose(RecipeRow recipe) {
    chosen_ = recipe;
    // Both lists go by the position of a material in the old recipe and mean nothing for the new
    // one, so they are emptied before Refresh.
    used_.clear();
    exchanged_.clear();
    count_ = 1;
    Refresh();
}

void MakingItemPanel::Recount() {
    OwnedMaterials owned;
    // Plans are replaced where they stand and not sorted again, so rows do not jump while the
    // player looks at them. Just the chosen one keeps the materials picked for it.
    for (RecipePlan& plan : plans_)
        plan = RecipePlan(plan.recipe, owned, plan.recipe == chosen_ ? used_ : std::vector<uint32_t>());
    Refresh();
}

void MakingItemPanel::Refresh() {
    subMenus_->Show(subCategories_, bind<&MakingItemPanel::ShowSubMenu>(this));
    recipes_->Show(plans_, bind<&MakingItemPanel::ShowPlan>(this));
    ShowRecipe();
    // Comes last: it writes the needed amounts into the materials that ShowRecipe has just shown,
    // and cuts the count to what is now possible.
    SetCount(count_);
}

void MakingItemPanel::ShowSubMenu(MakingSubMenuItem& row, RecipeRow first) {
    row.Show(first->SubCategoryName, first == subCategory_);
    onClick(row.object(), eUISoundCommon::Tab, bind(this, [this, first] { SubMenuButtonClk(first); }));
}

void MakingItemPanel::ShowPlan(MakingRecipeItem& row, const RecipePlan& plan) {
    row.Show(plan, plan.recipe == chosen_);
    for (const auto& area : {row.object(), row.ItemIcon->object()})
        onClick(area, eUISoundCommon::Tab, bind(this, [this, recipe = plan.recipe] {
                    // A tap on the chosen recipe is ignored, since Choose would throw away its
                    // count and substitutes.
                    if (!IsPlayMaking() && recipe != chosen_) Choose(recipe);
                }));
}

void MakingItemPanel::ShowRecipe() {
    constexpr uint32_t mayFailText = 10003906, always = 1'000'000;
    const RecipePlan* plan = chosen();
    MakingGroup->setActive(plan != nullptr);
    if (!plan) return;
    const auto& recipe = *plan->recipe;
    MakingRecipeItem::ShowResult(*plan, *ResultIcon, *NameLabel);
    SuccessLabel->setText(recipe.GreatMakeDes ? GetLocale(recipe.GreatMakeDes) : "");
    FailLabel->setText(recipe.SuccessRate < always ? GetLocale(mayFailText) : "");
    const auto lines = limitsOf(recipe).lines;
    for (size_t i = 0; i < LimitCauseTextArr.size(); ++i) {
        // Texts without a line get an empty one, or they would keep that of the recipe before.
        const auto line = i < lines.size() ? lines[i] : RecipeLimits::Line();
        LimitCauseTextArr[i]->setText(line.text);
        LimitCauseTextArr[i]->color = line.isClosed ? theme::bad : theme::dim;
    }
    for (size_t i = 0; i < MakingItemMaterialItemList.size(); ++i)
        MakingItemMaterialItemList[i]->Show(i < plan->materials.size() ? &plan->materials[i] : nullptr);
}

// The player's way to the count, closed during a run. Refresh calls SetCount directly, because the
// labels must be redrawn even then.
void MakingItemPanel::ChangeCount(uint64_t count) {
    if (!IsPlayMaking()) SetCount(count);
}

void MakingItemPanel::SetCount(uint64_t count) {
    constexpr float faint = 0.4f;
    const RecipePlan* plan = chosen();
    if (!plan) return;
    // The upper bound is at least 1, as clamp must not get one below the lower. If 7 are possible,
    // 100 becomes 7; if none are, the count is still 1 and refusal speaks for the button.
    count_ = std::clamp<uint64_t>(count, 1, std::max<uint64_t>(plan->most(), 1));
    CntLabel->setText(std::to_string(count_));
    for (size_t i = 0; i < std::min(plan->materials.size(), MakingItemMaterialItemList.size()); ++i)
        MakingItemMaterialItemList[i]->SetNeedCntLabel(plan->materials[i], count_);

    const Price cost = plan->cost(count_);
    CostItem->SetPrice(cost.item, cost.count, UIMoneyIcon::PivotType::Left);
    // Reads what SetPrice has made of the icon, so it has to follow it.
    FreeLabel->object()->setActive(!CostItem->object()->activeSelf());
    const auto refusal = plan->refusal(count_);
    // This just fades the buttons. They still take taps, and the clamp above keeps the result in
    // range.
    const bool hasChoice =
        !plan->isSingle() && plan->possible > 0 && refusal != eMakingItemCreateType::CreateLimit;
    EditCntGroup->get<Widget>()->setAlpha(hasChoice ? 1 : faint);
    MakingButton->get<UISimpleWidgetColor>()->SetOnOffColor(refusal == eMakingItemCreateType::None);
}

void MakingItemPanel::ChangeButtonClk(size_t material) {
    const RecipePlan* plan = chosen();
    if (IsPlayMaking() || !plan || material >= plan->materials.size()) return;
    const auto take = bind(this, [this, material, recipe = plan->recipe](uint32_t tid) {
        // The panel answers later, when another recipe may be chosen whose materials have nothing
        // to do with this position.
        if (chosen() && chosen()->recipe == recipe) UseMaterial(material, tid);
    });
    UIMgr::Open<MakingItemChangePanel>({substitutesFor(*plan, material), Action<uint32_t>(take),
                                        Action<uint32_t>(bind<&MakingItemPanel::SetLateInit>(this))});
}

void MakingItemPanel::UseMaterial(size_t material, uint32_t tid) {
    if (IsPlayMaking()) return;
    // Takes the full list that the plan works with, as used_ may still be empty and could not be
    // indexed.
    used_ = chosen()->usedIds();
    used_[material] = tid;
    // Holds what the player himself has exchanged, with 0 elsewhere: changing the second of three
    // materials to 70 gives 0, 70, 0. After a run KeepMaterials goes by it.
    exchanged_.resize(used_.size());
    exchanged_[material] = tid;
    count_ = 1;
    Recount();
}

// The run

void MakingItemPanel::AskToMake() {
    constexpr uint32_t questionText = 10003909;
    const RecipePlan* plan = chosen();
    if (IsPlayMaking() || !plan || plan->refusal(count_) != eMakingItemCreateType::None) return;
    if (const auto obstacle = obstacleTo(*plan, count_)) return refuseWith(*obstacle);
    used_ = plan->usedIds();  // the answer is about what he sees
    if (const auto tutorial = UIPanelCloser::shownScreen("UITutorialPanel")) UIMgr::OnShowPanel(*tutorial);
    // The count is captured with the question, so a later change of count_ does not alter what the
    // player agreed to.
    askPlayer(GetLocale(questionText), ifStillOpen(this, [this, recipe = plan->recipe, times = count_] {
                  if (chosen() && chosen()->recipe == recipe) Begin(times);
              }));
}

void MakingItemPanel::Begin(uint64_t times) {
    if (IsPlayMaking()) return;
    Recount();  // something may have been sold or locked since
    // A copy, because the run outlasts this call and plans_ may be rebuilt meanwhile.
    const RecipePlan plan = *chosen();
    if (plan.refusal(times) != eMakingItemCreateType::None) return;
    if (const auto obstacle = obstacleTo(plan, times)) return refuseWith(*obstacle);
    // Materials that lie in the storage must be withdrawn first, so whether that can be done is
    // settled before the run starts.
    if (const ItemChoice stored = plan.inStorage(times); !stored.empty()) {
        if (isStorageBusy()) return;
        const auto refusal = refusalOfWithdrawal(stored, plan.cost(times));
        if (refusal == StorageRefusal::TooHeavy) return refuseWith(texts::bagFullOrTooHeavy);
        if (refusal) return tell(*refusal);
    }
    making_ = start(Make(plan, times));
}

// The plan is taken by value: the routine is suspended several times, and a reference to the
// caller's copy would not survive that.
Routine MakingItemPanel::Make(RecipePlan plan, uint64_t times) {
    // From here until it is raised, OnStopPlayMakingItem may end the run.
    isSent_ = false;
    const ItemChoice stored = plan.inStorage(times);
    if (!stored.empty()) {
        const Reply<bool> isFetched;
        tryToWithdraw(stored, isFetched);
        // If the withdrawal fails, the run ends before the gauge has appeared.
        if (!co_await answerOf(isFetched)) co_return;
    }
    GaugeGroup->ResultIcon->Init(
        {.Tid = plan.recipe->MakeResultItemID, .Tabletype = plan.recipe->MakeResultType});
    GaugeGroup->CreateCntLabel->setText(GetLocale(10003910, times));
    // The request follows when the gauge is full, so stopping before that means nothing is
    // crafted. Materials already withdrawn are not put back by a stop.
    co_await GaugeGroup->Play();

    // The results show even if this screen has been closed meanwhile.
    isSent_ = true;
    const Reply<AnyOutcome> reply;
    MClient::MakingItem(
        plan.recipe->TID, uint32_t(times), plan.request(),
        [reply, recipe = plan.recipe](const Outcome<ResMakingItem>& outcome) {
            if (outcome) UIMgr::Open<MakingItemResultPanel>({recipe, outcome->listMakingItemResultInfo});
            reply(outcome);
        });
    const AnyOutcome isMade = co_await answerOf(reply);
    GaugeGroup->object()->setActive(false);
    if (isMade.errorCode() == int32_t(NetError::ErrorCode_430)) Close();
    // Once the request is sent, a change of category no longer stops the run, so the recipe on the
    // screen may be another by now.
    if (!isMade || !chosen() || chosen()->recipe != plan.recipe) co_return;
    // Copied first, because rebuilding the list leads to Choose, which clears it.
    const auto exchanged = exchanged_;
    CreateMakingItemLists(plan.recipe->TID, false);
    // If the recipe cannot be made again, the first in the list has been chosen instead, and the
    // materials would not fit it.
    if (chosen_ == plan.recipe) KeepMaterials(exchanged);
}

// Each, if it suffices for another one beside those before it, which may have been replaced.
void MakingItemPanel::KeepMaterials(const std::vector<uint32_t>& exchanged) {
    OwnedMaterials owned;
    // Relies on used_ being empty, as Choose leaves it. It grows by one per round, so each
    // material is tested along with those kept before it. From 70, 0, 80 with too little of 80
    // left, 70, 0, 0 remains.
    for (size_t i = 0; i < exchanged.size(); ++i) {
        used_.push_back(exchanged[i]);
        if (RecipePlan(chosen_, owned, used_).materials[i].isShort()) used_[i] = 0;
    }
    exchanged_ = used_;
    Recount();
}

void MakingItemPanel::OnStopPlayMakingItem() {
    constexpr uint32_t stoppedText = 19000592;
    // After sending, the server's answer has to be awaited, so a stop has no effect.
    if (!IsPlayMaking() || isSent_) return;
    refuseWith(stoppedText);
    stop(making_);
    // The routine no longer reaches its own line that hides the gauge, so it is done here.
    GaugeGroup->object()->setActive(false);
}

}  // namespace halvard
