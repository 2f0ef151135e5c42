// A fight of tonight's war as a show: cards fly to the middle, bars drain, scores float up. In the vanguard the winner stays and
// meets whoever comes next; beasts and generals fight in pairs.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/War/AssociationWarBattleEffectStart.h"
#include "Classes/GameMain/Guild/War/FighterCard.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/Guild/War/replay.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Timeline.h"

using guildwar::Act, guildwar::Duel, guildwar::Fighter, guildwar::isBlackWin, guildwar::isRedWin, guildwar::scoreOf;
using FighterCard = AssociationWarFightInfo1;

constexpr float flightTime = 0.8f;

namespace {

// The cards of one guild. Those of the vanguard hang in a strip, which moves up as they leave.
struct Rank {
    void fillStrip(NewScrollViewV2&, const std::vector<Fighter>&, bool left);
    void fillRows(Node& holder, const std::vector<Duel>&, bool left);
    void step();
    void clear();
    // Measures the first card. step merely hides cards, so the height is still there after the
    // first one has left; with no card it is 0.
    float cardHeight() const { return cards.empty() || !cards[0] ? 0 : cards[0]->getContentSize().height; }

    // Set by fillStrip alone; with rows it stays null and step moves nothing.
    Weak<Node> strip;
    std::vector<Weak<FighterCard>> cards;
    // Index of the card that leaves at the next step.
    size_t front = 0;
};

// The large card that fights.
struct Champion {
    void show(const Fighter&, bool left);
    void flyTo(Point);
    void flyBack();

    Weak<FighterCard> card;
    // Where flyBack returns to, in the coordinates of the layer; meet sets it when the card starts
    // from its rank.
    Point home;
};

}    // namespace

class AssociationWarFightLayer : public Screen<AssociationWarFightLayer> {
public:
    static void describe(Spec& s) {
        s.click("quitBtn", &Self::leave, "quit")
            .click("ReturnClick", &Self::leave)
            .reply(&Self::begin)
            .timelines("effectStartEnd", "jifenEffectL", "jifenEffectR", "effectEnd");
    }
    void show(int kind);

private:
    void begin(const STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE&);
    void reset();
    void next();
    void play(const guildwar::Step&);
    void leave() { enterWarReport(); }

    void showGuilds();
    void showTotals(size_t duelsTold);
    void enterRows();
    void meet(size_t duel);
    void clash(const Duel&, float seconds);
    void triumph(size_t duel);
    void settle(size_t duel);
    void run(const char* timeline);
    bool isChain() const { return details_.warType == guildwar::Vanguard; }
    Point middle() const;

    STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE details_;
    // The script of the replay; step_ is the index of the step that next will play.
    std::vector<guildwar::Step> steps_;
    size_t step_ = 0;
    Rank left_, right_;
    Champion red_, black_;
    Weak<AssociationWarBattleEffectStart> bars_;

    BIND(Label, JuntuanNameSelf, JuntuanNameOther, Name, selfNum, otherNum, leftaddeffect, rightaddeffect)
    BIND(Label, winNumL, winNumR, memberLeft, memberRight)
    BIND(GuildFlag, flagL, flagR)
    BIND(Node, memberLeftBg, memberRightBg, container01, container02, tiredLabelDesc, arena)
    BIND(Node, START_flagxianfeng, START_wordxianfeng, START_flagBeast, START_wordshengshou, START_flagmengjiang,
         START_wordmengjiang)
    BIND(NewScrollViewV2, scrollview01, scrollview02)
};
SCREEN(AssociationWarFightLayer)

void enterWarFights(int kind) {
    if (auto* s = mainScene().page<AssociationWarFightLayer>()) {
        s->setVisible(true);
        s->show(kind);
    }
}

void AssociationWarFightLayer::show(int kind) {
    // Clears the last fight before asking, so that it isn't seen under the new title while the
    // reply is on its way. begin goes on from there.
    reset();
    for (Node* node : {&*START_flagxianfeng, &*START_wordxianfeng, &*memberLeftBg, &*memberRightBg,
                       static_cast<Node*>(&*memberLeft), static_cast<Node*>(&*memberRight)})
        node->setVisible(kind == guildwar::Vanguard);
    for (Node* node : {&*START_flagBeast, &*START_wordshengshou}) node->setVisible(kind == guildwar::Beasts);
    for (Node* node : {&*START_flagmengjiang, &*START_wordmengjiang}) node->setVisible(kind == guildwar::Generals);
    Name->setString(warFightName(kind));
    request(STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST{kind}, {.wait = true});
}

void AssociationWarFightLayer::reset() {
    // A step still due from the last replay would otherwise also advance the new one, and the two
    // would run through the script together.
    stop(&Self::next);
    details_ = {};
    steps_.clear();
    step_ = 0;
    // Cards in container01 and container02 leave through Rank::clear; the clearItem calls below
    // reach just the scroll views.
    left_.clear();
    right_.clear();
    scrollview01->clearItem();
    scrollview02->clearItem();
    // The large cards and the bars are children of arena, so they go here, and begin makes new
    // ones.
    arena->removeAllChildren();
    tiredLabelDesc->setVisible(false);
    showGuilds();
    showTotals(0);
}

void AssociationWarFightLayer::begin(const STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE& r) {
    if (!r.hasData) return;
    // A reply may come while a replay runs, so the page is emptied again. This has to come before
    // details_ is filled, since reset clears it.
    reset();
    details_ = r;
    steps_ = guildwar::replayOf(r.warType, r.fights);
    showGuilds();
    showTotals(0);
    for (Champion* each : {&red_, &black_}) {
        each->card = FighterCard::createInstance();
        each->card->setVisible(false);
        arena->addChild(each->card.get());
    }
    bars_ = AssociationWarBattleEffectStart::createInstance();
    bars_->setPosition(0, 340);
    bars_->setVisible(false);
    arena->addChild(bars_.get());
    next();
}

// Each step schedules its successor after its own seconds. The last one schedules nothing, which
// ends the replay with its picture left standing.
void AssociationWarFightLayer::next() {
    if (step_ >= steps_.size()) return;
    const guildwar::Step step = steps_[step_++];
    play(step);
    if (step_ < steps_.size()) later(step.seconds, &Self::next);
}

void AssociationWarFightLayer::play(const guildwar::Step& step) {
    const size_t duel = step.duel;
    switch (step.act) {
        case Act::Enter: return enterRows();
        case Act::Open: tiredLabelDesc->setVisible(isChain()); return run("effectStartEnd");
        case Act::Meet: return meet(duel);
        case Act::Clash: return clash(details_.fights[duel], step.seconds);
        case Act::Win: return triumph(duel);
        case Act::Back:
            // The index of the duel just fought plus one is the number of duels told, so its score
            // counts from here on.
            showTotals(duel + 1);
            red_.flyBack();
            return black_.flyBack();
        case Act::Settle: return settle(duel);
        // Here the step's number is taken as a count of duels told, not as an index.
        case Act::End: showTotals(duel); return run("effectEnd");
    }
}

// ---- Guilds and scores

void AssociationWarFightLayer::showGuilds() {
    JuntuanNameSelf->setString(details_.leftGuildName);
    JuntuanNameOther->setString(details_.rightGuildName);
    flagL->show(details_.leftFlagWord, details_.leftGuildExp);
    flagR->show(details_.rightFlagWord, details_.rightGuildExp);
}

// Points and wins come from the first duelsTold duels, but the sizes of the sides from the whole
// fight. With 5 fighters on the left, 3 on the right and two wins each, the labels read 3/5 and
// 1/3. It also hides the gain that triumph has shown.
void AssociationWarFightLayer::showTotals(size_t duelsTold) {
    const std::vector<Duel>& all = details_.fights;
    // The smaller of the two keeps the range inside the list, also while details_ is empty.
    const std::vector<Duel> told(all.begin(), all.begin() + std::ptrdiff_t(std::min(duelsTold, all.size())));
    const guildwar::Score red = scoreOf(told, isRedWin), black = scoreOf(told, isBlackWin);
    const guildwar::Sides sides = guildwar::sidesOf(all);
    const int lefts = int(sides.left.size()), rights = int(sides.right.size());
    selfNum->setString("%d", red.points);
    otherNum->setString("%d", black.points);
    winNumL->setString("%d", red.wins);
    winNumR->setString("%d", black.wins);
    memberLeft->setString("%d/%d", lefts - black.wins, lefts);
    memberRight->setString("%d/%d", rights - red.wins, rights);
    leftaddeffect->setVisible(false);
    rightaddeffect->setVisible(false);
}

void AssociationWarFightLayer::run(const char* timeline) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
}

// ---- All cards come in

static FighterCard* newCard(const Fighter& fighter, bool left) {
    FighterCard* card = FighterCard::createInstance();
    card->show(fighter, left);
    return card;
}

void Rank::fillStrip(NewScrollViewV2& view, const std::vector<Fighter>& fighters, bool left) {
    constexpr float arrival = 2;
    clear();
    view.clearItem();
    Node* holder = Node::create();
    Node* cardsStrip = Node::create();
    holder->setContentSize(view.getViewSize());
    for (const Fighter& fighter : fighters) {
        FighterCard* card = newCard(fighter, left);
        // Cards hang below the strip's origin, the first by one height, the second by two, so they
        // start out of sight under the view.
        card->setPosition(0, -card->getContentSize().height * float(cards.size() + 1));
        card->shake();
        cardsStrip->addChild(card);
        cards.emplace_back(card);
    }
    // Rising by the height of the view brings the first card to its top. With a view of 400 and
    // cards of 100 it goes from -100 to 300, where topOf in meet expects it.
    cardsStrip->runAction(MoveTo::create(arrival, {0, view.getViewSize().height}));
    holder->addChild(cardsStrip);
    view.addItem(holder);
    view.align({});
    strip = cardsStrip;
}

// Makes one card for each duel, from the top down: in a holder of 300, cards of 100 stand at 200,
// 100 and 0. Card i thus belongs to duel i, which meet and settle rely on; a strip has one card
// for each fighter instead.
void Rank::fillRows(Node& holder, const std::vector<Duel>& duels, bool left) {
    clear();
    for (const Duel& duel : duels) {
        FighterCard* card = newCard(left ? duel.redSide : duel.blackSide, left);
        card->setPosition(0, holder.getContentSize().height - card->getContentSize().height * float(cards.size() + 1));
        holder.addChild(card);
        cards.emplace_back(card);
    }
}

// The front card is hidden, not removed, because cardHeight and the indexes still need it. The
// strip then rises by one card, so the next fighter takes the top place.
void Rank::step() {
    if (front < cards.size() && cards[front]) cards[front]->setVisible(false);
    ++front;
    for (const auto& card : cards)
        if (card) card->shake();
    // Takes as long as the large card's flight, so both movements end together.
    if (strip) strip->runAction(MoveBy::create(flightTime, {0, cardHeight()}));
}

void Rank::clear() {
    for (const auto& card : cards)
        if (card) card->removeFromParent();
    cards.clear();
    strip = nullptr;
    front = 0;
}

void AssociationWarFightLayer::enterRows() {
    if (isChain()) {
        const guildwar::Sides sides = guildwar::sidesOf(details_.fights);
        left_.fillStrip(*scrollview01, sides.left, true);
        return right_.fillStrip(*scrollview02, sides.right, false);
    }
    left_.fillRows(*container01, details_.fights, true);
    right_.fillRows(*container02, details_.fights, false);
    const bool jump = details_.warType == guildwar::Beasts;
    // Cards of other kinds simply stand in their places, without an entrance.
    if (!jump && details_.warType != guildwar::Generals) return;
    const float beat = jump ? 0.3f : 0.214f;
    const auto enter = [&](FighterCard* card, int turn, float side) {
        if (!card) return;
        // Read before the card is moved aside, since the jump has to end here.
        const Point place = card->getPosition();
        const Size size = card->getContentSize();
        if (jump) {
            // A side of -1 starts the card one width to the left of its place, 1 one width to the
            // right.
            card->setPosition(place.x + side * size.width, place.y);
            card->runAction(
                Sequence::create({DelayTime::create(beat * float(turn)), stage::JumpTo::create(beat, place, size.height, 1)}));
        } else {
            card->setVisible(false);
            card->runAction(Sequence::create({DelayTime::create(beat * float(turn)), CallFunc::create(card, [](FighterCard* c) {
                                                  c->setVisible(true);
                                                  c->enter();
                                              })}));
        }
    };
    // The size of the left rank serves for both, as fillRows has given each the same number of
    // cards.
    for (size_t i = 0; i < left_.cards.size(); ++i) {
        // Left cards take turns 1, 3, 5 and right ones 2, 4, 6, so the sides alternate. With a
        // beat of 0.3 the first left card sets off after 0.3 seconds and the first right one after
        // 0.6.
        enter(left_.cards[i].get(), int(i) * 2 + 1, -1);
        enter(right_.cards[i].get(), int(i) * 2 + 2, 1);
    }
}

// ---- One duel

void Champion::show(const Fighter& fighter, bool left) {
    if (!card) return;
    card->show(fighter, left);
    card->setVisible(true);
}

void Champion::flyTo(Point target) {
    if (!card) return;
    const Point from = card->getPosition();
    // The point between has the target's x and the start's y, so the card sets off sideways and
    // then curves to the target's height.
    card->runAction(stage::BezierTo::create(flightTime, {from, {target.x, from.y}, target}));
}

void Champion::flyBack() {
    if (!card) return;
    // The loser was hidden by triumph and must be seen flying home too.
    card->setVisible(true);
    card->runAction(MoveTo::create(flightTime, home));
}

// Where a card has to be put to stand centred: with a layer of 640 and a card of 200, x is 220.
// The red card's size serves for both sides.
Point AssociationWarFightLayer::middle() const {
    const Size card = red_.card ? red_.card->getContentSize() : Size();
    return {(getContentSize().width - card.width) / 2, (getContentSize().height - card.height) / 2};
}

void AssociationWarFightLayer::meet(size_t index) {
    const Duel& duel = details_.fights[index];
    // Tells the duels before this one, so the score doesn't give away how it ends.
    showTotals(index);
    const auto sendFrom = [](Champion& champion, Point home) {
        champion.home = home;
        if (champion.card) champion.card->setPosition(home);
    };
    // The top place of a strip in the layer's coordinates: a view at y 100, 400 high, with cards
    // of 100 gives 400.
    const auto topOf = [](const NewScrollViewV2& view, float height) {
        return Point{view.getPositionX(), view.getPositionY() + view.getViewSize().height - height};
    };
    if (isChain()) {    // the winner of the duel before is there already
        // Both sides are new in the first duel. Later just one is: if red won duel 0, leftIsNew is
        // false in duel 1 and rightIsNew true, so the right rank alone steps. A duel that red
        // hasn't won counts as lost for him, so one side always moves up.
        const bool leftIsNew = !index || !isRedWin(details_.fights[index - 1]), rightIsNew = !index || !leftIsNew;
        if (leftIsNew) {
            left_.step();
            sendFrom(red_, topOf(*scrollview01, left_.cardHeight()));
        }
        if (rightIsNew) {
            right_.step();
            sendFrom(black_, topOf(*scrollview02, right_.cardHeight()));
        }
    } else {
        for (const auto& [rank, holder, champion] :
             {std::tuple(&left_, &*container01, &red_), std::tuple(&right_, &*container02, &black_)})
            if (FighterCard* card = rank->cards[index].get()) {
                // The card's position is relative to its holder, so the holder's is added to let
                // the large card start exactly over it.
                sendFrom(*champion, holder->getPosition() + card->getPosition());
                // The large card stands in for it until settle shows it again.
                card->setVisible(false);
            }
    }
    red_.show(duel.redSide, true);
    black_.show(duel.blackSide, false);
    // In the vanguard the winner of the duel before has no new start; he flies back from where
    // triumph put him, beside and below the middle.
    red_.flyTo(middle());
    black_.flyTo(middle());
}

void AssociationWarFightLayer::clash(const Duel& duel, float seconds) {
    // If one of the three is gone, the step passes without a picture, and the replay goes on by
    // its timer.
    if (!red_.card || !black_.card || !bars_) return;
    for (const Rank* rank : {&left_, &right_})
        for (const auto& card : rank->cards)
            if (card && isChain()) card->rest();
    // The bars take the place of both large cards; triumph brings back the winner's.
    red_.card->setVisible(false);
    black_.card->setVisible(false);
    bars_->setVisible(true);
    bars_->playEffect(duel, seconds);
}

void AssociationWarFightLayer::triumph(size_t index) {
    constexpr float below = 50, aside = 50;
    const Duel& duel = details_.fights[index];
    const bool redWins = isRedWin(duel);
    Sound::stopAllSound();
    if (bars_) bars_->setVisible(false);
    Champion &winner = redWins ? red_ : black_, &loser = redWins ? black_ : red_;
    if (loser.card) loser.card->setVisible(false);
    if (winner.card) {
        // A flight still under way would otherwise carry the card off the place set next.
        winner.card->stopAllActions();
        // In the vanguard the winner stands 50 to his own side of the middle: with the middle at x
        // 220, red at 170 and black at 270. In pairs he stays at 220.
        winner.card->setPosition(middle().x + (!isChain() ? 0 : redWins ? -aside : aside), middle().y - below);
        winner.card->setVisible(true);
        // The streaks are worked out over the whole fight and read at this duel. The winner of a
        // pair doesn't fight on, so he counts as 1.
        winner.card->win(isChain() ? guildwar::streaksOf(details_.fights)[index] : 1, isChain());
    }
    Label& gain = redWins ? *leftaddeffect : *rightaddeffect;
    gain.setString(textOf("FAMILY_WAR_ADD_SCORE_EFFECT", duel.addScore));
    // Stays until the next showTotals hides it.
    gain.setVisible(true);
    run(redWins ? "jifenEffectL" : "jifenEffectR");
}

// Serves the fights in pairs: it needs a card for each duel in both ranks, as fillRows makes them.
// The small cards return with their results, and the large ones, home by now, disappear over them.
void AssociationWarFightLayer::settle(size_t index) {
    const bool redWins = isRedWin(details_.fights[index]);
    for (const auto& [rank, won] : {std::pair(&left_, redWins), std::pair(&right_, !redWins)})
        if (FighterCard* card = rank->cards[index].get()) {
            card->setVisible(true);
            card->end(won);
        }
    for (const Champion* each : {&red_, &black_})
        if (each->card) each->card->setVisible(false);
}
