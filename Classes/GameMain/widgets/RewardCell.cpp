/*
 * Shows a reward as a cell with icon, name and count, writes rewards as text, and fills a node
 * with a grid of such cells. The kind and id of a reward lead to an item table entry, from which
 * the cell takes its picture and name; the reward is kept for the click on the icon. A cell can
 * also be revealed with an animation: addEffectSpineAndSetVisible hides the content and prepares
 * the figure, and playSpineAnimation, called afterwards, shows both and starts it.
 */
#include "Classes/GameMain/widgets/RewardCell.h"

#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/names/DropKind.h"
#include "stage/Skeleton.h"

SCREEN(BagGiftOpenInfoCCB)

static constexpr int flash = 218;     // an animation
static constexpr int sparkles = 0;    // an effect

const ItemTableData* itemOf(const RewardItem& reward) {
    return RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id);
}

bool BagGiftOpenInfoCCB::isValidData(const RewardItem& reward) { return itemOf(reward); }

void BagGiftOpenInfoCCB::loaded() { NodeSpine_whole->setVisible(false); }

void BagGiftOpenInfoCCB::setData(const RewardItem& reward, bool clickable, bool showButton) {
    btnIcon->setVisible(showButton);
    btnIcon->setEnabled(clickable);
    reward_ = reward;
    const ItemTableData* item = itemOf(reward);
    // A reward without a table entry leaves texts and icon as they were, though the buttons and
    // reward_ have changed already; isValidData tells beforehand.
    if (!item) return;
    num->setString("%d", reward.count);
    name->setString(item->name);
    initItemIconWithID(*icon, item->id);
    icon->addChild(FightEffect::endless(sparkles));
}

void BagGiftOpenInfoCCB::setBonusType(int type, int id) {
    vip->setVisible(type == 1);
    // The id is kept for type 1 alone, so a call with another type doesn't replace the remembered
    // badge.
    if (type == 1) badge_ = id;
    if (const auto* card = ActivityMonthTableData::getById(badge_)) vip->initWithFile(card->picture);
}

void BagGiftOpenInfoCCB::addEffectSpineAndSetVisible() {
    body->setVisible(false);
    NodeSpine->setVisible(false);
    // The tag 1 is how playSpineAnimation finds the figure again. If none could be created, that
    // method still shows the content, just without the animation.
    if (stage::SkeletonNode* figure = SpineMaker::createSpine(flash, SpineMaker::Idle::None)) NodeSpine->addChild(figure, 1, 1);
}

void BagGiftOpenInfoCCB::playSpineAnimation() {
    body->setVisible(true);
    NodeSpine->setVisible(true);
    // The last argument turns looping off, so the animation runs once.
    if (auto* figure = dynamic_cast<stage::SkeletonNode*>(NodeSpine->getChildByTag(1))) figure->setAnimation(0, "idle", false);
}

// The icon's anchor point in world coordinates, so it can be compared with positions in other
// nodes.
Point BagGiftOpenInfoCCB::getIconPos() const { return icon->convertToWorldSpaceAR({}); }

void BagGiftOpenInfoCCB::iconClick() {
    if (const ItemTableData* item = itemOf(reward_)) game.showItem(item->id, 2);
}

std::string generateStrFromRewardItem(const RewardItem& reward) {
    static constexpr std::pair<DROP_TYPE, const char*> values[] = {{DropKind::Experience, "ROLE_VALUE_EXP"},
                                                                   {DropKind::Silver, "ROLE_VALUE_MONEY"},
                                                                   {DropKind::GongXun, "ROLE_VALUE_ABILITY"},
                                                                   {DropKind::SkillStars, "ROLE_VALUE_SEYEN"},
                                                                   {DropKind::Ingots, "ROLE_VALUE_YUANBAO"}};
    // The id is looked up as an item only for this kind; the kinds in the table above are named by
    // their text key instead.
    const ItemTableData* item = reward.kind == DropKind::Item ? ItemTableData::getById(reward.id) : nullptr;
    std::string name = item ? item->name : "";
    for (const auto& [kind, key] : values)
        if (reward.kind == kind) name = textOf(key);
    // A count of 3 for an item named Sword gives "Sword x3"; a kind or id that is unknown gives an
    // empty string.
    return name.empty() ? "" : format("%s x%d", name, reward.count);
}

void fillNode(stage::Node& node, const std::vector<RewardItem>& rewards, float scale, bool showButton) {
    constexpr int perRow = 5;
    constexpr float gap = 10;
    // Earlier content goes first, so filling the node again replaces its cells, and an empty list
    // just clears it.
    node.removeAllChildren();
    // Rounds the rows up: 12 rewards give (12 + 4) / 5 = 3 rows and 5 columns, while 3 rewards
    // give one row of 3 columns.
    const int count = int(rewards.size()), rows = (count + perRow - 1) / perRow, columns = std::min(count, perRow);
    Point start, step;
    for (int i = 0; i < count; ++i) {
        auto* cell = BagGiftOpenInfoCCB::getOneInstance();
        if (i == 0) {    // all are as large
            const Size size = cell->getContentSize(), room = node.getContentSize();
            step = {scale * size.width + gap, size.height + gap};
            // The last cell has no gap after it, so one gap is taken off before centring. Cells 80
            // wide at scale 0.5 step by 50, so five take 240 and start at 30 in a room of 300.
            const int width = int(float(columns) * step.x - gap), height = int(float(rows) * step.y - gap);
            start = {room.width / 2 - float(width / 2), room.height / 2 - float(height / 2)};
        }
        cell->setScale(scale);
        cell->setData(rewards[size_t(i)], false, showButton);
        cell->setAnchorPoint({0, 0});
        // Reward 7 stands in column 2 of row 1, two steps to the right of the start and one step
        // of y from it.
        cell->setPosition(start + Point{float(i % perRow) * step.x, float(i / perRow) * step.y});
        node.addChild(cell);
    }
}
