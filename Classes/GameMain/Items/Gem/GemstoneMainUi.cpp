// The page of gems: the equipment of one hero, the holes of one piece, and what all set gems together give.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/Gem/FightHeroListLayer.h"
#include "Classes/GameMain/Items/Gem/gems.h"
#include "Classes/GameMain/kit/Heroes/SetWaves.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/gem.h"

// One of his four pieces.
class GemstoneEquipIcon : public Screen<GemstoneEquipIcon> {
public:
    static void describe(Spec& s) { s.click("equipIconClickSelector", &Self::tapped, "equipIconClick"); }
    // The slot given here is what tapped reports, what markIf compares and what show picks the
    // name of the empty place by, so this has to run before any of them.
    void setGemEquipIconCallback(const Callback<int>& chosen, int slot) {
        chosen_ = chosen;
        slot_ = slot;
    }
    void show(const Equip*);
    // The button of the chosen piece is switched off, so tapping it again cannot reset the chosen
    // hole.
    void markIf(int chosenSlot) {
        equipClickLater->setVisible(slot_ == chosenSlot);
        equipIconClick->setEnabled(slot_ != chosenSlot);
    }
    Node* wave() const { return &*wave3; }

private:
    void tapped() { chosen_(slot_); }

    Callback<int> chosen_;
    int slot_ = 0;
    BIND(Sprite, equipIcon, spPromotion3)
    BIND(Star, equipStar)
    BIND(Label, equipType, intensifyLv)
    BIND(Node, equipSign, equipClickLater, wave3)
    BIND(MenuItem, equipIconClick)
};
SCREEN(GemstoneEquipIcon)

// A hole: locked, free, or with a gem.
class GemstoneInfo : public Screen<GemstoneInfo> {
public:
    static void describe(Spec& s) {
        s.click("gemIconClickSelector", &Self::choose, "gemIconClick")
            .click("pickOffGemBtnSelector", &Self::unload, "pickOffGemBtn");
    }
    void initWithData(const Equip*, int hole);

private:
    void choose();
    void unload() { request(STRUCT_NCS_ROLE_GEM_UNLOAD{equip_, gem_}, {.wait = true, .once = true}); }

    // Both are uuids, and 0 stands for none: equip_ without a piece, gem_ for a hole that is
    // locked or free.
    int64_t equip_ = 0, gem_ = 0;
    int hole_ = 0;
    GemFace face_{*this};
    BIND(Node, gemClickLater, noLock, lockState, NOEquipment, gemstoneTypeNode, alreadyEquipment)
    BIND(Label, condition, gemstoneTypeName)
    BIND(MenuItem, gemIconClick)
};
SCREEN(GemstoneInfo)

class GemstoneMainUi : public Screen<GemstoneMainUi> {
public:
    static void describe(Spec& s) {
        s.click("GemTeacherSelector", &Self::openMaster, "GemTeacherButton")
            .click("gemUpgradeSelector", &Self::levelUp, "gemUpgradeBtn")
            .click("gemCollectSelector", &Self::collect, "gemCollectBtn")
            .click("backToTheCity", &Self::backToTheCity)
            .click("menuCallbackHelp", &Self::openHelp)
            .reply(&Self::inserted)
            .reply(&Self::unloaded)
            .reply(&Self::combined)
            .hear(roleValueChanged, &Self::updateRoleInfo);
    }
    void setHeroInfo(int position);
    void refresh();    // the holes, and what follows from them

private:
    static constexpr int slots = 4;

    void loaded() override;
    const Equip* pieceIn(int slot) const;
    void updateRoleInfo();
    void updateGemMaster();
    void gemstoneEquipIconCallback(int slot);

    void backToTheCity() { mainScene().enterMainPage(); }
    void openMaster();
    void levelUp();
    void collect() { mainScene().getMiningReq(); }
    void openHelp() { mainScene().enterGemMainUIHelpLayer(); }

    void answered(int result);
    void inserted(const STRUCT_NCS_ROLE_GEM_INSERT_RESPONSE& r) { answered(r.result); }
    void unloaded(const STRUCT_NCS_ROLE_GEM_UNLOAD_RESPONSE& r) { answered(r.result); }
    void combined(const STRUCT_NCS_ROLE_GEM_COM_RESPONSE& r) { answered(r.result); }

    // Only the uuid is kept. pieceIn looks up the hero and his piece on each call, so a redraw
    // after a reply works with the current data.
    int64_t hero_ = 0;
    int slot_ = 0;
    BoundList<GemstoneEquipIcon> pieces_{*this, "HeroEquipIcon%d", 1, slots};
    BoundList<GemstoneInfo> holes_{*this, "Gemstone%d", 1, gems::holes};
    BIND(FightHeroListLayer, heroList)
    Purse purse_{*this};
    BIND(Label, LvNum)
    BoundList<Label> bonus_{*this, "att%d", 1, slots};
    BIND(Node, noEquipTips)
    BIND(Sprite, spicon)
};
SCREEN(GemstoneMainUi)

// ---- Opening

void GameMainScene::enterGemMainUILayer(int position) {
    if (auto* s = page<GemstoneMainUi>()) {
        s->setHeroInfo(position);
        s->setVisible(true);
        showBar(false);
        setCurrentLayerState(Page::Gems);
        runEnterActionByBlackLayer();
    }
}

void GameMainScene::enterGemMainHero(int position) {
    // Changes the hero of a page that is already there; unlike enterGemMainUILayer it leaves the
    // bar, the layer state and the enter action alone.
    if (auto* s = live<GemstoneMainUi>()) {
        s->setHeroInfo(position);
        s->setVisible(true);
    }
}

void GemstoneMainUi::loaded() {
    for (int slot = 0; slot < slots; ++slot)
        pieces_[slot]->setGemEquipIconCallback({this, &Self::gemstoneEquipIconCallback}, slot);
}

void GemstoneMainUi::setHeroInfo(int position) {
    const std::vector<Hero*> lineUp = Role::self()->getChosedHeroArray();
    // A position outside the line-up falls back to the first hero: with three heroes, 5 becomes 0.
    // The list of heroes below gets the corrected number too.
    if (position < 0 || position >= std::ssize(lineUp)) position = 0;
    // With an empty line-up no hero is looked at, and the page is drawn without pieces.
    hero_ = lineUp.empty() ? 0 : lineUp[size_t(position)]->info.uuid;
    heroList->initData(Page::Gems, position, true);
    updateRoleInfo();

    WaveSlot waves[slots];
    for (int slot = 0; slot < slots; ++slot) {
        const Equip* equip = pieceIn(slot);
        pieces_[slot]->show(equip);
        // An empty slot still takes its place in the array, with item id 0, so that the waves stay
        // in the order of the slots.
        waves[slot] = {pieces_[slot]->wave(), equip ? equip->info.itemId : 0};
    }
    playSetWaves(waves);
    // Choosing the first slot also clears the chosen hole and draws the holes. It needs hero_,
    // which is why it comes last.
    gemstoneEquipIconCallback(0);
}

// ---- Drawing

const Equip* GemstoneMainUi::pieceIn(int slot) const {
    const Hero* hero = Role::self()->getHeroByUUID(hero_);
    return hero ? Role::self()->getEquipByUUID(hero->equips[slot]) : nullptr;
}

void GemstoneMainUi::updateRoleInfo() { purse_.show(); }

void GemstoneMainUi::updateGemMaster() {
    // The index is the kind of the attribute, the value the place of its label: kind 1 goes to
    // bonus_[2] and kind 2 to bonus_[1].
    static constexpr int labels[] = {0, 2, 1, 3};    // attack, HP, armour and speed stand in this order
    const GemMasterTableData* master = gems::masterAt(Role::self()->bag.GetAllGemLevel());
    LvNum->setString("%d", master ? master->id : 0);
    // All labels start from 0, so an attribute that the reached level does not list shows 0 and
    // not the number of an earlier drawing.
    for (const auto& label : bonus_) label->setString("0");
    if (!master) return;
    // As unsigned, a negative kind becomes a huge number, so this one comparison drops it along
    // with kinds from 4 on.
    for (const auto& [kind, value] : master->attributes)
        if (unsigned(kind) < std::size(labels)) bonus_[labels[kind]]->setString("%d", value);
}

void GemstoneMainUi::gemstoneEquipIconCallback(int slot) {
    slot_ = slot;
    // The chosen hole belonged to the piece shown before. Without this reset levelUp would still
    // act on that piece's gem. It has to happen before refresh, because the holes read GemAssist
    // to mark themselves.
    role<GemAssist>() = {};
    for (const auto& piece : pieces_) piece->markIf(slot);
    const Equip* equip = pieceIn(slot);
    noEquipTips->setVisible(!equip);
    // The picture is loaded inside the condition: only with a piece that has a table row, and a
    // failed load hides the sprite.
    spicon->setVisible(equip && equip->row && spicon->initWithFile(equip->row->icon));
    refresh();
}

void GemstoneMainUi::refresh() {
    for (int hole = 0; hole < gems::holes; ++hole) holes_[hole]->initWithData(pieceIn(slot_), hole);
    // Setting or removing a gem changes the sum of levels, so the bonus is worked out again with
    // every redraw of the holes.
    updateGemMaster();
}

void GemstoneEquipIcon::show(const Equip* equip) {
    static constexpr const char* names[] = {"GEM_WEAPON", "GEM_HEAD", "GEM_CLOTHES", "GEM_SHOES"};
    equipIcon->setVisible(equip && initItemIconWithID(*equipIcon, equip->info.itemId));
    equipSign->setVisible(equip);
    intensifyLv->setVisible(equip);
    equipStar->show(equip ? starsOfEquip(*equip) : 0);
    equipType->setVisible(!equip);
    equipType->setString(textOf(names[slot_]));
    // Hidden first, so that an empty slot does not keep the promotion mark of the last hero's
    // piece.
    spPromotion3->setVisible(false);
    if (!equip) return;
    intensifyLv->setString("+%d", equip->info.level);
    showPromotionOf(*spPromotion3, *equip);
}

void GemstoneInfo::initWithData(const Equip* equip, int hole) {
    static constexpr const char* conditions[] = {"GEM_GOLDEN_OPEN", "GEM_ORANGE_OPEN", "GEM_RED_OPEN"};
    const GemAssist& chosen = role<GemAssist>();
    equip_ = equip ? equip->info.uuid : 0;
    hole_ = hole;
    // Holes open in order, as many as the quality of the piece allows: with a count of 2, holes 0
    // and 1 are open and hole 2 is locked. Without a piece none is open.
    const bool open = equip && hole < equip->getEquipHoleCountByQuality();
    const Gem* gem = open ? gemIn(*equip, hole) : nullptr;
    gem_ = gem ? gem->info.uuid : 0;

    // Both the piece and the hole have to match, since every piece has a hole of the same number.
    const bool isChosen = equip && chosen.equip == equip_ && chosen.hole == hole;
    gemClickLater->setVisible(isChosen);
    gemIconClick->setEnabled(open && !(isChosen && gem));    // a free one opens the bag once more
    // The nodes from here on show one of three states: locked, open and free, or open with a gem.
    // Without a piece all of them are hidden, because then neither open nor gem holds.
    noLock->setVisible(equip && !open);
    lockState->setVisible(equip && !open);
    NOEquipment->setVisible(open && !gem);
    gemstoneTypeNode->setVisible(open && !gem);
    alreadyEquipment->setVisible(gem);
    condition->setString(textOf(conditions[hole]));
    if (equip) gemstoneTypeName->setString(gemKindName(equip->getEquipCanGemType(hole)));
    if (gem && gem->row) face_.show(*gem->row);
}

// ---- Taps

void GemstoneInfo::choose() {
    if (!equip_) return;
    // Written before refresh, which reads it to move the mark from the old hole to this one.
    role<GemAssist>() = {equip_, hole_};
    // This redraws the present hole as well, so gem_ is up to date when the next line tests it.
    // Only a hole without a gem leads on to the bag.
    if (auto* s = shownScreen<GemstoneMainUi>()) s->refresh();
    if (!gem_) mainScene().enterGemInsertBag();
}

// Who has no level yet reads what the first one takes.
void GemstoneMainUi::openMaster() {
    constexpr int first = 1;
    const GemMasterTableData* master = gems::masterAt(Role::self()->bag.GetAllGemLevel());
    mainScene().enterGemMaster(master ? master->id : first);
}

void GemstoneMainUi::levelUp() {
    // Finds a gem only if a hole was chosen and is filled; a free hole ends in the same message as
    // no choice.
    if (Gem* gem = role<GemAssist>().getGemByEquipAndHolepos()) mainScene().enterGemLvLayer(false, gem);
    else toast("GemLvup_not_select");
}

// ---- Replies

void GemstoneMainUi::answered(int result) {
    // A refusal leaves the holes as they are. The purse is drawn again in either case.
    if (passed(result, {otherwise("OPERATION_FAILED")})) refresh();
    updateRoleInfo();
}
