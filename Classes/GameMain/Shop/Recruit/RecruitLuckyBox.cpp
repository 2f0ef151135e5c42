// The box that the third purple ten opens: the player chooses whose tokens he gets.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/recruit.h"

// One hero in the box's list. It keeps the number of its choice and hands that number to the
// callback on a tap; it doesn't mark itself, but waits for the screen to call mark on the whole
// list.
class RecruitLuckyBoxCCB : public Screen<RecruitLuckyBoxCCB> {
public:
    static void describe(Spec& s) { s.click("HeroBtnClick", &Self::HeroBtnSelector); }
    void setData(int choice, int heroId, const Callback<int>& chosen);
    // Called with the number now chosen. With choice_ 2, mark(2) shows the mark and turns this
    // entry's taps off, while mark(1) hides it and turns them on again.
    void mark(int choice) {
        select_mark->setVisible(choice == choice_);
        allowTaps(*this, choice != choice_);
    }

private:
    void HeroBtnSelector() { chosen_(choice_); }

    int choice_ = 0;
    Callback<int> chosen_;
    BIND(Node, select_mark, HeroImg)
    BIND(Sprite, quality)
    BIND(Label, HeroName)
};
SCREEN(RecruitLuckyBoxCCB)

class RecruitLuckyBox : public Screen<RecruitLuckyBox, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("acceptBtnSelector", &Self::acceptBtnSelector, "accept").click("closeBtnClick", &Self::dismiss, "closeBtn");
    }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackSelectHero(int choice);
    void acceptBtnSelector();

    int choice_ = 0;
    // Holds the same entries as the list, so that a choice can reach each of them to move the
    // mark. Both are cleared together in show.
    std::vector<Ref<RecruitLuckyBoxCCB>> entries_;
    Bound<NewScrollViewV2> list{*this, "ScrollView"};
    BIND(Node, NodeOK, unOpenTip)
    BIND(Label, PieceNum)
};
SCREEN(RecruitLuckyBox)

void GameMainScene::enterRecruitLuckyBoxLayer() {
    if (auto* s = pop<RecruitLuckyBox>(1)) {
        s->show();
        s->setVisible(true);
    }
}

void RecruitLuckyBoxCCB::setData(int choice, int heroId, const Callback<int>& chosen) {
    choice_ = choice;
    chosen_ = chosen;
    // The number and callback are stored before this lookup, so an entry whose hero isn't in the
    // table can still be chosen, though it gets no picture or name.
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return;
    if (Sprite* picture = Sprite::create(hero->picture)) HeroImg->addChild(picture);
    getHeroNToURByItemId(*quality, heroId);
    HeroName->setString(hero->name);
}

void RecruitLuckyBox::show() {
    NodeOK->setVisible(recruiting::luckyBoxWaits());
    unOpenTip->setVisible(!recruiting::luckyBoxWaits());
    entries_.clear();
    list->clearItem();
    const ZhaoxianTableData* row = ZhaoxianTableData::getById(recruiting::Purple);
    // The three columns belong together by index, so the shortest sets the count: 4 choices, 4
    // counts and 3 heroes give 3 entries. A missing row gives 0.
    const size_t count = row ? std::min({row->choices.size(), row->counts.size(), row->heroes.size()}) : 0;
    // Beyond this point each column has a first element, which the calls of front() below rely on.
    if (count == 0) return;
    for (size_t i = 0; i < count; ++i) {
        RecruitLuckyBoxCCB* entry = entries_.emplace_back(RecruitLuckyBoxCCB::createInstance()).get();
        entry->setData(row->choices[i], row->heroes[i], {this, &Self::menuCallbackSelectHero});
        list->addItem(entry);
    }
    list->alignItemsHorizontally(0);
    PieceNum->setString("%d", row->counts.front());
    // Chooses the first hero once the entries exist, so that the marks are right and choice_ holds
    // a number from the row before he can accept.
    menuCallbackSelectHero(row->choices.front());
}

void RecruitLuckyBox::menuCallbackSelectHero(int choice) {
    choice_ = choice;
    for (const auto& entry : entries_) entry->mark(choice);
}

void RecruitLuckyBox::acceptBtnSelector() {
    // Tavern::boxOpened takes the reply and shows what he got, so this screen closes without
    // waiting for it.
    request(STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX{choice_, 0},
            {.wait = true, .once = true, .log = "SendData STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX Error!"});
    dismiss();
}
