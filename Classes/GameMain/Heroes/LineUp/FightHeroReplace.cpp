// The list from which the player chooses a hero: for a place of the line-up, an assistant's or a guard's, or to own a pet.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/LineUp/lineup.h"
#include "Classes/GameMain/kit/Items/BagHero.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"
#include "stage/SecondTap.h"

namespace {

// Any other mode is treated as the line-up's, but offers no assistants.
enum Mode : int { ForLineUp = 0, ForAssistant = 4, ForGuard = 5, ForPet = 6, InsteadOfAssistant = 7 };

// No man serves twice: his other cards are offered only for his own place.
bool isOffered(const Hero& hero, const Hero* replaced, int mode) {
    const Role& player = *Role::self();
    const int id = hero.info.itemId;
    // When both queries say no for this id, the hero is offered in every mode that comes here.
    // Otherwise one of the two exceptions below must let him in.
    if (!player.getCanAddFightByHeroId(id) && !player.getCanAssistantFightByHeroId(id)) return true;
    // The pointer test keeps the replaced hero himself out of this rule, which is meant for
    // another card of the same man.
    if (replaced && replaced != &hero && isSameMan(replaced->info.itemId, id)) return true;
    return mode == ForLineUp && hero.inRelation();
}

// New ones who would do better come first.
std::vector<Hero*> heroesFor(const Hero* replaced, int mode) {
    const Role& player = *Role::self();
    std::vector<Hero*> heroes = player.getSortNewHeroVector();
    std::erase_if(heroes, [&](const Hero* hero) { return !isOffered(*hero, replaced, mode); });
    // A partition, not a sort: both groups keep the order that getSortNewHeroVector gave them. A
    // new hero of equal rank is not moved up, and for an empty place nobody is.
    std::stable_partition(heroes.begin(), heroes.end(), [&](const Hero* hero) {
        return replaced && player.hasNewHeroStaticIds(hero->info.uuid) && rankOf(*hero) > rankOf(*replaced);
    });
    return heroes;
}

std::vector<Hero*> ownersInsteadOf(int64_t owner) {
    std::vector<Hero*> heroes = Role::self()->getSortHeroVector();
    std::erase_if(heroes, [&](const Hero* hero) { return !hero->inLineup() || hero->info.uuid == owner; });
    return heroes;
}

}    // namespace

// What the choice is for is kept in RoleHeroes, not here: replaceMode and petToGive must be stored
// before show, and chosenHeroUUID receives the answer. The layer holds just the replaced hero and
// the page. The heroes on offer are worked out again for each drawing, so no pointer to them is
// kept here.
class FightHeroReplaceLayer : public Screen<FightHeroReplaceLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("ChangeHeroLayer")
            .click("ReturnClick", &Self::leave)
            .click("toZhaoxianClick", &Self::openRecruitment)
            .click("PageUpClick", &Self::turnPage, "PageUp", -1)
            .click("PageDownClick", &Self::turnPage, "PageDown", 1);
    }
    void show(int64_t replaced, int page);
    HeroRef replaced() const { return replaced_; }

private:
    void loaded() override { setOperatorState(); }
    static int mode() { return role<RoleHeroes>().replaceMode; }
    std::vector<Hero*> offered() const;
    void refresh();
    void fill(BagHero&, Hero&);

    void noteChoice(int64_t uuid) { role<RoleHeroes>().chosenHeroUUID = uuid; }
    void turnPage(int by);
    void openRecruitment() { calls::goRecruiting(); }
    void leave();

    HeroRef replaced_;    // none for an empty place
    Pages pages_;
    Bound<NewScrollViewV2> list_{*this, "ScrollView"};
    Bound<Label> pageText_{*this, "Page"};
    BIND(Node, NeedHeroTip)
    BIND(MenuItem, PageUp, PageDown)
};
SCREEN(FightHeroReplaceLayer, "ChangeHeroLayer")

// ---- Opening

FightHeroReplaceLayer* GameMainScene::getFightHeroReplaceLayer() { return live<FightHeroReplaceLayer>(); }

void GameMainScene::enterFightHeroReplace(int64_t hero, HeroReplaceState mode, int page) {
    if (auto* s = pop<FightHeroReplaceLayer>(2)) {
        // Must come before show, because offered reads the mode to build the list. When pop gives
        // no layer, the earlier mode stays.
        role<RoleHeroes>().replaceMode = mode;
        s->m_bPopAction = true;
        s->show(hero, page);
    }
}

void GameMainScene::enterFightHeroReplacePet(int64_t pet, int64_t owner, HeroReplaceState mode) {
    RoleHeroes& heroes = role<RoleHeroes>();
    heroes.replaceMode = mode;
    if (heroes.replaceMode != ForPet) return;
    if (auto* s = pop<FightHeroReplaceLayer>(2, -1)) {
        // Must come before show, since fill hands petToGive to the cells. The replaced hero is
        // here the pet's present owner.
        heroes.petToGive = pet;
        s->m_bPopAction = false;
        s->show(owner, 0);
    }
}

void FightHeroReplaceLayer::show(int64_t replaced, int page) {
    replaced_ = replaced;
    // Needs replaced_ to be set, as offered filters by it. The page asked for may lie beyond a
    // list that has shrunk: with 3 pages, 7 becomes 2, the last one counted from 0. The clamp
    // relies on count giving at least 1, even for no heroes.
    pages_.open(*list_, std::clamp(page, 0, pages_.count(offered().size()) - 1));
    refresh();
    setVisible(true);
    stage::skipSecondTap();    // it would choose
    setDialogState(*this, Page::HeroReplace);
}

// ---- Drawing

std::vector<Hero*> FightHeroReplaceLayer::offered() const {
    return mode() == ForPet ? ownersInsteadOf(replaced_.uuid) : heroesFor(replaced_.get(), mode());
}

void FightHeroReplaceLayer::refresh() {
    const std::vector<Hero*> heroes = offered();
    // The slice, the page text and the arrows all come from one size, so they agree. With first 8
    // and end 11, three cells are filled.
    const size_t first = pages_.first(heroes.size()), end = pages_.end(heroes.size());
    fillList<BagHero>(*list_, std::span(heroes).subspan(first, end - first),
                      [this](BagHero& cell, Hero* hero) { fill(cell, *hero); });
    NeedHeroTip->setVisible(heroes.empty());
    pageText_->setString(pages_.text(heroes.size()));
    showArrows(pages_, heroes.size(), *PageUp, *PageDown);
}

void FightHeroReplaceLayer::fill(BagHero& cell, Hero& hero) {
    cell.setOffer({.mode = mode(),
                   .replaced = replaced_.uuid,
                   .page = pages_.page(),
                   .pet = role<RoleHeroes>().petToGive,
                   .chosen = {this, &Self::noteChoice}});
    cell.setInfo(&hero);
    // The default serves the line-up and any unlisted mode. setPetState takes no uuid: owner and
    // pet have come with the offer.
    switch (mode()) {
        case ForAssistant:
        case InsteadOfAssistant: cell.setQingYuanState(replaced_.uuid); break;
        case ForGuard: cell.setJinweiState(replaced_.uuid); break;
        case ForPet: cell.setPetState(); break;
        default: cell.setReplayState(replaced_.uuid);
    }
}

// ---- Taps

void GameMainScene::clickSingleHeroReplace(int64_t hero, int kind) {
    // The assistant's and the guard's kinds equal their Mode, 4 and 5, but the line-up is 1 here
    // and 0 there. Any other kind is ignored.
    constexpr int ofLineUp = 1, places[] = {ofLineUp, ForAssistant, ForGuard};
    FightHeroReplaceLayer* list = live<FightHeroReplaceLayer>();
    if (!list || !std::ranges::count(places, kind)) return;
    // For the line-up the list is left open here: when the reply comes, preloadFigures asks it
    // whom the new hero replaced.
    if (Role::self()->chooseHero(list->replaced().uuid, hero, kind) && kind != ofLineUp) ::dismiss(*list);
}

void FightHeroReplaceLayer::turnPage(int by) {
    if (pages_.turn(*list_, by, offered().size())) refresh();
}

void FightHeroReplaceLayer::leave() {
    RoleHeroes& heroes = role<RoleHeroes>();
    Role::self()->deleteNewHeroStaticIdsAfterColse();
    dismiss();
    // dismiss has already run, so nothing from here on reads the layer's members: mode is static,
    // and heroes belongs to the role.
    switch (mode()) {
        case ForAssistant:
        case InsteadOfAssistant:
        case ForGuard: heroes.relationPos = 0; break;
        case ForPet:
            if (const Pet* pet = Role::self()->bag.find<Pet>(heroes.petToGive)) mainScene().enterPetMainPanel(pet->info.itemId);
            break;
        default: calls::refreshLineUp();    // the marks of new heroes are gone
    }
}

// ---- The reply

static void preloadFigures(const Hero& hero) {
    const FightHeroReplaceLayer* list = mainScene().live<FightHeroReplaceLayer>();
    const Hero* before = list ? list->replaced().get() : nullptr;
    // Heroes with the same row have the same figures, so there is nothing new to load. With no
    // list or an empty place, before is null and the figures are loaded.
    if (!hero.row || (before && (before->inLineup() || before->row == hero.row))) return;
    for (const int figure : {hero.row->showcaseFigure, hero.row->figure})
        if (figure > 0) SpineMaker::InsertPreLoad(figure);
}

static void showPlaced(const STRUCT_NC_ROLE_HERO_USE_RTN& r) {
    if (r.result != 0) {
        toast("PVE_NEW_HERO_FIGHT_ERROR");
        return;
    }
    if (const Hero* hero = Role::self()->getHeroByUUID(r.heroUuid)) preloadFigures(*hero);
    mainScene().enterFightHeroInfo(r.heroUuid, Shake::None);
    mainScene().popTipsAfterUnlockRelation();
}
static const SceneRows shown{showPlaced};
