// The armoury of the camp: four kinds of siege engines, which the player builds and scraps.
#include "Classes/GameMain/Guild/PvpSiegelord/bonuses.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/Guild/PvpSiegelord/SwipeStrip.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"
#include "protocol/login.h"

using Engine = CityFightMachineTableData;
using Armoury = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_RESPONSE;

// So many more he could build now.
static int affordable(const Engine& engine, int builtToday) {
    // Starts from what the day still allows; a negative builtToday counts as 0, so it can't raise
    // the allowance.
    int count = siege::enginesADay - std::max(builtToday, 0);
    // Each material then lowers the count to stock / cost, rounded down: 350 wood at 100 each
    // allow 3, 450 iron at 200 each allow 2, so the result is at most 2. A cost of 0 sets no limit
    // and has to be skipped, as it would divide by zero.
    for (const auto& [resource, cost] : {std::pair(citywar::Wood, engine.woodCost), std::pair(citywar::Iron, engine.ironCost),
                                         std::pair(citywar::Stone, engine.stoneCost)})
        if (cost > 0) count = std::min(count, warStock(resource) / cost);
    // More built than the day allows would leave a negative count here.
    return std::max(count, 0);
}

// One engine's card with its costs and bonuses. It keeps the last counts given to setNum, because
// the taps need them to choose between the dialog and an error.
class Siegelord_Camp_JunxieshiCCBUp : public Screen<Siegelord_Camp_JunxieshiCCBUp> {
public:
    static void describe(Spec& s) {
        s.click("BuildBtn", &Self::BuildBtn, "Build").click("RemoveBtn", &Self::RemoveBtn, "Remove");
    }
    void show(const Engine*);
    void setNum(int held, int builtToday);

private:
    void BuildBtn();
    void RemoveBtn();

    // Points at a row of the Engine table, which the card doesn't own. setNum and both taps
    // dereference it unchecked, so show has to come first.
    const Engine* engine_ = nullptr;
    int held_ = 0, builtToday_ = 0;
    BIND(MenuItem, Build, Remove)
    BIND(Sprite, GongchengqiIcon)
    BIND(Label, Gongchengche, givemethree, WoodNum, IronNum, StoneNum, shuxing1, num1, shuxing2, num2, shuxing3, num3)
};
SCREEN(Siegelord_Camp_JunxieshiCCBUp)

class Siegelord_Camp_JunxieshiCCB : public Screen<Siegelord_Camp_JunxieshiCCB> {
public:
    static void describe(Spec& s) { s.click("normalBtn", &Self::normalBtn, "gongchengqidi"); }
    void show(const Engine&, int page);
    void setNum(int held) { RewardTime->setString("%d", held); }
    void setCallBack(bool chosen) { chosen ? gongchengqidi->selected() : gongchengqidi->unselected(); }

    Callback<int> tapped;

private:
    // Hands on the page number from show, which is also the place of this engine in the armoury's
    // engines_.
    void normalBtn() { tapped(page_); }

    int page_ = 0;
    BIND(MenuItem, gongchengqidi)
    BIND(Sprite, GongchengqiIcon)
    BIND(Label, Gongchengche, RewardTime)
};
SCREEN(Siegelord_Camp_JunxieshiCCB)

class Siegelord_Camp_JunxieshiBuild : public Screen<Siegelord_Camp_JunxieshiBuild, PopLayerInterface> {
public:
    enum Mode { Build, Scrap };
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss).click("quxiao", &Self::dismiss).click("queding", &Self::confirm);
        // One method serves both buttons: the last argument is the step, 1 or -1.
        s.click("addBuyNumOne", &Self::add, {}, 1).click("decBuyNumOne", &Self::add, {}, -1);
    }
    void show(int engine, int held, int mode, int most);

private:
    void add(int count);
    void refresh();
    void confirm();

    // count_ stays between 1 and most_, and most_ is at least 1; show and add keep this.
    int engine_ = 0, mode_ = Build, count_ = 1, most_ = 1;
    BIND(Label, titlename, itemname, hasCount, WoodNum, IronNum, StoneNum, buyNum)
    BIND(Sprite, ItemIcon)
    BIND(Node, txt1, txt2)
};
SCREEN(Siegelord_Camp_JunxieshiBuild)

class Siegelord_Camp_Junxieshi : public Screen<Siegelord_Camp_Junxieshi> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::close)
            .click("leftBtnClick", &Self::turn, "leftitem", 1)
            .click("rightBtnClick", &Self::turn, "rightitem", -1)
            .reply(&Self::built)
            .reply(&Self::scrapped)
            .reply(&Self::dayBegan)
            .hear(warResourcesChanged, &Self::showCounts);
    }
    void show(const Armoury&);

private:
    void loaded() override { listup->setTurned({this, &Self::showPage}); }
    void showCounts();
    void showPage();
    // The strip turns by a distance, so the wanted page becomes a difference: from page 1 to page
    // 3 is a turn by 2.
    void choose(int page) { listup->turn(page - listup->page()); }
    void turn(int by) { listup->turn(by); }
    void close() { dismiss(); }
    void built(const STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE&);
    void scrapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE&);
    bool dayBegan(const STRUCT_NS_ROLE_SERVER_ZERO&);

    // An engine with its card and its tab.
    struct Entry {
        int id;
        // Held weakly, so an entry doesn't keep its cells alive; showCounts and showPage test them
        // before use.
        Weak<Siegelord_Camp_JunxieshiCCBUp> card;
        Weak<Siegelord_Camp_JunxieshiCCB> tab;
    };
    // The screen's own copy of the server's answer. Replies and the new day change it first, and
    // showCounts then draws from it.
    Armoury armoury_;
    std::vector<Entry> engines_;
    BIND(SwipeStrip, listup)
    BIND(MenuItem, leftitem, rightitem)
    BIND(NewScrollViewV2, list)
    BIND(Label, ZaoNum, LeijiNum)
};
SCREEN(Siegelord_Camp_Junxieshi)

void GameMainScene::enterSiegelordCampJunxiechu(const Armoury& reply) {
    if (auto* s = pop<Siegelord_Camp_Junxieshi>(1, 1103)) {
        s->show(reply);
        s->setVisible(true);
    }
}

void GameMainScene::enterSiegelordCampJunxiechuBuild(int engine, int held, int mode, int most) {
    if (auto* s = showLocked<Siegelord_Camp_JunxieshiBuild>(2, 1041)) s->show(engine, held, mode, most);
}

// ---- How it draws itself

void Siegelord_Camp_Junxieshi::show(const Armoury& reply) {
    armoury_ = reply;
    // All three are emptied together, because page n of the strip, cell n of the list and entry n
    // of engines_ must be the same engine.
    engines_.clear();
    listup->clearItem();
    list->clearItem();
    for (const auto [id, row] : Engine::dataMap) {
        auto& card = addCell<Siegelord_Camp_JunxieshiCCBUp>(*listup);
        auto& tab = addCell<Siegelord_Camp_JunxieshiCCB>(*list);
        card.show(row);
        // The size before push_back is the index of this engine: 0 for the first, 1 for the
        // second.
        tab.show(*row, int(engines_.size()));
        tab.tapped = {this, &Self::choose};
        engines_.push_back({id, &card, &tab});
    }
    listup->align({.flow = Flow::Across});
    list->align({.flow = Flow::Across});
    listup->setArrows(*rightitem, *leftitem);
    // Comes after the loop, when engines_ is complete and each card has the row that setNum needs.
    showCounts();
    choose(listup->page());
}

void Siegelord_Camp_Junxieshi::showCounts() {
    int held = 0;
    for (const Entry& engine : engines_) {
        const int count = valueIn(armoury_.machineCounts, engine.id);
        countOn(held, count);
        // Each card gets the count of its own kind, but the day's count is shared by all kinds.
        if (engine.card) engine.card->setNum(count, armoury_.builtCount);
        if (engine.tab) engine.tab->setNum(count);
    }
    ZaoNum->setString("%d/%d", armoury_.builtCount, siege::enginesADay);
    LeijiNum->setString("%d/%d", held, siege::mostEngines);
}

void Siegelord_Camp_Junxieshi::showPage() {
    // Every tab is set anew, so the one chosen before loses its mark without having to be
    // remembered.
    for (int page = 0; const Entry& engine : engines_) {
        if (engine.tab) engine.tab->setCallBack(page == listup->page());
        ++page;
    }
}

void Siegelord_Camp_JunxieshiCCBUp::show(const Engine* engine) {
    engine_ = engine;
    GongchengqiIcon->initWithFile(engine->icon);
    Gongchengche->setString(engine->name);
    givemethree->setString(engine->description);
    WoodNum->setString("%d", engine->woodCost);
    IronNum->setString("%d", engine->ironCost);
    StoneNum->setString("%d", engine->stoneCost);
    const BonusLine lines[] = {{&*shuxing1, &*num1}, {&*shuxing2, &*num2}, {&*shuxing3, &*num3}};
    showBonuses(lines, bonusesOf(*engine));
}

void Siegelord_Camp_JunxieshiCCBUp::setNum(int held, int builtToday) {
    held_ = held;
    builtToday_ = builtToday;
    Remove->setEnabled(held > 0);
    // Asks with 0 built today, so the number already built doesn't count. With the day's limit
    // reached the button thus stays on while the materials last, and BuildBtn can tell the reason.
    Build->setEnabled(affordable(*engine_, 0) > 0);
}

void Siegelord_Camp_JunxieshiCCB::show(const Engine& engine, int page) {
    page_ = page;
    GongchengqiIcon->initWithFile(engine.icon);
    Gongchengche->setString(engine.name);
}

void Siegelord_Camp_JunxieshiBuild::show(int engine, int held, int mode, int most) {
    engine_ = engine;
    mode_ = mode;
    count_ = 1;
    // Building is limited by most and scrapping by held; RemoveBtn passes 0 for most, which isn't
    // read then. The floor of 1 keeps the range valid for std::clamp in add, whose behaviour is
    // undefined when the upper bound is below the lower.
    most_ = std::max(mode == Build ? most : held, 1);
    txt1->setVisible(mode == Build);
    txt2->setVisible(mode == Scrap);
    titlename->setString(textOf(mode == Build ? "SIEGELORD_CITY_JUNXIESHI_NAME_1" : "SIEGELORD_CITY_JUNXIESHI_NAME_2"));
    hasCount->setString("%d", held);
    refresh();
}

void Siegelord_Camp_JunxieshiBuild::refresh() {
    const Engine* engine = Engine::getById(engine_);
    if (!engine) return;
    // Building shows the full price, so 3 engines at 120 wood read 360; scrapping shows what
    // siege::refundOf gives for the same cost and count.
    const auto amount = [this](int cost) { return mode_ == Build ? cost * count_ : siege::refundOf(cost, count_); };
    ItemIcon->initWithFile(engine->icon);
    itemname->setString(engine->name);
    WoodNum->setString("%d", amount(engine->woodCost));
    IronNum->setString("%d", amount(engine->ironCost));
    StoneNum->setString("%d", amount(engine->stoneCost));
    showCount(*buyNum, count_, {.most = most_});
}

// ---- What each tap does

void Siegelord_Camp_JunxieshiCCBUp::BuildBtn() {
    enum { AllBuiltToday = 251, TooPoor = 265 };
    // A count of 0 is false and falls through to the error; any other becomes the dialog's upper
    // limit.
    if (const int most = affordable(*engine_, builtToday_))
        return mainScene().enterSiegelordCampJunxiechuBuild(engine_->id, held_, Siegelord_Camp_JunxieshiBuild::Build, most);
    // The day's limit goes first: when it is reached and the stock is short as well, AllBuiltToday
    // is shown.
    toastError(builtToday_ >= siege::enginesADay ? AllBuiltToday : TooPoor);
}

void Siegelord_Camp_JunxieshiCCBUp::RemoveBtn() {
    constexpr int noneHeld = 252;
    if (held_) mainScene().enterSiegelordCampJunxiechuBuild(engine_->id, held_, Siegelord_Camp_JunxieshiBuild::Scrap, 0);
    else toastError(noneHeld);
}

void Siegelord_Camp_JunxieshiBuild::add(int count) {
    // A step past either end changes nothing: from 1, a step of -1 stays at 1.
    count_ = std::clamp(plus(count_, count), 1, most_);
    refresh();
}

void Siegelord_Camp_JunxieshiBuild::confirm() {
    if (mode_ == Build) mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_REQUEST{engine_, count_}, {.once = true});
    else mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_REQUEST{engine_, count_}, {.once = true});
    // Closes without waiting for the answer, which the armoury screen takes in built or scrapped.
    dismiss();
}

// ---- What each reply does

void Siegelord_Camp_Junxieshi::built(const STRUCT_NCS_FAMILY_CITY_FIGHT_MAKE_WEAPON_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The count in the reply is used, not the one asked for, and it goes into both the day's count
    // and the holding of that kind.
    countOn(armoury_.builtCount, r.count);
    countOn(armoury_.machineCounts[r.machineId], r.count);
    showCounts();
}

void Siegelord_Camp_Junxieshi::scrapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_WEAPON_RESPONSE& r) {
    if (!passed(r.result)) return;
    int32_t& held = armoury_.machineCounts[r.machineId];
    // Stops at 0: 3 scrapped of 2 held leave 0. The day's count isn't touched, so scrapping wins
    // back no building for today.
    held = std::max(minus(held, r.count), 0);
    showCounts();
}

// He may build as many again. Others hear of the day, too.
bool Siegelord_Camp_Junxieshi::dayBegan(const STRUCT_NS_ROLE_SERVER_ZERO&) {
    // The engines held stay as they are; only the day's count starts over.
    armoury_.builtCount = 0;
    showCounts();
    return false;
}

// Takes the answer to the request that a tap in the camp sends; a failed result opens no page.
static void showArmoury(const Armoury& r) {
    if (passed(r.result)) mainScene().enterSiegelordCampJunxiechu(r);
}
static const SceneRows shown{showArmoury};
