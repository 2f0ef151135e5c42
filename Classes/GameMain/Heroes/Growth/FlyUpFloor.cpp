// The floor on which a hero flies up: five stars, then a class, and so on to the top. His classes open slots for skills.
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/FourLabels.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/MaterialSlots.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/ascension.h"

// Turns the table rows for one class into slots to be filled. Things are taken from a stack by
// count, while heroes have to be picked one by one from candidates.
static std::vector<MaterialNeed> needsOf(const Hero& hero, int flyUpClass) {
    std::vector<MaterialNeed> needs;
    for (const FlyUpNeedItem& row : flyUpNeedsOf(hero.info.itemId, flyUpClass)) {
        MaterialNeed& need = needs.emplace_back(MaterialNeed{.itemId = row.id, .count = row.count});
        need.isStack = row.kind == FlyUpNeed::Item;
        // Other kinds get no candidates, as there is no hero to pick for them.
        if (row.kind != FlyUpNeed::SameHero && row.kind != FlyUpNeed::AnyOfRarity) continue;
        need.candidates = Role::self()->getHeroUUIDs(hero.info.uuid, {}, row);
        // Heroes of the same kind are also handed over as the obvious choice; those asked for by
        // rarity are left for the player to pick.
        if (row.kind == FlyUpNeed::SameHero) need.obvious = need.candidates;
    }
    return needs;
}

class FightHeroInfo_flyCCB : public Screen<FightHeroInfo_flyCCB>, public GrowthFloor {
public:
    static void describe(Spec& s) {
        s.clickEach("skill%d_C", 1, flySkillSlots, &Self::chooseSkill)
            .click("ItemClick", &Self::tellOfStarItem)
            .click("UPBtnClick", &Self::lightStar, "UPBtn")
            .click("FlyBtnClick", &Self::rise)
            .reply(&Self::starLit)
            .reply(&Self::risen)
            .reply(&Self::skillPutOn)
            .reply(&Self::skillTakenOff);
    }
    void setShowByUUID(int64_t uuid) override;

private:
    static constexpr int stars = 5;
    // Stars while the row for the next class is incomplete. Class when it is full and the
    // conditions are met, Locked when they are not. Top when no class is left, None when the
    // tables give no answer.
    enum class Mode { None, Stars, Class, Locked, Top };

    void loaded() override;
    Mode mode() const;
    // The cost of the next star; null in every mode but Stars.
    const FlyUpStarNeedItem* nextStar() const;
    void refresh();
    void showClass(Sprite& badge, Label& share, int flyUpClass);
    void showValues();
    void showStars(int lit);
    void showNextStar();
    void showNextClass();
    void showStandstill(bool atTop);
    void refreshSkillShow();

    void chooseSkill(int number);
    void tellOfItem(int itemId) { tellWhereToGet(itemId, hero_.uuid); }
    void tellOfStarItem();
    void lightStar();
    void rise();

    void starLit(const STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT&);
    void lightAllStars();
    void celebrateAllStars();
    void risen(const STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT&);
    void skillPutOn(const STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP& r) { skillsChanged(r.heroUuid); }
    void skillTakenOff(const STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_DOWN& r) { skillsChanged(r.heroUuid); }
    void skillsChanged(int64_t uuid);

    // Colours of the bonus texts, taken from the layout in loaded.
    Color reached_, unreached_;
    Bound<Node> present_{*this, "Node"};
    BIND(Node, NodeNew, NodeUP, NodeFly, NodeHighest, NodeOpenNext, flytop_txt, OpenNewSkill, NodeEffect_7star, NodeEffect_7line)
    BIND(Node, atk_arror, def_arror, hp_arror, spd_arror)
    BIND(Sprite, IMGFly, IMGFlyNew, ItemIcon)
    BIND(Label, AddAttr, AddAttrNew, ItemNum, ItemNumNew, Tip_highest)
    BIND(MenuItem, UPBtn)
    BIND(MaterialSlots, materials)
    BoundList<Node> lines_{*this, "line%d", 1, stars - 1}, lit_{*this, "star%db", 1, stars}, next_{*this, "star%dc", 1, stars},
        flashes_{*this, "NodeEffect_%d", 1, stars};
    BoundList<Label> bonuses_{*this, "Attr%d", 1, stars};
    FourLabels before_{*this, "atk_before", "def_before", "hp_before", "spd_before"};
    FourLabels after_{*this, "atk_after", "def_after", "hp_after", "apd_after"};
    FourLabels values_{*this, "atk_beforemax", "def_beforemax", "hp_beforemax", "spd_beforemax"};
    BoundList<Sprite> skillIcons_{*this, "skill%d_img", 1, flySkillSlots};
    BoundList<Label> skillNames_{*this, "Name_Skill%d", 1, flySkillSlots};
    BoundList<Node> skillLocks_{*this, "Mark_Locked%d", 1, flySkillSlots}, skillSigns_{*this, "skillSign%d", 1, flySkillSlots};
};
SCREEN(FightHeroInfo_flyCCB)

void FightHeroInfo_flyCCB::loaded() {
    // The layout paints the first bonus as reached and the fourth as not. Both colours must be
    // read here, before showStars paints over them.
    reached_ = bonuses_[0]->getColor();
    unreached_ = bonuses_[3]->getColor();
    materials->stackTapped = {this, &Self::tellOfItem};
    for (const auto* arrow : {&atk_arror, &def_arror, &hp_arror, &spd_arror}) blink(**arrow);
    for (const Bound<Label>& value : after_) blink(*value);
}

void FightHeroInfo_flyCCB::setShowByUUID(int64_t uuid) {
    hero_ = uuid;
    // Steps of a star show still waiting would otherwise draw on the floor of the next hero, so
    // they are stopped before anything is drawn.
    for (const auto step : {&Self::lightAllStars, &Self::celebrateAllStars, &Self::refresh}) stop(step);
    for (const auto* effect : {&NodeEffect_7star, &NodeEffect_7line}) (*effect)->removeAllChildren();
    refresh();
}

// ---- Drawing

FightHeroInfo_flyCCB::Mode FightHeroInfo_flyCCB::mode() const {
    const ROLE_ITEM_INFO& info = hero()->info;
    // Both questions have three answers: 1 is yes, 0 is no, and anything else means None.
    const int atTop = HeroFlyUpAssist::isMaxClassLevel(info.itemId, info.flyUp.flyUpClass);
    if (atTop != 0) return atTop == 1 ? Mode::Top : Mode::None;
    // Stars belong to the class being worked towards. At class 2 with 3 stars the question is
    // whether 3 stars complete class 3; they do not, so the mode is Stars. With the row complete,
    // the conditions of class 3 decide between Class and Locked.
    const int allLit = HeroFlyUpAssist::isMaxStarLevel(info.itemId, info.flyUp.flyUpClass + 1, info.flyUp.star);
    if (allLit != 1) return allLit == 0 ? Mode::Stars : Mode::None;
    return meetsFlyUpClass(info, info.flyUp.flyUpClass + 1) ? Mode::Class : Mode::Locked;
}

const FlyUpStarNeedItem* FightHeroInfo_flyCCB::nextStar() const {
    if (!hero() || mode() != Mode::Stars) return nullptr;
    const HeroFlyUpBlob& flyUp = hero()->info.flyUp;
    const HeroFlyUpTableData* row = HeroFlyUpAssist::getClass(hero()->info.itemId, flyUp.flyUpClass + 1);
    // The number of lit stars is also the index of the next one: with 2 lit, stars[2] is the cost
    // of the third. The size is checked in case the table has fewer steps.
    return row && size_t(flyUp.star) < row->stars.size() ? &row->stars[size_t(flyUp.star)] : nullptr;
}

void FightHeroInfo_flyCCB::refresh() {
    if (!hero()) return;
    const Mode now = mode();
    refreshSkillShow();
    showValues();
    showClass(*IMGFly, *AddAttr, hero()->info.flyUp.flyUpClass);
    // The present class moves aside when the next one is shown along with it.
    present_->setPositionX(now == Mode::Class ? 0 : 140);
    NodeUP->setVisible(now == Mode::Stars);
    NodeFly->setVisible(now == Mode::Class);
    NodeNew->setVisible(now == Mode::Class);
    NodeHighest->setVisible(now == Mode::Locked || now == Mode::Top);
    // In mode None nothing more is drawn, and the panels for stars, class and standstill all stay
    // hidden.
    if (now == Mode::Stars) showNextStar();
    else if (now == Mode::Class) showNextClass();
    else if (now != Mode::None) showStandstill(now == Mode::Top);
}

void FightHeroInfo_flyCCB::showClass(Sprite& badge, Label& share, int flyUpClass) {
    badge.setVisible(flyUpClass >= 0);
    // A class below 0 has no badge, but its share is still written.
    if (flyUpClass >= 0) initHeroFlyIconWithFlyClass(badge, flyUpClass);
    share.setString("%d%%", hero()->getHeroFlyUpTotalAttrPrecent(flyUpClass));
}

void FightHeroInfo_flyCCB::showValues() {
    const std::array<int, 4> values = mainValuesOf(*hero());
    values_.show("%d", values);
    before_.show("%d", values);
    // The values he would have one class higher. In other modes the old texts stay, as no next
    // class is on show.
    if (mode() == Mode::Class) after_.show("%d", mainValuesOf(*hero(), 0, hero()->info.flyUp.flyUpClass + 1));
}

// With 3 lit, stars 1 to 3 are drawn, the fourth blinks as the next one and the first three
// bonuses take the reached colour. With all 5 lit none blinks.
void FightHeroInfo_flyCCB::showStars(int lit) {
    for (int i = 0; i < stars; ++i) {
        lines_[i]->setVisible(i + 1 < lit);
        lit_[i]->setVisible(i < lit);
        showBlinking(*next_[i], i == lit);
        bonuses_[i]->setColor(i < lit ? reached_ : unreached_);
    }
}

void FightHeroInfo_flyCCB::showNextStar() {
    constexpr Color enough{50, 157, 33}, tooFew{205, 72, 31};
    const ROLE_ITEM_INFO& info = hero()->info;
    const std::vector<FlyUpStarNeedItem> steps = HeroFlyUpAssist::flyUp5StartLvCost(info.itemId, info.flyUp.flyUpClass + 1);
    // lightStar and starLit disable the button, and this is where it comes back.
    UPBtn->setEnabled(true);
    showStars(info.flyUp.star);
    // Bonuses without a table row are emptied, so no text of another class or hero remains.
    for (size_t i = 0; i < stars; ++i)
        bonuses_[int(i)]->setString(i < steps.size() ? textOf(format("ADD_ATTR_NAME_TYPE_%d", steps[i].kind), steps[i].value)
                                                     : "");

    const FlyUpStarNeedItem* step = nextStar();
    if (!step) return;
    const int held = RoleAssist::getItemCountByItemId(step->itemId, Role::self()->bag);
    initItemIconWithID(*ItemIcon, step->itemId);
    ItemNum->setString("%d", held);
    ItemNumNew->setString("/%d", step->count);
    // Holding exactly the count is enough: 5 of 5 gets the first colour, 4 of 5 the other.
    for (const auto* label : {&ItemNum, &ItemNumNew}) (*label)->setColor(held < step->count ? tooFew : enough);
}

void FightHeroInfo_flyCCB::showNextClass() {
    const int next = hero()->info.flyUp.flyUpClass + 1;
    showClass(*IMGFlyNew, *AddAttrNew, next);
    bool opensSlot = false;
    // The hint appears if at least one slot opens at exactly the next class; slots opened earlier
    // do not count.
    for (int slot = 0; slot < flySkillSlots; ++slot) opensSlot |= classOfFlySkillSlot(slot) == next;
    OpenNewSkill->setVisible(opensSlot);
    // The needs are those of the next class, the one rise asks for, so the slots have to be set
    // anew whenever the class changes.
    materials->setNeeds(PickFor::FlyUp, needsOf(*hero(), next));
}

void FightHeroInfo_flyCCB::showStandstill(bool atTop) {
    flytop_txt->setVisible(atTop);
    NodeOpenNext->setVisible(!atTop);
    if (atTop) return;
    const ROLE_ITEM_INFO& info = hero()->info;
    int level = 0, awakening = 0;
    HeroFlyUpAssist::limitHeroFlyUpCondition(info.itemId, info.flyUp.flyUpClass + 1, level, awakening);
    // One reason is told at a time, and a missing awakening comes before the level. The text names
    // one less than the jueXingLevel required: a need of 6 reads as 5.
    Tip_highest->setString(info.jueXingLevel < awakening ? textOf("HERO_FLY_UP_OPEN", awakening - 1)
                                                         : textOf("TRANSFORM_NEED_LEVEL", level));
}

void FightHeroInfo_flyCCB::refreshSkillShow() {
    const HeroFlyUpBlob& flyUp = hero()->info.flyUp;
    for (int slot = 0; slot < flySkillSlots; ++slot) {
        // The list of skills may be shorter than the number of slots; what is missing counts as
        // empty.
        const int64_t uuid = size_t(slot) < flyUp.skills.size() ? flyUp.skills[size_t(slot)] : 0;
        const FlyUpSkill* skill = Role::self()->getFlyUpSkillByUUID(uuid);
        const bool open = flyUp.flyUpClass >= classOfFlySkillSlot(slot);
        // The icon also stays hidden if its picture fails to load.
        skillIcons_[slot]->setVisible(skill && skillIcons_[slot]->initWithFile(skill->itemRow->icon));
        skillNames_[slot]->setString(skill ? skill->itemRow->name : "");
        // A filled slot shows neither lock nor sign, whatever the class. An empty one shows the
        // lock below its class and the blinking sign from that class on.
        skillLocks_[slot]->setVisible(!uuid && !open);
        showBlinking(*skillSigns_[slot], !uuid && open);
    }
}

// ---- Taps

void FightHeroInfo_flyCCB::chooseSkill(int number) {
    if (!hero()) return;
    // The buttons are numbered from 1, the slots from 0.
    const int slot = number - 1, from = classOfFlySkillSlot(slot);
    const HeroFlyUpBlob& flyUp = hero()->info.flyUp;
    const int64_t worn = size_t(slot) < flyUp.skills.size() ? flyUp.skills[size_t(slot)] : 0;
    // The class bars empty slots only. A slot with a skill in it can be opened at any class, so
    // that the skill can be changed or taken off.
    if (!worn && flyUp.flyUpClass < from) toast("HERO_FLY_SKILL_LIMIT_TIP", from);
    else mainScene().openFightHeroInfo_flySkillChoose(hero_.uuid, worn, slot);
}

void FightHeroInfo_flyCCB::tellOfStarItem() {
    if (const FlyUpStarNeedItem* step = nextStar()) tellOfItem(step->itemId);
}

void FightHeroInfo_flyCCB::lightStar() {
    // Null once the row is complete or the hero is gone, so a late tap does nothing.
    const FlyUpStarNeedItem* step = nextStar();
    if (!step) return;
    // Checked here so that no request goes out in vain. The button then stays disabled until the
    // next refresh in mode Stars.
    if (RoleAssist::getItemCountByItemId(step->itemId, Role::self()->bag) < step->count) {
        UPBtn->setEnabled(false);
        toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
        return;
    }
    request(STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE{hero_.uuid},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_HERO_FLYUP_STAR_UPGRADE Error!"});
}

void FightHeroInfo_flyCCB::rise() {
    if (!hero()) return;
    // The slots were set by showNextClass. A class needs all of them filled, and nothing is asked
    // of the server before that.
    if (!materials->isFilled()) toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
    else
        confirmUse(materials->chosen(), *this, STRUCT_NC_ROLE_HERO_FLYUP_CLASS_UPGRADE{hero_.uuid, materials->counted()},
                   {.wait = true, .once = true, .log = "SendData NCS_ROLE_HERO_FLYUP_CLASS_UPGRADE Error!"});
}

// ---- Replies

static constexpr int starFlash = 243;

// The new star flashes before it is drawn; the fifth then sets off the whole row.
void FightHeroInfo_flyCCB::starLit(const STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT& r) {
    // The player may have turned to another hero while the request was under way; that reply must
    // not play here.
    if (r.result != 0 || r.heroUuid != hero_.uuid || !hero()) return;
    // Read from the hero, whose data must already hold the new star when this runs: with 3 lit,
    // flashes_[2] plays on the third.
    const int lit = hero()->info.flyUp.star;
    // Keeps a second star from being asked for during the show; refresh enables the button again.
    UPBtn->setEnabled(false);
    Sound::playSound("Sound/choujiang.ogg");
    if (lit >= 1 && lit <= stars) playOnceIn(*flashes_[lit - 1], starFlash, "feisheng_1");
    // Until then the floor still shows the old row.
    later(0.3f, lit < stars ? &Self::refresh : &Self::lightAllStars);
    grown();
}

// The row is drawn directly, since refresh would see a full row and leave the star panel at once.
// This way all five stars are seen lit before the celebration.
void FightHeroInfo_flyCCB::lightAllStars() {
    showStars(stars);
    later(0.5f, &Self::celebrateAllStars);
}

void FightHeroInfo_flyCCB::celebrateAllStars() {
    constexpr int lineFlash = 235;
    playOnceIn(*NodeEffect_7star, starFlash, "feisheng_7");
    playOnceIn(*NodeEffect_7line, lineFlash, "swstar_7line");
    // The last step moves on to the class or the standstill, about 3.8 seconds after the reply:
    // 0.3, then 0.5, then 3.
    later(3, &Self::refresh);
}

void FightHeroInfo_flyCCB::risen(const STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT& r) {
    // A failure changes nothing on the floor, so the chosen materials stay in their slots.
    if (r.result != 0) return;
    Sound::playSound("Sound/itemlevelup.ogg");
    refresh();
    grown();
}

void FightHeroInfo_flyCCB::skillsChanged(int64_t uuid) {
    if (uuid != hero_.uuid || !hero()) return;
    // Slots and values are all that a skill changes. A full refresh would set the material slots
    // anew and could lose what the player has picked.
    refreshSkillShow();
    showValues();
    grown();
}
