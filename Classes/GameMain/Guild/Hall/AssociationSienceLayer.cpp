// Sciences: eight bonuses for the line-up, which the player raises with guild coins.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "stage/Skeleton.h"

// In the order of the table's entries. The names of a tab's nodes and of its picture are made of this.
constexpr const char* tabNames[] = {"atk", "def", "hp", "spd", "hit", "dodge", "cri", "cridef"};
constexpr int tabCount = std::size(tabNames);

// Shows eight tabs with level and bonus, and the details of the chosen one. Levels and coins live
// in RoleGuild; the page itself remembers nothing but the tab, and a reply is stored there before
// the page redraws.
class AssociationSienceLayer : public Screen<AssociationSienceLayer> {
public:
    static void describe(Spec& s) {
        // The same order as tabNames, because the tab number given to choose() is an index into
        // those names and into the table's sciences.
        for (int tab = 0; const char* name : {"Atk", "Def", "Hp", "Spd", "Hit", "Dodge", "Cri", "Cridef"})
            s.click(format("On%sBtnClick", name).c_str(), &Self::choose, {}, tab++);
        s.click("OnLvupBtnClick", &Self::OnLvupBtnClick)
            .click("OnAddBtnClick", &Self::OnAddBtnClick)
            .click("helpClick", &Self::helpClick)
            .click("ReturnClick", &Self::ReturnClick)
            .reply(&Self::raised)
            .hear(guildNewsChanged, &Self::showChosen);
    }
    void show();

private:
    int nextCost() const;
    void refresh();
    void showChosen();
    void showUpEffect();
    void choose(int tab);
    void OnLvupBtnClick();
    void OnAddBtnClick() { mainScene().enterPropsGetDetails(guildCoinItem, 0); }
    void helpClick() { mainScene().enterAssociationScienceHelp(); }
    void ReturnClick() { mainScene().enterAssociationLayer(); }
    void raised(const STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN&);

    int chosen_ = 0;
    BIND(MenuBiaoQian, biaoqian)
    BoundList<Label> levels{*this, "lv", tabCount}, bonuses{*this, "percent", tabCount};
    BoundList<Node> effectPlaces{*this, "effect", tabCount};
    BIND(Label, limitlv_txt, cionTotal_txt, cionNeed_txt, nowinfo_txt, attriinfo_txt, lvnow_txt, lvnew_txt, buffnow_txt)
    BIND(Label, buffnew_txt, forceadd_txt)
    BIND(Node, lvfull_txt, info_node)
    BIND(Sprite, skillname_icon)
};
SCREEN(AssociationSienceLayer)

void GameMainScene::enterAssociationScienceLayer(const STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN&) {
    // Drawn before it is made visible, so that no old values flash up.
    if (auto* s = page<AssociationSienceLayer>()) {
        s->show();
        s->setVisible(true);
    }
}

void AssociationSienceLayer::show() {
    // Selects without setting off choose(), hence the refresh() that follows; that draws the
    // chosen tab as well.
    biaoqian->defaultSelect(chosen_ = 0, false);
    refresh();
}

// ---- Rules

static int scienceOf(int tab) {    // 0: the table has none there
    // The first row stands for all levels: it tells which kind of science belongs to which tab. A
    // missing row or a short list gives 0.
    const FamilyKeJiTableData* first = FamilyKeJiTableData::getById(1);
    return first && tab < std::ssize(first->sciences) ? first->sciences[size_t(tab)].kind : 0;
}

static int highestLevel() {
    int highest = 0;
    // A row's id is its level, so the largest id is the highest level there is. An empty table
    // gives 0, and then every science counts as full.
    for (auto [level, row] : FamilyKeJiTableData::dataMap) highest = std::max(highest, row->id);
    return highest;
}

// The table has the first six in per cent, and the last two as fractions.
static float percentAt(int tab, int level) {
    constexpr int lastInPercent = 6, last = 8;
    const FamilyKeJiAttr* science = guilds::scienceAt(scienceOf(tab), level);
    // No science or an unknown kind gives 0, so a science without a row reads as +0.00%.
    if (!science || science->kind < 1 || science->kind > last) return 0;
    // Brings both ways of writing to per cent: kind 2 with the value 5 stays 5, and kind 7 with
    // 0.05 becomes 5.
    return science->value * (science->kind > lastInPercent ? 100 : 1);
}

static int powerOfAllSciences() {
    Role& player = *Role::self();
    // Measures the share of the sciences by taking them out for a moment. With a power of 12000,
    // and 11400 without them, the result is 600. Nothing in between may return early, or the
    // player would be left without his sciences.
    auto sciences = std::exchange(role<RoleGuild>().guildSciences, {});
    player.recaluateFightPoint();
    const int without = player.getFightPoint();
    role<RoleGuild>().guildSciences = std::move(sciences);
    // The power has to be computed again after the levels are put back, both for the difference
    // and because the player would otherwise keep the lower value.
    player.recaluateFightPoint();
    return minus(player.getFightPoint(), without);
}

static int levelOf(int tab) { return valueIn(role<RoleGuild>().guildSciences, scienceOf(tab)); }

int AssociationSienceLayer::nextCost() const {
    const int level = levelOf(chosen_);
    // At the highest level there is nothing to pay for, and the cost is 0. So 0 does not mean that
    // a raise is free; callers test the level separately.
    const FamilyKeJiAttr* next = level < highestLevel() ? guilds::scienceAt(scienceOf(chosen_), level + 1) : nullptr;
    return next ? next->cost : 0;
}

// ---- How it draws itself

void AssociationSienceLayer::refresh() {
    // The cap follows from the guild's exp, so it can lie below the highest level in the table.
    limitlv_txt->setString("%d", guilds::scienceCap(ownGuild().exp));
    for (int tab = 0; tab < tabCount; ++tab) {
        levels[tab]->setString("Lv. %d", levelOf(tab));
        bonuses[tab]->setString("+%.2f%%", percentAt(tab, levelOf(tab)));
    }
    // Computes the player's power twice, which is why it stands here and not in showChosen, which
    // runs at every change of tab.
    forceadd_txt->setString(textOf("FIGHT_POINT_INCREASE", powerOfAllSciences()));
    showChosen();
}

// Redraws the part below the tabs. It also runs when the guild's news changes, to bring the coins
// up to date without touching the eight tabs.
void AssociationSienceLayer::showChosen() {
    constexpr Color affordable{255, 206, 0};
    const std::string name = textOf(format("FAMILY_SCIENCE_ATTR_TYPE_%d", chosen_ + 1));
    const int level = levelOf(chosen_), cost = nextCost(), coins = role<RoleGuild>().guildCoins;
    const bool full = level >= highestLevel();
    // At the highest level both columns show the same level, so no row beyond the table is looked
    // up.
    const int next = full ? level : level + 1;
    nowinfo_txt->setString(name);
    attriinfo_txt->setString(textOf("FAMILY_SCIENCE_ATTR_INFO") + name);
    skillname_icon->initWithFile(format("UI/Icon/AssociationScience/%s_Association.png", tabNames[chosen_]));
    lvfull_txt->setVisible(full);
    info_node->setVisible(!full);
    lvnow_txt->setString("Lv. %d", level);
    lvnew_txt->setString("Lv. %d", next);
    buffnow_txt->setString("%.2f%%", percentAt(chosen_, level));
    buffnew_txt->setString("%.2f%%", percentAt(chosen_, next));
    cionTotal_txt->setString("%d", coins);
    cionNeed_txt->setString("%d", cost);
    // Red when the coins do not suffice; having exactly the cost is enough, as in OnLvupBtnClick.
    cionNeed_txt->setColor(cost > 0 && cost > coins ? red : affordable);
}

void AssociationSienceLayer::showUpEffect() {
    constexpr int ring = 243;
    // A finished effect is hidden but stays a child of its place, so the old ones are removed
    // before the next. This also ends one still running on another tab.
    for (const Slot<Node>& place : effectPlaces) place->removeAllChildren();
    if (auto* spine = SpineMaker::createSpine(ring, SpineMaker::Idle::None)) {
        spine->setAnimation(0, "keji", false);
        // Hides the ring once the animation, which does not loop, has run through.
        spine->setCompletion({spine, [](Node* ended) { ended->setVisible(false); }});
        effectPlaces[chosen_]->addChild(spine);
    }
}

// ---- What each tap does

void AssociationSienceLayer::choose(int tab) {
    chosen_ = tab;
    showChosen();
}

void AssociationSienceLayer::OnLvupBtnClick() {
    // The lower of two limits counts: with 100 levels in the table and a cap of 40, level 40 gets
    // the toast. This has to come before the coins, because at the highest level the cost is 0 and
    // that test would let the request through.
    if (levelOf(chosen_) >= std::min(highestLevel(), guilds::scienceCap(ownGuild().exp))) toast("FAMILY_SCIENCE_MAX_LEVEL");
    else if (nextCost() > role<RoleGuild>().guildCoins) toast("FAMILY_SCIENCE_LESS_COIN");
    else request(STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR{scienceOf(chosen_)}, {.wait = true, .once = true});
}

// ---- What each reply does

static void sciencesCame(const STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN& r) {
    role<RoleGuild>().guildCoins = r.guildCoins;
    // Replaces all levels at once, so a science that the reply leaves out is gone here too.
    role<RoleGuild>().guildSciences = r.levels;
}

// The coins come from the reply, but which science was raised is read from the request.
static void storeRaised(const STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN& r, const STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR& asked) {
    if (r.result != 0) return;
    role<RoleGuild>().guildCoins = r.guildCoins;
    std::map<int, int>& levels = role<RoleGuild>().guildSciences;
    // The new level is counted up here. The first test comes before levels[...] because that would
    // create an entry for a science the table does not know; a known one without an entry starts
    // at 0 and becomes 1.
    if (guilds::scienceAt(asked.science, 1) && levels[asked.science] < highestLevel()) ++levels[asked.science];
    // After the level is stored, as the power is computed from the sciences.
    Role::self()->recaluateFightPoint();
}
static const ModelRows stored{sciencesCame, storeRaised};

void AssociationSienceLayer::raised(const STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    // All tabs and not just the chosen one, since the total power has changed. Levels and coins
    // are read from RoleGuild, where storeRaised must have put them.
    refresh();
    mainScene().RefreshRoleInfoLayer();
    // Comes last and is played at the tab chosen now.
    showUpEffect();
}

// The page opens when the data arrives, so it never has to be drawn without levels.
static void showSciences(const STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN& r) { mainScene().enterAssociationScienceLayer(r); }
static const SceneRows shown{showSciences};
