// The statues of the mansion stand in a ring. Offerings raise their levels, and each level strengthens all heroes.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/Estate/strips.h"
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "base/UserDefaults.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

// ---- Rules

static int statues() { return int(MasterShenXiangAdditionTableData::dataMap.size()); }
// Wraps a number that has run off either end of the ring. With 4 statues, 5 gives (4 + 8) % 4 + 1
// = 1 and 0 gives (-1 + 8) % 4 + 1 = 4. The added 2 * statues() keeps the dividend from going
// negative, as % would keep the sign. An empty table returns the id as it is, since there is
// nothing to divide by.
static int ringed(int id) { return statues() ? (id - 1 + 2 * statues()) % statues() + 1 : id; }

// One that isn't in the player's list is closed.
static MasterShenXiangInfo statueWith(int id) {
    // The result is a copy, so a caller that keeps it has to ask again after the role's data has
    // changed.
    for (const MasterShenXiangInfo& statue : role<RoleMansion>().statues)
        if (statue.id == id) return statue;
    return {.id = id};
}

// Takes the total experience of a statue, not the part gained within its level.
static int levelOf(int statue, int exp) { return RoleAssist::getMasterShenXiangLevelByExp(statue, exp); }

struct Progress {
    int exp = 0, toNext = 0;    // within the level; 0 to the next: it is the last
    // The size of the whole level: 30 gained and 70 to go make 100.
    int needed() const { return exp + toNext; }
};
// The helper writes both numbers through its arguments. They start at 0, which the callers read as
// the last level.
static Progress progressOf(int statue, int exp) {
    Progress now;
    RoleAssist::getMasterShenXiangCurLvExpByExp(statue, exp, now.exp, now.toNext);
    return now;
}

// Effects without a skeleton are skipped. The parent holds the node, and its own completion takes
// it off again; without that, each tap in addOffering would leave a finished effect behind.
static void playOnce(Node& where, int spine, Point at) {
    stage::SkeletonNode* effect = SpineMaker::createSpine(spine, SpineMaker::Idle::Once);
    if (!effect) return;
    effect->setPosition(at);
    where.addChild(effect, 1000);
    effect->setCompletion({effect, [](stage::SkeletonNode* ended) { ended->removeFromParent(); }});
}

// ---- The pop-ups

struct MH_statue_help : Help<MH_statue_help> {};
SCREEN(MH_statue_help)

void GameMainScene::enterMasterShenXiangHelp() {
    if (auto* s = pop<MH_statue_help>(1)) s->setVisible(true);
}

// What all statues give together.
class MH_statue_addition : public Screen<MH_statue_addition, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::dismiss, "OK").click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void setData(const std::vector<mastershenxiangaddtion>&);

private:
    // Name and value with the same index form one line of the list, so both lists need the same
    // range.
    BoundList<Label> names_{*this, "lbl_txt_%d", 1, 8}, values_{*this, "lbl_num_%d", 1, 8};
    BIND(Node, lblEmpty)
};
SCREEN(MH_statue_addition)

void MH_statue_addition::setData(const std::vector<mastershenxiangaddtion>& all) {
    // The position in this table is the attribute's number, so the order matters. The first four
    // are plain amounts, the last four percentages: attribute 4 with value 5 reads "+5%".
    static constexpr struct {
        const char *name, *form;
    } kinds[] = {{"PROPERTY_ATTACK", "+%d"},
                 {"PROPERTY_ARMOR", "+%d"},
                 {"PROPERTY_HP", "+%d"},
                 {"PROPERTY_SPEED", "+%d"},
                 {"PROPERTY_CRITICAL_WEIGHT", "+%d%%"},
                 {"PROPERTY_SKILL_WEIGHT", "+%d%%"},
                 {"PROPERTY_MISS", "+%d%%"},
                 {"PROPERTY_HIT", "+%d%%"}};
    lblEmpty->setVisible(all.empty());
    // Runs over the labels and not over the bonuses: spare lines are hidden, and bonuses beyond
    // the last label are not shown.
    for (int i = 0; i < names_.size(); ++i) {
        const bool listed = i < int(all.size());
        names_[i]->setVisible(listed);
        values_[i]->setVisible(listed);
        // As size_t a negative attribute becomes a huge number, so one comparison guards both ends
        // of the table.
        if (!listed || size_t(all[size_t(i)].attribute) >= std::size(kinds)) continue;
        const auto& kind = kinds[all[size_t(i)].attribute];
        names_[i]->setString(textOf(kind.name));
        values_[i]->setString(kind.form, all[size_t(i)].value);
    }
}

void GameMainScene::enterMasterStatuesAddition(const std::vector<mastershenxiangaddtion>& bonuses) {
    if (auto* s = pop<MH_statue_addition>(1)) {
        s->setData(bonuses);
        s->setVisible(true);
    }
}

// The answer to MH_statue::askTotals comes in here and not on the page, whose describe lists only
// the replies for opening and levelling up.
static void showTotals(const STRUCT_NS_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION& r) {
    mainScene().enterMasterStatuesAddition(r.additions);
}
static const SceneRows shown{showTotals};

// ---- One statue in the ring

class MH_statue_CCB : public Screen<MH_statue_CCB> {
public:
    void setData(int id);

private:
    void glow(int tier);

    BIND(Label, lblName)
    BIND(Sprite, spStatue)
    BoundList<Node> pinzhi{*this, "pinzhi%d", 1, 5};
};
SCREEN(MH_statue_CCB)

void MH_statue_CCB::setData(int id) {
    // File name endings of the closed pictures, in the order of the statue ids: id 2 takes the
    // second one.
    static constexpr const char* closed[] = {"hx", "zl", "xh", "lb"};
    constexpr int levelsOfTier = 10;
    const MasterShenXiangInfo statue = statueWith(id);
    // Ten levels share a tier: level 10 gives 9 / 10 = 0, level 11 gives 10 / 10 = 1. A closed
    // statue counts as tier 0.
    const int level = levelOf(id, statue.exp), tier = !statue.open || level < 1 ? 0 : (level - 1) / levelsOfTier;
    for (int i = 0; i < pinzhi.size(); ++i) pinzhi[i]->setVisible(i == tier);
    // An id without an entry in the table above keeps the picture that the layout gave it.
    if (id >= 1 && size_t(id) <= std::size(closed))
        spStatue->initWithFile(statue.open ? format("UI/Icon/statue/statue_%d.png", id)
                                           : format("UI/Icon/statue/statue_empty_%s.png", closed[id - 1]));
    if (const auto* row = MasterShenXiangAdditionTableData::getById(id)) lblName->setString(row->name);
    // Each call adds another light, so setData is meant to run once per cell; drawRing makes new
    // cells for every drawing.
    if (statue.open) glow(tier);
}

void MH_statue_CCB::glow(int tier) {
    // One effect per tier with consecutive ids: tier 1 plays 100035, tier 4 plays 100038. Tier 0
    // has no light.
    constexpr int firstGlow = 100035, glows = 4;
    if (tier < 1 || tier > glows) return;
    if (stage::SkeletonNode* light = SpineMaker::createSpine(firstGlow + tier - 1)) {
        light->setPosition(118, 190);
        addChild(light, 1000);
    }
}

// ---- The page

class MH_statue : public Screen<MH_statue> {
public:
    // LeftClick leads to turnRight on purpose: to bring the left neighbour into the middle, all
    // statues have to move to the right.
    static void describe(Spec& s) {
        s.click("HelpClick", &Self::help, "Help")
            .click("AdditionClick", &Self::askTotals, "Addition")
            .click("LeftClick", &Self::turnRight)
            .click("RightClick", &Self::turnLeft)
            .click("UpgradeClick", &Self::beginOffering, "Upgrade")
            .click("GuanzhuClick", &Self::addOffering, "Guanzhu")
            .click("ConfirmClick", &Self::confirm, "Confirm")
            .click("CancelClick", &Self::cancel, "Cancel")
            .click("ReturnClick", &Self::endOffering, "Return")
            .reply(&Self::opened)
            .reply(&Self::grown)
            .timelines("TL_aside", "TL_bottom");
    }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;

private:
    void loaded() override;
    void show(int id);
    void refresh();
    void drawRing();
    void drawLevel(int exp);
    void drawValues(int level);
    void drawOpen();
    void drawClosed();
    void drawSpecial();
    void blinkOffering(bool on);

    // Takes 1 or -1. The step is added to the statue's id and subtracted from the slots, so the
    // statues move against the count.
    void turn(int by);
    void turnLeft() { turn(1); }
    void turnRight() { turn(-1); }
    void turned();

    void help() { mainScene().enterMasterShenXiangHelp(); }
    void askTotals() { request(STRUCT_NC_ROLE_MASTER_GET_TOTAL_SHENXIANG_ADDITION{}, {.wait = true}); }
    void beginOffering();
    void addOffering();
    void confirm();
    void cancel();
    void endOffering();
    void opened(const STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG&);
    void grown(const STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG&);

    // Slot 2 is the middle, 1 and 3 are its neighbours. Slots 0 and 4 are the outer places from
    // which statues enter and to which they leave.
    static constexpr int slots = 5, middle = 2;
    // Positions within svStatues, one per slot from left to right; the middle stands a little
    // higher.
    static constexpr Point places[slots] = {{-220, 271}, {-40, 271}, {119, 280}, {274, 271}, {500, 271}};

    // A copy of the role's record, renewed by refresh. After a turn or an opening the id is new at
    // once, while the other fields stay old until then.
    MasterShenXiangInfo statue_;    // that stands in the middle
    // The cells are children of svStatues; these only point to them by slot.
    Weak<MH_statue_CCB> ring_[slots];
    // The first is set while the ring moves or a statue wakes, the second from beginOffering to
    // endOffering. Either one blocks a turn.
    bool turning_ = false, offering_ = false;
    int pending_ = 0;    // offerings that wait for the confirmation
    RapidTap taps_{*this};
    // Whether the current touch may still turn the ring.
    bool swipes_ = false;
    Gauge level_;
    Weak<stage::SkeletonNode> hint_;

    BIND(Label, lblExp, lblLongling, lblLv, lblOpeningCondition, lblOpen, lblSpecialAddition, lblStatueName, lblName, lblUpgrade,
         lblYiguanzhu)
    BIND(MenuItemImage, Addition, Cancel, Confirm, Guanzhu, Help, Return, Upgrade)
    BIND(Sprite, BG, LvImg, spInfo, spWeijihuo, spYijihuo)
    BIND(Node, nodeEffect, nodeFull, nodeGuanzhu, nodeLocked, nodeProperty, nodeUnlocked, svStatues)
    struct Value {
        Bound<Label> now, next;
    };
    // Attack, defence, health, speed: drawValues fills them by index from getShenXiangAttr, so
    // both must keep the same order.
    Value values_[4] = {{{*this, "EachHeroAttack"}, {*this, "EachHeroAttack2"}},
                        {{*this, "EachHeroDefend"}, {*this, "EachHeroDefend2"}},
                        {{*this, "EachHeroHp"}, {*this, "EachHeroHp2"}},
                        {{*this, "EachHeroSpeed"}, {*this, "EachHeroSpeed2"}}};
};
SCREEN(MH_statue)

Node* mansion::makeStatues() { return MH_statue::createInstance(); }

// The highest statue that can be opened opens at once; else the page begins with the one that it last showed.
void MH_statue::loaded() {
    constexpr int hint = 100033;
    // Gauge and hint have to exist before show(), because the drawing it starts sets both.
    level_ = gauge(*LvImg, Grow::Right);
    mansion::showYard(*BG);
    // Lets a touch go on to other nodes after the page has looked at it for a swipe.
    setTouchSwallow(false);
    setTouchPriority(1);
    setTouchEnabled(true);
    // The effect may be missing, so each later use checks hint_ first.
    if ((hint_ = SpineMaker::createSpine(hint))) {
        hint_->setPosition(240, 165);
        svStatues->addChild(hint_.get(), 1000);
    }
    const int openId = RoleAssist::getMasterShenXiangOpenId(role<RoleMansion>().level);
    const int last = userDefaults().getInt(Role::getshenxiangshowid(), 1);
    const int newest = std::min(mansion::lastOpenStatue(), statues());
    const bool opens = mansion::canOpenStatue();
    // Keeps the remembered statue within those already open: last 4 with newest 2 shows 2. With
    // none open, the upper limit is raised to 1, as std::clamp requires that it isn't below the
    // lower one.
    show(opens ? openId : std::clamp(last, 1, std::max(newest, 1)));
    // Asked after show(), so the statue already stands in the middle, still closed, when opened()
    // plays its awakening.
    if (opens) request(STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG{.id = openId}, {.wait = true, .once = true});
}

// The id comes first because both drawings start from it. It is also stored for the next visit.
void MH_statue::show(int id) {
    statue_.id = id;
    userDefaults().setInt(Role::getshenxiangshowid(), id);
    drawRing();
    refresh();
}

// ---- The ring

void MH_statue::drawRing() {
    constexpr float aside = 0.76f;
    for (int slot = 0; slot < slots; ++slot) {
        // The ring is rebuilt instead of shifted, so after a turn the cells and their slots agree
        // again.
        if (ring_[slot]) ring_[slot]->removeFromParent();
        ring_[slot] = {};
        if (slot == 0) continue;    // where the next one comes from
        MH_statue_CCB* cell = MH_statue_CCB::createInstance();
        // With 4 statues and 1 in the middle, slots 1 to 4 get 0, 1, 2, 3, which ringed turns into
        // 4, 1, 2, 3.
        cell->setData(ringed(statue_.id + slot - middle));
        cell->setPosition(places[slot]);
        cell->setScale(slot == middle ? 1 : aside);
        // During an offering the neighbours are hidden; the outermost on the right may stay, as it
        // stands at the far place.
        cell->setVisible(!offering_ || slot == middle || slot == slots - 1);
        svStatues->addChild(cell);
        ring_[slot] = cell;
    }
}

// By 1 all go to the left. By -1 the last one comes in on the other side: with four statues he is the right one there.
void MH_statue::turn(int by) {
    // The same scale as in drawRing: with another one the neighbours would jump in size when the
    // turn ends.
    constexpr float duration = 0.5f, aside = 0.76f;
    // A second turn would start from slots that no longer match, and pending offerings belong to
    // the statue in the middle.
    if (turning_ || offering_) return;
    turning_ = true;
    // The cell of slot 4 is moved over to slot 0, from where it slides into slot 1. With statue 1
    // in the middle it is statue 3, just the one that stands left of 4 after the turn.
    if (by < 0 && ring_[slots - 1]) {
        ring_[0] = std::exchange(ring_[slots - 1], {});
        ring_[0]->setPosition(places[0]);
    }
    for (int slot = 0; slot < slots; ++slot) {
        // By 1, slot 3 goes to 2 and slot 1 to 0; by -1, slot 0 goes to 1 and slot 3 to 4.
        const int next = slot - by;
        if (ring_[slot] && next >= 0 && next < slots)
            ring_[slot]->runAction(
                Spawn::create({MoveTo::create(duration, places[next]), ScaleTo::create(duration, next == middle ? 1 : aside)}));
    }
    // The texts keep showing the former statue until turned() redraws them at the end of the
    // movement.
    statue_.id = ringed(statue_.id + by);
    userDefaults().setInt(Role::getshenxiangshowid(), statue_.id);
    later(duration, &Self::turned);
}

// The common end of a turn and of an opening: releases the input and draws the statue whose id was
// set before.
void MH_statue::turned() {
    turning_ = false;
    drawRing();
    refresh();
}

bool MH_statue::ccTouchBegan(stage::Touch& touch) {
    // Measured in the coordinates of svStatues, so the band below holds wherever that node is
    // placed.
    const float y = svStatues->convertToNodeSpace(touch.location).y;
    // Only a touch that starts in the band of the statues is followed, and not while the ring is
    // moving or an offering is being made.
    return swipes_ = isShown() && !turning_ && !offering_ && y > 300 && y < 600;
}

// One touch turns one statue.
void MH_statue::ccTouchMoved(stage::Touch& touch) {
    // swiped gives 0 until the finger has gone far enough; after that its value is the direction
    // for turn.
    if (!swipes_ || !swiped(touch)) return;
    swipes_ = false;
    turn(swiped(touch));
}

// ---- Drawing

void MH_statue::refresh() {
    // Has to come first: everything below reads the record, and of the old one only the id counts.
    statue_ = statueWith(statue_.id);
    Return->setVisible(statue_.open && offering_);
    nodeLocked->setVisible(!statue_.open);
    if (statue_.open) drawOpen();
    else drawClosed();
    if (const auto* row = MasterShenXiangAdditionTableData::getById(statue_.id)) {
        lblStatueName->setString(row->name);
        lblName->setString(row->secondName);
    }
}

// Takes the experience as an argument so that addOffering can show a level bar with offerings that
// aren't confirmed yet.
void MH_statue::drawLevel(int exp) {
    const Progress now = progressOf(statue_.id, exp);
    lblLv->setString(textOr("LEVEL_FORMAT", "%d级", levelOf(statue_.id, exp)));
    // 30 gained with 70 to go reads "30/100". On the last level there is no goal, so dashes stand
    // here and the gauge is empty.
    lblExp->setString(now.toNext ? format("%d/%d", now.exp, now.needed()) : "--/--");
    level_.set(now.toNext ? now.exp : 0, now.needed());
}

void MH_statue::drawValues(int level) {
    // The second set belongs to the level above. Values that aren't positive appear as a dash.
    const auto now = RoleAssist::getShenXiangAttr(statue_.id, level), next = RoleAssist::getShenXiangAttr(statue_.id, level + 1);
    const auto text = [](float value) { return value > 0 ? format("%g", value) : std::string("-"); };
    for (size_t i = 0; i < std::size(values_); ++i) {
        values_[i].now->setString(text(now[i]));
        values_[i].next->setString(text(next[i]));
    }
}

void MH_statue::drawOpen() {
    const int held = Role::self()->GetItemCountByItemId(mansion::incense);
    // On the last level the buttons for offering give way to nodeFull.
    const bool full = progressOf(statue_.id, statue_.exp).toNext == 0;
    drawLevel(statue_.exp);
    drawValues(levelOf(statue_.id, statue_.exp));
    drawSpecial();
    nodeProperty->setVisible(true);
    nodeUnlocked->setVisible(!offering_);
    Addition->setVisible(!offering_);
    nodeGuanzhu->setVisible(offering_ && !full);
    nodeFull->setVisible(offering_ && full);
    Upgrade->setVisible(!full);
    lblUpgrade->setVisible(!full);
    Guanzhu->setEnabled(held > 0);
    Cancel->setEnabled(pending_ > 0);
    Confirm->setEnabled(pending_ > 0);
    if (hint_) hint_->setVisible(offering_ && !full && held > 0);
    lblYiguanzhu->setString("%d", pending_);
    lblLongling->setString("%d", held - pending_);
    // Picks the layout by the mode, so offering_ must be set before refresh is called.
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(offering_ ? "TL_aside" : "TL_bottom");
}

void MH_statue::drawSpecial() {
    // Indexed by the kind of the special bonus, so the order must follow those numbers.
    static constexpr const char* names[] = {"BAGWEAPON_ATTACK", "BAGWEAPON_ARMOR",  "BAGWEAPON_HP",     "BAGWEAPON_SPEED",
                                            "SUIT_BUFF_BAOJI",  "SUIT_BUFF_JINENG", "SUIT_BUFF_SHANBI", "SUIT_BUFF_MINGZHONG"};
    constexpr Color active{0, 255, 0};
    const auto* row = MasterShenXiangAdditionTableData::getById(statue_.id);
    std::string text;
    // Only the first special bonus is described; without one the text stays empty.
    if (row && !row->specials.empty() && size_t(row->specials.front().kind) < std::size(names)) {
        const ShenXiangSpecialAddition& special = row->specials.front();
        // A bonus that works at all levels gets no level condition in its sentence.
        text = textOf("MASTER_SHENXIANG_SPECIAL", special.always ? std::string() : textOf("MASTER_SHENXIANG_SPECIAL_LEVEL"),
                      special.level, textOf(names[special.kind]), special.value);
    }
    // This helper takes the total experience, unlike getShenXiangAttr, which takes a level. One
    // positive value is enough to count the bonus as active.
    const auto values = RoleAssist::getShenXiangSprcialAdditionAttr(statue_.id, statue_.exp);
    const bool works = std::ranges::any_of(values, [](float value) { return value > 0; });
    lblSpecialAddition->setString(text);
    lblSpecialAddition->setColor(works ? active : white);
    spYijihuo->setVisible(works);
    spWeijihuo->setVisible(!works);
}

void MH_statue::drawClosed() {
    lblLv->setString("Lv.-");
    lblExp->setString("-/-");
    level_.set(0, 1);
    for (const Value& value : values_) value.now->setString("-"), value.next->setString("-");
    // The list holds addresses of the bound members, hence the double step to the node.
    for (const auto* hidden : {&nodeUnlocked, &nodeGuanzhu, &nodeProperty, &nodeFull}) (*hidden)->setVisible(false);
    // The totals cover all statues, so they can be asked for on a closed one too.
    Addition->setVisible(true);
    if (hint_) hint_->setVisible(false);

    if (const auto* row = MasterShenXiangAdditionTableData::getById(statue_.id)) {
        lblOpen->setString(row->name);
        spInfo->initWithFile(row->lockedPicture);
    }
    // Several mansion levels can name the same statue; the first match in the table's order is
    // taken as the one that opens it.
    const ZhuGongLevelTableData* opening = nullptr;
    for (const auto [level, row] : ZhuGongLevelTableData::dataMap)
        if (!opening && row->statue == statue_.id) opening = row;
    const auto* grade = mansion::gradeOf(opening);
    const std::string stars = textOf("MASTER_SHENXIANG_SPECIAL_TIAOJIAN_WUXING", opening ? opening->star : 1);
    lblOpeningCondition->setString((grade ? grade->name : std::string()) + stars);
    lblOpeningCondition->setColor(grade ? mansion::colorOf(*grade) : white);
}

// ---- Offering

void MH_statue::blinkOffering(bool on) {
    for (const auto* label : {&lblExp, &lblYiguanzhu, &lblLongling})
        if (on) blink(**label);
        else unblink(**label);
}

void MH_statue::beginOffering() {
    // While the ring turns, statue_ still holds the record of the former statue, so its open flag
    // can't be relied on yet.
    if (turning_ || !statue_.open) return;
    offering_ = true;
    pending_ = 0;
    drawRing();
    refresh();
}

// Never more than the next level takes.
void MH_statue::addOffering() {
    constexpr int tapEffect = 100039, noOfferings = 164;
    // The count in the bag still includes the pending offerings, so what is left is held -
    // pending_.
    const int exp = mansion::expOfOffering(), held = Role::self()->GetItemCountByItemId(mansion::incense);
    const Progress now = progressOf(statue_.id, statue_.exp);
    // Rounds up: 95 to go at 10 each gives (95 + 9) / 10 = 10 offerings. On the last level it
    // gives 0, and so does an offering worth nothing, which also avoids a division by zero.
    const int useful = exp > 0 ? (now.toNext + exp - 1) / exp : 0;
    if (pending_ >= useful) return toast("MASTER_FLAG_EXP_FULL");
    if (held <= pending_) return toastError(noOfferings);
    if (pending_ == 0) blinkOffering(true);
    // A tap may add several at once, so the sum is cut to both limits: 6 pending plus 5 with 10
    // useful and 8 held makes 8.
    pending_ = std::min({pending_ + taps_.tap(), useful, held});

    // Below the limit the next level isn't reached: 9 offerings of 10 stay under 95. The last one
    // may overshoot, and drawLevel would then jump to the scale of the next level; so the bar is
    // shown just full.
    if (pending_ < useful) drawLevel(statue_.exp + pending_ * exp);
    else {
        lblExp->setString("%d/%d", now.needed(), now.needed());
        level_.set(1, 1);
    }
    lblYiguanzhu->setString("%d", pending_);
    lblLongling->setString("%d", held - pending_);
    Guanzhu->setEnabled(held > pending_);
    if (hint_) hint_->setVisible(held > pending_);
    Cancel->setEnabled(true);
    Confirm->setEnabled(true);
    playOnce(*svStatues, tapEffect, {240, 165});
}

// The pending number stays until the reply, and grown() clears it through cancel().
void MH_statue::confirm() {
    if (pending_ < 1) return;
    request(STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG{statue_.id, pending_}, {.wait = true, .once = true});
    taps_.reset();
}

// Also the cleanup for endOffering and grown. It leaves offering_ alone, so the player can go on
// offering.
void MH_statue::cancel() {
    pending_ = 0;
    taps_.reset();
    blinkOffering(false);
    refresh();
}

void MH_statue::endOffering() {
    // Cleared before cancel(), whose refresh chooses the panels and the timeline by it. drawRing
    // then brings the neighbours back.
    offering_ = false;
    cancel();
    drawRing();
}

// ---- Replies

void MH_statue::opened(const STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG& r) {
    constexpr int wakes = 100034;
    if (r.result != 0 || !MasterShenXiangAdditionTableData::getById(r.id)) return;
    mainScene().RefreshRoleInfoLayer();
    statue_.id = r.id;
    // Blocks turns and offerings until turned() draws the opened statue, 0.4 seconds into the
    // effect.
    turning_ = true;
    playOnce(*nodeEffect, wakes, {});
    later(0.4f, &Self::turned);
}

void MH_statue::grown(const STRUCT_NS_ROLE_MASTER_LEVELUP_SHENXIANG& r) {
    constexpr int rises = 100032;
    if (!passed(r.result)) return cancel();
    if (r.id != statue_.id) return;
    toast("SHENXIANG_LEVEL_UP_SUCCEED");
    mainScene().RefreshRoleInfoLayer();
    // Must be read before cancel(), whose refresh replaces statue_ with the role's present record.
    // The two levels are compared below to see whether this offering raised the statue.
    const int before = levelOf(statue_.id, statue_.exp);
    cancel();
    // New cells are needed because a higher level can bring another tier and its light.
    drawRing();
    if (levelOf(statue_.id, statue_.exp) > before) playOnce(*svStatues, rises, {240, 480});
}
