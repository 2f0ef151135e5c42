// The hall of those who have held the demon god's seat.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Results/Medals.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/DialogState.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/Page.h"
#include "protocol/demongod.h"

namespace {

// What both kinds of rows have in common. The derived rows call showPlayer first and then add the
// rank in their own way, as medals or as a number.
class HallRow : public NodeNameLayer, public ScreenCore {
public:
    // Rows have nothing to click and hear no replies.
    static void describe(Spec&) {}

protected:
    void showPlayer(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA&);

private:
    BIND(Node, selfNode, NodeTitle)
    BIND(Label, name, namejuntuan, level, lingzhuCount, chenghaoCount)
    BIND(Sprite, playericon)
};

}    // namespace

// The first three have medals.
class MonsterPalaceInfo1 : public Screen<MonsterPalaceInfo1, HallRow> {
public:
    void setData(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA&);

private:
    Medals medals_{*this};
};
SCREEN(MonsterPalaceInfo1)

class MonsterPalaceInfo2 : public Screen<MonsterPalaceInfo2, HallRow> {
public:
    void setData(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA&);

private:
    BIND(Label, pvprank)
};
SCREEN(MonsterPalaceInfo2)

class MonsterPalaceLayer : public Screen<MonsterPalaceLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("backBtnClick", &Self::close, "backBtn").reply(&Self::arrived); }
    void show();

private:
    void loaded() override;
    void close() { dismiss(); }
    void arrived(const STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA&);

    // Bound by hand: not is a reserved word of C++ and can't name a member, which BIND would need.
    Bound<Node> empty_{*this, "not"};
    BIND(NewScrollViewV2, rankList)
};
SCREEN(MonsterPalaceLayer)

void GameMainScene::enterMonsterPalace() {
    // The page is filled through show each time, so every visit asks the server afresh.
    if (auto* s = pop<MonsterPalaceLayer>(1)) {
        s->setVisible(true);
        s->show();
        setDialogState(*s, Page::DemonPalace);
    }
}

void MonsterPalaceLayer::loaded() {
    setOperatorState();
    // Hidden until a reply has come, so that the hall isn't called empty while the question is
    // still on its way.
    empty_->setVisible(false);
}

void MonsterPalaceLayer::show() {
    request(STRUCT_NC_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA{},
            {.wait = true, .log = "SendData NCS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA Error!"});
}

void MonsterPalaceLayer::arrived(const STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA& r) {
    // The rows of an earlier reply may still be there, and without this they would be doubled.
    rankList->clearItem();
    empty_->setVisible(r.entries.empty());
    // addRanked picks the type of the row by the rank. The two setData methods aren't virtual and
    // share no base method, hence the generic lambda, which is compiled once for each type.
    for (const auto& entry : r.entries)
        addRanked<MonsterPalaceInfo1, MonsterPalaceInfo2>(*rankList, entry.rank, [&](auto& row) { row.setData(entry); });
    // Comes after the loop, as the positions depend on all the rows.
    rankList->alignItemsVertically(0);
}

// ---- Rows

void HallRow::showPlayer(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA& entry) {
    // Marks the player's own row. It is set for both cases, so the layout's default doesn't
    // matter.
    selfNode->setVisible(entry.roleId == Role::self()->roleId);
    name->setString(entry.name);
    namejuntuan->setString(entry.guildName);
    showHeadById(*playericon, entry.headId, entry.headFrameId);
    showTitleById(*NodeTitle, entry.titleId);
    level->setString("%d", entry.level);
    lingzhuCount->setString("%d", entry.kingCount);
    chenghaoCount->setString("%d", entry.titleCount);
}

void MonsterPalaceInfo1::setData(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA& entry) {
    showPlayer(entry);
    // The rank is shown by medals alone here; this kind of row has no label for it.
    medals_.show(entry.rank);
}

void MonsterPalaceInfo2::setData(const ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA& entry) {
    showPlayer(entry);
    pvprank->setString("%d", entry.rank);
}
