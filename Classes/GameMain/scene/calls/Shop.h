// What others may call of the room Shop. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace stage {
class Node;
}

enum class MallTab { Sale, Recharge, Props, Vip, Cards };    // its places: while no sale runs, the recharge is the first

namespace calls {

// ---- Mall
bool isFirstRechargeShown();                 // its pop-up
stage::Node* makeRechargeOffer(int kind);    // the cell of the mall's list, for any kind

// ---- Shops
void enterHeroMall();    // the page of the shop to which no button leads

// ---- Recruit
void enableTavernGuide();    // lets the tutorial look at the tavern again
void enterPlainTavern();     // the form to which no button leads

}    // namespace calls
