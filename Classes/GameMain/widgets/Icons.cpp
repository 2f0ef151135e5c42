#include "Classes/GameMain/widgets/Icons.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"

using stage::SkeletonNode;

static void addCentred(Node& parent, Node* child) {
    if (!child) return;
    const Size size = parent.getContentSize();
    child->setPosition(size.width / 2, size.height / 2);
    parent.addChild(child);
}

// ---- Items

static constexpr int heroCard = 0, heroLike = 30;        // item types

static const std::string& frameOf(const ItemTableData& item, const ItemQualityColorTableData& quality) {
    constexpr int pieces[] = {6, 7, 8, 10, 23, 32};
    return std::ranges::find(pieces, item.type) == std::end(pieces) ? quality.frame : quality.pieceFrame;
}

bool initItemIconWithID(Sprite& sprite, int itemId, const IconStyle& style) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return logError("icon", "Err ItemID: [%d]", itemId), false;
    int awakened = -1, marks = 0;
    RoleAssist::getHeroJuexingSpliter(itemId, style.awakening, awakened, marks);
    const auto* quality = ItemQualityColorTableData::getById((awakened < 0 ? item->quality : awakened) + 1);
    if (!quality) return logError("icon", "Err quality: [%d], ItemID: [%d]", item->quality, itemId), false;

    sprite.removeAllChildren();
    sprite.initWithFile(style.plainFrame ? "UI/Icon/iconframe/6.png" : frameOf(*item, *quality));
    addCentred(sprite, Sprite::create(item->icon));
    if (SkeletonNode* effect = item->effect > 0 ? SpineMaker::createSpine(item->effect, SpineMaker::Idle::None) : nullptr) {
        addCentred(sprite, effect);
        effect->setAnimation(0, item->effectAnimation, true);
    }
    if (marks > 0 && marks < 7 && !quality->awakeningMarks[size_t(marks)].empty()) addCentred(sprite, Sprite::create(quality->awakeningMarks[size_t(marks)]));
    if (style.awakening < 2 || (item->type != heroCard && item->type != heroLike)) return true;
    if (Sprite* badge = Sprite::create(format("UI/Icon/iconframe/RoleWake%d.png", style.awakening - 1))) {
        const Size frame = sprite.getContentSize(), own = badge->getContentSize();
        badge->setPosition(frame.width - 3 - own.width / 2, frame.height - 3 - own.height / 2);
        sprite.addChild(badge);
    }
    return true;
}

// ---- Heads

void addHeadFrameToHead(Node& head, int frameItemId) {
    constexpr int frameTag = 100001;
    const ItemTableData* item = ItemTableData::getById(frameItemId);
    if (!item) return;
    head.removeChildByTag(frameTag);
    if (SkeletonNode* frame = SpineMaker::createSpine(item->frameFigure)) {
        frame->setTag(frameTag);
        addCentred(head, frame);
    }
}

// ---- Figures

SkeletonNode* SpineMaker::createSpine(int id, Idle idle) {
    const SpineTableData* row = SpineTableData::getById(id);
    SkeletonNode* figure = row ? SkeletonNode::create(row->skeleton, row->atlas, row->loadScale, id) : nullptr;
    if (!figure) return nullptr;
    figure->setPosition(row->x, row->y);
    if (idle != Idle::None) figure->setAnimation(0, "idle", idle == Idle::Loops);
    return figure;
}
