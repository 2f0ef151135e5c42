// Summoning a beast of the guild: a cell for each grade, with its scroll, what is left of today, and what fighting it can bring.
#include "Classes/GameMain/Guild/Beast/beasts.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/CountOn.h"
#include "protocol/guildfight.h"

// Links the payment that call_handler asks for with the row of questions at the end of the file,
// so both have to use this one number.
constexpr ConsumeTipsType summonBeast = 29;

class AssociationBeastCallInfo : public Screen<AssociationBeastCallInfo> {
public:
    static void describe(Spec& s) { s.click("call_handler", &Self::call_handler, "Callbutton"); }
    void setData(const SSZhaohuanxiaohaoTableData&);

private:
    void showScroll();
    void call_handler();
    void confirmCallback();

    // Points at the row of the static table instead of copying it. The scroll display and both tap
    // handlers read through it, so setData has to come first.
    const SSZhaohuanxiaohaoTableData* row_ = nullptr;
    OneOfBeasts marks{*this};
    BIND(MenuItem, Callbutton)
    BIND(Sprite, heroheadimage1)
    BIND(Label, name, name1, Number01, Number03, scrollNotEnough)
    BIND(Node, kehecheng, DropNode)
};
SCREEN(AssociationBeastCallInfo)

class AssociationBeastCallLayer : public Screen<AssociationBeastCallLayer, PopLayerInterface> {
public:
    // A change of the role redraws the cells, since scrolls, pieces and level may differ. The
    // layer closes on beastSummoned, which the challenge page broadcasts when the server reports
    // success, and not on the tap itself.
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss)
            .hear(roleChanged, &Self::updateUI)
            .hear(roleValueChanged, &Self::updateUI)
            .hear(beastSummoned, &Self::dismiss);
    }
    void setData(int beastType) {
        beastType_ = beastType;
        updateUI();
    }

private:
    void updateUI();

    int beastType_ = 0;
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(AssociationBeastCallLayer)

void GameMainScene::enterAssociationShengshou_Zhaohuan(const FAMILY_SS_FIGHT_ASK_DATA_ITEM& beast) {
    if (auto* s = showLocked<AssociationBeastCallLayer>(1, 73)) s->setData(beast.type);
}

// ---- How it draws itself

void AssociationBeastCallLayer::updateUI() {
    // The old cells go first, because updateUI runs again with each change of the role and would
    // otherwise append a second set.
    scrollview->clearItem();
    for (const auto& [key, row] : SSZhaohuanxiaohaoTableData::dataMap)
        if (row->kind == beastType_) addCell<AssociationBeastCallInfo>(*scrollview).setData(*row);
    scrollview->align({});
}

void AssociationBeastCallInfo::setData(const SSZhaohuanxiaohaoTableData& row) {
    row_ = &row;
    const int limit = RoleAssist::getSSCallTimesLimit(row.kind, row.way);
    // Shows what is left against the limit: with a limit of 3 and one summoning made, the label
    // reads 2/3.
    Number03->setString("%d/%d", minus(limit, Role::self()->getCurrentSSZhaohuanTimes(row.kind, row.way)), limit);
    marks.show(row.kind);
    Callbutton->setEnabled(guilds::canSummon(row.kind, row.way));
    showScroll();

    const SSTableData* beast = firstWhere(&SSTableData::kind, row.kind);
    // The grade picks the hero from the beast's list. As unsigned, a negative grade becomes a huge
    // number and fails the same test as one past the end.
    const bool hasGrade = beast && unsigned(row.way) < beast->heroes.size();
    if (const ItemTableData* grade = hasGrade ? ItemTableData::getById(beast->heroes[size_t(row.way)]) : nullptr) {
        name->setString(grade->name);
        name->setColor(getItemColorByQuality(grade->quality));
    }
    // Integer division rounds the level down to its ten, as rewards are looked up by band: level
    // 47 gives 40.
    const int band = Role::self()->GetRoleValue(RV_LEVEL) / 10 * 10;
    if (const auto* gift = GiftBagTableData::getById(RoleAssist::getSSZhaohuanjiangli(row.kind, row.way, band)))
        fillNode(*DropNode, drops(gift->dropId), 0.8f);
}

void AssociationBeastCallInfo::showScroll() {
    const ItemTableData* scroll = ItemTableData::getById(row_->scrollItem);
    const bool enough = Role::self()->GetItemCountByItemId(row_->scrollItem) >= row_->scrollCount;
    const PieceTableData* piece = PieceTableData::getById(row_->pieceItem);
    // Counts the pieces still lacking for a scroll: 20 needed and 15 held give 5. Zero or less
    // means that there are enough pieces.
    const int missing = (piece ? piece->needed : 0) - Role::self()->GetItemCountByItemId(row_->pieceItem);
    scrollNotEnough->setString(textOf("EQUIP_SUIT_MAKE_SCROLL_NOT_ENOUTH", missing));
    // Too few scrolls lead to one of two hints: the number of lacking pieces, or kehecheng once
    // the pieces suffice. With enough scrolls both are hidden.
    scrollNotEnough->setVisible(!enough && missing > 0);
    kehecheng->setVisible(!enough && missing <= 0);

    initItemIconWithID(*heroheadimage1, row_->scrollItem);
    setGreyWithChildren(*heroheadimage1, !enough);
    Number01->setString(textOf("SS_CALL_ITEM_NUM_FORMAT", row_->scrollCount));
    name1->setString(scroll ? scroll->name : "");
    const Color grey{150, 150, 150};
    Number01->setColor(enough ? white : grey);
    name1->setColor(enough && scroll ? getItemColorByQuality(scroll->quality) : grey);
}

// ---- What each tap does

void AssociationBeastCallInfo::call_handler() {
    // Nothing is sent yet: the request goes out from confirmCallback. The price travels in data,
    // where fillQuestion reads it, and not in amount as for the cool down of a challenge.
    pay({.kind = summonBeast, .data = {row_->gold}}, {this, &Self::confirmCallback});
}

void AssociationBeastCallInfo::confirmCallback() {
    // The answer isn't handled in this file but in AssociationBeastChallengeLayer::summoned, which
    // shows the result and has this layer closed.
    request(STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_REQUEST{row_->kind, row_->way},
            {.wait = true, .once = true, .log = "SendData NCS_FAMILY_SS_FIGHT_ZHAOHUAN Error!"});
}

static void fillQuestion(ConsumeGroup& group, const Pay& question) {
    // A price of 0 hides the price, while the question itself is still asked.
    group.at("shengshouzhaohuanPrice").setVisible(question.data.number > 0);
    group.complete("shengshouzhaohuanYuanbao", question.data.number);
}
static const ConsumeKinds questions{{.kind = summonBeast, .group = "BeastQuestions.shengshouzhaohuan", .fill = fillQuestion}};
