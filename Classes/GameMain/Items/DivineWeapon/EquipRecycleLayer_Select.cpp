// For which hero the player hopes when he opens divine boxes.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

// Lets the player name one hero to hope for, or none. show() fills the grid and sends the stored
// hero through choose(), the same path a tap takes. The choice stays in chosen_ until OKClick(),
// so closing the screen any other way changes nothing. Once the request is out, the choice is
// stored for the role and broadcast.
class EquipRecycleLayer_SelectCCB : public Screen<EquipRecycleLayer_SelectCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    void setData(int hero) {
        heroId = hero;
        initItemIconWithID(*icon, hero);
        if (const HeroTableData* row = HeroTableData::getById(hero)) name->setString(row->name);
    }
    void updateIsSelected(bool on) { NodeSelect->setVisible(on); }

    int heroId = 0;
    Callback<int> tapped;

private:
    void iconClick() { tapped(heroId); }

    BIND(Node, NodeSelect)
    BIND(Sprite, icon)
    BIND(Label, name)
};
SCREEN(EquipRecycleLayer_SelectCCB)

// One card of each, the rarest first.
static std::vector<const Hero*> heroesToHopeFor() {
    std::vector<const Hero*> heroes;
    for (const auto& [uuid, hero] : Role::self()->bag.heroes)
        if (hero->row && weaponBox::canBeHopedFor(*hero->row)) heroes.push_back(hero);
    // Rarity decides, then level, then id, each from high to low.
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const Hero* h) { return std::tuple(h->row->rarity, h->info.level, h->row->id); });
    std::set<int> seen;
    // Keeps the first card of each hero, so it must follow the sort: of one hero at levels 40 and
    // 12 the card at 40 stays and sets his place.
    std::erase_if(heroes, [&](const Hero* h) { return !seen.insert(h->row->id).second; });
    return heroes;
}

class EquipRecycleLayer_Select : public Screen<EquipRecycleLayer_Select, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss).click("OKClick", &Self::OKClick, "OK"); }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void choose(int hero);
    void OKClick();

    int chosen_ = 0;
    // Weak, since the cells belong to the list; choose() skips those that are gone.
    std::vector<Weak<EquipRecycleLayer_SelectCCB>> cells_;
    BIND(NewScrollViewV2, list)
};
SCREEN(EquipRecycleLayer_Select)

void GameMainScene::enterEquipRecycleLayer_Select() {
    if (auto* s = pop<EquipRecycleLayer_Select>(1)) {
        s->show();
        s->setVisible(true);
    }
}

void EquipRecycleLayer_Select::show() {
    // Must be zero before choose() runs below. If 7 were left from last time and 7 is the stored
    // hero, choose() would take it for a second tap and clear it.
    chosen_ = 0;
    cells_.clear();
    const auto fill = [this](EquipRecycleLayer_SelectCCB& cell, const Hero* hero) {
        cell.setData(hero->row->id);
        cell.tapped = {this, &Self::choose};
        cells_.emplace_back(&cell);
    };
    fillList<EquipRecycleLayer_SelectCCB>(*list, heroesToHopeFor(), fill, {.flow = Flow::Grid, .gap = 30, .columns = 4});
    choose(role<RoleHeroEvents>().weaponBoxHero.choice);
}

// A second tap takes the choice back.
void EquipRecycleLayer_Select::choose(int hero) {
    // With 7 chosen, a tap on 7 gives 0 and a tap on 9 gives 9.
    chosen_ = chosen_ == hero ? 0 : hero;
    for (const auto& cell : cells_)
        if (cell) cell->updateIsSelected(chosen_ && cell->heroId == chosen_);
}

void EquipRecycleLayer_Select::OKClick() {
    dismiss();
    // When nothing could be sent, the stored hero stays and nobody is told, though the screen has
    // closed. Zero is sent like any hero and means none.
    if (!request(STRUCT_NCS_ROLE_SHENBINGBOX_HERO{chosen_}, {.log = "SendData NCS_ROLE_SHENBINGBOX_HERO Error!"})) return;
    // Stored before the broadcast, because those who hear it read the choice from here.
    role<RoleHeroEvents>().weaponBoxHero.choice = chosen_;
    broadcast(weaponBoxHeroChosen);
}
