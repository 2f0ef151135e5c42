// The pages that describe a hero, for lists and dialogs about him. Each is 548 wide, and stays as it was for a hero whom the bag
// or the table lacks. More rows for such a list: HeroTexts.h, AwakeningGifts.h, RelationRows.h.
#pragma once

#include "Classes/GameMain/Heroes/Details/AttributeSheet.h"
#include "Classes/GameMain/Heroes/Details/FourLabels.h"
#include "Classes/GameMain/kit/Heroes/HeroHeader.h"
#include "Classes/public/ItemRef.h"

#include <optional>

// His aptitude, and what each of his levels adds.
class FightHeroTip_ZZ : public Screen<FightHeroTip_ZZ> {
public:
    void setDataByUUID(int64_t uuid);
    void setDataById(int heroId);    // with all his variants

private:
    void show(int aptitude, const std::array<double, 4>& growth);

    BIND(Label, lblZZ)
    FourLabels growth_{*this, "lblAttack", "lblDefense", "lblHP", "lblSpeed"};
};

// One of the player's heroes, 450 high. Its back has all his values.
class FightHeroDetail1 : public Screen<FightHeroDetail1> {
public:
    static void describe(Spec&);
    void setData(int64_t uuid, bool storyShown);

private:
    void showProfile(const HeroTableData&);
    void turnTo(int back);
    void openStory();
    void openPainting();

    HeroRef hero_;
    HeroHeader header_{*this, "IMGFly"};
    BIND(FightHeroTip_ZZ, Tip_ZZBtn)
    BIND(AttributeSheet, sheet)
    BIND(Node, NodeNormal, NodeAttr, HeroStory)
    BIND(Label, lblLv, lblEXP, heroattack, herodefand, herohp, herospeed, heropro, birthday, height, blood, sign, like)
};

// A hero of the table, 400 high.
class FightHeroDetail2 : public Screen<FightHeroDetail2> {
public:
    void setStaticData(int heroId);

private:
    HeroPortrait portrait_{*this};
    BIND(FightHeroTip_ZZ, Tip_ZZBtn)
    BIND(Label, lbltype)
    FourLabels values_{*this, "heroattack", "herodefand", "herohp", "herospeed"};
};

// His five skills, of which one is explained, 260 high.
class FightHeroDetail3 : public Screen<FightHeroDetail3> {
public:
    enum FIGHT_SKILL_TYPE { InBattles, InDuels, FirstInnate, OfJob, SecondInnate, skills };

    static void describe(Spec&);
    void setData(int64_t uuid);
    void setDataLocked(int heroId);    // of the table
    void setDataByType(int type);

private:
    void show(int heroId, int awakening);

    int heroId_ = 0, awakening_ = 0;    // 0: the player doesn't own him
    BoundList<Node> button_{*this, "skill%dbtn", 1, skills}, chosen_{*this, "skill%d_select", 1, skills};
    BoundList<Node> typeMark_{*this, "SkillType%d", 1, 4};
    Bound<Sprite> icon_[skills]{{*this, "pveskillicon"},
                                {*this, "pvpskillicon"},
                                {*this, "inbornskillicon"},
                                {*this, "skill4icon"},
                                {*this, "inbornskillicon2"}};
    BIND(Label, skillname, skilldetail)
};

// One of them. Awakening may have brought another for battles or duels; 0: he hasn't awakened.
struct ShownSkill {
    std::string icon, name, description;
};
std::optional<ShownSkill> heroSkill(int heroId, int type, int awakening = 0);

// What he has gathered within his level, and what that takes in all. Of the highest level, which takes nothing, he has all.
std::pair<int64_t, int64_t> expWithinLevel(const Hero&);
std::string expText(int level, int64_t gained, int64_t needed);
