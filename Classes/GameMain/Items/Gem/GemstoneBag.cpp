// The gems of the bag that fit into the hole chosen last.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Gem/gems.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Equip.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"

class GemstoneBagInfo : public Screen<GemstoneBagInfo> {
public:
    static void describe(Spec& s) { s.click("pickOffGem", &Self::insert); }
    void initWithData(const Gem*);
    // Set by the bag to its own close(), so the cell can end the dialog without knowing it.
    Callback<> inserted;

private:
    void insert();

    int64_t gem_ = 0;
    GemFace face_{*this};
    BIND(Label, GemNum)
};
SCREEN(GemstoneBagInfo)

class GemstoneBag : public Screen<GemstoneBag, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::close, "closeBtn"); }
    void initWithData();

private:
    void close() { dismiss(); }

    BIND(NewScrollViewV2, svLog)
    BIND(Node, NodeNULL)
};
SCREEN(GemstoneBag)

void GameMainScene::enterGemInsertBag() {
    if (auto* s = showLocked<GemstoneBag>(1)) s->initWithData();
}

void GemstoneBag::initWithData() {
    // The piece and the hole come from the shared GemAssist, which must be set before this dialog
    // opens. insert() reads it again for the request.
    const GemAssist& chosen = role<GemAssist>();
    const Equip* equip = Role::self()->getEquipByUUID(chosen.equip);
    // Without the piece there is no hole to fit, so the list stays empty and NodeNULL shows.
    std::vector<Gem*> fitting = equip ? freeGems() : std::vector<Gem*>();
    std::erase_if(fitting, [&](const Gem* gem) { return !gems::fits(*gem->row, equip->getEquipCanGemType(chosen.hole)); });
    NodeNULL->setVisible(fitting.empty());
    fillList<GemstoneBagInfo>(*svLog, fitting, [this](GemstoneBagInfo& cell, const Gem* gem) {
        cell.initWithData(gem);
        cell.inserted = {this, &Self::close};
    });
}

void GemstoneBagInfo::initWithData(const Gem* gem) {
    // The stack's uuid is all that insert() needs later, so the pointer isn't kept.
    gem_ = gem->info.uuid;
    face_.show(*gem->row);
    GemNum->setString("%d", gem->info.count);
}

void GemstoneBagInfo::insert() {
    const GemAssist& chosen = role<GemAssist>();
    // Only a request that went out closes the bag; otherwise the list stays for another try. The
    // callback comes last, as it dismisses the dialog that holds this cell.
    if (request(STRUCT_NCS_ROLE_GEM_INSERT{chosen.equip, gem_, chosen.hole}, {.wait = true, .once = true})) inserted();
}
