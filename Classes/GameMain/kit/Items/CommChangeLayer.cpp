// The divine weapons among which a hero may choose, ten to a page. Each row has the button that gives it to him.
#include "Classes/GameMain/kit/Items/BagSuperWeapon.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/names/Building.h"

// Built from the role on each call, so that rows and page count follow what he owns now. It leaves
// out the weapon already carried and those that the hero's itemId doesn't qualify for. An unknown
// hero gives an empty list, which the screen treats like having no weapon to offer.
static std::vector<const ShenBing*> weaponsFor(int64_t heroUuid, int64_t carried) {
    const Hero* hero = Role::self()->getHeroByUUID(heroUuid);
    if (!hero) return {};
    std::vector<const ShenBing*> weapons;
    for (const auto& [uuid, weapon] : Role::self()->getAllShenBing())
        if (uuid != carried && ShenBingUtils::isHeroQualified(hero->info.itemId, weapon->info.itemId)) weapons.push_back(weapon);
    // Stable, so that weapons which compare equal keep the order of getAllShenBing. The list is
    // sorted anew at each turn of the page, and rows should not change places between two turns.
    std::ranges::stable_sort(weapons, Role::SortShenBingFunction);
    return weapons;
}

class CommChangeLayer : public Screen<CommChangeLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("PageUpClick", &Self::turn, "PageUp", -1).click("PageDownClick", &Self::turn, "PageDown", 1);
        s.click("toSmithClick", &Self::toSmith).click("ReturnClick", &Self::close);
    }
    void show(int64_t hero, int64_t carried);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void turn(int by);
    void toSmith();
    void close() { dismiss(); }

    int64_t hero_ = 0, carried_ = 0;
    Pages pages_;
    Bound<NewScrollViewV2> list{*this, "ScrollView"};
    Bound<Label> pageText{*this, "Page"};
    BIND(MenuItem, PageUp, PageDown)
    BIND(Node, NeedSWTip)
};
SCREEN(CommChangeLayer)

void GameMainScene::enterCommChangeLayer(int64_t hero, int64_t weapon, int) {
    // The list is filled before the pop-up is made visible; if none could be made, nothing
    // happens.
    if (auto* s = pop<CommChangeLayer>(2)) {
        s->show(hero, weapon);
        s->setVisible(true);
    }
}

void CommChangeLayer::show(int64_t hero, int64_t carried) {
    hero_ = hero;
    carried_ = carried;
    // Starts afresh, or the page reached for one hero would be kept for the next.
    pages_ = Pages();
    refresh();
}

void CommChangeLayer::refresh() {
    const std::vector<const ShenBing*> all = weaponsFor(hero_, carried_);
    // Indexes into the whole list, with the end not included: a first of 20 and an end of 23 make
    // a span of 3 rows.
    const size_t first = pages_.first(all.size()), end = pages_.end(all.size());
    const auto fill = [this](BagSuperWeapon& row, const ShenBing* weapon) { row.setDataByUUID(hero_, weapon->info.uuid); };
    fillList<BagSuperWeapon>(*list, std::span(all).subspan(first, end - first), fill);
    NeedSWTip->setVisible(all.empty());
    pageText->setString(pages_.text(all.size()));
    showArrows(pages_, all.size(), *PageUp, *PageDown);
}

void CommChangeLayer::turn(int by) {
    // The count is that of the whole list, not of the rows on show. The turn only moves the page;
    // refresh then draws it.
    pages_.turn(*list, by, weaponsFor(hero_, carried_).size());
    refresh();
}

void CommChangeLayer::toSmith() {
    if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, 1, 0);
}
