// What the player has received flies from where it was shown to where such things are counted.
#include "Classes/GameMain/kit/Gifts/Flight.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/ItemType.h"
#include "protocol/reward.h"
#include "stage/Director.h"

// Beside the third pop layer: above the prompts that show rewards.
stage::Layer* GameMainScene::checkAnimationLayer() {
    constexpr int tag = 8089, z = 376;
    auto* layer = dynamic_cast<stage::Layer*>(getChildByTag(tag));
    if (layer) layer->setZOrder(z);
    else addChild(layer = stage::Layer::create(), z, tag);
    return layer;
}

constexpr int liveness = 135;

// The places of silver, ingots, experience, head, tasks and bag.
static Point targetOf(const ItemTableData& item) {
    if (item.type == 11 || item.type == 14) return {50, 1100};
    switch (item.id) {
        case 16: return {422, 1090};
        case 20:
        case 14:
        case 900112:
        case 1922222: return {532, 1090};
        case 15: return {234, 1120};
        case liveness: return {88, 808};
        default: return {442, 42};
    }
}

// In a bow to one side. It fades on its way, and is gone at the end.
static void fly(Sprite& icon, Point from, Point to) {
    const Point aside{float(50 + FunctionInterface::getRand(150)) * (FunctionInterface::getRand(2) ? 1 : -1), 0};
    auto* flight = stage::Spawn::create(
        {stage::BezierTo::create(0.8f, {from + aside, to + aside, to}), ScaleTo::create(0.8f, 0.4f), FadeOut::create(0.8f)});
    icon.setPosition(from);
    icon.runAction(Sequence::create({stage::Ease::create(flight, stage::Ease::SineIn), stage::RemoveSelf::create()}));
}

void GameMainScene::flyAnimation_RewardItem(const RewardItem& reward, Point from) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id);
    if (!item || item->type == ItemType::WeaponPiece || item->type == ItemType::DivineWeapon) return;
    if (item->id == liveness) calls::livenessFlies();
    Sprite* icon = Sprite::create();
    initItemIconWithID(*icon, item->id);
    checkAnimationLayer()->addChild(icon);
    fly(*icon, from, targetOf(*item));
}

void playItemFlay(Point from, Point to, const Sprite* like, int itemId) {
    constexpr int z = 384;
    Sprite* icon = Sprite::create();
    if (like) {
        icon->initWithTexture(like->getTexture(), like->getTextureRect());
        icon->setOpacity(like->getOpacity());
    } else {
        initItemIconWithID(*icon, itemId);
    }
    mainScene().addChild(icon, z);
    fly(*icon, from, to);
}
