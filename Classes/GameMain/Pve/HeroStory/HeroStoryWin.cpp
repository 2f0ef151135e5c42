// A hero of the stories is beaten: who did most of it, and the booty. And the help pages of the stories.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MallRules.h"

// Shows the end of a won story fight: the best hero, marks for double pay and for the weapon card,
// and the booty. The static table names makeWin as the maker for this kind of result; it creates
// the screen and fills it from the DuelResult, and the button then leaves through the callback
// that came with that result. Below it, one template opens the three help pages, whose classes add
// nothing of their own to Help.
class HeroStoryWin : public Screen<HeroStoryWin> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }
    void setData(const DuelResult&);

private:
    void SetItems(const std::vector<FightBooties>&);
    // The callback is moved out before it is called, so the screen no longer holds it. It runs
    // from a temporary, which stays alive even if leaving destroys this screen.
    void menuCallbackOk() { std::exchange(leave_, {})(backFromDuel); }

    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Node, mark_double, month_node)
    BoundList<Node> NodeItem{*this, "NodeItem%d", 0, 2};
    BoundList<Sprite> imgItem{*this, "imgItem%dBg", 0, 2};
    BoundList<Label> ItemName{*this, "ItemName%d", 0, 2}, ItemNum{*this, "ItemNum%d", 0, 2};
};
SCREEN(HeroStoryWin)

void HeroStoryWin::setData(const DuelResult& result) {
    // Copied, since the result is only borrowed for this call and the button is pressed later.
    leave_ = result.leave;
    bestHero->setUIData(result.bestHero);
    // Asks about the hero last written to heroStoryId by the page of stories; the result itself
    // isn't asked which hero it was.
    mark_double->setVisible(stories::paysDouble(role<RoleBosses>().heroStoryId));
    month_node->setVisible(mall::weaponCardDaysLeft() > 0);
    SetItems(result.fight.booties);
}

// The first stands in the middle.
void HeroStoryWin::SetItems(const std::vector<FightBooties>& booties) {
    std::vector<RewardSlot> slots;
    // The order of the slots decides who goes where, as items are matched to them in turn. The
    // first booty goes to NodeItem1, the second to NodeItem0, the third to NodeItem2.
    for (const int i : {1, 0, 2})
        slots.push_back(
            {.holder = NodeItem[i].get(), .icon = imgItem[i].get(), .count = ItemNum[i].get(), .name = ItemName[i].get()});
    std::vector<RewardItem> items;
    for (const FightBooties& b : booties) items.push_back({.kind = b.kind, .id = b.itemId, .count = b.count});
    // There are three slots but as many items as booties, so the two lists can differ in length.
    showRewards(slots, items);
}

static Node* makeWin(const DuelResult& result) {
    auto* s = HeroStoryWin::createInstance();
    s->setData(result);
    return s;
}
// Ties the result kind to its maker; nothing else in the file calls makeWin.
static const ResultScreens ofDuels{{ResultScreen::HeroStoryWin, makeWin}};

// ================================================================ Help

class HeroStoryOutHelp : public Help<HeroStoryOutHelp> {};
SCREEN(HeroStoryOutHelp)
class HeroStoryInHelp : public Help<HeroStoryInHelp> {};
SCREEN(HeroStoryInHelp)
class HeroStoryGuide : public Help<HeroStoryGuide> {};    // no button opens it
SCREEN(HeroStoryGuide)

template<class H> static void showHelp(int mark, bool popsIn) {
    // pop can give nothing, and then no page opens. popsIn is set before the page is made visible,
    // so that it is in place when the page appears.
    if (auto* s = mainScene().pop<H>(1, mark)) {
        s->m_bPopAction = popsIn;
        s->setVisible(true);
    }
}
void GameMainScene::enterHeroStoryOutHelp() { showHelp<HeroStoryOutHelp>(-1, false); }
void GameMainScene::enterHeroStoryInHelp() { showHelp<HeroStoryInHelp>(-1, false); }
// Unlike the two help pages above, this one has a mark of its own and comes with the pop action.
void GameMainScene::OpenHeroSkillGuid() { showHelp<HeroStoryGuide>(1067, true); }
