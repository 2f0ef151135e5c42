/*
 * Fills a horizontal strip with heads and turns a tap on one into a choice. Both ways of filling
 * start with begin(), which empties the strip and notes the page, then add heads one by one and
 * align them. A head knows only its place, counted from 0, and reports it to clickHeroHead. The
 * noted page later decides whether a tap counts, where it leads and whether the chosen head is
 * marked.
 */
#include "Classes/GameMain/Items/Gem/FightHeroListLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Page.h"
#include "protocol/playerdetails.h"

// One place of the strip.
class FightHeroHead : public Screen<FightHeroHead> {
public:
    static void describe(Spec& s) { s.click("headClick", &Self::headClick, "head"); }

    void showHero(int heroId) { initItemIconWithID(*icon, heroId); }
    void showFree() {
        constexpr int glow = 9006;
        const Size size = icon->getContentSize();
        if (FightEffect* effect = FightEffect::endless(glow, {size.width / 2, size.height / 2})) icon->addChild(effect);
    }
    void showLocked(int level) {
        icon->initWithFile("UI/Icon/iconframe/xiaosuotou.png");
        opening->setString("%d%s", level, textOf("FIGHT_HERO_INFO_JIKAIQI"));
    }

    // Index in the strip. It is compared with the chosen index and passed on by a tap.
    int place = 0;
    Callback<int> tapped;
    BIND(Node, head, mark)

private:
    void headClick() { tapped(place); }

    BIND(Sprite, icon)
    BIND(Label, opening)
};
SCREEN(FightHeroHead)
SCREEN(FightHeroListLayer)

static int openPlaces() { return RoleAssist::getHeroCountOpenByPlayerLevel(Role::self()->GetRoleValue(RV_LEVEL)); }

// What lies below the strip hears nothing of a touch on it; its own list and heads come first.
void FightHeroListLayer::loaded() {
    setTouchPriority(-510);
    setTouchEnabled(true);
    m_FightHero->setTouchPriority(-514);
}

// ---- Drawing

void FightHeroListLayer::begin(GameMainLayerState page) {
    page_ = page;
    // The entry names a node inside a head, so it is removed before clearItem drops the heads.
    m_MapNode.erase("NULLHead");
    m_FightHero->clearItem();
}

FightHeroHead& FightHeroListLayer::addHead() {
    auto* head = FightHeroHead::createInstance();
    // Read before addItem: the count so far is the index of the new head, 0 for the first.
    head->place = m_FightHero->getItemCount();
    head->tapped = {this, &Self::clickHeroHead};
    m_FightHero->addItem(head);
    return *head;
}

void FightHeroListLayer::initData(GameMainLayerState page, int chooseIndex, bool ownOnly) {
    begin(page);
    for (const Hero* hero : Role::self()->getChosedHeroArray()) addHead().showHero(hero->info.itemId);
    if (!ownOnly) addNextPlace();
    m_FightHero->align({.flow = Flow::Across});
    if (mainScene().m_nLayerState == Page::City) m_FightHero->setContentOffsetNew({});
    // Comes after align, as it needs the heads in place, and after the reset for the city, which
    // would undo its scrolling.
    turnToChooseHeroPos(chooseIndex);
}

void FightHeroListLayer::addNextPlace() {
    // `level` is what one place more than the heroes requires. With 3 heroes and 4 open places a
    // free head follows; with 3 open places a locked head shows the level for the fourth. If the
    // level is reached and yet no place is open, nothing is added.
    const int heroes = m_FightHero->getItemCount(), level = RoleAssist::getNeedLevelByHeroOpenCount(heroes + 1);
    if (heroes < openPlaces()) {
        FightHeroHead& free = addHead();
        free.showFree();
        m_MapNode["NULLHead"] = free.head.get();    // for the tutorial
    } else if (Role::self()->GetRoleValue(RV_LEVEL) < level) {
        addHead().showLocked(level);
    }
}

void FightHeroListLayer::initOtherData(GameMainLayerState page, const std::vector<Ranklist_Hero_Details>& heroes) {
    begin(page);
    for (const Ranklist_Hero_Details& hero : heroes) {
        FightHeroHead& place = addHead();
        // An empty place keeps its head, only hidden, so the heroes after it keep their index.
        if (hero.heroId) place.showHero(hero.heroId);
        else place.head->setVisible(false);
    }
    m_FightHero->align({.flow = Flow::Across});
    m_FightHero->setContentOffsetNew({});
}

void FightHeroListLayer::turnToChooseHeroPos(int index) {
    setChooseIcon(index);
    const auto& heads = m_FightHero->getNodeContainer()->getChildren();
    // The cast turns a negative index into a huge number, so -1 scrolls nowhere. By then
    // setChooseIcon has already removed the marks.
    if (size_t(index) >= heads.size()) return;
    const float width = heads.front()->getContentSize().width, left = float(index) * width;
    // The offset is negative when scrolled. With heads 100 wide, a view of 600 and an offset of
    // -200, the strip shows 200 to 800: head 7 (700 to 800) needs no scrolling, head 8 sets the
    // offset to -800 and head 1 to -100.
    const float shownFrom = -m_FightHero->getContentOffset().x;
    if (left < shownFrom || left + width > shownFrom + m_FightHero->getViewSize().width)
        m_FightHero->setContentOffsetNew({-left, 0});
}

void FightHeroListLayer::setChooseIcon(int index) {
    static constexpr GameMainLayerState marking[] = {Page::HeroInfo,    Page::Leaderboards,  Page::ScoreRanking,
                                                     Page::PeachGarden, Page::LadderRanking, Page::LadderHistory,
                                                     Page::Gems};
    // Goes through all heads, so the old mark vanishes as the new one appears. On a page that
    // isn't listed, no head is marked.
    for (const auto& child : m_FightHero->getNodeContainer()->getChildren())
        if (auto* head = dynamic_cast<FightHeroHead*>(child.get()))
            head->mark->setVisible(head->place == index && std::ranges::count(marking, page_));
}

// ---- Taps

bool FightHeroListLayer::ccTouchBegan(stage::Touch& touch) {
    return mainScene().m_nLayerState != Page::HeroInfo && isShown() && isUnder(touch.location);
}

void FightHeroListLayer::clickHeroHead(int index) {
    GameMainScene& scene = mainScene();
    // A locked head is refused by its place: with 3 open places it stands at 3. A free head at
    // place 2 passes.
    if (scene.m_nLayerState != page_ || index >= openPlaces()) return;
    Sound::playSound("Sound/btnOver.ogg");
    // A callback takes precedence over the page. Without one, a tap on a page not named below only
    // makes the sound.
    if (chosen_) {
        chosen_(index);
    } else if (page_ == Page::Gems) {
        setChooseIcon(index);
        scene.enterGemMainHero(index);
    } else if (page_ == Page::City || page_ == Page::HeroInfo) {
        scene.enterFightHeroInfo(index);
    }
}
