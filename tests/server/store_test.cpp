// What is kept, and that an answer is saved whole or not at all.
#include "server/Store.h"
#include "base/Files.h"
#include "protocol/login.h"
#include "protocol/role.h"
#include "server/mail.h"
#include "tests/FullDisk.h"
#include "tests/OnServer.h"

#include <sys/wait.h>
#include <csignal>
#include <filesystem>

namespace server {
namespace {

// A record of the tests' own. FIELDS fixes the order in which the members stand in the text of a
// row, so a row reads like 3 "old" [...] 7, without names.
struct Duels {
    int32_t fought{};
    std::string motto;
    std::vector<RewardItem> prizes;
    // Stands last and isn't 0, so the test with an older row can tell a default that was kept from
    // a number that was read.
    int32_t added = 7;
    FIELDS(fought, motto, prizes, added)
};
KEPT(Duels, "duels")

struct Stored : OnServer {
    // With the server stopped.
    void edit(const std::function<void(Store&)>& f) {
        // The running server has to let go of the file first, since a second one on it is turned
        // away. The block below then closes the store before the server starts again.
        running.reset();
        {
            Store file(files::writablePath() + store + ".db");
            f(file);
        }
        restart();
    }
    // The request goes through a line that is already open, because line(account) throws when the
    // player can't enter. The answer is what the server told during this one request, or "" if it
    // let him in.
    std::string toldWhenEntering(const std::string& account, BareLine& by) {
        told.clear();
        by.send(STRUCT_NC_LOGIN_VALIDATE{account, "", 1});
        return told;
    }
    int32_t silverOf(const std::string& account) {
        int32_t silver = 0;
        line(account).happen([&](const Player& p, Answer&) { silver = p.value(RV_SILVER); });
        return silver;
    }
};

TEST_F(Stored, PlayersZonesAndTheServerOutliveARestart) {
    // Quotes, brackets, a backslash and a line break have a meaning in the text of a row or could
    // break it, so they have to survive both writing and reading.
    const std::string account = "../\"Yun\"[}", motto = "\"To arms\"\n[} \\";
    const int32_t id = line(account).roleId();
    int64_t uuid = 0;
    line(account).happen([&](Player& p, Answer& a) {
        p.kept<Duels>() = {3, motto};
        a.world.kept<Duels>().fought = 4;
        a.worlds.kept<Duels>().fought = 5;
        p.role().activity.growthPlanTaken = {1, 2};
        uuid = give(p, {items(98, 3)}, a)[0].uuid;
    });
    // From here on nothing comes from memory: what the next lines find was read from the file.
    restart();
    EXPECT_EQ(line(account).roleId(), id);
    line(account).happen([&](const Player& p, Answer& a) {
        EXPECT_EQ(p.name(), account);
        EXPECT_EQ(p.kept<Duels>().motto, motto);
        EXPECT_EQ(a.world.kept<Duels>().fought, 4);
        EXPECT_EQ(a.worlds.kept<Duels>().fought, 5);
        // Zone 2 has a record of its own, which the 4 of this zone and the 5 of the whole server
        // must not reach.
        EXPECT_EQ(a.worlds.zone(2).kept<Duels>().fought, 0);
        EXPECT_EQ(p.role().activity.growthPlanTaken, (std::vector{1, 2}));
        EXPECT_EQ(p.items().at(uuid).itemId, 98);
    });
    EXPECT_GT(server().bareLine(account, 2).roleId(), id);    // another zone, another player
    EXPECT_THROW(line(""), std::runtime_error);
    EXPECT_THROW(line(std::string(300, 'x')), std::runtime_error);
}

TEST_F(Stored, OlderRecordsLoadAndUnknownRowsStay) {
    const std::string keeper = format("zone 1 player %d", line("comrade").roleId());
    // The prizes are cut short and the last field is absent, as if the types had grown since. No
    // type here claims the row "future".
    edit([&](Store& file) { file.write({{keeper, {{"duels", R"(3 "old" [{5 98} {2 0 10}])"}, {"future", "1 2 3"}}}}); });
    line("comrade").happen([](Player& p, Answer&) {
        Duels& duels = p.kept<Duels>();
        // What a row leaves out keeps its default: {5 98} is filled up with zeros, {2 0 10} keeps
        // its 10 in third place, and the absent last field is 7.
        EXPECT_EQ(wire::print(duels), R"(3 "old" [{5 98 0 0 0 0} {2 0 10 0 0 0}] 7)");
        duels.fought = 4;
    });
    edit([&](Store& file) {
        // The change to 4 has made the server write this player again, and the row that it doesn't
        // know has to be there still.
        StoredRows rows = file.readAll()[keeper];
        EXPECT_EQ(rows["future"], "1 2 3");
        EXPECT_TRUE(rows["duels"].starts_with("4 \"old\""));
    });
}

// Somebody edits a row and makes a mistake: that player can't enter, and nothing overwrites him.
TEST_F(Stored, APlayerWhoCannotBeReadIsLeftAlone) {
    const int32_t id = line("comrade").roleId();
    const std::string keeper = format("zone 1 player %d", id);
    edit([&](Store& file) { file.write({{keeper, {{"items", "[1 {]"}}}}); });
    // Already reported when the server starts, before anybody asks for the player.
    EXPECT_TRUE(log.has("can't read \"items\""));
    EXPECT_THROW(line("comrade"), std::runtime_error);
    // His id stays taken although he can't be read, otherwise a new player would be given his
    // rows.
    EXPECT_GT(line("next").roleId(), id);
    EXPECT_NE(toldWhenEntering("comrade", line("next")).find("\"comrade\" can't be read"), std::string::npos);
    edit([&](Store& file) { EXPECT_EQ(file.readAll()[keeper]["items"], "[1 {]"); });
}

// Or he changes whose it is.
TEST_F(Stored, RowsOfAnImpossibleRoleHarmNobodyElse) {
    const int32_t id = line("comrade").roleId();
    const std::string his = format("player %d", id);
    // In turn: the id of a player whom zone 1 has, an id too low for zone 1, one that belongs to
    // zone 1 but is claimed for zone 2, and a negative one.
    const std::vector<std::string> wrong{"zone 2 " + his, "zone 1 player 7", "zone 2 player 101007", "zone 1 player -5"};
    edit([&](Store& file) {
        Store::Rows rows;
        for (const std::string& keeper : wrong) rows[keeper] = {{"account", "\"stray\""}, {"name", "\"Stray\""}};
        // The highest id that fits is allowed, but counting on from it would overflow. So the next
        // new player must get id + 1, and not the highest id + 1.
        rows["zone 1 player 2147483647"] = {{"account", "\"last\""}, {"name", "\"Last\""}};
        file.write(rows);
    });
    for (const std::string& keeper : wrong) EXPECT_TRUE(log.has(keeper + ": ")) << keeper;
    EXPECT_EQ(line("comrade").roleId(), id);
    EXPECT_EQ(line("last").roleId(), INT32_MAX);
    EXPECT_EQ(line("next").roleId(), id + 1);
    line("comrade").happen([](Player&, Answer& a) { EXPECT_EQ(&a.world.player(101007)->world, &a.world); });
    // The rows that were turned away are still in the file, for whoever wants to mend them.
    edit([&](Store& file) { EXPECT_EQ(file.readAll()[wrong[0]]["name"], "\"Stray\""); });
}

TEST_F(Stored, ARefusalOrAThrowUndoesEverythingAndSendsNothingElse) {
    BareLine &asker = line("veteran"), &other = line("comrade");
    // Prints the records of both players and the zone's own one into a single text, so that a
    // change left behind in either player or in the zone shows as a difference.
    const auto state = [&] {
        std::string all;
        for (BareLine* each : {&asker, &other})
            each->happen([&](const Player& p, Answer& a) {
                pushState(p, [&](uint32_t, const wire::Field& record) { all += wire::print(record); });
                all += wire::print(a.world.kept<Duels>());
            });
        return all;
    };
    const std::string before = state();
    // This answer changes the asker, another player and the zone before it fails, so undoing only
    // the asker's part wouldn't be enough.
    server().answer([id = other.roleId()](Player& p, const STRUCT_NC_ROLE_MAIL_TAKE& ask, Answer& a) {
        EXPECT_TRUE(pay(p, {silver(5), items(98, held(p, items(98, 0)))}, a));
        give(*a.world.player(id), {items(25001, 2), experience(1000000)}, a);
        deliver(*a.world.player(id), {.title = "Never"}, a);
        a.world.kept<Duels>().fought++;
        // With mail -1 there is no such item and at() throws; with mail 1 the answer gets as far
        // as its refusal. So one handler serves both cases.
        if (ask.mailId < 0) p.items().at(ask.mailId);
        a.refuse(STRUCT_NS_ROLE_MAIL_TAKE{9});
    });
    other.forget();
    EXPECT_EQ(asker.ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{1}).result, 9);
    asker.send(STRUCT_NC_ROLE_MAIL_TAKE{-1});
    // Only the throw counts as a fault; a refusal is an ordinary answer.
    EXPECT_EQ(server().faults().size(), 1u);
    // What paying, giving and delivering would have sent is dropped. The asker is left with the
    // refusal, the other player with nothing.
    EXPECT_EQ(asker.ids(), std::vector{STRUCT_NS_ROLE_MAIL_TAKE::message_id_});
    EXPECT_TRUE(other.ids().empty());
    EXPECT_EQ(state(), before);
}

TEST_F(Stored, WhatTheDiskRefusesIsNeitherKeptNorSent) {
    BareLine &player = line("veteran"), &other = line("comrade");
    const int32_t before = silverOf("veteran");
    player.forget();
    {
        const FullDisk full;
        player.send(STRUCT_NC_ROLE_MAIL_TAKE{1});
        EXPECT_TRUE(told.starts_with("Nothing can be saved")) << told;
        EXPECT_TRUE(toldWhenEntering("next", other).starts_with("Nothing can be saved"));
    }
    // The disk has room again, and the same server lets the player in without a restart.
    EXPECT_EQ(toldWhenEntering("next", other), "");
    EXPECT_TRUE(log.has("can't save"));
    EXPECT_TRUE(player.ids().empty());
    EXPECT_EQ(silverOf("veteran"), before);

    // The mail can be taken now, so the failed attempt hasn't used it up. The restart then shows
    // that its 20000 silver are in the file and not just in memory.
    player.send(STRUCT_NC_ROLE_MAIL_TAKE{1});
    restart();
    EXPECT_EQ(silverOf("veteran"), before + 20000);
}

// As soon as there is any file, or a little later.
TEST_F(Stored, AFirstStartThatIsKilledCanBeRepeated) {
    // Twenty delays from 0 to 2850 microseconds, so that the kill hits the making of the file at
    // different moments.
    for (int microseconds = 0; microseconds < 3000; microseconds += 150) {
        const std::filesystem::path folder = files::writablePath() + format("killed%d", microseconds);
        create_directory(folder);
        const pid_t child = fork();
        if (child == 0) {
            const Store first(folder / "players.db");
            // Keeps the child alive with its store open until the signal comes; leaving the block
            // would close the store in good order.
            pause();
        }
        // Asks again without sleeping, since a pause here would miss the earliest moments.
        while (is_empty(folder)) {}
        usleep(unsigned(microseconds));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        EXPECT_EQ(Store(folder / "players.db").trouble(), "") << microseconds;
    }
}

TEST_F(Stored, WhoDeletesTheFileOfAKilledGameBeginsAnew) {
    const std::string path = files::writablePath() + "deleted.db";
    const pid_t child = fork();
    if (child == 0) {
        Store old(path);
        old.write({{"keeper", {{"name", "value"}}}});
        // No destructor runs after SIGKILL, so whatever the store keeps beside its file is left
        // lying there.
        kill(getpid(), SIGKILL);
    }
    waitpid(child, nullptr, 0);
    ASSERT_TRUE(std::filesystem::remove(path));
    Store fresh(path);
    EXPECT_EQ(fresh.trouble(), "");
    // The row of the old store must not come back from anything that was left beside the deleted
    // file.
    EXPECT_TRUE(fresh.readAll().empty());
}

// Each answer moves a coin from one player to the other, and is confirmed through a pipe.
TEST_F(Stored, AKillLosesAndDoublesNothing) {
    const int32_t sum = silverOf("veteran") + silverOf("comrade");
    for (const int microseconds : {0, 700, 1900, 5300}) {
        const int32_t before = silverOf("comrade");
        // Before the fork, so that the child can open the file as its only server.
        running.reset();
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) {
            restart();
            const int32_t to = line("comrade").roleId();
            do
                line("veteran").happen([&](Player& p, Answer& a) {
                    // Both halves belong to one answer. Were they saved apart, a kill between them
                    // would change the sum.
                    if (pay(p, {silver(1)}, a)) give(*a.world.player(to), {silver(1)}, a);
                });
            while (write(ends[1], "", 1) == 1);
            // Ends the child at once; otherwise it would go on with the rest of the test as a
            // second process.
            _exit(1);
        }
        // As long as the parent held this end too, the loop that counts the last bytes would wait
        // forever instead of seeing the end of the pipe.
        close(ends[1]);
        char byte;
        // Waits for the first confirmed answer, so the kill never comes before there is something
        // to lose.
        int confirmed = int(read(ends[0], &byte, 1));
        usleep(unsigned(microseconds));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &byte, 1) == 1) ++confirmed;
        close(ends[0]);

        restart();
        const int32_t moved = silverOf("comrade") - before;
        // A byte is written only after its answer is saved. If 40 bytes arrive, 40 coins have
        // moved, or 41 when the kill fell between saving and writing; 39 would be a loss.
        EXPECT_TRUE(confirmed > 0 && (moved == confirmed || moved == confirmed + 1)) << moved << " of " << confirmed;
        EXPECT_EQ(silverOf("veteran") + silverOf("comrade"), sum);
    }
}

TEST_F(Stored, AnEmptyFileIsNoNewWorld) {
    const std::string path = files::writablePath() + "empty.db";
    {
        const FullDisk full;
        EXPECT_NE(Server({"empty"}).trouble(), "");
    }
    // The failed start has left nothing behind that stands in the way of a new one.
    EXPECT_EQ(Server({"empty"}).trouble(), "");
    // An existing file without content is an accident and not a first start: a new world in its
    // place would hide the loss.
    std::filesystem::resize_file(path, 0);
    EXPECT_TRUE(Server({"empty"}).trouble().starts_with(path + " can't be used: the file is empty"));
}

// The disk to which he has moved it isn't there today.
TEST_F(Stored, ALinkThatLeadsNowhereIsNoNewWorld) {
    const std::string path = files::writablePath() + "linked.db", away = files::writablePath() + "disk/players.db";
    std::filesystem::create_symlink("disk/players.db", path);
    // The message names the place to which the link leads, since that is where the file has to be
    // looked for.
    EXPECT_EQ(Server({"linked"}).trouble(), path + " can't be used: " + away + " is missing.");
    EXPECT_TRUE(std::filesystem::is_symlink(path));
    std::filesystem::create_directory(files::writablePath() + "disk");
    // The folder alone isn't enough: without the file in it, the server must not begin a new world
    // there.
    EXPECT_NE(Server({"linked"}).trouble(), "") << "where it was mounted";
    std::filesystem::copy_file(files::writablePath() + store + ".db", away);
    EXPECT_EQ(Server({"linked"}).trouble(), "");
}

TEST_F(Stored, ADamagedFileIsNamed) {
    // The file with ".new" is tried alone, and then the proper one, so the message has to name the
    // one that is really damaged.
    for (const char* damaged : {"damaged.db.new", "damaged.db"}) {
        const std::string path = files::writablePath() + damaged;
        files::write(damaged, std::string(5000, 'x'));
        const std::string told = Server({"damaged"}).trouble();
        EXPECT_TRUE(told.starts_with(path + " can't be used")) << told;
        std::filesystem::remove(path);
    }
}

TEST_F(Stored, ASecondServerOnTheSameFileSaysSo) {
    const Server second({store});
    EXPECT_TRUE(second.trouble().starts_with("Another game is already running")) << second.trouble();
    // The second server doesn't listen, and the first one goes on answering.
    EXPECT_EQ(second.port(), 0);
    EXPECT_EQ(line("comrade").ask<STRUCT_NCS_ROLE_ROLE_RECORD_DATA>(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{1, 2}).value, 2);
}

}    // namespace
}    // namespace server
