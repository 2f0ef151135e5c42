// One hero of another player: what he carries, and on a second tab his variants.
#include "Classes/GameMain/Player/Profile/OtherHeroInfo.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/SetWaves.h"
#include "Classes/GameMain/kit/Items/WeaponMarks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "stage/Skeleton.h"

// SetData keeps a copy of the player, and selectHeroCallback picks one hero of his into hero_; the
// refresh methods then draw from hero_. Looking at a variant changes figureId_ but not hero_, so
// the equipment and power on show stay those of the hero he really has.
class OtherHeroInfo : public Screen<OtherHeroInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss, "OK")
            .click("QZBtnClick", &Self::showVariants, "QZBtn")
            .click("backEquipBtnClick", &Self::showEquipment, "backEquipBtn")
            .clickEach("icon%dClick", 1, 4, &Self::variantClick);
    }
    void SetData(const Ranklist_Role_Details&, int heroId);

private:
    // The icon and the empty node exclude each other; level and stars belong to a worn piece.
    struct EquipSlot {
        Bound<Sprite> icon;
        Bound<Node> empty;
        Bound<Label> level;
        Bound<Star> stars;
    };
    void loaded() override { setOperatorState(); }
    void selectHeroCallback(int heroId);
    void showTab(bool ofVariants);
    void showEquipment();
    void showVariants();
    void variantClick(int number);
    std::vector<int> variants() const;

    void updateNodeSpineByStaticId(int heroId);
    void updateNodeCommon();
    void refreshEquipment();
    void refreshTreasure();
    void refreshRunes();
    void refreshWeapon();
    void setQiZhiData(int heroId);

    // A copy, since taps on the cards look heroes up long after SetData has returned.
    Ranklist_Role_Details player_;
    // The chosen hero, or a bare entry with just an id if the player's list lacks him.
    Ranklist_Hero_Details hero_;
    int figureId_ = 0;    // the hero or variant who stands there
    BIND(NewScrollViewV2, HeroList)
    BIND(Label, pvpplayername, pvpplayerlv, HeroName, HeroLevel, BaowuLv, baowuForge)
    BIND(BitmapLabel, pvpfightpoint, heroFightpoint, lblNumStar)
    BIND(Sprite, HeroProIcon, HeroProQZIcon, IMGHeroStage, IMGFly, lblAwakeNodeTip)
    BIND(Node, NodeSpineQZIcon, NodeEffectSpine, NodeHeroQ, heroawake, awakeNode, starNode, NodeZhuangBei, NodeQianZhi)
    EquipSlot slots[4] = {{{*this, "AttackImg"}, {*this, "emptyAttack"}, {*this, "AttackLv"}, {*this, "WuqiStarImg"}},
                          {{*this, "DefindImg"}, {*this, "emptyDefind"}, {*this, "DefindLv"}, {*this, "ToukuiStarImg"}},
                          {{*this, "HpImg"}, {*this, "emptyHp"}, {*this, "HpLv"}, {*this, "YifuStarImg"}},
                          {{*this, "SpeedImg"}, {*this, "emptySpeed"}, {*this, "SpeedLv"}, {*this, "XieziStarImg"}}};
    // Names count from 1 but the code indexes from 0, so waves[0] is wave1 and belongs to
    // slots[0].
    BoundList<Node> waves{*this, "wave%d", 1, 4};
    BIND(Node, NodeBaowu, baowuForgeBg, Spine_BaoWuIcon, texiao, NodeRune1, NodeShenbing, SWEffect)
    BIND(Sprite, BaowuBgImg, baowuSkill, SW_icon, superweapon_step_img, superweapon_forge_img)
    BIND(Star, superweapon_starCCB)
    BoundList<Sprite> runeIcons{*this, "RuneIcon%d", 1, 5};
    BoundList<Node> runeLocks{*this, "NodeClose%d", 1, 5};
    Bound<Node> variantNodes[4] = {
        {*this, "NodeQianZhi_N"}, {*this, "NodeQianZhi_R"}, {*this, "NodeQianZhi_SR"}, {*this, "NodeQianZhi_SSR"}};
    BoundList<Sprite> variantIcons{*this, "QZicon%d", 0, 3};
    // One index serves the variant lists although their names start differently: index 0 means
    // QZicon0, heroicon0 and Mark_QZlocked1.
    BoundList<Node> onShow{*this, "heroicon%d", 0, 3}, locks{*this, "Mark_QZlocked%d", 1, 4}, usingMarks{*this, "usingMark", 4};
};
SCREEN(OtherHeroInfo)

void showOtherHero(const Ranklist_Role_Details& details, int heroId, int popLayer) {
    if (auto* s = mainScene().pop<OtherHeroInfo>(popLayer, 79)) {
        s->setVisible(true);
        s->SetData(details, heroId);
    }
}

void GameMainScene::enterOtherHeroInfo(const Ranklist_Role_Details& details, int heroId) { showOtherHero(details, heroId, 2); }

void fillHeroCards(NewScrollViewV2& list, const Ranklist_Role_Details& player, HERO_UP_CCB_TYPE type,
                   const Callback<int>& tapped) {
    const auto fill = [&](FightHeroUPAllCCB& card, const Ranklist_Hero_Details& hero) {
        card.setData(type, hero);
        card.onHeroId = tapped;
        // selectHeroCallback compares this tag with the chosen id to mark the card.
        card.setTag(hero.heroId);
    };
    fillList<FightHeroUPAllCCB>(list, player.heroes, fill, {.flow = Flow::Across});
}

// ---- The hero

void OtherHeroInfo::SetData(const Ranklist_Role_Details& player, int heroId) {
    // The order matters from here on: the copy must be in place before a hero is looked up in it,
    // the cards must exist before one is marked, and the tab must be set before the selection,
    // which fills the variants only if their tab is visible.
    player_ = player;
    pvpplayername->setString(player.name);
    pvpplayerlv->setString("%d", player.level);
    pvpfightpoint->setString("%d", player.power);
    fillHeroCards(*HeroList, player, HERO_UP_CCB_TYPE::OtherHero, {this, &Self::selectHeroCallback});
    showTab(false);
    // Id 0 stands for the first hero. If the player has none, 0 goes on and ends as an empty
    // entry.
    selectHeroCallback(heroId == 0 && !player.heroes.empty() ? player.heroes.front().heroId : heroId);
}

void OtherHeroInfo::showTab(bool ofVariants) {
    NodeZhuangBei->setVisible(!ofVariants);
    NodeQianZhi->setVisible(ofVariants);
}

void OtherHeroInfo::selectHeroCallback(int heroId) {
    for (const auto& node : HeroList->getNodeContainer()->getChildren())
        if (auto* card = dynamic_cast<FightHeroUPAllCCB*>(node.get())) card->setMarkSelect(card->getTag() == heroId);
    const auto found = std::ranges::find(player_.heroes, heroId, &Ranklist_Hero_Details::heroId);
    // An id outside the list still gives a page: the figure comes from the hero table, while the
    // equipment places, treasure and runes show as empty.
    hero_ = found != player_.heroes.end() ? *found : Ranklist_Hero_Details{.heroId = heroId};

    updateNodeSpineByStaticId(heroId);
    updateNodeCommon();
    refreshEquipment();
    refreshTreasure();
    refreshRunes();
    refreshWeapon();
    // This must follow updateNodeCommon, which writes the name with its awakening; on the variants
    // tab the name is written again without it.
    if (NodeQianZhi->isVisible()) setQiZhiData(heroId);
}

// In the place of what played in the holder. Without an animation it plays its own.
static void showEffect(Node& holder, int spineId, const std::string& animation = {}) {
    // Clearing comes before the check of the id, so calling with 0 is the way to empty a holder.
    holder.removeAllChildren();
    // A named animation is started by hand below, so the figure is made without its own idle one.
    const auto idle = animation.empty() ? SpineMaker::Idle::Loops : SpineMaker::Idle::None;
    stage::SkeletonNode* effect = spineId > 0 ? SpineMaker::createSpine(spineId, idle) : nullptr;
    if (!effect) return;
    if (!animation.empty()) effect->setAnimation(0, animation, true);
    holder.addChild(effect);
}

static void showPicture(Sprite& sprite, bool wanted, const std::string& file) {
    // The file is tried only if the picture is wanted, and a file that can't be loaded hides the
    // sprite instead of leaving the previous picture.
    sprite.setVisible(wanted && sprite.initWithFile(file));
}

void OtherHeroInfo::updateNodeSpineByStaticId(int heroId) {
    constexpr int aura = 316, firstWithAura = 3;
    static constexpr const char* auras[] = {"uipeople_sr", "uipeople_ssr", "uipeople_sssr", "uipeople_ur"};
    const HeroTableData* row = HeroTableData::getById(heroId);
    // The exchange stores the new id and hands back the old one, so the same figure keeps playing
    // instead of starting over. An unknown hero returns before the exchange, and figureId_ goes on
    // naming the figure that still stands there.
    if (!row || std::exchange(figureId_, heroId) == heroId) return;
    // Only a showcase figure that differs from the normal one is shown; otherwise 0 clears what an
    // earlier hero left.
    showEffect(*heroawake, row->showcaseFigure != row->figure ? row->showcaseFigure : 0);
    showEffect(*NodeHeroQ, row->figure);
    NodeEffectSpine->removeAllChildren();
    // The cast lets one comparison guard both ends: rarity 3 gives 0 and "uipeople_sr", rarity 6
    // gives 3 and "uipeople_ur", while rarity 2 gives -1, which becomes a huge number and fails.
    // Nothing is drawn then, which is why the holder is cleared beforehand.
    if (const auto grade = size_t(row->rarity - firstWithAura); grade < std::size(auras))
        showEffect(*NodeEffectSpine, aura, auras[grade]);
}

// Draws from hero_ and not from figureId_, so it brings back the hero's own name after a variant
// was looked at.
void OtherHeroInfo::updateNodeCommon() {
    constexpr int badgeGlow = 325;
    const int id = hero_.heroId, awakening = hero_.jueXingLevel;
    const HeroTableData* row = HeroTableData::getById(id);
    if (!row) return;
    initHeroNameColorByItemId(*HeroName, id, awakening);
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", hero_.level));
    heroFightpoint->setString("%d", hero_.power);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(id));
    getHeroNToURByItemId(*HeroProQZIcon, id, {.awakening = awakening, .large = true, .anchor = {0, 0.5f}});
    getHeroTaiZiByItemId(*IMGHeroStage, id, awakening);
    // Rarities other than 5 and 6 pass 0, which empties the holder; the animation name has no
    // effect then.
    showEffect(*NodeSpineQZIcon, row->rarity == 5 || row->rarity == 6 ? badgeGlow : 0,
               row->rarity == 5 ? "typemark_sssr" : "typemark_ur");

    awakeNode->setVisible(awakening > 1);
    // Awakening counts from 1, so level 3 shows RoleWake2.png and level 1 shows no mark.
    if (awakening > 1) lblAwakeNodeTip->initWithFile(format("UI/Icon/iconframe/RoleWake%d.png", awakening - 1));
    starNode->setVisible(starsOfRow(hero_.starId) > 0);
    lblNumStar->setString("%d", starsOfRow(hero_.starId));
    IMGFly->setVisible(hero_.flyUpClass > 0);
    if (hero_.flyUpClass > 0) initHeroFlyIconWithFlyClass(*IMGFly, hero_.flyUpClass);
}

// ---- What he carries

void OtherHeroInfo::showEquipment() {
    // variantClick may have left another figure and a name without awakening, so both are
    // restored. The equipment needs no refresh, as looking at variants doesn't touch it.
    showTab(false);
    updateNodeSpineByStaticId(hero_.heroId);
    updateNodeCommon();
}

// The stars follow from the piece's experience together with its quality and grade, which come
// from two tables. If either row or the star data is missing, the answer is 0 and the stars stay
// hidden.
static int starsOf(const Ranklist_Equip_Details& piece) {
    const ItemTableData* item = ItemTableData::getById(piece.itemId);
    const EquipTableData* equip = EquipTableData::getById(piece.itemId);
    const auto* star = item && equip ? RoleAssist::getItemStarData(piece.starExp, item->quality, equip->equipGrade) : nullptr;
    return star ? star->id : 0;
}

void OtherHeroInfo::refreshEquipment() {
    std::vector<WaveSlot> pieces;
    for (size_t i = 0; i < std::size(slots); ++i) {
        // The list may be shorter than the four places; the missing ones become pieces with item 0
        // and show the empty node.
        const Ranklist_Equip_Details piece = i < hero_.equips.size() ? hero_.equips[i] : Ranklist_Equip_Details{};
        const EquipSlot& slot = slots[i];
        // A piece whose icon can't be set counts as not worn, so the place never shows a stale
        // picture.
        const bool worn = piece.itemId != 0 && initItemIconWithID(*slot.icon, piece.itemId);
        slot.icon->setVisible(worn);
        slot.empty->setVisible(!worn);
        slot.level->setVisible(worn);
        slot.level->setString("+%d", piece.level);
        slot.stars->show(starsOf(piece));
        slot.stars->setVisible(starsOf(piece) > 0);
        // Empty places go in as well, with item 0, and the pieces are handed over in one call
        // after the loop.
        pieces.push_back({&*waves[int(i)], piece.itemId});
    }
    playSetWaves(pieces);
}

void OtherHeroInfo::refreshTreasure() {
    constexpr int glow = 9;
    const Ranklist_Treasure_Details& treasure = hero_.treasure;
    const ItemTableData* item = ItemTableData::getById(treasure.itemId);
    const TreasureTableData* row = TreasureTableData::getById(treasure.itemId);
    // Both rows are needed below: the item gives the quality, the treasure row the animation.
    NodeBaowu->setVisible(item && row);
    if (!item || !row) return;

    showEffect(*texiao, glow);
    // Only qualities 2 to 4 have a frame: 2 takes baowuFrame_1.png and 4 takes baowuFrame_3.png.
    showPicture(*BaowuBgImg, item->quality >= 2 && item->quality <= 4,
                format("UI/Icon/iconframe/baowuFrame_%d.png", item->quality - 1));
    showEffect(*Spine_BaoWuIcon, row->animation, row->animationName);
    BaowuLv->setVisible(treasure.strengthLevel > 0);
    BaowuLv->setString("+%d", treasure.strengthLevel);
    baowuForgeBg->setVisible(treasure.refineLevel > 1);
    // Refining counts from 1 and is shown from 0: level 3 reads as 2, and level 1 is hidden by the
    // line above.
    baowuForge->setString("%d", int64_t(treasure.refineLevel) - 1);
    const TreasureBuffTableData* buff = TreasureBuffTableData::getById(treasure.buffId);
    // The file argument is worked out even if the picture isn't wanted, so the row needs its own
    // test for null there.
    showPicture(*baowuSkill, buff, buff ? buff->mark : "");
}

void OtherHeroInfo::refreshRunes() {
    NodeRune1->setVisible(!hero_.runes.empty());
    for (int i = 0; i < runeIcons.size(); ++i) {
        // The size is checked before the rune is read. Places without a rune, or whose icon can't
        // be set, show the lock instead, and runes beyond the last icon are not shown.
        const bool worn = size_t(i) < hero_.runes.size() && initItemIconWithID(*runeIcons[i], hero_.runes[size_t(i)]);
        runeIcons[i]->setVisible(worn);
        runeLocks[i]->setVisible(!worn);
    }
}

void OtherHeroInfo::refreshWeapon() {
    const Ranklist_ShenBing_Details& weapon = hero_.shenBing;
    const ItemTableData* item = ItemTableData::getById(weapon.itemId);
    const ShenBingTableData* row = ShenBingTableData::getById(weapon.itemId);
    NodeShenbing->setVisible(item && row);
    if (!item || !row) return;

    SW_icon->initWithFile(item->icon);
    // There may be no row for this awakening level; the step picture is hidden then, and the glow
    // is given the null pointer.
    const ShenBingJueXingTableData* awakening = ShenBingUtils::GetShenBingJueXingTableData(row->id, weapon.jueXingLevel);
    showPicture(*superweapon_step_img, awakening, awakening ? awakening->picture : "");
    showWeaponGlow(*SWEffect, *row, awakening);
    // Star levels count from 1: level 4 shows 3 stars. The maximum keeps level 0 from becoming -1,
    // and the next line hides the stars up to level 1.
    superweapon_starCCB->show(std::max(weapon.starLevel, 1) - 1);
    superweapon_starCCB->setVisible(weapon.starLevel > 1);
    showForging(*superweapon_forge_img, weapon.forgingLevel);
}

// ---- His variants

void OtherHeroInfo::showVariants() {
    showTab(true);
    // Starts from the hero he really has, so the mark of the variant on show begins there.
    setQiZhiData(hero_.heroId);
}

std::vector<int> OtherHeroInfo::variants() const {
    const HeroTableData* row = HeroTableData::getById(hero_.heroId);
    if (!row) return {};
    // The way through the base hero gives the same family whichever of its members hero_ is.
    return Role::self()->getSameHeroStaticIdByBeforeQianZhiHeroId(row->baseHero);
}

// Variants are named without their awakening.
void OtherHeroInfo::setQiZhiData(int heroId) {
    initHeroNameColorByItemId(*HeroName, heroId, 1);
    const std::vector<int> ids = variants();
    for (int k = 0; k < variantIcons.size(); ++k) {
        const bool exists = size_t(k) < ids.size();
        variantNodes[k]->setVisible(exists);
        if (!exists) continue;
        const int id = ids[size_t(k)];
        // What counts is the list of the player looked at, so a variant is grey if he lacks it.
        const bool unlocked = std::ranges::count(hero_.variants, id);
        Sprite& icon = *variantIcons[k];
        initItemIconWithID(icon, id);
        icon.setGrey(!unlocked);
        // The icon's direct child sprites turn grey or coloured along with it; deeper ones are not
        // visited.
        for (const auto& child : icon.getChildren())
            if (auto* picture = dynamic_cast<Sprite*>(child.get())) picture->setGrey(!unlocked);
        locks[k]->setVisible(!unlocked);
        // Two different marks: this one stays with the variant he uses, the one below follows the
        // variant being looked at.
        usingMarks[k]->setVisible(unlocked && id == hero_.heroId);
        onShow[k]->setVisible(id == heroId);
    }
}

// Only the figure and his name change.
void OtherHeroInfo::variantClick(int number) {
    const std::vector<int> ids = variants();
    // Numbers start at 1, so number 2 reads ids[1], and a number beyond the family does nothing.
    // There is no test for unlocked here: a locked variant can be looked at too.
    if (size_t(number) > ids.size()) return;
    const int id = ids[size_t(number - 1)];
    updateNodeSpineByStaticId(id);
    setQiZhiData(id);
}
