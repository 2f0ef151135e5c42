/*
 * Draws the small pieces that lie over the battlefield, from counts and banners to a running line
 * of news and the menu of a tapped stronghold. The show methods put what they are given into
 * labels and pictures and leave the state of the siege alone. The menu also remembers its
 * stronghold, since its buttons bring no arguments; after a tap it passes the stronghold on and
 * takes itself away.
 */
#include "Classes/GameMain/Guild/SiegeBattle/hud.h"

#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "stage/Skeleton.h"

SCREEN(Siegelord_Fight_Status)
SCREEN(Siegelord_Fight_Time)
SCREEN(Siegelord_Fight_AnimationCampAttack)
SCREEN(Siegelord_Fight_Notice)
SCREEN(Siegelord_Fight_MoreInfo)

void Siegelord_Fight_Status::show(int taken, int capacity) {
    // 5 of 5 shows man, 3 of 5 shows tanhao. A capacity of 0 hides both and leaves the count as it
    // was.
    man->setVisible(capacity > 0 && taken >= capacity);
    tanhao->setVisible(capacity > 0 && taken < capacity);
    if (capacity > 0) time->setString("%d/%d", taken, capacity);
}

void Siegelord_Fight_Time::show(int seconds) { time->setString(minutesText(seconds)); }

// ---- Banners

void Siegelord_Fight_AnimationCampAttack::show(int kind) {
    constexpr struct {
        int id;
        float y;
    } effects[] = {{960005, 0}, {960004, 0}, {960006, 80}};
    anying->setVisible(kind == RoadFight);
    anying4->setVisible(kind == March);
    gongcheng->setVisible(kind == Clash);
    const auto& holder = kind == Clash ? gongchengAnimation : anyingAnimation;
    for (const auto* each : {&anyingAnimation, &gongchengAnimation}) {
        (*each)->removeAllChildren();
        (*each)->setVisible(each == &holder && kind != Nothing);
    }
    // As unsigned, a negative kind becomes huge, so one test covers both ends of the table.
    if (unsigned(kind) >= std::size(effects)) return;
    if (auto* effect = SpineMaker::createSpine(effects[kind].id)) {
        effect->setPositionY(effects[kind].y);
        holder->addChild(effect);
    }
}

// ---- Notices

void Siegelord_Fight_Notice::loaded() {
    if (Node* window = guangboPlayer->getParent()) window->setClipping(true);
}

void Siegelord_Fight_Notice::show(const SiegeState& siege, const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_ATLAS_MOVE& notice) {
    constexpr float seconds = 3, from = 250, way = -620;
    setVisible(true);    // a hidden screen has no texts to align
    who->setString(notice.text);
    if (const auto* stronghold = siege.at(notice.atlasId)) {
        where->setString(strongholds::nameOf(notice.atlasId));
        where->setColor(sideColor(strongholds::isOwn(stronghold->sideFlag, siege.city.side)));
    }
    guangboPlayer->alignItemsHorizontally();
    // A new notice cuts off the running one. Otherwise both moves would add up, and the older one
    // would call actionend too early. The text runs from 250 to 250 - 620 = -370 in 3 s.
    guangboPlayer->stopAllActions();
    guangboPlayer->setPositionX(from);
    guangboPlayer->runAction(Sequence::create({MoveBy::create(seconds, {way, 0}), CallFunc::create(this, &Self::actionend)}));
}

// ---- A tapped stronghold

void Siegelord_Fight_MoreInfo::show(const CFamilyCityFightCityAtlasInfo& stronghold, bool canMove) {
    atlasId_ = stronghold.atlasId;
    atlasname->setString(strongholds::placeOf(atlasId_));
    if (const auto* building = strongholds::buildingOf(stronghold)) {
        name->setString(building->name);
        renshuNum->setString("%d/%d", stronghold.roleCount, strongholds::capacityOf(stronghold));
    }
    yidong->setVisible(canMove);
    // Without the other button this one moves towards the middle.
    if (!canMove) xiangqing->setPositionX(getContentSize().width / 2 + 30);
}

void Siegelord_Fight_MoreInfo::InfoBtn() {
    askForStronghold(atlasId_, AskFor::Details);
    removeFromParent();
}

void Siegelord_Fight_MoreInfo::MoveBtn() {
    constexpr int moveQuestion = 1;
    mainScene().enterSiegelordCityXuanZhanConsume(atlasId_, true, 0, 0, moveQuestion);
    // Comes last, as the menu may be gone afterwards and atlasId_ with it.
    removeFromParent();
}
