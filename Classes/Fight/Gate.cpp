// The battlefield out of its gate file, and the enemies that its waves release.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

// What a file lacks counts as empty.
template<class T> static T required(const std::optional<T>& part, const char* complaint) {
    // The gap is logged and loading goes on with an empty value, so callers needn't check for a
    // missing part.
    if (!part) logError("fight", "%s", complaint);
    return part.value_or(T());
}

// The ground must come first: it settles groundHeight_, from which addGranary places the lord, and
// fills paths_, which released enemies march along.
void PveFightScene::readGateInfo(const GateFile& file) {
    layOutGround(file);
    readWaves(file);
    constexpr float guidepostsFrom = 800;
    // Guideposts are flipped against a fixed 800, whatever the height of the ground: 300 in the
    // file becomes 500.
    for (const GateFile::Spot& post : file.guideposts) guideposts_.push_back({{post.at.x, guidepostsFrom - post.at.y}, post.dir});
    addGranary(file);
}

static Sprite* makeSlotBase(Point at) {
    constexpr int slotSpine = 130015;
    Sprite* base = Sprite::create("towerBase.png");
    if (!base) base = Sprite::create();
    base->setPosition(at);
    // The marker is optional; it carries a tag so that it can be found again among the children of
    // the base.
    if (stage::SkeletonNode* marker = SpineMaker::createSpine(slotSpine, SpineMaker::Idle::None)) {
        marker->setAnimation(0, "fangxun", true);
        marker->setPosition(base->getContentSize().width / 2, base->getContentSize().height / 2);
        base->addChild(marker, 0, FightTag::slotMarker);
    }
    return base;
}

void PveFightScene::layOutGround(const GateFile& file) {
    const Size window = stage::director().getWinSize();
    // The height of the window serves until a picture has loaded, and for good if none does.
    groundHeight_ = window.height;
    const std::string picture = required(file.background, "pBackgroundElt null");
    if (Sprite* ground = picture.empty() ? nullptr : Sprite::create(picture)) {
        ground->setPosition(window.width / 2, window.height / 2);
        // The lowest possible order keeps the ground behind all else in the scene.
        addChild(ground, std::numeric_limits<int>::min());
        groundHeight_ = ground->getContentSize().height;
    }

    paths_ = required(file.paths, "pPathInfoElt null");
    for (auto& [id, path] : paths_)
        for (Point& point : path) point.y = groundHeight_ - point.y;

    for (const auto& [id, spot] : required(file.slots, "pTowerInfoElt null")) {
        Sprite* base = makeSlotBase({spot.at.x, window.height - spot.at.y});
        addEnemy(base);
        slots_[id] = {.at = base->getPosition(), .flipped = spot.dir >= 1, .base = base};
    }
}

// ================================================================ The lord and his granary

void PveFightScene::addGranary(const GateFile& file) {
    const GateFile::Barn barn = required(file.barn, "pBarnInfoElt null");
    // The lord stands 20 below the barn's spot, and the grain label, its frame and the warning
    // signs are all placed relative to him.
    const Point lord{barn.at.x, groundHeight_ - barn.at.y - 20};
    showLord(lord);
    grain_ = grainAtStart_ = barn.grain;

    const auto addFrame = [&](const char* name, Point offset, int z) {
        Sprite* sprite = Sprite::createWithFrame(name);
        if (!sprite) sprite = Sprite::create();
        sprite->setPosition(lord + offset);
        addChild(sprite, z);
        return sprite;
    };
    addFrame("pveOther_HPbg", {-65, 0}, 1);
    grainLabel_ = Label::create(format("%d", barn.grain), {.font = FontsManager::DEAFAULT_FONT, .size = 20});
    grainLabel_->setPosition(lord + Point{-60, 0});
    addChild(grainLabel_.get(), 1);

    warningIcon_ = addFrame("pveOther_OS_1", {70, 80}, 90001);
    // Both warning signs are made now and hidden, so that an alarm merely has to show them.
    warningIcon_->setVisible(false);
    Sprite* cry = addFrame("pveOther_OS_2", {70, 70}, 90010);
    cry->setTag(FightTag::lordsCry);
    cry->setVisible(false);
}

void PveFightScene::showLord(Point at) {
    // Takes away an earlier lord by his tag, so a second call replaces him instead of adding
    // another.
    removeChildByTag(FightTag::lord);
    GameObjAvataSpine* lord = GameObjAvataSpine::create();
    lord->Load(AccountData::s_iSex == 1 ? GameObjAvataSpine::lady : GameObjAvataSpine::lord, true);
    if (stage::SkeletonNode* skeleton = lord->getSkeleton()) skeleton->setScale(lord->getTowerScale());
    lord->setScale(0.85f);
    lord->setPosition(at);
    lord->play(AnimateType::Idle, {.times = AnimPlay::endless});
    addChild(lord, 90000, FightTag::lord);
}

// ================================================================ Waves

void PveFightScene::readWaves(const GateFile& file) {
    if (!file.levels) logError("fight", "pGateLvInfoElt null");
    const std::vector<GateFile::Release>* releases = file.releases(level_);
    // A level without releases ends here, before beginWaves has made a timeline.
    if (!releases) return;
    beginWaves();
    latestWaveTime_ = lastReleaseTime(*releases);
    for (const GateFile::Release& release : *releases) {
        addWave({.time = release.time, .enemyId = release.enemyId, .pathId = release.pathId});
        if (const NPCTableData* npc = NPCTableData::getById(release.enemyId); npc && npc->warningAnimation > 0) {
            // If several enemies of the list have a warning, the last one listed sets both the
            // countdown and the animation.
            bossCountdown_ = release.time;
            bossAnimation_ = npc->warningAnimation;
        }
    }
}

// Has to run before the first addWave, which uses waves_ without a check.
void PveFightScene::beginWaves() {
    waves_ = GateLv::create();
    waves_->setCallbackFunc({this, &PveFightScene::onGateLvTimeEvt});
}

void PveFightScene::addWave(const GateLvTimelineEvt& event) {
    waves_->AddEvent(event);
    ++enemiesLeft_[event.enemyId];
    const NPCTableData* npc = NPCTableData::getById(event.enemyId);
    // One who splits is counted together with his heir from the start: three of them add three to
    // their own id and three to the heir's. Otherwise the heirs would be missing from what is
    // still to come.
    if (const int heir = npc ? splitsInto(*npc) : 0) ++enemiesLeft_[heir];
}

void PveFightScene::onGateLvTimeEvt(const GateLvTimelineEvt& event) {
    if (event.kind == GateLvTimelineEvt::End) allReleased_ = true;
    else release(event);
}

Enemy* PveFightScene::release(const GateLvTimelineEvt& event) {
    Enemy* enemy = Enemy::create(event.enemyId);
    if (!enemy) return nullptr;
    // Just a value from 0 to below the maximum is taken over. With a maximum of 500, 300 is set,
    // while -1 or 600 leave him as he was created.
    if (event.hp >= 0 && event.hp < enemy->attr.maxHp) enemy->attr.hp = event.hp;
    enemy->gateIndex = event.gateIndex;
    march(*enemy, valueIn(paths_, event.pathId));
    // These two abilities work through a buff of his own, which he gets as soon as he is on his
    // way.
    if (enemy->ability() == Ability::Mounted || enemy->ability() == Ability::BuffsHimself)
        Buff::createBuff(enemy->row().buffId, 0, *enemy, true);
    log_.noteRelease(*enemy);
    return enemy;
}

// The common way into the field for released enemies and heirs: path and escape callback, time of
// birth, then the enlisting.
void PveFightScene::march(Enemy& enemy, const std::vector<Point>& path) {
    enemy.ai().MoveByPath(path, {this, &PveFightScene::enemyEscape});
    enemy.spawnTime = nowSeconds();
    enlist(enemy);
}

// The heir starts where the fallen one lay and walks the corners still ahead. He isn't added to
// enemiesLeft_ here, because addWave has already counted him.
void PveFightScene::onFenLieEnemyDie(Enemy& fallen) {
    Enemy* heir = Enemy::create(splitsInto(fallen.row()));
    if (!heir) return;
    heir->gateIndex = -1;    // no event has released him
    march(*heir, restOfPath(fallen.ai().path(), fallen.getPosition(), fallen.ai().walked()));
    log_.noteRelease(*heir);
}

void PveFightScene::removeEnemy(Enemy& enemy) {
    // Counted before the base class removes him, since one without a parent no longer counts. That
    // keeps a second call for an enemy already taken out from lowering the number again, and it
    // never falls below zero.
    if (int* left = findIn(enemiesLeft_, enemy.npcId()); left && *left > 0 && enemy.getParent()) --*left;
    Battlefield::removeEnemy(enemy);
}
