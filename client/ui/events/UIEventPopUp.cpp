/*
 * Fills a tab list with the possible events and shows the page of the chosen one beside it.
 * ShowTabs loads the events, and the number of a tab then serves as index into that list for
 * clicks and badges alike. Pages are made once for an event type and kept, so events of one type
 * share a page that is set up anew at each click.
 */
#include "client/ui/events/UIEventPopUp.h"

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/data/tables/EventLowData.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/ui/events/pages/EventPopupObjectBase.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

constexpr uint32_t eventsTitle = 91480001;

SCREEN(UIEventPopUp, "Popup/Event/UIEventPopUp")
HINTS(UIEventPopUp,
      popup({1180, 650}, {header(title(eventsTitle), "CloseButton"),
                          row({scroll("TabView", {column({part("MainTab")}).pad(0, 4)}).width(204),
                               stack("CenterGroup").fill()})
                              .gap(theme::wideGap)
                              .fill()}))

void UIEventPopUp::Init() {
    LiveEventPanel::Init();
    onEvent<&UIEventPopUp::ShowBadges>(this, LiveEventsUpdate);
}

void UIEventPopUp::ShowTabs() {
    const uint32_t wanted = at(parameters, 0).get<uint32_t>();
    list = CustomEventMgr::GetPossibleEventLowDataList();
    if (list.empty()) return Close();
    std::vector<std::string> names;
    // Stays -1 if no event has the wanted id, which leaves the first tab to InitDefault.
    int32_t first = -1;
    for (const auto event : list) {
        if (event->TID == wanted) first = int32_t(names.size());
        names.push_back(GetLocale(event->EventTab));
    }
    MainTab->InitDefault(names, bind<&UIEventPopUp::TabButtonClick>(this), first);
    ShowBadges();
}

void UIEventPopUp::TabButtonClick(int32_t tab) {
    const auto event = list[size_t(tab)];
    // Hiding comes before the lookup, so an event without a page leaves the centre empty instead
    // of showing the previous page.
    for (const auto& [type, page] : EventPopupObjectDic) page->object()->setActive(false);
    const auto page = CreateEventObject(event->EventType);
    if (!page) return;
    page->object()->setActive(true);
    page->Init(event);
    EventRedDotMgr::instance().NormalEventLogic.OnClickPanelTab(event->TID);
}

Ref<EventPopupObjectBase> UIEventPopUp::CreateEventObject(uint8_t type) {
    const auto made = EventPopupObjectDic.find(type);
    if (made != EventPopupObjectDic.end()) return made->second;
    const std::string_view name = eventPageOf(CustomEventMgr::eEventType(type));
    const auto object = name.empty() ? nullptr : UIMgr::MakeObject(name, CenterGroup);
    // A failure is not kept in the map, so the next click on such a tab tries and logs again.
    if (!object) {
        Logger::Error("[ERROR] NOT PANEL " + std::string(name));
        return nullptr;
    }
    return EventPopupObjectDic[type] = object->get<EventPopupObjectBase>();
}

void UIEventPopUp::ShowBadges() {
    const auto& badges = EventRedDotMgr::instance().NormalEventLogic;
    // Before ShowTabs has run the list is empty and an update does nothing.
    for (size_t i = 0; i < list.size(); ++i)
        MainTab->SimpleSetRedDot(int32_t(i), badges.isLit(list[i]->EventGroup));
}

}  // namespace halvard
