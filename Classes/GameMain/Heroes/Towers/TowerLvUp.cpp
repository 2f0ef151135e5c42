// The towers on which heroes stand in a battle: two for each of four classes, strengthened step by step and tier by tier.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/Heroes/Towers/fytInfo.h"
#include "Classes/GameMain/Heroes/Towers/towerValues.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"
#include "stage/Timeline.h"

namespace {

// Moving and scaling take the same time, so a card reaches its place and its size together.
constexpr float flipSeconds = 0.3f;

// The line of one attribute. Its members begin with one word.
struct AttributeLine {
    // The word is the common beginning of the node names in the layout: "cd" binds
    // cdProgressSprite, cdCost, cdStrengthBtn and so on. The light does not follow that pattern
    // and is named separately.
    AttributeLine(ScreenCore& page, TowerAttribute attribute, const std::string& word, const char* lightName)
        : attribute(attribute), page_(page), word_(word), light{page, lightName} {}
    void show(int level, bool grows);

    const TowerAttribute attribute;
    Gauge bar;

private:
    // These two must stay above the bound members below. Members are initialised in the order of
    // their declaration, and those initialisers read page_ and word_.
    ScreenCore& page_;
    const std::string word_;

public:
    Bound<Node> light;
    Bound<Sprite> progress{page_, word_ + "ProgressSprite"};
    Bound<Label> held{page_, word_ + "MaterialNum"}, cost{page_, word_ + "Cost"};
    Bound<Label> current{page_, word_ + "AttrNumCurrent"}, next{page_, word_ + "AttrNumPreview"};
    Bound<Node> arrow{page_, word_ + "AttrArrow"}, button{page_, word_ + "StrengthBtn"}, costIcon{page_, word_ + "CostItemImage"};
    Bound<Node> top{page_, word_ + "Max"}, secondTop{page_, word_ + "Hong"};
};

// Draws the line for a given level. With grows false, whatever belongs to a next step (its value,
// arrow, button and cost) gives way to the two marks top and secondTop.
void AttributeLine::show(int level, bool grows) {
    // The bar counts steps within the tier, not the whole level: at a multiple of towerTierLevels
    // the remainder is 0 and it starts empty again.
    bar.set(level % towerTierLevels, towerLastStep);
    held->setString("%d", Role::self()->GetItemCountByItemId(towerMaterials[attribute]));
    cost->setString("%d", RoleAssist::getTowerStrengthCostNum(level));
    current->setString(towerValueText(attribute, level));
    next->setString(towerValueText(attribute, level + 1));
    for (Node* node : std::initializer_list<Node*>{&*arrow, &*next, &*button, &*cost, &*costIcon}) node->setVisible(grows);
    top->setVisible(!grows);
    secondTop->setVisible(!grows);
}

}    // namespace

class TowerLvUp : public Screen<TowerLvUp> {
public:
    static void describe(Spec&);
    void show();

private:
    struct Place {
        Point at;
        float scale = 1;
    };
    void loaded() override;
    const int32_t* levels() const;    // by attribute; null when the server has told none
    // Compares tiers, not levels: a type is open until it has reached towerTopTier.
    static bool isOpen(int type) { return Role::self()->getTowerStrengthLevel(type) < towerTopTier; }
    bool isOpen() const { return isOpen(type_); }
    void refresh();
    void offerLevelUp();

    void chooseType(int type);
    // Which card was tapped does not matter. With two cards, any tap means that they change
    // places.
    void cardTapped(HeroType, int) { flip(); }
    void flip();
    // Refusing the touch while a pop-up is open keeps a swipe over the pop-up from turning the
    // cards beneath it.
    bool ccTouchBegan(stage::Touch&) override { return isShown() && !calls::isPopUpOpen(); }
    void ccTouchEnded(stage::Touch&) override;
    void strengthen(int attribute);
    void levelUp();
    void preview();
    void leave() { mainScene().enterMainPage(); }

    void strengthened(const STRUCT_NCS_ROLE_TOWER_STRENGTH_RESPONSE&);
    void levelledUp(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE&);

    // The chosen class and which of its two towers is in front, 0 or 1. levels(), the drawing and
    // both requests work on this pair, so it has to be set before refresh().
    int16_t type_ = 0, slot_ = 0;
    // Where the front and the back card belong, taken from the layout once in loaded().
    Place front_, back_;
    AttributeLine lines_[3] = {{*this, TowerSpeed, "cd", "nodeLight1"},
                               {*this, TowerRange, "range", "nodeLight2"},
                               {*this, TowerDamage, "factor", "nodeLight3"}};
    BoundList<fytInfo> cards_{*this, "ccbFytinfo%d", 1, 2};    // by slot
    BIND(MenuBiaoQian, towerTypeBiaoqian)
    BIND(Label, towerCareer01, towerCareer02, towerCareer03, towerCareer04, lblTowerName)
    BIND(MenuItem, lvUpBtn, lvUpPreviewBtn)
};
SCREEN(TowerLvUp, "TowerLvUpCCB")

void TowerLvUp::describe(Spec& s) {
    s.file("fyt")
        .click("gong_handler", &Self::chooseType, {}, 0)
        .click("fa_handler", &Self::chooseType, {}, 1)
        .click("jun_handler", &Self::chooseType, {}, 2)
        .click("pao_handler", &Self::chooseType, {}, 3)
        .click("cdStrength_handler", &Self::strengthen, "cdStrengthBtn", TowerSpeed)
        .click("rangeStrength_handler", &Self::strengthen, "rangeStrengthBtn", TowerRange)
        .click("factorStrength_handler", &Self::strengthen, "factorStrengthBtn", TowerDamage)
        .click("lvUp_handler", &Self::levelUp, "lvUpBtn")
        .click("lvUpPreview_handler", &Self::preview, "lvUpPreviewBtn")
        .click("backClick", &Self::leave)
        .reply(&Self::strengthened)
        .reply(&Self::levelledUp)
        .timelines("Default Timeline", "levelup");
}

void GameMainScene::selectTowerStrength() {
    if (!serverAllows(Module::Towers)) return;
    if (auto* s = page<TowerLvUp>()) {
        s->setVisible(true);
        s->show();
        setCurrentLayerState(Page::TowerStrength);
        showBar(true);
    }
}

void TowerLvUp::loaded() {
    for (AttributeLine& line : lines_) {
        line.bar = gauge(*line.progress, Grow::Right);
        line.light->setVisible(false);
    }
    // Read here, before any flip has moved the cards. Later their positions depend on which one is
    // in front.
    front_ = {cards_[0]->getPosition(), cards_[0]->getScale()};
    back_ = {cards_[1]->getPosition(), cards_[1]->getScale()};
    for (const auto& card : cards_) card->switched = {this, &Self::cardTapped};
    setTouchPriority(-512);
    // Touches are watched for swipes but not swallowed, so that they can still reach the buttons
    // and cards.
    setTouchSwallow(false);
    setTouchEnabled(true);
}

// Opens on the first type with a tower that is ready for a level-up in either slot. It draws
// nothing itself but leaves that to the selected tab, whose handler is chooseType.
void TowerLvUp::show() {
    const auto rises = [](int type) {
        Role& player = *Role::self();
        return isOpen(type) && (player.canUpgradeTower(type, 0) || player.canUpgradeTower(type, 1));
    };
    int type = 0;
    while (type < towerTypes && !rises(type)) ++type;
    // When no type is ready the search ends at towerTypes, and the remainder turns that into 0,
    // the first tab.
    towerTypeBiaoqian->defaultSelect(type % towerTypes, true);
}

// ---- Drawing

const int32_t* TowerLvUp::levels() const {
    const TowerLvInfo* tower = findIn(role<RoleCampaign>().towers.towers, type_);
    return !tower ? nullptr : slot_ ? tower->levels2 : tower->levels1;
}

// Redraws the page for type_ and slot_ from what the role holds. The cards come first because they
// need no levels; without levels the rest stays as it was.
void TowerLvUp::refresh() {
    for (int slot = 0; slot < cards_.size(); ++slot) cards_[slot]->setType(HeroType{type_}, slot);
    const int32_t* level = levels();
    if (!level) return;
    if (const HeroJobTableData* job = towerJob()) {
        towerCareer01->setString(job->career1);
        towerCareer02->setString(job->career2);
        towerCareer03->setString(job->career3);
        towerCareer04->setString(job->career4);
        lblTowerName->setString(job->name);
        // The name's colour follows the tier of the chosen tower, taken from its speed level.
        lblTowerName->setColor(getItemColorByQuality(level[TowerSpeed] / towerTierLevels));
    }
    const TowerLvInfo& towers = Role::self()->getTowerInfoByTowerType(type_);
    for (AttributeLine& line : lines_) line.show(level[line.attribute], canStrengthenTower(towers, slot_, line.attribute));
    const bool ripe = Role::self()->canUpgradeTower(type_, slot_);
    // Finished means that the chosen tower has all three attributes at towerTopLevel; one below it
    // is enough to make this false.
    const bool finished = std::all_of(level, level + std::size(lines_), [](int l) { return l == towerTopLevel; });
    // The level-up button and the preview button exclude each other while the type is open: ripe
    // shows the first, not ripe the second. A finished tower keeps the preview button in view, but
    // disabled.
    lvUpBtn->setVisible(isOpen() && ripe);
    lvUpPreviewBtn->setVisible(finished || (isOpen() && !ripe));
    lvUpPreviewBtn->setEnabled(!finished);
}

// Puts out the lights of the last strengthening and plays the level-up animation if there is a
// level-up to take. It goes by the button's visibility, so refresh() must have run before.
void TowerLvUp::offerLevelUp() {
    for (AttributeLine& line : lines_) line.light->setVisible(false);
    if (stage::TimelinePlayer* timelines = stage::timelineOf(this); timelines && lvUpBtn->isVisible()) timelines->run("levelup");
}

// ---- Taps

void TowerLvUp::chooseType(int type) {
    type_ = int16_t(type);
    slot_ = 0;
    for (int slot = 0; slot < cards_.size(); ++slot) {
        fytInfo& card = *cards_[slot];
        const Place& place = slot == slot_ ? front_ : back_;
        // A flip may still be under way, and its actions would go on pulling the card away from
        // the place set here.
        card.stopAllActions();
        card.setPosition(place.at);
        card.setScale(place.scale);
        card.setFront(slot == slot_);
    }
    refresh();
    offerLevelUp();
}

// Swaps front and back. Both a tap on a card and a swipe end up here.
void TowerLvUp::flip() {
    // Both cards move for the same time, so the first one tells for both. Ignoring calls during
    // the movement keeps slot_ in step with what is seen.
    if (cards_[0]->numberOfRunningActions()) return;
    slot_ = slot_ ? 0 : 1;
    for (int slot = 0; slot < cards_.size(); ++slot) {
        const Place& place = slot == slot_ ? front_ : back_;
        cards_[slot]->runAction(
            Spawn::create({MoveTo::create(flipSeconds, place.at), ScaleTo::create(flipSeconds, place.scale)}));
        cards_[slot]->setFront(slot == slot_);
    }
    // Must follow the change of slot_, because levels() chooses the tower by it.
    refresh();
    offerLevelUp();
}

void TowerLvUp::ccTouchEnded(stage::Touch& touch) {
    constexpr float lowest = 500, highest = 700, way = 10;
    const float y = convertToNodeSpace(touch.location).y;
    // The touch must end within the band of the cards and have gone more than 10 sideways, in
    // either direction. At height 600 a way from x 300 to 312 flips, while one to 310 does not.
    if (y >= lowest && y <= highest && std::abs(touch.location.x - touch.start.x) > way) flip();
}

// Checks the material before asking the server. The cost depends on the attribute's present level,
// and holding exactly that many is enough: with a cost of 5, 5 sends the request and 4 opens the
// tip.
void TowerLvUp::strengthen(int attribute) {
    const int32_t* level = levels();
    if (!level) return;
    if (Role::self()->GetItemCountByItemId(towerMaterials[attribute]) < RoleAssist::getTowerStrengthCostNum(level[attribute]))
        mainScene().enterTowerLvUpNeedMaterial();
    else
        request(STRUCT_NCS_ROLE_TOWER_STRENGTH_REQUEST{type_, slot_, int16_t(attribute)},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_TOWER_STRENGTH Error!"});
}

// Nothing is checked here; refresh() shows the button only for a tower that is ripe and a type
// that is open.
void TowerLvUp::levelUp() {
    request(STRUCT_NCS_ROLE_TOWER_LEVELUP_REQUEST{type_, slot_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TOWER_LEVELUP Error!"});
}

void TowerLvUp::preview() {
    if (isOpen()) mainScene().enterTowerPreview(HeroType{type_}, slot_);
}

// ---- Replies

void TowerLvUp::strengthened(const STRUCT_NCS_ROLE_TOWER_STRENGTH_RESPONSE& r) {
    if (!r.success) return;
    refresh();
    for (AttributeLine& line : lines_) line.light->setVisible(line.attribute == r.kind);
    if (stage::TimelinePlayer* timelines = stage::timelineOf(this)) timelines->run("Default Timeline");
    // A second strengthening within 1.1 seconds starts the wait anew. Without the stop, the
    // earlier timer would put out the new light too soon.
    stop(&Self::offerLevelUp);
    later(1.1f, &Self::offerLevelUp);
}

void TowerLvUp::levelledUp(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE& r) {
    if (!r.success) return;
    Sound::playSound("Sound/Pagodalevelup.ogg");
    // The prompt finds its tower by the reply and not by slot_, so it does not matter that
    // chooseType then returns to the first slot.
    mainScene().enterTowerLvUpPrompt(r);
    chooseType(type_);
}
