// What a draw gave, as a show: its animation, the showcase for each rare hero, and then one card or ten.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/Shop/Recruit/draws.h"
#include "Classes/GameMain/kit/Gifts/HeroShowcase.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/ItemType.h"
#include "base/UserDefaults.h"
#include "stage/SecondTap.h"
#include "stage/Skeleton.h"

using namespace recruiting;

namespace {

bool isRareHero(int itemId) {
    constexpr int highestCommon = 2;
    const ItemTableData* item = ItemTableData::getById(itemId);
    // An item of quality 3 that is in the hero table passes; one of quality 4 that is not a hero
    // fails, and so does an unknown id.
    return item && item->quality > highestCommon && HeroTableData::getById(itemId);
}

// Exactly these two qualities: 5 and above do not glow.
bool mayGlow(const ItemTableData& item) { return item.quality == 3 || item.quality == 4; }

void showCard(const ItemTableData* item, Sprite& icon, Label& name) {
    // The cards are used again for later draws, so an unknown item has to hide the icon and empty
    // the name, or the last draw would show through.
    icon.setVisible(item && initItemIconWithID(icon, item->id));
    name.setString(item ? item->name : "");
    if (item) name.setColor(getItemColorByQuality(item->quality));
}

void turnOver(Node& card) {
    // A card already face up is left alone. After a jump, showBtn runs through all ten again, and
    // this keeps them from turning twice.
    if (card.isVisible()) return;
    card.setVisible(true);
    card.stopAllActions();
    card.setScale(1.15f);
    // Comes after setScale, which sets both axes. The card then opens from a width of 0 to 1.15 in
    // 0.12 s and settles at 1 in another 0.08 s, so a turn takes 0.2 s.
    card.setScaleX(0);
    card.runAction(Sequence::create({ScaleTo::create(0.12f, 1.15f), ScaleTo::create(0.08f, 1)}));
}

// What both results share.
class DrawResult : public PopLayerInterface, public ScreenCore {
protected:
    void loaded() override;
    // Clears what the last draw left and sets the prices. Both setData methods call it before they
    // fill in their cards.
    void begin(int draws, int silver, const Callback<>& eventDraw);
    void playDrawAnimation();
    // Called when the animation is over, or at once if it could not be made.
    virtual void drawAnimationEnded() = 0;
    void present(int heroId);
    // Called once for each hero presented, whether the showcase reported back or a tap reached
    // this dialog instead.
    virtual void showcaseClosed() = 0;
    void showGround();
    void onClose() override;
    static void addGlow(Node& holder);
    void showPrices();

    // Kept so that showPrices can work out the prices again later, as it does when the day
    // changes.
    int draws_ = 1;
    Callback<> eventDraw_;    // an event that shows its draw here also makes the next one
    // True from present until the hero has been seen.
    bool presenting_ = false;
    BIND(Node, NodeBg, NodeBtn, SpineNode)

private:
    void animationEnded();
    void heroSeen();
    void touchLayer() override;

    BIND(Node, NodeSpineTitle, jiuNode, jinbiNode, limitNode, IMG_gold, IMG_QZ)
    BIND(Label, lvCount, ziCount, limitCount, yinbinum)
};

}    // namespace

// After a draw from the tavern two things run side by side: a timer turns the card, and the end of
// the animation brings the buttons. If a showcase is open by then, the buttons wait until it
// closes. After "again" there is no animation and a short timer does both.
class RecruitBulletin : public Screen<RecruitBulletin, DrawResult> {
public:
    static void describe(Spec& s) { s.click("continueC", &Self::jixuZhaoxian).click("comeBackC", &Self::close, "comeBack"); }
    void setData(int itemId, int count, int silver, const Callback<>& eventDraw);

private:
    void loaded() override;
    void drawAnimationEnded() override;
    void showHeroBigHead();
    void showHeroContinueBigHead();
    void showcaseClosed() override;
    void showButtons();
    void jixuZhaoxian();
    void close();
    void onClose() override;

    int itemId_ = 0;
    BIND(Node, NodeHero, glow)
    BIND(Sprite, Herobighead)
    BIND(Label, HeroName, HeroNum)
};
SCREEN(RecruitBulletin)

class RecruitBulletin10 : public Screen<RecruitBulletin10, DrawResult> {
public:
    static void describe(Spec& s) {
        s.click("TenAgain", &Self::TenAgain)
            .click("OK", &Self::dismiss)
            .click("BtnJumpClick", &Self::BtnJumpClick, "BtnJump")
            .hear(dayChanged, &Self::showPrices);
    }
    void setData(const std::vector<int>& itemIds, const std::vector<int>& counts, int silver, const Callback<>& eventDraw);

private:
    void loaded() override;
    void drawAnimationEnded() override { nextAnimateIndex(); }
    void showcaseClosed() override { nextAnimateIndex(); }
    void nextAnimateIndex();
    void showBtn();
    void turnNextCard();
    void stopShow();
    void BtnJumpClick();
    void TenAgain();

    // Rare heroes still to be presented, each once, in the order drawn.
    std::vector<int> toPresent_;
    int nextCard_ = 0;
    BIND(Node, BtnJump)
    BoundList<Node> cards{*this, "node%d", 1, ten}, glows{*this, "glow%d", 1, ten};
    BoundList<Sprite> icons{*this, "hero%d", 1, ten};
    BoundList<Label> names{*this, "name%d", 1, ten}, numbers{*this, "HeroNum%d", 1, ten};
};
SCREEN(RecruitBulletin10)

void GameMainScene::enterZhaoxianSuccess(int itemId, int count, int silver, const Callback<>& eventDraw) {
    if (auto* s = pop<RecruitBulletin>(1)) {
        s->setData(itemId, count, silver, eventDraw);
        s->setVisible(true);
    }
}

void GameMainScene::enterZhaoxianTenSuccess(const std::vector<int>& itemIds, const std::vector<int>& counts, int silver,
                                            const Callback<>& eventDraw) {
    Sound::playSound("Sound/chouka_1.ogg");
    // setData reads ten ids without asking for the size, so a shorter list must not open the
    // dialog.
    if (auto* s = itemIds.size() >= ten ? pop<RecruitBulletin10>(1) : nullptr) {
        s->setData(itemIds, counts, silver, eventDraw);
        s->setVisible(true);
    }
}

// ================================================================ Both

void DrawResult::loaded() {
    m_bPopAction = false;
    setOperatorState();
}

void DrawResult::addGlow(Node& holder) {
    constexpr int cardGlow = 310;
    addEffect(holder, cardGlow, "uizhengka");
}

void DrawResult::begin(int draws, int silver, const Callback<>& eventDraw) {
    eventDraw_ = eventDraw;
    presenting_ = false;
    // The same dialog can be filled again for the next draw, with the last one's animation and
    // title still in it.
    SpineNode->removeAllChildren();
    NodeSpineTitle->removeAllChildren();
    NodeBg->setVisible(false);
    NodeBtn->setVisible(false);
    // onClose brings the strip back.
    calls::showChatStrip(false);

    const int kind = role<RoleRecruit>().kind;
    // A draw of an event is told by its callback and overrules the kind, so at most one of the
    // three nodes shows. A kind that is neither green nor purple shows none of them, and IMG_gold.
    const bool ofEvent = bool(eventDraw), inCoins = ofEvent || kind == Purple;
    jiuNode->setVisible(!ofEvent && kind == Green);
    jinbiNode->setVisible(!ofEvent && kind == Purple);
    limitNode->setVisible(ofEvent);
    // Must be set before showPrices, which multiplies nothing itself but asks for the price of
    // this many draws.
    draws_ = draws;
    showPrices();
    IMG_gold->setVisible(!inCoins);
    IMG_QZ->setVisible(inCoins);
    yinbinum->setString("%d", silver);
}

// That of ten purple ones rises on the night on which his card ends.
void DrawResult::showPrices() {
    showPrice(*lvCount, priceOf(Green, draws_));
    showPrice(*ziCount, priceOf(Purple, draws_));
    showPrice(*limitCount, eventPriceOf(draws_, 0));
}

void DrawResult::playDrawAnimation() {
    constexpr int summoning = 306;
    // Without a skeleton no completion would ever come, so the show goes straight on to its next
    // step.
    if (stage::SkeletonNode* show = addEffect(*SpineNode, summoning)) {
        show->setAnimation(0, role<RoleRecruit>().kind == Green ? "choukaziqicai" : "choukahongqicai", false);
        show->setCompletion({this, &DrawResult::animationEnded});
    } else {
        drawAnimationEnded();
    }
}

void DrawResult::animationEnded() {
    SpineNode->removeAllChildren();
    drawAnimationEnded();
}

void DrawResult::present(int heroId) {
    // Set before the showcase opens, so that even an immediate callback finds it true.
    presenting_ = true;
    mainScene().enterSetPaintLayer(heroId, {this, &DrawResult::heroSeen}, false);
}

void DrawResult::heroSeen() {
    // The flag is lowered before showcaseClosed runs, because the dialog for ten may present its
    // next hero from there and raise it again. If both the callback and a tap arrive, the second
    // finds false and does nothing.
    if (std::exchange(presenting_, false)) showcaseClosed();
}

// A showcase that another dialog has replaced never calls back. The tap that was meant for it arrives here.
void DrawResult::touchLayer() { heroSeen(); }

void DrawResult::showGround() {
    NodeBg->setVisible(true);
    playGainTitle(NodeSpineTitle.get());
}

void DrawResult::onClose() {
    stage::skipSecondTap();    // "Back" lies on the tavern's "Recruit one"
    calls::showChatStrip(true);
    // A draw of an event stays silent, since the event itself runs its draws.
    if (!eventDraw_) broadcast(drawResultClosed);
}

// ================================================================ One

void RecruitBulletin::loaded() {
    DrawResult::loaded();
    addGlow(*glow);
}

void RecruitBulletin::setData(int itemId, int count, int silver, const Callback<>& eventDraw) {
    Sound::playSound("Sound/chouka_2.ogg");
    // Stays false during the show. showcaseClosed sets it again, and onClose does so for draws
    // without a showcase.
    role<RoleTutorial>().m_CanGuild = false;
    begin(1, silver, eventDraw);
    itemId_ = itemId;
    const ItemTableData* item = ItemTableData::getById(itemId);
    showCard(item, *Herobighead, *HeroName);
    HeroNum->setString("x%d", count);
    glow->setVisible(item && item->type == ItemType::Variant && mayGlow(*item));
    // The card must start hidden, or turnOver would take it for one already turned.
    NodeHero->setVisible(false);

    // "Again" can refill this dialog while it is open. A timer left from the last draw would turn
    // the new card too early.
    stop(&Self::showHeroBigHead);
    stop(&Self::showHeroContinueBigHead);
    // Either flag will do, whether the draw is from the tavern or from an event.
    if (const auto& again = role<RoleRecruit>().again; again.one || again.eventOne) {
        later(0.2f, &Self::showHeroContinueBigHead);
    } else {
        // Started before the animation, so that the card turns 3.4 s in, whenever the animation
        // ends.
        later(3.4f, &Self::showHeroBigHead);
        playDrawAnimation();
    }
}

// One thing is presented the first time that it is drawn, whatever its quality.
static bool makesItsDebut(int itemId) {
    constexpr int debutant = 2400205;
    // The key holds the role's id, so two roles on one device each get their own debut.
    const std::string seen = format("RecruitBulletin_IsFirstEnter%d", int(AccountData::s_iRoleID));
    if (itemId != debutant || userDefaults().getBool(seen)) return false;
    // Stored before the showcase opens: the first call for this item gives true, the next one
    // false.
    userDefaults().setBool(seen, true);
    return true;
}

void RecruitBulletin::showHeroBigHead() {
    // The card sits 60 higher while there are no buttons. If the animation ended first they are
    // already up, and it goes straight to 0.
    NodeHero->setPosition({0, NodeBtn->isVisible() ? 0.f : 60});
    turnOver(*NodeHero);
    // The debut is asked first because it also records itself, which a rare hero would otherwise
    // skip. For a common item nothing follows here; drawAnimationEnded brings the buttons.
    if (makesItsDebut(itemId_) || isRareHero(itemId_)) present(itemId_);
}

void RecruitBulletin::showHeroContinueBigHead() {
    turnOver(*NodeHero);
    // No animation runs on this path, so a common item must bring the buttons itself; a rare hero
    // gets them through showcaseClosed.
    if (isRareHero(itemId_)) present(itemId_);
    else showButtons();
}

void RecruitBulletin::drawAnimationEnded() {
    // An animation that ends under an open showcase leaves the buttons to showcaseClosed.
    if (!presenting_) showButtons();
}

void RecruitBulletin::showcaseClosed() {
    showButtons();
    role<RoleTutorial>().m_CanGuild = true;
    setVisible(true);    // for the tutorial, which may now point at a button
}

void RecruitBulletin::showButtons() {
    // The tap that closed a showcase may be a double one, and the buttons are about to appear
    // beneath it.
    stage::skipSecondTap();
    NodeHero->setPosition({});
    NodeBtn->setVisible(true);
    showGround();
}

void RecruitBulletin::jixuZhaoxian() {
    RoleRecruit& state = role<RoleRecruit>();
    if (eventDraw_) {
        // Set before the callback, so that setData finds it when the result arrives and leaves out
        // the animation.
        state.again.eventOne = true;
        eventDraw_();
        return;
    }
    state.again.one = true;
    if (!bagRoom(1) || !buildingOpen(Building::RecruitAgain)) return;
    const Price price = priceOf(state.kind, 1);
    // The condition decides the whole choice: purple must agree to the price and then hold the
    // ingots, while another kind only needs its tokens.
    if (state.kind == Purple ? agreesToPay(price, AboutOne) && holdsIngots(price) : holdsTokens(price)) doZhaoxian(true);
}

void RecruitBulletin::onClose() {
    role<RoleTutorial>().m_CanGuild = true;
    DrawResult::onClose();
}

void RecruitBulletin::close() {
    // Leaving forgets every "again" flag, so the next draw is animated once more.
    role<RoleRecruit>().again = {};
    dismiss();
    // After dismiss, so the tavern's guide starts with this dialog out of the way.
    if (!eventDraw_) calls::enableTavernGuide();
}

// ================================================================ Ten

void RecruitBulletin10::loaded() {
    DrawResult::loaded();
    // Added once here; setData then only shows or hides the holders.
    for (const auto& holder : glows) addGlow(*holder);
}

void RecruitBulletin10::setData(const std::vector<int>& itemIds, const std::vector<int>& counts, int silver,
                                const Callback<>& eventDraw) {
    // Must come before the loop, which fills the queue that this empties.
    stopShow();
    begin(ten, silver, eventDraw);
    BtnJump->setVisible(true);
    for (int i = 0; i < ten; ++i) {
        const int id = itemIds[size_t(i)];
        const ItemTableData* item = ItemTableData::getById(id);
        showCard(item, *icons[i], *names[i]);
        // The list of counts may be shorter than ten, and then the remaining numbers are blank.
        numbers[i]->setString(item && size_t(i) < counts.size() ? format("x%d", counts[size_t(i)]) : "");
        glows[i]->setVisible(item && mayGlow(*item));
        cards[i]->setVisible(false);
        // A hero drawn three times takes three cards but is presented once.
        if (isRareHero(id) && !std::ranges::count(toPresent_, id)) toPresent_.push_back(id);
    }
    // After "again" the show begins with the first rare hero, or with the cards if there is none.
    if (const auto& again = role<RoleRecruit>().again; again.ten || again.eventTen) nextAnimateIndex();
    else later(0.1f, &Self::playDrawAnimation);
}

void RecruitBulletin10::stopShow() {
    stop(&Self::playDrawAnimation);
    stop(&Self::showBtn);
    stop(&Self::turnNextCard);
    SpineNode->removeAllChildren();
    toPresent_.clear();
}

// One step of a chain: the end of the animation and each closed showcase lead here. With two rare
// heroes it runs three times, twice to present and once to lay out the cards.
void RecruitBulletin10::nextAnimateIndex() {
    if (toPresent_.empty()) {
        showBtn();
        return;
    }
    const int heroId = toPresent_.front();
    // Taken from the queue before it is presented, so the callback finds the next one in front.
    toPresent_.erase(toPresent_.begin());
    present(heroId);
}

void RecruitBulletin10::showBtn() {
    BtnJump->setVisible(false);
    showGround();
    nextCard_ = 0;
    // One card turns each 0.1 s, so the buttons come about a second later.
    every(0.1f, &Self::turnNextCard);
}

void RecruitBulletin10::turnNextCard() {
    turnOver(*cards[nextCard_++]);
    // nextCard_ is 10 after the last card. The timer has to stop here, since another tick would
    // read past the list.
    if (nextCard_ < ten) return;
    stop(&Self::turnNextCard);
    stage::skipSecondTap();    // "Ten more" may lie where he has tapped each hero away
    NodeBtn->setVisible(true);
}

void RecruitBulletin10::BtnJumpClick() {
    stopShow();
    // A showcase that still calls back after the jump is then ignored, instead of starting the
    // chain again.
    presenting_ = false;
    BtnJump->setVisible(false);
    for (const auto& card : cards) turnOver(*card);
    // Leaves the cards time for their 0.2 s turn. showBtn then ticks through the ten visible cards
    // without turning them, and its last tick brings the buttons.
    later(0.5f, &Self::showBtn);
}

void RecruitBulletin10::TenAgain() {
    constexpr int ingotsBesideBlue = 880;
    RoleRecruit& state = role<RoleRecruit>();
    if (eventDraw_) {
        state.again.eventTen = true;
        // Closed before the callback, so that dismissing cannot hit a result which the event opens
        // in turn. The dialog for one draw stays open instead.
        dismiss();
        eventDraw_();
        return;
    }
    state.again.ten = true;
    if (!bagRoom(ten) || !buildingOpen(Building::RecruitAgain)) return;
    const Price price = priceOf(state.kind, ten);
    if (state.kind == Purple) {
        // Purple asks for consent first and hands on the very price that was agreed to.
        if (agreesToPay(price, AboutTen)) zikazhaoxianTen(price);
    } else if (state.kind == Blue ? holds(RV_YUANBAO, ingotsBesideBlue) : holdsTokens(price)) {
        // Reached only when the kind's own test has passed: a fixed 880 of RV_YUANBAO for Blue,
        // the tokens for the others. If it fails, the dialog stays open.
        doZhaoxianTen();
        dismiss();
    }
}
