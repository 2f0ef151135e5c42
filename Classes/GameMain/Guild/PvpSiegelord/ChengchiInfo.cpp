// All cities in a list, ten to a page, under tabs by who holds them.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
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
            .click("PageUpClick", &Self::PageUpClick, "PageUp")
            .click("PageDownClick", &Self::PageDownClick, "PageDown")
            .click("closeBtnClick", &Self::dismiss, "closeBtn")
            .hear(declaredByAnother, &Self::countAll);
    }
    void show(const std::vector<City>&);

private:
    enum Tab { All, Own, Foreign, Free, Target };

    void loaded() override { m_bPopAction = false; }
    void countAll();
    void refresh();
    std::vector<City> citiesOf(int tab) const;
    void choose(int number);
    void PageUpClick();
    void PageDownClick();

    std::vector<City> cities_;
    int tab_ = All, page_ = 0, pages_ = 0;
    BIND(Label, Page)
    BIND(NewScrollViewV2, list)
    BoundList<Node> chosen_{*this, "Selected%d", 1, 5};
};
SCREEN(Siegelord_Bigmap_ChengchiInfo)

void GameMainScene::enterSiegelord_Bigmap_ChengchiInfo(const std::vector<City>& cities) {
    if (auto* s = showLocked<Siegelord_Bigmap_ChengchiInfo>(1, 1104)) s->show(cities);
}

constexpr int perPage = 10;
static int pagesFor(size_t count) { return (int(count) + perPage - 1) / perPage; }

// ---- How it draws itself

void Siegelord_Bigmap_ChengchiInfo::show(const std::vector<City>& cities) {
    cities_ = cities;
    countAll();
}

void Siegelord_Bigmap_ChengchiInfo::countAll() {
    pages_ = pagesFor(cities_.size());
    refresh();
}

// The guild's target has a tab of its own, and stands in no other.
std::vector<City> Siegelord_Bigmap_ChengchiInfo::citiesOf(int tab) const {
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

void Siegelord_Bigmap_ChengchiInfo::refresh() {
    for (int i = 0; i < chosen_.size(); ++i) chosen_[i]->setVisible(i == tab_);
    Page->setString("%d/%d", page_ + 1, std::max(pages_, 1));
    const std::vector<City> all = citiesOf(tab_);
    const size_t from = std::min(size_t(std::max(page_, 0) * perPage), all.size());
    fillList<Siegelord_Bigmap_ChengchiInfoCCB>(*list, std::span(all).subspan(from, std::min(all.size() - from, size_t(perPage))),
                                               &Siegelord_Bigmap_ChengchiInfoCCB::show, {.keepPos = false});
}

void Siegelord_Bigmap_ChengchiInfoCCB::show(const City& city) {
    city_ = city.cityId;
    const auto* row = CityFightCityTableData::getById(city_);
    if (!row) return;
    if (!row->picture.empty()) Icon->initWithFile(row->picture);
    Juntuan->setString(guildOn(city.serverName, city.guildName));
    const bool target = city_ == war().cityFightDeclaredCityId;
    xuanzhan->setVisible(target);
    didui->setVisible(!target && city.ownerState == citywar::OtherGuild);
    zhanling->setVisible(!target && city.ownerState == citywar::OwnGuild);
    zhongli->setVisible(!target && city.ownerState == citywar::Nobody);
    chengwei->setString(row->level >= 1 && row->level <= citywar::greatCity ? titleOf(*row) : "");
}

// ---- What each tap does

void Siegelord_Bigmap_ChengchiInfoCCB::InfoBtn() {
    const int city = city_;
    closeIfShown<Siegelord_Bigmap_ChengchiInfo>();
    broadcast(warCitySought, city);
}

void Siegelord_Bigmap_ChengchiInfo::choose(int number) {
    if (tab_ == number - 1) return;
    tab_ = number - 1;
    page_ = 0;
    pages_ = pagesFor(tab_ == All ? cities_.size() : citiesOf(tab_).size());
    refresh();
}

void Siegelord_Bigmap_ChengchiInfo::PageUpClick() {
    if (--page_ < 0) page_ = 0;
    else refresh();
}

void Siegelord_Bigmap_ChengchiInfo::PageDownClick() {
    if (++page_ >= pages_) page_ = pages_ - 1;
    else refresh();
}
