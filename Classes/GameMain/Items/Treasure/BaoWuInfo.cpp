// What a treasure is: three panels in a list, and for one of the player's own the ways to all that can be done with it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/kit/Items/ItemInfo.h"
#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "Classes/public/names/Page.h"
#include "protocol/strongesttreasure.h"

// ================================================================ The panels

// Its figure, kind and values.
class BaoWuInfoDetail1 : public Screen<BaoWuInfoDetail1> {
public:
    static void describe(Spec& s) {
        s.click("zhuanyiclick", &Self::zhuanyiclick, "zhuanyi").click("shenhuaclick", &Self::shenhuaclick, "mishenhua");
    }
    // A null own means that the treasure is not one of the player's. The values still show, but
    // the ways to transfer and to raise it are closed.
    void show(const ZuiQiangBaoWuClinetInfo&, const Treasure* own);

private:
    void zhuanyiclick() { enterGrowth(TreasurePage::Transfer, treasure_); }
    void shenhuaclick();

    TreasureRef treasure_;
    BIND(TreasureFigure, figure)
    BIND(Label, baowuName, levellabel, typenamelabel, heroattack, herodefand, herohp, herospeed, heronamelabel)
    BIND(Node, weizhuangbei, yizhuangbei)
    BIND(MenuItem, zhuanyi, mishenhua)
    BoundList<Node> mainMarks_{*this, "MainAttr%d", 1, refineLines};
};
SCREEN(BaoWuInfoDetail1)

void BaoWuInfoDetail1::show(const ZuiQiangBaoWuClinetInfo& shown, const Treasure* own) {
    treasure_ = own;
    zhuanyi->setEnabled(own);
    mishenhua->setVisible(own);
    // 0 stands both for an unworn treasure and for one that is not the player's. The first mark
    // below therefore asks for own as well; for a foreign treasure neither mark shows.
    const int64_t wearer = own ? own->info.ownerUuid : 0;
    const Hero* hero = Role::self()->getHeroByUUID(wearer);
    weizhuangbei->setVisible(own && !wearer);
    yizhuangbei->setVisible(wearer);
    heronamelabel->setString(hero ? hero->itemRow->name : "");

    const TreasureTableData* row = TreasureTableData::getById(shown.treasureId);
    const ItemTableData* item = ItemTableData::getById(shown.treasureId);
    // The wearer's part above needs no tables and is already drawn by now. Everything below needs
    // both rows.
    if (!row || !item) return;
    baowuName->setString(item->name);
    figure->show(row);
    levellabel->setString("%d", row->levelClass);
    typenamelabel->setString(getTreasureTypeName(row->kind));
    heroattack->setString("%d", shown.attack);
    herodefand->setString("%d", shown.armor);
    herohp->setString("%d", shown.hp);
    herospeed->setString("%d", shown.speed);
    // At most one mark shows, the one whose index equals the kind; a kind outside the list hides
    // them all.
    for (int kind = 0; kind < mainMarks_.size(); ++kind) mainMarks_[kind]->setVisible(kind == row->kind);
}

void BaoWuInfoDetail1::shenhuaclick() {
    // Has to be stored before the screen changes, as the back button over there leaves by
    // takeWayBack.
    rememberWayBack(treasure_);
    mainScene().enterBaowuShenhua(treasure_.uuid);
}

// Shows either a skill or a text that says why there is none. Both ways pass through showEmpty, so
// a panel can be switched from one to the other without leaving parts behind.
class BaoWuInfoSkill : public Screen<BaoWuInfoSkill> {
public:
    void show(const TreasureBuffTableData&);
    void setEmpty(const char* key);

private:
    void showEmpty(bool);

    BIND(Label, skillname, skilldetail)
    BIND(Sprite, skillicon)
    BIND(Node, NodeEmpty)
    BIND(PvpCityDropCCB1, skill_frame)
};
SCREEN(BaoWuInfoSkill)

void BaoWuInfoSkill::showEmpty(bool empty) {
    NodeEmpty->setVisible(empty);
    // skilldetail is not in this list because it is used in both states, for the description or
    // for the reason.
    for (Node* part : std::initializer_list<Node*>{&*skillicon, &*skillname, &*skill_frame}) part->setVisible(!empty);
}

void BaoWuInfoSkill::show(const TreasureBuffTableData& skill) {
    showEmpty(false);
    // The row counts one higher than setSkillFrame does: a frame of 1 is passed as 0.
    skill_frame->setSkillFrame(skill.frame - 1);
    skillicon->initWithFile(skill.icon);
    skillname->setString(skill.name);
    skilldetail->setString(skill.description);
}

void BaoWuInfoSkill::setEmpty(const char* key) {
    showEmpty(true);
    skilldetail->setString(textOf(key));
}

// Its story.
class BaoWuInfoDetail3 : public Screen<BaoWuInfoDetail3> {
public:
    void setEquipItemId(int itemId) {
        const ItemTableData* item = ItemTableData::getById(itemId);
        lblDes->setString(item ? item->description : "");
    }

private:
    BIND(Label, lblDes)
};
SCREEN(BaoWuInfoDetail3)

// ================================================================ The pop-up

class BaoWuInfo : public Screen<BaoWuInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeHandler", &Self::dismiss)
            .click("QiangHuaclick", &Self::grow, {"qianghua_bnt", "qianghua_bnt1"}, int(TreasurePage::Strengthen))
            .click("OnDevelopBtnClick", &Self::grow, "develop_btn", int(TreasurePage::Strengthen))
            .click("DuanZaoclick", &Self::grow, {}, int(TreasurePage::Forge))
            .click("JingLianClick", &Self::grow, {"jinglian_bnt", "jinglian_bnt1"}, int(TreasurePage::Refine))
            .click("FenJieClick", &Self::FenJieClick, "fenjie_bnt")
            .click("xiexiaHandler", &Self::xiexiaHandler, "xiexia_bnt")
            .click("genghuanHandler", &Self::genghuanHandler, "genghuan_bnt")
            .click("OnBagBtnclick", &Self::OnBagBtnclick, "bag_btn");
    }
    void setBaowuUUID(TreasureRef);
    void setEnterLayerState(GameMainLayerState);
    void showByCheck(const ZuiQiangBaoWuClinetInfo&);

private:
    void loaded() override { setOperatorState(); }
    bool ccTouchBegan(stage::Touch&) override { return isShown(); }    // only over a battle
    void fill(const ZuiQiangBaoWuClinetInfo&, const Treasure* own);
    // 0 when the treasure is gone as well as when nobody wears it, so the two handlers for worn
    // treasures need only one test.
    int64_t wearer() const { return treasure_ ? treasure_.get()->info.ownerUuid : 0; }
    // The page comes as the number that describe tied to the button, which is why one method
    // serves all the ways to growth.
    void grow(int page) { enterGrowth(TreasurePage(page), treasure_); }
    void FenJieClick() { mainScene().enterBaowuFenjiePreview(treasure_.uuid); }
    void xiexiaHandler();
    void genghuanHandler();
    void OnBagBtnclick() { mainScene().selectBaowuBag(); }

    TreasureRef treasure_;
    BIND(NewScrollViewV2, list)
    BIND(MenuItem, xiexia_bnt, genghuan_bnt, fenjie_bnt)
    BIND(Node, genghuannode, beobaonode, onlyClose)
};
SCREEN(BaoWuInfo)

void GameMainScene::enterBaowuInfo(int64_t treasure, int layer) {
    const GameMainLayerState from = m_nLayerState;    // it may take that dialog's place
    // Layer 3 is kept, and any other value becomes 1.
    if (auto* s = pop<BaoWuInfo>(layer == 3 ? 3 : 1, 22)) {
        // Must come before setEnterLayerState, which looks at treasure_ to decide on the buttons.
        s->setBaowuUUID(treasure);
        s->setEnterLayerState(from);
        s->setVisible(true);
    }
}

void GameMainScene::enterBaoWuCheck(const ZuiQiangBaoWuClinetInfo& info) {
    // For values handed in from outside, with no treasure of the player's behind them; only
    // closing is offered.
    if (auto* s = pop<BaoWuInfo>(overOthers, 1039)) {
        s->showByCheck(info);
        s->setVisible(true);
    }
}

bool calls::showTreasureInfoOver(Node& result, int treasureId) {
    const TreasureTableData* row = TreasureTableData::getById(treasureId);
    // False tells the caller that nothing was laid over the node.
    if (!row) return false;
    auto* info = BaoWuInfo::createInstance();
    // Takes the plain values of the table row, as there is no single treasure with its own growth
    // here. The buff is left out.
    info->showByCheck({treasureId, 1, row->attack, row->armor, row->hp, row->speed});
    showOver(result, *info);
    return true;
}

// ---- How it draws itself

void BaoWuInfo::setBaowuUUID(TreasureRef ref) {
    treasure_ = ref;
    // The list is emptied even for an empty reference. showByCheck counts on that, as fill only
    // appends.
    list->clearItem();
    const Treasure* treasure = ref.get();
    if (!treasure) return;
    const ROLE_ITEM_INFO& info = treasure->info;
    // Taking off and exchanging make sense only for a worn treasure.
    xiexia_bnt->setEnabled(info.ownerUuid != 0);
    genghuan_bnt->setEnabled(info.ownerUuid != 0);
    // Only the result 0 enables the button; any other number is a reason against it.
    fenjie_bnt->setEnabled(TreasureAssist::checkTreasureDecompose(treasure) == 0);
    // These come from the treasure itself and not from its table row, so they include what it has
    // gained.
    fill({.treasureId = info.itemId,
          .attack = treasure->getAttack(),
          .armor = treasure->getArmor(),
          .hp = treasure->getHp(),
          .speed = treasure->getSpeed(),
          .buffId = info.treasure.buffId},
         treasure);
}

void BaoWuInfo::setEnterLayerState(GameMainLayerState page) {
    // One set of buttons shows at a time: that of the hero's page, that of the bag, or the plain
    // one for closing. Without a treasure it is the last, whatever the page.
    genghuannode->setVisible(treasure_ && page == Page::HeroInfo);
    beobaonode->setVisible(treasure_ && page == Page::Bag);
    onlyClose->setVisible(!genghuannode->isVisible() && !beobaonode->isVisible());
}

void BaoWuInfo::showByCheck(const ZuiQiangBaoWuClinetInfo& shown) {
    // Clears the former treasure and its panels first; the call after it then finds no treasure
    // and leaves only the button for closing.
    setBaowuUUID({});
    setEnterLayerState({});
    fill(shown, nullptr);
}

// Adds the three panels to a list that must already be empty. own only decides on what is offered,
// while all the values come from shown.
void BaoWuInfo::fill(const ZuiQiangBaoWuClinetInfo& shown, const Treasure* own) {
    auto* main = BaoWuInfoDetail1::createInstance();
    main->show(shown, own);
    list->addItem(main);

    auto* skill = BaoWuInfoSkill::createInstance();
    // An id without a row means no skill, and the reason given differs for the player's own
    // treasure and for any other.
    if (const auto* row = TreasureBuffTableData::getById(shown.buffId)) skill->show(*row);
    else skill->setEmpty(own ? "BAOWU_SKILL_NOT_GET" : "BAOWU_SKILL_NO");
    list->addItem(skill);

    auto* story = BaoWuInfoDetail3::createInstance();
    story->setEquipItemId(shown.treasureId);
    list->addItem(story);
    // Done last, so that all three panels take part in the layout.
    list->align({});
}

// ---- What each tap does

void BaoWuInfo::xiexiaHandler() {
    dismiss();
    if (wearer()) mainScene().NCCancelBaowu(treasure_.uuid, wearer());
}

void BaoWuInfo::genghuanHandler() {
    // Tested before closing, so the pop-up stays open when there is no wearer to choose for.
    if (!wearer()) return;
    dismiss();
    mainScene().selectBaowu(wearer());
}
