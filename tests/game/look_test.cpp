// Every page with the longest texts that it can show: buttons that lie over each other, and texts that leave their panel, are cut
// or too small to be read, are faults.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/names/Page.h"
#include "app/play/Eye.h"
#include "base/UserDefaults.h"
#include "protocol/eventstate.h"
#include "protocol/ranklist.h"
#include "protocol/role.h"
#include "server/answers/Player/mail.h"
#include "stage/Layout.h"
#include "tests/Game.h"

using stage::Node;

namespace {

const std::string longName = "GONGSUN ZHAO", longChineseName = "諸葛孔明先生", longTitle = "A report from the northern border";
constexpr int muchMoney = 99999999, highest = 150;

class Looks : public Game {
protected:
    explicit Looks(bool inCity = true) : Game(inCity) {}

    static void look(const char* page, float settled = 1) {
        play::wait(settled);
        EXPECT_EQ(play::misplaced(play::find(page)), "") << page;
    }
    void becomeGreat(const std::string& name) {
        Role::self()->name = name;
        for (const auto& [kind, value] : {std::pair{0, highest}, {2, muchMoney}, {3, muchMoney}, {5, 1500}, {6, 10}})
            server().push(STRUCT_NS_ROLE_VALUE{uint8_t(kind), value});
        play::wait(0.2f);
    }
};

}    // namespace

TEST_F(Looks, TheCity) {
    look("Scene");
    mainScene().dealLoginOut();
    enter("veteran");
    for (const std::string& name : {longName, longChineseName}) {
        becomeGreat(name);
        look("Scene");
    }
    for (const int event : {301, 370, 371}) server().push(STRUCT_NS_ACTIVITY_REFRESH{event, true, 1000, 1 << 30});
    role<RoleBosses>().demonGodBossName = {.name = longName, .roleId = 9};
    look("Scene");
    for (const float way : {600.f, -600.f, -600.f}) {
        play::drag({320, 200}, {way, 0});
        look("Scene");
    }
    tap("qiehuanBtn");
    look("Scene");
}

TEST_F(Looks, Mail) {
    becomeGreat(longName);
    server().happen([](server::Player& p, server::Answer& a) {
        ROLE_MAIL_INFO mail{.time = int32_t(nowSeconds()) + 60,
                            .title = longTitle,
                            .content = std::string(200, 'W') + std::string(200, '\n'),
                            .sender = longName};
        for (int i = 0; i < 6; ++i) mail.annexes.push_back({.count = 9999, .itemId = 98});
        mail.annexes.push_back({.kind = 1, .count = muchMoney});
        server::deliver(p, mail, a);
    });
    mainScene().enterRewardLayer(Page::Mailbox);
    look("Scene");
    tap("EmailCCB.emailbtn");
    look("EmailOpenLayer");
    tap("lingqu");
    look("BagGiftOpenInfo", 2);
}

TEST_F(Looks, Leaderboards) {
    becomeGreat(longName);
    static bool placed;
    server().answer([](const STRUCT_NC_RANKLIST_REQUEST& ask, server::Answer& a) {
        const STRUCT_ZHUGONG_RANKINFO lord{.name = longName,
                                           .level = highest,
                                           .power = muchMoney,
                                           .headId = 1,
                                           .pveStars = 9999,
                                           .gateCode = 600,
                                           .titleId = 1,
                                           .guildName = longName};
        const STRUCT_HERO_RANKINFO hero{
            .heroId = 25007, .name = longName, .heroLevel = highest, .power = muchMoney, .heroStar = 7};
        const STRUCT_FLOWER_RANKINFO flowers{
            .name = longName, .level = highest, .flowerCount = muchMoney, .headId = 1, .titleId = 1, .guildName = longName};
        STRUCT_NS_RANKLIST_RESPONSE r{.listKind = ask.listKind,
                                      .page = ask.page,
                                      .lastPage = 99,
                                      .myRank = placed              ? 2
                                                : ask.listKind == 4 ? -1
                                                                    : 9999};
        r.powerList = r.starList = std::vector(10, lord);
        r.heroList.assign(10, hero);
        r.flowerList.assign(10, flowers);
        r.powerSelf = r.starSelf = lord, r.heroSelf = hero, r.flowerSelf = flowers;
        a.reply(r);
    });
    for (int i = 0; i < 8; ++i) {
        placed = i % 2;
        mainScene().enterRankList(i / 2);
        look("Scene");
    }
}

TEST_F(Looks, Dialogs) {
    play::key("back");
    look("GameQuitTip");
    tap("CancelClick");
    server().cut();
    look("ReconnectLayer");
    stage::LayoutReader layouts(*NodeLoaderLibrary::getInstance());
    for (const char* dialog :
         {"ReStart", "ChangeAccount", "GameNotice", "GameReconnectionTip", "GameEnterOther", "GameEnterVisitor"}) {
        Node* page = layouts.read(std::string("UI/") + dialog);
        page->setVisible(true);
        stage::director().replace(stage::Scene::create(page));
        look(dialog);
    }
}

// All that comes before the city.
class Entrance : public Looks {
protected:
    Entrance() : Looks(false) {}
    static void open(stage::Scene* scene) {
        stage::director().replace(scene);
        play::wait(0.5f);
    }
};

TEST_F(Entrance, IsEasyToRead) {
    std::string servers;
    for (int zone = 1; zone <= 45; ++zone)
        servers += format(
            R"(%s{"prename":"S%d","name":"%s","ip":"127.0.0.1","newzoneid":"1","zone":"%d","status":"3","is_stop":"%d","online_num":"1","max_online":"9"})",
            servers.empty() ? "" : ",", 1000 + zone, zone % 2 ? longName : longChineseName, zone, zone % 3 == 0);
    server().page("/servers", [=](const server::Query&) { return server::Page{R"({"ret":0,"servers":[)" + servers + "]}"}; });
    open(LoginScene::scene());
    look("Scene");
    for (int zone = 1; zone <= 45; ++zone)
        userDefaults().setText(GameUtils::getHeadLevelSvrKey(std::to_string(zone)), format("1_%d", highest));
    tap("miServer");
    look("GameEnterCCB");

    open(PlayerSetUpLayer::scene());
    play::type("name", longName);
    look("Scene");
    tap("WC");
    look("Scene");
    open(AccountScene::scene());
    look("Scene");
    open(ResourceLoaderLayer::scene(0));
    look("Scene", 0);
}
