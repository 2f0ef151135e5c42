// All cities in a list, ten to a page, under tabs by who holds them.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

using City = CFamilyCityFightCityInfo;

class Siegelord_Bigmap_ChengchiInfoCCB : public Screen<Siegelord_Bigmap_ChengchiInfoCCB> {
public:
    static void describe(Spec& s) { s.click("InfoBtn", &Self::InfoBtn, "Button1"); }
    void show(const City&);

private:
    void InfoBtn();

    int city_ = 0;
    BIND(Sprite, Icon)
    BIND(Label, Juntuan, chengwei)
    BIND(Node, didui, zhanling, zhongli, xuanzhan)
};
SCREEN(Siegelord_Bigmap_ChengchiInfoCCB)

class Siegelord_Bigmap_ChengchiInfo : public Screen<Siegelord_Bigmap_ChengchiInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.clickEach("Click%d", 1, 5, &Self::choose)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .click("closeBtnClick", &Self::dismiss, "closeBtn")
            .hear(declaredByAnother, &Self::refresh);
    }
    void show(const std::vector<City>&);

private:
    // The values are used as indexes into chosen_ and choices_, and choose derives them from
    // button numbers, so their order must match the five numbered buttons of the layout.
    enum Tab { All, Own, Foreign, Free, Target };

    // Set as soon as the screen is loaded, so it already holds when show first fills the list.
    void loaded() override { m_bPopAction = false; }
    void refresh();
    std::vector<City> citiesOf(int tab) const;
    void choose(int number);
    void turn(int by);

    // A copy of the whole list. Tabs and pages only filter it, so changing them asks nothing of
    // the server.
    std::vector<City> cities_;
    int tab_ = All;
    Pages pages_;
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
    BIND(NewScrollViewV2, list)
    BoundList<Node> chosen_{*this, "Selected%d", 1, 5};
    BoundList<MenuItem> choices_{*this, "choice%d", 1, 5};
};
SCREEN(Siegelord_Bigmap_ChengchiInfo)

void GameMainScene::enterSiegelord_Bigmap_ChengchiInfo(const std::vector<City>& cities) {
    // If the screen is not opened, showLocked gives null and the cities are simply dropped.
    if (auto* s = showLocked<Siegelord_Bigmap_ChengchiInfo>(1, 1104)) s->show(cities);
}

// ---- How it draws itself

void Siegelord_Bigmap_ChengchiInfo::show(const std::vector<City>& cities) {
    cities_ = cities;
    refresh();
}

// The guild's target has a tab of its own, and stands in no other.
std::vector<City> Siegelord_Bigmap_ChengchiInfo::citiesOf(int tab) const {
    // For All, the three calls of add run one after another, so own cities come first, then those
    // of other guilds, then unheld ones. Within each group the order of cities_ is kept.
    std::vector<City> found;
    const auto add = [&](int owner) {
        for (const City& city : cities_)
            if (city.cityId != war().cityFightDeclaredCityId && city.ownerState == owner) found.push_back(city);
    };
    if (tab == All || tab == Own) add(citywar::OwnGuild);
    if (tab == All || tab == Foreign) add(citywar::OtherGuild);
    if (tab == All || tab == Free) add(citywar::Nobody);
    if (tab == Target)
        std::ranges::copy_if(cities_, std::back_inserter(found),
                             [](const City& city) { return city.cityId == war().cityFightDeclaredCityId; });
    return found;
}

// Also runs when declaredByAnother is heard, because a newly declared target moves a city from its
// owner's tab to Target. It redraws the current tab and page and resets neither.
void Siegelord_Bigmap_ChengchiInfo::refresh() {
    for (int i = 0; i < chosen_.size(); ++i) chosen_[i]->setVisible(i == tab_);
    showChoice(choices_, tab_);
    const std::vector<City> all = citiesOf(tab_);
    Page->setString(pages_.text(all.size()));
    showArrows(pages_, all.size(), *PageUp, *PageDown);
    // The range runs from first up to, but not including, end, both worked out from this tab's own
    // count. With 23 cities the third page starts at 20 and holds 23 - 20 = 3 rows. subspan checks
    // no bounds, so both values must lie within the list.
    const size_t from = pages_.first(all.size());
    fillList<Siegelord_Bigmap_ChengchiInfoCCB>(*list, std::span(all).subspan(from, pages_.end(all.size()) - from),
                                               &Siegelord_Bigmap_ChengchiInfoCCB::show);
}

void Siegelord_Bigmap_ChengchiInfoCCB::show(const City& city) {
    // Kept before the table lookup, so InfoBtn has the id even when the city has no row and
    // nothing is drawn.
    city_ = city.cityId;
    const auto* row = CityFightCityTableData::getById(city_);
    if (!row) return;
    if (!row->picture.empty()) Icon->initWithFile(row->picture);
    Juntuan->setString(guildOn(city.serverName, city.guildName));
    // Being the target outranks the owner state, so at most one of the four marks below is
    // visible.
    const bool target = city_ == war().cityFightDeclaredCityId;
    xuanzhan->setVisible(target);
    didui->setVisible(!target && city.ownerState == citywar::OtherGuild);
    zhanling->setVisible(!target && city.ownerState == citywar::OwnGuild);
    zhongli->setVisible(!target && city.ownerState == citywar::Nobody);
    // titleOf is asked only for levels from 1 to greatCity; other levels get an empty title.
    chengwei->setString(row->level >= 1 && row->level <= citywar::greatCity ? titleOf(*row) : "");
}

// ---- What each tap does

void Siegelord_Bigmap_ChengchiInfoCCB::InfoBtn() {
    // Copied to a local first, because closing the list can free this row and city_ with it, and
    // the id is still needed for the broadcast.
    const int city = city_;
    closeIfShown<Siegelord_Bigmap_ChengchiInfo>();
    broadcast(warCitySought, city);
}

void Siegelord_Bigmap_ChengchiInfo::choose(int number) {
    // Buttons count from 1 and tabs from 0: button 3 gives tab 2, which is Foreign.
    tab_ = number - 1;
    // Must come before refresh, which reads the range of rows from pages_.
    pages_.open(*list);
    refresh();
}

void Siegelord_Bigmap_ChengchiInfo::turn(int by) {
    // The limit is the size of the filtered tab, not of cities_. Nothing is redrawn when turn
    // reports false.
    if (pages_.turn(*list, by, citiesOf(tab_).size())) refresh();
}
