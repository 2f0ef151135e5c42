/*
 * Draws the changing parts of a duel: the HP bar, the heads of a team and the marks of a series.
 * The bar is three timers on top of each other, red, yellow and green, which move together and
 * vanish one by one as the HP fall. setFlipX() has to make them first, then initMaxHp() sets the
 * maximum against which moveTo() measures. The heads are reused from team to team, so setting a
 * hero first clears the marks of the one before.
 */
#include "Classes/FightPVP/PvpBattleCells.h"

#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Timeline.h"

SCREEN(PvpBattleBlood)
SCREEN(PvpBattleHero)
SCREEN(PvpBattleHeroList)
SCREEN(PvpBattle_PeakCCB)

// ---- The bar

constexpr float third = 1.f / 3, fullest = 0.999f, barMoves = 0.5f;

// Each third of the bar covers a different span of HP: the upper one 50 to 100 percent, the middle
// one 17 to 50, the lowest 0 to 17. So 75 of 100 HP fill 0.83 of the bar, and 10 of 100 still fill
// about 0.2. A maximum of 0 counts as empty.
float PvpBattleBlood::getHpPercent(int hp, int maxHp) {
    const float left = maxHp > 0 ? float(hp) / float(maxHp) : 0;
    if (left > 0.5f) return std::min(2 * third + (left - 0.5f) * 2 / 3, fullest);
    if (left > 0.17f) return third + (left - 0.17f) / 0.33f / 3;
    return left / 0.17f / 3;
}

void PvpBattleBlood::setFlipX(bool mirrored) {
    constexpr int lowestZ = -100;
    // The background goes one below the bars, which take -100 to -98, so everything lies under
    // children with ordinary order.
    spBg->setZOrder(lowestZ - 1);
    for (int i = 0; Sprite * picture : {&*spRed, &*spYellow, &*spGreen}) {
        picture->setFlipX(mirrored);
        ProgressTimer* bar = ProgressTimer::create(picture);
        bar->setType(ProgressTimer::Bar);
        bar->setBarChangeRate({1, 0});
        // The bar shrinks towards its midpoint: the left end, or the right end when mirrored.
        bar->setMidpoint({mirrored ? 1.f : 0.f, 0});
        bar->setPercentage(fullest * 100);
        bar->setAnchorPoint({0, 0});
        bar->setPosition(picture->getPosition());
        addChild(bar, lowestZ + i);
        // From here on the timer draws the picture, and the original would show as a second, full
        // bar.
        picture->removeFromParent();
        bars_[i++] = bar;
    }
}

void PvpBattleBlood::initMaxHp(int maxHp, int hp) {
    maxHp_ = maxHp;
    const float share = getHpPercent(hp, maxHp);
    for (int i = 0; i < 3 && bars_[i]; ++i) {
        // A move still running would overwrite the new fighter's value.
        bars_[i]->stopAllActions();
        bars_[i]->setPercentage(share * 100);
        // All three bars get the same length, and the topmost visible one gives the colour: green
        // above two thirds, yellow above one third. Red is always on.
        bars_[i]->setVisible(i == 0 || share > float(i) * third);
    }
}

void PvpBattleBlood::moveTo(int hp) {
    for (int i = 0; i < 3 && bars_[i]; ++i) scaleBlood(*bars_[i], getHpPercent(hp, maxHp_), float(i) * third);
}

// A colour goes when it reaches its threshold, and comes back once it has risen above it.
void PvpBattleBlood::scaleBlood(ProgressTimer& bar, float share, float threshold) {
    using stage::ProgressTo;
    bar.stopAllActions();
    if (share > threshold) {
        bar.runAction(Sequence::create({ProgressTo::create(barMoves, share * 100), stage::Show::create()}));
    } else if (bar.isVisible()) {
        const float now = bar.getPercentage() / 100;
        // Takes only the part of the time that this stretch deserves, so that all colours shrink
        // at one speed. From 0.9 to 0.5, green has 0.233 of 0.4 to go before it hides, about 0.29
        // s of the 0.5 s. The divisor can't be 0 there, since share is at most the threshold and
        // now lies above it.
        const float seconds = now > threshold ? barMoves * (now - threshold) / (now - share) : 0;
        bar.runAction(Sequence::create({ProgressTo::create(seconds, threshold * 100), stage::Hide::create()}));
    }
}

// ---- The heads

void PvpBattleHero::setHeroData(int heroId) {
    // Also undoes the grey tint and the pointer of the hero shown here before. An unknown id keeps
    // the old picture.
    setDead(false);
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) spIcon->initWithFile(hero->headIcon);
}

void PvpBattleHero::setDead(bool dead) {
    const Color tint = dead ? Color{128, 128, 128} : white;
    spDefeated->setVisible(dead);
    spIcon->setColor(tint);
    spBgImage->setColor(tint);
    // Takes the pointer away whether dead is true or false, so setCurrent(true) has to come after
    // this call.
    setCurrent(false);
}

void PvpBattleHero::setCurrent(bool current) {
    spPointer->setVisible(current);
    setScale(current ? 1 : 0.9f);
}

void PvpBattleHeroList::setHeroes(const std::vector<int>& heroIds) {
    for (int i = 0; i < heads.size(); ++i) {
        const bool filled = size_t(i) < heroIds.size();
        heads[i]->setVisible(filled);
        if (filled) heads[i]->setHeroData(heroIds[size_t(i)]);
    }
    // Has to follow the loop, because setHeroData() clears the pointer.
    setHeroCurrent(0);
}

void PvpBattleHeroList::setHeroCurrent(int place) {
    if (place < 0 || place >= heads.size()) return;
    for (int i = 0; i < heads.size(); ++i) heads[i]->setCurrent(i == place);
}

// ---- The bouts

void PvpBattle_PeakCCB::setData(std::optional<bool> won) {
    NodeING->setVisible(!won);
    NodeWin->setVisible(won == true);
    NodeLose->setVisible(won == false);
}

void PvpBattle_PeakCCB::reveal(bool won) {
    stage::TimelinePlayer* player = stage::timelineOf(this);
    // Without a timeline no completion would ever come, so the result is shown at once.
    if (!player) return setData(won);
    // The mark stays undecided while the animation runs, and its completion sets the result.
    setData({});
    player->setCompletion({this, [won](PvpBattle_PeakCCB* mark) { mark->setData(won); }});
    player->run("idle");
}
