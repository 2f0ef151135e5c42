// The rune page: a hero of the line-up in the ring of his five slots, and what his runes add.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/FuWen/runes.h"
#include "Classes/GameMain/kit/Heroes/HeroHeader.h"
#include "Classes/GameMain/kit/Heroes/HeroStrip.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"

class FightHeroInfo_RuneInfo : public Screen<FightHeroInfo_RuneInfo> {
public:
    static void describe(Spec& s) {
        // The arrows pass -1 and 1 to turnPage. A change of runes and a composition both end in
        // refresh(), as either can alter the slots, the dots and the fight points.
        s.click("CloseClick", &Self::leave, "Close")
            .click("pagePreClick", &Self::turnPage, "pagePre", -1)
            .click("pageNextClick", &Self::turnPage, "pageNext", 1)
            .clickEach("RuneBtn%dClick", 1, runes::slots, &Self::openSlot)
            .click("GoComposeClick", &Self::compose, "GoCompose")
            .hear(runesChanged, &Self::refresh)
            .hear(runesComposed, &Self::refresh)
            .dot("go_tips", &anyRuneComposes);
    }
    void initScrollViewByUUID(int64_t uuid);
    void SetHeroInfo(int64_t uuid);

private:
    void loaded() override;
    void refresh();
    void showSlot(const Hero&, int slot);
    void showAttributes();

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void turnPage(int by);
    // Buttons count from 1 and slots from 0, so RuneBtn3 opens slot 2.
    void openSlot(int number) { mainScene().enterFightHeroInfo_RuneChoose(hero_.uuid, number - 1); }
    void compose() { mainScene().enterBagLayer_RuneCompose(); }
    void leave();

    HeroRef hero_;
    // True from a touch that begins on slipBg until its first recognised swipe, so one touch turns
    // at most one page.
    bool swiping_ = false;
    HeroPortrait portrait_{*this};
    BIND(HeroStrip, HeroList)
    BIND(BitmapLabel, heroFightpoint)
    BIND(Node, slipBg, pagePre, pageNext)
    BoundList<MenuItem> button_{*this, "RuneBtn%d", 1, runes::slots};
    BoundList<Sprite> icon_{*this, "RuneIcon%d", 1, runes::slots};
    BoundList<Node> ground_{*this, "RuneBg%d", 1, runes::slots}, dot_{*this, "RuneTip%d", 1, runes::slots};
    BoundList<Node> plus_{*this, "RuneAdd%d", 1, runes::slots}, lock_{*this, "NodeClose%d", 1, runes::slots};
    BoundList<Label> openLevel_{*this, "lblOpenLv%d", 1, runes::slots}, attribute_{*this, "runeAttr%d", 1, runes::slots};
};
SCREEN(FightHeroInfo_RuneInfo)

// ---- Opening

void GameMainScene::enterFightHeroInfo_RuneInfo(int64_t hero) {
    // Asked before page() gets the screen, which would blur whether it was up already. The black
    // transition plays only when it wasn't.
    const bool wasUp = shownScreen<FightHeroInfo_RuneInfo>();
    if (auto* s = page<FightHeroInfo_RuneInfo>()) {
        if (!wasUp) runEnterActionByBlackLayer();
        // The strip is filled first, because SetHeroInfo marks a hero in it and asks it for the
        // neighbours.
        s->initScrollViewByUUID(hero);
        s->SetHeroInfo(hero);
        s->setVisible(true);
        showBar(true);
        setCurrentLayerState(Page::Runes);
    }
}

void FightHeroInfo_RuneInfo::loaded() {
    // Without swallowing, a touch that this layer takes for a swipe can still reach the buttons
    // and the strip.
    setTouchSwallow(false);
    setTouchEnabled(true);
}

void FightHeroInfo_RuneInfo::initScrollViewByUUID(int64_t uuid) {
    hero_ = uuid;
    const std::vector<Hero*> heroes = Role::self()->getChosedHeroArray();
    HeroList->fill(HERO_UP_CCB_TYPE::Runes, {heroes.begin(), heroes.end()}, {this, &Self::SetHeroInfo});
}

// ---- Drawing

void FightHeroInfo_RuneInfo::SetHeroInfo(int64_t uuid) {
    // The one way to change the hero: the opening, a tap in the strip and a turned page all come
    // through here.
    hero_ = uuid;
    const Hero* hero = hero_.get();
    if (!hero || !hero->row) return;
    HeroList->choose(uuid);
    // neighbour() gives 0 where the line-up ends, which hides the arrow on that side.
    pagePre->setVisible(HeroList->neighbour(-1));
    pageNext->setVisible(HeroList->neighbour(1));
    portrait_.showFigure(hero->row->figure, hero->row->rarity);
    portrait_.show(hero->info.itemId, hero->info.jueXingLevel);
    refresh();
}

// Redraws only what runes can change. The portrait and the strip depend on the hero alone and are
// left to SetHeroInfo.
void FightHeroInfo_RuneInfo::refresh() {
    const Hero* hero = hero_.get();
    if (!hero) return;
    heroFightpoint->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    for (int slot = 0; slot < runes::slots; ++slot) showSlot(*hero, slot);
    showAttributes();
}

// Level decides whether the slot is open, and the bag which rune is drawn. If a slot needs level
// 30, a hero of level 29 gets the lock and a disabled button, and one of level 30 gets neither.
void FightHeroInfo_RuneInfo::showSlot(const Hero& hero, int slot) {
    const bool open = hero.info.level >= runes::levelFor(slot);
    const FuWen* rune = runeIn(hero_.uuid, slot);
    openLevel_[slot]->setString("%d", runes::levelFor(slot));
    button_[slot]->setEnabled(open);
    lock_[slot]->setVisible(!open);
    dot_[slot]->setVisible(Role::self()->isFuWenByIndex(hero_.uuid, slot));
    // Blinks only for an open slot without a uuid in the hero's data, so a locked slot doesn't
    // invite a tap.
    showBlinking(*plus_[slot], open && !runes::wornIn(hero.info, slot));
    // The test for null must stand first, as the icon call reads the rune. If that call fails the
    // icon stays hidden.
    icon_[slot]->setVisible(rune && initItemIconWithID(*icon_[slot], rune->info.itemId));
    ground_[slot]->setVisible(!rune);
}

// The first rune fills the first line, whatever its slot.
void FightHeroInfo_RuneInfo::showAttributes() {
    // All lines are hidden first, or a rune taken off would leave its text behind.
    for (const auto& line : attribute_) line->setVisible(false);
    for (int slot = 0, line = 0; slot < runes::slots; ++slot)
        if (const FuWen* rune = runeIn(hero_.uuid, slot)) {
            attribute_[line]->setString(runeAttributeText(rune->info.itemId));
            attribute_[line++]->setVisible(true);
        }
}

// ---- Taps

bool FightHeroInfo_RuneInfo::ccTouchBegan(stage::Touch& touch) { return swiping_ = isShown() && slipBg->isUnder(touch.location); }

void FightHeroInfo_RuneInfo::ccTouchMoved(stage::Touch& touch) {
    const int by = swipedBy(touch.location - touch.start);
    // The order matters: exchange comes last, so a move that is still too short (`by` is 0)
    // doesn't use up the swipe. The first move that is long enough clears swiping_, and later
    // moves of the same touch are ignored.
    if (!by || !isShown() || !std::exchange(swiping_, false)) return;
    turnPage(by);
    Sound::playSound("Sound/btnOver.ogg");
}

void FightHeroInfo_RuneInfo::turnPage(int by) {
    // Past either end neighbour() gives 0 and the page stays as it is, which covers swipes too, as
    // they have no arrow to hide.
    if (const int64_t next = HeroList->neighbour(by)) SetHeroInfo(next);
}

void FightHeroInfo_RuneInfo::leave() {
    if (hero_) mainScene().enterFightHeroInfo(hero_.uuid, 0);
}
