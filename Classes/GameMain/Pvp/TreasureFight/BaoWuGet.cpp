// A treasure that a fight has won, with its values and its skill. A tap anywhere goes on.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/public/ItemFightAttr.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "base/Whole.h"

// One popup can show several treasures in turn: setData fills it, skillDelay follows half a second
// later, and slideIn comes after the burst. It keeps the id of the treasure instead of a pointer
// and searches the bag anew in each step, because the bag may change during the delays.
class BaoWuGet : public Screen<BaoWuGet, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OnCloseBtnClick", &Self::OnCloseBtnClick, "close_btn"); }
    void setData(const FightBooties&);

    Callback<> next;    // what the tap does

private:
    void loaded() override {
        setOperatorState();
        // Read once, before anything moves the icon. Each later treasure starts from this value,
        // so the slides don't add up.
        iconX_ = skillicon2->getPositionX();
    }
    void skillDelay();
    void spineDelay() { skillframe_CCB2->setVisible(true); }
    void slideIn();
    // The callback is taken out before it runs, because it may show the next treasure in this same
    // popup and set a new one, which has to survive.
    void OnCloseBtnClick() { std::exchange(next, {})(); }
    const TreasureBuffTableData* skill() const;

    int64_t treasure_ = 0;
    float iconX_ = 0;    // beside the words
    BIND(Node, NodeSpineTitle, details, skillinfo_node, skilllabel_node, skillSpine)
    BIND(Label, baowuname_txt, baowutype_txt, heroattack, herodefand, herohp, herospeed, skill_name, skill_info)
    BIND(Sprite, skillicon2)
    BIND(TreasureFigure, baowu_img)
    BIND(PvpCityDropCCB1, skillframe_CCB2)
    Bound<Node> marks_[4] = {{*this, "heroattack1"}, {*this, "herodefand1"}, {*this, "herohp1"}, {*this, "herospeed1"}};
};
SCREEN(BaoWuGet)

// ---- How it opens

stage::Node* calls::makeTreasurePopUp(const FightBooties& treasure, const Callback<>& next) {
    auto* s = BaoWuGet::createInstance();
    s->setData(treasure);
    s->next = {s, [next](BaoWuGet* popUp) {
                   // Removing the popup may drop the last reference to it, so this one keeps it
                   // alive until the callback has returned.
                   const Ref<Node> held(popUp);
                   popUp->removeFromParent();
                   next();
               }};
    return s;
}

static void present(const FightBooties& treasure, const Callback<>& next) {
    if (auto* s = mainScene().pop<BaoWuGet>(1)) {
        s->setData(treasure);
        s->next = next;
        s->setVisible(true);
    }
}

void showTreasures(std::vector<FightBooties> treasures, const Callback<>& done) {
    if (treasures.empty()) return done();
    const FightBooties first = treasures.front();
    treasures.erase(treasures.begin());
    // The callback holds its own copy of the rest, which shrinks by one with each tap. With three
    // treasures the first tap shows the second, the next tap the third, and the last tap finds the
    // list empty and calls done.
    present(first, {&mainScene(), [treasures, done](GameMainScene*) { showTreasures(treasures, done); }});
}

void GameMainScene::enterSkipBaoWuShow(const FightBooties& booty) {
    present(booty, {this, [](GameMainScene* scene) { scene->enterSkipTreasureFight(role<RoleRaid>().treasureFightStart); }});
}

// ---- How it draws itself

void BaoWuGet::setData(const FightBooties& booty) {
    playTitleIn(*NodeSpineTitle, "getltem");
    treasure_ = booty.uuid;
    // Hidden first, so that a treasure without a skill doesn't show the one of the treasure
    // before.
    skillinfo_node->setVisible(false);
    const Treasure* treasure = Role::self()->bag.find<Treasure>(treasure_);
    details->setVisible(treasure);
    baowu_img->show(treasure ? TreasureTableData::getById(treasure->info.itemId) : nullptr);
    // If the bag doesn't hold the treasure, the details stay hidden and the figure gets no row.
    if (!treasure) return;
    const TreasureTableData* row = TreasureTableData::getById(treasure->info.itemId);
    const ItemFightAttr values = treasure->getAttr();
    baowuname_txt->setString(treasure->getShowName());
    baowutype_txt->setString(getTreasureTypeName(row->kind));
    heroattack->setString("%d", toInt(values.attack));
    herodefand->setString("%d", toInt(values.armor));
    herohp->setString("%d", toInt(values.hp));
    herospeed->setString("%d", toInt(values.speed));
    // The kind of the treasure is the index of its mark: 0 attack, 1 defence, 2 hp, 3 speed. Any
    // other kind shows none.
    for (int kind = 0; kind < 4; ++kind) marks_[kind]->setVisible(kind == row->kind);
    if (skill()) later(0.5f, &Self::skillDelay);
}

const TreasureBuffTableData* BaoWuGet::skill() const {
    const Treasure* treasure = Role::self()->bag.find<Treasure>(treasure_);
    return treasure ? TreasureBuffTableData::getById(treasure->info.treasure.buffId) : nullptr;
}

// Its skill flares up in the middle, then makes room for its words.
constexpr float slide = 120;

void BaoWuGet::skillDelay() {
    constexpr int burst = 78;
    const TreasureBuffTableData* row = skill();
    // Half a second has passed since setData, so the treasure may have left the bag.
    if (!row) return;
    skillinfo_node->setVisible(true);
    skilllabel_node->setVisible(false);
    skillframe_CCB2->setVisible(false);
    // The table counts frames from 1, so its frame 1 is passed on as 0.
    skillframe_CCB2->setSkillFrame(row->frame - 1);
    skillicon2->initWithFile(row->icon);
    skill_name->setString(row->name);
    skill_info->setString(row->description);
    for (Node* part : std::initializer_list<Node*>{&*skillicon2, &*skillframe_CCB2}) {
        part->stopAllActions();    // those of the treasure before
        // Both parts start 120 to the right of their place and slideIn moves them back by 120, so
        // they end at iconX_. A slide left over from before would carry them too far.
        part->setPositionX(iconX_ + slide);
    }
    playOnceIn(*skillSpine, burst, {this, &Self::slideIn});
    // The frame comes into view half a second after the burst has begun.
    later(0.5f, &Self::spineDelay);
}

void BaoWuGet::slideIn() {
    const auto showWords = [](Self* s) { s->skilllabel_node->setVisible(true); };
    skillframe_CCB2->runAction(MoveBy::create(0.5f, {-slide, 0}));
    // The icon and its frame cover the same way in the same time and so stay together. The words
    // wait for the end of the slide, since the icon would cross them.
    skillicon2->runAction(Sequence::create({MoveBy::create(0.5f, {-slide, 0}), CallFunc::create(this, showWords)}));
}
