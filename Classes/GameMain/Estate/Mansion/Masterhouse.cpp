// The foreyard: the masters, among whom the player chooses how others see him, and the way to the war flag.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/Estate/WarFlag/flags.h"
#include "Classes/GameMain/Estate/strips.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Building.h"
#include "base/UserDefaults.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

// The question below and pay() in buyOrChoose go by this same number, so both have to use the
// constant.
constexpr ConsumeTipsType buyMaster = 44;
static const ConsumeKinds questions{{.kind = buyMaster, .group = "MansionQuestions.buysuit"}};

// A node without a timeline player is left as it stands, so callers need no check of their own.
static void play(Node& root, const char* timeline) {
    if (stage::TimelinePlayer* player = stage::timelineOf(&root)) player->run(timeline);
}

// What the master says.
class MasterReduce : public Screen<MasterReduce> {
public:
    static void describe(Spec& s) { s.timelines("talk"); }
    // Called again for each newly shown master, so the timeline starts over with the new words.
    void setData(const std::string& text) {
        maopao->setString(text);
        play(*this, "talk");
    }

private:
    BIND(Label, maopao)
    BIND(Node, maopaobg)
};
SCREEN(MasterReduce)

// The flourish for one who is seen for the first time.
class MasterSuitFresh : public Screen<MasterSuitFresh> {
public:
    static void describe(Spec& s) { s.timelines("fangpi"); }
    void fangpi() { play(*this, "fangpi"); }

private:
    BIND(Node, shuaxin)
};
SCREEN(MasterSuitFresh)

// One in the strip.
class MasteSuitSelect : public Screen<MasteSuitSelect> {
public:
    // The two timeline names are those that select() runs, one to mark the cell and one to take
    // the mark away.
    static void describe(Spec& s) {
        s.click("mastersuitClick", &Self::tapped, "mastersuit").timelines("select", "Default Timeline");
    }
    // The cell keeps a pointer to the row, which must therefore outlive it; Masterhouse passes
    // rows out of the table's own map.
    void setData(const MasterTableData&, const Callback<int>& chosen);
    void select(bool);
    void setMasterState();
    // 0 until setData has run.
    int master() const { return row_ ? row_->id : 0; }

private:
    void tapped() { chosen_(master()); }

    const MasterTableData* row_ = nullptr;
    Callback<int> chosen_;
    BIND(MenuItemImage, mastersuit)
    BIND(Node, tips)

    // How he is got.
    struct Mark {
        // Both ends belong to the range.
        int from, to;
        Bound<Node> node;
    };
    // The row's source picks the mark. A source of 12 lies within 11 to 13 and shows "activity"; 5
    // or 8 lies in no range, and the cell then carries no mark.
    Mark marks_[11] = {{0, 0, {*this, "original"}},    {1, 1, {*this, "sell"}},          {2, 2, {*this, "vip"}},
                       {3, 3, {*this, "pvp"}},         {4, 4, {*this, "collect"}},       {6, 6, {*this, "monster"}},
                       {11, 13, {*this, "activity"}},  {14, 16, {*this, "PeachGarden"}}, {17, 18, {*this, "leitai"}},
                       {19, 20, {*this, "pvp_seige"}}, {21, 22, {*this, "pvp_rank"}}};
};
SCREEN(MasteSuitSelect, "MasterSuitSelect")

class Masterhouse : public Screen<Masterhouse> {
public:
    static void describe(Spec& s) {
        s.click("zhuqiclick", &Self::openWarFlag, "zhuqi")
            .click("suitclick", &Self::buyOrChoose, "suitbutton")
            .reply(&Self::bought)
            .reply(&Self::chosen);
    }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    void loaded() override;
    void showFlags();
    void showMasters();
    void showMaster(int id);
    // The callback of the cells. It only shows the master; wearing him takes the button and a
    // reply from the server.
    void choose(int id) { showMaster(id); }
    void showMasterState();
    void turn(int by);

    void openWarFlag();
    void buyOrChoose();
    void buy();
    void act();
    void rest();

    void bought(const STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE&);
    void chosen(const STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE&);

    int master_ = 0;    // whom the page shows
    // wins_ tells which animation the next tap plays, acting_ that one is running and further taps
    // are to be ignored.
    bool wins_ = false, acting_ = false;
    // A touch began on the figure and has not yet been used up by a swipe.
    bool onFigure_ = false;
    // In the order of the strip, which turn() relies on. The references are weak, so they are
    // tested before use.
    std::vector<Weak<MasteSuitSelect>> cells_;
    Weak<stage::SkeletonNode> figure_;

    BIND(Sprite, BG, select, tips)
    BIND(Node, court, Master, none)
    Bound<Node> buyNode{*this, "buy"};
    BIND(Label, MasterName, condition, time, selectTXT)
    BIND(NewScrollViewV2, list)
    BIND(MenuItemImage, suitbutton, zhuqi)
    BIND(MasterReduce, talk)
    BIND(MasterSuitFresh, suitFresh)
    BoundList<Sprite> flags_{*this, "flag%d", 1, 4};
};
SCREEN(Masterhouse)

Node* mansion::makeForeyard() { return Masterhouse::createInstance(); }

// ---- The strip

void MasteSuitSelect::setData(const MasterTableData& row, const Callback<int>& chosen) {
    row_ = &row;
    chosen_ = chosen;
    // A master's id is also the id of an item, and that item lends him its icon. Without an item
    // row the picture of the layout stays.
    if (const ItemTableData* item = ItemTableData::getById(row.id)) mastersuit->setNormalImage(Sprite::create(item->icon));
    // Marks are hidden as well as shown here, so whatever the layout had visible doesn't matter.
    for (const Mark& mark : marks_) mark.node->setVisible(row.source >= mark.from && row.source <= mark.to);
    setMasterState();
}

void MasteSuitSelect::setMasterState() {
    constexpr Color missing{166, 166, 166};
    // Runs again after a purchase, which is why the tint is also set back to white.
    if (Node* picture = mastersuit->getNormalImage()) picture->setColor(mansion::owns(master()) ? white : missing);
}

void MasteSuitSelect::select(bool on) {
    // The selected cell shows no dot, since its master is being looked at. When another is
    // selected the rule is asked afresh, and by then an owned master has been noted as shown.
    tips->setVisible(!on && row_ && mansion::isNew(*row_));
    play(*this, on ? "select" : "Default Timeline");
}

// ---- Drawing

static std::string warFlagKey() { return format("masterflag_%d", Role::self()->roleId); }

void Masterhouse::loaded() {
    // The page listens over its whole area, so touches must still get through to the strip and the
    // buttons.
    setTouchSwallow(false);
    setTouchEnabled(true);
    // Without a picture of the yard nothing else is filled in, and master_ stays 0.
    if (!mansion::showYard(*BG)) return;
    showFlags();
    showMasters();
}

void Masterhouse::showFlags() {
    // -1 is the default for a key that was never written. openWarFlag notes its visit under the
    // same key.
    const bool used = userDefaults().getInt(warFlagKey(), -1) != -1;
    tips->setVisible(!used && FunctionInterface::isFunctionOpened(Building::WarFlag, false));
    warflag::showEarned(role<RoleMansion>().warFlag.exp, {&*flags_[0], &*flags_[1], &*flags_[2], &*flags_[3]});
}

void Masterhouse::showMasters() {
    cells_.clear();
    list->clearItem();
    for (const MasterTableData* row : mansion::listedMasters()) {
        auto* cell = MasteSuitSelect::createInstance();
        cell->setData(*row, {this, &Self::choose});
        list->addItem(cell);
        cells_.emplace_back(cell);
    }
    list->alignItemsHorizontally(0);
    // Starts with the master the player wears. This comes after the cells are made, because
    // showMaster looks for his cell among them.
    showMaster(role<RoleMansion>().chosenMaster);
}

void Masterhouse::showMaster(int id) {
    const MasterTableData* row = MasterTableData::getById(id);
    const ItemTableData* item = ItemTableData::getById(id);
    // Showing the same master again does nothing, so the replies call showMasterState directly. An
    // id without a master row or an item row leaves the page as it was.
    if (id == master_ || !row || !item) return;
    // Has to be read before master_ changes: 0 means that nobody has been shown yet, and the strip
    // is then centred on him.
    const bool first = master_ == 0;
    master_ = id;
    // A new figure begins with its attack.
    wins_ = false;

    // Stays 0 when the master has no cell in the strip, so the list then goes to its beginning.
    int index = 0;
    for (size_t i = 0; i < cells_.size(); ++i)
        if (MasteSuitSelect* cell = cells_[i].get()) {
            cell->select(cell->master() == id);
            if (cell->master() == id) index = int(i);
        }
    if (first) centerCell(*list, index, int(cells_.size()));
    else showCell(*list, index, int(cells_.size()));

    condition->setString(row->condition);
    time->setString(row->time);
    MasterName->setString(item->name);
    // Follows the loop over the cells, since it notes the master as shown and that changes what
    // isNew answers.
    showMasterState();
    // If no figure can be made, the one before stays and keeps its state.
    if (stage::SkeletonNode* figure = SpineMaker::createSpine(row->figure)) {
        // The old figure is about to go, and an act it was in may never report its end. Left true,
        // acting_ would block taps on the new one.
        acting_ = false;
        figure->setCompletion({this, &Self::rest});
        Master->removeAllChildren();
        Master->addChild(figure);
        figure_ = figure;
    }
    talk->setData(item->description);
    // Follows the exchange of figures, as the old one is in use until then.
    SpineMaker::removeUnused();
}

void Masterhouse::showMasterState() {
    constexpr int sold = 1;
    const MasterTableData* row = MasterTableData::getById(master_);
    if (!row) return;
    const bool owned = mansion::owns(master_), worn = role<RoleMansion>().chosenMaster == master_;
    // A master not owned is either for sale or to be got in some other way. The first shows the
    // price node, the second the node "none".
    const bool forSale = !owned && row->source == sold;
    none->setVisible(!owned && !forSale);
    buyNode->setVisible(forSale);
    select->setVisible(owned && worn);
    selectTXT->setVisible(owned && !worn);
    // One button serves to buy and to choose. It is gone for the master who is worn and for one
    // who can't be bought.
    suitbutton->setVisible(forSale || (owned && !worn));
    for (const auto& cell : cells_)
        if (cell && cell->master() == master_) cell->setMasterState();
    // The flourish and the note are for owned masters; one looked at before he is owned can still
    // count as new later.
    if (!owned) return;
    // The question must come before noteShown, which would answer it with yes.
    if (!mansion::wasShown(master_)) suitFresh->fangpi();
    mansion::noteShown(master_);
}

// ---- Taps

void Masterhouse::openWarFlag() {
    if (!functionOpen(Building::WarFlag)) return;
    noteVisit(warFlagKey());
    mainScene().enterMasterFlagLayer();
}

void Masterhouse::buyOrChoose() {
    const MasterTableData* row = MasterTableData::getById(master_);
    // Ownership decides here just as it did when the button was drawn: an owned master is chosen,
    // another one paid for.
    if (row && mansion::owns(master_)) request(STRUCT_NCS_ROLE_MASTER_CHOOSE_REQUEST{master_}, {.wait = true, .once = true});
    else if (row && bagRoom(1)) pay({.kind = buyMaster, .amount = row->price}, {this, &Self::buy});
}

void Masterhouse::buy() { request(STRUCT_NCS_ROLE_MASTER_BUY_REQUEST{master_}, {.wait = true, .once = true}); }

bool Masterhouse::ccTouchBegan(stage::Touch& touch) {
    // In the coordinates of court: 80 to 410 across and 350 to 600 up.
    constexpr Rect figure{{80, 350}, {330, 250}};
    onFigure_ = isShown() && figure.contains(court->convertToNodeSpace(touch.location));
    // False gives the touch up, so no move or end of it is expected here.
    return onFigure_;
}

void Masterhouse::ccTouchMoved(stage::Touch& touch) {
    if (!onFigure_ || !swiped(touch)) return;
    // Cleared at the first swipe, so one touch turns one master and its end doesn't set off an
    // act.
    onFigure_ = false;
    turn(swiped(touch));
}

void Masterhouse::ccTouchEnded(stage::Touch&) {
    if (std::exchange(onFigure_, false)) act();
}

void Masterhouse::turn(int by) {
    const auto shown = std::ranges::find_if(cells_, [this](const auto& cell) { return cell && cell->master() == master_; });
    // by is added to the place in the strip. With five cells and the last one shown, 4 + 1 gives
    // 5, which is out of range, so the strip doesn't wrap round.
    const auto next = (shown - cells_.begin()) + by;
    if (next >= 0 && next < std::ssize(cells_) && cells_[size_t(next)]) showMaster(cells_[size_t(next)]->master());
}

void Masterhouse::act() {
    const MasterTableData* row = MasterTableData::getById(master_);
    // A tap during an act is dropped, not queued.
    if (acting_ || !figure_ || !row) return;
    acting_ = true;
    figure_->setAnimation(0, wins_ ? "victory" : "attack", false);
    Sound::playSound(wins_ ? row->victorySound : row->attackSound);
    // Taps alternate: attack first, then victory, then attack again.
    wins_ = !wins_;
}

void Masterhouse::rest() {
    // An end that is reported while no act runs, such as that of the idle animation, changes
    // nothing.
    if (!std::exchange(acting_, false) || !figure_) return;
    figure_->setAnimation(0, "idle", true);
}

// ---- Replies

void Masterhouse::bought(const STRUCT_NCS_ROLE_MASTER_BUY_RESPONSE& r) {
    if (r.result == 0) showMasterState();
}

void Masterhouse::chosen(const STRUCT_NCS_ROLE_MASTER_CHOOSE_RESPONSE& r) {
    if (r.result != 0) return;
    showMasterState();
    toast("MASTER_CHOOSE_SUCCEED");
}
