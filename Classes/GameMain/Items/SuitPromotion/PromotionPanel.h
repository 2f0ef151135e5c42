// Promotes a piece with listed spare ones, 544 x 400. The page of promotion embeds it, and so does the equipment's pop-up.
#pragma once

#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/ItemRef.h"
#include "stage/Touch.h"

namespace protocol {
struct STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE;
}

class PromotionPanel : public Screen<PromotionPanel> {
public:
    static void describe(Spec&);
    void show(int64_t equip);    // with nothing chosen

    bool across = false;    // the materials stand in one line, with arrows; else in rows
    Callback<> rising;      // a new step is being celebrated
    Callback<> changed;     // the piece has, and the panel has drawn it anew

private:
    void loaded() override;
    void showMaterials(const Equip&);
    void showOutlook();
    void updateArrow();
    int64_t previewedExp(const Equip&) const;
    void choose(HorseItemCCB&);
    void promote();
    void promoted(const protocol::STRUCT_NCS_ROLE_SUIT_PROMOTE_RESPONSE&);
    void onShowPromotionUp();
    void showAnew();

    ItemRef<Equip> equip_;
    Selection chosen_;
    int shownStep_ = 0;
    Gauge bar_;
    stage::TouchLock celebration_;
    BIND(Node, nodePreview, nodeTopPromotion, nodeNoMaterial, spLeft, spRight)
    BIND(Sprite, spPromotionL, spPromotionR, spPromotionTop, expProgressSprite)
    BIND(Label, lblAdditionNow, lblAttrLeft, lblAttrRight, lblAttrTop, lblAdditionL, lblAdditionR, lblAdditionTop)
    BIND(Label, expNum, lblSelectedNum, lblXingshi, lblYinbi, lblMaterial)
    BIND(NewScrollViewV2, ItemList)
};

std::string promotedValueName(int attribute);    // empty for an unknown one
