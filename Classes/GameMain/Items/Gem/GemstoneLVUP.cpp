// Two equal gems make one of the next level. One that is set takes a second from the bag; those of the bag are made in batches.
#include "Classes/GameMain/Items/Gem/gems.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"
#include "protocol/gem.h"

// What both dialogs are. They differ in the gem itself, which counts among those of the bag or beside them.
class GemLevelUp : public PopLayerInterface, public ScreenCore {
public:
    // Registers the buttons common to both dialogs. The batch dialog has its own describe and must
    // call this one, or it would lose them.
    static void describe(Spec&);
    void initWithData(const Gem&);

protected:
    // Turns the number in the bag into the number that counts for the upgrade. initWithData
    // compares the result with 2.
    virtual int owned(int inBag) const = 0;
    // Told how many upgrades the gems allow. The dialog for a single upgrade has no use for it.
    virtual void setLimit(int) {}
    virtual int times() const { return 1; }

private:
    void close() { dismiss(); }
    void upgrade();

    int64_t gem_ = 0;
    bool enough_ = false;
    BIND(Node, canUpgrade, notUpgrade)
    BoundList<Label> name_{*this, "name%d", 1, 2};
    BoundList<Sprite> stone_{*this, "stone%d", 1, 2};
    BIND(Label, gemstoneNum1)
};

class GemstoneLVUP : public Screen<GemstoneLVUP, GemLevelUp> {
    // A gem that is set isn't among those of the bag, so it is added: one equal gem in the bag
    // makes 2, which is enough.
    int owned(int inBag) const override { return plus(inBag, 1); }
};
SCREEN(GemstoneLVUP)

class GemstoneBatchLVUP : public Screen<GemstoneBatchLVUP, GemLevelUp> {
public:
    static void describe(Spec& s) {
        GemLevelUp::describe(s);
        // The outer two selectors move by ten, not straight to the ends; target_ holds the limit.
        s.click("minSelector", &Self::change, {}, -10)
            .click("minusSelector", &Self::change, {}, -1)
            .click("plusSelector", &Self::change, {}, 1)
            .click("maxSelector", &Self::change, {}, 10);
    }

private:
    int owned(int inBag) const override { return inBag; }
    void setLimit(int limit) override {
        // The limit is at least 1 even when 0 or 1 gems are there, so the chooser has a count to
        // show. enough_ is what stops the upgrade then.
        target_ = {.limit = std::max(limit, 1)};
        // A step of 0 keeps the count and draws the labels for the first time.
        change(0);
    }
    int times() const override { return target_.count; }
    void change(int by);

    CountChooser target_;
    BIND(Label, currentNum, gemstoneUpNum, gemstoneUpNum2)
};
SCREEN(GemstoneBatchLVUP)

// A cell that none of the dialogs above holds.
class GemstoneLVUPCCB : public Screen<GemstoneLVUPCCB> {
public:
    static void describe(Spec& s) { s.click("close", &Self::none).click("OK", &Self::none); }

private:
    void none() {}
};
SCREEN(GemstoneLVUPCCB)

void GameMainScene::enterGemLvLayer(bool batch, Gem* gem) {
    if (!gem) return;
    // The two dialogs are unrelated types apart from their base, so a pointer to the base takes
    // either.
    GemLevelUp* dialog = nullptr;
    if (batch) dialog = showLocked<GemstoneBatchLVUP>(2);
    else dialog = showLocked<GemstoneLVUP>(1);
    if (dialog) dialog->initWithData(*gem);
}

void GemLevelUp::describe(Spec& s) {
    s.click("menuCallbackClose", &GemLevelUp::close, "closeBtn")
        .click("appointBtnSelector", &GemLevelUp::close, "appointBtn")
        .click("upgradeBtnSelector", &GemLevelUp::upgrade, "upgradeBtn");
}

void GemLevelUp::initWithData(const Gem& gem) {
    constexpr Color plenty{0, 255, 0}, shortage{255, 0, 0};
    gem_ = gem.info.uuid;
    // `next` is null without a table row or when no next level exists. The dialog then shows
    // notUpgrade and fills in nothing else.
    const GemTableData *row = gem.row, *next = row ? gems::nextOf(*row) : nullptr;
    canUpgrade->setVisible(next);
    notUpgrade->setVisible(!next);
    if (!next) return;
    for (const auto& [place, shown] : {std::pair{0, row}, {1, next}}) {
        showGemName(*name_[place], *shown);
        initItemIconWithID(*stone_[place], shown->id);
    }
    // With 5 equal gems in the bag, the batch dialog counts 5 and allows 5 / 2 = 2 upgrades. For a
    // set gem the count is 6, but times() stays 1.
    const int count = owned(getGemCountByTemplate(*row));
    enough_ = count >= 2;
    gemstoneNum1->setString("%d", count);
    gemstoneNum1->setColor(enough_ ? plenty : shortage);
    setLimit(count / 2);
}

void GemstoneBatchLVUP::change(int by) {
    target_.change(by);
    showCount(*currentNum, target_.count, {.most = target_.limit});
    gemstoneUpNum->setString("%d", target_.count);
    // Each new gem uses up two: a count of 3 shows 6 here.
    gemstoneUpNum2->setString("%d", 2 * target_.count);
}

void GemLevelUp::upgrade() {
    // Sends the number of upgrades, not of gems used. The dialog closes once the request is out,
    // without waiting here for the reply.
    if (!enough_) toast("GemLvup_not_enough");
    else if (request(STRUCT_NCS_ROLE_GEM_COM{gem_, times()}, {.wait = true, .once = true})) dismiss();
}
