/*
 * Takes a name from the player and hands it to the caller's callback once no objection is left.
 * Confirm, reached from the button or by submitting the field, asks objectionTo for a complaint. A
 * complaint goes to a toast and leaves the panel open; otherwise the callback gets the name and
 * the panel closes.
 */
#include "client/ui/login/characters/NicknameInputPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/rules/texts/NameRules.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Controls.h"

namespace halvard {
namespace {

enum NicknameText : uint32_t {
    kHasBlank = 10002106,
    kTooShort,
    // Serves twice: as the text of the input field and as the objection to a name that is too
    // long.
    kAllowedLength = 10002110,
    kHasSigns = 19000499,
    kIsForbidden,
    kNameTitle = 91185040
};

// Empty if the name will do.
std::string objectionTo(const std::string& name) {
    using namespace LowDataMgr;
    using namespace UILogic;
    const auto StringLimitLengthMin = uint32_t(GetConfigValue(90000001, 2)),
               StringLimitLengthMax = uint32_t(GetConfigValue(90000002, 8));
    // The order decides which objection the player reads, as the first that applies is returned.
    if (StrCheck_Empty(name)) return GetLocale(kHasBlank);
    // The upper bound is left open here, because a name that is too long gets a text of its own
    // below.
    if (name.empty() || !StrCheck_CharCnt(name, StringLimitLengthMin, UINT32_MAX))
        return GetLocale(kTooShort, StringLimitLengthMin);
    if (!StrCheck_CharCnt(name, 0, StringLimitLengthMax)) return GetLocale(kAllowedLength);
    if (!StrNickNameCheck(name)) return GetLocale(kHasSigns);
    const bool isTheServers =
        name == GetLocaleServerText(1000000001) || name == GetLocaleServerText(1000000002);
    return isTheServers || StrSlangCheck(name) ? GetLocale(kIsForbidden) : "";
}

}  // namespace

SCREEN(NicknameInputPanel, "Popup/NicknameInputPanel")
HINTS(NicknameInputPanel, popup(560, {header(title(kNameTitle)), paragraph("InfoLabel").lines(2),
                                      inputField("NickNameInputField", kAllowedLength),
                                      answers("CancelButton", "ConfirmButton")}))

void NicknameInputPanel::Init() {
    onClick(CancelButton, eUISoundCommon::Close, bind<&NicknameInputPanel::Close>(this));
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind<&NicknameInputPanel::Confirm>(this));
    NickNameInputField->onSubmit = bind<&NicknameInputPanel::Confirm>(this);
    selectObject(NickNameInputField->object());
}

void NicknameInputPanel::Opened(const Arguments& asked) {
    CB = asked.named;
    InfoLabel->setText(asked.info);
}

void NicknameInputPanel::Confirm() {
    const std::string name = NickNameInputField->value();
    if (const auto objection = objectionTo(name); !objection.empty())
        return UIMgr::ShowToastErrorMessagePanel(objection);
    // The panel closes without waiting for what the callback sets going, so a later refusal has to
    // be shown by the caller.
    CB(name);
    Close();
}

}  // namespace halvard
