// The game always knows which screen the player has before him: its red dots, its music and the ways back hang on that.
#include "tests/Game.h"

#include "Classes/GameMain/City/GameMainLayer.h"
#include "Classes/GameMain/widgets/PopLayer.h"
#include "Classes/public/names/Page.h"
#include "app/play/storm.h"
#include "platform/PlayScript.h"

namespace {

std::vector<Node*> shownIn(const Node& place) {
    std::vector<Node*> screens;
    for (const auto& child : place.getChildren())
        if (child->isVisible() && dynamic_cast<const ScreenCore*>(child.get())) screens.push_back(child.get());
    return screens;
}

Node* topDialog() {
    Node* top = nullptr;
    for (const auto& child : mainScene().getChildren())
        if (const auto* layer = dynamic_cast<const PopNodeLayer*>(child.get()); layer && layer->isVisible())
            for (Node* dialog : shownIn(*layer)) top = dialog;
    return top;
}

std::string shownPage() {
    const std::vector<Node*> pages = shownIn(*mainScene().live<GameMainLayer>()->getParent());
    return pages.empty() ? "" : dynamic_cast<const ScreenCore&>(*pages.back()).classOfScreen().name;
}

class ScreenState : public Game {
protected:
    ScreenState() : Game(false) {
        server::sampleOfStrangers = "veteran";
        enter();
    }

    // False: there is nothing to see, or a battle.
    static bool open(const std::string& line) {
        constexpr float entry = 0.8f;
        try {
            play::playLine(line);
            play::wait(entry);
        } catch (const play::Trouble&) {
            return false;
        }
        return mainScene().isOnStage();
    }
    static void goToTheCity() {
        mainScene().enterMainPage(false, true);
        play::wait(0.1f);
    }

    // Every page has a state of its own, wherever the player came from, and keeps it below whatever opens and closes.
    void expectThatOfThePage() {
        const std::string page = shownPage();
        if (page.empty()) return;
        const GameMainLayerState state = mainScene().m_nLayerState;
        EXPECT_EQ(state, states_.try_emplace(page, state).first->second) << page;
    }

private:
    std::map<std::string, GameMainLayerState> states_{{"GameMainLayer", Page::City}};
};

}    // namespace

TEST_F(ScreenState, IsThatOfThePageOnceADialogHasGone) {
    expectError("");    // openers get nothing, and some have nothing to show then
    const std::set<std::string> tellTheirs{"open enterRewardLayer 0"};    // the caller says which state
    int pages = 0, stated = 0;
    for (const std::string& opener : play::pageOpeners()) {
        SCOPED_TRACE(opener);
        if (tellTheirs.contains(opener) || !open(opener)) continue;
        if (!topDialog()) {
            expectThatOfThePage();
            pages += shownPage() != "GameMainLayer";
        } else if (mainScene().m_nLayerState != Page::City && shownPage() == "GameMainLayer") {
            ++stated;
            mainScene().resetSecondPopNode(0);    // another dialog takes its place, in whichever layer it is
            mainScene().enterFlowerHelp();
            play::wait(0.1f);
            expectThatOfThePage();
            open(opener);
            mainScene().enterRankList(0);    // a page comes
            play::wait(0.1f);
            expectThatOfThePage();
            open(opener);
        }
        while (Node* dialog = topDialog()) {
            dismiss(*dialog);
            play::wait(0.4f);
        }
        expectThatOfThePage();
        goToTheCity();
    }
    EXPECT_GT(pages, 60);
    EXPECT_GT(stated, 5);
}
