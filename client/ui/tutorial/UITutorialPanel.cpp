#include "client/ui/tutorial/UITutorialPanel.h"

#include <algorithm>
#include <glm/common.hpp>

#include "client/data/Codes.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/services/Hud.h"
#include "client/services/Waiting.h"
#include "client/ui/hud/HudRivals.h"
#include "client/ui/tutorial/TutorialHighlight.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

// In front of all screens, but behind what the player is told or asked meanwhile.
constexpr int tutorialDepth = 15;

constexpr float patience = 5;  // seconds; slow devices need time to open a screen

// What is left of the view around the holes.
std::vector<Rect> partsAround(const std::vector<Rect>& holes, Rect view) {
    std::vector<Rect> parts = {view};
    for (const Rect& hole : holes) {
        std::vector<Rect> left;
        for (const Rect& part : parts) {
            const Rect cut{glm::clamp(hole.min, part.min, part.max),
                           glm::clamp(hole.max, part.min, part.max)};
            for (const Rect& piece :
                 {Rect{part.min, {part.max.x, cut.min.y}}, Rect{{part.min.x, cut.max.y}, part.max},
                  Rect{{part.min.x, cut.min.y}, {cut.min.x, cut.max.y}},
                  Rect{{cut.max.x, cut.min.y}, {part.max.x, cut.max.y}}})
                if (piece.size().x > 0 && piece.size().y > 0) left.push_back(piece);
        }
        parts = std::move(left);
    }
    return parts;
}

// Shows this many, the first of which the template has.
template <class T>
void showCopies(std::vector<Ref<T>>& copies, size_t count) {
    while (copies.size() < count)
        copies.push_back(clone(copies[0]->object(), copies[0]->object()->parent())->template get<T>());
    for (size_t i = 0; i < copies.size(); ++i) copies[i]->object()->setActive(i < count);
}

}  // namespace

SCREEN(UITutorialPanel, "Popup/Tutorial/UITutorialPanel")
HINTS(UITutorialPanel, depth(tutorialDepth), set(&UITutorialPanel::Popup, true),
      stack("TouchSprite").cover().touchable(),
      stack("Shades",
            {stack("Shade").look(theme::white).tint({0, 0, 0, 0.6f}).size(1280, 720).as("ShadeSprites")}),
      stack("Lights", {part<TutorialHighlight>("Light").as("Highlights").hidden()}))

void UITutorialPanel::Init() {
    IsNotOpenSleepPanel = true;
    onClick(TouchSprite, bind<&UITutorialPanel::OnTouchBeside>(this), 0);
}

void UITutorialPanel::onEnable() {
    wasEscape_ = std::exchange(UIMgr::IsEscape, false);
}
void UITutorialPanel::onDisable() {
    UIMgr::IsEscape = wasEscape_;
}

// A new step begins wherever the number changes; all rows with that number show in it.
void UITutorialPanel::Opened(const Arguments& asked) {
    QuestTid = asked.quest;
    const auto rows = LowDataMgr::GetTutorialInfos(QuestTid);
    steps_.clear();
    for (const auto row : rows) {
        if (!steps_.empty() && steps_.back().back()->Step == row->Step) continue;
        Step& step = steps_.emplace_back();
        for (const auto other : rows)
            if (other->Step == row->Step) step.push_back(other);
    }
    if (steps_.empty()) return Close();
    UIPanelCloser::OnCloseFullSizePanels();  // each tutorial begins in the field
    UIPanelCloser::OnCloseHUDFrontPanels();
    hud_ = UIMgr::HUDPanel();
    step_ = 0;
    wasInterrupted_ = false;
    ShowStep();
}

void UITutorialPanel::ShowStep() {
    const Step& step = steps_[step_];
    delay_ = step_ == 0 ? 0 : step.front()->DelayTime;
    missing_ = duration_ = 0;
    nextSearch_ = 0;
    isShown_ = isForTouch_ = false;
    showCopies(Highlights, step.size());
    for (size_t i = 0; i < step.size(); ++i) {
        const bool isToRead = step[i]->TutorialButtonType == uint8_t(eTutorialButtonType::None);
        isForTouch_ |= !isToRead;
        if (isToRead) duration_ = std::max(duration_, step[i]->DurationTime);
        Highlights[i]->done = bind<&UITutorialPanel::OnTouch>(this);
        Highlights[i]->SetData(step[i]);
    }
}

void UITutorialPanel::NextStep() {
    if (++step_ < steps_.size()) return ShowStep();
    GlobalData::instance().TutorialData.SetCleared(QuestTid);
    Close();
}

// What the last touch has sent may be lost. Only once for each interruption, or it could catch somebody.
void UITutorialPanel::GoBack() {
    if (step_ == 0 || !std::exchange(wasInterrupted_, false)) return Close();
    --step_;
    ShowStep();
    missing_ = patience - 1;  // its target is there still, or won't come back
}

// The step ends before the touch works, so that nothing of the tutorial lies in the way of what it brings.
void UITutorialPanel::OnTouch(const TutorialTarget& target) {
    const TutorialTarget touched = target;
    wasInterrupted_ = false;
    NextStep();
    touched.touch();
}

// Nobody is to be caught by a step that nothing else would end.
void UITutorialPanel::OnTouchBeside() {
    if (isShown_ && !isForTouch_ && duration_ <= 0) NextStep();
}

void UITutorialPanel::onFrame() {
    if (steps_.empty()) return Close();
    if (hud_.id() && !hud_) return Close();  // the stage is left
    const bool isInterrupted = MClient::isInterrupted();
    wasInterrupted_ |= isInterrupted;
    if (delay_ > 0) {
        delay_ -= Time::frame();
    } else if (!FindTargets()) {
        const bool isAnswerDue = isInterrupted || UIMgr::IsShowIndicator();
        if (!isAnswerDue && (missing_ += Time::frame()) > patience) GoBack();
    } else if (duration_ > 0 && (duration_ -= Time::frame()) <= 0) {
        NextStep();
    }
}

bool UITutorialPanel::FindTargets() {
    constexpr double pause = 0.2;
    const bool searches = Time::now() >= nextSearch_;
    const bool wasShown = isShown_;
    isShown_ = true;
    for (size_t i = 0; i < steps_[step_].size(); ++i) {
        TutorialHighlight& light = *Highlights[i];
        if (!light.isThere() && searches) {
            nextSearch_ = Time::now() + pause;
            if (!light.Find()) return Close(), false;
        }
        light.object()->setActive(light.isThere());
        isShown_ &= light.isThere();
    }
    if (isShown_ && !wasShown) ComeToFront();
    if (isShown_) missing_ = 0;
    return isShown_;
}

// Of screens at the same depth the one that was shown last lies in front.
void UITutorialPanel::ComeToFront() {
    const auto own = object()->get<Panel>();
    own->depth = tutorialDepth;
    for (size_t i = 0; i < steps_[step_].size(); ++i) {
        Ref<Panel> outermost;
        for (auto above = Highlights[i]->target().object; above; above = above->parent())
            if (const auto panel = above->get<Panel>()) outermost = panel;
        if (outermost) own->depth = std::max(own->depth, outermost->depth);
    }
    UIMgr::OnShowPanel(*this);
}

// The shades meet at whole pixels of the screen. Elsewhere the field would shine through between them.
void UITutorialPanel::onLateFrame() {
    const auto camera = UIMgr::UICamera();
    const Vec2 size = camera->viewSize();
    const float pixel = size.y / (camera->viewport.size().y * float(engine().screenHeight));
    const auto inPixels = [&](const Rect& rect) {
        return Rect{glm::round(rect.min / pixel), glm::round(rect.max / pixel)};
    };
    std::vector<Rect> lights;
    for (const auto& light : Highlights)
        if (light->object()->activeSelf())
            lights.push_back(inPixels(light->Place(Rect::around(Vec2(0), size), pixel)));
    const auto parts = partsAround(lights, inPixels(Rect::around(Vec2(0), size + pixel)));
    showCopies(ShadeSprites, parts.size());
    for (size_t i = 0; i < parts.size(); ++i) {
        const auto& shade = ShadeSprites[i];
        shade->setSize(int(parts[i].size().x), int(parts[i].size().y));
        shade->object()->setLocalScale(Vec3(pixel));
        shade->object()->setLocalPosition({parts[i].center() * pixel, 0});
    }
}

// The dead have to rise first: nothing may lie over what they are asked.
void TutorialGolbalData::Show(uint32_t questTid) {
    if (!CharacterMgr::instance()->IsMainPlayerDead()) UIMgr::Open<UITutorialPanel>({questTid});
}

}  // namespace halvard
