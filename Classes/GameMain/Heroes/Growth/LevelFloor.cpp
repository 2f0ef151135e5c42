// The floor on which scrolls and books raise a hero's level, up to the player's own.
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/kit.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewProgressTimer.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"
#include "protocol/hero.h"

namespace {

// The experience that one hero's levels take.
struct LevelCurve {
    // A reference into the hero table. The curve is built on the stack wherever it is needed and
    // isn't kept. Rarity and type together select the thresholds.
    const HeroTableData& hero;

    int levelAt(int exp) const { return RoleAssist::getLevelByExp(exp, hero.rarity, hero.heroType); }
    int64_t begin(int level) const { return RoleAssist::getBeginExpByLevel(level, hero.rarity, hero.heroType); }
    // What it takes to get from the start of this level to the start of the next. If level 5
    // begins at 400 and level 6 at 600, the span is 200.
    int64_t span(int level) const { return begin(level + 1) - begin(level); }
    // The fill of the bar within the present level. With a level from 400 to 600, 450 gives 25.
    // The top level reads as full, and an empty span gives 0 instead of dividing by zero.
    float percentAt(int exp) const {
        const int level = levelAt(exp);
        if (level >= topHeroLevel()) return 100;
        return span(level) > 0 ? std::clamp(100 * float(exp - begin(level)) / float(span(level)), 0.f, 100.f) : 0;
    }
};

int held(int itemId) { return Role::self()->GetItemCountByItemId(itemId); }
int playerLevel() { return Role::self()->GetRoleValue(RV_LEVEL); }

}    // namespace

// Draws a hero's level and values, asks the server to raise him, and plays the rise. refresh()
// draws the model as it stands. A reply that brings levels doesn't redraw at once: levelled() puts
// the bar back to the old state and lets it run, lvUpCallBack() counts the levels up lap by lap,
// and the last lap calls refresh() and grown().
class HeroLevelFloor : public Screen<HeroLevelFloor>, public GrowthFloor {
public:
    static void describe(Spec& s) {
        s.click("BtnLvUPAClick", &Self::addHeroLevelByLevel, "BtnLvUPA", 1)
            .click("BtnLvUPBClick", &Self::addHeroLevelByLevel, "BtnLvUPB", 5)
            .clickEach("expItem%dBtnClick", 0, 2, &Self::tellOfItem)
            .reply(&Self::levelled);
    }
    void setShowByUUID(int64_t uuid) override;

private:
    void loaded() override;
    void refresh();
    void showLevel(const LevelCurve&, int level, int64_t exp);
    void tellOfItem(int index) { tellWhereToGet(expItems[index], hero_.uuid); }
    void addHeroLevelByLevel(int levels);
    void levelled(const STRUCT_NCS_ROLE_HERO_LEVELUP_RTN&);
    void lvUpCallBack();

    // shownLevel_ is the level on the label, which trails the model during the run. targetExp_ is
    // the experience the run ends at.
    int shownLevel_ = 0, targetExp_ = 0;    // while the bar runs
    Ref<NewProgressTimer> bar_;
    BIND(Sprite, exp)
    BIND(Label, HeroLevel, ExpInfo, HeroAttack, HeroDefend, HeroHp, HeroSpeed)
    BoundList<Sprite> icon_{*this, "expItem%d_icon", 0, 2};
    BoundList<Label> name_{*this, "expItem%d_name", 0, 2}, count_{*this, "expItem%d_num", 0, 2};
};
SCREEN(HeroLevelFloor)

void HeroLevelFloor::loaded() {
    bar_ = NewProgressTimer::inPlaceOf(*exp);
    // Set once the bar exists. It is called as the bar completes a lap, which stands for one
    // level.
    bar_->lapCallback = {this, &Self::lvUpCallBack};
}

void HeroLevelFloor::setShowByUUID(int64_t uuid) {
    hero_ = uuid;
    refresh();
}

void HeroLevelFloor::refresh() {
    if (!hero()) return;
    const LevelCurve curve{*hero()->row};
    const int own = hero()->info.exp;
    showLevel(curve, curve.levelAt(own), own);
    bar_->jumpTo(curve.percentAt(own));

    const auto [attack, armor, hp, speed] = mainValuesOf(*hero());
    HeroAttack->setString("%d", attack);
    HeroDefend->setString("%d", armor);
    HeroHp->setString("%d", hp);
    HeroSpeed->setString("%d", speed);
    for (int i = 0; i < icon_.size(); ++i) {
        // A slot whose icon can't be set is skipped, as its item row may be missing and the name
        // is read from it.
        if (!initItemIconWithID(*icon_[i], expItems[i])) continue;
        name_[i]->setString(ItemTableData::getById(expItems[i])->name);
        count_[i]->setString("%d", held(expItems[i]));
    }
}

// total is all the experience he has, not the part within the level. The start of the level is
// taken off here, so 450 in a level from 400 to 600 is passed on as 50 of 200.
void HeroLevelFloor::showLevel(const LevelCurve& curve, int level, int64_t total) {
    shownLevel_ = level;
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", level));
    ExpInfo->setString(expText(level, total - curve.begin(level), curve.span(level)));
}

void HeroLevelFloor::addHeroLevelByLevel(int levels) {
    if (!hero()) return;
    const LevelCurve curve{*hero()->row};
    const int own = hero()->info.exp, level = curve.levelAt(own);
    // The first condition that fits decides the hint: the highest level there is, then the
    // player's own level, then having none of the items, which also opens the mall.
    if (level >= topHeroLevel()) {
        toast("HERO_NOT_ENOUGH_LEVEL");
    } else if (level >= playerLevel()) {
        toast("HERO_ENOUGH_LEVEL");
    } else if (std::ranges::all_of(expItems, [](int item) { return held(item) <= 0; })) {
        toast("HERO_LVUP_NOT_ENOUGH_TUFEILING");
        offerInMall(MallRow::ExpItem);
    } else if (const int64_t need = curve.begin(std::min(level + levels, playerLevel())) - own; need > 0) {
        request(STRUCT_NCS_ROLE_HERO_LEVELUP{hero_.uuid, expItemsFor(need, held)}, {.wait = true, .once = true});
    }
}

void HeroLevelFloor::levelled(const STRUCT_NCS_ROLE_HERO_LEVELUP_RTN& r) {
    // Replies for another hero are dropped, since the floor may have moved on to a different one
    // meanwhile.
    if (!hero() || r.heroUuid != hero_.uuid) return;
    const LevelCurve curve{*hero()->row};
    const int from = curve.levelAt(r.expBefore), to = curve.levelAt(r.expAfter);
    broadcast(heroGrown, hero_.uuid);
    // Without a new level there is no run to wait for, so the gain is told in a toast and grown()
    // is called straight away.
    if (to <= from) {
        toast("HERO_EXP_WITHOUT_LEVEL", minus(r.expAfter, r.expBefore));
        refresh();
        grown();
        return;
    }
    targetExp_ = r.expAfter;
    // The model already has the new experience, so the old state is drawn from the reply first, to
    // give the bar a place to start from.
    showLevel(curve, from, r.expBefore);
    bar_->jumpTo(curve.percentAt(r.expBefore));
    bar_->targetPercent = curve.percentAt(r.expAfter);
    // One lap for each level gained. From 90 percent of level 12 to 30 percent of level 14 makes
    // two laps and a stop at 30.
    bar_->pendingLaps = to - from;
    rises();
}

void HeroLevelFloor::lvUpCallBack() {
    constexpr int bondLevels[] = {15, 30};
    if (!hero() || !isShown()) return;
    Sound::playSound("Sound/tufei_levelup.ogg");
    const LevelCurve curve{*hero()->row};
    // The label climbs one level per lap but not above the player's. Once there, it shows the
    // experience one short of the next level, such as 199 of 200.
    if (shownLevel_ < playerLevel()) showLevel(curve, shownLevel_ + 1, targetExp_);
    else showLevel(curve, playerLevel(), curve.begin(playerLevel() + 1) - 1);
    // Asked after showLevel(), so shownLevel_ is the level just reached, and the tip comes as the
    // label turns to 15 or 30.
    if (std::ranges::count(bondLevels, shownLevel_)) mainScene().popTipsAfterUnlockRelation();
    if (bar_->pendingLaps > 0) return;
    // Read before refresh(), which moves the bar to its end. After the last lap the bar is set to
    // 0 and runs up to this remainder.
    const float rest = bar_->targetPercent;
    refresh();
    bar_->jumpTo(0);
    bar_->targetPercent = rest;
    grown();
}
