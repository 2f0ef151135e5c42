// The brothers' banquet, whose tables aren't laid: no button leads here.
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"

class PeachGarden_WineParty_BookingCCB : public Screen<PeachGarden_WineParty_BookingCCB> {
    BIND(Node, selfNode, otherNode)
    BIND(Label, RewardNum, pvpinfo, pvpplayername, whatwine)
};
SCREEN(PeachGarden_WineParty_BookingCCB)

class PeachGarden_WineParty_GoCCB : public Screen<PeachGarden_WineParty_GoCCB> {
    BIND(Node, putong, haohua, zhizun, juntuanzhang, check1)
    BIND(Label, Name, Num)
};
SCREEN(PeachGarden_WineParty_GoCCB)

template<class Cell> static void lay(NewScrollViewV2& list) {
    constexpr int tables = 10;
    // Emptied first, so that a second call gives ten cells again and not twenty.
    list.clearItem();
    for (int i = 0; i < tables; ++i) addCell<Cell>(list);
    list.align({});
}

class PeachGarden_WineParty_Booking : public Screen<PeachGarden_WineParty_Booking, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss, "Close"); }
    // The cells are added as their layout has them: no data is passed to them here or in
    // PeachGarden_WineParty_Go.
    void setList() { lay<PeachGarden_WineParty_BookingCCB>(*list); }

private:
    BIND(NewScrollViewV2, list)
    BoundList<Label> prices_{*this, "Party%dcostgold", 1, 3};
    // The numbers 1 to 3 go into the %d, which binds Party1btnnode to Party3btnnode, in step with
    // prices_.
    BoundList<Node> buttons_{*this, "Party%dbtnnode", 1, 3};
};
SCREEN(PeachGarden_WineParty_Booking)

class PeachGarden_WineParty_Go : public Screen<PeachGarden_WineParty_Go, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void setList() { lay<PeachGarden_WineParty_GoCCB>(*scrollview); }

private:
    BIND(NewScrollViewV2, scrollview)
    BIND(Label, cishu)
};
SCREEN(PeachGarden_WineParty_Go)

class PeachGarden_WineParty_Enter : public Screen<PeachGarden_WineParty_Enter> {
public:
    // The hub of the banquet: two buttons open the pop-ups for booking and for going, and the
    // third leads back to the main page.
    static void describe(Spec& s) {
        s.click("zhangguiBtn", &Self::book).click("xiaoerBtn", &Self::go).click("ReturnClick", &Self::leave);
    }

private:
    void book() { mainScene().enterm_pPeachGardenBooking(); }
    void go() { mainScene().enterm_pPeachGardenGo(); }
    void leave() { mainScene().enterMainPage(); }

    BIND(Label, HeroName, Time)
};
SCREEN(PeachGarden_WineParty_Enter)

void GameMainScene::enterm_pPeachGardenWinePartyEnter() {
    // The page has no data to fill, so making it visible is all that is done.
    if (auto* s = page<PeachGarden_WineParty_Enter>()) s->setVisible(true);
}

void GameMainScene::enterm_pPeachGardenBooking() {
    // The cells are laid only when showLocked has given a screen. The same goes for
    // enterm_pPeachGardenGo.
    if (auto* s = showLocked<PeachGarden_WineParty_Booking>(1)) s->setList();
}

void GameMainScene::enterm_pPeachGardenGo() {
    if (auto* s = showLocked<PeachGarden_WineParty_Go>(1)) s->setList();
}
