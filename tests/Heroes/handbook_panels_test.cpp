// The panels of the handbook.
#include "Classes/GameMain/Heroes/Handbook/panels.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "tests/Owning.h"

namespace {

// The table has no row for nobody, which makes it the id for the unknown hero.
constexpr int zhaoYun = 25001, nobody = 7;

class HandbookPanels : public Owning {
protected:
    // Puts a new panel high above the scene and returns it by reference, so a test can fill it
    // after it has been added.
    template<class Panel> static Panel& put() {
        Panel* panel = Panel::createInstance();
        mainScene().addChild(panel, 1000);
        return *panel;
    }
    // Read when the fixture is built, so the tables must be loaded by then.
    const HeroTableData& row = *HeroTableData::getById(zhaoYun);
};

}    // namespace

TEST_F(HandbookPanels, TellTheSkillsOfTheTable) {
    auto& panel = put<FamousHeroDetail7>();
    panel.setStaticData(zhaoYun);
    // An unknown id must change nothing: the texts checked below are still those of Zhao Yun.
    panel.setStaticData(nobody);
    EXPECT_EQ(play::shownText("pvpskillname"), "Seven In, Seven Out");
    EXPECT_EQ(play::shownText("pveskilldetail"), SkillTableData::getById(row.pveSkill)->description);
    EXPECT_EQ(play::shownText("inbornskillname"), "Iron Arm");
    // A percent sign left in the text would mean a placeholder that got no number.
    EXPECT_EQ(play::shownText("inbornskilldetail").find('%'), std::string::npos);
    look("FamousHeroDetail7");
}

TEST_F(HandbookPanels, AnOwnedHeroShowsHisDuelSkillAndNotThatOfBattles) {
    // This panel takes a Hero and not an id, so he has to be owned first.
    put<FamousHeroDetail2>().setData(*Role::self()->getHeroByUUID(own(zhaoYun)));
    EXPECT_EQ(play::shownText("pvpskillname"), "Seven In, Seven Out");
    EXPECT_EQ(play::shownText("pveskillname"), SkillTableData::getById(row.pveSkill)->name);
}

TEST_F(HandbookPanels, TellCardBondsAndVoice) {
    put<FamousHeroDetail3>().setData(zhaoYun);
    EXPECT_EQ(play::shownText("herodetail"), ItemTableData::getById(zhaoYun)->description);

    // Any bond serves here, since the panel must show the description of the one it is given.
    const RelationTableData* bond = RelationTableData::dataMap.begin()->second;
    put<FamousHeroDetail4>().initWithData(bond, 7);
    EXPECT_EQ(play::shownText("lbl_details04"), bond->description);
    EXPECT_FALSE(shown("lbl_details01"));

    put<FamousHeroDetail_showCard>().setDataByHeroId(zhaoYun);
    EXPECT_EQ(play::shownText("cvInfo"), row.voiceActor);
}
