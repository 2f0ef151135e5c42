/*
 * Turns ids of items, heroes, weapons, heads and titles into pictures, colours and names on nodes
 * that the caller owns. Most functions look up the table rows first, then swap the sprite's own
 * picture for a frame and add centred children on top: icon, effect, marks. Awakening can raise
 * the quality shown, and one pair of helpers decides that for frames, colours, stands and names
 * alike. Sprites are meant to be filled repeatedly, so old children are removed altogether or by
 * tag before new ones come.
 */
#include "Classes/GameMain/widgets/Icons.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

using stage::SkeletonNode;

namespace ItemQualityColorManager {

static constexpr const char* plainFrame = "UI/Icon/iconframe/6.png";
static constexpr int heroCard = 0, heroLike = 30;    // item types

// These helpers log and yield false, so that a caller can return them directly.
static bool noItem(int id) { return logError("icon", "Err ItemID: [%d]", id), false; }
static bool noHero(int id) { return logError("icon", "Err HeroID: [%d]", id), false; }
static bool noQuality(const ItemTableData& item) {
    return logError("icon", "Err quality: [%d], ItemID: [%d]", item.quality, item.id), false;
}

// The centre comes from the parent's present size, so the parent needs its own picture first. A
// null child is ignored, which lets callers pass on the result of a failed creation.
static void addCentred(Node& parent, Node* child, int tag = -1) {
    if (!child) return;
    const Size size = parent.getContentSize();
    child->setPosition(size.width / 2, size.height / 2);
    parent.addChild(child, child->getZOrder(), tag);
}

// A centred effect that loops one of its animations, or what it does by itself.
static void addEffect(Node& parent, int id, const std::string& animation, SpineMaker::Idle idle = SpineMaker::Idle::None,
                      int tag = -1) {
    // An id of 0 or less means no effect. With an empty animation name the chosen idle behaviour
    // stays.
    SkeletonNode* effect = id > 0 ? SpineMaker::createSpine(id, idle) : nullptr;
    addCentred(parent, effect, tag);
    if (effect && !animation.empty()) effect->setAnimation(0, animation, true);
}

// With awakening a hero shows a higher quality. One who is of the highest anyway would pass the last that has a picture.
constexpr int lastFrame = 8, lastBadge = 9, lastStand = 12;

static int awakenedQuality(int heroId, int awakening, int last, int& marks) {    // -1: his own
    int quality = -1;
    RoleAssist::getHeroJuexingSpliter(heroId, awakening, quality, marks);
    // The cap leaves -1 alone, so callers can still tell "his own quality" from a raised one. With
    // last = 8, a 9 becomes 8.
    return std::min(quality, last);
}

static int shownQuality(const ItemTableData& item, int awakening, int last = lastFrame, int* marks = nullptr) {
    int count = 0;
    const int quality = awakenedQuality(item.id, awakening, last, count);
    if (marks) *marks = count;
    // The cap applies to a raised quality; the item's own is returned as its row has it.
    return quality < 0 ? item.quality : quality;
}

// ---- Icons

static const std::string& frameOf(const ItemTableData& item, const ItemQualityColorTableData& quality) {
    constexpr int pieces[] = {6, 7, 8, 10, 23, 32};
    // The listed item types get the frame for pieces instead of the ordinary one.
    return std::ranges::find(pieces, item.type) == std::end(pieces) ? quality.frame : quality.pieceFrame;
}

static void addAwakeningBadge(Sprite& icon, int awakening) {
    // The pictures count from 1 while badges begin at awakening 2, so awakening 2 shows RoleWake1.
    Sprite* badge = Sprite::create(format("UI/Icon/iconframe/RoleWake%d.png", awakening - 1));
    if (!badge) return;
    const Size frame = icon.getContentSize(), own = badge->getContentSize();
    // Keeps a gap of 3 to the top right corner. An icon 100 wide with a badge 20 wide puts the
    // badge's centre at x = 87.
    badge->setPosition(frame.width - 3 - own.width / 2, frame.height - 3 - own.height / 2);
    icon.addChild(badge);
}

bool initItemIconWithID(Sprite& sprite, int itemId, const IconStyle& style) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return noItem(itemId);
    int marks = 0;
    // Row ids are one above the quality: quality 0 is in row 1.
    const auto* quality = ItemQualityColorTableData::getById(shownQuality(*item, style.awakening, lastFrame, &marks) + 1);
    if (!quality) return noQuality(*item);

    // Both rows are known by now, so a failed call leaves the old icon untouched. Below, the order
    // of adding is the order of drawing: icon, effect, marks, badge.
    sprite.removeAllChildren();
    sprite.initWithFile(style.plainFrame ? plainFrame : frameOf(*item, *quality));
    addCentred(sprite, Sprite::create(item->icon));
    addEffect(sprite, item->effect, item->effectAnimation);
    // No marks, more than six, or an empty file name in the row add nothing.
    if (marks > 0 && marks < 7 && !quality->awakeningMarks[size_t(marks)].empty())
        addCentred(sprite, Sprite::create(quality->awakeningMarks[size_t(marks)]));
    if (style.awakening >= 2 && (item->type == heroCard || item->type == heroLike)) addAwakeningBadge(sprite, style.awakening);
    return true;
}

bool initITemIconWithIDRound(Sprite& sprite, int itemId) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return noItem(itemId);
    sprite.removeAllChildren();
    sprite.setScale(sprite.getScale() * 2);
    constexpr const char* colors[] = {"green", "blue", "pruple", "gold", "orange"};
    // The check guards the index: quality 1 is "green" and 5 is "orange". Another quality keeps
    // the sprite's present picture.
    if (item->quality >= 1 && item->quality <= 5)
        sprite.initWithFile(format("UI/Icon/iconframe/star_%s.png", colors[item->quality - 1]));
    if (Sprite* picture = Sprite::create(item->icon)) {
        // The parent's scale applies to its children too, so a half cancels the doubling above and
        // the icon keeps the scale that the sprite had before.
        picture->setScale(0.5f);
        addCentred(sprite, picture);
    }
    return true;
}

bool initHorseIconWithID(Sprite& sprite, int flagId) {
    const ItemTableData* item = ItemTableData::getById(flagId);
    if (!item) return noItem(flagId);
    const FlagTableData* flag = FlagTableData::getById(flagId);
    if (!flag) return logError("icon", "Err FlagID: [%d]", flagId), false;
    const auto* quality = ItemQualityColorTableData::getById(item->quality + 1);
    if (!quality) return noQuality(*item);
    // All three rows were found before this point, so an unknown flag changes nothing. The flag
    // goes between its frame and the overlay.
    sprite.removeAllChildren();
    sprite.initWithFile(quality->flagFrame);
    addCentred(sprite, Sprite::create(flag->icon));
    addCentred(sprite, Sprite::create(quality->flagOverlay));
    return true;
}

// The glow of an awakened weapon, by its quality. Those bound to heroes have their own.
static std::string weaponGlow(int quality, int bindingKind) {
    constexpr const char* bound[] = {"uitaozhuangjin", "uitaozhuangcheng1", "uitaozhuangcheng1", "uitaozhuanghong1",
                                     "uitaozhuangbai1"};
    constexpr const char* common[] = {"uitaozhuangzi", "uitaozhuangjin", "uitaozhuangcheng", "uitaozhuanghong", "uitaozhuangbai"};
    // Keeps the index between 0 and 4. The empty name makes addEffect leave the effect's own idle
    // running.
    if (quality < 3 || quality > 7) return {};
    // Quality 5 is index 2: "uitaozhuangcheng1" for binding kinds 2 and 3, "uitaozhuangcheng" for
    // the others.
    return (bindingKind == 2 || bindingKind == 3 ? bound : common)[quality - 3];
}

bool initShenBingIconWithUUID(Sprite& sprite, int64_t uuid, int extraAwakening) {
    const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid);
    // A uuid without a weapon isn't logged; the sprite stays as it is and the answer is true.
    if (!weapon) return true;
    const ItemTableData* item = weapon->itemRow;
    if (!item) return noItem(weapon->info.itemId);
    // The extra levels show the weapon further on than it is: level 2 with 1 extra looks up level
    // 3.
    const auto* awakening = ShenBingUtils::GetShenBingJueXingTableData(item->id, weapon->info.jueXingLevel + extraAwakening);
    sprite.removeAllChildren();
    sprite.initWithFile(plainFrame);
    // Without an awakening row the weapon gets just the plain frame and its picture, with neither
    // quality plate nor glow.
    if (awakening) addCentred(sprite, Sprite::create(format("UI/Icon/iconframe/IMG_Quality_%d.png", awakening->quality)));
    addCentred(sprite, Sprite::create(item->icon));
    if (awakening)
        addEffect(sprite, item->effect, weaponGlow(awakening->quality, weapon->row ? weapon->row->bindingKind : 0),
                  SpineMaker::Idle::Loops);
    return true;
}

// Call it after the icon has been set up, since initItemIconWithID removes all children, this mark
// included. It sits in the lower left corner, and a null treasure adds nothing.
void addTreasureSkillIconWithUUID(Sprite& icon, const Item* treasure) {
    const auto* buff = treasure ? TreasureBuffTableData::getById(treasure->info.treasure.buffId) : nullptr;
    Sprite* mark = buff ? Sprite::create(buff->mark) : nullptr;
    if (!mark) return;
    mark->setAnchorPoint({0, 0});
    icon.addChild(mark);
}

void initRechargeIconWithRechargeType(Sprite& sprite, CHONGZHI_TYPE kind) {
    static constexpr struct {
        int kind;
        const char* picture;
    } pictures[] = {
        {0, "card3"},     {1, "card2"},    {2, "Diamond3"},  {3, "Diamond5"},  {4, "Diamond6"},  {5, "Diamond1"},
        {6, "Diamond4"},  {7, "Diamond5"}, {8, "Diamond3"},  {9, "Diamond6"},  {11, "Diamond6"}, {12, "Diamond2"},
        {16, "Diamond3"}, {23, "card1"},   {24, "Diamond4"}, {25, "Diamond5"}, {26, "Diamond6"},
    };
    // Each kind stands in the table once, so the loop needs no early end. A kind that isn't listed
    // leaves the sprite alone.
    for (const auto& entry : pictures)
        if (entry.kind == kind) sprite.initWithFile(format("UI/Icon/Recharge/RechargeIcon_%s.png", entry.picture));
}

// ---- Heroes

bool initHeroIconWithID(Sprite& sprite, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return noHero(heroId);
    sprite.initWithFile(hero->headIcon);
    return true;
}

bool initHeroIconAndQuiltlyWithID(Sprite* ground, Sprite* head, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return noHero(heroId);
    constexpr const char* colors[] = {"Green", "Blue", "Purple", "Yellow"};
    if (head) head->initWithFile(hero->picture);
    // Rarity 1 to 4 picks the colour; any other leaves the ground's picture as it was. Either
    // sprite may be null.
    if (ground && hero->rarity >= 1 && hero->rarity <= 4)
        ground->initWithFile(format("UI/Icon/iconframe/IMG_Quality_%s.png", colors[hero->rarity - 1]));
    return true;
}

bool initHeroIconAndQuiltlyWithID(Sprite* ground, Sprite* head, Sprite* job, int heroId, int awakening) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const ItemTableData* item = ItemTableData::getById(heroId);
    // A hero is looked up under the same id in both tables: the hero row gives the pictures, the
    // item row the quality.
    if (!hero || !item) return noHero(heroId);
    if (head) head->initWithFile(hero->framedIcon);
    if (job) job->initWithFile(hero->jobIcon);
    if (!ground) return true;

    const int quality = shownQuality(*item, awakening, lastBadge);
    // File numbers are one above the quality and have two digits: quality 1 loads beiban02,
    // quality 9 loads beiban10.
    if (quality >= 1 && quality <= lastBadge) ground->initWithFile(format("UI/Icon/iconframe/beiban%02d.png", quality + 1));
    constexpr int glow = 219, glowTag = 7;
    // Removed whatever the rarity, so a ground that is used again for a lesser hero loses the
    // glow. Going by tag spares the ground's other children.
    ground->removeChildByTag(glowTag);
    // Rarity 5 and 6 name their animation. A higher one passes an empty name, so the effect is
    // added without one being set.
    if (hero->rarity >= 5)
        addEffect(*ground, glow,
                  hero->rarity == 5   ? "uihalfcard_sssr"
                  : hero->rarity == 6 ? "uihalfcard_ur"
                                      : "",
                  SpineMaker::Idle::None, glowTag);
    return true;
}

bool initHeroQuiltlyIconWithID(Sprite& sprite, int heroId) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    // The comma makes the answer true whenever the hero has a row, whatever the loading of the
    // picture returns.
    return hero && (sprite.initWithFile(format("UI/heroTypeIcon/rarity_%d.png", hero->rarity)), true);
}

void getHeroNToURByItemId(Sprite& sprite, int heroId, const BadgeStyle& style) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    int marks = 0;
    const int quality = awakenedQuality(heroId, style.awakening, lastBadge, marks);
    sprite.removeAllChildren();
    // Below 0 the hero shows his own rarity alone, as in rarity_5.png. Otherwise the raised
    // quality is part of the name: rarity 5 with quality 9 loads rarity_5_9.png.
    if (quality < 0)
        sprite.initWithFile(
            format(style.large ? "UI/heroTypeIcon/L_rarity_%d.png" : "UI/heroTypeIcon/rarity_%d.png", hero->rarity));
    else
        sprite.initWithFile(format(style.large ? "UI/heroTypeIcon/L_rarity_%d_%d.png" : "UI/heroTypeIcon/rarity_%d_%d.png",
                                   hero->rarity, quality));
    sprite.setAnchorPoint(style.anchor);
}

void getHeroTaiZiByItemId(Sprite& sprite, int heroId, int awakening) {
    const ItemTableData* item = ItemTableData::getById(heroId);
    // The hero row is needed only as proof that the id is a hero, so that other items leave the
    // sprite unchanged.
    if (!item || !HeroTableData::getById(heroId)) return;
    sprite.removeAllChildren();
    sprite.initWithFile(format("UI/Icon/iconframe/HeroStageBg_%d.png", shownQuality(*item, awakening, lastStand)));
}

void initHeroFlyIconWithFlyClass(Sprite& sprite, int flyClass) {
    sprite.initWithFile(format("UI/Icon/HeroFly/Fly%d.png", flyClass));
    sprite.removeAllChildren();
    if (SkeletonNode* wings = SpineMaker::createSpine(244)) {
        wings->setAnchorPoint({0.5f, 0.5f});
        wings->setPosition(20, 15);
        sprite.addChild(wings);
    }
}

// ---- Colours, names and marks

static const ItemQualityColorTableData* rowOf(int quality) { return firstWhere(&ItemQualityColorTableData::quality, quality); }

Color getItemColorByQuality(int quality) {
    Color color = black;
    // The quality is first limited to 0 to 8, so 12 gets the colour of 8. If several rows share a
    // quality, the last one visited wins; without a row the colour is black.
    for (auto [id, row] : ItemQualityColorTableData::dataMap)
        if (row->quality == std::clamp(quality, 0, lastFrame))
            color = {uint8_t(row->red), uint8_t(row->green), uint8_t(row->blue)};
    return color;
}

Color getItemColorByItemId(int itemId, int awakening) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    // An unknown item gets the colour of quality 0.
    return getItemColorByQuality(item ? shownQuality(*item, awakening) : 0);
}

std::string getItemQualityNameByQuality(int quality) {
    const auto* row = rowOf(quality);
    return row ? row->name : "";
}

std::string getTransformQulityIcon(int quality) {
    const auto* row = rowOf(quality);
    return row ? row->transformFrame : "";
}

// 3 gives "+++"; 0, or anything above 4, gives no signs at all.
std::string getStarSpliter(int marks) { return marks >= 1 && marks <= 4 ? std::string(size_t(marks), '+') : std::string(); }

std::string getItemNameWithStarByStarNum(int itemId, int awakening) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    if (!item) return {};
    int marks = 0;
    // Called just for the marks; the quality it returns isn't needed for the name.
    shownQuality(*item, awakening, lastFrame, &marks);
    return item->name + getStarSpliter(marks);
}

void initHeroNameColorByItemId(Label& label, int itemId, int awakening) {
    label.removeChildByTag(FontsManager::TAG_OUTLINE);    // perhaps of another name; a text that has its own draws it again
    label.setString(getItemNameWithStarByStarNum(itemId, awakening));
    label.setColor(getItemColorByItemId(itemId, awakening));
    // Has to come after the text is set, because the outline copies the label's picture as it is
    // at that moment.
    if (awakening > 12) FontsManager::addOutline(&label, 2, {201, 0, 0}, 255);
}

void getItemStarSpliter(int level, int& tier, int& stars) {
    // Five stars make a tier. Taking 1 off first keeps a multiple of five in the tier it
    // completes: level 5 is tier 0 with 5 stars, level 6 is tier 1 with 1 star.
    tier = level > 0 ? (level - 1) / 5 : 0;
    stars = level > 0 ? (level - 1) % 5 + 1 : 0;
}

int getStarShowNum(int level) {
    int tier, stars;
    getItemStarSpliter(level, tier, stars);
    return stars;
}

int getHeroStarNum(int level, int tier) {
    if (level <= 0) return 0;
    // A multiple of five is either a full row or an empty one, and the tier decides: level 10
    // shows 5 stars at tier 2 and none at tier 3. Level 12 shows 2 at any tier.
    return level % 5 ? level % 5 : level / 5 == tier ? 5 : 0;
}

// ---- Suits

static Node* suitEffect(const char* layout, const char* timeline, int quality) {
    Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance(), true).read(layout);
    // Qualities 6 and 7 run "red" in both layouts; the others run the timeline that the caller
    // named.
    if (auto* player = stage::timelineOf(root)) player->run(quality == 6 || quality == 7 ? "red" : timeline);
    return root;
}

Node* getSuitIconEffect(int quality) { return suitEffect("UI/UIIconEquipEffect", "qinglong", quality); }
Node* getGoldSuitIconEffect(int quality) { return suitEffect("UI/UIIconEquipEffectGold", "Gold", quality); }

// ---- Players

void addHeadFrameToHead(Node& head, int frameItemId) {
    constexpr int frameTag = 100001;
    const ItemTableData* item = ItemTableData::getById(frameItemId);
    if (!item) return;
    // An id without an item row has returned already, so the old frame stays in that case. The tag
    // makes sure that a head carries one frame at most.
    head.removeChildByTag(frameTag);
    addCentred(head, SpineMaker::createSpine(item->frameFigure), frameTag);
}

void showHeadById(Sprite& head, int headId, int frameItemId) {
    const RoleHeadTableData* row = RoleHeadTableData::getById(headId);
    if (!row) return;
    head.initWithFile(row->picture);
    addHeadFrameToHead(head, frameItemId);
}

void showTitleById(Node& node, int titleId) {
    constexpr int titleTag = 100002;
    // Removed before the row is looked up, so an id without a title clears the old one.
    node.removeChildByTag(titleTag);
    const ChengHaoTableData* title = ChengHaoTableData::getById(titleId);
    if (!title) return;
    // The two branches have different pointer types, so one needs the cast to the common base.
    Node* picture =
        title->animated ? static_cast<Node*>(SpineMaker::createSpine(title->animation)) : Sprite::create(title->picture);
    if (picture) node.addChild(picture, 0, titleTag);
}

// Adds without clearing the node, and tells whether a figure could be made.
bool addFigure(Node& node, int spineId) {
    SkeletonNode* figure = SpineMaker::createSpine(spineId);
    if (figure) node.addChild(figure);
    return figure;
}

void showRoleSpineByHeadId(Node* heroNode, Node* headNode, int headId) {
    const RoleHeadTableData* row = RoleHeadTableData::getById(headId);
    if (!row) return;
    // Both nodes are emptied first, because only one of them gets a figure below and the other may
    // still hold that of an earlier head. Either may be null.
    for (Node* node : {heroNode, headNode})
        if (node) node->removeAllChildren();
    constexpr int man = 2002, woman = 2003;
    // For a hero's head the head id is also the hero's id.
    const HeroTableData* hero = row->isHeroHead ? HeroTableData::getById(headId) : nullptr;
    if (hero && heroNode) addFigure(*heroNode, hero->figure);
    if (!row->isHeroHead && headNode) addFigure(*headNode, row->figureKind ? woman : man);
}

}    // namespace ItemQualityColorManager
