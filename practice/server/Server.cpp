/*
 * Holds the world together: clients, accounts, characters, stages and the server's own clock. A
 * client connects and signs in to an account, and characters are made in that account; the
 * features join in through the hooks and the table of handlers. Time moves on in tick alone, which
 * runs timers, then the hooks, then the synchronising of the stages. Deleted characters stay in
 * the list, and the lookups pass over them.
 */
#include "practice/server/Server.h"

#include "client/game/rules/login/Appearance.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/storage.h"
#include "engine/data/Hash.h"
#include "practice/server/Feature.h"

namespace halvard::practice {

static std::string randomKey() {
    std::random_device chance;
    Hash128 key;
    for (uint8_t& byte : key.bytes) byte = uint8_t(chance());
    return key.text();
}

std::map<MessageType, Handler>& handlers() {
    // Made on the first call. The features register from initialisers of static variables, whose
    // order across sources is not fixed, so a plain global might not exist yet.
    static std::map<MessageType, Handler> all;
    return all;
}

bool addHandler(MessageType kind, Handler handler) {
    // emplace keeps the first handler. A second one for the same request throws, and during
    // start-up that ends the program.
    if (!handlers().emplace(kind, handler).second) throw std::logic_error("a request has two handlers");
    return true;
}

std::shared_ptr<Client> Server::connect() {
    return clients_.emplace_back(std::make_shared<Client>(*this));
}

std::shared_ptr<Client> Server::share(const Client& client) const {
    // The client must be one that connect made and tick has not yet removed, since the result of
    // find is used unchecked.
    return *std::ranges::find(clients_, &client, &std::shared_ptr<Client>::get);
}

void Server::tick(float seconds) {
    constexpr double kSyncPause = 0.2;
    // Each due timer is taken out before it runs, so its action may call after(). One added with
    // no delay still runs in this tick, and so an action that keeps adding itself that way would
    // hold the loop forever.
    time_ += seconds;
    while (!timers_.empty() && timers_.begin()->first <= time_) timers_.extract(timers_.begin()).mapped()();
    Hooks::ticked(*this, seconds);
    for (auto& [tid, stage] : stages_)
        if (!stage.characters().empty()) Hooks::stageTicked(stage, seconds);
    if (time_ >= nextSync_) {
        // Counted from now, not from the planned time: after a long tick there is one round, not
        // several to catch up. Due at 1.2 but reached at 1.75, the next comes at 1.95.
        nextSync_ = time_ + kSyncPause;
        for (auto& [tid, stage] : stages_) stage.synchronise();
    }
    // A use count of 1 means that this list is the last holder. A closed client that someone still
    // shares stays until a later tick.
    clients_.remove_if([](const auto& client) { return client->closed() && client.use_count() == 1; });
}

void Server::after(double seconds, std::function<void()> action) {
    // In server time, which stands still between ticks, unlike date(), which follows the real
    // clock.
    timers_.emplace(time_ + seconds, std::move(action));
}

std::string Server::date(double secondsFromNow) {
    return (DateTime::now() + TimeSpan::fromSeconds(secondsFromNow)).text();
}

Account& Server::signIn(const std::string& device) {
    const std::string hash = Hash128::of(device).text();
    const auto found = std::ranges::find(accounts_, hash, &Account::device);
    Account& account = found != accounts_.end() ? *found : accounts_.emplace_back();
    // An id of 0 marks an account just made. A restored one has its id but no key yet.
    if (!account.id) account.id = newSerial();
    account.device = hash;
    if (account.key.empty()) account.key = randomKey();
    return account;
}

Account* Server::account(uint64_t id, std::string_view key) {
    const auto found = std::ranges::find(accounts_, id, &Account::id);
    // The test for an empty key matters: a restored account has none until it signs in, and an
    // empty key would otherwise match it.
    return found != accounts_.end() && !key.empty() && found->key == key ? &*found : nullptr;
}

Character& Server::create(Account& account, uint32_t classTid, const std::string& name,
                          PlayerCustomInfo looks) {
    ResCharacterLogin saved;
    saved.PresetInfoGroupData = makeRec<PresetInfoGroup>();
    saved.UnitSlotinfo = makeRec<UnitSlotInfo>();
    UserInfo& user = *(saved.Userinfo = makeRec<UserInfo>());
    user.Auid = account.id;
    user.Cuid = newSerial();
    user.NickName = name;
    user.CharacterTid = classTid;
    user.ullExp = user.MaxAchieveLevel = 1;
    user.LastStageId = kHomeStage;
    const Appearance usual(classTid);
    // Face and hair are filled in separately, so a choice of just one of them is kept.
    if (!looks.FaceId) looks.FaceId = usual.SelectFaceTid;
    if (!looks.HairId) looks.HairId = usual.SelectHairTid;
    user.PlayerCustominfo = makeRec<PlayerCustomInfo>(looks);
    user.CreateDT = user.LastConnDT = date();

    Character& character = characters_.emplace_back(*this, account, std::move(saved));
    account.characters.push_back(&character);
    character.position = placeNear(startOf(kHomeStage), 2);
    character.hp = character.mp = INT32_MAX;
    // The character is already in the world and in its account, with a position, when the hooks
    // get it. refreshStats comes after them, so that it works with what they gave.
    Hooks::created(character);
    if (settings.gifts) Hooks::gifts(character);
    character.refreshStats();
    return character;
}

// Brings a character in without a sign-in from outside. A known name is used again and moved; a
// new one gets an account of its own under a random device. Stage, position and account are set
// first, and then the client receives the requests for login and for a loaded stage, so the usual
// handlers do the rest.
Character& Server::bringIn(const std::string& name, uint32_t classTid, uint32_t stageTid) {
    const auto client = connect();
    Character* known = character(name);
    Character& guest = known ? *known : create(signIn(randomKey()), classTid, name);
    guest.user().LastStageId = stageTid;
    guest.position = placeNear(startOf(stageTid), 3);
    client->account = &guest.account;
    client->receive(ReqCharacterLogin{.Cuid = guest.cuid()});
    client->receive(ReqLoadingComplete());
    return guest;
}

Character* Server::character(uint64_t cuid) {
    for (Character& character : characters_)
        if (character.cuid() == cuid && character.user().eUnitStateType != EUnitStateType::eUST_Delete)
            return &character;
    return nullptr;
}

Character* Server::character(std::string_view name) {
    for (Character& other : characters_)
        if (other.name == name && character(other.cuid())) return &other;
    return nullptr;
}

std::vector<Character*> Server::characters() {
    std::vector<Character*> all;
    for (Character& character : characters_)
        if (character.user().eUnitStateType != EUnitStateType::eUST_Delete) all.push_back(&character);
    return all;
}

std::vector<Character*> Server::online() {
    std::vector<Character*> all = characters();
    std::erase_if(all, [](const Character* character) { return !character->client; });
    return all;
}

Stage& Server::stage(uint32_t tid) {
    // try_emplace builds the stage on the first request for it, and creatures are put in just that
    // once.
    const auto [found, isNew] = stages_.try_emplace(tid, *this, tid);
    if (isNew && settings.creatures) found->second.populate();
    return found->second;
}

int32_t Server::roll(int32_t least, int32_t most) {
    // Both ends are included: roll(0, 359) has 360 outcomes. If `most` is below `least`, the
    // result is `least`.
    return least + int32_t(dice_() % uint32_t(std::max(most - least, 0) + 1));
}

Vec3 Server::placeNear(Vec3 middle, float radius) {
    // Keeps at least 30 percent of the radius away from the middle: with a radius of 3, between
    // 0.9 and 3. The height stays that of the middle.
    const float angle = glm::radians(float(roll(0, 359))), distance = radius * float(roll(30, 100)) / 100;
    return middle + distance * Vec3(std::sin(angle), 0, std::cos(angle));
}

}  // namespace halvard::practice
