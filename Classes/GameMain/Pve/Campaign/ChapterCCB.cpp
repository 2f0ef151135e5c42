/*
 * Builds a chapter's map from its table row and layout, then paints the player's progress onto it.
 * loadChapterMap() has to run first: loading the layout hands its nodes to onAssignMember(), which
 * gathers the city buttons, and addBanners() pairs these by index with the chapter's campaigns.
 * That index then links button, campaign and banner everywhere else. refresh() can be called again
 * whenever progress changes, as it sets the state anew on the existing nodes. The two small
 * screens placed at a city, its banner and its heroes, are here too.
 */
#include "Classes/GameMain/Pve/Campaign/ChapterCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Particles.h"

class CityBanner : public Screen<CityBanner> {
public:
    void show(int campaign, bool elite);

private:
    void loaded() override { bob(*boxTip); }

    BIND(Node, normalBanner, eliteBanner, boxTip)
    BIND(Label, cityName)
    BoundList<Node> star{*this, "star", 3}, noStar{*this, "noStar", 3};
};
SCREEN(CityBanner)

// The one or two heroes who can be won in a city.
class PveChapDropHeroCCB : public Screen<PveChapDropHeroCCB> {
public:
    // The buttons of a pair share showHero() and differ in the index they pass. The single hero's
    // button has its own handler because one hero leads elsewhere.
    static void describe(Spec& s) {
        s.click("Hero1BtnClick", &Self::Hero1BtnClick, "Hero1Btn")
            .click("Hero2ABtnClick", &Self::showHero, "Hero2ABtn", 0)
            .click("Hero2BBtnClick", &Self::showHero, "Hero2BBtn", 1);
    }
    void setHeroData(const std::vector<int>& heroIds);

private:
    void Hero1BtnClick();
    void showHero(int place);

    std::vector<int> heroIds_;
    BIND(Node, Node1, Node2)
    BIND(Sprite, IMGHero1, IMGHero2_A, IMGHero2_B)
};
SCREEN(PveChapDropHeroCCB)

SCREEN(ChapterCCB)

void ChapterCCB::describe(Spec& s) { s.hear(sexChanged, &Self::loadRider); }

// City buttons share one name, so they are gathered here as they come. A node of an unexpected
// type is passed over, and every node still goes on to Screen for the usual binding.
bool ChapterCCB::onAssignMember(const std::string& name, Node* node) {
    if (auto* picture = name == "spBG" ? dynamic_cast<Sprite*>(node) : nullptr) adoptBackground(*picture);
    if (auto* button = name == "miCity" ? dynamic_cast<MenuItemImage*>(node) : nullptr) addCity(*button);
    return Screen::onAssignMember(name, node);
}

void playChapterMusic(int chapter) {
    // Chapters other than 1 and 2 share the third track. In chapter 1 nothing is started while
    // RV_GUIDE is 0 or less.
    if (chapter == 2) Sound::playMusic("Sound/pve_zhangjie_2.ogg", true);
    else if (chapter != 1) Sound::playMusic("Sound/pve_zhangjie_3.ogg", true);
    else if (Role::self()->GetRoleValue(RV_GUIDE) > 0) Sound::playMusic("Sound/pve_zhangjie_1.ogg", true);
}

static void decorate(Node& map, const PveChapterTableData& row) {
    for (const spineData& figure : row.animations) {
        // The figure hangs on a plain node that carries the position, so addFigure() needs to know
        // nothing about the map.
        Node* place = Node::create();
        place->setPosition(float(figure.x), float(figure.y));
        addFigure(*place, figure.animation);
        map.addChild(place);
    }
    for (const particleData& cloud : row.particles)
        if (auto* particles = stage::ParticleSystem::create(cloud.file)) {
            particles->setPosition(float(cloud.x), float(cloud.y));
            particles->setAutoRemoveOnFinish(true);
            map.addChild(particles);
        }
}

ChapterCCB* ChapterCCB::loadChapterMap(int chapter, bool elite) {
    constexpr int glow = 210;
    const PveChapterTableData* row = PveChapterTableData::getById(chapter);
    if (!row) {
        logError("map", "PveChapterTableData not found id:%d", chapter);
        return nullptr;
    }
    ChapterCCB* map = createInstance();
    map->chapter_ = chapter;
    map->elite_ = elite;
    // Comes before the steps below, which need the city buttons and the bound nodes of the layout.
    map->initWithXml(row->mapFile);
    decorate(*map, *row);
    map->addBanners();
    if (!elite) map->stories->setChapter(chapter);
    addFigure(*map->newestGlow, glow);
    playChapterMusic(chapter);
    return map;
}

void ChapterCCB::addBanners() {
    campaigns_ = campaignsOf(chapter_);
    // Campaigns beyond the number of city buttons are cut off, so each index in the loop has a
    // button: 12 campaigns on a map with 10 buttons leave 10.
    if (int(campaigns_.size()) > cityCount()) campaigns_.resize(size_t(cityCount()));
    for (int city = 0; city < int(campaigns_.size()); ++city) {
        const MenuItem& button = *cityButton(city);
        CityBanner* banner = CityBanner::createInstance();
        // Half the height down from the button's position: for a button centred at y 200 and 80
        // high, the banner sits at 160, on its lower edge.
        banner->setPosition(button.getPosition() - Point{0, button.getContentSize().height / 2});
        addChild(banner, 2);
        banners_.push_back(banner);

        const std::vector<int>& heroes = PveCampaignTableData::getById(campaignAt(city))->heroDrops;
        // Elite maps show no heroes to win.
        if (elite_ || heroes.empty()) continue;
        auto* cell = PveChapDropHeroCCB::getOneInstance();
        cell->setHeroData(heroes);
        cell->setPosition(button.getPosition() + Point{54, 5});
        // The campaign's id doubles as the tag, by which refresh() finds out whether the city is
        // clear.
        addChild(cell, 3, campaignAt(city));
        heroesToWin_.push_back(cell);
    }
}

Point ChapterCCB::bannerInWorld(int city) const {
    // The cast turns a negative city into a huge index, so one comparison covers both ends.
    // Without a banner the hero's position serves instead.
    const Node* banner = size_t(city) < banners_.size() ? banners_[size_t(city)].get() : nullptr;
    return convertToWorldSpace(banner ? banner->getPosition() : getHeroPosition());
}

// 0 means that the city has no campaign.
int ChapterCCB::campaignAt(int city) const { return size_t(city) < campaigns_.size() ? campaigns_[size_t(city)] : 0; }

// ---- How it draws itself

void ChapterCCB::refresh() {
    const int newest = newestGate(elite_).campaign;
    // Hidden first and shown again only if the newest campaign is among this map's cities, so a
    // finished or unopened chapter has no glow.
    newestGlow->setVisible(false);
    for (int city = 0; city < int(banners_.size()); ++city) {
        const int campaign = campaignAt(city);
        if (CityBanner* banner = banners_[size_t(city)].get()) banner->show(campaign, elite_);
        if (isCampaignClear(campaign)) colorCity(city);
        if (campaign != newest) continue;
        newestGlow->setVisible(true);
        newestGlow->setPosition(cityButton(city)->getPosition());
    }
    // A hero's cell disappears once its city is clear.
    for (const auto& cell : heroesToWin_)
        if (cell) cell->setVisible(!isCampaignClear(cell->getTag()));
    stories->refresh();
    loadRider();
    if (showsStarRank()) record->setData();
    showCompanion(state() != State::Riding);
}

void ChapterCCB::markNewCity(int city) {
    const MenuItem* button = cityButton(city);
    // A city without a button clears the mark, and newCity_ goes back to -1.
    newCity_ = button ? city : -1;
    newMark->setVisible(button);
    // Otherwise a second call would start another bobbing on top of the one still running.
    newMark->stopAllActions();
    if (!button) return;
    colorCity(city);
    newMark->setPosition(button->getPosition() + Point{0, 30});
    bob(*newMark);
}

void ChapterCCB::showCompanion(bool on) {
    record->setPosition(getHeroPosition() + Point{0, 160});
    const bool was = record->isVisible();
    record->setVisible(on && showsStarRank());
    // Fades in only when going from hidden to visible, so that repeated refreshes don't make it
    // blink.
    if (was || !record->isVisible()) return;
    // Opacity has to cascade, or the children would appear at once while their parent fades.
    setEnableRecursiveCascading(&*record, true);
    record->setOpacity(0);
    record->runAction(FadeIn::create(1.05f));
}

void CityBanner::show(int campaign, bool elite) {
    cityName->setString(PveCampaignTableData::getById(campaign)->name);
    normalBanner->setVisible(!elite);
    eliteBanner->setVisible(elite);
    boxTip->setVisible(!elite && Role::self()->isChapterRedPoint(campaign));
    const int rating = cityRating(campaign, elite);
    // A rating of 2 shows two stars and one empty place. At 0 neither kind shows, so an unrated
    // city has no row at all.
    for (int i = 0; i < star.size(); ++i) {
        star[i]->setVisible(i < rating);
        noStar[i]->setVisible(rating > 0 && i >= rating);
    }
}

void PveChapDropHeroCCB::setHeroData(const std::vector<int>& heroIds) {
    if (heroIds.empty()) return;
    heroIds_ = heroIds;
    // One hero uses Node1, several use Node2, which has room for the first two. A hero missing
    // from the table leaves the pictures as they are.
    Node1->setVisible(heroIds.size() == 1);
    Node2->setVisible(heroIds.size() > 1);
    if (!HeroTableData::getById(heroIds[0])) return;
    if (heroIds.size() == 1) {
        initHeroIconAndQuiltlyWithID(nullptr, &*IMGHero1, heroIds[0]);
    } else if (HeroTableData::getById(heroIds[1])) {
        initHeroIconAndQuiltlyWithID(nullptr, &*IMGHero2_A, heroIds[0]);
        initHeroIconAndQuiltlyWithID(nullptr, &*IMGHero2_B, heroIds[1]);
    }
}

// ---- What each tap does

void PveChapDropHeroCCB::Hero1BtnClick() {
    constexpr int forFirstRecharge = 3030201;
    // This hero opens the first recharge page instead of a painting. In a pair the same hero opens
    // the painting, as those buttons call showHero() directly.
    if (!heroIds_.empty() && heroIds_.front() == forFirstRecharge) mainScene().enterFirstRechargeLayer();
    else showHero(0);
}

void PveChapDropHeroCCB::showHero(int place) {
    // The check also covers a tap before any heroes were set.
    if (size_t(place) < heroIds_.size()) mainScene().enterPaintLayer(heroIds_[size_t(place)], true, false);
}
