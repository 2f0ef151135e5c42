/*
 * Splits a trained total into its step and the progress within that step, and draws the progress
 * as a level in a ball. initData() has to run first, because the kind it stores picks the
 * pictures, the texts and the gauge for every later setData(). setData() then passes the numbers
 * on to the level, to the moving sign of the change and to the blinking. It may be called again at
 * any time, as the running actions are stopped first.
 */
#include "Classes/GameMain/Heroes/Ascension/HeroFlying_Xiulian_Ball.h"

#include "Classes/GameMain/Heroes/Ascension/training.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "base/CountOn.h"

#include <cmath>

SCREEN(HeroFlying_Xiulian_Ball)

void HeroFlying_Xiulian_Ball::initData(ascension::Value kind) {
    constexpr int firstSurface = 940001;
    kind_ = kind;
    // The layout holds the balls of all four kinds, of which one stays visible. Kind 3 takes index
    // 2 and the effect 940003.
    for (int i = 0; i < balls_.size(); ++i) balls_[i]->setVisible(i == kind - 1);
    fill_ = gauge(*fillings_[kind - 1], Grow::Up);
    loopIn(*surface, firstSurface + kind - 1);
}

void HeroFlying_Xiulian_Ball::setData(int total, std::optional<int> change) {
    static constexpr const char* stepTexts[] = {"HERO_FLY_XLBall_Gong", "HERO_FLY_XLBall_Fang", "HERO_FLY_XLBall_Xue",
                                                "HERO_FLY_XLBall_Su"};
    const HeroDataType kind{int(kind_)};
    const int step = stepOf(kind_, total);
    const int progress = RoleAssist::getHeroFlyCurrentStepExp(step, kind, total),
              span = RoleAssist::getHeroFlyMaxValueByStep(kind, step);
    const bool atTop = RoleAssist::getHeroFlyIsMaxStep(kind, total);
    jieji2->setString(textOf(stepTexts[kind_ - 1], step));
    num1->setString(trainedText(kind_, progress) + '/' + trainedText(kind_, span));
    num1->setVisible(!atTop);
    num3->setVisible(atTop);
    showLevel(progress, span, atTop);
    showChange(change);
    // The step is worked out anew with the change added, so a roll blinks only if saving it would
    // bring a higher step.
    setBlinking(change && stepOf(kind_, plus(total, *change)) > step);
}

void HeroFlying_Xiulian_Ball::showLevel(int progress, int span, bool atTop) {
    // In 64 bits, because a progress above some 21 million times 100 would not fit an int.
    const int64_t hundredfold = int64_t{progress} * 100;
    const int64_t percent = span > 0 ? hundredfold / span : 0;
    fill_.set(atTop ? 100 : percent, 100);
    // Near the bottom and the top the surface is hidden. The products avoid the rounding of
    // percent: 191 of 200 is 95.5%, which percent cuts to 95, yet 19100 > 19000 hides it.
    surface->setVisible(span > 0 && hundredfold >= int64_t{5} * span && hundredfold <= int64_t{95} * span);
    if (!surface->isVisible()) return;
    const Sprite& filling = *fillings_[kind_ - 1];
    // Measured from the bottom edge of the filling: with a height of 100 and half the progress,
    // the surface lies 4 below the middle.
    const float height = filling.getContentSize().height, share = float(percent) / 100;
    surface->setPosition(filling.getPositionX(),
                         filling.getPositionY() - height / 2 + height * float(progress) / float(span) - 4);
    // At a share of 0.5 the factor is 1, at 0.2 it is 0.8.
    surface->setScaleX(2 * std::sqrt(share * (1 - share)));    // as wide as the ball is there
}

void HeroFlying_Xiulian_Ball::showChange(std::optional<int> change) {
    constexpr Point low{43, 73}, high{43, 93};
    // The speed is in hundredths, so less than 10 is under a tenth; such a change, up or down,
    // shows the zero sign.
    const int least = kind_ == ascension::Speed ? 10 : 1;
    const bool rises = change && *change >= least, falls = change && *change <= -least;
    zero->setVisible(change && !rises && !falls);
    add->stopAllActions();
    add->setVisible(rises || falls);
    if (!rises && !falls) return;

    jieji->setString((rises ? "+" : "") + trainedText(kind_, *change));
    jieji->setColor(rises ? Color{143, 249, 36} : Color{255, 55, 0});
    arrowgo1->setVisible(rises);
    arrowgo2->setVisible(falls);
    const auto width = [](const Node& node) { return node.getContentSize().width * node.getScaleX(); };
    // The text is set before it is measured, and the pair is centred: a text 40 wide and an arrow
    // 20 wide lie at -10 and 20, and so reach from -30 to 30.
    jieji->setPositionX(-width(*arrowgo1) / 2);
    arrowgo1->setPositionX(width(*jieji) / 2);
    arrowgo2->setPositionX(width(*jieji) / 2);

    const Point from = rises ? low : high, to = rises ? high : low;
    add->setPosition(from);
    add->runAction(RepeatForever::create(
        Sequence::create({MoveTo::create(0.77f, to), DelayTime::create(0.06f), stage::Place::create(from)})));
}

void HeroFlying_Xiulian_Ball::setBlinking(bool on) {
    for (Label* text : {&*num1, &*jieji2}) {
        text->stopAllActions();
        // A fade stopped halfway would leave the text pale, so it is made opaque before it blinks
        // again or stays still.
        text->setOpacity(255);
        if (on)
            text->runAction(
                RepeatForever::create(Sequence::create({FadeIn::create(0.3f), DelayTime::create(0.4f), FadeOut::create(0.4f)})));
    }
}
