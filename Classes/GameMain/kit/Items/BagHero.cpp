/*
 * Fills a hero's row from the bag, counts the relations he has or would bring about, and passes
 * taps on to the main scene or the server. The row keeps the hero's uuid, not a pointer, and looks
 * him up again where a tap needs more. The offer must be set before setInfo, which compares the
 * hero with the one he would replace. The state comes after it, since both decide whether zsButton
 * is visible and setState should have the last word.
 */
#include "Classes/GameMain/kit/Items/BagHero.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/heroTypes.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/pet.h"

SCREEN(BagHero)

void BagHero::describe(Spec& s) {
    s.click("StongButtonClick", &Self::StongButtonClick, "StongButton")
        .click("HeroDetail", &Self::HeroDetail, "HeroHead")
        .click("HeroReplayClick", &Self::HeroReplayClick, "HeroReplay")
        .click("zsButtonClick", &Self::zsButtonClick, "zsButton")
        .click("HerofulingClick", &Self::HerofulingClick, "fuling");
}

// The item qualities at which a hero grows in another way.
constexpr int awakens = 5, breaksThrough = 6, flies = 7, hasFlown = 8;

// ---- Rules

int getAssNum(const Hero& hero, const Hero* replaced, bool intoLineUp) {
    // A hero in the line-up knows his active relations himself; all that follows is for those
    // outside it.
    if (hero.inLineup()) return int(hero.getRelation().size());
    const int own = hero.info.itemId;
    // An assistant already has his place, so nobody makes room for him. Another copy of the
    // replaced hero would bring about nothing new.
    if (hero.inRelation()) replaced = nullptr;
    else if (replaced && replaced->info.itemId == own) return 0;

    struct Fighter {
        int level, weapon;
    };
    const RoleItemsAttr& bag = Role::self()->bag;
    // fighters maps the item id of each hero in the line-up to his level and his weapon's item id;
    // present holds the ids of line-up and assistants together. The replaced hero is left out of
    // both, so relations that hang on him count as lost.
    std::map<int, Fighter> fighters;
    std::set<int> present;
    for (const auto& [uuid, other] : bag.heroes) {
        if (other == replaced) continue;
        const ShenBing* weapon = bag.find<ShenBing>(other->shenBing);
        if (other->inLineup()) fighters[other->info.itemId] = {other->info.level, weapon ? weapon->info.itemId : 0};
        if (other->inLineup() || other->inRelation()) present.insert(other->info.itemId);
    }
    // The highest level passes the check against row->level below, and the 0 stands for no weapon.
    // He isn't added to present, so that stands tells how things are without him.
    if (!hero.inRelation() && intoLineUp) fighters[own] = {INT_MAX, 0};    // whoever is chosen can be trained

    int count = 0;
    for (const auto& [id, row] : RelationTableData::dataMap) {
        const auto fighter = fighters.find(row->heroId);
        if (fighter == fighters.end() || fighter->second.level < row->level) continue;
        const bool stands = std::ranges::any_of(row->partners, [&](int partner) {    // one of those named is enough
            return present.contains(partner) || partner == fighter->second.weapon;
        });
        // A relation of his own counts if it stands. One of another fighter must name him, and for
        // a newcomer it must not stand yet. With partners {11, 12} and 12 present, newcomer 11
        // adds 0, as 12 is enough; without 12 he adds 1. If 11 is already an assistant, he counts
        // 1 in both cases.
        if (row->heroId == own) count += stands;
        else count += std::ranges::count(row->partners, own) && (hero.inRelation() || !stands);
    }
    return count;
}

// ---- How it draws itself

void BagHero::setInfo(Item* item) {
    const auto* hero = dynamic_cast<const Hero*>(item);
    // Null and items of another kind leave the row as it was.
    if (!hero) return;
    const ROLE_ITEM_INFO& info = hero->info;
    uuid_ = info.uuid;
    dressButtonAsItem(*HeroHead, info.itemId, info.jueXingLevel);
    initHeroNameColorByItemId(*HeroName, info.itemId);
    HeroSrongLevel->setString(levelText(info.level));
    HeroAbility->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(info.itemId));
    HeroPro->setString(hero->row ? heroTypeName(hero->row->heroType) : "");
    xingxing->show(starsOfRow(info.heroStar));
    HeroFly->setVisible(info.flyUp.flyUpClass > 0);
    if (info.flyUp.flyUpClass > 0) initHeroFlyIconWithFlyClass(*HeroFly, info.flyUp.flyUpClass);
    showMarks(*hero);
    showFetters(*hero);
    showPet(*hero);

    static constexpr int modesWithoutGrowth[] = {-1, 1, 4, 5, 7};
    // Without an offer the mode plays no part, and the quality alone decides.
    const bool grows = hero->itemRow->quality == hasFlown && !(offer_ && std::ranges::count(modesWithoutGrowth, offer_->mode));
    zsButton->setVisible(grows);
    Qianli->setVisible(grows);
    StongButton->setEnabled(hero->itemRow->quality > 1);
}

void BagHero::showMarks(const Hero& hero) {
    constexpr int lastAssistantSlot = 14;
    HeroWork->setVisible(hero.inLineup());
    HeroHelp->setVisible(hero.inRelation());
    // Slot 14 still shows no guard icon, 15 does.
    iconGuard->setVisible(hero.info.relationSlot > lastAssistantSlot);

    const Hero* replaced = offer_ ? Role::self()->getHeroByUUID(offer_->replaced) : nullptr;
    const bool fresh = Role::self()->isCommMarkNewTip(uuid_) && !hero.inLineup() && !hero.inRelation();
    // A new hero bears one of two marks, never both: the stronger one if he outranks the hero he
    // would replace, otherwise the plain one, also when there is nobody to replace.
    const bool stronger = fresh && replaced && rankOf(hero) > rankOf(*replaced);
    Tip_New->setVisible(fresh && !stronger);
    HeroStronger->setVisible(stronger);
}

void BagHero::showFetters(const Hero& hero) {
    const Hero* replaced = offer_ ? Role::self()->getHeroByUUID(offer_->replaced) : nullptr;
    // Without an offer he is counted as if he were to join the line-up.
    const int count = getAssNum(hero, replaced, !offer_ || offer_->mode == 0);
    const bool placed = hero.inLineup() || hero.inRelation();
    jiBanNum->setString(placed ? textOf("FETTERS_ACTIVATED_NUM", count) : textOf("CAN_ACTIVATE_FETTERS", count));
    jiBanNum->setColor(placed ? Color{115, 201, 66} : Color{201, 79, 58});
}

void BagHero::showPet(const Hero& hero) {
    yincang->setVisible(hero.pet != 0);
    const Pet* pet = Role::self()->bag.find<Pet>(hero.pet);
    if (!pet) return;
    // At level 0 the name stands alone.
    if (pet->row) yifuling->setString(pet->info.level ? textOf("SHUXING", pet->row->name, pet->info.level) : pet->row->name);
    yifuling->setColor(getItemColorByQuality(pet->itemRow->quality));
}

void BagHero::setState(State state, int64_t replaced) {
    state_ = state;
    // choosing covers line-up, assistant and guard, which share one button; a pet's owner is
    // picked with fuling instead.
    const bool plain = state == Plain, choosing = !plain && state != ForPet;
    for (Node* growth : std::initializer_list<Node*>{&*StongButton, &*sxLabel, &*zsButton}) growth->setVisible(plain);
    HeroReplay->setVisible(choosing);
    shangzhen->setVisible(choosing);
    // A uuid of 0 means that the place is empty, so there is nobody to replace.
    if (choosing) shangzhen->setString(replaced ? textOf("HERO_REPLACE") : textOf("HERO_GO_TO_BATTLE"));
    fuling->setVisible(state == ForPet);
    another->setVisible(state != ForPet);
}

// ---- What each tap does

void BagHero::StongButtonClick() { mainScene().enterHeroStarUpLayer(uuid_); }

void BagHero::HeroDetail() {
    if (offer_) mainScene().enterFightHeroInfoLayer(uuid_, HeroReplaceState{offer_->mode}, offer_->replaced, offer_->page);
}

void BagHero::HeroReplayClick() {
    Role::self()->deleteNewHeroStaticIdsAfterColse();
    if (state_ == Plain || state_ == ForPet) return;
    if (offer_) offer_->chosen(uuid_);
    // The state leaves the class as its number, so changing a value of State changes what the main
    // scene receives.
    mainScene().clickSingleHeroReplace(uuid_, state_);
}

// The quality picks the page. Below 5 no level is asked for; 5 asks for level 75 and an entry for
// the first awakening; 6, 7 and above ask for 90. The hero is looked up at the tap, so the choice
// follows his present quality and not the one that was drawn.
void BagHero::zsButtonClick() {
    constexpr int levelToAwaken = 75, levelToFly = 90;
    const Hero* hero = Role::self()->getHeroByUUID(uuid_);
    if (!hero) return;
    GameMainScene& scene = mainScene();
    const int quality = hero->itemRow->quality;
    if (quality < awakens) {
        scene.enterHeroTransformLayer(uuid_);
    } else if (quality == awakens) {
        if (!levelFrom(levelToAwaken, "JUEXING_LEVEL")) return;
        if (RoleAssist::getJueXingPData(hero->info.itemId, 1)) scene.enterHeroAwakeLayer(uuid_);
        else toast("JUEXING_UNOPEN");
    } else if (quality == breaksThrough) {
        if (levelFrom(levelToFly, "HERO_BREAKTHROUG_LV_100")) scene.enterHeroBreakthroughLayer(uuid_);
    } else if (levelFrom(levelToFly, "HERO_FLY_LV_90")) {
        if (quality == flies) scene.enterHeroFlyLayer(uuid_);
        else scene.enterHeroFlyQinali(uuid_);
    }
}

void BagHero::HerofulingClick() {
    request(STRUCT_NCS_ROLE_PET_MODIFY_OWNER{offer_ ? offer_->pet : 0, uuid_},
            {.wait = true, .once = true, .log = "SendData STRUCT_NCS_ROLE_PET_MODIFY_OWNER Error!"});
}
