// The skills of those who have flown up: the dialog that fills one slot of a hero, the one that sells a skill, and one that tells
// of it.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Heroes/Details/FourLabels.h"
#include "Classes/GameMain/kit/Items/purchase.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "protocol/ascension.h"

// ---- Rules

static const FlyUpSkill* skillOf(int64_t uuid) {
    // A skill without a table row counts as missing, so callers that get a pointer may read its
    // row unchecked.
    const FlyUpSkill* skill = Role::self()->getFlyUpSkillByUUID(uuid);
    return skill && skill->row ? skill : nullptr;
}

static bool wearsItsType(const Hero& hero, const FlyUpSkill& skill) {
    // Entries that lead to no known skill, such as the 0 of an empty slot, are passed over. What
    // must not repeat on one hero is the row's kind, not the skill itself.
    return std::ranges::any_of(hero.info.flyUp.skills,
                               [&](int64_t uuid) { return skillOf(uuid) && skillOf(uuid)->row->kind == skill.row->kind; });
}

// One of his own only moves.
static bool mayTake(const Hero& hero, const FlyUpSkill& skill) {
    // A skill worn by another hero is not barred for that reason; it passes as long as this hero
    // wears none of its kind.
    return skill.info.ownerUuid == hero.info.uuid || !wearsItsType(hero, skill);
}

// Lists the skills that could go into a slot: the one already in it is left out, and so are those
// with an owner unless alsoWorn is set.
static std::vector<const FlyUpSkill*> skillsBeside(int64_t inSlot, bool alsoWorn) {
    std::vector<const FlyUpSkill*> skills;
    for (const auto& [uuid, skill] : Role::self()->bag.flyUpSkills)
        if (skill->row && uuid != inSlot && (alsoWorn || skill->info.ownerUuid <= 0)) skills.push_back(skill);
    // Highest order first, and among equals the higher id. Skills that tie on both keep the order
    // of the bag, so the list does not jump between two refreshes.
    std::ranges::stable_sort(skills, std::greater(),
                             [](const FlyUpSkill* skill) { return std::pair(skill->row->order, skill->row->id); });
    return skills;
}

// The first that is free and fits him, else the last.
static int64_t firstChoice(const Hero& hero, const std::vector<const FlyUpSkill*>& skills) {
    // With a worn skill, a free one of a kind he wears and a free one of a new kind, the third is
    // taken. If none fits, the last of the list is returned although he may not be allowed to take
    // it, so putOn has to check again. An empty list gives 0.
    for (const FlyUpSkill* skill : skills)
        if (skill->info.ownerUuid <= 0 && !wearsItsType(hero, *skill)) return skill->info.uuid;
    return skills.empty() ? 0 : skills.back()->info.uuid;
}

static std::array<int, 4> valuesOf(const PvpFlyUpSkillTableData& row) { return {row.attack, row.armor, row.hp, row.speed}; }

// ---- The chooser

// 536 x 140.
class FlySkillCard : public Screen<FlySkillCard> {
public:
    void show(const FlyUpSkill* skill) {
        setVisible(skill);
        // Without a skill the card is hidden and its old texts stay, unseen.
        if (!skill) return;
        initItemIconWithID(*Icon, skill->row->id);
        Name->setString(skill->row->name);
        Des->setString(skill->row->description);
        values_.show("%d", valuesOf(*skill->row));
    }

private:
    BIND(Sprite, Icon)
    BIND(Label, Name, Des)
    FourLabels values_{*this, "atk_txt", "def_txt", "hp_txt", "spd_txt"};
};
SCREEN(FlySkillCard)

class FightHeroInfo_flySkillChooseCCB : public Screen<FightHeroInfo_flySkillChooseCCB> {
public:
    static void describe(Spec& s) { s.click("GiftIcon", &Self::choose, "Icon"); }

    void setData(const Hero& hero, const FlyUpSkill& skill, bool chosen) {
        uuid_ = skill.info.uuid;
        initItemIconWithID(*ItemIcon, skill.info.itemId);
        zhuangbei->setVisible(skill.info.ownerUuid > 0);
        // A skill he may not take stays in the list but is marked. Tapping it still reports, so
        // that choose can tell the reason.
        NodeDisable->setVisible(!mayTake(hero, skill));
        Select->setVisible(chosen);
        // The chosen cell takes no taps, as choosing it again would change nothing.
        allowTaps(*this, !chosen);
    }

    Callback<int64_t> tapped;

private:
    void choose() { tapped(uuid_); }

    int64_t uuid_ = 0;
    BIND(Sprite, ItemIcon)
    BIND(Node, zhuangbei, Select, NodeDisable)
};
SCREEN(FightHeroInfo_flySkillChooseCCB)

class FightHeroInfo_flySkillChoose : public Screen<FightHeroInfo_flySkillChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackSkip", &Self::toggleWorn)
            .click("menuCallbackClose", &Self::dismiss)
            .click("ONBtnClick", &Self::putOn, "ONBtn")
            .click("ChangeBtnClick", &Self::putOn, "ChangeBtn")
            .click("OFFBtnClick", &Self::takeOff)
            .click("OnGoaheadBtnClick", &Self::openShop);
    }
    void show(int64_t hero, int64_t inSlot, int slot);

private:
    void loaded() override { setOperatorState(); }
    void freshLayer();    // chooses anew
    // Redraws everything but keeps the choice, unlike freshLayer.
    void refresh();

    void toggleWorn();
    void choose(int64_t uuid);
    void putOn();
    void takeOff();
    void openShop();

    HeroRef hero_;
    // inSlot_ is the skill that was in the slot on opening, 0 for an empty one; chosen_ is 0 while
    // there is nothing to choose.
    int64_t inSlot_ = 0, chosen_ = 0;
    // Counted from 0, and sent to the server as it is.
    int slot_ = 0;
    bool alsoWorn_ = false;
    BIND(FlySkillCard, NodeNow, NodeNew)
    BIND(NewScrollViewV2, list)
    BIND(Node, NodeNULL, tipsSkip, NodeChange, NodeON)
    BIND(MenuItem, ChangeBtn, ONBtn)
};
SCREEN(FightHeroInfo_flySkillChoose)

void GameMainScene::openFightHeroInfo_flySkillChoose(int64_t hero, int64_t skill, int slot) {
    // The hero is looked up first, so the dialog does not open for one who is gone.
    if (auto* s = Role::self()->getHeroByUUID(hero) ? pop<FightHeroInfo_flySkillChoose>(1) : nullptr) {
        s->show(hero, skill, slot);
        s->setVisible(true);
    }
}

void FightHeroInfo_flySkillChoose::show(int64_t hero, int64_t inSlot, int slot) {
    hero_ = hero;
    inSlot_ = inSlot;
    slot_ = slot;
    freshLayer();
}

void FightHeroInfo_flySkillChoose::freshLayer() {
    if (!hero_) return;
    // The choice is made from the same list that refresh draws, so the marked cell is among those
    // shown.
    chosen_ = firstChoice(*hero_.get(), skillsBeside(inSlot_, alsoWorn_));
    refresh();
}

void FightHeroInfo_flySkillChoose::refresh() {
    // Built from the bag on each call, so no pointer to a skill is kept between two refreshes.
    // hero_ must be valid here, since the cells read it; both callers check it.
    const std::vector<const FlyUpSkill*> skills = skillsBeside(inSlot_, alsoWorn_);
    const auto fill = [&](FightHeroInfo_flySkillChooseCCB& cell, const FlyUpSkill* skill) {
        cell.setData(*hero_.get(), *skill, skill->info.uuid == chosen_);
        cell.tapped = {this, &Self::choose};
    };
    fillList<FightHeroInfo_flySkillChooseCCB>(*list, skills, fill, {.flow = Flow::Grid, .columns = 4});
    list->setVisible(!skills.empty());
    NodeNULL->setVisible(skills.empty());
    tipsSkip->setVisible(alsoWorn_);

    const FlyUpSkill *worn = skillOf(inSlot_), *chosen = skillOf(chosen_);
    // With a filled slot the cards compare the worn skill with the chosen one. With an empty slot
    // there is nothing to compare, so the chosen skill moves to the first card and the second is
    // hidden.
    NodeNow->show(worn ? worn : chosen);
    NodeNew->show(worn ? chosen : nullptr);
    NodeChange->setVisible(worn);
    NodeON->setVisible(!worn);
    // Without a choice neither button can be pressed. A choice he may not take leaves them
    // enabled, and putOn answers with a toast.
    for (const auto* button : {&ChangeBtn, &ONBtn}) (*button)->setEnabled(chosen);
}

void FightHeroInfo_flySkillChoose::toggleWorn() {
    alsoWorn_ = !alsoWorn_;
    startListsAnew(*list);
    // The old choice may be missing from the new list, for instance a worn skill once worn ones
    // are hidden, so a new one is made.
    freshLayer();
}

void FightHeroInfo_flySkillChoose::choose(int64_t uuid) {
    if (!hero_ || !skillOf(uuid)) return;
    // A refused tap leaves the earlier choice as it was.
    if (!mayTake(*hero_.get(), *skillOf(uuid))) {
        toast("HERO_FLY_SKILL_EQUIP");
        return;
    }
    chosen_ = uuid;
    refresh();
}

// Checks everything anew, because firstChoice may have fallen back on a skill he cannot take, and
// hero or bag may have changed since the dialog was drawn. The dialog closes only if the request
// went out; the floor redraws its slots on the reply.
void FightHeroInfo_flySkillChoose::putOn() {
    if (!hero_) toast("HERO_UPSTAR_HERO_NOT_FOUND");
    else if (!skillOf(chosen_)) toast("SHENBING_CHOOSE_NEWSKILL");
    else if (!mayTake(*hero_.get(), *skillOf(chosen_))) toast("HERO_FLY_SKILL_EQUIP");
    else if (request(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP{hero_.uuid, chosen_, slot_}, {.wait = true, .once = true})) dismiss();
}

// The request names the slot and not the skill; looking up the skill merely rules out an empty
// slot.
void FightHeroInfo_flySkillChoose::takeOff() {
    if (!hero_) toast("HERO_UPSTAR_HERO_NOT_FOUND");
    else if (!skillOf(inSlot_)) toast("SKILL_UPSTAR_HERO_NOT_FOUND");
    else if (request(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_DOWN{hero_.uuid, slot_}, {.wait = true, .once = true})) dismiss();
}

void FightHeroInfo_flySkillChoose::openShop() {
    constexpr int shopOfSkills = 8;    // for coins of the peak
    // The way back is noted before the shop opens: it leads to the growth screen and to this hero.
    role<RoleScreens>().returnTarget = ToHeroGrowth;
    role<RoleHeroes>().returnHeroUUID = hero_.uuid;
    mainScene().enterShopLayer(shopOfSkills);
}

// ---- The purchase

class FightHeroInfo_flySkillBuy : public Screen<FightHeroInfo_flySkillBuy, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("BtnBuyClick", &Self::buy).click("BtnCancelClick", &Self::dismiss).click("guanbi", &Self::dismiss);
    }
    void show(const ExchangeTableData&, const ItemTableData&);

private:
    void loaded() override { setOperatorState(); }
    void buy() {
        // Any other outcome of the purchase leaves the dialog open, so the player can try again or
        // cancel.
        if (buyInShop(row_, 1) == Purchase::Asked) dismiss();
    }

    // A copy, so that buy does not depend on the opener's pointer staying valid.
    ExchangeTableData row_;
    BIND(Sprite, ItemIcon, coin)
    BIND(Label, pvpskillname, pvpskilldetail, hasCount, Price)
    FourLabels values_{*this, "atk_txt", "def_txt", "hp_txt", "spd_txt"};
};
SCREEN(FightHeroInfo_flySkillBuy)

void GameMainScene::enterFightHeroInfo_flySkillBuy(const ExchangeTableData* row) {
    // A missing row and an item unknown to the tables both end here, and nothing opens.
    const ItemTableData* item = row ? ItemTableData::getById(row->itemId) : nullptr;
    if (auto* s = item ? pop<FightHeroInfo_flySkillBuy>(1) : nullptr) {
        s->show(*row, *item);
        s->setVisible(true);
    }
}

void FightHeroInfo_flySkillBuy::show(const ExchangeTableData& row, const ItemTableData& item) {
    row_ = row;
    initItemIconWithID(*ItemIcon, item.id);
    pvpskillname->setString(item.name);
    pvpskilldetail->setString(item.description);
    hasCount->setString("%d", Role::self()->GetItemCountByItemId(item.id));
    Price->setString("%d", row.price);
    // If the currency is unknown, the coin picture stays as it is.
    if (const ItemTableData* currency = ItemTableData::getById(row.costItemId)) coin->initWithFile(currency->icon);
    // The item id serves as the skill id too. An item that is no such skill shows +0 for all four
    // values.
    const PvpFlyUpSkillTableData* skill = PvpFlyUpSkillTableData::getById(item.id);
    values_.show("+%d", skill ? valuesOf(*skill) : std::array<int, 4>());
}

// ---- One skill. No button leads here.

class FightHeroInfo_flySkill : public Screen<FightHeroInfo_flySkill, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::dismiss); }

    BIND(FlySkillCard, card)
};
SCREEN(FightHeroInfo_flySkill)

void GameMainScene::openFightHeroInfo_flySkill(int64_t, int64_t skill, int) {
    if (auto* s = skillOf(skill) ? pop<FightHeroInfo_flySkill>(1) : nullptr) {
        s->setOperatorState();
        s->card->show(skillOf(skill));
        s->setVisible(true);
    }
}
