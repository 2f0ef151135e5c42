/*
 * Lists the player's equipment in a grid that asks showPiece to fill a cell for a place, and hands
 * each row the callback for the picked piece.
 */
#include "Classes/GameMain/Items/Gem/ChooseWeaponLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/Equip.h"

SCREEN(ChooseWeaponLayer)

void ChooseWeaponLayer::resetData(const Callback<int64_t>& picked) {
    picked_ = picked;
    pieces_.clear();
    // Uuids are kept instead of pointers, since a piece may be gone by the time its cell is
    // filled.
    for (const Item* piece : bagLists::getWeapon()) pieces_.push_back(piece->info.uuid);
    Scroll->setCells({.make = []() -> stage::Node* { return BagWeapon::createInstance(); },
                      .fill = {this, &Self::showPiece},
                      .pitch = {548, 188}});
    Scroll->show(pieces_.size());
}

void ChooseWeaponLayer::showPiece(stage::Node* cell, size_t place) {
    auto& row = dynamic_cast<BagWeapon&>(*cell);
    Equip* piece = Role::self()->getEquipByUUID(pieces_[place]);
    if (!piece) return row.setVisible(false);    // sold or used up since
    row.picked = picked_;
    row.setInfo(piece);
    row.setState(BagWeapon::ForJewels);
}
