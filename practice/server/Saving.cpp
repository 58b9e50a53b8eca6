// What outlasts a restart.

#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/net/protocol/Codec.h"
#include "client/net/protocol/teleport.h"
#include "engine/core/Log.h"
#include "engine/data/Base64.h"
#include "practice/server/Server.h"

namespace halvard::practice {
namespace {

// `login` is the character's protocol record as toSaved writes it. Position, hp and mp are kept
// beside it because Character holds them outside that record.
struct SavedCharacter {
    std::string login;
    Vec3 position{0};
    int32_t hp = 0, mp = 0;
    Extras::Texts extras;
    FIELDS(SavedCharacter, login, position, hp, mp, extras)
};

// `device` is the hash that signIn compares with. The key is left out, so signIn makes a new one
// after a restart.
struct SavedAccount {
    uint64_t id = 0;
    std::string device;
    Extras::Texts extras;
    std::vector<SavedCharacter> characters;
    FIELDS(SavedAccount, id, device, extras, characters)
};

// Accounts and characters draw their ids from the same serial. lastSerial has to be saved with
// them, or new ids would repeat old ones.
struct SavedWorld {
    uint32_t lastSerial = 0;
    Extras::Texts extras;
    std::vector<SavedAccount> accounts;
    FIELDS(SavedWorld, lastSerial, extras, accounts)
};

// Worlds of the first versions had the village as stage 1 and the meadow as 2.
void renumberStage(Opt<uint32_t>& stage) {
    // The second test sees the result of the first, so baltStage must not be 2.
    if (stage == 1u) stage = baltStage;
    if (stage == 2u) stage = outerStage;
}

bool isPlayable(const Rec<UserInfo>& user) {
    return user && user->PlayerCustominfo && CharacterLowData::CharacterInfoList.find(user->CharacterTid) &&
           StageLowData::StageInfoInfoList.find(user->LastStageId);
}

}  // namespace

std::string toSaved(const Message& record) {
    // Base64, because the bytes of a packet cannot stand in JSON as they are.
    return encodeBase64(Packet::of(record, {}).bytes);
}

void fromSaved(const std::string& text, Message& record) {
    const auto bytes = decodeBase64(text);
    // Damage is logged and not reported to the caller, which goes on with the record as it is.
    if (!bytes || decode(record, *bytes)) logError("A record of the saved world is damaged.");
}

Extras::Texts Extras::saveExtras() const {
    // Starts from the restored texts, so an extra that nobody has used since the restart is not
    // lost. Those in use then overwrite their old text.
    Texts texts = saved_;
    for (const auto& [name, kept] : kept_)
        if (kept.save) texts[name] = kept.save();
    return texts;
}

std::string Server::save() const {
    SavedWorld world{lastSerial_, saveExtras(), {}};
    for (const Account& account : accounts_) {
        world.accounts.push_back({account.id, account.device, account.saveExtras(), {}});
        for (const Character* one : account.characters)
            world.accounts.back().characters.push_back(
                {toSaved(one->saved), one->position, one->hp, one->mp, one->saveExtras()});
    }
    return toJson(world, true);
}

bool Server::restore(std::string_view text) {
    const auto world = fromJson<SavedWorld>(text, "the saved world");
    if (!world) return false;
    lastSerial_ = world->lastSerial;
    // The texts are just put aside here; extra() reads one when its type is first asked for.
    restoreExtras(world->extras);
    for (const SavedAccount& saved : world->accounts) {
        // Characters hold a reference to their account, and accounts hold pointers to characters,
        // so both containers must leave their elements where they are.
        Account& account = accounts_.emplace_back();
        account.id = saved.id;
        account.device = saved.device;
        account.restoreExtras(saved.extras);
        for (const SavedCharacter& one : saved.characters) {
            ResCharacterLogin login;
            fromSaved(one.login, login);
            // Has to come before isPlayable, which looks the stage up in the table.
            if (login.Userinfo) renumberStage(login.Userinfo->LastStageId);
            for (const auto& place : login.listMemoryPositionInfo) renumberStage(place->stage_id);
            // One character without looks, or with an unknown class or stage, makes the whole
            // restore fail.
            if (!isPlayable(login.Userinfo)) return false;
            Character& character = characters_.emplace_back(*this, account, std::move(login));
            character.position = one.position;
            character.hp = one.hp, character.mp = one.mp;
            character.restoreExtras(one.extras);
            account.characters.push_back(&character);
        }
    }
    return true;
}

}  // namespace halvard::practice
