/*
 * Looks up names and hands the ids behind them to a callback. One of two rows is shown: the closed
 * one carries the current term in its label, the open one an input whose changes refill the
 * suggestions. Searching by button, submit or suggestion closes the input, updates the label and
 * then calls back. The term is stored nowhere but in the label, so opening the input reads it from
 * there. Init must run first, since it loads the names, binds the buttons and creates the list.
 */
#include "client/widgets/parts/UISearchPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/texts/TextRules.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "engine/text/Trimmed.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Label.h"

namespace halvard {

// Stands in the closed row while there is no term. OpenDetail recognises that state by comparing
// with this text, so both places must use the same one.
static constexpr uint32_t kNoTermText = 10000301;

static UiBox searchBoxes() {
    using namespace hint;
    const UiBox term = row(
        "Normal_Group",
        {stack("TermObject", {label("Normal_SearchLabel")}).pad(14, 4).look(theme::sunken).touchable(),
         iconButton("Normal_SearchButton", "item_search"), iconButton("Normal_DeleteButton", theme::cross)});
    // What both rows have keeps its place under the finger.
    const UiBox input = row("Detail_Group", {iconButton("Detail_CancelButton", theme::leftArrow),
                                             inputField("Detail_Input", kNoTermText).height(48).fill(),
                                             iconButton("Detail_SearchButton", "item_search"),
                                             iconButton("Detail_DeleteButton", theme::cross)})
                            .hidden();
    // The suggestions are moved by 52, which is the height of a row, 48, and 4 more.
    const UiBox suggestions = stack("Suggestions", {paging<UISearchItem>("SuggestionView", "SuggestionGrid")})
                                  .pad(8)
                                  .look(theme::window)
                                  .touchable()
                                  .height(300)
                                  .at(Pivot::Top)
                                  .moved(0, -52)
                                  .layer()
                                  .hidden();
    return stack({term, input, suggestions}).size(420, 48);
}

SCREEN(UISearchItem, "Common/UISearchItem")
HINTS(UISearchItem,
      stack("ClickObject", {label("NameLabel")}).pad(12, 4).height(44).look(theme::raised).touchable())
COMPONENT(UISearchPanel)
HINTS(UISearchPanel, searchBoxes())

static void showTerm(const Ref<Label>& label, const std::string& term, Color color = theme::plain) {
    label->setText(term);
    label->color = color;
}

void UISearchItem::SetData(const std::string& name, Action<const std::string&> ClickAction) {
    NameLabel->setText(name);
    // The action holds its own copy of the name, since the reference may no longer be valid when
    // the click comes.
    onClick(ClickObject, [name, ClickAction] { ClickAction(name); });
}

void UISearchPanel::Init(eSearchType type, Found callback) {
    if (GetIsInit()) return;
    names_ = SearchNames(type);
    CbAction = std::move(callback);
    // GetIsInit asks for this list, so creating it is what marks the panel as ready.
    list_ = UIPaging::Create<UISearchItem>(SuggestionView, SuggestionGrid);
    for (const auto& opener : {Normal_SearchButton, TermObject})
        onClick(opener, "UI_CloseBtn", bind<&UISearchPanel::OpenDetail>(this));
    // Clearing the closed row counts as a search without a result: the callback gets no ids.
    onClick(Normal_DeleteButton, "UI_CloseBtn", bind(this, [this] {
                InitSearchItemViewInfo();
                CbAction({});
            }));
    onClick(Detail_SearchButton, "UI_ConfirmBtn", bind<&UISearchPanel::Search>(this));
    // Empties the input for new typing. The callback is not called, and the label keeps its term
    // until a search.
    onClick(Detail_DeleteButton, "UI_CloseBtn", bind(this, [this] {
                Detail_Input->setValue("");
                selectObject(Detail_Input->object());
            }));
    // Leaves label and results as they were before the input was opened.
    onClick(Detail_CancelButton, "UI_CloseBtn", bind(this, [this] { ShowDetail(false); }));
    Detail_Input->onChange = bind<&UISearchPanel::CreateItems>(this);
    Detail_Input->onSubmit = bind<&UISearchPanel::Search>(this);
    InitSearchItemViewInfo();
    ShowDetail(false);
}

void UISearchPanel::GetShotCut(const std::string& name) {
    if (GetIsInit()) OnEventClickItem(name);
}

void UISearchPanel::InitSearchItemViewInfo() {
    showTerm(Normal_SearchLabel, GetLocale(kNoTermText), theme::dim);
}

void UISearchPanel::ShowDetail(bool isDetail) {
    Normal_Group->setActive(!isDetail);
    Detail_Group->setActive(isDetail);
    // Opening doesn't show the suggestions here, because CreateItems decides that by what it
    // finds.
    if (!isDetail) Suggestions->setActive(false);
}

void UISearchPanel::OpenDetail() {
    const std::string term = Normal_SearchLabel->text();
    ShowDetail(true);
    // The placeholder must not end up in the input as if it had been typed, so it becomes an empty
    // value.
    Detail_Input->setValue(term == GetLocale(kNoTermText) ? "" : term);
    selectObject(Detail_Input->object());
    // Called directly so that a term taken over from the label has its suggestions at once,
    // without any typing.
    CreateItems();
}

void UISearchPanel::CreateItems() {
    const std::string typed = UILogic::RemoveColorCodeString(Detail_Input->value());
    // This is a view into `typed`, which therefore has to live until the names have been searched.
    const std::string_view text = trimmed(typed);
    // Blank input gives no suggestions, and the box around them is hidden below.
    const auto found = text.empty() ? std::vector<const SearchNames::Entry*>() : names_.containing(text);
    Suggestions->setActive(!found.empty());
    list_->ShowFromStart(found, bind(this, [this](UISearchItem& row, const SearchNames::Entry* entry) {
                             row.SetData(entry->name, bind<&UISearchPanel::OnEventClickItem>(this));
                         }));
}

void UISearchPanel::Search() {
    const std::string text(trimmed(Detail_Input->value()));
    ShowDetail(false);
    // Input of blanks alone brings the placeholder back. The callback is called in either case, so
    // the screen also hears of a search that found nothing.
    text.empty() ? InitSearchItemViewInfo()
                 : showTerm(Normal_SearchLabel, UILogic::RemoveColorCodeString(text));
    CbAction(names_.idsOf(text));
}

void UISearchPanel::OnEventClickItem(const std::string& name) {
    const auto entry = names_.find(name);
    // Unlike Search, an unknown name changes nothing: the input stays open and nobody is called.
    if (!entry) return;
    ShowDetail(false);
    showTerm(Normal_SearchLabel, name);
    CbAction(entry->ids);
}

}  // namespace halvard
