// All gems of the bag, twenty to a page, and what each of them is.
#include "Classes/GameMain/Items/Gem/gems.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"

// Remembers the gem by its uuid, not by the pointer it was drawn from, so a tap looks the gem up
// afresh with gemOf.
class GemstoneMainBagCCB : public Screen<GemstoneMainBagCCB> {
public:
    static void describe(Spec& s) { s.click("iconClickSelector", &Self::explain, "iconClick"); }
    void initWithData(const Gem*);

private:
    void explain() { mainScene().enterGemMainBagInfo(gemOf(gem_)); }

    int64_t gem_ = 0;
    BIND(Sprite, gemstoneIcon)
    BIND(Label, gemstoneName, gemstoneNum)
};
SCREEN(GemstoneMainBagCCB)

class GemstoneMainBag : public Screen<GemstoneMainBag, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::leave, "backBtn")
            .click("leftBtnSelector", &Self::turnPage, "leftBtn", -1)
            .click("rightBtnSelector", &Self::turnPage, "rightBtn", 1)
            .click("insetGemstoneBtnSelector", &Self::openPage, "insetGemstoneBtn")
            .reply(&Self::combined);
    }
    void initWithData();

private:
    void updateItems();
    void leave() { mainScene().enterMainPage(); }
    void turnPage(int by);
    void openPage() { mainScene().enterGemMainUILayer(0); }
    void combined(const STRUCT_NCS_ROLE_GEM_COM_RESPONSE&);

    Pages pages_{20};
    BIND(NewScrollViewV2, list)
    BIND(Label, pageNum)
    BIND(Node, NodeNULL)
    BIND(MenuItem, leftBtn, rightBtn)
};
SCREEN(GemstoneMainBag)

class GemstoneMainBagInfo : public Screen<GemstoneMainBagInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close, "closeBtn").click("upgradeBtnSelector", &Self::levelUp, "upgradeBtn");
    }
    void initWithData(const Gem&);

private:
    void close() { dismiss(); }
    void levelUp() { mainScene().enterGemLvLayer(true, gemOf(gem_)); }

    int64_t gem_ = 0;
    BIND(Sprite, gemstoneImage)
    BIND(Label, gemstoneName, gemstoneLv, attributeName, attributeNum, gemstoneDescrobe)
};
SCREEN(GemstoneMainBagInfo)

// ---- Opening

void GameMainScene::enterGemMainBag() {
    if (auto* s = showLocked<GemstoneMainBag>(1)) s->initWithData();
}

void GameMainScene::enterGemMainBagInfo(Gem* gem) {
    // The info layer reads the table row at once, so a gem without one is turned away here, and so
    // is a null.
    if (!gem || !gem->row) return;
    if (auto* s = showLocked<GemstoneMainBagInfo>(2)) s->initWithData(*gem);
}

// ---- Drawing

void GemstoneMainBag::initWithData() {
    // The pages are opened before the first drawing, because updateItems asks pages_ which part of
    // the gems to show.
    pages_.open(*list);
    updateItems();
}

void GemstoneMainBag::updateItems() {
    const std::vector<Gem*> all = freeGems();
    // Cuts one page out of all free gems. The second argument is a length, not an end: from 40 to
    // 45, for instance, gives five gems. The span only points into all, so the vector has to live
    // until the list is filled.
    const std::span shown = std::span(all).subspan(pages_.first(all.size()), pages_.end(all.size()) - pages_.first(all.size()));
    fillList<GemstoneMainBagCCB>(*list, shown, &GemstoneMainBagCCB::initWithData,
                                 {.flow = Flow::Grid, .gap = 10, .columns = 4, .columnGap = -3});
    pageNum->setString(pages_.text(all.size()));
    showArrows(pages_, all.size(), *leftBtn, *rightBtn);
    NodeNULL->setVisible(all.empty());
}

void GemstoneMainBagCCB::initWithData(const Gem* gem) {
    gem_ = gem->info.uuid;
    initItemIconWithID(*gemstoneIcon, gem->info.itemId);
    // Needs a table row; freeGems leaves out the gems that have none.
    showGemName(*gemstoneName, *gem->row);
    gemstoneNum->setString("%d", gem->info.count);
}

// The end of a long name, from a whole character on.
static std::string endOfName(std::string_view name) {
    // Counted in bytes, not characters: twelve bytes hold four characters of three bytes each.
    constexpr size_t most = 12;
    // In UTF-8 a byte of the form 10xxxxxx continues a character and cannot begin one.
    const auto isInside = [](char byte) { return (byte & 0xc0) == 0x80; };
    // A name of up to twelve bytes starts at 0 and stays whole. One of 16 bytes, five characters
    // of three bytes and then a letter, starts at 4; bytes 4 and 5 lie inside a character, so the
    // result begins at 6 and is 10 bytes long.
    size_t from = name.size() - std::min(name.size(), most);
    while (from && from < name.size() && isInside(name[from])) ++from;
    return std::string(name.substr(from));
}

void GemstoneMainBagInfo::initWithData(const Gem& gem) {
    gem_ = gem.info.uuid;
    const GemTableData& row = *gem.row;
    gemstoneImage->initWithFile(gem.itemRow->icon);
    showGemName(*gemstoneName, row);
    // Has to follow showGemName, which sets the colour but also writes the full name.
    gemstoneName->setString(endOfName(row.name));
    gemstoneLv->setString("%d", row.level);
    attributeName->setString(row.kind < gems::anySpecial ? gemKindName(row.kind) : std::string());
    attributeNum->setString(gemValueText(row));
    gemstoneDescrobe->setString(row.description);
}

// ---- Taps and replies

void GemstoneMainBag::turnPage(int by) {
    // The free gems are counted anew for each tap, since their number may have changed since the
    // last drawing.
    if (pages_.turn(*list, by, freeGems().size())) updateItems();
}

void GemstoneMainBag::combined(const STRUCT_NCS_ROLE_GEM_COM_RESPONSE& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    updateItems();
    toast("Gem_lvup_success");
}
