/*
 * Holds the register of parts that other sources put into the HUD's places, and the looks and the
 * pace they share. addHudPart() files a class under its place while statics are being initialized;
 * hint::place() later builds a box with the parts filed there.
 */
#include "client/ui/hud/frame/HudParts.h"

#include <map>

#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Tween.h"

namespace halvard {

static std::multimap<HudPlace, const ClassInfo*>& placedParts() {
    // Local to the function so that it exists at the first call: HUD_PART registers from static
    // initializers, whose order across sources is not fixed.
    static std::multimap<HudPlace, const ClassInfo*> parts;
    return parts;
}

bool addHudPart(HudPlace place, const ClassInfo& part) {
    placedParts().emplace(place, &part);
    // The value exists so that HUD_PART can initialize a constant with the call.
    return true;
}

UiBox hint::place(HudPlace which) {
    struct Room {
        std::string_view name;
        Vec2 size;
        Pivot side;  // at which smaller parts lie
    };
    // Indexed by the value of HudPlace, so the rows must keep the order of the enum and be as
    // many. Minimap is 5 and gets the sixth row, 196 by 130.
    constexpr Room rooms[] = {
        {"Buffs", {340, 64}, Pivot::TopLeft},     {"QuestTabs", {300, 260}, Pivot::TopLeft},
        {"TargetMenu", {400, 96}, Pivot::Top},    {"TimeLeft", {170, 28}, Pivot::Center},
        {"Feed", {400, 120}, Pivot::Top},         {"Minimap", {196, 130}, Pivot::Center},
        {"NpcList", {200, 240}, Pivot::TopRight}, {"Party", {200, 218}, Pivot::TopRight},
        {"QuickSlots", {548, 76}, Pivot::Bottom}, {"ShareTarget", {116, 54}, Pivot::Right}};
    const Room& room = rooms[size_t(which)];
    UiBoxes parts;
    for (auto [entry, end] = placedParts().equal_range(which); entry != end; ++entry)
        parts.push_back(part(entry->second->name, *entry->second));
    return stack(room.name, parts).size(room.size.x, room.size.y).align(room.side);
}

UiBox hint::hudLabel(std::string_view name, int font, Caption text) {
    return label(name, text).font(font).tint(Color{}).outlined();
}

UiBox hint::flashRing(std::string_view look) {
    constexpr float duration = 0.35f;
    // flash() finds the ring by this name.
    const UiBox ring = stack("Flash").noField().look(look).tint(theme::gold).over().hidden();
    return ring
        .with<TweenAlpha>([=](TweenAlpha& fade) { fade.from = 1, fade.to = 0, fade.duration = duration; })
        .with<TweenScale>([=](TweenScale& spread) { spread.to = Vec3(1.5f), spread.duration = duration; });
}

UiBox hint::flashingButton(std::string_view name, std::string_view sprite, float size) {
    return roundButton(name, sprite, size).holding({flashRing("hud_ring")});
}

UiBox hint::spinningRing(std::string_view name, Color color) {
    return stack(name).look("hud_arcs").tint(color).over(-6).hidden().with<TweenRotation>([](auto& spin) {
        spin.to = {0, 0, -360}, spin.duration = 1.6f, spin.style = TweenStyle::Loop;
    });
}

void flash(const Ref<SceneObject>& button) {
    UILogic::SetTweenerActive(button->child("Flash"), true);
}

// The work is taken by value because the routine outlives the call that started it. The period
// counts from the end of one run to the start of the next.
Routine every(float period, std::function<void()> work) {
    for (;;) {
        work();
        co_await seconds(period);
    }
}

}  // namespace halvard
