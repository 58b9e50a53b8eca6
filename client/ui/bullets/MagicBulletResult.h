/*
 * Declares the two screens that close an upgrade attempt, on a shared base that takes the kind of
 * bullet and a callback. The base leaves the text, sound and timing to ending() and the picture to
 * Reveal(), which success and failure each supply. Both work with the level as it stands after the
 * server's answer, so the level before it has to be derived.
 */
#pragma once

// How an attempt to raise a magic bullet has ended. The first touch reveals it; the last one closes it.

#include "client/ui/enchant/EnchantResultScreen.h"

namespace halvard {

class Label;
class Sprite;
class UISimpleList;
struct BulletEquipOptionData;

class MagicBulletResult : public EnchantResultScreen {
public:
    struct Arguments {
        uint32_t kind = 0;  // as in MagicBulletHelper.h; its training has changed already
        // MagicBulletUpgradeItem passes the callback that lifts its freeze here. Until it runs,
        // that item's Refresh returns at once.
        Action<> closed = {};
    };

    Ref<Sprite> ItemSprite, VisualSprite;
    Ref<Label> LevelLabel, InfoLabel;
    Ref<SceneObject> PlayEffect, TouchInfomationText;
    FIELDS(MagicBulletResult, ItemSprite, VisualSprite, LevelLabel, InfoLabel, PlayEffect,
           TouchInfomationText)

    void Opened(const Arguments& asked);
    void OnClickButton() override;

protected:
    struct Ending {
        uint32_t text;
        std::string_view sound;
        float soundTime, readTime;  // seconds: from the touch on, and until it can be closed
    };
    virtual Ending ending() const = 0;
    // A failed attempt leaves the level as it was, so the current one serves for both.
    virtual uint32_t levelBefore() const { return level_; }
    virtual void Reveal() = 0;

    uint32_t group_ = 0, level_ = 0;

private:
    Routine Play(std::string bulletName);

    bool isTouched_ = false, isOver_ = false;
};

class MagicBulletRiseItem : public Component {
public:
    Ref<Label> MainInfoLabel, BeforeInfoLabel, AfterInfoLabel, GapLabel;
    FIELDS(MagicBulletRiseItem, MainInfoLabel, BeforeInfoLabel, AfterInfoLabel, GapLabel)

    void Init(const BulletEquipOptionData& stat);
};

class MagicBulletResultSuccess : public MagicBulletResult {
public:
    Ref<SceneObject> New_Info_success;
    Ref<Label> PrevLevelLabel, NewLevelLabel;
    Ref<UISimpleList> Stats;
    FIELDS(MagicBulletResultSuccess, New_Info_success, PrevLevelLabel, NewLevelLabel, Stats)

private:
    Ending ending() const override { return {10002606, "Direct_SoulBulletStr_04", 2, 1.5f}; }
    // The rise is already counted in level_: a bullet now at 5 came from 4. It needs a level of at
    // least 1, since the subtraction is unsigned.
    uint32_t levelBefore() const override { return level_ - 1; }
    void Reveal() override;
};

class MagicBulletResultFailed : public MagicBulletResult {
public:
    Ref<SceneObject> GaugeGroup;
    Ref<Sprite> GaugeSprite;
    Ref<Label> KeptLabel, LostLabel;
    FIELDS(MagicBulletResultFailed, GaugeGroup, GaugeSprite, KeptLabel, LostLabel)

private:
    Ending ending() const override { return {10002607, "Direct_SoulBulletStr_05", 1.5f, 2}; }
    void Reveal() override;
};

}  // namespace halvard
