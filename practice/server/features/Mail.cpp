// Mail from the game, and letters between characters.

#include "practice/server/features/Mail.h"

#include "client/data/tables/MailLowData.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Party.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

using enum eItemType;

// The same value is kept as msg_type in a letter, by which answerLetters tells personal letters
// from those to a guild.
constexpr uint32_t kToCharacter = 0;  // SendType; otherwise to a guild

// In seconds; the time until mails and letters expire.
constexpr double kMonth = 30 * 86400;

// What hangs on a mail belongs to the character already, but is not in its bag.
constexpr uint32_t kInTheMail = 2;

// Gives the number that the mail keeps as its ContentsGsn. A piece is made at once and lies among
// the character's own, marked by its Position, and the number is its serial. Of a stack nothing is
// made yet, and the number is its Tid. unpack must read it the same way.
uint64_t pack(Character& me, eItemType kind, uint32_t tid) {
    const auto wrap = [](const auto& piece) {
        piece->Position = kInTheMail;
        return uint64_t(piece->Gsn);
    };
    if (kind == eItemType_Equipment) return wrap(gainPiece(me, tid));
    if (kind == eItemType_Rune) return wrap(gainRune(me, tid));
    if (kind == eItemType_Jewel) return wrap(gainJewel(me, tid));
    return tid;
}

// The counterpart of pack. A piece is already in the character's lists and only needs its Position
// set back to 0, while a stack is gained here, in the count the mail names.
void unpack(Character& me, const MailInfo& mail, ResGetMail& reply) {
    const auto unwrap = [&](const auto& owned, auto& added) {
        const auto piece = findBy(
            owned, [](const auto& held) { return uint64_t(*held.Gsn); }, uint64_t(mail.ContentsGsn));
        // With no piece of that serial in the list, nothing is added to the reply.
        if (!piece) return;
        piece->Position = 0;
        added.push_back(piece);
    };
    const auto kind = eItemType(*mail.ContentsType);
    if (kind == eItemType_Equipment) unwrap(me.saved.listEquipmentInfo, reply.AddEquipmentInfo);
    if (kind == eItemType_Rune) unwrap(me.saved.listRuneInfo, reply.AddRuneInfo);
    if (kind == eItemType_Jewel) unwrap(me.saved.listJewelInfo, reply.AddJewelInfo);
    // Here ContentsGsn is a Tid, not a serial. ContentsCnt matters for stacks only.
    if (kind == eItemType_Item)
        reply.AddItemInfo.push_back(me.gain(uint32_t(mail.ContentsGsn), mail.ContentsCnt));
}

// Searches only the letters of this character, so no one can lock or delete those of another.
// Empty if there is none with this serial.
Rec<UnitMessageInfo> heldLetter(Character& me, uint64_t gsn) {
    return findBy(me.saved.listUnitMessageInfo, &UnitMessageInfo::Gsn, gsn);
}

// Each receiver gets a record of his own with a new serial, so locking or deleting it leaves the
// copies of the others alone. The record is filled in after it joined the list: letter and the
// list share it.
void deliver(const Character& from, Character& to, const std::string& title, const std::string& text,
             uint32_t type = kToCharacter) {
    const auto letter = to.saved.listUnitMessageInfo.emplace_back(makeRec<UnitMessageInfo>());
    letter->Gsn = to.server.newSerial();
    letter->TitleMsg = title;
    letter->InfoMsg = text;
    letter->msg_type = type;
    letter->SenderGsn = from.cuid();
    letter->SenderNickName = from.name;
    letter->CreateDT = Server::date();
    letter->ExpireDT = Server::date(kMonth);
    to.send(NotiUnitSendMessage{.UnitMessageinfo = letter});
}

// All who get a letter; nobody if there is no such character or guild.
std::vector<Character*> receiversOf(Character& me, const ReqSendMessage& request) {
    std::vector<Character*> receivers;
    if (request.SendType == kToCharacter) {
        // This may add a null for a name nobody has, as may the loop over the guild below; both
        // are taken out at the end.
        receivers.push_back(me.server.character(*request.TargetNickName));
    } else if (const Guild* guild = findGuild(me.server, std::string_view(*request.TargetNickName))) {
        for (const auto& member : guild->data.listGuildMemberInfo)
            receivers.push_back(me.server.character(*member->unit_gsn));
    }
    // The sender gets no letter of his own. One who writes to himself therefore ends with an empty
    // list, and ReqSendMessage refuses it as it does an unknown name.
    std::erase_if(receivers, [&](const Character* one) { return !one || one == &me; });
    return receivers;
}

// Of this day
UnitMessageLimitInfo& sentLetters(Character& me) {
    // Made at the first letter and renewed on each call. Only the counts of today go back to 0;
    // the totals run on.
    auto& kept = me.saved.UnitMessageLimitinfo;
    if (!kept) kept = makeRec<UnitMessageLimitInfo>();
    UnitMessageLimitInfo& counts = *kept;
    // Taken before LastUpdateDT is overwritten below, since the test for a new day needs the old
    // date.
    const std::string last = counts.LastUpdateDT;
    // Letters are counted anew at midnight too.
    if (!isOfToday(last) || !last.starts_with(Server::date().substr(0, 10)))
        counts.TodaySendCnt = counts.TodayGuildSendCnt = 0;
    counts.LastUpdateDT = Server::date();
    return counts;
}

// Remembers for each character that the welcome was sent, so that it comes once and not at every
// arrival.
struct Welcome {
    bool isWritten = false;
    FIELDS(Welcome, isWritten)
};

}  // namespace

// The mail is filled in after it joined the list, which shares the record, and is returned so that
// the caller can tell of a piece. It expires after kMonth.
Rec<MailInfo> sendMail(Character& to, uint32_t row, eItemType kind, uint32_t tid, uint64_t count) {
    const auto mail = to.saved.listUnitMailInfo.emplace_back(makeRec<MailInfo>());
    mail->MailGsn = to.server.newSerial();
    mail->MailId = row;
    mail->ContentsType = uint32_t(kind);
    // The serial of a piece or the Tid of a stack, depending on ContentsType.
    mail->ContentsGsn = pack(to, kind, tid);
    mail->ContentsCnt = count;
    mail->CreateDT = Server::date();
    mail->ExpireDT = Server::date(kMonth);
    if (kind == eItemType_Item) to.send(NotiAddMailUpdate{.listMailInfo = {mail}});
    return mail;
}

// What finds no room stays in the mail.
ON_REQUEST(ReqGetMail) {
    ResGetMail reply;
    // Used only if not one mail could be taken. It stays NotData when none was found of the type
    // asked for, and a full bag turns it into InvenFull.
    NetError refusal = NetError::NotData;
    for (uint64_t gsn : request.MailGsns) {
        const auto mail = findBy(me.saved.listUnitMailInfo, &MailInfo::MailGsn, gsn);
        const auto row = mail ? MailLowData::MailInfoInfoList.find(uint32_t(mail->MailId)) : nullptr;
        // An unknown serial, a mail without a row or one of another receiving type is passed over;
        // the rest of the request goes on.
        if (!row || row->ReceivingType != request.MailType) continue;
        // Asked anew for each mail, after those before it were unpacked, so the room they took is
        // counted.
        if (!hasRoom(me, eItemType(*mail->ContentsType), uint32_t(mail->ContentsGsn))) {
            refusal = NetError::InvenFull;
            continue;
        }
        // Out of the list before the content is handed over: a serial that stands twice in the
        // request finds nothing the second time. The record itself lives on through mail, for the
        // reply.
        removeBy(me.saved.listUnitMailInfo, &MailInfo::MailGsn, gsn);
        mail->StateType = 1;
        reply.UnitMailinfo.push_back(mail);
        unpack(me, *mail, reply);
    }
    // A single mail taken makes the request a success. Those that found no room are then not
    // mentioned.
    if (reply.UnitMailinfo.empty()) return me.refuse(refusal);
    me.send(reply);
}

// Everything that can refuse comes before the first change to the counts, and paying is the last
// of these. A letter that nobody would get, or that is over the limit, therefore costs nothing.
ON_REQUEST(ReqSendMessage) {
    using Limits = UnitMessageLimitInfo;
    // The first entry is for letters to a character, the second for those to a guild. Each has its
    // own daily limit, price and pair of counts, the latter as pointers to members of the limit
    // record.
    const struct {
        uint32_t dailyLimitRow, costRow;
        Opt<uint32_t> Limits::*total, Limits::*today;
    } kinds[] = {{10000601, 10000602, &Limits::TotalSendCnt, &Limits::TodaySendCnt},
                 {10000604, 10000605, &Limits::TotalGuildSendCnt, &Limits::TodayGuildSendCnt}};
    const auto receivers = receiversOf(me, request);
    if (receivers.empty()) return me.refuse(kNobodyOfThatName);
    // The comparison gives 0 or 1 and so picks the entry.
    const auto& kind = kinds[request.SendType != kToCharacter];
    Limits& counts = sentLetters(me);
    // Compared before this letter is counted: with a limit of 10 the tenth still goes out, and the
    // eleventh is refused.
    if (int64_t(counts.*kind.today) >= setting(kind.dailyLimitRow)) return me.refuse();
    ResSendMessage reply;
    reply.CostIteminfo = me.spend(kMoney, uint64_t(setting(kind.costRow)));
    if (!reply.CostIteminfo) return me.refuse(NetError::NotItemCnt);
    // One letter, one price, however many members of a guild receive it.
    counts.*kind.total += 1, counts.*kind.today += 1;
    // counts refers to this same record, so the reply already has this letter in it.
    reply.UnitMessageLimitinfo = me.saved.UnitMessageLimitinfo;
    me.send(reply);
    for (Character* receiver : receivers)
        deliver(me, *receiver, request.TitleMsg, request.InfoMsg, request.SendType);
}

ON_REQUEST(ReqUnitMessageLock) {
    const auto letter = heldLetter(me, request.MessageGsn);
    if (!letter) return me.refuse();
    // The request only names the letter, and each one turns the lock around: 0 becomes 1, anything
    // else 0. The reply says which it is now.
    letter->LockType = uint32_t(letter->LockType == 0);
    me.send(ResUnitMessageLock{.MessageGsn = request.MessageGsn, .LockType = letter->LockType != 0});
}

ON_REQUEST(ReqUnitMessageDelete) {
    const auto letter = heldLetter(me, request.MessageGsn);
    // A locked letter has to be unlocked by ReqUnitMessageLock before it can go.
    if (!letter || letter->LockType != 0) return me.refuse();
    removeBy(me.saved.listUnitMessageInfo, &UnitMessageInfo::Gsn, request.MessageGsn);
    me.send(ResUnitMessageDelete{.MessageGsn = request.MessageGsn});
}

// One mail for each kind of content, among them stacks of 20 and of 5000. Every mail has its own
// row in the mail table; 37106 is left out here, as congratulate uses it.
ON(gifts, givePost, Character& me) {
    constexpr uint32_t kSword = 902100003, kPotion = 901000001, kRune = 902100042, kJewel = 902100031,
                       kChest = 901000005;
    sendMail(me, 37101, eItemType_Equipment, kSword);
    sendMail(me, 37102, eItemType_Item, kPotion, 20);
    sendMail(me, 37103, eItemType_Item, kMoney, 5000);
    sendMail(me, 37104, eItemType_Rune, kRune);
    sendMail(me, 37105, eItemType_Jewel, kJewel);
    sendMail(me, 37107, eItemType_Item, kChest);
}

ON(levelled, congratulate, Character& me) {
    constexpr uint32_t kReturnScroll = 901000003;
    // The setting is asked for here, at each call; without it a new level brings no mail.
    if (me.server.settings.gifts) sendMail(me, 37106, eItemType_Item, kReturnScroll, 2);
}

ON(arrived, welcomeByLetter, Character& me) {
    const Character* mira = onlineOther(me, "Mira");
    // The order matters: exchange runs only if the sender is online. Who arrives while she is away
    // keeps the flag at false and gets the letter at a later arrival. Otherwise the flag is set in
    // the same step that reads it.
    if (!mira || std::exchange(me.extra<Welcome>().isWritten, true)) return;
    deliver(*mira, me, "Welcome!",
            "I saw you come through the gate. If you need company, I'm on the square.");
}

ON(companionHears, answerLetters, Character& me, const Rec<Message>& message) {
    const auto notice = messageAs<NotiUnitSendMessage>(message);
    // Other messages, a companion without a client, and letters to a whole guild get no answer.
    if (!notice || !me.client || notice->UnitMessageinfo->msg_type != kToCharacter) return;
    ReqSendMessage answer;
    answer.TargetNickName = notice->UnitMessageinfo->SenderNickName;
    answer.TitleMsg = "Thank you!";
    answer.InfoMsg = "Your letter made my day. Come and see me on the square.";
    // The answer is handed to the companion's client as a request of its own and not put straight
    // into the other's letters with deliver.
    me.client->receive(answer);
}

}  // namespace halvard::practice
