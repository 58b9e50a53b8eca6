// The magic bullet that a character has loaded.

#include "client/data/Codes.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/magic_bullets.h"
#include "client/net/protocol/presets.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

ON(gifts, giveBullets, Character& me) {
    me.gain(uint32_t(eMagicBulletType::ATTACK), 500);
    me.gain(uint32_t(eMagicBulletType::DEFENSE), 200);
    const auto training = me.saved.listMagicBulletLevelInfo.emplace_back(makeRec<MagicBulletLevelInfo>());
    training->magic_bullet_group = uint32_t(eMagicBulletType::ATTACK);
    training->magic_bullet_level = 1, training->magic_bullet_exp = 60;
}

ON_REQUEST(ReqEquipManaBullet) {
    const auto kind = eMagicBulletType(*request.Tid);
    if (request.Tid != 0u && kind != eMagicBulletType::ATTACK && kind != eMagicBulletType::DEFENSE)
        return me.refuse();
    const auto loaded = makeRec<PresetInfo>();
    loaded->Gsn = request.Tid;
    ResEquipManaBullet reply;
    reply.ManaBulletPresetInfo = me.saved.PresetInfoGroupData->ManaBulletPresetInfos = {loaded};
    me.send(reply);
}

}  // namespace halvard::practice
