/*
 * Fills one fighter's card and moves it through the states of a replay. show must come first: it
 * stores the side and whether the place is empty, hides the marks of an earlier duel and goes back
 * to the resting timeline. win and end then read those two flags through showResult. Each state is
 * a named timeline, started through play.
 */
#include "Classes/GameMain/Guild/War/FighterCard.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "stage/Timeline.h"

SCREEN(AssociationWarFightInfo1)

void darken(Node& node) {
    const Color dark{80, 80, 80};
    // A sprite or text is tinted itself and its children are left alone. For any other node only
    // the direct children that are sprites are tinted, nothing deeper.
    if (dynamic_cast<Sprite*>(&node) || dynamic_cast<stage::TextNode*>(&node)) return node.setColor(dark);
    for (const Ref<Node>& child : node.getChildren())
        if (dynamic_cast<Sprite*>(child.get())) child->setColor(dark);
}

void AssociationWarFightInfo1::show(const guildwar::Fighter& fighter, bool left) {
    left_ = left;
    empty_ = fighter.roleId == guildwar::nobody;
    // The test for an empty place comes first, so its id is never taken for that of a beast.
    const bool isBeast = !empty_ && fighter.roleId < beastTypes;
    for (Node* node : {&*leftwin, &*rightwin, &*leftlose, &*rightlose, &*killbg, &*tired, static_cast<Node*>(&*Num)})
        node->setVisible(false);
    for (Node* node : {static_cast<Node*>(&*lblName), static_cast<Node*>(&*fightPointNum), static_cast<Node*>(&*fightpointbgl)})
        node->setVisible(!empty_);
    lblName->setString(fighter.name);
    fightPointNum->setString("%d", fighter.power);
    shenweiNum->setString("%d", fighter.level);
    emptyL->setVisible(empty_);
    shenweinode->setVisible(isBeast);
    beasts_.show(isBeast ? fighter.roleId : noBeast);
    spHeroIconL->setVisible(!empty_ && !isBeast);
    if (!empty_ && !isBeast) showHeadById(*spHeroIconL, fighter.headId, 0);
    rest();
}

void AssociationWarFightInfo1::showResult(bool won) {
    // At most one of the four marks shows, and none for an empty place.
    leftwin->setVisible(!empty_ && won && left_);
    rightwin->setVisible(!empty_ && won && !left_);
    leftlose->setVisible(!empty_ && !won && left_);
    rightlose->setVisible(!empty_ && !won && !left_);
}

void AssociationWarFightInfo1::win(int inARow, bool tires) {
    play("effectEnd");
    showResult(true);
    for (Node* node : {&*killbg, static_cast<Node*>(&*Num)}) node->setVisible(true);
    tired->setVisible(tires);
    Num->setString("%d", inARow);
}

void AssociationWarFightInfo1::end(bool won) {
    play("end");
    showResult(won);
    if (won) return;
    for (Node* node : {static_cast<Node*>(&*spHeroIconL), static_cast<Node*>(&*lblName), static_cast<Node*>(&*fightpointbgl),
                       static_cast<Node*>(&*fightPointNum), &*shenweinode})
        darken(*node);
    for (const auto& beast : beasts_.nodes) darken(*beast);
}

// One that runs already isn't begun anew.
void AssociationWarFightInfo1::play(const char* timeline) {
    // Two calls of shake in a row start it once; a different timeline has to come between for it
    // to run again.
    if (std::exchange(timeline_, timeline) == timeline) return;
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
}
