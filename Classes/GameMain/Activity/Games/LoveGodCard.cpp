/*
 * Draws one card of a board from its Face and sends what a tap on it asks for. setData shows the
 * parts that suit the state at once, while playAnimFanPai stores the new face first and leaves the
 * drawing to swap, halfway through the turn. Both keep the face in face_, which discover reads
 * before it sends anything. So a card is turned over only while it is covered, has a lattice
 * number from setLattice, and the cost is held.
 */
#include "Classes/GameMain/Activity/Games/LoveGodCard.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/BookTables.h"
#include "protocol/lovegod.h"

SCREEN(Activity_LoveGodCCB)

bool canPayForCard() {
    // Each row of the table is a cost that must be held, and the check stops at the first one that
    // is short. An empty table counts as paid.
    return std::ranges::all_of(DiscoverTreasureModelTableData::dataMap, [](const auto& search) {
        return holdsItems(search.second->itemId, search.second->count, "LOVE_GOD_NEED");
    });
}

void Activity_LoveGodCCB::setData(const Face& face) {
    face_ = face;
    cardfont_img->setVisible(face.state == Covered);
    BtnItem->setVisible(face.state == Covered);
    go_btn->setVisible(face.state == LeadsOn);
    ItemIcon->setVisible(face.state == Open);
    num->setVisible(face.state == Open);
    // The other states leave the old picture and number in place, which does no harm as both were
    // just hidden.
    if (face.state != Open) return;
    initItemIconWithID(*ItemIcon, face.item);
    num->setString("%d", face.count);
}

void Activity_LoveGodCCB::playAnimFanPai(const Face& face) {
    constexpr int sparks = 20;
    constexpr float half = 0.25f;
    face_ = face;    // a second tap comes too late
    playOnceIn(*spine_node, sparks);
    // A turn still running would scale the same node against the new one. The new turn ends at
    // full width, wherever the old one was stopped.
    turning->stopAllActions();
    // Waits 0.25 s, narrows for 0.25 s, swaps and widens for 0.25 s. The swap falls at 0.5 s, when
    // the card has no width, so the change of face is not seen.
    turning->runAction(Sequence::create({DelayTime::create(half), ScaleTo::create(half, 0, 1),
                                         CallFunc::create(this, &Self::swap), ScaleTo::create(half, 1, 1)}));
}

void Activity_LoveGodCCB::discover() {
    constexpr bool search = false;
    if (face_.state == Covered && lattice_ >= 0 && canPayForCard())
        request(STRUCT_NC_ROLE_DISCOVER_TREASURE{lattice_, search}, {.wait = true, .once = true});
}

void Activity_LoveGodCCB::goOn() { request(STRUCT_NC_NEXT_WHEEL{}, {.wait = true, .once = true}); }
