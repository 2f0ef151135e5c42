// Every page with the longest texts that it can show: buttons that lie over each other, and texts that leave their panel, are cut
// or too small to be read, are faults.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/Login/AccountScene.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Login/PlayerSetUpLayer.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "base/UserDefaults.h"
#include "protocol/eventstate.h"
#include "protocol/ranklist.h"
#include "protocol/role.h"
#include "server/answers/Player/mail.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"
#include "tests/Game.h"

using stage::Node;
using stage::Point;
using stage::Rect;

namespace {

constexpr float smallest = 16;
const Rect stageBox{{}, {640, 1136}};

Rect shrunk(const Rect& r, float x, float y) { return {r.origin + Point{x, y}, {r.size.width - 2 * x, r.size.height - 2 * y}}; }
bool holds(const Rect& outer, const Rect& inner) {
    const Rect o = shrunk(outer, -1, -1);
    return inner.origin.x >= o.origin.x && inner.origin.y >= o.origin.y && inner.right() <= o.right() && inner.top() <= o.top();
}
std::string placeOf(const Rect& r) { return format("%.0f..%.0f, %.0f..%.0f", r.origin.x, r.right(), r.origin.y, r.top()); }

// Looks at a page as it is drawn, from the back to the front.
class Eye {
public:
    std::string lookAt(const Node& page) {
        visit(page, nullptr);
        for (size_t i = 0; i < buttons_.size(); ++i)
            for (size_t k = i + 1; k < buttons_.size(); ++k) compare(buttons_[i], buttons_[k], "button");
        for (size_t i = 0; i < texts_.size(); ++i)
            for (size_t k = i + 1; k < texts_.size(); ++k) compare(texts_[i], texts_[k], "text");
        return faults_;
    }

private:
    struct Seen {
        Rect box;
        const stage::ScrollView* list;    // what scrolls may pass below what doesn't
        std::string name;
    };

    void visit(const Node& node, const stage::ScrollView* list) {
        if (!node.isVisible() || (node.hasOpacity() && node.displayedOpacity() == 0)) return;
        if (const auto* own = dynamic_cast<const stage::ScrollView*>(&node)) list = own;
        node.sortAllChildren();
        const auto& children = node.getChildren();
        size_t i = 0;
        for (; i < children.size() && children[i]->getZOrder() < 0; ++i) visit(*children[i], list);
        see(node, list);
        for (; i < children.size(); ++i) visit(*children[i], list);
    }

    void see(const Node& node, const stage::ScrollView* list) {
        const Rect box = node.nodeToWorldTransform().apply(Rect{{}, node.getContentSize()});
        if (box.size.width <= 0 || box.size.height <= 0) return;
        if (list && !list->viewRect().intersects(box)) return;
        if (dynamic_cast<const stage::MenuItem*>(&node)) buttons_.push_back({shrunk(box, 3, 3), list, play::nameOf(node)});
        else if (const auto* text = dynamic_cast<const stage::TextNode*>(&node)) read(*text, list);
        else if (dynamic_cast<const stage::NineSlice*>(&node) || dynamic_cast<const stage::Sprite*>(&node))
            panels_.push_back(box);
    }

    void read(const stage::TextNode& text, const stage::ScrollView* list) {
        if (text.getString().empty()) return;
        const std::string name = format("%s \"%s\"", play::nameOf(text), text.getString());
        const auto fault = [&](const std::string& what) { faults_ += format("%s: %s\n", name, what); };

        const stage::Transform toWorld = text.nodeToWorldTransform();
        const auto* label = dynamic_cast<const stage::Label*>(&text);
        const Rect letters = label ? label->getTextRect() : Rect{{}, text.getContentSize()};
        const float points = std::abs(toWorld.d) * (label ? label->getShownFontSize() : letters.size.height);
        if (points < smallest - 0.1f) fault(format("%.1f points", points));
        if (label && !holds({{}, label->getContentSize()}, letters)) fault("cut");

        Rect box =
            toWorld.apply(shrunk(letters, 0, label ? 0.2f * label->getShownFontSize() : 0));    // without the room for accents
        if (list) {
            const Rect seen = box.intersection(list->viewRect());
            const bool sideways = list->getDirection() != stage::ScrollView::Vertical;
            if (!sideways && seen.size.width < box.size.width - 1) fault("cut by its list");
            box = seen;
        }
        if (!list && !stageBox.intersects(box)) return;    // folded away
        if (!list && !holds(stageBox, box)) fault("outside the stage, at " + placeOf(box));
        const bool readableAnywhere = text.getChildrenCount() > 0;    // with an outline or a ground of its own
        const Point middle = box.origin + Point{box.size.width / 2, box.size.height / 2};
        const auto panel = std::find_if(panels_.rbegin(), panels_.rend(), [&](const Rect& p) { return p.contains(middle); });
        if (!readableAnywhere && panel != panels_.rend() && !holds(*panel, box))
            fault(format("at %s, leaves its panel at %s", placeOf(box), placeOf(*panel)));
        texts_.push_back({box, list, name});
    }

    void compare(const Seen& a, const Seen& b, const char* kind) {
        if (a.list != b.list) return;
        const Rect both = a.box.intersection(b.box);
        if (both.size.width * both.size.height > 0 && (holds(a.box, b.box) || holds(b.box, a.box)) && kind[0] == 'b')
            return;    // a part of the other
        if (both.size.width > 1 && both.size.height > 1) faults_ += format("%s over %s: %s and %s\n", kind, kind, a.name, b.name);
    }

    std::vector<Rect> panels_;
    std::vector<Seen> buttons_, texts_;
    std::string faults_;
};

const std::string longName = "GONGSUN ZHAO", longChineseName = "諸葛孔明先生", longTitle = "A report from the northern border";
constexpr int muchMoney = 99999999, highest = 150;

class Looks : public Game {
protected:
    explicit Looks(bool inCity = true) : Game(inCity) {}

    static void look(const char* page, float settled = 1) {
        play::wait(settled);
        EXPECT_EQ(Eye().lookAt(play::find(page)), "") << page;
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
    mainScene().enterRewardLayer(37);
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
