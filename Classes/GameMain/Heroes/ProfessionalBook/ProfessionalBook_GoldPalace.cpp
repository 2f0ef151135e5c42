// The gold palace: jade draws books at the light that is lit, and keys draw them from the secret treasure. They lie here until
// they are packed up.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookGrid.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/RewardWalk.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventId.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"
#include "base/CountOn.h"
#include "stage/Director.h"

// Reasons to refuse a tap before anything is asked of the server. bookRefused is also given the
// result of a reply, so the two share one numbering, in which 0 means no refusal.
enum { TooLittleJade = 70, PalaceFull = 71, BagFull = 72, QuotaSpent = 82, NothingToPack = 83, LevelTooLow = 84 };

// A reward on its way.
class ProfessionalBook_TIps : public Screen<ProfessionalBook_TIps> {
public:
    void show(const ItemTableData&, int count);
    void hideWords() { S1->setVisible(false); }

private:
    BIND(Sprite, Itembg1)
    BIND(Label, name, num)
    BIND(Node, S1)
};
SCREEN(ProfessionalBook_TIps)

class ProfessionalBook_GoldPalace : public Screen<ProfessionalBook_GoldPalace, CoveringPage<Covers::Menu>> {
public:
    // The five lights share one handler, as the request for a draw doesn't name a light: showLight
    // enables just the one that is lit, and the server's data says which that is.
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::leave)
            .click("menuCallbackHelp", &Self::openHelp)
            .click("firstLightClick", &Self::drawOne, "firstLight")
            .click("secLightClick", &Self::drawOne, "secLight")
            .click("thirdLightClick", &Self::drawOne, "thirdLight")
            .click("fourLightClick", &Self::drawOne, "fourLight")
            .click("fiveLightClick", &Self::drawOne, "fiveLight")
            .click("tansuoBtnClick", &Self::askToDrawAll, "tansuoBtn")
            .click("MibaoBtn", &Self::drawSecret, "Mibao")
            .click("shouquBtnClick", &Self::packUpAll, "shouquBtn")
            .click("xishouBtnClick", &Self::absorb, "xishouBtn")
            .click("TianshuBtnClick", &Self::openShelf, "Tianshu")
            .click("DuihuanBtnClick", &Self::openShop, "DuihuanBtn")
            .reply(&Self::discountCame)
            .reply(&Self::drawn)
            .reply(&Self::allDrawn)
            .reply(&Self::secretDrawn)
            .reply(&Self::packedUp)
            .reply(&Self::allPackedUp)
            .hear(roleChanged, &Self::refresh)
            .hear(bookShelfChanged, &Self::refresh)
            .hear(eventChanged, &Self::refresh);
    }
    void refresh();

private:
    static constexpr int lights = 5;

    void loaded() override;
    void showCounts(const PalaceCounts&);
    void showLight(int light);
    void showKeys();
    void showDiscount();
    void showBooks();
    bool mayDraw() const;

    void start(RewardWalk::Draw, std::vector<RewardItem>);
    void step();
    void fly(const RewardItem&);
    void landed(int64_t book);

    void drawOne();
    void askToDrawAll();
    void drawAll();
    void drawSecret();
    void merge(int64_t dragged, int64_t onto);
    void packUpAll();
    void absorb();
    void openShelf();
    void openShop() { mainScene().enterGoldPalaceShopLayer(); }
    void openHelp() { mainScene().enterGoldPalaceHelpLayer(1); }
    void leave();

    void discountCame(const STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME_RETURN&) { showDiscount(); }
    void drawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_RETURN&);
    void allDrawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL_RETURN&);
    void secretDrawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE_RETURN&);
    void packedUp(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_RESPONSE& r) { showPacked(r.result); }
    void allPackedUp(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_RESPONSE& r) { showPacked(r.result); }
    void showPacked(int result);

    bool drawing_ = false;    // from the request until the last reward has landed: meanwhile the page counts by itself
    bool discount_ = false;
    int refusal_ = 0;    // why nothing more was drawn
    // As the last refresh found them. A walk takes them as its starting point, and mayDraw checks
    // the price against them.
    PalaceCounts counts_;
    // Hands out the rewards one by one and keeps counting along, so that the numbers on the page
    // keep pace with the reward that is flying.
    RewardWalk walk_;
    std::vector<int64_t> lying_;    // books that have landed

    BIND(BookGrid, grid)
    BIND(Label, JadeMaxShuliang, JadeNowShuliang, shuliang, DiscountTime, MichiNum, jiciNum)
    BIND(Sprite, discount)
    BIND(Node, daojishi, BtnAnimation, lightGlow, keyGlow)
    BIND(MenuItem, Mibao)
    Bound<MenuItem> light_[lights] = {
        {*this, "firstLight"}, {*this, "secLight"}, {*this, "thirdLight"}, {*this, "fourLight"}, {*this, "fiveLight"}};
    BoundList<Node> lit_{*this, "Guyu%d", 1, lights}, unlit_{*this, "GuyuGray%d", 1, lights};
    BoundList<Label> price_{*this, "yuanjia%d", 1, lights};
};
SCREEN(ProfessionalBook_GoldPalace)

// ---- How it opens

void GameMainScene::enterGoldPalaceLayer() {
    if (!serverAllows(Module::Books)) return;
    if (auto* s = page<ProfessionalBook_GoldPalace>()) {
        s->setVisible(true);
        s->refresh();
        showBar(true);
    }
}

void GameMainScene::OpenGoldPalace() {
    if (!levelFrom(books::openLevel, nullptr)) return toastError(LevelTooLow);
    enterGoldPalaceLayer();
    // Read by leave, which then goes to the main page instead of the shelf.
    role<BookShelf>().back = BookShelf::City;
}

// ---- How it draws itself

static bool discountRuns() { return Role::self()->activities.checkActivityOpenByType(EventType::GoldPalace); }

// The shelf stores what was spent, while the page needs what is left: with a quota of 1000 and 300
// spent, that is 700. The quota depends on the discount, so the same spending can leave a
// different rest.
static PalaceCounts countsOf(const HoleDBBlob& shelf, bool discount) {
    return {shelf.jade, minus(books::jadeQuota(discount), shelf.jadeSpent), shelf.luck, shelf.lightId, shelf.lightPos};
}

void ProfessionalBook_GoldPalace::loaded() {
    constexpr int readyToDraw = 100025;
    // Only merging has a listener. A book that is let go elsewhere shows in its cell again, which
    // the grid sees to by itself.
    grid->merged = {this, &Self::merge};
    loopIn(*keyGlow, readyToDraw);
    // Asked for only while the event is open; the answer ends in discountCame, which draws the
    // discount anew.
    if (discountRuns()) request(STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME{});
}

void ProfessionalBook_GoldPalace::refresh() {
    // During a draw the bag may already hold books that are still to fly in. So only those that
    // have landed are drawn, less the ones that left the palace, and counts and keys stay as they
    // are. The last step calls refresh again with drawing_ off, which catches up with the rest.
    if (drawing_) return showBooks();
    const HoleDBBlob& shelf = role<RoleBooks>();
    discount_ = discountRuns();
    counts_ = countsOf(shelf, discount_);
    showCounts(counts_);
    showKeys();
    showDiscount();

    // With no draw running, each book of the palace counts as landed.
    lying_.clear();
    for (const auto& [uuid, book] : Role::self()->bag.palaceBooks) lying_.push_back(uuid);
    showBooks();
}

// Those that have landed, and that he hasn't packed up since.
void ProfessionalBook_GoldPalace::showBooks() {
    std::erase_if(lying_, [](int64_t book) { return !Role::self()->bag.palaceBooks.contains(book); });
    grid->show(lying_, true);
}

void ProfessionalBook_GoldPalace::showCounts(const PalaceCounts& counts) {
    JadeNowShuliang->setString("%d", counts.jade);
    // A rest below zero is shown as 0, so -20 of 500 reads 0/500.
    JadeMaxShuliang->setString("%d/%d", std::max(counts.quota, 0), books::jadeQuota(discount_));
    shuliang->setString("%d", counts.luck);
    showLight(counts.light());
}

void ProfessionalBook_GoldPalace::showKeys() {
    const int keys = Role::self()->GetItemCountByItemId(books::secretKey);
    MichiNum->setString("%d", keys);
    jiciNum->setString("%d", role<RoleBooks>().secretCount);
    // A dead button is what keeps a player without keys from drawing; drawSecret itself only looks
    // at drawing_.
    Mibao->setEnabled(keys > 0);
    keyGlow->setVisible(keys > 0);
}

void ProfessionalBook_GoldPalace::showLight(int light) {
    constexpr Color dull{179, 179, 179}, cheap{0, 177, 80}, usual{255, 240, 79};
    constexpr int radiance = 100023;
    // Lights count from 1 and the lists from 0, so light 3 switches on entry 2 and switches off
    // the other four. The dull ones still show their price.
    for (int i = 0; i < lights; ++i) {
        const bool on = i + 1 == light;
        light_[i]->setEnabled(on);
        lit_[i]->setVisible(on);
        unlit_[i]->setVisible(!on);
        price_[i]->setString("%d", books::priceOfLight(i + 1, discount_));
        price_[i]->setColor(!on ? dull : discount_ ? cheap : usual);
    }
    // Only the last light glows. This runs again with each reward, so the loop is started just
    // when the node is empty; otherwise one loop would be laid over another.
    if (light != lights) lightGlow->removeAllChildren();
    else if (lightGlow->getChildrenCount() == 0) loopIn(*lightGlow, radiance);
}

void ProfessionalBook_GoldPalace::showDiscount() {
    const int tenths = books::discountTenths();
    // The picture's file is chosen by the number, 7 giving dis7.png, and only 5 to 8 are let
    // through to it. DiscountTime depends on the event alone. Both go by discount_ as the last
    // refresh left it.
    discount->setVisible(discount_ && tenths >= 5 && tenths <= 8);
    daojishi->setVisible(discount->isVisible());
    DiscountTime->setVisible(discount_);
    if (discount->isVisible()) discount->initWithFile(format("UI/Icon/ProfessionalBook/dis%d.png", tenths));
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfoById(EventId::GoldPalace);
    DiscountTime->setString(periodTextToTheHour(run));
}

// ---- The rewards fly in

void ProfessionalBook_GoldPalace::start(RewardWalk::Draw draw, std::vector<RewardItem> rewards) {
    // The walk begins with the counts from before the request, since drawing_ has kept refresh
    // from taking newer ones. An empty list is fine: the first step then ends the draw at once.
    walk_ = RewardWalk(draw, counts_, discount_, std::move(rewards));
    step();
}

// One turn of a loop without a loop statement: step sends off a reward, fly ends in landed, and
// landed calls step again until the walk has nothing left.
void ProfessionalBook_GoldPalace::step() {
    const std::optional<RewardItem> reward = walk_.next();
    if (reward) {
        showCounts(walk_.counts());
        return fly(*reward);
    }
    // The order matters. With drawing_ still on, refresh would skip the counts and the keys. The
    // refusal comes last, so that the player first sees all that the draw did bring, and exchange
    // clears it for the next one.
    drawing_ = false;
    refresh();
    bookRefused(std::exchange(refusal_, 0));
}

void ProfessionalBook_TIps::show(const ItemTableData& item, int count) {
    initItemIconWithID(*Itembg1, item.id);
    name->setString(item.name);
    name->setColor(getItemColorByQuality(item.quality));
    num->setString(count > 1 ? format("%d", count) : std::string());
}

// Where luck and stones are counted. Books land in the grid by themselves.
constexpr int luck = 1922222;
static std::optional<Point> placeFor(int itemId) {
    if (itemId == luck) return Point{159, 639};
    if (itemId == books::openingStone || itemId == books::gradeStone) return Point{350, 40};
    return {};
}

static stage::FiniteTimeAction* flight(Point from, Point to, bool fades) {
    constexpr float duration = 0.2f;
    // Both bends of the curve are shifted by the same random amount, to the left or to the right,
    // so flights in a row take different paths. The tip arrives with scale 0.8, having started at
    // the 0.2 that fly shrank it to.
    const Point aside{float(50 + FunctionInterface::getRand(50)) * (FunctionInterface::getRand(2) ? 1 : -1), 0};
    return stage::Ease::create(Spawn::create({stage::BezierTo::create(duration, {from + aside, to + aside, to}),
                                              ScaleTo::create(duration, 0.8f), FadeTo::create(duration, fades ? 0 : 255)}),
                               stage::Ease::SineIn);
}

void ProfessionalBook_GoldPalace::fly(const RewardItem& reward) {
    constexpr int aboveAll = 376, precious = 4;
    const ItemTableData& item = *RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id);
    const std::optional<Point> to = placeFor(item.id);
    // The only way on to the next reward. Both branches below have to run it, or drawing_ would
    // stay on and no further draw could start.
    auto* next = CallFunc::create(this, [book = reward.uuid](Self* s) { s->landed(book); });
    // Without a place to fly to, quality decides: something of quality 3 gets no tip and lands
    // after 0.3 seconds, while quality 4 is first shown in the middle for 1.6 seconds, 0.3 of them
    // growing.
    if (!to && item.quality < precious) {
        runAction(Sequence::create({DelayTime::create(0.3f), next}));
        return;
    }
    auto* tip = ProfessionalBook_TIps::createInstance();
    const Size window = stage::director().getWinSize(), size = tip->getContentSize();
    // Places are meant for the middle of the tip, so half its size is taken off each: for a middle
    // of 480 and a tip 200 wide, x becomes 380.
    const Point half{size.width / 2, size.height / 2}, middle{window.width / 2, window.height / 2};
    tip->show(item, reward.count);
    tip->setPosition(middle - half);
    tip->setScale(0);
    addChild(tip, aboveAll);

    std::vector<stage::FiniteTimeAction*> course{ScaleTo::create(0.3f, 1), DelayTime::create(1.3f)};
    if (to) {
        course.push_back(CallFunc::create(tip, &ProfessionalBook_TIps::hideWords));
        course.push_back(ScaleTo::create(0.2f, 0.2f));
        // Stones fade out on their way; luck stays solid until the tip is removed.
        course.push_back(flight(middle - half, *to - half, item.id != luck));
    }
    course.push_back(next);
    // Has to come last: removing the tip also stops its actions, and with them a call of landed
    // that hadn't run yet.
    course.push_back(stage::RemoveSelf::create());
    tip->runAction(Sequence::create(course));
}

void ProfessionalBook_GoldPalace::landed(int64_t book) {
    // Luck and stones pass through here too. They aren't books, so for them only the next step
    // follows.
    if (bookOf(book)) {
        lying_.push_back(book);
        // Must precede cellWith, because the new book has no cell until the grid has been filled
        // again.
        showBooks();
        if (auto* cell = grid->cellWith(book)) cell->showEffect();
    }
    step();
}

// ---- What each tap does

bool ProfessionalBook_GoldPalace::mayDraw() const {
    if (drawing_) return false;
    // The first reason that applies is the one told. With a price of 50, 40 jade and a quota of
    // 30, the player hears about the jade and not about the quota.
    const int price = books::priceOfLight(counts_.light(), discount_);
    return !bookRefused(price > counts_.jade                                       ? TooLittleJade
                        : price > counts_.quota                                    ? QuotaSpent
                        : std::ssize(Role::self()->bag.palaceBooks) >= books::room ? PalaceFull
                                                                                   : 0);
}

void ProfessionalBook_GoldPalace::drawOne() {
    if (!mayDraw()) return;
    // Takes the answer of request itself, so one that reports failure doesn't leave the page
    // waiting for rewards that won't come.
    drawing_ = request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN{}, {.wait = true, .once = true});
}

void ProfessionalBook_GoldPalace::askToDrawAll() {
    constexpr ConsumeTipsType exploreAll{75};
    // The check comes before the question, so nobody is asked to confirm a draw that can't start.
    // pay gets drawAll to call afterwards.
    if (mayDraw()) pay({.kind = exploreAll}, {this, &Self::drawAll});
}

void ProfessionalBook_GoldPalace::drawAll() {
    drawing_ = request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL{}, {.wait = true, .once = true});
}

void ProfessionalBook_GoldPalace::drawSecret() {
    if (drawing_) return;
    drawing_ = request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE{}, {.wait = true, .once = true});
}

void ProfessionalBook_GoldPalace::merge(int64_t dragged, int64_t onto) {
    // The grid deals in ids, and a book may have left the bag since it was drawn; both must still
    // be found before a meal is made of them.
    if (!drawing_ && bookOf(dragged) && bookOf(onto)) askToMerge(mealInPalace(*bookOf(dragged), *bookOf(onto)));
}

void ProfessionalBook_GoldPalace::packUpAll() {
    // Tested from left to right, stopping at the first obstacle: during a draw nothing is looked
    // at further, and with an empty palace the room in the bag doesn't matter.
    if (drawing_ || bookRefused(Role::self()->bag.palaceBooks.empty() ? NothingToPack : 0) || !hasRoomForBook(BagFull)) return;
    request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_REQUEST{}, {.wait = true, .once = true});
}

void ProfessionalBook_GoldPalace::absorb() {
    if (!drawing_) mainScene().enterGoldPalaceXishouLayer(1);
}

void ProfessionalBook_GoldPalace::openShelf() {
    // Written before the shelf opens, so that it can tell where it was entered from.
    role<BookShelf>().back = BookShelf::FromPalace;
    mainScene().enterProfesionalBook(0);
}

void ProfessionalBook_GoldPalace::leave() {
    BookShelf& shelf = role<BookShelf>();
    // City is what OpenGoldPalace wrote. From anywhere else the way out is the shelf, and back is
    // set to Heroes first, so that a FromPalace written by openShelf doesn't outlive this page.
    if (shelf.back == BookShelf::City) return mainScene().enterMainPage();
    shelf.back = BookShelf::Heroes;
    mainScene().enterProfesionalBook(0);
}

// ---- What each reply does

void ProfessionalBook_GoldPalace::drawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_RETURN& r) {
    std::vector<RewardItem> rewards;
    // A refused draw goes through start as well, with an empty list. That is what turns drawing_
    // off and tells the reason.
    if (r.result == 0) rewards.push_back(r.reward);
    refusal_ = r.result;
    start(RewardWalk::ByLights, rewards);
}

void ProfessionalBook_GoldPalace::allDrawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL_RETURN& r) {
    std::vector<RewardItem> rewards;
    // Taken whatever the result says: a run that stopped with a refusal still shows what it had
    // found, and the reason follows after the last landing.
    for (const auto& [place, reward] : r.found) rewards.push_back(reward);
    refusal_ = r.result;
    start(RewardWalk::ByLights, rewards);
}

void ProfessionalBook_GoldPalace::secretDrawn(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE_RETURN& r) {
    refusal_ = r.result;
    // The keys are shown right away, since refresh leaves them alone until the last reward has
    // landed.
    showKeys();
    start(RewardWalk::BySecretKey, r.result == 0 ? r.rewards : std::vector<RewardItem>());
}

void ProfessionalBook_GoldPalace::showPacked(int result) {
    constexpr int glow = 100024;
    // Adds the glow only; taking the books off the grid is up to refresh and showBooks.
    if (passed(result)) playOnceIn(*BtnAnimation, glow);
}
