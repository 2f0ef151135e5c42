/*
 * Builds a hero's figure on the field from his table row and the given values, and tallies the
 * damage his skills report. init adds the parts in a fixed order, since the avatar reports to the
 * AI and rising hides what is already there. Effects lie on the field, not on the tower, and are
 * followed by a weak pointer. Casting a skill may show a banner, and the first one of a lent hero
 * also holds the field and delays the skill.
 */
#include "Classes/Fight/Field/Tower.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::SkeletonNode;

bool Tower::init(const TowerValues& values, const Looks& looks) {
    row_ = HeroTableData::getById(values.heroId);
    if (!row_) return false;
    values_ = values;
    // From here on values() shows 0 for both; read attr.attack and baseAttack() instead.
    attr.attack = std::exchange(values_.attack, 0);    // kept only where they are masked
    baseAttack_ = std::exchange(values_.baseAttack, 0);
    flipped_ = looks.flipped;

    // Must precede addAvatar, which binds the end of each animation to this AI.
    ai_ = make<TowerAI>(*this);
    setAi(ai_.get());
    addAvatar();
    addBadges();
    addName();
    // Comes after the avatar and the name, because it hides both.
    if (looks.rises) startBuild();
    if (values.buffId > 0) Buff::createBuff(values.buffId, 0, *this, true);
    return true;
}

Hero* Tower::getHero() const { return values_.heroUuid ? Role::self()->getHeroByUUID(values_.heroUuid) : nullptr; }
int Tower::getHeroType() const { return row_->battleClass; }

int Tower::attackSkillId() const {
    const Hero* own = isFixed() ? nullptr : getHero();
    // The player's own hero attacks with the job of the id that getMaxQianZhiHeroId gives. A fixed
    // one, or one no longer found in the bag, goes by the id he was built with.
    const HeroJobTableData* job = HeroJobTableData::getById(own ? own->getMaxQianZhiHeroId() : values_.heroId);
    return job ? job->skillId : 0;
}

int Tower::getHeight() const {
    const SpineTableData* spine = SpineTableData::getById(values_.heightSpineId);
    return spine ? toInt(spine->height) : 0;
}

void Tower::reportDamage(int npcId, int skillId, int damage) {
    const NPCTableData* npc = NPCTableData::getById(npcId);
    // A class that can't hit riders gets no credit for harm done to a mounted enemy, by whichever
    // skill.
    if (npc && Ability(npc->ability) == Ability::Mounted && !hitsRiders(getHeroType()) && damage > 0) return;
    // Has to be compared before add() raises most. Of hits of 40, 70 and 70, the first 70 gives
    // the names, as a tie changes nothing.
    if (damage > damage_.most) {
        damage_.mostNpc = npcId;
        damage_.mostSkill = skillId;
    }
    damage_.add(damage);
}

// ================================================================ How it looks

constexpr float ringY = -18;    // he stands in its middle

void Tower::addAvatar() {
    GameObjAvataSpine* figure = GameObjAvataSpine::create();
    figure->Load(row_->figure, true);
    figure->setScale(figure->getTowerScale());
    figure->setPositionY(ringY);
    avatar_ = figure;
    // The sign goes on after the scale, which would otherwise overwrite it.
    if (flipped_) avatar_->setScaleX(-avatar_->getScaleX());
    avatar_->onPlayOver = {ai_.get(), &TowerAI::onAnimationPlayOver};
    addChild(avatar_.get());
}

void Tower::addBadges() {
    const float side = flipped_ ? -1 : 1;    // they stand behind his back
    const auto add = [this](Sprite* badge, Point at, float scale, int z) {
        // A missing picture costs only its badge; proIcon_ and jobIcon_ then stay null, and are
        // tested wherever they are used.
        if (!badge) return badge;
        badge->setPosition(at);
        badge->setScale(scale);
        addChild(badge, z);
        return badge;
    };
    int quality = -1, marks = 0;
    RoleAssist::getHeroJuexingSpliter(row_->id, values_.awakening, quality, marks);
    // Without a quality above 0 from the awakening, the ring takes the colour of the row's rarity.
    proIcon_ =
        add(Sprite::create(format("UI/heroTypeIcon/pveHeroPro_%d.png", quality > 0 ? quality : row_->rarity)), {0, ringY}, 1, -1);
    if (proIcon_) proIcon_->setFlipX(!flipped_);
    add(Sprite::create(format("UI/heroTypeIcon/heroType_%d.png", row_->heroType)), {40 * side, -35}, 0.6f, 0);

    Sprite* rarity = Sprite::create();
    getHeroNToURByItemId(*rarity, row_->id, {.awakening = values_.awakening, .anchor = {flipped_ ? 0.f : 1.f, 0.5f}});
    add(rarity, {25 * side, -35}, 0.8f, 0);
    if (!row_->towerBadge.empty()) jobIcon_ = add(Sprite::create(row_->towerBadge), {40 * side, 25}, 1, 1);

    constexpr const char* strengths[] = {"UI/tower_lv_img.png", "UI/tower_lv2_img.png", "UI/tower_lv3_img.png"};
    // Levels 1 to 3 pick pictures 0 to 2. Level 0 wraps round to a huge unsigned number and fails
    // the bound, just as 4 does, so neither gets a mark.
    if (const auto level = size_t(values_.strengthLevel) - 1; level < std::size(strengths))
        if (Sprite* mark = add(Sprite::create(strengths[level]), {35, -15}, 1, 0)) mark->setAnchorPoint({0.5f, 0});
}

void Tower::addName() {
    LabelOutline* name = LabelOutline::create("", {.font = FontsManager::DEAFAULT_FONT, .size = 18});
    name->setAnchorPoint({0.5f, 0});
    name->setPosition(0, 70);
    name->setColor({229, 215, 189});
    name->setString(row_->towerName);
    // Holds plate and text together, so that hiding the name takes both.
    nameNode_ = Node::create();
    if (stage::NineSlice* plate = stage::NineSlice::create("UI/City/caption.png")) {    // the ground may be bright
        // Measured after setString, or the plate would fit an empty text. Both are centred, so the
        // 14 points give 7 on either side.
        const Size text = name->getContentSize();
        plate->setContentSize({text.width + 14, text.height});
        plate->setAnchorPoint({0.5f, 0});
        plate->setPosition(name->getPosition());
        nameNode_->addChild(plate);
    }
    nameNode_->addChild(name);
    addChild(nameNode_.get(), 1);
}

void Tower::setHeroNameVisible(bool on) {
    // Remembered for buildEffectOver, which shows the name again only if it is wanted.
    nameVisible_ = on;
    nameNode_->setVisible(on);
}

void Tower::showBadges(bool base, bool job) {
    if (proIcon_) proIcon_->setVisible(base);
    if (jobIcon_) jobIcon_->setVisible(job);
}

void Tower::highLight(bool on) {
    // The cast relies on addAvatar, which puts nothing but a GameObjAvataSpine there.
    if (SkeletonNode* skeleton = static_cast<GameObjAvataSpine&>(*avatar_).getSkeleton()) skeleton->setLit(on);
}

void Tower::setDirection(Point way) {
    // A flipped figure is mirrored by its negative scale, so it is given the opposite direction.
    avatar_->SetFacePos(flipped_ ? -way : way);
    // A way with no sideways part gives the ring the same flip that addBadges set.
    if (proIcon_) proIcon_->setFlipX(flipped_ ? way.x < 0 : !(way.x > 0));
}

// ---- Rising

void Tower::startBuild() {
    constexpr int slotSpine = 130015;
    avatar_->setVisible(false);
    nameNode_->setVisible(false);
    // Doesn't wait for the dust, which is laid over him for half a second while he is already
    // shown.
    runAction(CallFunc::create(this, &Tower::buildEffectOver));
    SkeletonNode* dust = SpineMaker::createSpine(slotSpine, SpineMaker::Idle::None);
    if (!dust) return;
    // Loops, so only the timed removal below ends it.
    dust->setAnimation(0, "fang", true);
    dust->applyNow();
    dust->runAction(Sequence::create({DelayTime::create(0.5f), stage::RemoveSelf::create()}));
    addChild(dust);
}

void Tower::buildEffectOver() {
    avatar_->setVisible(true);
    nameNode_->setVisible(nameVisible_);
    // Cleared as it is taken, so a waiting book plays once.
    if (pendingBookId_ > 0) playBookEffect(std::exchange(pendingBookId_, 0));
}

// ---- War books. Their effects lie on the field, where their rows give them a depth.

void Tower::playBookEffect(int bookId) {
    constexpr int juniorFlash = 9021, juniorGlow = 9022, seniorFlash = 9023, seniorGlow = 9024;
    const bool senior = bookId == seniorWarBook;
    const int flash = senior ? seniorFlash : juniorFlash;
    if (field()) field()->addEffect(FightEffect::of(flash, FightEffect::once, getPosition()), flash);
    playTowerEffect(senior ? seniorGlow : juniorGlow);
}

void Tower::playBookEffectAfterBuild(int bookId) {
    // The avatar is hidden only while he rises, so its visibility tells whether that is over. A
    // second book in that time replaces the first.
    if (avatar_->isVisible()) playBookEffect(bookId);
    else pendingBookId_ = bookId;
}

void Tower::playTowerEffect(int effectId) {
    // Done before the row is looked up: an unknown id simply clears the old effect.
    removeTowerEffect();
    const EffectTableData* row = EffectTableData::getById(effectId);
    if (!row || !field()) return;
    FightEffect* effect = FightEffect::create();
    effect->Play(effectId, FightEffect::forEver, nullptr, row->time, getPosition());
    field()->addEffect(effect, effectId);
    effect_ = effect;
}

void Tower::removeTowerEffect() {
    if (effect_) effect_->removeFromParent();
}

// ---- Banners

static SkeletonNode* passingSpine(int spineId, const std::string& animation) {
    SkeletonNode* skeleton = SpineMaker::createSpine(spineId, SpineMaker::Idle::None);
    if (!skeleton) return nullptr;
    skeleton->setAnimation(0, animation, false);
    skeleton->applyNow();
    // Removes itself when its one run is over, and takes its children with it. The hold in
    // showFirstBanner relies on this.
    skeleton->setCompletion({skeleton, [](SkeletonNode* done) { done->removeFromParent(); }});
    return skeleton;
}

void Tower::startCastSkill() {
    constexpr int bannerSpine = 2;
    const SkillTableData* skill = SkillTableData::getById(row_->pveSkill);
    // showFirstBanner acts as well as answers, so it stands last and is asked only for a lent hero
    // whose skill has a banner. If it shows one, the small banner is left out.
    if (!skill || skill->bannerAnimation.empty() || (values_.lent && showFirstBanner())) return;
    SkeletonNode* banner = passingSpine(bannerSpine, skill->bannerAnimation);
    if (!banner) return;
    banner->setPosition(0, float(getHeight() + 100));
    addChild(banner, 2);
}

// The first skill that a player sees of a lent hero fills the screen, while the field rests.
bool Tower::showFirstBanner() {
    const RoleCampaign& gate = role<RoleCampaign>();
    for (const auto& [id, help] : PveHelpHeroTableData::dataMap) {
        // The table counts gates from 1 and the role from 0: index 0 finds the rows of gate 1.
        if (help->campaignId != gate.pveCampaignId || help->gate != gate.pveGateIndex + 1) continue;
        for (const HelpHeroInfo& helper : help->heroes) {
            // One mark for each role, banner and hero, so another role on the same device sees the
            // banner afresh.
            const std::string seen = format("helpSkillBaomu%d_%d_%d", Role::self()->roleId, helper.banner, helper.heroId);
            if (helper.heroId != row_->id || helper.banner < 1 || userDefaults().getBool(seen)) continue;
            SkeletonNode* banner = passingSpine(helper.banner, "idle");
            // The mark is set only once a banner exists, so a failed one is tried again at a later
            // cast.
            if (!banner) continue;
            const Size window = stage::director().getWinSize();
            banner->setPosition(window.width / 2, window.height / 2);
            field()->addChild(banner, FightZ::ui);
            // The hold is the banner's child: the banner plays on while the field rests, and its
            // removal lets the field go on.
            FieldHold::begin(*banner);
            // Skill adds this to its flight and its effect delay, and schedulePulses clears it at
            // the hit.
            field()->skillDelay = 1.4f;
            userDefaults().setBool(seen, true);
            return true;
        }
    }
    return false;
}
