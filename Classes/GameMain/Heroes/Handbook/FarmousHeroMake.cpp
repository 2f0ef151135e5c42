// Two questions of the handbook: whether to make a hero of his tokens and of souls, and whether to dismiss one.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Handbook/handbook.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/hero.h"

namespace {

// Who it is about: a member of either dialog.
struct HeroFace {
    // Takes the dialog by reference and binds its widgets by name, so both dialogs need widgets
    // with these same four names.
    explicit HeroFace(ScreenCore& dialog) : dialog(dialog) {}
    void show(const HeroTableData& hero) {
        heropro->initWithFile(HeroJobManager::getHeroJobIcon(hero.id));
        heroname->setString(hero.name);
        heroname->setColor(getItemColorByItemId(hero.id, 1));
        initItemIconWithID(*heroicon, hero.id);
        zizhi->setString("%d", hero.aptitude);
    }

    // Stands ahead of the bound widgets because their initialisers use it, and members are
    // initialised in the order of declaration.
    ScreenCore& dialog;
    Bound<Sprite> heroicon{dialog, "heroicon"}, heropro{dialog, "heropro"};
    Bound<Label> heroname{dialog, "heroname"}, zizhi{dialog, "zizhi"};
};

}    // namespace

class FarmousHeroMake : public Screen<FarmousHeroMake, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("ok", &Self::make).click("close", &Self::close).click("cancel", &Self::close); }
    void show(int heroId);

private:
    // Tests the price that show() stored rather than working it out again, so show() must have run
    // first. The dialog stays up after the request, and made() closes it once the server has
    // agreed.
    void make() {
        if (holds(RV_HERO_SOULS, souls_, "HERO_MAKE_NEEDS_SOULS")) mainScene().NCHeroMake(heroId_);
    }
    void close() { dismiss(); }

    int heroId_ = 0, souls_ = 0;
    HeroFace face_{*this};
    BIND(Label, jianghun, xinwu)
};
SCREEN(FarmousHeroMake)

class FarmousHeroResolve : public Screen<FarmousHeroResolve, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("ok", &Self::resolve).click("close", &Self::close).click("cancel", &Self::close); }
    void show(int64_t hero);
    // Read by resolved() when the reply comes, before it dismisses the dialog.
    const handbook::Remains& remains() const { return remains_; }

private:
    void resolve() { mainScene().NCHeroResolve(hero_); }
    void close() { dismiss(); }

    int64_t hero_ = 0;
    handbook::Remains remains_;
    HeroFace face_{*this};
    BIND(Label, jianghun, tufeiling, pangxiongmao)
};
SCREEN(FarmousHeroResolve)

// ---- Opening and drawing

void GameMainScene::enterFarmousHeroMake(int heroId) {
    // An id without a row must be turned back here, since show() dereferences the row without a
    // test.
    if (!HeroTableData::getById(heroId)) return;
    if (auto* s = showLocked<FarmousHeroMake>(2, 1008)) s->show(heroId);
}

void GameMainScene::enterFarmousHeroResolve(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // Both tests are needed: show() dereferences the hero as well as his row.
    if (!hero || !hero->row) return;
    if (auto* s = showLocked<FarmousHeroResolve>(2, 1009)) s->show(uuid);
}

void FarmousHeroMake::show(int heroId) {
    heroId_ = heroId;
    const HeroTableData& hero = *HeroTableData::getById(heroId);
    face_.show(hero);
    // The price depends on the tokens held at this moment, so a dialog left open after that number
    // changes would show an old price.
    const int held = Role::self()->GetItemCountByItemId(hero.tokenItem);
    const handbook::MakePrice price = handbook::makePrice(hero, held);
    // Three tokens held of ten needed read "3/10"; a price that needs none shows dashes instead of
    // "3/0".
    xinwu->setString(price.needed ? format("%d/%d", held, price.needed) : "----");
    souls_ = price.souls;
    jianghun->setString("%d/%d", Role::self()->GetRoleValue(RV_HERO_SOULS), souls_);
}

void FarmousHeroResolve::show(int64_t uuid) {
    hero_ = uuid;
    const Hero& hero = *Role::self()->getHeroByUUID(uuid);
    // Worked out while the hero can still be looked up, and kept so that the reply can show what
    // came back without him.
    remains_ = handbook::remainsOf(*hero.row, hero.info.level, hero.info.starExp);
    face_.show(*hero.row);
    jianghun->setString("%d", remains_.souls);
    // The dash means that the number is not known, which differs from a known zero, shown as "0".
    tufeiling->setString(remains_.knowsScrolls ? format("%d", remains_.scrolls) : "-");
    pangxiongmao->setString("%d", remains_.pearls);
}

// ---- Replies

static void made(const STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE& r) {
    // After a refusal nothing below runs, so the dialog stays open with its price.
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    closeIfShown<FarmousHeroMake>();    // its price has changed
    refreshHandbookList();
    mainScene().enterPaintLayer(r.heroId, false, false);
}

static void resolved(const STRUCT_NS_ROLE_HERO_MAKE_TO_USE& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    handbook::Remains remains;
    if (auto* s = shownScreen<FarmousHeroResolve>()) {
        // Copied before the dismissal, because the figures belong to the dialog. If it is no
        // longer shown, the reply goes on with a fresh Remains.
        remains = s->remains();
        ::dismiss(*s);
    }
    refreshHandbookList();
    const auto fly = [](DROP_TYPE kind, int item) {
        mainScene().flyAnimation_RewardItem({.kind = uint8_t(int(kind)), .id = item}, {240, 400});
    };
    // Souls fly after each success, the other two only if some came back. One icon stands for any
    // number: three scrolls still fly as one.
    fly(DropKind::HeroSouls, 0);
    if (remains.scrolls > 0) fly(DropKind::Item, handbook::returnedScroll);
    if (remains.pearls > 0) fly(DropKind::Item, handbook::returnedPearl);
    Sound::playSound("Sound/heroresoulve.ogg");
}

static const SceneRows shown{made, resolved};
