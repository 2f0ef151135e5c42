// Parts of the siege screens that nothing shows.
#include "Classes/GameMain/Guild/PvpSiegelord/bids.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/widgets/NewScrollView.h"

// Older rows of the lists of bids.
struct Siegelord_Bigmap_CityInfoCCB : Screen<Siegelord_Bigmap_CityInfoCCB, BidRow> {};
// The row adds nothing of its own to BidRow; it only ties that behaviour to another layout. The
// next one does the same.
SCREEN(Siegelord_Bigmap_CityInfoCCB)
struct Siegelord_Bigmap_XuanzhanCCB : Screen<Siegelord_Bigmap_XuanzhanCCB, BidRow> {};
SCREEN(Siegelord_Bigmap_XuanzhanCCB)

// The war's phase, as a sign of its own.
class Siegelord_btn : public Screen<Siegelord_btn> {
public:
    // A tap merely draws the phase again and leads nowhere.
    static void describe(Spec& s) { s.click("zhengduoClick", &Self::refresh, "zhengduo"); }
    void refresh() { signs_.show(false); }

private:
    // Gives the sign its first state once the layout is there. It doesn't listen for changes of
    // phase, so later ones show only after a tap or a call of refresh.
    void loaded() override { refresh(); }
    PhaseSigns signs_{*this};
};
SCREEN(Siegelord_btn)

class Siegelord_Defense_InfoCCB2 : public Screen<Siegelord_Defense_InfoCCB2> {
public:
    // Both values come from the caller and neither is kept, so a change means calling show again.
    void show(int number, const std::string& text) {
        Num->setString("%d", number);
        CityName->setString(text);
    }

private:
    BIND(Label, Num, CityName)
};
SCREEN(Siegelord_Defense_InfoCCB2)

class NewTongYong_Bg09 : public Screen<NewTongYong_Bg09, PopLayerInterface> {
public:
    // Closing works, while the other tap ends in the empty declare.
    static void describe(Spec& s) { s.click("closeClick", &Self::dismiss).click("xuanzhanClick", &Self::declare); }

private:
    void declare() {}
};
SCREEN(NewTongYong_Bg09)

// A node in the layout of a city's defence.
struct PvpCityBeat : Screen<PvpCityBeat> {};
// Has no members or taps; it gives the layout's node a class to belong to.
SCREEN(PvpCityBeat)

// Older lists of a garrison.
class Siegelord_Player_ZhufangCCB : public Screen<Siegelord_Player_ZhufangCCB> {
    // Binds the nodes item1 to item4.
    BoundList<Node> items{*this, "item%d", 1, 4};
};
SCREEN(Siegelord_Player_ZhufangCCB)

class Siegelord_Player_ZhufangInfo : public Screen<Siegelord_Player_ZhufangInfo> {
public:
    static void describe(Spec& s) {
        // All three taps of this layout are bound to the same empty handler, so neither closing
        // nor paging has an effect.
        s.click("guanbi", &Self::nothing)
            .click("PageDownClick", &Self::nothing, "PageDown")
            .click("PageUpClick", &Self::nothing, "PageUp");
    }

private:
    void nothing() {}
    BIND(Label, Page)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(Siegelord_Player_ZhufangInfo)

class Siegelord_Player_ZhufangInfoCCB : public Screen<Siegelord_Player_ZhufangInfoCCB> {
public:
    // The tap on the icon is taken and does nothing.
    static void describe(Spec& s) { s.click("playericonBtn", &Self::nothing, "Icon"); }

private:
    void nothing() {}
    BIND(Label, Lv, PlayerName, Zhanli)
};
SCREEN(Siegelord_Player_ZhufangInfoCCB)
