// The members of the guild as generals: a roster, and for officers the choice of a city's governor.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "protocol/citywarcamp.h"
#include "protocol/guild.h"

using General = STRUCT_FAMILY_CITY_FIGHT_ONE_ROLE;

// Shows the guild's members page by page, as a plain roster or as a choice of governor. The scene
// opens the list with the members and a mode, the list sorts its own copy, and each page builds
// fresh lines from it. The city in question isn't passed to the lines: it lies in the shared war
// state, which must be set before the list is drawn. A line sends the appointment itself and then
// closes the list around it.
class Siegelord_Camp_MengjiangyingCCB : public Screen<Siegelord_Camp_MengjiangyingCCB> {
public:
    static void describe(Spec& s) { s.click("playericonBtn", &Self::playericonBtn, "Icon").click("RemoveBtn", &Self::appoint); }
    void show(const General&, bool choosing);

private:
    void playericonBtn();
    void appoint();

    General general_;
    BIND(MenuItemImage, Icon)
    BIND(Label, Lv, PlayerName, Zhanli, Junxian, AllGongxian, BenGongxian, ZhushouNum)
    BIND(Node, juntuanzhang, junshi, jingying, changenode)
};
SCREEN(Siegelord_Camp_MengjiangyingCCB)

class Siegelord_Camp_Mengjianying : public Screen<Siegelord_Camp_Mengjianying, PopLayerInterface> {
public:
    enum Mode { Roster, Replace, Appoint };
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1);
    }
    void show(const std::vector<General>&, int mode);

private:
    void turn(int by);
    void refresh();

    std::vector<General> generals_;
    int mode_ = Roster;
    Pages pages_{10, "1/0"};
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(Siegelord_Camp_Mengjianying)

void GameMainScene::enterSiegelordCampMengjiangying(const std::vector<General>& generals, int mode, int cityId) {
    using Screen = Siegelord_Camp_Mengjianying;
    auto* s = mode == Screen::Roster ? showLocked<Screen>(1, 1103) : showLocked<Screen>(2, 1042);
    if (!s) return;
    // Has to come before show, as each line compares its general's city with this one while it is
    // drawn. The roster leaves the shared value alone, since its caller passes no real city.
    if (mode != Screen::Roster) war().siegeCityId = cityId;
    s->show(generals, mode);
}

// ---- How it draws itself

void Siegelord_Camp_Mengjianying::show(const std::vector<General>& generals, int mode) {
    mode_ = mode;
    // A copy, because turning a page draws from it long after the reply has gone.
    generals_ = generals;
    // Lower posts come first, and within a post the greater contribution. Post 0 with 50, post 1
    // with 900 and post 0 with 80 become 80, 50, 900. Equal members keep the order they came in.
    // Widening to 64 bits before the minus keeps the lowest int from overflowing.
    std::ranges::stable_sort(generals_, {}, [](const General& g) { return std::pair(g.post, -int64_t{g.contribution}); });
    pages_.open(*scrollview);
    refresh();
}

// Who governs a city already can't get a free one: his line stays away from the page.
void Siegelord_Camp_Mengjianying::refresh() {
    // Number and arrows count all generals, also those left out below, so when appointing a page
    // can have fewer lines than its share.
    Page->setString(pages_.text(generals_.size()));
    showArrows(pages_, generals_.size(), *PageUp, *PageDown);
    scrollview->clearItem();
    for (size_t i = pages_.first(generals_.size()); i < pages_.end(generals_.size()); ++i)
        if (mode_ != Appoint || generals_[i].garrisonCityId <= 0)
            addCell<Siegelord_Camp_MengjiangyingCCB>(*scrollview).show(generals_[i], mode_ != Roster);
    scrollview->align({});
}

void Siegelord_Camp_MengjiangyingCCB::show(const General& general, bool choosing) {
    general_ = general;
    showHeadOnButton(*Icon, general.headId, general.headFrameId);
    Lv->setString("%d", general.level);
    PlayerName->setString(general.name);
    // Marks are compared with posts 0, 1 and 2 in the order listed, so changing that order changes
    // whose mark appears. Post 1 shows junshi alone, and a post above 2 shows none.
    for (int post = 0; Node * mark : {&*juntuanzhang, &*junshi, &*jingying}) mark->setVisible(general.post == post++);
    Zhanli->setString("%d", general.power);
    const auto* rank = CityFightTitleLvTableData::getById(general.warTitleId);
    Junxian->setString(rank ? rank->titleName : "");
    AllGongxian->setString("%d", general.totalContribution);
    BenGongxian->setString("%d", general.contribution);
    // An id without a row, as for someone who governs nothing, gives no city, and the line then
    // says so in words.
    const auto* city = CityFightCityTableData::getById(general.garrisonCityId);
    ZhushouNum->setString(city ? city->name : textOf("SIEGELORD_CITY_ZHUSHOU_NO"));
    // Whoever governs this very city already gets no button, as choosing him would change nothing.
    // In the roster nobody gets one.
    changenode->setVisible(choosing && general.garrisonCityId != war().siegeCityId);
}

// ---- What each tap does

void Siegelord_Camp_Mengjianying::turn(int by) {
    // Redraws only if the page has really changed, so a tap that leads nowhere doesn't rebuild the
    // lines.
    if (pages_.turn(*scrollview, by, generals_.size())) refresh();
}

void Siegelord_Camp_MengjiangyingCCB::appoint() {
    // Sent before the list closes: this line belongs to that list, so its general must be read
    // first and nothing of it used afterwards.
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_REQUEST{war().siegeCityId, general_.roleId}, {.once = true});
    closeIfShown<Siegelord_Camp_Mengjianying>();
}

void Siegelord_Camp_MengjiangyingCCB::playericonBtn() {
    mainScene().enterAssociationMemberInfoDetails({.roleId = general_.roleId,
                                                   .post = general_.post,
                                                   .name = general_.name,
                                                   .level = general_.level,
                                                   .power = general_.power,
                                                   .headId = general_.headId,
                                                   .headFrameId = general_.headFrameId,
                                                   .heroIds = general_.value1},
                                                  true);
}

// Unless a city has asked for them, to choose its governor.
static void showGenerals(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE& r) {
    // A refused request opens nothing. The 0 stands for no city and is never stored, because the
    // roster skips that step.
    if (passed(r.result)) mainScene().enterSiegelordCampMengjiangying(r.members, Siegelord_Camp_Mengjianying::Roster, 0);
}
static const SceneRows shown{showGenerals};
