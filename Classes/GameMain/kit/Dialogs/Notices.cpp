// Small notices: play time and teams to be set, tips out of a table, too little silver, and the call to log in again.
#include "Classes/GameMain/kit/Dialogs/mall.h"

#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/messages/kit.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/Machine.h"
#include "protocol/profile.h"
#include "stage/Director.h"

// ---- A notice above everything, which both of its buttons end

class CommonConsumeTip1 : public Screen<CommonConsumeTip1> {
public:
    // The kind arrives as a plain int, and enterCommonConsumeTips1 takes the first and last names
    // as its bounds. The values must therefore stay without gaps, and a kind added at the end
    // needs the upper bound moved.
    enum Kind { PlayTimeLong = 1, PlayTimeOver, FastSale, MeleeDefence, ChampionshipTeam };
    static void describe(Spec& s) { s.click("CheckBtn", &Self::confirm).click("closeBtn", &Self::close).modal(-998); }
    void setData(Kind, const std::string& heroNames);

private:
    void confirm();
    void close();

    Kind kind_ = PlayTimeLong;
    BIND(Node, tishi1, tishi2, fastSell, NodePeak)
    BIND(Label, lblHeroList)
};
SCREEN(CommonConsumeTip1)

void GameMainScene::enterCommonConsumeTips1(int kind, Node* parent, const std::string& heroNames) {
    constexpr int aboveAll = 2147483645, tag = 9101;
    StringManager::PopStringOnceEnd();
    // 0 or 6, for example, show nothing and only forget the play time notice.
    if (kind < CommonConsumeTip1::PlayTimeLong || kind > CommonConsumeTip1::ChampionshipTeam) {    // it may come from a file
        forgetPlayTimeNotice();
        return;
    }
    if (!parent) parent = stage::director().running();
    if (!parent) {
        logError("scene", "m_pCommonConsumeTips1=%d, pScene=%d", 1, 0);
        return;
    }
    auto* notice = CommonConsumeTip1::createInstance();
    notice->setData(CommonConsumeTip1::Kind(kind), heroNames);
    // The tag keeps it to one notice for each parent: a new one takes the place of the old. One
    // that hangs on another parent isn't touched.
    parent->removeChildByTag(tag);
    parent->addChild(notice, aboveAll, tag);
}

void CommonConsumeTip1::setData(Kind kind, const std::string& heroNames) {
    kind_ = kind;
    tishi1->setVisible(kind == PlayTimeLong);
    tishi2->setVisible(kind == PlayTimeOver);
    fastSell->setVisible(kind == FastSale);
    // Both kinds share this node; they differ only in the page that close opens.
    NodePeak->setVisible(kind == MeleeDefence || kind == ChampionshipTeam);
    lblHeroList->setString(heroNames);
}

// Goes on through close, so that OK also does what the other button does. Only the fast sale has
// something of its own to send first.
void CommonConsumeTip1::confirm() {
    if (kind_ == FastSale) calls::sendFastSale();
    close();
}

// The two team kinds open their page even when the notice is merely closed, and the play time
// kinds forget their notice. The removal comes last because it may destroy this object, and kind_
// is needed before it.
void CommonConsumeTip1::close() {
    if (kind_ == MeleeDefence) mainScene().enterPvpRandomFightDefindLayer();
    else if (kind_ == ChampionshipTeam) mainScene().enterPvpTopUpdataTeam();
    else if (kind_ != FastSale) forgetPlayTimeNotice();
    removeFromParent();
}

// ---- A tip whose text stands in a table

class CommonConsumeTip_new : public Screen<CommonConsumeTip_new, PopLayerInterface> {
public:
    // The second and fourth buttons share one handler, as showByType never shows both.
    static void describe(Spec& s) {
        s.click("OnBtn1Click", &Self::close).click("OnCloseBtnClick", &Self::close);
        s.click("OnBtn2Click", &Self::confirm).click("OnBtn4Click", &Self::confirm);
    }
    void showByType(CommTipType, int value);

private:
    static constexpr CommTipType monthCard = 1, unlockHead = 3, rechargeMore = 4, question = 6;
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }
    void confirm();
    std::optional<std::string> text() const;

    CommTipType type_;
    int value_ = 0;
    BIND(Label, tipsInfo_txt)
    BIND(Node, btn2_node, btn4_node)
};
SCREEN(CommonConsumeTip_new)

void GameMainScene::enterCommonConsumeTip_new(CommTipType type, int layer, int value) {
    // Only 1 means the first pop layer; any other number means the second.
    if (auto* s = pop<CommonConsumeTip_new>(layer == 1 ? 1 : 2)) {
        s->showByType(type, value);
        s->setVisible(true);
    }
}

// Gives nothing when the table has no row, when the type is none of the four, or when the hero to
// unlock is unknown. showByType then leaves the text empty and hides both buttons, so that only
// closing remains.
std::optional<std::string> CommonConsumeTip_new::text() const {
    const CommTipTableData* row = CommTipTableData::getById(int(type_));
    if (!row) return {};
    if (type_ == monthCard || type_ == question) return row->text;
    if (type_ == rechargeMore) return format(row->text, value_);
    // For every other type `hero` stays null, which is how an unknown type ends without a text.
    const HeroTableData* hero = type_ == unlockHead ? HeroTableData::getById(value_) : nullptr;
    if (!hero) return {};
    // Rarity 6 reads "UR" and 5 "SSSR"; anything else counts as "SSR".
    const char* rarity = hero->rarity == 6 ? "UR" : hero->rarity == 5 ? "SSSR" : "SSR";
    return format(row->text, textOr("RARITY_AND_HERO", "%s%s", rarity, hero->name));
}

void CommonConsumeTip_new::showByType(CommTipType type, int value) {
    type_ = type;
    value_ = value;
    const auto words = text();
    tipsInfo_txt->setString(words.value_or(""));
    // `words` counts as true when there is a text, even an empty one. Type 4 shows the fourth
    // button, the other known types the second.
    btn2_node->setVisible(words && type != rechargeMore);
    btn4_node->setVisible(words && type == rechargeMore);
}

// The two types that lead to the mall don't dismiss the tip here; the others close it.
void CommonConsumeTip_new::confirm() {
    if (type_ == monthCard) openMall(MallTab::Cards);
    else if (type_ == rechargeMore) openMall(MallTab::Recharge);
    else dismiss();
    // For this type value_ is the id of the hero, the same that text looked up. The request goes
    // out after the tip has been dismissed.
    if (type_ == unlockHead) request(STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST{value_});
}

// ---- Too little silver

class CommGoldTip : public Screen<CommGoldTip, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CheckBtn", &Self::levy, "Check").click("closeBtn", &Self::close); }

private:
    void loaded() override { setOperatorState(); }
    // Opens the levy without dismissing this tip itself.
    void levy() { mainScene().enterCollectLayer(true); }
    void close() { dismiss(); }
};
SCREEN(CommGoldTip)

void GameMainScene::enterCommGoldTip() {
    if (auto* s = pop<CommGoldTip>(overOthers, -2)) s->setVisible(true);
}

// ---- The login has run out

class GameEnterTip : public Screen<GameEnterTip, PopLayerInterface> {
public:
    // OK is the only button with a handler, so the dialog has no way to decline.
    static void describe(Spec& s) { s.click("OkButtonClick", &Self::confirm, "OKButton"); }

private:
    void loaded() override { setOperatorState(); }
    void confirm() { mainScene().reloginConfirm(); }
};
SCREEN(GameEnterTip)

void GameMainScene::enterReLoginLayer() {
    if (auto* s = pop<GameEnterTip>(1, 93)) s->setVisible(true);
}
