/*
 * Draws a hero from his table row as a large figure, or as a picture when the row has no figure. A
 * uuid is first turned into a table id, so both ways of opening meet in setDataId. standalone_
 * decides whether the back button shows and is passed on when it is tapped; it must be set before
 * setDataId reads it.
 */
#include "Classes/GameMain/Heroes/Details/FightHeroInfo_showCard.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"

SCREEN(FightHeroInfo_showCard)

void showCardFigure(const HeroTableData& row, Node& figure, Sprite& picture) {
    // The figure is added as a child, so without this the earlier hero's would stay beneath the
    // new one.
    figure.removeAllChildren();
    if (row.showcaseFigure > 0) addFigure(figure, row.showcaseFigure);
    // The icon is loaded only when there is no figure, and the picture stays hidden if
    // initHeroIconWithID returns false.
    picture.setVisible(row.showcaseFigure <= 0 && initHeroIconWithID(picture, row.id));
}

void GameMainScene::enterFightHeroShowCardById(int heroId) {
    if (auto* s = pop<FightHeroInfo_showCard>(2)) {
        s->setDataId(heroId);
        s->setVisible(true);
    }
}

void FightHeroInfo_showCard::setData(int64_t uuid, bool standalone) {
    standalone_ = standalone;
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid)) setDataId(hero->info.itemId);
}

// As a dialog it has nowhere to go back to: a tap closes it.
void FightHeroInfo_showCard::setDataId(int heroId) {
    BackRoleBtn->setVisible(!standalone_);
    const HeroTableData* row = HeroTableData::getById(heroId);
    // For an unknown id the card keeps what it showed before; only the back button has been set by
    // then.
    if (!row) return;
    showCardFigure(*row, *NodeSpine, *HeroImg);
    cvInfo->setString(row->voiceActor);
    HeroName->setString(row->name);
}

void FightHeroInfo_showCard::goBack() { mainScene().enterFightHeroByVerticalSwitch(standalone_); }
