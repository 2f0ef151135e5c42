// All that there is to read about a hero, as one list of pages: about one of the player's, about a candidate of the list from
// which he chooses, or about a hero of the table.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/AwakeningGifts.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"
#include "Classes/GameMain/Heroes/Details/RelationRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"

// One dialog for three uses, told apart by choice_ and by the buttons. An owned hero has buttons
// and no choice, a candidate has a choice and no buttons, and a hero of the table has neither.
// Each use starts with begin(), which picks the list that the pages go into.
class FightHeroInfoLayer : public Screen<FightHeroInfoLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("FightHeroInfo")
            .click("BtnCloseClick", &Self::leave)
            .click("BtnChangeClick", &Self::replaceHero, "BtnChange")
            .click("BtnUPAllClick", &Self::openUpgrade, "BtnUPAll");
    }

    // The list of heroes, as it was left for these pages.
    struct Choice {
        // The hero to be replaced and the page of the list that was open; leave() hands both back
        // so that the player finds the list as he left it.
        int64_t replaced;
        int page;
    };
    void setShowByUUID(int64_t uuid, HeroReplaceState, std::optional<Choice>);
    void setShowByID(int heroId);

private:
    void loaded() override { setOperatorState(); }
    void begin(bool withButtons);
    // The visibility of NodeBtn decides which list is meant, so begin() must have run before a
    // cell is added.
    NewScrollViewV2& list() { return NodeBtn->isVisible() ? *HeroInfoList : *FamousHeroInfoList; }
    void add(const std::vector<Node*>& rows);

    void leave();
    // Here the hero shown is the one to be replaced, and the list opens at page 0. leave() instead
    // passes the hero and page of the earlier choice.
    void replaceHero() { mainScene().enterFightHeroReplace(hero_.uuid, state_, 0); }
    void openUpgrade() { mainScene().enterFightHeroUPAll(hero_.uuid); }

    HeroRef hero_;
    HeroReplaceState state_;
    std::optional<Choice> choice_;
    BIND(NewScrollViewV2, HeroInfoList, FamousHeroInfoList)
    BIND(Node, NodeBtn, UPAllTip)
};
SCREEN(FightHeroInfoLayer)

// ---- Opening

static FightHeroInfoLayer* popInfo(int layer) { return mainScene().pop<FightHeroInfoLayer>(layer == 1 ? 1 : 2); }

static void showOwned(int64_t hero, int layer, HeroReplaceState state, std::optional<FightHeroInfoLayer::Choice> choice) {
    // The hero is looked up before the dialog is popped, so an unknown uuid opens nothing.
    // setShowByUUID relies on this, as it uses the hero without a test.
    if (auto* s = Role::self()->getHeroByUUID(hero) ? popInfo(layer) : nullptr) {
        s->setShowByUUID(hero, state, choice);
        s->setVisible(true);
    }
}

void GameMainScene::enterFightHeroInfoLayer(int64_t hero, int layer, HeroReplaceState state) {
    showOwned(hero, layer, state, {});
}

void GameMainScene::enterFightHeroInfoLayer(int64_t hero, HeroReplaceState state, int64_t replaced, int page) {
    // A negative uuid means that nobody is being replaced: no choice is kept, and the pages appear
    // with their buttons.
    showOwned(hero, 2, state, replaced < 0 ? std::nullopt : std::optional<FightHeroInfoLayer::Choice>({replaced, page}));
}

void GameMainScene::enterFightHeroInfoLayer(int heroId, int layer) {
    // The layer is also handed on negated: layer 1 gives pop(1, -1), and layer 5 gives
    // pop(overOthers, -5).
    if (auto* s = HeroTableData::getById(heroId) ? pop<FightHeroInfoLayer>(layer == 1 ? 1 : overOthers, -layer) : nullptr) {
        s->setShowByID(heroId);
        s->setVisible(true);
    }
}

// ---- Drawing

void FightHeroInfoLayer::begin(bool withButtons) {
    NodeBtn->setVisible(withButtons);
    HeroInfoList->setVisible(withButtons);
    FamousHeroInfoList->setVisible(!withButtons);
    // Must follow the line that shows or hides NodeBtn, or the wrong list would be emptied. The
    // other list keeps its cells but is hidden.
    list().clearItem();
}

void FightHeroInfoLayer::add(const std::vector<Node*>& rows) {
    for (Node* row : rows) list().addItem(row);
}

void FightHeroInfoLayer::setShowByUUID(int64_t uuid, HeroReplaceState state, std::optional<Choice> choice) {
    hero_ = uuid;
    state_ = state;
    choice_ = choice;
    const Hero& hero = *hero_.get();
    // A candidate is only being looked at from the list of heroes, so he gets no buttons for
    // replacing or upgrading.
    begin(!choice);
    addCell<FightHeroDetail1>(list()).setData(uuid, !choice);
    addCell<FightHeroDetail3>(list()).setData(uuid);
    add(awakeningGiftRows(hero.info.itemId, hero.info.jueXingLevel));
    add(relationRows(hero.info.itemId, &hero));
    list().align({});
    UPAllTip->setVisible(Role::self()->isHeroUpALLRedPoint(uuid));
}

void FightHeroInfoLayer::setShowByID(int heroId) {
    // A choice left from an earlier use would make leave() go to the list of heroes. hero_ and
    // state_ may stay as they are, because without buttons and choice nothing reads them.
    choice_.reset();
    begin(false);
    addCell<FightHeroDetail2>(list()).setStaticData(heroId);
    addCell<FightHeroDetail3>(list()).setDataLocked(heroId);
    add(awakeningGiftRows(heroId, 0));
    // For a hero of the table the bonds are those of his base hero, and no owner is passed. The
    // row is used without a test because the opener has already found it.
    add(relationRows(HeroTableData::getById(heroId)->baseHero, nullptr));
    addCell<FamousHeroDetail5>(list()).setStaticData(heroId);
    addCell<FightHeroDetail5>(list()).setData(heroId);
    list().align({});
}

// ---- Taps

void FightHeroInfoLayer::leave() {
    if (choice_) mainScene().enterFightHeroReplace(choice_->replaced, state_, choice_->page);
    else dismiss();
}
