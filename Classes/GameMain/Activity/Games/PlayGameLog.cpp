// Past guessing games, which the server may tell about, and the rules of the game.
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"

struct PlayGameHelp : Help<PlayGameHelp> {};
SCREEN(PlayGameHelp)

void GameMainScene::enterCaiQuanHelp() {
    if (auto* s = pop<PlayGameHelp>(1, 33)) s->setVisible(true);
}

class PlayGameLogInfo : public Screen<PlayGameLogInfo> {
public:
    // Works for a cell of any past game: what it needs is in the log entry, save the name, which
    // comes from the tables.
    void setData(const CaiQuanLog& game) {
        constexpr int bestStreak = 5;
        logTime->setString(dateText("%d/%d", game.time, DateFrom::Month));
        // A streak of 0 is a lost game and gets the text for defeat; from 1 on the number goes
        // into the streak text.
        liansheng->setString(game.winStreak ? textOf("CAIQUAN_LIANSHENG", game.winStreak) : textOf("CAIQUAN_SHIBAI"));
        const CaiQuanXiaoHaoTableData* opponent = CaiQuanXiaoHaoTableData::getById(game.opponentId);
        // Two steps lead to the name, from opponent to hero and from hero to name. If either row
        // is missing, the label keeps what it had.
        if (const HeroTableData* hero = opponent ? HeroTableData::getById(opponent->hero) : nullptr)
            HeroName->setString(hero->name);
        wuhunNum->setString("%d", game.souls);
        // Hidden at a streak of exactly 5, shown at 0 to 4.
        he->setVisible(game.winStreak != bestStreak);
    }

private:
    BIND(Label, HeroName, liansheng, logTime, wuhunNum)
    BIND(Node, he)
};
SCREEN(PlayGameLogInfo)

class PlayGameLog : public Screen<PlayGameLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn"); }
    // The games come by value, so turning them round leaves the stored log in its order. The entry
    // that was last is then the first in the list.
    void setLogInfo(std::vector<CaiQuanLog> games) {
        std::ranges::reverse(games);
        fillList<PlayGameLogInfo>(*svLog, games, &PlayGameLogInfo::setData);
    }

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, svLog)
};
SCREEN(PlayGameLog)

void GameMainScene::enterCaiQuanLog() {
    if (auto* s = pop<PlayGameLog>(2, 34)) {
        // Reads what logCame() in guessing.cpp stored, so the log must have been stored before
        // this opens.
        s->setLogInfo(role<RoleGameEvents>().guessGameLog.entries);
        s->setVisible(true);
    }
}
