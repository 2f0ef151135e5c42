// What officers decide about the guild: who may join, the notice, mails to all, name and flag.
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/Clock.h"
#include "server/answers/Activity/Offers/dailyrecharge.h"
#include "server/answers/Guild/Hall/texts.h"
#include "server/mail.h"

namespace server {

namespace {

struct Office {
    int32_t nameChanged{}, flagChanged{};    // 0: never
    // The count holds for mailDay alone, so nothing has to reset it at midnight.
    int32_t mailDay{}, mails{};
    FIELDS(nameChanged, flagChanged, mailDay, mails)
};
struct Offices : std::map<int64_t, Office> {};    // by guild

// A name or a flag word.
struct Sign {
    // Pointers to members let tellPrice and change serve both name and flag: one points at the
    // text in the guild, the other at the time of its last change in the guild's Office.
    std::string Guild::* text;
    int32_t Office::* changed;
    const Guild* (*guildFor)(const Player&);    // null unless he may change it
    bool (*isAllowed)(const std::string&);
    int32_t event;
};

}    // namespace

KEPT(Offices, "guildoffices")

constexpr int32_t noRight = -2;

// Reads a copy and adds no entry for a guild that has none. sendMail and change index the map
// instead, because they write to it.
static Office officeOf(const Guild& guild, const World& world) { return valueIn(world.kept<Offices>(), guild.id); }

static void setJoining(Player& p, const STRUCT_NC_FAMILY_EDIT_SET& ask, Answer& a) {
    constexpr int32_t outOfRange = -3;
    using Reply = STRUCT_NS_FAMILY_EDIT_SET;
    if (!guildRunBy(p)) return a.refuse(Reply{noRight});
    Guild& guild = toChange(*guildOf(p), a);
    // Both values are checked before either is stored, so a refusal never leaves half a setting
    // behind. The highest level that may be asked of newcomers depends on the guild's own level.
    if (ask.joinMode < JoinMode::Open || ask.joinMode > JoinMode::Closed) return a.refuse(Reply{outOfRange});
    if (ask.joinLevel < guilds::lowestJoinLevel || ask.joinLevel > guild.level().topGrade) return a.refuse(Reply{outOfRange});
    guild.joinMode = ask.joinMode;
    guild.joinLevel = ask.joinLevel;
    tellMembers(guild, a);
    a.reply(Reply{});
}

static void writeNotice(Player& p, const STRUCT_NC_FAMILY_EDIT_PUBLIC& ask, Answer& a) {
    constexpr int32_t badText = -100;
    using Reply = STRUCT_NS_FAMILY_EDIT_PUBLIC;
    if (!guildRunBy(p)) return a.refuse(Reply{noRight});
    // Empty text is not turned away here, as it is for mails, so a notice can be cleared if
    // isGuildText accepts that.
    if (!isGuildText(ask.notice, guilds::longestNotice)) return a.refuse(Reply{badText});
    Guild& guild = toChange(*guildOf(p), a);
    guild.notice = ask.notice;
    guild.note(GuildEvent::WroteNotice, {p.name()});
    tellMembers(guild, a);
    a.reply(Reply{});
}

// ---- Mails

constexpr int32_t mailsADay = 3, mailPrice = 50;

// Three mails sent yesterday count as 0 today, because mailDay no longer matches.
static int32_t mailsToday(const Office& office) { return office.mailDay == today() ? office.mails : 0; }

static void askMails(const Player& p, const STRUCT_NC_FAMILY_ASK_MAIL_DATA&, Answer& a) {
    const Guild* guild = guildOf(p);
    // After two mails today one is left; without a guild the answer is 0.
    a.reply(STRUCT_NS_FAMILY_ASK_MAIL_DATA{guild ? mailsADay - mailsToday(officeOf(*guild, a.world)) : 0, mailPrice});
}

static void sendMail(Player& p, const STRUCT_NC_FAMILY_SEND_MAIL& ask, Answer& a) {
    enum : int32_t { NoneLeft = -4, TooPoor = -5, BadText = -6 };
    using Reply = STRUCT_NS_FAMILY_SEND_MAIL;
    const Guild* guild = guildRunBy(p);
    if (!guild) return a.refuse(Reply{noRight});
    Office& office = a.world.kept<Offices>()[guild->id];
    if (mailsToday(office) >= mailsADay) return a.refuse(Reply{NoneLeft});
    if (ask.text.empty() || !isGuildText(ask.text, guilds::longestMail)) return a.refuse(Reply{BadText});
    // Paying is the last test, so that no refusal costs ingots.
    if (!pay(p, {ingots(mailPrice)}, a)) return a.refuse(Reply{TooPoor});
    // The count must be set before the day. With mailDay already on today, yesterday's three would
    // pass for today's, and this first mail would be stored as the fourth.
    office.mails = mailsToday(office) + 1;
    office.mailDay = today();
    // Only accounts get the mail; lords are passed over.
    for (Player* member : accountsIn(*guild, a.world))
        deliver(*member, {.title = "To all of " + guild->name, .content = ask.text, .sender = p.name()}, a);
    a.reply(Reply{});
}

// ---- Name and flag

constexpr Sign guildName{&Guild::name, &Office::nameChanged, guildLedBy, isGuildName, GuildEvent::NameChanged};
// The flag may be changed by whoever runs the guild, the name only by its leader. Each has its own
// time in Office, so changing one neither delays the other nor uses up its free change.
constexpr Sign guildFlag{&Guild::flagWord, &Office::flagChanged, guildRunBy, isGuildFlag, GuildEvent::FlagChanged};
constexpr int32_t changePrice = 500;

template<class Reply> static void tellPrice(const Sign& sign, const Player& p, Answer& a) {
    const Guild* guild = guildOf(p);
    // Free as long as this sign has never been changed. Without a guild it is shown as not free.
    a.reply(Reply{.free = guild && officeOf(*guild, a.world).*sign.changed == 0, .price = changePrice});
}

template<class Reply> static void change(const Sign& sign, const std::string& text, Player& p, Answer& a) {
    enum : int32_t { TooPoor = -4, TooSoon = -5, BadText = -6, Taken = -7 };
    constexpr Seconds betweenChanges = Days(7);
    if (!sign.guildFor(p)) return a.refuse(Reply{noRight});
    Guild& guild = toChange(*guildOf(p), a);
    // A reference into the kept record: it serves the waiting time and the price with its old
    // value, and takes the new time at the end.
    int32_t& changed = a.world.kept<Offices>()[guild.id].*sign.changed;
    // Three days after a change, four of the seven are left, so the reply carries 345600 seconds.
    // A sign never changed has 0 here and waits for nothing once now() is past 604800.
    if (const int32_t wait = changed + int32_t(betweenChanges.count()) - now(); wait > 0) return a.refuse(Reply{TooSoon, wait});
    if (!sign.isAllowed(text)) return a.refuse(Reply{BadText});
    // The search covers all guilds, his own included, so the present name or flag counts as taken
    // too.
    if (guildWith(sign.text, text, a.world)) return a.refuse(Reply{Taken});
    // The first change costs 0 and later ones 500. The time must not be set before this, or the
    // first would be charged as well.
    if (!pay(p, {ingots(changed ? changePrice : 0)}, a)) return a.refuse(Reply{TooPoor});
    changed = now();
    guild.*sign.text = text;
    guild.note(sign.event, {text});
    tellMembers(guild, a);
    a.reply(Reply{});
}

// The daily recharge is claimed by the same empty record.
static void askName(Player& p, const STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA&, Answer& a) {
    // Both requests arrive as this record, so only the message id tells them apart. This has to
    // come before the reply about the name.
    if (a.id == MessageId::DailyRechargeTake) return takeDailyRecharge(p, a);
    tellPrice<STRUCT_NS_FAMILY_ASK_CHANGE_NAME_DATA>(guildName, p, a);
}
static void askFlag(const Player& p, const STRUCT_NC_FAMILY_ASK_CHANGE_FLAG_DATA&, Answer& a) {
    tellPrice<STRUCT_NS_FAMILY_ASK_CHANGE_FLAG_DATA>(guildFlag, p, a);
}
static void changeName(Player& p, const STRUCT_NC_FAMILY_CHANGE_NAME& ask, Answer& a) {
    change<STRUCT_NS_FAMILY_CHANGE_NAME>(guildName, ask.name, p, a);
}
static void changeFlag(Player& p, const STRUCT_NC_FAMILY_CHANGE_FLAG& ask, Answer& a) {
    change<STRUCT_NS_FAMILY_CHANGE_FLAG>(guildFlag, ask.flagWord, p, a);
}

ANSWERS(setJoining, writeNotice, askMails, sendMail, askName, askFlag, changeName, changeFlag)

}    // namespace server
