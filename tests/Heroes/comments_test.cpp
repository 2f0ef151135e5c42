// The walls on which players write about heroes.
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/HeroComments.h"
#include "protocol/handbook.h"
#include "tests/Heroes/Veteran.h"

namespace {

// The tests write and like on the screen as one player, and ask the server for the same wall over
// the bare lines of other accounts. This tells what the page merely shows from what is really kept
// and shared.
class Walls : public Veteran {
protected:
    using Wall = STRUCT_NSC_HERO_COMMENT_INFO;

    static void open(int heroId) {
        mainScene().enterFightComment(heroId);
        play::wait(0.5f);
    }
    static void write(const std::string& text) {
        play::type("inputZoom", text);
        tap("sendBtn");
    }
    // Goes past the screen, so it can also ask for an account that isn't playing, and the answer
    // carries that account's own likes and comments.
    Wall seenBy(const std::string& account, int heroId) {
        return server().bareLine(account).ask<Wall>(STRUCT_NCS_HERO_COMMENT_HERO{heroId});
    }
};

TEST_F(Walls, ShowTheHotThenTheNewThenTheRest) {
    // A made-up wall replaces the server's own answer. Comment i has i likes and the time -i, so
    // the most liked ones are the oldest and the two orders can't be mistaken for each other.
    server().answer([](server::Player&, const STRUCT_NCS_HERO_COMMENT_HERO& ask, server::Answer& a) {
        Wall wall{ask.heroId};
        for (int i = 1; i <= 20; ++i)
            wall.comments.push_back({.commentUuid = i, .likes = i, .name = std::to_string(i), .time = -i});
        a.reply(wall);
    });
    open(guanYu);
    std::string order;
    for (const std::string& name : everyText("playerName")) order += name + ' ';
    // First come the five with the most likes, 20 to 16, then the ten newest of the others, 1 to
    // 10, and last the remaining five by their likes, 15 to 11. Only the ten in the middle carry
    // the mark for new ones.
    EXPECT_EQ(order, "20 19 18 17 16 1 2 3 4 5 6 7 8 9 10 15 14 13 12 11 ");
    EXPECT_EQ(everyText("ListView.newMark").size(), 10u);
}

TEST_F(Walls, LikesAndOneCommentAreSharedAndKept) {
    goToLineUp();
    press("commentBtnClick");
    // The numbers are read before anything is tapped, so the test needs only the differences and
    // not what the wall begins with.
    const int likes = number("likeCount"), comments = number("commentNum"), hottest = number("goodCount");
    const std::string words = "He rode through my whole arena ladder, alone, and with the child still asleep.";
    tap("likeBtn");
    tap("goodBtn");
    write(words);
    look("FightHeroInfo_comment");
    EXPECT_EQ(std::tuple(number("likeCount"), number("commentNum"), number("goodCount")),
              std::tuple(likes + 1, comments + 1, hottest + 1));
    EXPECT_TRUE(play::reads(words) && shown("FightHeroInfo_comment.like"));
    write("And once more");
    EXPECT_TRUE(play::reads(StringManager::getErrorCodeDec(372)));

    logInAnew();
    // Two accounts ask for the same wall: the counts and the words are shared, but only the
    // writer's answer says that he liked it and has written there.
    const Wall own = seenBy("veteran", zhaoYun), others = seenBy("comrade", zhaoYun);
    EXPECT_TRUE(own.liked && own.ownComments && !others.liked && !others.ownComments);
    EXPECT_EQ(others.likes, likes + 1);
    EXPECT_EQ(others.comments.back().text, words);
}

TEST_F(Walls, WhatMayNotBeWrittenIsRefused) {
    constexpr int notOwned = 25038;
    // Each case breaks one rule: the first text is refused for its words, the second because the
    // player doesn't have the hero.
    const std::tuple<int, const char*, std::string> cases[] = {{guanYu, "What an idiot", StringManager::getErrorCodeDec(161)},
                                                               {notOwned, "Splendid", textOf("HERO_NO_GET_COMMONT")}};
    for (const auto& [heroId, text, why] : cases) {
        open(heroId);
        const int before = number("commentNum");
        write(text);
        EXPECT_TRUE(play::reads(why)) << text;
        // Sent without the page, whose own check would have stopped it. Unless the server refuses
        // as well, the count that another account sees would grow.
        mainScene().request(STRUCT_NCS_HERO_COMMENT_NEW{heroId, text});    // the server says the same
        play::wait(0.1f);
        EXPECT_EQ(seenBy("comrade", heroId).commentCount, before) << text;
    }
}

TEST_F(Walls, TheServersRefusalEndsTheWait) {
    open(guanYu);
    const int before = number("commentNum");
    write("   ");    // only the server minds this
    EXPECT_FALSE(mainScene().isWaittingLayerOn());
    // A refused comment doesn't use up the single one that each player may write, so this one
    // still goes through.
    write("Keeps every promise");
    EXPECT_EQ(number("commentNum"), before + 1);
}

TEST_F(Walls, TheLeastLikedMakesRoomOnAFullOne) {
    open(guanYu);
    const Wall first = seenBy("comrade", guanYu);
    ASSERT_EQ(first.commentCount, 20);
    // Each comment needs an account of its own, since nobody may write twice on a wall, and that
    // account must first be given the hero.
    const auto addComment = [&](int writer) {
        server::BareLine& line = server().bareLine(format("writer%d", writer));
        line.happen([](server::Player& p, server::Answer&) { server::addItems(p, server::newItem(guanYu), 1); });
        return line.ask<STRUCT_NSC_HERO_COMMENT_NEW>(STRUCT_NCS_HERO_COMMENT_NEW{guanYu, format("Number %d", writer)})
            .comment.commentUuid;
    };
    write("The first of the accounts");
    // The 20 comments of the start, the player's own and these 29 make 50, which fills the wall
    // without pushing anyone off.
    for (int writer = 0; writer < 29; ++writer) addComment(writer);
    EXPECT_TRUE(play::reads("The first of the accounts"));
    // Comments without likes leave first, the oldest before the others. If three of the first 20
    // had none, the player's own would be fourth in line and go with the fourth newcomer. The
    // count stays at 50 throughout.
    const int ownPlace = 1 + int(std::ranges::count(first.comments, 0, &STRUCT_NSC_HERO_COMMENT_ONE::likes));
    for (int more = 0; more < ownPlace; ++more) addComment(29 + more);
    play::wait(0.1f);
    EXPECT_FALSE(play::reads("The first of the accounts"));
    EXPECT_EQ(seenBy("comrade", guanYu).commentCount, 50);
}

}    // namespace
