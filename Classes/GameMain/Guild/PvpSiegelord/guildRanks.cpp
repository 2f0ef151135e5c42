// The ranking of all guilds in the war for cities, and what its places bring.
#include "Classes/GameMain/Guild/PvpSiegelord/bids.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

using Ranking = STRUCT_NCS_FAMILY_CITY_FIGHT_GET_FAMILY_RANK_RESPONSE;

// Draws the ranking of guilds one page at a time, with the player's own guild above it, and opens
// the preview of rewards. A reply that passed is kept whole, and each turn of the page rebuilds
// the rows from that copy without asking the server again. Rows come in two types, chosen by
// place, and the bar for turning pages is added anew with them.
class Siegelord_Bigmap_JuntuanList : public Screen<Siegelord_Bigmap_JuntuanList, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("jinxingxuanzhanBtn", &Self::jinxingxuanzhanBtn, "jinxingxuanzhan");
    }
    void setData(const Ranking&);

private:
    void turn(int by);
    void refresh();
    void jinxingxuanzhanBtn() { mainScene().enterGiftPreview(); }

    Ranking ranking_;
    Pages pages_;
    BIND(NewScrollViewV2, list)
    BIND(Label, AssociationRank, lv)
};
SCREEN(Siegelord_Bigmap_JuntuanList)

// ---- Older rows, which no screen shows

class Siegelord_Bigmap_JuntuanListInfo1 : public Screen<Siegelord_Bigmap_JuntuanListInfo1> {
public:
    // Here the place goes to the medals and not to a label, and the flag is drawn from the guild's
    // word and experience.
    void setData(int place, const CityFightFamilyRank& guild) {
        medals_.show(place);
        daqu->setString(guild.serverName);
        name->setString(guild.guildName);
        flag->show(guild.flagWord, guild.guildExp);
        activeNum->setString("%d", guild.activity);
        ATKNum->setString("%d", guild.attack);
    }

private:
    Medals medals_{*this};
    BIND(Label, daqu, name, activeNum, ATKNum)
    BIND(GuildFlag, flag)
};
SCREEN(Siegelord_Bigmap_JuntuanListInfo1)

class Siegelord_Bigmap_JuntuanListInfo2 : public Screen<Siegelord_Bigmap_JuntuanListInfo2> {
public:
    void setData(int place, const CityFightFamilyRank& guild, bool own) {
        AssociationRank->setString("%d", place);
        daqu->setString(guild.serverName);
        AssociationName->setString(guild.guildName);
        activeNum->setString("%d", guild.activity);
        ATKNum->setString("%d", guild.attack);
        // Exactly one of the two nodes is visible, so the own guild stands out from the others.
        selfNode->setVisible(own);
        otherNode->setVisible(!own);
    }

private:
    BIND(Label, AssociationRank, daqu, AssociationName, activeNum, ATKNum)
    BIND(Node, selfNode, otherNode)
};
SCREEN(Siegelord_Bigmap_JuntuanListInfo2)

// ---- The preview of the rewards: its layout has all of it

class Siegelord_Bigmap_GiftPreviewWord : public Screen<Siegelord_Bigmap_GiftPreviewWord> {
    BIND(Label, type)
};
SCREEN(Siegelord_Bigmap_GiftPreviewWord)

class Siegelord_Bigmap_GiftPreview : public Screen<Siegelord_Bigmap_GiftPreview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
};
SCREEN(Siegelord_Bigmap_GiftPreview)

void GameMainScene::enterSiegelordFamilyRank(const Ranking& reply) {
    if (auto* s = showLocked<Siegelord_Bigmap_JuntuanList>(1, 1131)) s->setData(reply);
}
// Nothing is filled in afterwards, so the result of opening can be ignored.
void GameMainScene::enterGiftPreview() { showLocked<Siegelord_Bigmap_GiftPreview>(2); }

void Siegelord_Bigmap_JuntuanList::setData(const Ranking& reply) {
    // Stored before refresh, which reads the guilds from here and not from the reply.
    ranking_ = reply;
    lv->setString("%d", reply.own.activity);
    // A guild outside the ranking has no number to show, so a text for that case is handed along.
    AssociationRank->setString(rankText(reply.ownRank, "MASTER_FLAG_NORANK"));
    pages_.open(*list);
    refresh();
}

void Siegelord_Bigmap_JuntuanList::turn(int by) {
    if (pages_.turn(*list, by, ranking_.guilds.size())) refresh();
}

void Siegelord_Bigmap_JuntuanList::refresh() {
    const size_t all = ranking_.guilds.size();
    list->clearItem();
    for (size_t i = pages_.first(all); i < pages_.end(all); ++i) {
        // Places count through the whole ranking and not from the top of the page: index 10 is
        // place 11, on whatever page it stands. The guilds must therefore arrive sorted, as
        // nothing here sorts them.
        const int place = int(i) + 1;
        // The lambda takes its row as auto because the two row types share no interface here. Both
        // need a setData that accepts a place and a guild.
        addRanked<Siegelord_Bigmap_CityInfoCCB1, Siegelord_Bigmap_CityInfoCCB2>(
            *list, place, [&](auto& row) { row.setData(place, ranking_.guilds[i]); });
    }
    // Clearing the list has emptied it, so the bar is made again on each refresh, after the rows
    // and before they are aligned.
    addPageBar(*list, pages_, all, {this, &Self::turn});
    list->align({});
}

static void showRanking(const Ranking& r) {
    // After an error the ranking stays closed and no half-filled list appears.
    if (passed(r.result)) mainScene().enterSiegelordFamilyRank(r);
}
static const SceneRows shown{showRanking};
