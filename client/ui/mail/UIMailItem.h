#pragma once

// A mail, with what it carries and the button that takes it, or a letter. The shop lists bought things with
// it too.

#include "client/game/rules/mail/MailLists.h"
#include "engine/objects/Action.h"
#include "engine/objects/Component.h"

namespace halvard {

class Label;
class RedDotObject_Paging;
class Table;
class UIItemIcon;

class UIMailItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<SceneObject> MailIcon;
    Ref<RedDotObject_Paging> RedDotIcon;
    Ref<Table> Texts;
    Ref<Label> TitleLabel, DescLabel, ExpireDTLabel;
    Ref<SceneObject> GetButton, DeleteButton, LockButton;
    Ref<SceneObject> LockOpenSprite, LockCloseSprite;  // while it is locked, and while it is not
    FIELDS(UIMailItem, ItemIcon, MailIcon, RedDotIcon, Texts, TitleLabel, DescLabel, ExpireDTLabel, GetButton,
           DeleteButton, LockButton, LockOpenSprite, LockCloseSprite)

    Action<> RefreshPanelFunc;  // it was taken, deleted or locked, or is gone

    void Init(uint64_t Gsn, MailTab tab);
    uint64_t GetGsn() const { return gsn_; }

    void onWake() override;

private:
    void SetMail(const MailInfo& mail);
    void SetMessage(const UnitMessageInfo& letter);
    void OnEventMailGet();
    void AskToDelete();
    void OnEventSetLock();

    uint64_t gsn_ = 0;
};

}  // namespace halvard
