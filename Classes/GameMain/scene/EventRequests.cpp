// What the main scene asks for events.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "protocol/MessageId.h"
#include "protocol/coinshop.h"
#include "protocol/guessing.h"
#include "protocol/guild.h"
#include "protocol/heropoints.h"
#include "protocol/limitedevents.h"
#include "protocol/mallsale.h"
#include "protocol/merchant.h"
#include "protocol/quiz.h"
#include "protocol/rechargegifts.h"
#include "protocol/returning.h"
#include "protocol/signin.h"
#include "protocol/skygift.h"
#include "protocol/strawboats.h"
#include "protocol/timehero.h"
#include "protocol/treasurehunt.h"

// Turns the calls of the event screens into messages: a method packs its arguments into one
// protocol struct and hands it to request(), and the answer arrives elsewhere. Requests that take,
// buy, exchange or play something also set once, while those that open a screen or read data go
// without it, as do the two that start and answer a quiz. Checks on level, module or bag space
// stand before the request, so a refused call sends nothing and leaves no waiting layer behind.
void GameMainScene::NCAskActivityMallExchange(int entry) {
    request(STRUCT_NCS_ACTIVITY_XIANSHIDUIHUAN{entry}, {.wait = true, .once = true});
}

void GameMainScene::NCAskActivityMallLastTime() { request(STRUCT_NCS_ACTIVITY_GET_XIANSHIDUIHUAN_LEFT_TIME{}, {.wait = true}); }

void GameMainScene::NCAskShenJiangLog(int activity) { request(STRUCT_NC_ACTIVITY_TIME_HERO_ASK_LOG{activity}, {.wait = true}); }

// The struct carries no data, and NCAskFamilyChangeNameData sends the same type for guilds. Only
// the id tells the two requests apart, so it must stay even though the other calls here manage
// without one.
void GameMainScene::NCMeiRiChongZhiTake() {
    request(STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{}, {.wait = true, .once = true, .id = MessageId::DailyRechargeTake});
}

void GameMainScene::NCAskWalkMallOpen() {
    // The level comes from the role's walkShop data and not from a constant here, so that data has
    // to be there before this is called. When levelFrom refuses, nothing is sent.
    const int from = role<RoleDrawEvents>().walkShop.level;
    if (!levelFrom(from, "WALKMALL_LEVEL")) return;
    request(STRUCT_NC_ACTIVITY_WALKSHOP_OPEN_UI{}, {.wait = true});
}

void GameMainScene::sendCaiQuanMessage() {
    if (!serverAllows(Module::GuessingGame)) return;
    request(STRUCT_NC_OPENSHENJIANG_UI{}, {.wait = true});
}

void GameMainScene::sendStartCaiquanMessage(int opponent, int hand, int count) {
    const Ask game{.wait = true, .once = true};
    // One game and a series are different messages, and the first has no field for the count. With
    // count 1 the server gets {opponent, hand}, with count 5 it gets {opponent, hand, 5}.
    if (count == 1) request(STRUCT_NC_CAIQUAN_GAMESTART{opponent, hand}, game);
    else request(STRUCT_NCS_ACTIVITY_CAIQUAN_GAMEMORE{opponent, hand, count}, game);
}

void GameMainScene::sendStartAnswer() {
    // The start is stamped with the server's time and not the phone's, so a wrong clock on the
    // device doesn't shift it.
    request(STRUCT_CLIENT_BEGINANSWER{int(TimeOffSetManager::getServerUTCSecond())}, {.wait = true});
}

void GameMainScene::sendAnswer(int answer, int question, int seconds) {
    // The struct wants the question first, the method takes the answer first. All three are plain
    // ints, so the compiler won't notice a swap: sendAnswer(2, 7, 5) must send {7, 2, 5}.
    request(STRUCT_SUBMIT_ANSWER{question, answer, seconds}, {.wait = true});
}

void GameMainScene::askAnswerRank() { request(STRUCT_NS_ANSWER_RANKING{}, {.wait = true}); }
void GameMainScene::buyAnswerTimes() { request(STRUCT_NC_ANSWER_BYTIMES{}, {.wait = true, .once = true}); }
void GameMainScene::ClickActivityAnswer() { request(STRUCT_CLIENT_OPEN_ANSWER{}, {.wait = true}); }
void GameMainScene::openBowrrowArrow() { request(STRUCT_CAOCHUANJIEJIAN{}, {.wait = true}); }
void GameMainScene::sendShootOnce() { request(STRUCT_MISSILE_ONE{}, {.wait = true, .once = true}); }
void GameMainScene::sendShootMany() { request(STRUCT_MISSILE_MORE{}, {.wait = true, .once = true}); }

void GameMainScene::exchangeDaocao(int exchange, int count) {
    request(STRUCT_DAOCAOREN_EXCHANGE{exchange, count}, {.wait = true, .once = true});
}

void GameMainScene::sendCaochuanExchangeMsg() { request(STRUCT_OPENDAOCAO_EXCHANGE{}, {.wait = true}); }

void GameMainScene::sendHeroExchangeMsg() { request(STRUCT_NC_ACTIVITY_ASK_HERO_EXCHANGE{}, {.wait = true}); }

void GameMainScene::openICEGift() { request(STRUCT_NS_ACTIVITY_SUMMER_LCY{}, {.wait = true}); }

void GameMainScene::getRewardFirst() { request(STRUCT_ACTIVITY_SUMMERLCY_REWARD{}, {.wait = true, .once = true}); }

void GameMainScene::getRewardSecond() { request(STRUCT_NS_ACTIVITY_SUMMERLCY_RECEIVE{}, {.wait = true, .once = true}); }

void GameMainScene::openBoxReward(int box, ActivityType event) {
    // Asks for one free place in the bag before anything is sent.
    if (!bagRoom(1)) return;
    // Only the daily first recharge has its message here. For another event the call ends without
    // a request.
    if (event == int(HubEntry::DailyFirstRecharge))
        request(STRUCT_NS_ACTIVITY_MEIRICHOUCHONG_TAKEBOX{box}, {.wait = true, .once = true});
}

void GameMainScene::openOldFridBack() { request(STRUCT_NC_ACTIVITY_OPEN_OLDPLAYERBACK_UI{}, {.wait = true}); }

void GameMainScene::askActivity_FindTreasureLayer() { request(STRUCT_NC_ACTIVITY_TREASUREHUNT_OPEN_ROLL_UI{}, {.wait = true}); }

// Goes without wait, so it can run in the background, as when onLocalMessage calls it on the
// return to the foreground. The dt isn't read.
void GameMainScene::getQiXingXuYuanInfo(float dt) {
    request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}, {.id = MessageId::SevenStars});
}

void GameMainScene::MoneyGetRewardHandler(int gift) {
    request(STRUCT_NCS_ACTIVITY_XIAOXIAOLE_GETGIFT{gift}, {.wait = true, .once = true});
}

void GameMainScene::getrewardSale(int sale, int count) {
    request(STRUCT_NCS_NCS_ACTIVITY_MALLSALE_GETGIFT{sale, count}, {.wait = true, .once = true});
}

void GameMainScene::getBirthGift(int tier) {
    request(STRUCT_NCS_ACTIVITY_CHONGZHILIBAO_GETLIBAO{tier}, {.wait = true, .once = true});
}
