// A hero's stars on the shared screen: pearls lift him to the last step of his star.
#include "Classes/GameMain/Heroes/Growth/HeroStarUpStrategy.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"

namespace {

constexpr int firstPearl = 255, lastPearl = 259;

int64_t expOf(const Item& material) { return starExpOf(material.info); }

// No row counts as no stars.
int starsOf(const HeroStarTableData* row) { return row ? row->star : 0; }

std::vector<IStrengthLayer::Figure> figuresOf(const Hero& hero, const HeroStarTableData* preview) {
    static constexpr const char* names[] = {"PROPERTY_ATTACK", "PROPERTY_ARMOR", "PROPERTY_HP", "PROPERTY_SPEED"};
    // Without a preview both columns hold the same numbers.
    const std::array<int, 4> values = mainValuesOf(hero), after = preview ? mainValuesOf(hero, preview->id) : values;
    std::vector<IStrengthLayer::Figure> figures;
    for (size_t i = 0; i < std::size(names); ++i)
        figures.push_back({textOf(names[i]), std::to_string(values[i]), std::to_string(after[i])});
    return figures;
}

// addUUID collects pearls in selection, doHandler sends them together and onMessage judges the
// reply. draw works the screen out anew from the hero and the selection, so the class adds no
// state of its own to what the base holds.
class HeroStarUpStrategy : public IStrengthStrategy {
public:
    using IStrengthStrategy::IStrengthStrategy;

private:
    const Hero* target() const;
    void draw(bool rebuild) override;
    IStrengthLayer::Stop stopOf(const Hero&) const;
    void showFullStar(const Hero&);
    void showOutlook(const Hero&);
    int addUUID(int64_t uuid, int count, bool tip) override;
    void doHandler() override;
    void returnHandler() override;
    uint32_t replyId() const override { return STRUCT_NS_ROLE_HERO_UP_STAR::message_id_; }
    void onMessage(const NetworkMsg&) override;
};

}    // namespace

// ---- How it opens

std::unique_ptr<IStrengthStrategy> heroStarUpStrategy(int64_t hero, IStrengthLayer& screen) {
    return std::make_unique<HeroStarUpStrategy>(hero, screen);
}

// A page without a case here leads back to the hero list.
static StrengthReturn wayBackTo(GameMainLayerState page) {
    if (page == Page::HeroInfo) return StrengthReturn::LineUp;
    if (page == Page::HeroReplace) return StrengthReturn::Replacing;
    if (page == Page::Recruitment) return StrengthReturn::Tavern;
    if (page == Page::Assistant) return StrengthReturn::Assistants;
    return page == Page::Mansion ? StrengthReturn::Guards : StrengthReturn::HeroList;
}

void GameMainScene::enterHeroStarUpLayer(int64_t hero) {
    if (!serverAllows(Module::HeroStars)) return;
    // Read while m_nLayerState still names the page being left, before the strength screen opens.
    const StrengthReturn back = wayBackTo(m_nLayerState);
    if (auto* s = openStrengthScreen()) {
        s->setStrategy(heroStarUpStrategy(hero, *s));
        s->setReturnState(back);
    }
}

// ---- How it draws itself

const Hero* HeroStarUpStrategy::target() const {
    // Looked up at each call rather than kept, so a hero who has left the model since the screen
    // opened gives null and the callers stop.
    const Hero* hero = Role::self()->getHeroByUUID(uuid_);
    return hero && hero->row ? hero : nullptr;
}

void HeroStarUpStrategy::draw(bool rebuild) {
    const Hero* hero = target();
    if (!hero) return;
    // Asked first, because the steps below look for his place among the stars, which a hero of
    // this kind doesn't gain.
    if (!gainsStars(*hero->row)) return screen_.showStop(IStrengthLayer::Stop::NeverRises);
    const IStrengthLayer::Stop stop = stopOf(*hero);
    screen_.showStop(stop);
    // Both the highest star and a star that needs items end here, so no pearls are listed.
    if (stop != IStrengthLayer::Stop::None) return showFullStar(*hero);
    showOutlook(*hero);
    // Only a rebuild lists the stacks again; otherwise just the figures, stars and bar follow the
    // selection.
    if (rebuild) screen_.showItemInList(stacksOf(firstPearl, lastPearl), OverlayFor::Heroes);
}

// Why he takes no pearls now.
IStrengthLayer::Stop HeroStarUpStrategy::stopOf(const Hero& hero) const {
    using enum IStrengthLayer::Stop;
    // Measured without the selection, so pearls merely chosen don't stop the screen. A hero for
    // whom no row is found gets None.
    const HeroStarTableData* own = starPlaceOf(hero, hero.info.starExp).row;
    if (own && RoleAssist::isHeroStarFull(own->id, hero.row->rarity, hero.row->heroType)) return Highest;
    return own && needsStarItems(*own) ? NeedsStarItems : None;
}

void HeroStarUpStrategy::showFullStar(const Hero& hero) {
    const HeroStarTableData* own = starPlaceOf(hero, hero.info.starExp).row;
    screen_.showFigures(figuresOf(hero, nullptr));
    screen_.showPreview(false);
    screen_.setStarCount(starsOf(own));
    screen_.blinkStar(0, 0);
    screen_.showFullBar();
}

void HeroStarUpStrategy::showOutlook(const Hero& hero) {
    // Experience as it would be after feeding. Below, own is his place now and place the one he
    // would reach, and the screen shows the gap between them.
    const int64_t exp = hero.info.starExp + selection.sum(expOf);
    const HeroStarTableData* own = starPlaceOf(hero, hero.info.starExp).row;
    const StarPlace place = starPlaceOf(hero, exp);

    screen_.showFigures(figuresOf(hero, place.row));
    // Pearls that stay within his present step change only the bar: the preview appears once they
    // reach another row.
    screen_.showPreview(place.row != own, true);
    screen_.setStarCount(starsOf(place.row));
    screen_.blinkStar(starsOf(own), starsOf(place.row));
    if (place.isFull()) screen_.showFullBar();
    else screen_.showExp(place.gained, place.range);
}

// ---- What each tap does

int HeroStarUpStrategy::addUUID(int64_t uuid, int count, bool tip) {
    const Hero* hero = target();
    const Item* material = Role::self()->bag.getByUUID(uuid);
    if (!hero || !material) return 0;
    // The ceiling belongs to the star he has now, so the room below doesn't stretch into the next
    // one.
    const int64_t top =
        RoleAssist::getHeroMaxExpByQuality(starsOfRow(hero->info.heroStar), hero->row->rarity, hero->row->heroType);
    // The room takes off pearls already chosen: with top at 5000, 3200 earned and 1000 selected,
    // 800 is left to fill. With tip false no text is passed for a full star.
    return selection.addUseful({uuid, count}, top - hero->info.starExp - selection.sum(expOf), expOf(*material),
                               tip ? "HERO_UPSTAR_STAR_FULL" : nullptr);
}

void HeroStarUpStrategy::doHandler() {
    if (selection.empty()) toast("HERO_STARUP_NO_MATERIAL");
    else screen_.request(STRUCT_NC_ROLE_HERO_UP_STAR{uuid_, selection.counts()}, {.wait = true, .once = true});
}

void HeroStarUpStrategy::returnHandler() {
    constexpr int heroTab = 0, plainTavern = 1, guards = 3;
    GameMainScene& scene = mainScene();
    switch (screen_.returnState()) {
        case StrengthReturn::LineUp: scene.enterFightHeroInfo(uuid_, 0); break;
        case StrengthReturn::HeroList: scene.selectBag(heroTab, true); break;
        case StrengthReturn::Tavern: scene.enterZhaoxianLayer(plainTavern); break;
        case StrengthReturn::Replacing: calls::returnToLineUp(); break;    // that list is gone by now
        case StrengthReturn::Assistants: scene.enterHeroAssistantLayer(0); break;
        case StrengthReturn::Guards: scene.enterMasterhouseLayer(guards); break;
        // Any other state is only logged, and no page is opened.
        default: logError("heroes", "the screen of stars has no way back"); break;
    }
}

// ---- What the reply does

void HeroStarUpStrategy::onMessage(const NetworkMsg& msg) {
    STRUCT_NS_ROLE_HERO_UP_STAR r;
    // A message that can't be read stops here before its result is used, and the hero is looked up
    // again as he may be gone by now.
    if (!msg.read(r) || !starsWereFed(r.result) || !target()) return;
    // heroStar names a row of the star table, not a number of stars, so a new step within the same
    // star also differs from record_ and plays the sound; the toast is for pearls that changed no
    // row.
    if (target()->info.heroStar == record_.heroStar) toast("HERO_UPSTAR_SUCCEED");
    else Sound::playSound("Sound/itemlevelup.ogg");
}

// Codes 1 to 4 have their own texts; 5 to 255 share an entry without one.
bool starsWereFed(int result) {
    return passed(result, {{1, "HERO_UPSTAR_HERO_NOT_FOUND"},
                           {2, "HERO_UPSTAR_STAR_FULL"},
                           {3, "HERO_UPSTAR_HERO_FIGHT"},
                           {4, "HERO_UP_STAR_RESULT_HERO_ADD"},
                           {5, 255, nullptr}});
}
