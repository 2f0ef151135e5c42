// A hero's page in the handbook, through which the player turns. Gifts make an activated hero love him: a finger that stays on
// one gives ever more of it.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/Heroes/Handbook/handbook.h"
#include "Classes/GameMain/Heroes/Handbook/panels.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Heroes/HeroHeader.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "base/Whole.h"
#include "protocol/MessageId.h"
#include "protocol/handbook.h"
#include "protocol/hero.h"
#include "protocol/timehero.h"

// Where the page was opened, and so where it leads back to.
namespace {

// Callers pass these as plain numbers: a handbook cell opens the page with 0, which is List. A
// value put in between would shift the ones after it and lead those callers' players back to the
// wrong place.
enum From {
    List,
    HeroExchange,
    TimeHero,
    Mall,
    SevenDays,
    StepHero,
    RechargeRebate,
    RechargeDays,
    Celebration,
    Recommendation = 11,
    Holiday,
    DailyRebate
};

}    // namespace

// The page draws one hero at a time through show, and from_ decides what he offers: gifts, making,
// letting go and swiping belong to List, the arrows to List and Recommendation. Feeding is a loop
// through the server: ccTouchBegan calls useItem, its request is answered in fed, and fed calls
// useItem again after a pause. The loop goes on while itemInUse_ is set, so clearing that field is
// the way to end it.
class FarmousHeroDetail : public Screen<FarmousHeroDetail> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::leave, "close")
            .click("commentBtnClick", &Self::openComments)
            .click("pagePreClick", &Self::turnPage, "pagePre", -1)
            .click("pageNextClick", &Self::turnPage, "pageNext", 1)
            .click("heroTypeRelationClick", &Self::showTypes, "HeroProIcon")
            .click("HeroDetailClick", &Self::openInfo)
            .click("makeClick", &Self::make, "makeBtn")
            .click("dismissClick", &Self::letGo, "dismissBtn")
            .reply(&Self::fed)
            .reply(&Self::titleWon)
            .reply(&Self::heroesChanged<STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE>)
            .reply(&Self::heroesChanged<STRUCT_NS_ROLE_HERO_MAKE_TO_USE>);
    }
    void open(int heroId, int from, std::vector<int> pages);

private:
    static constexpr int gifts = 3, values = 4;

    void loaded() override;
    void showMaking();
    void show(int heroId);
    void showFigure(const HeroTableData&);
    void setLoveData();
    void showGift(int place, int itemId);

    void leave();
    void openComments() { mainScene().enterFightComment(heroId_); }
    void openInfo() { mainScene().enterFightHeroInfoLayer(heroId_, 1); }
    void make() { mainScene().enterFarmousHeroMake(heroId_); }
    void letGo();
    void showTypes() { heroTypeRelation->setVisible(!heroTypeRelation->isVisible()); }
    int pageAt(int by) const;    // a hero; 0: there is none
    void turnPage(int by);

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;
    int giftUnder(Point) const;    // an item; 0: none

    void useItem();
    void fadeGain(float seconds);
    void hideLevelUp() { NodeLoveUP->setVisible(false); }
    void fed(const STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN&);
    bool titleWon(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN&);
    // Both buttons depend on what the bag holds, so they are worked out again after either reply.
    template<class Reply> bool heroesChanged(const Reply&) {    // the dialog shows the answer
        showMaking();
        return false;
    }

    int heroId_ = 0, from_ = List, loveLevel_ = 0;
    std::vector<int> pages_, gifts_;
    // The showcase figure on display, by which showFigure knows whether it must build another.
    int shownFigure_ = 0;
    int itemInUse_ = 0, useCount_ = 1;    // the gift on which a finger lies, and how many the next request gives
    bool swiping_ = false, tapping_ = false, fromGuessingGame_ = false;
    Gauge bar_;
    Weak<stage::SkeletonNode> sparks_;

    HeroPortrait portrait_{*this, "heroSpine"};
    BIND(Node, heroTypeRelation, NodeHeroQ, NodeSpineQZIcon, pageNext, pagePre, NodeGift, NodeSkills)
    BIND(Node, NodeSpine_love, NodeLoveUP, slipBg, figureBg, makeBtn, dismissBtn)
    BIND(FamousHeroDetail2, skills)
    BIND(Sprite, LoveEXPProgress)
    BIND(Label, LoveEXPNum, LoveLevel, lblAddLove, LoveTitle, lblLoveAdd)
    Bound<Label> value_[values]{{*this, "HeroAttack"}, {*this, "HeroDefend"}, {*this, "HeroHp"}, {*this, "HeroSpeed"}};
    BoundList<Sprite> giftIcon_{*this, "Item%d_icon", 1, gifts};
    BoundList<Label> giftName_{*this, "Item%d_name", 1, gifts}, giftCount_{*this, "Item%d_num", 1, gifts};
};
SCREEN(FarmousHeroDetail)

// ---- Opening

static void openPage(GameMainScene& scene, int heroId, int from, const std::vector<int>& pages) {
    // An unknown hero opens nothing, and the present page stays.
    if (!HeroTableData::getById(heroId)) return;
    if (auto* s = scene.page<FarmousHeroDetail>()) {
        s->open(heroId, from, pages);
        s->setVisible(true);
        scene.runEnterActionByBlackLayer();
        scene.setCurrentLayerState(Page::HandbookDetail);
    }
}

void GameMainScene::enterFarmousHeroDetail(int heroId, int mode) {
    // The pages follow the type last chosen in the handbook, which the role remembers.
    openPage(*this, heroId, mode, handbook::pagesOf(role<RoleHandbook>().handbookType, mode == List));
}

void GameMainScene::enterFarmousHeroDetail(int heroId, const std::vector<int>& heroIds) {
    std::vector<int> known = heroIds;
    // show refuses a hero without a row, so such an id among the pages would stop the arrows in
    // front of it.
    std::erase_if(known, [](int id) { return !HeroTableData::getById(id) || !ItemTableData::getById(id); });
    openPage(*this, heroId, Recommendation, known);
}

void FarmousHeroDetail::loaded() {
    constexpr int sparks = 238;
    // Touches are watched without being swallowed, so the page's own handling of them does not
    // take them from others.
    setTouchSwallow(false);
    setTouchEnabled(true);
    bar_ = gauge(*LoveEXPProgress, Grow::Right);
    sparks_ = loopIn(*NodeSpine_love, sparks);
    // The sparks loop from the start but unseen; fed makes them opaque and fadeGain takes them
    // away again.
    if (sparks_) sparks_->setOpacity(0);
    lblAddLove->setOpacity(0);
}

void FarmousHeroDetail::open(int heroId, int from, std::vector<int> pages) {
    from_ = from;
    pages_ = std::move(pages);
    // The flag moves from the role into the page, and leave puts it back. Left in the role, it
    // would still be set for whichever screen reads it next.
    fromGuessingGame_ = std::exchange(role<RoleHandbook>().fromGuessingGame, false);
    show(heroId);
}

// ---- Drawing

// Null when all have their places, or have grown.
static const Hero* spareHero(int heroId) {
    // The first hero found is enough, as long as he is in no lineup and no relation and has not
    // grown. Heroes in whom something was invested are thus not offered.
    for (const auto& [uuid, hero] : Role::self()->bag.heroes)
        if (hero->info.itemId == heroId && !hero->inLineup() && !hero->inRelation() && !hasGrown(*hero)) return hero;
    return nullptr;
}

void FarmousHeroDetail::showMaking() {
    // Null stands for every reason to offer neither button: another way in than List, or a hero
    // without a row.
    const HeroTableData* hero = from_ == List ? HeroTableData::getById(heroId_) : nullptr;
    // Making is offered while the player holds no copy of the hero; letting go needs a spare one.
    makeBtn->setVisible(hero && handbook::canBeMade(*hero) && !Role::self()->bag.GetHeroByStaticId(heroId_));
    dismissBtn->setVisible(hero && spareHero(heroId_));
}

void FarmousHeroDetail::show(int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    heroId_ = heroId;
    // Ends a running gift loop. A useItem still waiting from the last hero would otherwise spend
    // the gift on the new one.
    itemInUse_ = 0;
    heroTypeRelation->setVisible(false);
    // pageAt answers 0 at either end, which hides the arrow there.
    pagePre->setVisible((from_ == List || from_ == Recommendation) && pageAt(-1));
    pageNext->setVisible((from_ == List || from_ == Recommendation) && pageAt(1));
    showFigure(*hero);
    skills->setStaticData(heroId);
    NodeLoveUP->setVisible(false);
    // Clears the last hero's "+n" quickly.
    fadeGain(0.1f);
    setLoveData();
    showMaking();
}

void FarmousHeroDetail::showFigure(const HeroTableData& hero) {
    portrait_.show(hero.id, 0, true);
    showRarityMark(*NodeSpineQZIcon, hero.rarity);
    // The exchange stores the new figure and compares the old one in a single step. When the same
    // hero is shown again, the figures are not built anew.
    if (std::exchange(shownFigure_, hero.showcaseFigure) == hero.showcaseFigure) return;
    portrait_.showFigure(hero.showcaseFigure, hero.rarity);
    NodeHeroQ->removeAllChildren();
    addFigure(*NodeHeroQ, hero.figure);
}

void FarmousHeroDetail::setLoveData() {
    const bool active = handbook::isActivated(heroId_);
    NodeGift->setVisible(from_ == List && active && handbook::loveIsOpen());
    // Gifts and skills take turns: exactly one of the two nodes is visible.
    NodeSkills->setVisible(!NodeGift->isVisible());
    // For a hero not activated, loveLevel_ and gifts_ keep the values of the hero before. They are
    // not reached by touch, because giftUnder first asks whether NodeGift is visible.
    if (!active) return;

    const handbook::Love love = handbook::loveOf(heroId_);
    loveLevel_ = love.level;
    if (!love.row) return;
    // An exp of -1 marks the last level: the number gives way to a text and the progress label is
    // hidden.
    const bool top = love.row->exp == -1;
    LoveLevel->setString(top ? textOf("ACTIVITY_MISSION_MAX") : format("Lv. %d", love.row->shownLevel));
    LoveTitle->setString(handbook::loveTitle(heroId_, love.row->titleStage));
    LoveEXPNum->setVisible(!top);
    LoveEXPNum->setString("%d/%d", love.expInLevel, love.row->exp);
    bar_.set(top ? 0 : love.expInLevel, love.row->exp);
    lblLoveAdd->setString("%d", love.row->deploySpeed);

    // A row need not name all four values, so they start from 0 and nothing stays from the hero
    // before.
    for (const auto& label : value_) label->setString("0");
    // Kinds count from 1 and labels from 0: kind 2 goes to value_[1], HeroDefend. Kinds outside 1
    // to 4 have no label here and are passed over.
    for (const auto& [kind, value] : love.row->attributes)
        if (kind >= 1 && kind <= values) value_[kind - 1]->setString("%d", toInt(value));

    // The row is used without a check, because show sets heroId_ only after finding it.
    gifts_ = handbook::giftsFor(HeroTableData::getById(heroId_)->battleClass);
    // At most three gifts are drawn, and fewer when the class has fewer.
    for (int place = 0; place < std::min(gifts, int(gifts_.size())); ++place) showGift(place, gifts_[size_t(place)]);
}

void FarmousHeroDetail::showGift(int place, int itemId) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return;
    const int held = Role::self()->GetItemCountByItemId(itemId);
    initItemIconWithID(*giftIcon_[place], itemId);
    // A gift the player does not hold is grey but can still be touched; useItem then tells him
    // that he has none.
    setGreyWithChildren(*giftIcon_[place], held < 1);
    giftName_[place]->setString(item->name);
    giftCount_[place]->setString("%d", held);
}

void FarmousHeroDetail::fadeGain(float seconds) {
    constexpr float sparksLinger = 1.3f;
    // A fade still running would go on changing the opacity beside the new one.
    lblAddLove->stopAllActions();
    lblAddLove->runAction(FadeTo::create(seconds, 0));
    if (!sparks_) return;
    sparks_->stopAllActions();
    // The sparks take their own 1.3 seconds, whatever time the label is given.
    sparks_->runAction(FadeTo::create(sparksLinger, 0));
}

// ---- Taps, and turning the pages

void FarmousHeroDetail::leave() {
    GameMainScene& scene = mainScene();
    // Put back before any page opens, because the handbook takes the flag in its own show.
    role<RoleHandbook>().fromGuessingGame = fromGuessingGame_;
    switch (from_) {
        // The handbook must be up first: showInHandbook does nothing when its screen is not shown.
        case List: return scene.enterFarmousHeroLayer(), showInHandbook(heroId_);
        case HeroExchange: return openLimitedHubAt(HubEntry::HeroExchange, EventType::HeroExchange);
        case TimeHero:
            // The activity may have ended while the player was looking; then he goes to the main
            // page and no update is asked for.
            if (!Role::self()->activities.checkActivityOpenByType(EventType::TimeHero)) return scene.enterMainPage();
            request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{role<RoleHeroEvents>().timeHeroActivityId},
                    {.wait = true, .id = MessageId::TimeHero});
            return;
        case Mall: return openMall(MallTab::Vip);
        case SevenDays: return scene.enterMainPage(false), scene.enter7DayLayer();
        case StepHero: return scene.enterMainPage(false), scene.enterStepHeroGiftUI();
        case RechargeRebate: return openLimitedHubAt(HubEntry::RechargeRebate, EventType::RechargeRebate);
        case RechargeDays: return openLimitedHubAt(HubEntry::RechargeDays, EventType::RechargeDays);
        case Celebration: return scene.enterKaiFuQingDianInfoUI(1);
        case Recommendation: return scene.enterRecommendLayer();
        case Holiday: return scene.enterActivityHoliday();
        case DailyRebate: return openLimitedHubAt(HubEntry::DailyRebate, EventType::DailyRebate);
    }
}

void FarmousHeroDetail::letGo() {
    // The spare hero is looked for again at the tap, since the one found while drawing may have
    // been used since.
    if (const Hero* hero = spareHero(heroId_)) mainScene().enterFarmousHeroResolve(hero->info.uuid);
}

// Steps through pages_ from the hero on display, without wrapping round. With pages 7, 9, 12 and
// hero 9, by = 1 gives index 2 and so 12; from 12 it gives index 3, past the end, and so 0. A hero
// who is not among the pages has no neighbours.
int FarmousHeroDetail::pageAt(int by) const {
    const auto here = std::ranges::find(pages_, heroId_);
    const auto at = here - pages_.begin() + by;
    return here != pages_.end() && at >= 0 && at < std::ssize(pages_) ? pages_[size_t(at)] : 0;
}

void FarmousHeroDetail::turnPage(int by) {
    if (const int heroId = pageAt(by)) show(heroId);
}

int FarmousHeroDetail::giftUnder(Point at) const {
    if (!NodeGift->isVisible()) return 0;
    for (int place = 0; place < std::min(gifts, int(gifts_.size())); ++place)
        if (giftIcon_[place]->isUnder(at)) return gifts_[size_t(place)];
    return 0;
}

bool FarmousHeroDetail::ccTouchBegan(stage::Touch& touch) {
    // Touches meant for a page that has since come on top are refused.
    if (!isShown() || mainScene().m_nLayerState != Page::HandbookDetail) return false;
    itemInUse_ = giftUnder(touch.location);
    if (itemInUse_) {
        // Each new touch starts again with a single gift, however far the last one had got.
        useCount_ = 1;
        useItem();
        return true;
    }
    // Both flags may be set by one touch; the way the finger goes decides in ccTouchMoved between
    // a tap and a swipe.
    tapping_ = figureBg->isUnder(touch.location);
    return swiping_ = slipBg->isUnder(touch.location);
}

void FarmousHeroDetail::ccTouchMoved(stage::Touch& touch) {
    constexpr float still = 5, shortest = 10, surelyAside = 20, steepest = 0.5f;
    const Point way = touch.location - touch.start;
    if (!swiping_ || !isShown()) return;
    // The limit is held against the squared distance, so a tap may stray by little more than 2:
    // (2, 1) gives 5 and is still a tap, (3, 0) gives 9 and is not.
    if (way.x * way.x + way.y * way.y > still) tapping_ = false;
    const float aside = std::abs(way.x);
    // Up to 10 aside nothing turns. Between 10 and 20 the way must be flat: 15 aside allows 7.5 up
    // or down, so 7 turns the page and 8 does not. From 20 on the slope no longer counts.
    if (from_ != List || aside <= shortest || (aside < surelyAside && std::abs(way.y) > steepest * aside)) return;
    // One touch turns one page; the rest of its movement is ignored.
    swiping_ = false;
    // A finger going right pulls in the page before, one going left the page after.
    turnPage(way.x > 0 ? -1 : 1);
    Sound::playSound("Sound/btnOver.ogg");
}

void FarmousHeroDetail::ccTouchEnded(stage::Touch& touch) {
    // Read before the call below, which clears it.
    const bool tapped = tapping_;
    ccTouchCancelled(touch);
    if (tapped && isShown()) openInfo();
}

void FarmousHeroDetail::ccTouchCancelled(stage::Touch&) {
    swiping_ = tapping_ = false;
    // Breaks the gift loop: the next useItem finds no item, sends nothing and lets the gain fade.
    itemInUse_ = 0;
}

// ---- Gifts: each answer brings the next request, while the finger lies there

void FarmousHeroDetail::useItem() {
    constexpr float fading = 0.3f;
    const int held = Role::self()->GetItemCountByItemId(itemInUse_);
    // Without a row for the next level the hero is at the top, and no more gifts are sent.
    const bool top = !HeroLoveLevelTableData::getById(loveLevel_ + 1);
    if (itemInUse_ && !top && held > 0) {
        Sound::playSound("Sound/Treasure.ogg");
        // The request never asks for more than the player holds: with useCount_ at 16 and 5 left,
        // it gives 5.
        request(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM{heroId_, itemInUse_, std::min(useCount_, held)}, {.once = true});
        return;
    }
    fadeGain(fading);
    // Silent when the finger has been lifted. While it still lies there, the player is told why
    // the giving stopped; the top level comes before the lack of gifts.
    if (itemInUse_) toast(top ? "HEROLOVE_FINISHILEVEL" : "NOT_SENDITEMTIP");
}

void FarmousHeroDetail::fed(const STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN& r) {
    constexpr float pause = 0.2f, levelUpStays = 0.5f;
    constexpr int most = 100;
    // A failed gift, or an answer for a hero the player has turned away from, ends the loop here,
    // since no further useItem is planned.
    if (r.result != 0 || r.heroId != heroId_) return;
    // The gain of the gift before may still be fading; it is stopped so that the new number stands
    // at full strength.
    lblAddLove->stopAllActions();
    lblAddLove->setOpacity(255);
    lblAddLove->setString("+%d", r.lovePoints);
    if (sparks_) {
        sparks_->stopAllActions();
        sparks_->setOpacity(255);
    }
    // setLoveData overwrites loveLevel_, so the old level is kept to tell whether this gift raised
    // it.
    const int before = loveLevel_;
    setLoveData();
    if (loveLevel_ > before) {
        NodeLoveUP->setVisible(true);
        later(levelUpStays, &Self::hideLevelUp);
    }
    mainScene().RefreshRoleInfoLayer();
    // The count doubles with each answer: 1, 2, 4 and so on to 64, then 100, where it stays.
    useCount_ = std::min(useCount_ * 2, most);
    // Called even if the finger is lifted during the pause, because that call is what fades the
    // gain.
    later(pause, &Self::useItem);
}

bool FarmousHeroDetail::titleWon(const STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN&) {
    // No more gifts are sent behind the pop-up: a useItem already waiting finds no item.
    itemInUse_ = 0;
    return false;    // the pop-up comes even when he has left this page
}
