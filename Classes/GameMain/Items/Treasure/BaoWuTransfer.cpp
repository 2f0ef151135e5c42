// The page on which a treasure swaps its growth with another, and the pop-up that shows what the other has gained.
#include "Classes/GameMain/Items/Treasure/BaoWuYangcheng.h"
#include "Classes/GameMain/Items/Treasure/TreasureColumns.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "protocol/treasure.h"

// ================================================================ The page

class BaoWuTransfer : public Screen<BaoWuTransfer, BaoWuYangcheng> {
public:
    static void describe(Spec& s) {
        // Both the empty slot and the icon of a chosen heir lead to the same choice, so an heir
        // can be replaced.
        s.click("addbaowu", &Self::addbaowu, {"add", "BaowuIcon2"})
            .click("transfer", &Self::transfer, "zhuanyi_bnt")
            .timelines("moren", "wancheng");
    }
    void updateUI(bool fresh) override;
    void playAnimation(bool success) override;
    TreasureRef heir() const { return heir_; }
    // The pop-up copies its columns from here, so the preview must still be in place when it
    // opens.
    const TreasureColumns& heirsPreview() const { return *heirColumns; }

private:
    void enableButtons(bool);
    void showPreview(const Treasure& source, const Treasure& heir);
    void addbaowu();
    void transfer();

    BIND(TreasureFigure, figure, heirFigure)
    BIND(TreasureColumns, columns, heirColumns)
    BIND(Label, BaoWu1Name, BaoWu2Name, costmoeny, lblStoneNum, lblCrystalNum, lblHufuNum)
    BIND(Node, beforeSelectedNode, afterSelectedNode)
    BIND(MenuItem, add, BaowuIcon2, zhuanyi_bnt)
};
SCREEN(BaoWuTransfer)

// ---- How it draws itself

void BaoWuTransfer::updateUI(bool fresh) {
    if (fresh) {
        play("moren");
        // The only place that unlocks the buttons after a transfer. The hub does no redraw on that
        // reply, so they stay locked until a tab is chosen and setData runs.
        enableButtons(true);
    }
    const Treasure *source = treasure_.get(), *heir = heir_.get();
    if (!source) return;
    BaoWu1Name->setString(source->getShowName());
    figure->show(source->row);
    beforeSelectedNode->setVisible(!heir);
    afterSelectedNode->setVisible(heir);
    // Without an heir there is no pair to preview or price; the nodes above have already been
    // switched to the state before the choice.
    if (!heir) return;
    BaoWu2Name->setString(heir->getShowName());
    heirFigure->show(heir->row);
    showPreview(*source, *heir);
    costmoeny->setString("%d", transferCostOf(*source, *heir));
}

void BaoWuTransfer::showPreview(const Treasure& source, const Treasure& heir) {
    const auto [forgeLevel, stones, crystals, tallies] = TreasureAssist::GetTreasureTransferReagent(&source, &heir);
    Treasure sourceAfter = source, heirAfter = heir;
    // Swaps on copies: the page shows the outcome while both treasures stay untouched.
    swapGrowth(sourceAfter.info, heirAfter.info);
    // Between different level classes a plain swap doesn't give the heir's result. Its copy goes
    // back to its own data, takes the forge level from the reagent calculation and then the
    // refinement from a spare copy of the source, which is thrown away. The source's preview keeps
    // the swapped values.
    if (source.row && heir.row && source.row->levelClass != heir.row->levelClass) {
        Treasure emptied = source;
        heirAfter.info = heir.info;
        heirAfter.info.level = uint8_t(forgeLevel);
        TreasureAssist::GetTreasureRefineTransform(emptied, heirAfter);
    }
    lblStoneNum->setString("%d", stones);
    lblCrystalNum->setString("%d", crystals);
    lblHufuNum->setString("%d", tallies);
    // Each treasure is compared with its own future: the left columns show the source before and
    // after, the heir's columns the same for the heir.
    columns->showForging(source, sourceAfter);
    heirColumns->showForging(heir, heirAfter);
}

void BaoWuTransfer::enableButtons(bool on) {
    for (const auto* button : {&add, &BaowuIcon2, &zhuanyi_bnt}) (*button)->setEnabled(on);
}

void BaoWuTransfer::playAnimation(bool success) {
    if (success) {
        play("wancheng");
        // Keeps the pair just transferred from being sent or changed again while the page still
        // shows it.
        enableButtons(false);
        mainScene().enterBaoWuTransferEffect(this);
    }
    Sound::playSound("Sound/baowu/transfer.ogg");
}

// ---- What each tap does

void BaoWuTransfer::addbaowu() {
    // Asks mayEnter again at the tap, since the treasure may have changed or gone since the page
    // was opened.
    if (mayEnter(TreasurePage::Transfer, treasure_.get())) mainScene().selectBaowu_zhuanyi(treasure_.uuid);
}

void BaoWuTransfer::transfer() {
    const Treasure *source = treasure_.get(), *heir = heir_.get();
    // Any code other than 0 is a refusal. The price below dereferences both pointers, so this
    // check has to come first and must turn away a missing source or heir.
    if (const TREASURE_TRANSFORM_RET refusal = TreasureAssist::checkTreasureTransfer(source, heir)) {
        promptRetCode(refusal);
        return;
    }
    // The price depends on the pair, so it is worked out afresh here with the same function that
    // fills the label.
    if (!holds(RV_SILVER, transferCostOf(*source, *heir), "TREASURE_TRANSFORM_YINBI_NOT_ENOUGH")) return;
    // The order matters: first the treasure that gives, then the heir.
    request(STRUCT_NCS_ROLE_TREASURE_TRANSFORM_REQUEST{treasure_.uuid, heir_.uuid},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_TRANSFORM Error!"});
}

// ================================================================ The result

// Any tap closes it.
class BaoWuTransferEffect : public Screen<BaoWuTransferEffect, PopLayerInterface> {
public:
    void setData(const BaoWuTransfer&);

private:
    BIND(TreasureFigure, figure)
    BIND(TreasureColumns, columns)
    BIND(Label, baowuName)
    BIND(Sprite, rskiillicon)
    BIND(Node, NodeSpineTitle)
};
SCREEN(BaoWuTransferEffect)

void GameMainScene::enterBaoWuTransferEffect(BaoWuTransfer* transfer) {
    // Without a page there is nothing to show, so no pop-up is opened at all.
    if (auto* s = transfer ? pop<BaoWuTransferEffect>(1, 7) : nullptr) {
        s->setData(*transfer);
        s->setVisible(true);
    }
}

void BaoWuTransferEffect::setData(const BaoWuTransfer& page) {
    const Treasure* heir = page.heir().get();
    // Looked up through the heir's own data as it is now. If the heir is gone, the name is empty
    // and no skill is sought.
    const TreasureBuffTableData* skill = heir ? TreasureBuffTableData::getById(heir->info.treasure.buffId) : nullptr;
    baowuName->setString(heir ? heir->getShowName() : "");
    figure->show(heir ? heir->row : nullptr);
    // Taken over from the page's preview, because that holds the values before and after side by
    // side, while the heir itself has only one state.
    columns->showLike(page.heirsPreview());
    // The icon is loaded only if there is a skill, and shown only if loading its file worked.
    rskiillicon->setVisible(skill && rskiillicon->initWithFile(skill->icon));
    playTitleIn(*NodeSpineTitle, "godequip_tranfer");
}
