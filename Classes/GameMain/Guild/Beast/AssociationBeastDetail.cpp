// One beast of the guild: its three skills, and how far it is to its next star.
#include "Classes/GameMain/Guild/Beast/beasts.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "base/CountOn.h"

// A skill. The first one is a halo that grows with the star.
class AssociationBeastDetailInfo2 : public Screen<AssociationBeastDetailInfo2> {
public:
    void show(const SSTableData& beast, const SSStarTableData&, size_t skill);

private:
    BIND(Label, pvpskilldetail, pvpskillname)
    BIND(Sprite, pvpskillicon)
    BIND(Node, pvp, guanghuan)
};
SCREEN(AssociationBeastDetailInfo2)

// Pictures of the three beasts that no screen shows.
struct AssociationBeastDetailInfo1Chi : Screen<AssociationBeastDetailInfo1Chi> {};
SCREEN(AssociationBeastDetailInfo1Chi, "AssociationBeastDetailInfo1", "AssociationBeastDetailInfo1Chao",
       "AssociationBeastDetailInfo1Chi", "AssociationBeastDetailInfo1Qiong")

class AssociationBeastDetail : public Screen<AssociationBeastDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss, "close"); }
    void show(int type);

private:
    // The figures have to exist before show picks one of them by type.
    void loaded() override { figures.addFigures(); }

    // Names are listed by beast type and not by letter: type 0 goes with NameB and type 1 with
    // NameA. Sorting them would mislabel the beasts.
    OneOfBeasts figures{*this}, names{*this, "NameB", "NameA", "NameC"};
    BIND(NewScrollViewV2, List)
    BIND(Node, shenweitishi)
    BIND(Label, shenweiNum, atkNum, defNum, hpNum, speNum)
};
SCREEN(AssociationBeastDetail)

void GameMainScene::enterAssociationBeastDetail(int type) {
    if (auto* s = showLocked<AssociationBeastDetail>(1, 76)) s->show(type);
}

void AssociationBeastDetail::show(int type) {
    figures.show(type);
    names.show(type);
    // Written before the lookups, so the four values read as unknown even if show returns early.
    for (Label* secret : {&*atkNum, &*defNum, &*hpNum, &*speNum}) secret->setString("?");
    // Types count from 0 but rows from 1: type 2 reads row 3.
    const SSTableData* beast = SSTableData::getById(type + 1);
    const SSStarTableData* star = starOf(type);
    if (!beast || !star) return;
    // At the last star there is no further row, and the null pointer hides both the hint and its
    // number.
    const SSStarTableData* next = SSStarTableData::getById(star->id + 1);
    shenweitishi->setVisible(next);
    shenweiNum->setVisible(next);
    // With 500 needed for the next star and 320 gathered, this shows 180.
    if (next) shenweiNum->setString("%d", minus(next->exp, Role::self()->getSSExp()[size_t(type)]));
    // Binds the beast and its star, so that the list hands over just the number of the skill.
    const auto fill = [&](AssociationBeastDetailInfo2& row, size_t skill) { row.show(*beast, *star, skill); };
    fillList<AssociationBeastDetailInfo2>(*List, std::array<size_t, 3>{0, 1, 2}, fill);
}

void AssociationBeastDetailInfo2::show(const SSTableData& beast, const SSStarTableData& star, size_t skill) {
    // A list shorter than three yields an empty text instead of reading past its end.
    const auto at = [skill](const std::vector<std::string>& texts) { return skill < texts.size() ? texts[skill] : ""; };
    const std::string description = at(beast.skillDescriptions);
    pvpskillicon->initWithFile(at(beast.skillIcons));
    pvpskillname->setString(at(beast.skillNames));
    // The halo's text has a place for the bonus, which depends on the star. The other two are
    // shown as they stand.
    pvpskilldetail->setString(skill == 0 ? format(description, bonusOf(beast, star)) : description);
    guanghuan->setVisible(skill == 0);
    pvp->setVisible(skill != 0);
}
