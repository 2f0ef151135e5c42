// What still lies under the love god's cards, and the final prize of the next board.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/lovegod.h"

// Shows which prizes a board still holds and, if there is one, the final prize of the board after
// it. show() sends the request, and the reply comes to setData(), which puts the Final prize into
// fixed nodes and the others into a grid of Activity_LoveGod_previewCCB cells. The popup and its
// cells both draw through Prize, which remembers the item it shows so that a tap on the icon can
// explain it later.
enum PrizeKind { Final, Scarce, Rare };

namespace {

// The nodes that show one prize.
struct Prize {
    Prize(ScreenCore& s, const char* icon, const char* name, const char* count, const char* badge)
        : icon(s, icon), name(s, name), count(s, count), badge(s, badge) {}

    // An id without an item row leaves the icon as it was and empties the name. The id is stored
    // all the same, so a tap acts on the latest one.
    void show(int item, int number) {
        item_ = item;
        const ItemTableData* row = ItemTableData::getById(item);
        if (row) initItemIconWithID(*icon, item);
        name->setString(row ? row->name : "");
        count->setString("x%d", number);
        const bool isHero = HeroTableData::getById(item);
        badge->setVisible(isHero);
        if (isHero) getHeroNToURByItemId(*badge, item, {.anchor = {0, 0.5f}});
    }
    // The hero table is asked first, so an id that it knows never reaches the item window. Without
    // a hero row, the 0 that item_ starts with opens nothing.
    void explain() const {
        if (HeroTableData::getById(item_)) mainScene().enterPaintLayer(item_, false, false);
        else if (item_ > 0) mainScene().enterItemInfo(item_, 1, 2);
    }

    Bound<Sprite> icon;
    Bound<Label> name, count;
    Bound<Sprite> badge;

private:
    int item_ = 0;
};

// With 3 of 5 left the label reads "3/5" in white. At "0/5" it takes the warning colour.
void showLeft(Label& text, const reward_item_info& prize) {
    constexpr Color none{255, 124, 94};
    text.setString("%d/%d", prize.left, prize.total);
    text.setColor(prize.left ? white : none);
}

}    // namespace

class Activity_LoveGod_previewCCB : public Screen<Activity_LoveGod_previewCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::explain, "miClick"); }
    void setData(const reward_item_info& prize) {
        prize_.show(prize.itemId, prize.count);
        showLeft(*itemleft_txt, prize);
        // Both marks are set on each call, so a cell that is filled again keeps nothing of its
        // former prize.
        nonmuch_img->setVisible(prize.rareKind == Scarce);
        rare_img->setVisible(prize.rareKind == Rare);
    }

private:
    void explain() { prize_.explain(); }

    Prize prize_{*this, "icon", "name", "itemnum_txt", "HeroProIcon"};
    BIND(Label, itemleft_txt)
    BIND(Node, nonmuch_img, rare_img)
};
SCREEN(Activity_LoveGod_previewCCB)

class Activity_LoveGod_preview : public Screen<Activity_LoveGod_preview, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::dismiss, "close")
            .click("iconClick", &Self::explainNext, "miClick")
            .click("iconnowClick", &Self::explainFinal, "miClicknow")
            .reply(&Self::setData);
    }
    void show() { request(STRUCT_NC_PERVIEW_REWARD{}, {.wait = true}); }

private:
    void loaded() override { setOperatorState(); }
    void explainFinal() { final_.explain(); }
    void explainNext() { next_.explain(); }
    void setData(const STRUCT_NS_PERVIEW_REWARD&);

    // Nodes with "now" in their names belong to this board, even nextnamenow_txt. Those without it
    // belong to the next board.
    Prize final_{*this, "iconnow", "nextnamenow_txt", "itemnumnow_txt", "HeroProIconnow"};
    Prize next_{*this, "icon", "nextname_txt", "itemnum_txt", "HeroProIcon"};
    BIND(Label, numleftnow_txt)
    BIND(Node, next_node)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_LoveGod_preview)

void GameMainScene::enterActivity_LoveGod_preview() {
    if (auto* s = pop<Activity_LoveGod_preview>(1)) {
        s->setVisible(true);
        s->show();
    }
}

void Activity_LoveGod_preview::setData(const STRUCT_NS_PERVIEW_REWARD& r) {
    constexpr int columns = 3;
    // A refused request leaves the popup and its list as they stand.
    if (r.result != 0) return;
    std::vector<reward_item_info> others;
    for (const reward_item_info& prize : r.prizes) {
        // A kind other than Scarce or Rare also gets a cell, only without a mark. If several
        // prizes were Final, the last would stay in the fixed nodes.
        if (prize.rareKind != Final) {
            others.push_back(prize);
            continue;
        }
        final_.show(prize.itemId, prize.count);
        showLeft(*numleftnow_txt, prize);
    }
    fillList<Activity_LoveGod_previewCCB>(*list, others, &Activity_LoveGod_previewCCB::setData,
                                          {.flow = Flow::Grid, .columns = columns});
    // An id of 0 hides the whole node, and next_ is then left untouched.
    next_node->setVisible(r.finalItemId > 0);
    if (r.finalItemId > 0) next_.show(r.finalItemId, r.finalCount);
}
