// The camp of a guild in the war for cities: a painted place whose buildings are its buttons, and around it the ways to all else.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"

// The painted place itself, which Siegelord_Camp_MainPanel puts into its scroll view. Most of its
// taps only send a request, and the page opens when the answer comes.
class Siegelord_Camp_MainPanel2 : public Screen<Siegelord_Camp_MainPanel2> {
public:
    static void describe(Spec& s) {
        s.click("JunjichuClick", &Self::JunjichuClick)
            .click("MengjiangyingClick", &Self::MengjiangyingClick)
            .click("JunxieshiClick", &Self::JunxieshiClick)
            .click("JuntuanziyuanClick", &Self::JuntuanziyuanClick)
            .click("XianzhenyingClick", &Self::XianzhenyingClick)
            .click("No1Click", &Self::No1Click)
            .click("No2Click", &Self::No2Click)
            .click("collectGemStoneClick", &Self::collectGemStoneClick);
    }
    void show(int figure);

private:
    void JunjichuClick() { enterWarOffice(); }
    void MengjiangyingClick() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST{}, {.wait = true}); }
    // The answer reaches showArmoury in armoury.cpp, which opens the page.
    void JunxieshiClick() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_WEAPONHOUSE_REQUEST{}, {.wait = true}); }
    void JuntuanziyuanClick() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_OUTPUT_DETAILS_REQUEST{}, {.once = true}); }
    void XianzhenyingClick() { mainScene().enterXianzhengying(); }
    void No1Click() { toast("FAMILY_BUILDING_UNOPEN"); }
    void No2Click();
    void collectGemStoneClick() { mainScene().getMiningReq(); }

    BIND(Node, mingjiangtai)
};
SCREEN(Siegelord_Camp_MainPanel2)

class Siegelord_Camp_MainPanel : public Screen<Siegelord_Camp_MainPanel, CoveringPage<Covers::BarAndMenu>> {
public:
    // The frame around the painted place: it holds the scroll view, the signs of the phase and the
    // ways to the other pages. The dot is bound to isTaskDone, so the mark for tasks follows war()
    // and not a state of this page.
    static void describe(Spec& s) {
        s.click("leave2Click", &Self::leave2Click, "leave2")
            .click("zhanbaoClick", &Self::zhanbaoClick, "zhanbaobtn")
            .click("CityClick", &Self::CityClick)
            .click("MissionClick", &Self::MissionClick)
            .click("ShopClick", &Self::ShopClick)
            .click("RankClick", &Self::RankClick)
            .click("RankListClick", &Self::RankListClick)
            .click("helpcallback", &Self::helpcallback)
            .dot("TipGQHD", &isTaskDone)
            .hear(warClockChanged, &Self::showPhase);
    }
    void show(int figure);

private:
    // Passes true, so the camp shows the time in peace as well.
    void showPhase() { phase_.show(true); }
    void leave2Click() { returnToWarMap(); }
    void zhanbaoClick() { enterWarOffice(); }
    void CityClick() { mainScene().enterSiegelordFightingSetZhenrongSet(); }
    // The tasks come from what war() already holds, so this page opens without asking the server.
    void MissionClick() { mainScene().enterSiegelordTask(war().cityFightTasks); }
    void ShopClick() { mainScene().enterSiegelordShop(); }
    void RankClick() { mainScene().enterSiegelordJunxian(); }
    void RankListClick();
    void helpcallback();

    PhaseSigns phase_{*this};
    BIND(NewScrollViewV2, Map)
};
SCREEN(Siegelord_Camp_MainPanel)

// What the guild has for building. No screen shows it.
class Siegelord_Camp_BottomInfo : public Screen<Siegelord_Camp_BottomInfo> {
public:
    static void describe(Spec& s) { s.click("UpdateZhufangBtn", &Self::nothing, "UpdateZhufang"); }

private:
    void nothing() {}
    BIND(Label, IronNum, StoneNum, WoodNum)
};
SCREEN(Siegelord_Camp_BottomInfo)

void GameMainScene::enterSiegelordCampInfo(int figure) {
    if (auto* s = page<Siegelord_Camp_MainPanel>()) {
        s->show(figure);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void Siegelord_Camp_MainPanel::show(int figure) {
    // Called directly for the first drawing; later ones come through warClockChanged.
    showPhase();
    // A new place is built on each call and gets its figure before it goes into the scroll view,
    // so a return to the camp starts with a fresh one.
    auto* place = Siegelord_Camp_MainPanel2::createInstance();
    place->show(figure);
    Map->setContainer(place);
}

void Siegelord_Camp_MainPanel2::show(int figure) {
    constexpr float scale = 0.45f;
    mingjiangtai->setScale(scale);
    // Emptied first, so that the new figure stands alone however often show is called.
    mingjiangtai->removeAllChildren();
    addFigure(*mingjiangtai, figure);
}

// ---- What each tap does

void enterWarOffice() {
    // warRuns shows the error itself, so outside a war nothing more is needed here. Both the
    // building in the camp and the button for reports come through this check.
    if (warRuns()) mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST{}, {.wait = true});
}

void Siegelord_Camp_MainPanel2::No2Click() {
    constexpr GameMainLayerState backToTheCamp{1};
    mainScene().NCOpenPetBoss(backToTheCamp);
}

void Siegelord_Camp_MainPanel::RankListClick() {
    // Uses the body of the request for a city's details, left empty, but sends it under an id of
    // its own. That id is what sets the question for the ranks apart from one about a city.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{}, {.wait = true, .id = MessageId::CityWarRanks});
}

void Siegelord_Camp_MainPanel::helpcallback() {
    // Chooses which help is opened; the value belongs to enterSiegelordHelp.
    constexpr int ofTheCamp = 2;
    mainScene().enterSiegelordHelp(ofTheCamp);
}

// ---- What the server says

// Several pages lead back here. Whoever has no guild any more returns to the city instead.
static void showCamp(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_RESPONSE& r) {
    // The return matters: without it the camp would open over the main page from an answer that
    // failed.
    if (r.result != 0) return mainScene().enterMainPage();
    // The figure on the painted place comes with each answer and isn't kept here, so every entry
    // needs this reply first.
    mainScene().enterSiegelordCampInfo(r.animationId);
    mainScene().RefreshRoleInfoLayer();    // his rank raises the power
}
// showCamp is static and has no other caller in this file, so it is reached through this table; a
// new handler needs its entry here.
static const SceneRows shown{showCamp};
